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

    void OnEnable()
    {
        (sun.Color, sun.Intensity, sun.ShadowStrength, sun.Transform.Euler) = (sunColor, sunIntensity, shadowStrength, sunAngles);
        targetCamera.Environment = new RenderEnvironment
        {
            AmbientSky = above, AmbientEquator = around, AmbientGround = below, AmbientIntensity = ambientIntensity,
        };
        lanterns.SetColor("_BaseColor", lanternColor);
        plants.SetColor("_BaseColor", plantsColor);
    }
}
