/*
 * Finds a place on the room grid for an avatar, in three steps that each give up more.
 * TrySetAnimation first tries KeepPlaying for a persistent animation or pose, then KeepSeat for
 * the furniture in use, and last Stand. Each step takes the old entry off the grid before it looks
 * for room, and a new place is written back into the avatar's or the seat's info.
 */
using System.Linq;

// Places for avatars whose own has gone.
public static partial class RoomAnimHelper
{
    static FurniturePlacement PlacementOf(FurnitureInfo info) =>
        new() { Position = info.Position, Rotation = info.Rotation, Direction = info.Direction };

    static void Move(FurnitureInfo info, FurniturePlacement to) =>
        (info.Position, info.Rotation, info.Direction) = (to.Position, to.Rotation, to.Direction);

    /// <summary>
    /// Lays an avatar onto the grid anew. It keeps what it plays where there is room for that, else its seat, else it stands.
    /// </summary>
    /// <returns>Whether it has a place.</returns>
    public static bool TrySetAnimation(UserAvatarInfo info, string spaceId)
    {
        if (info == null || World?.GetCRoomGrid(spaceId) is not { HasRoomGrid: true } grid)
            return false;
        // Only the first piece of furniture in use counts; null means that there is none.
        string used = info.interacted_by?.Keys.FirstOrDefault();
        if (info is { PersistentAnimation.Count: > 0 } or { PoseAnimation.Count: > 0 })
        {
            if (KeepPlaying(info, spaceId, grid, used))
                return true;
            // These go before the next steps, since there was no room to go on playing them.
            info.PersistentAnimation?.Clear();
            info.PoseAnimation?.Clear();
        }
        if (used != null && World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo?.FindFurnitureInfo(used) is FurnitureInfo seat
            && RoomNewDataUtil.GetConf(seat.asset_id) is { } conf)
            return KeepSeat(seat, conf, spaceId, grid);
        return Stand(info, spaceId, grid);
    }

    static bool KeepPlaying(UserAvatarInfo info, string spaceId, CRoomGrid grid, string used)
    {
        var start = used != null && World.GetCFurnitureData(used, spaceId) is { } seat ? seat.Placement : PlacementOf(info);
        // On a seat it is the furniture's entry that holds the cells, otherwise the avatar's own.
        // It goes first so that the search isn't blocked by it.
        grid.RemoveStrict(RoomEntityFactory.GetEntityUid(spaceId, used ?? info.userid));
        if (!grid.TryRandomPosition(new(), CalculateSize(info), StackType.None, start, FaceDirection.FaceY, null, true, out var found,
            false, default))
            return false;
        Move(info, found);
        return true;
    }

    static bool KeepSeat(FurnitureInfo seat, FurnitureConf conf, string spaceId, CRoomGrid grid)
    {
        grid.RemoveStrict(RoomEntityFactory.GetEntityUid(spaceId, seat.object_id));
        // A seat that still fits stays where it is and is only placed again. Otherwise the seat
        // itself moves, and the avatar's info isn't touched.
        if (grid.Check(PlacementOf(seat), conf.size, conf.StackType))
        {
            World.GetCFurnitureTransform(seat.object_id, spaceId)?.Place();
            return true;
        }
        if (!grid.TryRandomPosition(new(), conf.size, StackType.None, default, FaceDirection.FaceY, null, false, out var found, false,
            default))
            return false;
        Move(seat, found);
        return true;
    }

    static bool Stand(UserAvatarInfo info, string spaceId, CRoomGrid grid)
    {
        string uid = RoomEntityFactory.GetEntityUid(spaceId, info.userid);
        // The index has to match GetAPoseSize below, so that the cells taken are those of the pose
        // shown.
        info.AvatarAnimIndex = HumanAnimGroup.APoseAnimIndex;
        info.interacted_by?.Clear();
        grid.RemoveStrict(uid);
        var size = GetAPoseSize();
        // The present spot is kept if it is free; a random one is sought only if not. Either way,
        // Place has the last word.
        if (!grid.Check(PlacementOf(info), size, StackType.None))
        {
            if (!grid.TryRandomPosition(new(), size, StackType.None, default, FaceDirection.FaceY, null, false, out var found, false,
                default))
                return false;
            Move(info, found);
        }
        if (grid.Place(uid, PlacementOf(info), new() { Size = size, StackType = StackType.None }, false))
            return true;
        YLog.Error(" Place avatar failed:" + info.userid);
        return false;
    }
}
