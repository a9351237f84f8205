/*
 * Asks the server for the records, shows one card for each, and tells the 3D part how the visit
 * ended. Build returns the page at once with an empty list, and the answer adds the cards to it
 * later. A tap notes the choice, posts the record and closes the page. Hidden then reads that
 * note, so that a finished choice isn't followed by the event for closing without one.
 */
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Records for somebody's record player. A tap puts one on.</summary>
sealed class RecordsPage : Page
{
    readonly Stack list = new() { Gap = 14, Padding = (18, 6, 18, 40) };
    /// <summary>
    /// Must be set before Close, since Hidden reads it to tell a choice from a page that was just
    /// left.
    /// </summary>
    bool isChosen;

    protected override View Build()
    {
        Screen.Ask("phone/records", [], answer =>
        {
            // A missing answer or a list that is no array leaves the page empty, and entries that
            // aren't objects are passed over.
            foreach (var disc in (answer?["list"] as JArray ?? []).OfType<JObject>()) list.Add(Card(disc));
        });
        return new Stack { Name = "RecordsPage", Fill = Theme.Paper, Solid = true }.Add(
            Header.Of(Say.Of("phone_records"), () => Close()), new Scroller { Grow = 1, MaxWidth = 560 }.Add(list));
    }

    View Card(JObject disc)
    {
        // Whole seconds, shown as minutes and two digits: 185 gives 3:05. Hours aren't split off,
        // so 3600 gives 60:00.
        var seconds = disc.Get("duration", 0);
        return new Stack
        {
            Name = "Record " + disc.Get("musicId", ""), Sideways = true, Gap = 16, Padding = 14, Corner = Theme.CardCorner, Fill = SkiaSharp.SKColors.White, Shadow = Theme.Soft,
            Tapped = () =>
            {
                isChosen = true;
                // The whole record goes along as the server gave it, not just its id.
                Screen.Guest?.PostEvent("kMusicContainerEditCompleteNotification", disc);
                Close();
            },
        }.Add(
            new Picture(disc.Get("image", ""), 18) { Width = 76, Height = 76, Fill = default },
            new Stack { Grow = 1, Down = Align.Centre }.Add(
                new Label(Say.Of(disc.Get("title", "")), Theme.Heading, lines: 1), new Label($"{seconds / 60}:{seconds % 60:00}", Theme.Small, Theme.Quiet, lines: 1)),
            new Icon("play", 24, Theme.Coral) { Full = true, Down = Align.Centre });
    }

    public override void Hidden()
    {
        if (!isChosen) Screen.Guest?.PostEvent("kMusicContainerEditCloseNotification");
    }
}
