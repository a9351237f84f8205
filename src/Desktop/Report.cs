/*
 * Collects the times and allocations of frames and writes them with counts and first events as one
 * JSON file. Measure wraps each Loop.Frame and fills the lists, MeasurePhone adds the phone's
 * pictures, and Write reduces the lists to medians, 95th percentiles and maxima. Skip and Restart
 * clear the last frame's start, so that a pause isn't taken for a slow frame.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Desktop;

/// <summary>Speed and memory of a run.</summary>
/// <param name="keepsTimes">Only for whoever wants to read them: over days they fill the memory.</param>
sealed class Report(bool keepsTimes)
{
    readonly List<double> updates = [], frames = [], allocated = [], phone = [];
    readonly JObject events = [];
    readonly long start = Stopwatch.GetTimestamp();
    /// <summary>
    /// The smallest priority leaves first, so dropping one whenever there are nine keeps the eight
    /// slowest frames.
    /// </summary>
    readonly PriorityQueue<JObject, double> slowest = new();
    long lastFrame;
    double lastUpdate;
    int skippedBefore;

    /// <summary>The first time that something happened, in milliseconds since the process began.</summary>
    public void Event(string name)
    {
        if (!events.ContainsKey(name))
            events[name] = Math.Round(Time.SinceStart * 1000);
    }

    /// <summary>One frame of the 3D part.</summary>
    public void Measure(double seconds)
    {
        if (!keepsTimes)
        {
            Loop.Frame(seconds);
            return;
        }
        long before = Stopwatch.GetTimestamp();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        Loop.Frame(seconds);
        // The difference is taken before the list grows, so the report's own allocations stay out
        // of it; other threads aren't counted either.
        allocated.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
        updates.Add(Stopwatch.GetElapsedTime(before).TotalMilliseconds);
        // The first frame, and the one after Skip or Restart, has no predecessor to measure from,
        // so there are fewer frame times than updates.
        if (lastFrame != 0)
        {
            // Runs from the start of one update to the start of the next, so the update inside it
            // is the previous one, lastUpdate.
            double frame = Stopwatch.GetElapsedTime(lastFrame, before).TotalMilliseconds;
            frames.Add(frame);
            slowest.Enqueue(new() { ["at"] = Math.Round(Time.SinceStart, 2), ["ms"] = Math.Round(frame), ["updateMs"] = Math.Round(lastUpdate) }, frame);
            if (slowest.Count > 8)
                slowest.Dequeue();
        }
        (lastFrame, lastUpdate) = (before, updates[^1]);
    }

    /// <summary>One picture of the phone app's own views.</summary>
    public void MeasurePhone(TimeSpan spent)
    {
        if (keepsTimes)
            phone.Add(spent.TotalMilliseconds);
    }

    /// <summary>What came since the last frame is no part of the program.</summary>
    public void Skip() => lastFrame = 0;

    /// <summary>The times of what came before aren't wanted.</summary>
    public void Restart()
    {
        foreach (var times in new[] { updates, frames, allocated, phone })
            times.Clear();
        slowest.Clear();
        lastFrame = 0;
        // The counter itself isn't reset; Write subtracts this value.
        skippedBefore = Drawing.SkippedCount;
    }

    public void Write(string path)
    {
        events["picture"] = Math.Round(Drawing.FirstPicture * 1000);
        File.WriteAllText(path, new JObject
        {
            ["frames"] = updates.Count,
            ["seconds"] = Math.Round(Stopwatch.GetElapsedTime(start).TotalSeconds, 2),
            ["frameMs"] = Spread(frames),
            ["updateMs"] = Spread(updates),
            ["phoneMs"] = Spread(phone),
            ["slowestFrames"] = new JArray(slowest.UnorderedItems.OrderByDescending(f => f.Priority).Select(f => f.Element)),
            ["allocatedPerFrame"] = Spread(allocated)["p50"],
            ["allocatedMb"] = Math.Round(allocated.Sum() / (1 << 20), 1),
            ["draws"] = Drawing.DrawCount,
            ["triangles"] = Drawing.TriangleCount,
            ["skippedPictures"] = Drawing.SkippedCount - skippedBefore,
            ["peakMemoryMb"] = Process.GetCurrentProcess().PeakWorkingSet64 >> 20,
            ["events"] = events,
        }.ToString(Formatting.Indented));
    }

    static JObject Spread(List<double> values)
    {
        // Sorts the caller's list in place, so the order of the frames is lost after Write.
        values.Sort();
        // The rank is cut down to a whole index: of 10 values p95 takes index 8 (9 * 0.95 = 8.55)
        // and p50 index 4. An empty list gives 0.
        double At(double part) => values.Count == 0 ? 0 : Math.Round(values[(int)((values.Count - 1) * part)], 2);
        return new JObject { ["p50"] = At(0.5), ["p95"] = At(0.95), ["max"] = At(1) };
    }
}
