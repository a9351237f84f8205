/*
 * Flattens the objects below a canvas into nodes, items, groups and clips, and finds out how much
 * must be redone when something changes. Refresh is the way in: it walks the tree again if that is
 * stale, then updates groups, nodes, clips and items in that order, since each step reads results
 * of those before it. UpdateItems sums up the differences as a Change, which decides between Batch
 * with Write, Patch alone, or nothing. The arrays are reused between walks, and only entries below
 * nodeCount and itemCount count.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>What lies on the canvas, flattened in drawing order, and how it has changed since the last look.</summary>
public sealed partial class Canvas
{
    /// <summary>
    /// Parents come before their children in the array, so one forward pass can build on finished
    /// parents. Group includes a CanvasGroup on the object itself, while Clip is the rectangle
    /// around the object and leaves out its own. Version is -1 until UpdateNodes has seen the node.
    /// </summary>
    struct Node
    {
        public Transform Transform;
        public int Parent, Group, Clip;
        public int Version, Components;
        public bool Moved;
        public Matrix4x4 Matrix;
    }

    /// <summary>
    /// One graphic in drawing order; a graphic that opens a mask appears again after the children
    /// with Closes set. Min and Max box the mesh, HitMin and HitMax the touch rectangle, both in
    /// canvas space. Batch and Write look after Clipped, VertexAt and Next.
    /// </summary>
    struct Item
    {
        public Graphic Graphic;
        public int Node;
        public bool Closes, Visible, Clear, Changed, Clipped;
        public int MeshVersion;
        public Material Material;
        public Texture Texture;
        public Color Factor;
        public Vector2 Min, Max, HitMin, HitMax;
        public int VertexCount, IndexCount, VertexAt;
        public int Next;
    }

    struct Group
    {
        public CanvasGroup Component;
        public int Parent;
        public float Alpha;
    }

    Node[] nodes = new Node[16];
    Item[] items = new Item[16];
    int nodeCount, itemCount;
    readonly List<Group> groups = [];
    /// <summary>
    /// Holds disabled masks too, so that switching one on is noticed as well.
    /// </summary>
    readonly List<(Mask Mask, bool On)> masks = [];
    bool treeDirty = true;

    /// <summary>Objects came, went or changed places below this one.</summary>
    internal static void TreeChanged(RectTransform at)
    {
        // A canvas that does not draw itself is part of the tree of the one outside it, so the
        // mark goes outward up to the first that does.
        for (var canvas = at.Canvas; canvas is not null; canvas = canvas.Outer)
        {
            canvas.treeDirty = true;
            if (canvas.DrawsItself)
                break;
        }
    }

    void Walk()
    {
        treeDirty = false;
        // Clearing, rather than only resetting the counts, lets go of objects that have left the
        // tree.
        Array.Clear(nodes, 0, nodeCount);
        Array.Clear(items, 0, itemCount);
        nodeCount = itemCount = 0;
        groups.Clear();
        masks.Clear();
        clips.Clear();
        // Entry 0 stands for the groups outside the canvas. An alpha of -1 differs from real
        // values, so the first update stores one.
        groups.Add(new() { Parent = -1, Alpha = -1 });
        Walk(Owner, -1, 0, -1, 0);
    }

    /// <summary>
    /// Records an object, its graphics, and then its children. The node is kept as an index and not
    /// as a reference, because deeper calls may replace the array.
    /// </summary>
    void Walk(SceneObject o, int parent, int group, int clip, int depth)
    {
        if (nodeCount == nodes.Length)
            Array.Resize(ref nodes, nodeCount * 2);
        int at = nodeCount++;
        var components = o.Components;
        Mask mask = null;
        RectMask window = null;
        // Groups and masks are gathered before any graphic is handled, since they may come after
        // it among the components. Several groups on one object form a chain.
        for (int i = 0; i < components.Count; i++)
        {
            switch (components[i])
            {
                case CanvasGroup found:
                    groups.Add(new() { Component = found, Parent = group, Alpha = -1 });
                    group = groups.Count - 1;
                    break;
                case Mask found:
                    mask = found;
                    masks.Add((found, found.Enabled));
                    break;
                case RectMask found:
                    window = found;
                    break;
            }
        }
        nodes[at] = new() { Transform = o.Transform, Parent = parent, Group = group, Clip = clip, Version = -1, Components = components.Count };

        bool cuts = mask is { Enabled: true };
        int opened = -1;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not Graphic graphic)
                continue;
            // Only the first enabled graphic opens the mask; others on the same object are tested
            // at the depth outside it.
            bool opens = cuts && opened < 0 && graphic.Enabled;
            var role = graphic.IgnoresMasks ? default : new StencilRole(
                (byte)depth,
                opens ? mask.ShowGraphic ? StencilAct.Open : StencilAct.OpenHidden : StencilAct.Test);
            // The material is marked only when the role differs, so that another walk over an
            // unchanged tree leaves materials alone.
            if (graphic.Stencil != role)
            {
                graphic.Stencil = role;
                graphic.SetMaterialDirty();
            }
            if (opens)
                opened = itemCount;
            AddItem(new() { Graphic = graphic, Node = at });
        }
        if (window is not null)
        {
            // Added after the object's own items, so the rectangle cuts the children but not the
            // graphics beside it.
            clips.Add(new() { Mask = window, Node = at, Parent = clip });
            clip = clips.Count - 1;
        }
        var transform = o.Transform;
        for (int i = 0; i < transform.ChildCount; i++)
        {
            var child = transform.GetChild(i).Owner;
            // A live canvas that draws itself walks its own objects and is left out here.
            if (child.IsActive && child.Get<Canvas>() is not { IsLive: true, DrawsItself: true })
                Walk(child, at, group, clip, opened >= 0 ? depth + 1 : depth);
        }
        // Comes after the whole subtree: a mask M with children A and B gives M, A, B and M again,
        // closing, with A and B one level deeper.
        if (opened >= 0)
            AddItem(new() { Graphic = items[opened].Graphic, Node = at, Closes = true });
    }

    void AddItem(in Item item)
    {
        if (itemCount == items.Length)
            Array.Resize(ref items, itemCount * 2);
        items[itemCount++] = item;
    }

    /// <summary>Brings tree, places, meshes and geometry up to date; costs little when nothing has changed.</summary>
    internal void Refresh()
    {
        var change = Change.None;
        // Filling a mesh may add objects: a text does for letters that its font lacks.
        for (int round = 0; round < 3; round++)
        {
            // A further round runs only if the last one left the tree stale. It then walks again
            // and yields Order, so the Changed flags reset on the way are not missed.
            bool walked = treeDirty || IsTreeStale();
            if (walked)
                Walk();
            else if (round > 0)
                break;
            UpdateGroups();
            UpdateNodes();
            bool clipsMoved = UpdateClips();
            // A moved rectangle changes what is cut, even for elements that stand still, so all
            // are looked at again.
            var found = UpdateItems(walked || clipsMoved);
            if (found > change)
                change = found;
        }
        if (change == Change.Order)
        {
            Batch();
            Write();
        }
        else if (change == Change.Vertices)
        {
            Patch();
        }
    }

    /// <summary>Components were added, removed or switched without the tree's notice.</summary>
    bool IsTreeStale()
    {
        // IsDestroyed is asked first, so that the components of a destroyed object are not
        // touched.
        for (int i = 0; i < nodeCount; i++)
            if (nodes[i].Transform.IsDestroyed || nodes[i].Transform.Owner.Components.Count != nodes[i].Components)
                return true;
        for (int i = 0; i < itemCount; i++)
            if (items[i].Graphic.IsDestroyed)
                return true;
        // Masks are checked because the walk fixes depths and roles from Enabled. Groups and
        // rectangles need no such check, as UpdateGroups and UpdateClips read it each time.
        foreach (var (mask, on) in masks)
            if (mask.IsDestroyed || mask.Enabled != on)
                return true;
        return false;
    }

    void UpdateGroups()
    {
        // Parents stand earlier in the list, so their alpha is ready. A group of 0.5 within one of
        // 0.5 gives 0.25, or 0.5 if it ignores its parents; a disabled group passes its parent's
        // alpha on.
        for (int i = 0; i < groups.Count; i++)
        {
            var group = groups[i];
            float alpha;
            if (i == 0)
                alpha = OuterAlpha();
            else if (!group.Component.Enabled)
                alpha = groups[group.Parent].Alpha;
            else
                alpha = group.Component.Alpha * (group.Component.IgnoreParentGroups ? 1 : groups[group.Parent].Alpha);
            if (alpha == group.Alpha)
                continue;
            group.Alpha = alpha;
            groups[i] = group;
        }
    }

    /// <summary>Groups above a canvas within another one fade it too.</summary>
    float OuterAlpha()
    {
        float alpha = 1;
        for (var t = Owner.Transform.Parent; t is not null; t = t.Parent)
            if (t.Owner.Get<CanvasGroup>() is { Enabled: true } group)
            {
                // A group that ignores its parents still counts itself before the climb ends.
                alpha *= group.Alpha;
                if (group.IgnoreParentGroups)
                    break;
            }
        return alpha;
    }

    /// <summary>Places relative to the canvas, so that a moving canvas costs nothing.</summary>
    void UpdateNodes()
    {
        for (int i = 0; i < nodeCount; i++)
        {
            ref var node = ref nodes[i];
            bool first = node.Version < 0;
            // A node is skipped only if its parent stayed put too, because its matrix contains the
            // parent's.
            if (!first && node.Version == node.Transform.Version && (i == 0 || !nodes[node.Parent].Moved))
            {
                node.Moved = false;
                continue;
            }
            // Reading the placement makes the next change count.
            _ = node.Transform.LocalToWorld;
            node.Version = node.Transform.Version;
            // The canvas itself is the origin, so its own placement never enters the matrices
            // below it.
            var matrix = i == 0 ? Matrix4x4.Identity : node.Transform.LocalMatrix * nodes[node.Parent].Matrix;
            // Compares matrices, so a transform that ends up where it was does not disturb its
            // children or items.
            node.Moved = first || matrix != node.Matrix;
            node.Matrix = matrix;
        }
    }

    /// <summary>
    /// Ordered from least to most work; Refresh compares the values to keep the greatest.
    /// </summary>
    enum Change { None, Vertices, Order }

    Change UpdateItems(bool everything)
    {
        var change = everything ? Change.Order : Change.None;
        for (int i = 0; i < itemCount; i++)
        {
            ref var item = ref items[i];
            var graphic = item.Graphic;
            ref var node = ref nodes[item.Node];
            float alpha = groups[node.Group].Alpha;
            bool shapeOnly = item.Closes || graphic.Stencil.Act == StencilAct.OpenHidden;
            // A graphic that only shapes a mask ignores its tint, so a transparent tint does not
            // switch the mask off; a group alpha of zero still does.
            var factor = shapeOnly ? Color.White : graphic.Tint.WithAlpha(graphic.Tint.A * alpha);
            bool visible = alpha > 0 && factor.A > 0 && graphic.IsLive;
            if (visible != item.Visible)
            {
                // Runs hold only visible items, so appearing or vanishing means batching anew.
                item.Visible = visible;
                change = Change.Order;
            }

            item.Changed = false;
            if (node.Moved || everything || graphic.VerticesDirty || graphic.MeshVersion != item.MeshVersion)
            {
                var mesh = graphic.Mesh;
                // Stored after the mesh was read, so that a refill during that read does not count
                // as a change next time.
                item.MeshVersion = graphic.MeshVersion;
                item.Changed = true;
                var (min, max) = (item.Min, item.Max);
                Box(mesh.Min, mesh.Max, node.Matrix, out item.Min, out item.Max);
                // Batch relies on the boxes for overlaps and clipping, and on the counts for
                // layout. If these stay equal, as when only vertex colours differ, patching is
                // enough.
                if (mesh.VertexCount != item.VertexCount || mesh.IndexCount != item.IndexCount || mesh.IsClear != item.Clear || min != item.Min || max != item.Max)
                    change = Change.Order;
                item.Clear = mesh.IsClear;
                item.VertexCount = mesh.VertexCount;
                item.IndexCount = mesh.IndexCount;
                // Done for invisible items as well, since Raycast can still hit them. A closing
                // item keeps an empty hit box.
                if (graphic.RaycastTarget && !item.Closes)
                {
                    var rect = graphic.TouchRect;
                    Box(new(rect.Min, 0), new(rect.Max, 0), node.Matrix, out item.HitMin, out item.HitMax);
                }
            }
            // Factor and material of a hidden item may grow old; they are compared again once it
            // shows, when the order is rebuilt anyway.
            if (!visible)
                continue;
            if (item.Factor != factor)
            {
                item.Factor = factor;
                item.Changed = true;
            }
            var material = graphic.MaterialForRendering;
            if (item.Closes)
                material = StencilMaterials.Get(material, graphic.Stencil with { Act = StencilAct.Close });
            var texture = graphic.MainTexture;
            // Compared by reference, so a graphic that returned a new object each time would cause
            // a full rebuild on each refresh.
            if (!ReferenceEquals(material, item.Material) || !ReferenceEquals(texture, item.Texture))
            {
                item.Material = material;
                item.Texture = texture;
                change = Change.Order;
            }
            // Raises None only, so a stronger Order found earlier stays.
            if (item.Changed && change == Change.None)
                change = Change.Vertices;
        }
        return change;
    }

    /// <summary>
    /// Boxes a transformed box without visiting its corners, by adding up the absolute reach of
    /// each axis. Half sizes of 10 by 5 turned by 90 degrees give a reach of 5 by 10 around the
    /// moved center.
    /// </summary>
    static void Box(Vector3 min, Vector3 max, in Matrix4x4 m, out Vector2 low, out Vector2 high)
    {
        var center = Vector3.Transform((min + max) / 2, m);
        var e = (max - min) / 2;
        var reach = new Vector2(
            MathF.Abs(m.M11) * e.X + MathF.Abs(m.M21) * e.Y + MathF.Abs(m.M31) * e.Z,
            MathF.Abs(m.M12) * e.X + MathF.Abs(m.M22) * e.Y + MathF.Abs(m.M32) * e.Z);
        low = new Vector2(center.X, center.Y) - reach;
        high = new Vector2(center.X, center.Y) + reach;
    }
}
