public class RoomAttachState(CRoomStateMachine machine) : BaseRoomState(machine);
