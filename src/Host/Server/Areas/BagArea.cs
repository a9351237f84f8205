/*
 * Serves the bag in two calls: Tabs names the tabs, and Page gives the cards of one of them. A tab
 * is known by its position in the table plus 120, so both calls depend on the same order. PiecesOf
 * turns that position into pieces of the catalogue, which Page then narrows to what the user owns
 * and has at hand.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What somebody has with them in any room: things to sit on and to hold, and what is used up.</summary>
sealed class BagArea(ServerTools tools, Goods goods, RoomStore rooms) : IServerArea
{
    const string Menu = "api/proxy/economy-go/asset/space/interact-menu/";

    /// <summary>The first three mean something to the 3D part.</summary>
    const int FirstTab = 120;

    /// <summary>
    /// The position gives the menu_id: weather is 120, seat 123, murmur 125. Moving an entry
    /// changes the id that Page is asked with.
    /// </summary>
    static readonly (string Name, Func<Piece, bool> Has)[] tabs =
    [
        ("weather", piece => piece.Kind == "weatherstick"), ("fireworks", piece => piece.Kind == "fireworks"), ("fertilizer", piece => piece.Kind == "flowerFertilizer"),
        ("seat", piece => piece.Category == "seat"), ("held", piece => piece.IsHeld), ("murmur", piece => piece.Kind == "lullen"),
    ];

    public void Map(Routes routes)
    {
        routes.Json(Menu + "consumables", Tabs);
        routes.Json(Menu + "assets", Page);
    }

    /// <summary>
    /// Outside the table the default tuple has a null Has, so an unknown or missing menu_id yields
    /// no pieces instead of an error.
    /// </summary>
    IEnumerable<Piece> PiecesOf(int tab) => rooms.Pieces.All.Where(tabs.ElementAtOrDefault(tab).Has ?? (_ => false));

    JToken Tabs(ServerRequest request)
    {
        rooms.BagGifts.Hand(request.User);
        return goods.List(tabs.Index().Where(tab => PiecesOf(tab.Index).Any()).Select(tab => new JObject
        {
            ["menu_id"] = FirstTab + tab.Index, ["menu_type"] = FirstTab + tab.Index, ["name_key"] = "room_goods_" + tab.Item.Name, ["is_bag_menu"] = true,
            ["show_app"] = 0, ["show_asset_name"] = false, ["menu_unit_version"] = 1, ["is_default_menu"] = false,
        }));
    }

    JToken Page(ServerRequest request)
    {
        var (user, menu) = (request.User, (int)request.Number("menu_id", -1));
        var (owned, places) = (goods.OwnedBy(user), FurnitureGoods.PlacesOf(tools.Store, user));
        // Empty when the user is in no room or isn't found in it; then only things without a place
        // count.
        var brought = rooms.WhereIs(user) is { } here && rooms[here].Person(user) is { } me ? me.Brought : [];
        // What furnishes a room isn't in the bag.
        bool IsHere(string thing) => !places.ContainsKey(thing) || brought.Contains(thing);
        // Narrowed before goods.Page, so that paging works on pieces with at least one object at
        // hand.
        var things = PiecesOf(menu - FirstTab).Where(piece => owned[piece.Id].Any(id => IsHere(id.ToString()))).Select(piece => goods.ByAsset(piece.Id));
        var page = goods.Page(request, things);
        // Each card is built anew and loses the objects that stand somewhere: of three equal
        // chairs with one placed and not brought along, two are listed.
        page["list"] = new JArray(page["list"]!.OfType<JObject>().Select(shown =>
        {
            var card = FurnitureGoods.Card(goods, goods.ByAsset(shown.Get("card_id", "")), owned, places, user);
            (card["card_type"], card["tags"]) = ("bag", new JArray());
            foreach (var content in card["item_list"]!.SelectMany(item => item["content_list"]!).OfType<JObject>())
                content["object_list"] = new JArray(content["object_list"]!.Where(one => IsHere((string)one["object_id"])));
            return card;
        }));
        (page["menu_id"], page["data_flag"]) = (menu, request.Number("data_flag"));
        return page;
    }
}
