/*
 * Checks buying, daily coins, wearing and browsing through a phone that runs over a small made-up
 * catalogue. The phone field writes the catalogue files, and the tests then talk to the phone by
 * requests and judge its answers. xUnit makes a new instance of the class for each test, so
 * nothing bought in one is owned in another. The prices are chosen to fit the starting balance, so
 * changing one upsets the sums the tests rely on.
 */
using System;
using System.IO;
using System.Linq;
using Host.Records;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

public sealed class ShopTests : IDisposable
{
    readonly TestPhone phone = new(content =>
    {
        Directory.CreateDirectory(Path.Combine(content, "server"));
        File.WriteAllText(Path.Combine(content, "server", "dress.json"), """
            {"menus": [{"id": 1, "name_key": "tops", "wear": "dress", "items": [{"asset_id": "11", "price": 2000000}, {"asset_id": "12"}, {"asset_id": "13", "price": 3000001}]},
                       {"id": 2, "name_key": "eyes", "wear": "facial", "items": [{"asset_id": "21"}]}]}
            """);
        // With two dollar signs only doubled braces are filled in, so the single ones stay JSON:
        // this gives c1 to c100, more than the paging test gets by hand.
        var many = string.Join(",", Enumerable.Range(1, 100).Select(i => $$"""{"asset_id": "c{{i}}"}"""));
        // This text isn't interpolated, so its braces can stand as they are and MANY is put in
        // afterwards. Menu 5 has no items itself, only a child menu 6 that holds the hundred.
        File.WriteAllText(Path.Combine(content, "server", "menus.json"), """{"chat": {"menus": [{"id": 5, "name_key": "fun", "menus": [{"id": 6, "items": [MANY]}]}]}, "room": {"menus": [{"id": 7, "items": [{"asset_id": "lamp", "price": 500000}]}]}}""".Replace("MANY", many));
    });

    public void Dispose() => phone.Dispose();

    [Fact]
    public void Buying_moves_coins_and_things_or_neither()
    {
        JToken Buy(params (string Thing, JToken Count)[] wishes) => phone.Request("phone/buy", new JObject
        {
            ["items"] = new JArray(wishes.Select(w => new JObject { ["item_id"] = "sku_" + w.Thing, ["count"] = w.Count })),
        }, "POST");
        // Asks the server anew at each call, so price and ownership are those of that moment.
        GoodsCard Top() => GoodsCard.ReadAll(phone.Request("api/proxy/economy-go/asset/getdressasset", new JObject { ["menu_id"] = 1 })["result"]).First();

        Assert.Equal(("sku", 2_000_000), (Top().Kind, Top().Price));
        // Together these cost 5,000,001, one more than the purse holds. Thing 11 alone could be
        // paid, so the next line shows that a refused basket leaves nothing behind.
        Assert.NotEqual(0, (int)Buy(("11", 1), ("13", 1))["code"]);
        Assert.Empty(Top().Offers[0].Owned);
        // 2,000,000 + 2 × 500,000 = 3,000,000, which leaves the 2,000,000 checked at the end. Each
        // of the two lamps gets an object id of its own.
        var bought = Buy(("11", 1), ("lamp", 2))["result"];
        Assert.Equal(2, bought["assets_info"].Single(a => (string)a["asset_id"] == "lamp")["object_id_list"].Count());
        Assert.Equal((0, 1), (Top().Price, Top().Offers[0].Owned.Count));
        // Refused are clothes already owned, two of the same clothes, and counts that are no
        // number, too large, zero or null. The balance on the next line shows that none of these
        // took coins.
        foreach (var (thing, count) in new (string, JToken)[] { ("11", 1), ("12", 2), ("lamp", "abc"), ("lamp", 1e30), ("lamp", 0), ("lamp", null) }) Assert.NotEqual(0, (int)Buy((thing, count))["code"]);
        Assert.Equal("2000000", (string)phone.Call("UnityItemShopService", "creditCheck")["result"]["balance"]);
    }

    [Fact]
    public void There_are_some_coins_every_day()
    {
        (int Given, string Balance) Today() => ((int)phone.Ask("phone/purse/today")["given"], (string)phone.Ask("phone/purse")["balance"]);
        // The tuple is filled from left to right, so the balance is read after the day's coins
        // were asked for and already includes them.
        Assert.Equal((0, "500"), Today());
        phone.Clock.Advance(86_400);
        Assert.Equal((20, "520"), Today());
        // Asking again on the same day gives nothing and leaves the balance alone.
        Assert.Equal((0, "520"), Today());
    }

    [Fact]
    public void Only_what_is_free_or_paid_can_be_worn()
    {
        int Wear(params string[] things) => (int)phone.Request("user/user/info/saveprofile", new JObject
        {
            ["user_profile"] = new JObject { ["profile"] = new JObject { ["user_profile"] = Outfit.Of(things).Write() }.ToString() },
        }, "POST")["code"];

        Assert.Equal(0, Wear("12", "21"));
        // One unpaid thing is enough to refuse the whole outfit, though 12 is free.
        Assert.NotEqual(0, Wear("12", "11"));
        // An id from no menu, shaped like a path, is refused as well.
        Assert.NotEqual(0, Wear("../../nothing"));
        // No count is sent here and the purchase still works, unlike the explicit null refused in
        // the buying test.
        phone.Request("phone/buy", new JObject { ["items"] = new JArray(new JObject { ["item_id"] = "sku_11" }) }, "POST");
        Assert.Equal(0, Wear("12", "11"));
    }

    [Fact]
    public void Pages_of_a_menu_join_to_all_its_cards()
    {
        var tree = phone.Request("api/proxy/economy-go/asset/getchatmenu")["result"]["list"];
        Assert.Equal(6, (int)tree[0]["child_list"][0]["menu_id"]);
        var (cards, last) = (0, 0L);
        // Each answer names the last_id to go on from, and a negative one ends the list. Asking
        // for menu 5 must also bring the cards of its child menu 6.
        while (last >= 0)
        {
            var page = phone.Request("api/proxy/economy-go/asset/getchatasset", new JObject { ["menu_id"] = 5, ["last_id"] = last })["result"];
            (cards, last) = (cards + page["list"].Count(), (long)page["last_id"]);
        }
        Assert.Equal(100, cards);
    }

    [Fact]
    public void Everyone_wears_something_of_each_menu()
    {
        var outfit = phone.Request("api/proxy/user/info/getusersdress", new JObject { ["user_id"] = "20000003" })["result"]["user_profile_list"][0]["user_asset"];
        // Single also fails if more than one piece is worn. 11 is allowed although it has a price;
        // 13 is not.
        Assert.Contains((string)outfit["dress"]["normal"]["item"].Single(), new[] { "11", "12" });
        Assert.Equal("21", (string)outfit["facial"].Single());
    }

    [Fact]
    public void New_clothes_reach_everyone_but_who_chose_their_own()
    {
        JToken Worn(string user) => phone.Request("api/proxy/user/info/getusersdress", new JObject { ["user_id"] = user })["result"]["user_profile_list"][0]["user_asset"]["dress"]["normal"]["item"];
        void Bring(string asset)
        {
            // "own" stands outside the menu, so it is known without being among the clothes the
            // menu offers.
            File.WriteAllText(Path.Combine(phone.Folder, "content", "server", "newcomer.json"), """{"items": [{"asset_id": "own"}]}""");
            File.WriteAllText(Path.Combine(phone.Folder, "content", "server", "dress.json"), $$"""{"menus": [{"id": 1, "items": [{"asset_id": "{{asset}}"}]}]}""");
            phone.Restart();
        }

        Bring("new");
        Assert.Equal(("new", "new"), ((string)Worn("20000000").Single(), (string)Worn("20000001").Single()));
        var own = new JObject { ["user_profile"] = new JObject { ["dress"] = new JObject { ["normal"] = new JObject { ["item"] = new JArray("own") } } } };
        phone.Request("user/user/info/saveprofile", new JObject { ["user_profile"] = new JObject { ["profile"] = own.ToString() } }, "POST");
        // The menu now offers only "newer". The user who saved an outfit keeps it, while the other
        // one moves on from "new".
        Bring("newer");
        Assert.Equal(("own", "newer"), ((string)Worn("20000000").Single(), (string)Worn("20000001").Single()));
    }
}
