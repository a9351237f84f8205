using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Cloth that hangs freely around the hips: rows from the waist down, with pleats that open towards the hem.</summary>
public sealed class Flare(int rgb, params Vector4[] rows) : IPart
{
    public int Pleats = 16;
    public float PleatDepth = .014f;

    /// <summary>Sharp folds instead of soft waves.</summary>
    public bool Pressed;
    public int? HemRgb;
    public float HemWidth = .018f;
    public float Shine = .12f;

    /// <summary>Turns it about a point, for brims.</summary>
    public Quaternion Turn = Quaternion.Identity;
    public Vector3 Pivot;
    public float Lining = .84f;

    public void Build(MeshMaker mesh, int level)
    {
        int each = level switch { 0 => Pressed ? 4 : 5, 1 => Pressed ? 2 : 3, _ => 2 };
        int n = level == 2 ? Math.Max(Pleats, 12) : Pleats * each;
        int down = level switch { 0 => 10, 1 => 6, _ => 3 };
        int extra = HemRgb == null ? 0 : 2;
        int m = down + 1 + extra;
        var outer = new Vector3[n, m + 1];
        var inner = new Vector3[n, 4];
        for (int i = 0; i < n; i++)
        {
            float share = (float)i / n;
            for (int j = 0; j <= m; j++)
                outer[i, j] = Place(share, Row(j), 0);
            for (int j = 0; j < 4; j++)
                inner[i, j] = Place(share, 1 - j * Lining / 3, -.006f);
        }
        mesh.Submesh = 0;
        var cloth = Colour.Of(rgb, Shine);
        var hem = Colour.Of(HemRgb ?? rgb, Shine);
        bool turn = Vector3.Dot(Vector3.Cross(outer[0, 1] - outer[0, 0], outer[1, 0] - outer[0, 0]), outer[0, 0] - new Vector3(Pivot.X, outer[0, 0].Y, rows[0].W)) < 0;
        mesh.Net(outer, true, (i, j) =>
        {
            float t = Row(j), fold = MathF.Cos((float)i / n * Pleats * MathF.Tau);
            float shade = 1 - .16f * t * (Pressed ? (i % Math.Max(each, 1) == 0 ? 1 : 0) : .5f - fold * .5f);
            var c = extra > 0 && j > m - 2 ? hem : cloth;
            return c * new Vector4(shade, shade, shade, 1);
        }, turn);
        // seen from below: the inside, from the hem up
        var dark = cloth * new Vector4(.78f, .74f, .76f, 1);
        mesh.Net(inner, true, (_, _) => dark, turn);

        float Row(int j)
        {
            if (extra == 0)
                return (float)j / m;
            float edge = 1 - HemWidth / (rows[0].X - rows[^1].X);
            return j <= down ? edge * j / down : j == down + 1 ? edge + .0008f : 1;
        }
    }

    /// <summary>From the waist to the hem.</summary>
    public float Height => rows[0].X - rows[^1].X;

    public float Radius(float t) => Curve.Through(rows, t * (rows.Length - 1)) is var row ? (row.Y + row.Z) / 2 : 0;

    /// <param name="share">Of the way around, from the front on.</param>
    /// <param name="t">0 at the waist, 1 at the hem.</param>
    public Vector3 Place(float share, float t, float grow)
    {
        var row = Curve.Through(rows, t * (rows.Length - 1));
        float a = share * MathF.Tau, phase = share * Pleats;
        float wave = Pressed ? phase - MathF.Floor(phase) : .5f - .5f * MathF.Cos(phase * MathF.Tau);
        float depth = PleatDepth * Fields.Smooth(-.1f, .7f, t) * (wave - .5f) + grow;
        var p = new Vector3(MathF.Sin(a) * (row.Y + depth), row.X, row.W + MathF.Cos(a) * (row.Z + depth));
        return Turn.IsIdentity ? p : Vector3.Transform(p - Pivot, Turn) + Pivot;
    }
}
