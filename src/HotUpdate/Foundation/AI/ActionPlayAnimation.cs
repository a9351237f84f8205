/*
 * Plays one animator state on the action's target and, if asked, lasts until it is over. OnStart
 * hands the args to the agent, so they must be filled in before the start. With
 * WaitAnimationFinish set, OnUpdate then watches the layer through HasArrived, which notes the
 * state's length once it is current.
 */
namespace AI;

public class ActionPlayAnimation : ActionBase
{
    public class Args : ActionArgsBase
    {
        public int StateHashId;
        public float NormalizedTransitionDuration;
        public int Layer;
        public float NormalizedTimeOffset, NormalizedTransitionTime;
        public bool WaitAnimationFinish;

        public override void Clear()
        {
            StateHashId = Layer = 0;
            NormalizedTransitionDuration = NormalizedTimeOffset = NormalizedTransitionTime = 0;
            WaitAnimationFinish = false;
        }
    }

    /// <summary>
    /// Put in mDuration for a state that loops, which OnUpdate keeps Running until something stops
    /// the action.
    /// </summary>
    const float Looping = -1;

    new readonly Args mArgs;
    IAnimatorAgent mAgent;
    float mDuration;
    AnimatorStateInfo mStateInfo;

    public ActionPlayAnimation() => mArgs = CreateArgs<Args>();

    public override EActionUpdatePhase UpdatePhase => EActionUpdatePhase.Update;

    public override void OnInit() => mAgent = GetTarget<IAnimatorAgent>();

    public override bool OnStart()
    {
        // What an earlier run saw says nothing about this one.
        mStateInfo = default;
        mDuration = 0;
        mAgent.PlayAnimation(mArgs.StateHashId, mArgs.NormalizedTransitionDuration, mArgs.Layer, mArgs.NormalizedTimeOffset, mArgs.NormalizedTransitionTime);
        return true;
    }

    public override void OnStop() => mStateInfo = default;

    public override void OnDestroy() => mAgent = null;

    public override EActionStatus OnUpdate()
    {
        if (!mArgs.WaitAnimationFinish)
            return EActionStatus.Success;
        // ElapsedTime is not reset on arrival, so the fade counts: a state of length 1.5 reached
        // at 0.2 ends at 1.5, not 1.7.
        return !HasArrived() || mDuration == Looping || mDuration > ElapsedTime ? EActionStatus.Running : EActionStatus.Success;
    }

    // The cross-fade takes a while to reach the state.
    bool HasArrived()
    {
        // Once seen, the state is remembered, so a later change on the layer does not matter. A
        // hash of 0 means not seen yet.
        if (mStateInfo.ShortNameHash != 0)
            return true;
        var now = mAgent.GetCurrentAnimatorStateInfo(mArgs.Layer);
        if (now.ShortNameHash != mArgs.StateHashId)
            return false;
        mStateInfo = now;
        mDuration = now.Loop ? Looping : now.Length;
        return true;
    }
}
