using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>Tracks of clips, authored with their player. Each track has one output, which is bound to an object before or while it plays.</summary>
[Serializable]
public class TimelineAsset
{
    public List<TimelineTrack> Tracks = [];

    /// <summary>In seconds; 0 for the end of the last clip.</summary>
    public float Length;

    public float Duration
    {
        get
        {
            if (Length > 0)
                return Length;
            float end = 0;
            foreach (var track in Tracks)
                foreach (var clip in track.Clips)
                    end = MathF.Max(end, clip.End);
            return end;
        }
    }
}

/// <summary>A stretch of a track.</summary>
[Serializable]
public class TimelineClip
{
    public string Name = "";
    public float Start, Length = 1;

    /// <summary>Where its own time begins.</summary>
    public float Offset;
    public float Speed = 1;
    public float FadeIn, FadeOut;

    /// <summary>What it does; the track's kind says what fits.</summary>
    public TimelineAction Action;

    public float End => Start + Length;

    public double LocalTime(double time) => (time - Start) * Speed + Offset;

    public float WeightAt(double time)
    {
        float weight = 1;
        if (FadeIn > 0)
            weight = MathF.Min(weight, (float)(time - Start) / FadeIn);
        if (FadeOut > 0)
            weight = MathF.Min(weight, (float)(End - time) / FadeOut);
        return Math.Clamp(weight, 0, 1);
    }
}

/// <summary>
/// What a clip does while its timeline runs. The authored one is a template: each run has a copy of its own.
/// </summary>
[Serializable]
public abstract class TimelineAction
{
    /// <summary>The copy for one run. A subclass may answer something else that acts for it.</summary>
    public virtual TimelineAction Create(TimelinePlayer player, TimelineTrack track, TimelineClip clip) => (TimelineAction)MemberwiseClone();

    public virtual void OnCreated(in TimelineMoment moment) { }
    public virtual void OnGraphStart(in TimelineMoment moment) { }

    /// <summary>In every frame in which the clip is active.</summary>
    public virtual void OnFrame(in TimelineMoment moment) { }

    /// <summary>The clip is over, or the timeline pauses or stops.</summary>
    public virtual void OnInactive(in TimelineMoment moment) { }

    public virtual void OnGraphStop(in TimelineMoment moment) { }
    public virtual void OnDestroyed() { }
}

/// <summary>Where a timeline is, as a clip's action sees it.</summary>
public readonly struct TimelineMoment(TimelinePlayer player, TimelineTrack track, TimelineClip clip, double time)
{
    public readonly TimelinePlayer Player = player;
    public readonly TimelineTrack Track = track;
    public readonly TimelineClip Clip = clip;

    /// <summary>On the timeline.</summary>
    public readonly double Time = time;

    /// <summary>The object that the track is bound to.</summary>
    public EngineObject Bound => Player.GetBinding(Track);

    public double LocalTime => Clip.LocalTime(Time);
    public float Weight => Clip.WeightAt(Time);
}
