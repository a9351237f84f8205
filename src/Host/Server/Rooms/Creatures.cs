using System;
using System.Globalization;
using System.Linq;
using System.Text;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Rooms;

/// <summary>
/// The small creatures that live in a room from its beginning. Where each one is just now is worked out by whoever looks, out of the room's seed;
/// only those on a wall stay there.
/// </summary>
sealed class Creatures(Catalogue catalogue, Goods goods)
{
    public const string List = "all_plimmo_infos";

    const int OnFloor = 1, OnWall = 3, Queue = 3;

    /// <summary>Only these may move from hour to hour.</summary>
    const int MostThatMove = 6;

    /// <summary>Whoever is new gets these; all others are to be found.</summary>
    public static readonly string[] First = ["creature_pip", "creature_puff"];

    /// <summary>The same person gets the same ones.</summary>
    public void MoveIn(Room room, string user, bool isNewcomer)
    {
        var kinds = (catalogue.Read("creatures")["creatures"] as JArray ?? []).Select(c => (string)c["id"]).ToArray();
        if (kinds.Length == 0) return;
        var chance = new Random(Encoding.UTF8.GetBytes(user).Aggregate(23, (sum, letter) => unchecked(sum * 31 + letter)));
        var chosen = First.Intersect(kinds).ToArray();
        if (!isNewcomer)
        {
            chance.Shuffle(kinds);
            chosen = kinds[..Math.Min(kinds.Length, chance.Next(4, 9))];
        }
        // One stays on the floor if there are enough; those before it walk on the wall, one behind the other.
        var (walkers, free) = (Math.Min(Queue, chosen.Length / 2), Math.Min(chosen.Length, MostThatMove + 1));
        room.Looks[List] = new JArray(chosen.Select((kind, i) => new JObject
        {
            ["object_id"] = goods.Give(user, kind).ToString(CultureInfo.InvariantCulture),
            ["asset_id"] = kind,
            ["owner"] = user,
            ["position"] = new Cells().Write(),
            ["direction"] = Stand.Up,
            ["extra"] = new JObject { ["seed"] = chance.Next(), ["count"] = 0, ["nType"] = i >= free ? OnFloor : i >= free - walkers ? OnWall : 0 },
        }));
    }
}
