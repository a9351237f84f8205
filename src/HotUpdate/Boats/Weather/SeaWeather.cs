using System;

/// <summary>What a kind of weather does to the hour's sky and sea.</summary>
[Serializable]
public class SeaWeather
{
    /// <summary>How far colours turn into greys of this tint.</summary>
    public float Cover;
    public Color Tint = Color.White;

    /// <summary>How much is left of sun, moon and stars, and of all light.</summary>
    public float Sun = 1, Brightness = 1;

    /// <summary>How much of the sky is under clouds, and how bright the boats' lanterns are at least.</summary>
    public float Clouds, Lanterns;

    public Color Dull(Color c)
    {
        float grey = c.R * 0.3f + c.G * 0.6f + c.B * 0.1f;
        return Color.Lerp(c, new Color(Tint.R * grey, Tint.G * grey, Tint.B * grey, c.A), Cover);
    }

    /// <summary>A part of this on top of a sum.</summary>
    public void AddTo(SeaWeather sum, float part)
    {
        sum.Cover += Cover * part;
        sum.Tint = new(sum.Tint.R + Tint.R * part, sum.Tint.G + Tint.G * part, sum.Tint.B + Tint.B * part);
        sum.Sun += Sun * part;
        sum.Brightness += Brightness * part;
        sum.Clouds += Clouds * part;
        sum.Lanterns += Lanterns * part;
    }
}
