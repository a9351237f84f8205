public abstract class BaseLoadState(CRoomStateMachine machine) : BaseRoomState(machine);
