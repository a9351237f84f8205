/*
 * Marks cubes, wall grids and the background of the room on display, and picks a text colour to
 * suit its surroundings. The helpers keep nothing between calls: they look up the world and the
 * store anew, and most of them quietly do nothing or return null while something on the way is
 * missing. Outlines, cube views and the background go by the store's current space, while the grid
 * methods take a space id from the caller. ShowGridWall has ShowOn describe each cube and hands
 * the whole list to the grid manager at once.
 */
using System.Linq;

// What shows of the room's cubes while it is edited, and its colours.
public partial class RoomTool
{
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static string Here => Store.SpaceId;
    static CRoomSpace Cubes => World?.GetCRoomSpace(Here);

    /// <summary>
    /// Works because no cube has the index -1, so each one takes the else branch of SelectSpace.
    /// </summary>
    public static void RemoveAllOutline() => SelectSpace(-1);

    public static void SelectSpace(int index)
    {
        foreach (var cube in Cubes?.RoomSpaces ?? [])
            if (cube.SpaceInfo.Index == index)
                cube.AddOutline();
            else
                cube.RemoveOutline();
    }

    public static RoomSpaceItem GetSpaceView(RoomSpaceInfo space) => space == null ? null : Cubes?.GetRoomSpaceItem(space.Index);

    public static void UpdateOtherObjMatColor(RoomSpaceInfo space, ItemCategory category, int r, int g, int b, int a) =>
        GetSpaceView(space)?.UpdateOtherObjMatColor(category, new() { r = r, g = g, b = b, a = a });

    static CGridWallMgr Grids(string spaceId) => string.IsNullOrEmpty(spaceId) ? null : World?.GetCGridWallMgr(spaceId);

    public static void InitGridWallRes(string spaceId) => Grids(spaceId)?.InitRes();
    public static void HideAllGrid(string spaceId) => Grids(spaceId)?.HideAllGrid();

    /// <summary>Only where the thing could go.</summary>
    public static void ShowGridWall(FaceDirection direction, bool isPier, string spaceId)
    {
        // Without cubes ShowGrid isn't called, so the grids stay as they were. World needs no null
        // check of its own here, since Grids has just found something through it.
        if (Grids(spaceId) is { } grids && World.GetCRoomSpace(spaceId)?.RoomSpaces is { Count: > 0 } cubes)
            grids.ShowGrid([.. cubes.Select(cube => ShowOn(cube, direction, isPier))]);
    }

    static CGridWallMgr.GridShowData ShowOn(RoomSpaceItem cube, FaceDirection direction, bool isPier)
    {
        var shown = new CGridWallMgr.GridShowData { v3IntPos = cube.SpaceInfo.Position };
        if (isPier)
        {
            // The side flags are turned round, the corner flag is not. With the left taken and the
            // right and corner free, only the right pier shows and hideLeftPierNeat stays false.
            var (isLeftTaken, isRightTaken, isCornerTaken, _) = cube.IsHasPierLeftOrRight();
            (shown.showLeftPier, shown.showRightPier, shown.hideLeftPierNeat) = (!isLeftTaken, !isRightTaken, isCornerTaken);
        }
        else if (direction == FaceDirection.FaceY)
        {
            // The floor shows whatever the neighbours are. A pier never gets here, as it is tested
            // first and ignores the direction.
            shown.showFloor = true;
        }
        else
        {
            var (isLeftTaken, isRightTaken) = cube.IsHasSpaceLeftOrRight();
            (shown.showLeft, shown.showRight) = (!isLeftTaken, !isRightTaken);
        }
        return shown;
    }

    static BackGroundInfo Background => Store.GetRoomInfo<RoomInfoNew>()?.BackGround;

    /// <summary>
    /// The argument goes straight to SetActive: true shows the background, false hides it.
    /// </summary>
    public static void HideRoomBackGround(bool isShown)
    {
        if (Background is { } info
            && World?.GetFurnitureComponent<CBackgroundView>(info.object_id, Here, nameof(CBackgroundView))?.Go is { } shown
            && shown != null)
            shown.SetActive(isShown);
    }

    /// <summary>Only the default surroundings are coloured, so only they can be dark.</summary>
    public static bool IsDark() => Background is { object_id: { } id } info && id.Contains(RoomConst.DefaultObjectIdTag)
        && RoomUtil.IsColorDark("#" + RoomUtil.GetColor(info.colorParam, ItemCategory.OutEnvColor).ColorToHex());

    /// <summary>
    /// With no background record IsDark is false, so the colour is that of the light theme.
    /// </summary>
    public static Color GetThemeTextColor() => IsDark() ? RoomConst.DarkThemeColor : RoomConst.LightThemeColor;
}
