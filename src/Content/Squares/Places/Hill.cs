/*
 * Builds a mound with a pavilion and, before it, ten strings of lanterns. Pole gives the points
 * between which strings hang and Hang gives a point on a string; the string's pieces and its
 * lanterns both use it, so lanterns follow when the sag changes. Lantern and Pavilion measure
 * their parts from the point they are given.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>Lantern Hill: strings of paper lanterns, and a pavilion above them.</summary>
sealed class Hill() : Place("hill")
{
    static readonly int[] papers = [0xF2776B, 0xFFC94D, 0xF7A6A0, 0xFFE3A6, 0xB79CE8];

    protected override void Make()
    {
        Soft(Fields.Ellipsoid(new(.9f, -.7f, 12.2f), new(5.6f, 1.7f, 2.9f)), 0xB9CF9C, new(.9f, .3f, 12.2f), new(5.7f, .85f, 3), 700, (0xA5C492, p => p.Y - .45f));
        Pavilion(.9f, 11.4f);
        // Each round sets up its left pole only, so that a pole shared by two strings is not built
        // twice.
        for (int i = -5; i < 5; i++)
        {
            var (left, right) = (Pole(i), Pole(i + 1));
            Box(left with { Y = left.Y / 2 }, new(.05f, left.Y / 2, .05f), 0x9A5F58, .02f);
            Plant.Ball(At(left.X, left.Z), new(0, left.Y + .06f, 0), new(.09f), 0xFFC94D, 8, 6);
            for (int k = 0; k < 12; k++)
            {
                Vector3 a = Hang(left, right, k / 12f), b = Hang(left, right, (k + 1) / 12f);
                Leaf(0x6A4658, -Vector3.UnitZ, a, b, b - Vector3.UnitY * .03f, a - Vector3.UnitY * .03f);
            }
            // The 10 keeps the index from going below 0 and, being twice the five papers, leaves
            // their order alone: i = -5 and k = 1 give 6, so paper 1.
            for (int k = 1; k <= 4; k++)
                Lantern(Hang(left, right, k / 5f), papers[(i + 10 + k) % papers.Length], k % 2 == 0 ? .19f : .23f);
        }
    }

    static Vector3 Pole(int i) => new(i * 3.5f - .6f, 2.75f, 7.9f);

    /// <summary>
    /// There is no sag at the ends and .55 in the middle, so a string between poles of 2.75 hangs
    /// down to 2.2.
    /// </summary>
    static Vector3 Hang(Vector3 left, Vector3 right, float t) => Vector3.Lerp(left, right, t) - Vector3.UnitY * (2.2f * t * (1 - t));

    void Lantern(Vector3 top, int paper, float half)
    {
        var middle = top - Vector3.UnitY * (half + .07f);
        Shining(() => Plant.Ball(At(middle.X, middle.Z), new(0, middle.Y, 0), new(half * 1.1f, half, half * 1.1f), paper, 12, 8));
        foreach (int side in new[] { -1, 1 })
            Box(middle + Vector3.UnitY * (side * half), new(half * .4f, .02f, half * .4f), 0x9A5F58, 0);
        Box(middle - Vector3.UnitY * (half + .09f), new(.012f, .08f, .012f), 0xFFC94D, 0);
    }

    void Pavilion(float x, float z)
    {
        const float floor = .85f;
        Plant.Turned(At(x, z), 0xF3DCCB, 8, (1.12f, floor - .3f), (1.12f, floor), (0, floor + .01f));
        for (int i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos((i + .5f) * MathF.Tau / 8);
            Box(new(x + cos * .86f, floor + .5f, z + sin * .86f), new(.06f, .5f, .06f), 0xD9604F, .02f);
        }
        Shining(() => Plant.Ball(At(x, z), new(0, floor + .55f, 0), new(.2f, .22f, .2f), 0xFFE3A6, 10, 7));
        foreach (var (up, size) in new[] { (floor + .95f, 1f), (floor + 1.52f, .62f) })
            Plant.Turned(At(x, z), 0x6F86B4, 8, (1.34f * size, up + .02f), (1.36f * size, up + .08f), (.92f * size, up + .22f), (.52f * size, up + .52f));
        // Starts below the lower roof's top, 1.47 over the floor, and ends above the upper one's
        // edge at 1.54, which closes the gap between them.
        Plant.Turned(At(x, z), 0xD9604F, 8, (.44f, floor + 1.38f), (.44f, floor + 1.6f));
        Plant.Turned(At(x, z), 0xFFC94D, 8, (.33f, floor + 1.82f), (.12f, floor + 1.95f), (.14f, floor + 2.05f), (0, floor + 2.3f));
    }
}
