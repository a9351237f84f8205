using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading;
using Engine;
using framework.common;
using Xunit;

namespace Boot.Tests;

/// <summary>
/// A run of its own for each test: folders, main thread, empty scenes. It fails on errors in the log that the test neither
/// expects nor has looked at in <see cref="Errors"/>.
/// </summary>
public abstract class FreshStart : IDisposable
{
    const string FolderPrefix = "boot-tests-";
    const int DeepestPlace = 12;

    protected readonly string Folder = Directory.CreateTempSubdirectory(FolderPrefix).FullName;

    /// <summary>Warnings and debug texts.</summary>
    protected readonly List<string> Debugs = [];

    readonly List<string> shown = [], errors = [], expected = [], allowed = [];
    readonly Dictionary<string, string> places = [];
    int seen;

    /// <summary>Milliseconds; whatever takes longer isn't waited for.</summary>
    const int LongestWork = 1000;

    static long worked;
    static int resting = int.MaxValue;

    /// <summary>What was logged as errors. Whoever reads it answers for those so far.</summary>
    protected List<string> Errors
    {
        get
        {
            lock (errors)
                seen = errors.Count;
            return shown;
        }
    }

    /// <summary>Errors with these texts must come, once or more often.</summary>
    protected void Expect(params string[] partsOfErrors) => expected.AddRange(partsOfErrors);

    /// <summary>Errors that may come and say nothing of what is tested, as where a fixture leaves something out.</summary>
    protected void Allow(params string[] partsOfErrors) => allowed.AddRange(partsOfErrors);

    protected FreshStart()
    {
        Clear();
        Runtime.LoadingPriority = 2;
        Runtime.Begin(Path.Combine(Folder, "packaged"), Path.Combine(Folder, "persistent"), Path.Combine(Folder, "temporary"));
        Directory.CreateDirectory(Runtime.PackagedFolder);
        // Pictures that the test before asked of a phone that has gone.
        Allow("Connection refused", "Connection reset by peer", "An error occurred while sending the request");
        Log.Received += OnLog;
        Log.DebugSink = text =>
        {
            lock (errors)
                Debugs.Add(text);
        };
    }

    public virtual void Dispose()
    {
        Log.Received -= OnLog;
        Log.DebugSink = null;
        Clear();
        DeleteFolder();
        lock (errors)
        {
            var missing = expected.Where(part => !errors.Exists(e => e.Contains(part))).ToList();
            var surprising = errors.Skip(seen).Where(e => !expected.Exists(e.Contains) && !allowed.Exists(e.Contains)).Distinct().ToList();
            Assert.True(surprising.Count == 0, "The program logged errors that this test didn't ask for. Mend what caused them or, if the test means to "
                + "cause them, begin it with Expect(\"part of the text\"); Allow(...) is for those that don't always come:\n" + string.Join('\n', surprising.Select(e => e + Place(e)).Concat(Debugs.Where(static d => d.StartsWith("asset failed", StringComparison.Ordinal)).Distinct())));
            Assert.True(missing.Count == 0, "The test expects errors in the log that never came: " + string.Join(", ", missing));
        }
    }

    /// <summary>Where it was thrown: what only happens on a busy computer may not happen again for whoever looks.</summary>
    string Place(string error) => places.TryGetValue(error, out string trace)
        ? string.Concat(trace.Split('\n').Where(static line => line.StartsWith("   at ", StringComparison.Ordinal)).Take(DeepestPlace).Select(static line => "\n" + line.TrimEnd()))
        : "";

    /// <summary>What loads in the background may write a last file meanwhile.</summary>
    void DeleteFolder()
    {
        for (int tries = 20; ; tries--)
            try
            {
                Directory.Delete(Folder, true);
                return;
            }
            catch (IOException) when (tries > 0)
            {
                Thread.Sleep(20);
            }
    }

    protected static void Frame(int count = 1)
    {
        for (int i = 0; i < count; i++)
            Loop.Frame(1 / 30.0);
    }

    protected static void Until(Func<bool> condition, int frames = 300)
    {
        // What loads in the background needs real time on a busy computer.
        var since = System.Diagnostics.Stopwatch.StartNew();
        for (; !condition(); frames--)
        {
            Assert.True(frames > 0 || since.Elapsed.TotalSeconds < 5, "it did not happen");
            Frame();
            Thread.Sleep(1);
        }
    }

    /// <summary>For pictures, which are drawn and written beside the frames: each lasts as long as that.</summary>
    protected static void UntilPictured(Func<bool> condition) => Until(
        () =>
        {
            Thread.Sleep(20);
            if (Drawing.IsReady)
                Drawing.Finish();
            HasWorked();
            return condition();
        },
        1000);

    /// <summary>Whether something was done beside the frames since it was last asked. Waits for what is being done.</summary>
    protected static bool HasWorked()
    {
        // Some of the pool's threads only wait for the tests.
        for (int waited = 0; waited < LongestWork && (ThreadPool.PendingWorkItemCount > 0 || Busy() > resting); waited++)
            Thread.Sleep(1);
        long before = worked;
        worked = ThreadPool.CompletedWorkItemCount;
        return worked != before;

        static int Busy()
        {
            ThreadPool.GetMaxThreads(out int all, out _);
            ThreadPool.GetAvailableThreads(out int free, out _);
            resting = Math.Min(resting, all - free);
            return all - free;
        }
    }

    protected static void Clear()
    {
        Time.Clock = TimeProvider.System;
        foreach (var scene in Scene.Loaded.ToArray())
            while (scene.Roots.Count > 0)
                EngineObject.DestroyNow(scene.Roots[^1]);
        AssetSystem.Shutdown();
        Timers.Clear();
        TestReset.ResetForTests();
        // A finger that is still down would swallow the next test's first tap.
        Input.ReleaseAll();
        while (Input.TouchCount > 0)
            Loop.Frame(0);
    }

    void OnLog(string text, string trace, LogKind kind)
    {
        // The test before left a file to be written in the background, and its folder has gone.
        if (text.Contains(FolderPrefix) && !text.Contains(Folder))
            return;
        lock (errors)
            if (kind >= LogKind.Error)
            {
                errors.Add(text);
                shown.Add(text);
                places.TryAdd(text, trace);
            }
            else if (kind == LogKind.Warning)
                Debugs.Add(text);
    }
}
