/*
 * Turns the furniture catalogue into goods that can be sold and writes the cards that show them.
 * All makes a Thing of each piece, then adds the sets, which borrow from their parts. For one
 * person's card, PlacesOf looks up where their objects stand, and Card marks those objects with
 * it.
 */
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>Furniture as goods: one may have many of a kind, and each stands in one place.</summary>
static class FurnitureGoods
{
    public const int Most = 99;
    public const int Things = 13;
    const int Surfaces = 18, Anywhere = 0, UsedUp = 1, OnePlaceEach = 2;
    const int Furniture = 1302001, Hanging = 1303001, Carpet = 1304001;

    /// <summary>
    /// A piece whose kind is listed here is a surface of the room: one may have only one of it, and
    /// it gets its category from this table.
    /// </summary>
    static readonly Dictionary<string, int> surfaces = new()
    {
        ["wallleft"] = 1601001, ["wallright"] = 1601002, ["floor"] = 1602001, ["background"] = 1402001, ["light"] = 1401001, ["music"] = 1501001,
    };

    public static IEnumerable<JObject> Read(Catalogue catalogue) =>
        (catalogue.Read("furniture")["pieces"] as JArray ?? []).OfType<JObject>();

    /// <summary>Several pieces that are sold as one.</summary>
    public static IEnumerable<JObject> Sets(Catalogue catalogue) => (catalogue.Read("furniture")["sets"] as JArray ?? []).OfType<JObject>();

    public static IEnumerable<Thing> All(Catalogue catalogue)
    {
        // Ids must differ, among pieces and sets alike; a repeated one throws.
        var things = Read(catalogue).Select(AsThing).ToDictionary(thing => thing.Id);
        foreach (var set in Sets(catalogue))
        {
            // Parts that aren't known are dropped. Sets that were added earlier count as known.
            string[] parts = [.. (set["parts"] as JArray ?? []).Select(part => (string)part).Where(things.ContainsKey)];
            // Whatever the set doesn't state itself comes from its first known part: of a, x and b
            // with x unknown, a and b remain and a lends its picture and categories. A set without
            // any known part is not sold.
            if (parts.Length > 0)
                things.Add(set.Get("id", ""), things[parts[0]] with { Id = set.Get("id", ""), NameKey = set.Get("name_key", ""), Price = set.Get("price", 0L) * Offer.Coin, Parts = parts });
        }
        return things.Values;
    }

    /// <summary>Out of the bag, and then gone; it furnishes no room.</summary>
    public static bool IsUsedUp(JObject piece) => piece.Get("kind", "") is "fireworks" or "weatherstick" or "flowerFertilizer" or "lullen";

    static Thing AsThing(JObject piece)
    {
        var isSurface = surfaces.TryGetValue(piece.Get("kind", ""), out var category);
        // The failed lookup left 0 here. Hanging is asked first, so a rug that hangs counts as
        // hanging.
        if (!isSurface) category = piece.Get("hangs", false) ? Hanging : piece.Get("category", "") == "rug" ? Carpet : Furniture;
        return new(piece.Get("id", ""), piece.Get("name_key", ""), piece.Get("thumb_path", ""), piece.Get("price", 0L) * Offer.Coin)
        {
            InContent = new()
            {
                ["category_one"] = isSurface ? Surfaces : Things, ["category_three"] = category,
                ["use_type"] = isSurface ? Anywhere : IsUsedUp(piece) ? UsedUp : OnePlaceEach, ["have_num_limit"] = isSurface ? 1 : Most, ["standard_num"] = 1,
            },
        };
    }

    /// <summary>With how many one may still buy, and which of one's own stand in a room.</summary>
    /// <param name="places">Where each thing stands.</param>
    public static JObject Card(Goods goods, Thing thing, ILookup<string, long> owned, IReadOnlyDictionary<string, string> places, string user)
    {
        var card = goods.Card(thing, owned).Write();
        // While one has some left, decorating shows how many rather than the price.
        card["with_bag"] = 1;
        // Expects at least one content entry in each item, and reads only the first.
        foreach (var item in card["item_list"]!.OfType<JObject>())
        {
            var content = (JObject)item["content_list"]![0]!;
            item["max_buy_num"] = content.Get("have_num_limit", 1);
            foreach (var one in content["object_list"]!.OfType<JObject>())
            {
                // Objects that stand nowhere keep what the card already says.
                if (!places.TryGetValue(one.Get("object_id", ""), out var space)) continue;
                one["is_used"] = true;
                // A person's own first room bears their id, so 1 means there and 0 any other room.
                one["scene_type"] = space == user ? 1 : 0;
            }
        }
        return card;
    }

    /// <summary>
    /// Object ids are numbers among the owned things but text in the rooms, hence the cast. An
    /// object standing in two places would throw here, as each may appear only once.
    /// </summary>
    public static IReadOnlyDictionary<string, string> PlacesOf(Store store, string user) => store.Rows($"""
        select object, space from room_thing where object in (select cast(object_id as text) from owned where user = {user})
        """).ToDictionary(row => row.Text(0), row => row.Text(1));
}
