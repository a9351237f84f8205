using System.Globalization;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>What is worn but not owned yet, and the button that buys it.</summary>
static class CartSheet
{
    /// <summary>Prices count ten-thousandths.</summary>
    public const long Coin = 10_000;

    public static Task<JToken> Show(PhoneScreen screen, JObject cart)
    {
        var wanted = (cart["skuInfos"] as JArray ?? []).OfType<JObject>().Select(i => i.Get("skuId", "")).Where(id => id != "").Distinct().ToArray();
        screen.Ask("phone/goods", new JObject { ["item_id"] = new JArray(wanted) }, answer => Open(screen, answer as JObject, screen.Top as WardrobePage));
        return Task.FromResult<JToken>(null);
    }

    static void Open(PhoneScreen screen, JObject goods, WardrobePage wardrobe)
    {
        var cards = (goods?["list"] as JArray ?? []).OfType<JObject>().ToList();
        if (cards.Count == 0)
        {
            screen.Toast(Say.Of("phone_cart_not_yours"));
            return;
        }
        var price = cards.Sum(PriceOf) / Coin;
        var enough = price <= screen.Me.Coins;
        Popup popup = null;
        Button buy = null;
        buy = Buttons.Main(enough ? Say.Of("phone_cart_buy", Coins(price)) : Say.Of("phone_cart_else"), () =>
        {
            if (enough) Buy();
            else popup.Dismiss();
        }, enough ? "BuyAll" : "CartBack");
        var list = new Stack { Gap = 10 };
        foreach (var card in cards)
            list.Add(new Stack { Sideways = true, Gap = 14, Height = 76, Corner = Theme.CardCorner, Fill = SkiaSharp.SKColors.White, Shadow = Theme.Soft, Padding = (8, 8, 18, 8) }.Add(
                new Picture(goods.Get("cdn_domain", "") + card.Get("thumb_path", ""), 18) { Width = 60 },
                new Label(screen.Localize(card.Get("show_name_key", "")), Theme.Strong, lines: 2) { Grow = 1, Down = Align.Centre },
                new Label(Coins(PriceOf(card) / Coin), Theme.Strong, Theme.Coral, lines: 1) { Down = Align.Centre }));
        popup = new Popup(PhoneScreen.Sheet(Say.Of("phone_cart_title"),
            new Scroller { MaxHeight = 340 }.Add(list),
            new Label(enough ? Say.Of("phone_cart_have", Coins(screen.Me.Coins)) : Say.Of("phone_cart_short", Coins(price), Coins(screen.Me.Coins)), Theme.Small, Theme.Quiet, Align.Centre, 2),
            Stack.Column(4, buy, enough ? Buttons.Plain(Say.Of("phone_not_now"), () => popup.Dismiss(), "CartBack") : null)), true);
        screen.Show(popup);

        void Buy()
        {
            buy.Busy = true;
            screen.Ask("phone/buy", new JObject { ["items"] = new JArray(cards.Select(c => new JObject { ["item_id"] = c["item_list"][0]["item_id"], ["count"] = 1 })) }, bought =>
            {
                popup.Leave();
                screen.Greet();
                if (bought == null) screen.Toast(Say.Of("phone_failed"));
                else wardrobe?.Bought();
            });
        }
    }

    static long PriceOf(JObject card) => card["item_list"]?.First is JObject item ? item.Get("origin_price", 0L) : 0;

    static string Coins(long count) => Say.Of(count == 1 ? "phone_coin" : "phone_coins", count.ToString("N0", CultureInfo.InvariantCulture));
}
