/// <summary>A room that is shown within something else.</summary>
public class RoomAttachState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    public override void Enter(params object[] args) => RoomMgr.Instance.OnRoomLoaded?.Invoke();
}
