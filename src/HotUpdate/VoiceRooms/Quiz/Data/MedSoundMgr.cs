using System.Collections.Generic;
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

namespace VoiceRooms;

/// <summary>Music and sounds by their keys. What played before the quiz goes on after it.</summary>
public class MedSoundMgr(MedCore core) : MedBaseMgr(core)
{
    readonly HashSet<string> missing = [];
    Lifetime music;

    public void PlayBgmByKey(string key)
    {
        if (PathOf(key) is not { Length: > 0 } path)
            return;
        // The room may go on with another game.
        if (music == null)
            Core.Life.TakeMusic();
        var now = Core.Life.Instead(ref music);
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path).Completed += handle =>
        {
            now.OnEnd(handle.Release);
            if (!now.HasEnded && handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                AudioPlay.Instance.PlayMusic(clip, true, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
        };
    }

    public void PlaySfxByKey(string key, bool looping = false)
    {
        if (PathOf(key) is { Length: > 0 } path)
            AudioPlay.Instance.PlayByPath(path, looping, source =>
            {
                if (looping && source != null && Core.Life.HasEnded)
                    AudioPlay.Instance.StopSFX(source);
            });
    }

    /// <param name="volume">Up to 1, or in percent.</param>
    public void SetMusicVolume(float volume) => AudioPlay.Instance.SetVolume(volume > 1 ? volume / 100 : volume);

    /// <summary>One may leave while the light still runs over all: its sound has no end of its own.</summary>
    public void Dispose() => AudioPlay.Instance.StopSFX();

    string PathOf(string key)
    {
        if (Core.Life.HasEnded || Core.DataMgr.EnvironmentInfo is not { } environment)
            return null;
        if (environment.GameSoundInfos.Find(s => s.SoundKey == key) is { } sound)
            return GameLoading.PathOf(sound.AssetPath, sound.AssetId);
        if (missing.Add(key))
            YLog.Error("The quiz has no sound for " + key);
        return null;
    }
}
