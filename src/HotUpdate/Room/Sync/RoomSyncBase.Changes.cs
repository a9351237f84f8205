/*
 * Applies a change that has arrived to the room on this device. ProcessSingleMsg picks the case by
 * type, reads the payload into its class and passes it to RoomSyncFacade or to one of the
 * handlers. Those bring the stored room data and the entities in the world up to date, and some
 * then broadcast so that the interface follows. A payload that reads as null generally changes
 * nothing.
 */
using System.Linq;
using App;
using AssetCfg;
using Newtonsoft.Json.Linq;

// One change at a time.
public abstract partial class RoomSyncBase
{
    /// <summary>
    /// The out_type of somebody pushed off the stage. It matters only when that somebody is the
    /// user, who is then told.
    /// </summary>
    const int OwnPlaceTaken = 1;

    public void ProcessSingleMsg(UserSpaceOnTheFlyMsg message, UserSpaceOnTheFlyItemMsg item, bool onlyRecycle)
    {
        // Two ids are in play: space is the one the message names, SpaceId the one this object
        // serves. The cases below differ in which they pass on, so check it when moving code
        // between them.
        var (data, space) = (item.OptData, message.SpaceId);
        // There is no default case: a type not listed is ignored without a word, so a new kind of
        // change needs a case here.
        switch (TypeOf(item))
        {
            case RoomDataSyncType.FurnitureDataChange:
                if (Read<FurnitureInfo>((data as JObject)?["furn_data"]) is { } changed)
                    RoomSyncFacade.RefreshFurniture([changed], SpaceId, true);
                break;
            case RoomDataSyncType.FurnitureRecycle:
                // The final true marks a push, which makes RecycleFurnitureProgress refresh the
                // user's own avatar too, whatever onlyRecycle says.
                if (Read<GetRemoveDynamicFurniture>(data) is { } removed)
                    RecycleFurnitureProgress(removed, onlyRecycle, true);
                break;
            case RoomDataSyncType.AvatarDataChange:
                if (Read<UserAvatarInfo>(data) is { } avatar)
                {
                    HandleSyncPoseAndExpressionSound(avatar, space);
                    RoomSyncFacade.RefreshAvatar(avatar, SpaceId);
                }
                break;
            case RoomDataSyncType.AvatarEnterRoom:
                // Only adding the avatar depends on a readable payload; the friend list is
                // refreshed either way.
                if (Read<AvatarEnterRoomMsgData>(data) is { } entered)
                    RoomSyncFacade.AddAvatar(entered.user_avatar_info, entered.room_user_info, null, true);
                Messenger.Broadcast(MsgType.RefreshRoomFriendUI);
                break;
            case RoomDataSyncType.AvatarOutRoom:
                if (Read<AvatarExitRoomMsgDataPush>(data) is { } exited)
                    OnAvatarOutRoom(exited, space);
                break;
            case RoomDataSyncType.RefreshRoom:
                SetRoomDataAndReloadRoom(data, false);
                Messenger.Broadcast<IRoomInfo>(MsgType.RoomStaticInfoUpdate, null);
                break;
            case RoomDataSyncType.AvatarInteractFurniture:
                if (Read<PostInteractStaticFurniture>(data) is { } use)
                    OnAvatarInteract(use);
                break;
            case RoomDataSyncType.PlaceDynamicFurniture:
                // Both the prop and a non-empty user id are required, as the callback and the
                // sound below need to know whose it is.
                if (Read<PostAddDynamicFurniture>(data) is { furniture_info: { } prop, userid: { Length: > 0 } user } placed)
                {
                    // The avatar is refreshed from the callback given to AddFurniture.
                    // RefreshAgain looks the record up when it runs, so it uses the state of that
                    // moment and does nothing if the user has gone.
                    RoomSyncFacade.AddFurniture(placed, space, [prop], () => RefreshAgain(user));
                    HandleSyncPropSound(prop, space, user);
                }
                break;
            case RoomDataSyncType.RoomDeleted:
                OnRoomDeleted();
                break;
            case RoomDataSyncType.UserEnterRoom:
                if (Read<UserEnterRoomMsgData>(data) is { } visitor)
                    OnUserEnterRoom(visitor);
                break;
            case RoomDataSyncType.UserOutRoom:
                if (Read<UserExitRoomMsgDataPush>(data) is { } left)
                    OnUserOutRoom(left, space);
                break;
            case RoomDataSyncType.RemoveBagHeld:
                if (Read<PostStopHeld>(data)?.furn_data is { } bagItem)
                    RoomSyncFacade.RemoveFurniture([bagItem.object_id], space);
                break;
            case RoomDataSyncType.RestoreHeld:
                if (Read<PostStopHeld>(data) is { furn_data: { } restored, userid: var holder })
                {
                    // Taken out of the holder's hand first, so the record no longer lists the
                    // thing as held when the furniture is refreshed.
                    RoomDataModule.RoomInfo?.FindUserAvatarInfo(holder)?.hold_with?.Remove(restored.object_id);
                    RoomSyncFacade.RefreshFurniture([restored], space, true);
                }
                break;
            case RoomDataSyncType.PlimmoSave:
                if (Read<PlimmoSyncInfo>(data) is { } creatures
                    && World.GetCRoomDataModuleData(space)?.RoomDataModule?.RoomInfo is RoomInfoNew room)
                {
                    // The order counts: the old creatures go while the old list is still stored,
                    // and the new ones load after it has been replaced. If the space has no
                    // RoomInfoNew, the old ones stay.
                    DestroyCreatures();
                    room.PlimmoInfos = creatures.all_plimmo_infos;
                    LoadCreatures(space);
                }
                break;
            case RoomDataSyncType.RoommateChanged:
                OnRoommateChanged(data);
                break;
            case RoomDataSyncType.RoomFlowerSave:
                OnRoomFlowerSaveSync(data);
                break;
            case RoomDataSyncType.AvatarDressUpate:
                // A missing userId arrives as null, which OnAvatarDress logs and turns away.
                OnAvatarDress((string)(data as JObject)?["userId"], space);
                break;
            case RoomDataSyncType.RoomChange:
                OnRoomChange(data);
                break;
            case RoomDataSyncType.InterActionResult:
                OnInterActionResultSync(data);
                break;
        }
    }

    // Written where the creatures are.
    static partial void DestroyCreatures();
    static partial void LoadCreatures(string spaceId);

    void RefreshAgain(string userId)
    {
        if (RoomDataModule.RoomInfo?.FindUserAvatarInfo(userId) is { } avatar)
            RoomSyncFacade.RefreshAvatar(avatar, SpaceId);
    }

    /// <summary>A seat replaces the last one; what is held joins the rest.</summary>
    void OnAvatarInteract(PostInteractStaticFurniture use)
    {
        if (RoomDataModule.RoomInfo?.FindUserAvatarInfo(use.userid) is not { } stored)
            return;
        // The changes go into a copy. The stored record isn't touched here; it is up to
        // RefreshAvatar what becomes of the new version.
        var avatar = CloneUtility.DeepCopyWithJsonConvert(stored);
        // Null means the message says nothing about seats, while an empty collection clears the
        // seat, and without the sitting sound below.
        if (use.interacted_by != null)
            avatar.interacted_by = use.interacted_by;
        // Merged by id: with a stored and b arriving, both are held afterwards; a arriving again
        // replaces the old entry. Nothing is removed here, that is left to RestoreHeld.
        foreach (var (id, hold) in use.hold_with ?? [])
            (avatar.hold_with ??= [])[id] = hold;
        RoomSyncFacade.RefreshAvatar(avatar, SpaceId);
        if (use.interacted_by is { Count: > 0 })
            RoomSound.SitDown();
    }

    void OnAvatarOutRoom(AvatarExitRoomMsgDataPush left, string space)
    {
        // What the leaver had and the leaver go first, then the avatars and furniture they
        // affected are refreshed, so these settle into a room without them.
        RoomSyncFacade.RemoveFurniture(left.remove_furn_list, space);
        RoomSyncFacade.RemoveAvatar(left.out_userid);
        foreach (var avatar in left.affect_avatar_infos ?? [])
            RoomSyncFacade.RefreshAvatar(avatar, SpaceId);
        RoomSyncFacade.RefreshFurniture(left.affect_furn_list, SpaceId, true);
        RoomDataModule.AddOffStageInfos(left.off_stage_avatar_info);
        if (left.out_type == OwnPlaceTaken && left.out_userid == DataManager.GetMyUid())
        {
            UIManager.Instance.ShowMessageWithKey("message_chatsession_center_pushedoffstage");
            Messenger.Broadcast<IRoomInfo>(MsgType.RoomStaticInfoUpdate, null);
        }
        Messenger.Broadcast(MsgType.RefreshRoomFriendUI);
    }

    /// <summary>
    /// With both flags false the user's own avatar is left alone: if the user and one other are
    /// affected, just the other is refreshed. Either flag lifts that exception.
    /// </summary>
    public void RecycleFurnitureProgress(GetRemoveDynamicFurniture removed, bool onlyRecycle, bool isPush)
    {
        if (removed.furn_data != null)
            RoomSyncFacade.RemoveFurniture([removed.furn_data.object_id], SpaceId);
        foreach (var avatar in removed.affect_avatar_infos ?? [])
            if (onlyRecycle || isPush || avatar.userid != DataManager.GetMyUid())
                RoomSyncFacade.RefreshAvatar(avatar, SpaceId);
    }

    /// <summary>Also what the avatar brought.</summary>
    public void RemoveUserAvatar(UserAvatarInfo avatar, string spaceId)
    {
        if (avatar == null)
            return;
        // Avatars and furniture share one scheme of entity ids, made of the space and their own
        // id. For the furniture the stored record is deleted as well; for the avatar only the
        // entity goes here.
        World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, avatar.userid));
        foreach (string id in avatar.OwnFurnitureID ?? [])
        {
            World.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, id));
            World.GetCRoomDataModuleData(spaceId)?.RoomDataModule?.RoomInfo?.DeleteFurnitureInfo(id);
        }
        BroadcastChangeRoomNearCameraState(avatar);
    }

    public void OnRoommateChanged(JToken data)
    {
        // If the user has no avatar record here, the flag isn't stored and nobody is notified.
        if (Read<RommateChangedMsg>(data) is not { } changed
            || RoomDataModule.RoomInfo?.FindUserAvatarInfo(changed.userid) is not { } avatar)
            return;
        avatar.IsRoommate = changed.is_roommate;
        Messenger.Broadcast(MsgType.RoommateStatusChange, changed.userid, changed.is_roommate);
    }

    public void OnRoomFlowerSaveSync(JToken data)
    {
        // The flowers are kept in two places, the personal room's FlowerInfos and the room info,
        // and both are set before the bubble is told to refresh. FlowerInfos is created if it
        // isn't there yet.
        if (Read<FlowerInfoReceiveMsg>(data) is not { } saved || RoomDataModule.PersonalRoomData is not { RoomInfo: { } info } room)
            return;
        (room.FlowerInfos ??= new()).flower_detail_new = saved.change_flower;
        info.Flowers = saved.flowers;
        Messenger.Broadcast(MsgType.RefreshRoomEnergyBubble);
    }

    public void OnInterActionResultSync(JToken data)
    {
        if (Read<InterActionResultMsg>(data) is { } result)
            RoomUtil.UpdateInteractionFlowerInfo(result, true);
    }

    // What others begin is heard for one round.
    public void HandleSyncPoseAndExpressionSound(UserAvatarInfo avatar, string spaceId)
    {
        // Here the dictionary key serves as both arguments of HearOnce; props further down pass
        // their object id and asset id instead.
        foreach (string asset in avatar.PersistentAnimation?.Keys ?? Enumerable.Empty<string>())
            World.GetCPersistentAnim(avatar.userid, spaceId)?.HearOnce(asset, asset);
        foreach (string asset in avatar.PoseAnimation?.Keys ?? Enumerable.Empty<string>())
            World.GetCPoseAnim(avatar.userid, spaceId)?.HearOnce(asset, asset);
    }

    public void HandleSyncPropSound(FurnitureInfo prop, string spaceId, string userId)
    {
        switch (RoomSyncFacade.GetAnimType(prop.asset_id))
        {
            case AnimType.SitItem:
                World.GetCSitAnim(userId, spaceId)?.HearOnce(prop.object_id, prop.asset_id);
                break;
            case AnimType.State:
                World.GetCStateAnim(userId, spaceId)?.HearOnce(prop.object_id, prop.asset_id);
                break;
            // Found by the prop's id and not the user's. It gets a flag in place of a HearOnce
            // call, and nothing happens if its animation component isn't there.
            case AnimType.HeldItem when World.GetCHeldAnim(prop.object_id, spaceId) is { } held:
                held.isSync = true;
                break;
        }
    }
}
