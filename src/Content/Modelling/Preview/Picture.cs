/*
 * Holds an image as packed pixels, row after row, and converts it from and to PNG with SkiaSharp.
 */
using System;
using System.IO;
using SkiaSharp;

namespace Content.Modelling.Preview;

/// <summary>A texture or a finished picture: sRGB, 8 bits, top row first.</summary>
public sealed class Picture(int width, int height)
{
    public readonly int Width = width, Height = height;
    /// <summary>
    /// Red is the lowest byte and alpha the highest, and colours are not multiplied by alpha.
    /// </summary>
    public readonly uint[] Pixels = new uint[width * height];

    public static unsafe Picture Read(byte[] png)
    {
        using var bitmap = SKBitmap.Decode(png, new SKImageInfo(SKBitmap.DecodeBounds(png).Width, SKBitmap.DecodeBounds(png).Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var picture = new Picture(bitmap.Width, bitmap.Height);
        // Copied in one go, as rows of four-byte pixels have no padding, and before the bitmap
        // frees its memory.
        new ReadOnlySpan<uint>((void*)bitmap.GetPixels(), picture.Pixels.Length).CopyTo(picture.Pixels);
        return picture;
    }

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path)));
        File.WriteAllBytes(path, ToPng());
    }

    public unsafe byte[] ToPng()
    {
        // Pinned, so that the collector can't move the array while native code reads it.
        fixed (uint* pixels = Pixels)
        {
            using var image = SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)pixels);
            using var data = image.Encode(SKEncodedImageFormat.Png, 90);
            return data.ToArray();
        }
    }
}
