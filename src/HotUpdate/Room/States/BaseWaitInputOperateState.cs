/// <summary>Looking around in the full window.</summary>
public abstract class BaseWaitInputOperateState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    const float PressSeconds = 0.3f;

    protected readonly RoomWaitInput _roomWaitInput = new();

    /// <summary>Until the server has let one in nothing can be touched.</summary>
    protected bool _canTick;

    protected bool IsMeRoom => Store.IsMeRoom;

    public override void Enter(params object[] args) => _canTick = false;

    protected virtual void EnterSuccess()
    {
        _canTick = true;
        Messenger.Broadcast(MsgType.OnRoomSpaceChange);
        _roomWaitInput.Initial(PressSeconds);
    }

    protected virtual void EnterFaile(int errorCode, string codeKey) => _cRoomStateMachine.ShowError(RoomUtil.ErrorOf(errorCode, codeKey) ?? RoomUtil.IsLater());
}
