/// <summary>
/// Drags things about the room exactly as BaseDragEditState does.
/// </summary>
public class RoomDragEditState(CRoomStateMachine machine) : BaseDragEditState(machine);
