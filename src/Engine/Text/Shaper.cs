using System;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Engine;

/// <summary>Turns characters of one font and script into placed glyphs. One for each thread.</summary>
sealed unsafe class Shaper
{
    [ThreadStatic] static Shaper own;

    public static Shaper Own => own ??= new();

    // Letters stay apart, so that each has its own place, colour and turn in a typewriter.
    static readonly Feature[] apart = [Feature.Parse("-liga"), Feature.Parse("-clig"), Feature.Parse("-dlig")];

    readonly Buffer buffer = new() { ClusterLevel = ClusterLevel.MonotoneCharacters };

    [DllImport("libHarfBuzzSharp", CallingConvention = CallingConvention.Cdecl)]
    static extern void hb_shape(IntPtr font, IntPtr buffer, Feature* features, uint count);

    /// <summary>Clusters count from the run's first character. Valid until the next call.</summary>
    public void Shape(FontFace face, ReadOnlySpan<int> codes, out ReadOnlySpan<GlyphInfo> glyphs, out ReadOnlySpan<GlyphPosition> places)
    {
        buffer.ClearContents();
        buffer.AddCodepoints(codes);
        buffer.GuessSegmentProperties();
        fixed (Feature* features = apart)
            hb_shape(face.Font.Handle, buffer.Handle, features, (uint)apart.Length);
        glyphs = buffer.GetGlyphInfoSpan();
        places = buffer.GetGlyphPositionSpan();
    }

    /// <summary>The one glyph that a sequence joins into, else 0.</summary>
    public static ushort SingleGlyph(FontFace face, ReadOnlySpan<char> text)
    {
        var buffer = Own.buffer;
        buffer.ClearContents();
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        hb_shape(face.Font.Handle, buffer.Handle, null, 0);
        ushort found = 0;
        foreach (var info in buffer.GetGlyphInfoSpan())
        {
            // Selectors may leave an empty glyph behind.
            if (info.Codepoint == 0 || face.Font.GetHorizontalGlyphAdvance(info.Codepoint) == 0)
                continue;
            if (found != 0)
                return 0;
            found = (ushort)info.Codepoint;
        }
        return found;
    }
}
