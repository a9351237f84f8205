/*
 * Finds seats and standing places for avatars and makes room for them, using the grid of a space
 * together with the records in Store. GuestEnterFun only asks the server, after checking that a
 * place can be had. For the room's owners, RefreshRoomMasterAvatar first tries to keep the seat
 * through StaysSeated, then RoomAnimHelper.TrySetAnimation, and at last TrySetAvatar, which may
 * throw things out. HideAllAvatarAndOwnFurniture takes the avatars out of the world and puts held
 * room furniture back on the grid. Records, entities and grid are separate, so a change often has
 * to be made in more than one of them.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using static BaseRoomStateMachine;

// Where avatars find a place, and what has to go for them.
public static partial class RoomUtil
{
    /// <summary>
    /// MostOthers is still allowed: 18 pass and 19 are refused. LongStay is in seconds, as the
    /// clock is divided by 1000 before EnterStageTime is taken from it. The last one bounds the
    /// tries of the shrinking search.
    /// </summary>
    const int MostOthers = 18, LongStay = 300, _maxRandomCount = 100;

    /// <summary>Asks the server for a place on the room's stage.</summary>
    /// <param name="furnitureId">On a certain seat; null for anywhere.</param>
    public static void GuestEnterFun(string furnitureId, Action<bool> callback)
    {
        // Each refusal calls the callback with false; otherwise the network call receives it. The
        // search for an empty place is skipped when a certain seat is asked for, and null goes to
        // the server as an empty string.
        if (Store.GetDynamicFriendInfoCount() > MostOthers)
        {
            TellFull();
            callback?.Invoke(false);
        }
        else if (!DataManager.TryGetAssetUserInfo(DataManager.GetMyUid(), out _))
        {
            callback?.Invoke(false);
        }
        else if (furnitureId == null && !HasEmptyRoomPosToAvatar(DataManager.GetMyUid()))
        {
            callback?.Invoke(false);
            TellFull();
        }
        else
        {
            NetManager.Instance.RoomNet.RoomAvatarEnterOrExit("enter", Store.SpaceId, furnitureId ?? "", callback);
        }

        static void TellFull() => UIManager.Instance.ShowMessageWithKey("mine_personalspace_myspace_toast_unabletostanddown");
    }

    /// <summary>Rooms know none.</summary>
    public static bool IsStranger(string userId) => false;

    /// <summary>
    /// Only a test: nothing is reserved and the place found is thrown away. A free seat, an avatar
    /// that has overstayed or a random free spot is enough, tried in that order. Without a grid the
    /// answer is no, even if a seat is free.
    /// </summary>
    public static bool HasEmptyRoomPosToAvatar(string userId)
    {
        if (World?.GetCRoomGrid(Store.SpaceId) is not { HasRoomGrid: true } grid)
            return false;
        var conf = RoomNewDataUtil.GetAvatarConf(userId);
        return FindBestFurnitureEntity() != null || RoomAvatarsContainOvertime()
            || grid.TryRandomPosition(new(), conf.size, conf.StackType, default, FaceDirection.FaceY, null, false, out _, false, default);
    }

    public static string FindBestFurnitureEntity() => Store.FindCanInteractFurnitureEntityList()?.FirstOrDefault();

    /// <summary>Somebody has been here long enough to make place.</summary>
    public static bool RoomAvatarsContainOvertime() => Store.RoomInfo?.GetUserAvatarInfos()
        ?.Exists(a => a.userid != Store.Uid && TimeUtils.GetUtcTimeStamp() / 1000 - a.EnterStageTime > LongStay) == true;

    public static bool TryRandomPosition(Cells position, Cells size, StackType stackType, FurniturePlacement candidate,
        FaceDirection facing,
        bool nearest, string spaceId, out FurniturePlacement placement, bool onlyGround, Cells checkSize)
    {
        placement = default;
        // Null leaves the rotation open for things that face along y; others are held to Zero.
        ObjRotation? rotation = facing == FaceDirection.FaceY ? null : ObjRotation.Zero;
        return World?.GetCRoomGrid(spaceId)?.TryRandomPosition(
            new(), size, stackType, candidate, facing, rotation, nearest, out placement, onlyGround, checkSize) == true;
    }

    /// <summary>A place with as much room around as there is: first for the whole thing, at last for one cell.</summary>
    public static bool TryRandomPositionRecursive(Cells size, StackType stackType, FurniturePlacement candidate, FaceDirection facing,
        bool nearest, string spaceId, out FurniturePlacement placement, bool onlyGround)
    {
        var (x, z) = (size.x, size.z);
        // The size to place stays the same; only the free area asked for around it shrinks, by one
        // cell a side. For 4 by 6 the tries are 4x6, 3x5, 2x4, 1x3, 1x2 and 1x1, as a side that
        // reaches 0 is raised to 1 while the other is still above 0. A size with both sides 0 gets
        // no try.
        for (int attempt = 0; attempt < _maxRandomCount && (x > 0 || z > 0); attempt++, x--, z--)
        {
            (x, z) = (Math.Max(x, 1), Math.Max(z, 1));
            if (TryRandomPosition(default, size, stackType, candidate, facing, nearest, spaceId, out placement, onlyGround, new(x, 1, z)))
                return true;
        }
        placement = default;
        return false;
    }

    /// <summary>
    /// Both results keep their defaults, 0 and false, when there is no world or no grid.
    /// </summary>
    public static bool TryRandomOrnamentPosition(string uid, out int spaceIndex, out bool isLeft)
    {
        (spaceIndex, isLeft) = (0, false);
        return World?.GetCRoomGrid(RoomEntityFactory.GetSpaceIdByUID(uid))?.RandomPlaceOrnament(uid, out spaceIndex, out isLeft) == true;
    }

    /// <summary>What is in the way of something of that size.</summary>
    public static HashSet<string> VacateCandidate(Cells size, string spaceId) => World?.GetCRoomGrid(spaceId)?.VacateCandidateY(size) ?? [];

    public static HashSet<string> VacateCandidate(FurnitureInfo info, string spaceId) =>
        VacateCandidate(RoomNewDataUtil.GetSize(info.asset_id), spaceId);

    /// <summary>What stood on it finds a new place, or leaves.</summary>
    public static void RemoveJustOne(string uid, string _, out HashSet<string> dropped, out HashSet<string> moved)
    {
        (dropped, moved) = (null, null);
        // Both sets stay null when the entity or the grid is missing, so callers must expect null
        // and not just empty sets.
        if (World?.EntityManager.FindEntity(uid) == null
            || World.GetCRoomGrid(RoomEntityFactory.GetSpaceIdByUID(uid)) is not { HasRoomGrid: true } grid)
            return;
        grid.RemoveJustOne(uid, out dropped, out moved);
        Messenger.Broadcast(MsgType.FurnitureEntityDestroy, uid);
        // Dropped things lose their entities. Moved ones already have new places in the grid,
        // which are copied into their data here; without that, data and grid would disagree.
        foreach (string lost in dropped ?? [])
            World.DestroyEntity(lost);
        foreach (string other in moved ?? [])
            if (World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(other), grid.SpaceId) is { } data)
                data.Placement = grid.GetInfo(other).Placement;
    }

    /// <summary>It stands in the room, and isn't bought yet.</summary>
    public static bool IsNonPurchasedSkuObjectId(string objectId) => objectId?.Contains("sku_") == true;

    /// <summary>
    /// The world is searched by uid, while the holding record is kept by object id, hence the
    /// conversion. The result holds uids.
    /// </summary>
    public static List<string> GetHeldFurnitureList(string avatarId, string spaceId) =>
        [.. World.RoomEntityMgr.GetAllFurnitureEntitiy(spaceId).Keys
        .Where(uid => Store.FurnitureIsHolding(avatarId, RoomEntityFactory.GetObjectIdByUID(uid)))];

    /// <summary>A free seat, else a place to stand: what is in the way leaves the room.</summary>
    public static void TrySetAvatar(UserAvatarInfo avatar, string spaceId)
    {
        foreach (string uid in World.RoomEntityMgr.GetAllFurnitureEntitiy(spaceId).Keys)
        {
            string id = RoomEntityFactory.GetObjectIdByUID(uid);
            // A seat qualifies only if it has conf and record, isn't a FurnitureInfoOutRoom, is a
            // SitItem, is used by nobody and stands at height 0. The first one found is taken.
            // Only the avatar's record is changed here, not its entity.
            if (World.GetCFurnitureData(id, spaceId) is not { FurnitureConf: not null, FurnitureInfo: { } info } data
                || info is FurnitureInfoOutRoom || data.AssetConfArtItem?.AnimType != (int)AnimType.SitItem
                || Store.FurnitureIsInteracting(id) || data.GetCoord.y != 0)
                continue;
            (avatar.interacted_by ??= [])[id] = new();
            avatar.Position = data.GetCoord;
            return;
        }
        // No seat was free, so what blocks an A-pose loses both its entity and its record before a
        // standing place is sought.
        foreach (string uid in VacateCandidate(HumanAnimGroup.APoseSize, spaceId))
        {
            World.DestroyEntity(uid);
            Store.Remove(RoomEntityFactory.GetObjectIdByUID(uid));
        }
        RoomAnimHelper.TrySetAnimation(avatar, spaceId);
    }

    /// <summary>The room was changed: its owners find their places again.</summary>
    public static void RefreshRoomMasterAvatar()
    {
        string spaceId = Store.SpaceId;
        // Owners are moved only while the room waits for input; in another state nothing happens.
        if (World?.GetCRoomStateMachine(spaceId)?.CurState != StateType.WaitInputOperateState
            || Store.GetRoomInfo<RoomInfoNew>()?.UserIdsList is not { } owners)
            return;
        foreach (string owner in owners)
            RefreshRoomMasterAvatar(owner, spaceId);
        // A separate pass, so the grid keeps the owners' entries until the last of them has been
        // handled.
        foreach (string owner in owners)
            World.GetCRoomGrid(spaceId)?.RemoveStrict(RoomEntityFactory.GetEntityUid(spaceId, owner));
    }

    public static void RefreshRoomMasterAvatar(string userId, string spaceId)
    {
        if (Store.RoomInfo?.FindUserAvatarInfo(userId) is not { } avatar)
            return;
        // The thing in use comes first, else the first of the avatar's own things. If its record
        // is gone from the room, the link is cleared and a new place is sought; if it exists, the
        // avatar may stay on it.
        string used = avatar.interacted_by?.Keys.FirstOrDefault() ?? avatar.OwnFurnitureID?.FirstOrDefault();
        if (used != null && Store.RoomInfo.FindFurnitureInfo(used) is not FurnitureInfo)
            avatar.interacted_by = [];
        else if (used != null && Store.RoomInfo.FindFurnitureInfo(used) is FurnitureInfo seat && StaysSeated(avatar, seat, spaceId))
            return;
        if (!RoomAnimHelper.TrySetAnimation(avatar, spaceId))
            TrySetAvatar(avatar, spaceId);
    }

    /// <summary>
    /// True when the avatar keeps its seat, with its position set to the seat's. False sends the
    /// caller on to look for another place. The seat itself may be moved, or even deleted, on the
    /// way.
    /// </summary>
    static bool StaysSeated(UserAvatarInfo avatar, FurnitureInfo seat, string spaceId)
    {
        var conf = RoomNewDataUtil.GetConf(seat.asset_id);
        if (conf == null || RoomAnimHelper.GetAssetConf(seat.asset_id) is not { } art)
        {
            // Without conf or art the fit can't be checked, so the recorded position is taken as
            // it is.
            avatar.Position = seat.Position;
            return true;
        }
        if (!RoomAnimHelper.IsSitItemOrState((AnimType)art.AnimType) || World.GetCRoomGrid(spaceId) is not { HasRoomGrid: true } grid)
            return false;
        // The seat must be out of the grid first, or its own cells would count as occupied in the
        // checks below.
        grid.RemoveStrict(RoomEntityFactory.GetEntityUid(spaceId, seat.object_id));
        var placement = new FurniturePlacement { Position = seat.Position, Direction = seat.Direction, Rotation = seat.Rotation };
        bool isPier = GridHelper.Test(conf.StackType, StackType.IsPier);
        if (grid.CheckRange(conf.size, placement, isPier, FaceDirection.None) != GridHelper.RangeStrategy.Allright
            || !grid.CheckSpace(conf.size, placement, conf.StackType))
        {
            // The old spot no longer fits, so a random one is tried. If there is none, the seat
            // leaves the room and the avatar has to find another place.
            if (!grid.TryRandomPosition(
                new(), conf.size, conf.StackType, default, (FaceDirection)conf.faceDirection, null, false, out var found, false, default))
            {
                DelBagFurniture(seat.object_id, spaceId, avatar);
                return false;
            }
            (seat.Position, seat.Rotation) = (found.Position, found.Rotation);
        }
        avatar.Position = seat.Position;
        // Only a seat that isn't among the avatar's own things has its transform placed again.
        if (avatar.OwnFurnitureID?.Contains(seat.object_id) != true)
            World.GetCFurnitureTransform(seat.object_id, spaceId)?.Place();
        return true;
    }

    /// <summary>Back into its owner's bag.</summary>
    public static void DelBagFurniture(string objectId, string spaceId, UserAvatarInfo avatar)
    {
        avatar?.RemoveOwned(objectId, spaceId);
        Store.RoomInfo?.DeleteFurnitureInfo(objectId);
        World?.DestroyEntity(RoomEntityFactory.GetEntityUid(Store.SpaceId, objectId));
    }

    /// <summary>While somebody decorates. The records stay, and what was held stands in the room again.</summary>
    public static void HideAllAvatarAndOwnFurniture(string spaceId)
    {
        var putBack = new List<string>();
        // Avatars and keys are copied into arrays first, since entries are removed from hold_with
        // during the loop.
        foreach (var avatar in Store.RoomInfo?.GetUserAvatarInfos()?.ToArray() ?? [])
        {
            foreach (string id in avatar.hold_with?.Keys.ToArray() ?? [])
                if (World.GetCHeldAnim(id, spaceId) is { } held)
                {
                    held.Stop(true);
                    if (avatar.OwnFurnitureID?.Contains(id) == true)
                    {
                        // The avatar's own thing loses its entity but stays in hold_with, so the
                        // record still names it. A thing of the room is instead taken out of both
                        // records, the holder's and its own, and noted for putting back.
                        World.DestroyEntity(held.UID);
                        continue;
                    }
                    avatar.hold_with.Remove(id);
                    putBack.Add(id);
                    if (World.GetCFurnitureData(id, spaceId)?.FurnitureInfo is { } thing)
                        thing.interacted_by?.Remove(avatar.userid);
                }
            foreach (string id in avatar.interacted_by?.Keys.ToArray() ?? [])
            {
                World.GetCSitAnim(avatar.userid, spaceId)?.Stop();
                // The seat stays in the avatar's record; only one that came from a bag loses its
                // entity.
                if (CheckEntitySource(id, spaceId) == FurnitureSource.FurnitureSourceFromBag)
                    World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, id));
            }
            World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, avatar.userid));
        }
        // Done after the loop, when the avatars' entities have been destroyed. The view follows
        // only if the grid accepts the thing at its recorded placement.
        foreach (string id in putBack)
            if (World.GetCFurnitureData(id, spaceId) is { FurnitureConf: { } conf } data
                && World.GetCRoomGrid(spaceId)?.Place(
                    data.UID, data.Placement, new() { Size = conf.size, StackType = conf.StackType }, false) == true)
                World.GetCFurnitureView(id, spaceId)?.SyncPos(data.UID, false);
    }
}
