/*
 * Takes a snapshot of a model's whole tree and puts the tree back into that state later. The
 * constructor walks from the root down and makes a NodeState for each node, which holds a
 * RendererState where there is a renderer. Restore first takes off children that are not in the
 * snapshot, then lets each surviving node restore itself. Whatever is to stay on the model must
 * therefore be there before the snapshot is taken.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>How a model came out of its template, so that the next one who gets it from the pool finds it like new.</summary>
sealed class ModelState
{
    readonly List<NodeState> nodes = [];
    readonly Transform root;

    public ModelState(SceneObject model)
    {
        root = model.Transform;
        Add(root);
    }

    void Add(Transform node)
    {
        // A parent is listed before its children, so Restore works from the root down too.
        nodes.Add(new(node));
        for (int i = 0; i < node.ChildCount; i++)
            Add(node.GetChild(i));
    }

    /// <summary>Its own place and activity are its user's matter.</summary>
    /// <param name="shelter">Takes in entities that were left hanging on the model; other things are destroyed.</param>
    public void Restore(Transform shelter)
    {
        var known = nodes.Select(n => n.Node).ToHashSet();
        foreach (var state in nodes)
        {
            // A node destroyed while the model was in use can't be brought back, so it is skipped.
            if (state.Node == null)
                continue;
            // Backwards, since TakeOff removes the child from this list. A recorded node that
            // hangs under another recorded one stays here and is returned by its own state.
            for (int i = state.Node.ChildCount - 1; i >= 0; i--)
                if (state.Node.GetChild(i) is { } child && !known.Contains(child))
                    TakeOff(child, shelter);
            state.Restore(state.Node == root);
        }
    }

    /// <summary>
    /// Null if the renderer's node was not recorded or had no renderer then. Otherwise it is the
    /// recorded array itself: writing to it would change what Restore puts back.
    /// </summary>
    public Material[] MaterialsOf(Renderer renderer) => nodes.Find(n => n.Node == renderer.Transform)?.Materials;

    static void TakeOff(Transform child, Transform shelter)
    {
        bool isOthers = child.SceneObject.GetInChildren<SkinEntity>(true) != null || child.SceneObject.GetInChildren<EntityDestroyChecker>(true) != null;
        // Moved out even when it is destroyed next, so that the model is rid of it at once.
        child.SetParent(shelter, false);
        if (!isOthers)
            EngineObject.Destroy(child.SceneObject);
    }

    sealed class NodeState(Transform node)
    {
        public readonly Transform Node = node;
        readonly Transform parent = node.Parent;
        readonly string name = node.Name, tag = node.SceneObject.Tag;
        readonly int layer = node.SceneObject.Layer;
        readonly bool isActive = node.SceneObject.ActiveSelf;
        readonly (Vector3 Place, Quaternion Turn, Vector3 Scale) pose = (node.LocalPosition, node.LocalRotation, node.LocalScale);
        readonly (Component Component, bool Enabled)[] components = [.. node.SceneObject.Components.Select(c => (c, c.Enabled))];
        readonly RendererState renderer = node.SceneObject.Get<Renderer>() is { } r ? new(r) : null;

        public Material[] Materials => renderer?.Materials;

        public void Restore(bool isRoot)
        {
            var o = Node.SceneObject;
            // Components added since the snapshot go. A copy is walked because destroying may
            // change the list.
            foreach (var component in o.Components.ToArray())
                if (!components.Any(c => ReferenceEquals(c.Component, component)))
                    EngineObject.DestroyNow(component);
            foreach (var (component, enabled) in components)
                if (component != null)
                    component.Enabled = enabled;
            renderer?.Restore();
            (o.Layer, o.Tag) = (layer, tag);
            // The root gets its components, renderer, layer and tag back, but keeps its present
            // parent, name, pose and activity.
            if (isRoot)
                return;
            // Comes before the pose, which is relative to the parent. If the old parent is gone,
            // the node stays where it hangs.
            if (Node.Parent != parent && parent != null)
                Node.SetParent(parent, false);
            o.Name = name;
            (Node.LocalPosition, Node.LocalRotation, Node.LocalScale) = pose;
            o.SetActive(isActive);
        }
    }

    sealed class RendererState(Renderer renderer)
    {
        public readonly Material[] Materials = [.. renderer.SharedMaterials];
        /// <summary>
        /// Empty for anything but a skinned renderer with a mesh, so the cast in Restore is reached
        /// only where it holds.
        /// </summary>
        readonly float[] shapes = renderer is SkinnedRenderer { Mesh: { } mesh } skin ? [.. Enumerable.Range(0, mesh.ShapeCount).Select(skin.GetShapeWeight)] : [];
        readonly bool castsShadow = renderer.CastsShadow;
        readonly int order = renderer.SortingOrder, layers = renderer.RenderingLayers;

        public void Restore()
        {
            if (renderer == null)
                return;
            // Hands over a copy, so that the recorded array stays out of the renderer's hands.
            renderer.SharedMaterials = [.. Materials];
            (renderer.CastsShadow, renderer.SortingOrder, renderer.RenderingLayers) = (castsShadow, order, layers);
            for (int i = -1; i < Materials.Length; i++)
                renderer.SetProperties(null, i);
            for (int i = 0; i < shapes.Length; i++)
                ((SkinnedRenderer)renderer).SetShapeWeight(i, shapes[i]);
        }
    }
}
