/*
 * Checks how changes travel between the people in a room: those of others arrive as packed
 * messages, the user's own go out as posts. Push builds such a message and runs the receiver to
 * its end, so its effect can be asserted on the next line. Posts need frames or time to pass,
 * hence Frame, Until and Time.Skip. Both directions work on the store and the world that Open sets
 * up, where Put adds things. The state of the room's state machine decides whether an incoming
 * change is applied, dropped or kept for later.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using App;
using App.Data.Models;
using Boot.Tests;
using Newtonsoft.Json.Linq;
using Xunit;
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

public class RoomSyncTests : RoomTest
{
    /// <summary>
    /// Found anew through the current space id, so it belongs to the world of the latest Open.
    /// </summary>
    static RoomSyncBase Sync => World.GetCRoomSync(Store.SpaceId).RoomSyncModuel;

    static void Push(string by, params (int Type, object Data)[] changes) => PushTo(Store.SpaceId, by, changes);

    /// <summary>
    /// Packs as the server does: the change list is compressed JSON, inside a JSON text, inside the
    /// message. Types are sent as strings.
    /// </summary>
    static void PushTo(string space, string by, params (int Type, object Data)[] changes)
    {
        string packed = CompressUtility.GZipCompressStr(Json.Write(new
        {
            space_id = space, opt_userid = by, opt_list = changes.Select(c => new { opt_type = c.Type.ToString(), opt_data = c.Data }),
        }));
        var message = JObject.FromObject(new
        {
            objectName = "QV:ServerToUnityStatusIMMessage", targetId = "room", senderUserId = by,
            content = new { content = Json.Write(new { msgName = "UserSpaceOnTheFly", spaceId = space, gzip_data = packed }) },
        });
        var receiving = Net.OnRoomIMReceive("AllType", message, null);
        // The receiver is an iterator and does nothing until it is stepped. Stepping it to the end
        // applies the changes within this call.
        while (receiving.MoveNext()) { }
    }

    /// <summary>
    /// A furniture change of type 2 that differs only in x, so the position tells which change was
    /// applied last.
    /// </summary>
    static (int, object) Moved(string id, int x) =>
        (2, new { furn_type = "normal", furn_data = new { object_id = id, asset_id = Chair, direction = 2, position = new { x, y = 0, z = 0 } } });

    [Fact]
    public void Changes_of_others_come_in_order_and_at_once()
    {
        Open(new());
        var chair = Put("chair");
        var changes = Enumerable.Range(1, 20).Select(x => Moved("chair", x)).ToArray();
        Push(Friend, changes);
        // With x running from 1 to 20, only the last change applied last leaves 20.
        Assert.Equal(20, chair.Position.x);

        // The quickest of 20 runs counts, so warming up or a pause of the machine can't fail the
        // test.
        var quickest = TimeSpan.MaxValue;
        for (int i = 0; i < 20; i++)
        {
            var watch = Stopwatch.StartNew();
            Push(Friend, changes);
            quickest = watch.Elapsed < quickest ? watch.Elapsed : quickest;
        }
        // One push of 20 has a quarter of a frame.
        Assert.InRange(quickest.TotalMilliseconds, 0, 8);
    }

    [Fact]
    public void A_change_that_cannot_be_read_does_not_take_the_others_along()
    {
        Open(new());
        var chair = Put("chair");
        Expect(nameof(UserAvatarInfo));
        // The broken avatar change comes first, so the chair moves only if the reader goes on
        // after the failure.
        Push(Friend, (4, new { userid = Friend, position = "nowhere" }), Moved("chair", 5));
        Assert.Equal(5, chair.Position.x);
    }

    [Theory]
    [InlineData(Me, StateType.WaitInputOperateState, false)]
    [InlineData(Friend, StateType.WaitInputEditState, false)]
    [InlineData(Friend, StateType.RoomAtHomeState, false)]
    [InlineData(Friend, StateType.RoomKnapsackState, true)]
    public void Own_changes_and_those_that_come_while_editing_are_dropped(string by, StateType state, bool isApplied)
    {
        Open(new(), state: state);
        var chair = Put("chair");
        Push(by, Moved("chair", 5));
        // A change for another space comes last. Were it applied, x would be 6 in each of the
        // cases.
        PushTo("another", Friend, Moved("chair", 6));
        Assert.Equal(isApplied ? 5 : 0, chair.Position.x);
    }

    [Fact]
    public void Who_comes_while_something_is_dragged_comes_afterwards()
    {
        Open(new() { UserAvatarInfos = [] }, state: StateType.DragEditState);
        const string guest = "20000003";
        Push(guest, (12, new { on_stage = 1, user_avatar_info = new { userid = guest }, room_user_info = new { userid = guest } }));
        Assert.False(Store.RoomIsOnStageByUid(guest));
        // Leaving the drag state alone brings nobody in; CatchUp then applies what was held back.
        World.GetCRoomStateMachine(Store.SpaceId).CurState = StateType.WaitInputOperateState;
        Sync.CatchUp();
        Assert.True(Store.RoomIsOnStageByUid(guest));
    }

    [Fact]
    public void What_cannot_go_back_into_the_bag_is_there_again_after_trouble()
    {
        Open(new() { UserAvatarInfos = [new() { userid = Me, OwnFurnitureID = ["seat"] }], SpaceInfos = [new()] });
        Put("seat");
        // Only the avatar's data and view are needed, keyed by the room's owner, in whose space
        // the user is a guest.
        World.CreateEntity(RoomEntityFactory.GetEntityUid(Friend, Me), [nameof(CRoomAvatarData), nameof(CRoomAvatarView)]);
        World.GetCRoomAvatarData(Me, Friend).SetData(Room.FindUserAvatarInfo(Me));
        new RoomKnapsackState(World.GetCRoomStateMachine(Friend)).Enter();
        InTrouble(Us + "get_space_data");
        // Without a grid nobody finds a place to stand.
        Messenger.Broadcast(MsgType.ClearKnapsakProp);
        Frame(300);
        Assert.Empty(Room.AllFurnitureInfos);
        // Nothing is broadcast again after the server recovers, so the room has to be asked for
        // anew by the code itself.
        OnServer(Us + "get_space_data", new { space_info = new { all_furniture_infos = new[] { new { object_id = "seat", asset_id = Chair, direction = 2 } } } });
        Until(() => Room.AllFurnitureInfos.Count == 1, 300);
    }

    [Fact]
    public void Who_sits_down_is_known_on_both_sides()
    {
        // The two sides mirror each other: what a person has in interacted_by lists them in its
        // hold_with, and the other way round. Friend starts in the bed and with the cup.
        Open(new() { UserAvatarInfos = [new() { userid = Friend, interacted_by = new() { ["bed"] = new() },
            hold_with = new() { ["cup"] = new() } }] });
        var (bed, chair, cup, lamp) = (Put("bed"), Put("chair"), Put("cup"), Put("lamp"));
        bed.hold_with = new() { [Friend] = new(), [Me] = new() };
        cup.interacted_by = new() { [Friend] = new() };

        var seat = new { interact_furniture_pos_index = 1 };
        // Type 1 replaces the seat: Friend leaves the bed, where Me stays, and is entered at the
        // chair.
        Push(Friend, (8, new { userid = Friend, interact_type = 1, interacted_by = new { chair = seat } }));
        Assert.Equal([Me], bed.hold_with.Keys);
        Assert.Equal([Friend], chair.hold_with.Keys);
        // Type 2 adds to what is held, so the cup is kept beside the lamp.
        Push(Friend, (8, new { userid = Friend, interact_type = 2, hold_with = new { lamp = new { } } }));
        Assert.Equal([Friend], lamp.interacted_by.Keys);
        Assert.Equal([Friend], cup.interacted_by.Keys);
        var avatar = Room.FindUserAvatarInfo(Friend);
        Assert.Equal(["chair"], avatar.interacted_by.Keys);
        // Sorted, because the order of the keys doesn't matter.
        Assert.Equal(["cup", "lamp"], avatar.hold_with.Keys.Order());
    }

    [Fact]
    public void Visitors_come_and_go_with_their_things()
    {
        Open(new() { UserAvatarInfos = [new() { userid = Friend }] });
        var heard = new List<string>();
        Messenger.AddListener<string>(MsgType.RoomVisterAdd, id => heard.Add("+" + id));
        Messenger.AddListener<string>(MsgType.RoomVisterLeave, id => heard.Add("-" + id));
        const string guest = "20000003";
        // Type 12 is somebody coming in and 13 somebody leaving. With on_stage 0 they only look on
        // and are found through GetRoomOffStageInfo instead.
        Push(guest, (12, new { on_stage = 1, user_avatar_info = new { userid = guest }, room_user_info = new { userid = guest } }));
        Assert.True(Store.RoomIsOnStageByUid(guest));
        Put("stool");
        // The things named here must vanish from both the world and the room data.
        Push(guest, (13, new { on_stage = 1, out_userid = guest, remove_furn_list = new[] { "stool" } }));
        Assert.False(Store.RoomIsOnStageByUid(guest));
        Assert.Null(World.GetCFurnitureData("stool", Friend));
        Assert.Empty(Room.AllFurnitureInfos);
        Push(guest, (12, new { on_stage = 0, off_stage_avatar_info = new { userid = guest }, room_user_info = new { userid = guest } }));
        Assert.NotNull(Store.GetRoomOffStageInfo(guest));
        Assert.Equal(["+" + guest, "-" + guest, "+" + guest], heard);
        // Who looked on gets a place, and is gone as soon as that is free again.
        Push(guest, (12, new { on_stage = 1, user_avatar_info = new { userid = guest }, room_user_info = new { userid = guest } }));
        Push(guest, (13, new { on_stage = 1, out_userid = guest }));
        Assert.False(Store.UserIsInRoomByUserId(guest));
    }

    [Fact]
    public void A_second_post_waits_for_the_reply_or_five_seconds()
    {
        Open(new());
        Frame(2);
        // Forgets what opening the room asked for, so that only posts are counted below.
        Requests.Clear();
        // A null reply leaves the first post open; the lambda is swapped later without registering
        // the handler again.
        Func<object> reply = () => null;
        Host.On("NAServerReq/request", p =>
        {
            Requests.Add((string)p["path"]);
            return reply();
        });
        List<PostDynamicData> changes = [new() { opt_type = 2 }];
        // An empty list is accepted but sends nothing and doesn't block the next post.
        Assert.True(Sync.PostSyncData2ServerMain([]).IsValid);
        Assert.True(Sync.PostSyncData2ServerMain(changes).IsValid);
        Assert.False(Sync.PostSyncData2ServerMain(changes).IsValid);
        Frame(2);
        Assert.Single(Requests);

        // Just past the five seconds, the unanswered post no longer stands in the way.
        Time.Skip(5.1);
        reply = () => Boot.Tests.FakeHost.Success(new { });
        Assert.True(Sync.PostSyncData2ServerMain(changes).IsValid);
        Until(Sync.CanPostSyncMsg);
        Assert.True(Sync.PostSyncData2ServerMain(changes).IsValid);
        Frame(2);
        // The first post, the one after the wait and the one after the reply. Neither the empty
        // nor the refused one reached the server.
        Assert.Equal(3, Requests.Count);
    }

    [Fact]
    public void When_saving_fails_people_come_back_into_the_room_as_it_was_furnished_and_one_tap_saves_it()
    {
        Expect("server is down");
        Screen.Resize(540, 1170);
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        Open(new() { UserAvatarInfos = [new() { userid = Me }] }, Me);
        Put("chair");
        Answer(Us + "save_decoration", 500, null, "server is down");
        // Runs while the question is open, so it sees the room as the user would: the avatar is
        // back and the chair still there. The answer is changed to success before the tap is
        // returned, so that the second save goes through.
        Host.On("WidgetService/dialog_widget", question =>
        {
            Assert.Equal("room_unsaved_again", (string)question["positive"]);
            Assert.NotNull(World.GetCRoomAvatarData(Me, Me));
            Assert.Equal("chair", Assert.Single(Room.AllFurnitureInfos).object_id);
            Answer(Us + "save_decoration", 0, new JObject());
            return FakeHost.Success("positive");
        });
        List<bool> saved = [];
        Net.PostRoomMsg(saved.Add);
        Until(() => saved.Count == 2);
        // The callback is called for each attempt, first with the failure and then with the
        // success.
        Assert.Equal([false, true], saved);
        Assert.Equal("chair", Json.Read<RoomInfoNew>(Asked["space_info"]).AllFurnitureInfos[0].object_id);
    }

    [Fact]
    public void A_refused_change_brings_the_servers_room_back()
    {
        Expect("seat taken");
        Open(new());
        Put("mine");
        // The refusal carries the server's own state of the room, which must replace the local
        // one, "mine" included.
        Answer(Us + "change_upload", 30500, new
        {
            space_data = new { space_info = new { space_id = Friend, space_owner_list = new[] { Friend },
                all_furniture_infos = new[] { new { object_id = "theirs", asset_id = Chair, direction = 2 } } } },
        }, "seat taken");
        var post = Sync.PostDynamicData2Server_UserAvatarInfo(true);
        Assert.Equal(4, post.opt_type);
        Until(() => Room.AllFurnitureInfos[0].object_id == "theirs");
        Assert.Equal(Friend, Store.SpaceId);
        Assert.Equal(Me, (string)Asked["opt_userid"]);
    }

    [Fact]
    public void Messages_that_arent_the_rooms_pass_by()
    {
        Open(new());
        // Text that isn't a room message, content that isn't JSON, and none at all, each through
        // both receivers.
        foreach (object content in new object[] { "a private text", new { content = "no json" }, null })
            foreach (var receive in new NativeIMReceive[] { Net.OnRoomIMReceive, Net.OnRoomOfflineIMReceive })
            {
                var receiving = receive("AllType", JObject.FromObject(new
                {
                    objectName = "RC:TxtMsg", targetId = "x", senderUserId = Friend, messageId = "no number", content,
                }), null);
                // False at the first step means that the receiver ended without waiting and
                // without an exception.
                Assert.False(receiving.MoveNext());
            }
    }

    /// <summary>
    /// Gives the two receiving methods a common type, so that they can stand in one array.
    /// </summary>
    delegate System.Collections.IEnumerator NativeIMReceive(string action, JToken param, ServiceBusCaller.Result result);
}
