using System;
using System.Globalization;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A pattern all over the cloth of a garment, under whatever else is on it.</summary>
/// <param name="Middle">Of the motif to which a place belongs: where that lies on something else, the whole motif is left out.</param>
public sealed record Print(string Name, int Colour, Func<Vector3, float> Where, float More = 1.5f, Func<Vector3, Vector3> Middle = null)
{
    /// <summary>A second colour on the first.</summary>
    public (int Colour, Field Where)? Also { get; init; }

    /// <summary>For fine lines; the modeller's grid has to be as fine.</summary>
    public float? Cell { get; init; }

    /// <summary>The same motif for cloth that hangs in folds.</summary>
    public Motif Motif { get; init; }

    static string N(float number) => number.ToString(CultureInfo.InvariantCulture);

    public static Print Stripes(int colour, float each = .062f, float share = .38f) =>
        new($"stripes {N(each)} {N(share)}", colour, p => (MathF.Abs(Part(p.Y / each) - .5f) - share / 2) * each, 1.7f);

    /// <summary>Upright ones, around the body.</summary>
    public static Print Bars(int colour, int count = 18, float share = .4f) =>
        new($"bars {count} {N(share)}", colour, p => (MathF.Abs(Part(MathF.Atan2(p.X, p.Z + .02f) / MathF.Tau * count) - .5f) - share / 2) * .05f, 1.7f);

    /// <summary>In rows, each between those of the next.</summary>
    public static Print Dots(int colour, float radius = .017f, float apart = .074f) => new($"dots {N(radius)} {N(apart)}", colour, p =>
    {
        var (across, up) = Unrolled(p);
        float row = MathF.Round(up / apart), around = across / apart + (row % 2 == 0 ? 0 : .5f);
        return new Vector2((around - MathF.Round(around)) * apart, up - row * apart).Length() - radius;
    }, 2.2f, p =>
    {
        var (across, up) = Unrolled(p);
        float row = MathF.Round(up / apart), around = across / apart + (row % 2 == 0 ? 0 : .5f), angle = MathF.Atan2(p.X, p.Z + .02f);
        return p - new Vector3(MathF.Cos(angle), 0, -MathF.Sin(angle)) * (around - MathF.Round(around)) * apart - Vector3.UnitY * (up - row * apart);
    });

    /// <summary>Pairs on their stalks, with a leaf.</summary>
    public static Print Cherries(int red, int green)
    {
        var motif = Motif.Cherries(red, green);
        const float apart = .118f;
        (Vector2 In, float Row) Cell(Vector3 p)
        {
            var (across, up) = Unrolled(p);
            float row = MathF.Round(up / apart), around = across / apart + (row % 2 == 0 ? 0 : .5f);
            return (new((around - MathF.Round(around)) * apart * (row % 2 == 0 ? 1 : -1), up - row * apart), row);
        }
        return new($"cherries {N(apart)}", red, p => motif.Fruit(Cell(p).In), 3.2f, p =>
        {
            var (at, row) = Cell(p);
            float angle = MathF.Atan2(p.X, p.Z + .02f);
            return p - new Vector3(MathF.Cos(angle), 0, -MathF.Sin(angle)) * at.X * (row % 2 == 0 ? 1 : -1) - Vector3.UnitY * at.Y;
        }) { Also = (green, p => motif.Green(Cell(p).In)), Cell = .0055f, Motif = motif };
    }

    /// <summary>A place on the flat cloth: sleeves go around the arms, all else around the body.</summary>
    static (float Across, float Up) Unrolled(Vector3 p)
    {
        const float body = .135f, sleeve = .07f;
        var q = new Vector3(MathF.Abs(p.X), p.Y, p.Z);
        if (AvatarRig.NearerToArm(q) <= 0)
            return (MathF.Atan2(p.X, p.Z + .02f) * body, p.Y);
        var along = Vector3.Normalize(AvatarRig.Wrist - AvatarRig.Shoulder);
        var off = q - AvatarRig.Shoulder;
        float up = Vector3.Dot(off, along);
        off -= along * up;
        return (MathF.Atan2(off.Z, Vector3.Dot(off, Vector3.Cross(along, Vector3.UnitZ))) * sleeve, -up);
    }

    /// <summary>The lower part, with waves along its edge.</summary>
    public static Print Dipped(int colour, float height, float wave = .012f) =>
        new($"dipped {N(height)} {N(wave)}", colour, p => (p.Y - height - wave * MathF.Sin(MathF.Atan2(p.X, p.Z + .02f) * 9)) * .8f);

    static float Part(float x) => x - MathF.Floor(x);

    public override string ToString() => $"{Name} {Colour:X6}";
}
