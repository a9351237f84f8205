/*
 * Makes a PNG of a picture file in the size a request names, scaled to cover that size and cut
 * around the centre. Fit reads the request with Wish, waits for a turn, looks in the cache and
 * otherwise calls Scale. Requests share the cache and its byte count, both touched only under the
 * lock on kept. Null means nothing was made: unknown type, unreadable file, too many pixels, or a
 * PNG or JPEG wanted in its own size.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.RegularExpressions;
using System.Threading;
using System.Threading.Tasks;
using Host.Shell;
using SkiaSharp;

namespace Host.Server;

/// <summary>Pictures in the size that was asked for: "png", "astc", "png_200x100", "astc_200x0" (0 is the free side), cut around the centre.</summary>
static partial class PictureSizes
{
    const int Largest = 2048, MostKept = 16 << 20;

    /// <summary>Scaling takes much memory: two at a time.</summary>
    static readonly SemaphoreSlim turns = new(2);
    static readonly Dictionary<(string File, string Type), byte[]> kept = [];
    static int keptBytes;

    /// <summary>The picture as PNG, or null when the file can go out as it is. A file never changes under its name.</summary>
    public static async Task<byte[]> Fit(string file, string type)
    {
        if (type == null || Wish().Match(type) is not { Success: true } wish) return null;
        await turns.WaitAsync();
        try
        {
            // Looked up only after the wait, so whoever waited while the same picture was being
            // made finds it here.
            lock (kept)
                if (kept.TryGetValue((file, type), out var known)) return known;
            var made = Scale(file, wish);
            if (made == null || made.Length > MostKept) return made;
            lock (kept)
            {
                // Past 16 MB the whole cache goes, and the count starts again with this picture
                // alone.
                if ((keptBytes += made.Length) > MostKept)
                {
                    kept.Clear();
                    keptBytes = made.Length;
                }
                kept[(file, type)] = made;
            }
            return made;
        }
        finally { turns.Release(); }
    }

    static byte[] Scale(string file, Match wish)
    {
        using var codec = SKCodec.Create(file);
        // The header alone gives the size, so a huge picture is turned away before it is decoded;
        // the cast keeps the product from overflowing.
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > Pictures.MostPixels) return null;
        var width = Side(wish.Groups[1]);
        var height = Side(wish.Groups[2]);
        if (width == 0 && height == 0 && codec.EncodedFormat is SKEncodedImageFormat.Png or SKEncodedImageFormat.Jpeg) return null;
        using var picture = SKImage.FromEncodedData(file);
        if (picture == null) return null;
        if (width == 0 && height == 0) (width, height) = (picture.Width, picture.Height);
        else if (width == 0) width = Math.Max(1, height * picture.Width / picture.Height);
        else if (height == 0) height = Math.Max(1, width * picture.Height / picture.Width);

        // The larger ratio covers both sides: 400x300 into 200x100 gives 0.5, is drawn as 200x150
        // from y = -25, and loses 25 rows above and below.
        var scale = Math.Max((float)width / picture.Width, (float)height / picture.Height);
        var (drawnWidth, drawnHeight) = (picture.Width * scale, picture.Height * scale);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        surface.Canvas.Clear(SKColors.Transparent);
        surface.Canvas.DrawImage(picture, SKRect.Create((width - drawnWidth) / 2, (height - drawnHeight) / 2, drawnWidth, drawnHeight),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var image = surface.Snapshot();
        return image.ToPng();
    }

    /// <summary>
    /// A side left out counts as 0, the free side; Wish lets at most five digits through, so the
    /// number fits an int before it is cut to 2048.
    /// </summary>
    static int Side(Group digits) => digits.Length == 0 ? 0 : Math.Min(Largest, int.Parse(digits.Value, CultureInfo.InvariantCulture));

    [GeneratedRegex("^(?:png|jpg|astc)(?:_([0-9]{0,5})x([0-9]{0,5}))?$")]
    private static partial Regex Wish();
}
