/// <summary>The notes that people have left in the room.</summary>
public class CRoomNote(string uid) : RoomBaseComponent(uid)
{
    /// <summary>The one that shows on the owner's page; null without any.</summary>
    public NoteMsg GetCoverNoteMsg() => null;
}
