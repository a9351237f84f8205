using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Garden;

/// <summary>A petal or leaf as its outline and its curve; angles are radians.</summary>
readonly record struct Petal(float Long, float Wide)
{
    public float Thick { get; init; } = .012f;

    /// <summary>How it rises from the flower's plane at its root, and how much more at its tip.</summary>
    public float Rise { get; init; }
    public float Curl { get; init; }

    /// <summary>How far its edges stand up, as a part of its width.</summary>
    public float Cup { get; init; } = .25f;

    /// <summary>Where it is widest; and how pointed its tip is: 0 is round.</summary>
    public float Belly { get; init; } = .62f;
    public float Point { get; init; }

    /// <summary>A heart's tip.</summary>
    public float Notch { get; init; }

    /// <summary>Waves along its edge.</summary>
    public float Frill { get; init; }

    public int Root { get; init; } = 0xFFFFFF;
    public int Tip { get; init; } = 0xFFFFFF;
    public float Shine { get; init; } = .12f;

    /// <summary>Corners along it when seen from near.</summary>
    public int Steps { get; init; } = 5;
}

/// <summary>Draws into one level of detail. What is drawn begins at the origin of <see cref="At"/>, y is up there and z forward.</summary>
sealed class Brush(MeshMaker mesh, int level)
{
    public Matrix4x4 At = Matrix4x4.Identity;

    /// <summary>0 is nearest.</summary>
    public int Level => level;

    /// <summary>Changes all colours: what withers loses them.</summary>
    public Func<int, int> Tone = colour => colour;

    public void In(Matrix4x4 place, Action draw)
    {
        var before = At;
        At = place * before;
        draw();
        At = before;
    }

    public void In(Vector3 place, Action draw) => In(Matrix4x4.CreateTranslation(place), draw);

    /// <summary>So many times around the upright axis.</summary>
    public void Ring(int count, float turn, Action<int> draw)
    {
        for (int i = 0; i < count; i++)
        {
            int at = i;
            In(Matrix4x4.CreateRotationY(turn + i * MathF.Tau / count), () => draw(at));
        }
    }

    Vector4 Paint(int colour, float shine) => Colour.Of(Tone(colour), shine);

    static int Least(int most, int level, int least) => Math.Max(least, level switch { 0 => most, 1 => most * 2 / 3, _ => most * 2 / 5 });

    /// <summary>A closed surface that is lit on its outside, whichever way its points run.</summary>
    void Skin(Vector3[,] points, Func<int, int, Vector4> colour)
    {
        int n = points.GetLength(0), m = points.GetLength(1);
        float inside = 0;
        for (int j = 0; j < m - 1; j++)
        {
            var middle = Vector3.Zero;
            for (int i = 0; i < n; i++)
                middle += (points[i, j] + points[i, j + 1]) / (2 * n);
            for (int i = 0; i < n; i++)
            {
                var normal = Vector3.Cross(points[i, j + 1] - points[i, j], points[(i + 1) % n, j] - points[i, j]);
                inside += Vector3.Dot(normal, (points[i, j] + points[i, j + 1]) / 2 - middle);
            }
        }
        for (int i = 0; i < n; i++)
            for (int j = 0; j < m; j++)
                points[i, j] = Vector3.Transform(points[i, j], At);
        mesh.Net(points, true, colour, inside < 0 != At.GetDeterminant() < 0);
    }

    /// <summary>Along z, its upper side looks along y.</summary>
    public void Draw(Petal petal)
    {
        int along = Least(petal.Steps, level, 3), around = level == 0 ? 6 : 4;
        var points = new Vector3[around, along + 1];
        var shares = new float[along + 1];
        Vector2 at = default;
        for (int j = 0; j <= along; j++)
        {
            // Its round end takes more corners than its straight root.
            float rest = 1 - j / (float)along, t = 1 - MathF.Pow(rest, 1.7f), angle = petal.Rise + petal.Curl * t;
            if (j > 0)
                at += new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (petal.Long * (t - shares[j - 1]));
            shares[j] = t;
            float half = petal.Wide * Outline(petal, t);
            Vector3 forward = new(0, MathF.Sin(angle), MathF.Cos(angle)), up = new(0, MathF.Cos(angle), -MathF.Sin(angle));
            for (int i = 0; i < around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                float across = cos * half, high = sin * petal.Thick * MathF.Min(1, half / petal.Wide * 2) + petal.Cup * half * cos * cos;
                high += petal.Frill * MathF.Abs(cos) * MathF.Sin(t * 14 + i) * half;
                points[i, j] = new Vector3(across, at.Y, at.X) + up * high - forward
                    * (petal.Notch * petal.Long * t * t * t * t * (1 - MathF.Abs(cos)));
            }
        }
        Vector4 root = Paint(petal.Root, petal.Shine), tip = Paint(petal.Tip, petal.Shine);
        Skin(points, (i, j) => Vector4.Lerp(root, tip, Fields.Smooth(.05f, .85f, shares[j])) * Edge(i, around));
    }

    // The middle of a petal lies a little deeper than its edge.
    static Vector4 Edge(int i, int around)
    {
        float light = .93f + .07f * MathF.Abs(MathF.Cos(i * MathF.Tau / around));
        return new(light, light, light, 1);
    }

    static float Outline(Petal petal, float t)
    {
        float before = Fields.Smooth(-.25f, petal.Belly, t), rest = Math.Clamp((t - petal.Belly) / (1 - petal.Belly), 0, 1);
        float round = MathF.Sqrt(MathF.Max(0, 1 - rest * rest)), pointed = 1 - rest;
        return MathF.Max(t >= 1 ? petal.Notch > 0 ? .35f : 0 : .05f, before * (round + (pointed - round) * petal.Point));
    }

    /// <summary>A tube; w of each key is its radius.</summary>
    public void Stalk(int colour, int tip, params Vector4[] keys)
    {
        // Nobody sees that a hair is round.
        bool isThin = keys[0].W < .008f;
        int along = isThin ? keys.Length - 1 : Least(keys.Length * 2, level, keys.Length),
            around = isThin ? 3 : level == 0 ? 6 : level == 1 ? 4 : 3;
        var points = new Vector3[around, along + 1];
        for (int j = 0; j <= along; j++)
        {
            float t = j / (float)along * (keys.Length - 1);
            var key = Curve.Through(keys, t);
            var way = Vector3.Normalize(Curve.Through(keys, t + .05f).AsVector3() - Curve.Through(keys, t - .05f).AsVector3());
            var side = Vector3.Normalize(Vector3.Cross(way, MathF.Abs(way.Z) < .9f ? Vector3.UnitZ : Vector3.UnitX));
            var other = Vector3.Cross(way, side);
            for (int i = 0; i < around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                points[i, j] = key.AsVector3() + (side * cos + other * sin) * key.W;
            }
        }
        Vector4 from = Paint(colour, .1f), to = Paint(tip, .1f);
        Skin(points, (_, j) => Vector4.Lerp(from, to, j / (float)along));
    }

    /// <summary>Turned around the upright axis, from the lowest point up.</summary>
    public void Turned(int around, float shine, params (float Radius, float Height, int Colour)[] profile) =>
        Turned(around, 0, shine, profile);

    /// <param name="lobes">A rim that swings out so many times, the more the wider it is.</param>
    public void Turned(int around, int lobes, float shine, (float Radius, float Height, int Colour)[] profile)
    {
        around = lobes > 0 ? lobes * 2 : Least(around, level, 6);
        var points = new Vector3[around, profile.Length];
        for (int i = 0; i < around; i++)
            for (int j = 0; j < profile.Length; j++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                float out_ = lobes > 0 && i % 2 == 1 ? 1 - .24f * j / profile.Length : 1;
                points[i, j] = new(cos * profile[j].Radius * out_, profile[j].Height, sin * profile[j].Radius * out_);
            }
        Skin(points, (_, j) => Paint(profile[j].Colour, shine));
    }

    public void Ball(Vector3 centre, Vector3 radii, int low, int high, int around = 8, int rings = 5, float shine = .12f)
    {
        (around, rings) = (Least(around, level, 4), Least(rings, level, 2));
        var points = new Vector3[around, rings + 1];
        for (int i = 0; i < around; i++)
            for (int j = 0; j <= rings; j++)
            {
                var (up, out_) = MathF.SinCos(MathF.PI * (j / (float)rings - .5f));
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                points[i, j] = centre + new Vector3(cos * out_, up, sin * out_) * radii;
            }
        Vector4 from = Paint(low, shine), to = Paint(high, shine);
        Skin(points, (_, j) => Vector4.Lerp(from, to, j / (float)rings));
    }
}
