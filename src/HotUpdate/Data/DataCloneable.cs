/*
 * Copies records and collections of them, and gives null for null. The CloneIt overloads build a
 * new container and clone each value, the nested one by way of the flat one. CloneDic and
 * CloneList serve structs, where copying the container already copies the values.
 */
using System;
using System.Collections.Generic;
using System.Linq;

/// <summary>A record that copies itself: member by member, unless it replaces what must not be shared.</summary>
public abstract class DataCloneable : ICloneable
{
    public virtual object Clone() => MemberwiseClone();

    public static T CloneIt<T>(T value) where T : class, ICloneable => value?.Clone() as T;

    public static List<T> CloneIt<T>(List<T> lst) where T : class, ICloneable => lst?.Select(CloneIt).ToList();

    /// <summary>
    /// Null values stay null, and the copy compares keys in the default way, whatever the source
    /// used.
    /// </summary>
    public static Dictionary<string, T> CloneIt<T>(Dictionary<string, T> dic) where T : class, ICloneable =>
        dic?.ToDictionary(p => p.Key, p => CloneIt(p.Value));

    public static Dictionary<string, Dictionary<string, T>> CloneIt<T>(Dictionary<string, Dictionary<string, T>> dic) where T : class, ICloneable =>
        dic?.ToDictionary(p => p.Key, p => CloneIt(p.Value));

    /// <summary>
    /// A reference inside such a struct is still shared between both dictionaries.
    /// </summary>
    public static Dictionary<string, T> CloneDic<T>(Dictionary<string, T> dic) where T : struct => dic == null ? null : new(dic);

    public static List<T> CloneList<T>(List<T> lst) where T : struct => lst == null ? null : [.. lst];
}
