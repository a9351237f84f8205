/*
 * Makes an await resume in a later frame. The struct is its own awaiter and carries no data;
 * continuations wait in a static list until Run, which Loop.Frame calls after the routines,
 * resumes those from earlier frames.
 */
using System;
using System.Collections.Generic;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>What <see cref="Loop.NextFrame"/> gives.</summary>
public readonly struct FrameAwaitable : INotifyCompletion
{
    static List<(int Since, Action Go)> waiting = [], running = [];

    public FrameAwaitable GetAwaiter() => this;

    public bool IsCompleted => false;

    public void GetResult() { }

    public void OnCompleted(Action continuation) => waiting.Add((Time.Frame, continuation));

    internal static void Run()
    {
        if (waiting.Count == 0)
            return;
        (waiting, running) = (running, waiting);
        // New awaits land in the other list, so this one doesn't change while it is walked.
        foreach (var (since, go) in running)
        {
            // Awaited earlier in this same frame, so it is put back for the next.
            if (since == Time.Frame)
            {
                waiting.Add((since, go));
                continue;
            }
            try
            {
                go();
            }
            catch (Exception e)
            {
                Log.Exception(e, "asynchronous work");
            }
        }
        running.Clear();
    }
}
