/*
 * Serves the menus and pages of the room shops, and what is needed to buy a further cube. Menu ids
 * are stored nowhere: they follow from the positions in furniture and toys, once when the menus
 * are written and again when Page turns an id back into a category. Both places must count alike.
 * What a category holds comes from the catalogue through PiecesOf, and goods turns it into cards.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>The shops for rooms: furniture, and toys. Each has menus, and pages of cards for each menu.</summary>
sealed class RoomShopArea(ServerTools tools, Goods goods, RoomStore rooms) : IServerArea
{
    const string Assets = "api/proxy/economy-go/asset/";
    /// <summary>
    /// Furniture menus start at 3000, 3100 and 3200, their categories one above that, and toys at
    /// 3900. So rug, third in the second menu, is 3000 + 100 + 1 + 2 = 3103. Reordering the arrays
    /// changes these ids.
    /// </summary>
    const int FirstMenu = 3000, OnTrial = 18;

    /// <summary>The menus with what they hold, by a piece's category; the picture is that of a piece. Toys are a shop of their own.</summary>
    static readonly (string Name, string Picture, string[] Categories)[] furniture =
    [
        ("furniture", "sofa_cloud", ["seat", "table", "bed", "shelf", "lamp"]),
        ("little", "plant_leaves", ["plant", "picture", "rug", "toy", "window", "pier"]),
        ("hard", "wall_stripes_left", ["wall", "floor"]),
    ];

    /// <summary>What one can do something with: each is seen with one's own avatar.</summary>
    static readonly string[] toys = ["weather", "fireworks", "fertilizer", "murmur", "held", "seat"];

    public void Map(Routes routes)
    {
        routes.Json(Assets + "getspaceshopmenu", FurnitureMenus);
        routes.Json(Assets + "getspaceshopasset", Page);
        routes.Json(Assets + "getspaceinteractshopmenu_consumables", _ => goods.List(Filled(toys, FirstMenu + 900)));
        routes.Json(Assets + "getspaceinteractshopasset_consumables", Page);
        routes.Json(Assets + "getspaceflowershopmenu", _ => goods.List([]));
        routes.Json(Assets + "getspaceflowershopasset", Page);
        routes.Json("api/proxy/userspace/room/infov1", Cubes);
        routes.Json(Assets + "getskuroom", NextCube);
    }

    JToken FurnitureMenus(ServerRequest request)
    {
        // The ids are given before empty menus are filtered out, so an empty one leaves a gap and
        // does not shift those after it.
        var menus = furniture.Select((menu, i) =>
        {
            var top = Menu(FirstMenu + i * 100, 0, menu.Name, goods.ByAsset(menu.Picture)?.Picture);
            top["child_list"] = new JArray(Filled(menu.Categories, FirstMenu + i * 100 + 1));
            return top;
        }).Where(menu => menu["child_list"]!.Any());
        // The trial menu goes in front. Its ids 18 and 19 belong to no category, so Page answers
        // them with an empty list.
        if (request.Number("is_temp_fitting") == 1)
        {
            var trial = Menu(OnTrial, 0, "trial", goods.ByAsset("teddy_honey")?.Picture);
            trial["child_list"] = new JArray(Menu(OnTrial + 1, OnTrial, "trial", null));
            menus = menus.Prepend(trial);
        }
        return goods.List(menus);
    }

    /// <summary>How many cubes one has beyond the first: bought, or there since before they were sold.</summary>
    JToken Cubes(ServerRequest request)
    {
        // Without a space_id the user's own id names the room.
        var room = rooms[request.TextOr("space_id", request.Id("userid"), 64)];
        // The first cube is not counted, so can_buy adds it again: 15 cubes give a total of 14 and
        // one may buy, 16 give 15 and one may not.
        var total = Math.Max(rooms.CubesOf(room), room.Cubes.Count) - 1;
        return new JObject { ["room_total"] = total, ["can_invite"] = 0, ["need_invite_num"] = 0, ["can_buy"] = total + 1 < RoomExtrasArea.MostCubes ? 1 : 0 };
    }

    JToken NextCube(ServerRequest request)
    {
        // The same unit serves as sku and as goods id. The snapshot takes in what the asker owns
        // already.
        var unit = Offer.UnitOf(Sales.Cube);
        return new JObject
        {
            ["detail"] = new JObject
            {
                ["sku_id"] = unit, ["goods_id"] = unit, ["price"] = goods.PriceOf(Sales.CubeThing), ["snapshot_id"] = goods.SnapshotOf(Sales.CubeThing, goods.OwnedBy(request.User)),
            },
        };
    }

    /// <summary>
    /// Numbers the categories first and then drops those without pieces for sale: if murmur is
    /// empty, held is still 3904.
    /// </summary>
    IEnumerable<JObject> Filled(string[] categories, int first) =>
        categories.Select((category, i) => (category, Id: first + i)).Where(c => PiecesOf(c.category).Any()).Select(c => Menu(c.Id, 0, c.category, null));

    /// <summary>
    /// Without a picture the menu has no icon_list at all; with one, both states show the same.
    /// </summary>
    static JObject Menu(int id, int type, string name, string picture)
    {
        var menu = new JObject
        {
            ["menu_id"] = id, ["menu_type"] = type, ["name_key"] = "room_goods_" + name, ["is_bag_menu"] = false, ["show_app"] = 0,
            ["show_asset_name"] = false, ["menu_unit_version"] = 1, ["is_default_menu"] = false,
        };
        if (!string.IsNullOrEmpty(picture)) menu["icon_list"] = new JObject { ["default"] = picture, ["checked"] = picture };
        return menu;
    }

    // Walls come in pairs.
    IEnumerable<JObject> PiecesOf(string category) => (category == "wall" ? FurnitureGoods.Sets(tools.Catalogue) : FurnitureGoods.Read(tools.Catalogue))
        .Where(piece => piece.Get("price", 0L) > 0 && (category == "held" ? piece.Get("held", false) : piece.Get("category", "") == category));

    JToken Page(ServerRequest request)
    {
        // A missing id becomes -1, which matches no menu.
        var menu = (int)request.Number("menu_id", -1);
        // The way back from id to category, so it must mirror FurnitureMenus and Filled: 3103
        // gives rug. Seat is found under both 3001 and 3905. An unknown id gives a null name and
        // so an empty page.
        var category = furniture.SelectMany((one, i) => one.Categories.Select((name, j) => (name, Id: FirstMenu + i * 100 + 1 + j)))
            .Concat(toys.Select((name, i) => (name, Id: FirstMenu + 900 + i))).FirstOrDefault(one => one.Id == menu).name;
        var page = goods.Page(request, category == null ? [] : PiecesOf(category).Select(piece => goods.ByAsset(piece.Get("id", ""))));
        var (owned, places) = (goods.OwnedBy(request.User), FurnitureGoods.PlacesOf(tools.Store, request.User));
        // The page is cut first, and then its cards are made anew as furniture cards, with what
        // this user owns and has placed.
        page["list"] = new JArray(page["list"]!.OfType<JObject>().Select(card => FurnitureGoods.Card(goods, goods.ByAsset(card.Get("card_id", "")), owned, places, request.User)));
        page["menu_id"] = menu;
        return page;
    }
}
