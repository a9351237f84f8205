/*
 * Works out what an avatar would have to stop before it takes up something new. The asset's
 * animation type and seat give the body slots it needs, and GetConflictResult compares these with
 * held items, the persistent animation, the pose and finally the seat in use. It only collects the
 * conflicts and the change between standing and sitting; carrying them out is left to the caller.
 * A graph that can't be found needs no slots.
 */
using System.Linq;
using AssetCfg;

// What an avatar has to let go for something new.
public static partial class RoomAnimHelper
{
    static SlotBites SlotsOf(AssetConfArtItem conf, string graphId) =>
        graphId != null && conf?.Graphs.Find(g => g.GroupId == graphId) is { } graph ? SlotsOf(graph) : SlotBites.Zero;

    /// <summary>
    /// Going through uint keeps the upper half of the long clear: a mask of -1 becomes 4294967295
    /// and doesn't spread its sign over all 64 bits.
    /// </summary>
    static SlotBites SlotsOf(GraphData graph) => SlotBites.FromLong((uint)graph.AvatarMaskPart);

    public static SlotBites GetAvatarSlotsBySeatName(string seatName, AssetConfArtItem conf)
    {
        var seat = conf?.Seats.Find(s => s.SeatName == seatName);
        // An unknown seat name is logged and answered with the first seat. If there are no seats
        // either, the result is Zero.
        if (seat == null)
        {
            YLog.Error($"can not find seatData:{seatName}propertyId:{conf?.PropertyId} use first graph!!");
            seat = conf?.Seats.FirstOrDefault();
        }
        return SlotsOf(conf, seat?.AvatarAnim?.GraphId);
    }

    public static SlotBites GetHeldItemAvatarMaskSlots(AssetConfArtItem conf) =>
        SlotsOf(conf, conf?.HeldItemAnimSetting?.GraphId?.TrimEnd(' '));
    public static SlotBites GetPersistentAvatarMaskSlots(AssetConfArtItem conf) => conf?.Graphs.FirstOrDefault() is { } first
        ? SlotsOf(first) : SlotBites.Zero;
    public static SlotBites GetPoseAvatarMaskSlots(AssetConfArtItem conf) => GetPersistentAvatarMaskSlots(conf);
    public static SlotBites GetStateAvatarMaskSlots(AssetConfArtItem conf) => SlotBites.Full;

    /// <summary>
    /// A missing asset has a null type and falls to Zero, so it needs no part of the body. A state
    /// takes the whole body, whatever its graphs say.
    /// </summary>
    static SlotBites SlotsOf(AssetConfArtItem conf, int seatIndex) => (AnimType?)conf?.AnimType switch
    {
        AnimType.SitItem => GetAvatarSlotsBySeatName(GetSeatNameByIndex(conf, seatIndex), conf),
        AnimType.HeldItem => GetHeldItemAvatarMaskSlots(conf),
        AnimType.Expression => GetPersistentAvatarMaskSlots(conf),
        AnimType.State => GetStateAvatarMaskSlots(conf),
        AnimType.Pose => GetPoseAvatarMaskSlots(conf),
        _ => SlotBites.Zero,
    };

    /// <summary>What needs the same parts of the body as something new, and whether the avatar has to get up. Nothing stops yet.</summary>
    /// <param name="newEntityId">Null for what is no thing.</param>
    /// <param name="isOwned">It comes out of the user's bag.</param>
    public static ConflictResult GetConflictResult(
        CRoomAvatarData avatarData, CRoomAvatar avatarEntity, CRoomAvatarView avatarView, string newEntityId, AssetConfArtItem assetConf,
        bool isOwned, int seatIndex, string oldSeat)
    {
        var result = new ConflictResult
        {
            Conflicts = [], AvatarEntity = avatarEntity, AvatarView = avatarView, AvatarData = avatarData,
            Entity = newEntityId, AssetConf = assetConf, IsOwned = isOwned, SeatId = seatIndex,
        };
        var type = (AnimType?)assetConf?.AnimType;
        string space = avatarData.SpaceId, userId = avatarData.BussinessId;
        var slots = SlotsOf(assetConf, seatIndex);
        foreach (string id in avatarData.GetHeldFurnitureIds())
        {
            if (World.GetCFurnitureData(id, space) is not { } held)
                continue;
            var (graph, _) = GetHeldItemGraph(World.GetCFurnitureAnim(id, space)?.SkillGraphGroup, held.AssetConfArtItem, 0);
            // A held item is passed over only if its graph shows that the slots don't meet;
            // without a graph it counts as a conflict. The persistent animation and the pose below
            // need a graph to count.
            if (graph != null && !graph.CheckAvatarMask(slots))
                continue;
            var owner = World.GetCFurnitureView(id, space)?.FurnitureSourceFromBag() == true ? BagType.Self : BagType.Space;
            result.Conflicts.Add(
                new(held.UID, owner, false, AnimType.HeldItem, held.RoomObjInfo?.asset_id, held.FurnitureConf?.furnitureType));
        }
        if (World.GetCPersistentAnim(userId, space)?.TruAnimGraph is { } persistent && persistent.CheckAvatarMask(slots))
            result.Conflicts.Add(new(null, BagType.Other, false, AnimType.Expression, persistent.AssetID, null));
        if (World.GetCPoseAnim(userId, space)?.TruAnimGraph is { } pose && pose.CheckAvatarMask(slots))
            result.Conflicts.Add(new(null, BagType.Other, false, AnimType.Pose, pose.AssetID, null));

        string seat = avatarData.GetFirstInteractFurnitureId();
        // An empty id means that the avatar uses no furniture, so there is no seat to give up: a
        // seat or state makes it sit down, and the rest leaves its posture alone.
        if (seat == "")
        {
            result.AvatarChange = IsSitItemOrState(type) ? AvatarChange.StandToSit : AvatarChange.NoTouch;
            return result;
        }
        // The caller's oldSeat goes before the seat found in the data, but only for what is
        // reported; LeavesSeat still tests the seat from the data.
        result.OldSeat = RoomEntityFactory.GetEntityUid(space, string.IsNullOrEmpty(oldSeat) ? seat : oldSeat);
        // If the seat can be kept, OldSeat is filled in but AvatarChange keeps its initial value.
        if (!LeavesSeat(World.GetCRoomAvatarAnim(userId, space), type, slots, seat))
            return result;
        var left = World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(result.OldSeat), space);
        result.Conflicts.Add(new(result.OldSeat, OwnerOf(seat, space, avatarEntity?.UID), true, AnimType.SitItem,
            left?.RoomObjInfo?.asset_id, left?.FurnitureConf?.furnitureType));
        // From one seat to another the posture stays, hence NoTouch; a held item, expression or
        // pose that ousts the seat makes the avatar stand up.
        result.AvatarChange = IsSitItemOrState(type) ? AvatarChange.NoTouch : AvatarChange.SitToStand;
        return result;
    }

    /// <summary>
    /// Another seat or state always replaces the present one. Held items, expressions and poses do
    /// so only if the sitting or state animation needs the same slots and belongs to this very
    /// seat.
    /// </summary>
    static bool LeavesSeat(CRoomAvatarAnim playing, AnimType? type, SlotBites slots, string seat) => type switch
    {
        AnimType.SitItem or AnimType.State => true,
        AnimType.HeldItem or AnimType.Expression or AnimType.Pose => playing != null
            && (playing.CheckConflictSit(slots, out var sitting) && sitting.SitFurnitureId == seat
                || playing.CheckConflictState(slots, out var state) && state.StateFurnitureUid == seat),
        _ => false,
    };

    /// <summary>
    /// Furniture belongs to the space unless an avatar in the room lists it as its own; then it is
    /// Self for the given avatar and Other for anybody else.
    /// </summary>
    static BagType OwnerOf(string furnitureId, string spaceId, string avatarUid)
    {
        var owner = BagType.Space;
        foreach (string uid in World.RoomEntityMgr.GetAllAvatarEntitiy(spaceId).Keys)
            if (PersonOf(uid)?.Info?.OwnFurnitureID?.Contains(furnitureId) == true)
                owner = uid == avatarUid ? BagType.Self : BagType.Other;
        return owner;
    }
}
