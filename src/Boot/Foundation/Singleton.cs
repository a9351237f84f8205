using System;

namespace framework.common;

/// <summary>A plain object that exists once, made on first use by its parameterless constructor, which may be private.</summary>
public abstract class Singleton<T> where T : Singleton<T>
{
    static T ms_Instance;

    static Singleton() => TestReset.Register(static () => ms_Instance = null);

    public static T Instance => ms_Instance ?? Create();

    static T Create()
    {
        // The slot is filled first: initialisation may read Instance.
        ms_Instance = (T)Activator.CreateInstance(typeof(T), nonPublic: true);
        ms_Instance.InitInstance();
        return ms_Instance;
    }

    protected virtual void InitInstance() { }
}
