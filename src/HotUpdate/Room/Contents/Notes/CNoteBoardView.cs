using System.Collections.Generic;
using System.Linq;

/// <summary>A place on a board, and the note that hangs there.</summary>
public class NotePointTran
{
    public Note data;
    public Transform transform;

    /// <summary>Its model has come.</summary>
    public bool IsHung;
}

/// <summary>The notes on one board. Each keeps its place; a new one on a full board takes that of the oldest.</summary>
public class CNoteBoardView(string uid) : RoomBaseComponent(uid)
{
    bool _isComplete;

    public List<NotePointTran> notePointTran { get; } = [];

    /// <summary>The board's owner.</summary>
    public string UserId { get; private set; }

    /// <summary>All notes hang: there is nothing to do.</summary>
    public bool IsSetParent { get; set; }

    public IEnumerable<Note> tempNotes => notePointTran.Where(p => p.data != null).Select(p => p.data);

    public override bool IsComplete() => _isComplete;

    /// <param name="board">Its model, with a child for each place.</param>
    public void SetComplete(Transform board, string userId)
    {
        (_isComplete, UserId) = (true, userId);
        var places = board.FindDeep("note_point");
        for (int i = 0; i < (places == null ? 0 : places.ChildCount); i++)
            notePointTran.Add(new() { transform = places.GetChild(i) });
        Refill();
    }

    /// <summary>What the store has now: as many as there are places, the oldest in the first.</summary>
    public void Refill()
    {
        if (!_isComplete)
            return;
        var notes = DataManager.Instance.NoteDataModule.Shown(UserId, true).Take(notePointTran.Count).OrderBy(NoteDataModule.TimeOf).ToList();
        foreach (var place in notePointTran)
            if (place.data is { } known && !notes.Remove(notes.Find(n => n.id == known.id)))
                TakeDown(place);
        foreach (var note in notes)
            Add(note);
    }

    public void Add(Note note)
    {
        if (tempNotes.Any(n => n.id == note.id))
            return;
        // Where the last one hangs the row goes on; gaps are filled when there is nothing behind it.
        int last = notePointTran.FindLastIndex(p => p.data != null);
        var place = notePointTran.ElementAtOrDefault(last + 1) ?? notePointTran.Find(p => p.data == null) ?? notePointTran.MinBy(p => NoteDataModule.TimeOf(p.data));
        if (place == null)
            return;
        TakeDown(place);
        (place.data, IsSetParent) = (note, false);
        RoomEntityFactory.CreateNoteEntity(note, SpaceId, RoomNewDataUtil.GetConf(NoteDataModule.NoteRes.AssetId));
    }

    public void Remove(string noteId)
    {
        if (notePointTran.Find(p => p.data?.id == noteId) is { } place)
            TakeDown(place);
    }

    void TakeDown(NotePointTran place)
    {
        if (place.data is not { } note)
            return;
        (place.data, place.IsHung) = (null, false);
        World.DestroyEntity(RoomEntityFactory.GetEntityUid(SpaceId, note.id));
    }

    public override void Destroy()
    {
        foreach (var place in notePointTran)
            TakeDown(place);
    }
}
