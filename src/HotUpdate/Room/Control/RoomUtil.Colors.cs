public static partial class RoomUtil
{
    /// <summary>No colour at all is the default of its category.</summary>
    public static Color GetColor(ColorParam param, ItemCategory category) => (param.r, param.g, param.b, param.a) != default ? param.ToUnityColor() : category switch
    {
        ItemCategory.OutEnvColor => RoomConst.GetBackGroundColor(),
        ItemCategory.LeftWallColor => RoomConst.GetWallLeftDefaultColor(),
        ItemCategory.RightWallColor => RoomConst.GetWallRightDefaultColor(),
        ItemCategory.NewFloorColor => RoomConst.GeFloorNewColor(),
        ItemCategory.CubeColor => RoomConst.GetCubeColor(),
        _ => param.ToUnityColor(),
    };

    /// <summary>Walls stand where no further cube begins.</summary>
    public static (bool Left, bool Right) ShowWall(Cells space)
    {
        // Looks one cube, 16 cells, back along z for the left wall and along x for the right. For
        // a space at (16, 0, 0) these are (16, 0, -16) and (0, 0, 0); if only the second holds a
        // cube, the left wall shows and the right doesn't.
        var room = DataManager.Instance.RoomDataModule;
        return (!room.IsHasSpace(new(space.x, space.y, space.z - 16)), !room.IsHasSpace(new(space.x - 16, space.y, space.z)));
    }
}
