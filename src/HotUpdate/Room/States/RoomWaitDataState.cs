/// <summary>
/// Adds nothing to BaseWaitDataState but the room's state machine as its argument.
/// </summary>
public class RoomWaitDataState(CRoomStateMachine machine) : BaseWaitDataState(machine);
