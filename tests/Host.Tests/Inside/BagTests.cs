/*
 * Checks the bag and its consumables through the server's own requests. ThingsOf lists the object
 * ids under one tab, and Use spends one of them in Ann's room, whoever the user is. TestRooms
 * holds the server and a clock the tests move by hand, so effects lasting hours end at once; it is
 * made anew for each test and disposed after it.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>What people carry with them, and what is used up in a room.</summary>
public sealed class BagTests : IDisposable
{
    const string Bag = "api/proxy/economy-go/asset/space/interact-menu/", Props = "api/proxy/userspace/prop/";
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    JToken[] Tabs(string user) => [.. rooms.Post(user, Bag + "consumables", new { })["list"]];

    /// <summary>
    /// Finds the tab's menu_id by its name key and then asks for that tab's cards; a missing tab
    /// makes First throw. Of each card, the first item's first content list is read.
    /// </summary>
    string[] ThingsOf(string user, string tab) => [.. rooms.Post(user, Bag + "assets", new { menu_id = Tabs(user).First(t => (string)t["name_key"] == "room_goods_" + tab)["menu_id"], last_id = 0 })
        ["list"].SelectMany(card => card["item_list"][0]["content_list"][0]["object_list"]).Select(one => (string)one["object_id"])];

    JToken Use(string user, string asset, string thing) => rooms.Post(user, Props + "consume", new { space_id = Ann, object_id = thing, asset_id = asset });

    [Fact]
    public void Fireworks_go_up_once_and_everybody_inside_hears_of_it()
    {
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        var fireworks = ThingsOf(Bob, "fireworks");
        Assert.Equal(2, fireworks.Length);
        Assert.Throws<ServerError>(() => Use(Ann, "firework_peony", fireworks[0]));
        // Takes away the news gathered so far, from entering for instance, so that the next call
        // shows just what the fireworks caused.
        rooms.News();

        Use(Bob, "firework_peony", fireworks[0]);
        Assert.Equal([Ann + ":ConsumeProps"], rooms.News());
        Assert.Throws<ServerError>(() => Use(Bob, "firework_peony", fireworks[0]));
        Assert.Equal(fireworks[1..], ThingsOf(Bob, "fireworks"));
    }

    [Fact]
    public void Another_ones_weather_stays_until_its_time_is_up()
    {
        rooms.Enter(Ann);
        rooms.Enter(Bob);
        JToken Weather() => rooms.Room(Cat)["space_info"]["weather_stick"];
        var stick = ThingsOf(Bob, "weather").Single();
        Assert.Equal(1, (int)Use(Bob, "stick_snow", stick)["result"]["effect_hour"]);
        rooms.Leave(Bob);
        rooms.Restart();
        Assert.Equal(stick, (string)Weather()["object_id"]);
        rooms.Clock.Advance(3601);
        // One effect hour is 3600 seconds, and 3601 have passed. The cast lets the check pass both
        // when weather_stick is no longer an object and when it has no object_id.
        Assert.Null((string)(Weather() as JObject)?["object_id"]);
    }

    [Fact]
    public void What_furnishes_a_room_is_not_in_the_bag()
    {
        rooms.Room(Ann);
        Assert.Empty(ThingsOf(Ann, "seat"));
        rooms.Post(Ann, "phone/buy", new { items = new[] { new { item_id = "sku_chair", count = 1, snapshot_id = "" } } });
        // The bought chair is the one seat listed; opening the room before had put none under this
        // tab.
        Assert.Single(ThingsOf(Ann, "seat"));
    }

    [Fact]
    public void Fertilizer_works_for_hours_and_what_flowers_cannot_take_stays_in_the_bag()
    {
        rooms.Enter(Ann);
        rooms.Post(Ann, "phone/buy", new { items = new[] { new { item_id = "sku_food_flowers", count = 3, snapshot_id = "" } } });
        int Works() => (int)rooms.Room(Ann)["space_buff_info"]["prop_list"].First(boost => (string)boost["name"] == "fertilizer")["prop_num"];
        Assert.Equal(0, Works());
        // Three were bought, but four are tried, so one was in the bag before. The first three are
        // accepted and the fourth reports the limit. ThingsOf returns an array, so using things up
        // does not disturb the loop.
        Assert.Equal([0, 0, 0, 1], ThingsOf(Ann, "fertilizer").Select(thing => (int)Use(Ann, "food_flowers", thing)["result"]["reach_upper_limit"]));
        Assert.Single(ThingsOf(Ann, "fertilizer"));
        rooms.Restart();
        // The three together last 12 hours: prop_num is still 1 after 43,199 seconds and 0 after
        // 43,200. The restart in between must not lose them.
        rooms.Clock.Advance(12 * 3600 - 1);
        Assert.Equal(1, Works());
        rooms.Clock.Advance(1);
        Assert.Equal(0, Works());
    }
}
