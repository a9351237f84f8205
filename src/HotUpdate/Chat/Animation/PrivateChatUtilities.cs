/// <summary>Every log line of the chat goes through here.</summary>
public static class PrivateChatUtilities
{
    public const string LogTag = "<color=#00ff00>[PrivateChat]</color>";

    /// <summary>
    /// The frame number is read at each call, so lines of the same frame can be matched: frame 120
    /// puts [120] between tag and text.
    /// </summary>
    public static string GetLogPrefix() => $"{LogTag}[{Time.Frame}]";

    public static void Log(string text) => YLog.Debug(GetLogPrefix() + text);
    public static void LogWarning(string text) => YLog.Warning(GetLogPrefix() + text);
    public static void LogError(string text) => YLog.Error(GetLogPrefix() + text);
}
