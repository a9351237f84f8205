public class RoomStatusState(CRoomStateMachine machine) : RoomKnapsackState(machine);
