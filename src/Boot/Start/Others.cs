using System;

namespace AppBoot.Others;

/// <summary>Keys and values for the debug console, when there is one.</summary>
public static class Others
{
    static Action<string, string> sink;

    static Others() => framework.common.TestReset.Register(static () => sink = null);

    public static void SetSink(Action<string, string> action) => sink = action;

    public static void Show(string key, string value) => sink?.Invoke(key, value);
}
