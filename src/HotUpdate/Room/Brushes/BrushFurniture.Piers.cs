/*
 * Moves the dragged thing between the room and a pier. The two point at each other: the pier's
 * ShowWith holds the thing's id, and the thing's ShowBy the pier's. The thing's record also
 * changes its type, so each move deletes the old record, adds a new one and hands it to Thing;
 * these steps belong together. IsOnPier finds the target, GiveToPier puts the thing there, and
 * TakeOffPier begins the way back.
 */
using System.Linq;
using System.Numerics;
using static GridHelper;

// Onto piers outside the room, and off them. Each shows one thing, which is on no grid meanwhile.
public partial class BrushFurniture
{
    /// <summary>The uid of the pier that it stood on.</summary>
    string cameFrom;

    /// <summary>
    /// Looked up at each access, and null without such room data, which the callers here allow for.
    /// </summary>
    static RoomInfoNew Room => DataManager.Instance.RoomDataModule.GetRoomInfo<RoomInfoNew>();

    public bool IsSetOnPier(string furnitureObjectId, out string pierObjectId)
    {
        pierObjectId = Room?.GetOffRoomFurnitureIdByShowWith(furnitureObjectId)?.object_id;
        return pierObjectId != null;
    }

    /// <summary>
    /// The thing is on no grid, so the set starts from the pier's placement, with the thing's own
    /// size.
    /// </summary>
    GridItemSet TakeOffPier(string pierId, FurnitureConf conf)
    {
        RemoveFurnitureOnPier(pierId);
        cameFrom = RoomEntityFactory.GetEntityUid(_spaceId, pierId);
        return new(Uid, _cRoomGrid.GetInfo(cameFrom).Placement, new() { Size = conf.size, StackType = conf.StackType });
    }

    /// <summary>The nearest one that it lies over.</summary>
    public bool IsOnPier(out string pierUid)
    {
        pierUid = null;
        var root = _affectedSet.RootInfo;
        // Without furniture outside there are no piers to search, and real notes are never put on
        // one.
        if (Room?.AllFurnitureOffRoom is not { Count: > 0 } || Test(root.Conf.StackType, StackType.IsRealNote))
            return false;
        var center = GetCenterInt(root.Conf.Size, root.Placement).ToVector();
        float least = float.MaxValue;
        foreach (string uid in _cRoomGrid.PierCandidate(root.Placement, root.Conf))
        {
            var item = _cRoomGrid.GetInfo(uid);
            // The candidates can include things that are no piers.
            if (!Test(item.Conf.StackType, StackType.IsPier))
                continue;
            float away = Vector3.Distance(GetCenterInt(item.Conf.Size, item.Placement).ToVector(), center);
            // Measured from centre to centre. At distances 2, 1.5 and 1.5 the second wins, since
            // an equal one does not replace it.
            if (away < least)
                (pierUid, least) = (uid, away);
        }
        return pierUid != null;
    }

    static FurnitureInfoOutRoom PierOf(string uid) => Room?.GetOffRoomFurnitureIdByObjectId(RoomEntityFactory.GetObjectIdByUID(uid));

    public bool HasSomething(string pierUid) => PierOf(pierUid)?.ShowWith is { Count: > 0 };

    void GiveToPier(string pierUid)
    {
        // A pier shows one thing, so what belongs to it cannot come along and is reported as
        // deleted.
        RoomTool.TellDeleted([.. _affectedSet.ChildrenAndAffected()]);
        PlaceFurnitureOnPier(pierUid);
    }

    public void PlaceFurnitureOnPier(string pierUid)
    {
        if (Room is not { } room || PierOf(pierUid) is not { } pier)
            return;
        // Tested before anything is changed, so a missing record leaves room and pier as they
        // were.
        if (room.FindFurnitureInfo(_furnitureId) is not FurnitureInfo info)
        {
            YLog.Error("PlaceFurnitureOnPier furnitureInfo is null");
            return;
        }
        pier.ShowWith = new() { [_furnitureId] = null };
        room.DeleteFurnitureInfo(_furnitureId);
        // Position and direction come from the pier, the rotation stays the thing's own. What is
        // not a cube has no colour of its own and gets opaque white.
        var shown = new FurnitureInfoOutRoom
        {
            object_id = info.object_id, asset_id = info.asset_id, app_version = info.app_version, extra = info.extra,
            owner_userid = info.owner_userid, Position = pier.Position, Direction = pier.Direction, Rotation = info.Rotation,
            colorParam = info is CubeFurnitureInfo cube ? cube.colorParam : new() { r = 255, g = 255, b = 255, a = 255 },
            ShowBy = new() { [pier.object_id] = null },
        };
        Thing.SetFurnitureData(shown);
        room.AddFurnitureInfoOutRoom(shown);
        RemoveOutline(Uid);
    }

    public void RemoveFurnitureOnPier(string pierObjectId)
    {
        // Both records must exist, otherwise nothing is touched.
        if (Room is not { } room || room.GetOffRoomFurnitureIdByObjectId(pierObjectId) is not { } pier
            || room.GetOffRoomFurnitureIdByObjectId(_furnitureId) is not { } shown)
            return;
        pier.ShowWith?.Clear();
        bool isCube = Thing.FurnitureConf.IsCube;
        // Only the cube's type can carry the colour back into the room.
        var info = isCube ? new CubeFurnitureInfo { colorParam = shown.colorParam } : new FurnitureInfo();
        (info.object_id, info.asset_id, info.app_version) = (shown.object_id, shown.asset_id, shown.app_version);
        (info.extra, info.owner_userid) = (shown.extra, shown.owner_userid);
        (info.Position, info.Direction, info.Rotation) = (shown.Position, shown.Direction, shown.Rotation);
        // The old record goes first, because the new one has the same id.
        room.DeleteFurnitureInfo(_furnitureId);
        Thing.SetFurnitureData(info);
        DataManager.Instance.RoomDataModule.AddFurnitureInfos(Thing.FurnitureConf, info);
        // Without a model the data has still moved; only the steps for the view are left out.
        if (ViewOf(Uid)?.Go is not { } model)
            return;
        RoomUtil.SetFurnitureToRoot(model.Transform, _spaceId);
        // Clears the offset, turn and scale left from the pier, now that the model hangs under the
        // room's root.
        var place = model.Transform;
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (default, Quaternion.Identity, Vector3.One);
    }
}
