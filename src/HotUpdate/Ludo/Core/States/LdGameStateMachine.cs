using System.Collections.Generic;
using KivoroFramework;

namespace KivoroGame;

/// <summary>What the game does: it builds the board, waits for whoever is on turn, shows something, or catches up.</summary>
public class LdGameStateMachine : StateMachine<LdGameStateMachine.StateType>
{
    public enum StateType { LdGameLoadingState, LdGameWaitInputState, LdGamePlayerMoveState, LdGamePlayerReadyState, LdGameWaitState, LdGameWaitUseItemState, LdGameReconnectionState }

    public LdGameStateMachine(LdCore core) : base(StateType.LdGameLoadingState)
    {
        AddState(StateType.LdGameLoadingState, new LdGameLoadingState(core));
        AddState(StateType.LdGameWaitInputState, new LdGameWaitInputState(core));
        AddState(StateType.LdGamePlayerMoveState, new LdGamePlayerMoveState(core));
        AddState(StateType.LdGamePlayerReadyState, new LdGamePlayerReadyState(core));
        AddState(StateType.LdGameWaitState, new LdGameWaitState(core));
        AddState(StateType.LdGameWaitUseItemState, new LdGameWaitUseItemState(core));
        AddState(StateType.LdGameReconnectionState, new LdGameReconnectionState(core));
    }
}

/// <summary>Something is being shown, or the server has been asked: nobody may do anything.</summary>
public class LdGameWaitState(LdCore core) : IState<LdGameStateMachine.StateType>
{
    protected LdCore Core => core;

    public LdGameStateMachine.StateType StateType { get; set; }

    public bool CanEnter() => true;
    public virtual void Enter(params object[] args) { }
    public virtual void Exit() { }
    public virtual void Update() { }
}

/// <summary>Whoever is on turn may throw, or use something before.</summary>
public class LdGameWaitInputState(LdCore core) : LdGameWaitState(core)
{
    public override void Enter(params object[] args) => Messenger.Broadcast(MsgType.LudoUpdateDiceTipVisible, true);
}

/// <summary>The one on turn goes a way that is given: the number that was thrown, and the spaces.</summary>
public class LdGamePlayerMoveState(LdCore core) : LdGameWaitState(core)
{
    public override void Enter(params object[] args)
    {
        if (args is [int, IReadOnlyList<int> way] && Core.CharacterMgr.GetCurPlayer() is { } pawn)
            Core.Life.Play(() => Core.ProcessMove(pawn, way, null));
    }
}

/// <summary>The one on turn gets ready.</summary>
public class LdGamePlayerReadyState(LdCore core) : LdGameWaitState(core)
{
    public override void Enter(params object[] args) => Core.CharacterMgr.GetCurPlayer()?.Play(AnimState.anim_ready);
}

public class LdGameWaitUseItemState(LdCore core) : LdGameWaitState(core);
