using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.CompilerServices;

public static partial class NativeUtil
{
    const string LogTag = "[UnityLogService]";

    struct LogRecord
    {
        public string tag, info, fileName, funcName;
        public int pid, tid, line, logLevel;
    }

    /// <summary>A line for the engine's log and for the host's, which also hears who wrote it.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void LogService(string message, LogKind logType = LogKind.Info, string tag = LogTag, object context = null, int skipFrames = 1,
        [CallerFilePath] string file = null, [CallerLineNumber] int line = 0)
    {
        switch (logType)
        {
            case LogKind.Info:
                Log.Info(message);
                break;
            case LogKind.Warning:
                Log.Warning(message);
                break;
            case LogKind.Error:
                Log.Error(message);
                break;
        }
        var method = new StackFrame(skipFrames).GetMethod();
        NativeManager.SendNativeService("LogService", "log", new LogRecord
        {
            tag = tag,
            info = message,
            fileName = Path.GetFileName(file) ?? "UnknownFile",
            funcName = method == null
                ? "UnknownMethod"
                : $"{method.DeclaringType?.FullName}.{method.Name}({string.Join(", ", method.GetParameters().Select(p => $"{p.ParameterType.Name} {p.Name}"))})",
            pid = Environment.ProcessId,
            tid = Environment.CurrentManagedThreadId,
            line = line,
            logLevel = logType switch { LogKind.Warning => 3, LogKind.Error => 4, LogKind.Exception => 5, _ => 1 },
        });
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void LogService(Exception exception, string tag = LogTag, object context = null,
        [CallerFilePath] string file = null, [CallerLineNumber] int line = 0) =>
        LogService(exception.ToString(), LogKind.Exception, tag, context, 2, file, line);
}
