using System.Collections.Generic;

/// <summary>The place of an avatar on the room's grid.</summary>
public class CAvatarTransform(string uid) : RoomBaseComponent(uid)
{
    CRoomGrid _cRoomGrid;
    CRoomAvatarData _cRoomAvatarData;
    CRoomAvatarView _cRoomAvatarView;
    CRoomDataModuleData _cRoomDataModuleData;

    UserAvatarInfo Info => _cRoomAvatarData?.Info;

    public override void InitParam()
    {
        _cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        _cRoomGrid = World.GetCRoomGrid(_cRoomDataModuleData?.RoomDataModule?.SpaceId);
        _cRoomAvatarData = World.GetCRoomAvatarData(BussinessId, SpaceId);
        _cRoomAvatarView = World.GetCRoomAvatarView(BussinessId, SpaceId);
        TryInitComponent();
    }

    public void TryInitComponent() => _cRoomGrid ??= World.GetCRoomGrid(SpaceId);

    /// <summary>Where the record has it. Whoever sits takes no cells.</summary>
    /// <returns>False where it doesn't fit: the model stays where it was.</returns>
    public bool Place()
    {
        if (_cRoomGrid?.HasRoomGrid != true || _cRoomAvatarView == null || _cRoomAvatarData?.IsComplete() != true)
            return false;
        if (Info.interacted_by is { Count: > 0 })
            return true;
        var size = RoomAnimHelper.CalculateSize(Info);
        if (!TakeCells(size))
            return false;
        // The model stands in the middle of the cells that it takes.
        RoomAnimHelper.ChangeSize(size, _cRoomAvatarData.Conf);
        _cRoomAvatarView.Place(false, false);
        return true;
    }

    /// <summary>Those that it has stay its own where the new ones can't be had.</summary>
    public bool TakeCells(Cells size)
    {
        var before = _cRoomGrid.IsInRoomGrid(UID) ? _cRoomGrid.GetInfo(UID) : default;
        _cRoomGrid.Remove(UID);
        if (_cRoomGrid.Place(UID, _cRoomAvatarView.Placement, new() { Size = size, StackType = _cRoomAvatarData.Conf.StackType }, false))
            return true;
        if (before.Id != null)
            _cRoomGrid.Place(UID, before.Placement, before.Conf, false);
        return false;
    }

    /// <summary>There, or as near as there is room; the record follows.</summary>
    public bool PlaceNear()
    {
        if (Place())
            return true;
        if (_cRoomGrid?.HasRoomGrid != true || _cRoomAvatarView == null || _cRoomAvatarData?.IsComplete() != true)
            return false;
        var (size, stackType) = (RoomAnimHelper.CalculateSize(Info), _cRoomAvatarData.Conf.StackType);
        if (!_cRoomGrid.TryRandomPosition(new(), size, stackType, _cRoomAvatarView.Placement, FaceDirection.FaceY, Info.Rotation, true,
            out var found, true, default))
            return false;
        Info.Position = found.Position;
        return Place();
    }

    public void SetFurnitureInfo() => Place();

    public void SetRotation(ObjRotation rotation)
    {
        if (Info is not { } info)
            return;
        (var old, info.Rotation) = (info.Rotation, rotation);
        if (!Place())
            info.Rotation = old;
    }

    public void SetPosition(Cells position)
    {
        if (Info is not { } info)
            return;
        (var old, info.Position) = (info.Position, position);
        if (!Place())
            info.Position = old;
    }

    /// <summary>By a quarter.</summary>
    public bool Rotate(string id, out HashSet<string> rotated, out HashSet<string> dropped)
    {
        rotated = dropped = null;
        if (_cRoomGrid == null || Info == null || !_cRoomGrid.Rotate(UID, out rotated, out dropped))
            return false;
        Info.Rotation = _cRoomGrid.GetInfo(UID).Placement.Rotation;
        _cRoomAvatarView?.SyncPos();
        return true;
    }

    public override void Destroy()
    {
        if (_cRoomGrid?.HasRoomGrid == true)
            _cRoomGrid.Remove(UID);
    }
}
