using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>One thing of the shop, large, with its price and how many of it one has.</summary>
static class GoodsSheet
{
    public static Task<JToken> Show(PhoneScreen screen, JObject wanted)
    {
        var unit = wanted.Get("sku_id", "") is { Length: > 0 } sku ? sku : wanted.Get("bsku_id", "");
        screen.Ask("phone/goods", new JObject { ["item_id"] = new JArray(unit) }, goods =>
        {
            if (GoodsCard.ReadAll(goods).FirstOrDefault() is { } card) Open(screen, card, (goods as JObject).Get("cdn_domain", ""), wanted.Get("show_buy", false));
            else screen.Toast(Say.Of("phone_failed"));
        });
        return Task.FromResult<JToken>(null);
    }

    static void Open(PhoneScreen screen, GoodsCard card, string pictures, bool isForSale)
    {
        Popup popup = null;
        var offer = card.Offers[0];
        var price = Say.Coins(offer.PriceNow / Offer.Coin);
        var line = offer.PriceNow < offer.Price ? Say.Of("phone_goods_sale", price, Say.Coins(offer.Price / Offer.Coin)) : price;
        var buttons = Stack.Column(4);
        if (isForSale && offer.Owned.Count < offer.Limit) buttons.Add(Buttons.Main(Say.Of("phone_cart_buy", price), () =>
        {
            popup.Leave();
            _ = CartSheet.Show(screen, new JObject { ["skuInfos"] = new JArray(new JObject { ["skuId"] = offer.Unit, ["count"] = 1 }) });
        }, "BuyOne"));
        buttons.Add(Buttons.Plain(Say.Of("phone_not_now"), () => popup.Dismiss(), "GoodsBack"));
        popup = new Popup(PhoneScreen.Sheet(screen.Localize(card.NameKey),
            new View { Height = 200, Corner = Theme.CardCorner, Fill = SKColors.White, Shadow = Theme.Soft }.Add(new Picture(pictures + card.Picture) { Width = 180, Height = 180, Across = Align.Centre, Down = Align.Centre }),
            new Label(line, Theme.Strong, Theme.Coral, Align.Centre, 1),
            new Label(Say.Of("phone_goods_have", offer.Owned.Count.ToString()), Theme.Small, Theme.Quiet, Align.Centre, 1),
            buttons), true);
        screen.Show(popup);
    }
}
