/*
 * Lets the avatar show an expression or a pose, which needs no furniture record. OnWaitEnd
 * replaces the base's steps: if a seat has to go, the avatar first gets a place of its own on the
 * grid, and without one nothing else happens. OnSuccess then removes conflicts, swaps the old
 * animation for the new one and sends the changes through the base. PLUsePose keeps this path with
 * another type and controller, and writes its record while placing.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;

/// <summary>An expression of the avatar's own, without a thing.</summary>
public class PLUsePersistentAnim : PLUseKnapsackBase
{
    const string Stands = "2";

    /// <summary>
    /// Set when the avatar got a new place, so that OnSuccess places its view again.
    /// </summary>
    bool _sitCft, _needRefreshAvatarView;

    protected override string Entity => null;

    protected virtual AnimType CurAnimType => AnimType.Expression;
    protected virtual CPersistentAnim CurAnimCtrl => World.GetCPersistentAnim(avatarData.BussinessId, avatarData.SpaceId);

    protected virtual void StartData() => avatarData.StartPersistentAnim(assetId, 0);

    protected override AnimType RefreshEntity(FurnitureInfo info) => CurAnimType;

    /// <summary>
    /// A default size counts as no space. The avatar is placed under its view's id, which also
    /// joins the replaceable ones, because it may already stand on the cells it needs.
    /// </summary>
    protected override bool PlaceEntity()
    {
        var size = RoomAnimHelper.RecalculateSize(assetId, CurAnimType, avatarData.Info);
        return size != default && roomGrid.TryPlaceHard(avatarView.UID, size, StackType.None, GetOldPlacement(),
            conflictResult.ReplaceList.Append(avatarView.UID), conflictResult.AvoidList, FaceDirection.FaceY, true);
    }

    protected override void OnWaitEnd()
    {
        // Read before OnSuccess removes the conflicts. An avatar that loses its seat needs a place
        // to stand.
        _sitCft = conflictResult.Conflicts.Exists(c => c.IsSeat);
        if (avatarData.GetFirstInteractFurnitureId() == "" || _sitCft)
        {
            if (!PlaceEntity())
            {
                UIManager.Instance.ShowMessageWithKey("kzone_personalspace_spacepage_toast_insufficientspaceforplacement");
                Messenger.Broadcast(MsgType.KnapsackCloseAssetLoadingAnim, assetId);
                return;
            }
            _needRefreshAvatarView = true;
            avatarData.SetAvatarAnimIndex(HumanAnimGroup.APoseAnimIndex);
            // The record takes over the grid's placement before the view is synced.
            TakePlace();
            avatarView.SyncPos();
            World.GetCRoomAvatarDefaultAnim(Me, Here)?.SetAnimIndex(Stands);
        }
        OnSuccess();
    }

    void TakePlace()
    {
        if (roomGrid.GetInfo(avatarView.UID) is { Id: not null } placed)
            (avatarData.Info.Position, avatarData.Info.Rotation, avatarData.Info.Direction) =
                (placed.Placement.Position, placed.Placement.Rotation, placed.Placement.Direction);
    }

    protected virtual void OnSuccess()
    {
        List<FurnitureInfo> restored = [];
        conflictResult.RemoveConflicted(ref restored);
        SyncPlaces(restored);
        // One at a time.
        avatarData.ClearPersistentAnim();
        // Comes after the clearing, so that the new expression isn't cleared with the old one.
        StartData();
        if (_needRefreshAvatarView)
            avatarView.Place(false, false);
        if (CurAnimCtrl is { } anim)
        {
            anim.HearOnce(assetId, assetId);
            anim.StartPlayAnim(assetId, 0);
        }
        // Read once more, so that the server is told the placement that the grid holds after the
        // conflicts went and the view was placed.
        TakePlace();
        Collect2Server(restored);
    }
}

public class PLUsePose : PLUsePersistentAnim
{
    protected override AnimType CurAnimType => AnimType.Pose;
    protected override CPersistentAnim CurAnimCtrl => World.GetCPoseAnim(avatarData.BussinessId, avatarData.SpaceId);

    /// <summary>
    /// Nothing to start, as PlaceEntity writes the record of a pose.
    /// </summary>
    protected override void StartData() { }

    protected override bool PlaceEntity()
    {
        if (!base.PlaceEntity())
            return false;
        // A new dictionary with one key, so that no earlier pose stays beside this one. It is
        // written once the place is certain.
        avatarData.Info.PoseAnimation = new() { [assetId] = new() };
        return true;
    }
}
