/*
 * Turns the care for a room into growth points, levels and flower beds, and hands out energy,
 * pollen and seeds. The counting is done by Growth and Energy, both reached through the RoomStore;
 * the methods here read the request, call them and shape the answer. A person's own room has their
 * user id as its id, so request.User often serves as the space. LookAfter, Collect and BuyBed
 * change the room first and build news.Result afterwards, so the news shows the new state. History
 * and Gathered page through their events with Before and Next.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Host.Server.Rooms;
using Host.Server.Wildlife;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>What the care for a room brings: energy, points, levels and flower beds.</summary>
sealed partial class GrowthArea(ServerTools tools, RoomStore rooms, Purse purse, Signs signs, Finds finds) : IServerArea
{
    const string Space = "api/proxy/userspace/";
    /// <summary>
    /// PageSize is both the number of events asked for and the length by which Next knows a full
    /// page, so the two must stay the same.
    /// </summary>
    const int PageSize = 30, CoinsShort = -103, CoinsOnly = 1;

    readonly RoomCards cards = new(tools);
    readonly RoomNews news = new(tools, rooms);
    readonly GrowthPictures pictures = new(tools);

    Growth Growth => rooms.Growth;

    Energy Energy => rooms.Energy;

    public void Map(Routes routes)
    {
        routes.Json(Space + "growth/my_growth", Mine);
        routes.Json(Space + "growth/history", History);
        routes.Json(Space + "growth/pay_upgrade_conf", NextBed);
        // Two kinds of purchase share this address: Finds.IsWanted picks those for finds, and all
        // others are taken as a flower bed.
        routes.Json("api/proxy/order-api/orvane/merrow/purchase/goods_purchase_mix", r => Finds.IsWanted(r) ? finds.Buy(r) : BuyBed(r), once: true);
        routes.Json(Space + "xp/info", Levels);
        routes.Json(Space + "energy/receive", Collect, once: true);
        routes.Json(Space + "energy/record", Gathered);
        routes.Json(Space + "prop/click", r => LookAfter(r, Care.Poke));
        routes.Json(Space + "flower/pollen", r => new JObject
        {
            ["red_point"] = Energy.CanMakeSeeds(r.User), ["last_id"] = "",
            ["pollen_list"] = r.TextOr("last_id", "") == "" ? Energy.Pollen(r.User) : new JArray(),
        });
        routes.Json(Space + "flower/pollen_change", r => Energy.MakeSeed(r.User, r.Id("asset_id"), r.Number("have_num")), once: true);
        // Besides adding routes, this creates the table merchant that LastSeen and Offers read and
        // write.
        MapMerchant(routes);
    }

    /// <summary>Somebody looks after the room they are in; it grows when it is theirs.</summary>
    JToken LookAfter(ServerRequest request, Care care)
    {
        var space = request.Id("space_id");
        var room = rooms[space];
        // Care by a guest never reaches Growth.Earn; it is answered with 0 points and no news goes
        // out.
        var points = room.Owns(request.User) ? Growth.Earn(room, request.User, care) : 0;
        if (points > 0) news.TellOne(request.User, space, "", new(RoomChange.Result, news.Result(room, request.User)));
        return new JObject { ["space_id"] = space, ["add_points"] = points };
    }

    JToken Collect(ServerRequest request)
    {
        var (user, space, cube) = (request.User, request.Id("space_id"), (int)request.Number("block_index"));
        var room = rooms[space];
        var isGuided = request.Number("guide_drop") == 1;
        var seeds = Energy.Collect(room, cube, user, rooms, isGuided);
        // Stored before the results are built and sent, so nobody hears of a change that could not
        // be kept.
        rooms.Keep(room);
        var change = news.Result(room, user, cube);
        // The result is built for each viewer, as news.Result takes the person who looks. The
        // seeds go only into the collector's own answer.
        news.Tell(space, user, viewer => new(RoomChange.Result, news.Result(room, viewer, cube)));
        return new JObject { ["space_opt_res"] = change, ["add_seed_list"] = seeds };
    }

    JToken Mine(ServerRequest request)
    {
        var (space, isMember) = (request.User, Growth.IsMember(request.User));
        // The limit counts as reached once today equals it: 50 of 50 sets reach_limit_flag, 49
        // does not.
        var (points, today, limit) = (Growth.Points(space), Growth.PointsToday(space), Growth.LimitOf(space));
        return new JObject
        {
            ["is_vip"] = isMember ? 1 : 0,
            ["space_growth_points"] = new JObject
            {
                ["current"] = points, ["upgrade_next_level"] = Growth.NextAt(points), ["vip_upper_limit"] = Growth.ADayForMembers,
                ["obtained_today_growth_points"] = today, ["obtained_today_upper_limit"] = limit,
            },
            ["interact_task_list"] = Tasks(space, Care.Own),
            ["invite_interact_task"] = new JObject { ["task_title"] = "mine_kzone_flowers_growth_event_invite",
                ["sub_task_list"] = new JArray(Visits(space)) },
            ["reach_limit_flag"] = today >= limit,
            ["task_introduction_text"] = "room_growth_intro",
        };
    }

    /// <summary>
    /// Takes a list so that Levels can use the same shape for the single visit task. The counts are
    /// today's and belong to the given room, not to the asker.
    /// </summary>
    JArray Tasks(string space, IEnumerable<Care> cares) => new(cares.Select(care => new JObject
    {
        ["task_type"] = care.Type, ["task_title"] = "room_growth_task_" + care.Name, ["image"] = signs.Of(care.Sign, care.Colour),
        ["reward_number"] = care.Points, ["vip_extra_reward_number"] = care.ForMembers,
        ["completed_number"] = Growth.TimesToday(space, care), ["today_upper_limit_number"] = care.ADay,
    }));

    /// <summary>
    /// A visit has three rewards, depending on the guest, where Tasks has one and an extra for
    /// members; hence a shape of its own.
    /// </summary>
    JObject Visits(string space) => new()
    {
        ["task_title"] = "room_growth_task_visit", ["task_text"] = "", ["image"] = signs.Of(Care.Visit.Sign, Care.Visit.Colour),
        ["completed_number"] = Growth.TimesToday(space, Care.Visit), ["today_upper_limit_number"] = Care.Visit.ADay,
        ["stranger_number"] = Care.Visit.Points, ["friend_number"] = Growth.OfFriends, ["vip_member_number"] = Growth.OfMembers,
    };

    JToken History(ServerRequest request)
    {
        var (room, type) = (rooms[request.User], request.Number("type"));
        var events = Growth.Events(room, type == 1, Before(request), PageSize);
        // others is a part of all, and the rest is the owner's: 120 points with 45 by others leave
        // 75.
        var (all, others) = (Growth.Points(room.Id), Growth.ByOthers(room));
        return new JObject
        {
            ["list"] = new JArray(events.Select(row =>
            {
                // The card can be null; name, picture and friend marks then go out as null and
                // is_vip as 0. The asker's note for the person comes before the nickname unless it
                // is empty.
                var card = cards.Of(request.User, row.Text(1));
                return new JObject
                {
                    ["action"] = "room_growth_did_" + row.Text(2), ["create_time"] = row.Number(4), ["add_points"] = row.Number(3),
                    ["username"] = card?.Get("notename", "") is { Length: > 0 } name ? name : card?["nickname"],
                    ["gender"] = card?["gender"],
                    ["is_friend"] = card?["is_follow"], ["is_bff"] = card?["is_bff"], ["is_vip"] = card?.Get("vip_type", 0) == 1 ? 1 : 0,
                    ["profile"] = card?["profile"],
                };
            })),
            ["last_id"] = Next(events), ["type"] = type,
            ["space_growth_points"] = new JObject { ["current"] = all, ["self_interact"] = all - others, ["invite_interact"] = others },
        };
    }

    /// <summary>
    /// A missing or unreadable last_id becomes the largest long, so no event is shut out and the
    /// first page comes. After that the client sends back what Next gave: 30 rows give the id of
    /// the last one, 29 give an empty text and end the paging. With exactly 30 events in all, one
    /// more page follows, and it is empty.
    /// </summary>
    static long Before(ServerRequest request) => long.TryParse(request.TextOr("last_id", "", 20), out var last) ? last : long.MaxValue;

    /// <summary>Where the next page begins; empty when there is none.</summary>
    static string Next(List<Row> page) => page.Count == PageSize ? page[^1].Number(0).ToString() : "";

    JToken Gathered(ServerRequest request)
    {
        // Column 1 is signed, and the sign becomes the type: 45 goes out as type 1 and -45 as type
        // 2, both with num 45.
        var events = Energy.Events(request.User, Before(request), PageSize);
        return new JObject
        {
            ["vip_limit"] = Energy.TimesForMembers, ["xp_num"] = Energy.Of(request.User),
            ["limit_time"] = Energy.LimitOf(request.User), ["receive_time"] = Energy.TimesToday(request.User), ["last_id"] = Next(events),
            ["record_list"] = new JArray(events.Select(row =>
            {
                // With column 3 empty there is no card to look up, and profile and nickname go out
                // as empty texts instead of null.
                var card = row.Text(3) == "" ? null : cards.Of(request.User, row.Text(3));
                return new JObject
                {
                    ["type"] = row.Number(1) >= 0 ? 1 : 2, ["num"] = Math.Abs(row.Number(1)), ["desc_key"] = "",
                    ["intro_key"] = "room_energy_" + row.Text(2),
                    ["profile"] = card?["profile"] ?? "", ["nickname"] = card?["nickname"] ?? "", ["create_time"] = row.Number(4),
                    ["userid"] = row.Text(3), ["space_id"] = row.Text(3),
                };
            })),
        };
    }

    JToken Levels(ServerRequest request)
    {
        // The room can be somebody else's: points, level, tasks and limit are that room's, while
        // is_vip speaks of the asker.
        var space = request.TextOr("space_id", request.User, 64);
        var (points, isMember) = (Growth.Points(space), Growth.IsMember(request.User));
        // Levels count from 1 and the list from 0, so entry i stands for level i + 1. At level 3
        // the entries 0 to 2 are reached, and entry 2 shows FirstPlots + 2 beds.
        var level = Growth.LevelAt(points);
        var drawing = Drawing(space);
        return new JObject
        {
            ["is_vip"] = isMember ? 1 : 0,
            ["space_current_xp_points"] = new JObject
            {
                ["current_level"] = level, ["current_xp_points"] = points, ["upgrade_next_level_xp_points"] = Growth.NextAt(points),
                ["reach_highest_level"] = level == Growth.Levels.Count,
            },
            ["space_xp_points_list"] = new JArray(Growth.Levels.Select((needed, i) => new JObject
            {
                ["reach_level"] = i < level, ["level"] = i + 1, ["level_icon"] = pictures.Badge(i + 1),
                ["level_icon_big"] = pictures.Badge(i + 1),
                ["level_show"] = pictures.Room(i + 1, drawing), ["level_xp_points"] = needed, ["flower_slot_count"] = Garden.FirstPlots + i,
                ["room_count"] = Growth.CubesAt(i + 1), ["unlock_item_list"] = Gifts(i + 1),
            })),
            ["interact_task_list"] = Tasks(space, Care.Own),
            ["invite_interact_task"] = Tasks(space, [Care.Visit]),
            ["reach_limit_flag"] = Growth.PointsToday(space) >= Growth.LimitOf(space),
            ["task_introduction_text"] = "room_growth_intro",
        };
    }

    /// <summary>The room as it is now, without people.</summary>
    RoomDrawing Drawing(string space) => new(rooms[space], rooms.Pieces, tools.Files, _ => null);

    JArray Gifts(int level)
    {
        JArray gifts = [];
        // Level 1 is the start and brings no bed. Each later level brings one, and some a cube as
        // well.
        if (level > 1) gifts.Add(Gift("room_growth_gift_bed", "leaf", "#7CCDB2"));
        if (Growth.BringsCube(level)) gifts.Add(Gift("room_growth_gift_cube", "room", "#B79CE8"));
        return gifts;
    }

    JObject Gift(string name, string sign, string colour) => new()
    {
        ["name"] = name, ["icon"] = signs.Of(sign, colour), ["num"] = 1, ["h5_detail_url"] = "#/flower/k-zone",
    };

    /// <summary>The beds that come with levels; the next one can be had for coins.</summary>
    JToken NextBed(ServerRequest request)
    {
        var space = request.User;
        var (points, beds) = (Growth.Points(space), Growth.Beds(space));
        // Without an offer the price is 0 and both ids are empty, while the beds are still listed.
        var offer = Growth.Offer(space);
        // With 2 beds next is 3, and Levels[3] holds the points for the third bed, as Levels[0]
        // belongs to the start. Min keeps the index in the list: of 10 entries, 9 beds still give
        // 9.
        var next = Math.Min(beds + 1, Growth.Levels.Count - 1);
        var drawing = Drawing(space);
        // In conf_list, Skip(1) makes i = 0 the first bed, which comes with level 2, hence the
        // picture i + 2. Its current_points are what that bed asks for; the outer current_points
        // are what the room has.
        return new JObject
        {
            ["current_points"] = points, ["upgrade_next_level_points"] = Math.Max(0, Growth.Levels[next] - points),
            ["next_level_points"] = Growth.Levels[next],
            ["conf_list"] = new JArray(Growth.Levels.Skip(1).Select((needed, i) => new JObject
            {
                ["completed_flag"] = i < beds, ["image"] = pictures.Room(i + 2, drawing), ["need_points"] = Math.Max(0, needed - points),
                ["current_points"] = needed,
            })),
            ["current_level"] = next - 1, ["upgrade_next_level"] = next, ["upgrade_text"] = "room_growth_offer",
            ["price"] = offer?.Price ?? 0, ["sku_id"] = offer?.Unit ?? "", ["snapshot_id"] = offer?.Snapshot ?? "",
        };
    }

    JToken BuyBed(ServerRequest request)
    {
        // One object is expected. No array, or none in it, makes the order malformed; with
        // several, SingleOrDefault itself throws.
        var order = (request.Parameters["order_info"] as JArray)?.OfType<JObject>().SingleOrDefault() ?? throw new ServerError(ServerError.Malformed, "nothing to buy");
        // The order is held against the offer as it stands now, so the price charged below comes
        // from Growth, not from the request. A missing cnt counts as 1.
        if (Growth.Offer(request.User) is not { } offer || order.Get("item_id", "") != offer.Unit || order.Get("cnt", 1) != 1)
            throw new ServerError(ServerError.NotFound, "room_conflict_gone");

        // A second tap saw the offer before the first bed was there.
        if (order.Get("snapshot_id", "") != offer.Snapshot) throw new ServerError(Sales.PriceChanged, "room_growth_price_changed");
        // Offer.Coin turns the price into the unit of the purse, and must be applied to the check
        // and the payment alike.
        if (purse.Of(request.User) < offer.Price * Offer.Coin) throw new ServerError(CoinsShort, "room_growth_coins_short");
        purse.Pay(request.User, offer.Price * Offer.Coin);
        var room = rooms[request.User];
        // Follows the payment, so a failed one brings no bed, and precedes the news and the order
        // id, which are both read from the new state.
        Growth.AddBed(room);
        news.TellOne(request.User, room.Id, "", new(RoomChange.Result, news.Result(room, request.User)));
        tools.Push(request.User, new Push.Event("refreshBalanceNotification", new JObject { ["refreshType"] = CoinsOnly }));
        return new JObject { ["order_id"] = $"bed-{Growth.Beds(request.User)}", ["fail_list"] = new JArray() };
    }
}
