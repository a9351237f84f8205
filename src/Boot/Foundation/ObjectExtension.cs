/*
 * Extension methods that pass the object on to the engine's static calls; those that return their
 * receiver allow further calls after them.
 */
using Engine;

/// <summary>Operations of engine objects, to be chained.</summary>
public static class ObjectExtension
{
    public static void DestroySelf(this EngineObject o) => EngineObject.Destroy(o);

    public static T DestroySelfAfterDelay<T>(this T o, float delay) where T : EngineObject
    {
        EngineObject.Destroy(o, delay);
        return o;
    }

    public static T DestroySelfGracefully<T>(this T o) where T : EngineObject
    {
        EngineObject.Destroy(o);
        return o;
    }

    /// <summary>
    /// Finds the scene object in o itself or, for a component, in its owner. Other engine objects
    /// have none, so nothing is kept and o comes back unchanged.
    /// </summary>
    public static T DontDestroyOnLoad<T>(this T o) where T : EngineObject
    {
        (o as SceneObject ?? (o as Component)?.SceneObject)?.KeepAcrossLoads();
        return o;
    }

    public static T Instantiate<T>(this T o) where T : EngineObject => EngineObject.Instantiate(o);
}
