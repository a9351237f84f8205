/*
 * Shows a time of day and a weather by moving the light and fading particle effects. Other code
 * sets timeType, weatherType and weatherBonusType; Update compares them with the last values and
 * starts both changes. The light moves at once from where it stands, while the shown effects first
 * fade out, Switch then chooses the new ones, and these fade in. Effects are made by Begin when
 * first needed and kept for reuse, and their size and width follow the camera in each Update.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>
/// Overcast and StormOvercast share one light but not their effects: the first lets clouds, rain,
/// snow and lightning appear, the second lightning only.
/// </summary>
public enum TimeType { Day, Afternoon, Night, Overcast, StormOvercast }

public enum WeatherType { None, Sunny, Cloudy, Rainy, Storm, Snowy }

public enum WeatherBonusType { None, Rainbow, VolumeLight }

/// <summary>Time of day and weather before a camera. What falls fades before something else comes; the light goes over to the new one.</summary>
public class SetWeather : Behaviour
{
    /// <summary>The light of a time of day.</summary>
    readonly record struct Daylight(Color Sun, float Intensity, Vector3 Angles, float Shadow, Color Above, Color Around, Color Below)
    {
        public Daylight(string sun, float intensity, Vector3 angles, float shadow, string above, string around, string below)
            : this(Color.Parse(sun), intensity, angles, shadow, Color.Parse(above), Color.Parse(around), Color.Parse(below)) { }

        /// <summary>
        /// Angles are mixed as plain numbers, not by the shortest turn: halfway from day to
        /// afternoon, (50, 24, 0) and (30, -34, 0) give (40, -5, 0).
        /// </summary>
        public Daylight Towards(Daylight other, float part) => new(
            Color.Lerp(Sun, other.Sun, part), float.Lerp(Intensity, other.Intensity, part), Vector3.Lerp(Angles, other.Angles, part), float.Lerp(Shadow, other.Shadow, part),
            Color.Lerp(Above, other.Above, part), Color.Lerp(Around, other.Around, part), Color.Lerp(Below, other.Below, part));
    }

    const string Effects = "Assets/LocalShare/ExportBundle/ab_effect/ab_effect_poi/prefab/vfx_poi_weather_";

    static readonly Daylight day = new("#FFF3E0", 1, new(50, 24, 0), 0.34f, "#F2F6FF", "#F3E6DF", "#E6E2D6"), afternoon = new("#FFC79B", 1.05f, new(30, -34, 0), 0.42f, "#C3BEEA", "#F3C7B0", "#D9C2A4"),
        night = new("#C9CDF5", 0.66f, new(55, 30, 0), 0.3f, "#C0C4EC", "#CBC0E2", "#B4AED6"), overcast = new("#E8EAF2", 0.62f, new(62, 20, 0), 0.16f, "#DDE3EE", "#DAD7DC", "#CFCFCB");

    public SceneObject weatherRoot;
    public Camera mainCam;
    public Light mainLight;
    public float fadeInTime = 1, fadeOutTime = 1, scaler = 1;

    public WeatherType weatherType;
    public WeatherBonusType weatherBonusType;

    /// <summary>In half heights of the picture. What comes from all its width begins beside it, too: the wind blows it in.</summary>
    const float Wide = 2, Beside = 0.6f;

    /// <summary>
    /// Holds the effects made so far by name, also those switched off; shown names the ones
    /// switched on.
    /// </summary>
    readonly Dictionary<string, SceneObject> effects = [];

    /// <summary>What comes from all the width, and how many of them a second for each half height.</summary>
    readonly Dictionary<ParticleSystem, float> wide = [];
    readonly List<string> shown = [];
    (TimeType Time, WeatherType Weather, WeatherBonusType Bonus) before = ((TimeType)(-1), WeatherType.None, WeatherBonusType.None);
    Daylight from = day, to = day;
    /// <summary>
    /// fade goes from 0 to 1 for the light, alpha from 0 to 1 for the effects. ending is the
    /// seconds left of fading out, and below 0 when nothing fades out.
    /// </summary>
    float fade = 1, ending = -1, alpha;

    public TimeType timeType { get; set; }

    /// <summary>The light is on its way.</summary>
    public bool isFading => fade < 1;

    void Update()
    {
        var now = (timeType, weatherType, weatherBonusType);
        if (now != before)
        {
            // The new start is the light as it is now, so a change halfway doesn't jump. The very
            // first time, marked by -1, start and goal are the same and the light is simply there.
            if (now.timeType != before.Time)
                (from, to, fade) = ((int)before.Time < 0 ? LightOf(timeType) : from.Towards(to, fade), LightOf(timeType), 0);
            before = now;
            // Fading out goes on from the present alpha: at 0.4 with a fadeOutTime of 1 it takes
            // 0.4 seconds. With nothing shown there is nothing to wait for, though alpha may be 1.
            ending = shown.Count == 0 ? 0 : fadeOutTime * alpha;
        }
        if (ending >= 0)
        {
            ending -= Time.Delta;
            Fade(ending / fadeOutTime);
            // Switch reads the fields as they are now, so of several changes during the fading
            // only the last one is shown.
            if (ending < 0)
                Switch();
        }
        else if (alpha < 1)
        {
            Fade(alpha + Time.Delta / fadeInTime);
        }
        // As high as the picture, also when the window changes its size.
        var size = new Vector3(mainCam.OrthographicSize * scaler);
        // Comes after Switch, so that new effects have their size in the same frame.
        foreach (string name in shown)
            if (effects[name].Transform.LocalScale != size)
                effects[name].Transform.LocalScale = size;
        Spread();
        if (fade >= 1)
            return;
        fade = Math.Min(fade + Time.Delta / fadeInTime, 1);
        Light(from.Towards(to, fade));
    }

    void Fade(float to)
    {
        alpha = Math.Clamp(to, 0, 1);
        foreach (string name in shown)
            foreach (var particles in effects[name].GetAllInChildren<ParticleRenderer>(true))
                particles.Material.SetFloat("_DitherAlpha", alpha);
    }

    /// <summary>As wide as the picture, and everywhere as dense.</summary>
    void Spread()
    {
        // Area.X counts in the effect's own units, which the scaling has already multiplied by
        // scaler; hence the division. With an aspect of 0.5 and a scaler of 1 the width is 2 * 0.5
        // + 0.6 = 1.6.
        float width = 2 * mainCam.Aspect / scaler + Beside;
        foreach (var (particles, density) in wide)
            if (particles.Area.X != width)
                (particles.Area.X, particles.Rate) = (width, density * width);
    }

    static Daylight LightOf(TimeType time) => time switch { TimeType.Day => day, TimeType.Afternoon => afternoon, TimeType.Night => night, _ => overcast };

    void Light(Daylight now)
    {
        (mainLight.Color, mainLight.Intensity, mainLight.ShadowStrength, mainLight.Transform.Euler) = (now.Sun, now.Intensity, now.Shadow, now.Angles);
        mainCam.Environment = new RenderEnvironment { AmbientSky = now.Above, AmbientEquator = now.Around, AmbientGround = now.Below };
    }

    void Switch()
    {
        foreach (string name in shown)
            effects[name].SetActive(false);
        shown.Clear();
        string light = timeType == TimeType.Night ? "night" : "day";
        // StormOvercast is left out here and asked for only with lightning. Effects add up: Night
        // with Rainy gives cloudy_night_01 and rain_night, Overcast with Rainy the "day" ones, and
        // Day with Rainy none.
        bool isDark = timeType is TimeType.Night or TimeType.Overcast;
        if (isDark && weatherType is WeatherType.Cloudy or WeatherType.Rainy or WeatherType.Snowy)
            Begin($"cloudy_{light}_01");
        if (isDark && weatherType == WeatherType.Rainy)
            Begin("rain_" + light);
        if ((isDark || timeType == TimeType.StormOvercast) && weatherType == WeatherType.Storm)
            Begin("lightning_" + light);
        if (isDark && weatherType == WeatherType.Snowy)
            Begin("snow_01");
        if (weatherType == WeatherType.Sunny && timeType == TimeType.Afternoon)
            Begin("fine_afternoon");
        // The bonus doesn't depend on weatherType, so it can come on top of another effect.
        if (weatherBonusType == WeatherBonusType.Rainbow && timeType == TimeType.Day)
            Begin("fine_rainbow_day");
        if (weatherBonusType == WeatherBonusType.VolumeLight && timeType == TimeType.Afternoon)
            Begin("Tyndall_afternoon");
        // The new ones begin unseen; from the next frame Update raises alpha over fadeInTime.
        Fade(0);
    }

    void Begin(string name)
    {
        if (!effects.TryGetValue(name, out var effect))
        {
            effect = ResourcesMgr.InstantiateSync($"{Effects}{name}.prefab");
            // Without its prefab the weather just lacks this effect. Nothing is stored, so the
            // next Switch that needs it tries again.
            if (effect == null)
                return;
            effects.Add(name, effect);
            effect.Transform.SetParent(weatherRoot.Transform, keepWorld: false);
            effect.SetActive(false);
            // The density is taken once, before Spread changes area and rate: 40 a second over a
            // width of 4 makes 10, and so 16 a second at a width of 1.6. Narrower systems keep
            // their own area.
            foreach (var particles in effect.GetAllInChildren<ParticleSystem>(true))
                if (particles.Area.X > Wide)
                    wide.Add(particles, particles.Rate / particles.Area.X);
        }
        Spread();
        effect.SetActive(true);
        shown.Add(name);
    }

    public void EnableWeather() => Enable(true);

    public void DisableWeather() => Enable(false);

    /// <summary>
    /// The light and the camera's environment stay as they are. What is changed while it is off
    /// differs from before, and so is taken up by the first Update after it is on again.
    /// </summary>
    void Enable(bool isOn)
    {
        weatherRoot.SetActive(isOn);
        Enabled = isOn;
    }
}
