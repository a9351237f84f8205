public class RoomFlowerDetailState(CRoomStateMachine machine) : BaseRoomState(machine);
