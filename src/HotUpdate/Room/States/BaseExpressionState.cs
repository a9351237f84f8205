public class BaseExpressionState(CRoomStateMachine machine) : BaseKnapsackState(machine);
