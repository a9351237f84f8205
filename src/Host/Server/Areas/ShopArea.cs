using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Money and what it buys. The store and the cards count ten-thousandths of a coin, people read coins.</summary>
sealed class ShopArea : IServerArea
{
    const long Coin = 10_000, Pocket = 500 * Coin;
    const int MostOfAThing = 99;
    readonly ServerTools tools;
    readonly Goods goods;

    public ShopArea(ServerTools tools, Goods goods)
    {
        (this.tools, this.goods) = (tools, goods);
        tools.Store.Run($"create table if not exists purse(user text primary key, balance integer not null check(balance >= 0)) without rowid");
    }

    public void Map(Routes routes)
    {
        routes.Json("phone/purse", r => new JObject { ["balance"] = Coins(Balance(r.User)) });
        routes.Json("phone/buy", Buy);
        routes.Json("phone/goods", r => goods.List(r.Ids("item_id").Select(goods.ByUnit).Where(item => item != null).Select(item => Goods.Card(item, goods.OwnedBy(r.User)))));
    }

    /// <summary>Takes {"items": [{"item_id", "count"}]}, whole or not at all, and answers what a shopping cart returns.</summary>
    JToken Buy(ServerRequest request)
    {
        if (request.Parameters["items"] is not JArray { Count: > 0 and <= 100 } items) throw new ServerError(ServerError.Malformed, "nothing to buy");
        long price = 0;
        var (orders, assets) = (new JArray(), new Dictionary<string, JArray>());
        foreach (var wish in items)
        {
            var itemId = Json.Object(wish).Get("item_id", "");
            var count = Json.Object(wish).Get("count", 1);
            var item = goods.ByUnit(itemId) ?? throw new ServerError(ServerError.NotFound, "not for sale: " + itemId);
            if (count is < 1 or > MostOfAThing) throw new ServerError(ServerError.Malformed, "not so many");
            price += item.Get<long>("price") * count;
            orders.Add(new JObject { ["cnt"] = count, ["item_id"] = itemId, ["item_type"] = "sku", ["snapshot_id"] = "" });
            var asset = item.Get("asset_id", "");
            if (!assets.TryGetValue(asset, out var objects)) assets.Add(asset, objects = []);
            for (var i = 0; i < count; i++) objects.Add(goods.Give(request.User, asset).ToString());
        }
        if (Balance(request.User) < price) throw new ServerError(ServerError.Malformed, "not enough coins");
        tools.Store.Run($"update purse set balance = balance - {price} where user = {request.User}");
        var bought = new JObject
        {
            ["code"] = 0,
            ["order_info"] = orders,
            ["assets_info"] = new JArray(assets.Select(a => new JObject { ["asset_id"] = a.Key, ["object_id_list"] = a.Value })),
        };
        tools.Push(request.User, new Push.Event("kGoodsPurchaseFinishNotification", bought));
        return bought;
    }

    long Balance(string user)
    {
        tools.Store.Run($"insert into purse values({user}, {Pocket}) on conflict do nothing");
        return tools.Store.First($"select balance from purse where user = {user}")!.Value.Number(0);
    }

    static string Coins(long balance) => ((decimal)balance / Coin).ToString("0.####", CultureInfo.InvariantCulture);
}
