/*
 * Adds round and flat shapes to a MeshMaker that the caller owns, and never clears or saves it, so
 * many shapes can share one mesh. Turn, Rod and Arch lay out a grid of points and leave corners
 * and faces to Net, and Ball is only an outline handed to Turn. Ring sets its corners itself and
 * needs Triangle to get its faces the right way round.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Karaoke;

/// <summary>Simple shapes, all in the world's measure. Whoever stands on the stage looks along -z.</summary>
static class Draw
{
    /// <summary>
    /// Angle 0 lies at +z and a quarter turn at +x, so MathF.PI is straight ahead of the singer.
    /// </summary>
    public static Vector3 On(float radius, float angle, float y = 0) => new(MathF.Sin(angle) * radius, y, MathF.Cos(angle) * radius);

    /// <summary>A triangle that shows on the side of its normal.</summary>
    public static void Triangle(MeshMaker mesh, int a, int b, int c)
    {
        // Only the normal of corner a is asked, so all three corners must exist already and should
        // face about the same way. Swapping b and c reverses the triangle's side.
        if (Vector3.Dot(Vector3.Cross(mesh.Positions[b] - mesh.Positions[a], mesh.Positions[c] - mesh.Positions[a]), mesh.Normals[a]) < 0)
            (b, c) = (c, b);
        mesh.Triangle(a, b, c);
    }

    /// <summary>Something round about an upright axis, by its outline from below to the top.</summary>
    public static void Turn(MeshMaker mesh, Vector3 foot, int around, params (float Out, float Up, Vector4 Colour)[] outline)
    {
        // The first column isn't repeated at the end, since true tells Net to close the round.
        var points = new Vector3[around, outline.Length];
        for (int i = 0; i < around; i++)
            for (int j = 0; j < outline.Length; j++)
                points[i, j] = foot + new Vector3(MathF.Cos(i * MathF.Tau / around) * outline[j].Out, outline[j].Up, MathF.Sin(i * MathF.Tau / around) * outline[j].Out);
        mesh.Net(points, true, (_, j) => outline[j].Colour);
    }

    public static void Ball(MeshMaker mesh, Vector3 centre, Vector3 radii, Vector4 colour, int around = 10, int rings = 6)
    {
        // Rings go from the lower pole to the upper one, both included, hence one more than rings.
        // Only X and Y of radii are read: the ball is always circular seen from above.
        var outline = new (float, float, Vector4)[rings + 1];
        for (int j = 0; j <= rings; j++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * j / rings);
            outline[j] = (sin * radii.X, -cos * radii.Y, colour);
        }
        Turn(mesh, centre, around, outline);
    }

    /// <summary>Straight, with open ends.</summary>
    public static void Rod(MeshMaker mesh, Vector3 from, Vector3 to, float thickFrom, float thickTo, Vector4 colour)
    {
        const int around = 7;
        var along = Vector3.Normalize(to - from);
        // Any direction across the rod will do, but the cross product vanishes for parallel
        // vectors, so a rod lying close to z takes x as its helper. The two ends must differ, or
        // there is no direction to normalize.
        var side = Vector3.Normalize(Vector3.Cross(along, MathF.Abs(along.Z) < .9f ? Vector3.UnitZ : Vector3.UnitX));
        var other = Vector3.Cross(side, along);
        var points = new Vector3[around, 2];
        for (int i = 0; i < around; i++)
        {
            var (sin, cos) = MathF.SinCos(-i * MathF.Tau / around);
            var out_ = side * cos + other * sin;
            (points[i, 0], points[i, 1]) = (from + out_ * thickFrom, to + out_ * thickTo);
        }
        mesh.Net(points, true, (_, _) => colour);
    }

    /// <summary>A bow in the plane that looks at the people.</summary>
    public static void Arch(MeshMaker mesh, Vector3 foot, float radius, float thick, Vector4 colour, int steps = 48)
    {
        const int around = 10;
        var points = new Vector3[around, steps + 1];
        for (int j = 0; j <= steps; j++)
        {
            // Goes from +x over the top to -x, with foot as the centre of the half circle. The
            // value of thick is the tube's radius, so it covers radius - thick to radius + thick.
            var (up, side) = MathF.SinCos(MathF.PI * j / steps);
            var outwards = new Vector3(side, up, 0);
            for (int i = 0; i < around; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / around);
                points[i, j] = foot + outwards * (radius + cos * thick) - Vector3.UnitZ * (sin * thick);
            }
        }
        mesh.Net(points, true, (_, _) => colour);
    }

    /// <summary>Around an upright axis between two radii, with what each ring has as its colour; alpha counts for light.</summary>
    public static void Ring(MeshMaker mesh, int around, params (float Radius, float Y, Vector4 Colour)[] rings)
    {
        int[] last = null;
        foreach (var (radius, y, colour) in rings)
        {
            // The corner at the seam is made twice, so that i + 1 below needs no wrapping round.
            var next = new int[around + 1];
            for (int i = 0; i <= around; i++)
            {
                var at = On(radius, i * MathF.Tau / around, y);
                // Texture coordinates span the last ring, with the centre at .5. That ring must
                // therefore have a radius above 0 and be the widest if they are to stay between 0
                // and 1.
                next[i] = mesh.Corner(at, Vector3.UnitY, colour, new(at.X / (2 * rings[^1].Radius) + .5f, at.Z / (2 * rings[^1].Radius) + .5f));
            }
            for (int i = 0; last != null && i < around; i++)
            {
                Triangle(mesh, last[i], next[i], next[i + 1]);
                Triangle(mesh, last[i], next[i + 1], last[i + 1]);
            }
            last = next;
        }
    }
}
