/*
 * Plays a video by having ffmpeg decode it. Open downloads the file, splits off its sound, then
 * calls Rewind, which starts a second process whose raw pictures a background task puts into a
 * bounded queue. The owner calls Seek with the playing time to take pictures from that queue, and
 * Dispose to end the process and delete the files. Still and Make run the same program without a
 * Film.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Text.RegularExpressions;
using System.Threading;
using System.Threading.Tasks;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A video as the computer's ffmpeg reads it: one picture after the other, and the sound in a file.</summary>
public sealed class Film : IDisposable
{
    /// <summary>
    /// Twelve pictures ahead are half a second at 24 a second; the longest sound is in seconds, so
    /// 20 minutes.
    /// </summary>
    const int PerSecond = 24, Ahead = 12, LongestSound = 1200;
    const long Largest = 256 << 20;

    /// <summary>Videos come from others. A playlist could name files of this computer, these can't.</summary>
    const string Kinds = "mov,matroska,avi,ogg,flv,mpegts,asf";

    static readonly HttpClient web = new() { Timeout = TimeSpan.FromMinutes(5) };

    static readonly string program = (Environment.GetEnvironmentVariable("PATH") ?? "").Split(Path.PathSeparator)
        .Select(folder => Path.Combine(folder, OperatingSystem.IsWindows() ? "ffmpeg.exe" : "ffmpeg")).FirstOrDefault(File.Exists);

    /// <summary>False without ffmpeg.</summary>
    public static bool CanPlay => program != null;

    /// <summary>
    /// Counts up and never down, so leftovers are cleared just by the first Open of a run, when no
    /// film of this run can be using them.
    /// </summary>
    static int opened;

    readonly string file, sound;
    readonly SKSizeI size;
    BlockingCollection<SKImage> coming;
    Process reader;
    /// <summary>
    /// Pictures shown since the last Rewind; divided by PerSecond, it is the film's own clock.
    /// </summary>
    int taken;

    /// <summary>Null for a silent one.</summary>
    public string Sound => File.Exists(sound) ? sound : null;

    /// <summary>0 when the file doesn't say.</summary>
    public float Seconds { get; private set; }

    /// <summary>What shows now.</summary>
    public SKImage Picture { get; private set; }

    Film(string file, SKSizeI size) => (this.file, sound, this.size) = (file, file + ".wav", size);

    /// <param name="folder">For the time that it is open.</param>
    /// <param name="size">Of the place that its pictures fill.</param>
    /// <returns>Null for what is no video.</returns>
    public static async Task<Film> Open(string address, string folder, SKSizeI size)
    {
        var (place, sign) = (Directory.CreateDirectory(folder), "film-");
        // The program may have ended with one open.
        if (Interlocked.Increment(ref opened) == 1)
            foreach (var left in place.EnumerateFiles(sign + "*")) left.Delete();
        var film = new Film(Path.Combine(place.FullName, sign + Guid.NewGuid().ToString("N")), size);
        try
        {
            await film.Fetch(address);
            using (var split = Start(film.file, readsTalk: true, "-vn", "-t", Text(LongestSound), "-ar", "32000", "-f", "wav", film.sound))
            {
                // One run gives both the sound and the length, which ffmpeg prints among its
                // messages. They are read to the end before waiting, as a full pipe would stall
                // it. "00:01:30.50" becomes 90.5.
                var told = Regex.Match(await split.StandardError.ReadToEndAsync(), @"Duration: (\d+):(\d+):([\d.]+)");
                await split.WaitForExitAsync();
                float Part(int i) => float.Parse(told.Groups[i].Value, CultureInfo.InvariantCulture);
                if (told.Success) film.Seconds = Part(1) * 3600 + Part(2) * 60 + Part(3);
                // A failed run, as with a video that has no sound, may leave part of a file;
                // without it, Sound is null.
                if (split.ExitCode != 0) File.Delete(film.sound);
            }
            film.Rewind();
            // Without a first picture it is no video. Step blocks until one comes, so it waits on
            // a pool thread.
            if (await Task.Run(film.Step)) return film;
        }
        catch (Exception e) when (e is IOException or HttpRequestException or TaskCanceledException or InvalidOperationException or System.ComponentModel.Win32Exception) { }
        film.Dispose();
        return null;
    }

    async Task Fetch(string address)
    {
        // Waits for the headers alone, so that a stated length above Largest is refused before the
        // body is fetched.
        using var answer = await web.GetAsync(address, HttpCompletionOption.ResponseHeadersRead);
        answer.EnsureSuccessStatusCode();
        if (answer.Content.Headers.ContentLength > Largest) throw new IOException("too large");
        await using var to = File.Create(file);
        await answer.Content.CopyToAsync(to);
    }

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Redirects one stream, the messages or the output, and the caller has to read it, or ffmpeg
    /// stalls once the pipe is full. The whitelists apply to the input, so they must stand before
    /// -i.
    /// </summary>
    static Process Start(string input, bool readsTalk, params IEnumerable<string> more)
    {
        List<string> words = ["-nostdin", "-y", "-hide_banner", "-nostats", "-threads", "2"];
        if (!readsTalk) words.AddRange(["-v", "quiet"]);
        words.AddRange(["-protocol_whitelist", "file", "-format_whitelist", Kinds, "-i", input, .. more]);
        return Process.Start(new ProcessStartInfo(program, words) { RedirectStandardOutput = !readsTalk, RedirectStandardError = readsTalk, CreateNoWindow = true });
    }

    /// <summary>Its pictures begin again.</summary>
    public void Rewind()
    {
        End();
        taken = 0;
        var (wide, high) = (Text(size.Width), Text(size.Height));
        // Scales until the place is covered, then cuts what sticks out: 640 by 360 for a place of
        // 300 by 300 becomes about 533 by 300, then loses the sides.
        var from = reader = Start(file, readsTalk: false, "-an", "-vf", $"fps={PerSecond},scale={wide}:{high}:force_original_aspect_ratio=increase,crop={wide}:{high}",
            "-f", "rawvideo", "-pix_fmt", "rgba", "-");
        // The task gets its own process and queue as locals, so a later Rewind that replaces the
        // fields can't mix two runs.
        var to = coming = new(Ahead);
        Task.Factory.StartNew(() => Read(from, to), TaskCreationOptions.LongRunning);
    }

    void Read(Process from, BlockingCollection<SKImage> to)
    {
        var info = new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        // One buffer serves every picture, since FromPixelCopy copies it. Fewer bytes than a whole
        // picture mean the end. Add blocks while the queue is full, which in turn holds ffmpeg
        // back.
        var bytes = new byte[info.BytesSize];
        try
        {
            var pictures = from.StandardOutput.BaseStream;
            while (pictures.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == bytes.Length) to.Add(SKImage.FromPixelCopy(info, bytes));
        }
        // It was ended meanwhile.
        catch (Exception e) when (e is IOException or InvalidOperationException) { }
        // Reached after an error, too; without it, Step would wait forever.
        to.CompleteAdding();
    }

    /// <summary>Waits for the next picture; false after the last one.</summary>
    bool Step()
    {
        if (!coming.TryTake(out var next, -1)) return false;
        Show(next);
        return true;
    }

    void Show(SKImage next)
    {
        // The film owns its picture, so nobody may keep one beyond the next Seek, Rewind aside.
        Picture?.Dispose();
        (Picture, taken) = (next, taken + 1);
    }

    /// <summary>Shows what belongs to a time, or the latest that is ready; false when it is over.</summary>
    public bool Seek(float seconds)
    {
        while (taken < seconds * PerSecond && coming.TryTake(out var next)) Show(next);
        // At 0.5 s, pictures are taken until 12 have been shown, the passed ones being disposed.
        // If ffmpeg lags, the last one stays. Time can't run backwards here; that needs Rewind.
        return !coming.IsCompleted;
    }

    void End()
    {
        if (reader == null) return;
        try { reader.Kill(); }
        catch (Exception e) when (e is InvalidOperationException or System.ComponentModel.Win32Exception) { }
        reader.Dispose();
        // Emptying the queue below frees the waiting pictures and makes room for a reader that is
        // blocked in Add.
        reader = null;
        while (coming.TryTake(out var left)) left.Dispose();
    }

    public void Dispose()
    {
        // The process has to end first, as Windows won't delete a file that is still open.
        End();
        Picture?.Dispose();
        Picture = null;
        foreach (var kept in (string[])[file, sound])
            try { File.Delete(kept); }
            catch (IOException) { }
    }

    /// <summary>A picture that says what a video shows, as JPEG; null when it has none.</summary>
    public static async Task<byte[]> Still(string file)
    {
        if (!CanPlay) return null;
        // Picks a typical picture out of each 48 and takes the first such; -2 keeps the
        // proportions with an even height.
        using var reader = Start(file, readsTalk: false, "-vf", "thumbnail=48,scale=640:-2", "-frames:v", "1", "-f", "image2pipe", "-c:v", "mjpeg", "-q:v", "4", "-");
        using var picture = new MemoryStream();
        await reader.StandardOutput.BaseStream.CopyToAsync(picture);
        return picture.Length > 0 ? picture.ToArray() : null;
    }

    /// <summary>Pictures that fade into each other, with a tune.</summary>
    public static async Task Make(string file, string tune, params string[] pictures)
    {
        // Seconds that each picture lasts, one of them shared with the next. Three pictures start
        // their fades at 3 and 6 s and last 3 * 3 + 1 = 10 s in all.
        const int each = 4;
        var rate = Text(PerSecond);
        List<string> words = ["-nostdin", "-v", "quiet"];
        foreach (var picture in pictures) words.AddRange(["-r", rate, "-i", picture]);
        // Each is read and made smaller once, then repeated.
        var steps = string.Concat(pictures.Select((_, i) =>
            $"[{i}]scale=640:480:force_original_aspect_ratio=increase,crop=640:480,setsar=1,format=yuv420p,loop={each * PerSecond - 1}:1,setpts=N/{rate}/TB,fps={rate}[p{i}];"));
        var last = "p0";
        for (var i = 1; i < pictures.Length; last = "x" + i++) steps += $"[{last}][p{i}]xfade=duration=1:offset={i * (each - 1)}[x{i}];";
        // Written under another name and moved when complete, so a failed run leaves an existing
        // file as it was.
        var unfinished = file + ".part";
        // The tune is the input after the pictures, so its index equals their number.
        words.AddRange(["-i", tune, "-filter_complex", steps.TrimEnd(';'), "-map", $"[{last}]", "-map", Text(pictures.Length) + ":a",
            "-t", Text(pictures.Length * (each - 1) + 1), "-c:v", "mpeg4", "-q:v", "4", "-c:a", "aac", "-f", "mp4", "-y", unfinished]);
        using var maker = Process.Start(new ProcessStartInfo(program, words));
        await maker.WaitForExitAsync();
        if (maker.ExitCode == 0) File.Move(unfinished, file, true);
    }
}
