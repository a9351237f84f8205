/*
 * Holds an avatar's model and puts it where its record says. InitParam fetches the record, the
 * transform and the default animation, and starts loading if there is no model yet. Placement
 * reads and writes the record only; Place and SyncPos work out the centre from it and pass that to
 * SetPosition and SetRotation, so a new Placement shows only after one of them has run. Moving,
 * showing and hiding go through Go and do nothing without a model.
 */
using System;
using System.Numerics;

/// <summary>The model of somebody in a room, in their own clothes, and where it stands.</summary>
public partial class CRoomAvatarView(string uid) : RoomBaseComponent(uid)
{
    const float Cell = .25f;

    public ET_Avatar avatar;

    /// <summary>On a seat: set by how it sits there.</summary>
    public bool InteractingSit;

    /// <summary>Once, when the model is there.</summary>
    public Action OnAvatarViewLoadDone;

    CRoomAvatarData _data;
    CAvatarTransform _trans;
    CRoomAvatarDefaultAnim _defaultAnim;
    bool _isLoadAvatarDone;

    /// <summary>Null without a model.</summary>
    public SceneObject Go => avatar is { SceneObject: { } shown } && shown != null ? shown : null;

    /// <summary>
    /// The model exists before its clothes do, so avatar alone isn't enough; OnDressed sets the
    /// flag.
    /// </summary>
    public override bool IsComplete() => avatar != null && _isLoadAvatarDone && _data?.IsComplete() == true;

    public override void InitParam()
    {
        _data = World.GetCRoomAvatarData(BussinessId, SpaceId);
        _trans = World.GetCAvatarTransform(BussinessId, SpaceId);
        _defaultAnim = World.GetCRoomAvatarDefaultAnim(BussinessId, SpaceId);
        // On a repeated call the components above are fetched again, but a set DressLoadDone means
        // that a model is already on its way.
        if (avatar != null || DressLoadDone != null)
            return;
        _isLoadAvatarDone = false;
        // Has to come before SetAvatar, which may fail at once and call EndWait.
        BeginWait();
        SetAvatar(null);
    }

    /// <summary>From the foot, in cells.</summary>
    public int Thick => _data?.IsComplete() != true ? 0 : _data.Info.Direction == FaceDirection.FaceY ? _data.Conf.ySize : _data.Conf.xSize;

    /// <summary>Setting it turns the avatar only towards a side that it may have.</summary>
    public FurniturePlacement Placement
    {
        get => _data?.Info is { } info ? new() { Position = info.Position, Direction = info.Direction, Rotation = info.Rotation } : default;
        set
        {
            if (_data?.Info is not { } info)
                return;
            // The position is taken in any case, direction and rotation only together. A
            // faceDirection of 5 (binary 101) lets 1 and 4 through but not 2; without a Conf the
            // mask is 0 and the avatar never turns.
            info.Position = value.Position;
            if (((FaceDirection)(_data.Conf?.faceDirection ?? 0) & value.Direction) != 0)
                (info.Direction, info.Rotation) = (value.Direction, value.Rotation);
        }
    }

    /// <param name="offset">In cells.</param>
    public FurnitureHelper.TransformData GetCenterPosition(Cells size, FurniturePlacement placement, Vector3 offset, bool rootAtFoot) =>
        FurnitureHelper.GetCenterPosition(FurnitureHelper.ScaleToFloat(placement.Position) / Cell + offset, placement.Direction, size,
            placement.Rotation, rootAtFoot);

    FurnitureHelper.TransformData CenterOf(FurniturePlacement placement) =>
        GetCenterPosition(_data?.Conf?.size ?? default, placement, default, true);

    /// <summary>For what hovers above it.</summary>
    public Vector3 GetTopPosition()
    {
        if (Go is not { } shown)
            return default;
        // On its feet the height comes from the cells: a Thick of 7 gives 7 * 0.25 = 1.75 above
        // the model's position. On a seat the head is the measure.
        if (!InteractingSit)
            return shown.Transform.Position + new Vector3(0, Thick * Cell, 0);
        return avatar.GetCom<CM_DressUp>()?.data.headTM is { } head && head != null ? head.Position + Vector3.UnitY : Vector3.UnitY;
    }

    /// <summary>
    /// Edit goes before tween. In edit mode each call covers a share of the way left: with 0.02 s
    /// since the last frame and a duration of 0.1 it is 2.5 * 0.02 / 0.1 = 0.5. The cap of 1 keeps
    /// a slow frame from overshooting. SyncPos can pass a duration of 0 because it uses neither
    /// mode.
    /// </summary>
    public void SetPosition(FaceDirection faceDirection, Vector3 pos, bool edit, bool tween, float duration)
    {
        if (Go is not { } shown)
            return;
        // Placing also shows the model, which is why OnDressed hides a seated avatar only after
        // StandSomewhere.
        shown.SetActive(true);
        var place = shown.Transform;
        // A tween still running would go on pulling the model to its old goal.
        place.KillTweens();
        // It follows a finger, and hears of a new place in each frame.
        if (edit)
            place.LocalPosition = Vector3.Lerp(
                place.LocalPosition, FurnitureHelper.GetEditPosition(faceDirection, pos), Math.Min(1, 2.5f * Time.Delta / duration));
        else if (tween)
            place.TweenLocalPosition(pos, duration).SetEase(Ease.OutBounce);
        else
            place.LocalPosition = pos;
    }

    public void SetRotation(Quaternion rotation)
    {
        if (Go is not { } shown)
            return;
        shown.Transform.Rotation = rotation;
        avatar.SetEulerAngles(shown.Transform.Euler);
    }

    public void Place(bool edit, bool tween) => Place(edit, tween, .1f);

    public void PlaceRealPos() => Place(false, true, .4f);

    void Place(bool edit, bool tween, float duration)
    {
        var center = CenterOf(Placement);
        SetPosition(Placement.Direction, center.position, edit, tween, duration);
        SetRotation(center.angle);
        // SetRotation has set the world rotation; this makes the angle count from the parent,
        // which differs when the parent is turned.
        if (Go is { } shown)
            shown.Transform.LocalRotation = center.angle;
    }

    public void SyncPos() => SyncPos(Placement);

    /// <summary>At once.</summary>
    public void SyncPos(FurniturePlacement placement)
    {
        var center = CenterOf(placement);
        SetPosition(placement.Direction, center.position, false, false, 0);
        SetRotation(center.angle);
    }

    public void Hide() => Go?.SetActive(false);

    public void Show() => Go?.SetActive(true);
}
