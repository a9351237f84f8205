/*
 * Answers who sits where and which seat an avatar can take. Occupancy isn't stored here but read
 * anew from the avatars' data or the room's info at each call. GetCandiateSeat ties the parts
 * together: it takes the candidates within reach from the grid, lets SelectSitFurniture pick the
 * nearest and has HasEmptySeat confirm that it has room. GetTrap finds the matching transform in
 * the model, and ResetAnimData releases the users of furniture that goes.
 */
using System.Collections.Generic;
using System.Linq;
using App;
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

// Who sits where.
public static partial class RoomAnimHelper
{
    const int OnlyOnFloor = 1;

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;

    static CRoomAvatarData PersonOf(string uid) =>
        World.GetCRoomAvatarData(RoomEntityFactory.GetObjectIdByUID(uid), RoomEntityFactory.GetSpaceIdByUID(uid));

    /// <summary>The seat of that number, else the one nearest to the avatar.</summary>
    public static Transform GetTrap(CRoomAvatarView avatar, CFurnitureView furniture, int seatIndex, out int newSeatIndex)
    {
        newSeatIndex = 0;
        if (furniture?.Go?.Transform.FindDeep("Traps") is not { } seats)
            return null;
        // A valid number wins outright. Any other, such as -1, leads to the search by distance,
        // measured from the avatar or, without one, from the parent of the seats.
        if (seatIndex >= 0 && seatIndex < seats.ChildCount)
            return seats.GetChild(newSeatIndex = seatIndex);
        var from = avatar?.Go?.Transform.Position ?? seats.Position;
        Transform nearest = null;
        float least = float.MaxValue;
        // The strict comparison gives the lower index when two seats are equally far. Without
        // seats the result is null and the index stays 0.
        for (int i = 0; i < seats.ChildCount; i++)
            if (Vector3.Distance(seats.GetChild(i).Position, from) is var away && away < least)
                (nearest, least, newSeatIndex) = (seats.GetChild(i), away, i);
        return nearest;
    }

    /// <summary>Where a creature begins to use it, or ends there.</summary>
    public static Transform GetPlimmoTrap(CFurnitureView furniture, int seatIndex, bool isStart) =>
        furniture?.Go?.Transform.FindDeep($"plimmo{seatIndex}{(isStart ? "_s" : "_e")}");

    /// <summary>Nobody else sits there.</summary>
    public static bool CanSeat(string insId, int seatIndex, string uid, string roomId)
    {
        // The first avatar found on that seat decides: the user's own avatar doesn't stand in its
        // own way, anybody else does.
        foreach (string avatar in World.RoomEntityMgr.GetAllAvatarEntitiy(roomId).Keys)
            if (PersonOf(avatar) is { Info: { } info } person && person.GetFirstInteractFurnitureId() == insId
                && person.GetSeatIndex() == seatIndex)
                return info.userid == uid;
        return true;
    }

    /// <summary>What gives no seats has one all the same, but for places on the map.</summary>
    public static bool HasEmptySeat(string insId, AssetConfArtItem conf, string roomId)
    {
        if (string.IsNullOrEmpty(insId) || conf?.Seats == null)
            return false;
        if (World is not { } world || world.GetCRoomDataModuleData(roomId)?.RoomDataModule is not { } store)
        {
            YLog.Error("RoomDataModule is null");
            return false;
        }
        string id = RoomEntityFactory.GetObjectIdByUID(insId);
        // An empty seat list counts as one seat, so with nobody there 0 < 1 gives true; in a POI
        // room 0 < 0 gives false. A null list was already refused above.
        int seats = store.RoomType == RoomType.POI ? conf.Seats.Count : System.Math.Max(conf.Seats.Count, 1);
        // A set of indexes, so two avatars that report the same seat take up only one.
        var taken = new HashSet<int>();
        foreach (string avatar in world.RoomEntityMgr.GetAllAvatarEntitiy(roomId).Keys)
            if (PersonOf(avatar) is { } person && person.GetFirstInteractFurnitureId() == id)
                taken.Add(person.GetSeatIndex());
        return taken.Count < seats;
    }

    /// <summary>-1 when all are taken.</summary>
    public static int GetEmptySeatIndex(string objectId, int totalSeat)
    {
        var info = DataManager.Instance.RoomDataModule.RoomInfo;
        // With seats 0 and 2 taken out of three, the loop below returns 1. A user without a
        // recorded index adds null, which matches no seat.
        var taken = (info?.FindFurnitureInfo(objectId) as FurnitureInfo)?.hold_with?.Keys
            .Select(id => info.FindUserAvatarInfo(id)?.interacted_by?.GetValueOrDefault(objectId)?.interact_furniture_pos_index)
            .ToHashSet() ?? [];
        for (int seat = 0; seat < totalSeat; seat++)
            if (!taken.Contains(seat))
                return seat;
        return -1;
    }

    /// <summary>What an avatar that is let go there sits down on. It keeps its seat while that is within reach.</summary>
    public static string GetCandiateSeat(CRoomGrid roomGrid, FurniturePlacement placement, Cells size, CRoomAvatarView avatar,
        string oldSeat)
    {
        var candidates = roomGrid.InteractCandidate(placement, new() { Size = size });
        if (candidates is not { Count: > 0 })
            return null;
        // Comes before the check for an empty seat, because the avatar may itself still be counted
        // on its old one.
        if (oldSeat != null && candidates.Contains(oldSeat))
            return oldSeat;
        string seat = SelectSitFurniture(candidates, avatar), space = roomGrid.SpaceId;
        var conf = seat == null ? null : World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(seat), space)?.AssetConfArtItem;
        // Only the nearest candidate is tested. If it is full or not a SitItem, the answer is null
        // and no farther one is tried.
        return conf?.AnimType == (int)AnimType.SitItem && HasEmptySeat(seat, conf, space) ? seat : null;
    }

    /// <summary>The nearest; null when none will do.</summary>
    public static string SelectSitFurniture(HashSet<string> candidates, CRoomAvatarView avatar)
    {
        string nearest = null;
        float least = float.MaxValue;
        if (avatar?.Go is not { } person)
            return null;
        foreach (string uid in candidates)
        {
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            // Furniture without data or a visible object can't be chosen, nor can a piece with the
            // floor flag that stands at a height other than 0.
            if (World.GetCFurnitureData(id, avatar.SpaceId) is not { } data
                || World.GetCFurnitureView(id, avatar.SpaceId)?.Go is not { } shown
                || (data.FurnitureConf?.interactionFlags & OnlyOnFloor) == OnlyOnFloor && data.GetCoord.y != 0)
                continue;
            if (Vector3.Distance(shown.Transform.Position, person.Transform.Position) is var away && away < least)
                (nearest, least) = (uid, away);
        }
        return nearest;
    }

    /// <summary>The thing goes: who uses it stops.</summary>
    public static void ResetAnimData(string spaceId, string furnitureId)
    {
        if (World.GetCFurnitureView(furnitureId, spaceId) is not { } view)
            return;
        // The keys are copied first, so that the loop doesn't depend on a dictionary that may
        // change while avatars stop.
        foreach (string id in view.Info?.hold_with?.Keys.ToArray() ?? [])
            World.GetCRoomAvatarData(id, spaceId)?.StopInteract(view.UID);
        foreach (string id in view.Info?.interacted_by?.Keys.ToArray() ?? [])
            World.GetCRoomAvatarData(id, spaceId)?.StopHold(view.UID, false);
    }
}
