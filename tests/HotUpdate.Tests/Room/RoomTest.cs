/*
 * Holds what tests of room data share: a world with one room entity, the store filled to match,
 * and a server whose next answer can be set. Open comes first, since Put and the accessors work on
 * the world and space it assigns; Answer may be called at any time, also again to change the
 * reply.
 */
using System.Linq;
using App;
using App.Data.Models;
using Boot.Tests;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json.Linq;
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

/// <summary>The data of one open room, without a scene, and a scripted server.</summary>
public abstract class RoomTest : FeatureTest
{
    protected const string Me = "10000001", Friend = "20000001", Us = "api/proxy/userspace/mile/", Chair = "chair_soft";

    /// <summary>
    /// These four go through the managers on each use, so they follow the latest Open.
    /// </summary>
    protected static RoomNet Net => NetManager.Instance.RoomNet;
    protected static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    protected static RoomInfoNew Room => Store.GetRoomInfo<RoomInfoNew>();
    protected static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    /// <summary>What the server was last asked for, by path.</summary>
    protected JToken Asked { get; private set; }

    protected RoomTest()
    {
        // Rooms lack what they have by default without it.
        MainThread.Adopt();
        TypeNames.Add(typeof(ET_Avatar).Assembly);
        BuiltContent.Open();
        DataManager.SetMe(Me);
    }

    internal static void Open(RoomInfoNew info, string owner = Friend, StateType state = StateType.WaitInputOperateState)
    {
        var world = new ECSRoomWorld(new(), new(), new());
        RoomMgr.Instance.CurRoomWord = new StageWorld { Root = new("[rooms]") };
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId) = (world, world, owner);
        RoomEntityFactory.CreateRoomEntity(owner);
        (info.SpaceId, info.UserIdsList) = (owner, [owner]);
        Store.RoomSceneMsg = new() { userId = owner, SpaceId = owner };
        Store.RoomData = new RoomData(new() { space_info = info, user_list = [],
            owned_space_info = new() { SpaceId = owner, SpaceType = 101 } });
        // Added by hand so that a test can start in any state without going through the ones
        // before it.
        world.AddRoomComponent<CRoomStateMachine>(owner, nameof(CRoomStateMachine)).CurState = state;
    }

    /// <summary>A thing with its record and without a model.</summary>
    protected static FurnitureInfo Put(string id)
    {
        var info = new FurnitureInfo { object_id = id, asset_id = Chair };
        (Room.AllFurnitureInfos ??= []).Add(info);
        World.CreateEntity(RoomEntityFactory.GetEntityUid(Store.SpaceId, id), [nameof(CFurnitureData)]);
        // The entity and the room data share one object, so a change made through either shows in
        // the info returned.
        World.GetCFurnitureData(id, Store.SpaceId).RoomObjInfo = info;
        return info;
    }

    /// <summary>How the server answers next.</summary>
    protected void Answer(string path, int code, object result, string message = "") => Host.On("NAServerReq/request", parameters =>
    {
        Requests.Add(((string)parameters["path"]).TrimStart('/'));
        // Overwritten by each request, whatever its path, so read it before something else is
        // asked.
        Asked = parameters["parameters"];
        // Paths other than the given one succeed with an empty result, so side requests don't
        // disturb the test.
        return Requests.Last() == path ? new { code, msg = message, tips = "", result } : FakeHost.Success(new JObject());
    });
}
