/*
 * Runs the figure of a friend without a post, from loading and birth to staying, walking, being
 * poked, posing and hiding. The clip to show comes from StateAnim in the agent's context, and the
 * next state usually from PredictNextState(false). Clips go through SquareUserStateBase.Play,
 * which starts them in a callback once their asset has come and drops them if another state is
 * current by then. Staying is timed, and the time starts anew with each Play.
 */
using System;
using System.Collections.Generic;
using static SquareItemStateType;

public class SquareUserLoadingState(SquareStateSharedContext shared) : SquareLoadingState<SquareUserView>(shared, UserBirth)
{
    SquareUserInfo User => (SquareUserInfo)_sharedContext.Owner.SquareItemBase;

    protected override int GetPriority() => PriorityOf(User.UserId, User.Index);
    protected override void Load(SquareUserView view, Action<bool> onComplete) => view.LoadSquareUser(onComplete);

    protected override SquareUserView Create()
    {
        // The first facing comes from node "0" of the usual asset, not from the context's clip;
        // the stay state turns the figure again when it has one.
        Actor.SetAngle(ShowOffFacing.Of(SquareUserAgent.UsualAsset, "0", SquareMdu, Actor));
        var view = SquareMdu.SquareDisplayGroup.SquareUserDisplay.CreateSquareUserView(User, Actor.GetPosition(), Actor.GetRotation());
        view.RootObject.Name = $"({Actor.Radius}){view.RootObject.Name}";
        return view;
    }
}

/// <summary>What the states of friends without a post have in common.</summary>
public abstract class SquareUserStateBase(SquareStateSharedContext shared) : SquareItemStateBase(shared)
{
    protected SquareUserAgent Agent => (SquareUserAgent)_sharedContext.Owner;
    protected SquareUserAgentContext Context => (SquareUserAgentContext)Agent.AgentContext;

    /// <summary>Nothing else that the avatar did goes on.</summary>
    internal static void Play(SquareBaseAgent agent, string asset, Action<CM_AvatarSkillPlayController, ET_Avatar> play, Action failed = null)
    {
        if (agent.View is not SquareUserView view || view.GetAvatar() is not { } avatar)
            return;
        var player = avatar.RequireCom<CM_AvatarSkillPlayController>();
        // Remembered for the callback. If the figure goes from staying to walking while the asset
        // loads, the two differ, and neither play nor failed is called for the late clip.
        var state = agent.StateMachine.CurrentState;
        // Old graphs go before the new group is asked for, so that clearing can't take away what
        // the callback starts.
        player.RemoveAllGraph();
        player.AddSkillGroup(asset, model =>
        {
            if (agent.StateMachine?.CurrentState != state)
                return;
            if (model != null)
                play(player, avatar);
            else
                failed?.Invoke();
        });
        view.RefreshRender();
    }
}

public class SquareUserBirthState(SquareStateSharedContext shared) : SquareBirthState(shared)
{
    protected override SquareItemStateType Next => ((SquareUserAgent)_sharedContext.Owner).PredictNextState(false);
    protected override SquareItemStateType Cloaked => UserFadeIn;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        TellFirst();
        if (_sharedContext.Owner.View is not SquareUserView view)
            return;
        Show(view);
        // Away from open ground there is neither an entrance nor an arrival message.
        if (!IsOpenGround)
        {
            _animComplete = true;
            return;
        }
        Appear(view);
        TellArrival(view.SquareUserInfo.UserId, view.SquareUserInfo.Index);
    }

    void Appear(SquareUserView view)
    {
        if (view.GetAvatar() is not { } avatar)
            return;
        // Only a T0 suit with a spawn animation of at least one node plays it, using the first
        // node; anyone else hops.
        if (!avatar.GetIsWearT0Suit() || !avatar.t0SuitHandle.TryGetSpawnAnimaAssetId(out var spawn) || spawn.nodeIds is not [var first, ..])
            Hop(view);
        else
            SquareUserStateBase.Play(_sharedContext.Owner, spawn.assetId, (_, who) =>
            {
                // The birth is marked complete when the timeline ends, when none is returned, or
                // when the asset fails to load. Without the last two it would wait for an end that
                // can't come.
                if (who.PlaySkillTimeline(first, false, false, -1, 0, -1, 1, false) is { } played)
                    played.OnComplete = _ => _animComplete = true;
                else
                    _animComplete = true;
            }, () => _animComplete = true);
    }
}

public class SquareUserStayState(SquareStateSharedContext shared) : SquareUserStateBase(shared)
{
    const float UsualSeconds = 5;

    /// <summary>
    /// Nodes of the usual asset in whose place a T0 suit may put its own idle animation.
    /// </summary>
    static readonly HashSet<string> standing = ["6060300210", "6060300310"];

    double left;
    /// <summary>
    /// False until a clip has been timed, so that Update doesn't leave the state on an empty clock
    /// when clip, view or avatar is lacking.
    /// </summary>
    bool isTimed;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Context.Direction = default;
        if (Context.StateAnim is { } clip)
            Face(ShowOffFacing.Of(clip.AssetId, clip.NodeId, SquareMdu, Actor), true);
        Play();
    }

    public override void TriggerAgain()
    {
        base.TriggerAgain();
        Play();
    }

    void Play()
    {
        if (Context.StateAnim is not { } clip || Agent.View is not SquareUserView view || view.GetAvatar() is not { } avatar)
            return;
        // The suit's idle replaces asset and node together, and only for the usual asset with one
        // of the standing nodes. The loop count still comes from the clip.
        var (asset, node) = (clip.AssetId, clip.NodeId);
        // Some suits have their own way to stand.
        if (asset == SquareUserAgent.UsualAsset && standing.Contains(node) && avatar.GetIsWearT0Suit()
            && avatar.t0SuitHandle.TryGetIdleAnimaAssetId(out var idle) && idle.nodeIds is [var first, ..])
            (asset, node) = (idle.assetId, first);
        // The clock starts before the asset has come, so loading counts towards the time.
        SetTime(asset, node, clip.MinLoopCount);
        Play(Agent, asset, (_, who) => who.PlaySkillTimeline(asset, node, false, 0, 0, -1, 1));
    }

    void SetTime(string asset, string node, int loops)
    {
        // A negative duration means 5 seconds instead. Fewer than one loop counts as one: 5
        // seconds with 3 loops last 15, with 0 loops still 5.
        left = GameUtility.GetAssetConfArtDuration(asset, node);
        if (left < 0)
            left = UsualSeconds;
        left *= Math.Max(loops, 1);
        isTimed = true;
    }

    public override void Update()
    {
        base.Update();
        if (!isTimed)
            return;
        left -= Time.Delta;
        if (left <= 0)
            Machine.EnterOrTrigger(Agent.PredictNextState(false));
    }

    public override void Exit()
    {
        base.Exit();
        // Both flags are cleared because this object is entered again later; an old isTimed would
        // let Update count without a new clip.
        _isFaceDirectionUpdating = isTimed = false;
    }
}

public class SquareUserWalkingState(SquareStateSharedContext shared) : SquareWalkingState(shared)
{
    SquareUserAgent Agent => (SquareUserAgent)_sharedContext.Owner;

    /// <summary>
    /// hasLegs is set only after the clip has loaded and its timeline was asked for, and not at all
    /// if the state has changed meanwhile.
    /// </summary>
    protected override void Play()
    {
        if (((SquareUserAgentContext)Agent.AgentContext).StateAnim is { } clip)
            SquareUserStateBase.Play(Agent, clip.AssetId, (_, who) =>
            {
                who.PlaySkillTimeline(clip.AssetId, clip.NodeId, false, 0, 0, -1, 1);
                hasLegs = true;
            });
    }

    protected override SquareItemStateType Predict() => Agent.PredictNextState(false);
}

public class SquareUserPokeState(SquareStateSharedContext shared) : SquarePokeState(shared)
{
    protected override SquareItemStateType Predict() => ((SquareUserAgent)_sharedContext.Owner).PredictNextState(false);
}

/// <summary>Stands as the animation begins.</summary>
public class SquareUserCustomState(SquareStateSharedContext shared) : SquareUserStateBase(shared)
{
    /// <summary>
    /// Without a clip the figure keeps its direction and pose. Otherwise it plays node "0" of the
    /// clip's asset, not the clip's own node.
    /// </summary>
    public override void Enter(params object[] args)
    {
        base.Enter(args);
        if (Context.StateAnim is not { } clip)
            return;
        Context.Direction = default;
        Face(ShowOffFacing.Of(ShowOffPlayHelper.GetShowOffEffectiveAnimAssetId("", clip.AssetId, ""), "0", SquareMdu, Actor), false);
        Play(Agent, clip.AssetId, (player, _) => player.PlaySkillTimeline(clip.AssetId, "0"));
    }
}

public class SquareUserHideState(SquareStateSharedContext shared) : SquareHideState(shared, UserBirth);

public class SquareUserFadeInState(SquareStateSharedContext shared) : SquareFadeInState(shared);
