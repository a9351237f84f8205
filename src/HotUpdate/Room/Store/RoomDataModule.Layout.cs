/*
 * Treats the room as a grid of cubes 16 units wide and answers where cubes lie, how many more may
 * come, and where one may be added, moved or removed. Positions are turned into square numbers by
 * a shift of 4 and packed into long keys, so that neighbours can be found by lookup. Adding uses a
 * fixed search order, removing walks from neighbour to neighbour, and moving collects the free
 * sides of the other cubes, a list that can then be thinned out for photo walls. The limits rest
 * on CubeInfoMsg and the server's configuration, both of which may still be missing.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using App;

// Where a room's cubes lie, and where more may.
public partial class RoomDataModule
{
    /// <summary>
    /// The span is measured between cube corners: four cubes in a row lie at 0, 16, 32 and 48.
    /// </summary>
    const int CubeWidth = 16, GreatestSpan = 48;

    /// <summary>
    /// The squares are sorted by X + Z, from 0 to 6, so a new cube stays close to the corner.
    /// GetNewSpacePos takes the first that fits.
    /// </summary>
    static readonly (int X, int Z)[] _findOrder =
        [(0, 0), (1, 0), (0, 1), (1, 1), (2, 0), (0, 2), (2, 1), (1, 2), (3, 0), (0, 3), (2, 2), (3, 1), (1, 3), (3, 2), (2, 3), (3, 3)];

    static readonly Cells AlongX = new(CubeWidth, 0, 0), AlongZ = new(0, 0, CubeWidth);

    public CubeInfoMsg CubeInfoMsg { get; private set; }

    public int GetSpaceCount() => RoomInfo?.GetSpaceInfos()?.Count ?? 0;

    /// <summary>Unlocked beyond the first.</summary>
    public int GetCubeCount() => CubeInfoMsg?.CubeTotal ?? 0;
    public int UnlockCubeFriendCount => CubeInfoMsg?.UnlockCubeFriendCount ?? 0;
    public bool CanInviteFriend => false;
    /// <summary>
    /// CubeTotal leaves out the first cube, hence the 1: with a total of 3 and 2 cubes standing, 3
    /// + 1 - 2 = 2 remain.
    /// </summary>
    public int GetRemainCubeCount() => GetCubeCount() + 1 - GetSpaceCount();

    /// <summary>-1 until the server's configuration is there.</summary>
    public int MaxSpaceCount
    {
        get
        {
            // A limit of -1 counts as reached: GetCubeCountIsMax is then true, and GetNewSpacePos
            // returns the origin.
            var counts = RoomMgr.Instance.DynamicConfig?.Global;
            return (RoomType == RoomType.Personale ? counts?.SpaceCount : counts?.CoupleSpaceCount)?.Max ?? -1;
        }
    }

    public bool GetCubeCountIsMax => GetCubeCount() + 1 >= MaxSpaceCount;

    /// <summary>More stand there than are known: perhaps some came meanwhile.</summary>
    public bool IsCubeInfoOld => GetRemainCubeCount() < 0;

    public void SetCubeInfo(string json) => CubeInfoMsg = Json.Read<CubeInfoMsg>(json);

    /// <summary>
    /// Assumes that just the standing cubes are unlocked: 3 cubes give a total of 2, and so none
    /// remain.
    /// </summary>
    public void SetCubeInfoDefault()
    {
        if (RoomInfo?.GetSpaceInfos() is { } spaces)
            CubeInfoMsg = new() { CubeTotal = spaces.Count - 1 };
    }

    public RoomSpaceInfo GetCube0() => GetSpaceInfoByIndex(0);

    /// <summary>
    /// The highest index wins; without one above 0 the answer is cube 0, or null if that is missing
    /// too.
    /// </summary>
    public RoomSpaceInfo GetLastCube() => RoomInfo?.GetSpaceInfos()?.MaxBy(s => s.Index) is { Index: > 0 } last ? last : GetCube0();

    /// <summary>
    /// Z fills the upper half and X is added, not or-ed, so negative squares keep distinct keys:
    /// (-1, 0) gives -1 and (-1, 1) gives 4294967295.
    /// </summary>
    static long ToKey(int squareX, int squareZ) => ((long)squareZ << 32) + squareX;

    /// <summary>
    /// The shift rounds down, also below zero: x = -1 lies in square -1 and x = 15 in square 0. A
    /// division by 16 would put both into 0.
    /// </summary>
    static long ToKey(Cells cell) => ToKey(cell.x >> 4, cell.z >> 4);

    static long[] ToNeighborKeys(Cells cell)
    {
        int x = cell.x >> 4, z = cell.z >> 4;
        return [ToKey(x, z - 1), ToKey(x - 1, z), ToKey(x, z + 1), ToKey(x + 1, z)];
    }

    /// <summary>
    /// Beside another one, in a block of 4 by 4 from the room's corner; where it covers photos only when there is no other place.
    /// The origin when there is none at all.
    /// </summary>
    public Cells GetNewSpacePos(List<RoomSpaceInfo> spaces)
    {
        if (spaces.Count == 0 || spaces.Count >= MaxSpaceCount)
            return default;
        // The two minima are taken separately, so the corner square itself may be empty and is
        // then a candidate like the rest.
        int minX = spaces.Min(s => s.Position.x), minZ = spaces.Min(s => s.Position.z);
        var taken = spaces.Select(s => ToKey(new Cells(s.Position.x - minX, 0, s.Position.z - minZ))).ToHashSet();
        // The place a photo looks out on is one cube lower along z for wall 0, along x otherwise.
        // Walls of unknown cubes are dropped first, since Find would return null for them.
        var behindPhotos = RoomTool.GetCurrentPhotoWallIndex().Where(w => spaces.Exists(s => s.Index == w.spaceIndex))
            .Select(w => spaces.Find(s => s.Index == w.spaceIndex).Position - (w.wallIndex == 0 ? AlongZ : AlongX)).ToHashSet();
        // False sorts before true and OrderBy is stable, so places that cover photos go last and
        // the search order holds within both groups. With a single cube at the origin, (0, 0) is
        // taken and (1, 0) touches it, which gives (16, 0, 0).
        return _findOrder
            .Where(p => !taken.Contains(ToKey(p.X, p.Z)) && ToNeighborKeys(new(p.X * CubeWidth, 0, p.Z * CubeWidth)).Any(taken.Contains))
            .Select(p => new Cells(minX + p.X * CubeWidth, 0, minZ + p.Z * CubeWidth)).OrderBy(behindPhotos.Contains).FirstOrDefault();
    }

    public RoomSpaceInfo GetNearCube(Cells cell, List<RoomSpaceInfo> spaces) => spaces.MinBy(s => Distance(cell, s.Position));

    static float Distance(Cells a, Cells b) => Vector3.Distance(new(a.x, a.y, a.z), new(b.x, b.y, b.z));

    /// <summary>The others still touch each other without it.</summary>
    public bool CanRemoveSpace(RoomSpaceInfo removeSpace, List<RoomSpaceInfo> spaces)
    {
        var byKey = new Dictionary<long, RoomSpaceInfo>();
        foreach (var space in spaces)
            byKey[ToKey(space.Position)] = space;
        // Counting the cube as visited from the start stops the walk from passing through it and
        // keeps it from failing the final check.
        var visited = new HashSet<RoomSpaceInfo> { removeSpace };
        // One neighbour is enough to start from, for a connected rest is reached from any of its
        // cubes. In a row of three without its middle, the walk from one end misses the other, so
        // the answer is false. A cube without neighbours gives false as well.
        foreach (long key in ToNeighborKeys(removeSpace.Position))
            if (byKey.TryGetValue(key, out var start))
            {
                WalkAround(byKey, visited, start);
                return spaces.TrueForAll(visited.Contains);
            }
        return false;
    }

    /// <summary>
    /// Marks a cube before going on to its neighbours, which ends the recursion in closed rings.
    /// The visited set is both the guard and the result.
    /// </summary>
    public static void WalkAround(Dictionary<long, RoomSpaceInfo> byKey, HashSet<RoomSpaceInfo> visited, RoomSpaceInfo start)
    {
        if (!visited.Add(start))
            return;
        foreach (long key in ToNeighborKeys(start.Position))
            if (byKey.TryGetValue(key, out var next))
                WalkAround(byKey, visited, next);
    }

    /// <summary>Beside the others, which may span four cubes each way.</summary>
    public List<Cells> GetSpaceCanMovePosList(List<RoomSpaceInfo> spaces, RoomSpaceInfo moved)
    {
        // The moved cube is left out, so its present place counts as free and can appear in the
        // list.
        var others = spaces.Where(s => s.Index != moved.Index).Select(s => s.Position).Distinct().ToList();
        var found = new List<Cells>();
        if (others.Count == 0)
            return found;
        int minX = others.Min(p => p.x), maxX = others.Max(p => p.x), minZ = others.Min(p => p.z), maxZ = others.Max(p => p.z);
        // Below the greatest span a cube may be added outside on either end; at the full span
        // places must stay between the outermost cubes. With cubes from 0 to 32, x = 48 is
        // allowed; from 0 to 48, x = 64 isn't.
        bool growsX = maxX - minX < GreatestSpan, growsZ = maxZ - minZ < GreatestSpan;
        foreach (var place in others)
        {
            Consider(place - AlongX, growsX || place.x - CubeWidth >= minX);
            Consider(place + AlongX, growsX || place.x + CubeWidth <= maxX);
            Consider(place - AlongZ, growsZ || place.z - CubeWidth >= minZ);
            Consider(place + AlongZ, growsZ || place.z + CubeWidth <= maxZ);
        }
        return found;

        void Consider(Cells place, bool isInside)
        {
            // A gap between two cubes is reached from both sides but listed once.
            if (isInside && !others.Contains(place) && !found.Contains(place))
                found.Add(place);
        }
    }

    /// <summary>Nobody's photo wall may end up between two cubes. Takes such places out of the list and returns them.</summary>
    public List<Cells> RemoveSpaceCanMovePosListByOtherPhotoWall(List<Cells> areaList, RoomSpaceInfo moved)
    {
        var walls = new List<FurnitureWallIndex>();
        bool carriesWalls = RoomTool.IsHaveOtherPhotoWall(moved.Index, SpaceId, walls);
        // Without the world's store nothing is taken out of the list.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomDataModuleData(SpaceId)?.RoomDataModule is not { } store)
            return [];
        // If the moved cube carries walls, no cube may stand on the outer side of one: towards
        // lower x for wall 1, lower z otherwise. If not, it mustn't stand before a neighbour's
        // wall: for place (0, 0, 0) that is wall 1 of the cube at (16, 0, 0) or wall 0 of the one
        // at (0, 0, 16).
        var forbidden = areaList.FindAll(place => carriesWalls
            ? walls.Exists(w => store.GetSpaceIndex(place - (w.wallIndex == 1 ? AlongX : AlongZ)) != -1)
            : Covers(place + AlongX, 1) || Covers(place + AlongZ, 0));
        areaList.RemoveAll(forbidden.Contains);
        return forbidden;

        // The current user's own photo wall may be covered.
        bool Covers(Cells neighbour, int wall) => store.GetSpaceIndex(neighbour) is var index and not -1
            && RoomTool.IsHavePhotoWllByWallIndex(index, wall, SpaceId, out _, out string owner) && owner != DataManager.GetMyUid();
    }

    /// <summary>
    /// Measures to the middle of each cube, unlike GetNearCube, which measures to the corner. Cell
    /// (15, 0, 0) is about 10.6 from the middle of the cube at 0 and 12 from that of the cube at x
    /// = 16, so the first wins, though the second's corner is nearer.
    /// </summary>
    public RoomSpaceInfo GetMinDistanceSpaceInfo(Cells cell) =>
        RoomInfo?.GetSpaceInfos()?.MinBy(s => Distance(cell, s.Position + new Cells(CubeWidth / 2, 0, CubeWidth / 2)));

    /// <summary>Where the room's display platform stands.</summary>
    public RoomSpaceInfo GetBoothSpaceInfo()
    {
        // The largest x decides. The start at the lowest z matters when that cube already has the
        // largest x, as an equal x doesn't replace it. Without cubes the loop doesn't run, so the
        // null isn't touched.
        var chosen = RoomInfo?.GetSpaceInfos()?.MinBy(s => s.Position.z);
        foreach (var space in RoomInfo?.GetSpaceInfos() ?? [])
            if (space.Position.x > chosen.Position.x)
                chosen = space;
        return chosen;
    }

    /// <summary>
    /// Any cell within the cube will do: (20, 0, 5) finds the cube at (16, 0, 0). Height is
    /// compared in steps of 16 too.
    /// </summary>
    public RoomSpaceInfo GetSpaceInfoByPosition(Cells cell) => RoomInfo?.GetSpaceInfos()?.Find(s => s.Position == cell || Square(s.Position) == Square(cell));

    // Cubes lie on both sides of the first one.
    static Cells Square(Cells cell) => new(cell.x >> 4, cell.y >> 4, cell.z >> 4);
}
