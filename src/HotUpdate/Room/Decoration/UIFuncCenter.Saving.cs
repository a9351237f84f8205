/*
 * Ends decorating by saving, cancelling or resetting, and sends the cover picture. The three
 * endings each move the room's state machine to another state, which carries the work on.
 * SnapshotCount joins saving and the cover: OnUISave sets it to 0, and SendRoomSnapshotToServer
 * takes one picture and then refuses until the next save.
 */
using App;

// How decorating ends: the room is kept, or is as it was.
public partial class UIFuncCenter
{
    /// <summary>Covers taken since the last save: each save has one.</summary>
    public static int SnapshotCount;

    static UIFuncCenter() => TestReset.Register(static () => SnapshotCount = 0);

    void OnUISave()
    {
        // The garden's tips keep quiet until the room is back from the server.
        Raise(ref RoomDiskCacheHelper.IsShowSeedHarvestTip, ref RoomDiskCacheHelper.TempIsShowSeedHarvestTip);
        Raise(ref RoomDiskCacheHelper.IsShowNoSeedHarvestTip, ref RoomDiskCacheHelper.TempIsShowNoSeedHarvestTip);
        SnapshotCount = 0;
        // Save stands for two of the outcomes of the account check; the third shows the message
        // about a frozen account instead.
        AccountStateMgr.Instance.OnAccountStateAction(Uid, Save, Save, () => UIManager.Instance.ShowMessageWithKey("mine_ootd_profile_toast_frozen"));
        Messenger.Broadcast(MsgType.RefreshRoomEnergyBubble);

        static void Raise(ref bool isShown, ref bool isPending)
        {
            // A tip that is marked as shown already keeps its pending flag as it was. One that
            // isn't gets both flags, and the pending one marks what was raised here.
            if (!isShown)
                isShown = isPending = true;
        }
    }

    static void Save()
    {
        var store = RoomDataModule;
        store.ClearFriendRoomDynamicData();
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        RoomTool.ChangeRoomState(BaseRoomStateMachine.StateType.WaitInputOperateState);
        RoomUtil.ExistEditStateShowAvatar();
        RoomUIBuryPoint.PageDecorateSave();
        // A room that was opened just for decorating closes with its page. Otherwise the page
        // stays and editing is switched off.
        if (RoomTool.IsPopSceneInEditState())
            NAModuleMgr.Instance.PopModule(null);
        else
            store.CanEnterEditState = false;
    }

    void OnUICancelSave()
    {
        var store = RoomDataModule;
        store.CanEnterEditState = false;
        UIManager.Instance.CloseUI(UIType.RoomEditPanel);
        // The copy has to be taken back before the backup is cleared, and both before the state
        // changes, so that the refresh works on the earlier room.
        if (store.HasRoomBackupData())
        {
            store.SetRoomInfoDeepClone(true);
            store.ClearRoomBackupData();
        }
        RoomTool.ChangeRoomState(BaseRoomStateMachine.StateType.RoomRefreshCancelSaveState);
        RoomResMgr.Instance.CleanAllCacheObjectId();
    }

    void OnBtnReset(bool _)
    {
        Messenger.Broadcast(MsgType.FocusOnFurniture, false);
        Messenger.Broadcast(MsgType.LoadingPanelShowFlag, true);
        RoomTool.ChangeRoomState(BaseRoomStateMachine.StateType.RoomRefreshResetState);
        RoomResMgr.Instance.CleanAllCacheObjectId();
    }

    /// <summary>A new picture of the room, for whoever looks at it from outside.</summary>
    public static void SendRoomSnapshotToServer()
    {
        if (SnapshotCount > 0 || !SnapshotUtility.IsRoomDataReady() || !RoomDataModule.IsMeRoom)
            return;
        // Counted before the picture is taken, as that ends later: a second call meanwhile finds 1
        // and returns. An empty picture path sends nothing, and the count stays at 1 until the
        // next save.
        SnapshotCount++;
        RoomShareHelper.ForgetPicture();
        // The picture may arrive when one is somewhere else.
        string here = Here;
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(InnerSnapshotMgr.SnapshotType.RoomDecoratedDone, ImageRequest.RoomDecorated, picture =>
        {
            if (string.IsNullOrEmpty(picture?.ServerImagePath))
                return;
            Net.SendCover(here, picture.ServerImagePath);
            NativeManager.SendNativeEvent("user_msg_changed", new { user_space_image = picture.RemoteUrl });
        });
    }
}
