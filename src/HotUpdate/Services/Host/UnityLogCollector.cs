/*
 * Writes each message to the local log and sends it to the host's log service with level, tag,
 * process, thread and source position. The public methods differ only in the level they pass to
 * LogInternal, which does all the work. The source position comes from the call stack, so the
 * number of calls between caller and LogInternal is part of the contract.
 */
using System;
using System.Diagnostics;
using System.Runtime.CompilerServices;

/// <summary>Log lines for the host's log, with the place they come from.</summary>
public static class UnityLogCollector
{
    const string DefaultTag = "[UnityLogService]";

    /// <summary>
    /// The numbers are sent to the host and also compared, so order matters: VERBOSE is 0 because
    /// it follows -1, and FATAL is 5.
    /// </summary>
    public enum LogLevel { UNRECOGNIZED = -1, VERBOSE, DEBUG, INFO, WARNING, ERROR, FATAL }

    class Line
    {
        public int logLevel;
        public string info, tag, fileName, funcName;
        public int pid, tid, line;
    }

    // Two frames lie between the caller and the reading of the stack: none may be folded into another.
    [MethodImpl(MethodImplOptions.NoInlining)] public static void LogVerbose(string message, string tag = null) => LogInternal(message, LogLevel.VERBOSE, tag);
    [MethodImpl(MethodImplOptions.NoInlining)] public static void LogDebug(string message, string tag = null) => LogInternal(message, LogLevel.DEBUG, tag);
    [MethodImpl(MethodImplOptions.NoInlining)] public static void LogInfo(string message, string tag = null) => LogInternal(message, LogLevel.INFO, tag);
    [MethodImpl(MethodImplOptions.NoInlining)] public static void LogWarning(string message, string tag = null) => LogInternal(message, LogLevel.WARNING, tag);
    [MethodImpl(MethodImplOptions.NoInlining)] public static void LogError(string message, string tag = null) => LogInternal(message, LogLevel.ERROR, tag);
    [MethodImpl(MethodImplOptions.NoInlining)] public static void LogFatal(string message, string tag = null) => LogInternal(message, LogLevel.FATAL, tag);

    [MethodImpl(MethodImplOptions.NoInlining)]
    static void LogInternal(string message, LogLevel level, string tag)
    {
        var frame = new StackFrame(2, needFileInfo: true);
        tag ??= DefaultTag;
        string text = $"[{tag}] {message}";
        // ERROR and FATAL share the local error log; VERBOSE, DEBUG and INFO share the debug log.
        // The host still gets the exact level.
        if (level >= LogLevel.ERROR)
            Log.Error(text);
        else if (level == LogLevel.WARNING)
            Log.Warning(text);
        else
            Log.Debug(text);
        // The host receives the bare message, with the tag in a field of its own instead of as a
        // prefix.
        NativeManager.SendNativeService("LogService", "log", new Line
        {
            logLevel = (int)level,
            info = message,
            tag = tag,
            fileName = frame.GetFileName(),
            funcName = frame.GetMethod()?.Name,
            pid = Environment.ProcessId,
            tid = Environment.CurrentManagedThreadId,
            line = frame.GetFileLineNumber(),
        });
    }
}
