/*
 * Builds the far scenery: clouds and islands for one side of the horizon at a time, and the stars.
 * Build draws from a seed that depends on the side, so a side comes out alike in each run, and a
 * change in the number or order of its random calls alters what follows. Clouds, hills and the
 * lighthouse are all made with Ball, which also serves the small things in Afloat.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Content.Squares;

namespace Content.Boats;

/// <summary>What one sees far away from a boat: clouds, islands and stars. Nobody ever comes nearer to them.</summary>
static class Distance
{
    public const int Parts = 4;
    /// <summary>
    /// Clouds stand at this distance, islands at .72 or .93 of it and stars at 1.15, which is
    /// 172.5. The sea in BoatFiles ends at 170, so a change here has to be weighed against that
    /// edge.
    /// </summary>
    const float Away = 150;

    /// <summary>How much of the air lies before a thing is in its colour's last number.</summary>
    const float CloudHaze = .2f, IslandHaze = .6f, NearIslandHaze = .42f;

    static readonly int[] greens = [0x7FA98C, 0x8DB494, 0x6F9C88];

    /// <param name="part">One side of the horizon.</param>
    public static void Build(MeshMaker mesh, int part)
    {
        var random = new Random(71 + part);
        float From(float low, float high) => low + (high - low) * random.NextSingle();
        const float wide = MathF.Tau / Parts;
        // Angle 0 is +z and a quarter turn is +x; the second number of the result is z.
        Vector2 To(float angle, float away) => new(MathF.Sin(angle) * away, MathF.Cos(angle) * away);

        // The side is cut in four, and a cloud's centre stays in the middle half of its quarter,
        // so no two centres can meet.
        for (int i = 0; i < 4; i++)
        {
            // In the middle of the second part stands what one sees behind the boat at first.
            var at = To(wide * (part + (i + From(.25f, .75f)) / 4), Away);
            float size = From(7, 13), high = From(9, 38);
            var spot = new Spot(mesh, at, MathF.Atan2(-at.X, at.Y), 1);
            int puffs = random.Next(4, 7);
            for (int k = 0; k < puffs; k++)
            {
                // middle is 0 at both ends and 1 halfway: five puffs get 0, .5, 1, .5, 0, so r
                // goes from .42 to .87 of size before the random factor. With at least four puffs
                // the divisor cannot be 0.
                float middle = 1 - MathF.Abs(k / (puffs - 1f) * 2 - 1), r = size * (.42f + .45f * middle) * From(.85f, 1.15f);
                Ball(spot, new((k - (puffs - 1) / 2f) * size * .66f, high + r * .35f, From(-2, 2)), new(r, r * .78f, r * .7f), Colour.Of(0xFFFFFF, CloudHaze), 14, 9);
            }
        }
        for (int i = 0; i < 2; i++)
        {
            bool near = i == 0;
            var at = To(wide * (part + From(.1f, .9f)), near ? Away * .72f : Away * .93f);
            var spot = new Spot(mesh, at, MathF.Atan2(-at.X, at.Y), near ? .8f : 1.15f);
            var green = Colour.Of(greens[random.Next(greens.Length)], near ? NearIslandHaze : IslandHaze);
            int hills = random.Next(2, 5);
            for (int k = 0; k < hills; k++)
                Ball(spot, new((k - (hills - 1) / 2f) * 9 + From(-2, 2), -1, From(-2, 2)), new(From(7, 11), From(3.5f, 8), 6), green, 16, 8);
            // Each side has one near island, so sides 1 and 3 get one tower each.
            if (near && part % 2 == 1)
                Lighthouse(spot);
        }
    }

    static void Lighthouse(Spot spot)
    {
        var white = Colour.Of(0xFFF6EA, .3f);
        var red = Colour.Of(0xF2776B, .3f);
        for (int i = 0; i < 4; i++)
            Ball(spot, new(1.5f, 5 + i * 1.5f, 0), new(1.05f - .1f * i, 1.1f, 1.05f - .1f * i), i % 2 == 0 ? white : red, 10, 6);
        Ball(spot, new(1.5f, 11, 0), new(.95f, .7f, .95f), red, 10, 6);
    }

    /// <summary>
    /// The points run from the bottom pole at j = 0 to the top one. The first column is not
    /// repeated at the end, so Net has to close the ball around.
    /// </summary>
    public static void Ball(Spot spot, Vector3 centre, Vector3 radii, Vector4 colour, int around, int rings)
    {
        var points = new Vector3[around, rings + 1];
        for (int i = 0; i < around; i++)
            for (int j = 0; j <= rings; j++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                var (ring, up) = MathF.SinCos(MathF.PI * j / rings);
                points[i, j] = spot.Place(centre + new Vector3(cos * ring, -up, sin * ring) * radii);
            }
        spot.Mesh.Net(points, true, (_, _) => colour);
    }

    public static void Stars(MeshMaker mesh)
    {
        var random = new Random(5);
        for (int i = 0; i < 900; i++)
        {
            // An even choice of height, with the width that fits it, spreads the stars evenly over
            // the sky instead of crowding them overhead. The .06 keeps them above the horizon.
            float angle = random.NextSingle() * MathF.Tau, up = .06f + .94f * random.NextSingle(), flat = MathF.Sqrt(1 - up * up);
            var way = new Vector3(MathF.Sin(angle) * flat, up, MathF.Cos(angle) * flat);
            var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way));
            var top = Vector3.Cross(way, right);
            float size = (i % 9 == 0 ? 1.1f : .55f) * (.7f + .6f * random.NextSingle());
            var colour = new Vector4(1, 1, 1, random.NextSingle());
            int Corner(float x, float y) => mesh.Corner(way * Away * 1.15f + (right * x + top * y) * size, -way, colour, new(x * .5f + .5f, y * .5f + .5f));
            int a = Corner(-1, -1), b = Corner(-1, 1), c = Corner(1, 1), d = Corner(1, -1);
            // This order of corners turns the face towards the middle, as the normal -way does.
            mesh.Triangle(a, b, c);
            mesh.Triangle(a, c, d);
        }
    }
}
