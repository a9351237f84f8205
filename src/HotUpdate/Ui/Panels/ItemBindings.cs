using System;

namespace KivoroFramework;

/// <summary>A list cell or widget with named elements. They can be used before the object was ever active.</summary>
public abstract class UIItemViewRef<T> : Behaviour where T : IPrefabRef
{
    T _viewRef;
    PrefabReference _prefabReference;

    public T viewRef
    {
        get
        {
            if (_viewRef == null)
                InitViewRef();
            return _viewRef;
        }
    }

    public virtual void Awake() => InitViewRef();

    void InitViewRef()
    {
        if (_prefabReference != null)
            return;
        _prefabReference = Get<PrefabReference>();
        _viewRef = (T)Activator.CreateInstance(typeof(T), nonPublic: true);
        _viewRef.Bind(_prefabReference);
    }
}

/// <summary>A plain cell, bound when it first wakes.</summary>
public abstract class UIComponentRef<T> : Behaviour where T : IPrefabRef
{
    protected T viewRef;

    PrefabReference _prefabReference;

    protected virtual void Awake() => viewRef = Binding.Of<T>(this, out _prefabReference);
}

/// <summary>Finds its binding class by the name of its own class.</summary>
public abstract class UIItemViewRef : Behaviour
{
    [Runtime] public IPrefabRef viewRef;

    PrefabReference _prefabReference;

    protected virtual void Awake()
    {
        _prefabReference = Get<PrefabReference>();
        var type = TypeNames.Find($"APP.{GetType().Name}Ref") ?? throw new InvalidOperationException();
        viewRef = (IPrefabRef)Activator.CreateInstance(type, nonPublic: true);
        viewRef.Bind(_prefabReference);
    }
}
