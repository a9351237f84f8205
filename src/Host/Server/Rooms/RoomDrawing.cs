/*
 * Paints the first cube of a room as a flat picture seen from above at a slant. The constructor
 * picks the things and people that can be shown, finds their picture files and sorts them from
 * back to front; Paint relies on that order. Draw, WithFlowers and Whole each set up a surface and
 * its scale, call Paint and encode the result. Paint goes through On to turn room cells into
 * pixels, and through Place or Hang to put a picture on the floor or a wall. The picture files
 * themselves are decoded during painting, and one that can't be decoded is left out.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.InteropServices;
using Host.Bridge;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace Host.Server.Rooms;

/// <summary>
/// A photo of a room, put together from the pictures of its things and people: what simulated friends take home from a visit.
/// Everything is read when it is made; drawing it is slow and may happen on any thread.
/// </summary>
sealed class RoomDrawing
{
    const int Width = 720, Height = 900;
    const float Cell = 37, Wall = 15, Floor = 560;

    /// <summary>How a step along x or z goes sideways and down, and how much height is seen.</summary>
    static readonly (float Aside, float Down, float Up) step = (.7071f * Cell, .3536f * Cell, .866f * Cell);

    /// <summary>
    /// Cells taken by somebody standing. It serves for everybody here, whatever their pose, both
    /// for the depth and for the height of the picture.
    /// </summary>
    static readonly Cells body = new(4, 11, 4);
    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKColor ground, left, right, floor;
    readonly List<(string File, Stand Stand, Box Over, bool Hangs, bool IsFlat)> things;
    readonly List<(string File, Cells At)> people;

    /// <param name="pictureOf">The file of somebody standing, or null.</param>
    public RoomDrawing(Room room, Pieces pieces, FileServer files, Func<string, string> pictureOf)
    {
        // Without any cube this is an empty object, and the colours below fall back to their
        // defaults.
        var cube = (room.Looks["block_infos"] as JArray)?.OfType<JObject>().FirstOrDefault() ?? [];
        (ground, left, right, floor) = (Colour(room.Looks["background"], "#FBF1EA"), Colour(cube["wall_left"], "#FBDDD0"),
            Colour(cube["wall_right"], "#FFEFD9"), Colour(cube["floor"], "#DDA678"));
        // Left out are things without a known piece, a footprint or a picture file, and wall and
        // floor coverings. What hangs comes first, then what is flat, such as a rug, then the rest
        // by depth, so a rug never covers a chair. At equal depth the lower one comes first, and
        // what stands on it is painted over it.
        things = [.. room.Things.Where(t => t.List != RoomThing.Outside).Select(t => (Thing: t, Piece: pieces[t.Asset]))
            .Where(t => t.Piece is { Size: { X: > 0, Z: > 0 } } and not { Kind: "photowall" or "floor" or "wallleft" or "wallright" })
            .Select(t => (files.Find($"content/server/furniture/{t.Piece.Id}.png"), t.Thing.Stand, t.Thing.Stand.Over(t.Piece.Size), t.Piece.Hangs, t.Piece.Size.Y == 0))
            .Where(t => t.Item1 != null && InFirstCube(t.Item3.Low))
            .OrderBy(t => t.Hangs ? 0 : t.Item5 ? 1 : 2).ThenBy(t => Depth(t.Item3.Low, t.Item3.Size)).ThenBy(t => t.Item3.Low.Y)];
        // Sorting by X + Z gives the same order as Depth, since everybody counts with the same
        // body size. Paint needs this to merge people with things.
        people = [.. room.People.Select(p => (files.Find(pictureOf(p.User) ?? ""), p.Stand.At)).Where(p => p.Item1 != null && InFirstCube(p.At)).OrderBy(p => p.At.X + p.At.Z)];
    }

    /// <summary>
    /// The height isn't checked. For things it is the low corner that counts, so one that begins
    /// inside may reach out.
    /// </summary>
    static bool InFirstCube(Cells at) => at is { X: >= 0 and < Cells.PerCube, Z: >= 0 and < Cells.PerCube };

    /// <summary>
    /// A colour that lacks a channel gets 255 for it; the default is for when there is no colour
    /// object at all.
    /// </summary>
    static SKColor Colour(JToken thing, string otherwise) => thing?["color"] is JObject c
        ? new((byte)c.Get("r", 255), (byte)c.Get("g", 255), (byte)c.Get("b", 255)) : SKColor.Parse(otherwise);

    /// <summary>
    /// x leads down to the left, z down to the right, y straight up. On(4, 0, 4) is (360, 560): the
    /// sideways steps cancel out, and the 8 steps down are taken off again.
    /// </summary>
    static SKPoint On(float x, float y, float z) =>
        new(Width / 2f + (z - x) * step.Aside, Floor + (x + z) * step.Down - y * step.Up - 8 * step.Down);

    /// <summary>The same room has the same.</summary>
    public string Key => $"{ground} {left} {right} {floor} {string.Join(' ', things)} {string.Join(' ', people)}";

    public byte[] Draw()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        surface.Canvas.Clear(ground);
        Paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Jpeg, 88);
        return data.ToArray();
    }

    /// <summary>With flowers around it, of which the last one shines: it is new.</summary>
    public byte[] WithFlowers(int width, int height, IReadOnlyList<string> flowers, SKColor shine)
    {
        const float Share = .56f, Pot = 104;
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        var canvas = surface.Canvas;
        // Centres the room and leaves 66 units below its usual height for the flowers in front: y
        // = 966 lands exactly on the lower edge. Translating before scaling keeps this offset in
        // pixels of the surface.
        canvas.Translate(width / 2f - Width * Share / 2, height - (Height + 66) * Share);
        canvas.Scale(Share);
        canvas.Clear(ground);
        Paint(canvas);
        // Backwards, because a lower index stands nearer and has to cover those behind it. The
        // newest is therefore painted first, and its light stays beneath the others.
        for (var i = flowers.Count - 1; i >= 0; i--)
        {
            // The whole-number division gives two neighbours the same distance, one on each side:
            // 0 and 1 get 14.5, 2 and 3 get 12.05. Even ones stand to the right, odd ones to the
            // left.
            float along = 14.5f - i / 2 * 2.45f;
            var (at, isLast) = (i % 2 == 0 ? On(along, 0, 18.2f) : On(18.2f, 0, along), i == flowers.Count - 1);
            using var picture = SKBitmap.Decode(flowers[i]);
            if (picture == null) continue;
            if (isLast)
            {
                // Fades to nothing at the radius of 130, so the circle shows no edge.
                using var light = new SKPaint { Shader = SKShader.CreateRadialGradient(new(at.X, at.Y - Pot * .5f), Pot * 1.25f, [shine, shine.WithAlpha(0)], SKShaderTileMode.Clamp) };
                canvas.DrawCircle(at.X, at.Y - Pot * .5f, Pot * 1.25f, light);
            }
            Place(canvas, picture, at.X, at.Y + Pot * .2f, 0, isLast ? Pot * 1.35f : Pot * 1.1f, false);
        }
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    /// <summary>From the upper corner to the lower one, with nothing around it.</summary>
    public byte[] Whole(int width, int height)
    {
        // The upper corner of the walls lies at about -25, above the area that Draw shows, so the
        // height is measured here instead of taken from Height.
        var (top, bottom) = (On(0, Wall, 0).Y, On(Cells.PerCube, 0, Cells.PerCube).Y + 16);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Scale(height / (bottom - top));
        // Counted in room units, as the scale is already set: top moves to 0, and the room to the
        // middle of the width, which is cut or left empty at the sides.
        surface.Canvas.Translate((width * (bottom - top) / height - Width) / 2, -top);
        Paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        return data.ToArray();
    }

    void Paint(SKCanvas canvas)
    {
        const float End = Cells.PerCube;
        Fill(canvas, floor, On(0, 0, 0), On(End, 0, 0), On(End, 0, End), On(0, 0, End));
        Fill(canvas, left, On(0, 0, 0), On(End, 0, 0), On(End, Wall, 0), On(0, Wall, 0));
        Fill(canvas, right, On(0, 0, 0), On(0, 0, End), On(0, Wall, End), On(0, Wall, 0));
        // A copy for each painting, as the queue is used up while the list has to stay whole for
        // the next one.
        var standing = new Queue<(string File, Cells At)>(people);
        // Before each upright thing, the people further back than it are painted. Somebody at x 2,
        // z 3 has depth 2 * 5 + 8 = 18 and comes before a 2 by 2 chair at 5, 5 with 20 + 4 = 24.
        // At equal depth the person comes later, and who is left over comes last.
        foreach (var (file, stand, over, hangs, isFlat) in things)
        {
            while (!hangs && !isFlat && standing.TryPeek(out var next) && Depth(next.At, body) < Depth(over.Low, over.Size)) Stand(standing.Dequeue());
            using var picture = SKBitmap.Decode(file);
            if (picture == null) continue;
            // What stands is centred on its footprint, its lower edge at the front corner, and as
            // wide as both sides together: 2 by 3 cells give 5 * 26.16, about 131 pixels. A
            // quarter turn either way is shown by mirroring.
            if (hangs) Hang(canvas, picture, stand, over);
            else Place(canvas, picture, On((over.Low.X + over.High.X) / 2f, over.Low.Y, (over.Low.Z + over.High.Z) / 2f).X,
                On(over.High.X, over.Low.Y, over.High.Z).Y, (over.Size.X + over.Size.Z) * step.Aside, 0, stand.Turn is 90 or 270);
        }
        while (standing.TryDequeue(out var person)) Stand(person);

        void Stand((string File, Cells At) person)
        {
            using var picture = SKBitmap.Decode(person.File);
            var at = person.At;
            // The height is fixed at about 352 pixels and the width follows. The feet are put one
            // cell in front of the middle of the 4 by 4 footprint, along both axes.
            if (picture != null) Place(canvas, picture, On(at.X + 2, at.Y, at.Z + 2).X, On(at.X + 3, at.Y, at.Z + 3).Y, 0, body.Y * step.Up, false);
        }
    }

    /// <summary>What is nearer is drawn later.</summary>
    static int Depth(Cells low, Cells size) => 2 * (low.X + low.Z) + size.X + size.Z;

    /// <summary>
    /// The corners have to go round the shape in order, or its outline would cross itself.
    /// </summary>
    static void Fill(SKCanvas canvas, SKColor colour, params SKPoint[] corners)
    {
        using var path = new SKPath();
        path.AddPoly(corners);
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    /// <summary>What is drawn in the picture stands there, so wide or so high.</summary>
    static void Place(SKCanvas canvas, SKBitmap picture, float middle, float bottom, float width, float height, bool isMirrored)
    {
        var drawn = Drawn(picture);
        // A width above 0 decides and the height is ignored; callers that want a height pass 0 as
        // the width. The proportions stay either way.
        var scale = width > 0 ? width / drawn.Width : height / drawn.Height;
        canvas.Save();
        canvas.Translate(middle, bottom);
        canvas.Scale(isMirrored ? -scale : scale, scale);
        // The origin is the middle of the lower edge, so mirroring turns the picture about its own
        // middle without moving it.
        Draw(canvas, picture, drawn, new(-drawn.Width / 2f, -drawn.Height, drawn.Width / 2f, 0));
        canvas.Restore();
    }

    static void Hang(SKCanvas canvas, SKBitmap picture, Stand stand, Box over)
    {
        var (low, high) = (over.Low, over.High);
        // The side decides which wall it is; for a thing whose side is Up, the longer edge of its
        // footprint does.
        var isLeft = stand.Side is not Stand.Up && (stand.Side & Stand.AlongX) != 0 || stand.Side == Stand.Up && over.Size.X > over.Size.Z;
        // The depth of the thing is dropped, and it lies flat on the wall. On the left wall a
        // higher x is further left on the picture, so the high corner comes first; on the right
        // wall it is the low z.
        if (isLeft) Stretch(canvas, picture, On(high.X, high.Y, 0), On(low.X, high.Y, 0), On(high.X, low.Y, 0));
        else Stretch(canvas, picture, On(0, high.Y, low.Z), On(0, high.Y, high.Z), On(0, low.Y, low.Z));
    }

    /// <summary>Between three corners: upper left, upper right, lower left.</summary>
    static void Stretch(SKCanvas canvas, SKBitmap picture, SKPoint corner, SKPoint aside, SKPoint below)
    {
        var drawn = Drawn(picture);
        canvas.Save();
        // Takes (0, 0) to corner, (1, 0) to aside and (0, 1) to below. The picture is then drawn
        // into the unit square and comes out slanted like the wall.
        canvas.Concat(new SKMatrix(aside.X - corner.X, below.X - corner.X, corner.X, aside.Y - corner.Y, below.Y - corner.Y, corner.Y, 0, 0, 1));
        Draw(canvas, picture, drawn, new(0, 0, 1, 1));
        canvas.Restore();
    }

    static void Draw(SKCanvas canvas, SKBitmap picture, SKRectI from, SKRect to)
    {
        using var image = SKImage.FromBitmap(picture);
        canvas.DrawImage(image, from, to, smooth);
    }

    /// <summary>Without the empty edges.</summary>
    static SKRectI Drawn(SKBitmap picture)
    {
        // Asking a picture for its width takes longer than looking at many of its pixels.
        var (width, height) = (picture.Width, picture.Height);
        // Starts inside out, so that the first pixel found sets all four edges. Right and lower
        // edge are exclusive: a single pixel at 5, 7 gives 5, 7, 6, 8.
        var (l, t, r, b) = (width, height, 0, 0);
        if (picture.BytesPerPixel != sizeof(uint)) return picture.Info.Rect;
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        for (var i = 0; i < pixels.Length; i++)
        {
            // The top byte is the alpha; below 40 of 255 counts as empty, so a faint shadow
            // doesn't widen the box.
            if (pixels[i] >> 24 < 40) continue;
            var (x, y) = (i % width, i / width);
            (l, t, r, b) = (Math.Min(l, x), Math.Min(t, y), Math.Max(r, x + 1), Math.Max(b, y + 1));
        }
        // When no pixel counted, r is still 0 and the whole picture is taken, which keeps Place
        // from dividing by an empty size.
        return r > l ? new(l, t, r, b) : picture.Info.Rect;
    }
}
