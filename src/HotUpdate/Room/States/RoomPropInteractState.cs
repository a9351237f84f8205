public class RoomPropInteractState(CRoomStateMachine machine) : BaseRoomState(machine);
