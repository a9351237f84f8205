using System;
using System.Collections.Generic;

/// <summary>One kind of weather, with what falls and how it sounds.</summary>
public class SeaWeatherType : Behaviour
{
    public SeaWeather Look = new();

    /// <summary>Switched off for what isn't there.</summary>
    public bool HasSound = true, HasEffect = true, HasAdditionalEffect = true;

    /// <summary>A path.</summary>
    public string Sound;
    public WeatherParticles Effect, AdditionalEffect;

    /// <summary>Of a hundred particles that there are.</summary>
    public int Amount = 100, AdditionalAmount = 100;

    /// <summary>Other amounts for some devices.</summary>
    public List<WeatherAmount> Levels = [];

    /// <summary>Its part of the present weather, 0 to 1.</summary>
    [Runtime] public float Share;
}

[Serializable]
public class WeatherAmount
{
    public DeviceLevel Level;
    public int Amount, AdditionalAmount;
}
