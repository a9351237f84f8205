/*
 * Keeps notes by board owner in two dictionaries, public and folded, with the marks from which
 * further pages are loaded. Pages from the server enter through Merge, live messages through
 * Receive, and the user's own changes through the add, delete and fold methods. Shown hands out
 * the stored lists themselves, so readers and writers share them. Merge only appends;
 * SortNoteList, a separate call, restores the order of a public list.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

public static class NoteConst
{
    public const string NOTE_MOD_NAME = "aa://Assets/Share/ExportBundle/ab_setting/ResDesc/QV_kj_notes_001_mod.asset";
}

/// <summary>The notes of all boards that were looked at, by their owners: the newest first, but for the cover.</summary>
public class NoteDataModule : IDataModule
{
    /// <summary>What hangs on boards.</summary>
    public static readonly (string AssetId, string Description) NoteRes = ("qv_kj_notes_001_mod", NoteConst.NOTE_MOD_NAME);

    public Dictionary<string, List<Note>> Notes { get; } = [];

    /// <summary>Taken off the board; only its owner sees them.</summary>
    public Dictionary<string, List<Note>> FoldNotes { get; } = [];

    /// <summary>Where the next page begins; below 0 there is none.</summary>
    public Dictionary<string, long> NormalNotePageId { get; } = [];
    /// <summary>
    /// A single mark is enough because folded notes are asked for only for the user's own account.
    /// 0 asks for the first page.
    /// </summary>
    public long FoldNotePageId;

    public bool HasNewNote;

    public void Init() => Clear();

    public void Clear()
    {
        Notes.Clear();
        FoldNotes.Clear();
        NormalNotePageId.Clear();
        FoldNotePageId = 0;
    }

    /// <summary>
    /// Gives the stored list, made empty on first request, so a change to it is a change to the
    /// store. For a null user the list is a fresh one that isn't kept.
    /// </summary>
    public List<Note> Shown(string userId, bool isPublic)
    {
        var all = isPublic ? Notes : FoldNotes;
        return userId == null ? [] : all.TryGetValue(userId, out var known) ? known : all[userId] = [];
    }

    public static long TimeOf(Note note) => Number(note.time);

    /// <summary>
    /// Text that isn't a whole number counts as 0: such a note sorts behind those with a positive
    /// time, and such a page mark reads as no mark.
    /// </summary>
    static long Number(string text) => long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long number) ? number : 0;

    public static Note Msg2Info(NoteMsg msg, string owner) => new()
    {
        id = msg.note_id, txt = msg.content, anonymity = msg.anonumous, color = msg.color, time = msg.create_at, nickName = msg.nickname, userid = msg.userid,
        note_board_owner_userid = owner, status = msg.status,
    };

    /// <summary>A page of a board. The first one says anew what hangs there.</summary>
    public void SetNoteList(NoteListMsg page, string userId, bool isFirst)
    {
        Merge(Shown(userId, true), page, userId, isFirst);
        NormalNotePageId[userId] = Number(page.last_id);
        // The flag is about the user's own board, so pages of other boards leave it alone.
        if (!DataManager.IsMe(userId))
            return;
        HasNewNote = page.has_new_note;
        Messenger.Broadcast(MsgType.RefreshNoteRedPoint);
    }

    public void SetFoldNoteList(NoteListMsg page, string userId)
    {
        // The mark still belongs to the page that was asked for, so 0 means the first one. It must
        // be read before the next line overwrites it.
        Merge(Shown(userId, false), page, userId, FoldNotePageId == 0);
        FoldNotePageId = Number(page.last_id);
    }

    static void Merge(List<Note> known, NoteListMsg page, string userId, bool isFirst)
    {
        // What was written since it was asked for stays.
        if (isFirst)
            known.RemoveAll(n => !n.IsNew);
        // Adding to the set fails for an id it already has, which drops known notes as well as
        // repeats within the page. Example: with a known, a page of a, b, b adds one b.
        var ids = known.Select(n => n.id).ToHashSet();
        known.AddRange((page.note_list ?? []).Where(n => n?.note_id != null && ids.Add(n.note_id)).Select(n => Msg2Info(n, userId)));
    }

    /// <summary>Somebody else has written a note or taken one down, while one looks.</summary>
    public static void Receive(NoteMsg msg, string spaceId, bool isGone)
    {
        // Without an id or an owner the note can't be filed under any board.
        if (string.IsNullOrEmpty(msg?.note_id) || string.IsNullOrEmpty(msg.owner))
            return;
        var data = DataManager.Instance.NoteDataModule;
        if (isGone)
        {
            data.DeleteNote(msg.note_id, msg.owner);
            Messenger.Broadcast(MsgType.DelFoldNote, msg.note_id, msg.owner);
            return;
        }
        var note = Msg2Info(msg, msg.owner);
        // The mark lets the note survive a first page that arrives later and clears the list.
        note.IsNew = true;
        data.AddNote(note, msg.owner);
        if (DataManager.IsMe(msg.owner))
        {
            data.HasNewNote = true;
            Messenger.Broadcast(MsgType.RefreshNoteRedPoint);
        }
        // Sent last, when both the store and the flag are set: the open panel answers by marking
        // the note as read and drawing the list anew.
        Messenger.Broadcast(MsgType.AddNewNote, note, spaceId);
    }

    public void AddNote(Note note, string userId)
    {
        var notes = Shown(userId, true);
        // A copy that is already there gives way to the new one, so an id stands only once in the
        // list.
        notes.RemoveAll(n => n.id == note.id);
        notes.Insert(0, note);
        SortNoteList(userId);
    }

    public void UnNormalNote(string noteId, string userId)
    {
        if (Take(noteId, userId, true) is not { } note)
            return;
        AddFoldNote(note, userId);
    }

    /// <summary>
    /// Folded notes go by time alone; the cover plays no part here.
    /// </summary>
    public void AddFoldNote(Note note, string userId)
    {
        var folded = Shown(userId, false);
        folded.Insert(0, note);
        folded.Sort(NewestFirst);
    }

    public void UnFoldNote(string noteId, string userId)
    {
        if (Take(noteId, userId, false) is { } note)
            AddNote(note, userId);
    }

    /// <summary>
    /// Tries both lists, so the caller needn't know which one holds the note; where it is missing
    /// nothing happens.
    /// </summary>
    public void DeleteNote(string noteId, string userId)
    {
        Take(noteId, userId, true);
        Take(noteId, userId, false);
    }

    /// <summary>Once: rather the folded one.</summary>
    public void DeleteFoldNote(string noteId, string userId) => _ = Take(noteId, userId, false) ?? Take(noteId, userId, true);

    /// <summary>
    /// The key contains the room's owner, so the cached text changes with the room one is in.
    /// </summary>
    static string CacheKey => "NoteDataModule_" + DataManager.Instance.RoomDataModule.Uid;

    public void SetCache(string text) => LocalStorage.SetString(CacheKey, text);

    public string GetCache() => LocalStorage.GetString(CacheKey);

    /// <summary>
    /// Removes the note and returns it, or returns null when the list doesn't have it. Moving
    /// between the lists is this followed by an add to the other.
    /// </summary>
    Note Take(string noteId, string userId, bool isPublic)
    {
        var notes = Shown(userId, isPublic);
        int at = notes.FindIndex(n => n.id == noteId);
        if (at < 0)
            return null;
        var note = notes[at];
        notes.RemoveAt(at);
        return note;
    }

    /// <summary>
    /// Compares b with a, which puts larger times first: 5 and 9 become 9, 5.
    /// </summary>
    static int NewestFirst(Note a, Note b) => TimeOf(b).CompareTo(TimeOf(a));

    /// <summary>The cover goes before all others.</summary>
    public void SortNoteList(string userId)
    {
        var notes = Shown(userId, true);
        notes.Sort(NewestFirst);
        string cover = RoomMgr.Instance.ECSRoomWorld?.GetCRoomNote(DataManager.Instance.RoomDataModule.SpaceId)?.GetCoverId(userId);
        int at = string.IsNullOrEmpty(cover) ? -1 : notes.FindIndex(n => n.id == cover);
        // -1 means no cover among the loaded notes, 0 that it is in front already. Example: times
        // 9, 7, 5 with the cover at 5 end as 5, 9, 7.
        if (at <= 0)
            return;
        var note = notes[at];
        notes.RemoveAt(at);
        notes.Insert(0, note);
    }
}

public partial class DataManager
{
    public NoteDataModule NoteDataModule { get; } = new();

    partial void InitNotes() => NoteDataModule.Init();
}
