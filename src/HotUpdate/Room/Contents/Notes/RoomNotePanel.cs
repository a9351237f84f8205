using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>The notes of a board one after the other.</summary>
public class RoomNotePanel : UIPanelViewRef<APP.RoomNotePanelRef>
{
    [Runtime] int currentNoteIndex;
    [Runtime] bool _isPublicNotes = true, isLoading;
    [Runtime] string _userId = "";

    static NoteDataModule Data => DataManager.Instance.NoteDataModule;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    List<Note> Notes => Data.Shown(_userId, _isPublicNotes);

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.ReturnBtn.OnClick.Add(() => Close());
        viewRef.HandleBtn.OnClick.Add(ShowActions);
        viewRef.AddNoteBtn.OnClick.Add(Post);
        viewRef.AddNoteBtnText.Text = Text("mine_personalspace_notes_postnotes");
        viewRef.FoldNotes.SceneObject.SetActive(false);
        viewRef.EmptyLayout.SceneObject.SetActive(false);
        viewRef.NoteList.provideData = (cell, index) =>
        {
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
        Messenger.AddListener<string, string>(MsgType.DelFoldNote, OnGone);
        Messenger.AddListener<string>(MsgType.UnFoldNote, OnFolded);
    }

    protected override void RemoveMessageHandlers()
    {
        base.RemoveMessageHandlers();
        Messenger.RemoveListener<string, string>(MsgType.DelFoldNote, OnGone);
        Messenger.RemoveListener<string>(MsgType.UnFoldNote, OnFolded);
    }

    void OnGone(string noteId, string userId) => Refresh();
    void OnFolded(string noteId) => Refresh();

    /// <param name="args">The note to begin with, whether it hangs on the board, and the board's owner.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        _isPublicNotes = args is not [_, false, ..];
        _userId = args is [_, _, string owner, ..] ? owner : DataManager.GetMyUid();
        if (args is [string noteId, ..] && Notes.FindIndex(n => n.id == noteId) is >= 0 and var at)
            currentNoteIndex = at;
    }

    public override void OnStart()
    {
        base.OnStart();
        viewRef.NoteList.EnsureSize<NoteItem>(Notes.Count, false);
        viewRef.NoteList.ScrollToCell(currentNoteIndex, 0, centered: true);
        Count();
    }

    void Request()
    {
        if (isLoading || (_isPublicNotes ? Data.NormalNotePageId.GetValueOrDefault(_userId) : Data.FoldNotePageId) <= 0)
            return;
        isLoading = true;
        void Take(bool isThere)
        {
            isLoading = false;
            if (this != null)
                Refresh();
        }
        if (_isPublicNotes)
            NetManager.Instance.NoteNet.GetNoteList(_userId, (isThere, _) => Take(isThere));
        else
            NetManager.Instance.NoteNet.GetPackUpNoteList(Take);
    }

    void Refresh()
    {
        if (Notes.Count == 0)
        {
            Close();
            return;
        }
        currentNoteIndex = System.Math.Min(currentNoteIndex, Notes.Count - 1);
        viewRef.NoteList.EnsureSize<NoteItem>(Notes.Count, true);
        Count();
    }

    void Centre(int index)
    {
        currentNoteIndex = index;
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

    void Post() => RoomMgr.Instance.OnAccountStateTipsAction(DataManager.GetMyUid(), () =>
    {
        Close();
        UIManager.Instance.ShowUI(UIType.RoomPostNotePanel, _userId);
    });

    public override void OnClose()
    {
        ChatCover.Remove(this);
        base.OnClose();
    }
}
