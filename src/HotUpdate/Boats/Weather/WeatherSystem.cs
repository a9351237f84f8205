using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>The weather over the sea. One kind passes into the next; what falls and what shines goes along with the boats.</summary>
public class WeatherSystem : Behaviour
{
    const float PassSeconds = 16, AuroraSeconds = 8;

    /// <summary>Of the scene that shows.</summary>
    public static WeatherSystem Current { get; private set; }

    public WeatherParticles[] deck = [];
    public WeatherParticles aurora;

    [Runtime] public bool HasClouds = true, HasAurora = true;

    readonly SeaWeather sum = new();
    Lifetime sounding;
    TimeSpan ahead;
    float auroraStrength;
    bool isAtOnce = true;

    /// <summary>Of which there is something at the moment, or was.</summary>
    public List<SeaWeatherType> AllWeatherTypes { get; } = [];

    /// <summary>What all passes into.</summary>
    public SeaWeatherType CurrentWeather { get; private set; }

    [Runtime] public WeatherCalculatorAdapter Calculator;
    [Runtime] public WeatherSoundAdapter Sound;
    [Runtime] public WeatherEffectAdapter Effects;

    static WeatherSystem() => TestReset.Register(static () => Current = null);

    /// <summary>Flows as the real time does, from whatever it was set to.</summary>
    public DateTime Now
    {
        get => Time.Local + ahead;
        set => ahead = value - Time.Local;
    }

    public TimeOfDay CurTimeOfDay => Calculator?.GetCurTimeOfDay(Now.Hour) ?? TimeOfDay.Day;

    /// <summary>The first one is there at once.</summary>
    public void ChangeWeatherWithTransition(SeaWeatherType type)
    {
        if (type == null || type == CurrentWeather)
            return;
        isAtOnce |= CurrentWeather == null;
        CurrentWeather = type;
        PlaySound();
    }

    /// <summary>Whatever passes is over at the next picture.</summary>
    public void Finish() => isAtOnce = true;

    void PlaySound()
    {
        var life = this.Life.Instead(ref sounding);
        if (!IsLive || CurrentWeather == null || !CurrentWeather.HasSound || Sound == null)
            return;
        ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(CurrentWeather.Sound).Completed += handle =>
        {
            life.OnEnd(handle.Release);
            if (life.HasEnded || handle.GetAssetObject<AudioClip>() is not { IsDestroyed: false } clip)
                return;
            Sound.PlaySfx(clip, true);
            life.OnEnd(Sound.StopPlaySfx);
        };
    }

    void OnEnable()
    {
        Current = this;
        PlaySound();
    }

    void OnDisable()
    {
        sounding?.End();
        if (Current == this)
            Current = null;
    }

    void LateUpdate()
    {
        var sky = SeaSky.Current;
        if (sky == null)
            return;
        Transform.Position = sky.Transform.Position;
        sky.Hour = (float)Now.TimeOfDay.TotalHours;
        if (CurrentWeather == null)
            return;
        Pass(isAtOnce ? 1 : Time.Delta / PassSeconds);
        foreach (var type in AllWeatherTypes)
        {
            if (type.HasEffect)
                type.Effect.Show(Effects.GetAmount(type) / 100f, type.Share);
            if (type.HasAdditionalEffect)
                type.AdditionalEffect.Show(Effects.GetAdditionalAmount(type) / 100f, type.Share);
        }
        foreach (var part in deck)
            part.Show(1, HasClouds ? sum.Clouds : 0);
        float wanted = HasAurora && Calculator.CalculateAuroraPhase(Now.Hour) == 1 ? sum.Sun : 0;
        auroraStrength = isAtOnce ? wanted : auroraStrength + Math.Clamp(wanted - auroraStrength, -Time.Delta / AuroraSeconds, Time.Delta / AuroraSeconds);
        aurora.Show(1, auroraStrength);
        isAtOnce = false;
    }

    /// <summary>All that was there gives way evenly, so that there is always one whole weather.</summary>
    void Pass(float step)
    {
        float before = CurrentWeather.Share, after = Math.Min(before + step, 1);
        if (before == 1)
            return;
        foreach (var type in AllWeatherTypes)
            type.Share *= (1 - after) / (1 - before);
        CurrentWeather.Share = after;
        (sum.Cover, sum.Tint, sum.Sun, sum.Brightness, sum.Clouds, sum.Lanterns) = (0, new(0, 0, 0), 0, 0, 0, 0);
        foreach (var type in AllWeatherTypes.Where(static t => t.Share > 0))
            type.Look.AddTo(sum, type.Share);
        SeaSky.Current.Weather = sum;
    }
}
