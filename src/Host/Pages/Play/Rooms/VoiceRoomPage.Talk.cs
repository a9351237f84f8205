using System;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

// What is said, in writing; and boards from below: to write, or to choose what to do.
public sealed partial class VoiceRoomPage
{
    const int Lines = 3, LongestLine = 200;
    const int Nothing = 0, Emotions = 2, Keyboard = 3;
    const float Fade = 14, AboveFoot = 82, Widest = 640, Wide = 1000, Beside = 400, BesideSong = 320, Lowest = 26, WideStage = 1100;

    /// <summary>Until everybody has seen the side that lies on top.</summary>
    const float DiceRolls = 2.4f;

    /// <summary>Down to where the names of those in front stand, of the screen's height.</summary>
    readonly float names;

    readonly Stack said = new() { Name = "Said", Gap = 4, Down = Align.End, Across = Align.Start, MaxWidth = 330 };
    View board, talk;
    int boardType;

    View BuildTalk()
    {
        return talk = isKaraoke ? BuildSong() : new View().Add(said);
    }

    /// <summary>In a wide window one writes beside the words of the song, which then leave the singer's feet free; elsewhere what is said stands beside the people.</summary>
    public override void Resized()
    {
        if (foot == null) return;
        (foot.Across, foot.Width) = IsBesideSong ? (Align.Start, BesideSong) : (Align.Stretch, float.NaN);
        talk.MaxWidth = !isKaraoke && Screen.Display.Points.Width > Wide ? float.PositiveInfinity : Widest;
        if (board == null) talk.Padding = Below;
        foot.Parent.Relayout();
    }

    bool IsBesideSong => isKaraoke && Screen.Display.Points.Width > WideStage;

    Edges Below => (18, 0, 18, IsBesideSong ? Lowest : AboveFoot);

    void Show(string name, string words, float after = 0, bool isQuiet = false)
    {
        if (after > 0)
        {
            Screen.Display.Motion.After(new View(), "later", after, () => Show(name, words));
            return;
        }
        var line = new Stack { Sideways = true, Gap = 6, Corner = 16, Fill = Theme.Ink.WithAlpha((byte)(isQuiet ? 80 : 130)), Padding = (12, 5), Across = Align.Start }.Add(
            new Label(name, Theme.SmallStrong, Theme.Sun, lines: 1) { Down = Align.Start }, new Label(words, Theme.Small, SKColors.White, lines: 2));
        said.Add(line);
        said.Relayout();
        Fit();
        Screen.Display.Motion.After(line, "gone", Fade, () => Screen.Display.Motion.Ease(line, "fade", 1, o => line.Opacity = o, 0, 0.6f, line.RemoveSelf));
    }

    /// <summary>What was said first makes room for the last, and for the names of those in front.</summary>
    void Fit()
    {
        Screen.Display.Layout();
        while (said.Children.Count > Lines || said.Children.Count > 1 && said.OnScreen(said.Bounds).Top < names * Screen.Display.Points.Height)
        {
            said.Children[0].RemoveSelf();
            Screen.Display.Layout();
        }
    }

    void Write()
    {
        var bar = new InputBar(most: LongestLine);
        bar.Sent = Screen.TalkIn(bar.Field, id, "phone/play/say", static words => new JObject { ["content"] = words });
        Open(bar, Keyboard, InputBar.Tall + 60);
        Screen.Display.SetFocus(bar.Field);
        Screen.Display.FocusChanged += Look;

        // Whoever is done with the keyboard is done with writing, too.
        void Look()
        {
            var focus = Screen.Display.Focus;
            while (focus != null && focus != bar) focus = focus.Parent;
            if (focus == bar) return;
            Screen.Display.FocusChanged -= Look;
            if (board == bar) CloseBoard();
        }
    }

    void Open(View view, int type, float height)
    {
        CloseBoard();
        (board, boardType, view.MaxWidth) = (view, type, Math.Min(view.MaxWidth, Widest));
        // In a wide window it rises beside the people.
        if (type != Keyboard && Screen.Display.Points.Width > Wide) (view.Width, view.Across, view.Margin, height) = (Beside, Align.End, (0, 0, 18, 0), 0);
        foot.Visible = false;
        talk.Padding = (18, 0, 18, Math.Max(height + 4, AboveFoot));
        if (song != null) song.Visible = type != Songs;
        foot.Parent.Add(view);
        talk.Relayout();
        Fit();
        TellBoard(height);
    }

    void CloseBoard()
    {
        if (board is not { } open) return;
        (board, boardType) = (null, Nothing);
        open.RemoveSelf();
        foot.Visible = true;
        talk.Padding = Below;
        if (song != null) song.Visible = true;
        talk.Relayout();
        TellBoard(0);
    }

    /// <summary>Games make room for what rises from below.</summary>
    void TellBoard(float height) => Screen.Tell("VoiceRoomBoardStatus", new JObject { ["type"] = boardType, ["boardHeight"] = Screen.ToPixels(height) });
}
