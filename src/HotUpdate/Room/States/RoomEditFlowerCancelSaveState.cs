public class RoomEditFlowerCancelSaveState(CRoomStateMachine machine) : BaseRoomState(machine);
