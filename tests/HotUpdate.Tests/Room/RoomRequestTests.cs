/*
 * Checks how the room net turns server replies into callbacks and into the stored room. Each test
 * opens a room, sets the reply for an address with Answer, makes the call and waits until its
 * callback has spoken; Asked then shows what was sent. A good reply replaces the stored room,
 * while refused or unreadable ones must leave it alone. Saving also goes through a cleaned copy of
 * the room, and a refused save may lead to a question and a second request.
 */
using System.Collections.Generic;
using System.Linq;
using App;
using App.Common.Localization;
using App.Data.Models;
using Boot.Tests;
using Newtonsoft.Json.Linq;
using Xunit;
using Code = ServiceBusCaller.ErrorCode;

namespace HotUpdate.Tests;

public class RoomRequestTests : RoomTest
{
    const string Fetch = Us + "get_space_data", Save = Us + "save_decoration";

    /// <summary>
    /// The smallest reply that reads as a room: the owner is its only user, and the given ids
    /// become chairs. The same shape answers both fetching and saving.
    /// </summary>
    static JObject Whole(string owner, params string[] things) => JObject.FromObject(new
    {
        space_info = new { space_id = owner, space_owner_list = new[] { owner },
            all_furniture_infos = things.Select(id => new { object_id = id, asset_id = Chair, direction = 2 }) },
        user_list = new[] { new { userid = owner } },
        owned_space_info = new { current_space_id = owner, current_space_type = 101 },
    });

    [Theory]
    [InlineData(20012), InlineData(30406), InlineData(30410), InlineData(30411)]
    public void A_refusal_comes_with_its_code(int code)
    {
        Expect("get_space_data", "GetUserRoomMsgV_New_2");
        Open(new());
        // The refusal carries no data here, so the callback gets a null room along with the code
        // and the message.
        Answer(Fetch, code, null, "why");
        (bool, bool, Code, string, RoomInfoReceiveMsg)? told = null;
        Net.GetUserRoomMsgV_New(Friend, null, 1, (isHere, isRead, error, message, room) => told = (isHere, isRead, error, message, room));
        Until(() => told != null);
        Assert.Equal((false, true, (Code)code, "why", null), told);
        // The null passed as the room one comes from is sent as an empty string.
        Assert.Equal("", (string)Asked["from_space_id"]);

        bool? ready = null;
        // Now the refusal brings a whole room. It must land in ErrorRoomInfoReceiveMsg only, so
        // that it is not taken for the room to show.
        Answer(Fetch, code, Whole(Friend), "why");
        Net.GetUserRoomMsgV_New_2(Friend, null, 1, ok => ready = ok);
        Until(() => ready != null);
        Assert.False(ready);
        Assert.Null(DataManager.Instance.RoomInfoReceiveMsg);
        Assert.Equal(Friend, DataManager.Instance.ErrorRoomInfoReceiveMsg.space_info.SpaceId);
    }

    [Fact]
    public void What_cant_be_read_is_a_failed_load_and_leaves_the_room_alone()
    {
        Allow("SetRoomInfoV_New", "GetUserRoomMsgV_New_2", "RoomNet: no");
        Open(new() { AllFurnitureInfos = [new() { object_id = "chair" }] });
        // Code 0 claims success each time, so the failure must come from reading the data:
        // nothing, plain text, an array, and an object whose space_info is a number.
        foreach (object reply in new object[] { null, "no room", new[] { 1 }, new { space_info = 7 } })
        {
            Answer(Fetch, 0, reply);
            (bool IsHere, Code Error)? told = null;
            Net.GetUserRoomMsgV_New(Friend, "", 0, (isHere, _, error, _, _) => told = (isHere, error));
            bool? ready = null;
            Net.GetUserRoomMsgV_New_2(Friend, "", 0, ok => ready = ok);
            Until(() => told != null && ready != null);
            Assert.Equal((false, Code.Unknown), told);
            Assert.False(ready);
            // Both ways of fetching have failed by now, and the room opened at the start must
            // still be the stored one.
            Assert.Equal("chair", Room.AllFurnitureInfos.Single().object_id);
        }
    }

    [Fact]
    public void A_room_replaces_the_one_in_the_store()
    {
        Open(new());
        Answer(Fetch, 0, Whole(Friend, "chair"));
        bool isHere = false;
        Net.GetUserRoomMsgV_New(Friend, Friend, 0, (here, _, _, _, _) => isHere = here);
        // Waits for a true isHere, not just for any callback, so a failed load would run into the
        // wait and not pass.
        Until(() => isHere);
        Assert.Equal("chair", Room.AllFurnitureInfos.Single().object_id);
        Assert.True(Store.RoomInfoIsReady);
    }

    [Fact]
    public void Guests_and_broken_links_arent_saved_and_the_shown_room_stays()
    {
        // Two kinds of entries must go: guests with what they brought, here Friend with the stool,
        // and links to ids that are not in the room, here gone. The pier's link to itself is
        // dropped as well.
        var info = new RoomInfoNew
        {
            AllFurnitureInfos =
            [
                new() { object_id = "chair", hold_with = new() { [Me] = new(), [Friend] = new() } }, new() { object_id = "stool" },
            ],
            UserAvatarInfos =
            [
                new() { userid = Friend, OwnFurnitureID = ["stool"] },
                new() { userid = Me, OwnFurnitureID = ["gone"], hold_with = new() { ["gone"] = new() },
                    interacted_by = new() { ["chair"] = new(), ["stool"] = new() } },
            ],
            OffStageAvatarInfos = [new() { userid = "20000002" }],
            AllFurnitureOffRoom = [new() { object_id = "pier", ShowWith = new() { ["pier"] = null, ["gone"] = null } }],
        };
        Open(info, Me);
        // Written out before saving and compared afterwards, this shows that the cleaning works on
        // a copy and not on the room on screen.
        string before = Json.Write(info);
        Answer(Save, 0, Whole(Me, "chair"));
        bool? saved = null;
        Net.PostRoomMsg(ok => saved = ok);
        Until(() => saved != null);
        Assert.True(saved);
        Assert.Equal(before, Json.Write(info));
        var sent = Json.Read<RoomInfoNew>(Asked["space_info"]);
        // Single also proves that the stool was left out, since it belongs to Friend, and only the
        // owner's hold on the chair remains.
        Assert.Equal([Me], sent.AllFurnitureInfos.Single().hold_with.Keys);
        var owner = sent.UserAvatarInfos.Single();
        // The owner's link to the stool goes because the stool itself isn't sent; the link to the
        // chair stays.
        Assert.Equal(["chair"], owner.interacted_by.Keys);
        Assert.Empty(owner.hold_with);
        Assert.Empty(owner.OwnFurnitureID);
        Assert.Empty(sent.OffStageAvatarInfos);
        Assert.Empty(sent.AllFurnitureOffRoom.Single().ShowWith);
        Assert.Equal((Me, 2), (sent.UserId, sent.DataVersion));
        // The stored room is now the one from the server's reply, which has only the chair.
        Assert.Equal("chair", Room.AllFurnitureInfos.Single().object_id);
        Assert.Contains("SceneUiUpdateService/Space_Build", Host.Told);
    }

    [Fact]
    public void A_thing_that_isnt_owned_any_more_is_named_and_the_rest_saved_again()
    {
        Expect("save_decoration");
        Open(new() { AllFurnitureInfos = [new() { object_id = "lost" }] }, Me);
        var rest = Whole(Me, "chair");
        // The name the server gives for the lost thing takes the place of %s in the text below,
        // giving "Old lamp is gone".
        rest["put_failed_item_name_key"] = "Old lamp";
        Answer(Save, 30408, rest);
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        string texts = System.IO.Path.Combine(Folder, "texts.json"), question = null;
        // The question's wording comes from a language file, so it has to be loaded before the
        // save is refused.
        System.IO.File.WriteAllText(texts, """{"kzone_personalspace_myspace_popup_content_prop":"%s is gone"}""");
        Host.On("AppConfig/getLanguageJsonPath", new { path = texts });
        LanguageManager.Instance.GetLanguageJsonPath();
        Frame(3);
        Host.On("WidgetService/dialog_widget", parameters =>
        {
            question = (string)parameters["content"];
            // The reply is changed before the dialog is answered, because the positive answer sets
            // off the second save, which would otherwise be refused again.
            Answer(Save, 0, rest);
            return FakeHost.Success("positive");
        });
        var told = new List<bool>();
        Net.PostRoomMsg(told.Add);
        Until(() => Host.Told.Contains("SceneUiUpdateService/Space_Build"));
        Assert.Equal("Old lamp is gone", question);
        // The caller hears of the refusal once. The second save succeeds without calling back
        // again; its success shows in the stored room and the message to the host.
        Assert.Equal([false], told);
        Assert.Equal(2, Requests.Count(r => r == Save));
        Assert.Equal("chair", Room.AllFurnitureInfos.Single().object_id);
    }

    [Fact]
    public void Coming_in_counts_only_for_the_room_that_is_shown()
    {
        Open(new() { UserAvatarInfos = [new() { userid = Friend }] });
        var avatar = new { userid = Me, avatar_anim_index = 2 };
        Answer(Us + "enter_out", 0, new { on_stage = 1, user_avatar_info = avatar, room_user_info = new { userid = Me } });
        var told = new List<string>();
        // An empty room id fails with UserAction, and its callback comes before that of the valid
        // request.
        Net.UserPostEnterOrOutRoom("enter", "", Friend, 0, (ok, error) => told.Add($"nowhere {ok} {error}"));
        // The server accepts this one too, but its room is not the one shown, so its callback must
        // stay silent.
        Net.UserPostEnterOrOutRoom("enter", "20000002", "20000002", 0, (_, _) => told.Add("another"));
        Net.UserPostEnterOrOutRoom("enter", Friend, Friend, 0, (ok, _) => told.Add($"here {ok}"));
        Until(() => told.Count > 1);
        Assert.Equal(["nowhere False UserAction", "here True"], told);
        Assert.True(Store.RoomIsOnStageByUid(Me));

        // Leaving is answered with on_stage 0 and the avatar in the off-stage field, the
        // counterpart of the reply to entering.
        Answer(Us + "enter_out", 0, new { on_stage = 0, off_stage_avatar_info = new { userid = Me } });
        told.Clear();
        Net.UserPostEnterOrOutRoom("out", Friend, Friend, 0, (_, _) => told.Add("left"));
        Until(() => told.Count > 0);
        Assert.Equal("out", (string)Asked["event_type"]);
    }
}
