public class RoomRefreshUseTemplateState(CRoomStateMachine machine) : BaseRoomState(machine);
