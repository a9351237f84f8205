/*
 * Serves the wardrobe's menus and cards from the "dress" catalogue, adds the menu of won clothes,
 * and keeps saved looks as JSON in the table look. A phone asks for the menus first and then for
 * each menu's cards by its id, which Page matches against the catalogue or hands to WonClothes.
 * SaveLook stands behind both save and update and tells them apart by collocation_id alone. Saved
 * looks are always matched by user as well as id.
 */
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Boxes;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>The wardrobe: its menus, and the looks that people saved.</summary>
sealed class DressArea : IServerArea
{
    /// <summary>
    /// For each user; only a new row is counted against it.
    /// </summary>
    const int MostLooks = 100;
    readonly ServerTools tools;
    readonly Goods goods;
    readonly WonClothes won;

    public DressArea(ServerTools tools, Goods goods)
    {
        (this.tools, this.goods) = (tools, goods);
        // Needs tools and goods, so it is made here and not where the field is declared.
        won = new(tools, goods);
        // The record is the look as text; SaveLook compares it to find a look that is already
        // there.
        tools.Store.Run($"create table if not exists look(id integer primary key, user text not null, record text not null, picture text not null, at integer not null)");
    }

    public void Map(Routes routes)
    {
        // One route, two answers: with a menu_id it gives that menu's cards, without one the list
        // of menus.
        routes.Json("api/proxy/economy-go/asset/getdressasset", r => r.Parameters.ContainsKey("menu_id") ? Page(r) : Menus(r.User));
        routes.Json("api/proxy/economy-go/asset/tmpdressasset", Page);
        routes.Json("api/proxy/economy-go/asset/tmpskuasset", Page);
        routes.Json("api/proxy/economy-go/asset/getechoasset", r => goods.Page(r, Goods.ThingsOf(tools.Catalogue.Read("echo"))));
        routes.Json("api/proxy/economy-go/asset/initplatpresent", _ => new JObject { ["list"] = new JArray() });
        routes.Json("api/proxy/economy-go/usercollocation/save", SaveLook);
        routes.Json("api/proxy/economy-go/usercollocation/update", SaveLook);
        routes.Json("phone/looks", Looks);
        routes.Json("phone/looks/delete", DeleteLook);
        // Only repeats the id of the room; nothing is stored.
        routes.Json("api/proxy/userspace/dress/change", r => new JObject { ["space_id"] = r.Id("space_id") });
    }

    /// <summary>The menus without their cards, which come page by page.</summary>
    JToken Menus(string user) => goods.List(Goods.Menus(tools.Catalogue.Read("dress")).Concat(won.Menu(user)).Select(menu => new JObject
    {
        ["menu_id"] = menu["id"],
        ["show_name_key"] = menu["name_key"],
        ["thumb_path"] = menu["thumb_path"],
        ["wear"] = menu["wear"],
        ["near"] = menu["near"] ?? 0,
        ["state_asset_list"] = new JArray(),
    }));

    /// <summary>One menu's cards; without a menu, all.</summary>
    JToken Page(ServerRequest request)
    {
        // Without a menu_id this is -1, and any negative number takes the things of all catalogue
        // menus.
        var menu = request.Number("menu_id", -1);
        // This menu is not in the catalogue, so it has to leave before the search below, which
        // would find nothing for it.
        if (menu == WonClothes.MenuId) return won.Page(request.User);
        var page = goods.Page(request, Goods.Menus(tools.Catalogue.Read("dress")).Where(m => menu < 0 || m.Get<long>("id") == menu).SelectMany(Goods.ThingsOf));
        page["menu_id"] = menu;
        return page;
    }

    /// <summary>
    /// An id of 0 means that the phone knows of no look yet. Then an equal record of this user
    /// lends its id, and the call becomes an update that changes at most the picture; with no equal
    /// one a row is inserted. An id that is not the user's own updates no row and ends in NoLook.
    /// </summary>
    JToken SaveLook(ServerRequest request)
    {
        if (request.Parameters["collocation"] is not JObject look) throw new ServerError(ServerError.Malformed, "collocation is missing");
        var record = Json.Text(look);
        // Measured in characters of the serialised text, before anything is read or written.
        if (record.Length > 50_000) throw new ServerError(ServerError.Malformed, "collocation is too long");
        var picture = request.TextOr("thumb_path", "");
        var id = request.Number("collocation_id");
        // The same clothes once more are the same look.
        if (id == 0) id = tools.Store.First($"select id from look where user = {request.User} and record = {record}")?.Number(0) ?? 0;
        // Still 0 after the search means that this look is really new.
        if (id == 0)
        {
            // Stands only on the way to an insert, so with 100 looks the old ones can still be
            // changed.
            if (tools.Store.First($"select count(*) from look where user = {request.User}")!.Value.Number(0) >= MostLooks) throw new ServerError(ServerError.Malformed, "too many looks");
            id = tools.Store.First($"insert into look(user, record, picture, at) values({request.User}, {record}, {picture}, {tools.NowMs}) returning id")!.Value.Number(0);
        }
        else if (tools.Store.Run($"update look set record = {record}, picture = {picture} where id = {id} and user = {request.User}") == 0) throw NoLook();
        return new JObject { ["collocation_id"] = id.ToString() };
    }

    JToken Looks(ServerRequest request) => goods.List(tools.Store
        .Rows($"select id, record, picture from look where user = {request.User} order by id desc")
        .Select(row => new GoodsCard(row.Number(0).ToString())
        {
            Kind = "collocation",
            Picture = tools.Files.Absolute(row.Text(2)),
            More = new JObject { ["collocation_info"] = Json.Parse(row.Text(1)) },
        }.Write()));

    /// <summary>
    /// The user is part of the condition, so somebody else's id deletes nothing and is answered as
    /// not found.
    /// </summary>
    JToken DeleteLook(ServerRequest request) =>
        tools.Store.Run($"delete from look where id = {request.Number("collocation_id")} and user = {request.User}") == 1
            ? new JObject { ["collocation_id"] = request.Number("collocation_id").ToString() }
            : throw NoLook();

    static ServerError NoLook() => new(ServerError.NotFound, "no such look");
}
