/// <summary>One mode of a room.</summary>
public abstract class BaseRoomState(CRoomStateMachine machine) : IState<BaseRoomStateMachine.StateType>
{
    protected CRoomStateMachine _cRoomStateMachine = machine;

    protected string SpaceId => _cRoomStateMachine.SpaceId;
    protected RoomDataModule Store => _cRoomStateMachine.RoomDataModule;
    protected static RoomNet Net => NetManager.Instance.RoomNet;
    protected static UIManager Panels => UIManager.Instance;

    /// <summary>The other modes are asked for here; see <see cref="CRoomStateMachine.CurState"/>.</summary>
    protected BaseRoomStateMachine.StateType Wish { get => _cRoomStateMachine.CurState; set => _cRoomStateMachine.CurState = value; }

    public virtual BaseRoomStateMachine.StateType StateType { get; set; }

    public virtual bool CanEnter() => true;

    public virtual void Enter(params object[] args) { }

    public virtual void Exit() { }

    public virtual void Update() { }
}
