using System.Collections.Generic;

namespace Engine;

public enum LightKind { Spot, Directional, Point }

public enum LightMode { Auto, PerPixel, PerVertex }

/// <summary>
/// A lamp, or a sun. A camera's sun casts the shadow: it is <see cref="Sun"/> if their layers meet, else the brightest directional light that they share.
/// </summary>
public sealed class Light : Component
{
    internal static readonly List<Light> Live = [];

    /// <summary>The scene's sun; null leaves it to brightness.</summary>
    public static Light Sun;

    public LightKind Kind = LightKind.Directional;
    public LightMode Mode;
    public Color Color = Color.White;
    public float Intensity = 1;
    public float Range = 10;

    /// <summary>Degrees of the whole cone, and of its even middle.</summary>
    public float SpotAngle = 45, InnerSpotAngle = 30;

    /// <summary>Layers that it lights.</summary>
    public int CullingMask = Layers.Usual;

    public bool CastsShadow = true;

    /// <summary>How dark the shadow is.</summary>
    public float ShadowStrength = 0.9f;

    /// <summary>Orthographic and turned like the light: its shadow covers what this camera sees. Null fits it to each picture.</summary>
    [Runtime] public Camera ShadowCamera;

    void OnEnable() => Live.Add(this);

    void OnDisable() => Live.Remove(this);
}
