using System.Linq;
using System.Numerics;
using App;

/// <summary>A cube's record with the views of its walls and its floor. The left wall runs along x, the right one along z.</summary>
public partial class RoomSpaceItem
{
    const int Width = RoomCell.CGridPerCell;
    static readonly Vector3 Middle = new(2, 0, 2);

    readonly string _spaceId;
    readonly CRoomDataModuleData cRoomDataModuleData;

    // Walls that are made meanwhile are lifted, too.
    bool _isEditing;

    public RoomSpaceItem(RoomSpaceInfo spaceInfo, string spaceId)
    {
        (SpaceInfo, _spaceId) = (spaceInfo, spaceId);
        cRoomDataModuleData = World?.GetCRoomDataModuleData(spaceId);
        cRoomGrid = World?.GetCRoomGrid(spaceId);
    }

    /// <summary>Shared with the room's data.</summary>
    public RoomSpaceInfo SpaceInfo { get; private set; }
    public CRoomGrid cRoomGrid { get; }
    public CWallView WallLeft { get; private set; }
    public CWallView WallRight { get; private set; }
    public CFloorView Floor { get; private set; }

    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    RoomDataModule Store => cRoomDataModuleData?.RoomDataModule;

    bool HasSpace(int x, int z) => Store?.IsHasSpace(SpaceInfo.Position + new Cells(x * Width, 0, z * Width)) == true;

    /// <summary>Behind its walls. A lifted cube has no neighbours.</summary>
    public (bool Left, bool Right) IsHasSpaceLeftOrRight() => (HasSpace(0, -1), HasSpace(-1, 0));

    /// <summary>In front of it.</summary>
    public (bool X, bool Z) IsHasSpaceDownLeftOrRight() => (HasSpace(1, 0), HasSpace(0, 1));

    /// <summary>In front of it, and beside those.</summary>
    public (bool X, bool Z, bool XBack, bool ZBack) IsHasPierLeftOrRight() => (HasSpace(1, 0), HasSpace(0, 1), HasSpace(1, -1),
        HasSpace(-1, 1));

    public void ChangePosition(Cells pos) => SpaceInfo.Position = pos;

    public void RefreshSpaceInfo()
    {
        if (SpaceInfo != null)
            SpaceInfo = Store?.GetSpaceInfoByIndex(SpaceInfo.Index);
    }

    public WallInfo GetWallInfo(bool isLeft) => isLeft ? SpaceInfo.WallLeft : SpaceInfo.WallRight;

    /// <summary>An ornament hangs there.</summary>
    public bool IsHasOrigment(bool isLeft) =>
        Store?.RoomInfo?.GetAllOrnamentInfos()?.Exists(o => o.SpaceIndex == SpaceInfo.Index && o.wallIndex == (isLeft ? 0 : 1)) == true;

    /// <summary>Where a piece of furniture stands: 0 inside, 1 across the border, 2 outside.</summary>
    public int HoldSpace(CFurnitureView cFurnitureView)
    {
        var data = World?.GetCFurnitureData(cFurnitureView.BussinessId, cFurnitureView.SpaceId);
        if (data is not { FurnitureInfo: { } info, FurnitureConf: { } conf })
            return 2;
        var box = RoomGrid.GetBounds(info.Position, GridHelper.GetGlobalSize(info.Direction, conf.size, info.Rotation));
        var own = RoomGrid.GetBounds(SpaceInfo.Position, new(Width, Width, Width));
        if (own.Encapsulates(box))
            return 0;
        bool isOutside = box.maxX < own.minX || box.maxY < own.minY || box.maxZ < own.minZ
            || box.minX >= own.maxX || box.minY >= own.maxY || box.minZ >= own.maxZ;
        return isOutside ? 2 : 1;
    }

    public void StartEdit(GridItemSet furnitureSet) => _isEditing = true;
    public void EndEdit() => _isEditing = false;

    /// <summary>Moves the cube with its walls and floor, lifted while <paramref name="edit"/>.</summary>
    public void SyncPos(Cells pos, bool edit, Vector3 offset)
    {
        pos.y = edit ? 1 : 0;
        SyncViewPos(WallLeft, pos, offset);
        SyncViewPos(WallRight, pos, offset);
        SyncViewPos(Floor, pos, offset);
        SpaceInfo.Position = pos;
    }

    public static void SyncViewPos(COtherObjView otherObjView, Cells pos, Vector3 offset)
    {
        if (Settle(otherObjView) is { } shown)
            shown.Position = new Vector3(pos.x / Width * 4, pos.y, pos.z / Width * 4) + offset;
    }

    /// <summary>Lifts a view, or puts it down.</summary>
    public static void SetEditPos(COtherObjView otherObjView, bool isEdit)
    {
        if (Settle(otherObjView) is { } shown)
            shown.Position = shown.Position with { Y = isEdit ? 1 : 0 };
    }

    // It may be growing or moving.
    static Transform Settle(COtherObjView view)
    {
        if (view?.Go is not { } shown)
            return null;
        shown.Transform.KillTweens();
        shown.Transform.LocalScale = shown.Transform.LocalScale with { Y = 1 };
        return shown.Transform;
    }

    /// <summary>For a marker above the cube.</summary>
    public Vector3 GetArrowPos() => Floor?.Go is not { } floor ? default
        : floor.Transform.Position + Middle + (WallLeft != null || WallRight != null ? new Vector3(0, 4, 0) : default);

    /// <summary>Which of its grids show, and where.</summary>
    public (bool Left, bool Right, bool Floor, Vector3 Point) GetSpaceGridParam() => (LeftWallIsShow(), RightWallIsShow(), true,
        Floor?.Go is { } floor ? floor.Transform.Position
        : Store?.RoomType == RoomType.Event ? FurnitureHelper.GetPositionBySpaceCoord(SpaceInfo.Position, false) : default);

    public bool isWallValid(COtherObjView view) => view?.Go is { IsActive: true };
    public bool LeftWallIsShow() => isWallValid(WallLeft);
    public bool RightWallIsShow() => isWallValid(WallRight);

    public void Clear() => (_isEditing, _isShowingOutline) = (false, false);

    public void Destroy()
    {
        Clear();
        foreach (var view in (COtherObjView[])[WallLeft, WallRight, Floor])
            if (view != null)
            {
                World.DestroyEntity(view.UID);
                view.Destroy();
            }
    }
}
