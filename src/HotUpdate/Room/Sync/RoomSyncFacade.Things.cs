/*
 * Removes, refreshes and adds the furniture of a room, both its records and its entities. Props
 * come in two ways: AddFurniture gives them to an avatar that is already a guest,
 * UpStageAddFurniture takes those that arrive with somebody. Both destroy an entity with the same
 * id before they create one, so a repeated message doesn't leave two. The asset's AnimType decides
 * which of the crossed maps ties prop and user together, and GiveTo writes the furniture's side of
 * it.
 */
using System;
using System.Collections.Generic;
using App;
using AssetCfg;

public static partial class RoomSyncFacade
{
    /// <summary>Null for an asset that isn't known.</summary>
    public static AnimType? GetAnimType(string assetId) => (AnimType?)AssetConfig<AssetConfArtItem>.Get(assetId)?.AnimType;

    public static void RemoveFurniture(List<string> objectIds, string spaceId)
    {
        // A null list removes nothing.
        foreach (string id in objectIds ?? [])
        {
            World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, id));
            Store.RoomInfo?.DeleteFurnitureInfo(id);
        }
    }

    /// <summary>With <paramref name="isCopyInfo"/> the stored records take the new values, else the new ones take their place.</summary>
    public static void RefreshFurniture(List<FurnitureInfo> infos, string spaceId, bool isCopyInfo)
    {
        if (infos == null || World.GetCRoomGrid(spaceId) is not { } grid)
            return;
        foreach (var info in infos)
        {
            if (World.GetCFurnitureData(info.object_id, spaceId) is not { } data)
                continue;
            // It leaves the grid before its record changes, and Place runs only once the new
            // values are in.
            grid.Remove(data.UID);
            if (isCopyInfo)
                data.FurnitureInfo?.Copy(info);
            else
                data.SetFurnitureData(info);
            World.GetCFurnitureTransform(info.object_id, spaceId)?.Place();
        }
    }

    /// <summary>An avatar uses props from its bag.</summary>
    public static void AddFurniture(PostAddDynamicFurniture message, string spaceId, List<FurnitureInfo> infos, Action callback)
    {
        // For a user who is no guest here nothing is added, but the callback still runs.
        if (Store.GetGuestInfoByUid(message.userid) is { } avatar)
            foreach (var info in infos)
                AddProp(message, avatar, spaceId, info);
        callback?.Invoke();
    }

    static void AddProp(PostAddDynamicFurniture message, UserAvatarInfo avatar, string spaceId, FurnitureInfo info)
    {
        string id = info.object_id;
        World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, id));
        avatar.OwnFurnitureID ??= [];
        if (!avatar.OwnFurnitureID.Contains(id))
            avatar.OwnFurnitureID.Add(id);
        // For an unknown asset the work ends here: the id is already in OwnFurnitureID and the old
        // entity is gone, but no tie, record or new entity is made.
        if (GetAnimType(info.asset_id) is not { } type)
            return;
        if (type is AnimType.SitItem or AnimType.State)
        {
            // A new map, not an added entry: an avatar uses one such thing at a time. With a in
            // the map and b coming, only b is left, whereas hold_with below would then have both a
            // and b.
            avatar.interacted_by = new()
            {
                [id] = new() { interact_furniture_pos_index = message.pose_index, interact_furniture_anim_index = message.anim_index },
            };
            // Only an avatar that sits or poses is taken off the grid; one that merely holds
            // something stays on it.
            World.GetCRoomGrid(Store.SpaceId)?.RemoveStrict(RoomEntityFactory.GetEntityUid(Store.SpaceId, avatar.userid));
        }
        else if (type == AnimType.HeldItem)
        {
            (avatar.hold_with ??= [])[id] = new();
        }
        GiveTo(info, type, avatar.userid);
        // Told twice, it is still one thing.
        Store.RoomInfo.DeleteFurnitureInfo(id);
        Store.RoomData.AddFurnitureInfo(info);
        RoomEntityFactory.CreateFurnitureEntity(id, spaceId, info.asset_id, false);
    }

    /// <summary>
    /// The furniture's side is the reverse of the avatar's: what stands in the avatar's
    /// interacted_by gets the user in hold_with, and a held item gets him in interacted_by. Other
    /// types get no tie.
    /// </summary>
    static void GiveTo(FurnitureInfo info, AnimType type, string userId)
    {
        if (type is AnimType.SitItem or AnimType.State)
            (info.hold_with ??= [])[userId] = new();
        else if (type == AnimType.HeldItem)
            (info.interacted_by ??= [])[userId] = new();
    }

    /// <summary>What somebody brings along onto the stage.</summary>
    public static void UpStageAddFurniture(string userId, string spaceId, List<FurnitureInfo> infos, Action callback)
    {
        World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, userId));
        foreach (var info in infos ?? [])
        {
            // An unknown asset is skipped, and the rest of the list still comes.
            if (GetAnimType(info.asset_id) is not { } type)
                continue;
            GiveTo(info, type, userId);
            // In these two room types the thing also goes into the list of RoomInfo, besides the
            // record that is added to RoomData below.
            if (Store.RoomType is RoomType.Event or RoomType.POI)
                Store.RoomInfo?.GetAllFurnitureInfos()?.Add(info);
            World?.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomData?.AddFurnitureInfo(info);
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, info.object_id));
            RoomEntityFactory.CreateFurnitureEntity(info.object_id, spaceId, info.asset_id, false);
        }
        callback?.Invoke();
    }
}
