/*
 * Prefixes log lines with a coloured tag and the frame number, with one config class for each tag.
 * The type argument of MyDebug picks the config, GetLogPrefix creates it on first use, and the
 * logging methods hand the finished line to Engine.Log or YLog.
 */
using System;

/// <summary>The word in front of one manager's lines.</summary>
public class LogConfigBase
{
    /// <summary>
    /// Null unless overridden, and then nothing stands before the frame.
    /// </summary>
    public virtual string LogTag { get; }
}

public class CommonLogConfig : LogConfigBase
{
    public override string LogTag => "<color=#777700>[CommonLogConfig]</color>";
}

public class NaContainerLogConfig : LogConfigBase
{
    public override string LogTag => "<color=#770000>[NaContainer]</color>";
}

public class FloatingBoatMgrLogConfig : LogConfigBase
{
    public override string LogTag => "<color=#006600>[FloatingBoatMgr]</color>";
}

public class QuicklyShowOffMgrLogConfig : LogConfigBase
{
    public override string LogTag => "<color=#005500>[QuicklyShowOffMgr]</color>";
}

public class LudoPlatformMgrLogConfig : LogConfigBase
{
    public override string LogTag => "<color=#770000>[LudoPlatformMgr]</color>";
}

public class LudoSnapshotMgrLogConfig : LogConfigBase
{
    public override string LogTag => "<color=#660000>[LudoSnapshotMgr]</color>";
}

/// <summary>A log whose lines carry a manager's tag and the frame.</summary>
public static class MyDebug<T> where T : LogConfigBase
{
    /// <summary>
    /// A static field of a generic class exists once per T, so configs don't mix.
    /// </summary>
    static T config;

    /// <summary>
    /// A config's constructor may be private, but must take no arguments.
    /// </summary>
    public static string GetLogPrefix() => $"{(config ??= (T)Activator.CreateInstance(typeof(T), nonPublic: true)).LogTag}[{Time.Frame}]";

    /// <summary>Silent for the public unless it is meant for them too.</summary>
    public static void Log(string content, bool always = false)
    {
        if (always || !APIEnvironmentUtility.IsOnlineEnvironment())
            LogAlways(content);
    }

    public static void LogAlways(string content) => Engine.Log.Info(GetLogPrefix() + content);

    public static void LogWarning(string content) => YLog.Warning(GetLogPrefix() + content);

    public static void LogError(string content) => YLog.Error(GetLogPrefix() + content);

    public static void AssertAndThrow(bool condition, string content)
    {
        // The text is built by the caller even when the condition holds.
        if (!condition)
            throw new Exception($"{GetLogPrefix()}Assert failed: {content}");
    }

    /// <summary>
    /// Makes no check itself; whether the line shows is up to YLog.Debug.
    /// </summary>
    public static void LogOnlyWhenEditor(string content) => YLog.Debug(GetLogPrefix() + content);
}
