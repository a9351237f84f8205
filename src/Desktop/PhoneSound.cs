/*
 * Plays two kinds of sound for the phone app. Touch plays short effects from the content folder
 * through a few sources used in turn, keeping their clips. Play gives a named session a list of
 * addresses, which Next downloads, decodes and starts one after another, called again whenever the
 * source finishes. Each session's List number ties a running Next to the list it began with; Play
 * and Stop raise it to make older ones give up.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Threading.Tasks;
using Engine;
using Host.Bridge;

namespace Desktop;

/// <summary>What the phone app plays outside the 3D part: a list of sounds for each session.</summary>
sealed class PhoneSound(string content) : IPhoneSound
{
    /// <summary>Kept ready: a finger expects its answer at once.</summary>
    const int Mouths = 3;

    /// <summary>In seconds: how soon the same short sound may come again.</summary>
    const float Again = 0.05f, News = 2;

    sealed class Session
    {
        public AudioSource Source;
        public Queue<string> Left;
        public bool Paused;

        /// <summary>Counts the lists, so that a late download of an older one stays silent.</summary>
        public int List;
    }

    readonly Dictionary<string, Session> sessions = [];
    /// <summary>
    /// The clip by name, null where reading failed, and when it was last let through.
    /// </summary>
    readonly Dictionary<string, (AudioClip Clip, double Last)> touches = [];
    readonly AudioSource[] mouths = new AudioSource[Mouths];
    int mouth;

    public void Touch(string name)
    {
        // Negative infinity lets a sound's first touch pass the check below.
        var (clip, last) = touches.GetValueOrDefault(name, (null, double.NegativeInfinity));
        // "receive" waits 2 s, others 0.05 s. A refused touch doesn't move the time, so the wait
        // runs from the last one let through.
        if (Time.UnscaledNow - last < (name == "receive" ? News : Again))
            return;
        if (clip == null && Read(Path.Combine(content, "server", "sounds", name + ".wav")) is { } read)
        {
            clip = read;
            clip.Name = name;
        }
        // Kept for a failed read too: the file is tried again, but no sooner than the interval
        // allows.
        touches[name] = (clip, Time.UnscaledNow);
        if (clip == null)
            return;
        // Goes round 0, 1, 2, 0, so a fourth sound takes over the first one's source. The ref
        // makes the assignment below land in the array.
        ref var source = ref mouths[mouth++ % Mouths];
        if (source == null)
        {
            var holder = new SceneObject("touch sound");
            holder.KeepAcrossLoads();
            source = holder.Add<AudioSource>();
        }
        source.Clip = clip;
        source.Play();
    }

    static AudioClip Read(string file)
    {
        try
        {
            return SoundFile.Open(File.ReadAllBytes(file))();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"{file} can't be played: {e.Message}");
            return null;
        }
    }

    public void Switch(bool music, bool effects) => Audio.Switch(music, effects);

    public void Play(string session, string[] sources, double fromSeconds, bool muted)
    {
        if (!sessions.TryGetValue(session, out var playing))
            sessions[session] = playing = Create(session);
        playing.Source.Stop();
        playing.Source.Mute = muted;
        playing.Left = new(sources);
        playing.Paused = false;
        // Must rise before Next is called, which remembers the number it finds.
        playing.List++;
        Next(playing, fromSeconds);
    }

    Session Create(string name)
    {
        var holder = new SceneObject("phone sound " + name);
        holder.KeepAcrossLoads();
        var session = new Session { Source = holder.Add<AudioSource>() };
        session.Source.Group = name switch { "record" => SoundGroup.Music, "karaoke" => SoundGroup.Songs, _ => SoundGroup.Voices };
        session.Source.Fade = session.Source.Group == SoundGroup.Voices ? .05f : .3f;
        // Carries on with the list when a sound ends, from its beginning, as from is 0 by default.
        session.Source.Finished += () => Next(session);
        return session;
    }

    /// <summary>
    /// Starts the next source that can be played, skipping those that fail. If Play is called again
    /// during a download, List goes from 1 to 2 and the older call returns without touching the
    /// source.
    /// </summary>
    static async void Next(Session session, double from = 0)
    {
        int list = session.List;
        while (session.List == list && session.Left.TryDequeue(out string source))
        {
            var file = await WebRequest.Get(source);
            // Play or Stop may have run during the wait, or the source may be gone, so this is
            // asked after each await.
            if (session.List != list || session.Source == null)
                return;
            if (file.Result != WebResult.Success)
            {
                Log.Warning($"{source} can't be played: {file.Error}");
                continue;
            }
            try
            {
                // Decoding runs on a worker thread; the function it returns makes the clip only
                // after the second check.
                var clip = await Task.Run(() => SoundFile.Open(file.Bytes));
                if (session.List != list || session.Source == null)
                    return;
                session.Source.Clip = clip();
                session.Source.Clip.Name = Path.GetFileNameWithoutExtension(source);
            }
            catch (InvalidDataException e)
            {
                Log.Warning($"{source} can't be played: {e.Message}");
                continue;
            }
            session.Source.Play();
            session.Source.Time = (float)from;
            // A pause during the download found nothing of this sound to halt, so its flag is
            // honoured here.
            if (session.Paused)
                session.Source.Pause();
            return;
        }
    }

    public void Pause(string session) => With(session, static s =>
    {
        s.Paused = true;
        s.Source.Pause();
    });

    public void Resume(string session) => With(session, static s =>
    {
        s.Paused = false;
        s.Source.Resume();
    });

    public void Stop(string session) => With(session, static s =>
    {
        // Clearing the list alone wouldn't stop a source already being downloaded; the new number
        // does.
        s.List++;
        s.Left.Clear();
        s.Source.Stop();
    });

    public void Mute(string session, bool muted) => With(session, s => s.Source.Mute = muted);

    public void SetVolume(string session, float volume) => With(session, s => s.Source.Volume = volume);

    void With(string name, Action<Session> change)
    {
        // Only Play creates sessions; for a name not played yet, the change is dropped.
        if (sessions.TryGetValue(name, out var session))
            change(session);
    }

    public double Duration(string file)
    {
        try
        {
            return SoundFile.Seconds(File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or InvalidDataException)
        {
            Log.Warning($"{file} can't be measured: {e.Message}");
            // Zero stands for a file that can't be read or measured.
            return 0;
        }
    }
}
