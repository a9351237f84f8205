/*
 * Holds tuning values by key in one static dictionary and works out the quality level in force. A
 * level that the user picked wins; with none, or with Auto, the stored device level counts. The
 * static constructor registers a reset that empties the dictionary and sets the feature on screen
 * back to none.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

/// <summary>The feature on screen; tuning keys begin with its name.</summary>
public enum LogicMoudleType
{
    none, fitting_room, personal_space, showoff, personal_page, im_page, square_page, square_particulars_page, echo_page, userTutorial,
    personal_page_space, floating_main, rumbalo_prepare, rumbalo_gaming, kivkivshow, ktv, IntimateSquare, LocalBuddy, BlindBox, NewUserOnboarding,
    general_voice_room,
}

// Tuning values by key, and what the user has chosen.
public static partial class DynamicPerformanceUtility
{
    const string KeyQualitySetting = "key_quality_setting";

    static readonly Dictionary<string, object> values = [];

    static DynamicPerformanceUtility() => TestReset.Register(static () =>
    {
        values.Clear();
        logicMoudleType = LogicMoudleType.none;
    });

    public static LogicMoudleType logicMoudleType { get; set; }

    /// <summary>Replaces what the device's level gives.</summary>
    public static void SetValue(string key, object value) => values[key] = value;

    /// <summary>
    /// Converts at each read, with the invariant culture, so a stored "0.5" reads as a half in any
    /// language. An unknown key gives false and the default; a stored value that does not convert
    /// to T throws.
    /// </summary>
    public static bool TryGetValueByKey<T>(string key, out T value)
    {
        bool known = values.TryGetValue(key, out var stored);
        value = known ? (T)Convert.ChangeType(stored, typeof(T), CultureInfo.InvariantCulture) : default;
        return known;
    }

    public static T GetValueByKey<T>(string key, T defaultValue) => TryGetValueByKey<T>(key, out var value) ? value : defaultValue;

    struct QualityChoice
    {
        public bool auto_quality;
        public byte quality_level;
    }

    public static UserSettingQualityLevel GetCurrentUserSettingQualityLevel()
    {
        if (HostEndpoint.Store == null)
            return UserSettingQualityLevel.None;
        try
        {
            // With nothing saved, "{}" leaves both fields at their defaults, and level 0 is None.
            var choice = Json.Read<QualityChoice>(SharePreferenceBridge.GetString(KeyQualitySetting, "{}"));
            return choice.auto_quality ? UserSettingQualityLevel.Auto : (UserSettingQualityLevel)choice.quality_level;
        }
        catch (Newtonsoft.Json.JsonException)
        {
            return UserSettingQualityLevel.None;
        }
    }

    /// <summary>
    /// The casts hold because the enums number None to Super alike, 0 to 4: the user's High is 3
    /// and stays High. Auto is 5 and has no counterpart, so it must be sorted out before the cast.
    /// </summary>
    public static QualityLevel GetCurrentQualityLevel() =>
        GetCurrentUserSettingQualityLevel() is var choice and not (UserSettingQualityLevel.None or UserSettingQualityLevel.Auto)
            ? (QualityLevel)choice
            : (QualityLevel)GetCurrentDeviceLevel();
}
