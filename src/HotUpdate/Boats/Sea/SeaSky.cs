/*
 * Turns the hour and the weather into what is drawn. Setting Hour or Weather blends the table with
 * At and hands the result to Show, which writes it to the shaders, the light, the lanterns and the
 * camera's surroundings; between such changes the colours stand still. LateUpdate keeps sky and
 * light in place around boats and camera. Hours must be filled in ascending order, and the sun
 * assigned, before the object wakes.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Sky, sea and light of the hour. All of it goes along with the boats, and only the waves stay where they are.</summary>
public class SeaSky : Behaviour
{
    /// <summary>Degrees from where one looks: faces are lit wherever the boat turns.</summary>
    const float LightAside = 38;

    /// <summary>The latest that shows.</summary>
    public static SeaSky Current { get; private set; }

    public Camera targetCamera;
    public Transform boats;
    public Light sun;
    public Material sky, lantern, lanternGlow;
    public MeshRenderer stars;

    /// <summary>In the order of the day.</summary>
    public List<SeaHour> Hours = [];

    SeaHour now = new();
    SeaWeather weather = new();
    float hour = -1, shadow;

    /// <summary>How bright the boats' lanterns are.</summary>
    public float Lanterns => now.Lanterns;

    static SeaSky() => TestReset.Register(static () => Current = null);

    /// <summary>0 to 24.</summary>
    public float Hour
    {
        get => hour;
        set
        {
            // Wraps into the day: 25 becomes 1, -1 becomes 23, 24 becomes 0.
            value = (value % 24 + 24) % 24;
            // Steps below 18 seconds are left out, but measured from the last hour shown, so small
            // ones add up.
            if (MathF.Abs(value - hour) < 0.005f)
                return;
            hour = value;
            Show(At(value));
        }
    }

    /// <summary>What it makes of the hour's colours.</summary>
    public SeaWeather Weather
    {
        set
        {
            weather = value;
            Show(At(hour));
        }
    }

    /// <summary>
    /// Show overwrites the light's strength, so the first value is kept: scaling the live one by
    /// 0.5 twice would leave a quarter.
    /// </summary>
    void Awake() => shadow = sun.ShadowStrength;

    void OnEnable()
    {
        Current = this;
        if (hour < 0)
            Hour = (float)Time.Local.TimeOfDay.TotalHours;
    }

    void OnDisable()
    {
        // A newer sky may have taken over already, and must stay.
        if (Current == this)
            Current = null;
    }

    SeaHour At(float time)
    {
        int next = Hours.FindIndex(h => h.Hour > time);
        // Before the first entry and after the last, the pair is last and first. With entries at
        // 6, 12 and 20, 22 o'clock has a span of 10 with 2 gone, so 0.2; a single entry has a span
        // of 0 and is used as it is.
        var (a, b) = (Hours[next < 1 ? ^1 : next - 1], Hours[next < 0 ? 0 : next]);
        float span = (b.Hour - a.Hour + 24) % 24, gone = (time - a.Hour + 24) % 24;
        return SeaHour.Between(a, b, span > 0 ? gone / span : 0);
    }

    void Show(SeaHour shown)
    {
        now = shown.Under(weather);
        Span<(string Name, Color Value)> colors =
        [
            ("_SeaTop", now.Top), ("_SeaMiddle", now.Middle), ("_SeaHorizon", now.Horizon), ("_SeaGlow", now.Glow), ("_SeaDisc", now.Disc),
            ("_SeaDeep", now.Deep), ("_SeaShallow", now.Shallow), ("_SeaCloud", now.Cloud), ("_SeaShade", now.Shade),
        ];
        foreach (var (name, value) in colors)
            ShaderGlobals.SetColor(name, value);
        // This is only where the sun is drawn; the direction of the light is set in LateUpdate.
        ShaderGlobals.SetVector("_SeaSun", new(Vector3.Transform(Vector3.UnitZ, Angles.ToRotation(-now.SunHeight, now.SunTurn, 0)), 0));
        ShaderGlobals.SetFloat("_SeaNight", now.Stars);
        ShaderGlobals.SetFloat("_SeaLanterns", now.Lanterns);
        stars.Enabled = now.Stars > 0.01f;
        (sun.Color, sun.Intensity, sun.ShadowStrength) = (now.Light, now.Brightness, shadow * weather.Sun);
        lantern.SetColor("_BaseColor", Color.Lerp(new(0.96f, 0.92f, 0.86f), new(1, 0.9f, 0.66f), now.Lanterns));
        lanternGlow.SetColor("_Color", new Color(1, 0.62f, 0.3f) * now.Lanterns);
        targetCamera.Environment = new RenderEnvironment
        {
            SkyMaterial = sky, AmbientSky = now.Above, AmbientEquator = now.Around, AmbientGround = now.Below, AmbientIntensity = 0.6f,
            RimColor = now.Glow, RimIntensity = 0.32f,
        };
    }

    /// <summary>
    /// Late, so that boats moved in this frame's Update are followed without lag. The height stays
    /// 0, whatever theirs is.
    /// </summary>
    void LateUpdate()
    {
        var middle = boats.Position;
        Transform.Position = new(middle.X, 0, middle.Z);
        sun.Transform.Euler = new(36, targetCamera.Transform.Euler.Y + LightAside, 0);
        Light.Sun = sun;
    }
}
