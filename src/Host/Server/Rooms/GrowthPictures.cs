using System;
using System.Collections.Concurrent;
using Host.Shell;
using SkiaSharp;

namespace Host.Server.Rooms;

/// <summary>What levels look like: a badge, and a room that has more and more in it.</summary>
sealed class GrowthPictures(FileServer files)
{
    const int BadgeSize = 144, Width = 600, Height = 520;

    static readonly SKColor[] tints = [Theme.Mint, Theme.Sky, Theme.Lilac, Theme.Sun, Theme.Coral];

    readonly ConcurrentDictionary<(bool, int), string> drawn = new();

    static SKColor TintOf(int level) => tints[(level - 1) / 2 % tints.Length];

    public string Badge(int level) => Of(true, level, BadgeSize, BadgeSize, canvas => DrawBadge(canvas, level));

    public string Room(int level) => Of(false, level, Width, Height, canvas => DrawRoom(canvas, level));

    string Of(bool isBadge, int level, int width, int height, Action<SKCanvas> draw) => files.Absolute(drawn.GetOrAdd((isBadge, level), _ =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(SKColors.Transparent);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        return files.Save(image.ToPng(), "png");
    }));

    static SKPaint Fill(SKColor colour) => new() { IsAntialias = true, Color = colour };

    /// <summary>A flower of eight petals with the number in its middle.</summary>
    static void DrawBadge(SKCanvas canvas, int level)
    {
        var (middle, tint) = (BadgeSize / 2f, TintOf(level));
        Flower(canvas, middle, middle, middle * .62f, 8, tint);
        using var disc = Fill(SKColors.White);
        canvas.DrawCircle(middle, middle, middle * .58f, disc);
        using var ink = Fill(Theme.Mix(tint, Theme.Ink, .55f));
        using var font = new SKFont(Fonts.Main(600).Typeface, middle * (level < 10 ? .86f : .7f));
        canvas.DrawText(level.ToString(), middle, middle + font.Size * .35f, SKTextAlign.Center, font, ink);
    }

    static void Flower(SKCanvas canvas, float x, float y, float reach, int petals, SKColor colour)
    {
        using var petal = Fill(colour);
        for (var i = 0; i < petals; i++)
        {
            var angle = i * MathF.Tau / petals;
            canvas.DrawCircle(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach, reach * 2.4f / petals * 1.5f, petal);
        }
    }

    /// <summary>A room seen from above its open corner; each level adds a flower to its edges, some also a piece of furniture.</summary>
    static void DrawRoom(SKCanvas canvas, int level)
    {
        var tint = TintOf(level);
        canvas.Clear(Theme.Tint(tint, .3f));
        Face(canvas, Theme.Tint(tint, .42f), (0, 0, 0), (0, 0, 4), (0, 2.6f, 4), (0, 2.6f, 0));
        Face(canvas, Theme.Tint(tint, .26f), (0, 0, 0), (4, 0, 0), (4, 2.6f, 0), (0, 2.6f, 0));
        Face(canvas, SKColor.Parse("#EBCFAE"), (0, 0, 0), (4, 0, 0), (4, 0, 4), (0, 0, 4));
        Face(canvas, SKColor.Parse("#D3AE86"), (4, 0, 0), (4, 0, 4), (4, -.25f, 4), (4, -.25f, 0));
        Face(canvas, SKColor.Parse("#C49C74"), (0, 0, 4), (4, 0, 4), (4, -.25f, 4), (0, -.25f, 4));
        Face(canvas, Theme.Tint(Theme.Sky, .5f), (0, 1.1f, 1.4f), (0, 1.1f, 2.6f), (0, 2.1f, 2.6f), (0, 2.1f, 1.4f));
        if (level > 1) Block(canvas, Theme.Coral, .3f, .2f, 1.7f, .9f, .6f);
        if (level > 3) Block(canvas, SKColor.Parse("#C99566"), 2.6f, .2f, 1, .8f, 1.4f);
        if (level > 5) Block(canvas, Theme.Lilac, .2f, 2.2f, .9f, 1.5f, .45f);
        if (level > 7) Block(canvas, Theme.Sun, 1.9f, 1.7f, .8f, .8f, .4f);
        for (var i = 0; i < level; i++)
        {
            var along = .5f + i / 2 * .75f;
            var (x, y) = i % 2 == 0 ? At(along, 0, 4.35f) : At(4.35f, 0, along);
            using var stem = new SKPaint { IsAntialias = true, Color = Theme.Mix(Theme.Mint, Theme.Ink, .25f), StrokeWidth = 6,
                StrokeCap = SKStrokeCap.Round };
            canvas.DrawLine(x, y, x, y - 44, stem);
            Flower(canvas, x, y - 52, 11, 6, tints[(i + 4) % tints.Length]);
            using var heart = Fill(SKColor.Parse("#FFF1C9"));
            canvas.DrawCircle(x, y - 52, 8, heart);
        }
    }

    static (float X, float Y) At(float x, float y, float z) => (Width / 2f + (x - z) * 56, Height * .45f + (x + z) * 29 - y * 62);

    static void Face(SKCanvas canvas, SKColor colour, params ReadOnlySpan<(float X, float Y, float Z)> corners)
    {
        using var path = new SKPath();
        for (var i = 0; i < corners.Length; i++)
        {
            var (x, y) = At(corners[i].X, corners[i].Y, corners[i].Z);
            if (i == 0) path.MoveTo(x, y);
            else path.LineTo(x, y);
        }
        path.Close();
        using var fill = Fill(colour);
        canvas.DrawPath(path, fill);
        // Soft corners.
        using var rim = new SKPaint { IsAntialias = true, Color = colour, IsStroke = true, StrokeWidth = 8,
            StrokeJoin = SKStrokeJoin.Round };
        canvas.DrawPath(path, rim);
    }

    static void Block(SKCanvas canvas, SKColor colour, float x, float z, float width, float depth, float height)
    {
        Face(canvas, Theme.Mix(colour, SKColors.White, .22f), (x, height, z), (x + width, height, z), (x + width, height, z + depth),
            (x, height, z + depth));
        Face(canvas, colour, (x, 0, z + depth), (x + width, 0, z + depth), (x + width, height, z + depth), (x, height, z + depth));
        Face(canvas, Theme.Mix(colour, Theme.Ink, .12f), (x + width, 0, z), (x + width, 0, z + depth), (x + width, height, z + depth),
            (x + width, height, z));
    }
}
