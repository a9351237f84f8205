/*
 * Holds the colours and numbers of one hour and derives new looks from them. SeaSky blends two
 * neighbouring hours with Between, then passes the result through Under for the weather; both
 * return a new object and leave the table's entries as they are. A new field must be added to
 * both, or it falls back to its default on the way.
 */
using System;

/// <summary>How sky and sea look at an hour.</summary>
[Serializable]
public class SeaHour
{
    public float Hour;
    public Color Top, Middle, Horizon, Glow, Disc;
    public Color Deep, Shallow;
    public Color Cloud, Shade;

    /// <summary>What falls on boats and people: from the sun, from above, around and below.</summary>
    public Color Light, Above, Around, Below;
    public float Brightness = 1;

    /// <summary>Degrees above the water, and around.</summary>
    public float SunHeight = 6, SunTurn = 198;
    public float Stars, Lanterns;

    /// <summary>
    /// Angles blend as plain numbers: SunTurn from 350 to 10 passes 180 halfway, not 0.
    /// </summary>
    public static SeaHour Between(SeaHour a, SeaHour b, float t) => new()
    {
        Top = Color.Lerp(a.Top, b.Top, t), Middle = Color.Lerp(a.Middle, b.Middle, t), Horizon = Color.Lerp(a.Horizon, b.Horizon, t),
        Glow = Color.Lerp(a.Glow, b.Glow, t), Disc = Color.Lerp(a.Disc, b.Disc, t),
        Deep = Color.Lerp(a.Deep, b.Deep, t), Shallow = Color.Lerp(a.Shallow, b.Shallow, t),
        Cloud = Color.Lerp(a.Cloud, b.Cloud, t), Shade = Color.Lerp(a.Shade, b.Shade, t),
        Light = Color.Lerp(a.Light, b.Light, t), Above = Color.Lerp(a.Above, b.Above, t), Around = Color.Lerp(a.Around, b.Around, t), Below = Color.Lerp(a.Below, b.Below, t),
        Brightness = float.Lerp(a.Brightness, b.Brightness, t),
        SunHeight = float.Lerp(a.SunHeight, b.SunHeight, t), SunTurn = float.Lerp(a.SunTurn, b.SunTurn, t),
        Stars = float.Lerp(a.Stars, b.Stars, t), Lanterns = float.Lerp(a.Lanterns, b.Lanterns, t),
    };

    /// <summary>
    /// With Sun at 0 the glow sinks into the dulled middle colour, and disc and stars vanish.
    /// Lanterns take the larger value: 0.2 from the hour and 0.6 from the weather give 0.6, so
    /// weather can light the lamps by day but not dim them at night.
    /// </summary>
    public SeaHour Under(SeaWeather weather) => new()
    {
        Top = weather.Dull(Top), Middle = weather.Dull(Middle), Horizon = weather.Dull(Horizon),
        Glow = Color.Lerp(weather.Dull(Middle), Glow, weather.Sun), Disc = Disc.WithAlpha(weather.Sun),
        Deep = weather.Dull(Deep), Shallow = weather.Dull(Shallow), Cloud = weather.Dull(Cloud), Shade = weather.Dull(Shade),
        Light = weather.Dull(Light), Above = weather.Dull(Above), Around = weather.Dull(Around), Below = weather.Dull(Below),
        Brightness = Brightness * weather.Brightness, SunHeight = SunHeight, SunTurn = SunTurn,
        Stars = Stars * weather.Sun, Lanterns = Math.Max(Lanterns, weather.Lanterns),
    };
}
