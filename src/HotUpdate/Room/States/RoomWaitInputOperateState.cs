public class RoomWaitInputOperateState(CRoomStateMachine machine) : BaseWaitInputOperateState(machine);
