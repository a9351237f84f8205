using System;
using System.Linq;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>What things cost right now. Every day some large pieces of furniture are cheaper until midnight.</summary>
sealed class Sales(ServerTools tools)
{
    /// <summary>The 3D part knows this refusal: it asks for the new price.</summary>
    public const int PriceChanged = -104;

    /// <summary>One more cube for one's room.</summary>
    public const string Cube = "space_cube";

    const int Percent = 20, OneIn = 4, Furniture = 13, Discount = 1;
    const long Large = 75 * Offer.Coin;

    public static readonly Thing CubeThing = new(Cube, "room_goods_cube", "", 100 * Offer.Coin)
    {
        InContent = new() { ["have_num_limit"] = Areas.RoomExtrasArea.MostCubes - 1 },
    };

    DateTimeOffset Now => tools.Clock.GetLocalNow();

    long Today => (long)(Now.DateTime - DateTime.UnixEpoch).TotalDays;

    bool IsOn(Thing thing) => thing.Price >= Large && (int?)thing.InContent["category_one"] == Furniture && (thing.Id.Sum(c => c) + Today) % OneIn == 0;

    public long Of(Thing thing) => IsOn(thing) ? thing.Price * (100 - Percent) / 100 / Offer.Coin * Offer.Coin : thing.Price;

    /// <summary>Changes with the price. Of cubes one is sold at a time, so that a second tap buys no second one.</summary>
    public string Snapshot(Thing thing, int owned) => thing.Id == Cube ? $"{Of(thing)}-{owned}" : Of(thing).ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>What a thing's offer says of its price.</summary>
    public JObject Terms(Thing thing, int owned)
    {
        var terms = new JObject { ["snapshot_id"] = Snapshot(thing, owned) };
        if (IsOn(thing))
            terms["campaign_list"] = new JArray(new JObject
            {
                ["type"] = Discount, ["campaign_id"] = $"sale_{Today}", ["discount_percent"] = Percent, ["campaign_end_time"] = Midnight, ["price"] = Of(thing),
            });
        return terms;
    }

    /// <summary>On the card: how long it lasts.</summary>
    public JArray Tags(Thing thing) => !IsOn(thing) ? [] : [new JObject
    {
        ["pos"] = 1, ["tag_show_type"] = 0, ["background_color"] = "F2776B", ["text_color"] = "FFFFFF", ["end_time"] = Midnight, ["icon_path"] = "",
    }];

    long Midnight => new DateTimeOffset(Now.Date.AddDays(1), Now.Offset).ToUnixTimeMilliseconds();
}
