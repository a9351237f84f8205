using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Menus of things to do: each a tree of categories, and pages of cards for each category.</summary>
sealed class MenuArea(ServerTools tools, Goods goods) : IServerArea
{
    const string Assets = "api/proxy/economy-go/asset/";

    /// <summary>Above the line to write in: only what an avatar does by itself.</summary>
    const string InRooms = Assets + "getbigfieldchatasset";

    /// <summary>For one alone in a room: what takes two isn't there.</summary>
    const string InGames = Assets + "getgamechatasset";
    const string InteractMenu = Assets + "getspaceinteractmenu_combine", Interact = Assets + "getspaceinteractasset_combine";

    /// <summary>In a boat nobody stands up.</summary>
    const string InBoats = Assets + "getfloatingchatasset";

    const string Statuses = "room_status";

    public void Map(Routes routes)
    {
        Map(routes, "chat", Assets + "getchatmenu", Assets + "getchatasset");
        routes.Json(Assets + "getfloatingchatmenu", _ => goods.List(Where("chat", static thing => thing.FitsSeats).Select(menu => Category(menu, 1))));
        Map(routes, "chat", null, InBoats);
        Map(routes, "chat", null, Assets + "getsmallfieldchatasset");
        Map(routes, "chat", null, InRooms);
        Map(routes, "chat", null, InGames);
        Map(routes, "chat", InteractMenu, Interact);
        Map(routes, "chat_background", Assets + "getimsinglechatmenu", Assets + "getimsinglechatasset");
        routes.Json(Assets + "getspacestatemenu", _ => goods.List([new JObject { ["child_list"] = Categories(Statuses) }]));
        routes.Json(Assets + "getspacestateasset", StatusPage);
    }

    /// <param name="name">Which part of menus.json they show.</param>
    void Map(Routes routes, string name, string tree, string page)
    {
        if (tree == InteractMenu) routes.Json(tree, _ => goods.List(Where(name, thing => thing.Act != "together").Select(menu => Category(menu, 1))));
        else if (tree != null) routes.Json(tree, _ => goods.List(Goods.Menus(Catalogue(name)).Select(menu => Category(menu, 1))));
        routes.Json(page, r => Page(r, name, page switch { InRooms or InGames => static thing => thing.Act == "emotion", InBoats => static thing => thing.FitsSeats,
            // In a room one sits and lies on things.
            Interact => static thing => thing.Act != "seat", _ => null }));
    }

    JArray Categories(string name) => new(Goods.Menus(Catalogue(name)).Select(menu => Category(menu, 1)));

    /// <summary>How one is costs nothing, but in a room it is a thing like any other: everybody has one of each that is in no room yet.</summary>
    JToken StatusPage(ServerRequest request)
    {
        var (user, places) = (request.User, FurnitureGoods.PlacesOf(tools.Store, request.User));
        var things = Goods.Menus(Catalogue(Statuses)).Where(menu => menu.Get<long>("id") == request.Number("menu_id")).SelectMany(Goods.ThingsOf).ToList();
        var owned = goods.OwnedBy(user);
        foreach (var thing in things.Where(thing => owned[thing.Id].All(one => places.ContainsKey(one.ToString())))) goods.Give(user, thing.Id);
        owned = goods.OwnedBy(user);
        var page = goods.List(things.Select(thing => FurnitureGoods.Card(goods, thing, owned, places, user)));
        page["menu_id"] = request.Number("menu_id");
        return page;
    }

    /// <summary>The menus of which everything fits.</summary>
    IEnumerable<JObject> Where(string name, Func<Thing, bool> fits)
    {
        foreach (var menu in Goods.Menus(Catalogue(name)).Where(menu => Goods.AllThingsOf(menu).All(fits)))
        {
            menu["show_names"] = true;
            yield return menu;
        }
    }

    JObject Catalogue(string name) => tools.Catalogue.Read("menus")[name] as JObject ?? [];

    JToken Page(ServerRequest request, string name, Func<Thing, bool> fits)
    {
        var id = request.Number("menu_id", -1);
        var found = All(Goods.Menus(Catalogue(name))).Where(menu => id < 0 || menu.Get<long>("id") == id);
        var things = id < 0 ? found.SelectMany(Goods.ThingsOf) : found.Take(1).SelectMany(Goods.AllThingsOf);
        if (fits != null) things = things.Where(fits);
        var page = goods.Page(request, things);
        page["menu_id"] = id;
        page["data_flag"] = request.Number("data_flag");
        return page;
    }

    internal static JObject Category(JObject menu, int level) => new()
    {
        ["menu_id"] = menu["id"],
        ["menu_type"] = menu["type"] ?? menu["id"],
        ["name_key"] = menu["name_key"],
        ["icon_list"] = menu["icon_list"] ?? new JObject(),
        ["is_bag_menu"] = 0,
        ["show_app"] = 0,
        ["show_asset_name"] = menu["show_names"] ?? false,
        ["menu_unit_version"] = 1,
        ["is_default_menu"] = menu["default"] ?? 0,
        ["level"] = level,
        ["child_list"] = new JArray(Goods.Menus(menu).Select(child => Category(child, level + 1))),
    };

    static IEnumerable<JObject> All(IEnumerable<JObject> menus) => menus.SelectMany(menu => All(Goods.Menus(menu)).Prepend(menu));
}
