/*
 * Follows a couple's shared room from the agreement to the parting, with Ann, Bob, Cat and Dan
 * supplied by TestRooms. Belong joins two people, SpaceOf gets the id of their room, and Look
 * reads a room as a given viewer sees it. Each test has its own TestRooms, which also collects
 * what the server tells people. News returns those messages and empties the list, so tests call it
 * once to discard earlier ones before the step they check.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>The room of two who belong together, from their yes until they part.</summary>
public sealed class SharedRoomTests : IDisposable
{
    /// <summary>
    /// These are the kinds of room as the server numbers them, used both to switch and to check
    /// current_space_type.
    /// </summary>
    const int Own = 101, Ours = 105;

    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// It takes both sides: one asks, then the other answers, and each request names the other
    /// person. The answer has to come second, since it agrees to the asking.
    /// </summary>
    void Belong(string one, string other)
    {
        rooms.Post(one, "phone/couple/ask", new { user_id = other });
        rooms.Post(other, "phone/couple/answer", new { user_id = one, agree = 1 });
    }

    string SpaceOf(string user) => (string)rooms.Post(user, "phone/couple", new { })["space"];

    /// <summary>
    /// Without a space the viewer gets the room the owner currently shows; with one, that room is
    /// asked for by its id. A person's own room has their user id as its id.
    /// </summary>
    JObject Look(string viewer, string owner, string space = "") => rooms.Ask(viewer, "get_space_data", new { target_user_id = owner, from_space_id = space });

    /// <summary>
    /// The ids keep the order of the answer, and some tests compare two lists without sorting them.
    /// </summary>
    static string[] Things(JToken room) => [.. room["space_info"]["all_furniture_infos"].Select(t => (string)t["object_id"])];

    [Fact]
    public void Both_live_and_furnish_there_and_each_shows_what_they_like()
    {
        // Before they belong together there is no shared room to switch to.
        Assert.Throws<ServerError>(() => rooms.Ask(Ann, "space_switch", new { switch_to = Ours }));
        Belong(Ann, Bob);
        var space = SpaceOf(Bob);
        var room = Look(Ann, Ann, space);
        Assert.Equal((Ours, space, 1), ((int)room["owned_space_info"]["current_space_type"], (string)room["owned_space_info"]["current_space_id"], (int)room["owned_space_info"]["couple_level"]));
        // The owners are compared in the order given, while people and furniture owners below are
        // sorted first, so their order is left open.
        Assert.Equal([Ann, Bob], room["space_info"]["space_owner_list"].Select(o => (string)o));
        Assert.Equal([Ann, Bob], room["space_info"]["user_avatar_infos"].Select(p => (string)p["userid"]).Order());
        Assert.Equal(2, room["space_info"]["block_infos"].Count());
        Assert.Equal([Ann, Bob], room["space_info"]["all_furniture_infos"].Select(t => (string)t["owner"]).Distinct().Order());

        // Guests see the one that is shown.
        Assert.Equal((Own, 1), ((int)Look(Cat, Ann)["owned_space_info"]["current_space_type"], (int)Look(Cat, Ann)["owned_space_info"]["has_couple_space"]));
        rooms.Ask(Ann, "space_switch", new { switch_to = Ours });
        // Ann's switch changes only what she shows: a guest of Bob still lands in his own room.
        Assert.Equal((space, Bob), ((string)Look(Cat, Ann)["owned_space_info"]["current_space_id"], (string)Look(Cat, Bob)["owned_space_info"]["current_space_id"]));
        Assert.Equal(Ann, (string)Look(Cat, Ann, Ann)["owned_space_info"]["current_space_id"]);

        // One of them decorates at a time, and moves what is the other's, too.
        void Decorate(string user, int on) => rooms.Ask(user, "decorating_set", new { space_id = space, decorating = on });
        Decorate(Ann, 1);
        // While Ann decorates, Bob's attempt must fail with this very code, not just with any
        // error.
        Assert.Equal(20014, Assert.Throws<ServerError>(() => Decorate(Bob, 1)).Code);
        var wanted = (JObject)room["space_info"].DeepClone();
        // This is a reference into the copy, so moving it changes the room that Ann sends back
        // whole.
        var bobs = wanted["all_furniture_infos"].First(t => (string)t["owner"] == Bob);
        bobs["position"]["x"] = 24;
        var saved = rooms.Ask(Ann, "save_decoration", new { space_id = space, space_info = wanted });
        // Ann's save moves Bob's thing but doesn't make it hers.
        Assert.Equal((24, Bob), ((int)saved["space_info"]["all_furniture_infos"].First(t => (string)t["object_id"] == (string)bobs["object_id"])["position"]["x"],
            (string)saved["space_info"]["all_furniture_infos"].First(t => (string)t["object_id"] == (string)bobs["object_id"])["owner"]));
        // Whoever has saved, or gone, is no longer at it.
        Decorate(Bob, 1);
        Assert.Throws<ServerError>(() => Decorate(Ann, 1));
        // Going in and out again is what ends Bob's turn here, without a save or a decorating 0.
        // Ann then gives up her turn the third way, with the 0.
        rooms.Enter(Bob, space);
        rooms.Leave(Bob, space);
        Decorate(Ann, 1);
        Decorate(Ann, 0);
        Decorate(Bob, 1);
    }

    [Fact]
    public void A_seed_grows_in_one_of_the_rooms_only()
    {
        const string flower = "api/proxy/userspace/flower/";
        Belong(Ann, Bob);
        var space = SpaceOf(Ann);
        Look(Ann, Ann, space);
        // The list holds only seeds that are still free, and it is asked for anew on each call.
        // The test needs at least two daisies to begin with.
        string[] Daisies() => [.. rooms.Post(Ann, flower + "own_list", new { type = 0 })["list"].Single(kind => (string)kind["asset_id"] == "daisy")["object_id_list"].Select(id => (string)id)];
        void Plant(string where, string seed) =>
            rooms.Post(Ann, flower + "save", new { space_id = where, flowers = new[] { new { object_id = seed, asset_id = "daisy", block_index = 0, pos_index = 4 } } });
        var seeds = Daisies();
        // Planted in the shared room, the first seed leaves the list and is refused in Ann's own
        // room. The second seed can go there, into the same block and position, because the rooms
        // are separate.
        Plant(space, seeds[0]);
        Assert.Equal(seeds[1..], Daisies());
        Assert.Throws<ServerError>(() => Plant(Ann, seeds[0]));
        Plant(Ann, seeds[1]);
        Assert.Equal(seeds[2..], Daisies());
    }

    [Fact]
    public void A_look_is_used_with_what_stands_where_one_is()
    {
        Belong(Ann, Bob);
        var space = SpaceOf(Ann);
        var room = Look(Ann, Ann, space)["space_info"];
        // The detail request below names only the look, not a room, so Ann has to be in the shared
        // room for its things to count.
        rooms.Enter(Ann, space);
        const string kept = "api/proxy/economy-go/userspace/";
        var look = rooms.Post(Ann, kept + "save", new { user_space = room, thumb_path = "" })["space_id"];
        var free = rooms.Post(Ann, kept + "detail", new { space_id = look })["asset_object_map"];
        // Things already standing in the room must be listed as available for the look, under
        // their asset. Only Ann's are checked, since Bob's aren't hers to place.
        foreach (var thing in room["all_furniture_infos"].Where(thing => (string)thing["owner"] == Ann))
            Assert.Contains((string)thing["object_id"], free[(string)thing["asset_id"]].Select(id => (string)id));
    }

    [Fact]
    public void What_one_puts_into_a_thing_or_on_a_board_the_other_sees_at_once_and_can_change()
    {
        const string contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
        Belong(Ann, Bob);
        var space = SpaceOf(Ann);
        var thing = Things(Look(Ann, Ann, space))[0];
        // Both go in first, as changes are told to those present. News then discards whatever
        // their arrival caused, so that Told holds just one entry after the first Put.
        rooms.Enter(Bob, space);
        rooms.Enter(Ann, space);
        rooms.News();
        void Put(string user, string photo) => rooms.Post(user, contents + "update", new { space_id = space, object_id = thing, content = photo, object_type = 3 });
        Put(Ann, "http://photos/cat.png");
        // Only Bob is told; Ann made the change herself. The scene type arrives as text, hence the
        // ToString.
        Assert.Equal((Bob, Ours.ToString()), (rooms.Told.Single().User, (string)rooms.Told.Single().Change["data"]["scene_type"]));
        // Bob replaces what Ann put in, and she then cleans away his. In the shared room both may
        // change a thing's content, whoever wrote it, but Cat may not.
        Put(Bob, "http://photos/sea.png");
        Assert.Throws<ServerError>(() => Put(Cat, "http://photos/me.png"));
        rooms.Post(Ann, contents + "clean", new { space_id = space, object_id = thing });

        rooms.News();
        // The note names a person and no room, yet Bob hears of it while he is in the shared one.
        rooms.Post(Ann, "api/proxy/userspace/note_v2/add", new { target_userid = Bob, content = "hi", color = "#FFCC00" });
        Assert.Equal([Bob + ":AddSpaceNote"], rooms.News());
        rooms.Post(Ann, "api/proxy/userspace/imagewall/add", new { space_id = space, wall_id = thing, image_path = new[] { "http://photos/cat.png" } });
        Assert.Equal([Bob + ":PropsPhotoWall"], rooms.News());
    }

    [Fact]
    public void When_they_part_each_keeps_their_things_and_finds_them_again_when_they_make_up()
    {
        Belong(Ann, Bob);
        var space = SpaceOf(Ann);
        // With the shared room as the one she shows, the next Look, which names no space, reads
        // that room.
        rooms.Ask(Ann, "space_switch", new { switch_to = Ours });
        var before = Things(Look(Ann, Ann));
        rooms.Enter(Ann, space);
        rooms.Enter(Cat, space);
        // After a restart the room has to come from the store, with the same things in the same
        // order. Ann and Cat went in before it and must still be told when the room ends.
        rooms.Restart();
        Assert.Equal(before, Things(Look(Bob, Bob, space)));
        rooms.News();
        rooms.Post(Bob, "phone/couple/end", new { });
        // Other news may arrive as well, so only the entries ending in 20 are compared.
        Assert.Equal([$"{Ann}:20", $"{Cat}:20"], rooms.News().Where(n => n.EndsWith(":20")));
        // Looking for the ended room is no error: Ann is led to her own, and space_changed_code 1
        // says so. Entering it by its id, however, gives 404.
        var now = Look(Ann, Ann, space);
        Assert.Equal((Ann, 1, 0), ((string)now["owned_space_info"]["current_space_id"], (int)now["owned_space_info"]["space_changed_code"], (int)now["owned_space_info"]["has_couple_space"]));
        Assert.Equal(404, Assert.Throws<ServerError>(() => rooms.Enter(Ann, space)).Code);

        // One of her things gets a place at home.
        var home = (JObject)rooms.Room(Ann)["space_info"].DeepClone();
        // Ids are cast to text because the room lists them as strings. The row picked is a thing
        // of Ann's that stood in the shared room.
        var moved = rooms.Store.Rows($"select cast(object_id as text), asset from owned where user = {Ann}").First(row => before.Contains(row.Text(0)));
        ((JArray)home["all_furniture_infos"]).Add(new JObject { ["object_id"] = moved.Text(0), ["asset_id"] = moved.Text(1), ["position"] = new JObject { ["x"] = 11, ["z"] = 11 }, ["direction"] = 2 });
        Assert.Contains(moved.Text(0), Things(rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = home })));
        Belong(Ann, Bob);
        // Making up brings back the same space id and the old arrangement, less the one thing that
        // now stands in Ann's own room.
        Assert.Equal(before.Where(id => id != moved.Text(0)), Things(Look(Ann, Ann, space)));
        Assert.Equal([Ann, Bob], Look(Ann, Ann, space)["space_info"]["user_avatar_infos"].Select(p => (string)p["userid"]).Order());
    }

    [Fact]
    public void Who_gets_along_with_neither_of_them_stays_outside()
    {
        Belong(Ann, Bob);
        var space = SpaceOf(Ann);
        // In the second round Ann is already private but Bob isn't, and Dan still gets in: one
        // open owner is enough. Only after the loop, with both private, is he refused.
        foreach (var owner in new[] { Ann, Bob })
        {
            Assert.NotEmpty(Things(Look(Dan, Ann, space)));
            rooms.Post(owner, "user/user/info/updateuserinfo", new { is_private = 1 });
        }
        Assert.Equal(30410, Assert.Throws<ServerError>(() => Look(Dan, Ann, space)).Code);
        Assert.NotEmpty(Things(Look(Cat, Ann, space)));
        // With a block it is the other way round: Ann's alone keeps Cat out, even when she asks by
        // way of Bob.
        rooms.Post(Ann, "phone/friends/block", new { user_id = Cat, block = 1 });
        Assert.Equal(30406, Assert.Throws<ServerError>(() => Look(Cat, Bob, space)).Code);
    }
}
