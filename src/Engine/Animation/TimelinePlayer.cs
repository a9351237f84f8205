/*
 * Turns a timeline's clips into running actions and drives them from one clock. Play and Evaluate
 * call Build, which makes the actions for the current asset; Show then tells tracks and actions
 * about the present time, once a frame or on Evaluate. Tear undoes Build when playing stops or the
 * asset changes. The actions are told things in a fixed order: created, graph start, frames,
 * inactive, graph stop, destroyed. Callbacks may call Stop, so state is changed before they run.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>What happens at a timeline's end: the last moment stays, it starts over, or it stops.</summary>
public enum TimelineWrap { Hold, Loop, None }

/// <summary>Runs a timeline on objects that its outputs are bound to.</summary>
public sealed class TimelinePlayer : AnimationPlayer
{
    /// <summary>
    /// Entries are copies when read from the list, so a changed IsActive has to be written back by
    /// index.
    /// </summary>
    struct Running
    {
        public TimelineTrack Track;
        public TimelineClip Clip;
        public TimelineAction Action;
        public bool IsActive;
    }

    public TimelineAsset Timeline = new();
    public TimelineWrap Wrap = TimelineWrap.None;
    public bool PlayOnAwake = true;
    public float Speed = 1;

    readonly List<Running> running = [];
    readonly Dictionary<TimelineTrack, EngineObject> bindings = [];
    /// <summary>
    /// The asset that the running actions were made from; null while nothing is built.
    /// </summary>
    TimelineAsset built;
    double time;
    /// <summary>
    /// The next frame shows the time as it is, without adding its delta first.
    /// </summary>
    bool timeSet;

    internal override int Rank => 0;

    /// <summary>It has come to its end, or was stopped.</summary>
    public event Action<TimelinePlayer> Stopped;

    /// <summary>It has begun to play; one that is switched off only does so when it is switched on.</summary>
    public event Action<TimelinePlayer> Started;

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds; what is set shows in the next frame, or at <see cref="Evaluate"/>.</summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Max(value, 0);
            timeSet = true;
        }
    }

    public double Duration => Timeline?.Duration ?? 0;

    public void Bind(TimelineTrack track, EngineObject target) => bindings[track] = target;

    /// <summary>False when no output has that name.</summary>
    public bool Bind(string output, EngineObject target)
    {
        bool found = false;
        // Goes on after a match, so tracks that share a name are all bound.
        foreach (var track in Timeline.Tracks)
            if (track.Name == output)
            {
                bindings[track] = target;
                found = true;
            }
        return found;
    }

    /// <summary>The track follows its own target again.</summary>
    public void Unbind(TimelineTrack track) => bindings.Remove(track);

    public EngineObject GetBinding(TimelineTrack track)
    {
        // A binding set to null still counts and hides the track's own target; only Unbind brings
        // that back.
        var bound = bindings.TryGetValue(track, out var own) ? own : track.Target;
        return bound == null ? null : bound;
    }

    /// <summary>From the present time on, which is the beginning after a stop.</summary>
    public void Play(TimelineAsset timeline = null, TimelineWrap? wrap = null)
    {
        if (timeline != null && timeline != Timeline)
        {
            Stop();
            Timeline = timeline;
        }
        Wrap = wrap ?? Wrap;
        // When not live, the new timeline and wrap are kept but nothing is built.
        if (!IsLive || Timeline == null)
            return;
        Build();
        // With a duration of 5 and a time of 5, Loop and None begin again at 0, while Hold stays
        // at 5.
        if (time >= Duration && Wrap != TimelineWrap.Hold)
            time = 0;
        timeSet = true;
        bool isNew = !IsPlaying;
        IsPlaying = true;
        if (isNew)
            Started?.Invoke(this);
    }

    /// <summary>
    /// Keeps the built actions and the time, so Play goes on from here. Active clips become
    /// inactive and get OnFrame again afterwards.
    /// </summary>
    public void Pause()
    {
        if (!IsPlaying)
            return;
        IsPlaying = false;
        Silence();
    }

    public void Stop()
    {
        // Read before Tear clears it. It asks for built actions, not for IsPlaying, so stopping
        // after Pause or a lone Evaluate raises Stopped too.
        bool any = built != null;
        IsPlaying = false;
        Tear();
        // Reset only after Tear, so the closing callbacks still get the time at which it stopped.
        time = 0;
        if (any)
            Stopped?.Invoke(this);
    }

    /// <summary>Shows the present time at once, playing or not.</summary>
    public void Evaluate()
    {
        Build();
        Show();
        Posing.Apply();
    }

    void Build()
    {
        if (built == Timeline)
            return;
        Tear();
        built = Timeline;
        foreach (var track in built.Tracks)
        {
            // A track muted now gets no actions for this whole run, though Show checks Muted again
            // each frame for the track itself.
            if (track.Muted)
                continue;
            track.Prepare(this);
            foreach (var clip in track.Clips)
                if (clip.Action?.Create(this, track, clip) is { } action)
                {
                    running.Add(new() { Track = track, Clip = clip, Action = action });
                    action.OnCreated(Moment(track, clip));
                }
        }
        // A second pass, so every action exists before the first one hears of the start.
        foreach (var one in running)
            one.Action.OnGraphStart(Moment(one.Track, one.Clip));
    }

    TimelineMoment Moment(TimelineTrack track, TimelineClip clip) => new(this, track, clip, time);

    void Silence()
    {
        for (int i = 0; i < running.Count; i++)
            if (running[i].IsActive)
            {
                // Cleared before the call, so a Stop from within OnInactive doesn't report the
                // same clip twice.
                running[i] = running[i] with { IsActive = false };
                running[i].Action.OnInactive(Moment(running[i].Track, running[i].Clip));
            }
    }

    void Tear()
    {
        if (built == null)
            return;
        Silence();
        // Copied and cleared before the callbacks, so a nested Stop finds nothing built and does
        // nothing more.
        var (gone, tracks) = (running.ToArray(), built.Tracks);
        running.Clear();
        built = null;
        foreach (var one in gone)
            one.Action.OnGraphStop(Moment(one.Track, one.Clip));
        foreach (var track in tracks)
            track.Stop(this);
        foreach (var one in gone)
            one.Action.OnDestroyed();
    }

    void Show()
    {
        foreach (var track in built.Tracks)
            if (!track.Muted)
                track.Frame(this, time);
        // On Hold, a clip from 3 to 5 in a timeline of 5 stays active at 5, though its end is
        // normally excluded; one that ended at 2 doesn't.
        bool held = Wrap == TimelineWrap.Hold && time >= Duration;
        for (int i = 0; i < running.Count; i++)
        {
            var one = running[i];
            bool active = time >= one.Clip.Start && (time < one.Clip.End || held && one.Clip.End >= Duration);
            if (active)
            {
                running[i] = one with { IsActive = true };
                one.Action.OnFrame(Moment(one.Track, one.Clip));
            }
            else if (one.IsActive)
            {
                running[i] = one with { IsActive = false };
                one.Action.OnInactive(Moment(one.Track, one.Clip));
            }
            // The callback may have stopped the player, which empties the list.
            if (built == null)
                return;
        }
    }

    void OnEnable()
    {
        Join();
        if (PlayOnAwake)
            Play();
    }

    void OnDisable()
    {
        Leave();
        Stop();
    }

    internal override void Frame(float delta)
    {
        if (!IsPlaying)
            return;
        if (!timeSet)
            time += delta * Speed;
        timeSet = false;
        double duration = Duration;
        bool over = time >= duration;
        // Loop keeps the overshoot: 4.5 in a timeline of 4 becomes 0.5. A zero duration can't be
        // divided by and stays at 0.
        if (over)
            time = Wrap == TimelineWrap.Loop && duration > 0 ? time % duration : duration;
        Show();
        // The end is shown before stopping. Show's callbacks may have paused or stopped it
        // already, hence the second look at IsPlaying.
        if (over && Wrap == TimelineWrap.None && IsPlaying)
            Stop();
    }
}
