/*
 * Chooses the weather for the present hour from the plan's intervals and hands it to the
 * WeatherSystem, which does the passing and drawing. SceneLoadedStart has to run first: it gives
 * the system its helpers, sets the date and picks the day's intervals. From then on Update asks
 * each frame, and SetWeatherType acts only on a change. While a scenery has its own weather, the
 * plan's choice is still noted but not shown, and ChangeWeatherFromScenery brings it back.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using App.Data.Models;

/// <summary>Lets it rain, snow or clear up as the server's plan says for the hour, unless a sight has weather of its own.</summary>
public class FloatingWeatherController : SkinGamePrefab
{
    const int None = -1;

    /// <summary>
    /// The order is that of m_WeatherTypes and of SetWeatherType's index. Clear must stay last, as
    /// the fallbacks take the last key.
    /// </summary>
    static readonly string[] keys = ["rain", "snow", "cloud", "clear"];

    public WeatherSystem m_WeatherSystem;

    /// <summary>Rain, snow, clouds and a clear sky.</summary>
    public SeaWeatherType[] m_WeatherTypes = [];

    WeatherSoundAdapter m_WeatherSound;
    FloatingWeatherInfo m_WeatherInfo;
    List<FloatingWeatherInterval> m_FloatingWeatherIntervals;
    int m_WeatherTypeIndex = None;
    SeaWeatherType m_CurWeather;
    bool m_InSceneryWeather;

    public void SceneLoadedStart(FloatingWeatherInfo plan)
    {
        m_WeatherSystem.Calculator = new(plan);
        m_WeatherSystem.Sound = m_WeatherSound = new();
        m_WeatherSystem.Effects = new();
        (m_CurWeather, m_InSceneryWeather, m_WeatherInfo, m_WeatherTypeIndex) = (null, false, plan, None);
        // Supplies the intervals that ChooseWeather reads. The index is None again by now, so even
        // the same weather as before is set anew.
        SetDateTime();
        ChooseWeather();
    }

    void SetDateTime()
    {
        var sent = DateTimeOffset.FromUnixTimeMilliseconds(m_WeatherInfo?.server_time ?? 0);
        // Without a server time the clock stays as it is. Otherwise just the day is taken over: if
        // the clock shows 14:30, it is 14:30 on the server's day.
        if (sent.ToUnixTimeMilliseconds() > 0)
            m_WeatherSystem.Now = TimeZoneInfo.ConvertTime(sent, Time.Clock.LocalTimeZone).Date + m_WeatherSystem.Now.TimeOfDay;
        var days = m_WeatherInfo?.weathers ?? [];
        // Where the plan has nothing for that day, its first entry serves.
        m_FloatingWeatherIntervals = days.GetValueOrDefault(sent.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)).intervals ?? days.Values.FirstOrDefault().intervals;
    }

    void Update() => ChooseWeather();

    void ChooseWeather()
    {
        int hour = m_WeatherSystem.Now.Hour;
        // Both ends count: 6 to 9 lasts through 9:59. Of two that overlap, the first in the list
        // wins, so at 9 it goes before one from 9 to 12.
        foreach (var interval in m_FloatingWeatherIntervals ?? [])
            if (interval.start <= hour && interval.end >= hour)
            {
                int index = Array.IndexOf(keys, interval.key);
                // An unknown key means clear.
                SetWeatherType(index < 0 ? keys.Length - 1 : index);
                return;
            }
        // In an hour without an interval the last weather stays; clear is set only if there has
        // been none yet.
        if (m_CurWeather == null)
            SetWeatherType(keys.Length - 1);
    }

    /// <param name="index">0 rain, 1 snow, 2 clouds, 3 clear.</param>
    public void SetWeatherType(int index)
    {
        if (index == m_WeatherTypeIndex)
            return;
        // Noted during scenery weather too, so that afterwards the weather of the present hour
        // returns and not that of the hour when it began.
        m_WeatherTypeIndex = index;
        m_CurWeather = m_WeatherTypes[index];
        if (!m_InSceneryWeather)
            ChangeWeatherWithTransition(m_CurWeather);
    }

    public void ChangeWeatherByScenery(SeaWeatherType type)
    {
        m_InSceneryWeather = true;
        ChangeWeatherWithTransition(type);
    }

    public void ChangeWeatherFromScenery()
    {
        m_InSceneryWeather = false;
        if (m_CurWeather != null)
            ChangeWeatherWithTransition(m_CurWeather);
    }

    public void ChangeWeatherWithTransition(SeaWeatherType type)
    {
        // The system shares out and draws only what is in AllWeatherTypes, so the type has to be
        // in there first.
        SetupWeather(type);
        m_WeatherSystem.ChangeWeatherWithTransition(type);
    }

    public void SetupWeather(SeaWeatherType type)
    {
        if (type == null || m_WeatherSystem.AllWeatherTypes.Contains(type))
            return;
        // The flags can only be switched off here. WeatherSystem relies on them and uses the sound
        // and the effects without a null check.
        type.HasSound &= !string.IsNullOrEmpty(type.Sound);
        type.HasEffect &= type.Effect != null;
        type.HasAdditionalEffect &= type.AdditionalEffect != null;
        m_WeatherSystem.AllWeatherTypes.Add(type);
    }

    /// <summary>What there is time for in the sky besides its colours.</summary>
    public void SetWeatherQuality()
    {
        // Low has neither, Medium has clouds only, and anything else has both.
        var level = DynamicPerformanceUtility.GetCurrentQualityLevel();
        (m_WeatherSystem.HasClouds, m_WeatherSystem.HasAurora) = (level != QualityLevel.Low, level is not (QualityLevel.Low or QualityLevel.Medium));
    }

    /// <summary>Goes on from the beginning of that time of day.</summary>
    public void SetDate(TimeOfDay period) => m_WeatherSystem.Now = m_WeatherSystem.Now.Date.AddHours(m_WeatherSystem.Calculator.GetHour(period));

    /// <summary>
    /// Asking can itself broadcast WeathChangeUI, since the calculator reports a change when it is
    /// asked.
    /// </summary>
    public bool IsDay() => m_WeatherSystem.CurTimeOfDay is TimeOfDay.Morning or TimeOfDay.Day;

    /// <summary>
    /// Ends this adapter for good; the next SceneLoadedStart makes a new one.
    /// </summary>
    public void StopSound() => m_WeatherSound?.Stop();
}
