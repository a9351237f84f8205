/*
 * Builds a ball as a grid of points, n around the axis and m + 1 from pole to pole, and hands it
 * to the mesh as a net closed around the axis. Level, Low and Small choose how fine the grid is;
 * grooves are sunk and darkened at level 0 only.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>A soft ball, plain or wound like a bun, with its pole along an axis.</summary>
public sealed class Ball(Vector3 centre, Vector3 axis, float radius) : IPart
{
    public Vector4 Colour = new(.95f, .95f, .95f, .3f);
    public float Squash = .88f;
    public int Grooves;

    /// <summary>Buttons and beads need few triangles.</summary>
    public bool Small;

    /// <summary>For balls that come in heaps.</summary>
    public bool Low;

    public float Depth = .07f, Swirl = 2.2f;

    public void Build(MeshMaker mesh, int level)
    {
        int n = level switch { 0 => Math.Max(Grooves * 5, 18), 1 => 12, _ => 7 }, m = level switch { 0 => 11, 1 => 7, _ => 4 };
        if (Low)
            (n, m) = level switch { 0 => (Math.Max(Grooves * 3, 8), 5), 1 => (6, 3), _ => (4, 3) };
        if (Small)
            (n, m) = level switch { 0 => (10, 6), 1 => (7, 4), _ => (5, 3) };
        // Crossing the axis with one almost parallel to it would leave next to nothing to
        // normalise, so X takes over near Z. The axis must have length 1, or the ball is
        // stretched.
        var side = Vector3.Normalize(Vector3.Cross(axis, MathF.Abs(axis.Z) < .8f ? Vector3.UnitZ : Vector3.UnitX));
        var other = Vector3.Cross(axis, side);
        var points = new Vector3[n, m + 1];
        // Deepest where i * Grooves / n is whole, and fading out at the poles: 4 grooves among 20
        // columns lie at columns 0, 5, 10 and 15.
        float Groove(int i, float b) => level > 0 || Grooves == 0 ? 0 : MathF.Pow(MathF.Abs(MathF.Cos(i * MathF.PI * Grooves / n)), 6) * MathF.Sin(b);
        for (int i = 0; i < n; i++)
            for (int j = 0; j <= m; j++)
            {
                float b = j * MathF.PI / m, a = i * MathF.Tau / n + (Grooves > 0 ? MathF.Cos(b) * Swirl : 0);
                float r = radius * (1 - Depth * Groove(i, b));
                points[i, j] = centre + (side * MathF.Cos(a) + other * MathF.Sin(a)) * (MathF.Sin(b) * r) + axis * (MathF.Cos(b) * r * Squash);
            }
        mesh.Submesh = 0;
        // Two edges at the middle show which way the faces look; the sign against the outward
        // direction tells Net.
        var way = Vector3.Cross(points[0, m / 2 + 1] - points[0, m / 2], points[1, m / 2] - points[0, m / 2]);
        mesh.Net(points, true, (i, j) => Colour * new Vector4(new Vector3(1 - .22f * Groove(i, j * MathF.PI / m)), 1), Vector3.Dot(way, points[0, m / 2] - centre) < 0);
    }
}
