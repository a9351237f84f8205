/*
 * Turns a time into a set of lower-case words for weekday, part of the day, season, weather and
 * holiday. Local brings a timestamp into the town's time zone, and Of gathers the words from that
 * local time. Holiday looks through the solar dates first, then the lunar ones by way of MoonDay,
 * so a day that is both gets the solar name.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using Host.Bridge;
using Host.Server;
using Host.Server.Areas;
using Host.Server.Posts;

namespace Host.People.Days;

/// <summary>What a moment of the town is like, in the words that stand before posts in content/talk/posts.txt.</summary>
static class Moment
{
    static readonly ChineseLunisolarCalendar moon = new();

    static readonly (int Month, int Day, string Name)[] days =
    [
        (1, 1, "newyear"), (2, 14, "valentine"), (4, 1, "aprilfools"), (4, 13, "songkran"), (4, 14, "songkran"), (4, 15, "songkran"), (8, 8, "catday"), (10, 31, "halloween"),
        (12, 24, "christmaseve"), (12, 25, "christmas"), (12, 31, "newyearseve"),
    ];

    static readonly (int Month, int Day, string Name)[] moonDays =
        [(1, 1, "lunarnewyear"), (1, 2, "lunarnewyear"), (1, 3, "lunarnewyear"), (1, 15, "lanterns"), (5, 5, "dragonboat"), (8, 15, "midautumn")];

    public static DateTimeOffset Local(ServerTools tools, long at) => TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeMilliseconds(at), tools.Clock.LocalTimeZone);

    public static HashSet<string> Of(DateTimeOffset there)
    {
        var words = new HashSet<string> { there.DayOfWeek.ToString().ToLowerInvariant(), there.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday ? "weekend" : "weekday" };
        // Hours overlap, so 12 is both noon and afternoon. Night runs past 24: at 3, 3 + 24 = 27
        // is below 29.
        foreach (var (from, to, name) in new[] { (5, 11, "morning"), (11, 14, "noon"), (12, 18, "afternoon"), (17, 22, "evening"), (21, 29, "night") })
            if (there.Hour >= from && there.Hour < to || there.Hour + 24 < to) words.Add(name);
        words.Add(there.Month switch { >= 3 and < 6 => "spring", >= 6 and < 9 => "summer", >= 9 and < 12 => "autumn", _ => "winter" });
        words.Add(PlaceArea.Weather(Quarter.Home, there).Get("weather", "") switch { "sunny" => "sun", "cloudy" => "clouds", _ => "rain" });
        if (Holiday(there) is { } holiday) words.Add(holiday);
        return words;
    }

    /// <summary>Null on all other days.</summary>
    public static string Holiday(DateTimeOffset there)
    {
        foreach (var (month, day, name) in days)
            if ((there.Month, there.Day) == (month, day)) return name;
        // The calendar throws outside its range, and tomorrow is asked for too.
        if (there.DateTime < moon.MinSupportedDateTime || there.DateTime.AddDays(1) > moon.MaxSupportedDateTime) return null;
        // The eve counts as well; it is found from tomorrow because a lunar year's last month may
        // have 29 or 30 days.
        if (MoonDay(there.DateTime.AddDays(1)) == (1, 1)) return "lunarnewyear";
        foreach (var (month, day, name) in moonDays)
            if (MoonDay(there.DateTime) == (month, day)) return name;
        return null;
    }

    /// <summary>A leap month has the number of the one before it.</summary>
    static (int Month, int Day) MoonDay(DateTime date)
    {
        var (month, leap) = (moon.GetMonth(date), moon.GetLeapMonth(moon.GetYear(date)));
        // With leap 7, month 7 becomes 6 with day 0, which matches no holiday, and month 9 becomes
        // 8, so midautumn is still found.
        return (leap > 0 && month >= leap ? month - 1 : month, month == leap && leap > 0 ? 0 : moon.GetDayOfMonth(date));
    }
}
