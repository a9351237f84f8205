using System;
using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Gives the system back what closed pages have left. The program halts for up to a tenth of a second, so this waits until
/// nobody can notice: nothing is touched, nothing sounds, and the scene rests or is covered. Who never rests waits for a page to
/// load now and then, and that takes a little longer; what the C library keeps costs no halt.
/// </summary>
public static class SpareMemory
{
    const double QuietSeconds = 1, SecondsBetweenTrims = 5, LongestWait = 60;
    const int KeptForDrawing = 64 << 20, KeptAtRest = 8 << 20;

    static readonly TimeSpan untilFreed = TimeSpan.FromSeconds(0.5);

    static bool isAsked, isTrimAsked, keepsMuch;
    static long disturbed, trimmed = Stopwatch.GetTimestamp(), given = trimmed;

    /// <summary>Objects have gone, or will within the next frames.</summary>
    public static void Ask()
    {
        isAsked = isTrimAsked = true;
        Disturb();
    }

    /// <summary>Somebody does something.</summary>
    public static void Disturb() => disturbed = Stopwatch.GetTimestamp();

    /// <summary>In every turn of the program's loop.</summary>
    /// <param name="isLoading">Nobody sees the scene yet.</param>
    public static void Update(bool isLoading)
    {
        if (isLoading)
        {
            // What the page before leaves may still go: that stays asked for.
            if (isAsked && Stopwatch.GetElapsedTime(given).TotalSeconds >= LongestWait)
                _ = GiveBack();
            return;
        }
        if (!isAsked || Stopwatch.GetElapsedTime(disturbed).TotalSeconds < QuietSeconds)
            return;
        if (Drawing.ShowsScreen && Drawing.FramesAtRest == 1 || !Audio.IsSilent)
        {
            if (isTrimAsked && Stopwatch.GetElapsedTime(trimmed).TotalSeconds >= SecondsBetweenTrims)
            {
                isTrimAsked = false;
                trimmed = Stopwatch.GetTimestamp();
                _ = TrimAllocator();
            }
            return;
        }
        isAsked = false;
        _ = GiveBack();
    }

    static async Task GiveBack()
    {
        given = Stopwatch.GetTimestamp();
        await Task.Run(static () =>
        {
            GCSettings.LargeObjectHeapCompactionMode = GCLargeObjectHeapCompactionMode.CompactOnce;
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        }).ConfigureAwait(false);
        // Pictures that were decoded once, for something that has long been drawn.
        SkiaSharp.SKGraphics.PurgeResourceCache();
        // What shaders are compiled with comes back in a moment when the next one needs it.
        GpuThread.Abandoned.Enqueue(static gl => gl.ReleaseShaderCompiler());
        // The drawing thread frees what the collector has found.
        await Task.Delay(untilFreed).ConfigureAwait(false);
        trimmed = Stopwatch.GetTimestamp();
        await TrimAllocator().ConfigureAwait(false);
    }

    /// <summary>
    /// First of all in a program: the C library gives each thread an area of its own, and what is left in many of them keeps more and more memory through an evening.
    /// </summary>
    public static void KeepTogether() => Call(static () =>
    {
        const int MostAreas = -8;
        SetAllocatorOption(MostAreas, 2);
    });

    /// <summary>Software drawing takes and frees its buffers in every frame. By default the C library hands them back to the system each time.</summary>
    public static void KeepForDrawing() => Call(static () =>
    {
        const int MapThreshold = -3;
        keepsMuch = true;
        Keep(KeptForDrawing);
        SetAllocatorOption(MapThreshold, 32 << 20);
    });

    /// <summary>What lies free at the end of an area of the C library's goes only when something near it is freed, so for a moment less may stay there.</summary>
    static async Task TrimAllocator()
    {
        if (keepsMuch)
            Call(static () => Keep(KeptAtRest));
        await Task.Delay(untilFreed).ConfigureAwait(false);
        Call(static () => Trim(0));
        if (keepsMuch)
            Call(static () => Keep(KeptForDrawing));
    }

    /// <summary>Beside the main thread memory comes in pieces of 64 MB. With room for another one asked for, an empty piece stays.</summary>
    static void Keep(int bytes)
    {
        const int TrimThreshold = -1, TopPad = -2;
        SetAllocatorOption(TrimThreshold, bytes == KeptForDrawing ? 1 << 30 : 2 * bytes);
        SetAllocatorOption(TopPad, bytes);
    }

    static void Call(Action allocator)
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            allocator();
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, which keeps less.
        }
    }

    [DllImport("libc", EntryPoint = "malloc_trim")]
    static extern int Trim(nint kept);

    [DllImport("libc", EntryPoint = "mallopt")]
    static extern int SetAllocatorOption(int option, int value);
}
