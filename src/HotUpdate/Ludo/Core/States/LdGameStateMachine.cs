using KivoroFramework;

namespace KivoroGame;

/// <summary>What the game does: it builds the board, waits for whoever is on turn, shows something, or catches up.</summary>
public class LdGameStateMachine : StateMachine<LdGameStateMachine.StateType>
{
    public enum StateType { LdGameLoadingState = 0, LdGameWaitInputState = 1, LdGameWaitState = 4, LdGameReconnectionState = 6 }

    public LdGameStateMachine(LdCore core) : base(StateType.LdGameLoadingState)
    {
        AddState(StateType.LdGameLoadingState, new LdGameLoadingState(core));
        AddState(StateType.LdGameWaitInputState, new LdGameWaitInputState(core));
        AddState(StateType.LdGameWaitState, new LdGameWaitState(core));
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
