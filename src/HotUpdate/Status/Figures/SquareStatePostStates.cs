/*
 * Drives the figure of a status post from loading to its daily round. Loading creates a hidden
 * view and fills it; the birth state shows it, perhaps with a greeting, and goes on to Usual,
 * which picks the couple, play or custom state from the post. A poke interrupts and then returns
 * to the state before. Animations end in callbacks that may come after a state was left, so these
 * compare the machine's current state with their own before acting.
 */
using System;
using System.Numerics;
using static SquareItemStateType;

/// <summary>What the states of somebody with a status have in common.</summary>
public abstract class SquareStatePostStateBase(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    /// <summary>
    /// This and the view are null when the owner or its view is of another kind, so the states test
    /// them before use.
    /// </summary>
    protected SquareStatePostAgent _squareStatePostAgent => _sharedContext.Owner as SquareStatePostAgent;
    protected SquareStatePostView _squareStatePostView => _squareStatePostAgent?.View as SquareStatePostView;
    protected SquareStatePostInfo _squareStatePostInfo => _sharedContext.Owner.SquareItemBase as SquareStatePostInfo;

    /// <summary>What they do unless something special comes.</summary>
    protected SquareItemStateType Usual => _squareStatePostInfo switch
    {
        { HaveCouple: true } => StatePostCouple,
        { HasState: true } => StatePostPlay,
        _ => StatePostCustom,
    };
}

public class SquareStatePostLoadingState(SquareStateSharedContext shared) : SquareLoadingState<SquareStatePostView>(shared, StatePostBirth)
{
    /// <summary>
    /// Degrees about the Y axis, for a post without an action.
    /// </summary>
    const float UsualDirection = 197;

    SquareStatePostInfo Post => (SquareStatePostInfo)_sharedContext.Owner.SquareItemBase;

    protected override int GetPriority() => PriorityOf(Post.UserId, Post.SlotsIndex);

    protected override void Load(SquareStatePostView view, Action<bool> onComplete) => view.LoadSquareStatePost(success =>
    {
        // The state hears of the result before the listeners to the message do.
        onComplete(success);
        Messenger.Broadcast(MsgType.IntimateSquareAvatarLoadedSuccess);
    });

    protected override SquareStatePostView Create()
    {
        // The actor turns first, because the view is created with the actor's rotation.
        Actor.SetAngle(Angles.ToRotation(Direction()));
        var view = SquareMdu.SquareDisplayGroup.SquareStatePostDisplay.CreateSquareStatePostView(Post, Actor.GetPosition(), Actor.GetRotation());
        view.RootObject.Name = $"({Actor.Radius}){view.RootObject.Name}";
        // Stays hidden until the birth state's Show.
        view.RootObject.SetActive(false);
        return view;
    }

    Vector3 Direction()
    {
        if (Post.CurrentActionAssetInfo is not { AssetId.Length: > 0 } action)
            return new(0, UsualDirection, 0);
        // If the two can do something together, its direction goes before that of the user's own
        // action.
        return Controllers.SquareCoupleCtrl.TryGetTogetherAnima(out string together)
            ? StatePostConfigHelper.GetAnimDefaultDirection(together, ShowOffAnimHelper.GetDefaultNodeId(together), 0)
            : StatePostConfigHelper.GetAnimDefaultDirection(action.AssetId, action.NodeId, 0);
    }
}

/// <summary>Is there. Somebody new says hello first.</summary>
public class SquareStatePostBirthState(SquareStateSharedContext shared) : SquareStatePostStateBase(shared)
{
    const string AnimaAssetId = "230908091238010100000110";
    const float ShowDelay = .1f;

    public bool IsGreeting { get; private set; }

    /// <summary>
    /// The tag has to be set too; Enter clears it, so the greeting doesn't come again while it
    /// stays cleared.
    /// </summary>
    static bool IsNewUser() => (!string.IsNullOrEmpty(NewUserModuleEntry.UserName) || DataManager.GetIsNewUser()) && CacheUtility.SquarePlayNewUserTag;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        IsGreeting = false;
        var (agent, view) = (_squareStatePostAgent, _squareStatePostView);
        // Set before the returns below, so the figure appears whichever way this goes. Agent and
        // view are those of now, not of when the timer ends.
        Timers.After(ShowDelay, () => Show(agent, view));
        if (!SquareMdu.MduRunning || _squareStatePostInfo == null)
            return;
        // A couple view never calls back from PlayAnim, so a greeting would keep it in this state.
        if (view == null || view is SquareCoupleView || !IsNewUser())
        {
            Machine.Enter(Usual);
            return;
        }
        CacheUtility.SquarePlayNewUserTag = false;
        // The greeting is to be seen from its start, so this doesn't wait for the delay.
        Show(agent, view);
        IsGreeting = true;
        view.PlayAnim(AnimaAssetId, 1, () =>
        {
            // Something else may have taken over during the greeting. The true makes the custom
            // state begin with one common animation instead of a special one.
            if (Machine.CurrentState == this)
                Machine.Enter(Usual, true);
        });
    }

    static void Show(SquareStatePostAgent agent, SquareStatePostView view)
    {
        // The view may have gone before the timer ended.
        if (view?.RootObject is not { } root || root == null)
            return;
        root.SetActive(true);
        // Only once the new figure is visible, so that the place doesn't stand empty between them.
        agent.LetGoWhoStoodThere();
    }
}

public class SquareStatePostPokeState(SquareStateSharedContext shared) : SquareStatePostStateBase(shared)
{
    bool _animComplete;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Play();
    }

    public override void TriggerAgain()
    {
        base.TriggerAgain();
        Play();
    }

    void Play()
    {
        // Left over from an earlier poke, a true would end this one at the next Update.
        _animComplete = false;
        // Only notes the end, and Update changes the state; if another state is current by then,
        // it stays false.
        _squareStatePostView?.Poked(() => _animComplete = Machine.CurrentState == this);
    }

    public override void Update()
    {
        base.Update();
        if (_animComplete)
            Machine.Enter(Machine.PrevStateType);
    }
}

public class SquareStatePostPlayState(SquareStateSharedContext shared) : SquareStatePostStateBase(shared)
{
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        _squareStatePostView?.PlayPostState();
    }
}

/// <summary>Nothing to say: something special now and then, and in between what fits the time of day.</summary>
public class SquareStatePostCustomState(SquareStateSharedContext shared) : SquareStatePostStateBase(shared)
{
    /// <summary>
    /// The upper bound is exclusive in Next, so Some gives 3 or 4.
    /// </summary>
    const int CommonAnimMinLoopCount = 3, CommonAnimMaxLoopCount = 5;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        // True comes from the greeting, after which one round of the common animation goes first.
        if (args is [true, ..])
            PlayCommon(1);
        else
            PlayAnim();
    }

    public override void TriggerAgain()
    {
        base.TriggerAgain();
        PlayAnim();
    }

    void PlayAnim()
    {
        if (Machine.CurrentState != this || _squareStatePostInfo is not { } post || _squareStatePostView is not { } view)
            return;
        // Special and common take turns: each one's callback starts the other. Without a special
        // one, the common one follows itself.
        if (Controllers?.SquareRandomAnimCtr.GetRandomSpecialAnim(post.HaveCouple) is { } special)
            view.PlayAnim(special, 1, () => PlayCommon(Some()));
        else
            PlayCommon(Some());
    }

    static int Some() => Random.Shared.Next(CommonAnimMinLoopCount, CommonAnimMaxLoopCount);

    void PlayCommon(int times)
    {
        // Without a common animation the round stops here until the state is entered or triggered
        // again.
        if (Machine.CurrentState == this && _squareStatePostInfo?.CurrentActionAssetInfo is { } common)
            _squareStatePostView?.PlayAnim(common, times, PlayAnim);
    }
}
