/*
 * Plays the quiz's music and sounds by key, finding each path through the core's DataMgr. Music is
 * loaded asynchronously and bound to a lifetime of its own, while sound effects are played
 * straight from their path.
 */
using System.Collections.Generic;
using AudioFocusGainType = AudioFocusManager.AudioFocusGainType;

namespace VoiceRooms;

/// <summary>Music and sounds by their keys. What played before the quiz goes on after it.</summary>
public class MedSoundMgr(MedCore core)
{
    readonly HashSet<string> missing = [];
    Lifetime music;

    public void PlayBgmByKey(string key)
    {
        if (PathOf(key) is not { Length: > 0 } path || core.Life.HasEnded)
            return;
        var now = core.Life.Instead(ref music);
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path).Completed += handle =>
        {
            // The asset handle lives as long as this piece of music. A clip that finishes loading
            // after that lifetime has ended is not played.
            now.OnEnd(handle.Release);
            if (!now.HasEnded && handle.GetAssetObject<AudioClip>() is { IsDestroyed: false } clip)
                AudioPlay.Instance.PlayMusic(clip, true, AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
        };
    }

    public void PlaySfxByKey(string key, bool looping = false)
    {
        if (!core.Life.HasEnded)
            AudioPlay.Instance.PlayByPath(PathOf(key), looping);
    }

    string PathOf(string key)
    {
        string path = core.DataMgr.GetSoundPathByKey(key);
        // HashSet.Add is true only the first time, so a missing key warns once. Nothing is noted
        // while EnvironmentInfo is null.
        if (string.IsNullOrEmpty(path) && core.DataMgr.EnvironmentInfo != null && missing.Add(key))
            YLog.Warning("The quiz has no sound for " + key);
        return path;
    }
}
