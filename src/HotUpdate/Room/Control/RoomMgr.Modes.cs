using System;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;

// What changes the room's mode from outside, and leaving it.
public partial class RoomMgr
{
    /// <summary>Close to an avatar, or back to where that began.</summary>
    public void OnChangeRoomNearState(bool isNear, Transform target)
    {
        if (!isNear)
        {
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
            Store.CurSelectUserId = "";
            if (UIManager.Instance.GetUIIsOpenning(UIType.RoomEditPanel))
                Messenger.Broadcast(MsgType.CameraSwitchToFarStateInRoomEditPanel);
            else if (Machine is { } left)
                left.CurState = Store.NearPreState;
            return;
        }
        if (Machine is not { } machine)
            return;
        BaseNearCameraState.LookAtTran = target;
        if (machine.CurState == StateType.RoomNearCameraState)
        {
            (machine.GetCurState() as BaseNearCameraState)?.ChangeTarget();
            return;
        }
        Store.NearPreState = machine.CurState == StateType.RoomGuestEditorState ? StateType.RoomGuestEditorState : StateType.WaitInputOperateState;
        machine.CurState = StateType.RoomNearCameraState;
    }

    /// <summary>From the very beginning. A room whose data never came is entered anew.</summary>
    public void ReloadRoom()
    {
        string me = DataManager.GetMyUid();
        DataManager.SetMe(string.IsNullOrEmpty(me) ? DataManager.GetLocalUserInfo()?.userid : me);
        var entered = Store.RoomSceneMsg;
        if (Store.RoomData == null && NAModuleMgr.Instance.CurrentModule<RoomModuleEntry>() is { } entry)
            entry.ReloadRoom(entered);
        else
            ReloadRoom(entered?.SpaceId);
    }

    public void ReloadRoom(string spaceId)
    {
        if (ECSRoomWorld?.GetCRoomData(spaceId) is not { } data)
        {
            YLog.Error("Cnt find room data for uid: " + spaceId);
            return;
        }
        // Until the new data is there nothing is built from the old.
        data.IsRoomDataRequesting = data.IsRequestSelfData = false;
        if (ECSRoomWorld.GetCRoomStateMachine(DataManager.Instance.CurRoomSpaceId) is { } machine)
            machine.CurState = StateType.RoomInitState;
    }

    /// <summary>What the phone app knows of the owner may close the room, or open it again.</summary>
    public void CheckNaMsg(PersonalHomePageNaMsg user)
    {
        var entered = Store.RoomSceneMsg;
        if (ECSRoomWorld?.GetCRoomStateMachine(entered?.SpaceId) is not { } machine)
            return;
        bool showsError = machine.CurState == StateType.RoomErrorState;
        if (!user.IsNormal)
        {
            var error = RoomUtil.LoadFailed();
            (error.AccountState, error.IsBlock, error.IsPrivate) = ((AccountState)user.user_status, user.IsBlock, user.IsPrivate);
            machine.ShowError(error);
            if (showsError)
                Messenger.Broadcast(MsgType.RefreshRoomErrorStatePanel, machine.Args);
        }
        else if (!DataManager.IsMe(entered.userId) && user.IsPrivate != showsError)
        {
            ReloadRoom(DataManager.Instance.CurRoomSpaceId);
        }
    }

    /// <summary>Tells the server; <paramref name="getData"/> when what it answers isn't wanted.</summary>
    public void QuitRoomDetaile(bool getData) =>
        NetManager.Instance.RoomNet.UserPostEnterOrOutRoom("out", Store.SpaceId, Store.Uid, 0, (success, _) =>
        {
            if (success)
                NetManager.Instance.RoomNet.QuitChat(true);
        }, getData: getData);

    /// <summary>Out of the full window.</summary>
    public void BackRoomAtHomeFromCenter()
    {
        NetManager.Instance.RoomNet.BackRoomAtHome();
        if (Machine is { } machine)
            machine.CurState = StateType.RoomAtHomeState;
    }

    void OnShareClickNotification(JToken body)
    {
        if (body is JObject share && (string)share["Platform"] == "moment")
            ShareModule.UpdateCurShareUserId(false);
    }
}
