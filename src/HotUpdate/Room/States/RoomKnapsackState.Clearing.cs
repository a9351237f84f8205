/*
 * Takes back the things that the user's own avatar has out when the bag is cleared, and ends its
 * expressions and poses. OnClearProp works on local data and entities first, one thing at a time
 * through TakeBack, and tells the server once at the end. If an animation can't be set midway,
 * that message is not sent and FetchAgain asks the server for the room.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

// What the user's avatar has out of the bag goes back, and it stands as it came.
public partial class RoomKnapsackState
{
    void OnClearProp()
    {
        string me = DataManager.GetMyUid();
        if (World.GetCRoomAvatarView(me, SpaceId) is not { } view || World.GetCRoomAvatarData(me, SpaceId) is not { Info: { } info } data)
            return;
        var removed = new List<FurnitureInfo>();
        bool isChanged = false;
        // A copy is walked, since taking things back may change the owned ids.
        foreach (string id in info.OwnFurnitureID?.ToList() ?? [])
        {
            if (World.GetCFurnitureData(id, SpaceId) is not { FurnitureInfo: { } thing } prop)
                continue;
            // Noted before TakeBack destroys the entity, because the server message needs it.
            removed.Add(thing);
            TakeBack(id, prop, data, view);
            if (!RoomAnimHelper.TrySetAnimation(info, SpaceId))
            {
                FetchAgain();
                Messenger.Broadcast(MsgType.ClearKnapsakPropFailed);
                return;
            }
            isChanged = true;
        }
        info.OwnFurnitureID = [];
        // A single | runs both calls; with || a running expression would leave the pose playing.
        isChanged |= End(info.PersistentAnimation, World.GetCPersistentAnim(me, SpaceId)) | End(info.PoseAnimation, World.GetCPoseAnim(me, SpaceId));
        // The default pose is set only if something ended and no furniture still engages the
        // avatar.
        if (isChanged && data.GetFirstInteractFurnitureId() == "")
        {
            data.SetAvatarAnimIndex(HumanAnimGroup.APoseAnimIndex);
            World.GetCRoomAvatarDefaultAnim(me, SpaceId)?.SetAnimIndex(HumanAnimGroup.APoseAnimIndex.ToString());
        }
        if (World.GetCRoomSync(SpaceId)?.RoomSyncModuel is { } sync)
            RoomHands.Tell(
                [.. sync.PostDynamicData2Server_AddDynamicFurniture(null, removed, false, AnimType.SitItem), sync.PostDynamicData2Server_UserAvatarInfo(false)]);
    }

    static bool End<T>(Dictionary<string, T> played, CPersistentAnim anim)
    {
        if (played is not { Count: > 0 })
            return false;
        played.Clear();
        anim?.Stop();
        return true;
    }

    /// <summary>
    /// The users are let go while the entity still exists; after that the thing leaves the grid,
    /// the data and the world. With a seat, the avatar takes over its position first and is placed
    /// again once the seat is gone.
    /// </summary>
    void TakeBack(string id, CFurnitureData prop, CRoomAvatarData data, CRoomAvatarView view)
    {
        var thing = prop.FurnitureInfo;
        bool isSeat = prop.AssetConfArtItem?.AnimType is (int)AnimType.SitItem or (int)AnimType.State;
        if (isSeat)
            data.Info.Position = thing.Position;
        foreach (string user in (thing.hold_with?.Keys.AsEnumerable() ?? []).Concat(thing.interacted_by?.Keys.AsEnumerable() ?? []).ToList())
        {
            World.GetCRoomAvatarData(user, SpaceId)?.StopInteractOrHold(prop.UID, true);
            World.GetCRoomAvatarView(user, SpaceId)?.StopObjInteract(prop.UID, true, true);
        }
        World.GetCRoomGrid(SpaceId)?.Remove(prop.UID);
        Store.RoomInfo?.DeleteFurnitureInfo(id);
        World.DestroyEntity(prop.UID);
        if (!isSeat)
            return;
        RoomUtil.SetFurnitureToRoot(view.Go?.Transform, SpaceId);
        World.GetCAvatarTransform(data.BussinessId, SpaceId)?.Place();
    }

    /// <summary>Nobody was told of the half that was done: the server's room is whole.</summary>
    void FetchAgain() => Net.FetchRoom(Store.Uid, "", now =>
    {
        // With a code above 0 the room has moved: the target id is set before the switch is
        // announced, and the answer isn't loaded into this room.
        if (Json.Read<RoomInfoReceiveMsg>(now)?.owned_space_info is not { SpaceChangedCode: > 0 } moved)
        {
            World.GetCRoomSync(SpaceId)?.RoomSyncModuel.SetRoomDataAndReloadRoom(now, false);
            return;
        }
        if (!Store.IsMeRoom)
            NAModuleMgr.Instance.PopModule(null);
        if (Store.RoomSceneMsg is { } scene)
            scene.targetSpaceId = moved.SpaceId;
        Messenger.Broadcast<string>(MsgType.SwitchRoomTypeDone, null);
    });
}
