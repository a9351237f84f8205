/*
 * Keeps a room's floor tiles by index and works out which walls to show. InitAllCellData has to
 * run after the last AddCell, because each cell looks for its neighbours; until then both flags
 * are true.
 */
using System.Collections.Generic;
using System.Numerics;

/// <summary>The floor tiles of a room; walls ask them whether the room ends there.</summary>
public class RoomGridData
{
    public bool useGridData = true;
    public readonly Dictionary<(int x, int z), RoomCellData> allCells = [];

    /// <summary>
    /// Throws when the index is taken already.
    /// </summary>
    public void AddCell((int x, int z) index, RoomCellData cell) => allCells.Add(index, cell);

    public RoomCellData GetCellData((int x, int z) index) => allCells[index];

    public void InitAllCellData()
    {
        if (useGridData)
            foreach (var cell in allCells.Values)
                cell.CheckIsWallShow(allCells);
    }
}

public class RoomCellData
{
    const int Size = 4;

    public readonly Vector3 pos;
    public readonly int x, z;

    public RoomCellData(Vector3 pos)
    {
        this.pos = pos;
        (x, z) = IndexOf(pos);
    }

    public bool showLeftWall { get; set; } = true;
    public bool showRightWall { get; set; } = true;

    /// <summary>Cut towards zero, as places of rooms are saved.</summary>
    public static (int x, int z) IndexOf(Vector3 pos) => ((int)pos.X / Size, (int)pos.Z / Size);

    /// <summary>
    /// Half a tile is 2, so a tile at (4, 0, 8) has its centre at (6, 0, 10).
    /// </summary>
    public Vector3 GetCenter() => pos + new Vector3(Size / 2, 0, Size / 2);

    /// <summary>The two tiles that a wall on this one parts.</summary>
    public void GetCell(E_EntityType wallType, ref (int x, int z) left, ref (int x, int z) right)
    {
        // Other types leave both results as the caller passed them.
        if (wallType == E_EntityType.RightWall)
            (left, right) = ((x - 1, z), (x, z));
        else if (wallType == E_EntityType.LefWall)
            (left, right) = ((x, z), (x, z - 1));
    }

    public void CheckIsWallShow(Dictionary<(int x, int z), RoomCellData> cells)
    {
        // A wall hides when there are tiles on both sides. With tiles (0, 0) and (1, 0) only, the
        // right wall of (1, 0) hides, while its left wall shows because (1, -1) is missing.
        showLeftWall = !(cells.ContainsKey((x, z)) && cells.ContainsKey((x, z - 1)));
        showRightWall = !(cells.ContainsKey((x - 1, z)) && cells.ContainsKey((x, z)));
    }
}
