using System;

namespace Engine;

public enum LogKind { Info, Warning, Error, Exception }

/// <summary>The engine's log. Listeners get every line; without any it goes to the console.</summary>
public static class Log
{
    /// <summary>Text, stack trace, kind. Called on the thread that logs.</summary>
    public static event Action<string, string, LogKind> Received;

    /// <summary>A developer's sink for chatter that is off by default.</summary>
    public static Action<string> DebugSink;

    public static void Info(string text) => Write(text, "", LogKind.Info);
    public static void Warning(string text) => Write(text, "", LogKind.Warning);
    public static void Error(string text) => Write(text, Environment.StackTrace, LogKind.Error);
    public static void Exception(Exception e, string context = null) =>
        Write(context == null ? $"{e.GetType().Name}: {e.Message}" : $"{context}: {e.GetType().Name}: {e.Message}", e.ToString(), LogKind.Exception);

    public static void Debug(string text)
    {
        if (DebugSink != null)
            DebugSink(text);
    }

    public static void Write(string text, string trace, LogKind kind)
    {
        if (kind >= LogKind.Error)
            Console.Error.WriteLine(kind == LogKind.Exception ? text + "\n" + trace : text);
        else
            Console.WriteLine(text);
        Received?.Invoke(text, trace, kind);
    }
}
