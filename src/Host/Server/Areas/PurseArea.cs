using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Money: balances in ten-thousandths of a coin.</summary>
sealed class PurseArea : IServerArea
{
    const long Coin = 10_000, Pocket = 500 * Coin;
    readonly ServerTools tools;

    public PurseArea(ServerTools tools)
    {
        this.tools = tools;
        tools.Store.Run($"create table if not exists purse(user text primary key, balance integer not null check(balance >= 0)) without rowid");
    }

    public void Map(Routes routes) => routes.Json("phone/purse", r => new JObject { ["balance"] = Balance(r.User).ToString() });

    long Balance(string user)
    {
        tools.Store.Run($"insert into purse values({user}, {Pocket}) on conflict do nothing");
        return tools.Store.First($"select balance from purse where user = {user}")!.Value.Number(0);
    }
}
