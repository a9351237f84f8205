using System.Numerics;
using static SquareItemStateType;

/// <summary>A friend without a post.</summary>
public class SquareUserAgent(SquareMdu squareMdu, ISquareItemBase item, SquareAgentActor actor)
    : SquareBaseAgent(squareMdu, item, actor, new SquareUserAgentContext())
{
    /// <summary>Standing and strolling, as all do who have said nothing.</summary>
    public const string UsualAsset = "22092821120901010000015";

    /// <summary>How far apart two stand who share an umbrella, and what part of it their names make room for each other.</summary>
    const float Beside = .8f, NameShift = .28f;

    public bool canMove = true;

    /// <summary>Who stands with them under one umbrella.</summary>
    SquareUserAgent company;
    bool isGuest;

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

    SquareUserView Person => View as SquareUserView;

    public Umbrella Umbrella => Person?.Umbrella.Alive();

    public bool IsStanding => State == UserStay;

    /// <summary>They have nothing to do, and nobody with them.</summary>
    public bool IsAlone => State is UserStay or UserWalking && company?.StateMachine == null;

    /// <summary>Goes to somebody with an umbrella, and stays until they <see cref="Part"/>.</summary>
    public void Join(SquareUserAgent host)
    {
        if (AgentContext is not SquareUserAgentContext context || context.StateGroup?.RandomMoveStateAnim() is not { } walk)
            return;
        var there = host.SquareActor.GetPosition();
        var beside = new Vector3(SquareActor.GetPosition().X < there.X ? -Beside : Beside, 0, 0);
        (company, host.company) = (host, this);
        (isGuest, host.isGuest) = (true, false);
        canMove = host.canMove = false;
        host.Umbrella.Share(Umbrella, false);
        Umbrella.Share(host.Umbrella, true);
        host.Person.ShiftName(-beside * NameShift);
        Person.ShiftName(beside * NameShift);
        (context.StateAnim, context.TargetPosition) = (walk, there + beside);
        // Also who walks already: they may just be turning round to stand.
        StateMachine.Enter(UserWalking);
    }

    public void Part()
    {
        if (company == null)
            return;
        company = null;
        canMove = !DataManager.IsMe(UniqueId);
        Umbrella?.Share(null, false);
        Person?.ShiftName(default);
    }

    /// <summary>What follows when something has ended, and the animation for it.</summary>
    public SquareItemStateType PredictNextState(bool walkingPreferred)
    {
        if (AgentContext is not SquareUserAgentContext { StatusAnim: { } status } context)
            return UserCustom;
        var group = context.StateGroup = status.AnimData?.GetOrRandomStateGroup();
        // Who was poked on the way to a friend's umbrella goes on.
        if (isGuest && company?.StateMachine != null && Vector3.Distance(SquareActor.GetPosition(), context.TargetPosition) > Beside && group?.RandomMoveStateAnim() is { } walk)
        {
            context.StateAnim = walk;
            return UserWalking;
        }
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
