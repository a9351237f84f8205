/*
 * Keeps the debug settings' names and words the progress of an update download. GetDownloadString
 * fetches a localized text and fills its two places, first with the bytes so far and then with the
 * total, both in one unit. The first fill uses up its marker, so the second finds the next.
 */
using System.Globalization;
using App.Common.Localization;
using framework.common;

namespace Boot;

/// <summary>A download so far, in bytes.</summary>
public struct DownloadStatus
{
    public ulong TotalBytes, DownloadedBytes;
}

public static class HotUpdate
{
    public const string cDebugIp = "asset_bundle_ip";
    public const string cDebugFlag = "asset_bundle_open_key";
    public const string cFileName = "catalog_1.2.0.json";

    /// <summary>What a question about an update would say.</summary>
    public struct ErrorDialog
    {
        public string title, content, negative, positive;
        public bool showCancel;
    }

    public struct DialogResult
    {
        public bool positive, negative, canceled;
    }

    /// <summary>
    /// Null until first read, then kept; a test reset clears it so that the setting is read again.
    /// </summary>
    static string _debugIp;

    static HotUpdate() => TestReset.Register(static () => _debugIp = null);

    /// <summary>A developer's machine, or an empty text.</summary>
    public static string DebugIp => _debugIp ??= SharePreferenceBridge.GetString(cDebugIp);

    public static string GetDownloadString(DownloadStatus status)
    {
        // The total picks the unit for both numbers, and the bounds are exclusive: exactly 1048576
        // bytes still reads as 1,024.00KB, one byte more as 01.00MB.
        var (unit, size) = status.TotalBytes switch
        {
            > 1 << 30 => ("GB", 1 << 30),
            > 1 << 20 => ("MB", 1 << 20),
            _ => ("KB", 1 << 10),
        };
        string text = LanguageManager.Instance.GetStringForKey("settings_hotfix_total_update");
        return Fill(Fill(text, Format(status.DownloadedBytes)), Format(status.TotalBytes));

        string Format(ulong bytes) => string.Format(CultureInfo.InvariantCulture, "{0:0,0.00}", (float)bytes / size) + unit;
    }

    static string Fill(string text, string value)
    {
        int at = text.IndexOf("%s%s", System.StringComparison.Ordinal);
        // The marker is four characters long, hence at + 4; a text without one comes back
        // unchanged.
        return at < 0 ? text : text[..at] + value + text[(at + 4)..];
    }
}
