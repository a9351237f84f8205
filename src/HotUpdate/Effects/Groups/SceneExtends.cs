/*
 * Keeps listeners for each scene and calls them when Scene.ActiveChanged is raised: those of the
 * scene that leaves hear false, then those of the one that comes hear true. The static constructor
 * makes that connection when the class is first used. The remaining methods find the effect loader
 * of a scene.
 */
using System;
using System.Collections.Generic;
using System.Linq;

public delegate void OnSceneActiveChanged(bool active);

/// <summary>Who wants to know when a scene comes to the front or leaves it, and a scene's light.</summary>
public static class SceneExtends
{
    /// <summary>
    /// Keyed by hash code, which must therefore be the same when a listener is added, removed and
    /// called.
    /// </summary>
    static readonly Dictionary<int, List<OnSceneActiveChanged>> Observers = [];

    static SceneExtends()
    {
        Scene.ActiveChanged += static (before, now) =>
        {
            before.NotifySceneInactive();
            now.NotifySceneActive();
        };
        TestReset.Register(Observers.Clear);
    }

    public static void RegisterActiveChange(this Scene scene, OnSceneActiveChanged listener)
    {
        if (listener == null)
            return;
        if (!Observers.TryGetValue(scene.GetHashCode(), out var listeners))
            Observers[scene.GetHashCode()] = listeners = [];
        // Duplicates are kept: a listener added twice is called twice and has to be removed twice.
        listeners.Add(listener);
    }

    public static void RemoveActiveChangeListener(this Scene scene, OnSceneActiveChanged listener)
    {
        if (Observers.TryGetValue(scene.GetHashCode(), out var listeners))
            listeners.Remove(listener);
    }

    public static void NotifySceneActive(this Scene scene) => Notify(scene, true);

    public static void NotifySceneInactive(this Scene scene) => Notify(scene, false);

    static void Notify(Scene scene, bool active)
    {
        // Loops over a copy, so a listener may add or remove listeners while it is called;
        // changing the list under the loop would throw. One removed meanwhile still gets this
        // call.
        if (Observers.TryGetValue(scene.GetHashCode(), out var listeners))
            foreach (var listener in listeners.ToArray())
                listener(active);
    }

    /// <summary>Only a loader on a root object counts.</summary>
    public static bool TryGetDotEffectLoader(this Scene scene, out DotEffectLoader effectLoader)
    {
        effectLoader = scene.Roots.Select(r => r.Get<DotEffectLoader>()).FirstOrDefault(l => l != null);
        return effectLoader != null;
    }
}

public static class GameObjectExtends
{
    /// <summary>
    /// Searches the whole scene that the object is in, not the object itself.
    /// </summary>
    public static bool TryGetDotEffectLoader(this SceneObject target, out DotEffectLoader effectLoader) => target.Scene.TryGetDotEffectLoader(out effectLoader);
}
