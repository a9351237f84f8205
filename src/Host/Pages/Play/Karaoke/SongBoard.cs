/*
 * Lists the karaoke songs and the queue under two tabs, both drawn from the last accepted answer,
 * which is kept in state. Load fetches that answer and passes it to Show if the queue or the owner
 * differs; a tap on a tab and a failed microphone check call Show again with the same state. To
 * sing, a tap goes through Sing, which checks the microphone before Choose sends the wish; to hear
 * a song it goes straight to Choose. Both methods share isAsking, which drops further wishes while
 * one is under way.
 */
using System;
using System.Globalization;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>All songs, to sing or to hear from others, and who is next.</summary>
sealed class SongBoard : Stack
{
    public const float Tall = 400;

    readonly PhoneScreen screen;
    readonly Action done;
    readonly Stack rows = new() { Gap = 6, Padding = (16, 4, 16, 24) }, tabs = new() { Sideways = true, Gap = 8, Padding = (16, 14, 16, 8) };
    readonly Label told = new(Say.Of("phone_karaoke_deaf"), Theme.Small, Theme.Quiet, Align.Centre, 2) { Name = "NoMicrophone", Margin = (20, 0, 20, 6), Visible = false };
    /// <summary>
    /// Empty rather than null, so that Load can index it before the first answer: a missing key
    /// gives null, which differs from the queue or owner that arrives.
    /// </summary>
    JObject state = [];
    bool showsQueue;

    /// <summary>A second tap means the same wish.</summary>
    bool isAsking;

    public SongBoard(PhoneScreen screen, Action done)
    {
        (this.screen, this.done) = (screen, done);
        (Name, Height, Down, Fill, Corners, Shadow, Solid) = ("SongBoard", Tall, Align.End, Theme.Paper, [Theme.CardCorner, Theme.CardCorner, 0, 0], Theme.Wide, true);
        Add(tabs, told, new Scroller { Grow = 1 }.Add(rows));
        Load();
    }

    /// <summary>What hasn't changed stays: a finger may be on it.</summary>
    public void Load() => screen.Ask("phone/karaoke", null, answer =>
    {
        // The songs aren't compared, so a change in them alone isn't drawn. An answer that is no
        // object leaves the rows standing.
        if (answer is JObject found && !(JToken.DeepEquals(found["queue"], state["queue"]) && JToken.DeepEquals(found["owner"], state["owner"]))) Show(found);
    });

    void Show(JObject found)
    {
        state = found;
        var queue = (found["queue"] as JArray ?? []).OfType<JObject>().ToList();
        tabs.Clear();
        tabs.Add(Tab(Say.Of("phone_karaoke_songs"), "AllSongs", false), Tab(Say.Of("phone_karaoke_next", queue.Count.ToString(CultureInfo.InvariantCulture)), "NextSongs", true));
        rows.Clear();
        if (showsQueue)
        {
            foreach (var choice in queue) rows.Add(Waiting(choice));
            if (queue.Count == 0) rows.Add(new Label(Say.Of("phone_karaoke_nobody"), Theme.Body, Theme.Quiet, Align.Centre, 2) { Margin = 24 });
        }
        else
            foreach (var song in (found["songs"] as JArray ?? []).OfType<JObject>()) rows.Add(Song(song));
        Relayout();
    }

    /// <summary>
    /// The tap sets showsQueue before Show builds both chips anew, so the mark moves along with the
    /// rows.
    /// </summary>
    View Tab(string text, string name, bool isQueue)
    {
        var chip = Buttons.Chip(text, () =>
        {
            showsQueue = isQueue;
            Show(state);
        }, name);
        Buttons.Mark(chip, showsQueue == isQueue);
        return chip;
    }

    /// <summary>In the colour that its stage will have.</summary>
    static SKColor Colour(JObject song) => song.Get("tempo", 0.0) switch { < 80 => Theme.Sky, > 120 => Theme.Coral, _ => Theme.Mint };

    /// <summary>
    /// Queue entries come through here too, so title and tempo are read from the entry itself. A
    /// missing tempo counts as 0 and gives Theme.Sky; 80 and 120 both still give Theme.Mint.
    /// Callers pass null for a button that they leave out.
    /// </summary>
    static View Row(JObject song, string line, params ReadOnlySpan<View> buttons) => new Stack { Sideways = true, Gap = 10, Padding = (10, 8), Corner = 18, Fill = SKColors.White }.Add(
        new View { Width = 40, Height = 40, Corner = 20, Fill = Theme.Tint(Colour(song), 0.5f), Down = Align.Centre }.Add(new Icon("note", 22, Theme.Ink, 2.2f)),
        new Stack { Grow = 1, Down = Align.Centre }.Add(new Label(song.Get("title", ""), Theme.Strong, lines: 1), new Label(line, Theme.Tiny, Theme.Quiet, lines: 1))).Add(buttons);

    /// <summary>
    /// Once told is visible the microphone button is left out of the rows, and nothing here hides
    /// told again, so listening is what remains.
    /// </summary>
    View Song(JObject song) => Row(song, song.Get("from", ""),
        told.Visible ? null : Button("mic", "Sing_" + song.Get("id", ""), Theme.Coral, SKColors.White, () => Sing(song.Get("id", ""))),
        Button("sound", "Hear_" + song.Get("id", ""), Theme.Mix(Theme.Blush, SKColors.White, 0.35f), Theme.Ink, () => Choose(song.Get("id", ""), false)));

    static View Button(string icon, string name, SKColor fill, SKColor ink, Action tapped) =>
        new View { Name = name, Width = 40, Height = 40, Corner = 20, Fill = fill, Down = Align.Centre, Tapped = tapped }.Add(new Icon(icon, 21, ink, 2.2f));

    View Waiting(JObject choice)
    {
        var isMine = choice.Get("singer", "") == screen.MyId || choice.Get("by", "") == screen.MyId;
        var singer = choice.Get("singer", "") == screen.MyId ? Say.Of("phone_karaoke_you") : choice.Get("name", "") is { Length: > 0 } name ? name : Say.Of("phone_karaoke_who");
        // The request carries the entry's own choice value, while the id just names the button.
        // Load follows whatever the answer is, and redraws if the queue has really changed.
        return Row(choice, singer, isMine || state.Get("owner", "") == screen.MyId
            ? Button("close", "Remove_" + choice.Get("id", ""), Theme.Mix(Theme.Blush, SKColors.White, 0.35f), Theme.Ink, () => screen.Ask("phone/karaoke/remove", new JObject { ["choice"] = choice["choice"] }, _ => Load()))
            : null);
    }

    /// <summary>Who can't be heard is told so, and hears the song from others.</summary>
    async void Sing(string song)
    {
        if (isAsking) return;
        isAsking = true;
        // Without a Karaoke object the answer is no, just as with a microphone that can't hear.
        var canHear = screen.Karaoke != null && await screen.Karaoke.CanHear();
        screen.Display.Post(() =>
        {
            // Has to be cleared before Choose, which would otherwise return at once and lose the
            // wish.
            isAsking = false;
            if (canHear) Choose(song, true);
            else
            {
                told.Visible = true;
                Show(state);
            }
        });
    }

    void Choose(string song, bool sings)
    {
        if (isAsking) return;
        isAsking = true;
        screen.Ask("phone/karaoke/choose", new JObject { ["song"] = song, ["sing"] = sings ? 1 : 0 }, answer =>
        {
            isAsking = false;
            // A null answer leaves the board open for another try; done is called after a success.
            if (answer == null) screen.Toast(Say.Of("phone_karaoke_enough"));
            else
            {
                screen.Toast(Say.Of(sings ? "phone_karaoke_listed" : "phone_karaoke_wished"));
                done();
            }
        });
    }
}
