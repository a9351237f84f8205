/// <summary>One mode of a room.</summary>
public abstract class BaseRoomState(CRoomStateMachine machine) : IState<BaseRoomStateMachine.StateType>
{
    protected CRoomStateMachine _cRoomStateMachine = machine;

    public virtual BaseRoomStateMachine.StateType StateType { get; set; }

    public virtual bool CanEnter() => true;

    public virtual void Enter(params object[] args) { }

    public virtual void Exit() { }

    public virtual void Update() { }
}
