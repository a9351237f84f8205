/*
 * Lets a component be switched, searched and tagged without going through its SceneObject or
 * Transform by hand. The typed Find methods lead to the one that takes a Type, which follows the
 * path and then asks the node it found for the component. GetAllChild walks the tree below a node,
 * and SetAllTag uses it to reach the descendants.
 */
using System;

public static class ComponentExtension
{
    /// <summary>Null for a missing component.</summary>
    public static T SetActive<T>(this T component, bool value) where T : Component
    {
        if (component == null)
            return null;
        component.SceneObject.SetActive(value);
        return component;
    }

    public static bool GetActiveSelf(this Component component) => component != null && component.SceneObject.ActiveSelf;

    /// <summary>The descendant at the path "a/b": its component of that type, or its transform without one.</summary>
    public static Component Find(this Component component, string n, Type type)
    {
        if (component == null)
            return null;
        var found = component.Transform.Find(n);
        // A missing path gives null even when a type was asked for.
        return found == null || type == null ? found : found.Get(type);
    }

    public static T Find<T>(this Component component, string n) where T : class =>
        component is null ? null : component.Find(n, typeof(T)) as T;

    public static T Find<T>(this SceneObject o, string n) where T : class => o == null ? null : o.Transform.Find<T>(n);

    public static Transform GetParent(this Component component) => component.Transform.Parent;

    public static T GetParent<T>(this Component component) where T : class => component.Transform.Parent.Get<T>();

    public static T SetAllTag<T>(this T component, string targetTag) where T : Component
    {
        // The node's own tag is set separately, because GetAllChild leaves out the node it starts
        // from.
        component.SceneObject.Tag = targetTag;
        component.Transform.GetAllChild(child => child.SceneObject.Tag = targetTag);
        return component;
    }

    /// <summary>Every descendant, the deepest first.</summary>
    public static void GetAllChild(this Transform transform, Action<Transform> action)
    {
        for (int i = 0; i < transform.ChildCount; i++)
        {
            var child = transform.GetChild(i);
            // Going down before the call means that for A with a child B, B is handled first. The
            // action shouldn't add or remove siblings, since the loop goes by index.
            child.GetAllChild(action);
            action(child);
        }
    }

    static Component Get(this Component component, Type type) => component.SceneObject.Get(type);
}
