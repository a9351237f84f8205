/*
 * Shows the room in its small view until someone wants to go in. Enter resets what belongs to the
 * last full visit, swaps the panels and reports the room as loaded; then it welcomes the owner or,
 * for a visitor, sends the native service a request, and takes note of the photo walls. Update
 * waits for one of two flags in the store and leads to the full window. Exit takes back the panel
 * and the native service.
 */
using App;

/// <summary>The small view above a profile.</summary>
public class RoomAtHomeState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    const string MessageTipsService = "MessageTipsService";

    string Uid => Store.Uid;
    bool IsMeRoom => Store.IsMeRoom;

    public override void Enter(params object[] args)
    {
        RoomDiskCacheHelper.IsShowSeedHarvestTip = RoomDiskCacheHelper.IsShowNoSeedHarvestTip = false;
        Messenger.Broadcast(MsgType.PlayRoomBgMusic, false);
        RoomCameraComponent.SetAvatarBirthPosition();
        RoomMgr.Instance.GuestStateTrackFun();
        // Set to zero after GuestStateTrackFun, so that it runs with the times still in place.
        Store.EnterRoomTime = Store.VisitRoomTime = 0;
        Panels.CloseUI(UIType.PersonalSpaceLoadingPanel);
        Panels.CloseUI(UIType.RoomFurniturePanel);
        Panels.CloseUI(UIType.RoomPlayerPanel);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateHomePage);
        Panels.ShowUI(UIType.RoomAtHomePanel);
        RoomMgr.Instance.OnRoomLoaded?.Invoke();
        if (IsMeRoom)
            WelcomeOnce();
        else
            NativeManager.SendNativeService(MessageTipsService, "deleteDecorationTips", new { userId = Uid });
        // The wall ids are put into the store before the walls are refreshed.
        KnowPhotoWalls();
        RoomUtil.RefreshAllWalls(SpaceId);
    }

    void KnowPhotoWalls()
    {
        var walls = RoomUtil.GetPhotoWallIds();
        // Without walls an empty id is sent once, and the loop below has nothing to do.
        if (walls.Count == 0)
            Net.NotifyPersonalHomePageWhenPhotoWallInfoChange(SpaceId, "", false);
        foreach (string wall in walls)
            Store.AddPhotoWallObjectId(wall);
    }

    /// <summary>Whoever has a first room of their own.</summary>
    void WelcomeOnce()
    {
        string me = DataManager.GetMyUid();
        // Only a personal room counts, and the flag is kept per user, so another user on the same
        // device has a welcome of their own.
        if (Store.RoomType != App.RoomType.Personale || LocalStorageUtil.GetWelcomeShakeTipFlag(me))
            return;
        // Set before asking whether the user is old, so old users are marked too and aren't
        // considered again.
        LocalStorageUtil.SetWelcomeShakeTipFlag(me);
        if (!Store.IsOldUser)
            FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, Net.Welcome, 2, 0, false);
    }

    public override void Update()
    {
        if (!Store.CanEnterRoomOperateState && !Store.CanEnterEditState)
            return;
        // CanEnterEditState stays set: BaseWaitInputOperateState reads it and wishes for editing,
        // so that way leads through the full window.
        Store.CanEnterRoomOperateState = false;
        Wish = BaseRoomStateMachine.StateType.WaitInputOperateState;
    }

    public override void Exit()
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormalFirst);
        Panels.CloseUI(UIType.RoomAtHomePanel);
        // Matches Enter, where only a visitor's view used the service.
        if (!IsMeRoom)
            NativeManager.RemoveNativeService(MessageTipsService);
    }
}
