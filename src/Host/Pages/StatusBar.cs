using System;
using System.Globalization;
using Host.Services;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Clock and battery, and between them the way out of a 3D page, which never depends on that page.</summary>
public sealed class StatusBar : View
{
    readonly PhoneScreen screen;
    readonly Label clock = new("", new TextStyle(15, 20, 600), lines: 1) { Down = Align.Centre, Name = "Clock" };
    readonly Battery battery = new() { Across = Align.End, Down = Align.Centre };

    /// <summary>Between the clock and whatever the 3D picture shows there; it ends above the page's own buttons.</summary>
    internal readonly View Haze = new() { Name = "Haze", Enabled = false, Height = Theme.StatusBar - 4, Down = Align.Start, Visible = false };
    readonly View close, line;
    readonly Label title = new("", Theme.SmallStrong, lines: 1) { Down = Align.Centre, MaxWidth = 110 };
    /// <summary>Below this a picture is dark; until it is clearly light again it stays so.</summary>
    const float Dark = 0.5f, Light = 0.6f;

    /// <summary>How light the 3D picture is behind the clock; below 0 as long as nobody knows.</summary>
    volatile float behind = -1;
    Page followed;
    bool isDark;
    double checkedAt = -10;

    internal StatusBar(PhoneScreen screen)
    {
        this.screen = screen;
        Height = Theme.StatusBar;
        Down = Align.Start;
        close = new Stack
        {
            Name = "ClosePage", Sideways = true, Gap = 5, Height = 30, Corner = 15, Padding = (10, 0, 13, 0), Visible = false,
            Fill = SKColors.White, Shadow = Theme.Soft, Across = Align.Centre, Down = Align.Centre, Margin = (0, 4, 0, 0),
            Tapped = () => followed?.Close(),
        }.Add(new Icon("close", 15, pen: 2.8f), title);
        Add(line = new View { Padding = (28, 6, 28, 0) }.Add(clock, battery), close);
    }

    /// <summary>Panels of the 3D part begin at the same share of the height in every window.</summary>
    internal void Fit(float windowHeight)
    {
        float share = Math.Min(1, windowHeight / PhoneMeasures.Height);
        Height = Theme.StatusBar * share;
        Haze.Height = Height - 4;
        line.Padding = (28, share < 1 ? 0 : 6, 28, 0);
        Relayout();
        Haze.Relayout();
    }

    internal void Follow(Page top)
    {
        if (followed != top || top.Opaque) behind = -1;
        followed = top;
        Haze.Visible = !top.Opaque;
        Shade(!top.Opaque && (behind < 0 ? top.IsDark : isDark));
        close.Visible = top is ScenePage { ClosesItself: false };
        if (top is not ScenePage scene) return;
        title.Text = scene.Title;
        title.Visible = scene.Title.Length > 0;
        title.Parent.Padding = title.Visible ? (10, 0, 13, 0) : (10, 0);
    }

    /// <summary>On a dark picture all is light.</summary>
    void Shade(bool onDark)
    {
        isDark = onDark;
        var ink = onDark ? SKColors.White : Theme.Ink;
        (Haze.Fill, Haze.FillBelow) = onDark ? (Theme.Ink.WithAlpha(110), Theme.Ink.WithAlpha(2)) : (SKColors.White.WithAlpha(235), SKColors.White.WithAlpha(2));
        Haze.Repaint();
        (clock.Colour, battery.Ink) = (ink, ink);
        battery.Repaint();
    }

    /// <summary>The home page's landscape is the phone's own.</summary>
    void LookBehind()
    {
        if (followed is null or HomePage or { Opaque: true }) return;
        var dark = behind < 0 ? followed.IsDark : behind < (isDark ? Light : Dark);
        if (dark != isDark) Shade(dark);
        var (place, window) = (clock.OnScreen(clock.Bounds), screen.Display.Points);
        screen.SceneLight?.Invoke(new(place.Left / window.Width, place.Top / window.Height, place.Right / window.Width, place.Bottom / window.Height), light => behind = light);
    }

    internal void Update(double time)
    {
        if (time - checkedAt < 0.5) return;
        checkedAt = time;
        LookBehind();
        clock.Text = screen.Options.Clock.GetLocalNow().ToString("H:mm", CultureInfo.InvariantCulture);
    }

    sealed class Battery : View
    {
        public SKColor Ink = Theme.Ink;

        public Battery()
        {
            Width = 66;
            Height = 14;
        }

        protected override void PaintSelf(SKCanvas canvas)
        {
            for (var i = 0; i < 4; i++) canvas.DrawRoundRect(12 + i * 4.6f, 9 - i * 2.3f, 3, 4 + i * 2.3f, 1.2f, 1.2f, Paint(Ink));
            var paint = Paint(Ink.WithAlpha(110));
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = 1.2f;
            canvas.DrawRoundRect(37, 1, 24, 12, 4, 4, paint);
            canvas.DrawRoundRect(39, 3, 17, 8, 2.2f, 2.2f, Paint(Ink));
            canvas.DrawRoundRect(62.5f, 5, 2, 4, 1, 1, Paint(Ink.WithAlpha(110)));
        }
    }
}
