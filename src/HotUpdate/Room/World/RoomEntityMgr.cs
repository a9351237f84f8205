/*
 * Indexes a world's entities by UID in one dictionary per kind, so that one space's entities of a
 * kind can be listed or destroyed. The Add methods fill the dictionaries, and the Get methods
 * filter them by the space id that RoomEntityFactory reads from each UID. The Destroy methods take
 * the UIDs found that way and hand them to the world's DestroyEntity one by one.
 * DestroyRoomInfoNoExist works as a comparison instead: it sets the indexed entities against the
 * loaded room data and destroys the surplus.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;

/// <summary>Knows the room's entities by kind as well.</summary>
public class RoomEntityMgr : EntityManager
{
    /// <summary>
    /// The keys are entity UIDs, which also carry the space id and the object id, so neither is
    /// stored beside the entity.
    /// </summary>
    readonly Dictionary<string, EntityBase> _roomEntities = [], _furnitureEntities = [], _avatarEntities = [];

    // What pages other than rooms brought into this world.
    readonly Dictionary<string, EntityBase> _furnitureEntitiesAllMulti = [], _avatarEntitiesAllMulti = [];

    public void AddRoomEntity(EntityBase entity) => Add(_roomEntities, entity);
    public void AddFurnitureEntity(EntityBase entity) => Add(_furnitureEntities, entity);
    public void AddAvatarEntity(EntityBase entity) => Add(_avatarEntities, entity);
    public void AddFurnitureEntityOnlySelf(EntityBase entity) => Add(_furnitureEntitiesAllMulti, entity);
    public void AddAvatarEntityOnlySelf(EntityBase entity) => Add(_avatarEntitiesAllMulti, entity);

    /// <summary>
    /// Null is passed over, and a second entity with the same UID takes the place of the first
    /// instead of throwing.
    /// </summary>
    static void Add(Dictionary<string, EntityBase> index, EntityBase entity)
    {
        if (entity != null)
            index[entity.UID] = entity;
    }

    public void RemoveIndex(string uid)
    {
        // A UID doesn't say here which kind it belongs to, so all three are tried; removing a
        // missing key does nothing. The entity itself isn't destroyed.
        _furnitureEntities.Remove(uid);
        _avatarEntities.Remove(uid);
        _roomEntities.Remove(uid);
    }

    public Dictionary<string, EntityBase> GetAllRoomEntitiy(string spaceId) => Of(_roomEntities, spaceId);
    public Dictionary<string, EntityBase> GetAllFurnitureEntitiy(string spaceId) => Of(_furnitureEntities, spaceId);
    public Dictionary<string, EntityBase> GetAllAvatarEntitiy(string spaceId) => Of(_avatarEntities, spaceId);
    public Dictionary<string, EntityBase> GetAllFurnitureEntitiyMulit(string spaceId) => Of(_furnitureEntitiesAllMulti, spaceId);
    public Dictionary<string, EntityBase> GetAllAvatarEntitiyMulit(string spaceId) => Of(_avatarEntitiesAllMulti, spaceId);

    /// <summary>
    /// Walks the whole index, whatever the space, and gathers the matches in a new dictionary.
    /// Callers may therefore change the index while they go through the result; an unknown space
    /// gives an empty dictionary, not null.
    /// </summary>
    static Dictionary<string, EntityBase> Of(Dictionary<string, EntityBase> index, string spaceId)
    {
        var found = new Dictionary<string, EntityBase>();
        foreach (var (uid, entity) in index)
            if (RoomEntityFactory.GetSpaceIdByUID(uid) == spaceId)
                found.Add(uid, entity);
        return found;
    }

    void Destroy(IEnumerable<string> uids)
    {
        // ToArray runs a lazy query to its end before the first entity goes. The filters of
        // DestroyRoomInfoNoExist ask the world for components, and would otherwise do so between
        // one destruction and the next.
        foreach (string uid in uids.ToArray())
            WorldBase.DestroyEntity(uid);
    }

    /// <summary>Furniture and people; the room's own entity stays.</summary>
    public void DestroyRoomInfos(string spaceId)
    {
        Destroy(GetAllFurnitureEntitiy(spaceId).Keys);
        Destroy(GetAllAvatarEntitiy(spaceId).Keys);
    }

    public void DestroyRoom(string spaceId)
    {
        DestroyRoomInfos(spaceId);
        DestroyRoomEntity(spaceId);
    }

    public void DestroyRoomEntity(string spaceId) => Destroy(GetAllRoomEntitiy(spaceId).Keys);

    /// <summary>
    /// DestroyRoom reads the other three indexes, so entities that stand only in these two need
    /// this call.
    /// </summary>
    public void DestroyRoomOnlySelf(string spaceId)
    {
        Destroy(GetAllFurnitureEntitiyMulit(spaceId).Keys);
        Destroy(GetAllAvatarEntitiyMulit(spaceId).Keys);
    }

    public void DestroyRoomAvatars(string spaceId)
    {
        Destroy(GetAllAvatarEntitiy(spaceId).Keys);
        _avatarEntities.Clear();
    }

    /// <summary>What new data no longer holds.</summary>
    public void DestroyRoomInfoNoExist(string spaceId)
    {
        // Without loaded room data nothing is destroyed: missing data doesn't mean an empty room.
        if ((WorldBase as ECSRoomWorld)?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo is not { } info)
            return;
        // These are the ids that may stay. A RoomInfoNew adds those of its PlimmoInfos, since
        // their entities are looked for among the furniture, too.
        var objects = info.GetAllRoomObjInfos(false).Select(o => o.object_id).ToHashSet();
        objects.UnionWith((info as RoomInfoNew)?.PlimmoInfos?.Select(c => c.object_id) ?? []);
        // With ids a and b in the data and a, b and c in the index, only c goes, and it stays as
        // well if IsShow holds for it. A UID without a readable object id is left alone.
        Destroy(GetAllFurnitureEntitiy(spaceId).Keys.Where(uid => RoomEntityFactory.GetObjectIdByUID(uid) is { } id && !objects.Contains(id) && !IsShow(id, spaceId)));
        // A missing list counts as an empty one, so then no avatar of this space is kept.
        var users = (info.GetUserAvatarInfos() ?? []).Select(a => a.userid).ToHashSet();
        Destroy(GetAllAvatarEntitiy(spaceId).Keys.Where(uid => !users.Contains(RoomEntityFactory.GetObjectIdByUID(uid))));
    }

    /// <summary>Fireworks and what is strewn on flowers stand in no record, and end by themselves.</summary>
    bool IsShow(string id, string spaceId) => WorldBase is ECSRoomWorld world
        && (world.GetFurnitureComponent<CFireworkAnim>(id, spaceId, nameof(CFireworkAnim)) != null
            || world.GetFurnitureComponent<CFlowerFertilizer>(id, spaceId, nameof(CFlowerFertilizer)) != null);

    public void RemoveFurnitureEntity(string spaceId, string furnitureId, bool resetAnimData)
    {
        string uid = RoomEntityFactory.GetEntityUid(spaceId, furnitureId);
        // Furniture that isn't indexed ends the call here, before animation data or the world is
        // touched.
        if (!_furnitureEntities.ContainsKey(uid))
            return;
        // While its view can still be asked who uses it.
        if (resetAnimData)
            RoomAnimHelper.ResetAnimData(spaceId, furnitureId);
        WorldBase.DestroyEntity(uid);
    }

    /// <summary>0 for an unknown name.</summary>
    public static FURNITURETYPE GetFurnitureType(string name) => Enum.TryParse(name, out FURNITURETYPE type) ? type : 0;
}
