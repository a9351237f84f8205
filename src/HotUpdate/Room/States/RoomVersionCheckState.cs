/// <summary>
/// Runs BaseVersionCheckState unchanged, with the room's state machine handed to it.
/// </summary>
public class RoomVersionCheckState(CRoomStateMachine machine) : BaseVersionCheckState(machine);
