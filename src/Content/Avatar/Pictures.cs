/*
 * Makes PNG bytes in memory with SkiaSharp, either a square of one colour or an existing picture
 * flattened onto a colour.
 */
using SkiaSharp;

namespace Content.Avatar;

static class Pictures
{
    public static byte[] Plain(int rgb, int size = 4)
    {
        using var bitmap = new SKBitmap(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        bitmap.Erase(EyeStyle.Sk(rgb));
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>A picture with nothing behind it, before a colour.</summary>
    public static byte[] Before(byte[] png, int rgb)
    {
        using var front = SKImage.FromEncodedData(png);
        using var surface = SKSurface.Create(new SKImageInfo(front.Width, front.Height, SKColorType.Rgba8888));
        // The colour must be laid down before the picture, so that it shows through wherever the
        // picture is transparent.
        surface.Canvas.Clear(EyeStyle.Sk(rgb));
        surface.Canvas.DrawImage(front, 0, 0);
        using var whole = surface.Snapshot();
        using var data = whole.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
