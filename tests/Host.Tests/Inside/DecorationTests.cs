/*
 * Checks the menus from which a room is decorated: what the cards offer, what one owns, and the
 * looks one has kept. Cards finds a menu by its name and then asks for its contents, and Content
 * reaches into a card for its single entry. The tests ask again after buying, saving or deleting,
 * so they see what the server stored. Ann's room is fetched first, since the later checks build on
 * the furniture in it.
 */
using System;
using System.Linq;
using Host.Server;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>What the 3D part's decoration menus are filled with.</summary>
public sealed class DecorationTests : IDisposable
{
    const string Assets = "api/proxy/economy-go/asset/", Kept = "api/proxy/economy-go/userspace/";
    readonly TestRooms rooms = new();

    public void Dispose() => rooms.Dispose();

    /// <summary>
    /// The menus are nested in two levels, and the id is looked up by name. A name that is missing
    /// or there twice makes Single throw.
    /// </summary>
    JToken Menu(string name, string user = Ann) => rooms.Post(user, Assets + "getspacemenu", new { })["list"].SelectMany(top => top["child_list"])
        .Single(menu => (string)menu["name_key"] == "room_goods_" + name);

    JToken[] Cards(string menu, string user = Ann) => [.. rooms.Post(user, Assets + "getspaceasset", new { menu_id = Menu(menu)["menu_id"], last_id = 0 })["list"]];

    static JToken Content(JToken card) => card["item_list"][0]["content_list"][0];

    [Fact]
    public void Cards_tell_what_one_has_and_where_it_stands()
    {
        rooms.Room(Ann);
        Assert.Equal(["chair", "sofa"], Cards("seat").Select(card => (string)card["card_id"]));
        var chair = Content(Cards("seat")[0])["object_list"].Single();
        Assert.Equal((true, 1), ((bool)chair["is_used"], (int)chair["scene_type"]));
        Assert.Equal("sku", (string)Cards("seat")[0]["card_type"]);
        Assert.All(Cards("mine"), card => Assert.Equal("bag", (string)card["card_type"]));
        Assert.Equal(6, Cards("mine").Length);

        var bought = rooms.Post(Ann, "phone/buy", new { items = new[] { new { item_id = "sku_chair", count = 3 } } });
        Assert.Equal(3, bought["assets_info"].Single()["object_id_list"].Count());
        // The chair in the room comes first and is in use; the three new ones are not yet placed.
        Assert.Equal([true, false, false, false], Content(Cards("seat")[0])["object_list"].Select(one => (bool)one["is_used"]));
        // All or nothing: sixty of these cost more than anybody has.
        Assert.Throws<ServerError>(() => rooms.Post(Ann, "phone/buy", new { items = new[] { new { item_id = "sku_chair", count = 60 } } }));
        // Still 1 + 3 chairs, so the refused purchase left none behind.
        Assert.Equal(4, Content(Cards("seat")[0])["object_list"].Count());
    }

    [Fact]
    public void A_kept_look_comes_back_with_what_one_still_has_of_it()
    {
        var room = rooms.Room(Ann)["space_info"];
        var saved = rooms.Post(Ann, Kept + "save", new { thumb_path = "files/a.png", user_space = room, object_info = new { } });
        var look = Cards("looks").Single();
        Assert.Equal(((string)saved["space_id"], "files/a.png"), ((string)look["card_id"], (string)look["thumb_path"]));
        var detail = rooms.Post(Ann, Kept + "detail", new { space_id = saved["space_id"] });
        Assert.Equal(room["all_furniture_infos"].Count(), detail["space_info"]["all_furniture_infos"].Count());
        // The map leads from a kind of furniture to the pieces Ann owns, here her one sofa.
        Assert.Equal(rooms.Thing("sofa"), (string)detail["asset_object_map"]["sofa"].Single());
        Assert.Throws<ServerError>(() => rooms.Post(Bob, Kept + "detail", new { space_id = saved["space_id"] }));
        // Bob can neither see nor delete Ann's look. Her own delete comes after his, so the look
        // disappears by her hand.
        Assert.Throws<ServerError>(() => rooms.Post(Bob, Kept + "delete", new { space_id = saved["space_id"] }));
        rooms.Post(Ann, Kept + "delete", new { space_id = saved["space_id"] });
        Assert.Empty(Cards("looks"));
    }
}
