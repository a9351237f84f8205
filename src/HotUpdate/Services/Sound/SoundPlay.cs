/*
 * Passes music and effects on to AudioManager and keeps the two switches in SharePreference, where
 * a missing value counts as on. Until Init has run, PlayMusic, PlaySFX, Stop and both StopSFX do
 * nothing, while StopMusic, the pausing pair, SetVolume and the switches go through regardless.
 */
using System;

/// <summary>Music and effects with the user's two switches. The switches mute; they stop nothing.</summary>
public static class SoundPlay
{
    const string MusicOpen = "MusicOpen", SoundOpen = "SoundOpen";

    static bool _inited;

    /// <summary>
    /// Lets Init run again after a reset, so that the stored switches are applied anew.
    /// </summary>
    static SoundPlay() => TestReset.Register(static () => _inited = false);

    static AudioManager Manager => AudioManager.Instance;

    public static bool isMusicOpen
    {
        get => SharePreference.GetInt(MusicOpen, 1) == 1;
        set
        {
            SharePreference.SaveInt(MusicOpen, value ? 1 : 0);
            Manager.MusicMute = !value;
        }
    }

    public static bool isSoundOpen
    {
        get => SharePreference.GetInt(SoundOpen, 1) == 1;
        set
        {
            SharePreference.SaveInt(SoundOpen, value ? 1 : 0);
            Manager.SfxMute = !value;
        }
    }

    public static void Init()
    {
        if (_inited)
            return;
        _inited = true;
        // Not idle: the getter reads the stored switch and the setter hands it to the manager, so
        // a stored 0 becomes MusicMute = true. The value is also written back, which stores the
        // default on a first run.
        isMusicOpen = isMusicOpen;
        isSoundOpen = isSoundOpen;
    }

    public static void PlayMusic(AudioClip clip, bool loop = true, Action onEnd = null)
    {
        if (_inited && clip != null)
            Manager.PlayMusic(clip, loop, onEnd);
    }

    /// <summary>Null when nothing plays.</summary>
    public static AudioSource PlaySFX(AudioClip clip, bool loop = false, float delay = 0, float volume = 1, Action onEnd = null) =>
        _inited && clip != null ? Manager.PlaySfx(clip, loop, delay, volume, float.MaxValue, onEnd) : null;

    public static void StopMusic() => Manager.StopMusic();
    public static void StopMusicImmediately() => Manager.StopMusicImmediately();
    public static void Pause() => Manager.PauseMusic();
    public static void UnPause() => Manager.ResumeMusic();
    public static void SetVolume(float volume) => Manager.Volume = volume;

    public static void Stop()
    {
        if (!_inited)
            return;
        Manager.StopMusicImmediately();
        Manager.StopAllSfx();
    }

    public static void StopSFX()
    {
        if (_inited)
            Manager.StopAllSfx();
    }

    public static void StopSFX(AudioSource source)
    {
        if (_inited)
            Manager.StopSfx(source);
    }
}
