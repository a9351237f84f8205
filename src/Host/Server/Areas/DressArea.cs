using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Things to wear: the wardrobe's menus, what belongs to whom, and saved looks.</summary>
sealed class DressArea : IServerArea
{
    const int PageSize = 60, MostLooks = 100;
    readonly ServerTools tools;

    public DressArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists owned(object_id integer primary key, user text not null, asset text not null, at integer not null)");
        tools.Store.Run($"create index if not exists owned_by on owned(user, asset)");
        tools.Store.Run($"create table if not exists look(id integer primary key, user text not null, record text not null, picture text not null, at integer not null)");
    }

    public void Map(Routes routes)
    {
        routes.Json("api/proxy/economy-go/asset/getdressasset", r => r.Parameters.ContainsKey("menu_id") ? Page(r) : Menus(r));
        routes.Json("api/proxy/economy-go/asset/tmpdressasset", Page);
        routes.Json("api/proxy/economy-go/asset/tmpskuasset", Page);
        routes.Json("api/proxy/economy-go/asset/getechoasset", r => Answer(new JArray(Items("echo").Select(item => (JToken)new JObject { ["asset_id"] = item["asset_id"], ["thumb_path"] = item["thumb_path"], ["show_name_key"] = item["name_key"] })), -1));
        routes.Json("api/proxy/economy-go/asset/initplatpresent", _ => new JObject { ["list"] = new JArray() });
        routes.Json("api/proxy/economy-go/usercollocation/save", SaveLook);
        routes.Json("api/proxy/economy-go/usercollocation/update", SaveLook);
        routes.Json("api/proxy/economy-go/usercollocation/list", Looks);
        routes.Json("api/proxy/economy-go/usercollocation/delete", DeleteLook);
        routes.Json("api/proxy/userspace/dress/change", r => new JObject { ["space_id"] = r.Id("space_id") });
    }

    JToken Menus(ServerRequest request)
    {
        var owned = Owned(request.User);
        return Answer(new JArray(AllMenus().Select(menu => new JObject
        {
            ["menu_id"] = menu["id"],
            ["show_name_key"] = menu["name_key"],
            ["thumb_path"] = menu["thumb_path"],
            ["state_asset_list"] = new JArray(ItemsOf(menu).Select(item => Card(item, owned))),
        })), -1);
    }

    /// <summary>A page of one menu's cards; without a menu, of all. "last_id" is where the next page starts, -1 after the last.</summary>
    JToken Page(ServerRequest request)
    {
        var menu = request.Number("menu_id", -1);
        var from = (int)System.Math.Clamp(request.Number("last_id"), 0, 1_000_000);
        var owned = Owned(request.User);
        var items = AllMenus().Where(m => menu < 0 || m.Get<long>("id") == menu).SelectMany(ItemsOf).ToList();
        var answer = Answer(new JArray(items.Skip(from).Take(PageSize).Select(item => Card(item, owned))), from + PageSize < items.Count ? from + PageSize : -1);
        answer["menu_id"] = menu;
        return answer;
    }

    JToken SaveLook(ServerRequest request)
    {
        if (request.Parameters["collocation"] is not JObject look) throw new ServerError(ServerError.Malformed, "collocation is missing");
        var record = Json.Text(look);
        if (record.Length > 50_000) throw new ServerError(ServerError.Malformed, "collocation is too long");
        var picture = request.TextOr("image_url", request.TextOr("icon_path", ""));
        var id = request.Number("collocation_id");
        if (id == 0)
        {
            if (tools.Store.First($"select count(*) from look where user = {request.User}")!.Value.Number(0) >= MostLooks) throw new ServerError(ServerError.Malformed, "too many looks");
            id = tools.Store.First($"insert into look(user, record, picture, at) values({request.User}, {record}, {picture}, {tools.NowMs}) returning id")!.Value.Number(0);
        }
        else if (tools.Store.Run($"update look set record = {record}, picture = {picture} where id = {id} and user = {request.User}") == 0) throw NoLook();
        return new JObject { ["collocation_id"] = id.ToString() };
    }

    JToken Looks(ServerRequest request) => Answer(new JArray(tools.Store
        .Rows($"select id, record, picture from look where user = {request.User} order by id desc")
        .Select(row => new JObject
        {
            ["card_id"] = row.Number(0).ToString(),
            ["card_type"] = "collocation",
            ["thumb_path"] = row.Text(2),
            ["collocation_info"] = Json.Parse(row.Text(1)),
            ["tags"] = new JArray(),
            ["item_list"] = new JArray(),
        })), -1);

    JToken DeleteLook(ServerRequest request) =>
        tools.Store.Run($"delete from look where id = {request.Number("collocation_id")} and user = {request.User}") == 1
            ? new JObject { ["collocation_id"] = request.Number("collocation_id").ToString() }
            : throw NoLook();

    static JObject Card(JObject item, ILookup<string, long> owned)
    {
        var asset = item.Get("asset_id", "");
        var price = item.Get<long>("price");
        var card = new JObject
        {
            ["card_id"] = asset,
            ["card_type"] = price > 0 ? "sku" : "free",
            ["thumb_path"] = item.Get("thumb_path", ""),
            ["show_name_key"] = item.Get("name_key", ""),
            ["vip_type"] = item.Get<int>("vip"),
            ["min_uv"] = item.Get("min_uv", ""),
            ["tags"] = new JArray(),
            ["display_type"] = 0,
            ["item_list"] = new JArray(new JObject
            {
                ["item_type"] = price > 0 ? "sku" : "free",
                ["item_id"] = "sku_" + asset,
                ["origin_price"] = price,
                ["campaign_list"] = new JArray(),
                ["content_list"] = new JArray(new JObject
                {
                    ["id"] = asset,
                    ["type"] = 0,
                    ["category_one"] = 10,
                    ["category_three"] = 1000,
                    ["use_type"] = 0,
                    ["have_num_limit"] = 1,
                    ["standard_num"] = 1,
                    ["object_list"] = new JArray(owned[asset].Select(id => new JObject { ["object_id"] = id.ToString(), ["is_used"] = false, ["scene_type"] = 0 })),
                }),
            }),
        };
        if (item["colors"] is JArray colors) card["color_info_list"] = colors.DeepClone();
        return card;
    }

    JObject Answer(JArray list, int lastId) => new() { ["cdn_domain"] = tools.Files.Address + "content/", ["last_id"] = lastId, ["list"] = list };

    ILookup<string, long> Owned(string user) =>
        tools.Store.Rows($"select asset, object_id from owned where user = {user}").ToLookup(row => row.Text(0), row => row.Number(1));

    IEnumerable<JObject> AllMenus() => (tools.Catalogue.Read("dress")["menus"] as JArray ?? []).OfType<JObject>();

    IEnumerable<JObject> Items(string catalogue) => ItemsOf(tools.Catalogue.Read(catalogue));

    static IEnumerable<JObject> ItemsOf(JObject of) => (of["items"] as JArray ?? []).OfType<JObject>();

    static ServerError NoLook() => new(ServerError.NotFound, "no such look");
}
