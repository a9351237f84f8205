/*
 * Sorts things by X and Z into a tree of rectangles, so that a query can pass over the parts it
 * does not touch. Things lie in the leaves; a leaf with more than 20 splits into four and hands
 * them down. A thing is not sorted again when it moves, so after movement the tree has to be
 * cleared and filled anew. Inserting a thing twice makes it be found twice.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Finds things by where they are on the ground. What lies outside is never found.</summary>
public class SquareQuadTree<T>(Rect bounds) where T : IPositionProvider
{
    public const int MaxObjectsPerNode = 20;

    /// <summary>More things than that may be in one place.</summary>
    const float Smallest = 0.01f;

    public class Node(Rect bounds)
    {
        public readonly Rect Bounds = bounds;
        public readonly List<T> Objects = [];
        public readonly Node[] Children = new Node[4];

        public bool IsLeafNode => Children[0] == null;

        /// <summary>
        /// The order must match GetChildIndex: 1 is added for the right half and 2 for the upper
        /// half of Y. A point on the dividing line belongs to the higher half.
        /// </summary>
        public void Subdivide()
        {
            float width = Bounds.Width / 2, height = Bounds.Height / 2;
            for (int i = 0; i < Children.Length; i++)
                Children[i] = new(new(Bounds.X + i % 2 * width, Bounds.Y + i / 2 * height, width, height));
        }

        /// <summary>-1 for what is nowhere.</summary>
        public int GetChildIndex(Vector2 position) => float.IsNaN(position.X) || float.IsNaN(position.Y) ? -1
            : (position.X < Bounds.X + Bounds.Width / 2 ? 0 : 1) + (position.Y < Bounds.Y + Bounds.Height / 2 ? 0 : 2);

        public void Insert(T item)
        {
            var position = PositionOf(item);
            if (!Bounds.Contains(position))
                return;
            if (!IsLeafNode)
            {
                if (GetChildIndex(position) is >= 0 and var index)
                    Children[index].Insert(item);
                return;
            }
            Objects.Add(item);
            // Without the smallest width, 21 things on one spot would split for ever. From a width
            // of 100 it ends after 14 halvings, at about 0.006, and that leaf takes any number.
            if (Objects.Count <= MaxObjectsPerNode || Bounds.Width < Smallest)
                return;
            Subdivide();
            for (int i = Objects.Count - 1; i >= 0; i--)
                Children[GetChildIndex(PositionOf(Objects[i]))].Insert(Objects[i]);
            // A node that has split keeps nothing itself, or its things would be found twice.
            Objects.Clear();
        }

        public void Query(Rect area, List<T> found)
        {
            if (!Bounds.Overlaps(area))
                return;
            found.AddRange(Objects.Where(item => area.Contains(PositionOf(item))));
            if (!IsLeafNode)
                foreach (var child in Children)
                    child.Query(area, found);
        }

        public void Clear()
        {
            Objects.Clear();
            System.Array.Clear(Children);
        }
    }

    readonly Node root = new(bounds);

    public void Insert(T item) => root.Insert(item);

    public List<T> Query(Rect area)
    {
        List<T> found = [];
        root.Query(area, found);
        return found;
    }

    public void Clear() => root.Clear();

    static Vector2 PositionOf(T item) => item.GetPosition() is var place ? new(place.X, place.Z) : default;
}
