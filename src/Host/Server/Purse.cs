using System;
using System.Globalization;
using Host.Records;

namespace Host.Server;

/// <summary>Everyone's coins, counted in ten-thousandths. A new purse is full; later there are some each day, and for games won.</summary>
public sealed class Purse
{
    public const int ADay = 20, AWin = 5, WinsADay = 5, ATopUp = 200;
    const long Full = 500 * Offer.Coin;
    readonly ServerTools tools;

    public Purse(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists purse(user text primary key, balance integer not null check(balance >= 0)) without rowid");
        tools.Store.Run($"create table if not exists reward(user text not null, day text not null, kind text not null, count integer not null, primary key(user, day, kind)) without rowid");
    }

    string Today => tools.Clock.GetLocalNow().ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public long Of(string user)
    {
        // Who gets a full purse needs nothing more that day.
        if (tools.Store.Run($"insert into purse values({user}, {Full}) on conflict do nothing") == 1) Count(user, "day", 1);
        return tools.Store.First($"select balance from purse where user = {user}")!.Value.Number(0);
    }

    public void Pay(string user, long price)
    {
        if (Of(user) < price) throw new ServerError(ServerError.Malformed, "not enough coins");
        tools.Store.Run($"update purse set balance = balance - {price} where user = {user}");
    }

    /// <summary>The day's coins, the first time this is called on a day; answers how many.</summary>
    public int ForToday(string user) => Earn(user, "day", ADay, 1);

    /// <summary>How many days ago somebody was here last, without today; 0 for who is new.</summary>
    public int Away(string user) => tools.Store.First($"select max(day) from reward where user = {user} and kind = 'day' and day < {Today}")?.Text(0) is { } last
        ? (int)(tools.Clock.GetLocalNow().Date - DateTime.ParseExact(last, "yyyy-MM-dd", CultureInfo.InvariantCulture)).TotalDays : 0;

    /// <summary>On how many days somebody was here.</summary>
    public int Days(string user) => (int)tools.Store.First($"select count(*) from reward where user = {user} and kind = 'day'")!.Value.Number(0);

    /// <summary>As many as one can add oneself, once a day.</summary>
    public int ForAsking(string user) => Earn(user, "top_up", ATopUp, 1);

    public int ForWinning(string user) => Earn(user, "win", AWin, WinsADay);

    int Earn(string user, string kind, int coins, int most)
    {
        Of(user);
        if (!Count(user, kind, most)) return 0;
        tools.Store.Run($"update purse set balance = balance + {coins * Offer.Coin} where user = {user}");
        return coins;
    }

    bool Count(string user, string kind, int most) =>
        tools.Store.Run($"insert into reward values({user}, {Today}, {kind}, 1) on conflict do update set count = count + 1 where count < {most}") == 1;
}
