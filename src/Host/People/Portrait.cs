/*
 * Draws a face as a PNG of 320 by 320 pixels. Draw paints from back to front, so later shapes
 * cover earlier ones; Oval, Round, Arc and Pie build the paths, and Fill and Stroke put them on
 * the canvas. Every choice comes from one seeded Random, so the order and number of draws are part
 * of the result: adding or moving one changes the faces that existing seeds give.
 */
using System;
using Host.Shell;
using SkiaSharp;

namespace Host.People;

/// <summary>A friendly drawn face for a profile picture; the same seed draws the same one.</summary>
public static class Portrait
{
    const int Size = 320;

    static readonly string[] backgrounds = ["#FBE2D4", "#FFE7AE", "#CDEBDF", "#CFE4F8", "#E4D9F7", "#FFD3CC"];
    static readonly string[] skins = ["#FFDCC2", "#F6C7A2", "#E3A980", "#C58A63", "#9C6644", "#FFE6D3"];
    static readonly string[] hairs = ["#3B2A3A", "#5B3A2E", "#8A5A3C", "#D99A4E", "#24202B", "#B6566B", "#6D7FA8"];
    static readonly string[] shirts = ["#F2776B", "#FFC94D", "#7CCDB2", "#7DB4EA", "#B79CE8", "#FFFFFF"];
    static readonly SKColor ink = SKColor.Parse("#3B2A3A");

    public static byte[] Draw(int seed, int gender)
    {
        var random = new Random(seed);
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        var canvas = surface.Canvas;
        var skin = Pick(random, skins);
        // Drawn again until red and green together differ by 60 from the skin, so that hair stands
        // out from the face. #8A5A3C on #9C6644 differs by 18 + 12 = 30 and is rejected. Each skin
        // needs at least one hair colour far enough away, or the loop wouldn't end.
        var hair = Pick(random, hairs);
        while (Math.Abs(hair.Red - skin.Red) + Math.Abs(hair.Green - skin.Green) < 60) hair = Pick(random, hairs);
        canvas.Clear(Pick(random, backgrounds));
        // From here on coordinates run from 0 to 100, whatever Size is.
        canvas.Scale(Size / 100f);
        // Only gender 0 uses up a draw here, and only long hair uses one below, so the same seed
        // with another gender can differ in shirt and features too.
        var longHair = gender == 2 || gender == 0 && random.Next(2) == 0;

        // Lies behind everything else and shows only beside and below the face; it ends between 80
        // and 95.
        if (longHair) Fill(canvas, Shade(hair, 0.93f), Round(20.5f, 22, 59, random.Next(58, 74), 27));
        Fill(canvas, Pick(random, shirts), Round(20, 80, 60, 40, 22));
        // The darker neck goes over the shirt and under the face, which covers its upper end.
        Fill(canvas, Shade(skin, 0.92f), Round(43, 68, 14, 18, 7));
        // The ears reach in to 29.5, and the face, starting at 26, hides their inner part.
        Fill(canvas, skin, Oval(24, 48, 5.5f, 6.5f));
        Fill(canvas, skin, Oval(76, 48, 5.5f, 6.5f));
        Fill(canvas, skin, Round(26, 22, 48, 54, 24));
        DrawHair(canvas, hair, random.Next(4));

        // 0 is a plain smile, 1 an open mouth, 2 a plain smile with a wink.
        var smile = random.Next(3);
        // Cheeks, brows, mouth and glasses are all placed from this height, so they move together.
        var eyes = 49f + random.Next(3);
        Fill(canvas, SKColor.Parse("#F2776B").WithAlpha(80), Oval(34, eyes + 9, 5, 3.2f));
        Fill(canvas, SKColor.Parse("#F2776B").WithAlpha(80), Oval(66, eyes + 9, 5, 3.2f));
        foreach (var x in new[] { 39f, 61f })
        {
            if (smile == 2 && x > 50)
            {
                // Angles run clockwise from the right, as y grows downwards: 200 to 340 passes
                // over the top and gives an arch, while the mouth's 20 to 160 passes below and
                // gives a smile.
                Stroke(canvas, ink, 2.2f, Arc(x - 4, eyes - 2, 8, 6, 200, 140));
                continue;
            }
            Fill(canvas, ink, Oval(x, eyes, 3.1f, 3.9f));
            Fill(canvas, SKColors.White, Oval(x + 1, eyes - 1.5f, 1.1f, 1.1f));
        }
        Stroke(canvas, Shade(hair, 0.85f), 1.8f, Arc(34.5f, eyes - 10, 9, 6, 210, 110));
        // Mirrors the other brow: 210 to 320 on the left becomes 220 to 330 on the right.
        Stroke(canvas, Shade(hair, 0.85f), 1.8f, Arc(56.5f, eyes - 10, 9, 6, 220, 110));
        if (smile == 1) Fill(canvas, SKColor.Parse("#8C3B45"), Pie(43, eyes + 4, 14, 13));
        else Stroke(canvas, ink, 2.2f, Arc(43, eyes + 3, 14, 9, 20, 140));
        // One face in five wears glasses, round a winking eye as well.
        if (random.Next(5) == 0)
            foreach (var x in new[] { 39f, 61f }) Stroke(canvas, ink, 1.5f, Oval(x, eyes, 8, 8));

        using var image = surface.Snapshot();
        return image.ToPng();
    }

    /// <summary>
    /// All cuts share the outline from (24, 46) over the crown to (76, 46). Each case then leads
    /// back to the start along its own hairline, so a new one must end at (24, 46) too.
    /// </summary>
    static void DrawHair(SKCanvas canvas, SKColor hair, int cut)
    {
        using var path = new SKPath();
        path.MoveTo(24, 46);
        path.CubicTo(20, 8, 80, 8, 76, 46);
        switch (cut)
        {
            case 0: // swept to one side
                path.CubicTo(74, 36, 66, 32, 56, 32);
                path.CubicTo(44, 33, 32, 34, 24, 46);
                break;
            case 1: // fringe
                path.CubicTo(74, 42, 73, 40, 71, 37);
                path.CubicTo(60, 41, 40, 41, 29, 37);
                path.CubicTo(27, 40, 26, 42, 24, 46);
                break;
            case 2: // parted in the middle
                path.CubicTo(72, 34, 60, 34, 50, 24);
                path.CubicTo(40, 34, 28, 34, 24, 46);
                break;
            default: // short
                path.CubicTo(74, 34, 68, 30, 50, 30);
                path.CubicTo(32, 30, 26, 34, 24, 46);
                break;
        }
        path.Close();
        Fill(canvas, hair, path);
        // A bun from 5 to 21, which overlaps the crown at about 17.5 and so leaves no gap.
        if (cut == 2) Fill(canvas, hair, Oval(50, 13, 9, 8));
    }

    static SKColor Pick(Random random, string[] colors) => SKColor.Parse(colors[random.Next(colors.Length)]);

    /// <summary>
    /// The factor must stay between 0 and 1, as a larger one could leave the range of a byte. The
    /// result is opaque, whatever the alpha was.
    /// </summary>
    static SKColor Shade(SKColor color, float by) => new((byte)(color.Red * by), (byte)(color.Green * by), (byte)(color.Blue * by));

    /// <summary>
    /// Takes the centre and radii, unlike the other shapes, which take the upper left corner and
    /// the size.
    /// </summary>
    static SKPath Oval(float x, float y, float rx, float ry) => Path(p => p.AddOval(new SKRect(x - rx, y - ry, x + rx, y + ry)));

    static SKPath Round(float x, float y, float width, float height, float radius) => Path(p => p.AddRoundRect(SKRect.Create(x, y, width, height), radius, radius));

    static SKPath Arc(float x, float y, float width, float height, float from, float sweep) => Path(p => p.AddArc(SKRect.Create(x, y, width, height), from, sweep));

    static SKPath Pie(float x, float y, float width, float height) => Path(p =>
    {
        // Half a turn from the right through the bottom, then closed by a straight upper edge;
        // only the lower half of the box is filled.
        p.AddArc(SKRect.Create(x, y, width, height), 0, 180);
        p.Close();
    });

    static SKPath Path(Action<SKPath> draw)
    {
        var path = new SKPath();
        draw(path);
        return path;
    }

    /// <summary>
    /// Doesn't dispose the path it is given, so DrawHair can go on owning its own.
    /// </summary>
    static void Fill(SKCanvas canvas, SKColor color, SKPath path)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawPath(path, paint);
        // Nobody else holds it: it would be freed while it is being drawn.
        GC.KeepAlive(path);
    }

    static void Stroke(SKCanvas canvas, SKColor color, float width, SKPath path)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round };
        canvas.DrawPath(path, paint);
        GC.KeepAlive(path);
    }
}
