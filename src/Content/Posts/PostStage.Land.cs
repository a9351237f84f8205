/*
 * Makes four flat, see-through meshes: hills with trees, a disc with haze, stars, and a round
 * shade. Run wraps each drawing method in Drawn, so that Save can build it like any other part.
 * The methods all come down to Corner, which stores strength as the alpha of a grey vertex colour;
 * a soft edge is a strip that runs from some strength to zero. Hills adds what is far before what
 * is near.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Posts;

// What is behind posts, drawn flat and see-through. x and y count from the avatar's feet, as the camera sees them.
public sealed partial class PostStage
{
    const float Side = 12, Lowest = -6, Soft = .018f;

    /// <summary>
    /// Lets a plain method stand where an IPart is needed; level is ignored, so each level gets the
    /// same mesh.
    /// </summary>
    sealed class Drawn(Action<MeshMaker> draw) : IPart
    {
        public void Build(MeshMaker mesh, int level) => draw(mesh);
    }

    static int Corner(MeshMaker mesh, float x, float y, float strength, float z, float light = 1) =>
        mesh.Corner(new(x, y, z), -Vector3.UnitZ, new(light, light, light, strength));

    /// <summary>
    /// Stays between .80 and 1.24, and Near between .35 and .69, so the far line never dips below
    /// the near one.
    /// </summary>
    static float Far(float x) => 1.02f + .17f * MathF.Sin(x * .85f + .7f) + .05f * MathF.Sin(x * 2.1f + 1);

    static float Near(float x) => .52f + .13f * MathF.Sin(x * .7f + 3.6f) + .04f * MathF.Sin(x * 1.9f);

    static void Hills(MeshMaker mesh)
    {
        // Ends at the near line instead of running on behind it, or the two see-through hills
        // would add up there.
        Hill(mesh, Far, .5f, x => (Near(x), .36f), .1f);
        for (int i = 0; i < 14; i++)
        {
            float x = -8.3f + i * 1.27f + .3f * MathF.Sin(i * 2.3f), size = .8f + .25f * MathF.Sin(i * 1.7f);
            Tree(mesh, x, Far(x) - .04f, size);
        }
        Hill(mesh, Near, .82f, _ => (Lowest, .42f), 0);
        // Rim equals strength here, so this darker patch is even up to its ellipse and fades only
        // over the .42 beyond.
        Round(mesh, new(0, -.2f), new(1.1f, .3f), .5f, -.1f, .42f, .5f, .35f);
    }

    /// <summary>From a line with a soft edge down to another one.</summary>
    static void Hill(MeshMaker mesh, Func<float, float> top, float strength, Func<float, (float Y, float Strength)> bottom, float z)
    {
        const int Parts = 160;
        int[] before = null;
        for (int i = 0; i <= Parts; i++)
        {
            float x = Side * (2f * i / Parts - 1), y = top(x);
            var below = bottom(x);
            int[] now = [Corner(mesh, x, y + Soft, 0, z), Corner(mesh, x, y, strength, z), Corner(mesh, x, below.Y, below.Strength, z)];
            // The first column has no neighbour yet, so 161 columns give 160 strips.
            for (int j = 0; before != null && j < 2; j++)
            {
                mesh.Triangle(before[j], now[j], now[j + 1]);
                mesh.Triangle(before[j], now[j + 1], before[j + 1]);
            }
            before = now;
        }
    }

    static void Tree(MeshMaker mesh, float x, float ground, float size)
    {
        Round(mesh, new(x, ground + .2f * size), new(.095f * size, .17f * size), .42f, .1f);
        Round(mesh, new(x, ground + .02f * size), new(.014f * size, .06f * size), .42f, .1f);
    }

    static void Round(MeshMaker mesh, Vector2 at, Vector2 half, float strength, float z, float soft = Soft, float rim = -1, float light = 1)
    {
        const int Parts = 28;
        // Read after the middle is added, first is the index of the first rim corner.
        int middle = Corner(mesh, at.X, at.Y, strength, z, light), first = mesh.Positions.Count;
        for (int i = 0; i < Parts; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Parts);
            // A negative rim means the middle's strength; 0 is a real value, with which Feet fades
            // all the way from its middle.
            Corner(mesh, at.X + cos * half.X, at.Y + sin * half.Y, rim < 0 ? strength : rim, z, light);
            Corner(mesh, at.X + cos * (half.X + soft), at.Y + sin * (half.Y + soft), 0, z, light);
        }
        for (int i = 0; i < Parts; i++)
        {
            // Even offsets are the rim, odd ones the clear edge. The modulo closes the circle: for
            // i = 27, b is first again.
            int a = first + i * 2, b = first + (i + 1) % Parts * 2;
            mesh.Triangle(middle, a, b);
            mesh.Triangle(a, a + 1, b + 1);
            mesh.Triangle(a, b + 1, b);
        }
    }

    /// <summary>A disc in three rings of haze. It covers much of the picture, so each place is drawn once.</summary>
    static void Disc(MeshMaker mesh)
    {
        const int Parts = 40;
        float[] haze = [.95f, .165f, .13f, .095f, 0];
        float through = 1, outer = haze[^1], radius = .81f;
        var rings = new List<(float Radius, float Strength)>();
        for (int i = haze.Length - 2; i >= 0; i--, radius -= .17f)
        {
            // Gives the strength that stacked discs would have together, from the outside in:
            // .095, then 1 - .905 * .87 = .213, then .343, then .967. Each step takes two rings
            // Soft apart, the outer one still with the strength before.
            rings.Add((radius + Soft, outer));
            through *= 1 - haze[i];
            rings.Add((radius, outer = 1 - through));
        }
        int first = mesh.Positions.Count;
        foreach (var ring in rings)
            for (int i = 0; i < Parts; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / Parts);
                Corner(mesh, cos * ring.Radius, sin * ring.Radius, ring.Strength, 0);
            }
        int middle = Corner(mesh, 0, 0, outer, 0);
        for (int ring = 0; ring < rings.Count; ring++)
            for (int i = 0; i < Parts; i++)
            {
                int a = first + ring * Parts + i, b = first + ring * Parts + (i + 1) % Parts;
                if (ring == rings.Count - 1)
                {
                    mesh.Triangle(middle, a, b);
                    continue;
                }
                mesh.Triangle(a, b, b + Parts);
                mesh.Triangle(a, b + Parts, a + Parts);
            }
    }

    /// <summary>Holds the shade below an avatar's feet, which is twenty times as large.</summary>
    static void Feet(MeshMaker mesh) => Round(mesh, default, new(.031f), 1, 0, 0);

    static void Stars(MeshMaker mesh)
    {
        // Remainders scatter the stars alike in each build. 389 is prime and above 90, so no two
        // share an x. For i = 1: x = 12 * (197 / 194.5 - 1) = .15, y = 1.3 + 83 / 211 * 4.5 =
        // 3.07.
        for (int i = 0; i < 90; i++)
            Round(mesh, new(Side * (i * 197 % 389 / 194.5f - 1), 1.3f + i * 83 % 211 / 211f * 4.5f), new(.008f + i % 3 * .005f), .35f + i * 37 % 130 / 260f, 0, .008f);
    }
}
