/*
 * Lists the activities handed to the constructor as cards, each tinted with its own topic colour.
 * Build turns the token into cards through Card, or puts up an empty notice when none come out of
 * it. Tapping the join button on a card sends the activity's id to the guest and closes the page;
 * nothing is fetched here.
 */
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>All that a new post can join, as the 3D part got it from the server.</summary>
sealed class ActivitiesPage(JToken activities) : Page
{
    protected override View Build()
    {
        var list = new Stack { Gap = 14, Padding = (18, 6, 18, 40) };
        // The token may be an array or a string holding one as JSON. Anything else counts as an
        // empty list, and entries that are not objects are skipped.
        foreach (var activity in ((activities is JValue { Type: JTokenType.String } text ? Json.Parse((string)text) : activities) as JArray ?? []).OfType<JObject>()) list.Add(Card(activity));
        if (list.Children.Count == 0) list.Add(new EmptyPlace { Text = Say.Of("phone_activities_none") }.In(Screen));
        return new Stack { Name = "ActivitiesPage", Fill = Theme.Paper, Solid = true }.Add(
            Header.Of(Say.Of("phone_activities"), () => Close()), new Scroller { Name = "Activities", Grow = 1, MaxWidth = 560 }.Add(list));
    }

    View Card(JObject activity)
    {
        var (content, id) = (Json.Object(activity["content"]), activity.Get("activity_id", ""));
        var look = Json.Object(content["activity_element"]);
        // Colours the card and the join label; Coral is the fallback handed to the parser.
        var colour = Theme.Parse(look.Get("topic_color", ""), Theme.Coral);
        var place = Json.Object(content["aggre_place"]).Get("aggre_name_key_text", "");
        return new Stack { Name = "Activity " + id, Gap = 12, Padding = 18, Corner = Theme.CardCorner, Fill = Theme.Tint(colour, 0.2f), Shadow = Theme.Soft }.Add(
            new Stack { Sideways = true, Gap = 14 }.Add(
                new Picture(look.Get("icon_url", ""), 28) { Width = 56, Height = 56, Fill = default, Down = Align.Start },
                new Stack { Grow = 1, Down = Align.Centre }.Add(
                    new Label(activity.Get("name_text", ""), Theme.Heading, lines: 1), new Label(activity.Get("desc_text", ""), Theme.Small, Theme.Quiet, lines: 2))),
            new Label(content.Get("play_desc_text", ""), Theme.Body),
            Line("gift", content.Get("prize_desc_text", "")), Line("pin", place),
            new View
            {
                Name = "Join " + id, Height = 44, Corner = 22, Fill = SKColors.White, Tapped = () =>
                {
                    // Without a guest the choice goes nowhere, yet the page still closes.
                    Screen.Guest?.Call("ShowOffService", "SelectActivity", new JObject { ["activityId"] = id });
                    Close();
                },
            }.Add(new Label(Say.Of("phone_activities_join"), Theme.Strong, Theme.Mix(colour, Theme.Ink, 0.55f), Align.Centre, 1) { Down = Align.Centre }));
    }

    /// <summary>
    /// Gives null for empty words so that no lone icon is shown. Card passes the result straight
    /// on, so its Add has to accept null.
    /// </summary>
    static View Line(string icon, string words) => words == "" ? null : new Stack { Sideways = true, Gap = 8 }.Add(
        new Icon(icon, 17, Theme.Quiet) { Down = Align.Start, Margin = (0, 1, 0, 0) }, new Label(words, Theme.Small, Theme.Quiet, lines: 2) { Grow = 1 });
}
