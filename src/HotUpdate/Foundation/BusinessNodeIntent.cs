using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>What a step of a screen flow hands to the next one.</summary>
public class BusinessNodeIntent : Dictionary<string, object>
{
    public BusinessNodeIntent PutExtra(string key, object value)
    {
        this[key] = value;
        return this;
    }

    public bool GetExtra(string key, out object value) => TryGetValue(key, out value);

    /// <summary>A value of another type is an error, not the default.</summary>
    public T GetExtraWithDefault<T>(string key, T @default) => TryGetValue(key, out var value) ? Unbox<T>(value) : @default;

    static T Unbox<T>(object value) =>
        value == null && default(T) != null ? throw new System.InvalidCastException($"no value to read as {typeof(T).Name}") : (T)value;
}
