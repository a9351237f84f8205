using System.Collections.Generic;
using App;
using framework.common;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

// The user's own changes are here already when they are told to the others.
public abstract partial class RoomSyncBase
{
    /// <summary>Seconds between two posts, unless the reply comes sooner.</summary>
    protected static double _postMsgCD = 5;

    /// <summary>0 once the reply has come.</summary>
    protected double _prePostMsgTime = -100;

    public bool CanPostSyncMsg() => _prePostMsgTime <= 0 || Time.UnscaledNow - _prePostMsgTime > _postMsgCD;

    /// <summary>One request for all of them. Too soon after the last one, it has failed when this returns.</summary>
    public ICallbackWait PostSyncData2ServerMain(List<PostDynamicData> changes)
    {
        if (!CanPostSyncMsg())
            return CallbackWaitPlaceholder.Failed;
        if (changes is not { Count: > 0 })
            return CallbackWaitPlaceholder.Succeed;
        string me = DataManager.GetMyUid();
        object body = RoomDataModule.RoomType switch
        {
            RoomType.Personale or RoomType.CoupleRoom or RoomType.Event =>
                new PostDynamicDataMain { space_id = SpaceId, opt_list = changes, opt_userid = me },
            RoomType.POI => new PostDynamicDataMainPOISpace { poi_space_id = SpaceId, opt_list = changes, opt_userid = me },
            _ => null,
        };
        _prePostMsgTime = Time.UnscaledNow;
        return PostRoomChangeDataSync(body);
    }

    public abstract AsyncService PostRoomChangeDataSync(object body);

    /// <summary>The reply of that post counts no more.</summary>
    public void CancelPostSyncData2ServerMain(ICallbackWait wait)
    {
        if (wait is AsyncService call)
            call.completedResult -= OnSyncReturn;
    }

    /// <summary>What the server refused is undone by its own picture of the room.</summary>
    public void OnSyncReturn(ICallbackWaitResult<JToken, RemoteError> call)
    {
        if (call == null)
            return;
        _prePostMsgTime = 0;
        var reply = call.Result as JObject;
        if (!call.IsValid)
        {
            YLog.Error(call.Error.msg);
            UIManager.Instance.ShowMessageWithKey("backend_toast_public_unknown_error");
            TakeBack(reply?["space_data"]);
        }
        else if (reply?["opt_res"] is JArray changes)
        {
            var done = Json.Read<List<UserSpaceOnTheFlyItemMsg>>(changes);
            RoomSyncPushProgress(new() { SpaceId = (string)reply["space_id"], OptList = done }, false);
        }
    }

    /// <summary>What was decorated and couldn't be saved yet is newer than the server's room: that has to have it first.</summary>
    void TakeBack(JToken room)
    {
        var net = NetManager.Instance.RoomNet;
        void Fetch() => net.FetchRoom(RoomDataModule.Uid, SpaceId, now => SetRoomDataAndReloadRoom(now, false));
        if (RoomDataModule.IsUnsaved)
            net.PostRoomMsg(isSaved =>
            {
                if (isSaved)
                    Fetch();
            });
        else if (room != null)
            SetRoomDataAndReloadRoom(room, false);
        else
            Fetch();
    }
}
