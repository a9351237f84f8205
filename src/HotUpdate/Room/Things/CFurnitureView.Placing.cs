/*
 * Turns a thing's cells, side and rotation into the position of its model. SyncPos follows the
 * record and notes what it used, while the overload with a placement follows a drag and notes
 * nothing. Both end in SetPosition and then SetRotation; the order matters, because SetPosition
 * may hang the model under another parent and reset its rotation. PrePosition, PreRotation and
 * PreFaceDirection let HasMoved tell whether the record has changed since.
 */
using System.Numerics;
using static BaseRoomStateMachine;

public partial class CFurnitureView
{
    /// <summary>
    /// Scene length of one cell: four cells make 1.
    /// </summary>
    const float Cell = 0.25f;

    // What the model was placed by last; its system compares them with the record.
    public Cells PrePosition { get; private set; } = Unplaced;
    /// <summary>
    /// Like Unplaced, -1 marks a model not placed yet, so that HasMoved reports it as moved until
    /// NotePlace runs.
    /// </summary>
    public int PreRotation { get; private set; } = -1;
    public int PreFaceDirection { get; private set; } = -1;

    bool IsHeld => Info?.interacted_by is { Count: > 0 };

    /// <summary>Whether the record says something else than what the model was placed by.</summary>
    public bool HasMoved(FurnitureInfo info) =>
        info.Position != PrePosition || (int)info.Direction != PreFaceDirection || (int)info.Rotation != PreRotation;

    protected void NotePlace() => (PrePosition, PreRotation, PreFaceDirection) = (Info.Position, (int)Info.Rotation, (int)Info.Direction);

    /// <summary>Where the record has it.</summary>
    public virtual void SyncPos(string id, bool withTween)
    {
        // Apart from the broadcast, so that the model can be placed without telling listeners that
        // a block moved.
        SyncPos2(id, withTween);
        if (IsBlock)
            Messenger.Broadcast(MsgType.DunZiPositionChanged);
    }

    public virtual void SyncPos2(string id, bool withTween)
    {
        // Held things and those without a place on the grid stay where they are.
        if (Info == null || IsHeld || _cRoomGrid?.IsInRoomGrid(id) != true)
            return;
        var center = _cFurnitureData.GetCenterPosition(_cRoomGrid.GetOffset(id, Conf?.furnitureType == nameof(FURNITURETYPE.note)));
        NotePlace();
        SetPosition(Info.Direction, center.position, FaceDirection.None, withTween);
        SetRotation(center.angle);
    }

    /// <summary>Where a finger drags it.</summary>
    /// <param name="offset">In scene lengths.</param>
    public virtual void SyncPos(string id, FurniturePlacement placement, FaceDirection edit, bool withTween, Vector3 offset)
    {
        if (Info == null || Conf == null || IsHeld)
            return;
        // The formula works in cells, so a drag of 0.5 scene lengths is added as 2 cells.
        var center = FurnitureHelper.GetCenterPosition(InCells(placement.Position) + offset / Cell, placement.Direction, Conf.size, placement.Rotation, Conf.rootAtFoot);
        // Passes false whatever withTween says, so the model keeps up with the finger.
        SetPosition(Info.Direction, center.position, edit, false);
        SetRotation(center.angle);
    }

    /// <summary>How far it is drawn from its place, in scene lengths.</summary>
    protected Vector3 OffsetOf(string id) => (_cRoomGrid?.GetOffset(id, false) ?? default) * Cell;

    /// <summary>Boxes have their origin at the foot, and what hangs is placed by the middle of its back.</summary>
    protected Vector3 HungShift(FaceDirection direction) => direction switch
    {
        FaceDirection.FaceZ => new Vector3(0, -Conf.ySize, Conf.xSize) * (Cell / 2),
        FaceDirection.FaceX => new Vector3(Conf.xSize, -Conf.ySize, 0) * (Cell / 2),
        _ => default,
    };

    protected static Vector3 InCells(Cells cells) => new(cells.x, cells.y, cells.z);

    public virtual void SetPosition(FaceDirection faceDirection, Vector3 pos, FaceDirection edit, bool withTween)
    {
        if (Go is not { } shown)
            return;
        // Placing also shows a hidden model; whoever wants it hidden must hide it afterwards.
        shown.SetActive(true);
        var place = shown.Transform;
        if (World.GetCRoom(SpaceId)?.FurnitureRoot is { } root && root != null && place.Parent != root.Transform)
        {
            // The local values are reset because they belonged to the old parent; the position
            // follows below and the rotation in SetRotation.
            place.SetParent(root.Transform, false);
            (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        }
        // A tween still running would go on writing over the position set below.
        place.KillTweens(true);
        if (edit != FaceDirection.None)
        {
            var lifted = FurnitureHelper.GetEditPosition(edit, pos);
            // Only an edited thing glides, for 0.1 seconds; outside an edit withTween has no
            // effect.
            if (withTween)
                place.TweenLocalPosition(lifted, .1f);
            else
                place.LocalPosition = lifted;
        }
        else
        {
            // Blocks sit lower than their computed place by a fixed amount.
            place.LocalPosition = IsBlock ? pos - new Vector3(0, RoomConst.DunziOffY, 0) : pos;
        }
        if (World.GetCRoomStateMachine(SpaceId)?.CurState == StateType.WaitInputEditState)
            Drop(place);
    }

    // It lands softly.
    static void Drop(Transform model)
    {
        // Only Y is written, from 0.55 to 1 in 0.35 seconds; X and Z are read afresh at each step
        // and so kept.
        Tween.Between(.55f, 1f, .35f, y => model.LocalScale = model.LocalScale with { Y = y }).SetTarget(model).SetEase(Ease.OutBounce);
        // Squashed at once, so that full height isn't seen before the tween's first step.
        model.LocalScale = model.LocalScale with { Y = .55f };
    }

    public void SetRotation(Quaternion rotation)
    {
        if (Go is not { } shown)
            return;
        shown.Transform.LocalRotation = rotation;
        // The asset's own turn comes on top of the placed rotation, and only if it is above 0.
        if (_cFurnitureData?.AssetConfArtItem?.Room?.RotationY is > 0 and var turn)
            shown.Transform.Turn(new(0, turn, 0));
    }

    public virtual Vector3 GetTopPosition()
    {
        if (Go is not { } shown)
            return default;
        var place = shown.Transform.Position;
        // With ySize 4 a standing thing's top is 1 above its origin; any other has its origin at
        // mid-height, so 0.5.
        return Conf == null ? place : place + new Vector3(0, Conf.ySize * Cell * (IsStanding ? 1 : .5f), 0);
    }

    public virtual Vector3 GetBottomPosition()
    {
        if (Go is not { } shown)
            return default;
        var place = shown.Transform.Position;
        // A standing thing's origin is its foot already; for others half the height is taken off.
        return Conf == null || IsStanding ? place : place - new Vector3(0, Conf.ySize * Cell * .5f, 0);
    }

    /// <summary>
    /// Reads Conf unchecked, so callers test it for null first.
    /// </summary>
    bool IsStanding => (FaceDirection)Conf.faceDirection == FaceDirection.FaceY;
}
