/*
 * Keeps track of the people in a room and their ties to furniture. Those on stage have an avatar
 * in RoomInfo, the others an entry in OffStageInfos, while names and online state are looked up
 * separately through Listed. An avatar's OwnFurnitureID, interacted_by and hold_with are separate
 * links to furniture, and the queries differ in which of them they read. For a save,
 * ClearFriendRoomDynamicData moves visitors and their things into away, and BringFriendsBack
 * restores them from there if it fails. The last methods search the entity world for furniture
 * with room left.
 */
using System.Collections.Generic;
using System.Linq;
using App;

// Who is in the room, and what they use.
public partial class RoomDataModule
{
    const int SitItem = 1, Official = 9;

    public UserAvatarInfo GetGuestInfoByUid(string userId) => GetGuestInfoByUid(userId, RoomInfo);
    public UserAvatarInfo GetGuestInfoByUid(string userId, IRoomInfo info) => info?.GetUserAvatarInfos()?.Find(a => a.userid == userId);

    public void RemoveGuestInfo(string userId)
    {
        // A hit proves that RoomInfo and its avatar list exist, so they are used without a check.
        if (GetGuestInfoByUid(userId) is { } guest)
            RoomInfo.GetUserAvatarInfos().Remove(guest);
    }

    public bool RoomIsOnStageByUid(string userId) => GetGuestInfoByUid(userId) != null;
    /// <summary>
    /// Being on stage or off stage both count as being in the room.
    /// </summary>
    public bool UserIsInRoomByUserId(string userId) => RoomIsOnStageByUid(userId) || GetRoomOffStageInfo(userId) != null;
    public OffStageInfo GetRoomOffStageInfo(string userId) => OffStageInfos?.Find(o => o.userid == userId);

    public void AddOffStageInfos(OffStageInfo info)
    {
        if (info == null || RoomData == null)
            return;
        // The list is created through RoomData, which is why a missing RoomData ends the method
        // above.
        if (OffStageInfos == null)
            RoomData.CreateOffStageAvatarInfos();
        // A known user isn't entered twice; the stored entry takes over IsStare and keeps its
        // other values.
        if (GetRoomOffStageInfo(info.userid) is { } known)
            known.IsStare = info.IsStare;
        else
            OffStageInfos?.Add(info);
    }

    public void RemoveOffStageInfos(string userId)
    {
        if (GetRoomOffStageInfo(userId) is { } info)
            OffStageInfos.Remove(info);
    }

    /// <summary>The user stands here and doesn't live here.</summary>
    public bool IsVisitorState() =>
        DataManager.GetMyAvatarInfo()?.uid is { } me && RoomIsOnStageByUid(me) && GetRoomInfo<RoomInfoNew>()?.IsRoomOwnerByUserId(me) != true;

    /// <summary>
    /// False for any room whose info isn't a RoomInfoNew, and when no avatar is listed.
    /// </summary>
    public bool HasGuestInSelfHome() => GetRoomInfo<RoomInfoNew>() is { } info && info.UserAvatarInfos?.Exists(a => !info.IsRoomOwnerByUserId(a.userid)) == true;

    public bool IsMasterInHome() => true;

    /// <summary>While the room is being saved: visitors, and what they brought.</summary>
    readonly List<(UserAvatarInfo Guest, List<FurnitureInfo> Brought)> away = [];

    /// <summary>Visitors go, with what they brought.</summary>
    public void ClearFriendRoomDynamicData()
    {
        // Emptied before any check, so BringFriendsBack can restore no more than the latest
        // clearing.
        away.Clear();
        if (GetRoomInfo<RoomInfoNew>() is not { UserAvatarInfos: { } avatars } info)
            return;
        // ToList takes a snapshot, because avatars shrinks during the loop.
        foreach (var guest in avatars.Where(a => !info.IsRoomOwnerByUserId(a.userid)).ToList())
        {
            List<FurnitureInfo> brought = [];
            foreach (string id in guest.OwnFurnitureID ?? [])
                if (info.AllFurnitureInfos?.Find(f => f.object_id == id) is { } prop)
                {
                    // The prop leaves the room's data but is kept in brought, so that it can
                    // return with its guest. An id without furniture in the room is skipped.
                    info.AllFurnitureInfos.Remove(prop);
                    brought.Add(prop);
                    End(id);
                }
            avatars.Remove(guest);
            away.Add((guest, brought));
            End(guest.userid);
        }

        // Entities are addressed by space and object id together. Without a world there is nothing
        // to destroy, and the data changes stand.
        void End(string id) => RoomMgr.Instance.ECSRoomWorld?.EntityManager.DestroyEntity(RoomEntityFactory.GetEntityUid(SpaceId, id));
    }

    /// <summary>The room couldn't be saved: they are still there. Whose seat has gone stands.</summary>
    public void BringFriendsBack()
    {
        // A guest who is in the room again by now is skipped, along with the things kept for them,
        // so no one appears twice.
        foreach (var (guest, brought) in away)
            if (GetRoomInfo<RoomInfoNew>() is { UserAvatarInfos: { } avatars } info && GetGuestInfoByUid(guest.userid) == null)
            {
                avatars.Add(guest);
                (info.AllFurnitureInfos ??= []).AddRange(brought);
                // Must follow the AddRange: the links are checked against the room's furniture,
                // and a guest's own things would otherwise count as gone.
                KeepOnly(guest.interacted_by, info);
                KeepOnly(guest.hold_with, info);
            }
        // A second call then adds nothing.
        away.Clear();

        static void KeepOnly<T>(Dictionary<string, T> links, RoomInfoNew info)
        {
            // The keys to drop are collected in a list first, since the dictionary is changed
            // while they are gone through. A null dictionary is passed over.
            foreach (string id in links?.Keys.Where(id => info.FindFurnitureInfo(id) == null).ToList() ?? [])
                links.Remove(id);
        }
    }

    public void UpdateUserPropFromDynamicInfo(string userId, FurnitureInfo furniture, FurnitureConf conf)
    {
        if (GetGuestInfoByUid(userId) is not { } avatar)
            return;
        // Both links are replaced, not extended: whatever the avatar owned or used before is
        // forgotten. FurnitureIsInteracting looks at the key alone, so an empty value is enough.
        avatar.OwnFurnitureID = [furniture.object_id];
        avatar.interacted_by = new() { [furniture.object_id] = new() };
    }

    public room_user_info GetRoomUserInfoByUid(string userId) => RoomAllUserInfo?.Find(u => u.userid == userId);
    public room_user_info GetRoomMasterInfo(string userId) => GetRoomUserInfoByUid(userId);

    /// <summary>
    /// Null without a space id, so the getters below fall back to an empty string, false or 0
    /// before a room is known.
    /// </summary>
    room_user_info Listed(string userId) => SpaceId == null ? null : RoomNewDataUtil.GetRoomUserInfo(userId, SpaceId);

    /// <summary>
    /// The notename wins over the nickname unless it is null or empty; a user who isn't listed
    /// gives an empty string.
    /// </summary>
    public string GetUserNameFromDynamic(string userId) =>
        Listed(userId) is not { } user ? "" : !string.IsNullOrEmpty(user.notename) ? user.notename : user.nickname;

    public string GetUserNickNameFromDynamic(string userId) => Listed(userId)?.nickname ?? "";
    public string GetUserIconPath(string userId) => Listed(userId)?.profile ?? "";
    /// <summary>
    /// Any status other than 0 counts as online; a missing status counts as offline.
    /// </summary>
    public bool GetUserIsOnLine(string userId) => Listed(userId)?.online_status is { status: not 0 };
    public long GetUserOnlineStatusTimestamp(string userId) => Listed(userId)?.online_status?.timestamp ?? 0;
    public bool GetUserIsBff(string userId) => Listed(userId)?.is_bff == 1;
    public bool GetUserIsVip(string userId) => Listed(userId)?.vip_type == 1;
    public bool GetUserIsOffice(string userId) => Listed(userId)?.user_type == Official;

    public string GetNickName(string key) => nickNameDic.GetValueOrDefault(key, "");
    public void SetNickName(string key, string name) => nickNameDic[key] = name;

    /// <summary>The user brought it.</summary>
    public (bool, AnimType) IsMyOwnedFurniture(string objectId) =>
        (GetGuestInfoByUid(DataManager.GetMyUid())?.OwnFurnitureID?.Contains(objectId) == true && RoomInfo.FindFurnitureInfo(objectId) != null, AnimType.None);

    /// <summary>
    /// Goes by what an avatar owns, not by interacted_by: a guest sitting on the room's own chair
    /// isn't found through that chair.
    /// </summary>
    public UserAvatarInfo GetDynamicInfoByInteractFurnitureId(string objectId) =>
        RoomInfo?.GetUserAvatarInfos()?.Find(a => a.OwnFurnitureID?.Contains(objectId) == true);

    /// <summary>
    /// Reads hold_with of one user, whereas FurnitureIsInteracting asks whether any avatar has the
    /// id in interacted_by.
    /// </summary>
    public bool FurnitureIsHolding(string userId, string objectId) => GetGuestInfoByUid(userId)?.hold_with?.ContainsKey(objectId) == true;
    public bool FurnitureIsInteracting(string objectId) => FurnitureIsInteracting(objectId, RoomInfo);
    public bool FurnitureIsInteracting(string objectId, IRoomInfo info) => FurnitureIsInteracting(objectId, info?.GetUserAvatarInfos());
    public static bool FurnitureIsInteracting(string objectId, List<UserAvatarInfo> avatars) =>
        avatars?.Exists(a => a.interacted_by?.ContainsKey(objectId) == true) == true;

    public bool FurnitureHasEmptyPos(string uid, string assetId) => RoomAnimHelper.HasEmptySeat(uid, RoomAnimHelper.GetAssetConf(assetId), SpaceId);

    /// <summary>Where an avatar could sit down now.</summary>
    public List<string> FindCanInteractFurnitureEntityList() => FindFurniture(data =>
        data.FurnitureConf?.canInteraction == true && data.AssetConfArtItem?.AnimType == SitItem
        && FurnitureHasEmptyPos(data.UID, data.FurnitureInfo?.asset_id)
        && ((data.FurnitureConf.interactionFlags & RoomConst.cInteractionOnlyGround) == 0 || data.FurnitureInfo?.Position.y == 0));

    /// <summary>Where a creature could.</summary>
    public List<string> FindPlimmoCanInteractFurnitureList() => FindFurniture(data =>
        data.FurnitureConf is { beansPlace: > 0 } conf && (data.FurnitureInfo?.hold_plimmo_with?.Count ?? 0) < conf.beansPlace);

    /// <summary>
    /// Returns the object ids of the space's furniture that passes the test. For sitting, furniture
    /// flagged as ground-only must also lie at height 0. For creatures the holders are counted
    /// against beansPlace: with 2 places and 1 holder it fits, with 2 holders it doesn't.
    /// </summary>
    List<string> FindFurniture(System.Predicate<CFurnitureData> fits)
    {
        var found = new List<string>();
        if (RoomMgr.Instance.ECSRoomWorld is not { RoomEntityMgr: { } entities } world)
            return found;
        foreach (string uid in entities.GetAllFurnitureEntitiy(SpaceId).Keys)
        {
            // The entity list is keyed by entity uid, while callers and GetCFurnitureData work
            // with object ids.
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            // Furniture without data is left out, so a test gets a non-null record, though the
            // record's members may still be null.
            if (world.GetCFurnitureData(id, SpaceId) is { } data && fits(data))
                found.Add(id);
        }
        return found;
    }
}
