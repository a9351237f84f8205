using System;
using Host.Shell;

namespace Host.Pages;

/// <summary>The top of the phone app's own pages: back, a title, and room for one more thing.</summary>
static class Header
{
    public static View Of(string title, Action back, View extra = null) => new Stack
    {
        Sideways = true, Gap = 12, Height = Theme.StatusBar + 52, Padding = (18, Theme.HeaderTop, 18, 10.5f),
    }.Add(Buttons.Round("back", back, "Back"), new Label(title, new TextStyle(20, 27, 600), align: Align.Centre, lines: 1) { Grow = 1, Down = Align.Centre }, extra ?? new View { Width = 44 });

    /// <summary>Only the way back, over a picture.</summary>
    public static View Corner(Action back) => new View { Padding = (18, Theme.HeaderTop, 0, 0), Across = Align.Start, Down = Align.Start }.Add(Buttons.Round("back", back, "Back"));
}
