/*
 * Stores boxes in a cube that splits into eight halves-per-axis children when it gets crowded and
 * takes them back when it empties. A box sinks to the smallest existing cube that holds it whole,
 * and one that crosses a middle stays with the parent. Add and Remove follow a single path by
 * ChidIndex and keep Count right on each level of it. The queries skip a cube that they don't
 * touch, test its own boxes and then go on to its children.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>A cube of the tree. Its children are numbered by their half on x (4), y (2) and z (1).</summary>
public class IntOctreeNode<T>(int baseLength, int deepth, Cells min)
{
    /// <summary>
    /// A node splits on its sixteenth box, and merges when a removal leaves fewer than 8 in it and
    /// below. The gap between the two keeps it from doing both in turn around one number.
    /// </summary>
    const int NUM_OBJECTS_ALLOWED_MAX = 15, NUM_OBJECTS_ALLOWED_MIN = 8;

    readonly record struct OctreeObject(T Obj, IntBounds Bounds);

    /// <summary>
    /// Once there are children, these are just the boxes that fit into none of them; Remove relies
    /// on it.
    /// </summary>
    readonly List<OctreeObject> objects = [];
    IntOctreeNode<T>[] children;

    /// <summary>With all below it.</summary>
    public int Count { get; private set; }
    public Cells Min { get; } = min;
    public int BaseLength { get; } = baseLength;
    /// <summary>
    /// Halvings left until one cell. BaseLength must be 1 &lt;&lt; Deepth, or ChildIndex picks the
    /// wrong bit.
    /// </summary>
    public int Deepth { get; } = deepth;

    public IntBounds bounds => new(Min, Min + new Cells(BaseLength, BaseLength, BaseLength));

    internal int OwnCount => objects.Count;

    public void Add(T obj, IntBounds box)
    {
        Count++;
        if (children == null)
        {
            // A cube of one cell can't be halved, so it takes boxes without limit.
            if (objects.Count < NUM_OBJECTS_ALLOWED_MAX || BaseLength < 2)
            {
                objects.Add(new(obj, box));
                return;
            }
            children = new IntOctreeNode<T>[8];
            // Backwards, so that RemoveAt doesn't shift those still to be looked at.
            for (int i = objects.Count - 1; i >= 0; i--)
                if (AddToChild(objects[i].Obj, objects[i].Bounds))
                    objects.RemoveAt(i);
        }
        if (!AddToChild(obj, box))
            objects.Add(new(obj, box));
    }

    public bool Remove(T obj, IntBounds box)
    {
        for (int i = objects.Count - 1; i >= 0; i--)
        {
            if (!EqualityComparer<T>.Default.Equals(objects[i].Obj, obj) || objects[i].Bounds != box)
                continue;
            objects.RemoveAt(i);
            Count--;
            Merge();
            return true;
        }
        // A box that fits into a child isn't kept here while there are children, so one way down
        // is enough.
        if (children == null || !ChidIndex(box, out int index) || children[index] == null || !children[index].Remove(obj, box))
            return false;
        // Runs on the way back up, so the deepest cube merges first.
        Count--;
        Merge();
        return true;
    }

    public void Clear()
    {
        Count = 0;
        objects.Clear();
        children = null;
    }

    public bool IsColliding(in IntBounds box)
    {
        if (!bounds.Overlap(box))
            return false;
        foreach (var own in objects)
            if (own.Bounds.Overlap(box))
                return true;
        if (children != null)
            foreach (var child in children)
                if (child != null && child.IsColliding(box))
                    return true;
        return false;
    }

    public bool IsColliding(Ray ray)
    {
        if (!IntersectRay(bounds, ray))
            return false;
        foreach (var own in objects)
            if (IntersectRay(own.Bounds, ray))
                return true;
        if (children != null)
            foreach (var child in children)
                if (child != null && child.IsColliding(ray))
                    return true;
        return false;
    }

    public void GetColliding(in IntBounds box, ICollection<T> found)
    {
        if (!bounds.Overlap(box))
            return;
        foreach (var own in objects)
            if (own.Bounds.Overlap(box))
                found.Add(own.Obj);
        if (children != null)
            foreach (var child in children)
                child?.GetColliding(box, found);
    }

    public IEnumerable<T> GetColliding(IntBounds box)
    {
        if (!bounds.Overlap(box))
            yield break;
        foreach (var own in objects)
            if (own.Bounds.Overlap(box))
                yield return own.Obj;
        foreach (var child in children ?? [])
            if (child != null)
                foreach (var found in child.GetColliding(box))
                    yield return found;
    }

    public void GetColliding(Ray ray, ICollection<T> found)
    {
        if (!IntersectRay(bounds, ray))
            return;
        foreach (var own in objects)
            if (IntersectRay(own.Bounds, ray))
                found.Add(own.Obj);
        if (children != null)
            foreach (var child in children)
                child?.GetColliding(ray, found);
    }

    /// <summary>The first one whose box holds the point.</summary>
    public bool TryGetObject(Cells point, out T found)
    {
        found = default;
        if (!bounds.Contains(point))
            return false;
        foreach (var own in objects)
            if (own.Bounds.Contains(point))
            {
                found = own.Obj;
                return true;
            }
        // A child's boxes lie wholly inside it, so no other child can hold the point. Without
        // children the index isn't computed, which spares a one-cell cube a negative shift.
        return children?[ChildIndex(point)] is { } child && child.TryGetObject(point, out found);
    }

    bool AddToChild(T obj, in IntBounds box)
    {
        if (!ChidIndex(box, out int index))
            return false;
        int half = BaseLength / 2;
        // The index gives the corner back: 5 is 4 + 1, so the child starts half a side further on
        // x and z, but not on y.
        children[index] ??= new(half, Deepth - 1, Min + new Cells(half * (index >> 2), half * (index >> 1 & 1), half * (index & 1)));
        children[index].Add(obj, box);
        return true;
    }

    /// <summary>
    /// Reads the top bit of the offset on each axis, so the point must lie inside the cube. With a
    /// side of 8 the shift is 2, and the offset (5, 1, 6) gives 1, 0, 1 and thus child 5.
    /// </summary>
    int ChildIndex(Cells point)
    {
        var at = point - Min;
        int shift = Deepth - 1;
        return (at.x >> shift & 1) << 2 | (at.y >> shift & 1) << 1 | at.z >> shift & 1;
    }

    /// <summary>False for a box that doesn't fit into one child.</summary>
    bool ChidIndex(in IntBounds box, out int index)
    {
        int half = BaseLength / 2;
        index = 0;
        // Half compares with the middle alone, so a box that sticks out of the root would pass it;
        // Encapsulates keeps such a box out of the children.
        return bounds.Encapsulates(box)
            && Half(box.minX, box.maxX, Min.x + half, 4, ref index)
            && Half(box.minY, box.maxY, Min.y + half, 2, ref index)
            && Half(box.minZ, box.maxZ, Min.z + half, 1, ref index);
    }

    /// <summary>
    /// The upper end is left out, so with the middle at 4 the box 1..4 is in the lower half, 4..6
    /// in the upper, and 3..5 in neither. In that last case the bit is set all the same, so index
    /// counts only on true.
    /// </summary>
    static bool Half(int from, int to, int middle, int bit, ref int index)
    {
        if (to <= middle)
            return true;
        index |= bit;
        return from >= middle;
    }

    void Merge()
    {
        if (Count >= NUM_OBJECTS_ALLOWED_MIN || children == null)
            return;
        // Count already includes the boxes below, so moving them up leaves it as it is.
        var gone = children;
        children = null;
        foreach (var child in gone)
            child?.CollectChild(objects);
    }

    void CollectChild(List<OctreeObject> into)
    {
        into.AddRange(objects);
        foreach (var child in children ?? [])
            child?.CollectChild(into);
    }

    /// <summary>
    /// Finds where the ray enters and leaves the box on each axis; it hits if the last entry comes
    /// no later than the first exit. A negative exit means that the box lies behind the origin.
    /// From (-2, 1, 1) along x, the box 0..4 is entered at 2 and left at 6, while y and z give
    /// infinite ranges that exclude nothing.
    /// </summary>
    static bool IntersectRay(in IntBounds box, Ray ray)
    {
        Vector3 a = (box.min.ToVector() - ray.Origin) / ray.Direction, b = (box.max.ToVector() - ray.Origin) / ray.Direction;
        Vector3 near = Vector3.Min(a, b), far = Vector3.Max(a, b);
        float last = MathF.Min(far.X, MathF.Min(far.Y, far.Z));
        return last >= 0 && MathF.Max(near.X, MathF.Max(near.Y, near.Z)) <= last;
    }
}
