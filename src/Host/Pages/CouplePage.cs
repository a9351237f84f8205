using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>Two who belong together: since when, how many hearts they have, and what counts for them.</summary>
sealed class CouplePage : Page
{
    readonly Stack about = Stack.Column(14);

    protected override View Build()
    {
        Screen.Ask("phone/couple", null, answer =>
        {
            if (answer is JObject couple) Fill(couple);
            else Screen.Toast(Say.Of("phone_failed"));
        });
        return new Stack { Name = "CouplePage", Fill = Theme.Paper, Solid = true }.Add(Header.Of(Say.Of("phone_couple"), () => Close()),
            new Scroller { Grow = 1, MaxWidth = 560 }.Add(new Stack { Padding = (18, 8, 18, 40) }.Add(about)));
    }

    void Fill(JObject couple)
    {
        var partner = couple.Get("partner", "");
        if (partner == "")
        {
            about.Add(new EmptyPlace { Text = Say.Of("phone_couple_none") }.In(Screen));
            return;
        }
        var friend = Screen.Friends.FirstOrDefault(one => one.Id == partner);
        about.Add(
            RoomPages.Card(
                new Stack { Sideways = true, Gap = 10, Across = Align.Centre }.Add(Face(Screen.Me.Picture), Face(friend?.Picture)),
                new Label(Say.Of("phone_couple_with", friend?.Name ?? ""), Theme.Heading, Theme.Ink, Align.Centre, 2)),
            Buttons.Main(Say.Of("phone_couple_room"), () => Screen.Push(RoomPage.Shared(couple.Get("space", ""), Say.Of("phone_couple_with", friend?.Name ?? ""))), "CoupleRoom"),
            Stack.Row(12, Count("days"), Count("score"), Count("rank")),
            RoomPages.Card(
                new Label(Say.Of("phone_couple_how_title"), Theme.Strong, Theme.Ink, lines: 1),
                new Label(Say.Of("phone_couple_how"), Theme.Body, Theme.Quiet, lines: 6)));

        static View Face(string picture) =>
            new View { Width = 72, Height = 72, Corner = 36, Fill = Theme.Tint(Theme.Sun, 0.35f) }.Add(new Picture(picture ?? "", 36));

        View Count(string what)
        {
            var card = RoomPages.Card(
                new Label(couple.Get(what, 0L).ToString("N0", Say.Culture), Theme.Title, Theme.Coral, Align.Centre, 1),
                new Label(Say.Of("phone_couple_" + what), Theme.Small, Theme.Quiet, Align.Centre, 1));
            (card.Grow, card.Padding) = (1, (8, 16));
            return card;
        }
    }
}
