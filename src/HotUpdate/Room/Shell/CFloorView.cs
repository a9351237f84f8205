/*
 * Shows a floor tile at the cell its record gives. `InitParam` first finds the record and the
 * room's spaces, then creates the entity and places it. Once the model is ready, the callback
 * given to `Make` registers the view, colours it and reports it as loaded. Much of this is
 * virtual, so a derived view can replace single steps.
 */
using AssetCfg;

/// <summary>The floor of a cube.</summary>
public class CFloorView(string assetId, string uid) : COtherObjView(assetId, uid)
{
    /// <summary>
    /// Null if no record names this object; the index is then -1, the position the default cell,
    /// and the walls null.
    /// </summary>
    protected RoomSpaceInfo _ownSpaceInfo;
    protected CRoomSpace _roomSpace;
    protected PrivateRoomItem _conf;
    protected CRoomDataModuleData cRoomDataModuleData;

    public int GetRoomSpaceIndex => _ownSpaceInfo?.Index ?? -1;
    public Cells Position => _ownSpaceInfo?.Position ?? default;
    public WallInfo GetLeftWallInfo => _ownSpaceInfo?.WallLeft;
    public WallInfo GetRightWallInfo => _ownSpaceInfo?.WallRight;

    protected ET_WallFloor Model => (ET_WallFloor)_entity;

    protected bool HasDefaultColour => BussinessId.StartsWith("default_");

    public override void InitParam()
    {
        cRoomDataModuleData = World.GetCRoomDataModuleData(SpaceId);
        _conf = AssetConfig<PrivateRoomItem>.Get(_assetId);
        InitOwnSpaceInfo();
        // Needed before `InitEntity`, whose callback registers the view there.
        _roomSpace = World.GetCRoomSpace(SpaceId);
        InitEntity();
        PlaceWallObj();
    }

    /// <summary>The last record that names it.</summary>
    public virtual void InitOwnSpaceInfo()
    {
        string id = BussinessId;
        foreach (var space in cRoomDataModuleData?.RoomDataModule?.RoomInfo?.GetSpaceInfos() ?? [])
            if (space.WallLeft?.object_id == id || space.WallRight?.object_id == id || space.Floor?.object_id == id)
                _ownSpaceInfo = space;
    }

    protected virtual void InitEntity() => Make(E_EntityType.Floor, () =>
    {
        // Registered and coloured before `TellLoaded`, so listeners find the view finished in its
        // space.
        InitFloor();
        if (HasDefaultColour)
            UpdateMatColor();
        TellLoaded();
        if (Go is { } shown)
            shown.GetOrAdd<Floor>().Init(BussinessId, SpaceId);
    });

    protected void Make(E_EntityType type, System.Action onShown)
    {
        var tile = RoomMgr.Instance.CurRoomWord.CreateWallFloor(_assetId, type, default);
        // Set before waiting, because `onShown` works with the entity.
        _entity = tile;
        tile.ForceLodLevel(0);
        PutInRoom();
        Await(tile.GetCom<CM_WallFloor>(), onShown);
    }

    protected void TellLoaded() => Messenger.Broadcast(MsgType.FurnitureViewLoadDone, BussinessId, SpaceId);

    public virtual void PlaceWallObj()
    {
        SetPosition(FaceDirection.FaceY, FurnitureHelper.GetPositionBySpaceCoord(_ownSpaceInfo?.Position ?? default, false), false);
        SetRotation(System.Numerics.Quaternion.Identity);
    }

    public virtual void InitFloor()
    {
        if (_ownSpaceInfo is { } space)
            _roomSpace?.GetRoomSpaceItem(space.Index)?.SetView(space.Floor?.object_id, this, ItemCategory.NewFloor);
    }

    /// <summary>The colour that its record has.</summary>
    public virtual void UpdateMatColor()
    {
        // Without a floor record the model keeps the colour it has.
        if (_ownSpaceInfo?.Floor is { } floor)
            UpdateMatColor(RoomUtil.GetColor(floor.colorParam, ItemCategory.NewFloorColor));
    }
}
