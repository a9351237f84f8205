public class RoomEditFlowerState(CRoomStateMachine machine) : BaseRoomState(machine);
