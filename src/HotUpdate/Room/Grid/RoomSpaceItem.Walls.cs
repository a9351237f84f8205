/*
 * Decides which back walls a cube shows, and keeps the grid, the views, the corner columns and the
 * outline in step. RefreshWall asks for neighbours, tells the grid, then has RefreshWallView
 * destroy the walls that a neighbour replaces and bring up the others through Show. SetView puts a
 * view into its slot and afterwards redoes outline and scale, which work on the slots. SpaceInfo
 * must be there before a refresh, as it is read without a test.
 */
using System.Linq;
using System.Numerics;

// Walls stand where a cube has no neighbour, and meet at the corners.
public partial class RoomSpaceItem
{
    /// <summary>
    /// Matched as a part of the name, so a child called wallClip_1 keeps its scale as well.
    /// </summary>
    static readonly string[] _keepScale = ["column", "outlineMesh", "wallClip"];

    /// <summary>Tells the grid where walls stand, and shows them. Answers whether there are cubes behind them.</summary>
    public (bool Left, bool Right) RefreshWall(string spaceId)
    {
        // Without the room's data both answers are false, and the cube counts as standing alone.
        var (left, right) = IsHasSpaceLeftOrRight();
        var cell = FurnitureHelper.SpacePos2CellPos(SpaceInfo);
        // A wall needs both a free side and a record. When either is lacking the grid's entry is
        // taken away, so none lingers from before a neighbour came.
        if (left || SpaceInfo.WallLeft == null)
            cRoomGrid?.RemoveLeftWall(cell);
        else
            cRoomGrid?.AddLeftWall(cell, RoomEntityFactory.GetEntityUid(spaceId, SpaceInfo.WallLeft.object_id));
        if (right || SpaceInfo.WallRight == null)
            cRoomGrid?.RemoveRightWall(cell);
        else
            cRoomGrid?.AddRightWall(cell, RoomEntityFactory.GetEntityUid(spaceId, SpaceInfo.WallRight.object_id));
        RefreshWallView(left, right, spaceId);
        return (left, right);
    }

    public void RefreshWallView(bool isHasSpaceLeft, bool isHasSpaceRight, string spaceId)
    {
        // The slot is emptied along with the entity, so that SetWallScale and the outline don't go
        // on working with a destroyed view.
        if (isHasSpaceLeft && WallLeft != null)
        {
            World.DestroyEntity(WallLeft.UID);
            WallLeft = null;
        }
        if (isHasSpaceRight && WallRight != null)
        {
            World.DestroyEntity(WallRight.UID);
            WallRight = null;
        }
        if (!isHasSpaceLeft && Show(WallLeft, SpaceInfo.WallLeft, ItemCategory.LeftWall, spaceId) is { } wall)
        {
            // The corner belongs to the left wall.
            if (isHasSpaceRight)
                wall.DestroyColumn();
            else
                wall.AddColumn(SpaceInfo.WallLeft.colorParam.ToUnityColor());
        }
        if (!isHasSpaceRight)
            Show(WallRight, SpaceInfo.WallRight, ItemCategory.RightWall, spaceId);
        // This also clears _isShowingOutline, after which SelectAgain does nothing. The chosen
        // cube is therefore selected directly at the end.
        RemoveOutline();
        SetWallScale(ItemCategory.None);
        if (World.GetCRoomStateMachine(spaceId)?.CurState == BaseRoomStateMachine.StateType.HardDecorationState
            && Store?.CurSelectSpaceIndex == SpaceInfo.Index)
            Select();
    }

    // The wall's view, made when there is none yet.
    CWallView Show(CWallView view, WallInfo wall, ItemCategory category, string spaceId)
    {
        if (wall == null)
            return null;
        if (view?.Go is { } shown)
        {
            shown.SetActive(true);
            if (_isEditing)
                SetEditPos(view, true);
            return view;
        }
        RoomEntityFactory.CreateFurnitureEntity(wall.object_id, spaceId, wall.asset_id, true);
        // The view is looked up right after its creation; if it isn't registered by then, the
        // caller gets null and adds no column.
        if (World.GetCWallView(wall.object_id, spaceId) is not { } made)
            return null;
        if (wall.object_id.Contains(RoomConst.DefaultObjectIdTag))
            made.UpdateMatColor(wall.colorParam.ToUnityColor());
        if (_isEditing)
            SetEditPos(made, true);
        SetView(null, made, category);
        return made;
    }

    /// <summary>A view tells that it has loaded.</summary>
    public void SetView(string insId, COtherObjView view, ItemCategory category)
    {
        switch (category)
        {
            case ItemCategory.NewFloor:
                Floor = view as CFloorView;
                break;
            case ItemCategory.LeftWall:
                WallLeft = view as CWallView;
                break;
            case ItemCategory.RightWall:
                WallRight = view as CWallView;
                break;
        }
        view?.AddSpaceSign(SpaceInfo.Index);
        SelectAgain();
        SetWallScale(category);
        if (Store?.RoomSceneMsg?.hideWallAndFloor != true || view?.Go is not { } shown
            || category is not (ItemCategory.LeftWall or ItemCategory.RightWall
            or ItemCategory.Wall or ItemCategory.NewFloor or ItemCategory.Floor))
            return;
        // The renderers go off too, so the object stays unseen even when Show sets it active
        // again.
        shown.SetActive(false);
        foreach (var renderer in shown.GetAllInChildren<Renderer>(true))
            renderer.Enabled = false;
    }

    public void RemoveView(ItemCategory category)
    {
        RemoveWallView(category);
        SelectAgain();
    }

    // The outline is drawn on the views that there are.
    void SelectAgain()
    {
        if (!_isShowingOutline)
            return;
        RemoveOutline();
        Select();
    }

    void Select() => World?.GetCRoomSpace(_spaceId)?.SelectSpace(SpaceInfo.Index);

    /// <summary>
    /// Only forgets the view; its entity isn't destroyed here.
    /// </summary>
    public void RemoveWallView(ItemCategory category)
    {
        if (category == ItemCategory.LeftWall)
            WallLeft = null;
        else if (category == ItemCategory.RightWall)
            WallRight = null;
    }

    /// <summary>Where the wall of a cube at the corner ends on this one's, this one is a little shorter.</summary>
    public void SetWallScale(ItemCategory category)
    {
        // RefreshWallView passes None once both walls are settled; SetView passes the category of
        // the view that came.
        if (category is not (ItemCategory.RightWall or ItemCategory.None))
            return;
        // For a cube at (0, 0) this looks at (-Width, Width). While the left wall of a cube there
        // shows, this right wall is cut to 0.95 along z, the direction it runs in.
        if (WallRight != null)
            setWallMeshScale(WallRight.Go, AtCorner(-Width, Width) is { } before && RoomUtil.ShowWall(before.Position).Left ? new(1, 1,
                0.95f) : Vector3.One);
        if (WallLeft == null)
            return;
        // The opposite corner, (Width, -Width) from here. The right wall of a cube there meets
        // this left wall, which shrinks along x and gets a second column in the colour of that
        // cube's left wall.
        if (AtCorner(Width, -Width) is { } behind && RoomUtil.ShowWall(behind.Position).Right)
        {
            setWallMeshScale(WallLeft.Go, new(0.95f, 1, 1));
            if (behind.WallLeft != null)
                WallLeft.AddColumn2(behind.WallLeft.colorParam.ToUnityColor());
            return;
        }
        WallLeft.DestroyColumn2();
        setWallMeshScale(WallLeft.Go, Vector3.One);
    }

    RoomSpaceInfo AtCorner(int x, int z) => Store?.GetSpaceInfoByPosition(new(SpaceInfo.Position.x + x, 0, SpaceInfo.Position.z + z));

    /// <summary>
    /// Scales the children one by one and not their parent, since that would shrink the column and
    /// the clip with them.
    /// </summary>
    static void setWallMeshScale(SceneObject wallGo, Vector3 scale)
    {
        // What was loaded lies within the view's own object, the column beside the wall's mesh.
        if (wallGo == null || wallGo.GetInChildren<MeshRenderer>(true)?.Transform.Parent is not { } model)
            return;
        for (int i = 0; i < model.ChildCount; i++)
            if (model.GetChild(i) is var part && !_keepScale.Any(part.Name.Contains))
                part.LocalScale = scale;
    }

    /// <summary>
    /// Takes the colour categories, not those of SetView; any other finds no view and changes
    /// nothing. The record's colorParam isn't written here.
    /// </summary>
    public void UpdateOtherObjMatColor(ItemCategory category, ColorParam col)
    {
        COtherObjView view = category switch
        {
            ItemCategory.NewFloorColor => Floor,
            ItemCategory.RightWallColor => WallRight,
            ItemCategory.LeftWallColor => WallLeft,
            _ => null,
        };
        view?.UpdateMatColor(col.ToUnityColor());
    }
}
