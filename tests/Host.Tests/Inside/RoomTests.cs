/*
 * Plays scenes between several people, mostly in the room Ann owns, by sending requests through
 * TestRooms and checking the reply, the room as somebody then reads it, and the notices that
 * others get. News() returns the notices since its last call as "user:type", so tests call it once
 * to drop what the setup caused and again after the step in question. Refusals arrive as
 * ServerError, with a Code, a Message and at times a Result that holds a room. Restart() shows
 * what outlives the server, and Clock moves time on without waiting.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Records;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>Several people in one room, without a window.</summary>
public sealed class RoomTests : IDisposable
{
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// Gives the avatar of a user, or null if the room has none. It expects the reply around
    /// space_info, not space_info itself.
    /// </summary>
    static JToken Person(JToken room, string user) => room["space_info"]["user_avatar_infos"].FirstOrDefault(p => (string)p["userid"] == user);

    [Fact]
    public void A_first_room_has_what_fits_and_its_owner()
    {
        var room = rooms.Room(Ann);
        var things = room["space_info"]["all_furniture_infos"];
        // The order matters to other tests: they take index 0 for the table and index 1 for the
        // lamp when they change the list.
        Assert.Equal(["table", "lamp", "chair", "sofa", "rug", "picture", "picture"], things.Select(t => (string)t["asset_id"]));
        Assert.Equal(3, (int)things[1]["position"]["y"]);
        Assert.Equal(Ann, (string)room["space_info"]["space_owner_list"].Single());
        Assert.NotNull(Person(room, Ann));
        Assert.Equal(100, (int)room["user_list"].Single()["user_status"]);
        Assert.Equal((string)room["owned_space_info"]["current_space_id"], (string)room["space_info"]["space_id"]);
    }

    [Fact]
    public void A_guest_whom_one_has_seen_is_no_news()
    {
        int News(string space = Ann) => (int)rooms.Post(Ann, "api/proxy/userspace/has_new_visitor", new { space_id = space })["has_visitor"];
        rooms.Enter(Ann);
        rooms.Enter(Cat);
        // Cat came while Ann was in, so Ann has seen them. Bob comes after Ann has left and counts
        // as news until visitor/record is called.
        rooms.Leave(Ann);
        Assert.Equal(0, News());
        rooms.Enter(Bob);
        Assert.Equal((1, 0), (News(), News(Bob)));
        rooms.Post(Ann, "api/proxy/userspace/visitor/record", new { space_id = Ann });
        Assert.Equal(0, News());
    }

    [Fact]
    public void Three_people_share_a_room()
    {
        Assert.Equal(1, (int)rooms.Enter(Ann)["on_stage"]);
        Assert.Equal(1, (int)rooms.Enter(Bob)["on_stage"]);
        Assert.Equal([$"{Ann}:12", $"{Ann}:31"], rooms.News());
        var arrival = rooms.Enter(Cat);
        Assert.Equal("N" + Cat, (string)arrival["room_user_info"]["nickname"]);
        // Whoever is already inside gets a 12 for a newcomer. The 31 goes to Ann, the owner, and
        // not to Bob when Cat arrives.
        Assert.Equal([$"{Ann}:12", $"{Ann}:31", $"{Bob}:12"], rooms.News());
        var places = rooms.Room(Ann)["space_info"]["user_avatar_infos"].Select(p => ((int)p["position"]["x"], (int)p["position"]["z"])).ToList();
        // Compares each avatar with all of them; the a == b case lets an avatar pass against
        // itself. Places 0 and 4 on one axis would just do, 0 and 3 would not unless the other
        // axis keeps them apart.
        Assert.All(places, a => Assert.All(places, b => Assert.True(a == b || Math.Abs(a.Item1 - b.Item1) >= 4 || Math.Abs(a.Item2 - b.Item2) >= 4)));

        var chair = rooms.Thing("chair");
        Assert.Equal(8, (int)rooms.Sit(Bob, chair)["opt_res"].Single()["opt_type"]);
        Assert.Equal([$"{Ann}:8", $"{Cat}:8"], rooms.News());
        var refusal = Assert.Throws<ServerError>(() => rooms.Sit(Cat, chair));
        Assert.Equal("room_conflict_seat", refusal.Message);
        // The refusal carries the room as it is, which shows who has the seat: Bob is on the chair
        // and Cat on nothing. Nobody else is told of the failed try.
        Assert.NotNull(Person(refusal.Result["space_data"], Bob)["interacted_by"][chair]);
        Assert.Empty(Person(refusal.Result["space_data"], Cat)["interacted_by"]);
        Assert.Empty(rooms.News());

        // Compared as text, so the seat Bob holds and the order of the entries must also survive
        // the restart.
        var before = rooms.Room(Cat)["space_info"].ToString();
        rooms.Restart();
        Assert.Equal(before, rooms.Room(Cat)["space_info"].ToString());

        Assert.Equal(chair, (string)rooms.Leave(Bob)["affect_furn_list"].Single()["object_id"]);
        Assert.Equal([$"{Ann}:13", $"{Cat}:13"], rooms.News());
        rooms.Sit(Cat, chair);
        rooms.Leave(Ann);
        // The single notice is for Cat sitting down. Ann leaving is told to nobody, and the avatar
        // of the owner stays in the room, while that of a guest like Bob goes.
        Assert.Equal([$"{Ann}:8"], rooms.News());
        Assert.NotNull(Person(rooms.Room(Cat), Ann));
        Assert.Null(Person(rooms.Room(Cat), Bob));
    }

    [Fact]
    public void A_saved_decoration_keeps_guests_and_what_is_theirs()
    {
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        var room = rooms.Room(Ann)["space_info"];
        // The new JObject gets a copy of room, because Json.NET clones a token that already has a
        // parent. Bob's position is therefore a copy too, untouched by the changes below.
        var (bob, things) = (Person(new JObject { ["space_info"] = room }, Bob)["position"], (JArray)room["all_furniture_infos"]);
        rooms.News();

        // Lamp and sofa go where Bob stands: one of them finds the place taken.
        var sofa = things.First(t => (string)t["asset_id"] == "sofa");
        sofa["position"] = new JObject { ["x"] = bob["x"], ["y"] = 0, ["z"] = bob["z"] };
        sofa["rotation"] = 0;
        things[1]["position"] = sofa["position"].DeepClone();
        ((JArray)room["user_avatar_infos"]).Clear();
        // The list of people was emptied above, yet Ann and Bob are still in the reply: a save
        // doesn't take people from the request. The lamp comes earlier in the list than the sofa
        // and keeps the place, and Bob has to step aside.
        var saved = rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = room });
        Assert.Equal([(string)sofa["object_id"]], saved["put_failed_item_ids"].Select(id => (string)id));
        Assert.Equal("Sofa", (string)saved["put_failed_item_name_key"]);
        Assert.Equal([$"{Bob}:7"], rooms.News());
        Assert.NotEqual(bob.ToString(), Person(saved, Bob)["position"].ToString());
        Assert.NotNull(Person(saved, Ann));
        rooms.Restart();
        Assert.Equal(saved["space_info"].ToString(), rooms.Room(Ann)["space_info"].ToString());

        // Neither somebody else nor with things of others.
        var before = rooms.Room(Ann)["space_info"].ToString();
        Assert.Equal("room_conflict_not_yours", Assert.Throws<ServerError>(() => rooms.Ask(Bob, "save_decoration", new { space_id = Ann, space_info = room })).Message);
        var wanted = JObject.Parse(before);
        things = (JArray)wanted["all_furniture_infos"];
        things[0].Remove();
        // Taken before the table from Bob's room is added, so it is what should remain once the
        // foreign thing is dropped.
        var left = things.ToString();
        things.Add(rooms.Room(Bob, Bob)["space_info"]["all_furniture_infos"][0]);
        var refusal = Assert.Throws<ServerError>(() => rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = wanted }));
        Assert.Equal((30408, "Table"), (refusal.Code, (string)refusal.Result["put_failed_item_name_key"]));
        Assert.Equal(before, rooms.Room(Ann)["space_info"].ToString());
        // Who agrees saves the rest.
        var rest = refusal.Result["space_info"];
        // The refusal hands back the wanted room without the foreign table. Sent again as it is,
        // it is accepted, so agreeing needs no work on the caller's side.
        Assert.Equal(left, rest["all_furniture_infos"].ToString());
        rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = rest });
        Assert.Equal(left, rooms.Room(Ann)["space_info"]["all_furniture_infos"].ToString());
    }

    /// <summary>
    /// The first record is JSON cut off in the middle. The second can be parsed but holds null
    /// entries, wrong types and the id 5 twice.
    /// </summary>
    [Theory]
    [InlineData("{\"space_id\":\"10")]
    [InlineData("{\"all_furniture_infos\":[null,7,{\"object_id\":[],\"position\":4},{\"object_id\":\"5\",\"asset_id\":\"chair\"},{\"object_id\":\"5\",\"asset_id\":\"lamp\"}],\"user_avatar_infos\":[null],\"background\":3,\"block_infos\":{},\"light\":\"x\",\"flowers\":5,\"all_plimmo_infos\":{}}")]
    public void A_room_whose_record_is_broken_can_be_opened_decorated_and_visited(string record)
    {
        rooms.Enter(Ann);
        // An update changes just rows that exist, so Ann enters first. The holes have to reach the
        // database as values and not as SQL text, for record is full of quotes.
        rooms.Store.Run($"update room set content = {record}, failed = {"[{"} where space = {Ann}");
        Assert.NotNull(Person(rooms.Room(Ann), Ann));
        rooms.Enter(Ann, Bob);
        rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = rooms.Room(Ann)["space_info"] });
        Assert.Equal([Ann], rooms.Room(Bob)["space_info"]["space_owner_list"].Select(owner => (string)owner));
    }

    [Fact]
    public void Who_is_online_is_the_same_in_rooms_as_elsewhere_and_who_has_guests_is()
    {
        int Here(string user) => (int)rooms.Room(Ann, user)["user_list"].First(card => (string)card["userid"] == user)["online_status"]["status"];
        // Runs lazily: the hour moves on when the next value is asked for. After each value it
        // also checks that phone/online agrees with the room at the same hour. Each call of Seen()
        // goes on from where the clock stands.
        IEnumerable<int> Seen()
        {
            for (var hour = 0; hour < 5; hour++, rooms.Clock.Advance(3600))
            {
                yield return Here(Dan);
                Assert.Equal((int)rooms.Post(Ann, "phone/online", new { user_ids = new[] { Dan } })[0]["status"], Here(Dan));
            }
        }
        Assert.DoesNotContain(1, Seen());
        rooms.Store.Run($"update user set bot = 1 where id = {Dan}");
        // Once Dan is marked as a bot, five hours are enough to see both states; before, none of
        // the hours had a 1.
        Assert.Equal([0, 1], Seen().Distinct().Order());
        while (Here(Dan) == 1) rooms.Clock.Advance(3600);
        // The loop stops at an hour when Dan isn't online of their own accord, so the 1 that
        // follows can come from the guest alone.
        rooms.Enter(Ann, Dan);
        Assert.Equal(1, Here(Dan));
    }

    [Fact]
    public void What_somebody_brings_along_goes_with_them()
    {
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        rooms.Enter(Cat);
        rooms.News();
        rooms.Store.Run($"insert into owned(object_id, user, asset, at) values(9001, {Bob}, 'stool', 0)");
        // Names Bob as the bringer whoever sends it, so from Cat it is refused. From Bob it is
        // refused with an id other than that of the stool put into the owned table.
        object Stool(string id) => new { userid = Bob, interact_type = 1, furniture_info = new { object_id = id, asset_id = "stool", position = new { x = 9, y = 0, z = 9 }, direction = 2 } };
        Assert.Equal(30408, Assert.Throws<ServerError>(() => rooms.Change(Cat, (9, Stool("9001")))).Code);
        Assert.Equal(30408, Assert.Throws<ServerError>(() => rooms.Change(Bob, (9, Stool("1")))).Code);
        rooms.Change(Bob, (9, Stool("9001")));
        Assert.Equal([$"{Ann}:9", $"{Cat}:9"], rooms.News());
        Assert.Throws<ServerError>(() => rooms.Change(Cat, (3, new { furn_type = "normal", furn_data = new { object_id = "9001", asset_id = "stool" } })));
        // A guest's own thing leaves with the guest: its id is in remove_furn_list, and the room
        // no longer mentions it.
        Assert.Equal(["9001"], rooms.Leave(Bob)["remove_furn_list"].Select(id => (string)id));
        Assert.DoesNotContain("9001", rooms.Room(Ann)["space_info"].ToString());

        rooms.Enter(Bob);
        rooms.Change(Bob, (9, Stool("9001")));
        rooms.News();
        var taken = rooms.Change(Bob, (3, new { furn_type = "normal", furn_data = new { object_id = "9001", asset_id = "stool" } }));
        Assert.Equal(Bob, (string)taken["opt_res"][0]["opt_data"]["affect_avatar_infos"].Single()["userid"]);
        Assert.Equal([$"{Ann}:3", $"{Cat}:3"], rooms.News());
    }

    [Fact]
    public void A_batch_is_done_whole_or_not_at_all()
    {
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        var (chair, sofa) = (rooms.Thing("chair"), rooms.Thing("sofa"));
        object At(string id, int x, int z, int turn = 0) => new { furn_type = "normal", furn_data = new { object_id = id, position = new { x, y = 0, z }, rotation = turn, direction = 2 } };
        var before = rooms.Room(Ann)["space_info"].ToString();
        rooms.News();
        // The chair and the sofa would overlap, at x 12 and 11. The tries after it fail for other
        // reasons: a place that isn't allowed, a guest moving furniture, Dan who hasn't come in,
        // and Bob moving Ann's avatar.
        Assert.Equal("room_conflict_place", Assert.Throws<ServerError>(() => rooms.Change(Ann, (2, At(chair, 12, 0)), (2, At(sofa, 11, 0)))).Message);
        Assert.Throws<ServerError>(() => rooms.Change(Ann, (2, At(chair, 14, 0))));
        Assert.Throws<ServerError>(() => rooms.Change(Bob, (2, At(chair, 12, 0))));
        Assert.Throws<ServerError>(() => rooms.Change(Dan, (2, At(chair, 12, 0))));
        Assert.Throws<ServerError>(() => rooms.Change(Bob, (4, new { userid = Ann, position = new { x = 6, y = 0, z = 0 }, direction = 2 })));
        // No refused batch may leave a trace, not even the chair of the first one, which came
        // before the sofa in its batch.
        Assert.Equal(before, rooms.Room(Ann)["space_info"].ToString());
        Assert.Empty(rooms.News());

        // Two things change places.
        rooms.Change(Ann, (2, At(sofa, 6, 0)), (2, At(chair, 0, 6)));
        // One notice for each change in the batch, and none for Ann, who sent it.
        Assert.Equal([$"{Bob}:2", $"{Bob}:2"], rooms.News());
    }

    [Fact]
    public void A_full_room_has_onlookers_who_get_the_place_of_who_stays_long()
    {
        rooms.Enter(Ann);
        string[] crowd = [.. Enumerable.Range(2000, 20).Select(i => i.ToString())];
        foreach (var guest in crowd) rooms.Post(guest, "phone/account/register", new { nickname = guest });
        var arrivals = crowd.Select(guest => (int)rooms.Enter(guest)["on_stage"]).ToList();
        Assert.Equal(1, arrivals[0]);
        Assert.Equal(0, arrivals[^1]);
        Assert.Throws<ServerError>(() => rooms.Ask(crowd[^1], "member_change", new { event_type = "enter", space_id = Ann, furn_id = "" }));

        // Asking for a place was refused a moment ago; after 301 seconds somebody on stage has
        // stayed long enough to be replaced.
        rooms.Clock.Advance(301);
        rooms.News();
        var up = rooms.Ask(crowd[^1], "member_change", new { event_type = "enter", space_id = Ann, furn_id = "" });
        var left = (string)up["off_stage_info"]["off_stage_avatar_info"]["userid"];
        // Room is made by the guest who has been there longest. Ann came even earlier but isn't
        // the one to go.
        Assert.Equal(crowd[0], left);
        Assert.Equal(1, (int)rooms.Told.First(t => t.User == left && (int)t.Change["opt_type"] == 6).Change["opt_data"]["out_type"]);
        Assert.Equal([$"{left}:5", $"{left}:6"], rooms.News().Where(n => n.StartsWith(left)));
    }

    [Fact]
    public void Who_may_not_see_a_room_is_told_why()
    {
        int Code(string viewer) => Assert.Throws<ServerError>(() => rooms.Room(viewer)).Code;
        rooms.Post(Ann, "phone/friends/block", new { user_id = Bob, block = 1 });
        Assert.Equal(30406, Code(Bob));
        // Blocking works both ways with different codes: Bob gets 30406 for Ann's room and Ann
        // gets 30411 for Bob's.
        Assert.Equal(30411, Assert.Throws<ServerError>(() => rooms.Room(Ann, Bob)).Code);
        rooms.Store.Run($"update user set is_private = 1 where id = {Ann}");
        Assert.Equal(30410, Code(Dan));
        Assert.NotNull(rooms.Room(Cat));
        Assert.Equal(404, Assert.Throws<ServerError>(() => rooms.Room(Ann, "nobody")).Code);
    }

    [Fact]
    public void Notes_stay_on_the_board_they_were_left_on()
    {
        const string notes = "api/proxy/userspace/note_v2/";
        JToken Board(string viewer) => rooms.Post(viewer, notes + "list", new { space_id = Ann, last_id = 0, dashboard = 1 });
        // The key for hidden is "anonumous", and it has to be spelled as the server reads it.
        JToken Write(string user, string words, int hidden = 0) => rooms.Post(user, notes + "add", new { personal_space_id = Ann, target_userid = Ann, content = words, color = "#FFCC00", anonumous = hidden });
        rooms.Enter(Ann);
        rooms.News();
        var first = (string)Write(Bob, "hi")["note_id"];
        Write(Cat, "guess who", 1);
        // The notice of a hidden note has an empty userid, so not even Ann learns from it that Cat
        // wrote.
        Assert.Equal(["", Bob], rooms.Told.Select(t => (string)t.Change["data"]["userid"]).Order());
        Assert.Equal([$"{Ann}:AddSpaceNote", $"{Ann}:AddSpaceNote"], rooms.News());
        Assert.Equal([("guess who", ""), ("hi", Bob)], Board(Ann)["note_list"].Select(n => ((string)n["content"], (string)n["userid"])));
        // Reading the board doesn't clear the mark: Board was called just before. It takes the
        // notedel call.
        Assert.True((bool)Board(Ann)["has_new_note"]);
        rooms.Post(Ann, "api/userspace/badge/notedel", new { });
        Assert.False((bool)Board(Ann)["has_new_note"]);

        rooms.Post(Ann, notes + "onlyfriend", new { set = 1 });
        Assert.Equal(11223, Assert.Throws<ServerError>(() => Write(Dan, "hello")).Code);
        Assert.Equal(1, (int)rooms.Room(Ann)["note_permission_map"][Ann]);
        Assert.Throws<ServerError>(() => rooms.Post(Cat, notes + "delete", new { note_id = first }));
        rooms.Post(Ann, notes + "cover", new { note_id = first, set = 1 });
        rooms.Post(Ann, notes + "update", new { note_id = first, show_type = 1 });
        Assert.Equal(first, (string)Board(Cat)["cover_id"]);
        // With show_type 1 the first note moves from the board to packuplist, which leaves one on
        // the board, while it can still be the cover.
        Assert.Single(Board(Cat)["note_list"]);
        Assert.Equal(first, (string)rooms.Post(Ann, notes + "packuplist", new { last_id = 0 })["note_list"].Single()["id"]);
        // Bob may delete the note as its writer, where Cat was refused. The cover that pointed to
        // it becomes empty.
        rooms.Post(Bob, notes + "delete", new { note_id = first });
        Assert.Equal("", (string)Board(Ann)["cover_id"]);
    }

    [Fact]
    public void Who_lives_there_and_finds_no_place_waits_for_one_until_they_move_out_or_are_blocked()
    {
        const string mates = "api/proxy/userspace/roommate/";
        // Moving in takes two calls: the user applies, then Ann accepts with operation 1.
        void MoveIn(string user)
        {
            rooms.Post(user, mates + "apply", new { space_id = Ann });
            rooms.Post(Ann, mates + "apply_handle", new { apply_userid = user, operation = 1, space_id = Ann });
        }
        JToken Waiting(string user) => rooms.Room(Ann)["space_info"]["off_stage_avatar_infos"].FirstOrDefault(o => (string)o["userid"] == user);
        MoveIn(Bob);
        MoveIn(Cat);

        // Tables from wall to wall.
        var room = (JObject)rooms.Room(Ann)["space_info"].DeepClone();
        var tables = new JArray();
        for (var i = 0; i < 9; i++)
        {
            // Each table must belong to Ann, or the save would be refused. They stand in a 3 by 3
            // grid with steps of 5: i = 5 gives x = 10 and z = 5.
            rooms.Store.Run($"insert into owned(object_id, user, asset, at) values({9100 + i}, {Ann}, 'table', 0)");
            tables.Add(new JObject { ["object_id"] = $"{9100 + i}", ["asset_id"] = "table", ["position"] = new JObject { ["x"] = i % 3 * 5, ["z"] = i / 3 * 5 }, ["direction"] = 2 });
        }
        room["all_furniture_infos"] = tables;
        rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = room });
        rooms.Enter(Bob);
        rooms.Leave(Bob);
        // With no floor left, Bob's avatar can't stay behind in the room, so it is kept among
        // those off stage, marked as a roommate.
        Assert.Equal(1, (int)Waiting(Bob)["is_roommate"]);
        rooms.Post(Bob, mates + "leave", new { space_id = Ann });
        Assert.Null(Waiting(Bob));
        rooms.Post(Bob, mates + "apply", new { space_id = Ann });
        Assert.Equal(1, (int)rooms.Post(Ann, mates + "new_apply_count", new { space_id = Ann })["count"]);

        rooms.Post(Ann, "phone/friends/block", new { user_id = Cat, block = 1 });
        Assert.Null(Waiting(Cat));
        // Lifting the block doesn't make Cat a roommate again, so a visit afterwards leaves nobody
        // waiting.
        rooms.Post(Ann, "phone/friends/block", new { user_id = Cat, block = 0 });
        rooms.Enter(Cat);
        rooms.Leave(Cat);
        Assert.Null(Waiting(Cat));
    }

    [Fact]
    public void Who_lives_there_leaves_their_avatar_behind()
    {
        const string mates = "api/proxy/userspace/roommate/";
        rooms.Enter(Ann);
        rooms.Enter(Cat);
        rooms.Post(Bob, mates + "apply", new { space_id = Ann });
        Assert.Equal(1, (int)rooms.Post(Ann, mates + "new_apply_count", new { space_id = Ann })["count"]);
        Assert.Throws<ServerError>(() => rooms.Post(Cat, mates + "apply_handle", new { apply_userid = Bob, operation = 1, space_id = Ann }));
        rooms.News();
        rooms.Post(Ann, mates + "apply_handle", new { apply_userid = Bob, operation = 1, space_id = Ann });
        Assert.Equal([$"{Cat}:17", $"{Cat}:5"], rooms.News());
        Assert.Equal(14003, Assert.Throws<ServerError>(() => rooms.Post(Ann, mates + "apply_handle", new { apply_userid = Bob, operation = 1, space_id = Ann })).Code);
        rooms.Enter(Bob);
        rooms.Leave(Bob);
        // A roommate's avatar stays after leaving, unlike a guest's, until Bob moves out.
        Assert.Equal(1, (int)Person(rooms.Room(Cat), Bob)["is_roommate"]);
        rooms.Post(Bob, mates + "leave", new { space_id = Ann });
        Assert.Null(Person(rooms.Room(Cat), Bob));

        rooms.News();
        // With is_black 1 the kick also bars Cat for a day, with 30404. The clock goes one second
        // past 24 hours before Cat tries again, and with is_black 0 there is no wait at all.
        rooms.Ask(Ann, "kickout", new { space_id = Ann, kickout_userid = Cat, is_black = 1 });
        Assert.Equal([Ann, Cat], rooms.Told.Where(t => (int)t.Change["opt_data"]["out_type"] == 6).Select(t => t.User).Order());
        Assert.Equal(30404, Assert.Throws<ServerError>(() => rooms.Enter(Cat)).Code);
        rooms.Clock.Advance(24 * 3600 + 1);
        rooms.Enter(Cat);
        rooms.Ask(Ann, "kickout", new { space_id = Ann, user_id = Cat, is_black = 0 });
        rooms.Enter(Cat);
    }

    [Fact]
    public void Walls_need_an_owner_and_cubes_a_place()
    {
        JObject Wanted() => (JObject)rooms.Room(Ann)["space_info"].DeepClone();
        // Tries one change on a fresh copy of the room and returns the refusal. Nothing is saved,
        // so the changes don't add up from call to call.
        ServerError Refused(Action<JObject> change)
        {
            var wanted = Wanted();
            change((JObject)wanted["block_infos"][0]);
            return Assert.Throws<ServerError>(() => rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = wanted }));
        }

        var refused = Refused(cube => (cube["real_floor_object_id"], cube["floor"]["asset_id"]) = ("9002", "parquet"));
        // Ann doesn't own 9002 yet, so the reply puts the stored floor back.
        Assert.Equal((30408, Wanted()["block_infos"].ToString()), (refused.Code, refused.Result["space_info"]["block_infos"].ToString()));
        Assert.Equal("room_conflict_place", Refused(cube => cube["position"]["x"] = 8).Message);
        Assert.Equal("room_conflict_place", Refused(cube =>
        {
            var far = (JObject)cube.DeepClone();
            far["position"]["x"] = 64;
            cube.Parent!.Add(far);
        }).Message);
        static void Grow(JObject cube)
        {
            var next = (JObject)cube.DeepClone();
            next["position"]["x"] = -16;
            cube.Parent!.Add(next);
        }
        // At -16 the place is accepted and the refusal is 30408, for Ann owns no spare cube. At x
        // = 8 and x = 64 the place itself was the reason.
        Assert.Equal(30408, Refused(Grow).Code);
        rooms.Store.Run($"insert into owned(object_id, user, asset, at) values(9001, {Ann}, 'space_cube', 0)");
        var larger = Wanted();
        Grow((JObject)larger["block_infos"][0]);
        Assert.Equal(2, rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = larger })["space_info"]["block_infos"].Count());
        rooms.Store.Run($"insert into owned(object_id, user, asset, at) values(9002, {Ann}, 'parquet', 0)");
        var floor = Wanted();
        (floor["block_infos"][0]["real_floor_object_id"], floor["block_infos"][0]["floor"]["asset_id"]) = ("9002", "parquet");
        Assert.Equal("parquet", (string)rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = floor })["space_info"]["block_infos"][0]["floor"]["asset_id"]);
    }

    [Fact]
    public void Pictures_hang_pinned_ones_first_and_only_at_home()
    {
        const string wall = "api/proxy/userspace/imagewall/";
        JToken Hang(string user, params string[] files) => rooms.Post(user, wall + "add", new { space_id = Ann, wall_id = "w1", image_path = files });
        // The reply lists the last added picture first, so index 1 is 1.png. Pinning brings it
        // ahead of the newer 2.png.
        var first = (string)Hang(Ann, "https://a/1.png", "https://a/2.png")["image_list"][1]["image_id"];
        rooms.Post(Ann, "phone/wall/pin", new { space_id = Ann, wall_id = "w1", image_id = first, pinned = 1 });
        Assert.Throws<ServerError>(() => Hang(Bob, "https://b/1.png"));
        var seen = rooms.Post(Bob, wall + "carousel", new { space_id = Ann, wall_id = "w1", target_userid = Ann });
        Assert.Equal(["https://a/1.png", "https://a/2.png"], seen["image_list"].Select(i => (string)i["image_url"]));
    }

    [Fact]
    public void Visits_are_counted_and_listed_page_by_page()
    {
        const string mile = "api/proxy/userspace/mile/";
        foreach (var guest in new[] { Bob, Cat, Bob })
        {
            rooms.Enter(guest);
            rooms.Leave(guest);
        }
        rooms.Enter(Ann);
        // Three visits by two guests; Ann entering at home isn't counted.
        Assert.Equal(3, (int)rooms.Post(Ann, mile + "visit_stats", new { space_id = Ann })["total_visitor"]);
        var page = rooms.Post(Ann, mile + "my_visitor_list", new { space_id = Ann, last_id = 0 });
        // One entry for each visitor, latest first: the second visit puts Bob ahead of Cat.
        Assert.Equal([Bob, Cat], page["user_list"].Select(v => (string)v["userid"]));
        Assert.Empty(rooms.Post(Ann, mile + "my_visitor_list", new { space_id = Ann, last_id = page["last_id"] })["user_list"]);
        Assert.Equal(Ann, (string)rooms.Post(Bob, mile + "visit_space_list", new { space_id = Bob, last_id = 0 })["space_list"].Single()["userid"]);
    }

    [Fact]
    public void A_room_is_liked_once_a_day_and_its_owner_learns_of_it()
    {
        string Like(string user) => (string)rooms.Post(user, "api/proxy/userspace/like/publish", new { target_userid = Ann })["msg_key"];
        bool IsNews(string viewer) => (bool)rooms.Room(viewer)["like_red_point"];
        Assert.Throws<ServerError>(() => Like(Ann));
        Assert.False(IsNews(Ann));
        // A tuple is evaluated from left to right, so the second Like is the repeated one. It
        // raises no error and differs in its msg_key.
        Assert.Equal(("room_liked", "room_liked_today"), (Like(Bob), Like(Bob)));
        Assert.Equal((true, false), (IsNews(Ann), IsNews(Bob)));
        rooms.Post(Ann, "phone/rooms/loved", new { });
        Assert.False(IsNews(Ann));
        rooms.Clock.Advance(24 * 3600);
        Assert.Equal("room_liked", Like(Bob));
    }

    [Fact]
    public void Who_is_inside_hears_what_is_said()
    {
        object Group(string user) => rooms.Post(user, "api/proxy/group/scene_group/login", new { owner_id = Ann, biz_id = Ann, biz_type = 6 })["group_id"];
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        Assert.Equal(Group(Ann), Group(Bob));
        rooms.News();
        rooms.Post(Bob, "phone/room/say", new { space_id = Ann, content = "hello" });
        // The speaker hears the words too. Cat, who isn't inside, may not speak.
        Assert.Equal([$"{Ann}:hello", $"{Bob}:hello"], rooms.News());
        Assert.Throws<ServerError>(() => rooms.Post(Cat, "phone/room/say", new { space_id = Ann, content = "psst" }));
    }

    [Fact]
    public void An_owner_chooses_who_may_come_in_and_what_they_read()
    {
        rooms.Post(Ann, "api/proxy/userspace/space/updatesubject", new { space_id = Ann, subject = "Tea at five" });
        rooms.Post(Ann, "user/user/info/updateuserinfo", new { is_private = 1 });
        rooms.Restart();
        Assert.Equal("Tea at five", (string)rooms.Room(Bob)["space_meta"]["subject"]);
        Assert.Equal(1, (int)rooms.Post(Ann, "user/user/info/profile", new { userid = Ann })["is_private"]);
        Assert.Equal(30410, Assert.Throws<ServerError>(() => rooms.Room(Dan)).Code);

        rooms.Post(Ann, "user/user/info/updateuserinfo", new { is_private = 0 });
        Assert.Equal("Tea at five", (string)rooms.Room(Dan)["space_meta"]["subject"]);
    }

    [Fact]
    public void Who_muted_a_room_hears_only_themselves_also_after_a_restart()
    {
        void Mute(int mute) => rooms.Post(Ann, "api/proxy/group/scene_group/mute", new { biz_id = Ann, biz_type = 6, mute });
        // Drops older notices first, so the result holds this one hello alone.
        string[] Heard(string speaker)
        {
            rooms.News();
            rooms.Post(speaker, "phone/room/say", new { space_id = Ann, content = "hello" });
            return rooms.News();
        }
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        Mute(1);
        rooms.Restart();
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        Assert.Equal(1, (int)rooms.Post(Ann, "api/proxy/group/scene_group/login", new { owner_id = Ann, biz_id = Ann, biz_type = 6 })["mute"]);
        // The mute is Ann's alone and has outlived the restart: Bob's words don't reach Ann, but
        // in the next step Ann's own still do.
        Assert.Equal([$"{Bob}:hello"], Heard(Bob));
        Assert.Equal([$"{Ann}:hello", $"{Bob}:hello"], Heard(Ann));
        Mute(0);
        Assert.Equal([$"{Ann}:hello", $"{Bob}:hello"], Heard(Bob));
    }

    [Fact]
    public void A_link_leads_into_the_room_for_whoever_may_come_in()
    {
        JToken Link(string user) => rooms.Post(user, "api/proxy/userspace/share/link", new { space_id = Ann, target_userid = Ann })["share_url"];
        // The link is found in the middle of a sentence, and the "!" after it isn't taken as part
        // of the id.
        Assert.Equal(Ann, RoomLink.In($"Come over: {Link(Dan)}!"));
        rooms.Post(Ann, "user/user/info/updateuserinfo", new { is_private = 1 });
        Assert.Equal(Ann, RoomLink.In((string)Link(Bob)));
        // The link, the room and the entry must refuse Dan alike, with the same code and message.
        foreach (var way in (Func<object>[])[() => Link(Dan), () => rooms.Room(Dan), () => rooms.Enter(Dan)])
        {
            var refusal = Assert.Throws<ServerError>(way);
            Assert.Equal((30410, "room_conflict_private"), (refusal.Code, refusal.Message));
        }
    }

    /// <summary>
    /// Two things must hold for an id to come out: the scene is PersonalSpaceScene and userId looks
    /// like an id, which "../1001" and an empty one don't.
    /// </summary>
    [Theory]
    [InlineData("PersonalSpaceScene", "1001", "1001")]
    [InlineData("ItemShopScene", "1001", null)]
    [InlineData("PersonalSpaceScene", "../1001", null)]
    [InlineData("PersonalSpaceScene", "", null)]
    public void Cards_from_others_open_rooms_and_nothing_else(string scene, string owner, string room)
    {
        var page = new { sceneName = scene, sceneData = new { userId = owner } };
        Assert.Equal(room, RoomLink.In(JObject.FromObject(new { extra = new { action = new { path = "unityContainerPage", parameters = page } } })));
        // extra may be plain text in place of an object; that gives null and no exception.
        Assert.Null(RoomLink.In(new JObject { ["extra"] = "text" }));
    }

    [Fact]
    public void Owners_put_their_room_on_the_map_and_take_it_back()
    {
        const string space = "api/proxy/userspace/";
        double Longitude(string user) => (double)rooms.Post(user, space + "mile/get_space_base", new { space_id = Ann })["space_meta"]["lon"];
        rooms.Post(Ann, space + "space/place", new { lon = 11.5, lat = 48.1 });
        Assert.Equal(11.5, Longitude(Bob));
        Assert.Throws<ServerError>(() => rooms.Post(Bob, space + "space/retrieve", new { space_id = Ann }));
        // A latitude of 148 is beyond the 90 degrees there are.
        Assert.Throws<ServerError>(() => rooms.Post(Ann, space + "space/place", new { lon = 11.5, lat = 148 }));
        rooms.Post(Ann, space + "space/retrieve", new { space_id = Ann });
        Assert.Equal(0, Longitude(Bob));
    }
}
