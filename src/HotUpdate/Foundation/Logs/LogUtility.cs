/*
 * Static shortcuts that fill in a level and a channel and pass the rest to the one LogManager. The
 * overloads without a channel hand over to those with one, and these call LogManager.Log, LogColor
 * or LogException, where the filters apply and the text is formatted. The Safe forms format here
 * and go to LogFile instead. The toast methods are separate: they show text to the player, and one
 * of them logs it as well.
 */
using System;
using LogLevel = LogManager.LogLevel;
using LogType = LogManager.LogType;

/// <summary>Short forms of <see cref="LogManager"/>. Features log through <see cref="YLog"/>.</summary>
public static class LogUtility
{
    /// <summary>
    /// Components run from 0 to 1; on a scale of 255 the yellow is 255, 235, 4.
    /// </summary>
    static readonly Color green = new(0, 1, 0), cyan = new(0, 1, 1), yellow = new(1, 0.92156863f, 0.015686275f);

    /// <summary>
    /// False until someone sets it, and until then ShowMessage shows nothing.
    /// </summary>
    public static bool NeedShowToast;

    static LogManager Logs => LogManager.Instance;

    public static void Log(string format, params object[] args) => Logs.Log(LogLevel.Info, LogType.Main, format, args);
    public static void LogFormat(string format, params object[] args) => Log(format, args);
    public static void Log(LogType logType, string format, params object[] args) => Logs.Log(LogLevel.Info, logType, format, args);
    public static void LogColor(Color clr, LogType logType, string format, params object[] args) => Logs.LogColor(LogLevel.Info, logType, clr, format, args);
    /// <summary>
    /// Without a channel, coloured lines go to System, whereas the plain forms go to Main. LogData,
    /// LogNet and LogCache come through here, so switching System off silences all three.
    /// </summary>
    public static void LogColor(Color clr, string msg, params object[] args) => LogColor(clr, LogType.System, msg, args);
    /// <summary>
    /// The prefix becomes part of the format, so the placeholders in msg keep their numbers: "{0}
    /// rows" with 5 gives "LogData 5 rows".
    /// </summary>
    public static void LogData(string msg, params object[] args) => LogColor(green, "LogData " + msg, args);
    public static void LogNet(string msg, params object[] args) => LogColor(cyan, "LogNet " + msg, args);
    public static void LogCache(string msg, params object[] args) => LogColor(yellow, "LogCache " + msg, args);

    public static void LogDebug(string format, params object[] args) => LogDebug(LogType.Main, format, args);
    public static void LogDebug(LogType logType, string format, params object[] args) => Logs.Log(LogLevel.Debug, logType, format, args);
    /// <summary>
    /// Unlike LogColor, the coloured debug form without a channel uses Main.
    /// </summary>
    public static void LogDebug(Color clr, string format, params object[] args) => LogDebug(clr, LogType.Main, format, args);
    public static void LogDebug(Color clr, LogType logType, string format, params object[] args) => Logs.LogColor(LogLevel.Debug, logType, clr, format, args);

    public static void LogWarning(string format, params object[] args) => LogWarning(LogType.Main, format, args);
    public static void LogWarningFormat(string format, params object[] args) => LogWarning(LogType.Main, format, args);
    public static void LogWarning(LogType logType, string format, params object[] args) => Logs.Log(LogLevel.Warning, logType, format, args);

    public static void LogError(string format, params object[] args) => LogError(LogType.Main, format, args);
    public static void LogErrorFormat(string format, params object[] args) => LogError(LogType.Main, format, args);
    public static void LogError(LogType logType, string format, params object[] args) => Logs.Log(LogLevel.Error, logType, format, args);

    public static void Assert(bool condition, string format, params object[] args) => Assert(condition, LogType.Main, format, args);

    /// <summary>
    /// A false condition only logs at level Assert; nothing is thrown and the caller goes on. The
    /// arguments are evaluated even when the condition holds.
    /// </summary>
    public static void Assert(bool condition, LogType logType, string format, params object[] args)
    {
        if (!condition)
            Logs.Log(LogLevel.Assert, logType, format, args);
    }

    public static void LogException(LogType logType, Exception e, string format, params object[] args) => Logs.LogException(logType, e, format, args);
    /// <summary>
    /// For a fault without an exception object: the null makes LogManager write the text alone,
    /// still at level Exception.
    /// </summary>
    public static void LogException(LogType logType, string format, params object[] args) => Logs.LogException(logType, null, format, args);

    // Straight to the file, whatever is filtered.
    public static void LogSafe(string format, params object[] args) => Logs.LogFile(LogManager.MessageKind.Log, LogManager.Fill(format, args));
    /// <summary>
    /// Level and channel are not asked, yet the manager must be initialized and its File method on,
    /// or the line is dropped.
    /// </summary>
    public static void LogWarningSafe(string format, params object[] args) => Logs.LogFile(LogManager.MessageKind.Warning, LogManager.Fill(format, args));
    public static void LogErrorSafe(string format, params object[] args) => Logs.LogFile(LogManager.MessageKind.Error, LogManager.Fill(format, args));

    // For the workshop only.
    public static void LogEditor(string format, params object[] args) { }
    /// <summary>
    /// The bodies are empty, but callers still evaluate the arguments.
    /// </summary>
    public static void LogEditor(LogType logType, string format, params object[] args) { }
    public static void LogEditor(Color clr, string format, params object[] args) { }
    public static void LogEditor(Color clr, LogType logType, string format, params object[] args) { }

    public static void ShowMessage(string str)
    {
        if (NeedShowToast)
            NativeToastWidget.Instance.ShowToast(str);
    }

    public static void ShowMessageToast(string str)
    {
        // The text is logged whether or not the toast was shown, on System and with the LogData
        // prefix.
        ShowMessage(str);
        LogData(str);
    }
}
