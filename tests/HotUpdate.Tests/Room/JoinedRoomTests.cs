/*
 * Plays the client against a server: a test opens a room, fetches the server's version of it,
 * sends changes through RoomNet and compares what the RoomDataModule then holds. Requests are
 * answered later through callbacks, so tests wait with Until on a flag or on the data itself
 * before they assert. Other users have no client here; As sends their requests straight to the
 * server, and this client has to learn of the outcome by itself.
 */
using System.Linq;
using App.Data.Models;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>A room with the server that keeps it.</summary>
public class JoinedRoomTests : JoinedTest
{
    const string Friend = "20000001", EnterOrLeave = "api/proxy/userspace/mile/enter_out";

    static RoomNet Net => NetManager.Instance.RoomNet;
    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    /// <summary>
    /// Read from the store at every use, so it follows when a fetch or another Open puts a
    /// different room there.
    /// </summary>
    static RoomInfoNew Room => Store.GetRoomInfo<RoomInfoNew>();

    /// <summary>
    /// Text rather than the objects, because the room is changed in place: a string taken earlier
    /// keeps the earlier state and compares by value.
    /// </summary>
    static string Content => Json.Write(new { Room.AllFurnitureInfos, Room.SpaceInfos, Room.BackGround, Room.Light });

    static void Fetch()
    {
        // Null means that no answer has come yet. A refusal sets false, which ends the wait and
        // fails at the assert.
        bool? isHere = null;
        Net.GetUserRoomMsgV_New(Me, null, 1, (here, _, _, _, _) => isHere = here);
        Until(() => isHere != null);
        Assert.True(isHere);
    }

    [Fact]
    public void A_room_is_as_it_was_saved()
    {
        // Ended with the program rather than left.
        Allow("object destroy before entity set destroy");
        RoomTest.Open(new(), Me);
        Fetch();
        Assert.NotEmpty(Room.AllFurnitureInfos);
        string first = Content;
        Room.AllFurnitureInfos.RemoveAt(Room.AllFurnitureInfos.Count - 1);
        Room.SpaceInfos[0].Floor.colorParam = new() { r = 10, g = 20, b = 30, a = 255 };
        // One removal from a list and one nested colour, so the saved text differs in both
        // furniture and spaces.
        string changed = Content;
        Assert.NotEqual(first, changed);
        bool? saved = null;
        Net.PostRoomMsg(ok => saved = ok);
        Until(() => saved != null);
        Assert.True(saved);
        // Checked before the fetch as well: the answer to the save must not alter the local room.
        // The fetch after it shows what the server kept.
        Assert.Equal(changed, Content);
        Fetch();
        Assert.Equal(changed, Content);

        // The room is opened with a new info after the restart, so the changed content can come
        // back through the fetch alone.
        Restart();
        RoomTest.Open(new(), Me);
        Fetch();
        Assert.Equal(changed, Content);
    }

    [Fact]
    public void An_answer_that_comes_after_the_next_room_was_opened_leaves_that_alone()
    {
        RoomTest.Open(new(), Me);
        Fetch();
        bool? saved = null;
        // Both requests go out for the own room, and no frame is run before the friend's room is
        // opened. Their answers therefore arrive while the other room is in the store.
        Net.PostRoomMsg(ok => saved = ok);
        Net.GetUserRoomMsgV_New(Me, null, 1, null);
        RoomTest.Open(new() { AllFurnitureInfos = [new() { object_id = "theirs", asset_id = "chair_soft" }] }, Friend);
        Until(() => saved != null);
        // The fetch was sent without a callback, so nothing tells when its answer is in; the extra
        // frames give it time to do harm.
        Frame(10);
        Assert.Equal((Friend, "theirs"), (Store.SpaceId, Assert.Single(Room.AllFurnitureInfos).object_id));
    }

    [Fact]
    public void A_refused_change_leaves_alone_what_is_being_decorated()
    {
        RoomTest.Open(new(), Me);
        Fetch();
        Enter();
        Expect("room_conflict_gone");
        // No furniture has this id, so the server turns the change down.
        SitDown("nothing");
        Store.DeepClone();
        // Emptied after DeepClone, as if everything had been taken away while decorating. If the
        // refusal brought back the server's furniture, the list would fill again.
        Room.AllFurnitureInfos.Clear();
        // Waits until changes can be posted again, as the list would be empty anyway before the
        // refusal was dealt with.
        Until(() => World.GetCRoomSync(Me).RoomSyncModuel.CanPostSyncMsg());
        Assert.Empty(Room.AllFurnitureInfos);
    }

    [Fact]
    public void A_friend_comes_in_and_goes()
    {
        RoomTest.Open(new(), Me);
        Fetch();
        Net.Init();
        bool? isIn = null;
        Net.UserPostEnterOrOutRoom("enter", Me, Me, 0, (ok, _) => isIn = ok);
        Until(() => isIn != null);
        Assert.True(isIn);
        As(Friend, EnterOrLeave, new { event_type = "enter", space_id = Me });
        Until(() => Store.RoomIsOnStageByUid(Friend));
        Assert.NotNull(Store.GetRoomUserInfoByUid(Friend)?.nickname);
        As(Friend, EnterOrLeave, new { event_type = "out", space_id = Me });
        Until(() => !Store.UserIsInRoom(Friend));
        Assert.Equal([Me], Room.UserAvatarInfos.Select(a => a.userid));
    }

    [Fact]
    public void A_creature_that_waits_can_be_invited_and_stays()
    {
        RoomTest.Open(new(), Me);
        Fetch();
        As(Me, "phone/post/act", new { show_data = new { final_text = "hello" }, ext_data = new { location_info = new { lon = 103.83, lat = 1.285 } } });
        // Counted in seconds, as the day in the test of being seen out shows. The creature is in
        // the unlock list after this wait.
        Pass(150);
        var found = As(Me, "api/proxy/assets/plimmo/unlock_list")["list"][0];
        string id = (string)found["object_id"], kind = (string)found["asset_id"];
        As(Me, "api/proxy/assets/plimmo/unlock", new { object_id = id });
        Assert.Equal(id, Own(kind).FindCanUseCollectPlimmo());
        Room.PlimmoInfos.Add(new() { asset_id = kind, object_id = id, OwnerId = Me });
        bool? saved = null;
        Net.PostRoomPlimmoSaveMsg(Room.PlimmoInfos, ok => saved = ok);
        Until(() => saved != null);
        Assert.True(saved);
        // Own asks the server anew, so this sees the saved state: the creature offered before is
        // now taken by the room and no longer free to use.
        Assert.Null(Own(kind).FindCanUseCollectPlimmo());
        Fetch();
        Assert.Equal(kind, Store.GetPlimmoInfo(id)?.asset_id);

        // Posts for the collection, waits for the answer and picks the entry of the kind. Find
        // gives null if the kind is missing, and the caller's member access would then fail the
        // test.
        static Collect Own(string kind)
        {
            GetCollectListURLMsg all = null;
            PlimmoNet.Instance.GetCollectList.Post(new(), new() { plimmo_type = 1 }, answer => all = answer.Value);
            Until(() => all != null);
            return all.List.Find(c => c.asset_id == kind);
        }
    }

    [Fact]
    public void Who_is_seen_out_goes_and_stays_away_for_a_day()
    {
        RoomTest.Open(new(), Me);
        Fetch();
        Net.Init();
        Enter();
        As(Friend, EnterOrLeave, new { event_type = "enter", space_id = Me });
        Until(() => Store.RoomIsOnStageByUid(Friend));
        bool isOut = false;
        Net.SpaceKickOut(Me, Friend, 1).OnResult = _ => isOut = true;
        // Two separate waits: the request's own answer comes first, while the guest's removal from
        // the local room may follow later.
        Until(() => isOut);
        Until(() => !Store.UserIsInRoom(Friend));
        // As throws the server's refusal directly, so no wait is needed.
        Assert.Throws<Host.Server.ServerError>(() => As(Friend, EnterOrLeave, new { event_type = "enter", space_id = Me }));
        // 24 * 3600 + 1 = 86401 seconds, one more than a day, so the ban has run out whichever way
        // its last second is counted.
        Pass(24 * 3600 + 1);
        As(Friend, EnterOrLeave, new { event_type = "enter", space_id = Me });
        Until(() => Store.RoomIsOnStageByUid(Friend));
    }

    [Fact]
    public void What_is_said_in_a_room_is_heard_there_and_nowhere_else()
    {
        RoomTest.Open(new(), Me);
        Fetch();
        Net.Init();
        var heard = new System.Collections.Generic.List<string>();
        Messenger<IMChatData, string>.AddListener(MsgType.RoomChatMsgRev, (line, space) => heard.Add($"{line.senderUserId}@{space}: {line.content}"));
        As(Friend, EnterOrLeave, new { event_type = "enter", space_id = Me });
        // Said before this client joins the chat. The listener is already in place, so if the line
        // were delivered late it would stand first in the list and break the comparison at the
        // end.
        As(Friend, "phone/room/say", new { space_id = Me, content = "anybody?" });
        As(Me, EnterOrLeave, new { event_type = "enter", space_id = Me });
        Net.ChatInit();
        Until(() => Net.isRoomChatInit);
        As(Friend, "phone/room/say", new { space_id = Me, content = "hello!" });
        As(Me, "phone/room/say", new { space_id = Me, content = "come in" });
        Until(() => heard.Count >= 2);
        Assert.Equal([$"{Friend}@{Me}: hello!", $"{Me}@{Me}: come in"], heard);
    }

    /// <summary>
    /// Lets the own user enter the own room through the client and returns once the server has
    /// agreed. Needs the room to be open.
    /// </summary>
    static void Enter()
    {
        bool? isIn = null;
        Net.UserPostEnterOrOutRoom("enter", Me, Me, 0, (ok, _) => isIn = ok);
        Until(() => isIn != null);
        Assert.True(isIn);
    }

    /// <summary>
    /// The keys of interacted_by are object ids of furniture, so the first is the seat. Null if the
    /// user is not in the room or sits nowhere.
    /// </summary>
    static string SeatOf(string user) => Room.FindUserAvatarInfo(user)?.interacted_by?.Keys.FirstOrDefault();

    [Fact]
    public void Whoever_came_into_a_full_room_gets_a_seat_that_is_free_later()
    {
        bool isKnown = false;
        Messenger.AddListener(MsgType.RequestMyInfoFinish, () => isKnown = true);
        new GetMyInfoTask().OnStart();
        Until(() => isKnown);
        // Ids 20000002 to 20000021. With the friend that makes 21 users in the room before the own
        // user comes, who then finds no place on stage.
        string[] crowd = [.. Enumerable.Range(20000002, 20).Select(i => i.ToString())];
        As(Friend, EnterOrLeave, new { event_type = "enter", space_id = Friend });
        foreach (string guest in crowd)
            As(guest, EnterOrLeave, new { event_type = "enter", space_id = Friend });
        RoomTest.Open(new(), Friend);
        bool? isHere = null;
        Net.GetUserRoomMsgV_New(Friend, null, 1, (here, _, _, _, _) => isHere = here);
        Until(() => isHere != null);
        Net.Init();
        // The flag is used the other way round here: the fetch left it set, and the answer to the
        // entry clears it, whatever that answer says.
        Net.UserPostEnterOrOutRoom("enter", Friend, Friend, 0, (_, _) => isHere = null);
        Until(() => isHere == null);
        Assert.NotNull(Store.GetRoomOffStageInfo(Me));
        foreach (string guest in crowd)
            As(guest, EnterOrLeave, new { event_type = "out", space_id = Friend });
        Until(() => !Store.UserIsInRoom(crowd[0]));
        // A seat that nobody uses according to the local data, which is why the guests have to be
        // gone first. First throws if there is none.
        var seat = Room.AllFurnitureInfos.First(f => RoomAnimHelper.GetAssetConf(f.asset_id)?.AnimType == (int)AnimType.SitItem && !Store.FurnitureIsInteracting(f.object_id));
        Assert.True(RoomTool.OpenInteractPropPage(seat.asset_id, seat.object_id, 0, ""));
        Until(() => Store.RoomIsOnStageByUid(Me));
        Assert.Equal(seat.object_id, SeatOf(Me));
    }

    [Fact]
    public void Who_could_not_be_seated_stands_again_and_a_chat_is_joined_once_the_server_is_back()
    {
        RoomTest.Open(new(), Me);
        Fetch();
        Enter();
        string bag = Room.AllFurnitureInfos.First(f => f.asset_id == "beanbag_peach").object_id;
        // Makes the server answer the path with status 500 until the faults are set to an empty
        // object.
        void Fail(string path) => Phone.Server.Faults.Set(Newtonsoft.Json.Linq.JObject.FromObject(new { path, status = 500 }));
        Fail("api/proxy/userspace/mile/change_upload");
        Expect("fault on demand");
        SitDown(bag);
        // What the screen shows ahead.
        Room.FindUserAvatarInfo(Me).interacted_by = new() { [bag] = new() };
        // True from the start had the seat not been put in by hand; so it becomes true when the
        // failed change is taken back.
        Until(() => SeatOf(Me) != bag);

        Fail("api/proxy/group/scene_group/login");
        Net.ChatInit();
        Frame(300);
        Assert.False(Net.isRoomChatInit);
        Phone.Server.Faults.Set([]);
        // ChatInit is not called again: the client has to keep trying by itself, and these frames
        // leave time for its next attempt.
        Frame(600);
        Assert.True(Net.isRoomChatInit);
    }

    /// <summary>
    /// Hands over a list with one change and does not wait for the answer; callers wait for the
    /// effect they need.
    /// </summary>
    static void SitDown(string seat) => RoomHands.Tell([Net.PostDynamicData2Server_AddInteractSeat(Me, seat, 0, 0)]);

    [Fact]
    public void Whoever_sits_somewhere_sits_there_after_a_restart_and_a_seat_has_one_owner()
    {
        Allow("object destroy before entity set destroy");
        RoomTest.Open(new(), Me);
        Fetch();
        Enter();
        string bag = Room.AllFurnitureInfos.First(f => f.asset_id == "beanbag_peach").object_id;
        string bed = Room.AllFurnitureInfos.First(f => f.asset_id == "bed_cloud").object_id;
        // The second waits until the server has answered the first.
        SitDown(bed);
        SitDown(bag);
        // Time for both changes to be answered before the restart; the later one, the beanbag,
        // must be what the server remembers.
        Frame(60);

        Restart();
        RoomTest.Open(new(), Me);
        Fetch();
        Assert.Equal(bag, SeatOf(Me));

        Enter();
        As(Friend, EnterOrLeave, new { event_type = "enter", space_id = Me });
        // The friend's sitting down written out as the request body, with the bed's id as the key
        // of interacted_by.
        var wish = new { opt_type = 8, opt_data = new { userid = Friend, interact_type = 1, interacted_by = new System.Collections.Generic.Dictionary<string, object>
            { [bed] = new { interact_furniture_pos_index = 0, interact_furniture_anim_index = 0 } } } };
        As(Friend, "api/proxy/userspace/mile/change_upload", new { space_id = Me, opt_userid = Friend, opt_list = new[] { wish } });
        Expect("room_conflict_seat");
        SitDown(bed);
        // Shows the own user on the bed that the friend already has. The refusal must put the
        // beanbag back, the last seat the server accepted.
        Room.FindUserAvatarInfo(Me).interacted_by = new() { [bed] = new() };
        Until(() => SeatOf(Me) == bag);
        Assert.Equal(bed, SeatOf(Friend));
    }
}
