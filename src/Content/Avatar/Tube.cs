/*
 * Builds a snug sleeve of mesh round each lower leg, between two heights. Build lays rings of
 * points up the leg with Around, which reads the leg's middle and radius through At. Both legs
 * come from one table and are mirrored by side, which must be -1 or 1.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Something snug around both lower legs: socks, stockings, leg warmers.</summary>
public sealed class Tube(int rgb, float low, float high, float ease) : IPart
{
    public int? BandRgb;
    public float Band = .022f, BandEase = .005f;
    public int[] Stripes = [];
    public float Loose;

    /// <summary>The leg's middle and radius by height, from the ground up.</summary>
    static readonly Vector4[] leg =
    [
        new(.084f, -.032f, .0360f, .050f), new(.084f, -.030f, .0355f, .090f), new(.084f, -.028f, .0355f, .220f), new(.083f, -.022f, .0460f, .400f),
        new(.082f, -.014f, .0530f, .540f), new(.080f, -.004f, .0545f, .660f), new(.078f, -.010f, .0690f, .860f), new(.074f, -.018f, .0830f, 1.060f),
    ];

    /// <summary>
    /// Finds the table row k below y and turns y into a fractional row for the curve. For y = .31,
    /// k stops at 2 and the result is 2 + .09 / .18 = 2.5. Stopping at Length - 2 keeps leg[k + 1]
    /// inside the table.
    /// </summary>
    static Vector4 At(float y)
    {
        int k = 0;
        while (k < leg.Length - 2 && leg[k + 1].W < y)
            k++;
        return Curve.Through(leg, k + (y - leg[k].W) / (leg[k + 1].W - leg[k].W));
    }

    public static Vector3 Centre(float y, int side)
    {
        var at = At(y);
        return new(at.X * side, y, at.Y);
    }

    /// <summary>
    /// Angle 0 points forward along Z, and a quarter turn points away from the other leg, as side
    /// mirrors the whole X term.
    /// </summary>
    public static Vector3 Around(float y, float angle, float ease, int side)
    {
        var at = At(y);
        return new((at.X + MathF.Sin(angle) * (at.Z + ease)) * side, y, at.Y + MathF.Cos(angle) * (at.Z + ease));
    }

    public void Build(MeshMaker mesh, int level)
    {
        int n = level switch { 0 => 16, 1 => 10, _ => 6 }, rows = level switch { 0 => 8, 1 => 4, _ => 2 };
        var cloth = Colour.Of(rgb, .05f);
        var band = Colour.Of(BandRgb ?? rgb, .05f);
        for (int side = -1; side <= 1; side += 2)
        {
            // There are rows + 1 rings of cloth, four of band and two that tuck the top edge in:
            // 15 at level 0.
            int m = rows + 7;
            var points = new Vector3[n, m];
            for (int i = 0; i < n; i++)
            {
                float a = i * MathF.Tau / n, rib = level == 0 ? (i % 2 == 0 ? .0008f : -.0008f) : 0, foot = high - Band;
                for (int j = 0; j <= rows; j++)
                {
                    float t = (float)j / rows;
                    // The slack makes about three waves and is zero at the lower edge and where
                    // the band begins, so it leaves no step there.
                    points[i, j] = Around(low + (foot - low) * t, a, ease + Loose * MathF.Sin(t * 19) * (1 - t), side);
                }
                points[i, rows + 1] = Around(foot, a, ease + BandEase * .7f + rib, side);
                points[i, rows + 2] = Around(foot + Band * .3f, a, ease + BandEase + rib, side);
                points[i, rows + 3] = Around(high - Band * .2f, a, ease + BandEase + rib, side);
                points[i, rows + 4] = Around(high, a, ease + BandEase * .5f, side);
                points[i, rows + 5] = Around(high, a, .001f, side);
                points[i, rows + 6] = Around(high - .03f, a, 0, side);
            }
            mesh.Submesh = 0;
            // Mirroring reverses the way the rings run, so the last argument tells the sides
            // apart. The band keeps its own colour over stripes.
            mesh.Net(points, true, (_, j) => j > rows ? band : Stripes.Length > 0 ? Colour.Of(Stripes[j % Stripes.Length], .05f) : cloth, side > 0);
        }
    }
}
