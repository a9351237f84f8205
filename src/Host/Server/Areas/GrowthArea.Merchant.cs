/*
 * Sells flower seeds for energy from a choice that changes daily, and lists the most visited
 * rooms. On works the offers out from the day, the kinds and the user's secret shop, so they are
 * not stored: Offers shows them, and Trade works them out again to check what is asked for. The
 * table merchant holds just the last day somebody looked, which the refresh mark compares with
 * Day.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>A merchant comes by every day with other seeds, and takes energy for them.</summary>
sealed partial class GrowthArea
{
    const int OffersADay = 3, Gone = -104;

    /// <summary>What a seed costs, by the level of its flower.</summary>
    static long PriceOf(FlowerKind kind) => kind.Level switch { "SS" => 500, "S" => 150, "A" => 45, _ => 15 };

    void MapMerchant(Routes routes)
    {
        tools.Store.Run($"create table if not exists merchant(user text primary key, day integer not null) without rowid");
        routes.Json(Space + "secretshop/new_refresh", r =>
            new JObject { ["has_new_refresh"] = LastSeen(r.User) < Day && rooms.Garden.Kinds.Count > 0 ? 1 : 0 });
        routes.Json("phone/merchant", Offers);
        routes.Json("phone/merchant/trade", Trade);
        routes.Json("phone/rooms/loved", LovedRooms);
    }

    /// <summary>
    /// Counted in local time, so the offers change at local midnight.
    /// </summary>
    long Day => (long)(tools.Clock.GetLocalNow().DateTime - DateTime.UnixEpoch).TotalDays;

    long LastSeen(string user) => tools.Store.First($"select day from merchant where user = {user}")?.Number(0) ?? 0;

    /// <summary>The day's seeds. While the secret shop is open the rarest is among them, for half.</summary>
    IEnumerable<(FlowerKind Kind, long Price, bool IsSecret)> On(long day, string user)
    {
        var kinds = rooms.Garden.Kinds;
        // The day as seed gives the same choice on each call while Kinds keeps its order. The
        // query is lazy and draws from this one Random, so going through the result a second time
        // could give other kinds; callers go through it once.
        var order = new Random((int)day);
        var today = kinds.OrderBy(_ => order.Next()).Take(OffersADay).OrderBy(PriceOf).Select(kind => (kind, PriceOf(kind), false));
        // The division drops the remainder: 500 becomes 250, 15 becomes 7. The rarest kind may
        // also be among the day's three at full price. Max throws on an empty list, so callers
        // check Kinds.Count first.
        return Growth.SecretUntil(user) > tools.NowMs ? today.Prepend((kinds.MaxBy(PriceOf), kinds.Max(PriceOf) / 2, true)) : today;
    }

    /// <summary>By the visits of the last seven days, each guest's once a day.</summary>
    JToken LovedRooms(ServerRequest request)
    {
        var since = tools.NowMs - 7 * 86_400_000L;
        // Asking for this list also marks the new likes of the asker's own room as seen.
        tools.Store.Run($"update room_like set seen = 1 where space = {request.User} and seen = 0");
        return new JObject
        {
            ["rooms"] = new JArray(tools.Store.Rows($"select space, count(distinct user || at / 86400000) from room_visit where at > {since} group by space order by 2 desc, space limit 10")
                .Select(row => (Card: cards.Of(request.User, row.Text(0)), Visits: row.Number(1))).Where(room =>
                    room.Card != null).Select(room => new JObject
                {
                    ["nickname"] = room.Card["nickname"], ["profile"] = room.Card["profile"], ["visits"] = room.Visits,
                })),
        };
    }

    JToken Offers(ServerRequest request)
    {
        var (user, day) = (request.User, Day);
        // The later day wins, so a clock set back doesn't lower the stored one.
        tools.Store.Run($"insert into merchant values({user}, {day}) on conflict do update set day = max(day, excluded.day)");
        return new JObject
        {
            ["energy"] = Energy.Of(user), ["day"] = day, ["secret_until"] = Growth.SecretUntil(user),
            ["offers"] = new JArray(rooms.Garden.Kinds.Count == 0 ? [] : On(day, user).Select(offer => new JObject
            {
                ["asset_id"] = offer.Kind.Id, ["name_key"] = offer.Kind.Name, ["level"] = offer.Kind.Level, ["price"] = offer.Price,
                ["secret"] = offer.IsSecret,
                ["picture"] = rooms.Garden.PictureOf(offer.Kind.Picture),
            })),
        };
    }

    JToken Trade(ServerRequest request)
    {
        var (user, asset, price) = (request.User, request.Id("asset_id"), request.Number("price"));
        // Asset and price must both match an offer of today, so the price paid below is one that
        // On worked out. The price also tells the secret offer from the same kind at full price.
        if (rooms.Garden.Kinds.Count == 0
            || On(Day, user).FirstOrDefault(o => o.Kind.Id == asset && o.Price == price) is not { Kind: { } kind })
            throw new ServerError(Gone, "room_merchant_gone");
        // Paid first: if Pay throws, no seed is given.
        Energy.Pay(user, price);
        rooms.Garden.GiveSeeds(user, kind.Id, 1);
        tools.Push(user, new Push.Event("BroadcastEnergyUpdate", new JObject { ["energy"] = Energy.Of(user) }));

        // The room takes no event of an energy that is used up.
        news.TellOne(user, user, "", new(RoomChange.Result, news.Result(rooms[user], user)));
        return new JObject { ["energy"] = Energy.Of(user) };
    }
}
