/// <summary>
/// Leaves the room the way BaseQuitState does, with nothing added.
/// </summary>
public class RoomQuitState(CRoomStateMachine machine) : BaseQuitState(machine);
