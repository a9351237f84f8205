/*
 * Asks the server for the membership and draws its answer as a column of cards. Build returns the
 * frame with an empty column, and Show fills that column when the answer comes. Joining sends a
 * second request whose answer goes through Show again, so both answers need the same shape.
 */
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>What members have more of at home. Whoever isn't one becomes one here, for coins.</summary>
sealed class MembershipPage : Page
{
    readonly Stack content = Stack.Column(14);

    protected override View Build()
    {
        // The answer may come after Build has returned; content is a field, so Show has a column
        // to fill whenever it runs.
        Screen.Ask("phone/membership", null, Show);
        return new Stack { Name = "MembershipPage", Fill = Theme.Paper, Solid = true }.Add(
            Header.Of(Say.Of("phone_member"), () => Close()),
            new Scroller { Grow = 1, MaxWidth = 560 }.Add(new Stack { Padding = (18, 8, 18, 40) }.Add(content)));
    }

    void Show(JToken answer)
    {
        if (answer is not JObject membership)
        {
            Screen.Toast(Say.Of("phone_failed"));
            return;
        }
        var isMember = membership.Get("is_member", false);
        // Show runs again after joining, so the old cards and the join button have to go first.
        content.Clear();
        content.Add(RoomPages.Card(
            new Icon("sparkle", 44, Theme.Coral) { Down = Align.Centre, Across = Align.Centre },
            new Label(Say.Of(isMember ? "phone_member_yes" : "phone_member_line"), Theme.Heading, Theme.Ink, Align.Centre, 3)));
        foreach (var more in new[] { "energy", "growth" })
            content.Add(RoomPages.Card(
                new Label(Say.Of("phone_member_" + more), Theme.Strong, Theme.Ink, lines: 2),
                new Label(Say.Of("phone_member_instead", $"{membership[more]?["members"]}", $"{membership[more]?["others"]}"),
                    Theme.Body, Theme.Quiet, lines: 2)));
        content.Add(RoomPages.Card(new Label(Say.Of("phone_member_backgrounds"), Theme.Strong, Theme.Ink, lines: 2)));
        if (!isMember) content.Add(Join(membership.Get("price", 0L)));
    }

    Button Join(long price)
    {
        Button join = null;
        // The variable is declared before the button is made because the tap handler refers to the
        // button itself.
        join = Buttons.Main(Say.Of("phone_member_join", Say.Coins(price)), () =>
        {
            join.Busy = true;
            Screen.Ask("phone/membership/join", null, answer =>
            {
                // Busy ends before the outcome is looked at, so after a failure or a visit to the
                // wallet the button can be used again.
                join.Busy = false;
                if (answer is JObject) Show(answer);
                else if (Screen.Me.Coins < price) _ = WalletSheet.Show(Screen, null);
                else Screen.Toast(Say.Of("phone_failed"));
            });
        }, "JoinMembers");
        return join;
    }
}
