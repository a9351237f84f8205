public class RoomPlimmoEditState(CRoomStateMachine machine) : BaseRoomState(machine);
