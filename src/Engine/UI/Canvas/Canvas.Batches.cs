/*
 * Turns the items of a canvas, already listed in drawing order, into vertices, indices and draws.
 * Batch gathers the drawable items into runs of one material and texture, chained through
 * Item.Next as indices into items. Write follows each chain and fills Geometry from scratch. Patch
 * only rewrites vertices in place, so it relies on the runs, chains and VertexAt values left by
 * the last Batch and Write. Refresh chooses between the two ways.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Writes the visible elements as few draws.</summary>
public sealed partial class Canvas
{
    /// <summary>How far back an element looks for a draw that it can join.</summary>
    const int MostSteps = 12;

    /// <summary>Elements compared one by one before a draw counts as in the way.</summary>
    const int MostCompared = 64;

    /// <summary>
    /// First and Last are indices into items, and what lies between them in the run is reached
    /// through Item.Next. Min and Max enclose the boxes of all members, so an element clear of them
    /// is clear of every member.
    /// </summary>
    struct BatchRun
    {
        public Material Material;
        public Texture Texture;
        public Vector2 Min, Max;
        public int First, Last, Count;
    }

    readonly List<BatchRun> batches = [];

    /// <summary>
    /// An element joins an earlier draw of its material and texture when nothing drawn since lies under it.
    /// What opens or closes a mask keeps its place.
    /// </summary>
    void Batch()
    {
        batches.Clear();
        int barrier = 0;
        for (int i = 0; i < itemCount; i++)
        {
            ref var item = ref items[i];
            // Reset before any skip: a chain ends at -1, and Patch takes a VertexAt below zero as
            // not drawn.
            item.Next = -1;
            item.VertexAt = -1;
            if (!item.Visible || item.IndexCount == 0)
                continue;
            bool stencils = item.Closes || item.Graphic.Stencil.Act != StencilAct.Test;
            // What is only there to be touched costs nothing.
            if (item.Clear && !stencils && item.Graphic.Material == null)
                continue;
            var fit = Fits(nodes[item.Node].Clip, item.Min, item.Max);
            // An element that opens or closes a mask stays even when it is cut away, so that the
            // barrier still falls in its place.
            if (fit == Fit.Outside && !stencils)
                continue;
            item.Clipped = fit != Fit.Inside;

            // A closing element starts a run of its own, while an opening one may join an earlier
            // run. Either way the barrier then moves past all runs so far, and nothing later can
            // slip in ahead of the change of mask.
            int found = item.Closes ? -1 : FindBatch(item, barrier);
            if (found >= 0)
            {
                ref var batch = ref CollectionsMarshal.AsSpan(batches)[found];
                items[batch.Last].Next = i;
                batch.Last = i;
                batch.Count++;
                batch.Min = Vector2.Min(batch.Min, item.Min);
                batch.Max = Vector2.Max(batch.Max, item.Max);
            }
            else
            {
                batches.Add(new()
                {
                    Material = item.Material, Texture = item.Texture, Min = item.Min, Max = item.Max, First = i, Last = i, Count = 1,
                });
            }
            if (stencils)
                barrier = batches.Count;
        }
    }

    /// <summary>
    /// Searches from the newest run back to the barrier and returns the index of the run to join,
    /// or -1. With runs A and B and a new element like A, it passes B only if no box in B overlaps
    /// the element; then it returns 0, and drawing the element before B looks the same.
    /// </summary>
    int FindBatch(in Item item, int barrier)
    {
        var span = CollectionsMarshal.AsSpan(batches);
        for (int i = span.Length - 1, steps = 0; i >= barrier && steps < MostSteps; i--, steps++)
        {
            ref var batch = ref span[i];
            // No overlap test is needed on a match, since the element goes to the end of that
            // chain and is still drawn after its members.
            if (ReferenceEquals(batch.Material, item.Material) && ReferenceEquals(batch.Texture, item.Texture))
                return i;
            if (!Overlap(item, batch.Min, batch.Max))
                continue;
            if (batch.Count > MostCompared)
                return -1;
            // The box around a run may span gaps, so an overlap with it is settled against the
            // members.
            for (int other = batch.First; other >= 0; other = items[other].Next)
                if (Overlap(item, items[other].Min, items[other].Max))
                    return -1;
        }
        return -1;
    }

    /// <summary>
    /// Boxes that only share an edge, such as x from 0 to 10 and from 10 to 20, do not overlap.
    /// </summary>
    static bool Overlap(in Item item, Vector2 min, Vector2 max) =>
        item.Min.X < max.X && item.Max.X > min.X && item.Min.Y < max.Y && item.Max.Y > min.Y;

    void Write()
    {
        var vertices = Geometry.Vertices;
        var indices = Geometry.Indices;
        vertices.Clear();
        indices.Clear();
        Geometry.Draws.Clear();
        foreach (ref var batch in CollectionsMarshal.AsSpan(batches))
        {
            int first = indices.Count;
            for (int i = batch.First; i >= 0; i = items[i].Next)
            {
                ref var item = ref items[i];
                var mesh = item.Graphic.Mesh;
                int at = vertices.Count;
                item.VertexAt = at;
                CollectionsMarshal.SetCount(vertices, at + item.VertexCount);
                // The span is taken after SetCount, because growing the list can replace its
                // array.
                WriteVertices(item, CollectionsMarshal.AsSpan(vertices)[at..]);
                var source = mesh.Indices;
                if (item.Clipped)
                {
                    // AddCut appends its own vertices to the same list. The uncut ones stay behind
                    // with no index pointing at them.
                    int clip = nodes[item.Node].Clip;
                    for (int t = 0; t < source.Length; t += 3)
                        AddCut(clip, vertices[at + source[t]], vertices[at + source[t + 1]], vertices[at + source[t + 2]]);
                    continue;
                }
                int start = indices.Count;
                CollectionsMarshal.SetCount(indices, start + source.Length);
                var target = CollectionsMarshal.AsSpan(indices)[start..];
                for (int t = 0; t < source.Length; t++)
                    target[t] = source[t] + at;
            }
            // A run whose triangles were all cut away adds no draw.
            if (indices.Count > first)
                Geometry.Draws.Add(new() { Material = batch.Material, Texture = batch.Texture, First = first, Count = indices.Count - first });
        }
        Geometry.Revision++;
    }

    /// <summary>Only some elements look different, in their old places.</summary>
    void Patch()
    {
        var vertices = CollectionsMarshal.AsSpan(Geometry.Vertices);
        for (int i = 0; i < itemCount; i++)
        {
            ref var item = ref items[i];
            if (!item.Changed || !item.Visible || item.VertexAt < 0)
                continue;
            // Cut corners have no fixed place for each mesh vertex, so one changed element that is
            // clipped means writing everything again, with the runs as they are.
            if (item.Clipped)
            {
                Write();
                return;
            }
            WriteVertices(item, vertices.Slice(item.VertexAt, item.VertexCount));
        }
        Geometry.Revision++;
    }

    /// <summary>
    /// The target must hold at least as many vertices as the mesh. An element that only shapes a
    /// mask gets full alpha, the top byte, and ignores the factor.
    /// </summary>
    void WriteVertices(in Item item, System.Span<UiVertex> target)
    {
        var matrix = nodes[item.Node].Matrix;
        var source = item.Graphic.Mesh.Vertices;
        bool solid = item.Closes || item.Graphic.Stencil.Act == StencilAct.OpenHidden;
        uint factor = item.Factor.Pack();
        for (int i = 0; i < source.Length; i++)
        {
            ref var v = ref target[i];
            v = source[i];
            v.Position = Vector3.Transform(v.Position, matrix);
            if (solid)
                v.Color |= 0xFF000000;
            else if (factor != 0xFFFFFFFF)
                v.Color = Multiply(v.Color, factor);
        }
    }

    static uint Multiply(uint a, uint b) =>
        Scale(a & 255, b & 255) | Scale(a >> 8 & 255, b >> 8 & 255) << 8 | Scale(a >> 16 & 255, b >> 16 & 255) << 16 | Scale(a >> 24, b >> 24) << 24;

    /// <summary>
    /// Multiplies two bytes as fractions of 255, rounded: 128 and 128 give (16384 + 127) / 255 =
    /// 64, and 255 leaves the other as it is.
    /// </summary>
    static uint Scale(uint a, uint b) => (a * b + 127) / 255;
}
