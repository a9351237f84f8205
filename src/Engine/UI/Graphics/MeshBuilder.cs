/*
 * Gathers vertices and triangle indices in two lists that grow together, with helpers for single
 * triangles and quads. Indices count from the start of the whole mesh, so callers note VertexCount
 * before adding their own vertices. Min, Max and IsClear are not kept up to date while adding;
 * they hold what the last Measure found.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>One corner of a UI graphic.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct UiVertex
{
    public Vector3 Position;

    /// <summary>Red first, sRGB.</summary>
    public uint Color;
    public Vector4 Uv0;
    public Vector4 Uv1;
    public Vector3 Normal;
    public Vector4 Tangent;
}

/// <summary>Collects the triangles of one UI graphic, in its rectangle's space.</summary>
public sealed class MeshBuilder
{
    readonly List<UiVertex> vertices = [];
    readonly List<int> indices = [];

    public int VertexCount => vertices.Count;
    public int IndexCount => indices.Count;
    /// <summary>
    /// A view of the list's own storage, so vertices can be changed in place. Don't add or remove
    /// any while holding it.
    /// </summary>
    public Span<UiVertex> Vertices => CollectionsMarshal.AsSpan(vertices);
    public ReadOnlySpan<int> Indices => CollectionsMarshal.AsSpan(indices);

    /// <summary>The box around the vertices.</summary>
    public Vector3 Min { get; private set; }
    public Vector3 Max { get; private set; }

    /// <summary>No corner has any strength.</summary>
    internal bool IsClear { get; private set; }

    /// <summary>
    /// An empty mesh counts as clear and gets a box of zero size, not the extreme start values
    /// below.
    /// </summary>
    internal void Measure()
    {
        IsClear = true;
        if (vertices.Count == 0)
        {
            Min = Max = default;
            return;
        }
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        foreach (ref readonly var v in Vertices)
        {
            min = Vector3.Min(min, v.Position);
            max = Vector3.Max(max, v.Position);
            // The top byte is alpha; one vertex above zero settles it for the whole mesh.
            IsClear &= v.Color >> 24 == 0;
        }
        Min = min;
        Max = max;
    }

    public void Clear()
    {
        vertices.Clear();
        indices.Clear();
    }

    /// <summary>Puts other triangles under these.</summary>
    public void PutBelow(MeshBuilder other)
    {
        // Shifted before the other indices go in, or those would move too: with four vertices
        // below, 0, 1, 2 become 4, 5, 6.
        for (int i = 0; i < indices.Count; i++)
            indices[i] += other.VertexCount;
        vertices.InsertRange(0, other.vertices);
        indices.InsertRange(0, other.indices);
    }

    public void Add(in UiVertex vertex) => vertices.Add(vertex);

    public void Add(Vector3 position, uint color, Vector2 uv) =>
        vertices.Add(new() { Position = position, Color = color, Uv0 = new(uv, 0, 0), Normal = -Vector3.UnitZ });

    public void Triangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>A rectangle with its picture's corners.</summary>
    public void Quad(Rect rect, Rect uv, uint color)
    {
        int at = vertices.Count;
        Add(new(rect.X, rect.Y, 0), color, new(uv.X, uv.Y));
        Add(new(rect.X, rect.Top, 0), color, new(uv.X, uv.Top));
        Add(new(rect.Right, rect.Top, 0), color, new(uv.Right, uv.Top));
        Add(new(rect.Right, rect.Y, 0), color, new(uv.Right, uv.Y));
        // Both triangles run clockwise with y up, from the lower left corner.
        Triangle(at, at + 1, at + 2);
        Triangle(at, at + 2, at + 3);
    }
}
