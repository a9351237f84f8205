/*
 * Collects what a room is built from, for ET_Room.RefreshRoomData to read. Floors should come in
 * through AddFloor, since it also enters their cell in the grid that decides which walls show;
 * adding to the list directly skips that.
 */
using System.Collections.Generic;

/// <summary>A room to be built. Furniture and avatars stand in cells.</summary>
public class RoomDataInfo
{
    public RoomGridData roomGridData = new();
    public List<DT_WallFloor> LeftWalls = [], RightWalls = [], Floors = [];
    public List<DT_Furniture> Furnitures = [];
    public List<DT_PrivateRoomAvatar> Avatars = [];
    public DT_BackGround backGround = new();

    public void AddLeftWall(DT_WallFloor wall) => LeftWalls.Add(wall);
    public void AddRightWall(DT_WallFloor wall) => RightWalls.Add(wall);
    public void AddFurniture(DT_Furniture furniture) => Furnitures.Add(furniture);
    public void AddPrivateRoomAvatar(DT_PrivateRoomAvatar avatar) => Avatars.Add(avatar);

    public void AddFloor(DT_WallFloor floor)
    {
        Floors.Add(floor);
        if (roomGridData.useGridData)
            AddCell(floor.Pos);
    }

    /// <summary>
    /// Two places in the same tile, such as X 4 and X 5, share an index, and the second throws.
    /// </summary>
    public void AddCell(System.Numerics.Vector3 pos)
    {
        var cell = new RoomCellData(pos);
        roomGridData.AddCell((cell.x, cell.z), cell);
    }
}
