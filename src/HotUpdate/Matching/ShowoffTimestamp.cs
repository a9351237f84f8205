/// <summary>When the user last showed something off.</summary>
public static class ShowoffTimestamp
{
    const string KeyPrefix = "ShowoffTimestamp";
    /// <summary>
    /// 48 hours in seconds, the unit in which the time is saved.
    /// </summary>
    const long LongTime = 48 * 3600;

    /// <summary>
    /// The user's id is part of the key, so each account has its own time.
    /// </summary>
    public static string GetKey(string uid) => $"{KeyPrefix}_{uid}";

    public static long GetLastShowoffTimestamp() => DataManager.GetMyUid() is { Length: > 0 } uid ? SharePreference.GetLong(GetKey(uid)) : 0;

    public static void SetLastShowoffTimestamp()
    {
        if (DataManager.GetMyUid() is { Length: > 0 } uid)
            SharePreference.SaveLong(GetKey(uid), TimeUtility.GetTimeStampSecond());
    }

    public static bool IsLongTimeNot()
    {
        long now = TimeUtility.GetTimeStampSecond(), last = GetLastShowoffTimestamp();
        // Exactly 172800 seconds is not yet long. Without a user id the last time is 0, which
        // counts as long ago.
        bool isLong = now - last > LongTime;
        NativeMapLog.Log($"{now - last} = {now} - {last}, {isLong}");
        return isLong;
    }

    public static void TestClearLastShowoffTimestamp()
    {
        if (DataManager.GetMyUid() is { Length: > 0 } uid)
            SharePreference.DeleteValue(GetKey(uid));
    }
}
