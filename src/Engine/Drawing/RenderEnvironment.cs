using System;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Engine;

public enum FogMode { Linear = 1, Exponential, ExponentialSquared }

public enum AmbientMode { Sky, Trilight, Flat = 3, Custom }

/// <summary>
/// Light from all around: nine red, nine green and nine blue numbers over 1, y, z, x, xy, yz, 3z²-1, xz, x²-y² of a direction, linear.
/// </summary>
[InlineArray(27)]
public struct AmbientProbe
{
    float first;

    public static AmbientProbe Of(ReadOnlySpan<float> numbers)
    {
        AmbientProbe probe = default;
        numbers[..Math.Min(numbers.Length, 27)].CopyTo(probe);
        return probe;
    }

    /// <summary>Light from above, from the horizon and from below.</summary>
    public static AmbientProbe Of(Color sky, Color equator, Color ground, float intensity)
    {
        AmbientProbe probe = default;
        Color s = sky.ToLinear(), e = equator.ToLinear(), g = ground.ToLinear();
        for (int c = 0; c < 3; c++)
        {
            float up = At(s, c), side = At(e, c), down = At(g, c);
            // Meets the three colours straight up, on the horizon and straight down.
            float average = (up + down) / 2, bend = average - side;
            probe[c * 9] = (side + bend / 3) * intensity;
            probe[c * 9 + 1] = (up - down) / 2 * intensity;
            probe[c * 9 + 6] = -bend / 6 * intensity;
            probe[c * 9 + 8] = -bend / 2 * intensity;
        }
        return probe;

        static float At(Color c, int i) => i == 0 ? c.R : i == 1 ? c.G : c.B;
    }

    /// <summary>The light that a surface facing there gets.</summary>
    public readonly Vector3 At(Vector3 n)
    {
        ReadOnlySpan<float> basis = [1, n.Y, n.Z, n.X, n.X * n.Y, n.Y * n.Z, 3 * n.Z * n.Z - 1, n.X * n.Z, n.X * n.X - n.Y * n.Y];
        Vector3 sum = default;
        for (int i = 0; i < 9; i++)
            sum += new Vector3(this[i], this[i + 9], this[i + 18]) * basis[i];
        return sum;
    }
}

/// <summary>Fog, ambient light, rim and sky: one value that can be put aside and back. A camera may carry its own.</summary>
public struct RenderEnvironment
{
    /// <summary>What cameras without an environment of their own draw in.</summary>
    public static RenderEnvironment Current = new();

    Color sky = new(0.95f, 0.90f, 0.93f), equator = new(0.92f, 0.85f, 0.86f), ground = new(0.92f, 0.78f, 0.72f);
    AmbientMode mode = AmbientMode.Trilight;
    float intensity = 0.55f;

    public bool Fog = false;
    public FogMode FogMode = FogMode.ExponentialSquared;
    public Color FogColor = new(0.98f, 0.90f, 0.85f);
    public float FogDensity = 0.01f, FogStart = 0, FogEnd = 300;

    /// <summary>Drawn behind everything by cameras that clear to the sky.</summary>
    public Material SkyMaterial = null;

    public float ReflectionIntensity = 1;
    public int ReflectionBounces = 1;

    /// <summary>The thin bright edge of things; a colour and how bright it is.</summary>
    public Color RimColor = new(1, 0.97f, 0.94f);
    public float RimIntensity = 0.2f;

    /// <summary>Of the sun's shadow, beside the sun's own.</summary>
    public float ShadowIntensity = 1;

    /// <summary>Decides the ambient light; the colours and the intensity below write it anew.</summary>
    public AmbientProbe Probe;

    public RenderEnvironment() => Blend();

    public AmbientMode AmbientMode
    {
        readonly get => mode;
        set
        {
            mode = value;
            Blend();
        }
    }

    /// <summary>From above; the only one that counts in flat mode.</summary>
    public Color AmbientSky
    {
        readonly get => sky;
        set
        {
            sky = value;
            Blend();
        }
    }

    public Color AmbientEquator
    {
        readonly get => equator;
        set
        {
            equator = value;
            Blend();
        }
    }

    public Color AmbientGround
    {
        readonly get => ground;
        set
        {
            ground = value;
            Blend();
        }
    }

    public float AmbientIntensity
    {
        readonly get => intensity;
        set
        {
            intensity = value;
            Blend();
        }
    }

    void Blend()
    {
        if (mode == AmbientMode.Custom)
            return;
        Probe = mode == AmbientMode.Flat ? AmbientProbe.Of(sky, sky, sky, intensity) : AmbientProbe.Of(sky, equator, ground, intensity);
    }
}
