/*
 * Meshes a field by the surface nets method. It samples the field on a grid, block by block, and
 * skips the detail in blocks far from the surface. Each cell with corners on both sides then gets
 * one vertex, and each grid edge that crosses the surface joins the four cells around it with a
 * quad. A last pass pulls the vertices onto the field. The corner map links the passes, so all
 * vertices must exist before the first quad.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Threading.Tasks;

namespace Content.Modelling;

/// <summary>Turns a field into a closed surface: one corner a grid cell that the surface passes, pulled onto it.</summary>
public static class Mesher
{
    const int Block = 8;

    public static Surface Mesh(Field field, Vector3 low, Vector3 high, float cell)
    {
        var size = (high - low) / cell;
        // Rounds up to whole blocks, so the grid can reach past high: 20 cells need 3 blocks,
        // which is 25 samples along that axis.
        int bx = (int)size.X / Block + 1, by = (int)size.Y / Block + 1, bz = (int)size.Z / Block + 1;
        int nx = bx * Block + 1, ny = by * Block + 1, nz = bz * Block + 1;
        var grid = new float[nx * ny * nz];
        var live = new bool[bx * by * bz];
        // Half the diagonal of a block, with 35% to spare for fields that are not exact. If the
        // middle is farther from the surface than this, the whole block takes the middle's value,
        // and only its sign matters.
        float reach = cell * Block * .5f * 1.7321f * 1.35f;
        Parallel.For(0, live.Length, b =>
        {
            int x0 = b % bx * Block, y0 = b / bx % by * Block, z0 = b / (bx * by) * Block;
            float middle = field(low + (new Vector3(x0, y0, z0) + new Vector3(Block / 2f)) * cell);
            live[b] = MathF.Abs(middle) < reach;
            // the far faces belong to the next block, but for the last ones
            int x1 = x0 + Block + (x0 + Block + 1 == nx ? 1 : 0);
            int y1 = y0 + Block + (y0 + Block + 1 == ny ? 1 : 0);
            int z1 = z0 + Block + (z0 + Block + 1 == nz ? 1 : 0);
            for (int z = z0; z < z1; z++)
                for (int y = y0; y < y1; y++)
                    for (int x = x0; x < x1; x++)
                        grid[x + nx * (y + ny * z)] = live[b] ? field(low + new Vector3(x, y, z) * cell) : middle;
        });

        var surface = new Surface();
        var corner = new Dictionary<int, int>();
        int right = 1, up = nx, deep = nx * ny;
        for (int z = 0; z < nz - 1; z++)
            for (int y = 0; y < ny - 1; y++)
                for (int x = 0; x < nx - 1; x++)
                {
                    int at = x + up * y + deep * z;
                    int mask = 0;
                    // Bits 0, 1 and 2 of k are the x, y and z offsets of a cell corner. A mask of
                    // 0 is wholly outside and 255 wholly inside, so neither holds any surface.
                    for (int k = 0; k < 8; k++)
                        if (grid[at + (k & 1) + up * (k >> 1 & 1) + deep * (k >> 2)] < 0)
                            mask |= 1 << k;
                    if (mask is 0 or 255)
                        continue;
                    var sum = Vector3.Zero;
                    int count = 0;
                    for (int a = 0; a < 8; a++)
                        for (int axis = 1; axis < 8; axis <<= 1)
                        {
                            int b = a | axis;
                            // When b equals a, the edge is met from its far end; skipping it
                            // counts each of the 12 edges once.
                            if (b == a || (mask >> a & 1) == (mask >> b & 1))
                                continue;
                            float va = grid[at + (a & 1) + up * (a >> 1 & 1) + deep * (a >> 2)];
                            float vb = grid[at + (b & 1) + up * (b >> 1 & 1) + deep * (b >> 2)];
                            // Finds the zero between two samples: -1 and 3 cross at -1 / -4 = .25.
                            // The signs differ, so the divisor is not zero.
                            sum += Vector3.Lerp(new(a & 1, a >> 1 & 1, a >> 2), new(b & 1, b >> 1 & 1, b >> 2), va / (va - vb));
                            count++;
                        }
                    corner[at] = surface.Positions.Count;
                    surface.Positions.Add(low + (new Vector3(x, y, z) + sum / count) * cell);
                }

        // Starts at 1 because the quads reach back to cells at -1. The box needs room around the
        // solid, or the surface stays open at the border.
        for (int z = 1; z < nz - 1; z++)
            for (int y = 1; y < ny - 1; y++)
                for (int x = 1; x < nx - 1; x++)
                {
                    int at = x + up * y + deep * z;
                    bool inside = grid[at] < 0;
                    if (inside != grid[at + right] < 0)
                        Quad(at, at - up, at - up - deep, at - deep, inside);
                    if (inside != grid[at + up] < 0)
                        Quad(at, at - deep, at - deep - right, at - right, inside);
                    if (inside != grid[at + deep] < 0)
                        Quad(at, at - right, at - right - up, at - up, inside);
                }

        var positions = surface.Positions.ToArray();
        Parallel.For(0, positions.Length, i =>
        {
            var pulled = field.Pull(positions[i], 2);
            // A pull of a cell or more has probably gone astray, so that vertex keeps its averaged
            // place.
            if ((pulled - positions[i]).Length() < cell)
                positions[i] = pulled;
        });
        surface.Positions = [.. positions];
        return surface;

        void Quad(int a, int b, int c, int d, bool turn)
        {
            if (!corner.TryGetValue(a, out int i) || !corner.TryGetValue(b, out int j)
                || !corner.TryGetValue(c, out int k) || !corner.TryGetValue(d, out int l))
                return;
            // Reverses the winding when the edge runs from outside to inside, so both kinds of
            // crossing face outward.
            if (!turn)
                (j, l) = (l, j);
            surface.Triangles.AddRange([i, j, k, i, k, l]);
            // One entry for each of the two triangles, keeping Paint in step with Triangles.
            surface.Paint.AddRange([0, 0]);
        }
    }
}
