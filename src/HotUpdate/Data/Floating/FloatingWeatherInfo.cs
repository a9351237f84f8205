using System;
using System.Collections.Generic;
using System.Linq;

// The weather of the boat scene.
namespace App.Data.Models;

public class FloatingWeatherInfo
{
    /// <summary>By date, yyyy-MM-dd.</summary>
    public Dictionary<string, FloatingWeatherDate> weathers;

    /// <summary>Dawn, day, dusk and night.</summary>
    public List<FloatingNormalyTime> normalcy_times;

    /// <summary>Milliseconds.</summary>
    public long server_time;

    /// <summary>The plan's first date; now, when there is none.</summary>
    public DateTime GetDateTime()
    {
        string[] parts = weathers?.Keys.FirstOrDefault()?.Split('-') ?? [];
        return parts.Length >= 3 && int.TryParse(parts[0], out int year) && int.TryParse(parts[1], out int month) && int.TryParse(parts[2], out int day)
            && year is > 0 and < 10000 && month is > 0 and <= 12 && day > 0 && day <= DateTime.DaysInMonth(year, month)
            ? new(year, month, day)
            : Engine.Time.Local;
    }
}

public struct FloatingWeatherDate
{
    public string group_key;
    public List<FloatingWeatherInterval> intervals;
}

/// <summary>From one hour to another, both included.</summary>
public struct FloatingWeatherInterval
{
    public int start;
    public int end;
    public string key;
    public string art;
}

public struct FloatingNormalyTime
{
    public string key;

    /// <summary>HH:mm.</summary>
    public string start;
    public string end;
}
