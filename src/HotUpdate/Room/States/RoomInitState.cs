/// <summary>
/// Prepares the room by way of BaseInitState and adds nothing.
/// </summary>
public class RoomInitState(CRoomStateMachine machine) : BaseInitState(machine);
