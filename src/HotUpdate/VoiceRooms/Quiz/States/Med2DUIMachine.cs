namespace VoiceRooms;

/// <summary>How the phone app arranges its own part of the room while the quiz goes on.</summary>
public class Med2DUIMachine : StateMachine<Med2DUIMachine.EStateType>
{
    public enum EStateType { None, Prepare, Answering, PopKeyboard, HideAllUI, Settlement }

    public Med2DUIMachine(MedCore core) : base(EStateType.None)
    {
        Add(EStateType.None);
        Add(EStateType.Prepare, m => m.EnterPrepareState());
        Add(EStateType.Answering, m =>
        {
            m.EnterAnsweringState();
            if (core.CharacterMgr.MyIsPlayers)
                m.SendCloseVoiceRoomDialogEvent();
        });
        Add(EStateType.PopKeyboard, m => m.SendShowVoiceBar(true), m => m.SendShowVoiceBar(false));
        Add(EStateType.HideAllUI, m => m.SendSetAllUIVisible(false), m => m.SendSetAllUIVisible(true));
        Add(EStateType.Settlement, m => m.SettlementState(VoiceRoomManager.EChatAreaStyle.Small), m => m.SettlementState(VoiceRoomManager.EChatAreaStyle.Default));

        void Add(EStateType type, System.Action<VoiceRoomManager> enter = null, System.Action<VoiceRoomManager> exit = null) => AddState(type, new State(core, enter, exit));
    }

    class State(MedCore core, System.Action<VoiceRoomManager> enter, System.Action<VoiceRoomManager> exit) : IState<EStateType>
    {
        public EStateType StateType { get; set; }

        public bool CanEnter() => true;

        public void Enter(object[] args) => Tell(enter);

        public void Exit() => Tell(exit);

        public void Update() { }

        // A stage without a room around it has nobody to tell.
        void Tell(System.Action<VoiceRoomManager> what)
        {
            if (core.VoiceRoomManager is { } manager)
                what?.Invoke(manager);
        }
    }
}
