using System.Numerics;

/// <summary>A cube's record with the views of its walls and its floor.</summary>
public class RoomSpaceItem(RoomSpaceInfo spaceInfo, string spaceId)
{
    public RoomSpaceInfo SpaceInfo { get; private set; } = spaceInfo;
    public CRoomGrid cRoomGrid { get; } = RoomMgr.Instance.ECSRoomWorld?.GetCRoomGrid(spaceId);
    public CWallView WallLeft { get; private set; }
    public CWallView WallRight { get; private set; }
    public CFloorView Floor { get; private set; }

    public void ChangePosition(Cells pos) => SpaceInfo.Position = pos;
    public (bool Left, bool Right) IsHasSpaceLeftOrRight() => default;
    public (bool X, bool Z) IsHasSpaceDownLeftOrRight() => default;
    public (bool X, bool Z, bool XBack, bool ZBack) IsHasPierLeftOrRight() => default;
    public void RefreshSpaceInfo() { }
    public (bool Left, bool Right) RefreshWall(string spaceId) => default;
    public void RefreshWallView(bool isHasSpaceLeft, bool isHasSpaceRight, string spaceId) { }
    public void SetView(string insId, COtherObjView view, ItemCategory category) { }
    public void RemoveView(ItemCategory category) { }
    public void RemoveWallView(ItemCategory category) { }
    public void SetWallScale(ItemCategory category) { }
    public void UpdateOtherObjMatColor(ItemCategory category, ColorParam col) { }
    public int HoldSpace(CFurnitureView cFurnitureView) => 0;
    public void StartEdit(GridItemSet furnitureSet) { }
    public void EndEdit() { }
    public void SyncPos(Cells pos, bool edit, Vector3 offset) { }
    public static void SetEditPos(COtherObjView otherObjView, bool isEdit) { }
    public static void SyncViewPos(COtherObjView otherObjView, Cells pos, Vector3 offset) { }
    public Vector3 GetArrowPos() => default;
    public (bool Left, bool Right, bool Floor, Vector3 Point) GetSpaceGridParam() => default;
    public bool isWallValid(COtherObjView view) => false;
    public bool LeftWallIsShow() => false;
    public bool RightWallIsShow() => false;
    public bool IsHasOrigment(bool isLeft) => false;
    public WallInfo GetWallInfo(bool isLeft) => null;
    public void AddOutline() { }
    public void RemoveOutline() { }
    public void Clear() { }
    public void Destroy() { }
}
