/*
 * Ties an entity's AI to its state machine and supplies one ready state, which plays an animation
 * for a set time and then returns to walking. Init stores the agent, builds that state, lets the
 * derived class add its own in OnInit, and hands InterruptMoveAndPlayAction to the model as its
 * OpenDoor. Agent has to be set before FSM or CreateAction is used, as both go through it.
 */
using System;

namespace AI;

/// <summary>Builds an entity's states. Comes with one that breaks off a walk for an animation.</summary>
public abstract class BaseEntityAI : IReference
{
    const int Interrupt = (int)EFSMState.InterruptMoveAndPlayAction, Walking = (int)EFSMState.Move;
    /// <summary>
    /// Positions within the spawn; they must match the order of the AddSubAction calls in
    /// BuildInterruptState.
    /// </summary>
    const int Play = 0, Wait = 1;

    public IEntityAIAgent Agent { get; private set; }

    public FSM FSM => Agent.FSM;

    public virtual void Clear()
    {
        // Comes before Agent is dropped, so the derived class can still reach the FSM.
        OnDestroy();
        Agent = null;
    }

    public abstract void OnInit();
    public abstract void OnDestroy();

    public bool Init(IEntityAIAgent agent)
    {
        Agent = agent;
        BuildInterruptState();
        OnInit();
        if (agent.ActionAgent is EntityAgent model && model != null)
            model.OpenDoor = InterruptMoveAndPlayAction;
        return true;
    }

    public ActionBase CreateAction(Type type) => FSM.CreateAction(type, Agent.ActionAgent);

    /// <summary>Only while it walks; it walks on afterwards.</summary>
    public bool InterruptMoveAndPlayAction(string animation, float duration)
    {
        if (!FSM.IsInState(Walking))
            return false;
        // The args go in before ChangeState, whose Enter starts the action. WaitAnimationFinish is
        // not set here, so the play part does not wait for its animation and the wait sets the
        // length: a duration of 2 holds the state until ElapsedTime reaches 2.
        FSM.GetSubActionArgs<ActionPlayAnimation.Args>(Interrupt, Play).StateHashId = AIHelper.HashOf(animation);
        FSM.GetSubActionArgs<ActionWait.Args>(Interrupt, Wait).Duration = duration;
        return FSM.ChangeState(Interrupt);
    }

    // Ways are the derived classes'.
    public void CreateMoveState(int source, int target) { }
    public void Move(int target, int successState, int failureState) { }
    public void SetMoveArgs(int target) { }
    public void OnUseFunction() { }
    public void OnUnuseFunction() { }
    public void StopUseFunctionSfx() { }
    public void Destroy() { }

    void BuildInterruptState()
    {
        var play = CreateAction(typeof(ActionPlayAnimation));
        play.GetArgs<ActionPlayAnimation.Args>().NormalizedTransitionDuration = 0.2f;
        var both = (ActionSpawn)CreateAction(typeof(ActionSpawn));
        both.AddSubAction(play);
        both.AddSubAction(CreateAction(typeof(ActionWait)));
        FSM.CreateState(Interrupt, both);
        // The walking state need not exist yet; the target is looked up when the action succeeds.
        FSM.SetStateSuccessTrans(Interrupt, Walking);
    }
}
