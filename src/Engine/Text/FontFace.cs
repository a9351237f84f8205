/*
 * Reads a font file through two libraries: HarfBuzz tells which glyph a character has and how
 * large its ink is, Skia gives the metrics and the typeface to draw with. Open keeps one face per
 * full path and index in a shared table. Glyph and Box remember what they looked up and take turns
 * at the HarfBuzz font through one lock, so several threads may ask the same face.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using HarfBuzzSharp;
using SkiaSharp;

namespace Engine;

/// <summary>One font file. Lengths are parts of the font size (the em).</summary>
public sealed class FontFace
{
    static readonly ConcurrentDictionary<(string, int), FontFace> known = new();

    readonly Face face;
    /// <summary>
    /// Glyphs of characters below 0x600: 0 means not looked up yet, ushort.MaxValue that the font
    /// lacks it. It has no lock; at worst two threads look up the same character and store the same
    /// answer.
    /// </summary>
    readonly ushort[] basic = new ushort[0x600];
    readonly Dictionary<int, ushort> others = [];
    readonly Dictionary<ushort, GlyphBox> boxes = [];
    readonly object gate = new();

    internal readonly Font Font;
    internal readonly float Unit;

    public readonly string Path;

    /// <summary>Above and below the baseline; both positive.</summary>
    public readonly float Ascent, Descent, LineGap;

    public readonly float CapHeight, XHeight;

    public readonly float UnderlineOffset, UnderlineThickness;

    /// <summary>The same file is opened once.</summary>
    public static FontFace Open(string path, int index = 0) =>
        known.GetOrAdd((System.IO.Path.GetFullPath(path), index), static key => new FontFace(key.Item1, key.Item2));

    FontFace(string path, int index)
    {
        if (!File.Exists(path))
            throw new FileNotFoundException("no font file", path);
        Path = path;
        // Stays on the disk until somebody reads on: the largest fonts have 20 MB.
        var data = SKData.Create(path) ?? throw new InvalidDataException($"{path} can't be read");
        // Disposing the blob here only drops this method's hold. The face keeps its own, and the
        // data is released when the last one goes.
        using var blob = new Blob(data.Data, (int)data.Size, MemoryMode.ReadOnly, data.Dispose);
        face = new Face(blob, index);
        if (face.GlyphCount == 0)
            throw new InvalidDataException($"{path} is no font");
        Font = new Font(face);
        Font.SetFunctionsOpenType();
        Typeface = SKTypeface.FromFile(path, index) ?? throw new InvalidDataException($"{path} can't be drawn");
        Unit = 1f / face.UnitsPerEm;

        using var font = new SKFont(Typeface, 1000);
        var metrics = font.Metrics;
        // Measured at size 1000, so dividing by that gives parts of the em. Skia counts downwards,
        // which makes the ascent negative: -1100 becomes 1.1.
        Ascent = -metrics.Ascent / 1000;
        Descent = metrics.Descent / 1000;
        LineGap = Math.Max(metrics.Leading / 1000, 0);
        // Needs Font and Unit, so they are set above. Without a cap height in the metrics the H is
        // measured, and 0.7 serves when that gives nothing.
        CapHeight = metrics.CapHeight > 0 ? metrics.CapHeight / 1000 : Box(Glyph('H')).Height;
        if (CapHeight <= 0)
            CapHeight = 0.7f;
        XHeight = metrics.XHeight / 1000;
        UnderlineOffset = (metrics.UnderlinePosition ?? 110) / 1000;
        UnderlineThickness = (metrics.UnderlineThickness ?? 50) / 1000;
    }

    internal SKTypeface Typeface { get; }

    /// <summary>0 when the font lacks the character.</summary>
    public ushort Glyph(int code)
    {
        if ((uint)code < (uint)basic.Length)
        {
            ushort known = basic[code];
            if (known != 0)
                return known == ushort.MaxValue ? (ushort)0 : known;
            ushort found = Look(code);
            basic[code] = found == 0 ? ushort.MaxValue : found;
            return found;
        }
        lock (others)
        {
            if (!others.TryGetValue(code, out ushort glyph))
                others[code] = glyph = Look(code);
            return glyph;
        }
    }

    ushort Look(int code)
    {
        lock (gate)
            return Font.TryGetNominalGlyph((uint)code, out uint glyph) ? (ushort)glyph : (ushort)0;
    }

    internal GlyphBox Box(ushort glyph)
    {
        lock (boxes)
        {
            if (boxes.TryGetValue(glyph, out var box))
                return box;
            // HarfBuzz gives the height as a negative number, from the top down, hence the sign. A
            // glyph without extents is stored as an empty box, for which the atlas reserves no
            // place.
            lock (gate)
                if (Font.TryGetGlyphExtents(glyph, out var e))
                    box = new(e.XBearing * Unit, e.YBearing * Unit, e.Width * Unit, -e.Height * Unit);
            return boxes[glyph] = box;
        }
    }

    public override string ToString() => System.IO.Path.GetFileNameWithoutExtension(Path);
}

/// <summary>Where a glyph's ink lies: left and top edge seen from its place on the baseline, and its size.</summary>
public readonly record struct GlyphBox(float Left, float Top, float Width, float Height);
