public class RoomHardDecorationState(CRoomStateMachine machine) : BaseRoomState(machine);
