using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Posts;
using Newtonsoft.Json.Linq;

namespace Host.Server.Wildlife;

/// <summary>A creature that somebody has found, with the post that it heard.</summary>
/// <param name="Shown">When its grade is told.</param>
/// <param name="Ready">When it can be called.</param>
sealed record Find(long Id, string User, string Kind, long Post, long Shown, long Ready, bool IsCalled);

/// <summary>Who says something near a creature finds it. It waits, and then comes when it is called. See docs/creatures.md.</summary>
sealed class Finds
{
    /// <summary>What the 3D part buys to call one at once.</summary>
    public const string SpeedUp = "creature_now";

    public const int Price = 12;
    const int CoinsShort = -103, CoinsOnly = 1, New = 4;

    /// <summary>Stands among what somebody has until it is called, so that it keeps its number.</summary>
    const string Waiting = "waiting";

    const long Minute = 60_000, Hour = 60 * Minute, Day = 24 * Hour, Looking = Hour / 2;

    /// <summary>How long it waits, in hours, and how easily it is found.</summary>
    static readonly Dictionary<string, (int Hours, int Chance)> grades = new()
    {
        ["D"] = (1, 30), ["C"] = (2, 24), ["B"] = (4, 16), ["A"] = (8, 9), ["S"] = (14, 4), ["SS"] = (22, 1),
    };

    readonly ServerTools tools;
    readonly Goods goods;
    readonly Purse purse;
    readonly Kinds kinds;

    /// <summary>Whom somebody has looked up in the book, and when.</summary>
    readonly Dictionary<string, (string Kind, long At)> sought = [];

    public Finds(ServerTools tools, Goods goods, Purse purse, Kinds kinds)
    {
        (this.tools, this.goods, this.purse, this.kinds) = (tools, goods, purse, kinds);
        tools.Store.Run($"""
            create table if not exists find(object integer primary key, user text not null, asset text not null, post integer not null,
                at integer not null, shown integer not null, ready integer not null, called integer not null default 0)
            """);
        tools.Store.Run($"create index if not exists find_by on find(user, called, ready)");
        // Those that were found while the clock was days ahead begin to wait now.
        tools.Store.Run($"update find set shown = shown - at + {tools.NowMs}, ready = ready - at + {tools.NowMs}, at = {tools.NowMs} where called = 0 and at > {tools.NowMs + Day}");
    }

    /// <summary>The next thing that they say near it is for this one.</summary>
    public void LookFor(string user, string kind) => sought[user] = (kind, tools.NowMs);

    /// <summary>Somebody has said something there. Nothing happens when nobody knows where, or when all who live there have come today.</summary>
    public void Hear(string user, long post, JObject place, string spot)
    {
        var (longitude, latitude) = (place.Get("lon", 0d), place.Get("lat", 0d));
        if (longitude == 0 && latitude == 0) return;
        var quarter = Quarter.Nearest(longitude, latitude);
        var today = tools.Store.Rows($"select asset from find where user = {user} and at > {tools.NowMs - Day} and at < {tools.NowMs + Day}").Select(row => row.Text(0)).ToHashSet();
        var near = kinds.All.Where(kind => kind.LivesIn(quarter) && !today.Contains(kind.Id)).ToList();
        if (near.Count == 0) return;
        if (sought.TryGetValue(user, out var wish) && tools.NowMs - wish.At < Looking && near.Find(kind => kind.Id == wish.Kind) is { } wanted)
            sought.Remove(user);
        else
        {
            // A named place has its own.
            if (Habitat.OfSpot(spot) is { } habitat && near.Exists(kind => kind.Home == habitat)) near.RemoveAll(kind => kind.Home != habitat);
            var owned = goods.OwnedBy(user);
            // The first one is somebody new.
            bool IsKnown(Kind kind) => owned.Contains(kind.Id) || Rooms.Creatures.First.Contains(kind.Id);
            if (IsFirst(user) && !near.TrueForAll(IsKnown)) near.RemoveAll(IsKnown);
            wanted = Draw(near, owned, post);
        }
        Add(user, wanted.Id, post);
        tools.Push(user, new Push.Found(post));
    }

    /// <summary>Common ones come more often, and those that one lacks. The same post always draws the same one.</summary>
    static Kind Draw(List<Kind> near, ILookup<string, long> owned, long post)
    {
        int Chance(Kind kind) => grades[kind.Grade].Chance * (owned.Contains(kind.Id) ? 1 : New);
        var left = Whereabouts.Mix(post, near.Count) % near.Sum(Chance);
        return near.First(kind => (left -= Chance(kind)) < 0);
    }

    /// <param name="at">When it came, if that wasn't just now.</param>
    public Find Add(string user, string kind, long post, long? at = null)
    {
        // The very first one comes at once.
        var wait = IsFirst(user) ? 2 * Minute : grades[kinds.Of(kind)?.Grade ?? "D"].Hours * Hour;
        var (now, id) = (at ?? tools.NowMs, goods.Give(user, Waiting));
        tools.Store.Run($"insert into find(object, user, asset, post, at, shown, ready) values({id}, {user}, {kind}, {post}, {now}, {now + wait / 2}, {now + wait})");
        return Of(user, id);
    }

    bool IsFirst(string user) => tools.Store.First($"select 1 from find where user = {user}") == null;

    static Find Read(Row row) =>
        new(row.Number(0), row.Text(1), row.Text(2), row.Number(3), row.Number(4), row.Number(5), row.Number(6) > 0);

    /// <summary>Null when they have found no such one.</summary>
    public Find Of(string user, long id) => tools.Store.Rows($"""
        select object, user, asset, post, shown, ready, called from find where user = {user} and object = {id}
        """).Select(Read).FirstOrDefault();

    /// <summary>The one that a post has drawn.</summary>
    public Find OfPost(string user, long post, string kind) => tools.Store.Rows($"""
        select object, user, asset, post, shown, ready, called from find where user = {user} and post = {post} and asset = {kind}
        """).Select(Read).FirstOrDefault();

    /// <summary>Those who can be called first come first.</summary>
    /// <param name="after">The last one of the page before; null for the first page.</param>
    public List<Find> WaitingFor(string user, (long Ready, long Id)? after, int most)
    {
        var (ready, id) = after ?? (0, 0);
        return [.. tools.Store.Rows($"""
            select object, user, asset, post, shown, ready, called from find
            where user = {user} and called = 0 and (ready, object) > ({ready}, {id}) order by ready, object limit {most}
            """).Select(Read)];
    }

    public long CountWaiting(string user) => tools.Store.First($"select count(*) from find where user = {user} and called = 0")!.Value.Number(0);

    /// <summary>Those of a kind that came, the latest first.</summary>
    public List<Find> Called(string user, string kind) => [.. tools.Store.Rows($"""
        select object, user, asset, post, shown, ready, called from find where user = {user} and asset = {kind} and called > 0 order by called desc, object desc
        """).Select(Read)];

    /// <summary>It comes when its time has come. Who calls twice, because the first answer was lost, has it too.</summary>
    public Find Call(string user, long id)
    {
        var find = Of(user, id) ?? throw new ServerError(ServerError.NotFound, "creature_gone");
        if (find.IsCalled) return find;
        if (find.Ready > tools.NowMs) throw new ServerError(ServerError.Malformed, "creature_not_yet");
        Come(find);
        return find;
    }

    void Come(Find find)
    {
        tools.Store.Run($"update find set called = {tools.NowMs} where object = {find.Id}");
        tools.Store.Run($"update owned set asset = {find.Kind}, at = {tools.NowMs} where object_id = {find.Id} and user = {find.User}");
    }

    public static bool IsWanted(ServerRequest order) =>
        (order.Parameters["order_info"] as JArray)?.OfType<JObject>().FirstOrDefault()?.Get("item_id", "") == SpeedUp;

    /// <summary>Sold once for each creature: who pays again, because the first answer was lost, pays nothing.</summary>
    public JObject Buy(ServerRequest request)
    {
        var order = ((JArray)request.Parameters["order_info"]).OfType<JObject>().Single();
        var find = Of(request.User, order.Get("object_id", 0L)) ?? throw new ServerError(ServerError.NotFound, "creature_gone");
        // One that has become ready meanwhile comes for nothing.
        if (find.Ready <= tools.NowMs) find = Call(request.User, find.Id);
        else if (!find.IsCalled)
        {
            if (order.Get("snapshot_id", "") != Price.ToString(CultureInfo.InvariantCulture)) throw new ServerError(Sales.PriceChanged, "room_growth_price_changed");
            if (purse.Of(request.User) < Price * Offer.Coin) throw new ServerError(CoinsShort, "room_growth_coins_short");
            purse.Pay(request.User, Price * Offer.Coin);
            Come(find);
            tools.Push(request.User, new Push.Event("refreshBalanceNotification", new JObject { ["refreshType"] = CoinsOnly }));
        }
        var card = kinds.Of(find.Kind) is { } kind ? kinds.AddHome(kinds.Card(kind, true), kind) : new JObject { ["asset_id"] = find.Kind };
        (card["object_id"], card["name"]) = (find.Id.ToString(CultureInfo.InvariantCulture), card["name_key"]);
        return new JObject { ["order_id"] = $"{SpeedUp}-{find.Id}", ["fail_list"] = new JArray(), ["plimmo_info"] = card };
    }
}
