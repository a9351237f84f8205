/*
 * Joins a thing's record in the room with its two table entries, which InitParam looks up by the
 * record's asset id. Views and the grid component read place, side and size here, and get harmless
 * defaults while there is no record. Writing Placement changes the room's own record, since the
 * object is shared.
 */
using AssetCfg;
using Vector3 = System.Numerics.Vector3;

/// <summary>The record of a thing, with what the tables say of its asset.</summary>
public class CFurnitureData(string uid) : RoomBaseComponent(uid)
{
    public FurnitureConf FurnitureConf;
    public AssetConfArtItem AssetConfArtItem;

    /// <summary>Shared with the room's data.</summary>
    public RoomObjInfo RoomObjInfo;
    public CRoomDataModuleData cRoomDataModuleData;

    /// <summary>
    /// Null for a record of another kind, even if RoomObjInfo is set.
    /// </summary>
    public FurnitureInfo FurnitureInfo => RoomObjInfo as FurnitureInfo;
    public FaceDirection GetFaceDirection => FurnitureInfo?.Direction ?? FaceDirection.None;
    public ObjRotation GetFaceRotation => FurnitureInfo?.Rotation ?? ObjRotation.Zero;
    public Cells GetCoord => FurnitureInfo?.Position ?? default;

    /// <summary>Setting it turns the thing only towards a side that it may have.</summary>
    public FurniturePlacement Placement
    {
        get => new() { Position = GetCoord, Direction = GetFaceDirection, Rotation = GetFaceRotation };
        set
        {
            if (FurnitureInfo is not { } info)
                return;
            // The cell is taken over even if the side below is refused.
            info.Position = value.Position;
            // The table's sides are bit flags: a mask of 3 admits sides 1 and 2, while 4 gives 0
            // and keeps the old side and rotation. A missing table entry admits none.
            if (((FaceDirection)(FurnitureConf?.faceDirection ?? 0) & value.Direction) != 0)
                (info.Direction, info.Rotation) = (value.Direction, value.Rotation);
        }
    }

    public override void InitParam()
    {
        cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        RoomObjInfo = cRoomDataModuleData?.RoomDataModule?.RoomInfo?.FindFurnitureInfo(BussinessId);
        // Table entries from an earlier call stay as they are when the record isn't found.
        if (RoomObjInfo == null)
            return;
        FurnitureConf = RoomNewDataUtil.GetConf(RoomObjInfo.asset_id);
        AssetConfArtItem = RoomAnimHelper.GetAssetConf(RoomObjInfo.asset_id);
    }

    public override bool IsComplete() => RoomObjInfo != null && FurnitureConf != null && AssetConfArtItem != null;

    public virtual Cells GetSize() => FurnitureConf?.size ?? default;

    /// <param name="offset">In cells.</param>
    public FurnitureHelper.TransformData GetCenterPosition(Vector3 offset) => FurnitureHelper.GetCenterPosition(
        FurnitureHelper.ScaleToFloat(GetCoord) * 4 + offset, GetFaceDirection, GetSize(), GetFaceRotation, FurnitureConf?.rootAtFoot == true);

    /// <summary>
    /// Builds a new description from the present record, so it doesn't follow later changes.
    /// </summary>
    public GridItemInfo GetGridItemInfo() =>
        new() { Id = UID, Placement = Placement, Conf = new() { Size = GetSize(), StackType = FurnitureConf?.StackType ?? default } };

    /// <summary>
    /// Replaces the fields only; AssetConfArtItem keeps its value and nothing is placed.
    /// </summary>
    public void SetFurnitureData(RoomObjInfo info, FurnitureConf conf) => (RoomObjInfo, FurnitureConf) = (info, conf);

    public void SetFurnitureData(RoomObjInfo info) => RoomObjInfo = info;

    public void SetFurnitureConf(FurnitureConf conf) => FurnitureConf = conf;
}
