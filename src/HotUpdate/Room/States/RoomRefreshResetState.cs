public class RoomRefreshResetState(CRoomStateMachine machine) : BaseRoomState(machine);
