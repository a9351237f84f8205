/// <summary>
/// Same behaviour as its base, registered by CoupleRoomStateMachine for
/// RoomRefreshUseTemplateState.
/// </summary>
public class CoupleRoomRefreshUseTemplateState(CRoomStateMachine machine) : RoomRefreshUseTemplateState(machine);
