using System;
using System.Collections.Generic;
using System.Globalization;
using App;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;
using static ServiceBusCaller;

/// <summary>Tells the others in a room what changed here, and applies what they tell.</summary>
public abstract partial class RoomSyncBase(RoomDataModule store)
{
    static readonly string Recycle = ((int)RoomDataSyncType.FurnitureRecycle).ToString(CultureInfo.InvariantCulture);

    public RoomDataModule RoomDataModule { get; } = store;

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    protected string SpaceId => RoomDataModule.SpaceId;

    /// <summary>The camera leaves an avatar that goes.</summary>
    public virtual void BroadcastChangeRoomNearCameraState(UserAvatarInfo info) { }

    public void RoomSyncPushProgress(UserSpaceOnTheFlyMsg message, bool isFromPushMsg) =>
        ProcessUpdateMsgMain(message, isFromPushMsg, message?.OptList?.TrueForAll(o => o.OptType == Recycle) != false);

    public void ProcessUpdateMsgMain(UserSpaceOnTheFlyMsg message, bool isFromPushMsg, bool onlyRecycle)
    {
        if (message == null)
            return;
        if (isFromPushMsg)
            ProcessUpdateMsg(message);
        else
            ProcessSyncResultMsg(message, onlyRecycle);
    }

    /// <summary>What others did while the user dragged something.</summary>
    readonly List<UserSpaceOnTheFlyMsg> missed = [];

    /// <summary>Nothing is dragged any more: who came meanwhile comes now.</summary>
    public void CatchUp()
    {
        var waiting = missed.ToArray();
        missed.Clear();
        foreach (var message in waiting)
            ProcessUpdateMsg(message);
    }

    /// <summary>The user's own changes come back and are dropped, as is all that comes while the room is built anew.</summary>
    public void ProcessUpdateMsg(UserSpaceOnTheFlyMsg message)
    {
        if (StateOf(message.SpaceId) == StateType.DragEditState)
            missed.Add(message);
        else if (CurStateIsCanSync(message.SpaceId) && message.OptUserId != DataManager.GetMyUid())
        {
            foreach (var item in message.OptList ?? [])
                ProcessSingleMsg(message, item, true);
            Messenger.Broadcast(MsgType.RoomCheckStageBtnState);
        }
        else if (StateOf(message.SpaceId) is StateType.WaitInputEditState or StateType.HardDecorationState or StateType.SpaceDragState
            && message.OptList?.Find(o => TypeOf(o) is RoomDataSyncType.RoomDeleted or RoomDataSyncType.RoomChange) is { } end)
        {
            // There is no room any more that the decorating could be saved in.
            RoomDataModule.ClearRoomBackupData();
            UIManager.Instance.CloseUI(UIType.RoomEditPanel);
            ProcessSingleMsg(message, end, true);
        }
        else if (AtHomeAndPlimmoSave(message))
        {
            ProcessSingleMsg(message, message.OptList[0], true);
        }
    }

    /// <summary>What the server adds to the user's own changes: they are here already.</summary>
    public void ProcessSyncResultMsg(UserSpaceOnTheFlyMsg message, bool onlyRecycle)
    {
        if (!CurStateIsCanSync(message.SpaceId))
            return;
        foreach (var item in message.OptList ?? [])
            if (item.OptData == null)
            {
            }
            else if (TypeOf(item) == RoomDataSyncType.InterActionResult)
            {
                OnInterActionResultSync(item.OptData);
            }
            else if (TypeOf(item) == RoomDataSyncType.FurnitureRecycle && Read<GetRemoveDynamicFurniture>(item.OptData) is { } removed
                && removed.affect_avatar_infos?.RemoveAll(a => a.userid == DataManager.GetMyUid()) > 0)
            {
                RecycleFurnitureProgress(removed, onlyRecycle, false);
            }
        Messenger.Broadcast(MsgType.RoomCheckStageBtnState);
    }

    static RoomDataSyncType TypeOf(UserSpaceOnTheFlyItemMsg item) =>
        (RoomDataSyncType)int.Parse(item.OptType, CultureInfo.InvariantCulture);

    /// <summary>Null also for what can't be read: the changes that came with it count all the same.</summary>
    static T Read<T>(JToken data) where T : class
    {
        try
        {
            return data is null or { Type: JTokenType.Null } ? null : Json.Read<T>(data);
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, typeof(T).Name);
            return null;
        }
    }

    StateType? StateOf(string spaceId) =>
        !string.IsNullOrEmpty(spaceId) && spaceId == SpaceId ? World?.GetCRoomStateMachine(spaceId)?.CurState : null;

    /// <summary>Not while it loads, is edited or is only a preview.</summary>
    public bool CurStateIsCanSync(string spaceId) => StateOf(spaceId) is StateType.WaitInputOperateState or StateType.RoomGuestEditorState
        or StateType.RoomNearCameraState or StateType.RoomPropInteractState or StateType.RoomKnapsackState or StateType.RoomStatusState
        or StateType.RoomExpressionState or StateType.RoomEditFlowerState or StateType.RoomFlowerDetailState;

    public bool AtHomeAndPlimmoSave(UserSpaceOnTheFlyMsg message) => message?.OptList is { Count: > 0 } list
        && StateOf(message.SpaceId) == StateType.RoomAtHomeState && int.TryParse(list[0].OptType, out int type)
        && type == (int)RoomDataSyncType.PlimmoSave;

    /// <summary>
    /// The server's room takes the place of this one. Nothing happens without data, after the room was left, or while it is decorated:
    /// saving and cancelling bring the server's room, too.
    /// </summary>
    public void SetRoomDataAndReloadRoom(JToken data, bool onlyLoadDynamic)
    {
        if (RoomDataModule != DataManager.Instance.RoomDataModule || RoomDataModule.HasRoomBackupData())
            return;
        if (RoomDataModule.RoomType == RoomType.None || ReadRoom(data) is not { } reply)
            return;
        ReplaceRoom(RoomDataModule, reply, static () => Messenger.Broadcast(MsgType.UpdateRoomGrowthValue));
        Messenger.Broadcast(MsgType.RefreshRoomFriendUI);
    }

    static RoomInfoReceiveMsg ReadRoom(JToken data)
    {
        // A refusal may carry anything.
        if (data is not JObject { Count: > 0 } room || room["space_info"] is not JObject)
            return null;
        try
        {
            return Json.Read<RoomInfoReceiveMsg>(room);
        }
        catch (Newtonsoft.Json.JsonException e)
        {
            YLog.Error(e, "SetRoomDataAndReloadRoom");
            return null;
        }
    }

    public static void ReplaceRoom(RoomDataModule store, RoomInfoReceiveMsg reply, Action afterwards = null)
    {
        reply.AddDefaultDataAndUpgradeMsg();
        reply.owned_space_info ??= store.PersonalRoomData?.OwnedSpaceInfo;
        store.SetRoomInfo(new RoomData(reply));
        afterwards?.Invoke();
        string spaceId = store.SpaceId;
        RoomUtil.ChangeSize(store.RoomInfo.GetSpaceInfos(), spaceId);
        RoomUtil.RefreshAllWalls(spaceId);
        RoomResMgr.Instance.RefreshRoom(spaceId, null);
    }
}

/// <summary>For rooms of people.</summary>
public partial class PersonalRoomSync(RoomDataModule store) : RoomSyncBase(store)
{
    public override void BroadcastChangeRoomNearCameraState(UserAvatarInfo info)
    {
        if (info != null && info.userid == RoomMgr.Instance.ECSRoomWorld?.GetCRoomData(SpaceId)?.SelectAvatarUserId)
            Messenger.Broadcast<bool, Transform>(MsgType.ChangeRoomNearCameraState, false, null);
    }

    public override AsyncService PostRoomChangeDataSync(object body)
    {
        var call = HttpRequest.HttpPostRequest("api/proxy/userspace/mile/change_upload", body, 10);
        if (call != null)
            call.completedResult += OnSyncReturn;
        return call;
    }
}
