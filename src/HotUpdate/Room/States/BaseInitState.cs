/// <summary>Every load begins here, the first and each further one.</summary>
public abstract class BaseInitState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    public override void Enter(params object[] args)
    {
        DataManager.Instance.PlimmoDataModule.Init();
        Messenger.Broadcast(MsgType.Performance_EnterBusinessModuleChange_Event, LogicMoudleType.personal_space);
        Store.IsNeedAutoUpStage = true;
        // Cleared on each entry, so a further load doesn't start with container data of the one
        // before.
        ContainerDataCacheHelper.ClearCache();
    }

    public override void Update()
    {
        bool isSignedIn = !string.IsNullOrEmpty(DataManager.GetMyUid());
        if (!isSignedIn)
            YLog.Error("A room without a signed-in user");
        // Tested each frame. A missing user outweighs a missing network: with both missing
        // LoadFailed is shown, and IsOffline only when someone is signed in.
        if (!isSignedIn || !NetUtility.IsNetworkReachability())
        {
            _cRoomStateMachine.ShowError(isSignedIn ? RoomUtil.IsOffline() : RoomUtil.LoadFailed());
            return;
        }
        // Only a wish: the broadcast below still goes out before the next mode begins.
        Wish = BaseRoomStateMachine.StateType.RoomWaitDataState;
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateHomePage);
    }
}
