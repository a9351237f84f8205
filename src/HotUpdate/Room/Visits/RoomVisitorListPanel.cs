/*
 * Lists the people in the current room and offers what can be done about them. InitListView sorts
 * the room's data into roommateList and guestList, and Refresh rebuilds the rows from these two. A
 * row's press leads to following, parting from a roommate or seeing a guest out, depending on its
 * list and type. Those actions ask the server, then change the lists or room data and call
 * Refresh. Answers can arrive after the panel has closed or the room has changed, so the callbacks
 * check before touching the view.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using static BusinessTrackHelper;

namespace KivoroFramework;

/// <summary>Who is in the room. At home one sees guests out here, and parts from those who live there.</summary>
public class RoomVisitorListPanel : UIPanelViewRef<APP.RoomVisitorListPanelRef>
{
    /// <summary>
    /// Yes is compared with the number fields of the room data that serve as flags; MostRequests is
    /// the highest request count written out in full.
    /// </summary>
    const int Yes = 1, MostRequests = 99;
    const string Guests = "PageSpaceGuestMembers", Manages = "PageVisitorManagement", SeeOut = "mine_personalspace_spacepage_popup_seevisitorout";

    [Runtime] SceneObject stageMemberGo, guestMemberGo, guestPhotos;
    [Runtime] List<RoomVisitor> roommateList = [], guestList = [];
    [Runtime] Lifetime requestsAsked;

    /// <summary>
    /// Read once in SetData; the sorting, the header and the row types all follow this value.
    /// </summary>
    public bool IsMyRoom { get; private set; }

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static UIManager Panels => UIManager.Instance;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BackBtn.OnClick.Add(OnClickBackBtn);
        viewRef.BtnRequestlist.OnClick.Add(OnClickRequestList);
        viewRef.VistitorHistoryBtn.OnClick.Add(OnClickHistoryBtn);
        // Topview may lack a button, in which case there is nothing to bind.
        viewRef.Topview.Get<Button>()?.OnClick.Add(OnClickHistoryBtn);
        guestPhotos = Transform.FindDeep("GuestPhotos").SceneObject;
        guestPhotos.Get<Button>().OnClick.Add(() => Panels.ShowUI(UIType.RoomGuestListPanel));
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        IsMyRoom = Room.IsMeRoom;
        // These two are templates: AddHeader copies them, and Copy switches the copy on.
        viewRef.StageMember.SetActive(false);
        viewRef.GuestMember.SetActive(false);
        InitListView();
    }

    public override void OnActive()
    {
        base.OnActive();
        viewRef.VisitorHistoryRedPointImg.SceneObject.SetActive(Room.CurrentRoomRecord is { new_visit_count: > 0 });
        // Undoes the hiding in OnPause; the list is then built anew, as the room may have changed
        // under the other panel.
        SceneObject.SetActive(true);
        InitListView();
    }

    public override void OnPause(UIType coverUIType)
    {
        base.OnPause(coverUIType);
        // A question lies over the list, and its answer changes it.
        if (coverUIType is not (UIType.CommonConfirmPanel2 or UIType.RoomKickVisitorConfirmPanel or UIType.CommonHandlePanel2))
            SceneObject.SetActive(false);
    }

    protected override void AddMessageHandlers()
    {
        base.AddMessageHandlers();
        Life.Hear(MsgType.RefreshRoomFriendUI, InitListView);
    }

    void InitListView()
    {
        // Refresh messages may still come in for a closed panel.
        if (IsClosed())
            return;
        roommateList.Clear();
        guestList.Clear();
        var owners = Room.RoomInfo?.GetRoomOwnerUserIds() ?? [];
        var onStage = (Room.GetRoomInfo<RoomInfoNew>()?.UserAvatarInfos ?? []).Where(a => a != null).Select(a => (a.userid, LivesHere: a.IsRoommate == Yes));
        // Of those off the stage, only the ones who live here are listed.
        var watching = (Room.OffStageInfos ?? []).Where(o => o.IsRoommate == Yes).Select(o => (o.userid, LivesHere: true));
        foreach (var (user, livesHere) in onStage.Concat(watching))
        {
            // The && binds before the ||: at home one's own entry is skipped, and in a couple room
            // the other owner's too. In somebody else's room nobody is skipped.
            if (IsMyRoom && (DataManager.IsMe(user) || Room.RoomType == App.RoomType.CoupleRoom && owners.Contains(user)))
                continue;
            // Only at home are guests kept apart. Elsewhere everybody goes into roommateList with
            // the type Other.
            bool isGuest = !livesHere && IsMyRoom;
            var list = isGuest ? guestList : roommateList;
            // A user on stage and also watching appears once in a list, with the stage entry
            // winning as it comes first. Somebody the room data doesn't know gives null and is
            // left out.
            if (!list.Exists(v => v.userId == user) && Visitor(user, isGuest ? RoomVisitorPanel_Item.Guest : IsMyRoom ? RoomVisitorPanel_Item.Roommate : RoomVisitorPanel_Item.Other) is { } visitor)
                list.Add(visitor);
        }
        viewRef.TitleTxt.Text = Text("mine_kzone_avatarpage_title");
        viewRef.BtnRequestlist.SceneObject.SetActive(IsMyRoom);
        guestPhotos.SetActive(IsMyRoom);
        guestPhotos.Transform.Find("New").SceneObject.SetActive(UnityRedBadgeManager.Instance.GetRedBadge(UnityRedBadgeManager.RedBadgeType.Visitor) > 0);
        viewRef.VistitorHistoryBtn.SceneObject.SetActive(false);
        if (IsMyRoom)
            AskForRequests();
        Refresh();
    }

    static RoomVisitor Visitor(string user, int type) => Room.PersonalRoomData?.GetRoomUserInfo(user) is not { } known ? null : new()
    {
        userId = user, icon = known.profile, nick_name = Room.GetUserNameFromDynamic(user), online_status = known.online_status,
        IsVip = known.vip_type == Yes, IsBff = known.is_bff == Yes, ItemType = type,
    };

    void AskForRequests()
    {
        // Hidden until the answer, so that an old number doesn't stand there meanwhile.
        viewRef.RequestNumRoot.SetActive(false);
        Net.PostRequestRoommateApplyCount(Life.Instead(ref requestsAsked), count =>
        {
            // 99 is shown as "99", and 100 as "99+".
            viewRef.RequestNum.Text = count > MostRequests ? $"{MostRequests}+" : count.ToString();
            viewRef.RequestNumRoot.SetActive(count > 0);
        });
    }

    void Refresh()
    {
        for (int i = 0; i < viewRef.VisitingContent.ChildCount; i++)
        {
            var row = viewRef.VisitingContent.GetChild(i).SceneObject;
            // Destruction waits until the frame's end, so the child count holds during the loop,
            // and old rows must be hidden to keep them from showing beside the new ones.
            row.SetActive(false);
            EngineObject.Destroy(row);
        }
        (stageMemberGo, guestMemberGo) = (null, null);
        // The header appears only at home, since in another's room this list holds everybody.
        if (IsMyRoom && roommateList.Count > 0)
            stageMemberGo = AddHeader(viewRef.StageMember);
        foreach (var one in roommateList)
            AddRow(one, row =>
            {
                // Other occurs only away from home, where a press follows the person; at home the
                // same list holds roommates, and a press asks to part from them.
                if (one.ItemType == RoomVisitorPanel_Item.Other)
                    FollowdUser(one.userId, row.BtnFollowed);
                else
                    DeleteRoommate(one.userId);
            });
        if (guestList.Count > 0)
            guestMemberGo = AddHeader(viewRef.GuestMember);
        foreach (var one in guestList)
            AddRow(one, _ => OnClickKick(one.userId));
        viewRef.EmptyFlagImage.SceneObject.SetActive(roommateList.Count + guestList.Count == 0);
    }

    SceneObject AddHeader(SceneObject template)
    {
        // The text goes onto the template first so that the copy carries it. The true is needed
        // because the template is inactive.
        template.GetInChildren<Label>(true).Text = Text("mine_kzone_avatarpage_nowinroom");
        return Copy(template);
    }

    SceneObject Copy(SceneObject template)
    {
        var copy = EngineObject.Instantiate(template, viewRef.VisitingContent);
        copy.Transform.LocalScale = new(1);
        copy.SetActive(true);
        return copy;
    }

    void AddRow(RoomVisitor visitor, Action<RoomVisitorPanel_Item> pressed)
    {
        var row = Copy(viewRef.VisitingScrollViewItem).Get<RoomVisitorPanel_Item>();
        // A user without an online status counts as 0.
        row.SetData(visitor.userId, visitor.nick_name, visitor.icon, visitor.online_status?.status ?? 0, visitor.IsVip, visitor.IsBff, visitor.ItemType);
        row.callback = () => pressed(row);
    }

    void OnClickBackBtn() => Close();

    void OnClickRequestList()
    {
        // InitListView asks for the number again when this panel becomes active.
        viewRef.RequestNumRoot.SetActive(false);
        Panels.ShowUI(UIType.RoommateRequestListPanel, Guests);
    }

    void OnClickHistoryBtn()
    {
        // A suspended account gets a message instead of the history.
        if (DataManager.GetMyAvatarInfo()?.accountState == AccountState.Suspended)
            Panels.ShowMessageWithKey("mine_ootd_profile_toast_frozen");
        else
            Panels.ShowUI(UIType.RoomVisitorRecordPanel);
    }

    void DeleteRoommate(string userId)
    {
        // Kept for the whole exchange: one may have moved to another room by the time the answer
        // comes, and its data must not be touched then.
        string space = Room.SpaceId;
        ClickWidget(On(Guests).SetFriendId(userId).SetParam("space_id", space).SetActionID("relieve"));
        Panels.ShowUI(UIType.CommonConfirmPanel2, CommonConfirmPanel2.PanelType.OK_CANCEL, "mine_kzone_removepopup_title", "mine_kzone_remove_popup_content",
            (Action)Remove, null, "mine_kzone_removepopup_remove_button", "mine_personalspace_spacepage_popup_rethink");

        void Remove()
        {
            ClickDialog(On(Guests, "relieve_chum_card").SetParam("space_id", space).SetFriendId(userId).SetActionID("relieve"));
            Panels.showWaiting();
            Net.SelfRoommatePostCancleStare(userId, (success, reply) =>
            {
                Panels.hideWaiting();
                if (success && Room.SpaceId == space)
                    BecomeGuest(userId, reply, space);
            });
        }
    }

    void BecomeGuest(string userId, string reply, string space)
    {
        // Built before the calls below, so that it rests on the user's entry as it stands now.
        var guest = Visitor(userId, RoomVisitorPanel_Item.Guest);
        RoomUtil.AvatarExitRoomMsgDataResponse(reply, space);
        // Whoever is away doesn't look on either.
        if (Room.GetRoomOffStageInfo(userId) == null)
            RoomSyncFacade.RemoveAvatar(userId);
        // Without clearing the flag, the next InitListView would list the user as a roommate
        // again.
        if (Room.GetRoomInfo<RoomInfoNew>()?.FindUserAvatarInfo(userId) is { } avatar)
            avatar.IsRoommate = 0;
        else if (Room.GetRoomOffStageInfo(userId) is { } watcher)
            watcher.IsRoommate = 0;
        // The room data is changed even if the panel has closed; only the lists and rows are
        // skipped.
        if (this == null || IsClosed())
            return;
        roommateList.RemoveAll(v => v.userId == userId);
        // Only somebody still in the room becomes a guest row, and a refresh may already have
        // added one.
        if (guest != null && Room.UserIsInRoomByUserId(userId) && !guestList.Exists(v => v.userId == userId))
            guestList.Add(guest);
        Refresh();
    }

    public void RemoveUserFromRoom(string userId) => OnClickKick(userId);

    void OnClickKick(string userId)
    {
        string space = Room.SpaceId;
        ClickWidget(On(Manages, "out_visitor_card"));
        // This panel shows its texts as they come, so they are translated here, unlike the keys
        // that DeleteRoommate hands to its own panel. The casts let the methods travel as plain
        // objects.
        Panels.ShowUI(UIType.RoomKickVisitorConfirmPanel, Text(SeeOut), Text("mine_personalspace_spacepage_popup_nofurtherentrywithin24hours"),
            (Action<bool>)SeeOff, (Action)(() => { }), Text("global_popupbutton_general_center_confirm"), Text("mine_personalspace_spacepage_popup_rethink"));
        ClickWidget(On(Guests).SetActionID("see_off").SetParam("space_id", space).SetFriendId(userId));

        void SeeOff(bool forToday)
        {
            Panels.showWaiting();
            // The tick is sent as 1, its absence as 0.
            var request = Net.SpaceKickOut(space, userId, forToday ? 1 : 0);
            request.OnDone += () =>
            {
                Panels.hideWaiting();
                // A failed request leaves the guest in the list.
                if (!request.IsValid || this == null || IsClosed())
                    return;
                guestList.RemoveAll(v => v.userId == userId);
                Refresh();
            };
            ClickDialog(On(Guests, "see_off_card").SetActionID("confirm").SetFriendId(userId));
        }
    }

    void FollowdUser(string userId, Button button)
    {
        // Hidden at once so that a second press can't send the request again; Refresh later
        // replaces the row, whatever the outcome.
        button.SceneObject.SetActive(false);
        ClickWidget(On(Guests).SetFriendId(userId).SetParam("space_id", Room.SpaceId).SetActionID("follow"));
        Panels.showWaiting();
        ARCollectHelper.CollectGet(userId, (success, _) =>
        {
            Panels.hideWaiting();
            // Written into the shared room data before Refresh, so it outlasts the rows.
            if (success && Room.PersonalRoomData?.GetRoomUserInfo(userId) is { } known)
                known.follow_status = Yes;
            if (this != null && !IsClosed())
                Refresh();
        });
    }

    /// <summary>What else one can do about a guest.</summary>
    public void OnClickVisitor(RoomVisitor visitor)
    {
        // Seeing out and reporting are offered only in one's own room.
        if (!IsMyRoom)
            return;
        Panels.ShowUI(UIType.CommonHandlePanel2,
            new ActionParam { Key = SeeOut, TextColor = Color.Black, Action = () => OnClickKick(visitor.userId) },
            new ActionParam { Key = "global_sheetbutton_general_bottom_report", TextColor = Color.Black, Action = () => HandleReportAction(visitor.userId) });
        ClickWidget(On(Manages, "head_card"));
    }

    void HandleReportAction(string userId) => Net.FieldChat_ReportUser(userId);

    /// <summary>
    /// Without a card, SetCard is not called at all.
    /// </summary>
    static Builder On(string page, string card = null) => card == null ? new Builder().SetPage(page) : new Builder().SetPage(page).SetCard(card);
}
