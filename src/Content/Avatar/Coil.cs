/*
 * Builds a ring-shaped tube around an axis: Build lays a grid of points, n around the ring and m +
 * 1 around the tube, and hands it to the mesh.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A thick ring of hair or wool; a few on top of each other make a bun.</summary>
public sealed class Coil(Vector3 centre, Vector3 axis, float radius, float thick, float lift = 0) : IPart
{
    public Vector4 Colour = new(.94f, .94f, .94f, .3f);
    public float Twist;

    public void Build(MeshMaker mesh, int level)
    {
        int n = level switch { 0 => 20, 1 => 12, _ => 6 }, m = level switch { 0 => 8, 1 => 6, _ => 3 };
        // The helper direction must not run along the axis, or the cross product would vanish and
        // could not be normalised.
        var side = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Z) < .8f ? Vector3.UnitZ : Vector3.UnitX));
        var other = Vector3.Cross(axis, side);
        var points = new Vector3[n, m + 1];
        for (int i = 0; i < n; i++)
            for (int j = 0; j <= m; j++)
            {
                float a = i * MathF.Tau / n, b = j * MathF.Tau / m;
                var away = side * MathF.Cos(a) + other * MathF.Sin(a);
                // Nine bulges go around the ring and shift with b, so they slant like a twisted
                // rope; with Twist 0 the tube is even.
                float wide = thick * (1 + Twist * MathF.Sin(a * 9 + b));
                points[i, j] = centre + axis * (lift + MathF.Sin(b) * wide) + away * (radius + MathF.Cos(b) * wide);
            }
        mesh.Submesh = 0;
        // Point [0, 0] is the outermost one in the direction of side, so the surface has to face
        // that way there; the sign tells whether to flip the net.
        var way = Vector3.Cross(points[0, 1] - points[0, 0], points[1, 0] - points[0, 0]);
        mesh.Net(points, true, (_, _) => Colour, Vector3.Dot(way, side) < 0);
    }
}
