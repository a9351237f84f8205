using System;
using System.Collections.Generic;

/// <summary>
/// One music track that fades, and effects on sources that are used again. Muted sounds go on unheard. Who begins with
/// <see cref="TakeMusic"/> has the track alone, and what played before goes on afterwards.
/// </summary>
public class AudioManager : SingletonBehaviour<AudioManager>
{
    const float FadeSeconds = 0.6f, Change = 0.3f, Blink = 0.06f, Quieter = 0.7f, Lower = 0.95f, Higher = 1.06f, Soon = 0.01f;
    const int MostAlike = 3;

    readonly Dictionary<AudioSource, Action> playing = [];
    readonly Stack<AudioSource> idle = [];

    /// <summary>The last one is heard, the others wait.</summary>
    readonly List<Track> tracks = [];

    float musicVolume = 1;
    bool musicMute, effectsMute;

    sealed class Track
    {
        public AudioSource Source;
        public Action End;
        public float Fade = 1;

        /// <summary>By how much it gets louder in a second.</summary>
        public float Swell;
        public bool IsInterrupted;
    }

    public bool MusicMute
    {
        get => musicMute;
        set => Music.Source.Mute = musicMute = value;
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
        set => Music.Source.Volume = (musicVolume = value) * Music.Fade;
    }

    public float Volume { get => Audio.Volume; set => Audio.Volume = Math.Clamp(value, 0, 1); }

    Track Music => tracks.Count > 0 ? tracks[^1] : AddTrack();

    Track AddTrack()
    {
        var track = new Track { Source = SceneObject.Add<AudioSource>() };
        (track.Source.Group, track.Source.Fade) = (SoundGroup.Music, Change);
        track.Source.Mute = musicMute;
        track.Source.Finished += () =>
        {
            var end = track.End;
            track.End = null;
            end?.Invoke();
        };
        tracks.Add(track);
        return track;
    }

    /// <summary>All music is the new owner's from now on. What played before pauses, and goes on at the end of that life.</summary>
    public void TakeMusic(Lifetime life)
    {
        if (life.HasEnded)
            return;
        var former = Music;
        former.IsInterrupted = former.Source.IsPlaying;
        former.Source.Pause();
        var own = AddTrack();
        life.OnEnd(() =>
        {
            if (this == null)
                return;
            bool wasHeard = Music == own;
            tracks.Remove(own);
            Destroy(own.Source);
            if (!wasHeard)
                return;
            (Music.Source.Mute, Music.Source.Volume) = (musicMute, musicVolume * Music.Fade);
            if (Music.IsInterrupted)
                Music.Source.Resume();
        });
    }

    public void PlayMusic(AudioClip clip, bool loop = true, Action onEnd = null)
    {
        var track = Music;
        bool isHeard = track.Source.IsPlaying;
        track.End = onEnd;
        // Asked for again, a tune goes on.
        if (track.Source.Clip == clip && isHeard && track.Source.Loop == loop)
        {
            track.Swell = 1 / FadeSeconds;
            return;
        }
        // Two tunes at once would quarrel: one goes, then the other comes.
        (track.Fade, track.Swell) = isHeard ? (0, 1 / FadeSeconds) : (1, 0);
        track.Source.Clip = clip;
        track.Source.Loop = loop;
        track.Source.Volume = musicVolume * track.Fade;
        track.Source.Play(isHeard ? Change : 0);
    }

    public void StopMusic()
    {
        if (Music.Source.IsPlaying)
            Music.Swell = -1 / FadeSeconds;
        else
            StopMusicImmediately();
    }

    /// <summary>Whether it is that one's turn, played or paused.</summary>
    public bool IsOn(AudioClip clip) => clip != null && Music.Source.Clip == clip;

    /// <summary>Only that one: somebody else may have the music by now.</summary>
    public void StopMusic(AudioClip clip)
    {
        if (IsOn(clip))
            StopMusic();
        foreach (var waiting in tracks)
            if (waiting != Music && clip != null && waiting.Source.Clip == clip)
            {
                waiting.IsInterrupted = false;
                waiting.Source.Stop();
            }
    }

    public void StopMusicImmediately()
    {
        (Music.Swell, Music.End) = (0, null);
        Music.Source.Stop();
    }

    public void PauseMusic() => Music.Source.Pause();

    public void ResumeMusic() => Music.Source.Resume();

    /// <summary>Many that say the same at once would crack: the same clip isn't heard twice in a blink, and each further one is quieter and a little higher or lower.</summary>
    (float Volume, float Pitch) Share(AudioClip clip)
    {
        int same = 0;
        foreach (var source in playing.Keys)
            if (source.Clip == clip && source.IsPlaying)
            {
                if (source.Time < Blink)
                    return (0, 1);
                same++;
            }
        return same >= MostAlike ? (0, 1) : (MathF.Pow(Quieter, same), same == 0 ? 1 : float.Lerp(Lower, Higher, Random.Shared.NextSingle()));
    }

    /// <summary>The source is this effect's until it ends. The largest volume and pitch there are stand for the usual ones.</summary>
    public AudioSource PlaySfx(AudioClip clip, bool loop = false, float delay = 0, float volume = 1, float pitch = float.MaxValue, Action onEnd = null)
    {
        if (!idle.TryPop(out var source))
        {
            source = new SceneObject("sound", Transform).Add<AudioSource>();
            var made = source;
            source.Finished += () => End(made, tell: true);
        }
        var (share, usual) = loop ? (1, 1) : Share(clip);
        source.Clip = clip;
        source.Loop = loop;
        source.Fade = loop ? Change : Soon;
        source.Volume = (volume == float.MaxValue ? 1 : volume) * share;
        source.Pitch = pitch == float.MaxValue ? usual : pitch;
        source.Pan = 0;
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
        var track = Music;
        if (track.Swell == 0)
            return;
        track.Fade = Math.Clamp(track.Fade + track.Swell * Time.UnscaledDelta, 0, 1);
        if (track.Fade == 0 && track.Swell < 0)
            StopMusicImmediately();
        else
            track.Source.Volume = musicVolume * track.Fade;
        if (track.Fade == 1)
            track.Swell = 0;
    }
}
