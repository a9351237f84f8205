using System;
using System.Numerics;

namespace Engine;

/// <summary>With distance: half as loud at twice the least distance, or evenly down to silence.</summary>
public enum AudioRolloff { Logarithmic, Linear }

/// <summary>Plays clips, one at a time.</summary>
public sealed class AudioSource : Behaviour
{
    public AudioClip Clip;
    public bool PlayOnAwake;
    public SoundGroup Group;

    /// <summary>In how many seconds it goes when it is stopped or paused, and comes back.</summary>
    public float Fade = .01f;

    [Authored] float volume = 1, pitch = 1, pan;
    [Authored] bool loop, mute;
    [Runtime] Voice voice;

    /// <summary>0 is heard alike everywhere, 1 comes from its place, as the <see cref="AudioListener"/> hears it.</summary>
    public float SpatialBlend;

    /// <summary>At full volume up to the least distance; beyond the greatest it gets no quieter, or is silent with a straight rolloff.</summary>
    public float MinDistance = 1, MaxDistance = 500;
    public AudioRolloff Rolloff;

    /// <summary>The clip has come to its end; not raised by <see cref="Stop"/>.</summary>
    public event Action Finished;

    public float Volume { get => volume; set => Set(ref volume, value, static (voice, now) => { }, places: true); }

    /// <summary>Speed and height.</summary>
    public float Pitch { get => pitch; set => Set(ref pitch, value, static (voice, now) => voice.Pitch = now); }

    /// <summary>-1 left, 1 right.</summary>
    public float Pan { get => pan; set => Set(ref pan, value, static (voice, now) => { }, places: true); }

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
        voice = new Voice(Clip) { Pitch = pitch, Loop = loop, IsMuted = mute, Delay = delay, Group = Group, Fade = Fade };
        Place();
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
        {
            if (SpatialBlend > 0)
                Place();
            return;
        }
        voice = null;
        Finished?.Invoke();
    }

    void OnDestroy() => Stop();

    /// <summary>How loud it is, and on which side.</summary>
    void Place()
    {
        if (voice == null)
            return;
        (voice.Volume, voice.Pan) = (volume, pan);
        var listener = AudioListener.Current;
        if (SpatialBlend <= 0 || listener == null)
            return;
        var way = Transform.Position - listener.Transform.Position;
        float distance = way.Length();
        voice.Volume *= float.Lerp(1, Loudness(distance), SpatialBlend);
        if (distance > 1e-3f)
            voice.Pan = Math.Clamp(pan + SpatialBlend * .7f * Vector3.Dot(way / distance, listener.Transform.Right) * Math.Min(distance / MinDistance, 1), -1, 1);
    }

    float Loudness(float distance)
    {
        float least = Math.Max(MinDistance, 1e-3f), held = Math.Clamp(distance, least, Math.Max(MaxDistance, least));
        return Rolloff == AudioRolloff.Logarithmic ? least / held : MaxDistance <= least ? 1 : 1 - (held - least) / (MaxDistance - least);
    }

    void Set<T>(ref T field, T value, Action<Voice, T> change, bool places = false)
    {
        field = value;
        if (voice != null)
            change(voice, value);
        if (places)
            Place();
    }
}
