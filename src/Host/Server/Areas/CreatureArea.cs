/*
 * Serves a user's collection of creatures: overviews by habitat, sorted lists, details with the
 * post a creature heard, and those still waiting to be called. Of gathers the owned creatures by
 * kind, and most of the lists and counts start from it. AtHome reads from the room's looks which
 * of them live there. Page writes kinds with their objects for both the full and the recent list,
 * while Waiting pages through finds with a cursor of its own. The routes for upgrades and exchange
 * give fixed answers.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Host.Server.Rooms;
using Host.Server.Wildlife;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>The small creatures that somebody has: those who wait to be called, those who came, and which of them live in the room.</summary>
sealed class CreatureArea(ServerTools tools, RoomStore rooms, Goods goods, Finds finds, Kinds kinds, ShowOffs showOffs, HabitatPictures pictures) : IServerArea
{
    const string Creatures = "api/proxy/assets/plimmo/", Economy = "api/proxy/economy-go/";
    /// <summary>
    /// The first three are values of sort_type; any other value sorts newest first. Levels counts
    /// the entries of a land's menu, 0 to 3.
    /// </summary>
    const int OldestFirst = 2, ByName = 3, WaitingFirst = 4, PageSize = 24, Faces = 5, Levels = 4;

    /// <summary>
    /// One kind with the ids of all its objects that the user owns. Ids is never empty, because Of
    /// takes only kinds that are owned; the Min and Max below rely on that.
    /// </summary>
    sealed record Own(Kind Kind, IReadOnlyList<long> Ids);

    public void Map(Routes routes)
    {
        routes.Json(Creatures + "open_region_config", _ => new JObject { ["open_flag"] = true });
        routes.Json(Creatures + "menu", r => Menu(Of(r.User)));
        routes.Json(Creatures + "own_list", List);
        routes.Json(Creatures + "recent_list", r =>
        {
            // The answer keeps the order of the ids asked for and leaves out kinds the user
            // doesn't own. The page is as long as the request, so there is never a next one.
            var wanted = r.Ids("asset_id");
            return Page(r.User, [.. Of(r.User).Where(own => wanted.Contains(own.Kind.Id)).OrderBy(own => Array.IndexOf(wanted, own.Kind.Id))], 0, wanted.Length);
        });
        routes.Json(Creatures + "share", Share);
        routes.Json(Creatures + "own_detail", Detail);
        // A Post of 0 means the find has no post, so it is left out.
        routes.Json(Creatures + "showoff_list", r => new JObject
        {
            ["list"] = new JArray(finds.Called(r.User, r.Id("asset_id")).Where(find => find.Post != 0).Select(find => new JObject
            {
                ["object_id"] = Text(find.Id), ["show_off_detail"] = Heard(find),
            })),
        });
        routes.Json(Creatures + "unlock_list", Waiting);
        routes.Json(Creatures + "unlock", r => new JObject { ["object_id"] = Text(finds.Call(r.User, r.Number("object_id")).Id) });
        routes.Json(Creatures + "read", _ => new JObject { ["read"] = 1 });

        // The price is sent multiplied by Offer.Coin, but snapshot_id carries the plain number.
        routes.Json(Economy + "asset/plimmo_setnow_sku_info", _ => new JObject
        {
            ["sku_id"] = Finds.SpeedUp, ["original_price"] = Finds.Price * Offer.Coin, ["snapshot_id"] = Text(Finds.Price),
        });
        // Only the speed-up is known here; other ids are skipped, and a request without sku_ids
        // gets an empty list.
        routes.Json(Economy + "asset/getskuinfo", r => new JObject
        {
            ["sku_list"] = new JArray((r.Parameters["sku_ids"] as JArray ?? []).OfType<JObject>().Where(one => one.Get("sku_id", "") == Finds.SpeedUp)
                .Select(_ => new JObject { ["sku_id"] = Finds.SpeedUp, ["price"] = Finds.Price * Offer.Coin })),
        });
        // Nothing is exchanged, and none gets better by paying.
        routes.Json(Creatures + "activity/check_upgrade", _ => new JObject { ["can_upgrade"] = 0 });
        routes.Json(Creatures + "redeem_red_dot", _ => new JObject { ["image"] = "", ["flag"] = 0 });
        routes.Json(Economy + "mall/plimmo_exchange", _ => new JObject { ["item_info"] = null });
    }

    List<Own> Of(string user)
    {
        // The first ones come with the room.
        _ = rooms[user];
        // Must be read after the room was looked up, or a new user's first creatures would be
        // missing from the answer.
        var owned = goods.OwnedBy(user);
        return [.. kinds.All.Where(kind => owned.Contains(kind.Id)).Select(kind => new Own(kind, [.. owned[kind.Id]]))];
    }

    /// <summary>
    /// The ids are kept as text, as the room's looks have them, so callers compare them with
    /// Text(id). Without a list in the looks, nobody is at home.
    /// </summary>
    HashSet<string> AtHome(string user) =>
        [.. (rooms[user].Looks[Rooms.Creatures.List] as JArray ?? []).OfType<JObject>().Select(c => c.Get("object_id", ""))];

    JObject Menu(List<Own> all)
    {
        // Habitats from which the user has nothing come back as null and are dropped, so the
        // counts below tell whether a sort occurs at all.
        JArray Summaries(int sort) => new(Habitat.All.Where(habitat => habitat.Sort == sort).Select(habitat => Summary(habitat, all)).Where(one => one != null));
        var (places, lands) = (Summaries(Habitat.Place), Summaries(Habitat.Land));
        // menu_type adds 1 for places and 2 for lands: only lands give 2, both give 3, and an
        // empty collection gives 0.
        return new()
        {
            ["menu_type"] = (places.Count > 0 ? 1 : 0) + (lands.Count > 0 ? 2 : 0), ["own_total_count"] = all.Sum(own => own.Ids.Count),
            ["poi_summary"] = places, ["region_summary"] = lands,
        };
    }

    /// <summary>Null when none came from there.</summary>
    JObject Summary(Habitat habitat, List<Own> all)
    {
        var from = all.Where(own => own.Kind.Home == habitat).ToList();
        return from.Count == 0 ? null : new()
        {
            ["plimmo_type"] = habitat.Sort, ["name_key"] = "habitat_" + habitat.Key,
            ["poi_key"] = habitat.Sort == Habitat.Place ? habitat.Key : "", ["country_code"] = habitat.Sort == Habitat.Land ? habitat.Key : "",
            ["own_count"] = from.Sum(own => own.Ids.Count), ["recent_image_list"] = Latest(from),
            ["background_image"] = pictures.Of(habitat), ["icon"] = kinds.Sign(habitat), ["icon_fill"] = kinds.Sign(habitat), ["icon_reverse"] = kinds.Sign(habitat),
        };
    }

    /// <summary>
    /// A kind counts as recent by its highest id. It shows up once, however many of it there are,
    /// and five pictures are the most.
    /// </summary>
    JArray Latest(IEnumerable<Own> from) => new(from.OrderByDescending(own => own.Ids.Max()).Take(Faces).Select(own => kinds.Picture(own.Kind)));

    JToken Share(ServerRequest request)
    {
        var land = Habitat.Of(request.TextOr("country_code", ""));
        // When no habitat is found for the code, creatures from all places are counted together
        // instead of those of one land.
        var from = Of(request.User).Where(own => land == null ? own.Kind.Home.Sort == Habitat.Place : own.Kind.Home == land).ToList();
        return new JObject
        {
            ["name_key"] = land == null ? "" : "habitat_" + land.Key, ["country_code"] = land?.Key ?? "", ["own_count"] = from.Sum(own => own.Ids.Count),
            ["recent_image_list"] = Latest(from), ["background_image"] = land == null ? "" : pictures.Of(land),
        };
    }

    /// <summary>All, or those of one place or land; of a land all levels, or one.</summary>
    JToken List(ServerRequest request)
    {
        var (land, place, level) = (request.TextOr("country_code", ""), request.TextOr("poi_key", ""), request.Number("region_level"));
        var isLand = request.Number("plimmo_type") == Habitat.Land;
        // For a land, level 0 means all levels. Otherwise an empty poi_key means no filter at all,
        // so creatures from lands are listed as well.
        var wanted = Of(request.User).Where(own => isLand ? own.Kind.Home.Key == land && (level == 0 || own.Kind.Level == level)
            : place == "" || own.Kind.Home.Key == place).ToList();
        // Here last_id is an offset into the sorted list, not the id of an object. With 60 kinds
        // the calls use 0, 24 and 48, and the third answer has an empty last_id. Clamping keeps a
        // negative or huge value within the list's possible length.
        var answer = Page(request.User, Sorted(wanted, request.User, request.Number("sort_type")), (int)Math.Clamp(request.Number("last_id"), 0, kinds.All.Count), PageSize);
        (answer["country_code"], answer["region_level"], answer["poi_key"]) = (land, level, place);
        // A land gets one entry for each level from 0 to 3, where 0 leads back to all of them.
        // Otherwise there is a single entry, named after the place or after everything.
        if (request.Number("need_menu") == 1)
            answer["menu_list"] = isLand ? new JArray(Enumerable.Range(0, Levels).Select(one => Entry("creature_level_" + one, one)))
                : new JArray(Entry(place == "" ? "global_content_gerenal_all" : "habitat_" + place, 0));
        return answer;

        static JObject Entry(string name, int level) => new() { ["menu_region_key"] = name, ["region_level"] = level };
    }

    List<Own> Sorted(List<Own> all, string user, long order)
    {
        var home = AtHome(user);
        // WaitingFirst goes by how many objects of a kind are not in the room: three owned with
        // one at home count as 2. The sort is stable, so equal kinds stay in the order of
        // kinds.All.
        return order switch
        {
            OldestFirst => [.. all.OrderBy(own => own.Ids.Min())],
            ByName => [.. all.OrderBy(own => own.Kind.Name(tools.Texts), StringComparer.CurrentCulture)],
            WaitingFirst => [.. all.OrderByDescending(own => own.Ids.Count(id => !home.Contains(Text(id))))],
            _ => [.. all.OrderByDescending(own => own.Ids.Max())],
        };
    }

    JObject Page(string user, List<Own> all, int from, int most)
    {
        var home = AtHome(user);
        var list = new JArray(all.Skip(from).Take(most).Select(own => new JObject
        {
            ["asset_id"] = own.Kind.Id, ["own_count"] = own.Ids.Count, ["image"] = kinds.Picture(own.Kind), ["name"] = own.Kind.Name(tools.Texts),
            ["rarity"] = own.Kind.Grade,
            ["object_list"] = new JArray(own.Ids.Select(id => new JObject { ["object_id"] = Text(id), ["is_used"] = home.Contains(Text(id)) })),
        }));
        // The country, level and place are only defaults, which List overwrites with what was
        // asked for. An empty last_id says that nothing follows.
        return new()
        {
            ["total_count"] = all.Count, ["list"] = list, ["menu_list"] = new JArray(), ["country_code"] = "", ["region_level"] = 0, ["poi_key"] = "",
            ["last_id"] = from + most < all.Count ? Text(from + most) : "",
        };
    }

    JToken Detail(ServerRequest request)
    {
        var (user, asset) = (request.User, request.Id("asset_id"));
        var own = Of(user).Find(one => one.Kind.Id == asset) ?? throw new ServerError(ServerError.NotFound, "creature_gone");
        // With an object_id that one find is used; without it, the first called find of this kind
        // that has a post. Either way there may be none, and then show_off_detail is null.
        var find = request.Number("object_id") is var id and > 0 ? finds.Of(user, id) : finds.Called(user, asset).Find(one => one.Post != 0);
        // invited_status is 1 only when all objects of this kind live in the room; a single one
        // outside makes it 0.
        return kinds.AddHome(new()
        {
            ["total_count"] = own.Ids.Count, ["name"] = own.Kind.Name(tools.Texts), ["name_key"] = own.Kind.Origin(tools.Texts), ["rarity"] = own.Kind.Grade,
            ["source"] = 0, ["invited_status"] = own.Ids.All(one => AtHome(user).Contains(Text(one))) ? 1 : 0,
            ["show_off_detail"] = find is { Post: not 0 } ? Heard(find) : null,
        }, own.Kind);
    }

    /// <summary>What the creature heard, as long as the post is there.</summary>
    JObject Heard(Find find)
    {
        // A post that this user can't be shown is answered with a stub marked as deleted, so the
        // creature keeps its entry.
        if (!showOffs.IsFor(find.User, find.Post)) return new() { ["show_off_id"] = Text(find.Post), ["is_del"] = 1, ["content_status"] = 1 };
        var post = showOffs.Write(find.Post, find.User);
        (post["is_del"], post["content_status"]) = (0, 0);
        // show_data is JSON kept as text inside the post, so it has to be parsed, changed and
        // written back as text for the poster to arrive.
        var show = Json.Object(post["show_data"]);
        if (show["activity_info"] is JObject info && Activity.Of(info.Get("activity_id", "")) is { } activity)
        {
            info["self_page_poster_url"] = pictures.Of(activity);
            post["show_data"] = Json.Text(show);
        }
        return post;
    }

    JToken Waiting(ServerRequest request)
    {
        // The cursor is the ready time and the id of the last find, joined by a hyphen: "5000-42"
        // goes on after find 42, ready at 5000. The id tells apart finds with the same time.
        // Anything that isn't two numbers starts from the beginning.
        var last = request.TextOr("last_id", "", 60).Split('-');
        (long, long)? after = last is [var ready, var id] && long.TryParse(ready, out var at) && long.TryParse(id, out var number) ? (at, number) : null;
        var page = finds.WaitingFor(request.User, after, PageSize);
        // A full page always gives a cursor, even if nothing follows. With exactly 24 waiting, the
        // second call returns an empty list and ends the paging.
        return new JObject
        {
            ["unlock_total_count"] = finds.CountWaiting(request.User), ["own_total_count"] = Of(request.User).Sum(own => own.Ids.Count),
            ["list"] = new JArray(page.Select(find => new JObject
            {
                ["object_id"] = Text(find.Id), ["asset_id"] = find.Kind, ["image"] = kinds.Of(find.Kind) is { } kind ? kinds.Picture(kind) : "",
                ["unlock_expire"] = Text(find.Ready), ["read_rarity_time"] = Text(find.Shown), ["rarity"] = kinds.Of(find.Kind)?.Grade ?? "D",
            })),
            ["last_id"] = page.Count == PageSize ? $"{page[^1].Ready}-{page[^1].Id}" : "",
        };
    }

    /// <summary>
    /// Ids go out as text in the same form whatever the culture, which the comparison with AtHome
    /// needs too.
    /// </summary>
    static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);
}
