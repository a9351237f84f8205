/*
 * Holds a description of a scene's light as plain data, with colours as text and places as lists
 * of numbers. Sections and values that may be absent are nullable, which keeps "not given" apart
 * from zero. DotWeatherData alone has logic: it keeps a background type within the four times from
 * morning to night.
 */
using System;
using System.Collections.Generic;

// A light put into words; only its name is read.

public class DotWeatherJsonData
{
    public string Desc;
    public DotLightConfig MainLight, FaceLight;
    public DotLightConfig? BackLight;
    public string FloorColor, FloorShadowColor;
    public float SkyboxIntensity, ShadowStrength, GlobalShadowIntensity;
    public DotBloomConfig? Bloom;
    public DotColorAdjustmentsConfig? ColorAdjustments;
}

public class DotRoomLightJsonData : DotWeatherJsonData
{
    public string EnvironmentColor;
    public DotCameraConfig ShadowCamera;
}

public struct DotLightConfig
{
    public string Color;
    public float Intensity;
    public List<float> Position, Rotation;
}

public struct DotBloomConfig
{
    public float? Threshold, Intensity;
    public DotScatterConfig? Scatter;
}

public struct DotScatterConfig
{
    public float value;
}

public struct DotColorAdjustmentsConfig
{
    public float? PostExposure, Contrast;
    public string ColorFilter;
    public float? HueShift, Saturation;
}

public struct DotCameraConfig
{
    public float Size;
    public List<float> Position, Rotation;
}

public class DotWeatherData
{
    /// <summary>
    /// Daylight, in the numbers of WeatherTime.
    /// </summary>
    public int background_type = 2;

    /// <summary>
    /// 0 becomes 1, and 5 or 6 becomes 4, so POI and Overcast count as night.
    /// </summary>
    public void UpdateBackgroundType(int type) => background_type = Math.Clamp(type, (int)WeatherTime.Morning, (int)WeatherTime.Night);

    /// <summary>
    /// Goes through the clamp, since the other object's public field may hold any number.
    /// </summary>
    public void Update(DotWeatherData newData) => UpdateBackgroundType(newData.background_type);
}
