/*
 * Finds nodes below a given one by name or path, clears children, and changes order and parent.
 * The searches go depth first and stop at the first match, so where a name occurs twice the order
 * in the hierarchy decides. TransformOf lets methods typed on EngineObject take scene objects and
 * components alike.
 */
using System;

/// <summary>Finding children and moving nodes about, to be chained.</summary>
public static partial class TransformExtension
{
    /// <summary>A descendant, never the node itself; each child is looked at before what is below it.</summary>
    public static SceneObject FindChildByName(this Component component, string name, bool compareByStartWith = false)
    {
        var transform = component.Transform;
        for (int i = 0; i < transform.ChildCount; i++)
        {
            var child = transform.GetChild(i);
            if (compareByStartWith ? child.Name.StartsWith(name, StringComparison.Ordinal) : child.Name == name)
                return child.SceneObject;
            // The child's whole branch is searched before the next sibling: if A contains an X and
            // is followed by a sibling X, the one inside A is returned.
            if (child.FindChildByName(name, compareByStartWith) is { } found)
                return found;
        }
        return null;
    }

    public static T FindChildByName<T>(this EngineObject o, string name) where T : class
    {
        var found = TransformOf(o)?.FindChildByName(name);
        // Only the first node of that name is asked for the component; later ones with the same
        // name aren't tried.
        return found is null ? null : found.Get<T>();
    }

    /// <summary>The node itself counts.</summary>
    public static Transform FindChildRecursion(this Transform transform, string name, StringComparison stringComparison = StringComparison.Ordinal)
    {
        if (string.Equals(transform.Name, name, stringComparison))
            return transform;
        for (int i = 0; i < transform.ChildCount; i++)
            if (transform.GetChild(i).FindChildRecursion(name, stringComparison) is { } found)
                return found;
        return null;
    }

    /// <summary>A path below the node, or below the nearest descendant that has it.</summary>
    public static Transform SeekTrans(this Transform transform, string uniqueName)
    {
        if (transform == null)
            return null;
        var found = transform.Find(uniqueName);
        // The path is tried afresh from each node. The first child's branch is searched to its end
        // before the second, so a deep match there wins over a nearer one in the second.
        for (int i = 0; found == null && i < transform.ChildCount; i++)
            found = transform.GetChild(i).SeekTrans(uniqueName);
        return found;
    }

    /// <summary>Null for a plain transform.</summary>
    public static RectTransform GetRectTransform(this Component component) =>
        component == null ? throw new ArgumentNullException(nameof(component)) : component.Transform as RectTransform;

    public static SceneObject DestroyAllChild(this SceneObject o)
    {
        var transform = o.Transform;
        // Counting up relies on the children staying in place during the loop; if they left at
        // once, every second one would be skipped.
        for (int i = 0; i < transform.ChildCount; i++)
            transform.GetChild(i).DestroyGameObjGracefully();
        return o;
    }

    public static T DestroyAllChild<T>(this T component) where T : Component
    {
        if (component == null)
            return null;
        var transform = component.Transform;
        // Counting down keeps the remaining indexes valid even if a child leaves the list at once.
        for (int i = transform.ChildCount - 1; i >= 0; i--)
            transform.GetChild(i).DestroyGameObjGracefully();
        return component;
    }

    public static T AsFirstSibling<T>(this T component) where T : Component
    {
        component.Transform.SetFirst();
        return component;
    }

    public static T AsLastSibling<T>(this T component) where T : Component
    {
        component.Transform.SetLast();
        return component;
    }

    /// <summary>To the top of the scene without a parent.</summary>
    public static T SetParent<T>(this T o, Component parent, bool worldPositionStays = true) where T : EngineObject
    {
        // Does nothing for an engine object that is neither a scene object nor a component, but
        // still returns it.
        TransformOf(o)?.SetParent(parent == null ? null : parent.Transform, worldPositionStays);
        return o;
    }

    static Transform TransformOf(EngineObject o) => o switch
    {
        SceneObject scene => scene.Transform,
        Component component => component.Transform,
        _ => null,
    };
}
