/*
 * Keeps which cubes a room has and which walls they carry, and answers whether a thing fits, what
 * it rests on and where a ray meets a wall. Two scales run through it: cubes, and cells, of which
 * 16 make a cube's side. The constructor fixes the cubes and the bounds, while walls come and go
 * later as ids on existing cubes. Most checks turn a size into global axes, let CalCellGlobal find
 * the cubes it covers and let CheckCellRange say whether all, some or none of them exist. The wall
 * checks read the ids of the cubes directly.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using static GridHelper;

/// <summary>
/// The cubes of a room on one level, at most 4 by 4, and the walls on their low sides. Piers stand in a band half a cube wide beyond the
/// far sides.
/// </summary>
public class RoomCell : IRoomFoundation
{
    /// <summary>
    /// The first three belong together: 16 is 1 &lt;&lt; 4 and 15 is 16 - 1. Shifting and masking
    /// also hold below zero, where cell -1 lies in cube -1 at offset 15; a division would give cube
    /// 0.
    /// </summary>
    public const int CGridPerCell = 16, CgpcBits = 4, CgpcMask = 15, MostCells = 4;
    const int PierBand = CGridPerCell / 2;

    /// <summary>
    /// Indexed by cube minus CellMin, with null where the room has no cube. The cubes must share
    /// one y and span at most 4 in x and in z, or the constructor's indexing throws.
    /// </summary>
    readonly CellData[,,] _cells = new CellData[MostCells, 1, MostCells];
    readonly bool _withPier;

    /// <summary>The ids of its walls, where it has any.</summary>
    public class CellData
    {
        /// <summary>
        /// ZWall stands on the cube's low z side and XWall on its low x side, so a wall on a far
        /// side has no place here.
        /// </summary>
        public string ZWall, XWall;
    }

    /// <summary>Both ends belong to it.</summary>
    public record struct CellRange(Cells Min, Cells Max);

    public RoomCell(List<Cells> cells, bool withPier)
    {
        _withPier = withPier;
        var band = withPier ? new Cells(PierBand, 0, PierBand) : default;
        // Without cubes the CellMax properties keep their initial values, Min stays zero and Max
        // is the band alone; each lookup then finds null.
        if (cells is not { Count: > 0 })
        {
            Max = band;
            return;
        }
        var (min, max) = (cells[0], cells[0]);
        foreach (var cell in cells)
        {
            min = new(Math.Min(min.x, cell.x), Math.Min(min.y, cell.y), Math.Min(min.z, cell.z));
            max = new(Math.Max(max.x, cell.x), Math.Max(max.y, cell.y), Math.Max(max.z, cell.z));
        }
        (CellMinX, CellMinY, CellMinZ) = (min.x, min.y, min.z);
        (CellMaxX, CellMaxY, CellMaxZ) = (max.x + 1, max.y + 1, max.z + 1);
        // Runs after the minimum is known, because the indices are relative to it. A cube listed
        // twice just gets a new, empty entry.
        foreach (var cell in cells)
            _cells[cell.x - CellMinX, cell.y - CellMinY, cell.z - CellMinZ] = new();
        Min = Corner(CellMinX, CellMinY, CellMinZ);
        // CellMax is exclusive, so cubes 0 and 1 along x give CellMaxX 2 and Max.x 32, or 40 with
        // the band. The band adds nothing to the height.
        Max = Corner(CellMaxX, CellMaxY, CellMaxZ) + band;
    }

    public Cells Min { get; }

    /// <summary>Just past the room, its band for piers included.</summary>
    public Cells Max { get; }

    public int CellMinX { get; }
    public int CellMinY { get; }
    public int CellMinZ { get; }
    public int CellMaxX { get; } = MostCells;
    public int CellMaxY { get; } = 1;
    public int CellMaxZ { get; } = MostCells;

    /// <summary>As it is seen across its corner: x grows to the right, y towards the viewer.</summary>
    public (int X, int Y, int Width, int Height) RoomRange
    {
        get
        {
            // Seen across the corner, a cube is a diamond around (z - x, x + z) that reaches 1 to
            // each side. A lone cube at (0, 0, 0) gives (-1, -1, 2, 2).
            int minU = int.MaxValue, minV = int.MaxValue, maxU = -int.MaxValue, maxV = -int.MaxValue;
            for (int x = CellMinX; x < CellMaxX; x++)
                for (int z = CellMinZ; z < CellMaxZ; z++)
                    if (Cell(x, 0, z) != null)
                    {
                        (minU, maxU) = (Math.Min(minU, z - x - 1), Math.Max(maxU, z - x + 1));
                        (minV, maxV) = (Math.Min(minV, x + z - 1), Math.Max(maxV, x + z + 1));
                    }
            return (minU, minV, maxU - minU, maxV - minV);
        }
    }

    static Cells Corner(int x, int y, int z) => new(x * CGridPerCell, y * CGridPerCell, z * CGridPerCell);

    static bool IsOnBoundary(int at) => (at & CgpcMask) == 0;

    /// <summary>Null where there is none.</summary>
    public CellData Cell(int x, int y, int z)
    {
        // The bounds are tested before the array is touched, so callers may probe beside the room,
        // as the wall checks do, and get null.
        int dx = x - CellMinX, dz = z - CellMinZ;
        return dx is < 0 or >= MostCells || dz is < 0 or >= MostCells || y != CellMinY ? null : _cells[dx, 0, dz];
    }

    public CellData GetCell(Cells cell) => GetCell(cell.x, cell.y, cell.z);

    /// <summary>
    /// For callers that expect the cube to exist: a miss is logged. Cell does the same lookup
    /// silently.
    /// </summary>
    public CellData GetCell(int x, int y, int z)
    {
        var found = Cell(x, y, z);
        if (found == null)
            YLog.Error($"AddLeftWall no cell at ({x}, {y}, {z})");
        return found;
    }

    /// <summary>
    /// Left means the low z side and right the low x side. An id replaces the one before it, and a
    /// missing cube is logged and otherwise ignored.
    /// </summary>
    public void AddLeftWall(Cells cell, string wallInsId)
    {
        if (GetCell(cell) is { } found)
            found.ZWall = wallInsId;
    }

    public void AddRightWall(Cells cell, string wallInsId)
    {
        if (GetCell(cell) is { } found)
            found.XWall = wallInsId;
    }

    public void RemoveLeftWall(Cells cell) => AddLeftWall(cell, "");
    public void RemoveRightWall(Cells cell) => AddRightWall(cell, "");

    /// <summary>
    /// Turns the size by direction and rotation first. CalCellGlobal needs a size that is turned
    /// already, so a global size must not come through here.
    /// </summary>
    public CellRange CalCell(Cells oriSize, FurniturePlacement placement) =>
        CalCellGlobal(GetGlobalSize(placement.Direction, oriSize, placement.Rotation), placement.Position);

    /// <summary>
    /// Both ends are inclusive. A thing at x 14 with size 4 takes cells 14 to 17 and so covers
    /// cubes 0 to 1.
    /// </summary>
    public CellRange CalCellGlobal(Cells gs, Cells pos) => new(
        new(pos.x >> CgpcBits, pos.y >> CgpcBits, pos.z >> CgpcBits),
        new(Last(pos.x, gs.x), Last(pos.y, gs.y), Last(pos.z, gs.z)));

    /// <summary>
    /// The sum is shifted as a whole, since &gt;&gt; binds weaker than + and -. A size of 0 counts
    /// as 1, so a flat thing at 16 still lies in cube 1 and the range is never empty.
    /// </summary>
    static int Last(int at, int size) => at + Math.Max(size, 1) - 1 >> CgpcBits;

    /// <summary>
    /// Allright means that each cube of the range exists, Nearest that only some do, Drop that none
    /// does. A range with Max below Min would count as Allright, which CalCellGlobal rules out.
    /// </summary>
    public RangeStrategy CheckCellRange(CellRange cl)
    {
        bool some = false, all = true;
        for (int x = cl.Min.x; x <= cl.Max.x; x++)
            for (int y = cl.Min.y; y <= cl.Max.y; y++)
                for (int z = cl.Min.z; z <= cl.Max.z; z++)
                {
                    bool isThere = Cell(x, y, z) != null;
                    some |= isThere;
                    all &= isThere;
                }
        return all ? RangeStrategy.Allright : some ? RangeStrategy.Nearest : RangeStrategy.Drop;
    }

    /// <summary>A pier belongs to the cubes that it would cover half a cube further in.</summary>
    public RangeStrategy CheckPierCellRange(Cells size, FurniturePlacement placement)
    {
        // Tries the pier moved back by 8 cells along x, then along z. Beside a cube that ends at
        // 16, a pier 8 wide at x 16 moves to cells 8 to 15 and fits; at x 20 it would cover 12 to
        // 19 and reach into the next cube.
        var (alongX, alongZ) = (placement, placement);
        alongX.Position.x -= PierBand;
        alongZ.Position.z -= PierBand;
        var first = CheckCellRange(CalCell(size, alongX));
        if (first == RangeStrategy.Allright)
            return first;
        var second = CheckCellRange(CalCell(size, alongZ));
        // Allright from the first try has returned already, so this yields the better of the two
        // answers.
        return second == RangeStrategy.Drop ? first : second;
    }

    public bool CheckValid(Cells size, FurniturePlacement placement, bool isPier)
    {
        // A placement that faces both ways at once has no single surface to rest on, and is
        // refused wherever it lies.
        if (placement.Direction == (FaceDirection.FaceX | FaceDirection.FaceZ))
            return false;
        // A pier needs the opposite of other things: its own cells must miss the cubes entirely,
        // and only its shifted cells must lie on them.
        var range = CheckCellRange(CalCell(size, placement));
        return isPier ? range == RangeStrategy.Drop && _withPier && CheckPierCellRange(size, placement) == RangeStrategy.Allright
            : range == RangeStrategy.Allright;
    }

    /// <summary>
    /// Something wholly outside still counts when the layer behind it, towards <paramref name="checkDirection"/>, lies on the room.
    /// </summary>
    public RangeStrategy CheckRange(Cells objSize, FurniturePlacement placement, FaceDirection checkDirection, bool isPier)
    {
        var size = GetGlobalSize(placement.Direction, objSize, placement.Rotation);
        var range = CheckCellRange(CalCellGlobal(size, placement.Position));
        // A pier that overlaps the room answers Nearest, since it is close but can't stay there.
        // In a room without piers it is dropped at once.
        if (isPier)
            return !_withPier ? RangeStrategy.Drop
                : range != RangeStrategy.Drop ? RangeStrategy.Nearest : CheckPierCellRange(objSize, placement);
        if (range != RangeStrategy.Drop)
            return range;
        var at = placement.Position;
        // Only the single layer just below the box on that axis is asked. In a room that ends at x
        // 32, a thing at x 32 facing FaceX tests cell 31, which is in cube 1 and still counts.
        // Directions other than the three drop it.
        switch (checkDirection == FaceDirection.None ? placement.Direction : checkDirection)
        {
            case FaceDirection.FaceX:
                (size.x, at.x) = (1, at.x - 1);
                break;
            case FaceDirection.FaceY:
                (size.y, at.y) = (1, at.y - 1);
                break;
            case FaceDirection.FaceZ:
                (size.z, at.z) = (1, at.z - 1);
                break;
            default:
                return RangeStrategy.Drop;
        }
        return CheckCellRange(CalCellGlobal(size, at));
    }

    /// <summary>False when it has to move: then <paramref name="nearest"/> is where to.</summary>
    public bool CheckNearest(Cells oriSize, FurniturePlacement placement, out Cells nearest)
    {
        // Stays the answer when the placement is valid, and also when the room has no cubes to
        // try.
        nearest = placement.Position;
        if (CheckValid(oriSize, placement, false))
            return true;
        // A bound beyond real distances, so the first cube that is found replaces it.
        float least = RayLand.Max.Distance;
        for (int x = CellMinX; x < CellMaxX; x++)
            for (int y = CellMinY; y < CellMaxY; y++)
                for (int z = CellMinZ; z < CellMaxZ; z++)
                {
                    if (Cell(x, y, z) == null)
                        continue;
                    var found = GetNearestPos(oriSize, placement, new(x, y, z));
                    float distance = (found - placement.Position).magnitude;
                    // Strictly less, so among equally near cubes the first in x, y, z order wins.
                    if (distance < least)
                        (least, nearest) = (distance, found);
                }
        return false;
    }

    /// <summary>
    /// Moves the thing as little as needed on each axis by itself, so that it lies within that one
    /// cube.
    /// </summary>
    public Cells GetNearestPos(Cells oriSize, FurniturePlacement placement, Cells cell)
    {
        var (at, size) = (placement.Position, GetGlobalSize(placement.Direction, oriSize, placement.Rotation));
        return new(ClampCell(at.x, cell.x, size.x), ClampCell(at.y, cell.y, size.y), ClampCell(at.z, cell.z, size.z));
    }

    /// <summary>Along one axis.</summary>
    public int ClampCell(int v, int c, int s)
    {
        // For cube 1 and size 4, low is 16 and high is 28, so 30 becomes 28 and 20 stays. This
        // needs a size of at most 16, or high falls below low.
        int low = c * CGridPerCell, high = low - s + CGridPerCell;
        return v < low ? low : v > high ? high : v;
    }

    /// <summary>
    /// Takes a size that is turned already and, unlike CheckValid, looks at neither direction nor
    /// piers.
    /// </summary>
    public bool CheckSpace(Cells position, Cells globalSize) =>
        CheckCellRange(CalCellGlobal(globalSize, position)) == RangeStrategy.Allright;

    public FaceDirection CheckFoundation(Cells globalSize, FurniturePlacement placement, bool isCube, bool isPier)
    {
        var at = placement.Position;
        // Only heights from 0 up to 16 have a surface, and a top at exactly 16 still fits.
        if (at.y < 0 || at.y + globalSize.y > CGridPerCell)
            return FaceDirection.None;
        if (isPier)
            return at.y == 0 && _withPier && CheckCellRange(CalCellGlobal(globalSize, at)) == RangeStrategy.Drop
                && PierStands(globalSize, at) ? FaceDirection.FaceY : FaceDirection.None;
        bool stands = placement.Direction == FaceDirection.FaceY;
        // The floor comes before the walls: a cube at y 0 is judged by the floor alone, even in a
        // corner. Higher up, only a cube can still try the walls among things that face up.
        if ((stands || isCube) && at.y == 0)
            return CheckSpace(at, globalSize) ? FaceDirection.FaceY : FaceDirection.None;
        if (stands && !isCube)
            return FaceDirection.None;
        if ((isCube || placement.Direction == FaceDirection.FaceX) && IsOnBoundary(at.x))
            return IsWallX(at, globalSize) ? FaceDirection.FaceX : FaceDirection.None;
        if ((isCube || placement.Direction == FaceDirection.FaceZ) && IsOnBoundary(at.z))
            return IsWallZ(at, globalSize) ? FaceDirection.FaceZ : FaceDirection.None;
        return FaceDirection.None;
    }

    // The size is turned already.
    bool PierStands(Cells globalSize, Cells at) =>
        CheckPierCellRange(globalSize, new() { Position = at, Direction = FaceDirection.FaceY }) == RangeStrategy.Allright;

    /// <summary>
    /// Each cube along z must carry a wall, so a thing at z 14 with size 4 needs one on cubes 0 and
    /// 1. The caller has checked that at.x is on a cube's edge; elsewhere the shift would pick a
    /// wall that the thing doesn't touch.
    /// </summary>
    bool IsWallX(Cells at, Cells size)
    {
        for (int z = at.z >> CgpcBits; z <= at.z + size.z - 1 >> CgpcBits; z++)
            if (string.IsNullOrEmpty(Cell(at.x >> CgpcBits, 0, z)?.XWall))
                return false;
        return true;
    }

    /// <summary>
    /// The same along x, for the walls on the low z side.
    /// </summary>
    bool IsWallZ(Cells at, Cells size)
    {
        for (int x = at.x >> CgpcBits; x <= at.x + size.x - 1 >> CgpcBits; x++)
            if (string.IsNullOrEmpty(Cell(x, 0, at.z >> CgpcBits)?.ZWall))
                return false;
        return true;
    }

    /// <summary>The walls behind its two ends go into <paramref name="collector"/>.</summary>
    public FoundationResult GetWallFoundation(Cells globalSize, FurniturePlacement placement, bool isCube, List<string> collector)
    {
        var at = placement.Position;
        var end = at + globalSize;
        var floating = FoundationResult.Floating(placement.Direction);
        // The end is exclusive, so it may equal Max. Max includes the band for piers, so this
        // alone doesn't prove that a cube is there.
        if (at.x < Min.x || at.y < Min.y || at.z < Min.z || end.x > Max.x || end.y > Max.y || end.z > Max.z)
            return floating;
        int x = at.x >> CgpcBits, z = at.z >> CgpcBits;
        // Looks only at the cubes of the first and the last cell. With z 8 and size 16 the last
        // cell is 23, so cubes 0 and 1 are asked. When x fails, z is still tried.
        if ((isCube || placement.Direction == FaceDirection.FaceX) && IsOnBoundary(at.x)
            && Collect(Cell(x, 0, z)?.XWall, Cell(x, 0, end.z - 1 >> CgpcBits)?.XWall, collector))
            return FoundationResult.Ground(FaceDirection.FaceX);
        if ((isCube || placement.Direction == FaceDirection.FaceZ) && IsOnBoundary(at.z)
            && Collect(Cell(x, 0, z)?.ZWall, Cell(end.x - 1 >> CgpcBits, 0, z)?.ZWall, collector))
            return FoundationResult.Ground(FaceDirection.FaceZ);
        return floating;
    }

    static bool Collect(string first, string last, List<string> collector)
    {
        // Tested before anything is added, so a failed try along x leaves the collector as it was
        // for the try along z.
        if (string.IsNullOrEmpty(first) || string.IsNullOrEmpty(last))
            return false;
        collector?.Add(first);
        // A wall that spans both ends has one id and is collected once.
        if (last != first)
            collector?.Add(last);
        return true;
    }

    /// <summary>The first outer side of the room that a ray meets, all in cells.</summary>
    public RayLand RayWall(Ray ray, FaceDirection direction, bool noYGround, bool requireWall)
    {
        bool isX = direction == FaceDirection.FaceX;
        if (!isX && direction != FaceDirection.FaceZ)
            throw new NotImplementedException($"RayWall {direction}");
        var (from, along) = (ray.Origin, ray.Direction);
        float across = isX ? along.X : along.Z;
        // Walls are on the low sides, so only a ray running towards lower values can meet one from
        // within. The margin also keeps the division below away from zero.
        if (across >= -0.0001f)
            return RayLand.Max;
        int firstCell = isX ? CellMaxX - 1 : CellMaxZ - 1, lastCell = isX ? CellMinX : CellMinZ;
        // The ray runs downwards on this axis, so it meets the high planes first and the first
        // match is the nearest.
        for (int cell = firstCell; cell >= lastCell; cell--)
        {
            int plane = cell * CGridPerCell;
            float t = (plane - (isX ? from.X : from.Z)) / across;
            var hit = from + along * t;
            // A hit under the floor is raised to it and can still count as a hit on the wall's
            // foot; t keeps the value of the unraised point.
            if (noYGround && hit.Y < 0)
                hit.Y = 0;
            if (hit.Y < CellMinY * CGridPerCell || hit.Y >= CellMaxY * CGridPerCell)
                continue;
            // Floor and not a plain cast, which would turn -0.5 into cube 0 instead of -1.
            int beside = (int)MathF.Floor((isX ? hit.Z : hit.X) / CGridPerCell);
            var (found, behind) = isX ? (Cell(cell, 0, beside), Cell(cell - 1, 0, beside))
                : (Cell(beside, 0, cell), Cell(beside, 0, cell - 1));
            // An outer side has a cube here and none just behind it. With requireWall it must
            // carry a wall as well, else the search goes on to lower planes.
            if (found == null || behind != null || requireWall && string.IsNullOrEmpty(isX ? found.XWall : found.ZWall))
                continue;
            return new(isX ? new(plane + 0.5f, hit.Y, hit.Z) : new(hit.X + 0.5f, hit.Y, plane), t);
        }
        return RayLand.Max;
    }
}
