using System;
using System.Globalization;
using App.Common.Localization;

/// <summary>Times as the user reads them: a moment ago, what is left, how long. All stamps are milliseconds of Unix time.</summary>
public static class TimeUtils
{
    public const string FORMATTER_YYYY_MM_DD = "yyyy-MM-dd";
    public const string FORMATTER_HH_MM = "hh:mm";

    const long Minute = 60_000, Hour = 60 * Minute, Day = 24 * Hour;
    const string JustNow = "global_content_time_justnow", Yesterday = "global_content_time_yesterday_wotime";

    public static readonly DateTime EpochUtcTime = DateTime.UnixEpoch;

    static readonly CultureInfo culture = new("en-US");

    /// <summary>The clock and its zone.</summary>
    public static TimeProvider Clock { get => Time.Clock; set => Time.Clock = value; }

    static TimeUtils() => TestReset.Register(static () => Clock = TimeProvider.System);

    static DateTime Now => Clock.GetLocalNow().DateTime;

    public static DateTime ConvertLongToDateTime(long d) =>
        TimeZoneInfo.ConvertTimeFromUtc(EpochUtcTime.AddTicks(checked(d * TimeSpan.TicksPerMillisecond)), Clock.LocalTimeZone);

    public static string getDateTime(long d, string formatter) => getDateTime(ConvertLongToDateTime(d), formatter);

    public static string getDateTime(DateTime dateTime, string formatter) => dateTime.ToString(formatter, culture);

    public static string getTimeAP(long d) => getTimeAP(ConvertLongToDateTime(d));

    public static string getTimeAP(DateTime dateTime) => dateTime.Hour < 12 ? "AM" : "PM";

    public static long GetUtcTimeStamp() => (long)Math.Round((Clock.GetUtcNow().UtcDateTime - EpochUtcTime).TotalMilliseconds);

    /// <summary>Each argument takes the first "%s" that is left.</summary>
    public static string StringFormat(string str, params string[] args)
    {
        str ??= "";
        int from = 0;
        foreach (string arg in args)
        {
            int at = str.IndexOf("%s", from, StringComparison.Ordinal);
            if (at < 0)
                break;
            str = str.Remove(at, 2).Insert(at, arg ?? "");
            from = at + (arg?.Length ?? 0);
        }
        return str;
    }

    public static string GetPostTimeText(long postTime)
    {
        var post = ConvertLongToDateTime(postTime);
        return Recent(postTime, post, Now) ?? (IsYesterdayOfMonth(post, Now) ? $"{Text(Yesterday)} {post:HH:mm}" : Dated(post, Now, '-'));
    }

    public static string GetPostTimePresentation(long postTime)
    {
        DateTime post = ConvertLongToDateTime(postTime), now = Now;
        long seconds = Math.Max(0, (long)(now - post).TotalSeconds);
        if (seconds <= 60)
            return Text(JustNow);
        if (post.Year == now.Year && post.DayOfYear == now.DayOfYear)
            return seconds < 3600 ? Count("global_content_time_minutes", seconds / 60) : Count("global_content_time_hours", seconds / 3600);
        return post.Year == now.Year && post.DayOfYear + 1 == now.DayOfYear ? $"{Text(Yesterday)} {post:HH:mm}" : Dated(post, now, ' ');
    }

    public static string GetKivItemPostTimeText(long postTime, bool utc)
    {
        var now = utc ? Clock.GetUtcNow().UtcDateTime : Now;
        var post = utc ? EpochUtcTime.AddMilliseconds(postTime) : ConvertLongToDateTime(postTime);
        return Recent(postTime, post, now) ?? (IsYesterdayOfMonth(post, now) ? Text(Yesterday) ?? "" : Dated(post, now, ' '));
    }

    public static string GetResiduePostTimeText(long endTime)
    {
        var left = ConvertLongToDateTime(endTime) - Now;
        return left.Days >= 1 ? Count("map_ar_kivmap_bottom_daysleft", left.Days)
            : left.Hours >= 1 ? Count("map_ar_kivmap_bottom_hoursleft", left.Hours)
            : Text("map_ar_kivmap_bottom_gonesoon");
    }

    /// <summary>Never less than a minute.</summary>
    public static string FormatUIItemTagTime(long endTime)
    {
        long left = endTime - GetUtcTimeStamp();
        if (left >= Day)
            return Count("operation_tag_time_limit_day", left / Day);
        if (left >= Hour)
            return Count("operation_tag_time_limit_hour", left / Hour);
        return Text("operation_tag_time_limit_minute").Replace("%s", left < Minute ? "1" : Number(left / Minute));
    }

    /// <summary>Without seconds, a begun hour has at least one minute.</summary>
    public static string GetDuration(int seconds, bool isShowSeconds)
    {
        seconds = Math.Max(0, seconds);
        int hours = seconds / 3600, minutes = seconds % 3600 / 60, rest = seconds % 60;
        if (!isShowSeconds)
            return $"{hours:00}:{Math.Max(1, minutes):00}";
        return hours > 0 ? $"{hours:00}:{minutes:00}:{rest:00}" : $"{minutes:00}:{rest:00}";
    }

    // Null unless it was today.
    static string Recent(long postTime, DateTime post, DateTime now)
    {
        long ago = Math.Max(0, GetUtcTimeStamp() - postTime);
        if (ago < Minute + 1000)
            return Text(JustNow);
        if (post.Date != now.Date)
            return null;
        return ago < Hour ? Count("global_content_time_minutes", ago / Minute) : Count("global_content_time_hours", ago / Hour);
    }

    // The first of a month knows no yesterday.
    static bool IsYesterdayOfMonth(DateTime post, DateTime now) => post.Year == now.Year && post.Month == now.Month && post.Day + 1 == now.Day;

    static string Dated(DateTime post, DateTime now, char afterYear) =>
        post.Year == now.Year ? getDateTime(post, "MM-dd HH:mm") : getDateTime(post, $"yyyy'{afterYear}'MM-dd HH:mm");

    static string Count(string key, long count) => StringFormat(Text(key), Number(count));

    static string Number(long count) => FormatUtil.Instance.GetNumberFormat((double)count);

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
}
