/*
 * Builds both shoes of a pair, each as one net for the upper and one for the sole, from measures
 * that have to be set before Build is called. Build goes around the foot in equal steps of angle:
 * Outline finds the foot's edge on the ground, Opening the rim above it, and On bends a curve from
 * one to the other. The shapes are worked out for positive X, and side, -1 or 1, mirrors them.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>
/// One pair: a sole that follows the foot's outline, and an upper that rises from it to the opening,
/// round over the toes and steep at the heel.
/// </summary>
public sealed class Shoe : IPart
{
    public int Rgb, SoleRgb = 0xFFF8EE, LiningRgb = 0x5A4048;

    /// <summary>The front part of the upper and the heel part, where they differ.</summary>
    public int? ToeRgb, HeelRgb;
    /// <summary>
    /// Wide is how far the upper stands off the foot's outline and SoleOut how much farther the
    /// sole goes: .015 in all with these values.
    /// </summary>
    public float Shine = .3f, Sole = .024f, Wide = .010f, SoleOut = .005f;

    /// <summary>The opening: its height in front and behind, its half width and half length, and how far forward it lies.</summary>
    public float Front = .078f, Back = .086f, OpenWide = .040f, OpenLong = .046f, Forward = -.022f;

    /// <summary>A boot's height above the ground; 0 for a low shoe.</summary>
    public float Shaft;
    /// <summary>
    /// Platform lifts the sole's top and the opening alike, but not Shaft, which is measured from
    /// the ground.
    /// </summary>
    public float ShaftWide = .012f, Platform;
    /// <summary>
    /// Scales the rolled rim around the opening or the top of the shaft.
    /// </summary>
    public float Edge = .005f;

    /// <summary>
    /// Follows a ray from the middle of the foot to the place that lies grow outside its outline.
    /// Angle 0 points to the toes and a quarter turn to the outside; Y of the result is Z in the
    /// model.
    /// </summary>
    static Vector2 Outline(float angle, float grow)
    {
        var middle = new Vector2(.0870f, .012f);
        var d = new Vector2(MathF.Sin(angle), MathF.Cos(angle));
        float r = .14f;
        for (int i = 0; i < 18; i++)
        {
            var q = middle + d * r;
            float heel = (q - new Vector2(.085f, -.034f)).Length() - .034f;
            float ball = (q - new Vector2(.089f, .052f)).Length() - .043f;
            var ab = new Vector2(.004f, .086f);
            float t = Math.Clamp(Vector2.Dot(q - new Vector2(.085f, -.034f), ab) / ab.LengthSquared(), 0, 1);
            // The radius grows from the heel's .034 to the ball's .043, so this side runs into
            // both circles without a step.
            float side = (q - new Vector2(.085f, -.034f) - ab * t).Length() - (.034f + .009f * t);
            float toe = (q - new Vector2(.083f, .080f)).Length() - .031f;
            // Goes nine tenths of the distance left, so the steps shrink near the edge; from
            // inside, the distance is negative and r grows again. SoftMin fills the notches where
            // the toes meet the rest.
            r -= (Fields.SoftMin(MathF.Min(MathF.Min(heel, ball), side), toe, .03f) - grow) * .9f;
        }
        return middle + d * r;
    }

    /// <summary>A place on the upper: the way from straight ahead to the outside, and how far up from sole to opening.</summary>
    public Vector3 On(float angle, float up, int side, float off = 0)
    {
        var q = Outline(angle, Wide - .001f + off);
        var open = Opening(angle, side);
        // A quarter of an ellipse: halfway up, v is already .71 but u only .29, so the wall climbs
        // first and leans in later. It starts .003 below the sole's top, so that the two overlap.
        float high = Sole + Platform - .003f, v = MathF.Sin(up * MathF.PI / 2), u = 1 - MathF.Cos(up * MathF.PI / 2);
        return new(q.X * side + (open.X - q.X * side) * u, high + (open.Y + off - high) * v, q.Y + (open.Z - q.Y) * u);
    }

    /// <summary>
    /// The cosine blends the height from Front at angle 0 to Back at half a turn.
    /// </summary>
    Vector3 Opening(float angle, int side) =>
        new((.086f + MathF.Sin(angle) * OpenWide) * side, Platform + Back + (Front - Back) * (.5f + .5f * MathF.Cos(angle)), Forward + MathF.Cos(angle) * OpenLong);

    public void Build(MeshMaker mesh, int level)
    {
        int n = level switch { 0 => 28, 1 => 15, _ => 9 };
        int rise = level switch { 0 => 6, 1 => 3, _ => 2 };
        var upper = Colour.Of(Rgb, Shine);
        var lining = Colour.Of(LiningRgb, .05f);
        var sole = Colour.Of(SoleRgb, .2f);
        for (int side = -1; side <= 1; side += 2)
        {
            var columns = new List<List<(Vector3 P, Vector4 C)>>();
            var under = new Vector3[n, 7];
            for (int i = 0; i < n; i++)
            {
                float a = i * MathF.Tau / n;
                float high = Sole + Platform;
                Vector3 Flat(float grow, float y)
                {
                    var q = Outline(a, grow);
                    return new(q.X * side, y, q.Y);
                }
                float wide = Wide + SoleOut;
                // The sole runs from one point in the middle of the underside, repeated for each
                // angle, out to the edge, up the side and back in over the top. Its last ring ends
                // inside the foot of the upper with the default measures, so no gap shows.
                under[i, 0] = new(.087f * side, .001f, .012f);
                under[i, 1] = Flat(wide - .007f, .001f);
                under[i, 2] = Flat(wide - .0015f, .003f);
                under[i, 3] = Flat(wide, .008f);
                under[i, 4] = Flat(wide, high - .006f);
                under[i, 5] = Flat(wide - .002f, high - .0012f);
                under[i, 6] = Flat(wide - .012f, high);

                var column = new List<(Vector3, Vector4)>();
                var open = Opening(a, side);
                var start = Flat(Wide - .001f, high - .003f);
                // Decided once for each column where it leaves the sole, so a cap's colour reaches
                // up to the opening; a shaft above keeps the main colour.
                bool toe = start.Z > .062f, heel = start.Z < -.028f;
                var colour = toe && ToeRgb is int t ? Colour.Of(t, Shine) : heel && HeelRgb is int h ? Colour.Of(h, Shine) : upper;
                for (int k = 0; k <= rise; k++)
                    column.Add((On(a, (float)k / rise, side), colour));
                var top = open;
                var inwards = Vector3.Normalize(new Vector3(.086f * side, 0, Forward) - open with { Y = 0 });
                if (Shaft > 0)
                {
                    int rows = level == 0 ? 5 : level == 1 ? 3 : 2;
                    for (int k = 1; k <= rows; k++)
                    {
                        // Starts at k = 1 because On has already placed the opening. The rows even
                        // out its slope: from .078 in front or .086 behind, the last one is level
                        // at Shaft.
                        float y = open.Y + (Shaft - open.Y) * k / rows;
                        top = Tube.Around(y, a, ShaftWide, side);
                        column.Add((top, upper));
                    }
                    inwards = Vector3.Normalize(Tube.Centre(Shaft, side) - top);
                }
                // The rim bulges out a little, rolls over the top and drops .030 down the inside,
                // where the lining's colour takes over.
                column.Add((top + new Vector3(0, Edge * .9f, 0) - inwards * Edge * .3f, upper));
                column.Add((top + new Vector3(0, Edge * 1.2f, 0) + inwards * Edge * .6f, upper));
                column.Add((top + inwards * Edge * 1.6f, lining));
                column.Add((top + inwards * Edge * 1.8f - new Vector3(0, .030f, 0), lining));
                columns.Add(column);
            }
            mesh.Submesh = 0;
            // Columns are equally long, since rise, rows and Shaft don't depend on the angle: 11
            // points for a low shoe at level 0, 16 for a boot.
            int m = columns[0].Count;
            var points = new Vector3[n, m];
            for (int i = 0; i < n; i++)
                for (int j = 0; j < m; j++)
                    points[i, j] = columns[i][j].P;
            // Mirroring X turns the order of the points around, so the last argument has to differ
            // between left and right.
            mesh.Net(points, true, (i, j) => columns[i][j].C, side > 0);
            mesh.Net(under, true, (_, _) => sole, side > 0);
        }
    }
}
