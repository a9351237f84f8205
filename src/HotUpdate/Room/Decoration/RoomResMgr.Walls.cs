/*
 * Dresses the cubes of the room with floors and walls and finds walls for things that hang. A
 * handler for a floor or wall takes off the old part, writes the new record and its ids into the
 * cube, then has ShowPart create the entity and hand its view to the cube. Renew does the same
 * round for a record changed by a callback, which serves Apply2Global and the renaming of ids.
 * Entities are found by the id in the record, so the old one must be destroyed before that id is
 * overwritten. Note boards and photo walls choose from the sorted list that OuterWalls builds.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using KivoroFramework;

// Walls and floors of the chosen cube, and what takes a wall.
public partial class RoomResMgr
{
    /// <summary>
    /// A cube spans 16 cells along each edge, and wall type 0 is the left wall; other values are
    /// handled as the right one.
    /// </summary>
    const int CubeWidth = 16, Left = 0;

    /// <summary>A wall on which something could hang: 0 is the left one.</summary>
    public record struct SortWallInfo(int Index, int WallType, Cells SortValue, bool isNull);

    /// <summary>
    /// Looked up anew at each use, so it follows CurSelectSpaceIndex; code that must stay with one
    /// cube keeps it in a local.
    /// </summary>
    static RoomSpaceInfo ChosenCube => Store.GetSpaceInfoByIndex(Store.CurSelectSpaceIndex);

    void LayFloor(string assetId, string objectId, string spaceId)
    {
        var floor = New<FloorInfo>(assetId, objectId);
        // The colour has to be in the record before it is handed on, because Show takes it from
        // there.
        floor.colorParam = new(RoomConst.GeFloorNewColor());
        OnFloorManualLoaded(assetId, objectId, spaceId, ChosenCube, floor);
        Messenger.Broadcast(MsgType.RefreshDisplayPlatformData);
    }

    /// <summary>Where another cube adjoins there is no wall: the one that ends the row has it.</summary>
    public static void ChooseCubeWithWall(int wallType)
    {
        if (ChosenCube is not { } chosen || HasWall(chosen))
            return;
        // For a left wall the row is the cubes with the same x, and the nearest one behind wins.
        // With the chosen cube at z 32 and walled ones at z 0 and 16, it is the one at 16. MaxBy
        // gives null when no cube qualifies, and the selection then stays.
        var near = Store.RoomInfo.GetSpaceInfos().Where(cube => HasWall(cube) && Along(cube) && Depth(cube) < Depth(chosen)).MaxBy(Depth);
        if (near == null)
            return;
        Store.CurSelectSpaceIndex = near.Index;
        RoomTool.SelectSpace(near.Index);

        bool HasWall(RoomSpaceInfo cube) => RoomUtil.ShowWall(cube.Position) is var (left, right) && (wallType == Left ? left : right);
        bool Along(RoomSpaceInfo cube) => wallType == Left ? cube.Position.x == chosen.Position.x : cube.Position.z == chosen.Position.z;
        int Depth(RoomSpaceInfo cube) => wallType == Left ? cube.Position.z : cube.Position.x;
    }

    /// <summary>Photos that cover it are taken down first, if their owner wants that.</summary>
    void UseWall(string assetId, string objectId, string spaceId, int wallType)
    {
        // This may move the selection, so it has to run before ChosenCube is read.
        ChooseCubeWithWall(wallType);
        // Kept in a local, since Use may run from the dialog's callback and must dress the cube
        // for which the question was asked.
        var cube = ChosenCube;
        if (cube == null)
            return;
        if (!RoomTool.IsHavePhotoWllByWallIndex(cube.Index, wallType, spaceId, out string photos, out string owner))
            Use();
        else if (owner != DataManager.GetMyUid())
            UIManager.Instance.ShowMessageWithKey("mine_kzone_toast_picturewall_cannot");
        else
            AskToUnload(() =>
            {
                // The photos come down before the new wall goes up, and just on confirmation;
                // until then neither the wall nor its record is touched.
                RoomTool.TakePhotosDown([photos], spaceId);
                Use();
            });

        void Use()
        {
            var wall = New<WallInfo>(assetId, objectId);
            wall.colorParam = new(wallType == Left ? RoomConst.GetWallLeftDefaultColor() : RoomConst.GetWallRightDefaultColor());
            if (wallType == Left)
                OnWallLeftManualLoaded(assetId, objectId, spaceId, cube, wall);
            else
                OnWallRightManualLoaded(assetId, objectId, spaceId, cube, wall);
        }
    }

    /// <summary>Whether one's own photos may come off a wall.</summary>
    public static void AskToUnload(Action confirm, Action cancel = null, UIType panel = UIType.CommonConfirmPanel2) =>
        Ask(panel, "kzone_personalspace_photowall_popup_title_unloadphotowall", "kzone_personalspace_photowall_popup_content_unloadphotowall",
            "kzone_personalspace_photowall_popup_button_unloadphotowall", "global_popupbutton_general_center_think", confirm, cancel);

    /// <summary>Two buttons; all texts by their keys.</summary>
    public static void Ask(UIType panel, string title, string content, string ok, string no, Action confirm, Action cancel = null) =>
        UIManager.Instance.ShowUI(panel, CommonConfirmPanel2.PanelType.OK_CANCEL, title, content, confirm, cancel, ok, no);

    void OnFloorManualLoaded(string assetId, string objectId, string spaceId, RoomSpaceInfo cube, FloorInfo floor)
    {
        // Rejected input leaves here, before anything is taken off, so the old floor stays.
        if (cube == null || IsNothing(floor))
            return;
        TakeOff(cube, cube.Floor, ItemCategory.NewFloor, spaceId);
        // The record gets an id made from the object's id and the cube index, while the Real field
        // keeps the object's own id. Rename finds the cubes that wear an object by that Real
        // field, so both must be written together.
        floor.object_id = FurnitureHelper.GetNewObjectId(objectId, cube.Index);
        (cube.Floor, cube.RealFloorObjectId) = (floor, objectId);
        Show(cube, floor, floor.colorParam, ItemCategory.NewFloor, ItemCategory.NewFloorColor, spaceId);
    }

    void OnWallLeftManualLoaded(string assetId, string objectId, string spaceId, RoomSpaceInfo cube, WallInfo wall)
    {
        if (cube == null || IsNothing(wall))
            return;
        TakeOff(cube, cube.WallLeft, ItemCategory.LeftWall, spaceId);
        wall.object_id = FurnitureHelper.GetNewObjectId(objectId, cube.Index);
        (cube.WallLeft, cube.RealWallLeftObjectId) = (wall, objectId);
        Show(cube, wall, wall.colorParam, ItemCategory.LeftWall, ItemCategory.LeftWallColor, spaceId);
    }

    /// <summary>
    /// Same order as for the left wall, but on its own fields; ShowPart adds no column for this
    /// side.
    /// </summary>
    void OnWallRightManualLoaded(string assetId, string objectId, string spaceId, RoomSpaceInfo cube, WallInfo wall)
    {
        if (cube == null || IsNothing(wall))
            return;
        TakeOff(cube, cube.WallRight, ItemCategory.RightWall, spaceId);
        wall.object_id = FurnitureHelper.GetNewObjectId(objectId, cube.Index);
        (cube.WallRight, cube.RealWallRightObjectId) = (wall, objectId);
        Show(cube, wall, wall.colorParam, ItemCategory.RightWall, ItemCategory.RightWallColor, spaceId);
    }

    /// <summary>
    /// Must run while the cube still holds the old record, whose id leads to the entity. Unlike
    /// Renew it also shows the tips about the returned thing.
    /// </summary>
    static void TakeOff(RoomSpaceInfo cube, RoomObjInfo old, ItemCategory category, string spaceId)
    {
        if (old == null)
            return;
        RoomTool.ShowReturnFurnitureTips(old);
        World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, old.object_id));
        RoomTool.GetSpaceView(cube)?.RemoveView(category);
    }

    /// <summary>
    /// The broadcast is kept out of ShowPart, so that Renew, which may run for many cubes in a row,
    /// doesn't send it for each.
    /// </summary>
    static void Show(RoomSpaceInfo cube, RoomObjInfo part, ColorParam color, ItemCategory category, ItemCategory colorCategory, string spaceId)
    {
        ShowPart(cube, part, color, category, colorCategory, spaceId, false);
        Store.BroadcastSelectedIds();
    }

    static void ShowPart(
        RoomSpaceInfo cube, RoomObjInfo part, ColorParam color, ItemCategory category, ItemCategory colorCategory, string spaceId, bool isAddTempObj)
    {
        // The entity comes first, as the view is then fetched by the same id.
        RoomEntityFactory.CreateFurnitureEntity(part.object_id, spaceId, part.asset_id, false, isAddTempObj);
        COtherObjView view = category == ItemCategory.NewFloor ? World?.GetCFloorView(part.object_id, spaceId) : World?.GetCWallView(part.object_id, spaceId);
        // A cube that shows both walls has a corner. The column hangs on its left wall alone, so
        // the corner gets one and not two.
        if (view is CWallView wall && category == ItemCategory.LeftWall && RoomUtil.ShowWall(cube.Position) is (true, true))
            wall.AddColumn(RoomUtil.GetColor(color, colorCategory));
        // The colour from the record is applied just to parts whose id begins with the default
        // tag; other parts keep the look they were created with.
        if (view != null && part.object_id.StartsWith(RoomConst.DefaultObjectIdTag))
            view.UpdateMatColor(RoomUtil.GetColor(color, colorCategory));
        RoomTool.GetSpaceView(cube)?.SetView(part.object_id, view, category);
    }

    /// <summary>The chosen cube's wall or floor for all cubes. Walls of photos stay.</summary>
    public void Apply2Global(int menuType)
    {
        // Any other menu gives None, which skips the loop below; the walls and the window are
        // refreshed all the same.
        var category = (RoomEditorMenuType)menuType switch
        {
            RoomEditorMenuType.NewFloor => ItemCategory.NewFloor, RoomEditorMenuType.LeftWall => ItemCategory.LeftWall,
            RoomEditorMenuType.RightWall => ItemCategory.RightWall, _ => ItemCategory.None,
        };
        var (source, spaceId, photos) = (ChosenCube, Store.SpaceId, RoomTool.GetCurrentPhotoWallIndex());
        if (source != null && category != ItemCategory.None)
            foreach (var cube in Store.RoomInfo.GetSpaceInfos())
                if (cube != source && RoomTool.GetSpaceView(cube) != null && !IsCovered(cube))
                    Apply(source, cube, category, spaceId);
        RoomUtil.RefreshAllWalls(spaceId);
        World?.GetCWindowMgr(spaceId)?.SelectLightWindow();

        // Photos are matched by cube and side, 0 for left and 1 for right. A photo on the right
        // wall of cube 2 keeps that wall as it is, but not the cube's left wall or floor.
        bool IsCovered(RoomSpaceInfo cube) => category != ItemCategory.NewFloor
            && photos.Exists(p => p.spaceIndex == cube.Index && p.wallIndex == (category == ItemCategory.LeftWall ? 0 : 1));
    }

    static void Apply(RoomSpaceInfo source, RoomSpaceInfo cube, ItemCategory category, string spaceId) =>
        Renew(cube, category, spaceId, true, () => Store.SpaceInfoApply2(category, source, cube));

    /// <summary>One wall or floor of a cube is shown anew, after a change of its records.</summary>
    static void Renew(RoomSpaceInfo cube, ItemCategory category, string spaceId, bool isAddTempObj, Action change)
    {
        // The old view and entity go before the change, because the callback may overwrite the
        // very id by which the entity is found.
        if (PartOf(cube, category) is { } old)
        {
            RoomTool.GetSpaceView(cube)?.RemoveView(category);
            World?.DestroyEntity(RoomEntityFactory.GetEntityUid(spaceId, old.object_id));
        }
        change();
        // The record is read again, since the change may have replaced it. Without a configuration
        // for its asset nothing is shown, though the record remains. What isn't a FloorInfo is
        // cast to WallInfo.
        if (PartOf(cube, category) is { } part && RoomNewDataUtil.GetConf(part.asset_id) != null)
            ShowPart(cube, part, part is FloorInfo floor ? floor.colorParam : ((WallInfo)part).colorParam, category, ColorOf(category), spaceId, isAddTempObj);
    }

    /// <summary>
    /// Whatever is neither floor nor left wall counts as the right wall, here and in ColorOf, so
    /// callers must pass one of these three categories.
    /// </summary>
    static RoomObjInfo PartOf(RoomSpaceInfo cube, ItemCategory category) =>
        category == ItemCategory.NewFloor ? cube.Floor : category == ItemCategory.LeftWall ? cube.WallLeft : cube.WallRight;

    static ItemCategory ColorOf(ItemCategory category) => category switch
    {
        ItemCategory.NewFloor => ItemCategory.NewFloorColor, ItemCategory.LeftWall => ItemCategory.LeftWallColor, _ => ItemCategory.RightWallColor,
    };

    /// <summary>Outer walls from the back to the front, the left one of a cube first.</summary>
    static List<SortWallInfo> OuterWalls()
    {
        // Without room data the list is empty. A wall that is shown but has no record is listed
        // too, marked by isNull, and each caller decides whether it will do.
        List<SortWallInfo> walls = [];
        foreach (var cube in Store.RoomInfo?.GetSpaceInfos() ?? [])
        {
            var (left, right) = RoomUtil.ShowWall(cube.Position);
            if (left)
                walls.Add(new(cube.Index, 0, cube.Position, cube.WallLeft == null));
            if (right)
                walls.Add(new(cube.Index, 1, cube.Position, cube.WallRight == null));
        }
        SortWallInfoList(walls);
        return walls;
    }

    /// <summary>
    /// Orders by z, then x, then left before right: (x 16, z 0) comes before (x 0, z 16). The list
    /// is refilled in place, so the caller's reference sees the new order; equal entries keep
    /// theirs.
    /// </summary>
    public static void SortWallInfoList(List<SortWallInfo> walls)
    {
        var sorted = walls.OrderBy(w => w.SortValue.z).ThenBy(w => w.SortValue.x).ThenBy(w => w.WallType).ToList();
        walls.Clear();
        walls.AddRange(sorted);
    }

    /// <summary>
    /// Without a usable grid the wall counts as empty, and so does a null or empty result. The box
    /// searched is the whole cube, 16 cells each way from its position; the facing picks the side.
    /// </summary>
    static bool IsEmpty(SortWallInfo wall, string spaceId) => World?.GetCRoomGrid(spaceId) is not { HasRoomGrid: true } grid
        || grid.GetEntityOnWall(RoomGrid.GetBounds(wall.SortValue, new(CubeWidth, CubeWidth, CubeWidth)), wall.WallType == Left ? FaceDirection.FaceZ : FaceDirection.FaceX)
            is not { Count: > 0 };

    /// <summary>In the middle of the first wall on which nothing hangs.</summary>
    void OnNoteBoardManualLoaded(string spaceId, FurnitureConf conf, FurnitureInfo info)
    {
        if (IsNothing(info))
            return;
        // FindIndex gives -1 when no wall is free. The board then goes on with its position and
        // direction unchanged, and the last argument below is false.
        int free = OuterWalls().FindIndex(w => !w.isNull && IsEmpty(w, spaceId));
        if (free >= 0)
        {
            var wall = OuterWalls()[free];
            // Half of 16 is 8. On a cube at (16, 0, 0) the left wall gives (24, 8, 0) facing Z,
            // the right one (16, 8, 8) facing X.
            const int Middle = CubeWidth / 2;
            (info.Position, info.Direction) = wall.WallType == Left
                ? (wall.SortValue + new Cells(Middle, Middle, 0), FaceDirection.FaceZ) : (wall.SortValue + new Cells(0, Middle, Middle), FaceDirection.FaceX);
        }
        OnNormalFurnitureManualLoaded(spaceId, conf, info, free >= 0);
    }

    /// <summary>Takes a wall for itself. Where all have something on them the owner is asked.</summary>
    void OnPhotoWallManualLoaded(string spaceId, FurnitureConf conf, FurnitureInfo info)
    {
        var walls = OuterWalls();
        if (IsNothing(info) || walls.Count == 0)
            return;
        // Drops the walls that may not be used, so neither the search nor the question below can
        // pick one of them.
        RemoveIllegalWall(walls);
        if (walls.Count == 0)
        {
            TellNoSpace(spaceId, info);
            // The thing wasn't placed, so its trial id is forgotten; otherwise it would still
            // count as something to buy. For an id that isn't in the pool this changes nothing.
            CleanCacheObjectId(info.asset_id, info.object_id);
            return;
        }
        // Takes the first empty wall in sorted order. Walls without a record count as well, unlike
        // for note boards.
        foreach (var wall in walls)
            if (IsEmpty(wall, spaceId))
            {
                RoomTool.UsePhotoWall(wall.Index, wall.WallType, spaceId, info, conf);
                return;
            }
        Ask(UIType.CommonConfirmPanel2, "kzone_personalspace_photowall_popup_title_changephotowall",
            "kzone_personalspace_photowall_popup_content_changephotowall", "kzone_personalspace_photowall_popup_buttom_changephotowall",
            "global_popupbutton_general_center_think", () =>
            {
                // The first wall of the sorted list is cleared before the photo wall takes it, and
                // this happens just on confirmation.
                RoomTool.RemoveWallHang(walls[0].Index, spaceId, walls[0].WallType);
                RoomTool.UsePhotoWall(walls[0].Index, walls[0].WallType, spaceId, info, conf);
            });
    }

    /// <summary>Other photos and a partner's note board stay where they are.</summary>
    public static void RemoveIllegalWall(List<SortWallInfo> walls)
    {
        string me = DataManager.GetMyUid();
        // One's own note boards are left out here, so their walls stay in the list; IsEmpty
        // decides about them later, and they may be cleared after the question. The caller's list
        // itself is shortened.
        List<FurnitureWallIndex> taken = [.. RoomTool.GetCurrentPhotoWallIndex(), .. RoomTool.GetAllNoteBoardWallIndex().Where(b => b.ownerId != me)];
        walls.RemoveAll(w => taken.Exists(t => t.spaceIndex == w.Index && t.wallIndex == w.WallType));
    }
}
