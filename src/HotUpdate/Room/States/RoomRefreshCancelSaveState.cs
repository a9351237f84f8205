public class RoomRefreshCancelSaveState(CRoomStateMachine machine) : BaseRoomState(machine);
