/*
 * Builds meshes by calculation, with new arrays at each call. Plane and Quad are two triangles
 * from Flat; the rest comes from RoundedBox, as a sphere or a capsule is a box whose rounding
 * takes up its whole width. RoundedBox lays a grid over each of the six sides and pushes every
 * grid point out from a corner of a smaller inner box along its normal.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Simple solids, centred, one unit large unless said otherwise.</summary>
public static class Primitives
{
    /// <summary>
    /// A detail of 24 gives 6 steps from a side's middle to its border, so 12 strips a side and 48
    /// segments around the equator.
    /// </summary>
    public static Mesh Sphere(int detail = 24) => RoundedBox(new(1), 0.5f, detail / 4);

    /// <summary>Stands upright; the height includes both round ends.</summary>
    public static Mesh Capsule(float radius = 0.5f, float height = 2, int detail = 24) => RoundedBox(new(radius * 2, height, radius * 2), radius, detail / 4);

    /// <summary>A flat square, facing up.</summary>
    public static Mesh Plane(float size = 1) => Flat("plane", size, Vector3.UnitX, Vector3.UnitZ);

    /// <summary>A flat square, facing a camera that looks along z.</summary>
    public static Mesh Quad(float size = 1) => Flat("quad", size, Vector3.UnitX, Vector3.UnitY);

    static Mesh Flat(string name, float size, Vector3 x, Vector3 y)
    {
        x *= size / 2;
        y *= size / 2;
        // With y before x the normal faces the viewer for whom the corners run clockwise: z and x
        // give up for the plane, y and x give -z for the quad.
        var n = Vector3.Normalize(Vector3.Cross(y, x));
        return new(new MeshData
        {
            Name = name,
            Positions = [-x - y, -x + y, x + y, x - y],
            Normals = [n, n, n, n],
            Uv = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            Submeshes = [[0, 1, 2, 0, 2, 3]],
        });
    }

    /// <summary>A box whose edges are rounded with that radius; steps are for one rounded edge.</summary>
    public static Mesh RoundedBox(Vector3 size, float radius, int steps = 4)
    {
        // A radius beyond half the shortest side would turn the inner box inside out.
        radius = Math.Min(radius, Math.Min(size.X, Math.Min(size.Y, size.Z)) / 2);
        // Without rounding a line has just two points, so a side has 4 vertices and the box 24.
        steps = radius > 0 ? Math.Max(steps, 1) : 0;
        var inner = size / 2 - new Vector3(radius);
        // Along one side of the box: the bend, the flat middle, the other bend.
        var line = new List<(float Offset, float Side)>();
        // Tangents of equal angles, from 45 degrees down to 0, so that the bend is divided evenly:
        // two steps give -1, -0.414 and 0. The neighbouring side makes the other half of the bend.
        for (int i = 0; i <= steps; i++)
            line.Add((-MathF.Tan((1 - (float)i / Math.Max(steps, 1)) * MathF.PI / 4), -1));
        for (int i = 0; i <= steps; i++)
            line.Add((MathF.Tan((float)i / Math.Max(steps, 1) * MathF.PI / 4), 1));

        List<Vector3> positions = [], normals = [];
        List<Vector2> uv = [];
        List<int> indices = [];
        // In each row the cross product of Y and X is Z, the way out. A row that breaks this has
        // its triangles facing inwards.
        ReadOnlySpan<(Vector3 X, Vector3 Y, Vector3 Z)> faces =
        [
            (Vector3.UnitX, Vector3.UnitY, -Vector3.UnitZ), (-Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ),
            (Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX), (-Vector3.UnitZ, Vector3.UnitY, -Vector3.UnitX),
            (Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), (Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitY),
        ];
        int n = line.Count;
        foreach (var (x, y, z) in faces)
        {
            // Sides share no vertices, because each has its own uv from 0 to 1.
            int start = positions.Count;
            foreach (var (v, vSide) in line)
                foreach (var (u, uSide) in line)
                {
                    // The signs pick one of the four corners that the inner box has on this side;
                    // points of one bend share it and differ only in their normal.
                    var corner = (x * uSide + y * vSide + z) * inner;
                    var normal = radius > 0 ? Vector3.Normalize(x * u + y * v + z) : z;
                    positions.Add(corner + normal * radius);
                    normals.Add(normal);
                    var p = positions[^1];
                    // The distance from the middle over the full size runs from -0.5 to 0.5, hence
                    // the half. Abs is for sides whose axis points backwards.
                    uv.Add(new(Vector3.Dot(p, x) / Math.Abs(Vector3.Dot(size, x)) + 0.5f, Vector3.Dot(p, y) / Math.Abs(Vector3.Dot(size, y)) + 0.5f));
                }
            for (int j = 0; j + 1 < n; j++)
                for (int i = 0; i + 1 < n; i++)
                {
                    // The grid is stored row by row, so a + n is the point above a.
                    int a = start + j * n + i;
                    Triangle(a, a + n, a + n + 1);
                    Triangle(a, a + n + 1, a + 1);
                }
        }
        return new(new MeshData { Name = "box", Positions = [.. positions], Normals = [.. normals], Uv = [.. uv], Submeshes = [[.. indices]] });

        void Triangle(int a, int b, int c)
        {
            // A flat middle without extent leaves nothing.
            if (positions[a] != positions[b] && positions[b] != positions[c] && positions[a] != positions[c])
                indices.AddRange([a, b, c]);
        }
    }
}
