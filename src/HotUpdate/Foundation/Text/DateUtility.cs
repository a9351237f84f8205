/*
 * Forwards to TimeUtility, except for turning a time into milliseconds, which it works out itself.
 */
using System;

/// <summary>Like <see cref="TimeUtility"/>, but milliseconds are those of the time's own clock.</summary>
public static class DateUtility
{
    public static DateTime DateTimeWithMillisecondsFrom1970(long millisecondsFrom1970) => TimeUtility.DataTimeWithMilliseconds(millisecondsFrom1970);

    /// <summary>
    /// The subtraction ignores the time's Kind, so no zone is applied. Fractions are rounded, with
    /// halves going to the even number: 2.5 ms gives 2.
    /// </summary>
    public static long MillisecondsFrom1970WithDateTime(DateTime time) => Convert.ToInt64((time - TimeUtility.DateTime).TotalMilliseconds);

    public static DateTime MaxDateTimeBeforeSpecificCalenderDays(DateTime currentDate, int calendarDays) =>
        TimeUtility.MaxDateTimeBeforeSpecificCalenderDays(currentDate, calendarDays);

    public static bool IsSameDay(DateTime firstTime, DateTime secondTime) => TimeUtility.IsSameDay(firstTime, secondTime);

    public static bool IsSameYear(DateTime firstTime, DateTime secondTime) => TimeUtility.IsSameYear(firstTime, secondTime);
}
