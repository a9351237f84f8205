/*
 * Turns an hour into a time of day, moon and northern lights, and a time of day back into its
 * first hour. The bounds are read from the plan once, in the constructor. GetCurTimeOfDay also
 * remembers its last answer and broadcasts when it changes, so it is more than a plain query.
 */
using App.Data.Models;

/// <summary>
/// The members' names are handed to FloatingWeatherUtility to look up the hours, so renaming one
/// changes what is looked up.
/// </summary>
public enum TimeOfDay { Morning, Day, Evening, Night }

/// <summary>When the day's four times begin and end, by the server's plan.</summary>
public class WeatherCalculatorAdapter
{
    readonly int m_st_morning, m_et_morning, m_st_day, m_et_day, m_st_evening, m_et_evening, m_st_night, m_et_night;

    /// <summary>
    /// The first query broadcasts unless it is morning.
    /// </summary>
    TimeOfDay curTime = TimeOfDay.Morning;

    public WeatherCalculatorAdapter(FloatingWeatherInfo plan)
    {
        (m_st_morning, m_et_morning) = FloatingWeatherUtility.GetWeatherDate(plan, nameof(TimeOfDay.Morning));
        (m_st_day, m_et_day) = FloatingWeatherUtility.GetWeatherDate(plan, nameof(TimeOfDay.Day));
        (m_st_evening, m_et_evening) = FloatingWeatherUtility.GetWeatherDate(plan, nameof(TimeOfDay.Evening));
        (m_st_night, m_et_night) = FloatingWeatherUtility.GetWeatherDate(plan, nameof(TimeOfDay.Night));
    }

    /// <summary>Tells everybody when it is another one than the last time.</summary>
    public TimeOfDay GetCurTimeOfDay(int hour)
    {
        // The end hour belongs to the next time. Night runs over midnight: from 19 to 5, both 22
        // and 3 are night and 5 isn't. Hours that nothing covers are day.
        var time = hour >= m_st_morning && hour < m_et_morning ? TimeOfDay.Morning
            : hour >= m_st_day && hour < m_et_day ? TimeOfDay.Day
            : hour >= m_st_evening && hour < m_et_evening ? TimeOfDay.Evening
            : hour >= m_st_night && hour <= 24 || hour >= 0 && hour < m_et_night ? TimeOfDay.Night : TimeOfDay.Day;
        if (time != curTime)
        {
            // Set before the broadcast, so a listener that asks again for the same hour doesn't
            // set off another.
            curTime = time;
            Messenger.Broadcast(MsgType.WeathChangeUI, time is TimeOfDay.Morning or TimeOfDay.Day);
        }
        return time;
    }

    /// <summary>1 while the moon is up.</summary>
    public int CalculateMaskMoon(int hour) => hour <= m_et_night || hour >= m_st_night ? 1 : 0;

    /// <summary>1 while there may be northern lights, 2 while they fade.</summary>
    public int CalculateAuroraPhase(int hour) => hour switch
    {
        >= 0 and <= 5 or >= 20 and <= 23 => 1,
        6 or 7 => 2,
        _ => 0,
    };

    public int GetHour(TimeOfDay time) => time switch
    {
        TimeOfDay.Morning => m_st_morning,
        TimeOfDay.Day => m_st_day,
        TimeOfDay.Evening => m_st_evening,
        TimeOfDay.Night => m_st_night,
        _ => 0,
    };
}
