/*
 * Buys things for rooms and checks offers, prices and the balance. An offer carries a snapshot_id
 * for what the buyer saw, and Buy sends it back, so a purchase on an outdated snapshot is refused
 * with Sales.PriceChanged. The tests compare Balance before and after, because a refused order
 * must cost nothing and a successful one exactly its price.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>What is for sale for rooms, and at which price.</summary>
public sealed class RoomShopTests : IDisposable
{
    const string Assets = "api/proxy/economy-go/asset/";
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    JToken[] Offers(string unit) => [.. rooms.Post(Ann, "phone/goods", new { item_id = new[] { unit } })["list"].SelectMany(card => card["item_list"])];

    /// <summary>
    /// Asks the server at each read, so a value from before a purchase has to be kept in a
    /// variable.
    /// </summary>
    long Balance => (long)rooms.Post(Ann, "phone/purse", new { })["parts"];

    JToken Buy(string unit, int count, JToken snapshot) =>
        rooms.Post(Ann, "phone/buy", new { items = new[] { new { item_id = unit, count, snapshot_id = snapshot } } });

    [Fact]
    public void Menus_lead_to_what_is_for_sale()
    {
        var menus = rooms.Post(Ann, Assets + "getspaceshopmenu", new { })["list"];
        Assert.True(menus.Count() > 0);
        var seats = menus[0]["child_list"].First(menu => (string)menu["name_key"] == "room_goods_seat");
        var page = rooms.Post(Ann, Assets + "getspaceshopasset", new { menu_id = seats["menu_id"], last_id = 0 });
        Assert.Equal(((int)seats["menu_id"], -1), ((int)page["menu_id"], (int)page["last_id"]));
        // What has no price isn't sold.
        Assert.Equal(["chair"], page["list"].Select(card => (string)card["card_id"]));
    }

    [Fact]
    public void Who_saw_another_price_is_asked_again()
    {
        JToken Wardrobe() => Offers("sku_wardrobe").Single();
        // Each offer is read before the clock moves on, so days[0] is the first day and the clock
        // ends on the fifth. ToArray runs this once; enumerating the query again would move the
        // clock another four days.
        var days = Enumerable.Range(0, 4).Select(_ =>
        {
            var offer = Wardrobe();
            rooms.Clock.Advance(86_400);
            return (Price: (long?)offer["campaign_list"].FirstOrDefault()?["price"] ?? (long)offer["origin_price"], Snapshot: offer["snapshot_id"]);
        }).ToArray();
        Assert.Equal([800_000, 1_000_000, 1_000_000, 1_000_000], days.Select(day => day.Price).Order());

        var (today, before) = (Wardrobe(), Balance);
        var other = days.First(day => (string)day.Snapshot != (string)today["snapshot_id"]).Snapshot;
        Assert.Equal(Sales.PriceChanged, Assert.Throws<ServerError>(() => Buy("sku_wardrobe", 1, other)).Code);
        Assert.Equal(before, Balance);
        Buy("sku_wardrobe", 2, today["snapshot_id"]);
        // The fifth day costs the same as the first, whichever of the four days had the lower
        // price.
        Assert.Equal(before - 2 * days[0].Price, Balance);
    }

    [Fact]
    public void A_second_tap_buys_no_second_cube()
    {
        JToken Cube() => rooms.Post(Ann, Assets + "getskuroom", new { })["detail"];
        int Total() => (int)rooms.Post(Ann, "api/proxy/userspace/room/infov1", new { userid = Ann })["room_total"];
        var (seen, before) = (Cube(), Balance);
        Buy((string)seen["sku_id"], 1, seen["snapshot_id"]);
        // The first purchase makes the snapshot outdated, so the same tap sent twice buys one
        // cube. A freshly read snapshot buys the next one.
        Assert.Equal(Sales.PriceChanged, Assert.Throws<ServerError>(() => Buy((string)seen["sku_id"], 1, seen["snapshot_id"])).Code);
        Assert.Equal((1, before - (long)seen["price"]), (Total(), Balance));
        Buy((string)seen["sku_id"], 1, Cube()["snapshot_id"]);
        Assert.Equal(2, Total());
    }

    [Fact]
    public void Nobody_gets_more_than_they_may_have_or_can_pay()
    {
        var (offer, before) = (Offers("sku_chair").Single(), Balance);
        foreach (var count in new[] { 0, 60, 99 }) Assert.Throws<ServerError>(() => Buy("sku_chair", count, offer["snapshot_id"]));
        // One wall of a kind is enough, also when an order names it twice.
        var wall = new { item_id = "sku_stripes", count = 1 };
        Assert.Throws<ServerError>(() => rooms.Post(Ann, "phone/buy", new { items = new[] { wall, wall } }));
        Assert.Equal(before, Balance);
        // The first filling gives 200 and a second one nothing. The balance counts in smaller
        // parts: 200 given add 2,000,000, so one is 10,000 parts.
        Assert.Equal(200, (int)rooms.Post(Ann, "phone/purse/fill", new { })["given"]);
        Assert.Equal(0, (int)rooms.Post(Ann, "phone/purse/fill", new { })["given"]);
        Assert.Equal(before + 2_000_000, Balance);
    }

    [Fact]
    public void Who_buys_a_set_has_each_of_its_things()
    {
        var (offer, before) = (Offers("sku_tea").Single(), Balance);
        Assert.Equal(["table", "chair"], offer["content_list"].Select(content => (string)content["id"]));
        var bought = Buy("sku_tea", 2, offer["snapshot_id"]);
        // Two sets cost 1,000,000 parts, 500,000 each, and bring two tables and two chairs, listed
        // by their object ids.
        Assert.Equal(["table:2", "chair:2"], bought["assets_info"].Select(a => $"{a["asset_id"]}:{a["object_id_list"].Count()}"));
        Assert.Equal(before - 1_000_000, Balance);
    }
}
