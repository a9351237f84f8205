/*
 * Runs the loop in frames of a given length and resets the static time scale after each test.
 */
using System;
using Boot.Tests;

namespace HotUpdate.Tests;

/// <summary>The real loop without a host.</summary>
public abstract class RunningTest : FreshStart
{
    public override void Dispose()
    {
        Time.Scale = 1;
        base.Dispose();
    }

    protected static void Frame(int count, double seconds)
    {
        for (int i = 0; i < count; i++)
            Loop.Frame(seconds);
    }
}
