/*
 * Turns a room reply into the module's state. SetRoomInfoV_New parses the JSON and hands the reply
 * to SetRoomInfoV_New_, which wraps it in a RoomData and passes that to SetRoomInfo; there it is
 * stored, then mended, then given owners. Some steps read or write the shared
 * DataManager.Instance.RoomDataModule and others this instance, so a change must keep the two
 * apart. The setters further down alter colours, music and light in a room that is already stored.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App;
using AssetCfg;
using DovFramework;

// A room's data arrives, is mended and gets its colours.
public partial class RoomDataModule
{
    const int Seat = 1, Pose = 5, Stands = 2;

    /// <summary>
    /// Null means an empty string, JSON that reads as null, or an exception. The catch also covers
    /// SetRoomInfoV_New_, so null can come back after RoomData has been replaced.
    /// </summary>
    public RoomInfoReceiveMsg SetRoomInfoV_New(string json)
    {
        if (string.IsNullOrEmpty(json))
            return null;
        try
        {
            return Json.Read<RoomInfoReceiveMsg>(json) is { } reply ? SetRoomInfoV_New_(reply) : null;
        }
        catch (Exception e)
        {
            YLog.Error(e, "SetRoomInfoV_New");
            return null;
        }
    }

    public RoomInfoReceiveMsg SetRoomInfoV_New_(RoomInfoReceiveMsg reply)
    {
        Msg2Info(reply, out var info);
        var data = new RoomData(reply);
        var shown = DataManager.Instance.RoomDataModule;
        // One new object goes into both the reply and the data, so whoever uses the returned reply
        // sees the same owner space. It is made when the data has none.
        data.OwnedSpaceInfo ??= reply.owned_space_info = new() { SpaceId = shown.Uid, SpaceType = (int)RoomType.Personale };
        SetRoomInfo(data);
        SetOnlineStatusData(reply.user_list);
        shown.RoomInfoIsReady = true;
        // Another kind of room info leaves the previous maximum standing.
        if (info is RoomInfoNew room)
            _maxPlimmoCount = room.PlimmoMaxCount;
        // Both broadcasts come last, so that listeners find the room stored and marked ready.
        Messenger.Broadcast(MsgType.StartTheBuffCountdown);
        Messenger.Broadcast(MsgType.RoomRankingRedDotChange, data.like_red_point);
        return reply;
    }

    /// <summary>
    /// The data must be stored first: the two steps after it take no argument and read the room
    /// from the module.
    /// </summary>
    public void SetRoomInfo(IRoomData data)
    {
        RoomData = data;
        RemoveEroorData();
        SetDefaultOwnerUserId();
    }

    /// <summary>When the server couldn't place something, only the owners stay on stage.</summary>
    public void RemoveEroorData()
    {
        if (PersonalRoomData is not { RoomInfo: { } info } data)
            return;
        // This happens with or without a conflict: an avatar that has furniture of its own loses
        // its stored animations.
        foreach (var avatar in info.UserAvatarInfos ?? [])
            if (avatar.OwnFurnitureID is { Count: > 0 })
            {
                avatar.PersistentAnimation?.Clear();
                avatar.PoseAnimation?.Clear();
            }
        if (!data.HasPosConflict())
            return;
        // Things are looked up in this module's info but deleted from the shared module's room.
        var shown = DataManager.Instance.RoomDataModule.RoomInfo;
        foreach (string id in data.PutFailedItemIds)
        {
            if (info.FindFurnitureInfo<FurnitureInfo>(id) is not { } furniture)
                continue;
            // An owner who held the failed seat takes over its place and stands there, because the
            // seat itself is deleted below. The first owner among the holders is chosen; other
            // holders aren't moved.
            if (AssetConfig<AssetConfArtItem>.Get(furniture.asset_id)?.AnimType is Seat or Pose
                && furniture.hold_with?.Keys.FirstOrDefault(info.IsRoomOwnerByUserId) is { } owner && info.FindUserAvatarInfo(owner) is { } sitter)
            {
                (sitter.Position, sitter.Rotation, sitter.Direction) = (furniture.Position, furniture.Rotation, furniture.Direction);
                sitter.AvatarAnimIndex = Stands;
                sitter.interacted_by?.Clear();
            }
            shown?.DeleteFurnitureInfo(id);
        }
        // FindAll builds a separate list, so guests can be removed from UserAvatarInfos during the
        // loop. What a guest used or held is deleted along with the guest.
        foreach (var guest in info.UserAvatarInfos?.FindAll(a => !info.IsRoomOwnerByUserId(a.userid)) ?? [])
        {
            foreach (string id in (guest.interacted_by?.Keys ?? Enumerable.Empty<string>()).Concat(guest.hold_with?.Keys ?? Enumerable.Empty<string>()))
                shown?.DeleteFurnitureInfo(id);
            info.UserAvatarInfos.Remove(guest);
        }
    }

    /// <summary>In one's own room everything is one's own.</summary>
    public void SetDefaultOwnerUserId()
    {
        var shown = DataManager.Instance.RoomDataModule;
        if (shown.RoomType != RoomType.Personale)
            return;
        // Furniture without a PrivateRoomItem entry keeps the owner it came with.
        foreach (var furniture in RoomInfo?.GetAllFurnitureInfos() ?? [])
            if (AssetConfig<PrivateRoomItem>.Get(furniture.asset_id) != null)
                furniture.owner_userid = shown.Uid;
    }

    public static void SetOnlineStatusData(List<room_user_info> users)
    {
        // A null or empty list leaves the known statuses alone. A user without online_status is
        // reported with status 0 and timestamp 0.
        if (users is { Count: > 0 })
            OnlineStatusManager.Instance.UpdateOnlineStatus([.. users.Select(u => new UserOnlineStatusInfo
            {
                UserId = u.userid, Status = u.online_status?.status ?? 0, Timestamp = u.online_status?.timestamp ?? 0,
            })]);
    }

    /// <summary>Halves go to the even neighbour.</summary>
    static ColorParam ToParam(Color color)
    {
        return new() { r = Channel(color.R), g = Channel(color.G), b = Channel(color.B), a = Channel(color.A) };

        // Clamping first keeps the result within 0 to 255: 1.2 becomes 1 and gives 255, while 0.5
        // gives 127.5 and is rounded to 128.
        static int Channel(float value) => (int)MathF.Round(Math.Clamp(value, 0, 1) * 255, MidpointRounding.ToEven);
    }

    /// <summary>
    /// Recolours a floor that exists; a cube without one stays as it is. The wall and background
    /// setters keep the same rule.
    /// </summary>
    public void SetSpaceFloor(RoomSpaceInfo space, Color color)
    {
        if (space?.Floor is { } floor)
            floor.colorParam = ToParam(color);
    }

    public void SetSpaceWallLeft(RoomSpaceInfo space, Color color)
    {
        if (space?.WallLeft is { } wall)
            wall.colorParam = ToParam(color);
    }

    public void SetSpaceWallRight(RoomSpaceInfo space, Color color)
    {
        if (space?.WallRight is { } wall)
            wall.colorParam = ToParam(color);
    }

    public void SetBackground(Color color)
    {
        if (GetRoomInfo<RoomInfoNew>()?.BackGround is { } background)
            background.colorParam = ToParam(color);
    }

    public void SetBackgroundMusicUrl(string assetId, string objectId, bool checkOwner)
    {
        if (RoomInfo is RoomInfoNew info)
            SetOnly(info.BackgroundMusic ??= [], assetId, objectId, checkOwner);
    }

    /// <summary>
    /// The userId is applied after SetOnly, so a given one replaces whatever owner SetOnly left; an
    /// empty one leaves that owner.
    /// </summary>
    public void SetLight(string assetId, string objectId, string userId, bool checkOwner)
    {
        if (RoomInfo is not RoomInfoNew info)
            return;
        var light = SetOnly(info.Light ??= [], assetId, objectId, checkOwner);
        if (!string.IsNullOrEmpty(userId))
            light.owner_userid = userId;
    }

    /// <summary>
    /// Keeps the room's single entry at index 0 and returns it. An empty list gets a new entry
    /// owned by the current user; an existing entry changes its owner here just when checkOwner is
    /// set, but takes the new ids either way.
    /// </summary>
    static T SetOnly<T>(List<T> list, string assetId, string objectId, bool checkOwner) where T : RoomObjInfo, new()
    {
        if (list.Count == 0)
        {
            list.Add(new() { owner_userid = DataManager.GetMyUid() });
        }
        else if (checkOwner)
        {
            // The tips need the entry while it still has its old owner and ids, so this must
            // precede the assignments.
            RoomTool.ShowReturnFurnitureTips(list[0]);
            list[0].owner_userid = DataManager.GetMyUid();
        }
        (list[0].asset_id, list[0].object_id) = (assetId, objectId);
        return list[0];
    }

    /// <summary>The local flags have changed already.</summary>
    public void SaveRoomExtraData(Dictionary<string, object> flags) => HttpUtility.CommonHttpPostRequest<RoomExtraData>(
        "api/proxy/userspace/mile/extra_data_update", new() { ["space_id"] = SpaceId, ["extra"] = flags });
}
