/// <summary>Facts that features share for the run.</summary>
public static partial class CacheUtility
{
    /// <summary>The host's version as one number.</summary>
    public static int AppVersion { get; set; }

    public static VersionNumber AppVersionNumber { get; set; }

    /// <summary>A new user's avatar greets once: after a start, and after signing out.</summary>
    public static bool SquarePlayNewUserTag { get; set; } = true;

    /// <summary>2.3.1.x gives 2310, 2.10.1.x gives 2101; 0 for anything but four parts.</summary>
    public static int ConvertAppVersion(string version)
    {
        if (string.IsNullOrEmpty(version))
            YLog.Error("ConvertAppVersion: input is null or empty");
        if (version?.Split('.') is not { Length: 4 } parts)
            return 0;
        string digits = parts[0] + parts[1] + parts[2];
        return int.Parse(digits) * (digits.Length == 3 ? 10 : 1);
    }

    /// <summary>Kept on the device as one text; none of them may hold a comma.</summary>
    public static void SaveListToPlayerPrefs(string key, System.Collections.Generic.IEnumerable<string> list) => Engine.Preferences.SetText(key, string.Join(',', list));

    public static System.Collections.Generic.List<string> LoadListFromPlayerPrefs(string key) =>
        Engine.Preferences.GetText(key, "") is { Length: > 0 } kept ? [.. kept.Split(',')] : [];
}
