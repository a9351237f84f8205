public class RoomLoadState(CRoomStateMachine machine) : BaseLoadState(machine);
