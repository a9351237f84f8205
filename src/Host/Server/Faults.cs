using System;
using System.Collections.Generic;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Server;

/// <summary>
/// Server paths that misbehave on demand: {"path", "status"} fails, "delay" answers late, "silent" never answers.
/// A path ending in "*" stands for all that begin so. A fault without a path ends them all.
/// </summary>
public sealed class Faults
{
    readonly Dictionary<string, Fault> byPath = [];

    /// <summary>Whose phone doesn't reach the server; null for nobody's.</summary>
    internal string CutOff;

    public readonly record struct Fault(int Status, double Delay, bool Silent);

    public void Set(JObject fault)
    {
        var path = fault.Get("path", "").Trim('/');
        if (path == "") byPath.Clear();
        else if (fault.ContainsKey("status") || fault.ContainsKey("delay") || fault.ContainsKey("silent"))
            byPath[path] = new Fault(fault.Get<int>("status"), fault.Get<double>("delay"), fault.Get<bool>("silent"));
        else byPath.Remove(path);
    }

    public Fault Of(string path)
    {
        if (byPath.TryGetValue(path, out var exact)) return exact;
        foreach (var (pattern, fault) in byPath)
            if (pattern.EndsWith('*') && path.StartsWith(pattern[..^1], StringComparison.Ordinal)) return fault;
        return default;
    }
}
