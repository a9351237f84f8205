/*
 * Gives each glyph its place at once and draws it later. Get measures the ink, reserves a cell
 * through Place and queues it; Flush draws the queue into the pixels and uploads the rows
 * concerned, so it has to run after the last Get and before the texture is used. Solid fills its
 * cell without the queue. Place asks the bins of the four layers in turn, and Grow doubles the
 * texture when none has room. The tables have no locks: call from one thread at a time, though
 * Flush itself may draw on several.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using System.Threading.Tasks;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The glyphs of one font family, drawn when first needed. Each of the texture's four channels is a layer of its own.
/// The texture grows; places are in texels, so they stay valid.
/// </summary>
public sealed class GlyphAtlas
{
    /// <summary>Texels an em.</summary>
    public const int Size = 64;

    /// <summary>How far the distances reach around an edge, in texels. A dilation of 1 is this far.</summary>
    public const int Spread = 8;

    /// <summary>The spread as a part of the font size.</summary>
    public const float Reach = (float)Spread / Size;

    const int Largest = 4096;

    readonly Dictionary<(FontFace, ushort, bool), GlyphCell> cells = [];
    readonly List<Bin>[] layers = [[], [], [], []];
    readonly List<(FontFace Face, ushort Glyph, bool Heavy, GlyphCell Cell)> pending = [];
    GlyphCell solid;
    bool full;

    public GlyphAtlas(string name)
    {
        Texture = new Texture2D(512, 512, linear: true) { Name = name };
        foreach (var layer in layers)
            layer.Add(new(0, 0, 512, 512));
    }

    public Texture2D Texture { get; }

    /// <summary>The glyph's place; its ink begins one spread inside. Heavy asks for a thickened copy where the family has no bold file.</summary>
    internal GlyphCell Get(FontFace face, ushort glyph, bool heavy)
    {
        if (cells.TryGetValue((face, glyph, heavy), out var cell))
            return cell;
        var box = face.Box(glyph);
        if (box.Width > 0 && box.Height > 0)
        {
            float extra = heavy ? Heavier * 2 : 0;
            // Ink in texels, rounded up, with a spread on either side and one texel more: 0.5 by
            // 0.7 em takes 32 + 17 = 49 by 45 + 17 = 62. Heavy adds 0.04 em before the rounding.
            cell = Place((int)MathF.Ceiling((box.Width + extra) * Size) + 2 * Spread + 1, (int)MathF.Ceiling((box.Height + extra) * Size) + 2 * Spread + 1);
            if (cell.Width > 0)
                pending.Add((face, glyph, heavy, cell));
        }
        // Glyphs without ink, and those that found no room, are stored too, with width 0, so they
        // aren't measured or queued again.
        return cells[(face, glyph, heavy)] = cell;
    }

    /// <summary>Half of what a stroke gains when there is no bold file.</summary>
    internal const float Heavier = 0.02f;

    /// <summary>A filled place, for lines and highlights.</summary>
    internal GlyphCell Solid
    {
        get
        {
            if (solid.Width > 0)
                return solid;
            // This cell never enters the queue, so it is filled and uploaded right here.
            solid = Place(8, 8);
            var bytes = MemoryMarshal.AsBytes(Texture.Pixels.AsSpan());
            for (int y = 0; y < solid.Height; y++)
                for (int x = 0; x < solid.Width; x++)
                    bytes[((solid.Y + y) * Texture.Width + solid.X + x) * 4 + solid.Layer] = 255;
            Texture.ApplyRows(solid.Y, solid.Height);
            return solid;
        }
    }

    /// <summary>Draws what was asked for since the last time.</summary>
    public void Flush()
    {
        if (pending.Count == 0)
            return;
        // Threads can write to the same pixels because no two cells share a byte, and the array
        // isn't replaced meanwhile: only Place makes the texture grow.
        if (pending.Count < 4)
            foreach (var (face, glyph, heavy, cell) in pending)
                Draw(face, glyph, heavy, cell);
        else
            Parallel.ForEach(pending, p => Draw(p.Face, p.Glyph, p.Heavy, p.Cell));
        // One upload covers all rows from the lowest cell to the highest, with whatever lies
        // between.
        int bottom = int.MaxValue, top = 0;
        foreach (var (_, _, _, cell) in pending)
            (bottom, top) = (Math.Min(bottom, cell.Y), Math.Max(top, cell.Y + cell.Height));
        pending.Clear();
        Texture.ApplyRows(bottom, top - bottom);
    }

    void Draw(FontFace face, ushort glyph, bool heavy, GlyphCell cell)
    {
        const int Units = 1024;
        using var font = new SKFont(face.Typeface, Units) { Hinting = SKFontHinting.None, LinearMetrics = true, Subpixel = true };
        using var outline = font.GetGlyphPath(glyph);
        if (outline == null)
            return;
        // Merges overlapping contours, so that lines inside the glyph don't count as edges. If
        // that fails or leaves nothing, the outline is used as it is.
        using var whole = new SKPath();
        var path = outline.Simplify(whole) && whole.PointCount > 0 ? whole : outline;
        using var thick = new SKPath();
        if (heavy)
        {
            // The pen is 0.04 em wide, or 40.96 units. Half of it falls outside the outline, which
            // so moves out by Heavier, the margin that Get and the call below reckon with.
            using var pen = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = Heavier * 2 * Units, StrokeJoin = SKStrokeJoin.Miter };
            if (pen.GetFillPath(path, thick))
            {
                using var joined = new SKPath();
                if (thick.Simplify(joined))
                    thick.Reset();
                if (joined.PointCount > 0)
                    thick.AddPath(joined);
                path = thick;
            }
        }
        var box = face.Box(glyph);
        float extra = heavy ? Heavier : 0;
        byte[] buffer = System.Buffers.ArrayPool<byte>.Shared.Rent(cell.Width * cell.Height);
        // The field begins one spread left of and below the ink. The scale is 64 / 1024, so 16
        // outline units make a texel.
        GlyphField.Own.Draw(
            path, (box.Left - extra) * Size - Spread, (box.Top - box.Height - extra) * Size - Spread, (float)Size / Units,
            cell.Width, cell.Height, Spread, path.FillType is SKPathFillType.EvenOdd, buffer);
        var bytes = MemoryMarshal.AsBytes(Texture.Pixels.AsSpan());
        for (int y = 0; y < cell.Height; y++)
        {
            // Starts at this layer's byte and goes on by four, which leaves the glyphs that other
            // layers have at the same spot untouched.
            int to = ((cell.Y + y) * Texture.Width + cell.X) * 4 + cell.Layer;
            for (int x = 0; x < cell.Width; x++, to += 4)
                bytes[to] = buffer[y * cell.Width + x];
        }
        System.Buffers.ArrayPool<byte>.Shared.Return(buffer);
    }

    GlyphCell Place(int width, int height)
    {
        while (!full)
        {
            // A later layer is tried only when the earlier ones refuse, and the texture grows only
            // when all four do. Once full is set, even the smallest glyph gets an empty cell.
            for (int layer = 0; layer < layers.Length; layer++)
                foreach (var bin in layers[layer])
                    if (bin.Take(width, height, out int x, out int y))
                        return new((short)x, (short)y, (short)width, (short)height, (byte)layer);
            Grow();
        }
        return default;
    }

    void Grow()
    {
        int old = Texture.Width;
        if (old == Largest)
        {
            full = true;
            Log.Error($"The glyphs of {Texture.Name} no longer fit into one texture; new ones stay blank.");
            return;
        }
        var pixels = Texture.Pixels;
        Texture.Resize(old * 2, old * 2);
        // Rows are now twice as long, so row y moves from y * old to y * old * 2, and each texel
        // keeps its x and y.
        for (int y = 0; y < old; y++)
            pixels.AsSpan(y * old, old).CopyTo(Texture.Pixels.AsSpan(y * old * 2));
        foreach (var layer in layers)
        {
            // The new ground lies around the old square: from 512, a square at (512, 0) and above
            // both a strip 1024 wide at (0, 512). Older bins keep the room they have left.
            layer.Add(new(old, 0, old, old));
            layer.Add(new(0, old, old * 2, old));
        }
    }

    /// <summary>An area that is filled in shelves.</summary>
    sealed class Bin(int left, int bottom, int width, int height)
    {
        readonly List<(int Y, int Height, int Used)> shelves = [];
        int used;

        public bool Take(int w, int h, out int x, out int y)
        {
            int best = -1;
            // A shelf may be higher than the glyph by a quarter and 2 texels at most: 62 fits
            // shelves of 62 to 79. The lowest of them wins.
            for (int i = 0; i < shelves.Count; i++)
                if (shelves[i].Height >= h && shelves[i].Height <= h + h / 4 + 2 && shelves[i].Used + w <= width
                    && (best < 0 || shelves[i].Height < shelves[best].Height))
                    best = i;
            if (best < 0 && used + h <= height && w <= width)
            {
                best = shelves.Count;
                // Rounded up to a multiple of 4, so that glyphs of nearly the same height can
                // share it: 62 makes 64. The limit keeps the last shelf inside the bin.
                int tall = Math.Min((h + 3) / 4 * 4, height - used);
                shelves.Add((used, tall, 0));
                used += tall;
            }
            if (best < 0)
            {
                x = y = 0;
                return false;
            }
            var shelf = shelves[best];
            x = left + shelf.Used;
            y = bottom + shelf.Y;
            shelves[best] = (shelf.Y, shelf.Height, shelf.Used + w);
            return true;
        }
    }
}

/// <summary>
/// In texels; Layer is the byte within the texel. No side of the texture exceeds 4096, so shorts
/// suffice. Width 0 means that there is nothing to draw.
/// </summary>
readonly record struct GlyphCell(short X, short Y, short Width, short Height, byte Layer);
