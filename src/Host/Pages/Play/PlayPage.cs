/*
 * Shows the games as cards and below them the rooms that are open. While the page is shown, Load
 * fetches the rooms, sets a timer for its next run and is also started by a Push.Play; Hidden ends
 * both. The list is rebuilt when its text key in listed changes and no finger is on the display. A
 * card starts its game through Begin, a room is entered through Enter and Join, and isEntering
 * blocks further taps on either meanwhile.
 */
using System.Linq;
using Host.Bridge;
using Host.Server;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>What can be played, and who is playing now.</summary>
sealed class PlayPage : Page
{
    const float Often = 10, Soon = 0.3f, LongestEntering = 5, TwoTaps = 0.6f;

    readonly Grid games = new() { Gap = 12, Columns = 2 };
    readonly Stack rooms = new() { Gap = 10 };
    readonly Label open = new("", Theme.Strong, lines: 1) { Margin = (4, 14, 4, 0) };
    bool isEntering;

    /// <summary>The rooms as they are listed: made anew for nothing, they would swallow a tap.</summary>
    string listed;

    protected override View Build()
    {
        foreach (var game in Games.All)
        {
            // People are cut at the waist: they stand behind the card's lower edge.
            var isPerson = game.Picture.StartsWith("actions/", System.StringComparison.Ordinal);
            // A person's picture is taller and has a margin of -4 below, so the card, which clips,
            // cuts it off at the edge.
            var sight = Sight.Of(Screen, game.Picture, isPerson ? 118 : 92);
            (sight.Across, sight.Down, sight.Margin) = (Align.End, Align.End, isPerson ? (0, 0, 8, -4) : (0, 0, 16, 12));
            games.Add(new View { Name = game.Title, Height = 172, Corner = Theme.CardCorner, Clips = true, Fill = Theme.Tint(game.Colour, 0.34f), FillBelow = Theme.Tint(game.Colour, 0.6f), Tapped = () => Begin(game) }.Add(
                sight,
                new Stack { Down = Align.Start, Padding = (16, 13, 12, 0) }.Add(
                    new Label(Say.Of(game.Title), new TextStyle(17, 23, 600), lines: 1), new Label(Say.Of(game.Title + "_line"), Theme.Small, Theme.Mix(Theme.Quiet, Theme.Ink, 0.35f), lines: 2))));
        }
        var all = new Stack { Gap = 12, Padding = (18, 4, 18, 30) }.Add(games, open, rooms);
        return new View { Name = "PlayPage", Fill = Theme.Paper, Solid = true }.Add(new Stack().Add(Header.Of(Say.Of("phone_play"), () => Close()), new Scroller { Grow = 1, MaxWidth = 640 }.Add(all)));
    }

    internal override Page Anew() => new PlayPage();

    public override void Shown()
    {
        // Whoever comes back to the page can tap at once, even if the timer from entering hasn't
        // run out.
        isEntering = false;
        // Taken off before it is added, so that two calls of Shown in a row don't leave two
        // handlers and load twice for each push.
        Screen.Heard -= Heard;
        Screen.Heard += Heard;
        Load();
    }

    public override void Hidden()
    {
        Screen.Heard -= Heard;
        Screen.Display.Motion.Stop(this, "load");
    }

    void Heard(Push push)
    {
        if (push is Push.Play) Load();
    }

    void Load() => Screen.Ask("phone/play/rooms", null, answer =>
    {
        // An answer that comes when another page is on top is dropped before the timer is set, so
        // the loading doesn't go on behind that page.
        if (Screen.Top != this) return;
        // Set before the answer is looked at, so that a failed request is also followed by
        // another.
        Screen.Display.Motion.After(this, "load", Often, Load);
        if (answer is not JArray found) return;
        // Holds what is compared between two loads: id, kind, name and the members' avatars. A
        // change in another field doesn't rebuild the list; somebody coming or going does, through
        // the avatars.
        var now = string.Join('\n', found.OfType<JObject>().Select(room => $"{room["room"]} {room["kind"]} {room["name"]} {string.Join(' ', (room["members"] as JArray ?? []).Select(member => member["avatar"]))}"));
        if (now == listed) return;
        // Under a finger the rows stay. As listed keeps its old value, the load after Soon sees
        // the difference again and can draw it.
        if (Screen.Display.IsTouched)
        {
            Screen.Display.Motion.After(this, "load", Soon, Load);
            return;
        }
        listed = now;
        rooms.Clear();
        // Rooms whose kind has no game, or a game without Enter, are left out, so the heading
        // below goes by the rows and not by the answer.
        foreach (var room in found.OfType<JObject>())
            if (Games.Of(room.Get("kind", 0)) is { Enter: not null } game) rooms.Add(Row(room, game));
        open.Text = rooms.Children.Count > 0 ? Say.Of("phone_play_open") : "";
        View.Relayout();
    });

    /// <summary>
    /// Shows at most four faces, overlapping by 10: four take 4 * 34 - 3 * 10 = 106 points. The
    /// number in the text still counts all the members. A room without a name gets its game's
    /// title.
    /// </summary>
    View Row(JObject room, Game game)
    {
        var members = (room["members"] as JArray ?? []).OfType<JObject>().ToList();
        var faces = new Stack { Sideways = true, Gap = -10, Down = Align.Centre };
        foreach (var member in members.Take(4)) faces.Add(new Picture(member.Get("avatar", ""), 17) { Width = 34, Height = 34, StrokeWidth = 2, Stroke = SKColors.White });
        var name = room.Get("name", "") is { Length: > 0 } given ? given : Say.Of(game.Title);
        return new Stack { Name = name, Sideways = true, Gap = 12, Corner = Theme.CardCorner, Fill = SKColors.White, Shadow = Theme.Soft, Padding = (14, 12), Tapped = () => Enter(room.Get("room", ""), game) }.Add(
            new View { Width = 40, Height = 40, Corner = 20, Fill = Theme.Tint(game.Colour, 0.4f), Down = Align.Centre }.Add(new Icon(game.Icon, 22, Theme.Ink, 2.2f)),
            new Stack { Grow = 1, Down = Align.Centre }.Add(new Label(name, Theme.Strong, lines: 1), new Label(Say.Of("phone_play_here", members.Count.ToString()), Theme.Small, Theme.Quiet, lines: 1)),
            faces);
    }

    /// <summary>Whoever taps twice wants one room, not a second one that closes the first.</summary>
    void Begin(Game game)
    {
        // This lock is opened by time alone, since Begin gets no word of how the game's start
        // went.
        if (isEntering) return;
        isEntering = true;
        Screen.Display.Motion.After(this, "entering", TwoTaps, () => isEntering = false);
        game.Begin(Screen);
    }

    void Enter(string id, Game game)
    {
        if (isEntering) return;
        isEntering = true;
        // The room's page may not open after all.
        Screen.Display.Motion.After(this, "entering", LongestEntering, () => isEntering = false);
        // A failure opens the lock at once for another try. After a success it stays shut until
        // the timer runs out or the page is shown again.
        Join(Screen, "phone/play/join", new JObject { ["room"] = id }, game, () => isEntering = false);
    }

    /// <summary>Into a room that is open, or into a new one; then its page opens.</summary>
    internal static void Join(PhoneScreen screen, string path, JObject parameters, Game game, System.Action failed = null, System.Action joined = null) => screen.Ask(path, parameters, room =>
    {
        // What the caller does on joining comes before the room's page opens, so a sheet can leave
        // first. Anything but an object counts as failure: failed runs, then a toast tells of it.
        if (room is JObject here)
        {
            joined?.Invoke();
            game.Enter(screen, here);
        }
        else
        {
            failed?.Invoke();
            screen.Toast(Say.Of("phone_play_gone"));
        }
    });
}
