public abstract class BaseQuitState(CRoomStateMachine machine) : BaseRoomState(machine);
