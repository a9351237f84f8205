using System;
using System.Collections.Generic;

namespace framework.common;

/// <summary>Nearly all state here lives as long as the process. Whoever keeps some says how to drop it, for tests that need a fresh start.</summary>
static class TestReset
{
    static readonly List<Action> resets = [];

    /// <summary>Counts the fresh starts, so that what an earlier one left to the garbage collector can be told apart.</summary>
    internal static int Run { get; private set; }

    internal static void Register(Action reset)
    {
        lock (resets)
            resets.Add(reset);
    }

    internal static void ResetForTests()
    {
        Action[] all;
        lock (resets)
            all = resets.ToArray();
        Run++;
        for (int i = all.Length - 1; i >= 0; i--)
            all[i]();
    }
}
