public abstract class BaseWaitDataState(CRoomStateMachine machine) : BaseRoomState(machine);
