using System;
using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;
using System.Threading.Tasks;

namespace Engine;

/// <summary>
/// Gives the system back what closed pages have left. The program halts for up to a tenth of a second, so this waits until
/// nobody can notice: nothing is touched, nothing sounds, and the scene rests or is covered. Who never rests gets the smaller
/// part of it: what the C library keeps costs no halt.
/// </summary>
public static class SpareMemory
{
    const double QuietSeconds = 1, SecondsBetweenTrims = 20;

    static readonly TimeSpan untilFreed = TimeSpan.FromSeconds(0.5);

    static bool isAsked, isTrimAsked;
    static long disturbed, trimmed = Stopwatch.GetTimestamp();

    /// <summary>Objects have gone, or will within the next frames.</summary>
    public static void Ask()
    {
        isAsked = isTrimAsked = true;
        Disturb();
    }

    /// <summary>Somebody does something.</summary>
    public static void Disturb() => disturbed = Stopwatch.GetTimestamp();

    /// <summary>In every turn of the program's loop.</summary>
    public static void Update()
    {
        if (!isAsked || Stopwatch.GetElapsedTime(disturbed).TotalSeconds < QuietSeconds)
            return;
        if (Drawing.ShowsScreen && Drawing.FramesAtRest == 1 || !Audio.IsSilent)
        {
            if (isTrimAsked && Stopwatch.GetElapsedTime(trimmed).TotalSeconds >= SecondsBetweenTrims)
            {
                isTrimAsked = false;
                trimmed = Stopwatch.GetTimestamp();
                _ = Task.Run(TrimAllocator);
            }
            return;
        }
        isAsked = false;
        _ = GiveBack();
    }

    static async Task GiveBack()
    {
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
        TrimAllocator();
    }

    static void TrimAllocator()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            Trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Another C library, which keeps less.
        }
    }

    [DllImport("libc", EntryPoint = "malloc_trim")]
    static extern int Trim(nint kept);
}
