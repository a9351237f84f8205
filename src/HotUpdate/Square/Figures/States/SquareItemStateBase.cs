/*
 * Gives the states of an item their common ground: access to machine, actor and controllers,
 * logging, and a turn that is asked for now and carried out later. Face stores the direction and
 * Update applies it to actor and view, so an override that wants turning must call the base.
 * SquareItemInitState begins an item's path by choosing a loading state from the kind of agent;
 * SquareShowOffDestroyState ends it.
 */
using System.Numerics;
using static SquareItemStateType;

public abstract class SquareItemStateBase(SquareStateSharedContext shared) : IState<SquareItemStateType>
{
    protected readonly SquareStateSharedContext _sharedContext = shared;
    protected Quaternion _destFaceDirection;
    /// <summary>
    /// True while a turn waits for Update; setting it to false cancels the turn.
    /// </summary>
    protected bool _isFaceDirectionUpdating;

    string _logHead;

    public SquareItemStateType StateType { get; set; }
    /// <summary>
    /// Built on first use and then kept, so StateType must be set before anything is logged.
    /// </summary>
    public string LogHead => _logHead ??= $"<color=#00FFFFFF>[{StateType}]</color>========>";
    public SquareMdu SquareMdu => _sharedContext.SquareMdu;

    protected SquareStateMachine Machine => _sharedContext.StateMachine;
    protected SquareAgentActor Actor => _sharedContext.Owner.SquareActor;
    protected SquareControllerGroup Controllers => SquareMdu.ControllerGroup;

    /// <summary>Where people walk and appear with a hop; on other squares they stay where they are.</summary>
    protected bool IsOpenGround => SquareMdu.MduType is SquareMduType.MapSquare or SquareMduType.AmusementPark;

    public bool CanEnter() => true;

    public virtual void Enter(params object[] args) => YLog.DevChannel1(LogHead + nameof(Enter));
    public virtual void Exit() => YLog.DevChannel1(LogHead + nameof(Exit));
    public virtual void TriggerAgain() => YLog.DevChannel1(LogHead + nameof(TriggerAgain));

    public virtual void Update()
    {
        if (!_isFaceDirectionUpdating)
            return;
        // One request turns once; afterwards others may set the rotation without being overruled
        // in each frame.
        _isFaceDirectionUpdating = false;
        Actor.SetAngle(_destFaceDirection);
        if (_sharedContext.Owner.View is SquareAvatarView view)
            view.TurnTo(_destFaceDirection);
    }

    /// <summary>The view follows with the next frame.</summary>
    protected void Face(Quaternion direction, bool isAtOnce)
    {
        (_destFaceDirection, _isFaceDirectionUpdating) = (direction, true);
        // For callers that read the actor's rotation before the next Update. The view still waits
        // for it.
        if (isAtOnce)
            Actor.SetAngle(direction);
    }
}

public class SquareItemInitState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        // An owner of no listed kind maps to Init, which means that it stays here.
        var loading = _sharedContext.Owner switch
        {
            SquareShowOffAgent => ShowOffLoading,
            SquareUserAgent => UserLoading,
            SquareFloatingAgent => FloatingLoading,
            SquareEmptyItemAgent => EmptyItemLoading,
            SquarePlimmoAgent => PlimmoLoading,
            SquareStatePostAgent => StatePostLoading,
            _ => Init,
        };
        // Settled before the loading state is entered, so that later states find it decided.
        if (_sharedContext.Owner is SquareShowOffAgent post)
            post.CanMove = GetCanMove();
        // One finds oneself where one came.
        if (_sharedContext.Owner is SquareUserAgent user)
            user.canMove = GetCanMove() && !DataManager.IsMe(user.SquareItemBase.UniqueId);
        // Keeps the state from entering itself.
        if (loading != Init)
            Machine.Enter(loading);
    }

    public bool GetCanMove() => IsOpenGround;
}

public class SquareShowOffUnknownState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    /// <summary>
    /// Doesn't call the base, so a waiting turn isn't carried out here.
    /// </summary>
    public override void Update() { }
}

/// <summary>The item gives its place back and does nothing more.</summary>
public class SquareShowOffDestroyState(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        // Unregistered while the actor is still at hand, and before the machine stops.
        Controllers.SquarePatrolCtr.UnregisterActor(Actor);
        Machine.Stop();
    }

    /// <summary>
    /// Empty, so a turn asked for earlier no longer moves the actor.
    /// </summary>
    public override void Update() { }
}
