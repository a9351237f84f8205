using System;
using System.IO;
using SkiaSharp;
using Xunit;

namespace Kept;

/// <summary>
/// Compares what a page looks like with a small picture in this folder. Places are compared, not pixels, so that another processor's
/// drawing or another version of a font passes, while something moved, missing or in another colour fails.
/// With KIVORO_ACCEPT=1 the new pictures are kept.
/// </summary>
static class KeptPicture
{
    /// <summary>A computer without any fonts of its own, thus without emoji, stays within half of it.</summary>
    public const double MostOther = 0.025;

    const int Width = 135, Cell = 5, Near = 18;

    static readonly bool accepts = Environment.GetEnvironmentVariable("KIVORO_ACCEPT") == "1";

    /// <summary>The kept pictures are written in the app's own letters. Without them every text would differ.</summary>
    static readonly bool compares = File.Exists(Path.Combine(Folder(), "..", "..", "build", "fonts", "Kanit-Regular.ttf"));

    public static void Check(byte[] png, string name)
    {
        if (!compares)
            return;
        using var now = Shrink(png);
        string file = Path.Combine(Folder(), name + ".png"), beside = Path.Combine(Folder(), name + ".new.png");
        if (accepts)
        {
            // One that still holds stays, or each run would change them all.
            if (!File.Exists(file) || Differs(file, now) > MostOther / 4)
                Save(now, file);
            File.Delete(beside);
            return;
        }
        double other = File.Exists(file) ? Differs(file, now) : 1;
        if (other <= MostOther)
        {
            File.Delete(beside);
            return;
        }
        Save(now, beside);
        Assert.Fail(File.Exists(file)
            ? $"{name} looks different in {other:P1} of its places: compare {file} with {beside}, and keep the new one with KIVORO_ACCEPT=1 if it is right."
            : $"There is no kept picture {name} yet: look at {beside}, and keep it with KIVORO_ACCEPT=1.");
    }

    /// <summary>The part of all places whose colour is another one.</summary>
    public static double Differs(SKBitmap a, SKBitmap b)
    {
        if (a.Width != b.Width || a.Height != b.Height)
            return 1;
        int other = 0, all = 0;
        for (int y = 0; y + Cell <= a.Height; y += Cell)
            for (int x = 0; x + Cell <= a.Width; x += Cell, all++)
                if (Distance(Mean(a, x, y), Mean(b, x, y)) > Near)
                    other++;
        return (double)other / all;
    }

    public static SKBitmap Shrink(byte[] png)
    {
        using var whole = SKBitmap.Decode(png);
        var small = new SKBitmap(Width, whole.Height * Width / whole.Width, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var canvas = new SKCanvas(small);
        using var image = SKImage.FromBitmap(whole);
        canvas.Clear(SKColors.White);
        canvas.DrawImage(image, SKRect.Create(small.Width, small.Height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return small;
    }

    static double Differs(string file, SKBitmap now)
    {
        using var before = SKBitmap.Decode(file);
        return Differs(before, now);
    }

    static (int R, int G, int B) Mean(SKBitmap picture, int left, int top)
    {
        int r = 0, g = 0, b = 0;
        for (int y = top; y < top + Cell; y++)
            for (int x = left; x < left + Cell; x++)
            {
                var pixel = picture.GetPixel(x, y);
                (r, g, b) = (r + pixel.Red, g + pixel.Green, b + pixel.Blue);
            }
        const int pixels = Cell * Cell;
        return (r / pixels, g / pixels, b / pixels);
    }

    static int Distance((int R, int G, int B) a, (int R, int G, int B) b) =>
        Math.Max(Math.Abs(a.R - b.R), Math.Max(Math.Abs(a.G - b.G), Math.Abs(a.B - b.B)));

    static void Save(SKBitmap picture, string file)
    {
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }

    static string Folder()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Kivoro.slnx")))
            folder = folder.Parent;
        return Path.Combine(folder.FullName, "tests", "Pictures");
    }
}
