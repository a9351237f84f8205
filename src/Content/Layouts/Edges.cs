using System;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Content.Layouts;

static class Edges
{
    const uint Alpha = 0xFF000000;

    /// <summary>As far as a picture at half its size reaches.</summary>
    const int Reach = 3;

    /// <summary>Gives the clear pixels beside a shape its colour, or a dark seam shows where the two are mixed.</summary>
    public static void Spread(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        for (int round = 0; round < Reach; round++)
        {
            var before = pixels.ToArray();
            for (int i = 0; i < before.Length; i++)
                if (before[i] == 0)
                    pixels[i] = Strongest(before, i % bitmap.Width, i / bitmap.Width, bitmap.Width, bitmap.Height) & ~Alpha;
        }
    }

    // The alpha stands in the highest bits.
    static uint Strongest(uint[] pixels, int x, int y, int width, int height)
    {
        uint best = 0;
        for (int row = Math.Max(0, y - 1); row <= Math.Min(height - 1, y + 1); row++)
            for (int column = Math.Max(0, x - 1); column <= Math.Min(width - 1, x + 1); column++)
                best = Math.Max(best, pixels[row * width + column]);
        return best;
    }
}
