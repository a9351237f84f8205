/*
 * Counts a user's requests per day in local storage and remembers whether the text tip is known.
 * The count is stored beside its day, and one from another day reads as 0, so nothing has to reset
 * it.
 */
using System;
using System.Globalization;

// How often somebody asks in a day, and which tips they know.
public partial class ShowOffWorld
{
    public const string DailyCountKey = "KEY_SHOW_OFF_DAILY_COUNT", txtFlag = "ShowOffTip_";
    public const int btnFlag = 100;

    /// <summary>The server may say another number.</summary>
    public static int DailyCountLimit = 100;

    static string MyCountKey => DailyCountKey + DataManager.GetMyUid();
    static string MyDayKey => MyCountKey + "_day";

    public static string GetTodayDate() => Time.Local.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);

    public static int GetDailyCount() => LocalStorage.GetString(MyDayKey) == GetTodayDate() ? LocalStorage.GetInt(MyCountKey) : 0;

    public static void IncrementDailyCount()
    {
        // The count is written before the day. The other way round, yesterday's 40 would pass for
        // today's and become 41 instead of 1.
        LocalStorage.SetInt(MyCountKey, GetDailyCount() + 1);
        LocalStorage.SetString(MyDayKey, GetTodayDate());
    }

    /// <summary>
    /// The limit itself still passes: with 100, a count of 100 gives false and 101 gives true.
    /// </summary>
    public static bool CheckIsDailyCountLimit() => GetDailyCount() > DailyCountLimit;

    public string GetTheTipKey() => txtFlag + DataManager.GetMyUid();
    public void SetTheShowTxtTipFlag() => LocalStorage.SetInt(GetTheTipKey(), btnFlag);
    public bool GetTheTxtFlag() => LocalStorage.GetInt(GetTheTipKey()) == btnFlag;
}
