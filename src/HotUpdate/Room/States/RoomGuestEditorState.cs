public class RoomGuestEditorState(CRoomStateMachine machine) : BaseRoomState(machine);
