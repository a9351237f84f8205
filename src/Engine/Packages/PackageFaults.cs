using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;

namespace Engine;

/// <summary>Late and failing files on demand: what a bad network does, for trying things out.</summary>
public static class PackageFaults
{
    static List<(string Path, double Delay, bool Fail)> faults = [];

    /// <param name="path">Part of an asset's path.</param>
    /// <param name="delay">Seconds; synchronous loads don't wait.</param>
    public static void Add(string path, double delay, bool fail) => faults = [.. faults, (path, delay, fail)];

    public static void Clear() => faults = [];

    /// <summary>As if it had to be fetched first.</summary>
    internal static bool Delays(string path) => faults.Exists(f => f.Delay > 0 && path.Contains(f.Path, StringComparison.Ordinal));

    internal static async Task Await(string path)
    {
        foreach (var (part, delay, _) in faults)
            if (path.Contains(part, StringComparison.Ordinal))
                await Task.Delay(TimeSpan.FromSeconds(delay), CancellationToken.None).ConfigureAwait(false);
        Check(path);
    }

    internal static void Check(string path)
    {
        foreach (var (part, _, fail) in faults)
            if (fail && path.Contains(part, StringComparison.Ordinal))
                throw new IOException("a fault was asked for");
    }
}
