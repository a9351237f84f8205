/*
 * Gathers the tweens of a panel's parts into an enter and an exit sequence and plays one at a
 * time. GetTween has to run before EnterTween or ExitTween; without a sequence these only call the
 * completion. KillSequences ends both when the panel is destroyed.
 */
using System;

namespace KivoroFramework;

// What plays when the panel opens and closes: the tween components of its template.
public partial class UIBasePanel
{
    [Runtime] public Sequence enterSequence, exitSequence;

    /// <summary>Collects the tween components of the active objects; once.</summary>
    public void GetTween(UIBasePanel basePanel)
    {
        // Only a missing sequence is built, and parts of one that exists aren't asked for a tween
        // again.
        bool makeEnter = enterSequence == null, makeExit = exitSequence == null;
        if (!makeEnter && !makeExit)
            return;
        if (makeExit)
            exitSequence = Make("Exits");
        if (makeEnter)
            enterSequence = Make("Enter");
        foreach (var part in basePanel.GetAllInChildren<TweenInterface>())
        {
            var sequence = part.GetTriggerType() switch
            {
                UITweenTriggerType.Enter when makeEnter => enterSequence,
                UITweenTriggerType.Exit when makeExit => exitSequence,
                _ => null,
            };
            if (sequence == null || part.PlayTween() is not { } tween)
                continue;
            // A part's tween is stopped before it joins, so that it plays with the sequence and
            // not by itself.
            tween.Pause();
            sequence.Join(tween);
        }
    }

    Sequence Make(string which)
    {
        var sequence = new Sequence();
        sequence.Pause();
        // Copied now, so the kill handler doesn't have to ask a panel that may be gone.
        string panel = Name;
        sequence.OnKill(() => YLog.Warning($"UI | {panel} UIPanel {which} Tween Sequence is Kill!"));
        return sequence;
    }

    public void EnterTween(Action completion) => Play(enterSequence, exitSequence, completion);

    public void ExitTween(Action completion) => Play(exitSequence, enterSequence, completion);

    void Play(Sequence sequence, Sequence other, Action completion)
    {
        // Both may move the same elements, so the opposite one stops first.
        other?.Pause();
        if (sequence == null || !isPlayAni)
        {
            completion?.Invoke();
            return;
        }
        sequence.OnComplete(() =>
        {
            // Taken off before the completion runs, so that a handler set from within it isn't
            // wiped afterwards.
            sequence.OnComplete(null);
            completion?.Invoke();
        });
        sequence.Restart();
    }

    void KillSequences()
    {
        // Nobody needs to hear of these.
        enterSequence?.OnKill(null);
        exitSequence?.OnKill(null);
        enterSequence?.Kill();
        exitSequence?.Kill();
        // With both null, a later Play just completes and GetTween could build them anew.
        enterSequence = exitSequence = null;
    }
}
