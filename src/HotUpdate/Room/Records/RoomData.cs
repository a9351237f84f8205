/*
 * Keeps the state of one room after the server's reply was taken apart, and answers questions
 * about permissions, flowers, people and friendship. The constructor takes over the reply's parts,
 * many of which may be null, so the methods check before they read. Flowers are judged from two
 * sources joined by object id: their growth in FlowerInfos and their place in RoomInfo. People are
 * likewise held twice, as users here and as avatars in RoomInfo, and both lists have to change
 * together.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json;

namespace App.Data.Models;

/// <summary>Everything that is known of a room of people. Its parts are those of the reply.</summary>
public partial class RoomData : IRoomData
{
    const int OnlyFriends = 1;

    public Dictionary<string, int> notePermissionMap;
    public RoomExtraData RoomExtraData;
    public SpaceLevelInfo SpaceLevelInfo;
    public SpaceBuffInfo SpaceBuffInfo;
    public RoomInfoNew RoomInfo;
    public List<room_user_info> UserInfos;

    /// <summary>
    /// A pair: heardAt is the local time at which serverTime was set, so both are written by the
    /// property alone. Told 1000 when the local clock shows 400, ServerNow gives 1000 + 450 - 400 =
    /// 1050 once that clock shows 450.
    /// </summary>
    long serverTime, heardAt;

    /// <summary>On the server's clock, in milliseconds, as it was last told; 0 while nobody has.</summary>
    public long current_server_time { get => serverTime; set => (serverTime, heardAt) = (value, TimeUtility.GetTimeStamp()); }

    /// <summary>That clock now.</summary>
    public long ServerNow => serverTime <= 0 ? 0 : serverTime + TimeUtility.GetTimeStamp() - heardAt;

    public RoomMeta RoomMeta;
    public List<string> PutFailedItemIds;
    public string PutFailedItemNameKey;
    public int OldToNew;
    public bool IsFromRoomTemp;
    public int GrowthPoints, UnLockSpaceCount;
    public bool HasNewSpace;
    public FlowerInfo FlowerInfos;
    public FlowerInteractionInfo FlowerInteractionInfos;
    public int has_seed;
    [JsonProperty("owned_space_info")] public OwnedSpaceInfo OwnedSpaceInfo;
    public long get_space_timestamp;
    public int is_new_flower_version;
    public bool like_red_point;
    public bool LimitedShopReward;

    /// <summary>1 shows once that the garden rose in rank.</summary>
    public int flower_score_upgrade_tip;
    public InteractionGuideData InteractionGuideData;

    /// <summary>
    /// May be null; read it through RewardInfo, which creates an empty one and keeps it, so changes
    /// made to the result aren't lost.
    /// </summary>
    SpaceRewardInfo rewardInfo;

    [JsonProperty("reward_info")] public SpaceRewardInfo RewardInfo { get => rewardInfo ??= new(); set => rewardInfo = value; }

    /// <summary>
    /// The reply must not be null. Its lists and maps are taken over without copying, so later
    /// changes to them here show in the reply as well.
    /// </summary>
    public RoomData(RoomInfoReceiveMsg reply)
    {
        notePermissionMap = reply.note_permission_map;
        // This part is replaced when missing; others, such as RoomInfo and UserInfos, stay null.
        RoomExtraData = reply.extra ?? new();
        (SpaceLevelInfo, SpaceBuffInfo) = (reply.space_level_info, reply.space_buff_info);
        (RoomInfo, UserInfos) = (reply.space_info, reply.user_list);
        (current_server_time, RoomMeta) = (reply.current_server_time, reply.space_meta);
        (PutFailedItemIds, PutFailedItemNameKey) = (reply.put_failed_item_ids, reply.put_failed_item_name_key);
        (OldToNew, GrowthPoints, UnLockSpaceCount) = (reply.old_to_new, reply.growth_points, reply.room_count);
        HasNewSpace = reply.has_new_room == 1;
        (FlowerInfos, FlowerInteractionInfos) = (reply.flower_info, reply.interaction_info);
        (has_seed, OwnedSpaceInfo, get_space_timestamp) = (reply.has_seed, reply.owned_space_info, reply.get_space_timestamp);
        (is_new_flower_version, like_red_point) = (reply.is_new_flower_version, reply.like_red_point);
        (RewardInfo, LimitedShopReward, InteractionGuideData) = (reply.RewardInfo, reply.LimitedShopReward, reply.InteractionGuideData);
    }

    public string GetSpaceId() => OwnedSpaceInfo?.SpaceId;

    /// <summary>1 lets only friends write notes, 0 everybody.</summary>
    public int GetNotePermissionByUserId(string userId)
    {
        // A null map or a null id is treated like an unknown user.
        if (userId != null && notePermissionMap?.TryGetValue(userId, out int permission) == true)
            return permission;
        YLog.Error("no note permission for user " + userId);
        // An unknown user gets the stricter of the two values.
        return OnlyFriends;
    }

    public void SetNotePermissionByUserId(string userId, int permission)
    {
        // Changes known users and adds none, so an id that the server didn't send is logged and
        // left out.
        if (userId != null && notePermissionMap?.ContainsKey(userId) == true)
            notePermissionMap[userId] = permission;
        else
            YLog.Error("no note permission for user " + userId);
    }

    /// <summary>
    /// Without a scene message the id is null, which logs an error and gives 1.
    /// </summary>
    public int GetMainUserNotePermission() => GetNotePermissionByUserId(DataManager.Instance.RoomDataModule.RoomSceneMsg?.userId);

    public FlowerDetail GetFlowerDetailByObjectId(string objectId) =>
        objectId == null ? null : FlowerInfos?.flower_detail_new?.GetValueOrDefault(objectId);

    /// <summary>
    /// Goes by the status alone. HasMatureFlowers is wider and narrower at once: it also counts a
    /// withering flower at stage 0, but needs a spaceIndex of 0 or more.
    /// </summary>
    public bool FlowerIsMature(string objectId) => GetFlowerDetailByObjectId(objectId)?.status == FlowerDetail.Mature;

    /// <summary>Among those that are planted.</summary>
    public bool HasMatureFlowers() => FlowerInfos?.flower_detail_new?.Any(f =>
        f.Value is { status: FlowerDetail.Mature } or { status: FlowerDetail.Withering, stage: 0 } && RoomInfo?.GetFlowersInfo(f.Key)?.spaceIndex >= 0) == true;

    /// <summary>
    /// Counts flowers with details, planted or not.
    /// </summary>
    public bool HasFlowers() => FlowerInfos?.flower_detail_new is { Count: > 0 };
    public int GetUnlockFlowerCount() => FlowerInfos?.flower_slot_count ?? 0;

    /// <summary>Free places show only while there are any.</summary>
    public void CheckRoomSlotViewActive(string spaceId)
    {
        // The second test isn't a repetition: the pattern checks the reference, while Unity's own
        // != also rejects an object that was destroyed. With 4 places, 3 planted flowers show the
        // root and 4 hide it.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoom(spaceId)?.RoomSlotRoot is { } root && root != null)
            root.SetActive((RoomInfo?.GetCurRoomFlowerCount() ?? 0) < GetUnlockFlowerCount());
    }

    public void Add2UserAvatarList(UserAvatarInfo avatar, room_user_info user)
    {
        if (avatar == null || user == null)
            return;
        // Old entries of the same id go first, so someone who enters again isn't listed twice; the
        // new entry stands at the end.
        UserInfos?.RemoveAll(u => u?.userid == user.userid);
        UserInfos?.Add(user);
        RoomInfo?.UserAvatarInfos?.RemoveAll(a => a?.userid == avatar.userid);
        RoomInfo?.AddUserAvatarInfo(avatar);
    }

    public void RemoveUserAvatarList(string userId)
    {
        Remove(UserInfos, u => u?.userid == userId);
        Remove(RoomInfo?.UserAvatarInfos, a => a?.userid == userId);

        static void Remove<T>(List<T> list, Predicate<T> isIt) where T : class
        {
            // Takes out the first match, where Add2UserAvatarList clears all of them.
            if (list?.Find(isIt) is { } found)
                list.Remove(found);
            // Null entries are swept out too, even if nobody was found.
            list?.RemoveAll(item => item == null);
        }
    }

    public void AddFurnitureInfo(FurnitureInfo info) => RoomInfo?.AddFurnitureInfo(info);
    /// <summary>
    /// Both must follow each other; somebody who isn't in UserInfos is no friend.
    /// </summary>
    public bool IsFriend(string userId) => GetRoomUserInfo(userId) is { follow_status: 1, followed_status: 1 };
    public IRoomInfo GetRoomInfo() => RoomInfo;
    /// <summary>
    /// Any other kind of IRoomInfo becomes null here.
    /// </summary>
    public void SetRoomInfo(IRoomInfo info) => RoomInfo = info as RoomInfoNew;
    public List<room_user_info> GetUserInfos() => UserInfos;
    public void SetUserInfos(List<room_user_info> infos) => UserInfos = infos;
    public SpaceLevelInfo GetSpaceLevelInfo() => SpaceLevelInfo;
    public SpaceBuffInfo GetSpaceBuffInfo() => SpaceBuffInfo;
    public List<OffStageInfo> GetOffStageAvatarInfos() => RoomInfo?.OffStageAvatarInfos;

    public void CreateOffStageAvatarInfos()
    {
        if (RoomInfo != null)
            RoomInfo.OffStageAvatarInfos = [];
    }

    public bool HasPosConflict() => PutFailedItemIds is { Count: > 0 };
    public room_user_info GetRoomUserInfo(string userId) => UserInfos?.Find(u => u?.userid == userId);

    /// <summary>
    /// The three latest avatars are chosen first and matched with users afterwards, so one without
    /// a user entry shortens the result to two and no fourth moves up.
    /// </summary>
    public List<room_user_info> GetTop3RoomUserInfo() =>
        [.. (RoomInfo?.GetTop3UserAvatarInfosByEnterStageTime() ?? []).Select(a => GetRoomUserInfo(a.userid)).Where(u => u != null)];
}
