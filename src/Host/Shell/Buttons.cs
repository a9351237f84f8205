/*
 * Builds the app's buttons, chips and choice rows as ready-made views, so that their colours,
 * sizes and shadows are set in one place. Main, Quiet and Plain return a Button, which can turn
 * busy; the round one and the chips are ordinary views with a tap action. A row from Choices is to
 * be filled with Choice views, whose look is fixed when they are made, while Mark recolours a chip
 * that already exists.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>The buttons that the phone app uses everywhere.</summary>
public static class Buttons
{
    /// <summary>The one thing to press.</summary>
    public static Button Main(string text, Action tapped, string name = null) => new(text, Theme.Coral, SKColors.White, tapped)
    {
        Name = name,
        Shadow = new Shadow(0, 6, 14, Theme.Coral.WithAlpha(80)),
    };

    public static Button Quiet(string text, Action tapped, string name = null) => new(text, Theme.Mix(Theme.Blush, SKColors.White, 0.35f), Theme.Ink, tapped) { Name = name };

    public static Button Plain(string text, Action tapped, string name = null) => new(text, SKColors.Transparent, Theme.Quiet, tapped) { Name = name };

    /// <summary>
    /// A corner of half the size makes it a circle: at 44 the corner is 22, and the icon is 22
    /// wide.
    /// </summary>
    public static View Round(string icon, Action tapped, string name, float size = 44) => new View
    {
        Name = name, Width = size, Height = size, Corner = size / 2, Fill = SKColors.White, Shadow = Theme.Soft, Tapped = tapped,
        Across = Align.Centre, Down = Align.Centre,
    }.Add(new Icon(icon, size * 0.5f, pen: 2.4f));

    /// <summary>
    /// Without a name it goes by its text. Without an icon, the first argument to Add is null, not
    /// left out.
    /// </summary>
    public static View Chip(string text, Action tapped, string name = null, string icon = null) => new Stack
    {
        Name = name ?? text, Sideways = true, Gap = 6, Height = 36, Corner = 18, Fill = SKColors.White, Shadow = Theme.Soft,
        Padding = (16, 0), Tapped = tapped, Down = Align.Centre,
    }.Add(icon == null ? null : new Icon(icon, 18) { Down = Align.Centre }, new Label(text, Theme.Strong, lines: 1) { Down = Align.Centre });

    /// <summary>For two or three <see cref="Choice"/>s that share a row.</summary>
    public static Stack Choices() => new() { Sideways = true, Gap = 4, Height = 44, Corner = 22, Padding = 4, Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.35f) };

    /// <summary>
    /// Its corner of 18 follows the row's: 22 less the padding of 4. Unchosen, it has no fill, so
    /// the row's colour shows through.
    /// </summary>
    public static View Choice(string text, bool isChosen, Action tapped, string name) => new View { Name = name, Grow = 1, Corner = 18, Fill = isChosen ? Theme.Ink : default, Tapped = tapped }
        .Add(new Label(text, Theme.Strong, isChosen ? SKColors.White : Theme.Quiet, Align.Centre, 1) { Down = Align.Centre });

    /// <summary>One of several to choose from: the chosen one is dark.</summary>
    public static void Mark(View chip, bool isChosen)
    {
        chip.Fill = isChosen ? Theme.Ink : SKColors.White;
        // Looks at direct children alone, so a label nested deeper, or an icon, keeps its colour.
        foreach (var part in chip.Children)
            if (part is Label label) label.Colour = isChosen ? SKColors.White : Theme.Quiet;
        chip.Repaint();
    }
}

public sealed class Button : View
{
    readonly Label label;
    /// <summary>
    /// Its visibility is the busy state itself; there is no other field to keep in step.
    /// </summary>
    readonly Spinner spinner = new(22, SKColors.White) { Visible = false };

    public Button(string text, SKColor fill, SKColor ink, Action tapped)
    {
        Height = Theme.ButtonHeight;
        Corner = Theme.ButtonHeight / 2;
        Fill = fill;
        Tapped = tapped;
        Padding = (24, 0);
        label = new Label(text, new TextStyle(17, 24, 500), ink, Align.Centre, 2) { Down = Align.Centre };
        Add(label, spinner);
    }

    public string Text { get => label.Text; set => label.Text = value; }

    public override string Words => label.Text;

    /// <summary>Shows that the press is being carried out.</summary>
    public bool Busy
    {
        get => spinner.Visible;
        set
        {
            spinner.Visible = value;
            // The label stays in place with its text, so Words still answers while the button is
            // busy.
            label.Opacity = value ? 0 : 1;
            // A disabled view swallows touches in Display.Down, so a second press does nothing.
            // Turning Busy off enables the button whatever it was before.
            Enabled = !value;
        }
    }
}
