/*
 * Shows the owner's announcement and the visitors' avatars. SetSubject decides from the room data
 * whether the text is hidden, folded into a button or open, and the click handlers switch between
 * the last two; button and open text take turns. Deleting asks first, then changes the loaded data
 * only after the server agreed, and tells the others by message. SetAvatarGroup fills three
 * pictures and the count of those present.
 */
using System;

namespace KivoroFramework;

// What the owner has to say, and who is here.
public partial class RoomOperateStatePanel
{
    void SetSubject()
    {
        var meta = Room.PersonalRoomData?.RoomMeta ?? default;
        if (string.IsNullOrEmpty(meta.subject))
        {
            Show(false, viewRef.SelfSubjectBtn.SceneObject, viewRef.SelfSubjectArea);
            return;
        }
        viewRef.SelfSubjectContent.Text = meta.subject;
        Show(true, viewRef.SelfSubjectArea);
        // Keeps the state the player chose: the button shows only while the text is folded.
        Show(!viewRef.SelfSubjectGroup.ActiveSelf, viewRef.SelfSubjectBtn.SceneObject);
        Show(IsMeRoom, viewRef.SelfSubjectDeleteBtn.SceneObject, viewRef.SelfSubjectEditBtn.SceneObject);
        // The update time is part of the id. Space 42 changed at 1000 gives "42_1000", and after
        // an edit at 2000 it is "42_2000", which counts as not viewed yet.
        string id = $"{Room.SpaceId}_{meta.subject_update_at}", me = DataManager.GetMyUid();
        // Opens the text by itself for a guest, once for each version. The owner never gets this,
        // and later visits keep it folded or open as it was.
        if (!IsMeRoom && _isFromGuestState && !RoomDiskCacheHelper.HasViewedRoomAnnouncement(me, id))
        {
            Show(false, viewRef.SelfSubjectBtn.SceneObject);
            Show(true, viewRef.SelfSubjectGroup);
            RoomDiskCacheHelper.MarkRoomAnnouncementViewed(me, id);
        }
        // Sizes depend on the text and on what is visible, so the layout comes after both are set.
        LayOutSubject();
    }

    void LayOutSubject()
    {
        Layout.Rebuild(viewRef.SelfSubjectArea.Rect);
        Layout.Rebuild((RectTransform)viewRef.SelfSubjectBtn.Transform);
    }

    /// <summary>
    /// Opening swaps the button for the text; FoldSubject does the reverse.
    /// </summary>
    void OnClickSubjectBtn()
    {
        Track("notice_entry_card");
        Show(false, viewRef.SelfCard.SceneObject, viewRef.SelfSubjectBtn.SceneObject);
        Show(true, viewRef.SelfSubjectArea, viewRef.SelfSubjectGroup);
    }

    void OnClickSubjectArrowBtn()
    {
        Show(true, viewRef.SelfSubjectArea);
        FoldSubject();
        LayOutSubject();
    }

    void FoldSubject()
    {
        Show(false, viewRef.SelfSubjectGroup);
        Show(true, viewRef.SelfSubjectBtn.SceneObject);
    }

    void OnClickNoticeItem()
    {
        Track("notice_card");
        Show(false, viewRef.SelfCard.SceneObject);
        UIManager.Instance.ShowUI(UIType.RoomSubjectEditPanel);
    }

    /// <summary>
    /// Nothing is deleted here: DeleteSubject is handed over and runs only on the confirming
    /// button.
    /// </summary>
    void OnClickSelfSubjectDeleteBtn() => UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2,
        CommonConfirmPanel2.PanelType.OK_CANCEL, Text("mine_personalspace_spacepage_popup_areusuredeletenotice"), null,
        (Action)DeleteSubject, null,
        Text("global_popupbutton_general_center_confirm"), Text("global_popupbutton_general_center_think"));

    void DeleteSubject()
    {
        // Kept from before the request, so the answer clears the text of this room even if another
        // one is loaded by then.
        var room = Room.PersonalRoomData;
        var deleting = Net.SpaceUpdateSubject(Room.SpaceId, "");
        // On an error only the reason is shown; text and data stay as they are.
        deleting.OnError = error => UIManager.Instance.ShowReason(error.msg);
        deleting.OnResult = _ =>
        {
            if (room != null)
                room.RoomMeta.subject = "";
            // The panel may be gone when the answer comes. The data is cleared and the message
            // sent in either case.
            if (this != null)
                Show(false, viewRef.SelfSubjectArea, viewRef.SelfSubjectBtn.SceneObject, viewRef.SelfSubjectGroup);
            Messenger.Broadcast(MsgType.RoomSubjectUpdate);
        };
    }

    void SetAvatarGroup()
    {
        SceneObject[] places = [viewRef.Avatar1, viewRef.Avatar2, viewRef.Avatar3];
        var users = Room.PersonalRoomData?.GetTop3RoomUserInfo();
        for (int i = 0; i < places.Length; i++)
        {
            // Missing users give null, as does a place beyond the list, and the place is hidden.
            // With two visitors the third is empty; a visitor without a picture hides his place
            // too.
            string picture = i < users?.Count ? users[i].profile : null;
            Show(!string.IsNullOrEmpty(picture), places[i]);
            LoadPicture(picture, places[i].Transform.FindDeep("profile").Alive()?.Get<Image>());
        }
        // The count comes from the avatars in the room, not from the three users above, so the two
        // can differ. It is passed on with a limit of 99.
        int count = Room.RoomInfo?.GetUserAvatarInfos()?.Count ?? 0;
        viewRef.TxtSelfAvatarNum.Text = FormatUtil.Instance.GetNumberFormat(count, limit: 99);
        // The button is laid out after its number has changed, and then the area around it.
        Layout.Rebuild((RectTransform)viewRef.SelfAvatarGroupBtn.Transform);
        Layout.Rebuild(viewRef.SelfAvatarArea);
    }

    void OnClickAvatarGroupBtn()
    {
        if (IsMeRoom)
            Track("space_visitor_card");
        else
            OnClickFriendAvatarGroupBtnTrack(Room.SpaceId);
        Open(UIType.RoomVisitorListPanel);
    }
}
