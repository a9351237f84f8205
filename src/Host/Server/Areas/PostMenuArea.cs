using System.Collections.Generic;
using System.Linq;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What avatars can do in a post: emotions that they show once, movements that go on, and what the writer used lately.</summary>
sealed class PostMenuArea(ServerTools tools, Goods goods) : IServerArea
{
    /// <summary>The 3D part knows the menus by these numbers.</summary>
    const int Recent = 23, Emotions = 24, Movements = 25;

    const string Assets = "api/proxy/economy-go/asset/";

    public void Map(Routes routes)
    {
        routes.Json(Assets + "getanimationmenu", r => goods.List(
            (r.Number("select_menu_type") == Recent ? new[] { Recent } : []).Concat([Emotions, Movements]).Select(Menu)));
        routes.Json(Assets + "getanimationasset", r => Page(r, goods.Page(r, Things((int)r.Number("menu_id")))));
        routes.Json(Assets + "getanimationcards", r =>
        {
            var all = Things(Emotions).Concat(Things(Movements)).ToDictionary(thing => thing.Id);
            var owned = goods.OwnedBy(r.User);
            return Page(r, goods.List(r.Ids("card_ids").Where(all.ContainsKey).Select(id => goods.Card(all[id], owned).Write())));
        });
    }

    static JObject Menu(int type)
    {
        var menu = MenuArea.Category(new()
        {
            ["id"] = type,
            ["name_key"] = type switch { Recent => "menu_show_off_recent", Emotions => "menu_show_off_feelings", _ => "menu_show_off_moves" },
            ["default"] = type == Emotions ? 1 : 0,
        }, 1);
        // Their tabs are words.
        menu.Remove("icon_list");
        return menu;
    }

    /// <summary>Emotions are those of the chats.</summary>
    IEnumerable<Thing> Things(int menu)
    {
        var all = Goods.AllThingsOf(tools.Catalogue.Read("menus")[menu == Emotions ? "chat" : "show_off"] as JObject ?? []);
        return menu == Emotions ? all.Where(thing => thing.Act == "emotion") : all;
    }

    /// <summary>Each begins with its first node.</summary>
    static JObject Page(ServerRequest request, JObject page)
    {
        foreach (var item in page["list"].SelectMany(card => card["item_list"])) item["node_id"] = "0";
        page["menu_id"] = request.Number("menu_id");
        return page;
    }
}
