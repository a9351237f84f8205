public abstract class BaseErrorState(CRoomStateMachine machine) : BaseRoomState(machine);
