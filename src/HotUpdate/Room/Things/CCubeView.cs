/*
 * Shows a furniture model that is placed by the cube centre formula and, for the ColorCube
 * function, tinted after loading.
 */
using System.Numerics;

/// <summary>A block in a colour that its owner chose.</summary>
public class CCubeView(string uid) : CFurnitureView(uid)
{
    public CubeFurnitureInfo CubeFurnitureInfo => cRoomDataModuleData?.RoomDataModule?.RoomInfo?.FindFurnitureInfo<CubeFurnitureInfo>(BussinessId);

    /// <summary>
    /// A loaded model isn't enough: the room's record must also be found as a CubeFurnitureInfo.
    /// </summary>
    public override bool IsComplete() => base.IsComplete() && CubeFurnitureInfo != null;

    public override void ResLoadDone()
    {
        base.ResLoadDone();
        if (Info != null && Conf?.functionType == (int)FunctionType.ColorCube)
            UpdateMatColor(RoomTool.GetCubColor(BussinessId, SpaceId));
    }

    public override void SyncPos(string id, bool withTween)
    {
        if (Info == null || Conf == null)
            return;
        var center = FurnitureHelper.GetCubeCenterPosition(Info.Position, Info.Direction, Conf.size, Info.Rotation);
        // Noted here so that HasMoved compares with this place; the dragging overload leaves the
        // note alone, as the record hasn't changed.
        NotePlace();
        SetPosition(Info.Direction, center.position + OffsetOf(id), FaceDirection.None, withTween);
        SetRotation(center.angle);
    }

    public override void SyncPos(string id, FurniturePlacement placement, FaceDirection edit, bool withTween, Vector3 offset)
    {
        if (Info == null || Conf == null)
            return;
        var center = FurnitureHelper.GetCubeCenterPosition(placement.Position, placement.Direction, Conf.size, placement.Rotation);
        // During an edit the grid's own offset is left out and only the caller's offset shifts the
        // cube.
        var shift = edit == FaceDirection.None ? OffsetOf(id) : default;
        SetPosition(Info.Direction, center.position + shift + offset, edit, withTween);
        SetRotation(center.angle);
    }
}
