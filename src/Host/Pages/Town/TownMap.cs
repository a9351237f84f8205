/*
 * Draws a grid of town quarters as one island and lays a tappable spot with a sign over each. Show
 * turns the quarters' column and row into points, builds the child views and drops the cached
 * picture; the next PaintSelf has DrawTown record a new one and replays it until Forget is called.
 * Signs are views and not part of that picture, so Mark can recolour them without a new recording.
 * Zoom has to be set before Show, which bakes it into positions and sizes. Sea is a separate view
 * that paints a gradient with scattered waves.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Host.Bridge;
using Host.Shell;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The parts of town on their island, each with what one knows it by and somebody who is there.</summary>
sealed class TownMap : View
{
    const float Wide = 91, High = 116, Face = 26;
    /// <summary>
    /// Columns run from -1 to 2 and rows from 1 at the top down to -1, which is what Columns and
    /// Rows count.
    /// </summary>
    const int FirstColumn = -1, LastRow = 1, Columns = 4, Rows = 3;

    static readonly SKColor shallow = SKColor.Parse("#E4F5FA"), sand = SKColor.Parse("#FBEBC8"), grass = SKColor.Parse("#D3ECC0"), bush = SKColor.Parse("#B3DDA6");

    /// <summary>On a phone.</summary>
    public static readonly SKSize Least = new(Columns * Wide, Rows * High + 20);

    readonly record struct Part(string Id, SKPoint At, View Sign, Label Name);

    readonly List<Part> places = [];
    readonly Landmarks landmarks = new();
    /// <summary>
    /// The recorded island with its landmarks, or null when it must be drawn again. Forget disposes
    /// it.
    /// </summary>
    SKPicture painted;
    /// <summary>
    /// Kept apart from the places, so a mark set before Show, or before a second Show, is put on
    /// the new signs.
    /// </summary>
    string marked;
    float zoom = 1;
    bool isNight;

    public TownMap()
    {
        Name = "TownMap";
        Across = Align.Centre;
        Zoom = 1;
    }

    /// <summary>How much larger than on a phone.</summary>
    public float Zoom
    {
        get => zoom;
        set
        {
            // Changes only the size of the view. Spots, signs and the recorded picture keep the
            // old zoom until Show runs again.
            zoom = value;
            (Width, Height) = (Least.Width * value, Least.Height * value);
        }
    }

    public bool IsNight
    {
        get => isNight;
        set
        {
            if (isNight == value) return;
            isNight = value;
            Forget();
        }
    }

    public void Show(JArray town, Action<JObject> chosen)
    {
        Clear();
        places.Clear();
        foreach (var quarter in town.OfType<JObject>())
        {
            // The middle of the quarter's cell, with rows counted upwards. At zoom 1, column -1
            // and row 1 give (45.5, 66), and column 0 and row 0 give (136.5, 182).
            var at = new SKPoint((quarter.Get("column", 0) - FirstColumn + 0.5f) * Wide * zoom, ((LastRow - quarter.Get("row", 0)) * High + 66) * zoom);
            var name = new Label(quarter.Get("name", ""), new TextStyle(11.5f * MathF.Sqrt(zoom), 14 * MathF.Sqrt(zoom), 600), Theme.Ink, Align.Centre, 2);
            var sign = new View { Corner = 10, Padding = (8, 2), Across = Align.Centre, Down = Align.Start, Margin = (0, 86 * zoom, 0, 0), Fill = SKColors.White.WithAlpha(225) }.Add(name);
            places.Add(new(quarter.Get("id", ""), at, sign, name));
            // The tappable cell. Its margin takes back the half width and the 66 points that were
            // added for the middle, so its top left corner lies on the grid.
            var spot = new View
            {
                Name = quarter.Get("name", ""), Width = Wide * zoom, Height = High * zoom, Across = Align.Start, Down = Align.Start, Margin = (at.X - Wide * zoom / 2, at.Y - 66 * zoom, 0, 0),
                Clips = false, Tapped = () => chosen(quarter),
            };
            // Only the first face is shown; a quarter with no faces gets just its sign.
            if ((quarter["faces"] as JArray)?.FirstOrDefault() is { } face)
                spot.Add(new Picture((string)face, Face * zoom / 2)
                {
                    Width = Face * zoom, Height = Face * zoom, Fill = Theme.Blush, StrokeWidth = 2, Stroke = SKColors.White, Across = Align.End, Down = Align.Start, Margin = (0, 14 * zoom, 2 * zoom, 0),
                    Shadow = Theme.Soft, IsUntouchable = true,
                });
            Add(spot.Add(sign));
        }
        // The signs are new and unmarked, so the last mark is applied again.
        Mark(marked);
        Forget();
        Relayout();
    }

    public void Mark(string id)
    {
        // Remembered even when no place has this id; then every sign simply gets its plain
        // colours.
        marked = id;
        foreach (var place in places) (place.Sign.Fill, place.Name.Colour) = place.Id == id ? (Theme.Ink, SKColors.White) : (SKColors.White.WithAlpha(225), Theme.Ink);
        Repaint();
    }

    /// <summary>
    /// Must follow any change to what DrawTown reads, such as the places or the night, or the old
    /// picture stays on screen.
    /// </summary>
    void Forget()
    {
        painted?.Dispose();
        painted = null;
        Repaint();
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        // Before Show there is nothing to record, and so no empty picture is cached.
        if (places.Count == 0) return;
        if (painted == null)
        {
            using var recorder = new SKPictureRecorder();
            // The recording reaches 60 points beyond the frame on each side, so that what is drawn
            // past the edge is kept.
            DrawTown(recorder.BeginRecording(new(-60, -60, Frame.Width + 60, Frame.Height + 60)));
            painted = recorder.EndRecording();
        }
        canvas.DrawPicture(painted);
    }

    void DrawTown(SKCanvas canvas)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeCap = SKStrokeCap.Round };
        // Multiplies colours and adds nothing: red falls to 182/255 and blue only to 232/255,
        // which turns the day picture bluish and darker.
        using var dusk = SKColorFilter.CreateLighting(SKColor.Parse("#B6CCE8"), SKColors.Black);
        canvas.Scale(zoom);
        // The places are stored zoomed while the canvas is scaled as well. Dividing here keeps the
        // zoom from counting twice and lets IsNext compare with the plain Wide and High.
        var middles = places.ConvertAll(place => new SKPoint(place.At.X / zoom, place.At.Y / zoom));
        if (isNight)
        {
            using var layer = new SKPaint { ColorFilter = dusk };
            canvas.SaveLayer(layer);
        }
        // From the widest to the narrowest, each covering the middle of the one before. About 7
        // points of shallow water and 5 of sand stay visible around the grass.
        foreach (var (colour, more) in new[] { (shallow, 12f), (sand, 5f), (grass, 0f) })
        {
            using var land = Land(middles, more);
            paint.Color = colour;
            canvas.DrawPath(land, paint);
        }
        // Five bushes around each middle, with radii 2, 3, 4, 2 and 3. The angles come from the
        // index and the height on the map, not from chance, so a new recording puts them in the
        // same spots.
        paint.Color = bush;
        foreach (var at in middles)
            for (var i = 0; i < 5; i++)
                canvas.DrawCircle(at.X + MathF.Cos(i * 1.3f + at.Y) * 42, at.Y + 10 + MathF.Sin(i * 1.3f + at.Y) * 40, 2 + i % 3, paint);
        (paint.Color, paint.StrokeWidth, paint.Style) = (SKColors.White.WithAlpha(230), 5, SKPaintStyle.Stroke);
        // Dashes of 1 with gaps of 10, under round caps 5 wide, look like dots 11 points apart.
        using (var dots = SKPathEffect.CreateDash([1, 10], 0))
        {
            paint.PathEffect = dots;
            foreach (var from in middles)
                foreach (var to in middles)
                    if (IsNext(from, to)) canvas.DrawLine(from, to, paint);
        }
        // Ends the darkened layer of the ground. The landmarks get layers of their own, so that
        // their lights can come after the darkening.
        if (isNight) canvas.Restore();
        foreach (var (place, at) in places.Zip(middles))
        {
            canvas.Save();
            canvas.Translate(at.X, at.Y);
            if (isNight)
            {
                using var layer = new SKPaint { ColorFilter = dusk };
                canvas.SaveLayer(layer);
            }
            landmarks.Draw(canvas, place.Id);
            if (isNight)
            {
                canvas.Restore();
                // Painted after the layer is closed, so the dusk filter doesn't dim it.
                landmarks.Shine(canvas);
            }
            canvas.Restore();
        }
    }

    /// <summary>
    /// True only when the second point is one cell to the right or one below, within a point for
    /// rounding. Being one way, it yields each neighbouring pair once, and the first point is the
    /// upper or left one.
    /// </summary>
    static bool IsNext(SKPoint from, SKPoint to) => MathF.Abs(to.X - from.X - Wide) < 1 && MathF.Abs(to.Y - from.Y) < 1 || MathF.Abs(to.Y - from.Y - High) < 1 && MathF.Abs(to.X - from.X) < 1;

    /// <summary>One island with a shore like a real one.</summary>
    static SKPath Land(List<SKPoint> middles, float more)
    {
        // Joins an oval for each place, a broad strip between neighbours and a filling between
        // groups of four. The strip's corners rely on the order IsNext gives. The caller disposes
        // the path it gets.
        using var blocks = new SKPath();
        foreach (var at in middles)
        {
            using var block = new SKPath();
            block.AddOval(new(at.X - 47.5f - more, at.Y - 58 - more, at.X + 47.5f + more, at.Y + 58 + more));
            blocks.Op(block, SKPathOp.Union, blocks);
            foreach (var to in middles.Where(to => IsNext(at, to)))
            {
                using var isthmus = new SKPath();
                isthmus.AddRect(new(at.X - 36 - more, at.Y - 42 - more, to.X + 36 + more, to.Y + 42 + more));
                blocks.Op(isthmus, SKPathOp.Union, blocks);
            }
            // Between four of them no lake is left.
            if (middles.Count(to => to != at && to.X - at.X is >= 0 and < Wide + 1 && to.Y - at.Y is >= 0 and < High + 1) < 3) continue;
            // Reached when the places to the right, below and diagonally below all exist. For
            // (45.5, 66) those are (136.5, 66), (45.5, 182) and (136.5, 182), and the rectangle
            // between the four middles is filled.
            using var inside = new SKPath();
            inside.AddRect(new(at.X, at.Y, at.X + Wide, at.Y + High));
            blocks.Op(inside, SKPathOp.Union, blocks);
        }
        var land = new SKPath();
        using var rough = SKPathEffect.CreateDiscrete(30, 3, 5);
        using var round = SKPathEffect.CreateCorner(44);
        // The inner effect runs first: the outline is broken into uneven pieces, then their
        // corners are rounded. The fixed seed gives the same shore for the same places.
        using var shore = SKPathEffect.CreateCompose(round, rough);
        using var paint = new SKPaint { PathEffect = shore };
        return paint.GetFillPath(blocks, land) ? land : new SKPath(blocks);
    }
}

/// <summary>What is around the island.</summary>
sealed class Sea : View
{
    bool isNight;

    /// <summary>
    /// The setter ignores a value that is already set, so the day colours have to be put on here.
    /// </summary>
    public Sea() => Paint();

    public bool IsNight
    {
        set
        {
            if (isNight == value) return;
            isNight = value;
            Paint();
        }
    }

    void Paint()
    {
        (Fill, FillBelow) = isNight ? (SKColor.Parse("#9296D4"), SKColor.Parse("#B9B6E6")) : (SKColor.Parse("#BFE2F4"), SKColor.Parse("#DDF1F8"));
        Repaint();
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        base.PaintSelf(canvas);
        using var paint = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f, StrokeCap = SKStrokeCap.Round, Color = SKColors.White.WithAlpha((byte)(isNight ? 70 : 130)) };
        using var wave = SKPath.ParseSvgPathData("M-13 0 q4.5 -5 9 0 q4.5 -5 9 0 q4.5 -5 9 0");
        for (var row = 0; row * 74 < Frame.Height; row++)
            for (var column = 0; column * 118 < Frame.Width + 60; column++)
            {
                canvas.Save();
                // Odd rows move half a step, and the remainders scatter the waves without chance,
                // so they stay put between paints. Row 1, column 2 lands at x 236 + 59 + 23 = 318
                // and y 74 + 30 + 11 = 115.
                canvas.Translate(column * 118 + row % 2 * 59 + (row * 31 + column * 47) % 34, row * 74 + 30 + (row * 17 + column * 23) % 26);
                canvas.DrawPath(wave, paint);
                canvas.Restore();
            }
    }
}
