using static SquareItemStateType;

/// <summary>A friend without a post.</summary>
public class SquareUserAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor)
    : SquareBaseAgent(squareMdu, item, actor, new SquareUserAgentContext())
{
    /// <summary>Standing and strolling, as all do who have said nothing.</summary>
    public const string UsualAsset = "22092821120901010000015";

    public bool canMove = true;

    public override ISquareView View => Displays.SquareUserDisplay.TryGetSquareUserView(UniqueId, out var view) ? view : null;

    public override void OnInit()
    {
        if (SquareItemBase is SquareUserInfo && AgentContext is SquareUserAgentContext context)
        {
            context.StatusAnim = new(UsualAsset);
            context.StateGroup = context.StatusAnim.AnimData?.GetOrRandomStateGroup();
        }
        StateMachine.Enter(Init);
    }

    public override void OnShow() => StateMachine.Enter(UserBirth);
    public override void OnHide(float direction) => HideUnless(UserLoading, UserHide, direction);
    public override void CloakSelf(bool enable) => Cloak(enable, UserFadeIn, Unknown, UserStay, UserWalking, UserPoke, UserCustom);

    public override void Dispose()
    {
        base.Dispose();
        Displays.SquareUserDisplay.RemoveSquareUserView(UniqueId);
    }

    public override void UpdateSquareItemBase(ISquareItemBase item)
    {
        SquareItemBase = item;
        Displays.SquareUserDisplay.RemoveSquareUserView(UniqueId);
        StateMachine.Enter(Init);
    }

    public void Poke()
    {
        if (View is SquareUserView { PokeEnable: true } && State is not (Init or UserLoading or UserBirth or UserHide or UserFadeIn))
            StateMachine.EnterOrTrigger(UserPoke);
    }

    /// <summary>What follows when something has ended, and the animation for it.</summary>
    public SquareItemStateType PredictNextState(bool walkingPreferred)
    {
        if (AgentContext is not SquareUserAgentContext { StatusAnim: { } status } context)
            return UserCustom;
        var group = context.StateGroup = status.AnimData?.GetOrRandomStateGroup();
        if (walkingPreferred)
        {
            context.StateAnim = group?.RandomMoveStateAnim();
            if (context.StateAnim != null && TryStep(canMove))
                return UserWalking;
        }
        context.StateAnim = group?.RandomStateAnim();
        if (context.StateAnim is { IsMovable: true })
        {
            if (TryStep(canMove))
                return UserWalking;
            context.StateAnim = group.RandomStayStateAnim() ?? context.StateAnim;
        }
        return context.StateAnim != null ? UserStay : UserCustom;
    }
}
