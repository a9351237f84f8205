/*
 * Builds the menu for a note and carries out what is chosen. Show picks the entries from two
 * facts: whether the user wrote the note, and whether it belongs to the user's own board. Changes
 * go through Ask, so the local store and the cover are touched only after the server has agreed.
 * Broadcasts follow the change of the store, because listeners read the store again when they hear
 * them.
 */
using System;
using System.Collections.Generic;
using App.Common.Localization;
using KivoroFramework;

/// <summary>What one can do with a note: that depends on who wrote it, and on whose board it is.</summary>
static class NoteActions
{
    const string Failed = "settings_setting_default_toast_operationfailed";

    static NoteNet Net => NetManager.Instance.NoteNet;
    static NoteDataModule Data => DataManager.Instance.NoteDataModule;
    /// <summary>
    /// Looked up at each use and null without a room world, so a reply that comes after the world
    /// is gone skips the cover.
    /// </summary>
    static CRoomNote Board => RoomMgr.Instance.ECSRoomWorld?.GetCRoomNote(DataManager.Instance.RoomDataModule.SpaceId);

    // The list of all notes is another page than the notes one by one, and counts less.
    static void Count(string card, string cardInList, bool isInList)
    {
        // A null card means that this step isn't counted on that page. Deleting is counted on the
        // single page when the question is asked, but in the list only once it is confirmed.
        if ((isInList ? cardInList : card) is { } pressed)
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(isInList ? "PageNotesHide" : "PageNotes").SetCard(pressed));
    }

    public static void Show(Note note, bool isPublic, bool isInList = false)
    {
        bool isMine = DataManager.IsMe(note.userid), isOnMine = DataManager.IsMe(note.note_board_owner_userid);
        // Neither writer nor owner of the board: reporting is all that is offered, in a panel of
        // its own.
        if (!isMine && !isOnMine)
        {
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, CommonHandlePanel.HandleType.Report, (Action)(() => Report(note, isInList)));
            return;
        }
        // Example: somebody else's public note on one's own board gets cover, delete, report and
        // hide. One's own note on a friend's board gets only delete.
        List<ActionParam> entries = [];
        void Offer(string key, Action action) => entries.Add(new() { Key = key, Action = action, TextColor = new(0, 0, 0, 1) });
        if (isOnMine && isPublic && Board is { } board)
        {
            bool isCover = board.GetCoverId(note.note_board_owner_userid) == note.id;
            Offer(isCover ? "mine_personalspace_notes_selection_canaelcover" : "mine_personalspace_notes_selection_setcover", isCover ? () => CacleCoverNote(note) : () => SetCoverNote(note, isInList));
        }
        Offer("global_share_popup_operation_delete", () => AskToDelete(note, isInList));
        if (!isMine)
            Offer("global_sheetbutton_general_bottom_report", () => Report(note, isInList));
        // The label names the side the note would move to, not the one it is on.
        if (isOnMine)
            Offer(isPublic ? "mine_myprofile_notespage_tab_privacy" : "mine_myprofile_notespage_tab_public", () => Fold(note, isPublic, isInList));
        UIManager.Instance.ShowUI(UIType.CommonHandlePanel2, [.. entries]);
    }

    /// <summary>While the server is asked nothing else can be pressed.</summary>
    static void Ask(Action<Action<bool>> ask, Action then)
    {
        // The ask delegate has to call back on failure too, since only that call takes the waiting
        // screen away.
        UIManager.Instance.showWaiting();
        ask(isDone =>
        {
            UIManager.Instance.hideWaiting();
            if (isDone)
                then();
            else
                UIManager.Instance.ShowMessageWithKey(Failed);
        });
    }

    static void AskToDelete(Note note, bool isInList)
    {
        Count("delete_note_card", null, isInList);
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel,
            LanguageManager.Instance.GetStringForKey("mine_personalspace_notes_delete_popup_text"), (Action)(() => Delete(note, isInList)));
    }

    static void Delete(Note note, bool isInList)
    {
        Count(null, "delete_note", isInList);
        Ask(back => Net.DeleteNote(note.id, back), () =>
        {
            // Removed from the store before TakeDown broadcasts, or listeners would draw the note
            // once more.
            Data.DeleteNote(note.id, note.note_board_owner_userid);
            TakeDown(note);
        });
    }

    static void TakeDown(Note note)
    {
        // An empty id stands for no cover. It is cleared first, so that listeners of the broadcast
        // don't find a cover that has left the board.
        if (Board is { } board && board.GetCoverId(note.note_board_owner_userid) == note.id)
            board.SetCoverId("", note.note_board_owner_userid);
        Messenger.Broadcast(MsgType.DelFoldNote, note.id, note.note_board_owner_userid);
    }

    /// <summary>
    /// Here isPublic is the state before the change: a public note is folded, a folded one goes
    /// back to the board.
    /// </summary>
    static void Fold(Note note, bool isPublic, bool isInList)
    {
        Count(isPublic ? "hide_note_card" : "public_note_card", "post_back", isInList);
        Ask(back => Net.UpdateNoteItem(note.id, isPublic, back), () =>
        {
            if (isPublic)
            {
                Data.UnNormalNote(note.id, note.note_board_owner_userid);
                TakeDown(note);
            }
            else
            {
                Data.UnFoldNote(note.id, note.note_board_owner_userid);
                // A note that returns is announced like a new one, a folded one like a deleted
                // one. UnFoldNote follows in both directions.
                Messenger.Broadcast(MsgType.AddNewNote, note, DataManager.Instance.RoomDataModule.SpaceId);
            }
            Messenger.Broadcast(MsgType.UnFoldNote, note.id);
        });
    }

    static void SetCoverNote(Note note, bool isInList)
    {
        Count("set_cover_card", null, isInList);
        Cover(note, true);
    }

    static void CacleCoverNote(Note note) => Cover(note, false);

    static void Cover(Note note, bool isCover)
    {
        Ask(back => Net.PostCoverNote(note.id, isCover, back), () =>
        {
            if (Board is { } board)
            {
                board.SetCoverId(isCover ? note.id : "", note.note_board_owner_userid);
                // After a cover is removed GetCoverNoteMsg falls back to the first note of the
                // room's owner, so the message carries what shows now, or null without any notes.
                Messenger.Broadcast(MsgType.NoteChanged, board.GetCoverNoteMsg());
            }
            UIManager.Instance.ShowMessageWithKey(isCover ? "space_showoff_toast_set_success" : "global_toast_operate_removed");
        });
    }

    static void Report(Note note, bool isInList)
    {
        Count("report_note_card", null, isInList);
        // The report is sent from the snapshot's callback. Without a picture it still goes out,
        // with a null image path.
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.ReportNote,
            new() { Width = Screen.Width / 2, Height = Screen.Height / 2, SaveImgName = "Report_ReportNote.png" }, picture => ReportExamineMdu.Instance.MReportCtrl.DoReportUserAndContent(new()
            {
                processKey = nameof(ReportProcessKey.User_Space_Note_Report_Text), reportedUserId = note.userid,
                reportedContent = Json.Write(new
                {
                    noteId = note.id, content = note.txt, note.color, nickname = note.nickName, userId = note.userid, createAt = note.time,
                    spaceUserId = DataManager.Instance.RoomDataModule.Uid, panoramicImage = picture?.ServerImagePath,
                }),
            }));
    }
}
