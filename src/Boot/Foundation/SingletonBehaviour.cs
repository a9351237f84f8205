using Engine;

namespace framework.common;

/// <summary>
/// A component that exists once: found in the scenes or made on first use, kept across scene loads.
/// Once destroyed it is gone for the rest of the run.
/// </summary>
public abstract class SingletonBehaviour<T> : Behaviour where T : SingletonBehaviour<T>
{
    static T ms_Instance;
    static bool ms_ApplicationIsQuitting;

    static SingletonBehaviour() => TestReset.Register(static () =>
    {
        ms_Instance = null;
        ms_ApplicationIsQuitting = false;
    });

    public static T Instance
    {
        get
        {
            if (ms_ApplicationIsQuitting)
                return null;
            return ms_Instance != null ? ms_Instance : FindOrCreate();
        }
    }

    static T FindOrCreate()
    {
        ms_Instance = Scene.FindFirst<T>();
        if (ms_Instance != null)
            return ms_Instance;
        var holder = new SceneObject();
        ms_Instance = holder.Add<T>();
        holder.Name = "(singleton) " + typeof(T).FullName;
        return ms_Instance;
    }

    /// <summary>A derived class with an Awake of its own replaces this one.</summary>
    protected void Awake()
    {
        if (!ReferenceEquals(Instance, this))
        {
            Destroy(SceneObject);
            return;
        }
        SceneObject.KeepAcrossLoads();
        InitInstance();
    }

    /// <summary>Overrides call the base last.</summary>
    protected virtual void OnDestroy()
    {
        if (ReferenceEquals(ms_Instance, this))
            ms_ApplicationIsQuitting = true;
    }

    protected virtual void InitInstance() { }
}
