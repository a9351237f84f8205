/*
 * Defines three kinds of agent whose states share nothing but a plain context: the boat, the
 * creature and the empty place. Each passes its wishes on as states of the machine built by the
 * base class, and finds its view by UniqueId in the display for its kind. New item data is ignored
 * by all three.
 */
using static SquareItemStateType;

/// <summary>The boat on which one meets strangers.</summary>
public class SquareFloatingAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor)
    : SquareBaseAgent(squareMdu, item, actor, new())
{
    public override ISquareView View => Displays.SquareFloatingDisplay.TryGetSquareFloating(UniqueId, out var view) ? view : null;

    public override void OnInit() => StateMachine.Enter(Init);
    /// <summary>
    /// While the view is still loading the request is dropped, not kept for later.
    /// </summary>
    public override void OnHide(float direction) => HideUnless(FloatingLoading, FloatingHide, direction);
    /// <summary>
    /// Steps aside only out of FloatingWaitInput, and on release goes back to the state before the
    /// fade.
    /// </summary>
    public override void CloakSelf(bool enable) => Cloak(enable, FloatingFadeIn, FloatingWaitInput);
    public override void UpdateSquareItemBase(ISquareItemBase item) { }

    public override void Dispose()
    {
        // The machine stops first, so no state is still running when its view is taken away.
        base.Dispose();
        Displays.SquareFloatingDisplay.RemoveSquareFloatingView(UniqueId);
    }
}

/// <summary>A creature to collect.</summary>
public class SquarePlimmoAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor)
    : SquareBaseAgent(squareMdu, item, actor, new())
{
    public override ISquareView View => Displays.SquarePlimmoDisplay.TryGetSquarePlimmo(UniqueId, out var view) ? view : null;

    public override void OnInit() => StateMachine.Enter(Init);
    public override void OnHide(float direction) => HideUnless(PlimmoLoading, PlimmoHide, direction);
    public override void CloakSelf(bool enable) => Cloak(enable, PlimmoFadeIn, PlimmoWaitInput);
    public override void UpdateSquareItemBase(ISquareItemBase item) { }

    public override void Dispose()
    {
        base.Dispose();
        Displays.SquarePlimmoDisplay.RemoveSquarePlimmoView(UniqueId);
    }
}

/// <summary>A place that stays free.</summary>
public class SquareEmptyItemAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor)
    : SquareBaseAgent(squareMdu, item, actor, new())
{
    /// <summary>
    /// Callers must expect null here for the agent's whole life.
    /// </summary>
    public override ISquareView View => null;

    public override void OnInit() => StateMachine.Enter(Init);
    public override void UpdateSquareItemBase(ISquareItemBase item) { }
}
