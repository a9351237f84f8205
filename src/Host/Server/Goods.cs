using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>Everything that people can wear, use or place, from the catalogue's menus, and the cards that show it.</summary>
public sealed class Goods
{
    const int PageSize = 60;
    readonly ServerTools tools;
    readonly Dictionary<string, Thing> byAsset = [];
    readonly HashSet<string> clothes;
    readonly Sales sales;

    public Goods(ServerTools tools)
    {
        this.tools = tools;
        sales = new(tools);
        tools.Store.Run($"create table if not exists owned(object_id integer primary key, user text not null, asset text not null, at integer not null)");
        tools.Store.Run($"create index if not exists owned_by on owned(user, asset)");
        var files = new[] { tools.Catalogue.Read("dress"), tools.Catalogue.Read("echo"), tools.Catalogue.Read("newcomer") }.Concat(tools.Catalogue.Read("menus").Values().OfType<JObject>());
        clothes = [.. AllThingsOf(tools.Catalogue.Read("dress")).Select(thing => thing.Id)];
        foreach (var thing in files.SelectMany(AllThingsOf).Concat(FurnitureGoods.All(tools.Catalogue)).Append(Sales.CubeThing)) byAsset.TryAdd(thing.Id, thing);
    }

    public static IEnumerable<JObject> Menus(JObject catalogue) => (catalogue["menus"] as JArray ?? []).OfType<JObject>();

    public static IEnumerable<Thing> ThingsOf(JObject menu) => Thing.ReadAll(menu["items"]);

    /// <summary>The things of a menu and of the menus under it.</summary>
    public static IEnumerable<Thing> AllThingsOf(JObject menu) => ThingsOf(menu).Concat(Menus(menu).SelectMany(AllThingsOf));

    public ILookup<string, long> OwnedBy(string user) =>
        tools.Store.Rows($"select asset, object_id from owned where user = {user}").ToLookup(row => row.Text(0), row => row.Number(1));

    /// <summary>What is sold under this id, or null.</summary>
    public Thing ByUnit(string unit) => Offer.AssetOf(unit) is { } asset && byAsset.TryGetValue(asset, out var thing) ? thing : null;

    /// <summary>
    /// The first thing of the outfit that the user may not wear: not paid, or of no wardrobe at all. What they have on already stays theirs,
    /// also when the wardrobe no longer has it.
    /// </summary>
    public string NotTheirs(string user, Outfit outfit, Outfit before)
    {
        if (clothes.Count == 0) return null;
        var (owned, worn) = (OwnedBy(user), before.Assets.Concat(Outfit.Default.Assets).ToHashSet());
        return outfit.Assets.FirstOrDefault(id => !worn.Contains(id) && !owned.Contains(id) && (!byAsset.TryGetValue(id, out var thing) || thing.Price > 0));
    }

    public long PriceOf(Thing thing) => sales.Of(thing);

    /// <summary>Which price somebody saw.</summary>
    public string SnapshotOf(Thing thing, ILookup<string, long> owned) => sales.Snapshot(thing, owned[thing.Id].Count());

    public Thing ByAsset(string asset) => byAsset.GetValueOrDefault(asset);

    /// <summary>Nobody needs a second one.</summary>
    public bool IsWorn(Thing thing) => clothes.Contains(thing.Id);

    public long Give(string user, string asset) => tools.Store.First($"""
        insert into owned(object_id, user, asset, at)
        values((select max(object, (select coalesce(max(object_id), 0) from owned)) + 1 from last_thing), {user}, {asset}, {tools.NowMs}) returning object_id
        """)!.Value.Number(0);

    /// <summary>One page of cards. "last_id" is where the next one starts, -1 after the last.</summary>
    public JObject Page(ServerRequest request, IEnumerable<Thing> things)
    {
        var all = things.ToList();
        var from = (int)Math.Clamp(request.Number("last_id"), 0, 1_000_000);
        var owned = OwnedBy(request.User);
        return List(all.Skip(from).Take(PageSize).Select(thing => Card(thing, owned).Write()), from + PageSize < all.Count ? from + PageSize : -1);
    }

    public JObject List(IEnumerable<JObject> cards, long lastId = -1) =>
        new() { ["cdn_domain"] = tools.Files.Address + "content/", ["last_id"] = lastId, ["list"] = new JArray(cards) };

    /// <summary>Who has one part of a pair only buys the other.</summary>
    Thing Lacking(Thing thing, ILookup<string, long> owned) =>
        thing.Parts.Count > 1 && thing.Parts.Where(part => !owned.Contains(part)).ToArray() is [var other] ? ByAsset(other) : thing;

    public GoodsCard Card(Thing thing, ILookup<string, long> owned)
    {
        var kind = thing.Price > 0 ? "sku" : "free";
        var sold = Lacking(thing, owned);
        var card = new GoodsCard(thing.Id)
        {
            Kind = kind,
            Picture = thing.Picture,
            NameKey = thing.NameKey,
            Offers = [new Offer(Offer.UnitOf(sold.Id), thing.Parts[0], sold.Price) { Kind = kind, Owned = [.. owned[thing.Parts[0]].Select(id => id.ToString())],
                Others = [.. thing.Parts.Skip(1).Select(ByAsset).Where(part => part != null).Select(part => (JObject)Card(part, owned).Offers[0].Write()["content_list"]![0])], More = sales.Terms(sold, owned[sold.Id].Count()), MoreOfContent = thing.InContent }],
            Colours = [.. (thing.Colours ?? []).OfType<JObject>()],
            More = new JObject { ["vip_type"] = thing.Members, ["min_uv"] = thing.LeastVersion, ["tags"] = sales.Tags(thing) },
        };
        if (thing.OnCard.Count == 0) return card;
        var whole = card.Write();
        whole.Merge(thing.OnCard, new() { MergeArrayHandling = MergeArrayHandling.Replace });
        var suit = GoodsCard.Read(whole);
        // What has its price alone has it in a suit too.
        return suit with { Offers = [.. suit.Offers.Select(offer => byAsset.TryGetValue(offer.Asset, out var part) && part.Price > 0 && part.Id != thing.Id ? Card(part, owned).Offers[0] : offer)] };
    }
}
