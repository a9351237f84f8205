using System;
using System.Runtime.CompilerServices;
using Engine;

namespace framework.common;

/// <summary>
/// Where everything reports. Errors and warnings reach the engine's log and the file of the data folder; the rest only a
/// developer's <see cref="Log.DebugSink"/>, and its interpolated texts aren't even built without one.
/// </summary>
public static class YLog
{
    /// <summary>That nothing comes of what somebody left when they signed out is no fault.</summary>
    public static void Error(string message)
    {
        if (Errand.IsOver)
            Log.Warning(message);
        else
            Log.Error(message);
    }

    /// <summary>Puts the text in front of the exception's own message, for every later reader too.</summary>
    public static void Error(Exception exception, string message)
    {
        if (string.IsNullOrEmpty(message))
        {
            Log.Exception(exception);
            return;
        }
        ref string stored = ref StoredMessage(exception);
        stored = message + " : " + (stored ?? exception.Message);
        // Some classes compute their message and never show the stored one.
        bool shows = exception.Message.StartsWith(message, StringComparison.Ordinal);
        Log.Exception(exception, shows ? null : message);
    }

    /// <summary>Nothing failed, but it is worth keeping.</summary>
    public static void Notice(string message) => Log.Info(message);

    public static void Debug(string message) => Log.Debug(message);

    public static void Debug(LogText message)
    {
        if (Log.DebugSink != null)
            Log.Debug(message.ToString());
    }

    public static void Debug(E_LogType channel, LogText message)
    {
        if (Log.DebugSink != null)
            Log.Debug($"[{channel}] {message.ToString()}");
    }

    public static void Debug(E_LogType channel, string message) => Channel(channel.ToString(), message);
    public static void Debug(Color color, string message) => Log.Debug(message);
    public static void Debug(E_LogType channel, Color color, string message) => Channel(channel.ToString(), message);

    public static void Warning(string message) => Log.Warning(message);
    public static void Warning(E_LogType channel, string message) => Log.Warning($"[{channel}] {message}");

    public static void LogToScreen(string message) => Log.Debug(message);
    public static void Ludo(string message) => Channel(nameof(Ludo), message);
    public static void LudoTest(string message) => Channel(nameof(LudoTest), message);
    public static void Med(string message) => Channel(nameof(Med), message);
    public static void DevChannel1(string message) => Channel(nameof(DevChannel1), message);
    public static void DevChannel2(string message) => Channel(nameof(DevChannel2), message);
    public static void DevChannel3(string message) => Channel(nameof(DevChannel3), message);
    public static void DevChannel4(string message) => Channel(nameof(DevChannel4), message);
    public static void DevChannel5(string message) => Channel(nameof(DevChannel5), message);
    public static void DevChannel6(string message) => Channel(nameof(DevChannel6), message);

    static void Channel(string channel, string message)
    {
        if (Log.DebugSink != null)
            Log.Debug($"[{channel}] {message}");
    }

    [UnsafeAccessor(UnsafeAccessorKind.Field, Name = "_message")]
    static extern ref string StoredMessage(Exception exception);
}
