/*
 * Writes log lines for the home page and for the map, with a coloured tag and the frame number in
 * front. Both static classes hold a PrefixedLog, which drops ordinary lines in the online
 * environment unless they are marked always. Warnings and errors take only the prefix from it and
 * go straight to YLog, past that check.
 */
using System;

/// <summary>Lines of the home page, its avatar and its pages.</summary>
public static class HomePageLog
{
    static readonly PrefixedLog log = new("<color=#007700>[HomePage]</color>");

    public static string GetLogPrefix() => log.Prefix;

    public static void Log(string content, bool always = false) => log.Debug(content, always);
    public static void LogAlways(string content) => log.Debug(content, true);
    /// <summary>
    /// Passes true just as LogAlways does, so the line is written online too.
    /// </summary>
    public static void LogOnlyWhenEditor(string content) => log.Debug(content, true);
    public static void LogWarning(string content) => YLog.Warning(log.Prefix + content);
    public static void LogError(string content) => YLog.Error(log.Prefix + content);
    public static void LogError(Exception exception, string content) => YLog.Error(exception, log.Prefix + content);
    public static void AssertAndThrow(bool condition, string content) => log.Assert(condition, content);
}

/// <summary>Lines of the map.</summary>
public static class NativeMapLog
{
    static readonly PrefixedLog log = new("<color=#007700>[Map]</color>");

    public static void Log(string content, bool always = false) => log.Debug(content, always);
    public static void LogAlways(string content) => log.Debug(content, true);
    public static void LogOnlyWhenEditor(string content) => log.Debug(content, true);
    public static void LogWarning(string content) => YLog.Warning(log.Prefix + content);
    public static void LogError(string content) => YLog.Error(log.Prefix + content);
    public static void AssertAndThrow(bool condition, string content) => log.Assert(condition, content);
}

sealed class PrefixedLog(string tag)
{
    /// <summary>
    /// Put together on each read, so that the frame is the current one: in frame 120 the tag is
    /// followed by [120].
    /// </summary>
    public string Prefix => $"{tag}[{Time.Frame}]";

    public void Debug(string content, bool always)
    {
        // The check spares only the prefix and the write; the caller has built content by then.
        if (always || !APIEnvironmentUtility.IsOnlineEnvironment())
            YLog.Debug(Prefix + content);
    }

    public void Assert(bool condition, string content)
    {
        if (!condition)
            throw new Exception(Prefix + "Assert failed: " + content);
    }
}
