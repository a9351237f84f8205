/*
 * Helpers for scene objects: they set layers, search transforms by name, and add or remove
 * components. SetLayer with a layer name resolves it to a number and passes on to the overload for
 * transforms, which calls itself for the children.
 */
using Engine;

namespace framework.common;

public static partial class Utility
{
    public static void SetLayer(SceneObject o, string layer, bool recursive)
    {
        // A null object or a negative index changes nothing and isn't reported.
        if (o != null && Layers.Index(layer) is >= 0 and var number)
            SetLayer(o.Transform, number, recursive);
    }

    public static void SetLayer(Transform transform, int layer, bool recursive)
    {
        if (transform == null)
            return;
        transform.SceneObject.Layer = layer;
        // The flag is part of the loop's condition: when it is false, no child is visited and only
        // this object changes.
        for (int i = 0; recursive && i < transform.ChildCount; i++)
            SetLayer(transform.GetChild(i), layer, true);
    }

    /// <summary>Below the transform, depth first, each child before its own.</summary>
    public static Transform FindChildByName(Transform transform, string name)
    {
        // The first child's whole subtree is searched before the second child, so among equal
        // names a deep match there wins over a later direct child.
        for (int i = 0; i < transform.ChildCount; i++)
            if (transform.GetChild(i).FindDeep(name) is { } found)
                return found;
        return null;
    }

    /// <summary>The same, beginning with the transform itself.</summary>
    public static Transform FindChildTransform(Transform transform, string name) => transform.FindDeep(name);

    /// <summary>A destroyed object isn't null in this sense.</summary>
    public static bool IsNull(object o) => o is null;

    public static void SafeDestroy(EngineObject o) => EngineObject.Destroy(o);

    public static T RequireComponent<T>(SceneObject o) where T : Component => o.GetOrAdd<T>();

    public static void SafeRemoveComponent<T>(SceneObject o) where T : Component
    {
        // A null object has to be caught here, since its component is looked up before Destroy is
        // called.
        if (o != null)
            EngineObject.Destroy(o.Get<T>());
    }
}
