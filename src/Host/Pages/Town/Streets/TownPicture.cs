/*
 * Records the whole town as one picture, which can be replayed at different scales. Of measures
 * the quarters and lets a fresh instance draw them in layers: sea, land, streets, blocks with
 * their squares, weather, and at night a dark cover with lights on top. Chance comes from each
 * quarter's StreetPlan, whose numbers are used up in drawing order, so adding, removing or moving
 * a call of Next changes what follows in that quarter. Houses, blocks and squares note where light
 * can be while they are drawn, and Draw uses these lists at the end.
 */
using System;
using System.Collections.Generic;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Draws the streets of the whole town, as one sees them from a hill.</summary>
sealed class TownPicture
{
    /// <param name="Green">The part of its blocks that are parks.</param>
    sealed record Look(float Green, params string[] Roofs);

    /// <summary>
    /// Lengths are in units of the town. The palest water reaches Shore + 95, or 165, beyond a
    /// quarter, so a Border of 400 leaves open sea around it.
    /// </summary>
    const float Street = 30, Avenue = 44, Shore = 70, Border = 400;

    /// <summary>
    /// Snow is the one colour here with eight digits, alpha first: 24 in hex is 36 of 255, thin
    /// enough to be laid on in several layers.
    /// </summary>
    static readonly SKColor sea = SKColor.Parse("#BFE0F2"), shallow = SKColor.Parse("#D5EDF7"), sand = SKColor.Parse("#FBEBC8"), grass = SKColor.Parse("#D9EDC6"), meadow = SKColor.Parse("#C6E4B1"),
        ground = SKColor.Parse("#F7ECDD"), kerb = SKColor.Parse("#E9D9C6"), road = SKColor.Parse("#FFFCF6"), wall = SKColor.Parse("#FFF6EA"), trunk = SKColor.Parse("#B98F6F"), leaves = SKColor.Parse("#8CCB9B"),
        night = SKColor.Parse("#8187C4"), lamp = SKColor.Parse("#FFDF9A"), snow = SKColor.Parse("#24D3E2F6");

    static readonly Look usual = new(0.2f, "#F2907F", "#F5B971", "#8FC6E8", "#C3ACE6", "#9AD4BE", "#F3A9B8");
    static readonly Dictionary<string, Look> looks = new()
    {
        ["hill"] = new(0.4f, "#B9A3E0", "#D9C7F2", "#8FC6E8"), ["oldtown"] = new(0.08f, "#E88A6C", "#D97862", "#F0AE7A"), ["gardens"] = new(0.6f, "#9AD4BE", "#F5D287", "#F3A9B8"),
        ["harbour"] = new(0.1f, "#7FB3DF", "#6E9FD0", "#F2907F", "#FFFFFF"), ["island"] = new(0.5f, "#FFFFFF", "#F2776B", "#8FC6E8"), ["beach"] = new(0.35f, "#FFC94D", "#F59F8B", "#8FD3E3"),
    };

    /// <summary>
    /// One paint serves the whole drawing. Paint and Pen set its style and colour; whoever sets an
    /// effect, shader or blend mode has to take it off again.
    /// </summary>
    readonly SKPaint paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    readonly List<SKPoint> windows = [], lamps = [];
    readonly bool isNight;
    SKCanvas canvas;

    TownPicture(bool isNight) => this.isNight = isNight;

    /// <summary>
    /// StreetView and StreetTiles fill their background with this, so it has to match the sea in
    /// the picture, which at night is darkened by the same multiplication.
    /// </summary>
    public static SKColor Sea(bool isNight) => isNight ? Multiply(sea, night) : sea;

    /// <summary>
    /// Red 191 times 129 over 255 gives 96. The product is worked out as an int, and the result
    /// fits a byte again.
    /// </summary>
    static SKColor Multiply(SKColor one, SKColor other) => new((byte)(one.Red * other.Red / 255), (byte)(one.Green * other.Green / 255), (byte)(one.Blue * other.Blue / 255));

    /// <summary>Any thread may draw it. Its cull rectangle holds the town.</summary>
    public static SKPicture Of(IReadOnlyList<(string Key, SKPoint Middle)> quarters, bool isNight, IEnumerable<(SKPoint Middle, bool IsSnow)> wet)
    {
        var all = SKRect.Empty;
        foreach (var (_, middle) in quarters)
        {
            var box = Box(middle, Border);
            // The first box replaces the empty one; a union with it would pull the point 0, 0 into
            // the town.
            if (all.IsEmpty) all = box;
            else all.Union(box);
        }
        using var recorder = new SKPictureRecorder();
        // The second argument asks for a spatial index, so that replaying a single piece can skip
        // what lies outside it.
        var drawing = new TownPicture(isNight) { canvas = recorder.BeginRecording(all, true) };
        drawing.Draw(quarters, all, wet);
        return recorder.EndRecording();
    }

    static SKRect Box(SKPoint middle, float more) => new(middle.X - TownPlan.Quarter / 2 - more, middle.Y - TownPlan.Quarter / 2 - more, middle.X + TownPlan.Quarter / 2 + more, middle.Y + TownPlan.Quarter / 2 + more);

    void Draw(IReadOnlyList<(string Key, SKPoint Middle)> quarters, SKRect all, IEnumerable<(SKPoint Middle, bool IsSnow)> wet)
    {
        // Disposes the shared paint at the end, so an instance can draw only once.
        using var _ = paint;
        canvas.DrawRect(all, Paint(sea));
        // From the widest to the narrowest, 165, 108 and 70 beyond the quarters: each layer leaves
        // a rim of the one before.
        Land(quarters, shallow, Shore + 95);
        Land(quarters, sand, Shore + 38);
        Land(quarters, grass, Shore);
        var plans = new List<(StreetPlan Plan, Look Look)>();
        foreach (var (key, middle) in quarters) plans.Add((new StreetPlan(key, middle), looks.GetValueOrDefault(key, usual)));
        // The kerbs of all quarters come before any road. Quarter by quarter, a kerb would cut
        // across the roads of a neighbour or of a crossing.
        foreach (var (colour, more) in new[] { (kerb, 8f), (road, 0f) })
            foreach (var (plan, _) in plans) Streets(plan, colour, more);
        foreach (var (plan, look) in plans)
        {
            // Rows go from top to bottom, so that roofs and trees further down cover what stands
            // behind them.
            for (var row = 0; row < StreetPlan.Blocks; row++)
                for (var column = 0; column < StreetPlan.Blocks; column++) Block(plan, look, column, row);
            Square(plan.Middle);
        }
        foreach (var (middle, isSnow) in wet) Veil(middle, isSnow ? snow : Theme.Mix(Theme.Sky, Theme.Ink, 0.6f).WithAlpha(15));
        if (!isNight) return;
        // Darkens everything drawn so far in one go. The mode goes back to normal before the
        // lights, which would otherwise be darkened too.
        paint.BlendMode = SKBlendMode.Multiply;
        canvas.DrawRect(all, Paint(night));
        paint.BlendMode = SKBlendMode.SrcOver;
        foreach (var at in lamps)
        {
            using var glow = SKShader.CreateRadialGradient(at, 70, [lamp.WithAlpha(120), lamp.WithAlpha(0)], SKShaderTileMode.Clamp);
            paint.Shader = glow;
            canvas.DrawCircle(at, 70, Paint(SKColors.White));
            // The shader would replace the colour of the lit windows below, and it is disposed at
            // the end of this turn.
            paint.Shader = null;
        }
        foreach (var at in windows) canvas.DrawRoundRect(at.X - 4, at.Y - 5, 8, 10, 2.5f, 2.5f, Paint(lamp));
    }

    /// <summary>Where it rains or snows; less and less towards the border.</summary>
    void Veil(SKPoint middle, SKColor colour)
    {
        // The boxes reach 60, 15, -30 and -75 beyond the quarter. They overlap, so the middle gets
        // four layers of colour and the outermost strip one.
        for (var ring = 0; ring < 4; ring++) canvas.DrawRoundRect(Box(middle, 60 - ring * 45), 120, 120, Paint(colour));
    }

    SKPaint Paint(SKColor colour)
    {
        (paint.Style, paint.Color) = (SKPaintStyle.Fill, colour);
        return paint;
    }

    SKPaint Pen(SKColor colour, float width)
    {
        (paint.Style, paint.Color, paint.StrokeWidth) = (SKPaintStyle.Stroke, colour, width);
        return paint;
    }

    void Land(IReadOnlyList<(string Key, SKPoint Middle)> quarters, SKColor colour, float more)
    {
        using var land = new SKPath();
        foreach (var (_, middle) in quarters)
        {
            using var box = new SKPath();
            box.AddRect(Box(middle, more));
            // Joining the boxes first leaves no shore between quarters that touch.
            land.Op(box, SKPathOp.Union, land);
        }
        using var rough = SKPathEffect.CreateDiscrete(90, 13, 7);
        using var round = SKPathEffect.CreateCorner(120);
        // The inner effect works first: the outline is roughened, then its corners are rounded.
        // The fixed seed keeps the coast the same each time.
        using var shore = SKPathEffect.CreateCompose(round, rough);
        paint.PathEffect = shore;
        canvas.DrawPath(land, Paint(colour));
        paint.PathEffect = null;
    }

    void Streets(StreetPlan plan, SKColor colour, float more)
    {
        for (var line = 0; line <= StreetPlan.Blocks; line++)
        {
            var width = (line is 0 or StreetPlan.Blocks / 2 or StreetPlan.Blocks ? Avenue : Street) + more;
            using SKPath down = new(), across = new();
            for (var at = 0; at <= StreetPlan.Blocks; at++)
            {
                Go(down, plan.Corner(line, at), at);
                Go(across, plan.Corner(at, line), at);
            }
            canvas.DrawPath(down, Pen(colour, width));
            canvas.DrawPath(across, Pen(colour, width));
        }

        static void Go(SKPath path, SKPoint to, int at)
        {
            if (at == 0) path.MoveTo(to);
            else path.LineTo(to);
        }
    }

    void Block(StreetPlan plan, Look look, int column, int row)
    {
        const float edge = 0.1f;
        // With a Green of 0.2, about one block in five becomes a park.
        var isPark = plan.Next() < look.Green;
        using (var outline = new SKPath())
        using (var round = SKPathEffect.CreateCorner(20))
        {
            outline.AddPoly([plan.Inside(column, row, edge, edge), plan.Inside(column, row, 1 - edge, edge), plan.Inside(column, row, 1 - edge, 1 - edge), plan.Inside(column, row, edge, 1 - edge)]);
            paint.PathEffect = round;
            canvas.DrawPath(outline, Paint(isPark ? meadow : ground));
            paint.PathEffect = null;
        }
        if (isPark) Park(plan, column, row);
        else Houses(plan, look, column, row);
        // Sits in the strip between the street and the block's ground, which starts at 0.1.
        lamps.Add(plan.Inside(column, row, 0.05f, 0.05f));
    }

    void Park(StreetPlan plan, int column, int row)
    {
        using (var way = new SKPath())
        {
            way.MoveTo(plan.Inside(column, row, 0.1f, 0.3f + plan.Next() * 0.4f));
            way.QuadTo(plan.Inside(column, row, 0.5f, plan.Next()), plan.Inside(column, row, 0.9f, 0.3f + plan.Next() * 0.4f));
            canvas.DrawPath(way, Pen(sand, 13));
        }
        // About four parks in ten have a pond. It covers the way where they meet, and trees may
        // cover it in turn.
        if (plan.Next() < 0.4f)
        {
            var pond = plan.Inside(column, row, 0.35f + plan.Next() * 0.3f, 0.5f);
            canvas.DrawOval(pond.X, pond.Y, 46, 28, Paint(SKColors.White.WithAlpha(170)));
            canvas.DrawOval(pond.X, pond.Y, 41, 23, Paint(SKColor.Parse("#A9D8F0")));
        }
        for (var line = 0; line < 4; line++)
            for (var tree = 0; tree < 3; tree++)
                if (plan.Next() < 0.75f) Tree(plan.Inside(column, row, 0.2f + tree * 0.3f + (plan.Next() - 0.5f) * 0.18f, 0.2f + line * 0.2f + plan.Next() * 0.06f), 13 + plan.Next() * 8);
    }

    void Houses(StreetPlan plan, Look look, int column, int row)
    {
        for (var line = 0; line < 2; line++)
            for (var house = 0; house < 3; house++)
            {
                var at = plan.Inside(column, row, 0.23f + house * 0.27f, 0.45f + line * 0.39f);
                // Next stays below 1, so the index stays within the roofs: 0.5 with six roofs
                // picks number 3.
                if (plan.Next() < 0.14f) Tree(at, 15 + plan.Next() * 6);
                else House(plan, at, SKColor.Parse(look.Roofs[(int)(plan.Next() * look.Roofs.Length)]));
            }
    }

    /// <param name="at">Its door.</param>
    void House(StreetPlan plan, SKPoint at, SKColor roof)
    {
        // Everything is measured up from the door: the front is 24 to 36 high, and the roof lies
        // above it, 36 to 46 deep.
        float wide = 54 + plan.Next() * 8, high = 24 + plan.Next() * 12, deep = 36 + plan.Next() * 10, left = at.X - wide / 2, top = at.Y - high;
        canvas.DrawRoundRect(left + 5, top + 3, wide + 5, high + 1, 7, 7, Paint(Theme.Ink.WithAlpha(26)));
        canvas.DrawRoundRect(left + 2, top - 4, wide - 4, high + 4, 4, 4, Paint(wall));
        canvas.DrawRoundRect(at.X - 4.5f, at.Y - 13, 9, 13, 4, 4, Paint(Theme.Mix(roof, Theme.Ink, 0.25f)));
        foreach (var side in new[] { -1, 1 })
        {
            var window = new SKPoint(at.X + side * wide * 0.3f, at.Y - high * 0.55f);
            canvas.DrawRoundRect(window.X - 4, window.Y - 5, 8, 10, 2.5f, 2.5f, Paint(SKColor.Parse("#A5CFE8")));
            // The number is drawn by day as well, which keeps the houses in the same places by day
            // and by night.
            if (plan.Next() < 0.6f) windows.Add(window);
        }
        // Comes after the wall and hides its upper edge: the wall starts at top - 4, the roof ends
        // at top + 3.
        canvas.DrawRoundRect(left - 2, top - deep + 3, wide + 4, deep, 9, 9, Paint(roof));
        canvas.DrawRoundRect(left - 2, top - deep + 3, wide + 4, deep * 0.48f, 9, 9, Paint(SKColors.White.WithAlpha(70)));
    }

    void Tree(SKPoint at, float size)
    {
        canvas.DrawOval(at.X + 4, at.Y + 1, size, size * 0.4f, Paint(Theme.Ink.WithAlpha(26)));
        // The point is the foot of the trunk. The crown's lower edge is 0.3 of the size above it
        // and the trunk reaches 0.8, so its end is hidden.
        canvas.DrawRoundRect(at.X - 2, at.Y - size * 0.8f, 4, size * 0.8f, 2, 2, Paint(trunk));
        canvas.DrawOval(at.X, at.Y - size * 1.3f, size * 0.85f, size, Paint(leaves));
        canvas.DrawOval(at.X - size * 0.2f, at.Y - size * 1.6f, size * 0.45f, size * 0.5f, Paint(SKColors.White.WithAlpha(60)));
    }

    /// <summary>A fountain in the middle of each quarter.</summary>
    void Square(SKPoint at)
    {
        // Covers the crossing of the two middle avenues, which StreetPlan leaves unbent so that it
        // lies exactly here.
        canvas.DrawCircle(at, 84, Paint(kerb));
        canvas.DrawCircle(at, 79, Paint(road));
        canvas.DrawCircle(at, 62, Pen(sand, 7));
        canvas.DrawOval(at.X, at.Y - 4, 33, 25, Paint(Theme.Mix(Theme.Sky, SKColors.White, 0.75f)));
        canvas.DrawOval(at.X, at.Y - 6, 27, 19, Paint(Theme.Mix(Theme.Sky, SKColors.White, 0.35f)));
        canvas.DrawOval(at.X, at.Y - 13, 9, 13, Paint(SKColors.White.WithAlpha(210)));
        lamps.Add(new(at.X, at.Y));
    }
}
