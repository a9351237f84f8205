public class RoomAtHomeState(CRoomStateMachine machine) : BaseRoomState(machine);
