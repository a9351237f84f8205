/*
 * Checks that the server turns away people who may not see a room, a post or a place, and input it
 * may not keep. TestRooms supplies the people and their rooms. A test first changes Ann's privacy,
 * block list or post through ordinary requests, then asks again as Dan, Bob or Ann herself.
 * Refusals are compared by the code of the ServerError, so a request that quietly succeeds fails
 * the test as well. What is allowed is mostly tried beside what is refused, to show that the door
 * is not simply shut to everybody.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>What strangers and the blocked don't get to see, on whatever way they ask.</summary>
public sealed class DoorTests : IDisposable
{
    /// <summary>
    /// Both are constants because attribute arguments such as the InlineData paths below must be
    /// known at compile time.
    /// </summary>
    const string Space = "api/proxy/userspace/", Contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
    const int Private = 30410, BlockedByOwner = 30406;

    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// Assert.Throws fails when nothing is thrown or when the exception is of another type, so a
    /// returned code proves a refusal by the server.
    /// </summary>
    int Refusal(string user, string path, object parameters) => Assert.Throws<ServerError>(() => rooms.Post(user, path, parameters)).Code;

    [Theory]
    [InlineData(Space + "mile/get_space_data")]
    [InlineData(Space + "mile/enter_out")]
    [InlineData(Space + "mile/decorating_set")]
    [InlineData(Space + "mile/get_extra_get")]
    [InlineData(Space + "imagewall/carousel")]
    [InlineData(Space + "note_v2/list")]
    [InlineData(Space + "note_v2/add")]
    [InlineData(Space + "content/listv2")]
    [InlineData(Space + "visitor/record")]
    [InlineData(Space + "share/link")]
    [InlineData(Contents + "list")]
    [InlineData(Contents + "update")]
    public void A_private_room_is_private_on_every_way(string path)
    {
        // One object holds the fields for all the paths, so the same request can be sent to each
        // of them and a refusal doesn't come from a field left out here.
        var wanted = new
        {
            space_id = Ann, target_user_id = Ann, target_userid = Ann, from_space_id = "", event_type = "enter", decorating = 1, wall_id = "1", object_id = "77", content = "hello", color = "#FFFFFF",
        };
        rooms.Post(Ann, "user/user/info/updateuserinfo", new { is_private = 1 });
        Assert.Equal(Private, Refusal(Dan, path, wanted));
        // The room is opened again before Bob is blocked, so that his refusal comes from the block
        // and not from the privacy tried before.
        rooms.Post(Ann, "user/user/info/updateuserinfo", new { is_private = 0 });
        rooms.Post(Ann, "phone/friends/block", new { user_id = Bob, block = 1 });
        // Either of the two codes counts as a refusal here, since the paths don't all have to
        // answer a blocked visitor alike.
        Assert.Contains(Refusal(Bob, path, wanted), new[] { BlockedByOwner, 11222 });
    }

    [Fact]
    public void Who_is_no_longer_let_in_still_gets_out()
    {
        // Dan has to be inside before the room becomes private. The test then shows that leaving
        // still works and that coming back doesn't.
        rooms.Enter(Dan);
        rooms.Post(Ann, "user/user/info/updateuserinfo", new { is_private = 1 });
        rooms.Leave(Dan);
        Assert.DoesNotContain(rooms.Room(Ann)["space_info"]["user_avatar_infos"], person => (string)person["userid"] == Dan);
        Assert.Equal(Private, Refusal(Dan, Space + "mile/enter_out", new { event_type = "enter", space_id = Ann }));
    }

    [Fact]
    public void Only_who_may_see_a_post_likes_it_or_hears_of_its_likes()
    {
        // With privacy_status 1 the post is hidden from Dan, who gets 404 as if it didn't exist,
        // while Bob may like it and read the number.
        var id = (long)rooms.Post(Ann, "phone/post/act", new { show_data = new { final_text = "for friends" }, privacy_status = 1 })["id"];
        const string likes = "api/proxy/comments/query/comments_likes_num";
        Assert.Equal(404, Refusal(Dan, "phone/post/like", new { id }));
        Assert.Equal(404, Refusal(Dan, likes, new { kiv_index_id = id }));
        rooms.Post(Bob, "phone/post/like", new { id });
        Assert.Equal(1, (int)rooms.Post(Bob, likes, new { kiv_index_id = id })["likes"]);
        // Bob has already liked the post and seen its count. The block must take that view away
        // again, not just stop new likes.
        rooms.Post(Ann, "phone/friends/block", new { user_id = Bob, block = 1 });
        Assert.Equal(404, Refusal(Bob, likes, new { kiv_index_id = id }));
    }

    [Fact]
    public void Nobody_learns_where_somebody_is_who_doesnt_tell()
    {
        var id = (string)rooms.Post(Ann, "phone/post/act", new
        {
            show_data = new { final_text = "guess where", is_show_location = false, custom_location_osm_id = "kite_hill" }, ext_data = new { location_info = new { lat = 1.5, lon = 103.5 } },
        })["id"];
        // Single demands that the post itself is in the list for whoever asks, so Bob's zeros
        // below come from a post he can see and not from a missing one.
        JToken Seen(string user) => rooms.Post(user, "api/proxy/moments/showoff/recent", new { content_userid = Ann })["show_off_list"].Single(post => (string)post["show_off_id"] == id);
        Assert.Equal((1.5, 103.5), ((double)Seen(Ann)["lat"], (double)Seen(Ann)["lon"]));
        Assert.Equal((0, 0), ((double)Seen(Bob)["lat"], (double)Seen(Bob)["lon"]));
        // The whole post is searched as text, so the name of the place may not slip out through
        // some other field either.
        Assert.DoesNotContain("kite_hill", Seen(Bob).ToString());
    }

    [Theory]
    [InlineData("block_infos", "[{\"position\": 3}]")]
    [InlineData("block_infos", "{}")]
    [InlineData("background_music", "[5]")]
    [InlineData("light", "[{\"object_id\": {}}]")]
    public void A_room_that_nobody_could_read_is_not_kept(string part, string value)
    {
        // A room the server gave out itself is taken and one part replaced, so the 400 can be put
        // down to that part.
        var room = (JObject)rooms.Room(Ann)["space_info"].DeepClone();
        room[part] = JToken.Parse(value);
        Assert.Equal(400, Refusal(Ann, Space + "mile/save_decoration", new { space_id = Ann, space_info = room }));
        // The 3D part writes more about a place than it reads.
        room = (JObject)rooms.Room(Ann)["space_info"].DeepClone();
        // The extra field magnitude must not lead to a refusal: the strictness above is for what
        // can't be read, not for what is merely unknown.
        room["block_infos"][0]["position"]["magnitude"] = 0.5;
        rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = room });
    }

    [Fact]
    public void Membership_is_bought_not_claimed()
    {
        // She claims vip_type 1 while registering, and reading the account back must still give
        // -1.
        rooms.Post("1009", "phone/account/register", new { nickname = "Eve", vip_type = 1, bot = 1 });
        Assert.Equal(-1, (int)rooms.Post("1009", "phone/account", new { })["vip_type"]);
    }
}
