/*
 * Takes things out of the room, off its grid and out of its records, and tells listeners which
 * items became free. DeleteFurniture cuts the links between piers and what they show, then picks a
 * path: the records alone if there is no entity, TakeDown for photo walls and message boards,
 * TakeOut for the rest. Freed items are gathered with object id and asset id, and Tell sends them.
 * RemoveHierarchy leaves the records as they are, while RemoveWallHang clears one wall of a cube,
 * records included.
 */
using System.Collections.Generic;
using System.Linq;

// Things leave the room, turn, and make place on a wall.
public partial class RoomTool
{
    /// <summary>It has left the grid for good, with all that it carries: whoever decorates takes it out of the room.</summary>
    public static void TellDeleted(GridItemSet set) => Messenger.Broadcast(MsgType.UIDeleteHierarchy, set);

    /// <summary>These, by their uids.</summary>
    public static void TellDeleted(HashSet<string> uids) => Messenger.Broadcast(MsgType.UIDeleteFurnitures, uids);

    /// <summary>Out of the room and its records, and back to its owner; what stands on it finds a new place, or goes, too.</summary>
    public static void DeleteFurniture(string spaceId, string objectId)
    {
        if (string.IsNullOrEmpty(objectId) || World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { } store)
            return;
        string uid = RoomEntityFactory.GetEntityUid(spaceId, objectId);
        var data = World.GetCFurnitureData(objectId, spaceId);
        List<(string, string, bool)> freed = [];
        // Links are cut before the path is chosen, so this happens even when the thing has no
        // entity. Only things recorded as FurnitureInfoOutRoom carry such links.
        var displaced = data is { FurnitureInfo: FurnitureInfoOutRoom outside, FurnitureConf: { } shape } ? Unlink(store, outside, shape, freed) : [];
        if (World.EntityManager.FindEntity(uid) == null || data?.RoomObjInfo is not { } info)
        {
            // The asset id is read first, since Remove takes away the record that holds it.
            string assetId = store.RoomInfo?.FindFurnitureInfo(objectId)?.asset_id;
            store.Remove(objectId);
            if (assetId != null && Resources.Release(assetId, objectId))
                freed.Add((objectId, assetId, false));
            Tell(store, freed);
            return;
        }
        bool isPhotoWall = data.FurnitureConf?.functionType == (int)FunctionType.PhotoWall;
        // TakeDown is handed over as a callback here, so the wall may still stand when this method
        // returns.
        if (isPhotoWall)
            RoomResMgr.AskToUnload(() => TakeDown(store, spaceId, info));
        else if (data.FurnitureConf?.furnitureType == nameof(FURNITURETYPE.messageboard))
            TakeDown(store, spaceId, info);
        else
            TakeOut(store, spaceId, info, freed, displaced);
    }

    static void Tell(RoomDataModule store, List<(string, string, bool)> freed)
    {
        // Listeners hear of recovered items only if there are some, but of the selection each
        // time.
        if (freed.Count > 0)
            Messenger.Broadcast(MsgType.RecoveryItemIdsChanged, freed);
        store.BroadcastSelectedIds();
    }

    /// <summary>What a pier showed is to be placed anew; what stood on one leaves its record.</summary>
    static List<FurnitureInfo> Unlink(RoomDataModule store, FurnitureInfoOutRoom outside, FurnitureConf shape, List<(string, string, bool)> freed)
    {
        List<FurnitureInfo> displaced = [];
        // Anything but a pier is just struck from the ShowWith of the piers named in its ShowBy;
        // nothing is displaced.
        if (shape.functionType != (int)FunctionType.Block)
        {
            foreach (string id in outside.ShowBy?.Keys.ToArray() ?? [])
                if (store.RoomInfo?.FindFurnitureInfo(id) is FurnitureInfoOutRoom pier)
                    pier.ShowWith?.Remove(outside.object_id);
            return displaced;
        }
        foreach (string id in outside.ShowWith?.Keys.ToArray() ?? [])
        {
            if (store.RoomInfo?.FindFurnitureInfo(id) is not { } shown)
                continue;
            freed.Add((id, shown.asset_id, false));
            store.Remove(id);
            // A fresh record keeps identity, owner and extra, but no position and no links to the
            // deleted pier; PlaceAgain fills in the place.
            displaced.Add(new()
            {
                object_id = id, asset_id = shown.asset_id, app_version = shown.app_version, extra = shown.extra, owner_userid = shown.owner_userid,
            });
        }
        return displaced;
    }

    static void TakeOut(RoomDataModule store, string spaceId, RoomObjInfo info, List<(string, string, bool)> freed, List<FurnitureInfo> displaced)
    {
        string uid = RoomEntityFactory.GetEntityUid(spaceId, info.object_id);
        // The grid comes first, as it yields what falls (dropped) and what merely shifts (moved).
        // Shifted things only need their view brought to the new place; dropped ones lose their
        // record as well.
        RoomUtil.RemoveJustOne(uid, info.object_id, out var dropped, out var moved);
        World.DestroyEntity(uid);
        store.Remove(info.object_id);
        foreach (string other in moved ?? [])
            World.GetCFurnitureView(RoomEntityFactory.GetObjectIdByUID(other), spaceId)?.SyncPos(other, false);
        List<RoomObjInfo> gone = [info];
        foreach (string other in dropped ?? [])
            if (store.RoomInfo?.FindFurnitureInfo(RoomEntityFactory.GetObjectIdByUID(other)) is { } lost)
            {
                store.Remove(lost.object_id);
                gone.Add(lost);
            }
        freed.AddRange(GiveBack(gone));
        Tell(store, freed);
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
        World.GetCWindowMgr(spaceId)?.SelectLightWindow();
        // Comes last, when the deleted pier has left grid and records, so that its cells can be
        // used again.
        foreach (var thing in displaced)
            PlaceAgain(store, spaceId, thing);
    }

    /// <summary>Returns what its owner has free again.</summary>
    static List<(string, string, bool)> GiveBack(List<RoomObjInfo> gone)
    {
        // Release runs in sorted order, and equals keep theirs: an owned chair, a trial lamp and
        // an owned rug go as lamp, chair, rug. Only ids for which Release answers true are
        // returned.
        List<(string, string, bool)> freed = [];
        // What is on trial goes first, or it would be given an owned one.
        foreach (var one in gone.OrderBy(g => Resources.IsNonPurchasedSkuObjectId(g.object_id) ? 0 : 1).ToArray())
        {
            string id = one.object_id;
            if (Resources.Release(one.asset_id, id))
                freed.Add((id, one.asset_id, false));
        }
        return freed;
    }

    static void PlaceAgain(RoomDataModule store, string spaceId, FurnitureInfo thing)
    {
        if (RoomNewDataUtil.GetConf(thing.asset_id) is not { } conf || !RoomUtil.TryRandomPosition(default, conf.size, conf.StackType, default,
            (FaceDirection)conf.faceDirection, false, spaceId, out var found, false, default))
            return;
        (thing.Position, thing.Direction, thing.Rotation) = (found.Position, found.Direction, found.Rotation);
        // The factory gets only ids, so the record with its new place is added first.
        store.AddFurnitureInfos(conf, thing);
        RoomEntityFactory.CreateFurnitureEntity(thing.object_id, spaceId, thing.asset_id, false);
    }

    /// <summary>What has nothing standing on it.</summary>
    static void TakeDown(RoomDataModule store, string spaceId, RoomObjInfo info)
    {
        // The camera lets go before the entity it may be looking at is destroyed.
        if (RoomCamera is { } camera)
            camera.SetTagetNull();
        // Searched for while the record is still in the room; a null result means there is no wall
        // to put back.
        var photos = FindPhotoWall(info as FurnitureInfo);
        store.Remove(info.object_id);
        World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, info.object_id));
        if (photos is { } place)
        {
            PutWallBack(place, spaceId);
            RoomUtil.RefreshAllWalls(spaceId);
        }
        Tell(store, Resources.Release(info.asset_id, info.object_id) ? [(info.object_id, info.asset_id, false)] : []);
        UIManager.Instance.CloseUI(UIType.RoomFurniturePanel);
    }

    /// <summary>Null without a scene.</summary>
    public static RoomCameraComponent RoomCamera =>
        Camera.Main is { } camera && camera != null && camera.SceneObject.Get<RoomCameraComponent>() is { } view && view != null ? view : null;

    /// <summary>Off the grid with all that stands on it; the records stay.</summary>
    public static GridItemSet RemoveHierarchy(string objectId)
    {
        var removed = World?.GetCRoomGrid(Here)?.RemoveStrict(RoomEntityFactory.GetEntityUid(Here, objectId));
        foreach (string uid in removed?.All().ToArray() ?? [])
            World.DestroyEntity(uid);
        return new();
    }

    public static bool RotateFurniture(string objectId, out HashSet<string> rotated, out HashSet<string> dropped)
    {
        (rotated, dropped) = (null, null);
        bool isTurned = World?.GetCFurnitureTransform(objectId, Here)?.Rotate(objectId, out rotated, out dropped) == true;
        // After a failed turn, or without a world, both sets are empty and not null, so callers
        // can walk through them.
        if (!isTurned)
            (rotated, dropped) = ([], []);
        return isTurned;
    }

    /// <summary>All that hangs on one wall of a cube: 0 is the left one.</summary>
    public static void RemoveWallHang(int spaceIndex, string spaceId, int wallType)
    {
        if (World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule is not { } store || store.GetSpaceInfoByIndex(spaceIndex) is not { } cube)
            return;
        const int Width = RoomCell.CGridPerCell;
        List<RoomObjInfo> gone = [];
        // The wall is told by the direction that things on it face: FaceZ for 0, FaceX for any
        // other number.
        var hanging = World.GetCRoomGrid(spaceId)?.GetEntityOnWall(
            RoomGrid.GetBounds(cube.Position, new(Width, Width, Width)), wallType == 0 ? FaceDirection.FaceZ : FaceDirection.FaceX);
        foreach (string uid in hanging?.ToArray() ?? [])
        {
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            // The record is fetched before Remove, because GiveBack needs its asset id.
            if (store.RoomInfo?.FindFurnitureInfo(id) is { } info)
                gone.Add(info);
            store.Remove(id);
            RoomUtil.RemoveJustOne(uid, id, out _, out _);
            World.DestroyEntity(uid);
        }
        // Sent even if nothing hung there, unlike in Tell.
        Messenger.Broadcast(MsgType.RecoveryItemIdsChanged, GiveBack(gone));
    }
}
