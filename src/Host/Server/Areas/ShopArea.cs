/*
 * Serves the phone's purse and shop: balances, the day's coins, coins on request and the sale of
 * whole carts. Map ties each address to its handler. Purse holds the money, counted in parts of a
 * coin, while Goods knows prices and possessions and hands things over. Buy checks and gives order
 * after order, adds up the price, pays once and only then tells the phone. The class itself keeps
 * nothing between requests.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Records;
using Host.Server.Rooms;
using Newtonsoft.Json.Linq;

namespace Host.Server.Areas;

/// <summary>Money and what it buys.</summary>
sealed class ShopArea : IServerArea
{
    const int MostOfAThing = 99, CoinsOnly = 1, DaysBetweenPresents = 3;
    /// <summary>
    /// In parts of a coin, the unit of thing.Price, and not in whole coins.
    /// </summary>
    const long DearestPresent = 45 * Offer.Coin;

    readonly ServerTools tools;
    readonly Goods goods;
    readonly Purse purse;

    public ShopArea(ServerTools tools, Goods goods, Purse purse) => (this.tools, this.goods, this.purse) = (tools, goods, purse);

    public void Map(Routes routes)
    {
        routes.Json("phone/purse", r => new JObject { ["balance"] = Coins(purse.Of(r.User)), ["parts"] = purse.Of(r.User) });
        routes.Json("phone/purse/today", Today);
        routes.Json("phone/purse/fill", Fill);
        routes.Json("phone/buy", Buy);
        routes.Json("phone/goods", r => goods.List(r.Ids("item_id").Select(goods.ByUnit).Where(thing => thing != null).Select(thing => goods.Card(thing, goods.OwnedBy(r.User)).Write())));
    }

    /// <summary>The day's coins. Every third day somebody has left a small thing for the room at the door, too.</summary>
    JToken Today(ServerRequest request)
    {
        var answer = new JObject { ["given"] = purse.ForToday(request.User), ["away"] = purse.Away(request.User) };
        // No coins, no present. Otherwise the purse's count of days decides: day 6 brings a
        // present, day 7 doesn't.
        if ((int)answer["given"] == 0 || purse.Days(request.User) % DaysBetweenPresents != 0) return answer;
        var friends = tools.Store.Rows($"select u.nickname from friend f join user u on u.id = f.friend where f.user = {request.User} and f.blocked = 0 and u.bot > 0 order by u.id").Select(row => row.Text(0)).ToList();
        var owned = goods.OwnedBy(request.User);
        // Free things are left out, and so is whatever Goods can't find by its asset. The order by
        // number owned puts a thing the user has fewest of first, which the next steps rely on.
        var small = FurnitureGoods.All(tools.Catalogue).Where(thing => thing.Price is > 0 and <= DearestPresent && (int?)thing.InContent["category_one"] == FurnitureGoods.Things && goods.ByAsset(thing.Id) != null).OrderBy(thing => owned[thing.Id].Count()).ToList();
        if (friends.Count == 0 || small.Count == 0) return answer;
        var fewest = owned[small[0].Id].Count();
        // Only the least owned stay in the draw. With 0, 0 and 2 owned, chance picks between the
        // first two, so presents repeat only once the user has one of each.
        small = small.FindAll(thing => owned[thing.Id].Count() == fewest);
        var present = small[tools.Random.Next(small.Count)];
        goods.Give(request.User, present.Id);
        (answer["present"], answer["from"]) = (present.NameKey, friends[tools.Random.Next(friends.Count)]);
        return answer;
    }

    JToken Fill(ServerRequest request)
    {
        var given = purse.ForAsking(request.User);
        // The balance is read after the coins have gone in, so the phone hears the new one.
        // Without coins it hears nothing.
        if (given > 0) tools.Push(request.User, new Push.Event("chargeSuccessNotification", new JObject { ["balance"] = purse.Of(request.User) }));
        return new JObject { ["given"] = given };
    }

    /// <summary>Takes {"items": [{"item_id", "count"}]}, whole or not at all, and answers what a shopping cart returns.</summary>
    JToken Buy(ServerRequest request)
    {
        if (request.Parameters["items"] is not JArray { Count: > 0 and <= 100 } items) throw new ServerError(ServerError.Malformed, "nothing to buy");
        long price = 0;
        var (orders, assets, owned) = (new JArray(), new Dictionary<string, JArray>(), goods.OwnedBy(request.User));
        foreach (var wish in items)
        {
            var order = Json.Object(wish);
            var unit = order.Get("item_id", "");
            var thing = goods.ByUnit(unit) ?? throw new ServerError(ServerError.NotFound, "not for sale: " + unit);
            // What can't be read is no number at all, and not the usual one.
            var count = order.ContainsKey("count") ? order.Get("count", 0) : 1;
            if (count is < 1 or > MostOfAThing) throw new ServerError(ServerError.Malformed, "not so many");
            // Something worn is sold once per user. It is looked for in this order's count, among
            // what this cart has given so far and among what was owned before.
            if (goods.IsWorn(thing) && (count > 1 || assets.ContainsKey(thing.Id) || owned.Contains(thing.Id)))
                throw new ServerError(ServerError.Malformed, "one is enough: " + unit);
            // The lookup in owned was made before the cart gave anything, so the pieces given
            // since are added from assets. Of several parts, the one the user has most of counts.
            var has = thing.Parts.Max(part => owned[part].Count() + (assets.TryGetValue(part, out var more) ? more.Count : 0));
            // Subtracting keeps the missing limit, int.MaxValue, from overflowing. With a limit of
            // 5 and 2 wanted, 3 owned pass and 4 don't.
            if (thing.InContent.Get("have_num_limit", int.MaxValue) - count < has) throw new ServerError(ServerError.Malformed, "nobody may have so many: " + unit);
            var (seen, now) = (order.Get("snapshot_id", ""), goods.SnapshotOf(thing, owned));
            // The snapshot stands for the offer the phone has shown. An order without one is sold
            // at today's price.
            if (seen != "" && seen != now) throw new ServerError(Sales.PriceChanged, "it costs something else now: " + unit);
            price += goods.PriceOf(thing) * count;
            orders.Add(new JObject { ["cnt"] = count, ["item_id"] = unit, ["item_type"] = "sku", ["snapshot_id"] = now });
            foreach (var part in thing.Parts)
            {
                if (!assets.TryGetValue(part, out var objects)) assets.Add(part, objects = []);
                // Each piece is given singly and has an object id of its own; two orders sharing a
                // part add to the same list.
                for (var i = 0; i < count; i++) objects.Add(goods.Give(request.User, part).ToString());
            }
        }
        purse.Pay(request.User, price);
        var bought = new JObject
        {
            ["code"] = 0,
            ["order_info"] = orders,
            ["assets_info"] = new JArray(assets.Select(a => new JObject { ["asset_id"] = a.Key, ["object_id_list"] = a.Value })),
        };
        tools.Push(request.User, new Push.Event("kGoodsPurchaseFinishNotification", bought));
        tools.Push(request.User, new Push.Event("refreshBalanceNotification", new JObject { ["refreshType"] = CoinsOnly }));
        return bought;
    }

    /// <summary>
    /// Decimal keeps the fraction that a division of whole numbers would drop. Four decimals at
    /// most, no trailing zeros, and a point in any culture.
    /// </summary>
    static string Coins(long balance) => ((decimal)balance / Offer.Coin).ToString("0.####", CultureInfo.InvariantCulture);
}
