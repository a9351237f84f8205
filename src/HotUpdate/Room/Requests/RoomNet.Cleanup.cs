/*
 * Strips a room's data of what visitors brought and cuts the links that would then lead nowhere.
 * The room passed in is changed in place, but ownership and the garden are looked up through Store
 * and World, so it should be a copy of the room being shown. The order matters: visitors'
 * furniture goes first, then links are checked against what still stands.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

// What visitors bring isn't saved.
public partial class RoomNet
{
    /// <summary>Changes a copy of the room into what belongs to its owners. Nothing in it points at what isn't there.</summary>
    public static void ProcessServerData(RoomInfoNew room)
    {
        var shown = Store.GetRoomInfo<RoomInfoNew>();
        // While no room is shown nobody counts as an owner, and the furniture of all avatars
        // counts as brought.
        bool IsOwner(string userId) => shown?.IsRoomOwnerByUserId(userId) == true;

        var avatars = (room.UserAvatarInfos ?? []).FindAll(a => a != null);
        var brought = avatars.Where(a => !IsOwner(a.userid)).SelectMany(a => a.OwnFurnitureID ?? []).ToHashSet();
        room.AllFurnitureInfos?.RemoveAll(f => brought.Contains(f.object_id));
        foreach (var furniture in room.AllFurnitureInfos ?? [])
        {
            Keep(furniture.hold_with, IsOwner);
            Keep(furniture.interacted_by, IsOwner);
        }
        // Collected after the removal, so avatars also lose their links to furniture that has just
        // gone. Furniture links are kept by user id, avatar links by furniture id.
        var standing = (room.AllFurnitureInfos ?? []).Select(f => f.object_id).ToHashSet();
        foreach (var avatar in avatars)
        {
            avatar.OwnFurnitureID?.RemoveAll(id => !standing.Contains(id));
            Keep(avatar.hold_with, standing.Contains);
            Keep(avatar.interacted_by, standing.Contains);
        }
        // One key that isn't among the things off the room clears all of ShowWith, not just that
        // key.
        var outside = (room.AllFurnitureOffRoom ?? []).Select(f => f.object_id).ToHashSet();
        foreach (var thing in room.AllFurnitureOffRoom ?? [])
            if (thing.ShowWith?.Keys.All(outside.Contains) == false)
                thing.ShowWith.Clear();
        // Until the garden is complete, flowers keep their spaceIndex even without a slot.
        if (World?.GetCGardenSlot(Store.SpaceId) is { } garden && garden.IsComplete())
            foreach (var flower in room.Flowers ?? [])
                if (garden.GetSlotByFlowerObjectId(flower.object_id) == null)
                    flower.spaceIndex = -1;
        room.OffStageAvatarInfos?.Clear();
        // Rebuilt in the order of UserIdsList: ids [a, b] with avatars [c, b, a] give [a, b]. A
        // null id list gives an empty result.
        if (room.UserAvatarInfos != null)
            room.UserAvatarInfos = [.. (room.UserIdsList ?? []).Select(id => avatars.Find(a => a.userid == id)).Where(a => a != null)];
        foreach (var avatar in room.UserAvatarInfos ?? [])
            if (avatar.PersistentAnimation?.Keys.Any(IsFirework) == true)
                avatar.PersistentAnimation.Clear();
        room.UserId = DataManager.GetMyUid();
    }

    static bool IsFirework(string assetId) => RoomNewDataUtil.GetConf(assetId)?.furnitureType == nameof(FURNITURETYPE.fireworks);

    static void Keep<T>(Dictionary<string, T> links, System.Predicate<string> stays)
    {
        // The keys are copied to a list first, because the dictionary changes during the loop.
        foreach (string key in links?.Keys.Where(k => !stays(k)).ToList() ?? [])
            links.Remove(key);
    }
}
