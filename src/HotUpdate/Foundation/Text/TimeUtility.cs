/*
 * Converts between DateTime and Unix milliseconds, rounds and compares times, and writes them as
 * text. Conversions to a timestamp end in GetUTCTime, and those back start from
 * DataTimeWithMilliseconds, which yields a UTC reading without a zone mark. Local turns that into
 * the machine's zone for display. Parsing and date output use one fixed culture, so the machine's
 * language doesn't change them.
 */
using System;
using System.Globalization;

public static class TimeUtility
{
    /// <summary>The beginning of Unix time, of no zone.</summary>
    public static readonly DateTime DateTime = new(1970, 1, 1);

    static readonly CultureInfo culture = new("en-US");

    static readonly string[] months =
    [
        "January", "February", "March", "April", "May", "June", "July", "August", "September", "October", "tenJanuary", "tenFebruary",
    ];

    /// <summary>Milliseconds of Unix time.</summary>
    public static long GetTimeStamp() => ConvertDateTimeToInt(Engine.Time.Local);

    public static long GetTimeStampSecond() => GetTimeStamp() / 1000;

    // Through UTC: the zone's offset may have been another one in 1970.
    public static long ConvertDateTimeToInt(DateTime time) => GetUTCTime(time);

    /// <summary>
    /// A time of unspecified Kind is taken as local. The result of DataTimeWithMilliseconds is such
    /// a time, so bring it to local time before passing it here, or the zone's offset is taken off
    /// once more.
    /// </summary>
    public static long GetUTCTime(DateTime aTime) => (aTime.ToUniversalTime().Ticks - DateTime.Ticks) / TimeSpan.TicksPerMillisecond;

    /// <summary>
    /// Days are added before the change to UTC, so the clock hour stays the same across a
    /// daylight-saving switch. Unreadable text throws.
    /// </summary>
    public static long GetLongTime(string strTime, int nAddDays) => GetUTCTime(DateTime.Parse(strTime, culture).AddDays(nAddDays));

    public static DateTime DataTimeWithMilliseconds(long intervalMillSeconds) => DateTime.AddTicks(intervalMillSeconds * TimeSpan.TicksPerMillisecond);

    /// <summary>Up to the next full hour; milliseconds alone don't count.</summary>
    public static DateTime GetRoundedTime(DateTime dateTime)
    {
        // 10:00:01 becomes 11:00:00. Adding an hour to the whole time also carries over midnight
        // and the end of a month.
        if (dateTime.Minute > 0 || dateTime.Second > 0)
            dateTime = dateTime.AddHours(1);
        return new DateTime(dateTime.Year, dateTime.Month, dateTime.Day, dateTime.Hour, 0, 0);
    }

    /// <summary>
    /// The argument is a span counted from now, not a timestamp.
    /// </summary>
    public static long GetRoundedTimeLong(long intervalMillSeconds) =>
        ConvertDateTimeToInt(GetRoundedTime(Engine.Time.Local.AddTicks(intervalMillSeconds * TimeSpan.TicksPerMillisecond)));

    /// <summary>The last second of the day that many days earlier.</summary>
    public static DateTime MaxDateTimeBeforeSpecificCalenderDays(DateTime currentDate, int calendarDays)
    {
        // Zero days gives the end of the same day.
        var day = currentDate.AddDays(-calendarDays);
        return new DateTime(day.Year, day.Month, day.Day, 23, 59, 59, DateTimeKind.Local);
    }

    /// <summary>
    /// Times of different Kind are never the same day, even if they mean the same moment; nothing
    /// is converted.
    /// </summary>
    public static bool IsSameDay(DateTime firstTime, DateTime secondTime) => firstTime.Kind == secondTime.Kind && firstTime.Date == secondTime.Date;

    public static bool IsSameYear(DateTime firstTime, DateTime secondTime) => firstTime.Kind == secondTime.Kind && firstTime.Year == secondTime.Year;

    /// <summary>
    /// Hours don't wrap at 24 and nothing is padded: 3661 seconds give 1:1, where the next method
    /// gives 01:01.
    /// </summary>
    public static string GetHourAndMinFormat(int nSeconds) => $"{nSeconds / 3600}:{nSeconds % 3600 / 60}";

    public static string Get00_00HourAndMinFormatBySecond(int nSeconds) => $"{nSeconds / 3600:D2}:{nSeconds % 3600 / 60:D2}";

    public static int TickCount()
    {
        int ticks = Environment.TickCount;
        return ticks < 0 ? ticks + int.MaxValue : ticks;
    }

    /// <summary>
    /// Takes Unix seconds, unlike GetLocalNowRealAccurateTime, which takes milliseconds. The day is
    /// that of the machine's own zone.
    /// </summary>
    public static string GetBJNowRealTime(long time) => Local(time * 1000).ToString("yyyy-MM-dd", culture);

    public static string GetBJNowRealAccurateTime(long time) => Local(time * 1000).ToString("yyyy-MM-dd HH:mm:ss", culture);

    public static string GetLocalNowRealAccurateTime(long ms) => Local(ms).ToString("yyyy-MM-dd HH:mm:ss", culture);

    public static string GetTime00_00byStr(string strTime) => Part(strTime, "HH:mm");

    public static string GetTime00_00_00byStr(string strTime) => Part(strTime, "HH:mm:ss");

    public static string GetCurrentMonthForChinese(DateTime aTime) => months[aTime.Month - 1];

    public static string GetTheTimeLeftBetweenTwoPoint(DateTime beginTime, DateTime EndTime, out bool isFinish)
    {
        // Kind is ignored here, so both times must be read from the same clock.
        var left = EndTime - beginTime;
        isFinish = false;
        // Shows the largest unit that isn't zero and what follows it, but seconds only below an
        // hour: 90 seconds give 1 minute and 30 seconds.
        if (left.Days >= 1)
            return $"{left.Days}day{left.Hours}Time{left.Minutes}branch";
        if (left.Hours >= 1)
            return $"{left.Hours}Time{left.Minutes}branch";
        if (left.Minutes >= 1)
            return $"{left.Minutes}branch{left.Seconds}second";
        if (left.Seconds > 0)
            return $"{left.Seconds}second";
        // Reached with less than a full second left, and also when the end has already passed, as
        // all parts are then zero or negative.
        isFinish = true;
        return "TimebetweenAlready passed";
    }

    static DateTime Local(long ms) => DataTimeWithMilliseconds(ms).ToLocalTime();

    /// <summary>
    /// Null, empty and -1 stand for no time and give 0; other text must parse or this throws. With
    /// HH:mm, 08:05:30 gives 08:05.
    /// </summary>
    static string Part(string time, string format) =>
        string.IsNullOrEmpty(time) || time == "-1" ? "0" : DateTime.Parse(time, culture).ToString(format, culture);
}
