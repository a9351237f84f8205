/// <summary>A plain wall or floor until the chosen one is there.</summary>
public class CTempWallFloorView(string uid) : RoomBaseComponent(uid)
{
    public SceneObject BoxGameObject;

    /// <summary>What arrives from now on is thrown away.</summary>
    public bool IsDeleted;
    public bool IsLoading;

    /// <summary>Of the plain one; empty for other kinds of things.</summary>
    public string ObjAssetId = "";

    public override void InitParam()
    {
        IsDeleted = IsLoading = false;
        ObjAssetId = World.GetCFurnitureData(BussinessId, SpaceId)?.FurnitureConf?.furnitureType switch
        {
            nameof(FURNITURETYPE.wallleft) => "wall_left_mod",
            nameof(FURNITURETYPE.wallright) => "wall_right_mod",
            nameof(FURNITURETYPE.floor) => "new_floor_mod",
            _ => "",
        };
    }

    public override bool IsRefresh() => !IsLoading;

    public override bool IsComplete() => BoxGameObject != null;

    public override void Destroy()
    {
        IsDeleted = true;
        SceneObject.DestroyNow(BoxGameObject);
        BoxGameObject = null;
    }
}
