using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Menus of things to do: each a tree of categories, and pages of cards for each category.</summary>
sealed class MenuArea(ServerTools tools, Goods goods) : IServerArea
{
    const string Assets = "api/proxy/economy-go/asset/";

    /// <summary>Which part of menus.json a path shows.</summary>
    static readonly (string Name, string Tree, string Page)[] menus =
    [
        ("chat", "getfloatingchatmenu", "getfloatingchatasset"),
        ("chat", null, "getsmallfieldchatasset"),
        ("chat", null, "getbigfieldchatasset"),
        ("chat", null, "getgamechatasset"),
        ("chat", "getspaceinteractmenu_combine", "getspaceinteractasset_combine"),
        ("chat_background", "getimsinglechatmenu", "getimsinglechatasset"),
        ("room", "space/interact-menu/consumables", "space/interact-menu/assets"),
        ("room_status", "getspacestatemenu", "getspacestateasset"),
    ];

    public void Map(Routes routes)
    {
        foreach (var (name, tree, page) in menus)
        {
            if (tree != null) routes.Json(Assets + tree, _ => goods.List(Goods.Menus(Catalogue(name)).Select(menu => Category(menu, 1))));
            routes.Json(Assets + page, r => Page(r, name, tree == null ? "asset_list" : "list"));
        }
    }

    JObject Catalogue(string name) => tools.Catalogue.Read("menus")[name] as JObject ?? [];

    JToken Page(ServerRequest request, string name, string listKey)
    {
        var id = request.Number("menu_id", -1);
        var found = All(Goods.Menus(Catalogue(name))).Where(menu => id < 0 || menu.Get<long>("id") == id);
        var page = goods.Page(request, id < 0 ? found.SelectMany(Goods.ThingsOf) : found.Take(1).SelectMany(Goods.AllThingsOf));
        page["menu_id"] = id;
        page["data_flag"] = request.Number("data_flag");
        if (listKey != "list")
        {
            page[listKey] = page["list"];
            page.Remove("list");
        }
        return page;
    }

    internal static JObject Category(JObject menu, int level) => new()
    {
        ["menu_id"] = menu["id"],
        ["menu_type"] = menu["type"] ?? menu["id"],
        ["name_key"] = menu["name_key"],
        ["icon_list"] = menu["icon_list"] ?? new JArray(),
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
