/*
 * Defines a cherry figure twice over, as distance fields and as flat outlines, and scatters the
 * outlines over a skirt. Strewn.Build works out rows and the count in each from the skirt's height
 * and radius, then calls Lay for each piece of each figure. Lay maps the flat outline onto the
 * skirt through skirt.Place and closes it as a fan of triangles around its middle.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A small figure on cloth, in metres from its middle: as fields to paint solid cloth by, and as flat pieces to lay on folds.</summary>
public sealed record Motif(int Red, int GreenRgb, Func<Vector2, float> Fruit, Func<Vector2, float> Green, (int Colour, Vector2[] Outline)[] Pieces)
{
    public static Motif Cherries(int red, int green)
    {
        const float round = .0175f, thin = .0042f;
        Vector2 left = new(-.021f, -.022f), right = new(.020f, -.014f), top = new(.004f, .036f), leaf = new(.022f, .034f);
        var along = Vector2.Normalize(new(1, .25f));
        // Negative inside the leaf, zero on its rim. The point is scaled to a unit circle by the
        // half axes .0195 and .0095, so the value is a true distance only across the leaf; past
        // the tip it comes out too small.
        float Leaf(Vector2 p)
        {
            var q = p - leaf;
            float u = Vector2.Dot(q, along) / .0195f, v = (q.Y * along.X - q.X * along.Y) / .0095f;
            return (MathF.Sqrt(u * u + v * v) - 1) * .0095f;
        }
        return new(red, green,
            p => MathF.Min((p - left).Length(), (p - right).Length()) - round,
            p => MathF.Min(MathF.Min(Line(p, left + new Vector2(.003f, round - .002f), top), Line(p, right + new Vector2(-.002f, round - .002f), top)) - thin, Leaf(p)),
            [
                (green, Stalk(left + new Vector2(.003f, round - .003f), top)), (green, Stalk(right + new Vector2(-.002f, round - .003f), top)),
                (green, [.. Ring(6).Select(c => leaf + along * (c.X * .0195f) + new Vector2(-along.Y, along.X) * (c.Y * .0095f))]),
                (red, [.. Ring(9).Select(c => left + c * round)]), (red, [.. Ring(9).Select(c => right + c * round)]),
            ]);

        static IEnumerable<Vector2> Ring(int n) => Enumerable.Range(0, n).Select(i => new Vector2(MathF.Cos(i * MathF.Tau / n), MathF.Sin(i * MathF.Tau / n)));

        // A strip .7 as wide as the painted stalk. Its corners run clockwise, while those of Ring
        // run anticlockwise; Lay copes with both.
        static Vector2[] Stalk(Vector2 a, Vector2 b)
        {
            var side = Vector2.Normalize(new(a.Y - b.Y, b.X - a.X)) * (thin * .7f);
            return [a - side, a + side, b + side, b - side];
        }
    }

    /// <summary>
    /// Distance to the segment from a to b; the clamp makes points beyond an end measure to that
    /// end. The ends must differ, or 0 / 0 gives NaN.
    /// </summary>
    static float Line(Vector2 p, Vector2 a, Vector2 b)
    {
        var ab = b - a;
        return (p - a - ab * Math.Clamp(Vector2.Dot(p - a, ab) / ab.LengthSquared(), 0, 1)).Length();
    }
}

/// <summary>Motifs in rows around a skirt, each lying on its folds.</summary>
public sealed class Strewn(Flare skirt, Motif motif) : IPart
{
    const float Apart = .118f, Off = .0022f;

    public void Build(MeshMaker mesh, int level)
    {
        if (level == 2)
            return;
        mesh.Submesh = 0;
        // Rounded down: a height of .6 gives .55 / .118 = 4.66, so 4 rows.
        int rows = (int)((skirt.Height - .05f) / Apart);
        for (int row = 0; row < rows; row++)
        {
            float t = (.055f + (row + .35f) * Apart) / skirt.Height;
            // Also rounded down, so neighbours stand at least Apart from each other: a radius of
            // .3 gives 15. A row too narrow for one figure gets none.
            int count = (int)(MathF.Tau * skirt.Radius(t) / Apart);
            for (int i = 0; i < count; i++)
                foreach (var (rgb, outline) in motif.Pieces)
                    Lay(mesh, (i + row % 2 * .5f) / count, t, row % 2 == 0 ? 1 : -1, Colour.Of(rgb, .12f), outline);
        }
    }

    void Lay(MeshMaker mesh, float share, float t, int mirrored, Vector4 colour, Vector2[] outline)
    {
        // Turns metres on the cloth into a share of the circumference and of the height; t grows
        // downwards, hence the minus for Y.
        Vector3 On(Vector2 p, float more = 0) => skirt.Place(share - p.X * mirrored / (MathF.Tau * skirt.Radius(t)), t - p.Y / skirt.Height, Off + more);
        var middle = outline.Aggregate((a, b) => a + b) / outline.Length;
        // Taken from points .004 to each side, so it follows the folds; flipped if it points
        // against the outward offset.
        Vector3 Normal(Vector2 p)
        {
            const float e = .004f;
            var n = Vector3.Cross(On(p + new Vector2(e, 0)) - On(p - new Vector2(e, 0)), On(p + new Vector2(0, e)) - On(p - new Vector2(0, e)));
            n = Vector3.Normalize(n);
            return Vector3.Dot(n, On(p, .01f) - On(p)) < 0 ? -n : n;
        }
        int centre = mesh.Corner(On(middle), Normal(middle), colour);
        int[] rim = [.. outline.Select(p => mesh.Corner(On(p), Normal(p), colour))];
        var a = mesh.Positions[rim[0]] - mesh.Positions[centre];
        var b = mesh.Positions[rim[1]] - mesh.Positions[centre];
        // Checked for each piece, as outlines wind either way and mirrored rows reverse them. The
        // first triangle decides for the whole fan.
        bool turn = Vector3.Dot(Vector3.Cross(a, b), mesh.Normals[centre]) < 0;
        for (int i = 0; i < rim.Length; i++)
        {
            int next = rim[(i + 1) % rim.Length];
            mesh.Triangle(centre, turn ? next : rim[i], turn ? rim[i] : next);
        }
    }
}
