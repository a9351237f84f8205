/*
 * Pairs a typeface with what text needs from it: a cached SKFont for each size to draw, and one
 * HarfBuzz font to shape with. The shaper counts in the font's own units, so its results need
 * scaling by size / Units, while Ascent and Descent are to be multiplied by the size.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Host.Shell;

/// <summary>One font file, for shaping and for drawing.</summary>
public sealed class Face
{
    readonly ConcurrentDictionary<float, SKFont> sizes = new();
    HarfBuzzSharp.Font shaper;

    public Face(SKTypeface typeface)
    {
        Typeface = typeface;
        using var font = new SKFont(typeface, 1000);
        font.GetFontMetrics(out var metrics);
        // Skia gives the ascent as negative, being above the baseline; at size 1000, -950 becomes
        // 0.95.
        Ascent = -metrics.Ascent / 1000;
        Descent = metrics.Descent / 1000;
    }

    public SKTypeface Typeface { get; }
    public float Ascent { get; }
    public float Descent { get; }
    public int Units => Typeface.UnitsPerEm > 0 ? Typeface.UnitsPerEm : 1000;

    public bool Has(int letter) => Typeface.GetGlyph(letter) != 0;

    public SKFont At(float size) => sizes.GetOrAdd(size, s => new SKFont(Typeface, s) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None });

    public HarfBuzzSharp.Font Shaper
    {
        get
        {
            lock (sizes)
            {
                if (shaper != null) return shaper;
                var made = new HarfBuzzSharp.Font(new HarfBuzzSharp.Face(Table) { UnitsPerEm = Units });
                made.SetFunctionsOpenType();
                made.SetScale(Units, Units);
                return shaper = made;
            }
        }
    }

    Blob Table(HarfBuzzSharp.Face face, Tag tag)
    {
        if (!Typeface.TryGetTableData(tag, out var data)) return Blob.Empty;
        // HarfBuzz keeps the bare address, so the array must stay pinned until the blob lets go
        // and calls Free.
        var held = GCHandle.Alloc(data, GCHandleType.Pinned);
        return new Blob(held.AddrOfPinnedObject(), data.Length, MemoryMode.ReadOnly, held.Free);
    }
}
