/*
 * Finds a key among the environment's sounds and plays the path it gives, as an effect or as
 * looping music. Without an environment, or after the core's life has ended, requests are silently
 * dropped, while an unknown key is logged.
 */
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

namespace VoiceRooms;

/// <summary>Sounds and music of the stage by their keys. The song itself is the phone app's.</summary>
public class KTVSoundManager(KTVCore core)
{
    Lifetime music;

    public void PlaySfxByKey(string key, bool looping = false)
    {
        if (PathOf(key) is { Length: > 0 } path)
            AudioPlay.Instance.PlayByPath(path, looping);
    }

    public void PlayBgmByKey(string key)
    {
        if (PathOf(key) is not { Length: > 0 } path)
            return;
        // The room may go on with another game.
        if (music == null)
            core.Life.TakeMusic();
        // Each request replaces the life of the one before. A clip that finishes loading after a
        // newer request finds its life ended and is not played, and the handle is released with
        // that life.
        var now = core.Life.Instead(ref music);
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path).Completed += handle =>
        {
            now.OnEnd(handle.Release);
            if (!now.HasEnded && handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                AudioPlay.Instance.PlayMusic(clip, true, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
        };
    }

    string PathOf(string key)
    {
        if (core.Life.HasEnded || core.DataMgr.EnvironmentInfo is not { } environment)
            return null;
        if (environment.GameSoundInfos.Find(s => s.SoundKey == key) is { } sound)
            return GameLoading.PathOf(sound.AssetPath, sound.AssetId);
        YLog.Error("KTV Sound Ctrl Not Found key: " + key);
        return null;
    }

    public void Dispose() => AudioPlay.Instance.StopSFX();
}
