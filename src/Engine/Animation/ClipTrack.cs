using System;
using System.Numerics;

namespace Engine;

public enum TrackKind : byte
{
    Position,
    /// <summary>Three numbers are angles, four a quaternion.</summary>
    Rotation,
    Scale,
    Active,
    /// <summary>A blend shape by name, 0 to 100. Several names with "|" between them are the same shape of different meshes.</summary>
    Shape,
    /// <summary>A number or colour of a renderer's materials.</summary>
    Material,
    /// <summary>"Component.Member" or "Component.Member.x".</summary>
    Field,
}

/// <summary>One changing value: either samples at even distances or a curve for each number.</summary>
public sealed class ClipTrack
{
    /// <summary>From the animated object down, "" for itself.</summary>
    public readonly string Path;
    public readonly TrackKind Kind;
    public readonly string Property;

    /// <summary>How many numbers the value has.</summary>
    public readonly int Width;

    internal readonly float[] Samples;
    internal readonly float Rate;
    internal readonly AnimationCurve[] Curves;

    public ClipTrack(string path, TrackKind kind, string property, params AnimationCurve[] curves)
    {
        (Path, Kind, Property, Curves, Width) = (path, kind, property ?? "", curves, curves.Length);
    }

    /// <param name="samples">All numbers of the first moment, then those of the second, and so on; one moment alone always holds.</param>
    /// <param name="rate">Moments a second.</param>
    public ClipTrack(string path, TrackKind kind, string property, int width, float rate, float[] samples)
    {
        (Path, Kind, Property, Width, Rate, Samples) = (path, kind, property ?? "", width, rate, samples);
    }

    public Vector4 Evaluate(float time)
    {
        var value = Samples == null ? OfCurves(time) : OfSamples(time);
        if (Kind != TrackKind.Rotation || Width == 4)
            return value;
        var turn = Angles.ToRotation(value.X, value.Y, value.Z);
        return new(turn.X, turn.Y, turn.Z, turn.W);
    }

    Vector4 OfCurves(float time)
    {
        var value = new Vector4();
        for (int i = 0; i < Curves.Length; i++)
            value[i] = Curves[i].Evaluate(time);
        return value;
    }

    Vector4 OfSamples(float time)
    {
        int last = Samples.Length / Width - 1;
        float at = Math.Clamp(time * Rate, 0, last);
        int i = (int)at;
        var a = At(i);
        if (i == last)
            return a;
        var b = At(i + 1);
        // Neighbours lie so near that the straight way needs no correction.
        return a + (b - a) * (at - i);
    }

    Vector4 At(int index)
    {
        int i = index * Width;
        return Width switch
        {
            4 => new(Samples[i], Samples[i + 1], Samples[i + 2], Samples[i + 3]),
            3 => new(Samples[i], Samples[i + 1], Samples[i + 2], 0),
            2 => new(Samples[i], Samples[i + 1], 0, 0),
            _ => new(Samples[i], 0, 0, 0),
        };
    }
}
