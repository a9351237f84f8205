/*
 * Holds its own copy of a set of type names and compares it in two ways. CheckFilterTypes and
 * HasType ask whether it contains all given names, which matches groups to systems; IsSame asks
 * for equal sets, which finds an entity's group.
 */
using System.Collections.Generic;

namespace KivoroFramework.RoomECS;

/// <summary>A set of component types.</summary>
public class EntityMetaType(IEnumerable<string> types)
{
    readonly HashSet<string> _componentTypes = types == null ? null : [.. types];

    /// <summary>
    /// The live set, not a copy: a group's slices were built from it, so changes belong on a new
    /// EntityMetaType.
    /// </summary>
    public HashSet<string> Componenttypes => _componentTypes;

    public bool Contains(string name) => _componentTypes?.Contains(name) == true;

    public bool CheckFilterTypes(List<string> types)
    {
        foreach (string type in types)
            if (!Contains(type))
                return false;
        return true;
    }

    public bool HasType(params string[] types)
    {
        foreach (string type in types)
            if (!Contains(type))
                return false;
        return true;
    }

    /// <summary>
    /// Order doesn't matter, and a null set equals only another null, not an empty set.
    /// </summary>
    public bool IsSame(HashSet<string> types) => _componentTypes == null || types == null ? _componentTypes == types : _componentTypes.SetEquals(types);

    public bool IsEqual(EntityMetaType metaType) => IsSame(metaType._componentTypes);

    public void AddType(string name) => _componentTypes.Add(name);

    public void RemoveType(string name)
    {
        if (!_componentTypes.Remove(name))
            YLog.Error("RemoveType Failed! componenttype = " + name);
    }
}
