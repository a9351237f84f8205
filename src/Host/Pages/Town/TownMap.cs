using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The parts of town on their land in the sea, with the roads between them.</summary>
sealed class TownMap : View
{
    const float Wide = 91, High = 116, Land = 44, Spot = 52;
    const int FirstColumn = -1, LastRow = 1, Columns = 4, Rows = 3;

    static readonly Dictionary<string, (string Icon, SKColor Colour)> looks = new()
    {
        ["home"] = ("home", Theme.Coral), ["hill"] = ("moon", Theme.Lilac), ["oldtown"] = ("clock", Theme.Mix(Theme.Coral, Theme.Sun, 0.6f)), ["gardens"] = ("leaf", Theme.Mint),
        ["harbour"] = ("boat", Theme.Sky), ["island"] = ("tower", Theme.Mix(Theme.Sky, Theme.Lilac, 0.6f)), ["beach"] = ("umbrella", Theme.Sun),
    };
    static readonly SKColor sand = SKColor.Parse("#FBEBC8"), grass = SKColor.Parse("#DCEFCB"), tree = SKColor.Parse("#A9D8A5");

    readonly List<(string Id, SKPoint At, View Disc)> places = [];

    public TownMap()
    {
        Name = "TownMap";
        (Width, Height, Across) = (Columns * Wide, Rows * High + 14, Align.Centre);
    }

    public void Show(JArray town, Action<JObject> chosen)
    {
        Clear();
        places.Clear();
        foreach (var quarter in town.OfType<JObject>())
        {
            var (icon, colour) = looks.GetValueOrDefault(quarter.Get("id", ""), ("pin", Theme.Coral));
            var at = new SKPoint((quarter.Get("column", 0) - FirstColumn + 0.5f) * Wide, (LastRow - quarter.Get("row", 0)) * High + 44);
            var disc = new View { Width = Spot, Height = Spot, Corner = Spot / 2, Fill = colour, StrokeWidth = 4, Stroke = SKColors.White, Shadow = Theme.Soft, Across = Align.Centre }
                .Add(new Icon(icon, 26, SKColors.White, 2.2f) { Across = Align.Centre, Down = Align.Centre });
            places.Add((quarter.Get("id", ""), at, disc));
            Add(new Stack
            {
                Name = quarter.Get("name", ""), Width = Wide, Gap = 3, Across = Align.Start, Down = Align.Start, Margin = (at.X - Wide / 2, at.Y - Spot / 2, 0, 0), Tapped = () => chosen(quarter),
            }.Add(disc, new Label(quarter.Get("name", ""), new TextStyle(12, 14, 600), Theme.Ink, Align.Centre, 2) { Margin = (4, 0) }));
        }
        Relayout();
    }

    public void Mark(string id)
    {
        foreach (var (place, _, disc) in places) disc.Stroke = place == id ? Theme.Ink : SKColors.White;
        Repaint();
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        foreach (var (colour, more) in new[] { (sand, 7f), (grass, 0f) })
        {
            paint.Color = colour;
            foreach (var (_, at, _) in places) canvas.DrawRoundRect(at.X - Land - more, at.Y - Land + 6 - more, 2 * (Land + more), 2 * (Land + more) + 6, 40 + more, 40 + more, paint);
            paint.StrokeWidth = 44 + 2 * more;
            Roads(canvas, paint);
        }
        paint.Color = tree;
        foreach (var (_, at, _) in places)
            for (var i = 0; i < 5; i++)
                canvas.DrawCircle(at.X + MathF.Cos(i * 1.3f + at.Y) * 40, at.Y + 8 + MathF.Sin(i * 1.3f + at.Y) * 40, 3 + i % 3, paint);
        (paint.Color, paint.StrokeWidth) = (SKColors.White.WithAlpha(210), 5);
        using var dots = SKPathEffect.CreateDash([1, 11], 0);
        paint.PathEffect = dots;
        Roads(canvas, paint);
    }

    void Roads(SKCanvas canvas, SKPaint paint)
    {
        foreach (var (_, from, _) in places)
            foreach (var (_, to, _) in places)
                if (MathF.Abs(to.X - from.X - Wide) < 1 && to.Y == from.Y || MathF.Abs(to.Y - from.Y - High) < 1 && to.X == from.X) canvas.DrawLine(from, to, paint);
    }
}
