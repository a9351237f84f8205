using System;

namespace Framework;

/// <summary>Something at one time of a track.</summary>
public abstract class TimelineItem : Behaviour
{
    /// <summary>Seconds on the skill's clock.</summary>
    public float firetime;

    [Runtime] public bool isTriggered;

    public float Firetime
    {
        get => firetime;
        set => firetime = MathF.Max(value, 0);
    }

    public TimelineTrack TimelineTrack
    {
        get
        {
            if (Transform.Parent is not { } parent)
            {
                YLog.Error("Timeline Item has no parent!");
                return null;
            }
            if (parent.GetInParents<TimelineTrack>(true) is { } track)
                return track;
            YLog.Error("No TimelineTrack found on parent!");
            return null;
        }
    }

    public Skill Skill => TimelineTrack is { } track ? track.Skill : null;

    public virtual void Initialize() { }

    /// <summary>A new cycle begins. Events that shall fire in each of them let themselves be triggered again.</summary>
    public virtual void Reset() { }

    public virtual void Stop() { }

    public virtual void SetMirror(bool isMirror) { }
}

/// <summary>Happens once.</summary>
public abstract class TimelineEvent : TimelineItem
{
    public virtual void Trigger() { }

    public virtual float GetEndTime() => firetime;
}

/// <summary>Happens once in every cycle.</summary>
public abstract class RepeatedEvent : TimelineEvent
{
    public override void Reset() => isTriggered = false;
}
