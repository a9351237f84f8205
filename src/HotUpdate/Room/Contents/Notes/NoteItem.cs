using App.Common.Localization;

namespace KivoroFramework;

/// <summary>How a note looks, large or small.</summary>
static class NotePaper
{
    const int Closed = 500;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public static void Fill(Note note, Label content, Label time, Label name, Image paper)
    {
        // What people write is never markup.
        content.Markup = name.Markup = false;
        content.Text = note.txt;
        time.Text = TimeUtils.GetPostTimePresentation(NoteDataModule.TimeOf(note));
        name.Text = note.anonymity == 1 ? Text("mine_personalspace_editnotes_anonymous")
            : note.status == Closed ? Text("backend_mine_profile_otherprofile_switchoffuser") : note.nickName;
        paper.Color = ColorOf(note.color);
    }

    public static Color ColorOf(string color) => Color.TryParse(color, out var parsed) ? parsed : new(0, 1, 0, 1);
}

/// <summary>One note, large.</summary>
public class NoteItem : UIItemViewRef<APP.NoteItemRef>
{
    [Runtime] public int index;

    public void SetData(Note note, int index)
    {
        this.index = index;
        NotePaper.Fill(note, viewRef.ContentText, viewRef.TimeText, viewRef.NameText, viewRef.Root);
    }
}

/// <summary>One of all the notes of a board.</summary>
public class FoldNoteItem : UIItemViewRef<APP.FoldNoteItemRef>
{
    [Runtime] Note selfNote;
    [Runtime] bool _isPublicNotes;

    public override void Awake()
    {
        base.Awake();
        viewRef.MoreBtn.OnClick.Add(() => NoteActions.Show(selfNote, _isPublicNotes));
        viewRef.BtnSelf.OnClick.Add(() => UIManager.Instance.ShowUI(UIType.RoomNotePanel, selfNote.id, _isPublicNotes, selfNote.note_board_owner_userid));
    }

    public void SetData(Note note, int index, bool isPublicNote)
    {
        (selfNote, _isPublicNotes) = (note, isPublicNote);
        NotePaper.Fill(note, viewRef.ContentText, viewRef.TimeText, viewRef.NameText, viewRef.Root);
    }
}
