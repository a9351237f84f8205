/*
 * Models the rowboat as one mesh: a hull drawn from formulas, with fittings made of distance
 * fields. Skin turns a place along and around the hull into a point, asking Beam, Sheer and Keel
 * for width, rim and bottom at that length, and Shell and Gunwale lay nets over such points. Build
 * runs them and then adds bench, oars and lantern through its local Add. The bench takes its Z
 * from Feet and the light hangs at Lantern, so these public points agree with the mesh.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Boats;

/// <summary>A small boat for one, bow ahead. The water is at height 0.</summary>
static class Rowboat
{
    public const float Floor = .1f;

    /// <summary>Where whoever sits on the bench has the feet.</summary>
    public static readonly Vector3 Feet = new(0, Floor, -.3f);

    /// <summary>The light that hangs behind.</summary>
    public static readonly Vector3 Lantern = new(.56f, 1.62f, -1.16f);

    const float SeatHeight = .39f, HalfLength = 1.55f, HalfWidth = .66f, Strake = .74f;
    const int Coral = 0xF2846C, Cream = 0xFFF3E4, Rim = 0xC88A60, Wood = 0xE2B087, Boards = 0xCF9A6E, Bench = 0xF2CDA0, Cushion = 0x9CCBEE, Dark = 0xA8704E;

    /// <summary>
    /// Half the width: .66 amidships, 0 at both ends. Max keeps rounding at the ends from raising a
    /// negative number to .6, which would give NaN.
    /// </summary>
    static float Beam(float s) => HalfWidth * MathF.Pow(MathF.Max(1 - MathF.Pow(MathF.Abs(s), 2.7f), 0), .6f);

    /// <summary>
    /// Height of the rim: .47 amidships, .62 at the stern and .74 at the bow, as the cubic part
    /// counts only ahead of the middle.
    /// </summary>
    static float Sheer(float s) => .47f + .15f * s * s + (s > 0 ? .12f * s * s * s : 0);

    static float Keel(float s) => -.26f + .3f * MathF.Pow(MathF.Abs(s), 6);

    /// <param name="s">From stern to bow, -1 to 1.</param>
    /// <param name="a">From one side over the keel to the other, -1 to 1.</param>
    static Vector3 Skin(float s, float a, float thick)
    {
        // At a = 0 deep is 1 and the point lies on the keel, raised by thick; at a = -1 or 1 deep
        // is 0 and it lies on the rim. Up there z gains .2 * s * |s|, so the ends lean out from
        // 1.55 to 1.75.
        var (sin, cos) = MathF.SinCos(a * MathF.PI / 2);
        float deep = MathF.Pow(MathF.Max(cos, 0), .8f), width = MathF.Max(Beam(s) - thick, 0);
        return new(MathF.Sign(sin) * width * MathF.Pow(MathF.Abs(sin), .75f), Sheer(s) - (Sheer(s) - Keel(s) - thick) * deep, HalfLength * s + .2f * s * MathF.Abs(s) * (1 - deep));
    }

    static void Shell(MeshMaker mesh, float from, float to, int around, int colour, bool inside)
    {
        const int along = 34;
        var points = new Vector3[around + 1, along + 1];
        for (int i = 0; i <= around; i++)
            for (int j = 0; j <= along; j++)
            {
                // The sine crowds the rows towards bow and stern, where the width changes fastest.
                // Inside, points below Floor are then lifted to it, which makes the flat boards.
                var p = Skin(MathF.Sin((j / (float)along - .5f) * MathF.PI), from + (to - from) * i / around, inside ? .06f : 0);
                points[i, j] = inside ? p with { Y = MathF.Max(p.Y, Floor) } : p;
            }
        mesh.Net(points, false, (i, j) => Colour.Of(inside && points[i, j].Y <= Floor + .01f ? Boards : colour, .1f), turn: !inside);
    }

    static void Gunwale(MeshMaker mesh)
    {
        const int long_ = 64, round = 8;
        const float thick = .055f;
        Vector3 At(int i)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / long_);
            // A thickness of .03 puts the middle of the rim halfway between the outer skin and the
            // inner one at .06.
            var p = Skin(sin, 1, .03f);
            return p with { X = MathF.Sign(MathF.Round(cos, 4)) * p.X };
        }
        var points = new Vector3[long_, round + 1];
        for (int i = 0; i < long_; i++)
        {
            // Points outwards, across the line between both neighbours. At bow and stern these lie
            // about .019 to either side; were both on the middle line, the difference would be
            // zero and Normalize would give NaN.
            var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, At(i + 1) - At(i - 1)));
            for (int j = 0; j <= round; j++)
            {
                var (sin, cos) = MathF.SinCos(j * MathF.Tau / round);
                points[i, j] = At(i) + side * (cos * thick) + Vector3.UnitY * (sin * thick * .8f);
            }
        }
        mesh.Net(points, true, (_, _) => Colour.Of(Rim, .25f));
    }

    public static void Build(MeshMaker mesh)
    {
        Shell(mesh, -1, -Strake, 3, Cream, false);
        Shell(mesh, -Strake, Strake, 14, Coral, false);
        Shell(mesh, Strake, 1, 3, Cream, false);
        Shell(mesh, -1, 1, 18, Wood, true);
        Gunwale(mesh);
        float top = Floor + SeatHeight, z = Feet.Z;
        // The bench lies .1 under the seat height, and the cushion's centre at .455 plus its .035
        // ends at top, .49.
        Add(Fields.Box(new(0, top - .1f, z), new(.6f, .035f, .21f), .03f), Bench, new(0, top - .1f, z), new(.66f, .08f, .27f), 160);
        Add(Fields.Box(new(0, top - .035f, z), new(.34f, .035f, .19f), .035f), Cushion, new(0, top - .035f, z), new(.4f, .08f, .25f), 200);
        Add(Fields.Box(new(0, top - .1f, z + 1.12f), new(.46f, .03f, .12f), .03f), Bench, new(0, top - .1f, z + 1.12f), new(.52f, .08f, .18f), 120);
        // The oars lie in the boat: nobody is in a hurry.
        foreach (float side in new[] { -1f, 1f })
        {
            Vector3 grip = new(side * .37f, top + .02f, -.86f), end = new(side * .33f, .56f, .92f);
            // The box is moved .2 towards the bow for the blade, which reaches z = 1.36; the box
            // ends at 1.43.
            Add(Fields.Blend(.03f, Fields.Capsule(grip, end, .026f, .024f), Fields.Ellipsoid(end + new Vector3(0, .03f, .2f), new(.075f, .02f, .24f))),
                Rim, (grip + end) / 2 + new Vector3(0, 0, .2f), new(.16f, .16f, 1.2f), 260, .024f);
        }
        Vector3 foot = new(.05f, .5f, -1.5f), knee = new(.1f, 1.62f, -1.56f), tip = new(.5f, 1.93f, -1.2f);
        Add(Fields.Blend(.12f, Fields.Capsule(foot, knee, .04f, .032f), Fields.Capsule(knee, tip, .032f, .026f)), Dark, new(.28f, 1.2f, -1.38f), new(.42f, .85f, .34f), 300, .024f);
        Add(Fields.Union(Fields.Capsule(tip, Lantern + new Vector3(0, .2f, 0), .01f, .01f), Fields.Ellipsoid(Lantern + new Vector3(0, .17f, 0), new(.07f, .03f, .07f)),
                Fields.Ellipsoid(Lantern - new Vector3(0, .17f, 0), new(.06f, .025f, .06f))),
            Dark, Lantern + new Vector3(0, .04f, 0), new(.14f, .36f, .14f), 200, .016f);
        Add(Fields.Ellipsoid(Lantern, new(.145f, .16f, .145f)), 0xFFFFFF, Lantern, new(.2f, .2f, .2f), 260, .02f, 1);

        // The box from middle - half to middle + half has to hold the whole shape, so a changed
        // shape needs its box changed too.
        void Add(Field shape, int colour, Vector3 middle, Vector3 half, int triangles, float cell = .03f, int submesh = 0) =>
            new Solid(shape, colour, middle - half, middle + half) { Cell = cell, Budget = [triangles, triangles, triangles], Submesh = submesh }.Build(mesh, 0);
    }
}
