/*
 * Stores one group's entities by uid and, beside them, one component slice for each type in the
 * group's set. The slices are made once, in the constructor, so the set must not change
 * afterwards. An entity is either made here by CreateEntityBase or taken over from another group
 * by AddEntity. It leaves through RealseEntity, which doesn't ask for its components to be
 * destroyed, or through DestroyEntity, which does.
 */
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework.RoomECS;

/// <summary>The entities of one group and their components, type by type.</summary>
public class EntityChunk
{
    readonly Dictionary<string, EntityBase> _entities = [];
    readonly Dictionary<string, ComponentSlice> _componentSlices = [];
    readonly WorldBase _worldBase;
    readonly int _groupIndex;

    public EntityChunk(EntityMetaType metaType, int groupIndex, WorldBase worldBase)
    {
        MetaType = metaType;
        _groupIndex = groupIndex;
        _worldBase = worldBase;
        foreach (string type in metaType.Componenttypes)
            _componentSlices.Add(type, new ComponentSlice(type, worldBase));
    }

    public EntityMetaType MetaType { get; }

    public Dictionary<string, EntityBase> Entities => _entities;

    public int EntityCount => _entities.Count;

    public EntityBase CreateEntityBase(string uid)
    {
        foreach (var slice in _componentSlices.Values)
            slice.CreateComponent(uid);
        return _entities[uid] = new EntityBase(_groupIndex, uid) { IsValid = true };
    }

    /// <summary>Takes an entity over from its group: components move as they are, missing ones are made.</summary>
    public void AddEntity(EntityBase entity)
    {
        foreach (var (type, slice) in _componentSlices)
        {
            // GetComponentByEntity looks in the group that entity.GroupIndex names, still the old
            // one here, so the index may change only after this loop.
            if (_worldBase.EntityManager.GetComponentByEntity(entity, type) is { } component)
            {
                // Taken out with isDestroy false, since the same component lives on in this
                // chunk's slice.
                _worldBase.EntityManager.GetMeraGroupByIndex(entity.GroupIndex).RemoveCompoentFromSlice(entity.UID, type, false);
                slice.AddComponent(entity.UID, component);
            }
            else
            {
                slice.CreateComponent(entity.UID);
            }
        }
        _entities[entity.UID] = entity;
        entity.GroupIndex = _groupIndex;
    }

    /// <summary>
    /// Only records the entity: its components and GroupIndex stay as they are, unlike in the
    /// overload above.
    /// </summary>
    public void AddEntity(string uid, EntityBase entity) => _entities[uid] = entity;

    public void RemoveEntity(string uid) => _entities.Remove(uid);

    public EntityBase FindEntity(string uid) => _entities.GetValueOrDefault(uid);

    public List<ComponentSlice> FindComponentSlices() => [.. _componentSlices.Values];

    public ComponentBase GetComponent(string uid, string type) => _componentSlices.TryGetValue(type, out var slice) ? slice.GetComponent(uid) : null;

    public void RemoveComponetFromSlice(string uid, string type, bool isDestroy)
    {
        if (_componentSlices.TryGetValue(type, out var slice))
            slice.RemoveComponent(uid, isDestroy);
    }

    /// <summary>Lets an entity go without ending anything.</summary>
    public void RealseEntity(string uid)
    {
        // After a move, AddEntity has already taken the types both groups share; this clears the
        // rest.
        foreach (var slice in _componentSlices.Values)
            slice.RemoveComponent(uid, false);
        if (!_entities.Remove(uid))
            ReportUnknown(uid);
    }

    public void DestroyEntity(string uid)
    {
        foreach (var slice in _componentSlices.Values)
            slice.DestroyComponent(uid);
        if (_entities.Remove(uid, out var entity))
            entity.Destroy();
        else
            ReportUnknown(uid);
    }

    public void Destroy()
    {
        // Loops over a copy of the keys, because DestroyEntity removes from the dictionary
        // meanwhile.
        foreach (string uid in _entities.Keys.ToArray())
            DestroyEntity(uid);
    }

    static void ReportUnknown(string uid) => YLog.Error("dont find enitybase uid = " + uid);
}
