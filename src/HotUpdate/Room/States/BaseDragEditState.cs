public abstract class BaseDragEditState(CRoomStateMachine machine) : BaseRoomState(machine);
