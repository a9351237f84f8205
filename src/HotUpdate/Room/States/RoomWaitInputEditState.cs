public class RoomWaitInputEditState(CRoomStateMachine machine) : BaseRoomState(machine);
