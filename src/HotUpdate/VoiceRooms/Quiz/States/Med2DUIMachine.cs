/*
 * Turns each phase of the quiz into calls on the surrounding voice room. The machine has one state
 * object per EStateType; they inherit from the None state and override only what they do on
 * entering or leaving. Without a room Host is null and every call falls away, so the machine also
 * runs on a bare stage.
 */
namespace VoiceRooms;

/// <summary>How the phone app arranges its own part of the room while the quiz goes on.</summary>
public class Med2DUIMachine : StateMachine<Med2DUIMachine.EStateType>
{
    public enum EStateType { None, Prepare, Answering, PopKeyboard, HideAllUI, Settlement }

    /// <summary>
    /// Every value of EStateType is registered here; a new one needs its own AddState.
    /// </summary>
    public Med2DUIMachine(MedCore core) : base(EStateType.None)
    {
        AddState(EStateType.None, new Med2DUINoneState(core));
        AddState(EStateType.Prepare, new Med2DUIPrepareState(core));
        AddState(EStateType.Answering, new Med2DUIAnsweringState(core));
        AddState(EStateType.PopKeyboard, new Med2DUIPopKeyboardState(core));
        AddState(EStateType.HideAllUI, new Med2DUIHideAllUIState(core));
        AddState(EStateType.Settlement, new Med2DUISettlementState(core));
    }
}

public class Med2DUINoneState(MedCore core) : IState<Med2DUIMachine.EStateType>
{
    /// <summary>
    /// Lets derived states reach the core without keeping a second copy of it.
    /// </summary>
    protected MedCore Core => core;

    /// <summary>Null for a stage without a room around it.</summary>
    protected VoiceRoomManager Host => core.VoiceRoomManager;

    public Med2DUIMachine.EStateType StateType { get; set; }

    /// <summary>
    /// No state refuses entry, so the order of phases is up to whoever drives the machine.
    /// </summary>
    public bool CanEnter() => true;

    public virtual void Enter(object[] args) { }

    public virtual void Exit() { }

    public void Update() { }
}

public class Med2DUIPrepareState(MedCore core) : Med2DUINoneState(core)
{
    public override void Enter(object[] args) => Host?.EnterPrepareState();
}

public class Med2DUIAnsweringState(MedCore core) : Med2DUINoneState(core)
{
    public override void Enter(object[] args)
    {
        Host?.EnterAnsweringState();
        // Open dialogs are closed only for those who play; spectators keep theirs.
        if (Core.CharacterMgr.MyIsPlayers)
            Host?.SendCloseVoiceRoomDialogEvent();
    }
}

public class Med2DUIPopKeyboardState(MedCore core) : Med2DUINoneState(core)
{
    public override void Enter(object[] args) => Host?.SendShowVoiceBar(true);

    /// <summary>
    /// Takes back what Enter did, so the voice bar lasts just as long as this state.
    /// </summary>
    public override void Exit() => Host?.SendShowVoiceBar(false);
}

public class Med2DUIHideAllUIState(MedCore core) : Med2DUINoneState(core)
{
    public override void Enter(object[] args) => Host?.SendSetAllUIVisible(false);

    /// <summary>
    /// Without this the room's interface would stay hidden after the state ends.
    /// </summary>
    public override void Exit() => Host?.SendSetAllUIVisible(true);
}

public class Med2DUISettlementState(MedCore core) : Med2DUINoneState(core)
{
    public override void Enter(object[] args) => Host?.SettlementState(VoiceRoomManager.EChatAreaStyle.Small);

    /// <summary>
    /// Gives the chat area its default size again, whichever state follows.
    /// </summary>
    public override void Exit() => Host?.SettlementState(VoiceRoomManager.EChatAreaStyle.Default);
}
