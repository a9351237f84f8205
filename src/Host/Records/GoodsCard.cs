using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>A card of something to wear, use or buy. What else stands in its record is kept as it was: the 3D part takes cards back whole.</summary>
public sealed record GoodsCard(string Id)
{
    /// <summary>"free" or "sku" for one thing, "vip" for members, "suit" for several things at once, "collocation" for a look that someone kept.</summary>
    public string Kind { get; init; } = "free";

    public string Picture { get; init; } = "";

    public string NameKey { get; init; } = "";

    /// <summary>What one gets with it.</summary>
    public IReadOnlyList<Offer> Offers { get; init; } = [];

    /// <summary>The colours it comes in.</summary>
    public IReadOnlyList<JObject> Colours { get; init; } = [];

    /// <summary>The colour that it is, when it is nothing else.</summary>
    public JObject Colour { get; init; }

    /// <summary>This version of the 3D part can't show it.</summary>
    public bool IsUnsupported { get; init; }

    public JObject More { get; init; } = [];

    /// <summary>What one still has to pay for it.</summary>
    public long Price => Offers.Where(offer => !offer.IsOwned).Sum(offer => offer.Price);

    public static GoodsCard Read(JObject from) => new(from.Get("card_id", ""))
    {
        Kind = from.Get("card_type", "free"),
        Picture = from.Get("thumb_path", ""),
        NameKey = from.Get("show_name_key", ""),
        Offers = [.. Objects(from["item_list"]).Select(Offer.Read)],
        Colours = [.. Objects(from["color_info_list"])],
        Colour = from["color_info"] as JObject,
        IsUnsupported = from.Get("unsupported", false),
        More = from,
    };

    /// <summary>The cards of a page as the server answers it.</summary>
    public static IEnumerable<GoodsCard> ReadAll(JToken page) => Objects((page as JObject)?["list"]).Select(Read);

    public JObject Write()
    {
        var card = new JObject(More)
        {
            ["card_id"] = Id,
            ["card_type"] = Kind,
            ["thumb_path"] = Picture,
            ["show_name_key"] = NameKey,
            ["item_list"] = new JArray(Offers.Select(offer => offer.Write())),
        };
        if (Colours.Count > 0) card["color_info_list"] = new JArray(Colours);
        if (Colour != null) card["color_info"] = Colour;
        card["tags"] ??= new JArray();
        card["display_type"] ??= 0;
        return card;
    }

    internal static IEnumerable<JObject> Objects(JToken list) => (list as JArray ?? []).OfType<JObject>();
}

/// <summary>One thing of a card, and what it costs.</summary>
/// <param name="Unit">Under which id it is sold.</param>
/// <param name="Asset">What one has when one has it.</param>
/// <param name="Price">In ten-thousandths of a coin.</param>
public sealed record Offer(string Unit, string Asset, long Price)
{
    /// <summary>Ten-thousandths.</summary>
    public const long Coin = 10_000;

    const string UnitPrefix = "sku_";

    /// <summary>Under which id an asset is sold alone.</summary>
    public static string UnitOf(string asset) => UnitPrefix + asset;

    /// <summary>The asset behind such an id, or null.</summary>
    public static string AssetOf(string unit) => unit.StartsWith(UnitPrefix) ? unit[UnitPrefix.Length..] : null;

    public string Kind { get; init; } = "free";

    /// <summary>What comes with it.</summary>
    public IReadOnlyList<JObject> Others { get; init; } = [];

    /// <summary>The ones that the person has.</summary>
    public IReadOnlyList<string> Owned { get; init; } = [];

    public JObject More { get; init; } = [];

    public JObject MoreOfContent { get; init; } = [];

    /// <summary>What it costs now, perhaps less than usual.</summary>
    public long PriceNow => GoodsCard.Objects(More["campaign_list"]).Select(campaign => campaign.Get("price", Price)).FirstOrDefault(Price);

    /// <summary>More of it nobody may have.</summary>
    public int Limit => MoreOfContent.Get("have_num_limit", 1);

    /// <summary>Says which price somebody agreed to.</summary>
    public string Snapshot => More.Get("snapshot_id", "");

    public bool IsOwned => Price == 0 || Owned.Count > 0;

    public static Offer Read(JObject from)
    {
        var contents = GoodsCard.Objects(from["content_list"]).ToArray();
        var content = contents.FirstOrDefault() ?? [];
        return new(from.Get("item_id", ""), content.Get("id", ""), from.Get("origin_price", 0L))
        {
            Kind = from.Get("item_type", "free"),
            Owned = [.. GoodsCard.Objects(content["object_list"]).Select(one => one.Get("object_id", ""))],
            More = from,
            MoreOfContent = content,
            Others = [.. contents.Skip(1)],
        };
    }

    public JObject Write()
    {
        var content = new JObject(MoreOfContent)
        {
            ["id"] = Asset,
            ["object_list"] = new JArray(Owned.Select(id => new JObject { ["object_id"] = id, ["is_used"] = false, ["scene_type"] = 0 })),
        };
        foreach (var (name, value) in new[] { ("type", 0), ("category_one", 10), ("category_three", 1000), ("use_type", 0), ("have_num_limit", 1), ("standard_num", 1) }) content[name] ??= value;
        var offer = new JObject(More)
        {
            ["item_id"] = Unit,
            ["item_type"] = Kind,
            ["origin_price"] = Price,
            ["content_list"] = new JArray(Others.Prepend(content)),
        };
        offer["campaign_list"] ??= new JArray();
        return offer;
    }
}
