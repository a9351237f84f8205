public abstract class BaseInitState(CRoomStateMachine machine) : BaseRoomState(machine);
