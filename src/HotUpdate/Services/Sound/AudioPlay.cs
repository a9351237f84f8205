/*
 * Gives the features one place to play sound, and passes nearly everything on to SoundPlay. Init
 * starts SoundPlay and then hands this object to SoundPlayDelegate as the player to use. Effects
 * from a clip or from a path meet in PlaySFXSound, which reports the source to the caller. Only
 * PlayByPath has work of its own: it loads the clip and gives the load back later.
 */
using System;
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

/// <summary>Music and effects of the features.</summary>
public class AudioPlay : Singleton<AudioPlay>, ISoundPlay
{
    // What plays a clip has its samples; the load only has to live until it began.
    const float ReleaseSeconds = 10;

    /// <summary>
    /// AudioManager.PlaySfx reads this largest float as the usual volume, 1.
    /// </summary>
    const float DefaultVolume = float.MaxValue;

    public bool IsMusicOpen => SoundPlay.isMusicOpen;
    public bool IsSoundOpen => SoundPlay.isSoundOpen;

    public void Init()
    {
        SoundPlay.Init();
        SoundPlayDelegate.instance.SetSoundPlay(this);
    }

    public void PlayMusic(AudioClip clip, bool looping, AudioFocusGainType focusType) => SoundPlay.PlayMusic(clip, looping);

    public void PlaySFX(AudioClip clip, bool looping, float delay, AudioFocusGainType focusType, Action<AudioSource> onPlay = null) =>
        PlaySFXSound(clip, looping, delay, DefaultVolume, onPlay);

    /// <summary>The callback gets null when nothing plays.</summary>
    public void PlaySFXSound(AudioClip clip, bool looping, float delay, float volume, Action<AudioSource> onPlay)
    {
        var source = SoundPlay.PlaySFX(clip, looping, delay, volume);
        // Called before this method returns, with whatever source came back.
        onPlay?.Invoke(source);
    }

    public void PlayByPath(string audioFilePath, bool looping, Action<AudioSource> onPlay = null)
    {
        // An empty path ends here, and the callback isn't called.
        if (string.IsNullOrEmpty(audioFilePath))
            return;
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(audioFilePath).Completed += handle =>
        {
            // The timer starts before the clip is looked at, so a load that brought no clip is
            // released too.
            CoroutineUtility.YieldTimeAction(ReleaseSeconds, handle.Release);
            // The pattern rules out null as well as a destroyed clip; in both cases nothing plays
            // and the callback stays silent.
            if (handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                PlaySFXSound(clip, looping, 0, DefaultVolume, onPlay);
        };
    }

    public void StopMusic() => SoundPlay.StopMusic();
    public void StopMusicImmediately() => SoundPlay.StopMusicImmediately();
    public void Pause() => SoundPlay.Pause();
    public void UnPause() => SoundPlay.UnPause();
    public void Stop() => SoundPlay.Stop();
    public void StopSFX() => SoundPlay.StopSFX();
    public void StopSFX(AudioSource source) => SoundPlay.StopSFX(source);
    public void SetVolume(float volume) => SoundPlay.SetVolume(volume);
}
