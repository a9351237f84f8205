using SkiaSharp;

namespace Host.Shell;

static class PngFile
{
    /// <summary>Skia's own way looks for the smallest file, which takes several times as long.</summary>
    static readonly SKPngEncoderOptions quick = new(SKPngEncoderFilterFlags.Sub, 3);

    public static byte[] ToPng(this SKImage image)
    {
        using var plain = image.ToRasterImage(true);
        using var pixels = plain.PeekPixels();
        using var data = pixels.Encode(quick);
        return data.ToArray();
    }
}
