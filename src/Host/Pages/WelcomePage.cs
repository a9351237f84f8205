/*
 * Offers the ways in: registering, looking around, or signing in as somebody known. Build lays out
 * the page with the row of known people hidden; each time the page is shown, Shown asks for them
 * and Show fills the row anew. The two buttons go through Begin, which runs the sign-in and
 * reports a failure, while a tap on a known person calls Screen.SignIn directly.
 */
using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Records;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Asks who is there: somebody new, somebody known here, or a guest who only looks around.</summary>
sealed class WelcomePage : Page
{
    const float CrowdSize = 414, WidestSheet = 560;

    readonly Stack known = new() { Sideways = true, Gap = 18, Across = Align.Centre, Visible = false, Margin = (0, 4, 0, 2) };
    readonly Label back = new("", Theme.Small, Theme.Quiet, Align.Centre, 1) { Visible = false };
    Button start;

    protected override View Build()
    {
        start = Buttons.Main(Say.Of("phone_welcome_new"), () => Begin(Screen.Register), "ImNew");
        var scenery = new Scenery { Name = "Scenery", Hour = Screen.Options.Clock.GetLocalNow().Hour };
        // The negative margin lets the sheet below reach 112 up over the crowd, so that the
        // picture seems to stand behind it.
        var crowd = new View { Grow = 1, MinHeight = 120, Margin = (0, 0, 0, -112) };
        crowd.Add(new Picture(Screen.AddressOf?.Invoke("content/server/actions/welcome.png"))
        {
            Whole = true, Fill = default, Width = CrowdSize, Height = CrowdSize, Across = Align.Centre, Down = Align.End,
        });
        back.Text = Say.Of("phone_welcome_back");
        return new View { Name = "Welcome", Fill = Theme.Paper, Solid = true }.Add(scenery, new Stack().Add(
            crowd,
            new Stack { MaxWidth = WidestSheet, Fill = Theme.Paper, Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0], Shadow = Theme.Wide, Solid = true }.Add(
                new Stack { Gap = 10, MaxWidth = 460, Padding = (28, 26, 28, 34) }.Add(
                    new Label(Say.Of("phone_welcome"), Theme.Title, align: Align.Centre, lines: 2),
                    new Label(Say.Of("phone_welcome_line"), Theme.Body, Theme.Quiet, Align.Centre, 3) { Margin = (0, 0, 0, 8) },
                    back, known, start,
                    Buttons.Quiet(Say.Of("phone_welcome_guest"), () => Begin(Screen.LookAround), "JustLook")))), Languages());
    }

    /// <summary>Each in its own words, for who can't read the others.</summary>
    View Languages()
    {
        var row = new Stack { Sideways = true, Gap = 8, Across = Align.End, Down = Align.Start, Padding = (0, Theme.StatusBar + 8, 18, 0) };
        foreach (var (tag, word) in Say.Languages)
            if (tag != Say.Language)
                row.Add(new View { Name = "Language" + tag, Height = 38, Corner = 19, Fill = SKColors.White, Shadow = Theme.Soft, Padding = (16, 0), Tapped = () => Screen.LanguageChosen?.Invoke(tag) }
                    .Add(new Label(word, Theme.Small, align: Align.Centre, lines: 1) { Down = Align.Centre }));
        return row;
    }

    internal override Page Anew() => new WelcomePage();

    /// <summary>There is nothing behind it.</summary>
    public override bool Back() => true;

    public override async void Shown()
    {
        // Coming back to the page must not find the button still busy from an earlier try.
        start.Busy = false;
        // Without a source of known people the row simply stays hidden.
        if (Screen.KnownPeople == null) return;
        var people = await Screen.KnownPeople();
        // Show changes views, so it is handed to the display rather than run wherever the wait
        // ended.
        Screen.Display.Post(() => Show(people));
    }

    void Show(IReadOnlyList<Person> people)
    {
        // Goes through a copy of the list, because RemoveSelf changes known.Children during the
        // loop. Clearing first keeps people from appearing twice when the page is shown again.
        foreach (var child in new List<View>(known.Children)) child.RemoveSelf();
        foreach (var person in people)
        {
            // Four have room: the first four in the order given are shown, and the rest are left
            // out.
            if (known.Children.Count == 4) break;
            known.Add(new Stack { Name = "Known" + person.Id, Gap = 4, Width = 84, Tapped = () => Screen.SignIn(person.Id) }.Add(
                new Picture(person.Picture, 38) { Width = 76, Height = 76, Across = Align.Centre, Shadow = Theme.Soft },
                new Label(person.Name, Theme.Small, align: Align.Centre, lines: 1)));
        }
        // Heading and row appear together, or not at all when nobody is known.
        known.Visible = back.Visible = known.Children.Count > 0;
    }

    async void Begin(Func<Task<bool>> signIn)
    {
        start.Busy = true;
        // A missing way to sign in counts as a failure, so the user gets the same message as when
        // it was tried and didn't work.
        var isThere = signIn != null && await signIn();
        Screen.Display.Post(() =>
        {
            start.Busy = false;
            if (!isThere) Screen.Toast(Say.Of("phone_failed"));
        });
    }
}
