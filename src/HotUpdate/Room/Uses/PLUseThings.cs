/*
 * Says for held things, seats and states how they find space and how they are joined to the
 * avatar. The base calls PlaceEntity first and RefreshEntity after it has succeeded. RefreshEntity
 * writes the link on both sides, in the furniture's record and in the avatar's, and the two have
 * to agree.
 */
using AssetCfg;

/// <summary>Held, so that it takes no place.</summary>
public class PLUseNoSpaceAssetOnAvatar : PLUseKnapsackBase
{
    protected override bool PlaceEntity()
    {
        // The avatar needs space of its own only when it has to get up from a seat; the held thing
        // itself isn't put on the grid.
        if (conflictResult.AvatarChange != AvatarChange.SitToStand)
            return true;
        var size = RoomAnimHelper.CalculateSize(avatarData.Info);
        string uid = avatarView.UID;
        if (!roomGrid.TryPlaceHard(uid, size, StackType.None, GetOldPlacement(), conflictResult.ReplaceList, conflictResult.AvoidList, FaceDirection.FaceY, true))
            return false;
        var placed = roomGrid.GetInfo(uid).Placement;
        (avatarData.Info.Position, avatarData.Info.Rotation) = (placed.Position, placed.Rotation);
        RoomAnimHelper.ChangeSize(size, avatarData.Conf);
        RoomUtil.SetFurnitureToRoot(avatarView.Go?.Transform, Here);
        avatarView.Place(false, false);
        return true;
    }

    protected override AnimType RefreshEntity(FurnitureInfo info)
    {
        // The thing names its user, and the avatar adds it to what it holds already.
        info.interacted_by[Me] = new();
        (avatarData.Info.hold_with ??= [])[objectId] = new();
        return AnimType.HeldItem;
    }
}

public class PLUseDisplayBoard : PLUseNoSpaceAssetOnAvatar;

/// <summary>To sit on, where the avatar is.</summary>
public class PLUseHasSpaceAssetOnKnapsackAvatar : PLUseKnapsackBase
{
    protected override bool PlaceEntity() => roomGrid.TryPlaceHard(
        Entity, conf.size, conf.StackType, GetOldPlacement(), conflictResult.ReplaceList, conflictResult.AvoidList, (FaceDirection)conf.faceDirection, true);

    protected override AnimType RefreshEntity(FurnitureInfo info)
    {
        info.hold_with[Me] = new();
        // Replaces the dictionary instead of adding to it, since the avatar sits on one thing at a
        // time.
        avatarData.Info.interacted_by = new() { [objectId] = new() };
        return AnimType.SitItem;
    }
}

/// <summary>How somebody is just now: asleep, on the phone.</summary>
public class PLUseStatus : PLUseHasSpaceAssetOnKnapsackAvatar
{
    protected override AnimType RefreshEntity(FurnitureInfo info)
    {
        // Joined just like a seat; only the type differs.
        base.RefreshEntity(info);
        return AnimType.State;
    }
}
