/*
 * Takes an asset out of the bag and sets it up in the room for the user's avatar. Once the asset
 * is loaded, InitData looks up the avatar and works out what conflicts with the new thing, then
 * OnWaitEnd changes the room and posts the changes. Subclasses supply PlaceEntity, which finds the
 * space, and RefreshEntity, which joins the records. The room changes at once, while End reports
 * the result after the server has answered.
 */
using System.Collections.Generic;
using AssetCfg;

/// <summary>Something that the user's avatar does or has: whatever needs the same parts of its body has to go.</summary>
public abstract class PLUseKnapsackDataBase : PLUseAssetBase
{
    /// <summary>
    /// Worked out once in InitData. Placement, the removal of conflicts and the message to the
    /// server read this same result, so InitData has to come before them.
    /// </summary>
    protected ConflictResult conflictResult;
    protected CRoomAvatarData avatarData;
    protected CRoomAvatarView avatarView;
    protected CRoomAvatar avatarEntity;
    protected CRoomGrid roomGrid;

    /// <summary>Null for what is no thing.</summary>
    protected virtual string Entity => string.IsNullOrEmpty(objectId) ? null : RoomEntityFactory.GetEntityUid(Here, objectId);

    protected virtual void InitData()
    {
        avatarView = World.GetCRoomAvatarView(Me, Here);
        if (avatarView == null)
        {
            YLog.Debug("the user's avatar isn't here");
            return;
        }
        avatarData = World.GetCRoomAvatarData(Me, Here);
        avatarEntity = World.GetCRoomAvatar(Me, Here);
        roomGrid = World.GetCRoomGrid(Here);
        conflictResult = RoomAnimHelper.GetConflictResult(avatarData, avatarEntity, avatarView, Entity, artConf, true, 0, null);
    }
}

/// <summary>A thing out of the bag, into the room.</summary>
public abstract class PLUseKnapsackBase : PLUseKnapsackDataBase
{
    /// <summary>
    /// Kept from RemoveConflicted until the server has answered, because End gets it on success.
    /// </summary>
    protected Dictionary<string, string> conflictFromBag;

    public override bool OnCancel() => false;

    protected override void OnAssetLoad()
    {
        InitData();
        OnWaitEnd();
    }

    /// <summary>
    /// False means that there is no space. OnWaitEnd then stops before it stores a record or
    /// removes a conflict.
    /// </summary>
    protected abstract bool PlaceEntity();

    /// <summary>Joins the new record and the avatar's.</summary>
    protected abstract AnimType RefreshEntity(FurnitureInfo info);

    protected virtual void OnWaitEnd()
    {
        if (!PlaceEntity())
        {
            BroadcastNoSpaceFailed(assetId);
            return;
        }
        var info = new FurnitureInfo { asset_id = assetId, object_id = objectId, owner_userid = Me, interacted_by = [], hold_with = [] };
        // The grid entry serves to find the placement. It is copied into the record and taken out
        // before the entity is created for the same object. A thing that has no entry leaves the
        // record's placement as it is.
        if (roomGrid.GetInfo(Entity) is { Id: not null } placed)
        {
            roomGrid.Remove(Entity);
            (info.Position, info.Direction, info.Rotation) = (placed.Placement.Position, placed.Placement.Direction, placed.Placement.Rotation);
        }
        (avatarData.Info.OwnFurnitureID ??= []).Add(objectId);
        // The links have to be in the record before it goes to the store.
        RefreshEntity(info);
        Store.AddFurnitureInfos(conf, info);
        RoomEntityFactory.CreateFurnitureEntity(objectId, Here, assetId, false);
        List<FurnitureInfo> restored = [];
        // Conflicts go after the new thing has its place and record, so that a failed placement
        // costs the avatar nothing.
        conflictFromBag = conflictResult.RemoveConflicted(ref restored);
        SyncPlaces(restored);
        Collect2Server(restored);
    }

    protected static void SyncPlaces(List<FurnitureInfo> restored)
    {
        foreach (var thing in restored)
            if (World.GetCFurnitureView(thing.object_id, Here) is { } view)
                view.SyncPos(view.UID, false);
    }

    protected void Collect2Server(List<FurnitureInfo> restored)
    {
        var changes = new List<PostDynamicData>();
        conflictResult.CollectPost2Server_Room(changes, restored, false);
        PostSyncMsg2Server(changes);
    }

    protected virtual void PostSyncMsg2Server(List<PostDynamicData> changes)
    {
        // Heard right after the local change, without waiting for the server.
        HandleSoundPlay(Here);
        Post(World.GetCRoomSync(Here).RoomSyncModuel, changes);
    }

    /// <summary>As soon as the server has answered what it was told before.</summary>
    void Post(RoomSyncBase sync, List<PostDynamicData> changes)
    {
        // Checked again at each retry: if another sync module is in charge of the room by then,
        // these changes don't belong to it and are dropped.
        if (sync != World?.GetCRoomSync(Here)?.RoomSyncModuel)
            return;
        if (!sync.CanPostSyncMsg())
        {
            MonoManager.Instance.DelayCall(RoomHands.FramesToWait, () => Post(sync, changes));
            return;
        }
        var call = sync.PostSyncData2ServerMain(changes);
        // A failed post ends as SynchronizationFailure and without conflicts. A photo board is
        // filled after a valid answer, when the server knows of it.
        call.completed += () =>
        {
            End(assetId, call.IsValid ? PropUseType.Success : PropUseType.SynchronizationFailure, call.IsValid ? conflictFromBag : null);
            if (call.IsValid && conf.functionType == (int)FunctionType.PhotoBoard)
                FillBoard();
        };
        OnAsync(call);
    }

    /// <summary>A board that was just put up is empty. In a place its photo was chosen before.</summary>
    void FillBoard()
    {
        // Ends the waiting when the board has gone. An incomplete board is looked at again some
        // frames later; a complete one opens the editor, or in a POI shows and publishes the
        // chosen photo.
        if (World?.GetCPhotoBoardView(objectId, Here) is not { } board)
            return;
        if (!board.IsComplete())
            MonoManager.Instance.DelayCall(RoomHands.FramesToWait, FillBoard);
        else if (Store.RoomType != App.RoomType.POI)
            ContainerMod.EnterEdit(new RoomEditStrategy().BuilderPhotoStrategy(board));
        else if (ContainerEditCacheHelper.GetContainerCache<ContainerCachePhoto>(ContainerType.Photo, objectId).LocalPath is { Length: > 0 } chosen)
        {
            board.ShowDraft(chosen);
            board.OnPublishPhotoBoard(null);
        }
    }

    /// <summary>What is new is heard once.</summary>
    void HandleSoundPlay(string space)
    {
        // Other types find no controller here and stay silent.
        CAbsRoomAnim anim = (AnimType)artConf.AnimType switch
        {
            AnimType.SitItem => World.GetCSitAnim(Me, space),
            AnimType.State => World.GetCStateAnim(Me, space),
            _ => null,
        };
        anim?.HearOnce(objectId, assetId);
    }

    /// <summary>
    /// Where the new thing should go: on the spot of the seat that is given up, if its data is
    /// still there, else where the avatar's record says it is.
    /// </summary>
    protected FurniturePlacement GetOldPlacement()
    {
        if (conflictResult.OldSeat != null
            && World.GetCFurnitureData(RoomEntityFactory.GetObjectIdByUID(conflictResult.OldSeat), Here) is { } seat)
            return seat.GetGridItemInfo().Placement;
        var me = avatarData.Info;
        return new() { Position = me.Position, Direction = me.Direction, Rotation = me.Rotation };
    }
}
