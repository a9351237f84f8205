/*
 * Adds small plants, lanterns and turned shapes to a mesh that the caller provides. A shape is
 * worked out around the origin, and its Spot, which also carries the mesh, scales, turns and moves
 * the points into the scene. Stems and grass go through Blade, round things through Ball or Turned
 * into Lathe. The kind picks colours by remainder, so any number from 0 up will do, while a
 * negative one can fall outside the arrays.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Squares;

/// <summary>Where a plant stands, how it is turned, and how large it is.</summary>
readonly record struct Spot(MeshMaker Mesh, Vector2 At, float Turn, float Size)
{
    /// <summary>
    /// Scales and turns about the upright axis, then moves; the height is not moved, so y = 0 stays
    /// on the ground. With At (3, 4), a quarter turn and size 2, the point (1, 0, 0) lands on (3,
    /// 0, 6).
    /// </summary>
    public Vector3 Place(Vector3 p)
    {
        var (sin, cos) = MathF.SinCos(Turn);
        return new(At.X + (p.X * cos - p.Z * sin) * Size, p.Y * Size, At.Y + (p.X * sin + p.Z * cos) * Size);
    }
}

/// <summary>Small things of few triangles: there are hundreds, and nobody looks at one.</summary>
static class Plant
{
    static readonly int[] greens = [0x8CCF9C, 0x7CC596, 0xA3D79B, 0x6DB98F], petals = [0xFFFFFF, 0xFFC94D, 0xF2A08F, 0xC9B2F0, 0xF7B9C6];

    /// <summary>A few blades.</summary>
    public static void Tuft(Spot spot, int kind)
    {
        int green = greens[kind % greens.Length];
        for (int i = 0; i < 4; i++)
        {
            // Later blades lean farther out and stay lower: the tips go from .1 out and .2 high to
            // .31 out and .125 high.
            float angle = i * 2.3f, lean = .05f + .035f * i, height = .2f - .025f * i;
            var (sin, cos) = MathF.SinCos(angle);
            Blade(spot, new(cos * .03f, 0, sin * .03f), new(cos * lean * 2, height, sin * lean * 2), .024f, green);
        }
    }

    /// <summary>Both sides are lit as if they faced up: grass is soft.</summary>
    static void Blade(Spot spot, Vector3 foot, Vector3 tip, float half, int colour)
    {
        // The width lies across the blade and a slanted direction near z. A blade along that very
        // direction would have no width to normalise, so blades have to rise.
        var side = Vector3.Normalize(Vector3.Cross(tip - foot, Vector3.UnitZ + Vector3.UnitX * .3f)) * half;
        Vector4 dark = Colour.Of(Colour.Mix(colour, 0x4E9C84, .35f), 0), light = Colour.Of(Colour.Mix(colour, 0xF4F7C8, .3f), 0);
        int a = spot.Mesh.Corner(spot.Place(foot - side), Vector3.UnitY, dark), b = spot.Mesh.Corner(spot.Place(foot + side), Vector3.UnitY, dark);
        int c = spot.Mesh.Corner(spot.Place(tip), Vector3.UnitY, light);
        spot.Mesh.Triangle(a, b, c);
        spot.Mesh.Triangle(a, c, b);
    }

    public static void Flower(Spot spot, int kind)
    {
        const float height = .2f;
        Blade(spot, default, new(.01f, height, 0), .014f, greens[1]);
        int colour = petals[kind % petals.Length];
        // Odd kinds are a single ball, even ones five petals around a middle. As there are five
        // colours, ten kinds in a row show each colour in both shapes.
        if (kind % 2 == 1)
        {
            Ball(spot, new(0, height + .02f, 0), new(.055f, .06f, .055f), colour, 6, 4);
            return;
        }
        for (int i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
            Ball(spot, new(cos * .052f, height, sin * .052f), new(.04f, .016f, .04f), colour, 5, 3);
        }
        // Yellow petals, as for kind 6, get a reddish middle, which would otherwise vanish among
        // them.
        Ball(spot, new(0, height + .014f, 0), new(.027f, .02f, .027f), colour == 0xFFC94D ? 0xF2876B : 0xFFC94D, 5, 3);
    }

    /// <summary>A low cushion of leaves with blossoms on it.</summary>
    public static void Bush(Spot spot, int kind)
    {
        int green = greens[kind % greens.Length];
        // The three cushions reach below the ground, so no gap shows under their round sides.
        Ball(spot, new(0, .1f, 0), new(.24f, .2f, .22f), green, 9, 6);
        Ball(spot, new(.2f, .06f, .05f), new(.17f, .14f, .16f), Colour.Mix(green, 0xF4F7C8, .15f), 8, 5);
        Ball(spot, new(-.17f, .05f, -.08f), new(.16f, .13f, .17f), Colour.Mix(green, 0x4E9C84, .15f), 8, 5);
        int colour = petals[(kind + 2) % petals.Length];
        for (int i = 0; i < 7; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.4f);
            float out_ = .05f + .022f * i;
            // The blossoms wind outwards and down with the cushion, from .05 out and .29 high to
            // about .18 out and .17 high.
            Ball(spot, new(cos * out_, .29f - .02f * i, sin * out_), new(.034f, .03f, .034f), colour, 5, 3);
        }
    }

    /// <summary>A post with a round paper light, as high as a knee. Its light is the second submesh.</summary>
    public static void Lantern(Spot spot)
    {
        spot.Mesh.Submesh = 0;
        Turned(spot, 0xC98F73, 8, (.075f, 0), (.06f, .05f), (.035f, .08f), (.03f, .5f), (.05f, .53f), (0, .54f));
        Turned(spot, 0xC98F73, 10, (.1f, .83f), (.075f, .88f), (.02f, .92f), (0, .95f));
        spot.Mesh.Submesh = 1;
        // Reaches from .525 to .855, so it overlaps the post, which ends at .54, and the cap,
        // which begins at .83.
        Ball(spot, new(0, .69f, 0), new(.15f, .165f, .15f), 0xFFFFFF, 12, 8);
        spot.Mesh.Submesh = 0;
    }

    public static void Ball(Spot spot, Vector3 centre, Vector3 radii, int colour, int around, int rings)
    {
        var profile = new (float, float)[rings + 1];
        for (int i = 0; i <= rings; i++)
        {
            // Half a circle from the lowest point to the highest, with radius 0 at both ends; the
            // radii stretch it later. There must be at least one ring.
            var (sin, cos) = MathF.SinCos(MathF.PI * i / rings);
            profile[i] = (sin, -cos);
        }
        Lathe(spot, centre, radii, colour, around, profile);
    }

    public static void Turned(Spot spot, int colour, int around, params (float Radius, float Height)[] profile) =>
        Lathe(spot, default, Vector3.One, colour, around, profile);

    static void Lathe(Spot spot, Vector3 centre, Vector3 scale, int colour, int around, (float Radius, float Height)[] profile)
    {
        var points = new Vector3[around, profile.Length];
        for (int i = 0; i < around; i++)
            for (int j = 0; j < profile.Length; j++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                points[i, j] = spot.Place(centre + new Vector3(cos * profile[j].Radius, profile[j].Height, sin * profile[j].Radius) * scale);
            }
        // The first column is not repeated at the end, so the net has to be closed to join the
        // last one to it.
        spot.Mesh.Net(points, true, (_, _) => Colour.Of(colour, .1f));
    }
}
