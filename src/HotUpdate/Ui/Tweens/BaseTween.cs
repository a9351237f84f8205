/*
 * Gathers the TweenInterface components of this object and its children into one sequence, or puts
 * them back to their start.
 */
namespace KivoroFramework;

/// <summary>Plays the tween components of one kind on this object and below it together.</summary>
public class BaseTween : Behaviour
{
    public enum Type { Enter, Exit, Manual }

    public bool enabled = true;
    public Type triggerType;

    public Sequence ShowTween()
    {
        var sequence = new Sequence();
        if (!enabled)
            return sequence;
        // The enums are compared by number, so Type and UITweenTriggerType must keep the same
        // order.
        foreach (var part in GetAllInChildren<TweenInterface>())
            if ((int)part.GetTriggerType() == (int)triggerType)
                sequence.Insert(0, part.PlayTween());
        return sequence;
    }

    public void ResetTween()
    {
        if (!enabled)
            return;
        // The trigger type is not asked here, so entering and leaving parts are both reset.
        foreach (var part in GetAllInChildren<TweenInterface>())
            part.ResetTween();
    }
}
