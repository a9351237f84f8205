using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using System.Threading;

namespace Engine;

/// <summary>What pictures take.</summary>
public static partial class Drawing
{
    /// <summary>Seconds of the drawing thread for one of the last pictures; -1 until known.</summary>
    public static float ThreadTime => gpu?.Clock.ThreadSeconds ?? -1;

    /// <summary>Seconds of the graphics side for one of the last pictures; -1 until known.</summary>
    public static float PictureTime => gpu?.Clock.Seconds ?? -1;

    /// <summary>Every picture takes so much longer: to see how the program copes with a slow machine.</summary>
    public static TimeSpan Burden { get; set; }

    /// <summary>
    /// Draws what the cameras see now so many times, and waits for it. Returns the seconds for one; where the processor draws, those of all its cores:
    /// others may be at work, too.
    /// </summary>
    public static double Measure(int pictures)
    {
        Finish();
        var (began, busy) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
        for (int i = 0; i < pictures; i++)
        {
            Refresh();
            DrawFrame();
            List.Add(static gl => gl.Finish());
            Finish();
        }
        return (IsSoftware ? Environment.CpuUsage.TotalTime - busy : Stopwatch.GetElapsedTime(began)).TotalSeconds / pictures;
    }

    /// <summary>What each kind of draw takes of one picture, in seconds of all cores. The processor has to draw.</summary>
    public static IEnumerable<(string Step, double Seconds)> MeasureSteps(int pictures)
    {
        Finish();
        var steps = new StepClock();
        for (int i = 0; i < pictures; i++)
        {
            Refresh();
            List.Steps = steps;
            DrawFrame();
            Finish();
        }
        return steps.Taken.Select(step => (step.Key, step.Value.TotalSeconds / pictures)).OrderByDescending(static step => step.Item2);
    }

    static void Carry()
    {
        var burden = Burden;
        if (burden > TimeSpan.Zero)
            List.Add(_ => Thread.Sleep(burden));
    }
}
