/// <summary>
/// Adds nothing to its base; CoupleRoomStateMachine registers it for RoomGuestEditorState.
/// </summary>
public class CoupleRoomGuestEditorState(CRoomStateMachine machine) : RoomGuestEditorState(machine);
