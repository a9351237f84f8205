/*
 * Answers what a phone's creature book asks for: filtered pages of kinds, one kind in detail, what
 * lives around a point, and the choices for the filters. Book, Detail and Nearby take ownership
 * from OwnedBy, which touches the user's room before it reads the goods, and hand it to
 * kinds.Card. Detail and Nearby turn a longitude and latitude into a Quarter and ask each kind
 * whether it lives there. Detail is also the one that acts on the answer, by telling finds what
 * the user is looking for.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Server.Posts;
using Host.Server.Rooms;
using Host.Server.Wildlife;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>The book of all creatures: which there are, who lives where, and who is near.</summary>
sealed class CreatureBookArea(ServerTools tools, RoomStore rooms, Goods goods, Finds finds, Kinds kinds) : IServerArea
{
    const string Creatures = "api/proxy/assets/plimmo/";
    /// <summary>
    /// Missing and Called are the values of "owned" in Book that narrow the list; another value
    /// leaves it whole. Levels is a count, so menu_conf offers 0 to 3.
    /// </summary>
    const int PageSize = 18, Missing = 1, Called = 2, Levels = 4;

    public void Map(Routes routes)
    {
        routes.Json(Creatures + "handbook", Book);
        routes.Json(Creatures + "detail", Detail);
        routes.Json(Creatures + "nearby", Nearby);
        // A country that is unknown or not given finds no habitat and answers with an empty list,
        // not an error.
        routes.Json(Creatures + "city_list", r => new JObject
        {
            ["list"] = new JArray((Habitat.Of(r.TextOr("country_code", ""))?.Quarters ?? []).Select(quarter => new JObject
            {
                ["city_name_key"] = "quarter_" + quarter, ["osm_id"] = quarter,
            })),
        });
        routes.Json(Creatures + "menu_conf", _ => new JObject
        {
            ["haveset"] = new JArray(), ["color"] = new JArray(), ["rarity"] = new JArray(), ["spot_rarity"] = new JArray(),
            ["region_level"] = new JArray(Enumerable.Range(0, Levels).Select(level => new JObject
            {
                ["key"] = "creature_level_" + level, ["value"] = level.ToString(CultureInfo.InvariantCulture),
            })),
        });
    }

    /// <summary>
    /// The room is read only for what reading it does, so this must come before the goods are
    /// looked up; otherwise somebody whose room was not opened yet would seem to own nothing. The
    /// lookup has an empty group for a missing key, so callers may ask for any kind.
    /// </summary>
    ILookup<string, long> OwnedBy(string user)
    {
        // The first ones come with the room.
        _ = rooms[user];
        return goods.OwnedBy(user);
    }

    /// <summary>
    /// Empty pieces fall away, so "a,,b" gives a and b, and "" gives an empty set, which Book takes
    /// as no filter at all.
    /// </summary>
    static HashSet<string> Choices(string list) => [.. list.Split(',', StringSplitOptions.RemoveEmptyEntries)];

    /// <summary>
    /// Filters first, counts next, then narrows by ownership and cuts out a page. The counts must
    /// come before the narrowing, so that the totals stay the same whether the phone shows all, the
    /// missing or the called ones.
    /// </summary>
    JToken Book(ServerRequest request)
    {
        var owned = OwnedBy(request.User);
        // The sort decides which of the two filter objects matters for the home: poi_plimmo for
        // places, region_plimmo for lands.
        var sort = (int)request.Number("plimmo_type", Habitat.Place);
        var (land, place) = (Json.Object(request.Parameters["region_plimmo"]), Json.Object(request.Parameters["poi_plimmo"]).Get("poi_key", ""));
        var lands = Habitat.All.Where(habitat => habitat.Sort == sort).ToList();
        // One land at a time; without a wish the first.
        var country = sort == Habitat.Place ? "" : land.Get("country_code", "") is { Length: > 0 } asked ? asked : lands[0].Key;
        // Level 0 means every level. The chosen parts in osm_ids count only at level 2, and only
        // when there are some.
        var (level, cities) = (land.Get("region_level", 0), Choices(land.Get("osm_ids", "") ?? ""));
        var (grades, colours) = (Choices(request.TextOr("rarity", "")), Choices(request.TextOr("color", "")));
        // Each filter lets everything through when it is empty, and all of them must agree. For
        // places an empty key takes all places; for lands there is always one country, and its
        // level is compared only when it isn't 0.
        var found = kinds.All.Where(kind => kind.Home.Sort == sort
            && (sort == Habitat.Place ? place == "" || kind.Home.Key == place : kind.Home.Key == country && (level == 0 || kind.Level == level))
            && (level != 2 || cities.Count == 0 || cities.Contains(kind.Part))
            && (grades.Count == 0 || grades.Contains(kind.Grade)) && (colours.Count == 0 || colours.Contains(kind.Colour))).ToList();
        // Both numbers belong to the filtered list before "owned" is applied.
        var (all, own) = (found.Count, found.Count(kind => owned.Contains(kind.Id)));
        var state = request.Number("owned");
        // Removes whatever disagrees with the wish: for Called the ones not owned, for Missing the
        // owned ones.
        if (state is Missing or Called) found.RemoveAll(kind => owned.Contains(kind.Id) != (state == Called));
        // In spite of its name last_id is an offset into the filtered list. It is clamped before
        // the cast, so that a negative or huge number can't become a wrong int. With 40 kinds
        // found the pages start at 0, 18 and 36, and the last answers with an empty last_id,
        // because 54 is past the end.
        var from = (int)Math.Clamp(request.Number("last_id"), 0, kinds.All.Count);
        return new JObject
        {
            ["plimmos"] = new JArray(found.Skip(from).Take(PageSize).Select(kind => kinds.Card(kind, owned.Contains(kind.Id)))),
            ["plimmo_total"] = all, ["own_plimmo_num"] = own,
            ["last_id"] = from + PageSize < found.Count ? (from + PageSize).ToString(CultureInfo.InvariantCulture) : "",
            ["menus"] = request.Number("need_menu") != 1 ? new JArray() : new JArray(lands.Select(habitat => new JObject
            {
                ["name_key"] = "habitat_" + habitat.Key, ["icon"] = kinds.Sign(habitat), ["icon_fill"] = kinds.Sign(habitat), ["icon_reverse"] = kinds.Sign(habitat),
                ["poi_key"] = sort == Habitat.Place ? habitat.Key : "", ["country_code"] = sort == Habitat.Land ? habitat.Key : "",
            })),
        };
    }

    /// <summary>
    /// A missing coordinate counts as 0, so there is always a point to measure from.
    /// </summary>
    static Quarter Around(JObject place) => Quarter.Nearest(place.Get("lon", 0d), place.Get("lat", 0d));

    /// <summary>Whoever looks at one that lives near wants to find it.</summary>
    JToken Detail(ServerRequest request)
    {
        // An unknown kind ends here, before anything is noted in finds.
        var kind = kinds.Of(request.Id("asset_id")) ?? throw new ServerError(ServerError.NotFound, "creature_gone");
        var isNear = kind.LivesIn(Around(Json.Object(request.Parameters["current"])));
        var isCalled = OwnedBy(request.User).Contains(kind.Id);
        // Only a kind that is near and not yet owned is looked for; a look at one from afar
        // changes nothing.
        if (isNear && !isCalled) finds.LookFor(request.User, kind.Id);
        // The card must be complete before the next line, which copies its name_key into name.
        var answer = kinds.AddHome(kinds.Card(kind, isCalled), kind);
        (answer["name"], answer["within_range"]) = (answer["name_key"], isNear ? 1 : 0);
        return answer;
    }

    /// <summary>
    /// Unlike Detail, this reads lon and lat from the top of the request. Both sorts of habitat are
    /// grouped in the same way, and owned and missing kinds are listed alike, with only their cards
    /// telling them apart.
    /// </summary>
    JToken Nearby(ServerRequest request)
    {
        var (quarter, owned) = (Around(request.Parameters), OwnedBy(request.User));
        // Goes through the habitats, not the kinds, so that the groups keep the order of
        // Habitat.All; a habitat with nobody near is left out.
        JArray Of(int sort) => new(Habitat.All.Where(habitat => habitat.Sort == sort).Select(habitat => (Habitat: habitat, Near: kinds.All.Where(kind => kind.Home == habitat && kind.LivesIn(quarter)).ToList()))
            .Where(one => one.Near.Count > 0).Select(one => new JObject
            {
                ["name_key"] = "habitat_" + one.Habitat.Key, ["icon"] = kinds.Sign(one.Habitat),
                ["plimmos"] = new JArray(one.Near.Select(kind => kinds.Card(kind, owned.Contains(kind.Id)))),
            }));
        return new JObject
        {
            ["country_key"] = "", ["place_name"] = quarter.Name(tools.Texts), ["place_default_name_key"] = "quarter_" + quarter.Key,
            ["poi_plimmo"] = Of(Habitat.Place), ["region_plimmo"] = Of(Habitat.Land),
        };
    }
}
