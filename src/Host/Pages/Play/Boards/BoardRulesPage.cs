/*
 * Builds a scrolling page from two lists of key parts: each rule gets a card of its own, while the
 * things share one card. Row puts a picture beside a title and a text for both.
 */
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>How the board game is played, and what lies about on it.</summary>
sealed class BoardRulesPage : Page
{
    public const string Address = "#/airplane-chess/rules";

    /// <summary>
    /// These words are parts of text keys, and the rules also name their pictures, so changing one
    /// here breaks the lookup.
    /// </summary>
    static readonly string[] rules = ["throw", "colour", "wings", "home", "middle"], things = ["back", "steal", "gohome", "change"];

    protected override View Build()
    {
        var lines = new Stack { Gap = 14, Padding = (18, 4, 18, 40) };
        lines.Add(new Label(Say.Of("phone_board_rules_line"), Theme.Body, Theme.Quiet, Align.Centre, 3));
        foreach (var rule in rules) lines.Add(RoomPages.Card(Row("rule_" + rule, 84, Say.Of($"phone_board_rules_{rule}_title"), Say.Of("phone_board_rules_" + rule))));
        var found = RoomPages.Card(new Label(Say.Of("phone_board_rules_things"), Theme.Body, Theme.Quiet, lines: 5) { Margin = (0, 0, 0, 8) });
        // Pictures count from one and the array from zero: "steal" at index 1 gets prop2 and the
        // name key ending in "steal". Reordering the things would put pictures beside the wrong
        // texts.
        for (var i = 0; i < things.Length; i++)
            found.Add(Row($"prop{i + 1}", 58, Screen.Localize("ludo_gamepage_props_name_" + things[i]), Screen.Localize("ludo_gamepage_props_desc_" + things[i])));
        lines.Add(found, new Label(Say.Of("phone_board_rules_time"), Theme.Small, Theme.Quiet, Align.Centre, 3));
        return new Stack { Name = "BoardRulesPage", Fill = Theme.Paper, Solid = true }.Add(
            Header.Of(Screen.Localize("ludo_illustrate_title_introduction"), () => Close()), new Scroller { Grow = 1, MaxWidth = 560 }.Add(lines));
    }

    /// <summary>
    /// With no AddressOf set, the picture gets a null address and the texts still appear.
    /// </summary>
    Stack Row(string picture, float size, string title, string text) => Stack.Row(16,
        new Picture(Screen.AddressOf?.Invoke($"content/server/ludo/{picture}.png")) { Width = size, Height = size, Whole = true, Fill = SKColors.Transparent, Down = Align.Centre },
        (Stack)new Stack { Gap = 2, Grow = 1, Down = Align.Centre }.Add(new Label(title, Theme.Strong, Theme.Ink, lines: 2), new Label(text, Theme.Body, Theme.Quiet, lines: 6)));
}
