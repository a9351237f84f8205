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
sealed class Report
{
    readonly List<double> updates = [], frames = [], allocated = [];
    readonly JObject events = [];
    readonly long start = Stopwatch.GetTimestamp();
    long lastFrame;

    /// <summary>The first time that something happened, in milliseconds since the process began.</summary>
    public void Event(string name)
    {
        if (!events.ContainsKey(name))
            events[name] = Math.Round(Time.SinceStart * 1000);
    }

    /// <summary>One frame of the 3D part.</summary>
    public void Measure(double seconds)
    {
        long before = Stopwatch.GetTimestamp();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        Loop.Frame(seconds);
        allocated.Add(GC.GetAllocatedBytesForCurrentThread() - bytes);
        updates.Add(Stopwatch.GetElapsedTime(before).TotalMilliseconds);
        if (lastFrame != 0)
            frames.Add(Stopwatch.GetElapsedTime(lastFrame, before).TotalMilliseconds);
        lastFrame = before;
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
            ["allocatedPerFrame"] = Spread(allocated)["p50"],
            ["allocatedMb"] = Math.Round(allocated.Sum() / (1 << 20), 1),
            ["draws"] = Drawing.DrawCount,
            ["triangles"] = Drawing.TriangleCount,
            ["skippedPictures"] = Drawing.SkippedCount,
            ["peakMemoryMb"] = Process.GetCurrentProcess().PeakWorkingSet64 >> 20,
            ["events"] = events,
        }.ToString(Formatting.Indented));
    }

    static JObject Spread(List<double> values)
    {
        values.Sort();
        double At(double part) => values.Count == 0 ? 0 : Math.Round(values[(int)((values.Count - 1) * part)], 2);
        return new JObject { ["p50"] = At(0.5), ["p95"] = At(0.95), ["max"] = At(1) };
    }
}
