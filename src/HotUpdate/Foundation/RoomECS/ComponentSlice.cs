/*
 * Maps the uids of entities to their components of a single type. Creating or adding for a known
 * uid replaces the entry without destroying the component that was there.
 */
using System.Collections.Generic;

namespace KivoroFramework.RoomECS;

/// <summary>The components of one type in one group.</summary>
public class ComponentSlice(string componenttype, WorldBase worldBase)
{
    readonly Dictionary<string, ComponentBase> _componentBases = [];

    public string GetComponentType() => componenttype;

    /// <summary>
    /// A null from the factory is stored too, and GetComponent then answers as for an unknown uid.
    /// </summary>
    public ComponentBase CreateComponent(string uid) => _componentBases[uid] = worldBase.ComponentFactory.CreateComponent(uid, componenttype);

    public void AddComponent(string uid, ComponentBase component) => _componentBases[uid] = component;

    public ComponentBase GetComponent(string uid) => _componentBases.GetValueOrDefault(uid);

    public ComponentBase FindComponent(string uid) => GetComponent(uid);

    public void DestroyComponent(string uid) => RemoveComponent(uid, true);

    /// <summary>
    /// With isDestroy false the component only leaves the slice and stays usable for whoever holds
    /// it.
    /// </summary>
    public void RemoveComponent(string uid, bool isDestroy)
    {
        if (_componentBases.Remove(uid, out var component) && isDestroy)
            component?.Destroy();
    }
}
