using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>Everything that people can wear, use or place, from the catalogue's menus, and the cards that show it.</summary>
public sealed class Goods
{
    const string UnitPrefix = "sku_";
    const int PageSize = 60;
    readonly ServerTools tools;
    readonly Dictionary<string, JObject> byAsset = [];

    public Goods(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists owned(object_id integer primary key, user text not null, asset text not null, at integer not null)");
        tools.Store.Run($"create index if not exists owned_by on owned(user, asset)");
        var files = new[] { tools.Catalogue.Read("dress"), tools.Catalogue.Read("echo"), tools.Catalogue.Read("newcomer") }.Concat(tools.Catalogue.Read("menus").Values().OfType<JObject>());
        foreach (var item in files.SelectMany(file => ItemsOf(file).Concat(Menus(file).SelectMany(AllItemsOf))))
            byAsset.TryAdd(item.Get("asset_id", ""), item);
    }

    public static IEnumerable<JObject> Menus(JObject catalogue) => (catalogue["menus"] as JArray ?? []).OfType<JObject>();

    public static IEnumerable<JObject> ItemsOf(JObject menu) => (menu["items"] as JArray ?? []).OfType<JObject>();

    /// <summary>The things of a menu and of the menus under it.</summary>
    public static IEnumerable<JObject> AllItemsOf(JObject menu) => ItemsOf(menu).Concat(Menus(menu).SelectMany(AllItemsOf));

    public ILookup<string, long> OwnedBy(string user) =>
        tools.Store.Rows($"select asset, object_id from owned where user = {user}").ToLookup(row => row.Text(0), row => row.Number(1));

    public JObject ByUnit(string itemId) => itemId.StartsWith(UnitPrefix) && byAsset.TryGetValue(itemId[UnitPrefix.Length..], out var item) ? item : null;

    public long Give(string user, string asset) =>
        tools.Store.First($"insert into owned(user, asset, at) values({user}, {asset}, {tools.NowMs}) returning object_id")!.Value.Number(0);

    /// <summary>One page of cards. "last_id" is where the next one starts, -1 after the last.</summary>
    public JObject Page(ServerRequest request, IEnumerable<JObject> items)
    {
        var all = items.ToList();
        var from = (int)System.Math.Clamp(request.Number("last_id"), 0, 1_000_000);
        var owned = OwnedBy(request.User);
        return List(all.Skip(from).Take(PageSize).Select(item => Card(item, owned)), from + PageSize < all.Count ? from + PageSize : -1);
    }

    public JObject List(IEnumerable<JObject> cards, long lastId = -1) =>
        new() { ["cdn_domain"] = tools.Files.Address + "content/", ["last_id"] = lastId, ["list"] = new JArray(cards) };

    public static JObject Card(JObject item, ILookup<string, long> owned)
    {
        var asset = item.Get("asset_id", "");
        var price = item.Get<long>("price");
        var kind = price > 0 ? "sku" : "free";
        var content = new JObject
        {
            ["id"] = asset,
            ["type"] = 0,
            ["category_one"] = 10,
            ["category_three"] = 1000,
            ["use_type"] = 0,
            ["have_num_limit"] = 1,
            ["standard_num"] = 1,
            ["object_list"] = new JArray(owned[asset].Select(id => new JObject { ["object_id"] = id.ToString(), ["is_used"] = false, ["scene_type"] = 0 })),
        };
        if (item["content"] is JObject moreOfContent) content.Merge(moreOfContent);
        var card = new JObject
        {
            ["card_id"] = asset,
            ["card_type"] = kind,
            ["thumb_path"] = item.Get("thumb_path", ""),
            ["show_name_key"] = item.Get("name_key", ""),
            ["vip_type"] = item.Get<int>("vip"),
            ["min_uv"] = item.Get("min_uv", ""),
            ["tags"] = new JArray(),
            ["display_type"] = 0,
            ["item_list"] = new JArray(new JObject
            {
                ["item_type"] = kind,
                ["item_id"] = UnitPrefix + asset,
                ["origin_price"] = price,
                ["campaign_list"] = new JArray(),
                ["content_list"] = new JArray(content),
            }),
        };
        if (item["colors"] is JArray colors) card["color_info_list"] = colors.DeepClone();
        if (item["card"] is JObject moreOfCard) card.Merge(moreOfCard, new() { MergeArrayHandling = MergeArrayHandling.Replace });
        return card;
    }
}
