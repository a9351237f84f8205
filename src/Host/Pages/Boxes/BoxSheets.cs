/*
 * Builds two popups over the gift boxes: the draws made so far, and the chances with the rules.
 * Both entry points only send a question and return a finished null task; the sheet is put
 * together in the callback once the answer comes. Stars turns a rarity into marks for both, and
 * Show gives both the same scrolling frame and back button. Nothing is kept between calls, so
 * opening a sheet again asks again.
 */
using System;
using System.Linq;
using System.Threading.Tasks;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>What one has opened so far, and what a box may hold. They lie over the boxes, whose visit goes on.</summary>
static class BoxSheets
{
    public const string Opened = "#/gift-box-history";

    const float Longest = 470;

    public static Task<JToken> ShowOpened(PhoneScreen screen)
    {
        var list = new Stack { Gap = 12, Padding = (4, 2, 4, 14) };
        screen.Ask("phone/boxes/opened", null, answer =>
        {
            // A null answer and one without draws both end as an empty list here; the label below
            // tells them apart, with phone_failed for null and phone_boxes_none otherwise.
            var draws = (answer?["draws"] as JArray ?? []).OfType<JObject>().ToList();
            foreach (var draw in draws) list.Add(Draw(screen, draw));
            if (draws.Count == 0) list.Add(new Label(Say.Of(answer == null ? "phone_failed" : "phone_boxes_none"), Theme.Body, Theme.Quiet, Align.Centre, 2));
            Show(screen, Say.Of("phone_boxes_opened"), list);
        });
        return Task.FromResult<JToken>(null);
    }

    static Stack Draw(PhoneScreen screen, JObject draw)
    {
        var prizes = new Grid { Columns = 5, Gap = 8, Fills = false };
        foreach (var prize in (draw["prizes"] as JArray ?? []).OfType<JObject>())
            prizes.Add(Stack.Column(2,
                new Picture(prize.Get("picture", ""), 14) { Height = 54, Whole = true, Fill = Theme.Paper },
                new Label(Stars(prize.Get("rarity", 0)), Theme.Small, Theme.Sun, Align.Centre, 1)));
        // The moment comes as Unix milliseconds and is shown in the computer's own time zone.
        var at = DateTimeOffset.FromUnixTimeMilliseconds(draw.Get("at", 0L)).ToLocalTime();
        return RoomPages.Card(
            Stack.Row(8, new Label(screen.Localize(draw.Get("series_key", "")), Theme.Strong, Theme.Ink, lines: 1) { Grow = 1 }, new Label(at.ToString("d MMM, HH:mm", Say.Culture), Theme.Small, Theme.Quiet, lines: 1)),
            prizes);
    }

    /// <summary>One star for what comes most often, four for the rarest.</summary>
    static string Stars(int rarity) => new('★', Math.Clamp(rarity / 100, 1, 4));

    public static Task<JToken> ShowOdds(PhoneScreen screen, JObject _)
    {
        screen.Ask("phone/boxes/odds", null, answer =>
        {
            // Without rules there is nothing to lay out, so a toast takes the place of the sheet.
            if (answer is not JObject rules)
            {
                screen.Toast(Say.Of("phone_failed"));
                return;
            }
            var list = new Stack { Gap = 12, Padding = (4, 2, 4, 14) };
            // Stars divides the rarity by 100 and keeps it within 1 to 4: 300 gives three stars, 0
            // still one, 700 only four.
            list.Add(RoomPages.Card([.. rules["odds"]!.OfType<JObject>().Select(odd => (View)Stack.Row(8,
                new Label(Stars(odd.Get("rarity", 0)), Theme.Strong, Theme.Sun, lines: 1) { Grow = 1 }, new Label(odd.Get("percent", 0) + " %", Theme.Strong, Theme.Ink, Align.End, 1)))]));
            // Each name completes a text key, and its number goes into that text; "twice" takes
            // none from the answer and passes 0.
            foreach (var (line, number) in new[] { ("free", rules.Get("hours", 0)), ("guarantee", rules.Get("guarantee", 0)), ("twice", 0), ("luck", rules.Get("luck", 0)) })
                list.Add(new Label(Say.Of("phone_boxes_" + line, number.ToString(Say.Culture)), Theme.Body, Theme.Quiet, lines: 4));
            Show(screen, Say.Of("phone_boxes_rules"), list);
        });
        return Task.FromResult<JToken>(null);
    }

    static void Show(PhoneScreen screen, string title, Stack content)
    {
        // Declared before it is built because the button's action captures it; the variable is
        // read only at the tap, when it is set.
        Popup popup = null;
        popup = new Popup(PhoneScreen.Sheet(title, new Scroller { MaxHeight = Longest }.Add(content), Buttons.Plain(Say.Of("phone_boxes_back"), () => popup.Dismiss(), "BoxesBack")), true);
        screen.Show(popup);
    }
}
