/*
 * Answers with the menus of emotions and movements for a post, with a page of one menu's cards, or
 * with the cards of certain ids. Things picks them from the catalogue, goods makes cards of them,
 * and Page reshapes the cards for both card routes, so a card looks the same whichever way it was
 * asked for.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What avatars can do in a post: emotions that they show once, movements that go on, and what the writer used lately.</summary>
sealed class PostMenuArea(ServerTools tools, Goods goods) : IServerArea
{
    /// <summary>The 3D part knows the menus by these numbers.</summary>
    const int Recent = 23, Emotions = 24, Movements = 25;

    const string Assets = "api/proxy/economy-go/asset/", Dances = "menu_show_off_dances";

    public void Map(Routes routes)
    {
        // The recent menu is added only on request, and then comes first: select_menu_type 23
        // gives 23, 24, 25, anything else gives 24, 25.
        routes.Json(Assets + "getanimationmenu", r => goods.List(
            (r.Number("select_menu_type") == Recent ? new[] { Recent } : []).Concat([Emotions, Movements]).Select(Menu)));
        routes.Json(Assets + "getanimationasset", r => Page(r, goods.Page(r, Things((int)r.Number("menu_id")))));
        routes.Json(Assets + "getanimationcards", r =>
        {
            var owned = goods.OwnedBy(r.User);
            var all = Page(r, goods.List(Things(Emotions).Concat(Things(Movements)).Select(thing => goods.Card(thing, owned).Write())));
            // Page has already folded the dances together, so they are found here by the shared id
            // and not by their own.
            var cards = all["list"].ToDictionary(card => (string)card["card_id"]);
            // The reply follows the order of the ids asked for, and ids without a card are left
            // out.
            all["list"] = new JArray(r.Ids("card_ids").Where(cards.ContainsKey).Select(id => cards[id]));
            return all;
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
        return menu == Emotions ? all.Where(thing => thing.Act == "emotion") : Thing.ReadAll(tools.Catalogue.Read("furniture")["shown"]).Concat(all);
    }

    /// <summary>Each begins with its first node. All dances are on one card, to choose among.</summary>
    JObject Page(ServerRequest request, JObject page)
    {
        var dances = Goods.Menus(tools.Catalogue.Read("menus")["show_off"] as JObject ?? [])
            .Where(menu => menu.Get("name_key", "") == Dances).SelectMany(Goods.AllThingsOf).Select(thing => thing.Id).ToHashSet();
        JObject together = null;
        // The list is copied first because card.Remove below changes the array that is being
        // walked.
        foreach (var card in page["list"].OfType<JObject>().ToList())
        {
            foreach (var item in card["item_list"]) (item["node_id"], item["thumb_path"]) = ("0", card["thumb_path"]);
            if (!dances.Contains(card.Get("card_id", ""))) continue;
            // The first dance card keeps its place and takes the shared id. Later ones hand it
            // their items and go, so three dances with one item each become one card with three
            // items.
            if (together == null)
            {
                (together, card["card_id"]) = (card, Dances);
                continue;
            }
            ((JArray)together["item_list"]).Merge(card["item_list"]);
            card.Remove();
        }
        page["menu_id"] = request.Number("menu_id");
        return page;
    }
}
