public class SpaceDragState(CRoomStateMachine machine) : BaseRoomState(machine);
