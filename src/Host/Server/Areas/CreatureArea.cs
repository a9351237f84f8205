using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>The small creatures that somebody has: those who live in the room, and those who wait to be invited.</summary>
sealed class CreatureArea(ServerTools tools, RoomStore rooms, Goods goods) : IServerArea
{
    const string Creatures = "api/proxy/assets/plimmo/", Home = "home";
    const int OldestFirst = 2, ByName = 3, WaitingFirst = 4;

    sealed record Kind(string Asset, string Name, string Picture, IReadOnlyList<long> Own);

    public void Map(Routes routes)
    {
        routes.Json(Creatures + "open_region_config", _ => new JObject { ["open_flag"] = true });
        routes.Json(Creatures + "menu", r => new JObject
        {
            ["menu_type"] = 1, ["own_total_count"] = Of(r.User).Sum(kind => kind.Own.Count), ["region_summary"] = new JArray(),
            ["poi_summary"] = new JArray(new JObject { ["name_key"] = "room_creatures_mine", ["poi_key"] = Home, ["country_code"] = "" }),
        });
        routes.Json(Creatures + "own_list", r => List(r.User, Sorted(Of(r.User), r.User, r.Number("sort_type"))));
        routes.Json(Creatures + "recent_list", r =>
        {
            var wanted = r.Ids("asset_id");
            return List(r.User, Of(r.User).Where(kind => wanted.Contains(kind.Asset)).OrderBy(kind => Array.IndexOf(wanted, kind.Asset)));
        });
    }

    /// <summary>Everybody has at least one of each kind.</summary>
    List<Kind> Of(string user)
    {
        var kinds = (tools.Catalogue.Read("creatures")["creatures"] as JArray ?? []).OfType<JObject>().ToList();
        // The first ones come with the room.
        _ = rooms[user];
        var owned = goods.OwnedBy(user);
        var language = tools.Texts.Language.StartsWith("zh", StringComparison.Ordinal) ? "chinese" : "english";
        return [.. kinds.Select(kind =>
        {
            var (asset, picture) = (kind.Get("id", ""), tools.Files.Address + "content/" + kind.Get("image", ""));
            return new Kind(asset, kind.Get(language, ""), picture, owned.Contains(asset) ? [.. owned[asset]] : [goods.Give(user, asset)]);
        })];
    }

    HashSet<string> AtHome(string user) =>
        [.. (rooms[user].Looks[Rooms.Creatures.List] as JArray ?? []).OfType<JObject>().Select(c => c.Get("object_id", ""))];

    IEnumerable<Kind> Sorted(List<Kind> kinds, string user, long order)
    {
        var home = AtHome(user);
        return order switch
        {
            OldestFirst => kinds.OrderBy(kind => kind.Own.Min()),
            ByName => kinds.OrderBy(kind => kind.Name, StringComparer.CurrentCulture),
            WaitingFirst => kinds.OrderByDescending(kind => kind.Own.Count(id => !home.Contains(Text(id)))),
            _ => kinds.OrderByDescending(kind => kind.Own.Max()),
        };
    }

    JObject List(string user, IEnumerable<Kind> kinds)
    {
        var home = AtHome(user);
        var list = new JArray(kinds.Select(kind => new JObject
        {
            ["asset_id"] = kind.Asset, ["own_count"] = kind.Own.Count, ["image"] = kind.Picture, ["name"] = kind.Name,
            ["object_list"] = new JArray(kind.Own.Select(Text).Select(id => new JObject { ["object_id"] = id, ["is_used"] = home.Contains(id) })),
        }));
        return new() { ["total_count"] = list.Count, ["list"] = list, ["menu_list"] = new JArray(), ["country_code"] = "", ["region_level"] = 0,
            ["poi_key"] = Home, ["last_id"] = "" };
    }

    static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
