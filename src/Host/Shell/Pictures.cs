/*
 * Turns paths, addresses and bytes into images of limited size and caches the results. Get answers
 * from kept or joins the callers waiting in awaited; Load then reads, decodes, stores and posts
 * the answer to the display of each caller. GetFilm does much the same for animations with a short
 * list of its own, and Fit makes the cropped copies that views draw. The tables kept, ages and
 * awaited and the sum bytes are used under the lock on kept; fitted and films have their own
 * locks.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Net.Http;
using System.Threading;
using System.Threading.Tasks;
using SkiaSharp;

namespace Host.Shell;

/// <summary>Loads pictures aside from the main thread, no larger than a phone shows them, and keeps the latest.</summary>
public static class Pictures
{
    const int LargestSide = 1280, MostFilms = 4;
    const long MostBytes = 96 << 20, MostToRead = 64 << 20;

    /// <summary>Small files can hold any number of them; these take 200 MB.</summary>
    public const long MostPixels = 50_000_000;

    static readonly HttpClient web = new() { Timeout = TimeSpan.FromSeconds(20), MaxResponseContentBufferSize = MostToRead };
    static readonly SemaphoreSlim turns = new(4);
    /// <summary>
    /// Age is the source's own node in ages, so it can be moved to the front or removed without a
    /// search.
    /// </summary>
    static readonly Dictionary<string, (SKImage Image, LinkedListNode<string> Age, DateTime Written)> kept = [];
    static readonly LinkedList<string> ages = new();
    /// <summary>
    /// A source is in here while a load for it runs; later callers join its list instead of
    /// starting a second load.
    /// </summary>
    static readonly Dictionary<string, List<(Display Display, Action<SKImage> Then)>> awaited = [];
    static readonly Dictionary<(uint, SKSizeI, int, bool), SKImage> fitted = [];
    static readonly List<(string Source, (SKImage[] Frames, float[] Seconds) Film)> films = [];
    static long bytes, fittedBytes;

    /// <summary>What the phone's own server has needs no way over the network; null for all else.</summary>
    public static Func<string, Task<byte[]>> Near = static _ => Task.FromResult<byte[]>(null);

    /// <summary>Calls back on the main thread; with null when the picture can't be had.</summary>
    public static void Get(string source, Display display, Action<SKImage> then)
    {
        SKImage ready = null;
        lock (kept)
        {
            // A file changed since it was kept fails this test and is loaded again. Addresses have
            // the default time on both sides, so they stay valid until dropped.
            if (kept.TryGetValue(source, out var found) && found.Written == WrittenAt(source))
            {
                ages.Remove(found.Age);
                ages.AddFirst(found.Age);
                ready = found.Image;
            }
            else if (awaited.TryGetValue(source, out var others))
            {
                others.Add((display, then));
                return;
            }
            else awaited[source] = [(display, then)];
        }
        // A kept picture is handed over at once, before Get returns and outside the lock, so Get
        // itself has to be called on the main thread.
        if (ready != null) then(ready);
        else _ = Task.Run(() => Load(source));
    }

    static async Task Load(string source)
    {
        SKImage image = null;
        // A file that is written anew is another picture.
        var written = WrittenAt(source);
        // The time was taken before the wait and the read, so a file changed meanwhile is kept
        // with its older time and the next Get loads it again.
        await turns.WaitAsync();
        try { image = Decode(await Read(source)); }
        catch (Exception e) when (e is IOException or HttpRequestException or TaskCanceledException or UnauthorizedAccessException or ArgumentException or NotSupportedException or InvalidOperationException or FormatException) { }
        finally { turns.Release(); }
        List<(Display Display, Action<SKImage> Then)> waiting;
        lock (kept)
        {
            // Leaving awaited and entering kept happen under one lock, so a Get finds one or the
            // other and no caller is lost. A failed load isn't kept, and the next Get tries again.
            awaited.Remove(source, out waiting);
            if (image != null) Keep(source, image, written);
        }
        foreach (var (display, then) in waiting) display.Post(() => then(image));
    }

    static bool IsOnTheWeb(string source) => source.StartsWith("http://", StringComparison.OrdinalIgnoreCase) || source.StartsWith("https://", StringComparison.OrdinalIgnoreCase);

    static DateTime WrittenAt(string source) => IsOnTheWeb(source) || source.StartsWith("file://") ? default : File.GetLastWriteTimeUtc(source);

    static async Task<byte[]> Read(string source)
    {
        if (IsOnTheWeb(source))
            return await Near(source) ?? await web.GetByteArrayAsync(source);
        var file = new FileInfo(source.StartsWith("file://") ? new Uri(source).LocalPath : source);
        // Devices have no length, and no end.
        if (!file.Exists || file.Length is 0 or > MostToRead) throw new IOException("no such picture");
        return await File.ReadAllBytesAsync(file.FullName);
    }

    /// <summary>Null for bytes that are no picture.</summary>
    public static SKImage Decode(byte[] data, int largest = LargestSide)
    {
        using var codec = SKCodec.Create(new MemoryStream(data));
        // The codec has read only the header here, so the size is checked before pixels are
        // allocated; MostPixels then limits the size that is really decoded.
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > 120_000_000) return null;
        var scale = Math.Min(1, (float)largest / Math.Max(codec.Info.Width, codec.Info.Height));
        // The codec names a size it can decode to directly, which may be larger than asked; Resize
        // does the rest of the way below.
        var near = codec.GetScaledDimensions(scale);
        if ((long)near.Width * near.Height > MostPixels) return null;
        using var read = new SKBitmap(new SKImageInfo(near.Width, near.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (codec.GetPixels(read.Info, read.GetPixels()) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) return null;
        using var upright = Turn(read, codec.EncodedOrigin);
        scale = Math.Min(1, (float)largest / Math.Max(upright.Width, upright.Height));
        // Within 5% it stays as it is, so the longer side may end a little over largest: 1300
        // against 1280 gives 0.98 and stays, 2000 gives 0.64 and is shrunk.
        if (scale > 0.95f) return Share(upright);
        var info = upright.Info.WithSize(Math.Max(1, (int)(upright.Width * scale)), Math.Max(1, (int)(upright.Height * scale)));
        using var small = upright.Resize(info, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return Share(small);
    }

    /// <summary>The bitmap as an image, which takes its pixels over instead of copying them.</summary>
    static SKImage Share(SKBitmap bitmap)
    {
        // FromBitmap copies the pixels of a mutable bitmap but shares those of an immutable one,
        // and the image keeps them alive after the caller disposes the bitmap.
        bitmap.SetImmutable();
        return SKImage.FromBitmap(bitmap);
    }

    /// <summary>All pictures of a film with their seconds, on the main thread; nothing when it can't be had. The latest few are kept.</summary>
    public static void GetFilm(string source, int largest, Display display, Action<SKImage[], float[]> then) => _ = Task.Run(async () =>
    {
        await turns.WaitAsync();
        try
        {
            (SKImage[] Frames, float[] Seconds) film;
            // Frames is null when nothing is kept, but an empty array when the source was decoded
            // before and had no frames, so such a source isn't read again.
            lock (films) film = films.Find(kept => kept.Source == source).Film;
            if (film.Frames == null)
            {
                film = DecodeFilm(await Read(source), largest);
                lock (films)
                {
                    films.Insert(0, (source, film));
                    if (films.Count > MostFilms) films.RemoveAt(MostFilms);
                }
            }
            if (film.Frames.Length > 0) display.Post(() => then(film.Frames, film.Seconds));
        }
        catch (Exception e) when (e is IOException or HttpRequestException or TaskCanceledException or UnauthorizedAccessException or ArgumentException or NotSupportedException or InvalidOperationException or FormatException) { }
        finally { turns.Release(); }
    });

    /// <summary>Of films longer than a few seconds only the beginning.</summary>
    public static (SKImage[] Frames, float[] Seconds) DecodeFilm(byte[] data, int largest)
    {
        const int most = 60;
        using var codec = SKCodec.Create(new MemoryStream(data));
        // This limit of 5 million pixels is stricter than for still pictures, because each frame
        // is decoded at full size before it is shrunk.
        if (codec == null || (long)codec.Info.Width * codec.Info.Height > MostPixels / 10) return ([], []);
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        var scale = Math.Min(1, (float)largest / Math.Max(info.Width, info.Height));
        var small = info.WithSize(Math.Max(1, (int)(info.Width * scale)), Math.Max(1, (int)(info.Height * scale)));
        using var read = new SKBitmap(info);
        var times = codec.FrameInfo;
        List<SKImage> frames = [];
        List<float> seconds = [];
        for (var i = 0; i < Math.Clamp(codec.FrameCount, 1, most); i++)
        {
            var result = codec.FrameCount > 1 ? codec.GetPixels(info, read.GetPixels(), new SKCodecOptions(i)) : codec.GetPixels(info, read.GetPixels());
            if (result is not (SKCodecResult.Success or SKCodecResult.IncompleteInput)) break;
            using var shrunk = read.Resize(small, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            frames.Add(SKImage.FromBitmap(shrunk));
            // Durations come in milliseconds: 100 becomes 0.1, 0 is raised to 0.02 and 3000 is cut
            // to 1.
            seconds.Add(i < times.Length ? Math.Clamp(times[i].Duration / 1000f, 0.02f, 1) : 0.1f);
        }
        return ([.. frames], [.. seconds]);
    }

    /// <summary>
    /// Gives back read itself when there is nothing to turn, else a new bitmap that the caller has
    /// to dispose. A quarter turn swaps the sides, 300 by 200 becoming 200 by 300, and turning
    /// about the centre keeps the picture inside them.
    /// </summary>
    static SKBitmap Turn(SKBitmap read, SKEncodedOrigin origin)
    {
        var quarter = origin switch { SKEncodedOrigin.RightTop => 90, SKEncodedOrigin.BottomRight => 180, SKEncodedOrigin.LeftBottom => 270, _ => 0 };
        if (quarter == 0) return read;
        var turned = new SKBitmap(quarter == 180 ? read.Info : read.Info.WithSize(read.Height, read.Width));
        using var canvas = new SKCanvas(turned);
        canvas.Translate(turned.Width / 2f, turned.Height / 2f);
        canvas.RotateDegrees(quarter);
        canvas.DrawBitmap(read, -read.Width / 2f, -read.Height / 2f);
        return turned;
    }

    /// <summary>The picture at the size of its place, cropped and rounded; made once.</summary>
    public static SKImage Fit(SKImage image, SKSizeI place, int corner, bool whole)
    {
        place = new SKSizeI(Math.Clamp(place.Width, 1, 4096), Math.Clamp(place.Height, 1, 4096));
        var kind = (image.UniqueId, place, corner, whole);
        lock (fitted)
        {
            if (fitted.TryGetValue(kind, out var known)) return known;
            fittedBytes += place.Width * place.Height * 4;
            if (fittedBytes > MostBytes / 2)
            {
                fitted.Clear();
                fittedBytes = 0;
            }
            return fitted[kind] = Draw();
        }

        SKImage Draw()
        {
            // The larger ratio fills the place, the smaller shows the whole. A 400 by 200 image in
            // 100 by 100 has the ratios 0.25 and 0.5: filling draws it 200 by 100 from x = -50,
            // whole draws it 100 by 50 from y = 25.
            float across = (float)place.Width / image.Width, down = (float)place.Height / image.Height;
            var size = whole ? Math.Min(across, down) : Math.Max(across, down);
            var to = SKRect.Create((place.Width - image.Width * size) / 2, (place.Height - image.Height * size) / 2, image.Width * size, image.Height * size);
            using var surface = SKSurface.Create(new SKImageInfo(place.Width, place.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            var round = SKRect.Intersect(to, SKRect.Create(place.Width, place.Height));
            var most = Math.Min(corner, Math.Min(round.Width, round.Height) / 2);
            using var outline = new SKRoundRect(round, most);
            surface.Canvas.ClipRoundRect(outline, antialias: true);
            surface.Canvas.DrawImage(image, to, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            return surface.Snapshot();
        }
    }

    static void Keep(string source, SKImage image, DateTime written)
    {
        if (kept.Remove(source, out var old))
        {
            ages.Remove(old.Age);
            bytes -= old.Image.Info.BytesSize;
        }
        kept[source] = (image, ages.AddFirst(source), written);
        bytes += image.Info.BytesSize;
        // The newest picture stays even when it alone exceeds MostBytes. Dropped images aren't
        // disposed, since a view may still show them.
        while (bytes > MostBytes && ages.Count > 1)
        {
            var oldest = ages.Last.Value;
            ages.RemoveLast();
            kept.Remove(oldest, out var dropped);
            bytes -= dropped.Image.Info.BytesSize;
        }
    }
}
