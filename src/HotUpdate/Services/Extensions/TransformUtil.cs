/*
 * Gathers components by handing one list to the roots of the loaded scenes, one after the other.
 */
using System.Collections.Generic;

public static class TransformUtil
{
    public static List<T> GetAllComponentsInScene<T>() where T : class
    {
        var found = new List<T>();
        foreach (var scene in Scene.Loaded)
            foreach (var root in scene.Roots)
                root.GetAllInChildren(found);
        return found;
    }
}
