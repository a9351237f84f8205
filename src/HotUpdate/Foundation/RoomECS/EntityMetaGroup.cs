/*
 * Ties one set of component types to an index and to the chunk that holds the matching entities.
 * Calls on entities and components go straight to the chunk, while the group itself checks whether
 * its set covers a list of wanted types, for systems and for uid queries.
 */
using System.Collections.Generic;

namespace KivoroFramework.RoomECS;

/// <summary>All entities with exactly one set of component types. Once made it stays, also empty.</summary>
public class EntityMetaGroup(EntityMetaType metaType, int groupIndex, WorldBase worldBase)
{
    public EntityMetaType MetaType { get; } = metaType;
    public int GroupIndex { get; } = groupIndex;
    public EntityChunk Chunk { get; } = new(metaType, groupIndex, worldBase);
    public WorldBase WorldBase { get; } = worldBase;

    public EntityBase CreateEntity(string uid) => Chunk.CreateEntityBase(uid);
    public void AddEntity(EntityBase entity) => Chunk.AddEntity(entity);
    /// <summary>
    /// Releases rather than destroys, as EntityManager.Move calls it for an entity that lives on in
    /// another group.
    /// </summary>
    public void RemoveEntity(string uid) => Chunk.RealseEntity(uid);
    public void DestroyEntity(string uid) => Chunk.DestroyEntity(uid);
    public void Destroy() => Chunk.Destroy();
    public ComponentBase GetComponent(string uid, string type) => Chunk.GetComponent(uid, type);
    public void RemoveCompoentFromSlice(string uid, string type, bool isDestroy) => Chunk.RemoveComponetFromSlice(uid, type, isDestroy);

    public void CollectComponents(ComponentGroup group)
    {
        // Extra types don't hinder: a group of {A, B} is collected for a system that wants only A.
        if (MetaType.CheckFilterTypes(group.Types))
            group.SetMetaGroupIndex(GroupIndex);
    }

    public void GetAllEntitiesByCompoentTypes(List<string> types, List<string> uids)
    {
        if (MetaType.CheckFilterTypes(types))
            uids.AddRange(Chunk.Entities.Keys);
    }
}
