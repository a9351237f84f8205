/*
 * Turns a ConflictResult into entries in postDatas. CollectPost2Server_Room puts in the seat or
 * held thing taken, then what ChangeOf gives for the conflicts, then new furniture of one's own,
 * and last the avatar's state. It belongs after RemoveConflicted, which fills the restored records
 * that ChangeOf searches.
 */
using System.Collections.Generic;
using System.Linq;
using static RoomEntityFactory;

public partial struct ConflictResult
{
    /// <summary>Adds what the server has to know; nothing is sent.</summary>
    public readonly void CollectPost2Server_Room(List<PostDynamicData> postDatas, List<FurnitureInfo> restored, bool isPostSelfUserInfo)
    {
        if (postDatas == null || World.GetCRoomSync(Store.SpaceId)?.RoomSyncModuel is not { } sync)
            return;
        string me = DataManager.GetMyUid();
        var type = (AnimType?)AssetConf?.AnimType;
        // Sitting down from standing goes to the very front, before what the caller already had in
        // the list; a change of seats goes to the end.
        if (!IsOwned && Entity != null && type == AnimType.SitItem)
            postDatas.Insert(AvatarChange == AvatarChange.StandToSit ? 0 : postDatas.Count,
                NetManager.Instance.RoomNet.PostDynamicData2Server_AddInteractSeat(me, GetObjectIdByUID(Entity), 0, SeatId));
        if (!IsOwned && Entity != null && type == AnimType.HeldItem)
            postDatas.Add(NetManager.Instance.RoomNet.PostDynamicData2Server_AddInteractHeld(me, GetObjectIdByUID(Entity)));
        // Animations have no Entity and are passed over, as are things of BagType.Other; ChangeOf
        // may still give null.
        foreach (var conflict in Conflicts)
            if (conflict.Entity != null && conflict.FromBag != BagType.Other && ChangeOf(sync, conflict, restored, me) is { } change)
                postDatas.Add(change);
        if (IsOwned && Entity != null
            && World.GetCFurnitureData(GetObjectIdByUID(Entity), GetSpaceIdByUID(Entity))?.FurnitureInfo is { } added)
            postDatas.Add(sync.PostDynamicData2Server_AddDynamicFurniture(added, type ?? AnimType.None));
        // A HeldItem counts here when it has no Entity, as && binds tighter than ||. However many
        // conditions hold, one entry is added.
        if (isPostSelfUserInfo || AvatarChange == AvatarChange.SitToStand || type is AnimType.Expression or AnimType.Pose
            || type == AnimType.HeldItem && Entity == null
            || Conflicts.Exists(c => c.AnimType is AnimType.Expression or AnimType.Pose))
            postDatas.Add(sync.PostDynamicData2Server_UserAvatarInfo(false));
    }

    static PostDynamicData ChangeOf(RoomSyncBase sync, ConflictItem conflict, List<FurnitureInfo> restored, string me)
    {
        string id = GetObjectIdByUID(conflict.Entity);
        if (conflict.FromBag == BagType.Self && conflict.IsSeat)
            return sync.PostDynamicData2Server_RemoveDynamicFurniture(conflict.AssetId, id, false, conflict.FurnitureType);
        // Other was left out by the caller, so this takes held things from the bag, and also those
        // of the room when there is no restored list.
        if (conflict.FromBag == BagType.Self || !conflict.IsSeat && restored == null)
            return sync.PostDynamicData2Server_RemoveBagHeld(id, conflict.AssetId, me, false);
        // IsSeat is asked first because restored may still be null for a seat. A seat of the room
        // gives null, so nothing is added for it.
        return !conflict.IsSeat && restored.Find(r => r.object_id == id) is { } thing
            ? sync.PostDynamicData2Server_RestoreHeld(thing, me, false) : null;
    }
}
