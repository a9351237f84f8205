/*
 * Brings people with a status from loading to their place on the square. Loading makes the view at
 * the actor's position and rotation and names StatePostBirth as what follows; birth passes
 * straight on to the couple, play or custom state. Those three add nothing to the base state, and
 * a poke leads to StatePostCustom.
 */
using System;
using static SquareItemStateType;

// People with a status stand there in their clothes. What they act out isn't made yet.
public class SquareStatePostLoadingState(SquareStateSharedContext shared) : SquareLoadingState<SquareStatePostView>(shared, StatePostBirth)
{
    protected override int GetPriority() => 0;
    protected override void Load(SquareStatePostView view, Action<bool> onComplete) => view.LoadStatePost(onComplete);

    protected override SquareStatePostView Create() => SquareMdu.SquareDisplayGroup.SquareStatePostDisplay.CreateSquareStatePostView(
        (SquareStatePostInfo)_sharedContext.Owner.SquareItemBase, Actor.GetPosition(), Actor.GetRotation());
}

public class SquareStatePostBirthState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        var post = (SquareStatePostInfo)_sharedContext.Owner.SquareItemBase;
        // A couple comes before a state: a post with both goes to StatePostCouple, one with
        // HasState alone to StatePostPlay, one with neither to StatePostCustom.
        Machine.Enter(post.HaveCouple ? StatePostCouple : post.HasState ? StatePostPlay : StatePostCustom);
    }
}

public class SquareStatePostPokeState(SquareStateSharedContext shared) : SquarePokeState(shared)
{
    protected override SquareItemStateType Predict() => StatePostCustom;
}

public class SquareStatePostPlayState(SquareStateSharedContext shared) : SquareItemStateBase(shared);

public class SquareStatePostCustomState(SquareStateSharedContext shared) : SquareItemStateBase(shared);

public class SquareStatePostCoupleState(SquareStateSharedContext shared) : SquareItemStateBase(shared);
