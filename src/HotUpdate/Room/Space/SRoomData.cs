/*
 * Loads the data of the current room and marks its progress in the flags of CRoomData. Each update
 * first starts a load if none is marked as asked for; once data has arrived and the room is one's
 * own, the flower and couple configurations follow. A load draws on a backup, on a message fetched
 * beforehand or on a request, in this order. Failures are either asked again by clearing the flag
 * or shown through the room's state machine.
 */
using System.Globalization;
using System.Linq;
using App;
using KivoroFramework.RoomECS;
using Code = ServiceBusCaller.ErrorCode;

/// <summary>Fetches what the room is made of, and in one's own room how its garden works.</summary>
public class SRoomData(WorldBase world) : RoomSystemBase(world)
{
    /// <summary>
    /// Counted over the life of this system: the first five UserAction failures lead to another
    /// request, the sixth to the error.
    /// </summary>
    const int _requestRetryCount = 5;

    int _failedCountHome;

    static RoomNet Net => NetManager.Instance.RoomNet;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomData)];

    public override bool CanUpdate() => true;

    public override void OnUpdate(ComponentGroup group)
    {
        if (World.GetCRoomData(DataManager.Instance.CurRoomSpaceId) is not { } data)
            return;
        if (data.IsRefresh())
        {
            // Set before loading, so that the next update does not ask again and a reply that
            // clears it for a retry is not overwritten.
            data.IsRoomDataRequesting = true;
            LoadRoomData(data);
        }
        // The configurations are written into the store, and only one's own room needs them.
        if (!data.IsRequestSelfData || Store(data) is not { IsMeRoom: true } store)
            return;
        if (!data.IsFlowerConfigLoaded)
            LoadFlowerConfig(data, store);
        if (!data.IsCoupleSpaceConfigLoaded && store.RoomType == RoomType.CoupleRoom)
            LoadCoupleConfig(data, store);
    }

    RoomDataModule Store(CRoomData data) => World.GetCRoomDataModuleData(data.SpaceId)?.RoomDataModule;

    void LoadFlowerConfig(CRoomData data, RoomDataModule store)
    {
        // Marked before the answer, or each update until then would send another request.
        data.IsFlowerConfigLoaded = true;
        Net.GetFlowerConfig(Life, config => store.FlowerConfig = config);
    }

    void LoadCoupleConfig(CRoomData data, RoomDataModule store)
    {
        data.IsCoupleSpaceConfigLoaded = true;
        Net.GetCoupleSpaceConfig(Life, config => store.CoupleSpaceConfig = config);
    }

    void LoadRoomData(CRoomData data)
    {
        if (Store(data) is not { } store)
            return;
        // With a backup at hand nothing is requested; the backup is dropped once it has been used.
        if (store.HasRoomBackupData())
        {
            store.SetRoomInfoDeepClone(true);
            store.ClearRoomBackupData();
            return;
        }
        long since = TimeUtils.GetUtcTimeStamp();
        var hub = DataManager.Instance;
        var (entered, fetched) = (store.RoomSceneMsg, hub.RoomInfoReceiveMsg);
        // Taken out at once, whether it fits or not, so that a later load can't meet an old
        // message.
        hub.RoomInfoReceiveMsg = null;
        // The fetched message counts only if it belongs to the space that was entered; otherwise
        // the request below is made.
        if (fetched?.owned_space_info is { } owned && owned.SpaceId == entered?.SpaceId)
        {
            TraceTime(since);
            store.SetRoomInfoV_New_(fetched);
            HasArrived(data);
            if (owned.SpaceChangedCode > 0)
            {
                entered.targetSpaceId = null;
                RoomUtil.ShowSpaceChangedCodeTips(owned.SpaceChangedCode);
            }
            return;
        }
        hub.ErrorRoomInfoReceiveMsg = null;
        Net.GetUserRoomMsgV_New(store.Uid, entered?.targetSpaceId, 1, (isCurrent, isReadable, code, message, reply) =>
        {
            // The space has changed meanwhile. The broadcast makes SRoomStateMachine reload the
            // room with the entered space as its target, so this load neither arrives nor fails.
            if (!isCurrent && reply?.owned_space_info?.SpaceChangedCode > 0)
            {
                if (!store.IsMeRoom)
                    NAModuleMgr.Instance.PopModule(null);
                Messenger.Broadcast(MsgType.SwitchRoomTypeDone, entered?.SpaceId);
                return;
            }
            TraceTime(since);
            // Three outcomes: usable data arrives, a UserAction failure clears the flag so that
            // the next update asks again, and anything else is shown as an error.
            if (isCurrent && isReadable)
                HasArrived(data);
            else if (code == Code.UserAction && _failedCountHome < _requestRetryCount)
                (_failedCountHome, data.IsRoomDataRequesting) = (_failedCountHome + 1, false);
            else
                Fail(data, code, message);
        });
    }

    static void HasArrived(CRoomData data)
    {
        // Opens the way for the configurations in OnUpdate and is half of CRoomData.IsComplete.
        data.IsRequestSelfData = true;
        Net.GetPlimmoSeed(data.SpaceId, null);
    }

    static void TraceTime(long since) =>
        RoomTool.AddTrace("UserSpace LoadRoomData Time", (TimeUtils.GetUtcTimeStamp() - since).ToString(CultureInfo.InvariantCulture));

    void Fail(CRoomData data, Code code, string message)
    {
        YLog.Error($"LoadRoomData failed: {code}");
        // Can reach the screen although there is no data, since SRoomStateMachine lets
        // RoomErrorState through without any.
        World.GetCRoomStateMachine(data.SpaceId)?.ShowError(RoomUtil.ErrorOf((int)code, message, RoomUtil.LoadFailed()));
    }

    /// <summary>Of everybody standing in the room, with commas between.</summary>
    public string GetAllFriendIds(string spaceId) =>
        string.Join(',', World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo?.GetUserAvatarInfos()?.Select(a => a.userid) ?? []);
}
