/*
 * Packs the separate arrays of a MeshData into the two vertex streams and the one index list that
 * GpuMesh takes. The constructor rents arrays and fills them; Upload hands them over and gives
 * them back to the pool. Copies of the struct share the same arrays, so only one Upload may be
 * called among them.
 */
using System;
using System.Buffers;
using System.Numerics;
using Silk.NET.OpenGL;

namespace Engine;

/// <summary>A mesh's arrays as the shaders read them. They are rented: it can be uploaded once.</summary>
readonly struct ArrangedMesh
{
    readonly MeshPoint[] points;
    readonly MeshCorner[] corners;
    readonly int[] indices;
    /// <summary>
    /// Rented arrays can be longer than asked for, so these lengths, not the arrays' own, tell how
    /// much is filled.
    /// </summary>
    readonly int count, total;
    readonly bool ownsPoints;

    /// <param name="points">Null when nobody has them yet.</param>
    public ArrangedMesh(MeshData data, MeshPoint[] points)
    {
        count = data.Positions.Length;
        // Points passed in still belong to the caller; in the pool another renter would write over
        // them.
        ownsPoints = points == null;
        this.points = points ?? ArrayPool<MeshPoint>.Shared.Rent(count);
        if (ownsPoints)
            WritePoints(data, this.points);
        corners = ArrayPool<MeshCorner>.Shared.Rent(count);
        WriteCorners(data, corners.AsSpan(0, count));
        foreach (var part in data.Submeshes)
            total += part.Length;
        indices = ArrayPool<int>.Shared.Rent(total);
        int at = 0;
        foreach (var part in data.Submeshes)
        {
            // Submeshes lie end to end in list order, the layout that Mesh.Measure counts its
            // ranges by.
            part.CopyTo(indices, at);
            at += part.Length;
        }
    }

    public void Upload(GL gl, GpuMesh mesh)
    {
        mesh.Upload(gl, points.AsSpan(0, count), corners.AsSpan(0, count), indices.AsSpan(0, total));
        if (ownsPoints)
            ArrayPool<MeshPoint>.Shared.Return(points);
        ArrayPool<MeshCorner>.Shared.Return(corners);
        ArrayPool<int>.Shared.Return(indices);
    }

    public static void WritePoints(MeshData data, Span<MeshPoint> points)
    {
        var (positions, normals) = (data.Positions, data.Normals);
        bool hasNormals = normals.Length == positions.Length;
        for (int i = 0; i < positions.Length; i++)
            points[i] = new() { Position = positions[i], Normal = hasNormals ? normals[i] : Vector3.UnitY };
    }

    static void WriteCorners(MeshData data, Span<MeshCorner> corners)
    {
        var (colors, uv, uv2, weights) = (data.Colors, data.Uv, data.Uv2, data.Weights);
        for (int i = 0; i < corners.Length; i++)
        {
            ref var c = ref corners[i];
            // A rented array holds old values, so the whole corner is set anew; without a colour
            // it is white.
            c = new() { Color = i < colors.Length ? colors[i] : uint.MaxValue };
            if (i < uv.Length)
                c.Uv = uv[i];
            if (i < uv2.Length)
                c.Uv2 = uv2[i];
            if (i >= weights.Length)
                continue;
            ref readonly var w = ref weights[i];
            (c.Bone0, c.Bone1, c.Bone2, c.Bone3) = (w.Bone0, w.Bone1, w.Bone2, w.Bone3);
            c.Weight1 = Whole(w.Weight1);
            c.Weight2 = Whole(w.Weight2);
            c.Weight3 = Whole(w.Weight3);
            // The first weight is what the others leave, so that rounding can't spoil the sum:
            // 0.25, 0.25 and 0 give 16384, 16384 and 0, which leaves 32767. Max stops a wrap below
            // zero when the three exceed one.
            c.Weight0 = (ushort)Math.Max(65535 - c.Weight1 - c.Weight2 - c.Weight3, 0);
        }
    }

    static ushort Whole(float weight) => (ushort)(Math.Clamp(weight, 0, 1) * 65535 + 0.5f);
}
