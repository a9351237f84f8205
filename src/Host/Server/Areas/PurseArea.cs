/*
 * Tells users their balance, opening a purse with the starting amount the first time it is read.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Money. The store counts ten-thousandths of a coin, people read coins.</summary>
sealed class PurseArea : IServerArea
{
    /// <summary>
    /// 500 coins are stored as 5,000,000.
    /// </summary>
    const long Coin = 10_000, Pocket = 500 * Coin;
    readonly ServerTools tools;

    public PurseArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists purse(user text primary key, balance integer not null check(balance >= 0)) without rowid");
    }

    /// <summary>
    /// The division is done in decimal to keep the fraction: 12,345 reads "1.2345", and 5,000,000
    /// reads "500".
    /// </summary>
    public void Map(Routes routes) => routes.Json("phone/purse", r => new JObject { ["balance"] = ((decimal)Balance(r.User) / Coin).ToString("0.####", CultureInfo.InvariantCulture) });

    long Balance(string user)
    {
        // This leaves an existing balance alone and makes sure that the select below finds a row.
        tools.Store.Run($"insert into purse values({user}, {Pocket}) on conflict do nothing");
        return tools.Store.First($"select balance from purse where user = {user}")!.Value.Number(0);
    }
}
