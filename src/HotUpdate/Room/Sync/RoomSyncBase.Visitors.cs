/*
 * Handles people entering and leaving, the end or change of the room itself, and new clothes. When
 * the one who left is the user, OnUserOutRoom goes on to OnShownOut, where the reason decides
 * between a toast with immediate exit and a question whether to come back. Coming back runs
 * through EnterAgain, which falls back to LeaveRoom if the server refuses. LeaveRoom is the common
 * way out for all of these.
 */
using System;
using HotUpdate.Application.NAModuleManage;
using KivoroFramework;
using Newtonsoft.Json.Linq;

// People come and go, and sometimes the user has to.
public abstract partial class RoomSyncBase
{
    /// <summary>
    /// Values of out_type as OnShownOut reads them. A reason without a name here, such as 5, gets
    /// the broadcast and nothing more.
    /// </summary>
    const int VisitedLongEnough = 1, WatchedLongEnough = 2, MovedOut = 3, Fired = 4, KickedOut = 6;

    void OnUserEnterRoom(UserEnterRoomMsgData visitor)
    {
        // Only on_stage 1 brings an avatar, and only with both of its records present. Anybody
        // else is listed as off stage.
        if (visitor.on_stage != 1)
            RoomDataModule.AddOffStageInfos(visitor.off_stage_avatar_info);
        else if (visitor.user_avatar_info != null && visitor.room_user_info != null)
            RoomSyncFacade.AddAvatar(visitor.user_avatar_info, visitor.room_user_info, null, true);
        // The id is taken from the stage record or else the off-stage one. With neither, no
        // visitor is announced, though the sound and the friend list refresh still follow.
        if ((visitor.room_user_info?.userid ?? visitor.off_stage_info?.off_stage_avatar_info?.userid) is { } id)
            Messenger.Broadcast(MsgType.RoomVisterAdd, id);
        RoomSound.ComeIn();
        Messenger.Broadcast(MsgType.RefreshRoomFriendUI);
    }

    void OnUserOutRoom(UserExitRoomMsgDataPush left, string space)
    {
        Messenger.Broadcast(MsgType.RoomVisterLeave, left.out_userid);
        if (left.on_stage == 1)
        {
            RoomSyncFacade.RemoveFurniture(left.remove_furn_list, space);
            RoomSyncFacade.RemoveAvatar(left.out_userid);
            foreach (var avatar in left.user_avatar_infos ?? [])
                RoomSyncFacade.RefreshAvatar(avatar, SpaceId);
            RoomSyncFacade.RefreshFurniture(left.affect_furn_list, SpaceId, true);
        }
        else
        {
            RoomDataModule.RemoveOffStageInfos(left.out_userid);
        }
        string me = DataManager.GetMyUid();
        // A space whose id equals the user's own id is their own, and nobody is shown out of that.
        if (left.out_userid == me && SpaceId != me)
            OnShownOut(left.out_type);
        Messenger.Broadcast(MsgType.RefreshRoomFriendUI);
    }

    void OnShownOut(int why)
    {
        Messenger.Broadcast<IRoomInfo>(MsgType.RoomStaticInfoUpdate, null);
        string word = why switch
        {
            MovedOut => "kzone_personalspace_spacepage_toast_ubeenmoveout",
            Fired => "mine_personalspace_spacepage_toast_fireout",
            KickedOut => "message_chatsession_center_beenkickedout",
            _ => null,
        };
        if (word != null)
        {
            UIManager.Instance.ShowMessageWithKey(word);
            LeaveRoom();
            return;
        }
        if (why is not (VisitedLongEnough or WatchedLongEnough))
            return;
        UIManager.Instance.CloseUI(UIType.EmotionActionPanel);
        // Copied to a local because the answer may come much later: the user then returns to the
        // space they were asked about, even if SpaceId has changed meanwhile.
        string spaceId = SpaceId;
        // Both questions share these two actions. The flag is true only after watching too long,
        // and EnterAgain sends it to the server as 1 instead of 0 and picks the toast by it.
        Action again = () => EnterAgain(spaceId, why == WatchedLongEnough), leave = LeaveRoom;
        if (why == VisitedLongEnough)
            Ask(CommonConfirmPanel2.PanelType.OK_CANCEL_CLOSE, "mine_personalspace_spacepage_popup_accessdurationlimit",
                "kzone_personalspace_spacepage_popup_exitorreenter", again, leave,
                "mine_personalspace_spacepage_popup_reenter", "settings_default_networkerror_button_exit");
        else
            Ask(CommonConfirmPanel2.PanelType.OK_CANCEL_CLOSE, "mine_personalspace_spacepage_popup_watchinglimit",
                "kzone_personalspace_spacepage_popup_continuewatching", again, leave,
                "mine_personalspace_spacepage_popup_continue", "global_popupbutton_general_center_cancel");
    }

    static void Ask(
        CommonConfirmPanel2.PanelType type, string title, string content, Action yes, Action no, string yesText, string noText) =>
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel2, type, title, content, yes, no, yesText, noText);

    static void LeaveRoom() => NAModuleMgr.Instance.PopModule(null);

    void EnterAgain(string spaceId, bool isStare)
    {
        foreach (var panel in new[] { UIType.RoomNoteFoldPanel, UIType.RoomNotePanel, UIType.RoomPostNotePanel, UIType.EmotionActionPanel })
            UIManager.Instance.CloseUI(panel);
        // Nothing is restored until the server agrees. On success the room info is announced and
        // the chat restarted; on failure the user is told and leaves, so they don't linger in a
        // room they are no longer part of.
        NetManager.Instance.RoomNet.UserPostEnterOrOutRoom("enter", spaceId, RoomDataModule.Uid, isStare ? 1 : 0, (success, _) =>
        {
            if (!success)
            {
                UIManager.Instance.ShowMessageWithKey("kzone_personalspace_spacepage_toast_comebacklater");
                LeaveRoom();
                return;
            }
            UIManager.Instance.ShowMessageWithKey(
                isStare ? "mine_personalspace_spacepage_popup_pegdurationlimit" : "kzone_personalspace_spacepage_toast_havereenterspace");
            Messenger.Broadcast<IRoomInfo>(MsgType.RoomStaticInfoUpdate, null);
            NetManager.Instance.RoomNet.RestartChat(RoomDataModule);
        }, 1);
    }

    /// <summary>
    /// One button only, hence the null action and text for no.
    /// </summary>
    static void OnRoomDeleted() => Ask(CommonConfirmPanel2.PanelType.OK, "kzone_personalspace_spacepage_popup_disbandedbytheowner",
        "kzone_personalspace_spacepage_popup_contentshavebeencleared", LeaveRoom, null, "global_popupbutton_general_center_known", null);

    public void OnRoomChange(JToken data)
    {
        if (Read<RoomChangedMsgDataPush>(data) is not { } change)
            return;
        // 1 has a text of its own, 2 and 3 share the other, and any other value shows none.
        if (change.out_type is 1 or 2 or 3)
            UIManager.Instance.ShowMessageWithKey(
                change.out_type == 1 ? "mine_kzone_toast_brokeup_nospace" : "mine_kzone_toast_exchanged_hidespace");
        // Only somebody else's room is left. The broadcast below goes out in both cases.
        if (!RoomDataModule.IsMeRoom)
            LeaveRoom();
        Messenger.Broadcast<string>(MsgType.SwitchRoomTypeDone, null);
    }

    /// <summary>Somebody here has changed clothes.</summary>
    void OnAvatarDress(string userId, string space)
    {
        // Checked before the request, so no profile is fetched for somebody the personal room data
        // doesn't know.
        if (string.IsNullOrEmpty(userId) || RoomDataModule.PersonalRoomData?.GetRoomUserInfo(userId) == null)
        {
            YLog.Error($"new clothes of somebody who isn't here: {userId}");
            return;
        }
        RequestUsers.Get(new() { userIds = userId }, reply =>
        {
            // Matches only a list whose first entry is a profile; a null reply, a null list and an
            // empty one all end here.
            if (reply?.user_profile_list is not [{ } profile, ..])
            {
                YLog.Error("no profile of " + userId);
                return;
            }
            // The world is checked again because it may have gone before the reply came. The
            // profile is stored for people off stage too, but only somebody on stage has an avatar
            // to dress.
            World?.GetCRoomAvatarDataCatch(space)?.AddData(userId, profile);
            if (RoomDataModule.RoomIsOnStageByUid(userId)
                && GameUtility.CreateDressUp("normal", profile.GetEquipments(), false) is { } outfit)
                World?.GetCRoomAvatarView(userId, space)?.avatar?.RefreshDressUpData(outfit);
        }, error => YLog.Error($"no profile of {userId}: {error.msg}"));
    }
}
