public class RoomKnapsackState(CRoomStateMachine machine) : BaseKnapsackState(machine);
