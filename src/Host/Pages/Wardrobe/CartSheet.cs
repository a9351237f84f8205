/*
 * Shows a sheet in which goods are counted or put back and then bought. The static Show gathers
 * the wanted ids, asks the server for the goods and opens the sheet only if the situation still
 * fits. Cards and counts are the state that is edited; after any change Fill rebuilds the rows,
 * the total and the buttons from them. Buy sends both to the server, and when a price has changed,
 * Refresh loads the goods again instead of paying.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>
/// The till: what is to be bought, how many of each, and the button that buys it. In the wardrobe it holds what is worn but not owned yet;
/// what one can't afford, or doesn't want, can be put back here.
/// </summary>
sealed class CartSheet
{
    readonly PhoneScreen screen;
    /// <summary>
    /// Null when the sheet was opened from another page. This decides whether rows get a stepper or
    /// a button to put things back.
    /// </summary>
    readonly WardrobePage wardrobe;
    readonly List<GoodsCard> cards;
    /// <summary>
    /// How many of each, by the unit of a card's first offer.
    /// </summary>
    readonly Dictionary<string, int> counts;
    readonly string pictures;
    readonly Stack list = new() { Gap = 10, Padding = (4, 2, 4, 14) };
    readonly Label purse = new("", Theme.Small, Theme.Quiet, Align.Centre, 2);
    readonly Button buy, more;
    readonly Popup popup;

    public static Task<JToken> Show(PhoneScreen screen, JObject cart)
    {
        // Entries without an id are dropped and counts below 1 become 1. An id that comes more
        // than once keeps its largest count and not the sum: 1 and 3 give 3.
        var counts = Wanted("skuInfos", "skuId").Concat(Wanted("bSkuInfos", "bSkuId")).GroupBy(one => one.Id).ToDictionary(same => same.Key, same => same.Max(one => one.Count));
        var page = screen.Top;
        screen.Ask("phone/goods", new JObject { ["item_id"] = new JArray(counts.Keys) }, goods =>
        {
            // The answer may come late. It is ignored if another till is open and not closing, or
            // if the page on top has changed.
            if (screen.Till is { Closing: false } || screen.Top != page) return;
            var cards = GoodsCard.ReadAll(goods).ToList();
            if (screen.IsPaying) screen.Toast(Say.Of("phone_cart_wait"));
            else if (goods == null) screen.Toast(Say.Of("phone_failed"));
            else if (cards.Count == 0) screen.Toast(Say.Of("phone_cart_not_yours"));
            else _ = new CartSheet(screen, cards, counts, (goods as JObject).Get("cdn_domain", ""));
        });
        // Finished before the goods arrive, so the caller doesn't learn from it whether a sheet
        // opened or anything was bought.
        return Task.FromResult<JToken>(null);

        // Single things, and several under one price.
        IEnumerable<(string Id, int Count)> Wanted(string list, string id) =>
            (cart[list] as JArray ?? []).OfType<JObject>().Select(one => (one.Get(id, ""), Math.Max(one.Get("count", 1), 1))).Where(one => one.Item1 != "");
    }

    CartSheet(PhoneScreen screen, List<GoodsCard> cards, Dictionary<string, int> counts, string pictures)
    {
        (this.screen, this.cards, this.counts, this.pictures, wardrobe) = (screen, cards, counts, pictures, screen.Top as WardrobePage);
        buy = Buttons.Main("", Buy, "BuyAll");
        more = Buttons.Plain(Say.Of("phone_cart_more"), () =>
        {
            // The till closes before the wallet opens; it isn't brought back afterwards.
            popup.Dismiss();
            WalletSheet.Show(screen, null);
        }, "MoreCoins");
        popup = new Popup(PhoneScreen.Sheet(Say.Of("phone_cart_title"),
            new Scroller { MaxHeight = 340 }.Add(list), purse, Stack.Column(4, buy, more, Buttons.Plain(Say.Of("phone_not_now"), () => popup.Dismiss(), "CartBack"))), true);
        // The rows and the price are filled in before the sheet is shown.
        Fill();
        screen.Till = screen.Show(popup);
    }

    /// <summary>
    /// Adds up the amounts already rounded for each card, so the total always matches the rows.
    /// </summary>
    long Price => cards.Sum(PriceOf);

    int CountOf(GoodsCard card) => counts.GetValueOrDefault(card.Offers[0].Unit, 1);

    /// <summary>
    /// All offers of a card are bought together. Multiplying before dividing loses the fraction
    /// only once: with a Coin of 100, 150 times 3 makes 4 and not 3.
    /// </summary>
    long PriceOf(GoodsCard card) => card.Offers.Sum(offer => offer.PriceNow) * CountOf(card) / Offer.Coin;

    void Fill()
    {
        list.Clear();
        foreach (var card in cards)
            list.Add(new Stack { Sideways = true, Gap = 12, Height = 76, Corner = Theme.CardCorner, Fill = SKColors.White, Shadow = Theme.Soft, Padding = (8, 8, 10, 8) }.Add(
                new Picture(pictures + card.Picture, 18) { Width = 60 },
                new Stack { Grow = 1, Down = Align.Centre }.Add(
                    new Label(screen.Localize(card.NameKey), Theme.Strong, lines: wardrobe == null ? 1 : 2), new Label(Say.Coins(PriceOf(card)), Theme.Strong, Theme.Coral, lines: 1)),
                wardrobe == null ? Stepper(card) : Round("PutBack " + card.Id, "close", () => PutBack(card))));
        // Having exactly the price is enough. Otherwise the buy button is dimmed and the way to
        // more coins appears.
        var isEnough = Price <= screen.Me.Coins;
        purse.Text = isEnough ? Say.Of("phone_cart_have", Say.Coins(screen.Me.Coins)) : Say.Of("phone_cart_short", Say.Coins(Price), Say.Coins(screen.Me.Coins));
        buy.Text = Say.Of("phone_cart_buy", Say.Coins(Price));
        (buy.Enabled, buy.Opacity, more.Visible) = (isEnough, isEnough ? 1 : 0.45f, !isEnough);
        list.Relayout();
    }

    static View Round(string name, string icon, Action tapped) =>
        new View { Name = name, Width = 34, Height = 34, Corner = 17, Down = Align.Centre, Fill = Theme.Blush, Tapped = tapped }.Add(new Icon(icon, 15, Theme.Ink, 2.6f));

    View Stepper(GoodsCard card) => new Stack { Sideways = true, Gap = 4, Down = Align.Centre }.Add(
        Round("Less " + card.Id, "minus", () => Step(card, -1)),
        new Label(CountOf(card).ToString(), Theme.Strong, align: Align.Centre, lines: 1) { Width = 28, Down = Align.Centre },
        Round("More " + card.Id, "plus", () => Step(card, 1)));

    /// <summary>As many as one may have. The shop behind hears of it.</summary>
    void Step(GoodsCard card, int by)
    {
        // The items are already on their way to the server, so the counts must not move.
        if (buy.Busy) return;
        var (unit, count) = (card.Offers[0].Unit, CountOf(card) + by);
        // What one owns counts towards the limit: with a limit of 5 and 2 owned, 3 can be taken.
        if (count > card.Offers[0].Limit - card.Offers[0].Owned.Count)
        {
            screen.Toast(Say.Of("phone_cart_limit"));
            return;
        }
        // One is the least; going lower does nothing, without a message.
        if (count < 1) return;
        counts[unit] = count;
        Fill();
        // Sends the counts of all cards, not only the changed one.
        screen.Guest?.PostEvent("kShoppingGoodsCountSyncNotification", new JObject
        {
            ["code"] = 0, ["skuInfos"] = new JArray(cards.Select(one => new JObject { ["item_id"] = one.Offers[0].Unit, ["item_type"] = "sku", ["cnt"] = CountOf(one) })),
        });
    }

    /// <summary>Takes it off the avatar. With the last one gone there is nothing left to pay, and the look can be saved.</summary>
    void PutBack(GoodsCard card)
    {
        if (buy.Busy) return;
        cards.Remove(card);
        // The wardrobe can't be null here, because only its rows carry this button.
        wardrobe.PutBack(card);
        if (cards.Count > 0) Fill();
        else popup.Dismiss();
    }

    async void Buy()
    {
        // Busy blocks changes and putting back in this sheet, while IsPaying keeps Show from
        // opening another one.
        buy.Busy = screen.IsPaying = true;
        try
        {
            await screen.Server("phone/buy", new JObject { ["items"] = new JArray(cards.Select(card => new JObject
            {
                ["item_id"] = card.Offers[0].Unit, ["count"] = CountOf(card), ["snapshot_id"] = card.Offers[0].Snapshot,
            })) });
        }
        catch (ServerError e)
        {
            // Freed only after a refusal by the server. After a purchase the button stays busy
            // while the sheet leaves, so nothing is bought twice.
            buy.Busy = false;
            // A changed price isn't accepted silently: the new one is shown, and buying takes
            // another tap.
            if (e.Code == Sales.PriceChanged) Refresh();
            else screen.Toast(Say.Of("phone_failed"));
            return;
        }
        finally
        {
            // Runs after success, refusal and any other exception, so that no later till is held
            // back.
            screen.IsPaying = false;
        }
        popup.Leave();
        screen.Greet();
        wardrobe?.Bought();
    }

    /// <summary>It costs something else than a moment ago: one sees it before one pays.</summary>
    void Refresh() => screen.Ask("phone/goods", new JObject { ["item_id"] = new JArray(cards.Select(card => card.Offers[0].Unit)) }, goods =>
    {
        // With no usable answer the old cards and prices stay as they are.
        if (GoodsCard.ReadAll(goods).ToList() is not { Count: > 0 } now)
        {
            screen.Toast(Say.Of("phone_failed"));
            return;
        }
        // The counts are left alone, as they go by unit; goods missing from the answer drop out of
        // the sheet.
        cards.Clear();
        cards.AddRange(now);
        Fill();
        screen.Toast(Say.Of("phone_cart_price"));
    });
}
