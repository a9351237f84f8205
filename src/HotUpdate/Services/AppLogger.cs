/*
 * Shapes log lines as [tag]-[caller]:content and hands them to the native log, with Log as the one
 * way out.
 */
using System.Runtime.CompilerServices;

/// <summary>Lines for the host's log that name their part of the app.</summary>
public static class AppLogger
{
    public enum NetLogType { Request, Success, Fail, Timeout }

    public static void Log(string logTag, string content, LogKind type = LogKind.Info, [CallerMemberName] string callerName = "") =>
        NativeUtil.LogService($"[{logTag}]-[{callerName}]:{content}", type);

    /// <summary>
    /// The caller's name is passed on by hand; otherwise the compiler would put LogModuleEntry in
    /// its place.
    /// </summary>
    public static void LogModuleEntry(string logTag, string content, [CallerMemberName] string callerName = "") =>
        Log(logTag, content ?? "", LogKind.Info, callerName);

    /// <summary>
    /// A failure reads {Fail + url + msg}; Fail and Timeout are logged as errors.
    /// </summary>
    public static void LogNet(NetLogType type, string logTag, string url, string msg, [CallerMemberName] string callerName = "") =>
        Log(logTag, $"{{{type} + {url} + {msg}}}", type is NetLogType.Fail or NetLogType.Timeout ? LogKind.Error : LogKind.Info, callerName);
}
