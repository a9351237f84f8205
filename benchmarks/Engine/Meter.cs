/*
 * Steps a scene for four seconds and prints its picture rate, processor time, draw counts and
 * allocation. Run warms up, takes its start values and then loops over Frame, which calls the
 * update, steps the engine and presents a new picture. Drawing.Finish stands at both ends of the
 * measured span, so that the pictures counted and the time spent belong together.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Threading;
using Engine;

namespace Benchmarks;

/// <summary>Runs a scene for some seconds without a cap and prints what it took.</summary>
static class Meter
{
    const double Seconds = 4;

    public static void Run(string name, Action update = null)
    {
        for (int i = 0; i < 20; i++)
            Frame(update);
        Drawing.Finish();

        var mainThread = new List<double>();
        int pictures = Drawing.FrameCount;
        long allocated = 0;
        var processor = Process.GetCurrentProcess().TotalProcessorTime;
        double drawing = DrawingThread();
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < Seconds)
        {
            int before = Drawing.FrameCount;
            var began = watch.Elapsed;
            long bytes = GC.GetAllocatedBytesForCurrentThread();
            Frame(update);
            allocated += GC.GetAllocatedBytesForCurrentThread() - bytes;
            // A step may end without a new picture. Its time is then left out of the list, but
            // what it allocated still counts.
            if (Drawing.FrameCount > before)
                mainThread.Add((watch.Elapsed - began).TotalMilliseconds);
            else
                Thread.Sleep(1);
        }
        Drawing.Finish();
        pictures = Drawing.FrameCount - pictures;
        drawing = (DrawingThread() - drawing) / pictures;
        // The time of all threads together: 8000 ms over 400 pictures give 20 ms, which may be
        // more than a picture takes.
        double busy = (Process.GetCurrentProcess().TotalProcessorTime - processor).TotalMilliseconds / pictures;
        // Sorted so that the median and the 95 % value can be read by index: 100 and 190 of 200
        // frames.
        mainThread.Sort();
        Console.WriteLine(
            $"{name,-44} {pictures / watch.Elapsed.TotalSeconds,6:0.0} pictures/s   {busy,5:0} ms of all cores   drawing thread {drawing,4:0.0} ms   main thread {mainThread[mainThread.Count / 2],5:0.00} ms (95 %: {mainThread[mainThread.Count * 95 / 100],5:0.00})"
            + $"   {Drawing.DrawCount} draws, {Drawing.TriangleCount / 1000} k triangles, {allocated / Math.Max(mainThread.Count, 1)} bytes a frame");
    }

    /// <summary>Milliseconds that the drawing thread was busy so far, where the system tells.</summary>
    static double DrawingThread()
    {
        // The result is then 0 at both readings, so the column shows 0.0.
        if (!Directory.Exists("/proc/self/task"))
            return 0;
        foreach (var task in Directory.GetDirectories("/proc/self/task"))
        {
            var stat = File.ReadAllText(task + "/schedstat");
            // The thread is found by its name; the first number in schedstat is its running time
            // in nanoseconds.
            if (File.ReadAllText(task + "/comm").Trim() == "drawing")
                return double.Parse(stat.Split(' ')[0]) / 1e6;
        }
        return 0;
    }

    static void Frame(Action update)
    {
        update?.Invoke();
        int before = Drawing.FrameCount;
        Loop.Frame(1 / 30.0);
        if (Drawing.FrameCount > before)
            Drawing.Present(null, null);
    }
}
