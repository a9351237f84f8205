using System.Collections.Generic;

// Things that leave a room.
public partial class RoomTool
{
    /// <summary>It has left the grid for good, with all that it carries: whoever decorates takes it out of the room.</summary>
    public static void TellDeleted(GridItemSet set) => Messenger.Broadcast(MsgType.UIDeleteHierarchy, set);

    /// <summary>These, by their uids.</summary>
    public static void TellDeleted(HashSet<string> uids) => Messenger.Broadcast(MsgType.UIDeleteFurnitures, uids);

    /// <summary>Out of the room and its records, back to its owner.</summary>
    public static void DeleteFurniture(string spaceId, string objectId)
    {
        var world = RoomMgr.Instance.ECSRoomWorld;
        if (string.IsNullOrEmpty(objectId) || world?.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { } store)
            return;
        string assetId = store.RoomInfo?.FindFurnitureInfo(objectId)?.asset_id;
        string uid = RoomEntityFactory.GetEntityUid(spaceId, objectId);
        world.GetCRoomGrid(spaceId)?.Remove(uid);
        world.DestroyEntity(uid);
        store.Remove(objectId);
        Messenger.Broadcast(MsgType.RecoveryItemIdsChanged, new List<(string, string, bool)> { (objectId, assetId, false) });
        store.BroadcastSelectedIds();
    }
}
