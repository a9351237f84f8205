using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>The light of a time of day, for as long as its ground shows. Only the square's own camera draws in it.</summary>
public class SquareDaylight : Behaviour
{
    public Camera targetCamera;
    public Light sun;
    public Vector3 sunAngles;
    public Color sunColor = Color.White, above = Color.White, around = Color.White, below = Color.White;
    public float sunIntensity = 1, ambientIntensity = 0.55f, shadowStrength = 0.4f;

    /// <summary>What lanterns shine with.</summary>
    public Material lanterns;
    public Color lanternColor = Color.White;

    /// <summary>All that grows and stands there. At night it takes less of the light than people, so that faces can be read.</summary>
    public Material plants;
    public Color plantsColor = Color.White;

    void OnEnable() => Shine();

    /// <param name="skies">Each takes some of the light and of the shadows, as much as has come of it.</param>
    public void Shine(IReadOnlyList<SquareSky> skies = null)
    {
        Color direct = Color.White, air = Color.White;
        float open = 1;
        foreach (var sky in skies ?? [])
        {
            direct *= Color.Lerp(Color.White, sky.sun, sky.Share);
            air *= Color.Lerp(Color.White, sky.air, sky.Share);
            open -= sky.Share;
        }
        (sun.Color, sun.Intensity, sun.Transform.Euler) = (sunColor * direct, sunIntensity, sunAngles);
        (sun.ShadowStrength, sun.CastsShadow) = (shadowStrength * Math.Max(open, 0), open > 0);
        targetCamera.Environment = new RenderEnvironment
        {
            AmbientSky = above * air, AmbientEquator = around * air, AmbientGround = below * air, AmbientIntensity = ambientIntensity,
        };
        lanterns.SetColor("_BaseColor", lanternColor);
        plants.SetColor("_BaseColor", plantsColor);
    }
}
