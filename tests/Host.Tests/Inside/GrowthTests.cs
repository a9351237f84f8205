/*
 * Drives a room's economy through the server's request paths: energy from flowers, growth points,
 * levels and beds, seeds, membership and the merchant. Requests go out as one of the test users
 * and the JSON answers are compared, while time passes by moving the clock of TestRooms. xUnit
 * builds a new instance for each test case, so store, clock and told changes start afresh and
 * Dispose ends them. Most steps build on earlier ones: flowers must be planted before energy is
 * collected, and some answers use up the news they carry, so the order of reads matters too.
 */
using System;
using System.Linq;
using Host.Server;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

public sealed class GrowthTests : IDisposable
{
    /// <summary>
    /// In seconds, the unit that Clock.Advance takes; the tests also pass it negative values to
    /// turn the clock back.
    /// </summary>
    const double Hour = 3600;
    const string Us = "api/proxy/userspace/";
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// The cast holds only for paths that answer with an object. Calls whose answer may be
    /// something else, or that lie outside this prefix, use rooms.Post directly.
    /// </summary>
    JObject Ask(string user, string path, object parameters = null) => (JObject)rooms.Post(user, Us + path, parameters ?? new { });

    /// <summary>
    /// The room is Ann's whoever asks, so the user decides only who receives the energy. The cube
    /// must be the one the flowers stand in, which is 0 after Plant.
    /// </summary>
    JObject Collect(string user, int cube = 0) =>
        Ask(user, "energy/receive", new { space_id = Ann, block_index = cube, guide_drop = 0 });

    /// <summary>
    /// Fails when nothing is thrown or when the exception is of another type, so a returned code
    /// proves that the server refused.
    /// </summary>
    int Refused(Action act) => Assert.Throws<ServerError>(act).Code;

    /// <summary>Ann's daisies, in bloom.</summary>
    void Plant(int count)
    {
        // First throws when Ann owns no daisies, which stops a test here instead of at a later
        // count.
        var seeds = Ask(Ann, "flower/own_list", new { type = 0, last_id = "" })["list"].First(kind =>
            (string)kind["asset_id"] == "daisy")["object_id_list"];
        // Four positions are listed, so a count above four would run past the end of the array if
        // Ann had that many seeds.
        var beds = new[] { 0, 1, 2, 3 };
        // The list stands for the whole planting and not for an addition: the replanting test
        // clears the beds by sending an empty one.
        Ask(Ann, "flower/save", new
        {
            space_id = Ann, guide_mature = 0,
            flowers = seeds.Take(count).Select((id, i) =>
                new { object_id = (string)id, asset_id = "daisy", block_index = 0, pos_index = beds[i], extra = "", owner = Ann }),
        });
        // The flowers need this time to bloom. Tests collect directly after Plant and would be
        // refused without it.
        rooms.Clock.Advance(240);
    }

    /// <summary>The points as each panel has them, which must be one number.</summary>
    int Points()
    {
        int[] all =
        [
            (int)Ask(Ann, "growth/my_growth")["space_growth_points"]["current"],
            (int)Ask(Ann, "growth/history", new { type = 1, last_id = "" })["space_growth_points"]["current"],
            (int)Ask(Ann, "growth/pay_upgrade_conf")["current_points"],
            (int)Ask(Ann, "xp/info", new { space_id = Ann })["space_current_xp_points"]["current_xp_points"],
        ];
        // Distinct leaves one number when the four panels agree, as 5, 5, 5, 5 becomes 5. A panel
        // that differs leaves two, and Single fails.
        return Assert.Single(all.Distinct());
    }

    [Fact]
    public void Energy_is_there_once()
    {
        Plant(2);
        // Both daisies stand in cube 0, so cube 3 has nothing to give. The refusal must not use up
        // the energy that the next line collects.
        Assert.Equal(404, Refused(() => Collect(Ann, 3)));
        var change = Collect(Ann)["space_opt_res"];
        Assert.Equal(10, (int)change["space_level_info"]["current_energy_points"]);
        // Collecting starts the wait for the next energy at once, and the answer already carries
        // it for the flowers that changed.
        Assert.All(change["change_flower"].Values(), flower => Assert.True((long)flower["count_down_to_next_energy"] > 0));

        // Nor for others, nor with another time on the computer's clock.
        Assert.Equal(404, Refused(() => Collect(Ann)));
        Assert.Equal(404, Refused(() => Collect(Bob)));
        // A day back must not make the flowers ready again; what was collected stays collected
        // whatever the clock says.
        rooms.Clock.Advance(-1 * 24 * Hour);
        Assert.Equal(404, Refused(() => Collect(Ann)));
        // From 24 hours before the harvest, 25 hours forward is one hour after it. That is enough
        // for new energy, which Bob then takes.
        rooms.Clock.Advance(25 * Hour);
        Collect(Bob);
        // Bob is credited with 4 points for his harvest, while Ann's own record still counts one
        // receipt: what a guest takes is not booked as hers.
        Assert.Equal((2 + 2, 1), ((int)Ask(Bob, "energy/record", new { last_id = "" })["xp_num"],
            (int)Ask(Ann, "energy/record", new { last_id = "" })["receive_time"]));
        // The record is Bob's, but the person it names is the owner of the room he took from.
        Assert.Equal(("room_energy_friend", Ann),
            ((string)Ask(Bob, "energy/record")["record_list"][0]["intro_key"],
            (string)Ask(Bob, "energy/record")["record_list"][0]["userid"]));
    }

    [Fact]
    public void A_visit_counts_the_same_everywhere_and_once_a_day()
    {
        rooms.Room(Ann);
        Assert.Equal(0, Points());
        rooms.Enter(Bob);
        // Bob is a friend and brings Growth.OfFriends. Dan, further down, brings the points of an
        // ordinary visit, so the two sums show which rule was applied.
        Assert.Equal(Growth.OfFriends, Points());
        // Leaving first makes the next line a real second visit. It adds nothing, because Bob has
        // already counted today.
        rooms.Leave(Bob);
        rooms.Enter(Bob);
        rooms.Enter(Dan);
        Assert.Equal(Growth.OfFriends + Care.Visit.Points, Points());
        // Newest first, with one row for each guest: Bob's second visit left no event behind.
        Assert.Equal([Dan, Bob], rooms.Store.Rows($"select user from growth_event order by id desc").Select(row => row.Text(0)));
        var today = rooms.Clock.GetUtcNow();
        rooms.Clock.Advance(1 * 24 * Hour);
        rooms.Leave(Bob);
        rooms.Enter(Bob);
        Assert.Equal(2 * Growth.OfFriends + Care.Visit.Points, Points());
        // The difference is negative, about -86400 seconds, and puts the clock back on the first
        // day. Bob has counted there already, so his next visit must leave the sum as it was.
        rooms.Clock.Advance((today - rooms.Clock.GetUtcNow()).TotalSeconds);
        rooms.Leave(Bob);
        rooms.Enter(Bob);
        Assert.Equal(2 * Growth.OfFriends + Care.Visit.Points, Points());
    }

    [Fact]
    public void A_day_has_its_measure_and_levels_bring_beds()
    {
        // Nine clicks are more than the day allows, so the points stop at Care.Poke.ADay times the
        // points of one.
        for (var i = 0; i < 9; i++) Ask(Ann, "prop/click", new { space_id = Ann });
        Assert.Equal(Care.Poke.ADay * Care.Poke.Points, Points());
        Ask(Bob, "prop/click", new { space_id = Ann });
        // Bob's click comes on top of Ann's nine, and the task still shows five completed, so it
        // never runs past its measure.
        Assert.Equal(5, (int)Ask(Ann, "growth/my_growth")["interact_task_list"][0]["completed_number"]);
        rooms.Enter(Bob);
        // Kept in a variable because reading the room uses up the news of the level:
        // has_upgrade_level is 1 in this answer and 0 in the next.
        var room = rooms.Room(Ann);
        Assert.Equal((2, 5, 1), ((int)room["space_level_info"]["space_level"], (int)room["flower_info"]["flower_slot_count"],
            (int)room["space_level_info"]["has_upgrade_level"]));
        Assert.Equal(0, (int)rooms.Room(Ann)["space_level_info"]["has_upgrade_level"]);
        Assert.True((long)room["reward_info"]["secret_shop_end_time"] > rooms.Clock.GetUtcNow().ToUnixTimeMilliseconds());
    }

    /// <summary>What the owner was told last of how the room has grown.</summary>
    JToken Heard() => rooms.Told.Last(t => t.User == Ann && (int?)t.Change["opt_type"] == RoomChange.Result).Change["opt_data"];

    [Theory, InlineData(false), InlineData(true)]
    public void An_owner_at_home_hears_of_a_new_level_and_its_bed(bool isPoked)
    {
        // Ann has to be in her room before the level changes, since this test is about what an
        // owner at home is told.
        rooms.Enter(Ann);
        // Starts Ann at 19, so close to level 2 that one click of hers or one visit by Bob reaches
        // it. Both ways must lead to the same message.
        rooms.Store.Run($"insert into growth values({Ann}, 19, 0, 1, 0)");
        if (isPoked) Ask(Ann, "prop/click", new { space_id = Ann });
        else rooms.Enter(Bob);
        Assert.Equal((2, 5, 1), ((int)Heard()["space_level_info"]["space_level"], (int)Heard()["flower_slot_count"], (int)Heard()["new_slot_count"]));
    }

    [Fact]
    public void A_cube_that_comes_with_a_level_is_news_until_the_room_is_decorated()
    {
        rooms.Enter(Ann);
        Assert.Equal(0, (int)rooms.Room(Ann)["has_new_room"]);
        // As above, but at 119 a single click brings a level that comes with a second cube.
        rooms.Store.Run($"insert into growth values({Ann}, 119, 2, 3, 0)");
        Ask(Ann, "prop/click", new { space_id = Ann });
        Assert.Equal((2, 1), ((int)Heard()["room_count"], (int)Heard()["new_room_count"]));
        // The new cube is news for the owner alone; Bob looks at the same room and gets 0.
        Assert.Equal((1, 0), ((int)rooms.Room(Ann)["has_new_room"], (int)rooms.Room(Bob)["has_new_room"]));
        // Sends back the decoration exactly as it stands. Saving is what ends the news, whether or
        // not anything was moved, and the count of cubes stays 2.
        rooms.Ask(Ann, "save_decoration", new { space_id = Ann, space_info = rooms.Room(Ann)["space_info"] });
        Assert.Equal((0, 2), ((int)rooms.Room(Ann)["has_new_room"], (int)rooms.Room(Ann)["room_count"]));
    }

    [Fact]
    public void Energy_waits_where_one_lives_not_where_one_only_asked_to()
    {
        Plant(1);
        // Asks the server anew at each use, so the same call can be compared before and after Dan
        // is let in.
        int Waits() => (int)Ask(Dan, "has_energy")["pin_has_energy"];
        Ask(Dan, "roommate/apply", new { space_id = Ann });
        Assert.Equal(0, Waits());
        // Only Ann's consent makes Dan live there. His application alone left the answer at 0
        // although a flower was in bloom.
        Ask(Ann, "roommate/apply_handle", new { apply_userid = Dan, operation = 1, space_id = Ann });
        rooms.Clock.Advance(61);
        Assert.Equal(1, Waits());
        var home = Ask(Dan, "roommate/pin_list_v2", new { last_id = 0 })["space_list"].Single();
        Assert.Equal((1, 1), ((int)home["has_energy"], (int)home["flowers"]["flower_types"]));
    }

    [Fact]
    public void A_flower_that_is_planted_anew_gives_energy_no_sooner()
    {
        Plant(1);
        Collect(Ann);
        // An empty list takes the daisy out of its bed, so that the next Plant really puts it in
        // again.
        Ask(Ann, "flower/save", new { space_id = Ann, guide_mature = 0, flowers = Array.Empty<object>() });
        Plant(1);
        // Plant let 240 seconds pass and the daisy blooms, yet the wait since the harvest goes on.
        // Otherwise replanting would be a way to get energy every few minutes.
        Assert.Equal(404, Refused(() => Collect(Ann)));
        // Now 240 + 3600 = 3840 seconds lie between the harvest and the next try, and the energy
        // is there.
        rooms.Clock.Advance(Hour);
        Collect(Ann);
    }

    [Fact]
    public void A_bed_for_coins_comes_once_and_not_again_with_its_level()
    {
        var offer = Ask(Ann, "growth/pay_upgrade_conf");
        // Buys what the caller has seen, by its sku and snapshot, so a test can also send an offer
        // that has become out of date.
        JToken Buy(JToken seen) => rooms.Post(Ann, "api/proxy/order-api/orvane/merrow/purchase/goods_purchase_mix",
            new { order_info = new[] { new { item_id = (string)seen["sku_id"], cnt = 1, snapshot_id = (string)seen["snapshot_id"],
                item_type = "sku" } } });
        Buy(offer);
        // The first purchase changed what is on offer, so the old snapshot is refused with -104
        // and a repeated request does not pay twice.
        Assert.Equal(-104, Refused(() => Buy(offer)));
        Assert.Equal(5, (int)rooms.Room(Ann)["flower_info"]["flower_slot_count"]);
        // Two visits lift the room to level 2, which would bring the fifth bed. Ann has bought
        // that one already, so the count stays 5 and does not become 6.
        foreach (var guest in new[] { Bob, Cat }) rooms.Enter(guest);
        Assert.Equal((2, 5), ((int)rooms.Room(Ann)["space_level_info"]["space_level"],
            (int)rooms.Room(Ann)["flower_info"]["flower_slot_count"]));
        // The pattern with var matches whatever comes and only names the offer; the price ends the
        // loop. Prices are in coins and the purse in parts, 10,000 to a coin, so a price of 3
        // needs 30,000 parts.
        while (Ask(Ann, "growth/pay_upgrade_conf") is var next
            && (int)next["price"] * 10_000L <= (long)rooms.Post(Ann, "phone/purse", new { })["parts"]) Buy(next);
        // The offer is fresh here, so the refusal is about the money: -103, where an outdated
        // offer gave -104.
        Assert.Equal(-103, Refused(() => Buy(Ask(Ann, "growth/pay_upgrade_conf"))));
    }

    [Fact]
    public void Pollen_becomes_one_seed()
    {
        Plant(1);
        for (var i = 0; i < Energy.PollenForASeed; i++)
        {
            Collect(Ann);
            // Energy must be ready again before the next round, or Collect would throw.
            rooms.Clock.Advance(2 * Hour);
        }
        var pollen = Assert.Single(Ask(Ann, "flower/pollen", new { last_id = "", type = 0 })["pollen_list"]);
        Assert.Equal((5, 5, "Daisy"), ((int)pollen["have_num"], (int)pollen["num"], (string)pollen["name_key"]));
        Assert.Equal(0, (int)Ask(Ann, "flower/pollen_change", new { asset_id = "daisy", have_num = 5 })["remain_num"]);
        // The five pollen went into the first seed. Sending the same request again finds none and
        // must not make another.
        Assert.Equal(404, Refused(() => Ask(Ann, "flower/pollen_change", new { asset_id = "daisy", have_num = 5 })));
    }

    [Fact]
    public void Membership_is_paid_once_and_counts_at_once()
    {
        JObject Join() => (JObject)rooms.Post(Ann, "phone/membership/join", new { });
        // Counted in parts, which is why the price is multiplied by 10,000 below.
        long Coins() => (long)rooms.Post(Ann, "phone/purse", new { })["parts"];
        var before = Coins();
        var price = (long)rooms.Post(Ann, "phone/membership", new { })["price"];
        Assert.True((bool)Join()["is_member"]);
        // Joining a second time is accepted without an error but takes no money, as the purse
        // shows: it has lost one price and not two.
        Join();
        Assert.Equal(before - price * 10_000, Coins());
        Assert.Equal(Growth.ADayForMembers, (int)Ask(Ann, "growth/my_growth")["space_growth_points"]["obtained_today_upper_limit"]);
    }

    [Fact]
    public void Members_backgrounds_hang_with_members()
    {
        string Choose(string id)
        {
            // Sets the background and reads it back by another path, so the result is what the
            // server kept. A refusal comes from this first call.
            rooms.Post(Ann, "api/proxy/space/v1/conversation/setbackground", new { conv_type = 1, conv_id = Bob, backg_id = id });
            return (string)rooms.Post(Ann, "phone/chat/background", new { targetId = Bob })["backg_id"];
        }

        Assert.Equal(400, Refused(() => Choose("sea")));
        rooms.Post(Ann, "phone/membership/join", new { });
        Assert.Equal("sea", Choose("sea"));
        Assert.Equal("", Choose("room"));
    }

    [Fact]
    public void The_merchant_waves_until_seen_and_takes_energy()
    {
        Assert.Equal(1, (int)Ask(Ann, "secretshop/new_refresh", new { space_id = Ann })["has_new_refresh"]);
        // Looking at the offers is what ends the waving, so the first question about it has to
        // come before this line.
        var offers = (JObject)rooms.Post(Ann, "phone/merchant", new { });
        Assert.Equal(0, (int)Ask(Ann, "secretshop/new_refresh", new { space_id = Ann })["has_new_refresh"]);
        var seed = offers["offers"][0];
        JToken Trade(int price) => rooms.Post(Ann, "phone/merchant/trade", new { asset_id = (string)seed["asset_id"], price });
        // The price is right but Ann has no energy to pay with: 400. The wrong price on the next
        // line gives -104 although she is just as poor, so the price is compared first.
        Assert.Equal(400, Refused(() => Trade((int)seed["price"])));
        Assert.Equal(-104, Refused(() => Trade(1)));
        // Exactly the price, so that the trade must leave 0, both in its own answer and in what
        // Ann is told afterwards.
        rooms.Store.Run($"insert into energy values({Ann}, {(int)seed["price"]})");
        Assert.Equal(0, (int)Trade((int)seed["price"])["energy"]);
        Assert.Equal(0, (int)Heard()["space_level_info"]["current_energy_points"]);
    }
}
