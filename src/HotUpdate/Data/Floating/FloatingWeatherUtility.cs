using System;
using System.Globalization;
using App.Data.Models;

/// <summary>Reads the hours of a weather plan.</summary>
public static class FloatingWeatherUtility
{
    static readonly string[] periods = ["Morning", "Day", "Evening", "Night"], times = ["dawn", "day", "dusk", "night"];

    /// <summary>First and last hour of a time of day. A name that isn't known is the morning's.</summary>
    public static (int Start, int End) GetWeatherDate(FloatingWeatherInfo plan, string key)
    {
        int period = int.Max(Array.IndexOf(periods, key), 0);
        foreach (var time in plan?.normalcy_times ?? [])
            if (int.Max(Array.IndexOf(times, time.key), 0) == period)
                return (GetDateToInt(time.start), GetDateToInt(time.end));
        return default;
    }

    /// <summary>The hour of "HH:mm".</summary>
    public static int GetDateToInt(string text)
    {
        try
        {
            return int.Parse(text.Split(':')[0], CultureInfo.InvariantCulture);
        }
        catch (Exception e)
        {
            YLog.Error($"{e}");
            return 0;
        }
    }
}
