using System.Collections.Generic;
using System.Numerics;

/// <summary>The cubes that a room is made of, with their walls and floors.</summary>
public class CRoomSpace(string uid) : RoomBaseComponent(uid)
{
    public List<RoomSpaceItem> RoomSpaces { get; private set; }

    public void SetRoomSpaceInfo() { }

    /// <summary>Tells the grid, too.</summary>
    public void RefreshAllWalls() { }
    public RoomSpaceItem GetRoomSpaceItem(int index) => null;
    public Vector3 GetArrowPos(int index) => default;
    public void AddSpace(out RoomSpaceInfo addSpace) => addSpace = null;
    public void RemoveSpace(RoomSpaceInfo spaceInfo, out List<string> removedOther, out List<string> removedFurniture) => (removedOther, removedFurniture) = ([], []);
    public int GetRoomSpacesCount() => RoomSpaces?.Count ?? 0;

    // By the place in the list.
    public (bool Left, bool Right) IsHasLeftOrRightWall(int at) => default;
    public WallInfo GetWallInfo(int at, bool isLeft) => null;
    public bool IsHasOrigment(int at, bool isLeft) => false;
    public Cells GetSpacePos(int at) => default;

    // By the cube's own index.
    public (bool X, bool Z) IsHasDownLeftOrRightSpace(int index) => default;
    public Cells GetSpacePosIndex(int index) => default;
}
