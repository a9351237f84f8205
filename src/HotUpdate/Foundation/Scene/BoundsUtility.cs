using System.Collections.Generic;
using System.Linq;

/// <summary>The box that a loaded model fills, in the world.</summary>
public static class BoundsUtility
{
    /// <summary>Reaches to the object's own place. Without children, the object's renderer alone.</summary>
    public static Bounds GetBounds(SceneObject go, bool includeChildren = true)
    {
        var start = new Bounds(go.Transform.Position, default);
        if (!includeChildren)
            return go.Get<Renderer>() is { } own ? own.Bounds : start;
        return GetBounds([go]);
    }

    public static Bounds GetBounds(List<SceneObject> gos)
    {
        var box = new Bounds(gos[0].Transform.Position, default);
        foreach (var go in gos)
            foreach (var renderer in Meshes(go))
                box.Include(renderer.Bounds);
        return box;
    }

    /// <summary>Of the meshes alone, hidden ones too; effects ("vfx_...") and all below them don't count.</summary>
    public static Bounds GetMeshBoundsIgnoreParticleNode(SceneObject go)
    {
        if (go == null)
            return default;
        Bounds? box = null;
        var waiting = new Stack<Transform>([go.Transform]);
        while (waiting.TryPop(out var node))
        {
            if (node.SceneObject.Name.StartsWith("vfx_"))
                continue;
            if (node.SceneObject.Get<Renderer>() is { } renderer and (MeshRenderer or SkinnedRenderer))
                box = Merge(box, renderer.Bounds);
            for (int i = node.ChildCount - 1; i >= 0; i--)
                waiting.Push(node.GetChild(i));
        }
        return box ?? new(go.Transform.Position, default);
    }

    /// <summary>Also every renderer's own box with the name of its object; null without renderers.</summary>
    public static Bounds? GetBoundsForAR(List<SceneObject> gos, out List<(Bounds, string)> boundsList)
    {
        Bounds? box = null;
        boundsList = [];
        foreach (var renderer in gos.SelectMany(Meshes))
        {
            box = Merge(box, renderer.Bounds);
            boundsList.Add((renderer.Bounds, renderer.SceneObject.Name));
        }
        return box;
    }

    /// <summary>Leaves out masks and bubbles; null when nothing is left.</summary>
    public static Bounds? GetBoundsForARSpace(List<SceneObject> gos)
    {
        Bounds? box = null;
        foreach (var renderer in gos.SelectMany(Meshes))
            if (renderer is SkinnedRenderer || renderer.SceneObject.Name is not ("StencilMaskOuter" or "Bubble"))
                box = Merge(box, renderer.Bounds);
        return box;
    }

    static IEnumerable<Renderer> Meshes(SceneObject go) =>
        go.GetAllInChildren<MeshRenderer>().Concat<Renderer>(go.GetAllInChildren<SkinnedRenderer>());

    static Bounds Merge(Bounds? box, Bounds other)
    {
        if (box is not { } merged)
            return other;
        merged.Include(other);
        return merged;
    }
}
