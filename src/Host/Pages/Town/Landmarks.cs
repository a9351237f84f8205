using System;
using System.Collections.Generic;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>What one knows each part of town by, drawn about the middle of its ground: some 80 points wide, and 70 high.</summary>
sealed class Landmarks : IDisposable
{
    static readonly SKColor wall = SKColor.Parse("#FFF6EA"), roof = SKColor.Parse("#F2836F"), wood = SKColor.Parse("#C79A76"), plank = SKColor.Parse("#E6C39C"), leaf = SKColor.Parse("#7CC492"),
        deep = SKColor.Parse("#5FAE80"), lawn = SKColor.Parse("#BFE3A9"), water = SKColor.Parse("#A9DAF0"), sand = SKColor.Parse("#FBE7BE"), stone = SKColor.Parse("#DCD5DA"), pane = SKColor.Parse("#9CCBE8"),
        lamp = SKColor.Parse("#FFE39B");

    readonly SKPaint paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    readonly List<(SKPoint At, float Size, bool IsLamp)> lights = [];
    SKCanvas canvas;

    public void Dispose() => paint.Dispose();

    public void Draw(SKCanvas on, string quarter)
    {
        canvas = on;
        lights.Clear();
        switch (quarter)
        {
            case "home": Row(); break;
            case "hill": Hill(); break;
            case "oldtown": Clock(); break;
            case "gardens": Garden(); break;
            case "harbour": Harbour(); break;
            case "island": Lighthouse(); break;
            case "beach": Beach(); break;
            case "boat": Boat(); break;
            default: Tree(-12, 6, 16); House(12, 8, 26, 18, roof); break;
        }
    }

    /// <summary>The lamps and windows of the one drawn last, over what the night has darkened.</summary>
    public void Shine(SKCanvas on)
    {
        canvas = on;
        foreach (var (at, size, isLamp) in lights)
        {
            if (isLamp)
            {
                using var glow = SKShader.CreateRadialGradient(at, size * 4.5f, [lamp.WithAlpha(170), lamp.WithAlpha(0)], SKShaderTileMode.Clamp);
                paint.Shader = glow;
                canvas.DrawCircle(at, size * 4.5f, Fill(SKColors.White));
                paint.Shader = null;
            }
            canvas.DrawCircle(at, size, Fill(lamp));
        }
    }

    SKPaint Fill(SKColor colour)
    {
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, colour);
        return paint;
    }

    SKPaint Pen(SKColor colour, float width)
    {
        (paint.Style, paint.Color, paint.StrokeWidth) = (SKPaintStyle.Stroke, colour, width);
        return paint;
    }

    void Path(string data, SKPaint with)
    {
        using var path = SKPath.ParseSvgPathData(data);
        canvas.DrawPath(path, with);
    }

    void Shadow(float x, float y, float wide) => canvas.DrawOval(x, y, wide, wide * 0.26f, Fill(Theme.Ink.WithAlpha(26)));

    void Tree(float x, float y, float size)
    {
        Shadow(x, y, size * 0.62f);
        canvas.DrawRoundRect(x - size * 0.09f, y - size * 0.6f, size * 0.18f, size * 0.62f, 1.5f, 1.5f, Fill(wood));
        canvas.DrawCircle(x, y - size * 1.02f, size * 0.56f, Fill(leaf));
        canvas.DrawCircle(x - size * 0.16f, y - size * 1.16f, size * 0.3f, Fill(Theme.Mix(leaf, SKColors.White, 0.28f)));
    }

    /// <param name="x">The middle of its wall's lower edge.</param>
    void House(float x, float y, float wide, float high, SKColor top)
    {
        Shadow(x + 3, y, wide * 0.6f);
        canvas.DrawRoundRect(x - wide / 2, y - high, wide, high, 2.5f, 2.5f, Fill(wall));
        canvas.DrawRect(x + wide * 0.18f, y - high, wide * 0.32f, high, Fill(Theme.Ink.WithAlpha(10)));
        float eaves = wide / 2 + 3, ridge = wide * 0.24f;
        using (var path = new SKPath())
        using (var round = SKPathEffect.CreateCorner(3))
        {
            path.AddPoly([new(x - eaves, y - high + 2), new(x - ridge, y - high - wide * 0.42f), new(x + ridge, y - high - wide * 0.42f), new(x + eaves, y - high + 2)]);
            paint.PathEffect = round;
            canvas.DrawPath(path, Fill(top));
            paint.PathEffect = null;
        }
        canvas.DrawRoundRect(x - 2.6f, y - 8.5f, 5.2f, 8.5f, 2.4f, 2.4f, Fill(Theme.Mix(top, Theme.Ink, 0.3f)));
        foreach (var side in new[] { -1, 1 })
        {
            canvas.DrawRoundRect(x + side * wide * 0.3f - 2.2f, y - high * 0.72f, 4.4f, 5, 1.4f, 1.4f, Fill(pane));
            lights.Add((new(x + side * wide * 0.3f, y - high * 0.72f + 2.5f), 2.2f, false));
        }
    }

    void Row()
    {
        Tree(-37, 2, 15);
        House(-20, 2, 22, 17, SKColor.Parse("#F5B971"));
        House(22, 1, 22, 19, SKColor.Parse("#8FC6E8"));
        House(1, 8, 26, 22, roof);
        // The heart over one's own door.
        Path("M1 -20.5 C-3.6 -24 -4.6 -26.4 -2.8 -28 C-1.4 -29.2 .3 -28.6 1 -27.2 C1.7 -28.6 3.4 -29.2 4.8 -28 C6.6 -26.4 5.6 -24 1 -20.5 Z", Fill(SKColors.White));
        Tree(38, 8, 12);
    }

    void Hill()
    {
        Path("M-40 14 C-34 -6 -18 -24 2 -24 C22 -24 36 -6 41 14 C30 20 -30 20 -40 14 Z", Fill(lawn));
        Path("M-40 14 C-34 -6 -18 -24 2 -24 C-8 -14 -14 0 -14 18 C-26 18 -36 17 -40 14 Z", Fill(Theme.Mix(lawn, SKColors.White, 0.25f)));
        for (var step = 0; step < 5; step++) canvas.DrawRoundRect(-5 - step * 0.5f + 2, -18 + step * 6.4f, 10 + step, 3.2f, 1.6f, 1.6f, Fill(sand));
        // A gate at the top, and lanterns down on both sides.
        var post = SKColor.Parse("#A98BD8");
        canvas.DrawRoundRect(-9, -42, 3.4f, 23, 1.4f, 1.4f, Fill(post));
        canvas.DrawRoundRect(9.6f, -42, 3.4f, 23, 1.4f, 1.4f, Fill(post));
        canvas.DrawRoundRect(-9, -38, 21, 2.6f, 1, 1, Fill(post));
        Path("M-17 -45 C-10 -43 14 -43 21 -45 C19 -49 13 -51 2 -51 C-9 -51 -15 -49 -17 -45 Z", Fill(Theme.Lilac));
        Path("M-14 -42 C-22 -32 -32 -20 -37 0", Pen(Theme.Mix(wood, Theme.Ink, 0.2f), 1));
        Path("M18 -42 C26 -32 35 -20 39 0", Pen(Theme.Mix(wood, Theme.Ink, 0.2f), 1));
        foreach (var (x, y) in new[] { (-20f, -31f), (-28, -19), (-34, -6), (24, -31), (31, -19), (36, -6) })
        {
            canvas.DrawOval(x, y, 3.8f, 4.4f, Fill(x < 0 == y is -19 ? Theme.Coral : Theme.Sun));
            lights.Add((new(x, y), 3, true));
        }
        Tree(-25, 13, 12);
        Tree(29, 12, 10);
    }

    void Clock()
    {
        House(-22, 5, 24, 15, SKColor.Parse("#E88A6C"));
        House(25, 6, 22, 13, SKColor.Parse("#F0AE7A"));
        Shadow(4, 9, 14);
        canvas.DrawRoundRect(-9, -38, 20, 47, 2.5f, 2.5f, Fill(SKColor.Parse("#FBE3CB")));
        canvas.DrawRect(5, -38, 6, 47, Fill(Theme.Ink.WithAlpha(12)));
        canvas.DrawRoundRect(-11.5f, -18, 25, 3, 1.4f, 1.4f, Fill(plank));
        Path("M-13 -37 L-1 -55 Q1 -58 3 -55 L15 -37 Q15.5 -35.5 14 -35.5 L-12 -35.5 Q-13.5 -35.5 -13 -37 Z", Fill(SKColor.Parse("#D97862")));
        canvas.DrawCircle(1, -58, 2, Fill(Theme.Sun));
        canvas.DrawCircle(1, -27, 7, Fill(SKColors.White));
        canvas.DrawCircle(1, -27, 7, Pen(Theme.Mix(Theme.Coral, Theme.Sun, 0.6f), 1.8f));
        canvas.DrawLine(1, -27, 1, -31.5f, Pen(Theme.Ink, 1.4f));
        canvas.DrawLine(1, -27, 4, -25.5f, Pen(Theme.Ink, 1.4f));
        canvas.DrawRoundRect(-2.5f, -2, 7, 11, 3.4f, 3.4f, Fill(SKColor.Parse("#B0705E")));
        lights.Add((new(1, -12), 2.4f, false));
        Tree(-38, 9, 10);
    }

    void Garden()
    {
        Tree(-34, 0, 17);
        Tree(33, -2, 18);
        // A glass house among flowers.
        Shadow(2, 4, 24);
        Path("M-20 4 L-20 -14 C-20 -30 -8 -38 1 -38 C10 -38 22 -30 22 -14 L22 4 Z", Fill(SKColor.Parse("#D6F0EC")));
        Path("M-12 2 C-13 -10 -9 -16 -4 -18 C-3 -9 -5 -2 -9 2 Z M6 2 C4 -12 10 -20 16 -21 C17 -9 14 -1 10 2 Z M-3 2 C-4 -12 0 -24 2 -27 C5 -18 5 -6 3 2 Z", Fill(leaf));
        Path("M-20 4 L-20 -14 C-20 -30 -8 -38 1 -38 C10 -38 22 -30 22 -14 L22 4 M1 -38 L1 4 M-20 -12 L22 -12", Pen(SKColors.White, 2));
        canvas.DrawRoundRect(-22, 2, 46, 4, 2, 2, Fill(SKColors.White));
        canvas.DrawOval(-17, 13, 15, 5, Fill(SKColors.White.WithAlpha(190)));
        canvas.DrawOval(-17, 13, 13, 3.8f, Fill(water));
        foreach (var (x, y, i) in new[] { (6f, 12f, 0), (13, 15, 1), (20, 11, 2), (27, 14, 0), (-35, 11, 1), (34, 9, 1) })
        {
            canvas.DrawCircle(x, y, 2.6f, Fill(i == 0 ? Theme.Coral : i == 1 ? SKColors.White : Theme.Lilac));
            canvas.DrawCircle(x, y, 1, Fill(Theme.Sun));
        }
        lights.Add((new(1, -14), 3.2f, true));
    }

    void Harbour()
    {
        House(-25, -4, 23, 15, SKColor.Parse("#6E9FD0"));
        Path("M-12 17 C-14 4 -6 -5 8 -6 C24 -7 40 -3 42 8 C44 18 30 20 14 20 C0 20 -11 21 -12 17 Z", Fill(water));
        Path("M-2 12 q3 -2.5 6 0 M24 14 q3 -2.5 6 0", Pen(SKColors.White, 1.4f));
        // A pier of planks, and a boat that is made fast to it.
        canvas.DrawRoundRect(-32, 3, 34, 6, 1.5f, 1.5f, Fill(plank));
        for (var i = 0; i < 4; i++) canvas.DrawLine(-25 + i * 7, 3.6f, -25 + i * 7, 8.4f, Pen(wood, 1));
        canvas.DrawRoundRect(-3, 1, 3, 12, 1.4f, 1.4f, Fill(wood));
        canvas.DrawRoundRect(-29, 1, 3, 12, 1.4f, 1.4f, Fill(wood));
        Hull();
        lights.Add((new(-1.5f, -1), 2.2f, true));
    }

    void Hull()
    {
        canvas.DrawLine(19, 4, 19, -36, Pen(wood, 2));
        Path("M17 -34 C12 -22 8 -12 5 -5 L17 -4 Z", Fill(SKColors.White));
        Path("M21 -32 C30 -22 33 -12 33 -5 L21 -4 Z", Fill(roof));
        Path("M4 -1 L35 -1 C34 6 30 10 26 10 L12 10 C8 10 5 6 4 -1 Z", Fill(wall));
        Path("M5.5 4 L33.5 4 C32 8 29 10 26 10 L12 10 C9 10 7 8 5.5 4 Z", Fill(roof));
    }

    void Boat()
    {
        canvas.Translate(-22, 4);
        canvas.Scale(1.2f);
        Path("M-14 12 C-8 1 8 2 20 2 C34 2 46 2 52 12 C46 20 -8 20 -14 12 Z", Fill(water));
        Hull();
        Path("M-6 12 q3 -2.5 6 0 M36 11 q3 -2.5 6 0 M16 15 q3 -2.5 6 0", Pen(SKColors.White, 1.4f));
    }

    void Lighthouse()
    {
        Shadow(3, 9, 20);
        Path("M-22 10 C-20 0 -10 -2 0 -2 C12 -2 21 2 23 10 Z", Fill(stone));
        House(20, 8, 18, 11, SKColor.Parse("#8FC6E8"));
        Path("M-9 3 L-5.5 -40 L5.5 -40 L9 3 Z", Fill(SKColors.White));
        foreach (var (top, low) in new[] { (-36f, -27f), (-18, -9) })
        {
            float a = 5.5f + (top + 40) * 0.082f, b = 5.5f + (low + 40) * 0.082f;
            using var band = new SKPath();
            band.AddPoly([new(-a, top), new(a, top), new(b, low), new(-b, low)]);
            canvas.DrawPath(band, Fill(roof));
        }
        Path("M2 3 L2 -40 L5.5 -40 L9 3 Z", Fill(Theme.Ink.WithAlpha(14)));
        canvas.DrawRoundRect(-8, -42, 16, 3, 1.4f, 1.4f, Fill(Theme.Mix(roof, Theme.Ink, 0.3f)));
        canvas.DrawRoundRect(-4.5f, -50, 9, 8.5f, 1.5f, 1.5f, Fill(lamp));
        Path("M-7 -49.5 C-5 -55 5 -55 7 -49.5 Z", Fill(roof));
        canvas.DrawCircle(0, -55, 1.5f, Fill(roof));
        canvas.DrawRoundRect(-2.5f, -6, 5, 9, 2.4f, 2.4f, Fill(SKColor.Parse("#7D6B8A")));
        lights.Add((new(0, -45.5f), 4, true));
        Tree(-26, 9, 11);
    }

    void Beach()
    {
        Path("M-40 8 C-34 -14 -8 -20 12 -18 C34 -16 42 -4 40 8 C34 18 -34 18 -40 8 Z", Fill(sand));
        Path("M-12 18 C-4 8 16 2 40 4 C42 12 32 18 14 19 Z", Fill(water));
        Path("M-12 18 C-4 8 16 2 40 4", Pen(SKColors.White, 2));
        Shadow(-12, 5, 18);
        canvas.DrawLine(-10, 5, -15, -26, Pen(wall, 2.4f));
        // A parasol in sectors.
        Path("M-39 -13 C-38 -30 -22 -41 -8 -36 C4 -32 11 -22 9 -10 Q4 -14 -2 -11.5 Q-8 -16 -15 -11.8 Q-21 -16 -27 -12.3 Q-33 -16 -39 -13 Z", Fill(Theme.Sun));
        Path("M-15 -37 C-23 -30 -27 -21 -27 -12.3 Q-21 -16 -15 -11.8 Q-8 -16 -2 -11.5 C-3 -21 -8 -31 -15 -37 Z", Fill(SKColors.White));
        canvas.DrawCircle(-15, -38, 2, Fill(roof));
        Path("M2 -2 L18 -7 L23 -2 L7 3.5 Z", Fill(Theme.Mix(Theme.Coral, SKColors.White, 0.25f)));
        Path("M6.5 -3.4 L11.5 2 M13.5 -5.6 L18.5 -.3", Pen(SKColors.White, 1.4f));
        canvas.DrawCircle(-27, 6, 5, Fill(SKColors.White));
        Path("M-27 1 C-24 3 -24 9 -27 11 C-30 9 -30 3 -27 1 Z", Fill(Theme.Sky));
        // A palm.
        Path("M30 0 C29 -10 30 -18 33 -25", Pen(wood, 3));
        Path("M33 -25 C26 -32 19 -30 16 -24 C22 -26 28 -26 33 -25 C38 -33 45 -31 47 -25 C42 -27 38 -27 33 -25 C28 -22 25 -18 25 -13 C30 -17 32 -20 33 -25 C38 -22 42 -18 41 -13 C37 -16 34 -20 33 -25 Z", Fill(deep));
        lights.Add((new(-15, -14), 2.6f, true));
    }
}
