/*
 * Brings floating things, plimmos and free places to the point where they wait. The first two load
 * a view, are born and go on to a WaitInput state that adds nothing to its base; floating things
 * hop in, plimmos simply stand there. A free place has no view to load here and passes from
 * loading to birth at once.
 */
using System;
using static SquareItemStateType;

// Boats, creatures and free places. No square has boats.
public class SquareFloatingLoadingState(SquareStateSharedContext shared) : SquareLoadingState<SquareFloatingView>(shared, FloatingBirth)
{
    /// <summary>
    /// Posts and users work their priority out from user id and index; floating things, like
    /// plimmos, share a fixed one.
    /// </summary>
    protected override int GetPriority() => 0;
    protected override void Load(SquareFloatingView view, Action<bool> onComplete) => view.LoadView(onComplete);

    protected override SquareFloatingView Create() => SquareMdu.SquareDisplayGroup.SquareFloatingDisplay.CreateSquareFloatingView(
        (SquareFloatingInfo)_sharedContext.Owner.SquareItemBase, Actor.GetPosition(), Actor.GetRotation());
}

public class SquareFloatingBirthState(SquareStateSharedContext shared) : SquareBirthState(shared)
{
    protected override SquareItemStateType Next => FloatingWaitInput;
    protected override SquareItemStateType Cloaked => FloatingFadeIn;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        TellFirst();
        // TellFirst has run by now, so it is called even if there is no view; showing and hopping
        // need one.
        if (_sharedContext.Owner.View is not { } view)
            return;
        Show(view);
        Hop(view);
    }
}

public class SquareFloatingHideState(SquareStateSharedContext shared) : SquareHideState(shared, FloatingBirth);

public class SquareFloatingFadeInState(SquareStateSharedContext shared) : SquareFadeInState(shared);

public class SquareFloatingWaitInputState(SquareStateSharedContext shared) : SquareItemStateBase(shared);

public class SquarePlimmoLoadingState(SquareStateSharedContext shared) : SquareLoadingState<SquarePlimmoView>(shared, PlimmoBirth)
{
    protected override int GetPriority() => 0;
    protected override void Load(SquarePlimmoView view, Action<bool> onComplete) => view.LoadView(onComplete);

    protected override SquarePlimmoView Create() => SquareMdu.SquareDisplayGroup.SquarePlimmoDisplay.CreateSquarePlimmoView(
        (SquarePlimmoInfo)_sharedContext.Owner.SquareItemBase, Actor.GetPosition(), Actor.GetRotation());
}

public class SquarePlimmoBirthState(SquareStateSharedContext shared) : SquareBirthState(shared)
{
    protected override SquareItemStateType Next => PlimmoWaitInput;
    protected override SquareItemStateType Cloaked => PlimmoFadeIn;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        if (_sharedContext.Owner.View is { } view)
            Show(view);
        // Set with or without a view, since a plimmo has no entrance whose end could set it later.
        _animComplete = true;
    }
}

public class SquarePlimmoHideState(SquareStateSharedContext shared) : SquareHideState(shared, PlimmoBirth);

public class SquarePlimmoFadeInState(SquareStateSharedContext shared) : SquareFadeInState(shared);

public class SquarePlimmoWaitInputState(SquareStateSharedContext shared) : SquareItemStateBase(shared);

public class SquareEmptyItemLoadingState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        // Moves on inside its own Enter, because there is nothing to wait for.
        Machine.Enter(EmptyItemBirth);
    }
}

public class SquareEmptyItemBirthState(SquareStateSharedContext shared) : SquareItemStateBase(shared);
