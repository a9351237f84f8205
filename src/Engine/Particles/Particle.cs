using System;
using System.Numerics;

namespace Engine;

/// <summary>What one particle got at its birth. Where and how it is later follows from its age alone.</summary>
struct Particle
{
    public double Birth;
    public float Life, Size, Angle, Turn, Phase;
    public Vector3 Place, Velocity, Axis;
    public Color Color;

    /// <summary>Part of its looks that it had behind it at its birth: one that was sent another way is born again.</summary>
    public float Past;

    /// <summary>Is where it can be sent another way.</summary>
    public bool IsInside;

    public readonly float PartAt(float age) => Past + (1 - Past) * age / Life;
}

/// <summary>One particle as the shader reads it.</summary>
struct ParticleInstance
{
    public Vector3 Place;
    public float Size;

    /// <summary>Its way, or what it turns about.</summary>
    public Vector3 Axis;
    public float Angle;

    /// <summary>Linear.</summary>
    public Color Color;
}

/// <summary>Random numbers that are the same for the same particle.</summary>
struct ParticleChance(int seed, int index)
{
    uint state = Mix((uint)seed * 0x9E3779B9u + (uint)index * 0x85EBCA6Bu + 1);

    static uint Mix(uint x)
    {
        x = (x ^ x >> 16) * 0x7FEB352Du;
        x = (x ^ x >> 15) * 0x846CA68Bu;
        return x ^ x >> 16;
    }

    /// <summary>0 to 1.</summary>
    public float Next() => ((state = Mix(state + 0x9E3779B9u)) >> 8) / (float)(1 << 24);

    public float Between(Vector2 ends) => ends.X + (ends.Y - ends.X) * Next();

    /// <summary>Each side from -1 to 1.</summary>
    public Vector3 InBox() => new Vector3(Next(), Next(), Next()) * 2 - Vector3.One;

    public Vector3 Direction()
    {
        float y = Next() * 2 - 1, angle = Next() * MathF.Tau, around = MathF.Sqrt(MathF.Max(1 - y * y, 0));
        return new(around * MathF.Cos(angle), y, around * MathF.Sin(angle));
    }
}
