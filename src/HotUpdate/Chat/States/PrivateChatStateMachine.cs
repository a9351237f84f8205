/*
 * Ties the states of a chat together and gives them their common base. The usual path runs from
 * InitState through the avatars, the history, the three restoring states and the offline messages
 * to ChatState. The history state may leave that path early, to PlayOfflineMsg for an echo or to
 * ChatState for an open game. States move on by calling Go, and reach shared data through Machine
 * and Model.
 */
using KivoroFramework;

/// <summary>A chat from the page's appearance to its end.</summary>
public class PrivateChatStateMachine : StateMachine<PrivateChatStateMachine.StateType>
{
    public enum StateType
    {
        InitState, LoadAvatarState, GetHistoryState, LoadServerPoseOrTogether, LoadServerHeld, LoadServerState, PlayOfflineMsg, ChatState, QuitChatState,
    }

    /// <summary>What both were doing when the last action was stored.</summary>
    public readonly PrivateChatRestore Restore = new();

    /// <summary>
    /// Every value of StateType gets its state here; a new value needs a line of its own before Go
    /// can lead to it.
    /// </summary>
    public PrivateChatStateMachine() : base(StateType.InitState, false, true)
    {
        AddState(StateType.InitState, new PrivateChatInitState(this));
        AddState(StateType.LoadAvatarState, new PrivateChatLoadAvatarState(this));
        AddState(StateType.GetHistoryState, new PrivateChatGetHistoryState(this));
        AddState(StateType.LoadServerPoseOrTogether, new PrivateChatLoadServerPoseOrTogetherState(this));
        AddState(StateType.LoadServerHeld, new PrivateChatLoadServerHeldState(this));
        AddState(StateType.LoadServerState, new PrivateChatLoadServerStateState(this));
        AddState(StateType.PlayOfflineMsg, new PrivateChatPlayOfflineMsgState(this));
        AddState(StateType.ChatState, new PrivateChatChatState(this));
        AddState(StateType.QuitChatState, new PrivateChatQuitChatState(this));
    }
}

public abstract class PrivateChatState(PrivateChatStateMachine machine) : IState<PrivateChatStateMachine.StateType>
{
    protected readonly PrivateChatStateMachine Machine = machine;

    public PrivateChatStateMachine.StateType StateType { get; set; }

    /// <summary>
    /// Looked up at each use, so a state keeps no model of its own.
    /// </summary>
    protected static PrivateChatModel Model => DataManager.Instance.PrivateChatModel;

    public bool CanEnter() => true;

    public abstract void Enter(params object[] args);

    public virtual void Update() { }

    public virtual void Exit() { }

    /// <summary>
    /// Enters the next state within this call, which is why callers with more code below return
    /// right after it.
    /// </summary>
    protected void Go(PrivateChatStateMachine.StateType next) => Machine.Enter(next);
}
