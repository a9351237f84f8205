public abstract class BaseKnapsackState(CRoomStateMachine machine) : BaseRoomState(machine);
