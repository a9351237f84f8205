/// <summary>
/// Inherits everything; CoupleRoomStateMachine uses it for WaitInputOperateState.
/// </summary>
public class CoupleRoomWaitInputOperateState(CRoomStateMachine machine) : RoomWaitInputOperateState(machine);
