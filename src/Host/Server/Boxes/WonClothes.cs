/*
 * Gives the wardrobe a menu and a page of the prizes that a user has won, by matching the ids kept
 * in BoxPlayers with the catalogue and letting BoxWear make the cards.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

namespace Host.Server.Boxes;

/// <summary>A menu of the wardrobe with what one has won. Whoever has nothing has no such menu.</summary>
sealed class WonClothes(ServerTools tools, Goods goods)
{
    public const int MenuId = 900;

    readonly BoxCatalogue catalogue = new(tools.Catalogue);
    readonly BoxPlayers players = new(tools);
    readonly BoxWear wear = new(tools, goods);

    public IEnumerable<JObject> Menu(string user) => players.WonBy(user).Count == 0 ? []
        : [new() { ["id"] = MenuId, ["name_key"] = "wardrobe_won", ["thumb_path"] = "", ["wear"] = "dress", ["near"] = 0 }];

    public JObject Page(string user)
    {
        var won = players.WonBy(user);
        // Won ids that the catalogue lacks drop out. Equally rare prizes keep the catalogue's
        // order.
        var page = goods.List(catalogue.Prizes.Where(p => won.Contains(p.Id)).OrderByDescending(p => p.Rarity).Select(p => wear.Card(user, p)));
        page["menu_id"] = MenuId;
        return page;
    }
}
