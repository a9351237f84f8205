/*
 * Keeps small facts in LocalStorage, such as the last location, the first sign-in and which hints
 * are done with. The location entries have fixed keys, so all users of the device share them. The
 * other keys go through DataManager.MyKey or start with the user's id, and are built at each call,
 * so they follow a change of user.
 */
using System;
using System.Globalization;

/// <summary>What squares remember on this device.</summary>
public static class SquareDiskCacheHelper
{
    const string LastLocation = "SaveLastLocationInfo", LastLocationDetail = "SaveLastLocationDetailInfo";
    const string HintClosed = "IsFloatingHintBubbleClosed";
    const string HintAfterStatus = "CanShowFloatingHintBubbleFromStatusPost", HintAfterDress = "CanShowFloatingHintBubbleFromDress";

    static string FirstSignIn => DataManager.MyKey("SignInToTheDeviceForTheFirstTime");
    static string LastAmoret => DataManager.MyKey("LastEnterAmoretTime");

    /// <summary>True only at the first call for each user.</summary>
    public static bool CheckAndSetTheFirstLogin()
    {
        bool isFirst = CheckTheFirstLogin();
        if (isFirst)
            LocalStorage.SetBool(FirstSignIn, false);
        return isFirst;
    }

    /// <summary>
    /// A missing entry counts as the first time. Asking here changes nothing, while
    /// CheckAndSetTheFirstLogin stores false.
    /// </summary>
    public static bool CheckTheFirstLogin() => LocalStorage.GetBool(FirstSignIn, true);

    public static void SetLastLocationInfo(LocationInfo location) => LocalStorage.SetObject(LastLocation, location);
    public static LocationInfo GetLastLocationInfo() => LocalStorage.GetObject<LocationInfo>(LastLocation);

    public static void SetLastLocationDetailInfo(LocationDetailInfo address) => LocalStorage.SetObject(LastLocationDetail, address);
    public static LocationDetailInfo GetLastLocationDetailInfo() => LocalStorage.GetObject<LocationDetailInfo>(LastLocationDetail);

    /// <summary>
    /// CheckAmoretInactivity parses this same round-trip format in the invariant culture, so change
    /// both together.
    /// </summary>
    public static void SetLastEnterAmoretTime() => LocalStorage.SetString(LastAmoret, Time.Local.ToString("o", CultureInfo.InvariantCulture));

    /// <summary>Whether so many milliseconds have passed since; false when it never was.</summary>
    public static bool CheckAmoretInactivity(double milliseconds) =>
        DateTime.TryParse(LocalStorage.GetString(LastAmoret), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var last)
        && (Time.Local - last).TotalMilliseconds >= milliseconds;

    // Of the user who is signed in; nothing takes them back.
    public static bool CheckIsFloatingHintBubbleClosed() => IsSet(HintClosed);
    public static void SetIsFloatingHintBubbleClosed() => Set(HintClosed);
    public static bool CheckCanShowFloatingHintBubbleFromStatusPost() => IsSet(HintAfterStatus);
    public static void SetCanShowFloatingHintBubbleFromStatusPost() => Set(HintAfterStatus);
    public static bool CheckCanShowFloatingHintBubbleFromDress() => IsSet(HintAfterDress);
    public static void SetCanShowFloatingHintBubbleFromDress() => Set(HintAfterDress);

    /// <summary>
    /// For a user id of 42 the key is 42IsFloatingHintBubbleClosed. Set must build it the same way,
    /// and another form would lose the flags already stored.
    /// </summary>
    static bool IsSet(string name) => LocalStorage.GetBool(DataManager.GetMyUid() + name);
    static void Set(string name) => LocalStorage.SetBool(DataManager.GetMyUid() + name, true);
}
