using System;
using System.Collections.Generic;
using System.Numerics;
using static GridHelper;
using static RoomCell;
using static RoomGrid;

/// <summary>The room's grid, and what it needs of the room's data. Places and sizes are in cells.</summary>
public class CRoomGrid(string uid) : RoomBaseComponent(uid)
{
    /// <summary>Its walls have been put up.</summary>
    public bool IsInit;

    public Cells RoomMin => default;
    public Cells RoomMax => default;
    public (int X, int Y, int Width, int Height) RoomRange => default;
    public bool HasRoomGrid => false;

    public void SetRoomSize(List<Cells> cells) { }
    public void SetRoomSize(List<RoomSpaceInfo> spaces) { }
    public void InitRoomGrid(List<Cells> cells) { }
    public void ChangeSize(List<RoomSpaceInfo> spaces) { }
    public void AddLeftWall(Cells cell, string wallInsId) { }
    public void AddRightWall(Cells cell, string wallInsId) { }
    public void RemoveLeftWall(Cells cell) { }
    public void RemoveRightWall(Cells cell) { }
    public bool Place(string id, FurniturePlacement placement, GridItemConf conf, bool strict) => false;
    public bool Place(GridItemSet set, out HashSet<string> placed, out HashSet<string> dropped)
    {
        placed = dropped = null;
        return false;
    }
    public void Remove(string id, int _ = 0) { }
    public GridItemSet RemoveStrict(string id) => null;
    public void RemoveJustOne(string id, out HashSet<string> dropped, out HashSet<string> moved) => dropped = moved = null;
    public bool Rotate(string id, out HashSet<string> rotated, out HashSet<string> dropped)
    {
        rotated = dropped = null;
        return false;
    }
    public FurniturePlacement FallDown(GridItemSet set, FurniturePlacement placement) => placement;
    public GridItemInfo GetInfo(string id) => default;
    public bool IsInRoomGrid(string id) => false;
    public bool Check(GridItemInfo info) => false;
    public bool Check(FurniturePlacement placement, Cells size, StackType stackType) => false;
    public bool CheckSpace(Cells size, FurniturePlacement placement, StackType stackType) => false;
    public CshResult CheckSpace(GridItemSet set) => default;
    public bool IsVlideArena(Cells position, Cells globalSize) => false;
    public HashSet<string> CollectConflict(Cells size, FurniturePlacement placement, StackType stackType) => [];
    public RangeStrategy CheckRange(Cells size, FurniturePlacement placement, bool isPier, FaceDirection direction) => RangeStrategy.Drop;
    public RangeStrategy CheckRange(Cells size, Cells position, FaceDirection facing, ObjRotation rotation, FaceDirection direction) => RangeStrategy.Drop;
    public bool CheckNearest(Cells size, FurniturePlacement placement, out Cells nearest)
    {
        nearest = placement.Position;
        return false;
    }
    public CellData GetCell(Cells cell) => null;
    public GridItemSet GetEntityInCell(Cells cell) => null;
    public HashSet<string> GetEntityOnWall(IntBounds bounds, FaceDirection facing) => [];
    public (List<string> Walls, bool IsLeft) GetBehindWall(string id) => ([], false);
    public HashSet<string> VacateCandidateY(Cells size) => [];
    public HashSet<string> InteractCandidate(FurniturePlacement placement, GridItemConf conf) => [];
    public HashSet<string> InteractCandidate(string furnitureId) => [];
    public HashSet<string> PierCandidate(FurniturePlacement placement, GridItemConf conf) => [];
    public RayLand RayTest(Ray ray, FaceDirection direction) => RayLand.Max;
    public RayLand RayToGround(Ray ray, FaceDirection direction) => RayLand.Min;
    public RayLand RayWall(Ray ray, FaceDirection direction, bool noYGround, bool requireWall) => RayLand.Max;
    public RoomSpaceInfo GetBoothInitSpaceInfo() => null;

    /// <summary>Near <paramref name="cp"/> when asked for, else anywhere.</summary>
    public bool TryRandomPosition(GridItemSet gridItemSet, Cells size, StackType stackType, FurniturePlacement cp, FaceDirection faceDirection,
        ObjRotation? rotation, bool nearest, out FurniturePlacement placement, bool onlyGround, Cells checkSize)
    {
        placement = default;
        return false;
    }

    public bool TryPlaceHard(string entityId, Cells size, StackType stackType, FurniturePlacement placement, IEnumerable<string> replaced,
        IEnumerable<GridItemInfo> avoid, FaceDirection faceDirection, bool onlyGround) => false;

    public void RemoveAllOutRoomFurniture() { }
    public void PlaceAllOutRoomFurniture() { }
    public bool RandomPlaceOrnament(string id, out int spaceIndex, out bool isLeft)
    {
        (spaceIndex, isLeft) = (0, false);
        return false;
    }
    public List<FurnitureWallIndex> GetPhotoWallIndexs() => [];

    /// <summary>In cells: how far what hangs on a thin thing is drawn from its place.</summary>
    public Vector3 GetOffset(string id, bool isNote) => default;
}
