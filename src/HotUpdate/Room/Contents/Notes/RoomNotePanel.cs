/*
 * Pages through one list of notes, the hung ones of a board or the folded ones, with a counter and
 * buttons to act on a note or post another. SetData picks the list and the note to begin with, and
 * OnStart draws it through Refresh. Messages about notes and loaded pages lead to Refresh too,
 * which finds the note being read by its id and moves the list to it. Showing the last cell calls
 * Request for the next page, whose answer ends in Refresh again.
 */
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The notes of a board one after the other.</summary>
public class RoomNotePanel : UIPanelViewRef<APP.RoomNotePanelRef>
{
    const string Page = "PageNotes";

    /// <summary>
    /// At -1 no note has been centred yet, so the first Refresh sees a change and scrolls, even to
    /// index 0.
    /// </summary>
    [Runtime] int currentNoteIndex = -1;

    /// <summary>The list changes while one reads: this is what stays in the middle.</summary>
    [Runtime] string currentNoteId;

    [Runtime] bool _isPublicNotes = true, isLoading;
    [Runtime] string _userId = "";

    static NoteDataModule Data => DataManager.Instance.NoteDataModule;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    List<Note> Notes => Data.Shown(_userId, _isPublicNotes);

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(Page));
        viewRef.ReturnBtn.OnClick.Add(() => Close());
        viewRef.HandleBtn.OnClick.Add(ShowActions);
        viewRef.AddNoteBtn.OnClick.Add(Post);
        viewRef.AddNoteBtnText.Text = Text("mine_personalspace_notes_postnotes");
        viewRef.FoldNotes.SceneObject.SetActive(false);
        viewRef.EmptyLayout.SceneObject.SetActive(false);
        viewRef.NoteList.provideData = (cell, index) =>
        {
            // The list can have grown shorter since the cells were laid out; an index past its end
            // leaves the cell as it is.
            if (index >= Notes.Count)
                return;
            cell.SceneObject.GetOrAdd<NoteItem>().SetData(Notes[index], index);
            if (index == Notes.Count - 1)
                Request();
        };
        viewRef.NoteList.Centred = Centre;
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<Note, string>(MsgType.AddNewNote, OnNew);
        Life.Hear<string, string>(MsgType.DelFoldNote, OnDelNote);
        Life.Hear<string>(MsgType.UnFoldNote, OnUnFoldNote);
        Life.Hear<NoteMsg>(MsgType.NoteChanged, OnCover);
    }

    void OnNew(Note note, string spaceId) => Refresh();
    void OnDelNote(string noteId, string userId) => Refresh();
    void OnUnFoldNote(string noteId) => Refresh();
    void OnCover(NoteMsg cover) => Refresh();

    /// <param name="args">The note to begin with, whether it hangs on the board, and the board's owner.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // An explicit false in second place chooses the folded notes; a missing or other value
        // means the hung ones.
        _isPublicNotes = args is not [_, false, ..];
        _userId = args is [_, _, string owner, ..] ? owner : DataManager.GetMyUid();
        currentNoteId = args is [string noteId, ..] ? noteId : null;
    }

    public override void OnStart()
    {
        base.OnStart();
        Refresh();
    }

    void Request()
    {
        // One request runs at a time, and a page id of 0 or less, or none stored for this owner,
        // means there is nothing to ask for.
        if (isLoading || (_isPublicNotes ? Data.NormalNotePageId.GetValueOrDefault(_userId) : Data.FoldNotePageId) <= 0)
            return;
        isLoading = true;
        if (_isPublicNotes)
            NetManager.Instance.NoteNet.StartGetNoteListUrl(Life, _userId, _ => Take());
        else
            NetManager.Instance.NoteNet.GetPackUpNoteList(Life, Take);

        void Take()
        {
            // Cleared before Refresh, since drawing the new last cell may call Request again.
            isLoading = false;
            Refresh();
        }
    }

    void Refresh()
    {
        if (Notes.Count == 0)
        {
            Close();
            return;
        }
        // If the note read is at 3 and one is put before it, its id is found at 4 and the list
        // scrolls there. If it was the last of four and is deleted, FindIndex gives -1 and
        // Clamp(3, 0, 2) picks 2.
        int before = currentNoteIndex, now = Notes.FindIndex(n => n.id == currentNoteId);
        viewRef.NoteList.EnsureSize<NoteItem>(Notes.Count, true);
        Centre(now >= 0 ? now : System.Math.Clamp(before, 0, Notes.Count - 1));
        if (currentNoteIndex != before)
            viewRef.NoteList.ScrollToCell(currentNoteIndex, 0, centered: true);
    }

    /// <summary>
    /// The index must lie within Notes; index and id are set together so that the next Refresh can
    /// find the note again.
    /// </summary>
    void Centre(int index)
    {
        (currentNoteIndex, currentNoteId) = (index, Notes[index].id);
        Count();
    }

    void Count()
    {
        viewRef.CurrentCount.Text = currentNoteIndex + 1 + "/";
        viewRef.TotalCount.Text = Notes.Count.ToString();
    }

    void ShowActions()
    {
        if (currentNoteIndex < Notes.Count)
            NoteActions.Show(Notes[currentNoteIndex], _isPublicNotes);
    }

    void Post()
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("post_note").SetFriendId(DataManager.Instance.RoomDataModule.Uid));
        RoomMgr.Instance.OnAccountStateTipsAction(DataManager.GetMyUid(), () =>
        {
            if (!RoomNoteFoldPanel.MayWrite(_userId))
                return;
            Close();
            UIManager.Instance.ShowUI(UIType.RoomPostNotePanel, _userId);
        });
    }

    public override void OnClose()
    {
        ChatCover.Remove(this);
        base.OnClose();
    }
}
