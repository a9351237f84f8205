/*
 * Runs an entity's behaviour as numbered states, one action to each. Startup enters the first
 * state; from there ChangeState stops the old action and starts the new one, whether a command, a
 * finished action or outside code asks for it. FSM owns the ActionManager that advances the
 * actions, and each FSMState holds its action through an ActionHandle. Init hooks the manager into
 * the loop, and Clear releases the states and asks the manager to shut down.
 */
using System;
using System.Collections.Generic;

namespace AI;

/// <summary>
/// Cast to int as state ids, so the order counts: Move is 2 and InterruptMoveAndPlayAction is 6.
/// </summary>
public enum EFSMState { None, Idle, Move, Think, Finish, Use, InterruptMoveAndPlayAction, Talk, Num }

public enum EFSMCommand;

/// <summary>Changes the state when it arrives.</summary>
public readonly struct FSMCommand(int cmdId, int transStateId)
{
    public readonly int CmdId = cmdId, TransStateId = transStateId;
}

public class FSMCmdHandler
{
    readonly Dictionary<int, FSMCommand> mCommands = [];
    FSM mFSM;

    public void Init(FSM fsm) => mFSM = fsm;

    /// <summary>The first of an id stays.</summary>
    public void RegisterCommand(FSMCommand command) => mCommands.TryAdd(command.CmdId, command);

    /// <summary>
    /// True means the command is known here, even if ChangeState turned the change down.
    /// </summary>
    public bool ExecuteCommand(int id)
    {
        if (!mCommands.TryGetValue(id, out var command))
            return false;
        mFSM.ChangeState(command.TransStateId);
        return true;
    }

    public void Destroy()
    {
        mFSM = null;
        mCommands.Clear();
    }
}

/// <summary>Each state runs one action and moves on when it succeeds, fails, or a command arrives. -1 is no state.</summary>
public class FSM : IReference
{
    const int NoState = -1;

    readonly ActionManager mActionManager = new();
    readonly Dictionary<int, FSMState> mStates = [];
    readonly FSMCmdHandler mCmdHandler = new();

    public int CurState { get; private set; } = NoState;

    public void Init()
    {
        mActionManager.Init();
        mCmdHandler.Init(this);
        CurState = NoState;
    }

    public ActionBase CreateAction(Type type, object target) => mActionManager.CreateActionInternal(type, target, false);

    public void CreateState(int id, ActionBase action)
    {
        if (mStates.ContainsKey(id))
            return;
        var state = ReferencePool.Acquire<FSMState>();
        state.Init(this, id, action);
        mStates.Add(id, state);
    }

    public FSMState GetState(int id) => mStates.GetValueOrDefault(id);

    /// <summary>
    /// Needed for the first state, since ChangeState refuses without a current one. It does not
    /// leave the state it replaces, so switching is left to ChangeState.
    /// </summary>
    public bool Startup(int id)
    {
        if (GetState(id) is not { } state)
            return false;
        CurState = id;
        state.Enter();
        return true;
    }

    public bool ChangeState(int id)
    {
        // Both are looked up before anything changes, so a refusal leaves the current action
        // alone.
        if (GetState(id) is not { } next || GetState(CurState) is not { } current)
            return false;
        current.Leave();
        // Set between Leave and Enter, so whatever Enter sets off already sees the new state.
        CurState = id;
        next.Enter();
        return true;
    }

    public bool IsInState(int id) => CurState == id;

    public void SetStateSuccessTrans(int id, int target)
    {
        if (GetState(id) is { } state)
            state.ActionSuccessState = target;
    }

    public void SetStateFailureTrans(int id, int target)
    {
        if (GetState(id) is { } state)
            state.ActionFailureState = target;
    }

    /// <summary>
    /// -1 stands both for an unknown state and for a transition not set.
    /// </summary>
    public int GetStateSuccessTrans(int id) => GetState(id)?.ActionSuccessState ?? NoState;
    public int GetStateFailureTrans(int id) => GetState(id)?.ActionFailureState ?? NoState;

    /// <summary>Below 0: for every state.</summary>
    public void RegisterCommand(int stateId, FSMCommand command)
    {
        if (stateId < 0)
            mCmdHandler.RegisterCommand(command);
        else
            GetState(stateId)?.RegisterCommand(command);
    }

    public void ExecuteCommand(int id)
    {
        // Commands for every state come first; the current state's own are tried only if the id is
        // unknown there.
        if (!mCmdHandler.ExecuteCommand(id))
            GetState(CurState)?.ExecuteCommand(id);
    }

    public T GetActionArgs<T>(int id) where T : ActionArgsBase => GetState(id)?.Action.GetArgs<T>();

    public T GetSubActionArgs<T>(int id, int index) where T : ActionArgsBase => GetState(id)?.Action.GetSubAction(index)?.GetArgs<T>();

    public void Clear()
    {
        foreach (var state in mStates.Values)
            ReferencePool.Release(state);
        mStates.Clear();
        // Only a request: the manager tears down at the end of its next late run, after the states
        // have been released.
        mActionManager.Destroy();
        mCmdHandler.Destroy();
        CurState = NoState;
    }
}

public class FSMState : IReference
{
    readonly FSMCmdHandler mCmdHandler = new();
    FSM mFSM;

    public int Id { get; private set; }
    public ActionHandle Action { get; private set; }
    public int ActionSuccessState = -1, ActionFailureState = -1;

    public void Init(FSM fsm, int id, ActionBase action)
    {
        Id = id;
        mFSM = fsm;
        Action = new ActionHandle(action, OnActionComplete);
        mCmdHandler.Init(fsm);
        ActionSuccessState = ActionFailureState = -1;
    }

    public void Enter() => Action.Start();
    public void Leave() => Action.Stop();
    public void RegisterCommand(FSMCommand command) => mCmdHandler.RegisterCommand(command);
    public bool ExecuteCommand(int id) => mCmdHandler.ExecuteCommand(id);

    public void Clear()
    {
        mFSM = null;
        ActionSuccessState = ActionFailureState = -1;
        Id = 0;
        // The property returns a copy of the struct, so Release works on a local that is then
        // written back; otherwise Action would keep the old reference.
        var action = Action;
        action.Release();
        Action = action;
        mCmdHandler.Destroy();
    }

    void OnActionComplete()
    {
        // Whatever is not Success takes the failure target, and -1 means stay. The interrupt
        // state, 6, goes to Move, 2, on success; with its failure target left at -1, a failure
        // keeps CurState at 6.
        int next = Action.Success ? ActionSuccessState : ActionFailureState;
        if (next >= 0)
            mFSM.ChangeState(next);
    }
}
