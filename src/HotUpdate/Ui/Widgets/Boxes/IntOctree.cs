/*
 * Wraps the root node of an octree and readies boxes for it: each box goes through ValidateBound
 * first, so that Add, Remove and the queries mean the same one. Init makes the root anew and drops
 * what was stored. Boxes that reach out of the root's cube are kept by the root itself, but a
 * query wholly outside the cube finds nothing.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Finds the boxes of a grid that overlap a box or hold a point. It splits and merges by itself.</summary>
public class IntOctree<T>
{
    IntOctreeNode<T> rootNode;
    int initialSize, initialDeepth;

    public IntOctree(Cells worldSize, Cells minWorldPos = default) => Init(Math.Max(worldSize.x, Math.Max(worldSize.y, worldSize.z)), minWorldPos);

    public int Count => rootNode.Count;

    internal IntOctreeNode<T> Root => rootNode;

    public void Init(int size, Cells minWorldPos)
    {
        // Rounds up to a power of two, so that cubes halve evenly down to one cell: 5 gives 2 + 1
        // = 3 and a side of 8, and 8 gives the same.
        initialDeepth = size < 2 ? 0 : BitOperations.Log2((uint)size - 1) + 1;
        initialSize = 1 << initialDeepth;
        rootNode = new(initialSize, initialDeepth, minWorldPos);
    }

    /// <summary>A box without extent takes one cell.</summary>
    public static void ValidateBound(ref IntBounds bounds)
    {
        if (bounds.minX >= bounds.maxX)
            bounds.maxX = bounds.minX + 1;
        if (bounds.minY >= bounds.maxY)
            bounds.maxY = bounds.minY + 1;
        if (bounds.minZ >= bounds.maxZ)
            bounds.maxZ = bounds.minZ + 1;
    }

    public void Add(T obj, IntBounds bounds)
    {
        ValidateBound(ref bounds);
        rootNode.Add(obj, bounds);
    }

    /// <summary>Only with the box that it was added with.</summary>
    public bool Remove(T obj, IntBounds bounds)
    {
        ValidateBound(ref bounds);
        return rootNode.Remove(obj, bounds);
    }

    public void Clear() => rootNode.Clear();

    public bool IsColliding(IntBounds bounds)
    {
        ValidateBound(ref bounds);
        return rootNode.IsColliding(bounds);
    }

    public bool IsColliding(Cells point) => rootNode.TryGetObject(point, out _);

    public void GetColliding(ICollection<T> found, IntBounds bounds)
    {
        ValidateBound(ref bounds);
        rootNode.GetColliding(bounds, found);
    }

    /// <summary>
    /// The box is set right at the call, but the search runs while the result is enumerated; don't
    /// change the tree meanwhile.
    /// </summary>
    public IEnumerable<T> GetColliding(IntBounds bounds)
    {
        ValidateBound(ref bounds);
        return rootNode.GetColliding(bounds);
    }

    /// <summary>
    /// Default also stands for "nothing there"; IsColliding tells the two apart.
    /// </summary>
    public T GetColliding(Cells point) => rootNode.TryGetObject(point, out var found) ? found : default;
}
