/*
 * Holds the scene object that shows an entity, from request to release. Init with a name only
 * notes what is wanted; Loaded later supplies the instance, binds it, parents it and raises
 * OnLoadComplete. Init with an existing object binds at once and raises nothing. Valid tells
 * whether an object is bound, and the lookups give null without one.
 */
using System;
using Framework;

namespace AI;

/// <summary>The loaded model of an entity.</summary>
public class SceneObjectView
{
    public string ID;

    PrefabInstance mPrefab;
    PrefabReference mPrefabRefrence;
    string mPrefabName;
    Transform mParent;

    public event Action OnLoadComplete;

    public SceneObject SceneObject { get; private set; }
    public Transform Transform { get; private set; }
    public bool Valid => SceneObject != null;
    public bool HasPrefabRefrence => mPrefabRefrence != null;

    /// <summary>Loading is up to the pool that <see cref="Loaded"/> is called for.</summary>
    public void Init(string prefabName, Transform parent)
    {
        mPrefabName = prefabName;
        mParent = parent;
    }

    public void Init(SceneObject existing)
    {
        mPrefabName = existing.Name;
        Bind(existing);
    }

    public void Loaded(PrefabInstance prefab)
    {
        mPrefab = prefab;
        // ID goes into the name here, so it has to be set before the load arrives.
        prefab.SceneObject.Name = $"{mPrefabName}_{ID}";
        Bind(prefab.SceneObject);
        if (mParent != null)
            Transform.SetParent(mParent, false);
        // Raised last, so handlers find Valid true and the parent set.
        OnLoadComplete?.Invoke();
    }

    public void Destroy()
    {
        mParent = null;
        mPrefabRefrence = null;
        SceneObject = null;
        Transform = null;
        // Only a loaded prefab is released; an object given to Init is merely let go. The null
        // below keeps a second call from releasing it again.
        mPrefab?.Release();
        mPrefab = null;
    }

    public T GetProperty<T>(string name) where T : EngineObject => Valid && HasPrefabRefrence ? mPrefabRefrence.GetProperty(typeof(T), name) as T : null;

    /// <summary>Where something can be attached.</summary>
    public Transform GetSlot(int index, bool fallBackToRoot)
    {
        if (!Valid)
            return null;
        // Index 3 looks for slot_3; a negative index or a missing slot falls to the root, or to
        // null if the caller does not want it.
        if (index >= 0 && HasPrefabRefrence && mPrefabRefrence.TryGetProperty(typeof(Transform), $"slot_{index}") is Transform slot)
            return slot;
        return fallBackToRoot ? Transform : null;
    }

    public Component GetOrAddComponent(Type type) => !Valid ? null : SceneObject.Get(type) is { } found ? found : SceneObject.Add(type);

    void Bind(SceneObject o)
    {
        SceneObject = o;
        Transform = o.Transform;
        mPrefabRefrence = o.Get<PrefabReference>();
    }
}
