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
}
