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

    /// <param name="sky">Takes some of the light, and all shadows.</param>
    /// <param name="share">As much of the sky as has come, from 0 to 1.</param>
    public void Shine(SquareSky sky = null, float share = 0)
    {
        Color Left(Color light, Color clouds) => light * Color.Lerp(Color.White, clouds, share);

        var air = sky?.air ?? Color.White;
        (sun.Color, sun.Intensity, sun.Transform.Euler) = (Left(sunColor, sky?.sun ?? Color.White), sunIntensity, sunAngles);
        (sun.ShadowStrength, sun.CastsShadow) = (shadowStrength * (1 - share), share < 1);
        targetCamera.Environment = new RenderEnvironment
        {
            AmbientSky = Left(above, air), AmbientEquator = Left(around, air), AmbientGround = Left(below, air), AmbientIntensity = ambientIntensity,
        };
        lanterns.SetColor("_BaseColor", lanternColor);
        plants.SetColor("_BaseColor", plantsColor);
    }
}
