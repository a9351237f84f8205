using System;
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>The named elements of a template, filled when it is authored.</summary>
public class PrefabReference : Component
{
    public Property[] mProperties = [];
    public string mRefClassName;

    Dictionary<string, Property> mCachedProperties;

    [Serializable]
    public class Property
    {
        public string Name;
        public EngineObject Value;
    }

    /// <summary>The type is the caller's to test; but a picture counts as the sprite of all of it.</summary>
    public EngineObject GetProperty(Type t, string name) => Find(name) is Texture2D picture && t == typeof(Sprite) ? new Sprite(picture) : Find(name);

    public EngineObject TryGetProperty(Type t, string name) => Find(name);

    /// <summary>Null when it is something else.</summary>
    public T GetProperty<T>(string name) where T : class => Find(name) as T;

    public string GetRefClassName() => string.IsNullOrEmpty(mRefClassName) ? null : mRefClassName;

    public void ForEachProperties(Action<string, EngineObject> action)
    {
        foreach (var property in mProperties)
            action(property.Name, property.Value);
    }

    EngineObject Find(string name)
    {
        if (mCachedProperties == null)
        {
            mCachedProperties = [];
            foreach (var property in mProperties)
                mCachedProperties.Add(property.Name, property);
        }
        return mCachedProperties.TryGetValue(name, out var found) ? found.Value : null;
    }
}

public interface IPrefabRef
{
    void Bind(PrefabReference rc);
}
