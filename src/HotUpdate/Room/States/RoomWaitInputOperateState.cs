/*
 * Brings one into a room to look at and touch, and settles first whether the server must be asked.
 * Enter goes straight to EnterSuccess unless one comes from RoomAtHomeState or from the two states
 * of IsAfterCancel. Otherwise an unsaved room is posted first, a cancelled edit enters at once and
 * fetches the room behind it, and the rest asks the server and goes through Take. EnterSuccess is
 * where the good paths meet: it turns the buttons on, begins a visit in a friend's room and does
 * what the room was opened for.
 */
using static BaseRoomStateMachine;
using Code = ServiceBusCaller.ErrorCode;

public class RoomWaitInputOperateState(CRoomStateMachine machine) : BaseWaitInputOperateState(machine)
{
    const int Outdated = 2;

    public override void Enter(params object[] args)
    {
        base.Enter(args);
        Messenger.AddListener<bool, string>(MsgType.SetCurSelectedFlowerId, OnSetCurSelectedFlowerId);
        // Has to read the name before ActAsAsked blanks it on entering.
        if (Store.EnterRoomSceneParams is { ActionName.Length: > 0 } wishes)
            Store.CanShowRoomLevelUpOnboarding = Net.CheckLevelUpOnboardingCanShow(wishes.ActionName);
        Messenger.Broadcast(MsgType.PlayRoomBgMusic, true);
        ShowPanel();
        SetButtons(false);
        // What others did while it was decorated isn't known here.
        if (_cRoomStateMachine.PreState != StateType.RoomAtHomeState && !IsAfterCancel)
            EnterSuccess();
        else if (Store.IsUnsaved)
            Net.PostRoomMsg(AfterSaving);
        else if (IsAfterCancel)
            CatchUp();
        else
            AskAgain();
    }

    /// <summary>One is inside, whatever the server says and when.</summary>
    void CatchUp()
    {
        EnterSuccess();
        // Held from before the request, so the reply is compared with the room that was asked for.
        string here = DataManager.Instance.CurRoomSpaceId;
        Net.FetchRoom(Store.Uid, here, now =>
        {
            if (IsLeft)
                return;
            if (Json.Read<RoomInfoReceiveMsg>(now)?.owned_space_info is { } owned && (owned.SpaceChangedCode > 0 || owned.SpaceId != here))
                FollowMovedRoom(owned.SpaceId, here);
            else
                RoomMgr.Instance.ECSRoomWorld.GetCRoomSync(here)?.RoomSyncModuel.SetRoomDataAndReloadRoom(now, false);
        });
    }

    public override void Update()
    {
        base.Update();
        PlimmoMgr.Instance.UpdatePlimmoSeed();
    }

    void ShowPanel()
    {
        bool isOwner = Store.GetRoomInfo<RoomInfoNew>()?.IsRoomOwnerByUserId(DataManager.GetMyUid()) == true;
        if (RoomUtil.ProfileEnterNote)
        {
            // In one's own room the flag is used up here. Either way the panel can then appear
            // only if IsFromProfileNoteShowOperateUI is set, which also counts once.
            if (IsMeRoom)
                RoomUtil.ProfileEnterNote = false;
            if (!Store.IsFromProfileNoteShowOperateUI)
                return;
            Store.IsFromProfileNoteShowOperateUI = false;
        }
        else
        {
            SkinEntityMgr.Instance.ResetRenderScale();
        }
        if (isOwner)
            Panels.ShowUI(UIType.RoomOperateStatePanel);
    }

    static void SetButtons(bool isShown)
    {
        if (Panels.GetUI<RoomOperateStatePanel>(UIType.RoomOperateStatePanel) is { } panel)
            panel.SetInitBtnActive(isShown);
    }

    // An earlier save had failed: the server's room would take its place.
    void AfterSaving(bool success)
    {
        if (IsLeft)
            return;
        if (success)
            AskAgain();
        else
            EnterSuccess();
    }

    /// <summary>News of others was dropped in these modes.</summary>
    bool IsAfterCancel => _cRoomStateMachine.PreState is StateType.RoomRefreshCancelSaveState or StateType.RoomPlimmoEditState;

    /// <summary>
    /// Replies ask this before they act. It turns true as soon as another state is wished for,
    /// before Exit runs; BeginVisit's wish for a guest counts too.
    /// </summary>
    bool IsLeft => Wish != StateType.WaitInputOperateState;

    /// <summary>The room as it is now; a friend's lets one in only then.</summary>
    void AskAgain()
    {
        string spaceId = DataManager.Instance.CurRoomSpaceId;
        Net.GetUserRoomMsgV_New(Store.Uid, Store.RoomSceneMsg?.targetSpaceId, 0, (isCurrent, _, code, message, reply) =>
        {
            // A moved room is followed even if this state is being left; only the other answers
            // are dropped then.
            if (!isCurrent && reply?.owned_space_info is { } owned && (owned.SpaceChangedCode > 0 || owned.SpaceId != spaceId))
                FollowMovedRoom(owned.SpaceId, spaceId);
            else if (!IsLeft)
                Take(isCurrent, (int)code, message, spaceId);
        });
    }

    void FollowMovedRoom(string to, string from)
    {
        if (!IsMeRoom)
            RoomMgr.Instance.BackRoomAtHomeFromCenter();
        // Set before the broadcast, so the next AskAgain names the new room; the message itself
        // carries the old id.
        if (Store.RoomSceneMsg is { } entered)
            entered.targetSpaceId = to;
        Messenger.Broadcast(MsgType.SwitchRoomTypeDone, from);
    }

    void Take(bool isCurrent, int code, string message, string spaceId)
    {
        if (!isCurrent)
        {
            // Enter sends a cancelled edit to CatchUp unless the room was unsaved, so this is met
            // only after a save: the answer then doesn't keep one out.
            if (IsAfterCancel)
                EnterSuccess();
            else
                EnterFaile(code, message);
            return;
        }
        if (RoomUtil.IsCoupleRoom && Store.GetRoomInfo<RoomInfoNew>() is { UserIdsList: { } users } info
            && users.Exists(u => Store.PersonalRoomData.GetRoomUserInfo(u)?.blockedStatus == 1 && !info.IsRoomOwnerByUserId(u)))
        {
            EnterFaile((int)Code.SelfBlockFriend, "");
            return;
        }
        Messenger.Broadcast(MsgType.UpdateRoomGrowthValue);
        RoomResMgr.Instance.RefreshRoom(spaceId);
        bool isMine = IsMeRoom;
        // One's own room is entered without waiting for the post below, a friend's only when it
        // succeeds. A failure ends in EnterFaile for both, unless another state was wished for
        // meanwhile.
        if (isMine)
            EnterSuccess();
        Net.UserPostEnterOrOutRoom("enter", spaceId, Store.Uid, 0, (success, error) =>
        {
            if (IsLeft)
                return;
            if (!success)
                EnterFaile((int)error, "");
            else if (!isMine)
                EnterSuccess();
        });
    }

    protected override void EnterSuccess()
    {
        base.EnterSuccess();
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, false);
        if (IsMeRoom)
            NativeManager.SendNativeEvent("kClearFlowerPowerTip");
        Store.IsNeedAutoUpStage = false;
        RoomUtil.RefreshAllWalls(SpaceId);
        Store.CanEnterRoomOperateState = false;
        Panels.CloseUI(UIType.RoomEditPanel);
        Panels.CloseUI(UIType.RoomFurniturePanel);
        var seen = new BusinessTrackHelper.Builder().SetPage(IsMeRoom ? "PageMySpace" : "PageFriendSpace");
        if (!IsMeRoom)
        {
            seen.SetFriendId(Store.Uid);
            BeginVisit();
        }
        BusinessTrackHelper.ExposePage(seen);
        // Comes after BeginVisit, which may have opened the panel: SetButtons does nothing while
        // there is none.
        SetButtons(true);
        Messenger.Broadcast(MsgType.RefreshRoomFriendUI);
        ActAsAsked();
        RoomUtil.ShowSpaceChangedCodeTips(Store.PersonalRoomData?.OwnedSpaceInfo?.SpaceChangedCode ?? 0);
    }

    void BeginVisit()
    {
        bool isGuest = Store.IsVisitorState();
        if (Store.EnterRoomTime == 0)
        {
            // Whole-number division cuts the stamp down to full thousands, as 12345 to 12000. It
            // is set only while it is 0, so entering again keeps the first time.
            Store.EnterRoomTime = TimeUtils.GetUtcTimeStamp() / 1000 * 1000;
            if (isGuest)
                Store.VisitRoomTime = Store.EnterRoomTime;
        }
        Store.HasAddVisitorRecord = true;
        if (isGuest)
            Wish = StateType.RoomGuestEditorState;
        else if (!Panels.GetUIIsOpenning(UIType.RoomNoteFoldPanel))
            Panels.ShowUI(UIType.RoomOperateStatePanel, true);
        // Coming back from another state doesn't repeat the message; an unknown version is null
        // and doesn't match.
        if (Store.PersonalRoomData?.is_new_flower_version == Outdated && _cRoomStateMachine.PreState == StateType.RoomAtHomeState)
            Panels.ShowMessageWithKey("mine_kzone_flower_prop_toast_version_energylimit");
    }

    /// <summary>What the room was opened for, once.</summary>
    void ActAsAsked()
    {
        if (Store.EnterRoomSceneParams is not { ActionName.Length: > 0 } wishes)
            return;
        // The name is blanked right after it is passed on, so a later EnterSuccess finds it empty
        // and returns above.
        Net.OnRoomService(wishes.ActionName, wishes.data?.ToString() ?? "");
        (wishes.ActionName, wishes.data) = ("", "");
    }

    public override void Exit()
    {
        // A finger may be on a button already, which must still be there when it lifts.
        bool isShownNext = Wish is StateType.RoomKnapsackState || Wish is StateType.RoomGuestEditorState && !RoomUtil.ProfileEnterNote;
        // In the test above && binds before ||: a wish for RoomGuestEditorState with
        // ProfileEnterNote set closes the panel, while RoomKnapsackState keeps it in any case.
        if (!isShownNext)
            Panels.CloseUI(UIType.RoomOperateStatePanel, immediately: true);
        Messenger.RemoveListener<bool, string>(MsgType.SetCurSelectedFlowerId, OnSetCurSelectedFlowerId);
    }

    /// <summary>The camera follows by itself.</summary>
    static bool OnSetCurSelectedFlowerId(string flowerId) => !string.IsNullOrEmpty(flowerId);
}
