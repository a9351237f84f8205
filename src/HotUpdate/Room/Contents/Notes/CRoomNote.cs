using System.Collections.Generic;
using System.Linq;

/// <summary>The boards of those who live in the room: which note is the cover of each.</summary>
public class CRoomNote(string uid) : RoomBaseComponent(uid)
{
    readonly Dictionary<string, string> covers = [];

    /// <summary>Everybody's notes were asked for.</summary>
    public bool NoteListLoaded;

    /// <summary>Looked up once.</summary>
    public CRoomDataModuleData Room;

    static string Uid => DataManager.Instance.RoomDataModule.Uid;

    /// <summary>Of the room's owner unless somebody else is meant.</summary>
    public string GetCoverId(string userId = null) => covers.GetValueOrDefault(userId ?? Uid ?? "");

    public void SetCoverId(string coverId, string userId)
    {
        covers[userId] = coverId;
        DataManager.Instance.NoteDataModule.SortNoteList(userId);
    }

    /// <summary>The one that shows on the owner's page: the cover, else the newest. Null without any.</summary>
    public NoteMsg GetCoverNoteMsg()
    {
        var notes = Uid == null ? [] : DataManager.Instance.NoteDataModule.Shown(Uid, true);
        return (notes.Find(n => n.id == GetCoverId()) ?? notes.FirstOrDefault()) is not { } note ? null : new()
        {
            note_id = note.id, content = note.txt, color = note.color, anonumous = note.anonymity, nickname = note.nickName, userid = note.userid,
            owner = note.note_board_owner_userid, create_at = note.time, status = note.status,
        };
    }
}
