using AssetCfg;

/// <summary>The record of a thing, with what the tables say of its asset.</summary>
public class CFurnitureData(string uid) : RoomBaseComponent(uid)
{
    public FurnitureConf FurnitureConf;
    public AssetConfArtItem AssetConfArtItem;

    /// <summary>Shared with the room's data.</summary>
    public RoomObjInfo RoomObjInfo;

    public FurnitureInfo FurnitureInfo => RoomObjInfo as FurnitureInfo;

    public void SetData(RoomObjInfo info, FurnitureConf conf) => (RoomObjInfo, FurnitureConf) = (info, conf);
}
