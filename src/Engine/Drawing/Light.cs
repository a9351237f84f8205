using System.Collections.Generic;

namespace Engine;

public enum LightKind { Spot, Directional, Point }

public enum LightMode { Auto, PerPixel, PerVertex }

/// <summary>A lamp, or a sun. The brightest directional light that a camera's layers share is that camera's sun and casts the shadow.</summary>
public sealed class Light : Component
{
    internal static readonly List<Light> Live = [];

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

    void OnEnable() => Live.Add(this);

    void OnDisable() => Live.Remove(this);
}
