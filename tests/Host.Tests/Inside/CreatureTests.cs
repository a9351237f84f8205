/*
 * Checks how creatures are found, fetched, bought and listed, all as seen by Ann. Say publishes a
 * post at a place, which may bring a creature into Waiting; unlock or a purchase then takes it
 * from there into her collection. The constructor puts a small catalogue of five in place, and its
 * homes, grades and colours explain the names and counts expected below. Time passes by moving the
 * rooms' clock, since both the wait and the daily limit depend on it.
 */
using System;
using System.IO;
using System.Linq;
using Host.Server;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>Creatures that are found by saying something near them.</summary>
public sealed class CreatureTests : IDisposable
{
    const double Hour = 3600;
    const string Creatures = "api/proxy/assets/plimmo/";
    readonly TestRooms rooms = new();

    /// <summary>
    /// The rooms exist before the catalogue is written, so they are restarted to read it. Three
    /// creatures live in the home part of town, at the park or the restaurant, and two on the
    /// coast, where the path goes from region to place.
    /// </summary>
    public CreatureTests()
    {
        File.WriteAllText(Path.Combine(rooms.Catalogue, "creatures.json"), """
            {"creatures": [
                {"id": "creature_pip", "english": "Pip", "chinese": "Pip", "image": "pip.png", "home": "park", "grade": "D", "colour": "yellow"},
                {"id": "creature_cap", "english": "Cap", "chinese": "Cap", "image": "cap.png", "home": "park", "grade": "B", "colour": "pink"},
                {"id": "creature_bao", "english": "Bao", "chinese": "Bao", "image": "bao.png", "home": "restaurant", "grade": "SS", "colour": "yellow"},
                {"id": "creature_inky", "english": "Inky", "chinese": "Inky", "image": "inky.png", "home": "coast/harbour", "grade": "S", "colour": "pink"},
                {"id": "creature_splash", "english": "Splash", "chinese": "Splash", "image": "splash.png", "home": "coast/island/lighthouse", "grade": "SS", "colour": "green"}]}
            """);
        rooms.Restart();
    }

    public void Dispose() => rooms.Dispose();

    JObject Ask(string path, object parameters = null) => (JObject)rooms.Post(Ann, Creatures + path, parameters ?? new { });

    /// <summary>
    /// An empty quarter sends no location at all. The spot names a place within the quarter, such
    /// as the park.
    /// </summary>
    long Say(string words, string quarter = "home", string spot = "") => (long)rooms.Post(Ann, "phone/post/act", new
    {
        show_data = new { final_text = words, custom_location_osm_id = spot },
        ext_data = new { location_info = quarter == "" ? null : new { lon = Quarter.Of(quarter).Longitude, lat = Quarter.Of(quarter).Latitude } },
    })["id"];

    /// <summary>
    /// Asks again at each read and gets the first page alone. Keep a creature in a variable if it
    /// is needed after something has changed the list.
    /// </summary>
    JToken[] Waiting => [.. Ask("unlock_list", new { last_id = "" })["list"]];

    /// <summary>
    /// Gives back the code of the refusal, and fails the test if the server does not refuse.
    /// </summary>
    int Refused(Action act) => Assert.Throws<ServerError>(act).Code;

    [Fact]
    public void What_heard_a_post_comes_when_its_time_has_come_and_remembers_the_words()
    {
        Assert.Empty(Waiting);
        Say("lovely here", spot: "park");
        var found = Assert.Single(Waiting);
        // Two creatures live at the park, and either may have heard the post.
        Assert.Contains((string)found["asset_id"], new[] { "creature_pip", "creature_cap" });
        object id = new { object_id = (string)found["object_id"] };
        // 119 seconds are too few and 121 are enough, so the first wait lies in between.
        rooms.Clock.Advance(119);
        Refused(() => Ask("unlock", id));
        var before = (int)Ask("menu")["own_total_count"];
        rooms.Clock.Advance(2);
        Ask("unlock", id);
        // Fetching it twice must count once, as when the phone sends the same request again.
        Ask("unlock", id);
        Assert.Equal(before + 1, (int)Ask("menu")["own_total_count"]);
        Assert.Empty(Waiting);
        Assert.Equal(404, Assert.Throws<ServerError>(() => rooms.Post(Bob, Creatures + "unlock", id)).Code);

        var detail = Ask("own_detail", new { asset_id = (string)found["asset_id"], object_id = (string)found["object_id"] });
        Assert.Contains("lovely here", (string)detail["show_off_detail"]["show_data"]);
        // The creature stays after its post is deleted, and its detail then marks the post as
        // gone.
        rooms.Post(Ann, "api/proxy/moments/showoff/del", new { show_off_id = (string)detail["show_off_detail"]["show_off_id"] });
        Assert.Equal(1, (int)Ask("own_detail", new { asset_id = (string)found["asset_id"] })["show_off_detail"]["is_del"]);

        // The first one comes soon, later ones take hours.
        Say("again");
        rooms.Clock.Advance(Hour / 2);
        // Half an hour is 1800 seconds, far more than the first creature needed, and still not
        // enough for this one.
        Refused(() => Ask("unlock", new { object_id = (string)Waiting[0]["object_id"] }));
    }

    [Fact]
    public void Other_parts_of_town_have_others_and_each_kind_comes_once_a_day()
    {
        Say("nobody knows where", "");
        Assert.Empty(Waiting);
        // Five posts, but three kinds live here and each comes once a day, so the last two posts
        // find nothing.
        for (var i = 0; i < 5; i++) Say("hello " + i);
        Assert.Equal(["creature_bao", "creature_cap", "creature_pip"], Waiting.Select(one => (string)one["asset_id"]).Order());
        Say("ahoy", "harbour");
        Assert.Contains("creature_inky", Waiting.Select(one => (string)one["asset_id"]));

        // Whoever looks one up finds that one, where it lives.
        rooms.Clock.Advance(25 * Hour);
        // The numbers are written as text with a decimal point, whatever the language of the
        // machine.
        var home = new { lon = Quarter.Home.Longitude.ToString(System.Globalization.CultureInfo.InvariantCulture), lat = Quarter.Home.Latitude.ToString(System.Globalization.CultureInfo.InvariantCulture), country_code = "SG" };
        Assert.Equal(0, (int)Ask("detail", new { asset_id = "creature_splash", current = home })["within_range"]);
        // Looking up the Bao within range steers the next post. The Splash lives too far away, so
        // looking it up has no such effect.
        Assert.Equal(1, (int)Ask("detail", new { asset_id = "creature_bao", current = home })["within_range"]);
        var known = Waiting.Length;
        Say("where are you?", spot: "park");
        Assert.Equal(known + 1, Waiting.Length);
        // The post was made at the park, where the Bao doesn't live, and still found it. The
        // second one joins that of the day before, which nobody fetched.
        Assert.Equal(2, Waiting.Count(one => (string)one["asset_id"] == "creature_bao"));
    }

    [Fact]
    public void Coins_call_one_at_once_and_are_taken_once()
    {
        long Coins() => (long)rooms.Post(Ann, "phone/purse", new { })["parts"];
        Say("first");
        Say("second");
        var offer = rooms.Post(Ann, "api/proxy/economy-go/asset/plimmo_setnow_sku_info", new { });
        JToken Buy(JToken creature) => rooms.Post(Ann, "api/proxy/order-api/orvane/merrow/purchase/goods_purchase_mix", new
        {
            order_info = new[] { new { item_id = (string)offer["sku_id"], cnt = 1, snapshot_id = (string)offer["snapshot_id"], item_type = "sku", object_id = (string)creature["object_id"] } },
        });
        // Holds on to one creature, because after the purchase the first in the list is another
        // one.
        var (coins, wanted) = (Coins(), Waiting[0]);
        Assert.Equal((string)wanted["asset_id"], (string)Buy(wanted)["plimmo_info"]["asset_id"]);
        Buy(wanted);
        // Bought twice, paid once: the second request finds the creature already there.
        Assert.Equal(coins - (long)offer["original_price"], Coins());
        rooms.Store.Run($"update purse set balance = 1 where user = {Ann}");
        // With one coin left the purchase is refused, and the creature must go on waiting.
        Assert.Equal(-103, Refused(() => Buy(Waiting[0])));
        Assert.Single(Waiting);
    }

    /// <summary>
    /// Counts are owned/total. They follow place, colour and grade but not the owned filter: 2
    /// lists the Pip alone and still says 1/3. Likewise 1 with yellow lists the Bao, which Ann
    /// lacks, while 1/2 counts the Pip as well. Filters combine, so the park with B,SS leaves out
    /// the Bao, an SS from the restaurant.
    /// </summary>
    [Theory]
    [InlineData("""{"plimmo_type": 1}""", "bao cap pip", "1/3")]
    [InlineData("""{"plimmo_type": 1, "owned": 2}""", "pip", "1/3")]
    [InlineData("""{"plimmo_type": 1, "owned": 1, "color": "yellow"}""", "bao", "1/2")]
    [InlineData("""{"plimmo_type": 1, "poi_plimmo": {"poi_key": "park"}, "rarity": "B,SS"}""", "cap", "0/1")]
    [InlineData("""{"plimmo_type": 2, "region_plimmo": {"country_code": "coast"}, "rarity": "SS"}""", "splash", "0/1")]
    [InlineData("""{"plimmo_type": 2, "region_plimmo": {"country_code": "coast", "region_level": 2, "osm_ids": "harbour,beach"}}""", "inky", "0/1")]
    [InlineData("""{"plimmo_type": 2, "region_plimmo": {"country_code": "coast", "region_level": 2, "osm_ids": "beach"}}""", "", "0/0")]
    public void The_book_counts_and_its_filters_combine(string wish, string kinds, string counts)
    {
        var page = Ask("handbook", JObject.Parse(wish));
        // Sorted, so that the order of the page doesn't matter here.
        Assert.Equal(kinds, string.Join(' ', page["plimmos"].Select(one => ((string)one["asset_id"])["creature_".Length..]).Order()));
        Assert.Equal(counts, $"{page["own_plimmo_num"]}/{page["plimmo_total"]}");
    }

    [Fact]
    public void A_long_list_comes_in_pages_without_a_gap()
    {
        for (var day = 0; day < 20; day++)
        {
            for (var i = 0; i < 3; i++) Say($"{day} {i}");
            // More than a day, so that the three kinds can come again: 20 days with 3 each make
            // 60.
            rooms.Clock.Advance(25 * Hour);
        }
        var (seen, last) = (new System.Collections.Generic.List<string>(), "");
        do
        {
            var page = Ask("unlock_list", new { last_id = last });
            Assert.Equal(60, (int)page["unlock_total_count"]);
            seen.AddRange(page["list"].Select(one => (string)one["object_id"]));
            // The last id of a page is the start of the next, and an empty one ends the list.
            last = (string)page["last_id"];
        }
        while (last != "");
        Assert.Equal(60, seen.Distinct().Count());
        // 60 different ones show that none was left out, and 60 in all that none came twice.
        Assert.Equal(60, seen.Count);
    }
}
