/*
 * Plays an effect through an exchangeable ISoundPlay: callers share one instance, SetSoundPlay
 * swaps the way for them all, and until then DefaultSoundPlay goes through SoundPlay.
 */
using System;

/// <summary>A way of playing one effect.</summary>
public interface ISoundPlay
{
    void PlaySFXSound(AudioClip clip, bool loop, float delay, float volume, Action<AudioSource> callback);
}

public class DefaultSoundPlay : ISoundPlay
{
    public void PlaySFXSound(AudioClip clip, bool loop, float delay, float volume, Action<AudioSource> callback)
    {
        // Null before SoundPlay.Init or without a clip; the callback is called all the same.
        var source = SoundPlay.PlaySFX(clip, loop, delay, volume);
        callback?.Invoke(source);
    }
}

/// <summary>How timelines sound.</summary>
public class SoundPlayDelegate : ISoundPlay
{
    public static readonly SoundPlayDelegate instance = new();

    ISoundPlay soundPlay = new DefaultSoundPlay();

    public void SetSoundPlay(ISoundPlay way) => soundPlay = way;

    public void PlaySFXSound(AudioClip clip, bool loop, float delay, float volume, Action<AudioSource> callback) =>
        soundPlay.PlaySFXSound(clip, loop, delay, volume, callback);
}
