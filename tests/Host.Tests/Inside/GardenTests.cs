/*
 * Plays a garden through on a clock the tests move themselves: seeds are sown in beds on the cubes
 * of Ann's room, grow, bloom, wither or go back to being seeds. Save sends the complete list of
 * planted flowers, so leaving one out means taking it out of its bed. Detail and Room then ask the
 * server how things stand at that time. In these tests status 1 is growing, 2 blooming and 3
 * withered. Restarts and direct changes in the store show what is kept and what is worked out
 * anew.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>Seeds and flowers, as the server keeps them.</summary>
public sealed class GardenTests : IDisposable
{
    const string Flower = "api/proxy/userspace/flower/";

    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// Gives the ids of seeds that are not in a bed. The kind must be in the list, or First throws.
    /// </summary>
    string[] Seeds(string kind, string user = Ann) =>
        [.. rooms.Post(user, Flower + "own_list", new { last_id = "", type = 0 })["list"].First(s =>
            (string)s["asset_id"] == kind)["object_id_list"].Select(id => (string)id)];

    JToken Save(params (string Id, string Kind, int Cube, int Place)[] flowers) => SaveAs(Ann, flowers);

    /// <summary>
    /// The space is Ann's whoever asks, while the owner is the one asking. That lets Bob try to
    /// plant his own seeds in her room.
    /// </summary>
    JToken SaveAs(string user, params (string Id, string Kind, int Cube, int Place)[] flowers) => rooms.Post(user, Flower + "save", new
    {
        space_id = Ann, guide_mature = 0, flowers = flowers.Select(f => new { object_id = f.Id, asset_id = f.Kind, block_index = f.Cube,
            pos_index = f.Place, extra = "", owner = user }),
    });

    JToken Detail(string viewer, string id) => rooms.Room(viewer)["flower_info"]["flower_detail_new"][id];

    [Fact]
    public void A_seed_sprouts_buds_blooms_and_withers_by_the_clock_for_everybody_who_looks()
    {
        string id = Seeds("daisy")[0];
        Save((id, "daisy", 0, 3));
        Assert.DoesNotContain(id, Seeds("daisy"));
        // The minutes are steps that add up, so the looks fall at 0, 1, 3, 63, 3063 and 6063
        // minutes. Withering comes after four days, 5760 minutes, and so lies between the last
        // two.
        foreach (var (minutes, status, stage) in new[] { (0, 1, 1), (1, 1, 2), (2, 2, 0), (60, 2, 0), (3000, 2, 0), (3000, 3, 3) })
        {
            rooms.Clock.Advance(minutes * 60);
            // Bob looks and not the owner, so growing doesn't depend on Ann visiting her own room.
            var flower = Detail(Bob, id);
            Assert.Equal((status, stage), ((int)flower["status"], (int)flower["stage"]));
        }
        rooms.Restart();
        var kept = rooms.Room(Ann)["space_info"]["flowers"].Single();
        Assert.Equal((0, 3), ((int)kept["block_index"], (int)kept["pos_index"]));
    }

    [Fact]
    public void What_is_moved_goes_on_growing_and_what_is_taken_out_is_a_seed_again()
    {
        var seeds = Seeds("daisy");
        Save((seeds[0], "daisy", 0, 0), (seeds[1], "daisy", 0, 1));
        rooms.Clock.Advance(4 * 60);
        // The first flower is named at a new place and the second not at all, so one moves and the
        // other returns as a seed. After four minutes the moved one is in bloom, which shows it
        // didn't start again.
        var saved = Save((seeds[0], "daisy", 0, 6));
        Assert.Equal(1, (int)saved["add_seed_list"].Single()["count"]);
        Assert.Equal(2, (int)saved["change_flower"][seeds[0]]["status"]);
        Assert.Contains(seeds[1], Seeds("daisy"));
    }

    [Fact]
    public void Nobody_plants_what_isnt_theirs_where_there_is_no_bed_or_more_than_there_are_beds()
    {
        var (mine, theirs) = (Seeds("daisy"), Seeds("daisy", Bob));
        string[] tulips = Seeds("tulip");
        // The refusals go one by one through a seed of somebody else, a wrong kind, a missing
        // cube, one bed used twice and one seed used twice.
        Refused(() => Save((theirs[0], "daisy", 0, 0)));
        Refused(() => Save((mine[0], "tulip", 0, 0)));
        Refused(() => Save((mine[0], "daisy", 1, 0)));
        Refused(() => Save((mine[0], "daisy", 0, 0), (mine[1], "daisy", 0, 0)));
        Refused(() => Save((mine[0], "daisy", 0, 0), (mine[0], "daisy", 0, 1)));
        // Four flowers on one cube are accepted in another test, so here it is the fifth that is
        // too many, although its bed and seed are used once.
        Refused(() => Save((mine[0], "daisy", 0, 0), (mine[1], "daisy", 0, 1), (mine[2], "daisy", 0, 2), (tulips[0], "tulip", 0, 3),
            (tulips[1], "tulip", 0, 4)));
        // Bob's seed is his own this time, but the room isn't.
        Refused(() => SaveAs(Bob, (theirs[0], "daisy", 0, 0)));
        // A refused list must leave nothing behind, not even those of its flowers that would have
        // been fine alone.
        Assert.Empty(rooms.Room(Ann)["space_info"]["flowers"]);
        Assert.Equal(3, Seeds("daisy").Length);

        static void Refused(Action save) => Assert.Throws<ServerError>(save);
    }

    [Fact]
    public void Flowers_go_along_when_cubes_come_and_wait_as_seeds_when_there_is_no_bed_left()
    {
        string[] seeds = [.. Seeds("daisy"), Seeds("tulip")[0]];
        Save([.. seeds.Select((id, i) => (id, i < 3 ? "daisy" : "tulip", 0, i))]);
        rooms.Clock.Advance(4 * 60);
        // A second cube is put straight into the store as Ann's, so that the room saved below may
        // have one.
        rooms.Store.Run($"insert into owned(object_id, user, asset, at) values(9001, {Ann}, 'space_cube', 0)");
        var room = rooms.Room(Ann)["space_info"].DeepClone();
        // The new cube is a copy of the first with index 1, set 16 further along x. All the
        // flowers are then sent over to it.
        var next = room["block_infos"][0].DeepClone();
        (next["index"], next["position"]["x"]) = (1, 16);
        ((JArray)room["block_infos"]).Add(next);
        foreach (var flower in room["flowers"]) flower["block_index"] = 1;

        // One was sent to where another one stands.
        room["flowers"][3]["pos_index"] = 2;
        var saved = rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = room })["space_info"]["flowers"];
        // Place 2 is already taken by the third daisy, so the tulip gets cube -1, which stands for
        // waiting without a bed. The save itself isn't refused.
        Assert.Equal([1, 1, 1, -1], saved.Select(f => (int)f["block_index"]));
        // Energy is collected by cube, and asking for index 1 shows that the three flowers there
        // now count for the new cube.
        Assert.Equal(15, (int)rooms.Post(Ann, "api/proxy/userspace/energy/receive", new { space_id = Ann, block_index = 1 })
            ["space_opt_res"]["space_level_info"]["current_energy_points"]);

        // It is older than what is sown today.
        Assert.Contains(seeds[3], Seeds("tulip"));
        Save([.. seeds.Select((id, i) => (id, i < 3 ? "daisy" : "tulip", 1, i))]);
        // The tulip goes to the free place 3 and is in bloom at once, so the age it had before
        // waiting was kept.
        Assert.Equal(2, (int)Detail(Ann, seeds[3])["status"]);
    }

    [Fact]
    public void A_flower_that_withered_while_it_waited_for_a_bed_is_sown_anew()
    {
        var id = Seeds("daisy")[0];
        // Cube -1 leaves the flower without a bed from the start.
        Save((id, "daisy", -1, 0));
        // Five days are longer than the four a flower lasts, so it would be withered by now.
        // Status 1 below shows that sowing starts it afresh.
        rooms.Clock.Advance(5 * 24 * 3600);
        Save((id, "daisy", 0, 0));
        Assert.Equal(1, (int)Detail(Ann, id)["status"]);
    }

    [Fact]
    public void A_clock_that_was_behind_for_a_while_ages_no_flower()
    {
        const int Month = 30 * 24 * 3600;
        var id = Seeds("daisy")[0];
        Save((id, "daisy", 0, 0));
        rooms.Clock.Advance(4 * 60);
        // The steps of -30, -30 and +60 days add up to nothing, so the clock ends where it began,
        // four minutes after sowing.
        foreach (var seconds in new[] { -Month, -Month, 2 * Month })
        {
            rooms.Clock.Advance(seconds);
            // The look makes the server deal with the wrong time, and the restart makes it go on
            // from what it stored then.
            Detail(Ann, id);
            rooms.Restart();
        }
        var flower = Detail(Ann, id);
        // Four days are 5760 minutes. Less the four already lived that leaves 5756, or 345,360,000
        // milliseconds, as if the clock had never been wrong.
        Assert.Equal((2, (4 * 24 * 60 - 4) * 60_000), ((int)flower["status"], (int)flower["count_down_to_wither"]));
    }

    [Fact]
    public void Only_owners_see_which_beds_are_new()
    {
        // Looking at the room comes first, because the update below changes just a row that is
        // already there.
        rooms.Room(Ann);
        rooms.Store.Run($"update garden set unseen = 1 where space = {Ann}");
        Assert.Equal((1, 0), (New(Ann), New(Bob)));

        int New(string viewer) => (int)rooms.Room(viewer)["flower_info"]["new_slot_count"];
    }

    [Fact]
    public void Nothing_waits_for_a_future_that_only_a_wrong_clock_knew()
    {
        var id = Seeds("daisy")[0];
        rooms.Clock.Advance(9 * 24 * 3600);
        Save((id, "daisy", 0, 0));
        rooms.Clock.Advance(-9 * 24 * 3600);
        // The flower was sown nine days ahead of this time. This look lets the server notice it,
        // and three minutes later the flower must bloom like one sown now, with no wait left for
        // its energy.
        Detail(Ann, id);
        rooms.Clock.Advance(3 * 60);
        Assert.Equal((2, 0), ((int)Detail(Ann, id)["status"], (int)Detail(Ann, id)["count_down_to_next_energy"]));
    }

    [Fact]
    public void A_newcomer_chooses_a_first_flower_once()
    {
        int Choose() => (int)rooms.Post(Ann, Flower + "init_gift", new { asset_id = "tulip" })["new_slot_num"];
        // The calls run from left to right: the first choice brings three new beds, the second
        // none.
        Assert.Equal((3, 0), (Choose(), Choose()));
        Assert.Equal(5, Seeds("tulip").Length);
    }
}
