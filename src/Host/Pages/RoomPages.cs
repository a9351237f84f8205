/*
 * Picks a page for a "#/" address and holds several of those pages: the merchant, the loved rooms
 * and the help. RoomPages.Of compares beginnings from top to bottom, so anything may follow the
 * known part; for a flower's detail, the text after the first "=" is passed on. MerchantPage loads
 * its stand through Refresh and does so again after each trade, while LovedRoomsPage loads once as
 * it is built. All three put their content into RoomPages.Card.
 */
using System;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Pages of the phone's own that the 3D part asks for by "#/…": the merchant with the day's seeds, the best loved rooms, the book of flowers, two who belong together, membership, the board game's rules, and some help.</summary>
static class RoomPages
{
    /// <summary>
    /// Compared by their beginnings and only after the addresses above them in Of, so a new entry
    /// must not be the start of a page's own address that should win, nor start with one.
    /// </summary>
    static readonly string[] helps = ["#/k-zone-growth", "#/growth-milestone", "#/flower/k-zone", "#/flower/strategy"];

    /// <summary>Null for an address that is none of them.</summary>
    public static Page Of(string address) => address switch
    {
        _ when address.StartsWith("#/merchant", StringComparison.Ordinal) => new MerchantPage(),
        _ when address.StartsWith("#/k-zone-ranking-list", StringComparison.Ordinal) => new LovedRoomsPage(),
        _ when address.StartsWith("#/flower/handbook", StringComparison.Ordinal) => new FlowerBookPage(),
        _ when address.StartsWith("#/flower/detail", StringComparison.Ordinal) => new FlowerBookPage(address[(address.IndexOf('=') + 1)..]),
        _ when address.StartsWith("#/couple-rank", StringComparison.Ordinal) => new CouplePage(),
        _ when address.StartsWith("#/payment", StringComparison.Ordinal) => new MembershipPage(),
        _ when address.StartsWith(BoardRulesPage.Address, StringComparison.Ordinal) => new BoardRulesPage(),
        _ when helps.Any(help => address.StartsWith(help, StringComparison.Ordinal)) => new RoomHelpPage(),
        _ => null,
    };

    /// <summary>
    /// Add hands back a more general type, hence the cast to Stack.
    /// </summary>
    public static Stack Card(params View[] parts) =>
        (Stack)new Stack { Gap = 6, Fill = SKColors.White, Corner = Theme.CardCorner, Shadow = Theme.Soft,
            Padding = (20, 18, 20, 18) }.Add(parts);
}

/// <summary>Seeds for energy, other ones every day.</summary>
sealed class MerchantPage : Page
{
    readonly Stack offers = Stack.Column(14);
    readonly Label energy = new("", Theme.Title, Theme.Coral, lines: 1);

    protected override View Build()
    {
        // The answer fills the energy label and the offers, which are fields, so the page can be
        // shown before it arrives.
        Refresh();
        return new Stack { Name = "MerchantPage", Fill = Theme.Paper, Solid = true }.Add(
            Header.Of(Say.Of("phone_merchant"), () => Close()),
            new Scroller { Grow = 1, MaxWidth = 560 }.Add(new Stack { Gap = 14, Padding = (18, 4, 18, 40) }.Add(
                RoomPages.Card(Stack.Row(14, new Picture(Screen.AddressOf?.Invoke("content/server/creatures/creature_rusty.png")) { Width = 96, Height = 96, Whole = true, Fill = default },
                    new Stack { Gap = 2, Grow = 1, Down = Align.Centre }.Add(energy, new Label(Say.Of("phone_merchant_line"), Theme.Small, Theme.Quiet, lines: 3)))), offers)));
    }

    /// <summary>
    /// Runs when the page is built and after each trade, so that the energy, the offers and which
    /// of them can be paid for come from the server again.
    /// </summary>
    void Refresh() => Screen.Ask("phone/merchant", null, answer =>
    {
        if (answer is not JObject stand)
        {
            // Returns before anything is cleared, so offers that already stand there remain after
            // a failed refresh.
            Screen.Toast(Say.Of("phone_failed"));
            return;
        }
        energy.Text = Say.Of("phone_merchant_energy", stand.Get("energy", 0L).ToString("N0", Say.Culture));
        // Emptied only once the new stand is here; without it each refresh would add the offers
        // again below the old ones.
        offers.Clear();
        foreach (var offer in stand["offers"]!.OfType<JObject>()) offers.Add(Offer(offer, stand.Get("energy", 0L), stand.Get("secret_until", 0L)));
        if (!stand["offers"].Any()) offers.Add(new EmptyPlace { Text = Say.Of("phone_merchant_none") }.In(Screen));
    });

    /// <summary>
    /// Makes one offer's card. The energy the user has decides between a button that trades and one
    /// that only says what is lacking.
    /// </summary>
    View Offer(JObject offer, long has, long until)
    {
        var (asset, price) = (offer.Get("asset_id", ""), offer.Get("price", 0L));
        // Declared before it is made because its own tap handler refers to it.
        Button buy = null;
        buy = Buttons.Main(Say.Of("phone_merchant_energy", price.ToString("N0", Say.Culture)), () =>
        {
            // Keeps the button busy until the server has answered the trade.
            buy.Busy = true;
            Screen.Ask("phone/merchant/trade", new JObject { ["asset_id"] = asset, ["price"] = price }, answer =>
            {
                buy.Busy = false;
                Screen.Toast(Say.Of(answer is JObject ? "phone_merchant_done" : "phone_merchant_short"));
                // Also after a trade that failed, as the stand or the energy may no longer be what
                // the page shows.
                Refresh();
            });
        }, "Trade " + asset);
        // With 30 energy and a price of 50, the button says that 20 are lacking, and a tap only
        // shows a toast. It replaces the trading button before the card is put together.
        if (has < price)
            buy = Buttons.Quiet(Say.Of("phone_merchant_lacks", (price - has).ToString("N0", Say.Culture)), () => Screen.Toast(Say.Of("phone_merchant_short")), "Trade " + asset);
        (buy.Height, buy.Corner, buy.Across, buy.Margin) = (42, 21, Align.Start, (0, 8, 0, 0));
        // A secret offer shows when it ends and twice its price for comparison: one that costs 50
        // shows 100 there, while the button asks for 50. Others show their level.
        return RoomPages.Card(
            Stack.Row(14, new Picture(offer.Get("picture", "")) { Width = 120, Height = 120, Fill = default }, new Stack { Gap = 2, Grow = 1, Down = Align.Centre }.Add(
                new Label(Screen.Localize(offer.Get("name_key", "")), Theme.Strong, Theme.Ink, lines: 1),
                new Label(offer.Get("secret", false) ? Say.Of("phone_merchant_secret", Until(until), (price * 2).ToString("N0", Say.Culture))
                    : Say.Of("phone_merchant_level", offer.Get("level", "")), Theme.Small,
                    offer.Get("secret", false) ? Theme.Coral : Theme.Quiet, lines: 2), buy)));
    }

    /// <summary>
    /// Takes milliseconds since 1970 in UTC and gives weekday and time in the zone of the phone's
    /// own clock, which need not be that of the computer.
    /// </summary>
    string Until(long at)
    {
        var zone = Screen.Options.Clock.LocalTimeZone;
        return System.TimeZoneInfo.ConvertTime(System.DateTimeOffset.FromUnixTimeMilliseconds(at), zone).ToString("ddd HH:mm", Say.Culture);
    }
}

/// <summary>The rooms that most people came to within a week.</summary>
sealed class LovedRoomsPage : Page
{
    readonly Stack rooms = Stack.Column(12);

    protected override View Build()
    {
        Screen.Ask("phone/rooms/loved", null, answer =>
        {
            // No answer, or one without rooms, becomes an empty list and ends in the same notice
            // as a week without visits.
            var list = (answer as JObject)?["rooms"]?.OfType<JObject>().ToList() ?? [];
            // The rank is the place in the server's answer plus one, so the first gets 1; nothing
            // is sorted here. A single visit has a text of its own.
            foreach (var room in list) rooms.Add(RoomPages.Card(Stack.Row(14,
                new Label((list.IndexOf(room) + 1).ToString(), Theme.Title, Theme.Coral, Align.Centre, 1) { Width = 32, Down = Align.Centre },
                new Picture(room.Get("profile", ""), 26) { Width = 52, Height = 52 }, new Stack { Gap = 2, Down = Align.Centre }.Add(
                    new Label(room.Get("nickname", ""), Theme.Strong, Theme.Ink, lines: 1),
                    new Label(room.Get("visits", 0) == 1 ? Say.Of("phone_loved_visit") : Say.Of("phone_loved_visits", room.Get("visits", 0).ToString()), Theme.Small, Theme.Quiet, lines: 1)))));
            if (list.Count == 0) rooms.Add(new EmptyPlace { Text = Say.Of("phone_loved_none") }.In(Screen));
        });
        return new Stack { Name = "LovedRoomsPage", Fill = Theme.Paper, Solid = true }.Add(Header.Of(Say.Of("phone_loved"), () => Close()),
            new Scroller { Grow = 1, MaxWidth = 560 }.Add(new Stack { Padding = (18, 8, 18, 40) }.Add(rooms)));
    }
}

/// <summary>How rooms and gardens grow.</summary>
sealed class RoomHelpPage : Page
{
    /// <summary>
    /// Each word makes two text keys: "plant" gives "phone_room_help_plant_title" and
    /// "phone_room_help_plant". A new topic needs both texts; the cards follow this order.
    /// </summary>
    static readonly string[] topics = ["plant", "energy", "growth", "levels", "merchant"];

    protected override View Build() =>
        new Stack { Name = "RoomHelpPage", Fill = Theme.Paper, Solid = true }.Add(Header.Of(Say.Of("phone_room_help"), () => Close()),
        new Scroller { Grow = 1, MaxWidth = 560 }.Add(new Stack { Gap = 14,
            Padding = (18, 8, 18, 40) }.Add([.. topics.Select(topic => RoomPages.Card(
            new Label(Say.Of($"phone_room_help_{topic}_title"), Theme.Strong, Theme.Ink, lines: 1),
                new Label(Say.Of($"phone_room_help_{topic}"), Theme.Body, Theme.Quiet, lines: 6)))])));
}
