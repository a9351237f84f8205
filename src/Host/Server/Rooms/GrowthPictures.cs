/*
 * Makes two kinds of picture for a level and returns their addresses through the file store. A
 * badge is drawn on first request and its saved file remembered by level, while a room picture is
 * only promised, with the drawing left to a callback. Both depend on the level alone for colour or
 * flower count, so nothing here reads a room's growth.
 */
using System;
using System.Collections.Concurrent;
using System.Linq;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Server.Rooms;

/// <summary>What levels look like: a badge, and one's own room with the flowers that it will have around it.</summary>
sealed class GrowthPictures(ServerTools tools)
{
    const int BadgeSize = 144, Width = 600, Height = 520;

    static readonly SKColor[] tints = [Theme.Mint, Theme.Sky, Theme.Lilac, Theme.Sun, Theme.Coral];

    readonly ConcurrentDictionary<int, string> badges = new();

    /// <summary>
    /// Two levels share a tint: 1 and 2 take the first, 9 and 10 the fifth, and 11 starts over.
    /// </summary>
    static SKColor TintOf(int level) => tints[(level - 1) / 2 % tints.Length];

    /// <summary>
    /// Simultaneous first calls may each draw the badge, but only one result is kept.
    /// </summary>
    public string Badge(int level) => tools.Files.Absolute(badges.GetOrAdd(level, _ =>
    {
        using var surface = SKSurface.Create(new SKImageInfo(BadgeSize, BadgeSize));
        surface.Canvas.Clear(SKColors.Transparent);
        DrawBadge(surface.Canvas, level);
        using var image = surface.Snapshot();
        return tools.Files.Save(image.ToPng(), "png");
    }));

    /// <summary>It is drawn when somebody looks at it.</summary>
    public string Room(int level, RoomDrawing room)
    {
        string[] kinds = [.. (tools.Catalogue.Read("flowers")["kinds"] as JArray ?? []).Select(kind => tools.Files.Find("content/" + (string)kind["picture"])).Where(file => file != null)];
        // One flower per bed: level 3 gives 4 + 2 = 6. Stepping by five mixes the kinds; of 12, it
        // picks 0, 5, 10, 3, 8, 1.
        string[] flowers = kinds.Length == 0 ? [] : [.. Enumerable.Range(0, Garden.FirstPlots + level - 1).Select(i => kinds[i * 5 % kinds.Length])];
        return tools.Files.Absolute(tools.Files.Promise($"level {level} of {room.Key}", "png", () => room.WithFlowers(Width, Height, flowers, Theme.Sun.WithAlpha(230))));
    }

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
        // Text is placed by its baseline, so it moves down about half a digit's height to look
        // centred.
        canvas.DrawText(level.ToString(), middle, middle + font.Size * .35f, SKTextAlign.Center, font, ink);
    }

    static void Flower(SKCanvas canvas, float x, float y, float reach, int petals, SKColor colour)
    {
        using var petal = Fill(colour);
        for (var i = 0; i < petals; i++)
        {
            var angle = i * MathF.Tau / petals;
            // With eight petals the radius is .45 of the reach, so neighbours overlap.
            canvas.DrawCircle(x + MathF.Cos(angle) * reach, y + MathF.Sin(angle) * reach, reach * 2.4f / petals * 1.5f, petal);
        }
    }
}
