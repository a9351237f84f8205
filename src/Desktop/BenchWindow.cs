/*
 * Runs one workshop bench in a window of its own and returns the process's exit code. It sets up
 * the engine's folders, fonts, preferences and log watching, then opens the window and turns
 * frames until quitting is asked for. The bench opens only once the launcher reports ready. A
 * hidden run ends by itself and leaves a PNG named after the bench.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Engine;
using Host.Bridge;

namespace Desktop;

/// <summary>A window with one bench in it, without phone app, server and people. Unseen, it keeps a picture and ends.</summary>
static class BenchWindow
{
    /// <summary>
    /// Both in seconds. A halt of 3 s still moves the bench by only 0.1 s.
    /// </summary>
    const double UnseenSeconds = 4, LongestFrame = 0.1;

    public static int Run(Options options, string data, string content)
    {
        Runtime.HasWorkshop = true;
        Runtime.Begin(Path.Combine(content, "packaged"), Path.Combine(data, "bench"), Path.Combine(data, "temporary"));
        FontFiles.AddFolder(Path.Combine(content, "fonts"));
        using var store = new KeyValueStore(Path.Combine(Directory.CreateDirectory(Runtime.PersistentFolder).FullName, "preferences.db"));
        HostEndpoint.Receiver = static _ => { };
        HostEndpoint.Store = new HostStore(store);
        bool failed = false;
        Log.Received += (text, _, kind) =>
        {
            // Kinds are compared by rank: Error and whatever ranks above it turn the exit code to
            // 1.
            if (kind < LogKind.Error)
                return;
            failed = true;
            Console.Error.WriteLine(text);
        };
        using var window = new Window(options.Bench, options.Width, options.Height, options.Hidden);
        Drawing.Begin(window);
        PhoneWindow.LoadModules();
        var launcher = new SceneObject("Launcher").Add<Launcher>();
        Workshop workshop = null;
        double shown = 0;
        for (long last = Stopwatch.GetTimestamp(); !Runtime.QuitAsked && !(options.Hidden && shown > UnseenSeconds);)
        {
            long now = Stopwatch.GetTimestamp();
            double passed = Math.Min(Stopwatch.GetElapsedTime(last, now).TotalSeconds, LongestFrame);
            last = now;
            foreach (var e in window.Poll())
                if (e.Kind == WindowEventKind.CloseAsked || e is { Kind: WindowEventKind.KeyDown, Text: "Escape" })
                    Runtime.Quit();
                else
                    Input.Feed(e);
            if (workshop == null && launcher.IsReady)
            {
                workshop = Workshop.Open(Runtime.Quit);
                workshop.Start(options.Bench);
            }
            // Loading doesn't count, so a hidden run gives the bench its full four seconds.
            shown += workshop == null ? 0 : passed;
            Loop.Frame(passed);
            if (!window.IsMinimised)
                Drawing.Present(null, null);
            // At 60 frames a second with 10 ms spent, 6 ms are slept; a late frame still yields 1
            // ms.
            Thread.Sleep(Math.Max((int)(1000.0 / Runtime.TargetFrameRate - Stopwatch.GetElapsedTime(now).TotalMilliseconds), 1));
        }
        // The picture has to be taken before Drawing.End.
        if (options.Hidden)
            File.WriteAllBytes(Path.Combine(Directory.CreateDirectory(options.Pictures).FullName, options.Bench + ".png"), Drawing.TakePicture(null, null).EncodePng());
        Runtime.End();
        Drawing.End();
        return failed ? 1 : 0;
    }
}
