using System;
using System.Collections.Generic;

/// <summary>One music track that fades, and effects on sources that are used again. Muted sounds go on unheard.</summary>
public class AudioManager : SingletonBehaviour<AudioManager>
{
    const float FadeSeconds = 0.6f;

    readonly Dictionary<AudioSource, Action> playing = [];
    readonly Stack<AudioSource> idle = [];
    AudioSource music;
    Action musicEnd;
    float musicVolume = 1, fade = 1;
    bool fading, musicMute, effectsMute;

    public bool MusicMute
    {
        get => musicMute;
        set => Music.Mute = musicMute = value;
    }

    public bool SfxMute
    {
        get => effectsMute;
        set
        {
            effectsMute = value;
            foreach (var source in playing.Keys)
                source.Mute = value;
        }
    }

    public float MusicVolume
    {
        get => musicVolume;
        set => Music.Volume = (musicVolume = value) * fade;
    }

    public float Volume { get => Audio.Volume; set => Audio.Volume = Math.Clamp(value, 0, 1); }

    AudioSource Music
    {
        get
        {
            if (music == null)
            {
                music = SceneObject.Add<AudioSource>();
                music.Finished += () =>
                {
                    var end = musicEnd;
                    musicEnd = null;
                    end?.Invoke();
                };
            }
            return music;
        }
    }

    public void PlayMusic(AudioClip clip, bool loop = true, Action onEnd = null)
    {
        fading = false;
        fade = 1;
        musicEnd = onEnd;
        Music.Clip = clip;
        Music.Loop = loop;
        Music.Volume = musicVolume;
        Music.Play();
    }

    public void StopMusic() => fading = Music.IsPlaying;

    public void StopMusicImmediately()
    {
        fading = false;
        musicEnd = null;
        Music.Stop();
    }

    public void PauseMusic() => Music.Pause();

    public void ResumeMusic() => Music.Resume();

    /// <summary>The source is this effect's until it ends. The largest volume and pitch there are stand for the usual ones.</summary>
    public AudioSource PlaySfx(AudioClip clip, bool loop = false, float delay = 0, float volume = 1, float pitch = float.MaxValue, Action onEnd = null)
    {
        if (!idle.TryPop(out var source))
        {
            source = new SceneObject("sound", Transform).Add<AudioSource>();
            var made = source;
            source.Finished += () => End(made, tell: true);
        }
        source.Clip = clip;
        source.Loop = loop;
        source.Volume = volume == float.MaxValue ? 1 : volume;
        source.Pitch = pitch == float.MaxValue ? 1 : pitch;
        source.Mute = effectsMute;
        playing[source] = onEnd;
        source.Play(delay);
        return source;
    }

    public void StopSfx(AudioSource source)
    {
        if (source == null || !playing.ContainsKey(source))
            return;
        source.Stop();
        End(source, tell: false);
    }

    public void StopAllSfx()
    {
        foreach (var source in new List<AudioSource>(playing.Keys))
            StopSfx(source);
    }

    void End(AudioSource source, bool tell)
    {
        if (!playing.Remove(source, out var end))
            return;
        idle.Push(source);
        if (tell)
            end?.Invoke();
    }

    void Update()
    {
        if (!fading)
            return;
        fade -= Time.UnscaledDelta / FadeSeconds;
        if (fade <= 0)
            StopMusicImmediately();
        else
            Music.Volume = musicVolume * fade;
    }
}
