/*
 * Keeps the list of loaded scenes with the root objects of each, and searches them. Only roots are
 * listed here; deeper objects hang from their parent's transform and merely carry a Scene
 * reference, which Assign writes down the whole subtree. A new object enters through Place, either
 * under a parent or as a root of the active scene, and Take, Leave and Move change the root lists
 * later. Searches go through scenes in the order they were created, so Persistent comes first.
 */
using System;
using System.Collections.Generic;

namespace Engine;

/// <summary>A named set of root objects. Everything that lives is in one.</summary>
public sealed class Scene
{
    /// <summary>
    /// Must stay declared above Persistent and active: static fields are initialised from top to
    /// bottom, and building those two scenes already adds to this list.
    /// </summary>
    static readonly List<Scene> loaded = [];

    /// <summary>Holds what outlives scene loads.</summary>
    public static readonly Scene Persistent = new("Persistent");

    readonly List<SceneObject> roots = [];

    public string Name { get; }

    public IReadOnlyList<SceneObject> Roots => roots;

    static Scene active = new("Start");

    /// <summary>Told the scene that was active, and the one that is.</summary>
    public static event Action<Scene, Scene> ActiveChanged;

    /// <summary>Where new roots go.</summary>
    public static Scene Active
    {
        get => active;
        private set
        {
            if (ReferenceEquals(active, value))
                return;
            var before = active;
            // Changed before the event is raised, so a listener that reads Active sees the new
            // scene.
            active = value;
            ActiveChanged?.Invoke(before, value);
        }
    }

    public static IReadOnlyList<Scene> Loaded => loaded;

    public Scene(string name)
    {
        Name = name;
        loaded.Add(this);
    }

    /// <summary>
    /// Names need not be unique: the oldest loaded scene of that name wins, and null means none.
    /// </summary>
    public static Scene Get(string name) => loaded.Find(s => s.Name == name);

    public void Activate() => Active = this;

    /// <summary>Destroys the scene's objects at once.</summary>
    public void Unload()
    {
        if (ReferenceEquals(this, Persistent))
            throw new InvalidOperationException("the persistent scene stays");
        // The count is read again each time, because destroying a root runs callbacks that may add
        // or remove others.
        while (roots.Count > 0)
            EngineObject.DestroyNow(roots[^1]);
        // Taken off the list before a successor is sought. With only Persistent left, a new
        // "Start" scene is made, which lists itself in its constructor.
        loaded.Remove(this);
        if (ReferenceEquals(Active, this))
            Active = loaded.Find(s => !ReferenceEquals(s, Persistent)) ?? new Scene("Start");
    }

    /// <summary>The first component of the kind, scene by scene, depth first.</summary>
    public static T FindFirst<T>(bool includeInactive = false) where T : class
    {
        // The root's own switch is tested here because GetInChildren judges only what lies below
        // the object it is called on.
        foreach (var scene in loaded)
            foreach (var root in scene.roots)
                if ((includeInactive || root.ActiveSelf) && root.GetInChildren<T>(includeInactive) is { } found)
                    return found;
        return null;
    }

    public static List<T> FindAll<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        foreach (var scene in loaded)
            foreach (var root in scene.roots)
                if (includeInactive || root.ActiveSelf)
                    root.GetAllInChildren(found, includeInactive);
        return found;
    }

    internal static SceneObject Find(string nameOrPath)
    {
        // A leading slash does not make a path: "/Menu" is searched by name at any depth, while
        // "/Menu/Panel" gives 4 and splits into the root "Menu" and the rest "Panel".
        int slash = nameOrPath.TrimStart('/').IndexOf('/');
        if (slash >= 0)
        {
            nameOrPath = nameOrPath.TrimStart('/');
            foreach (var scene in loaded)
                foreach (var root in scene.roots)
                    if (root.IsActive && root.Name == nameOrPath[..slash]
                        && root.Transform.Find(nameOrPath[(slash + 1)..]) is { } found && found.SceneObject.IsActive)
                        return found.SceneObject;
            return null;
        }
        nameOrPath = nameOrPath.TrimStart('/');
        foreach (var scene in loaded)
            foreach (var root in scene.roots)
                if (FindActive(root, nameOrPath) is { } found)
                    return found;
        return null;
    }

    static SceneObject FindActive(SceneObject o, string name)
    {
        // Nothing below an inactive object can be active, so the whole branch is skipped.
        if (!o.IsActive)
            return null;
        if (o.Name == name)
            return o;
        for (int i = 0; i < o.Transform.ChildCount; i++)
            if (FindActive(o.Transform.GetChild(i).Owner, name) is { } found)
                return found;
        return null;
    }

    /// <summary>Gives a new object its place; wakes it if that is a live one.</summary>
    internal static void Place(SceneObject o, Transform parent)
    {
        if (parent != null)
        {
            o.Transform.Attach(parent);
            return;
        }
        // Scene and root list come before RefreshActive: without a scene the object would count as
        // inactive, and callbacks should find it among the roots.
        Assign(o, Active);
        Active.roots.Add(o);
        o.RefreshActive();
    }

    internal void Take(SceneObject root)
    {
        // Must precede Assign, since Leave finds the old list through root.Scene.
        Leave(root);
        roots.Add(root);
        Assign(root, this);
    }

    internal static void Remove(SceneObject o)
    {
        // An object is listed either by its parent or by its scene, so only one of them has to let
        // it go.
        var parent = o.Transform.Parent;
        if (parent is not null)
            parent.Drop(o.Transform);
        else
            Leave(o);
    }

    internal static void Leave(SceneObject root) => root.Scene?.roots.Remove(root);

    internal static void Assign(SceneObject o, Scene scene)
    {
        o.Scene = scene;
        for (int i = 0; i < o.Transform.ChildCount; i++)
            Assign(o.Transform.GetChild(i).Owner, scene);
    }

    internal int IndexOf(SceneObject root) => roots.IndexOf(root);

    internal void Move(SceneObject root, int index)
    {
        // The index counts without the moved root: in A, B, C, moving A to 2 gives B, C, A, and a
        // larger index does the same.
        roots.Remove(root);
        roots.Insert(Math.Clamp(index, 0, roots.Count), root);
    }
}
