/*
 * Finds entities by uid and places each in the group whose set of component types equals its own.
 * Because the set decides the group, adding or removing a component copies the set, changes the
 * copy and moves the entity to the group for the result. EntityBase.GroupIndex links an entity to
 * its group, and component lookups go through it. WorldBase must be set before the first group is
 * made, since the group's slices receive it.
 */
using System.Collections.Generic;
using System.Linq;

namespace KivoroFramework.RoomECS;

public class EntityManager
{
    // Keyed 0, 1, 2... in the order of their making.
    readonly Dictionary<int, EntityMetaGroup> _entityMetaGroups = [];
    readonly Dictionary<string, EntityBase> _entities = [];

    public WorldBase WorldBase { get; internal set; }

    public IEnumerable<EntityMetaGroup> AllGroups => _entityMetaGroups.Values;

    /// <summary>The known entity of that uid, whatever its types, or a new one.</summary>
    public EntityBase CreateEntity(string uid, HashSet<string> componenttypes)
    {
        if (!_entities.TryGetValue(uid, out var entity))
            _entities.Add(uid, entity = GetOrCreateMetaGroup(componenttypes).CreateEntity(uid));
        return entity;
    }

    public void DestroyEntity(string uid)
    {
        if (FindEntity(uid) is not { } entity || GetMeraGroupByIndex(entity.GroupIndex) is not { } group)
            return;
        group.DestroyEntity(uid);
        entity.Destroy();
        _entities.Remove(uid);
    }

    public ComponentBase AddComponent(string uid, string componenttype)
    {
        if (FindEntity(uid) is not { } entity || GetMeraGroupByIndex(entity.GroupIndex) is not { } group)
            return null;
        // A copy, because the group's own set is its identity. From {A}, adding B gives {A, B};
        // Move finds or makes that group, and its chunk creates the missing B. If B was there
        // already, the entity stays where it is and its existing component is returned.
        var type = new EntityMetaType(group.MetaType.Componenttypes);
        type.AddType(componenttype);
        return Move(entity, group, type).GetComponent(uid, componenttype);
    }

    public void RemoveComponent(string uid, string componenttype, bool isDestroy)
    {
        if (FindEntity(uid) is not { } entity || GetMeraGroupByIndex(entity.GroupIndex) is not { } group)
            return;
        var type = new EntityMetaType(group.MetaType.Componenttypes);
        type.RemoveType(componenttype);
        // Comes before Move, because releasing the entity from its old group passes isDestroy
        // false and would lose the caller's choice.
        group.RemoveCompoentFromSlice(uid, componenttype, isDestroy);
        Move(entity, group, type);
    }

    public void DestroyComponent(string uid, string componenttype)
    {
        GetComponent(uid, componenttype)?.Destroy();
        // Destroy was called directly above, so the slice is only asked to drop the component.
        RemoveComponent(uid, componenttype, false);
    }

    public EntityBase FindEntity(string uid) => uid == null ? null : _entities.GetValueOrDefault(uid);

    public ComponentBase GetComponent(string uid, string componenttype) => GetComponentByEntity(FindEntity(uid), componenttype);

    public ComponentBase GetComponentByEntity(EntityBase entity, string componenttype) =>
        entity == null ? null : GetMeraGroupByIndex(entity.GroupIndex)?.GetComponent(entity.UID, componenttype);

    public EntityMetaGroup GetMeraGroupByIndex(int index) => _entityMetaGroups.GetValueOrDefault(index);

    public EntityMetaGroup GetMetaGroupByEntityUIDList(string uid) => AllGroups.FirstOrDefault(g => g.Chunk.FindEntity(uid) != null);

    public EntityMetaGroup GetOrCreateMetaGroup(HashSet<string> componenttypes)
    {
        foreach (var known in _entityMetaGroups.Values)
            if (known.MetaType.IsSame(componenttypes))
                return known;
        // Count is the next free index, because groups are never removed one by one, only all
        // together in Destroy.
        var group = new EntityMetaGroup(new EntityMetaType(componenttypes), _entityMetaGroups.Count, WorldBase);
        _entityMetaGroups.Add(group.GroupIndex, group);
        return group;
    }

    /// <summary>
    /// Matches groups that have at least these types, so an empty list yields the entities of every
    /// group.
    /// </summary>
    public List<string> GetAllEntitiesByCompoentTypes(List<string> types)
    {
        var uids = new List<string>();
        foreach (var group in _entityMetaGroups.Values)
            group.GetAllEntitiesByCompoentTypes(types, uids);
        return uids;
    }

    /// <summary>
    /// Appends without clearing; SystemManagerBase.Update empties the group before each call.
    /// </summary>
    public void CollectComponents(ComponentGroup group)
    {
        foreach (var meta in _entityMetaGroups.Values)
            meta.CollectComponents(group);
    }

    public void RemoveEntity(string uid) => _entities.Remove(uid);

    public void AddEntity(string uid, EntityBase entity)
    {
        if (_entities.ContainsKey(uid))
            _entities[uid] = entity;
    }

    public void Destroy()
    {
        foreach (var group in _entityMetaGroups.Values)
            group.Destroy();
        foreach (var entity in _entities.Values)
            entity.Destroy();
        _entityMetaGroups.Clear();
        _entities.Clear();
    }

    EntityMetaGroup Move(EntityBase entity, EntityMetaGroup from, EntityMetaType type)
    {
        var to = GetOrCreateMetaGroup(type.Componenttypes);
        if (to == from)
            return to;
        // Adding comes first: it reads the components through the old GroupIndex and then changes
        // it. After a removal the old slices would have nothing to hand over, and the new group
        // would create fresh components.
        to.AddEntity(entity);
        from.RemoveEntity(entity.UID);
        return to;
    }
}
