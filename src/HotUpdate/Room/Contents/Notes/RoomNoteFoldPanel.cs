/*
 * Runs the panel that lists a board's notes on a public and a folded tab. SetData fixes the owner
 * and opens the public tab; Show then resets the page mark, draws what is stored and asks for the
 * first page. Drawing the last cell asks for the next page, so scrolling drives the loading.
 * Answers and messages about changed notes end in Refresh, which reads NoteDataModule anew, so the
 * store must be changed before a message is broadcast.
 */
using System.Collections.Generic;
using App.Common.Localization;

namespace KivoroFramework;

/// <summary>All notes of a board; its owner also finds those that were taken off it, and says who may write.</summary>
public class RoomNoteFoldPanel : UIPanelViewRef<APP.RoomNoteFoldPanelRef>
{
    /// <summary>
    /// How long an empty tab stays blank without an answer before it shows a text.
    /// </summary>
    const float Long = 4;

    /// <summary>
    /// isLoading holds back a second request while one runs. isKnown says that an answer has come
    /// since the tab was opened, isLate that the time of Long has passed since then.
    /// </summary>
    [Runtime] bool isPublicNoteTag, isLoading, isKnown, isLate;
    [Runtime] Lifetime asking;
    [Runtime] string _ownerUserId = "";

    static NoteDataModule Data => DataManager.Instance.NoteDataModule;
    static NoteNet Net => NetManager.Instance.NoteNet;
    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    bool IsMine => DataManager.IsMe(_ownerUserId);
    /// <summary>
    /// 0 is no mark and a negative one is the end, so only a positive mark leads to another page.
    /// </summary>
    bool HasMore => (isPublicNoteTag ? Data.NormalNotePageId.GetValueOrDefault(_ownerUserId) : Data.FoldNotePageId) > 0;

    public override void OnAwake()
    {
        base.OnAwake();
        ChatCover.Add(this);
        viewRef.ReturnBtn.OnClick.Add(OnClickClose);
        viewRef.PublicBtn.OnClick.Add(OnClickPublicBtn);
        viewRef.SelfBtn.OnClick.Add(OnClickSelf);
        viewRef.SetBtn.OnClick.Add(OnClickSetting);
        viewRef.PostBtn.OnClick.Add(OnClickPost);
        viewRef.EndLineTxt.SetActive(false);
        viewRef.NoteList.provideData = (cell, index) =>
        {
            var notes = Data.Shown(_ownerUserId, isPublicNoteTag);
            // The store may have shrunk since the list was given its size, so an index past the
            // end is passed over.
            if (index >= notes.Count)
                return;
            cell.SceneObject.GetOrAdd<FoldNoteItem>().SetData(notes[index], index, isPublicNoteTag);
            // With 20 notes the cell of index 19 asks for more. Being drawn again while the
            // request runs does no harm, as RequestNoteList then returns at once.
            if (index == notes.Count - 1 && HasMore)
                RequestNoteList();
        };
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear<Note, string>(MsgType.AddNewNote, OnNew);
        Life.Hear<string, string>(MsgType.DelFoldNote, OnDelNote);
        Life.Hear<string>(MsgType.UnFoldNote, OnUnFoldNote);
        Life.Hear<NoteMsg>(MsgType.NoteChanged, OnCover);
    }

    void OnNew(Note note, string spaceId)
    {
        // With the panel open a new note on one's own board counts as read at once.
        MarkRead();
        Refresh(true);
    }

    void MarkRead()
    {
        if (!IsMine || !Data.HasNewNote)
            return;
        Net.ConsumeNoteBadge();
        // Cleared before the broadcast, so that whoever reads the flag on hearing it finds it
        // gone.
        Data.HasNewNote = false;
        Messenger.Broadcast(MsgType.RefreshNoteRedPoint);
    }

    void OnDelNote(string noteId, string userId) => Refresh(true);
    void OnUnFoldNote(string noteId) => Refresh(true);
    void OnCover(NoteMsg cover) => Refresh(true);

    /// <param name="args">The board's owner.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Without a non-empty text as first argument the panel shows the user's own board.
        _ownerUserId = args is [string { Length: > 0 } owner, ..] ? owner : DataManager.GetMyUid();
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PageNoteBoard").SetFriendId(Room.Uid));
        viewRef.SetBtn.SceneObject.SetActive(IsMine);
        viewRef.SelfBtn.SceneObject.SetActive(IsMine);
        MarkRead();
        // Calls Show directly, because Choose does nothing when the public tab is already the
        // chosen one.
        Show(true);
    }

    static void Count(string card) => BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageNoteBoard").SetCard(card).SetFriendId(Room.Uid));

    void OnClickPublicBtn() => Choose(true);
    void OnClickSelf() => Choose(false);

    void Choose(bool isPublic)
    {
        // Pressing the open tab again neither counts nor reloads.
        if (isPublic == isPublicNoteTag)
            return;
        Count(isPublic ? "public_visible" : "oneself_visible");
        Show(isPublic);
    }

    /// <summary>Begins with the first page, so that what others changed shows.</summary>
    void Show(bool isPublic)
    {
        isPublicNoteTag = isPublic;
        viewRef.NormalPub.SetActive(isPublic);
        viewRef.GrayPub.SetActive(!isPublic);
        viewRef.NormalGray.SetActive(!isPublic);
        viewRef.GrayGray.SetActive(isPublic);
        viewRef.PostBtn.SceneObject.SetActive(isPublic);
        // With the mark at 0 the next answer is merged as a first page: it replaces the stored
        // notes except those marked IsNew.
        if (isPublic)
            Data.NormalNotePageId[_ownerUserId] = 0;
        else
            Data.FoldNotePageId = 0;
        // Must come before RequestNoteList, which would return at once if the other tab were still
        // loading. That call also sets asking, which the timer below needs.
        isLoading = isKnown = isLate = false;
        // Stored notes show right away; the empty layout stays hidden because nothing is known or
        // late yet.
        Refresh(false);
        RequestNoteList();
        asking.After(Long, () =>
        {
            isLate = true;
            Refresh(true);
        });
    }

    void RequestNoteList()
    {
        if (isLoading)
            return;
        isLoading = true;
        // The request is tied to this lifetime, which takes the place of the previous request's.
        var wish = Life.Instead(ref asking);
        if (isPublicNoteTag)
            Net.StartGetNoteListUrl(wish, _ownerUserId, _ => Take());
        else
            Net.GetPackUpNoteList(wish, Take);

        void Take()
        {
            (isLoading, isKnown) = (false, true);
            // The page was appended at the end, so the public list is sorted before it is drawn;
            // otherwise a cover on a later page would stay behind the others.
            Data.SortNoteList(_ownerUserId);
            Refresh(true);
        }
    }

    /// <summary>
    /// isSame is false only when a tab is opened; otherwise the same list has changed.
    /// </summary>
    void Refresh(bool isSame)
    {
        int count = Data.Shown(_ownerUserId, isPublicNoteTag).Count;
        viewRef.NoteList.SceneObject.SetActive(count > 0);
        // With notes the list shows. Without any, nothing shows while waiting, the empty text once
        // an answer came, and the text for later when time ran out first.
        viewRef.EmptyLayout.SceneObject.SetActive(count == 0 && (isKnown || isLate));
        viewRef.EmptyText.Text = Text(isKnown ? "mine_personalspace_notespage_empty" : EmptyPlace.Later);
        viewRef.NoteList.EnsureSize<FoldNoteItem>(count, isSame);
    }

    void OnClickPost()
    {
        // Two clicks are counted: one for the room's page here, one for this panel below.
        if (Room.IsMeRoom)
            RoomBusinessTrackHelper.ClickSelfPostNote();
        else
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage("PageFriendSpace").SetCard("post_note").SetFriendId(Room.Uid));
        Count("post_note");
        RoomMgr.Instance.OnAccountStateTipsAction(DataManager.GetMyUid(), () =>
        {
            // Asked only in the callback, just before the panel would open; MayWrite itself tells
            // the user why not.
            if (MayWrite(_ownerUserId))
                UIManager.Instance.ShowUI(UIType.RoomPostNotePanel, _ownerUserId);
        });
    }

    /// <summary>Says why not: the board's owner is shut out or blocked, or only friends may.</summary>
    public static bool MayWrite(string owner)
    {
        // Without the room's data nothing can be judged here, so writing is let through, and
        // PostNote shows a refusal by the server.
        if (DataManager.IsMe(owner) || Room.PersonalRoomData is not { } room)
            return true;
        // The first match wins, so a suspended owner is named before a block, and a block before
        // the rule for friends. Example: permission 1 and no friendship gives the text about
        // friends, but a blocked owner gives that of the block.
        string reason = Room.GetRoomUserInfoByUid(owner) switch
        {
            { user_status: (int)AccountState.Suspended or (int)AccountState.SuspendedPermanently } => "global_security_toast_otheraccout_fmb",
            { block_status: 1 } or { blockedStatus: 1 } => "global_relationship_toast_blacked_operatefailed",
            _ when room.GetNotePermissionByUserId(owner) == 1 && !room.IsFriend(owner) => "kzone_personalspace_space_toast_notfriendfornotesboard",
            _ => null,
        };
        if (reason != null)
            UIManager.Instance.ShowMessageWithKey(reason);
        return reason == null;
    }

    void OnClickSetting()
    {
        var room = Room.PersonalRoomData;
        // Marks the selected entry and is what a failed change goes back to. Without room data it
        // is 0, the choice for everybody.
        int now = room?.GetNotePermissionByUserId(_ownerUserId) ?? 0;
        ActionParam Choice(string key, int permission) => new()
        {
            Key = key, IsSelected = now == permission, TextColor = new(0, 0, 0, 1), Action = () =>
            {
                Count(permission == 1 ? "friend_note" : "public_note");
                // Set before the server answers, so that MayWrite follows the new rule at once; a
                // failure restores the value from when the menu was opened.
                room?.SetNotePermissionByUserId(_ownerUserId, permission);
                Net.PostChangeNotePermissionFun(permission == 1, isDone =>
                {
                    if (isDone)
                        return;
                    room?.SetNotePermissionByUserId(_ownerUserId, now);
                    UIManager.Instance.ShowMessageWithKey("settings_setting_default_toast_operationfailed");
                });
            },
        };
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel2, Choice("mine_personplace_popup_onlyfriend_note", 1), Choice("mine_personplace_popup_all_note", 0));
    }

    void OnClickClose() => Close();

    public override void OnClose()
    {
        ChatCover.Remove(this);
        base.OnClose();
    }
}
