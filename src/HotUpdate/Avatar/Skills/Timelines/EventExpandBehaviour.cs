using System;

namespace KivoroFramework.Timelines;

public enum TimelineEventAction { Unknown, Walk }

/// <summary>On a role: hears what happens to it in a timeline.</summary>
public class TimelineEventParams : Behaviour
{
    public Signal<TimelineEventAction> OnEvent = new();
}

/// <summary>Tells the bound role of its event, once in each run of its clip.</summary>
[Serializable]
public class EventExpandBehaviour : TimelineAction
{
    public TimelineEventAction action;

    bool isSent;

    public override void OnFrame(in TimelineMoment moment)
    {
        if (isSent || moment.Bound is not TimelineEventParams role || role == null)
            return;
        isSent = true;
        role.OnEvent.Invoke(action);
    }

    public override void OnInactive(in TimelineMoment moment) => isSent = false;
}
