/*
 * Measures what a tracked event, a log record and a scrolled list of downloaded pictures cost the
 * calling thread. Run hands the first two to Measure, which prints averages per call, and the PNG
 * files to Scroll. Scroll starts Serve in the same process and steps the frames itself; when it
 * returns, its listener is disposed, which ends Serve.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net;
using Engine;
using Extension;

namespace Benchmarks;

/// <summary>What events and log lines cost their callers, and a long list of pictures from a server.</summary>
static class Services
{
    const int Calls = 10_000, Pictures = 200;

    public static void Run(string pictures)
    {
        Measure("a tracked event", () => BusinessTrackHelper.ClickCard(new BusinessTrackHelper.Builder().SetPage("Home").SetCard("friend").SetActionID("7")));
        Measure("a log record", () => NativeUtil.LogService("The room is open"));
        Scroll(Directory.GetFiles(pictures, "*.png"));
    }

    static void Measure(string name, Action call)
    {
        // Keeps what the first calls compile or set up out of the figures; a frame then passes
        // before the clock starts.
        for (int i = 0; i < 1000; i++)
            call();
        Loop.Frame(1 / 30.0);
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Calls; i++)
            call();
        // 50 ms in all would give 50 * 1000 / 10,000 = 5.0 microseconds a call. The bytes are
        // those of this thread and are divided as whole numbers, so less than one a call shows as
        // 0.
        Console.WriteLine($"{name}: {watch.Elapsed.TotalMilliseconds * 1000 / Calls:0.0} microseconds, {(GC.GetAllocatedBytesForCurrentThread() - bytes) / Calls} bytes");
    }

    static void Scroll(string[] files)
    {
        using var server = new HttpListener();
        // The port lies from 18000 to 37999 and follows the process id, so that two runs at once
        // seldom meet: id 41234 gives 19234. HttpListener requires the closing slash.
        string address = $"http://127.0.0.1:{18000 + Environment.ProcessId % 20000}/";
        server.Prefixes.Add(address);
        server.Start();
        _ = Serve(server, files);

        var canvas = new SceneObject("Canvas", null, ui: true);
        canvas.Add<CanvasScaler>();
        canvas.Add<Canvas>();
        var list = new SceneObject("list", canvas.Transform, ui: true).Rect;
        list.Stretch();
        var cells = new List<Image>();
        for (int i = 0; i < Pictures; i++)
        {
            var cell = new SceneObject("cell", list, ui: true).Add<Image>();
            cell.Rect.SizeDelta = new(220, 220);
            // Three columns, with rows going down from 600: cell 7 is in column 1, row 2, at (0,
            // 128).
            cell.Rect.AnchoredPosition = new((i % 3 - 1) * 236, 600 - i / 3 * 236);
            cell.Radius = 24;
            cells.Add(cell);
        }
        // A cell asks for its picture when it comes into view.
        int asked = 1;
        // Loaded ahead of the measured frames, so that what only the first picture pays is not
        // among them.
        var first = cells[0].LoadImageFromUrlAsync(address + "0.png", isShowDefaultImage: false);
        while (!first.IsCompleted)
            Loop.Frame(1 / 30.0);
        float end = Pictures / 3 * 236 - 1200, place = 0;
        var frames = new List<double>();
        // The end is 66 * 236 - 1200 = 14376, which takes 240 frames to reach; the list then rests
        // there until no cell lacks its sprite.
        for (; place < end || cells.Any(c => c.Sprite == null); place = MathF.Min(end, place + 60))
        {
            // Busy reads this thread's processor time in nanoseconds where schedstat exists, and a
            // wall clock elsewhere. The sleep falls outside both readings.
            double before = Busy();
            // At place 0 this asks for rows 0 to 6, as 6 * 236 = 1416 is below 1624 and 7 * 236 =
            // 1652 is not; row 7 follows at place 60.
            for (; asked < Pictures && asked / 3 * 236 < place + 1624; asked++)
                _ = cells[asked].LoadImageFromUrlAsync(address + asked + ".png", isShowDefaultImage: false);
            list.AnchoredPosition = new(0, place);
            Loop.Frame(1 / 30.0);
            Drawing.Present(null, null);
            frames.Add(Busy() - before);
            System.Threading.Thread.Sleep(30);
        }
        frames.Sort();
        // Read before the canvas is destroyed, to set against the count afterwards.
        int most = Extension.ImageExtension.Count;
        EngineObject.DestroyNow(canvas);
        Console.WriteLine(
            $"{Pictures} new pictures scrolled by: main thread {frames[frames.Count / 2]:0.0} ms a frame (95 %: {frames[frames.Count * 95 / 100]:0.0}, longest {frames[^1]:0.0}); {most} in memory, {Extension.ImageExtension.Count} after closing");
    }

    // This thread's own milliseconds, whatever else the computer does.
    static double Busy() => File.Exists("/proc/thread-self/schedstat")
        ? double.Parse(File.ReadAllText("/proc/thread-self/schedstat").Split(' ')[0]) / 1e6
        : Stopwatch.GetElapsedTime(0).TotalMilliseconds;

    /// <summary>
    /// Request number i gets file i modulo the number of files, whatever its URL, so there must be
    /// at least one file. ConfigureAwait(false) lets the work go on without returning to the
    /// measured thread.
    /// </summary>
    static async System.Threading.Tasks.Task Serve(HttpListener server, string[] files)
    {
        try
        {
            for (int i = 0; ; i++)
            {
                var context = await server.GetContextAsync().ConfigureAwait(false);
                context.Response.Close(File.ReadAllBytes(files[i % files.Length]), false);
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
        {
            // The end.
        }
    }
}
