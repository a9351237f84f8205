using System;

namespace Engine;

/// <summary>Plays clips, one at a time.</summary>
public sealed class AudioSource : Behaviour
{
    public AudioClip Clip;
    public bool PlayOnAwake;

    [Authored] float volume = 1, pitch = 1, pan;
    [Authored] bool loop, mute;
    [Runtime] Voice voice;

    /// <summary>The clip has come to its end; not raised by <see cref="Stop"/>.</summary>
    public event Action Finished;

    public float Volume { get => volume; set => Set(ref volume, value, static (voice, now) => voice.Volume = now); }

    /// <summary>Speed and height.</summary>
    public float Pitch { get => pitch; set => Set(ref pitch, value, static (voice, now) => voice.Pitch = now); }

    /// <summary>-1 left, 1 right.</summary>
    public float Pan { get => pan; set => Set(ref pan, value, static (voice, now) => voice.Pan = now); }

    public bool Loop { get => loop; set => Set(ref loop, value, static (voice, now) => voice.Loop = now); }

    /// <summary>Goes on unheard.</summary>
    public bool Mute { get => mute; set => Set(ref mute, value, static (voice, now) => voice.IsMuted = now); }

    public bool IsPlaying => voice is { IsOver: false, IsPaused: false };

    public bool IsPaused => voice is { IsOver: false, IsPaused: true };

    /// <summary>Seconds into the clip.</summary>
    public float Time
    {
        get => voice == null ? 0 : (float)(voice.Position / voice.Clip.SampleRate);
        set
        {
            if (voice != null)
                voice.Position = Math.Clamp(value * voice.Clip.SampleRate, 0, voice.Clip.FrameCount - 1);
        }
    }

    void Awake()
    {
        if (PlayOnAwake)
            Play();
    }

    /// <summary>From the beginning.</summary>
    public void Play(float delay = 0)
    {
        Stop();
        if (Clip == null || Clip.FrameCount == 0)
            return;
        voice = new Voice(Clip) { Volume = volume, Pitch = pitch, Pan = pan, Loop = loop, IsMuted = mute, Delay = delay };
        Audio.Play(voice);
    }

    public void Pause()
    {
        if (voice != null)
            voice.IsPaused = true;
    }

    public void Resume()
    {
        if (voice != null)
            voice.IsPaused = false;
    }

    public void Stop()
    {
        if (voice == null)
            return;
        Audio.Stop(voice);
        voice = null;
    }

    void Update()
    {
        if (voice is not { IsOver: true })
            return;
        voice = null;
        Finished?.Invoke();
    }

    void OnDestroy() => Stop();

    void Set<T>(ref T field, T value, Action<Voice, T> change)
    {
        field = value;
        if (voice != null)
            change(voice, value);
    }
}
