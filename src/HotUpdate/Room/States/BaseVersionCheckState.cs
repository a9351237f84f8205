public abstract class BaseVersionCheckState(CRoomStateMachine machine) : BaseRoomState(machine);
