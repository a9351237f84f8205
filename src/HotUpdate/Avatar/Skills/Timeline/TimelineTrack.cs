/*
 * Keeps the items below it and compares their times with the skill's clock. UpdateTrack triggers
 * each event that is due and marks it, so that it stays quiet until the mark is taken away. Reset
 * leaves that decision to each item, whereas Stop clears the marks of all.
 */
namespace Framework;

/// <summary>Fires its events when the skill's clock reaches them, and undoes with <see cref="Stop"/> what they did.</summary>
public abstract class TimelineTrack : Behaviour
{
    TimelineItem[] itemCache;

    public SkillUnit SkillUnit
    {
        get
        {
            if (Transform.Parent is not { } parent)
            {
                YLog.Error("[TimelineTrack] Track has no parent.");
                return null;
            }
            if (parent.Get<SkillUnit>() is { } unit)
                return unit;
            YLog.Error("[TimelineTrack] No TrackGroup found on parent.");
            return null;
        }
    }

    public Skill Skill => SkillUnit is { } unit ? unit.Skill : null;

    public TimelineItem[] GetTimelineItems() => itemCache ??= [.. GetAllInChildren<TimelineItem>(true)];

    public virtual void Initialize()
    {
        foreach (var item in GetTimelineItems())
            item.Initialize();
    }

    public virtual void Reset()
    {
        foreach (var item in GetTimelineItems())
            item.Reset();
    }

    public virtual void UpdateTrack(float runningTime, float deltaTime, bool stepUpdate, bool reset)
    {
        // Events that one long frame skipped still fire, in the order of the array and not of
        // their times: a step from 0.9 to 1.3 fires those at 1.0 and 1.2.
        foreach (var item in GetTimelineItems())
            if (item is TimelineEvent due && !due.isTriggered && due.firetime <= runningTime)
            {
                // Marked first, so that an update from within Trigger cannot fire it again.
                due.isTriggered = true;
                due.Trigger();
            }
    }

    public virtual void Pause() { }

    public virtual void Resume() { }

    public virtual void SetTime(float time) { }

    public virtual void Stop()
    {
        foreach (var item in GetTimelineItems())
        {
            item.isTriggered = false;
            item.Stop();
        }
    }
}
