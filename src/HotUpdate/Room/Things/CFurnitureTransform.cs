/*
 * Keeps a thing's record and its entry in the room's grid in step. The setters write the record
 * first, let Place try it on the grid, and put the old value back if that fails. Rotate goes the
 * other way: the grid turns the thing and the record follows. PlaceSucceed carries the result of
 * the void methods, so read it right after the call.
 */
using System.Collections.Generic;

/// <summary>The place of a thing on the room's grid.</summary>
public class CFurnitureTransform(string uid) : RoomBaseComponent(uid)
{
    CRoomGrid _cRoomGrid;
    CFurnitureData _cFurnitureData;
    CRoomDataModuleData cRoomDataModuleData;

    /// <summary>How the last attempt went.</summary>
    public bool PlaceSucceed { get; private set; }

    FurnitureInfo Info => _cFurnitureData?.FurnitureInfo;
    FurnitureConf Conf => _cFurnitureData?.FurnitureConf;
    GridItemConf Shape => new() { Size = Conf?.size ?? default, StackType = Conf?.StackType ?? StackType.None };

    public override void InitParam()
    {
        cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        _cRoomGrid = World.GetCRoomGrid(SpaceId);
        _cFurnitureData = World.GetCFurnitureData(BussinessId, SpaceId);
    }

    public override void Destroy()
    {
        // Leaves the grid only if it still exists; the room may be torn down first.
        if (_cRoomGrid?.HasRoomGrid == true)
            _cRoomGrid.Remove(UID);
    }

    public virtual void SetFurnitureInfo() => Place();

    public void Place() => PlaceSucceed = TryPlace();

    bool TryPlace()
    {
        // A thing shown by a stand takes no cells of its own, which counts as success.
        if (Info is FurnitureInfoOutRoom { ShowBy.Count: > 0 })
            return true;
        if (_cRoomGrid == null)
            return false;
        if (Info?.interacted_by is { Count: > 0 })
        {
            // A held item is in somebody's hands and not on the grid. Any other used thing is
            // logged and then placed like the rest.
            if (_cFurnitureData.AssetConfArtItem?.AnimType == (int)AnimType.HeldItem)
                return true;
            YLog.Error("critical error has occurred！！need server help!,FurnitureInfo.interacted_by!=null but AnimType != AnimType.HeldItem !!");
        }
        // Nothing to place is a success too, whereas a missing grid is a failure.
        if (Info == null)
            return true;
        if (!_cRoomGrid.Place(UID, _cFurnitureData.Placement, Shape, false))
            return false;
        // The model is moved only after the grid has accepted the place.
        World.GetCFurnitureView(BussinessId, SpaceId)?.SyncPos(UID, false);
        return true;
    }

    public void SetRotation(ObjRotation rotation)
    {
        if (Info is not { } info)
            return;
        (var old, info.Rotation) = (info.Rotation, rotation);
        // Place reads the record, so the new rotation has to be in it before the call.
        Place();
        if (!PlaceSucceed)
            info.Rotation = old;
    }

    public void SetPosition(Cells position)
    {
        if (Info is not { } info)
            return;
        (var old, info.Position) = (info.Position, position);
        Place();
        if (!PlaceSucceed)
            info.Position = old;
    }

    /// <param name="placeIntoGrid">Else it only finds out whether there is a place.</param>
    public void RandomPlace(bool checkRoomGrid, bool nearest, bool placeIntoGrid)
    {
        PlaceSucceed = false;
        // Without the grid check nothing is searched, and the result stays false.
        if (!checkRoomGrid || _cRoomGrid == null || Info == null || Conf == null)
            return;
        // Things facing up leave the rotation open to the search; the others are held at zero.
        ObjRotation? rotation = (FaceDirection)Conf.faceDirection == FaceDirection.FaceY ? null : ObjRotation.Zero;
        PlaceSucceed = _cRoomGrid.TryRandomPosition(
            new(), Conf.size, Conf.StackType, _cFurnitureData.Placement, Info.Direction, rotation, nearest, out var found, false, default);
        if (!PlaceSucceed || !placeIntoGrid)
            return;
        // The setter may refuse the found side, so the next line places what the record then says
        // rather than the found value.
        _cFurnitureData.Placement = found;
        PlaceSucceed = _cRoomGrid.Place(UID, _cFurnitureData.Placement, Shape, false);
    }

    /// <summary>By a quarter, with all that stands on it.</summary>
    public bool Rotate(string id, out HashSet<string> rotated, out HashSet<string> dropped)
    {
        rotated = dropped = null;
        var grid = World.GetCRoomGrid(cRoomDataModuleData?.RoomDataModule?.SpaceId ?? SpaceId);
        if (grid == null || !grid.Rotate(UID, out rotated, out dropped))
            return false;
        // The grid's result is copied back, so that HasMoved can notice the turn.
        if (Info is { } info)
            info.Rotation = grid.GetInfo(UID).Placement.Rotation;
        return true;
    }
}
