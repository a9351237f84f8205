using System;
using System.Globalization;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A pattern all over the cloth of a garment, under whatever else is on it.</summary>
public sealed record Print(string Name, int Colour, Func<Vector3, float> Where, float More = 1.5f)
{
    static string N(float number) => number.ToString(CultureInfo.InvariantCulture);

    public static Print Stripes(int colour, float each = .062f, float share = .38f) =>
        new($"stripes {N(each)} {N(share)}", colour, p => (MathF.Abs(Part(p.Y / each) - .5f) - share / 2) * each, 1.7f);

    /// <summary>Upright ones, around the body.</summary>
    public static Print Bars(int colour, int count = 18, float share = .4f) =>
        new($"bars {count} {N(share)}", colour, p => (MathF.Abs(Part(MathF.Atan2(p.X, p.Z + .02f) / MathF.Tau * count) - .5f) - share / 2) * .05f, 1.7f);

    /// <summary>In rows, each between those of the next.</summary>
    public static Print Dots(int colour, float radius = .017f, float apart = .074f) => new($"dots {N(radius)} {N(apart)}", colour, p =>
    {
        float row = MathF.Round(p.Y / apart), around = MathF.Atan2(p.X, p.Z + .02f) * .135f / apart + (row % 2 == 0 ? 0 : .5f);
        return new Vector2((around - MathF.Round(around)) * apart, p.Y - row * apart).Length() - radius;
    }, 2.2f);

    /// <summary>The lower part, with waves along its edge.</summary>
    public static Print Dipped(int colour, float height, float wave = .012f) =>
        new($"dipped {N(height)} {N(wave)}", colour, p => (p.Y - height - wave * MathF.Sin(MathF.Atan2(p.X, p.Z + .02f) * 9)) * .8f);

    static float Part(float x) => x - MathF.Floor(x);

    public override string ToString() => $"{Name} {Colour:X6}";
}
