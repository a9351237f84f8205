/*
 * Turns the outer walls of a room into walkable stretches in three steps. InitWallGroup makes one
 * segment of 16 cells for each outer wall that has wall info and no origment, VectorProcessor
 * joins those that continue each other, and each result becomes a group in the walls component.
 * OnUpdate starts this only when the walls want a refresh and the spaces are complete. A stretch
 * with the same ends as before gets its former group object back, a changed one gets a new group.
 */
using System.Collections.Generic;
using System.Linq;
using KivoroFramework.RoomECS;

/// <summary>Finds the stretches on top of the outer walls where creatures can walk.</summary>
public class SRoomPlimmoWallGroup(WorldBase world) : RoomSystemBase(world)
{
    const int Wide = 16;

    /// <summary>In cells, along x or along z.</summary>
    public readonly record struct LineSegment((int x, int z) Start, (int x, int z) End)
    {
        public bool IsHorizontal => Start.z == End.z;
        public bool IsVertical => Start.x == End.x;

        /// <summary>
        /// Direction counts: (0, 0) -&gt; (16, 0) and (32, 0) -&gt; (16, 0) touch but don't join,
        /// so segments must run towards growing x or z, as InitWallGroup makes them.
        /// </summary>
        public bool CanBeJoined(LineSegment other) => End == other.Start || Start == other.End;
        public LineSegment Join(LineSegment other) => other.Start == End ? new(Start, other.End) : new(other.Start, End);
        public override string ToString() => $"({Start.x}, {Start.z}) -> ({End.x}, {End.z})";
    }

    public static class VectorProcessor
    {
        /// <summary>Joins what lies end to end. The list is empty afterwards.</summary>
        public static List<LineSegment> CreateNewVectorsFromConnected(List<LineSegment> segments)
        {
            var joined = new List<LineSegment>();
            // Each pass moves one segment to the result or replaces two by one, so the loop ends.
            // (0, 0) -> (16, 0) and (16, 0) -> (32, 0) become (0, 0) -> (32, 0), which goes to the
            // front to be tried against the rest.
            while (segments.Count > 0)
            {
                var taken = segments[0];
                segments.RemoveAt(0);
                // Walls that meet at a corner share a point too, so the direction must match as
                // well.
                int next = segments.FindIndex(s => (s.IsHorizontal && taken.IsHorizontal || s.IsVertical && taken.IsVertical) && taken.CanBeJoined(s));
                if (next < 0)
                {
                    joined.Add(taken);
                    continue;
                }
                var whole = taken.Join(segments[next]);
                segments.RemoveAt(next);
                segments.Insert(0, whole);
            }
            return joined;
        }
    }

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomPlimmoWallGroup), nameof(CRoomSpace)];

    public override void OnUpdate(ComponentGroup group) =>
        ECSUtil.ForEach<CRoomPlimmoWallGroup, CRoomSpace>(group.MetaGroupIndex, Componenttypes, _worldBase, static (_, walls, spaces) =>
        {
            if (walls.IsRefresh() && spaces.IsComplete())
                InitWallGroup(walls, spaces);
        });

    /// <summary>Whoever walks on a stretch that is still there goes on.</summary>
    public static void InitWallGroup(CRoomPlimmoWallGroup walls, CRoomSpace spaces)
    {
        // Copied before InitParam, so that the former groups can still be compared at the end.
        var known = walls.WallGroups.ToArray();
        walls.InitParam();
        walls.CurComState = COMPONENTSTATE.Done;
        var segments = new List<LineSegment>();
        for (int i = 0; i < spaces.GetRoomSpacesCount(); i++)
        {
            var corner = spaces.GetSpacePos(i);
            var (left, right) = spaces.IsHasLeftOrRightWall(i);
            if (IsFree(left, true))
                segments.Add(new((corner.x, corner.z), (corner.x + Wide, corner.z)));
            if (IsFree(right, false))
                segments.Add(new((corner.x, corner.z), (corner.x, corner.z + Wide)));

            bool IsFree(bool isOuter, bool isLeft) => isOuter && spaces.GetWallInfo(i, isLeft) != null && !spaces.IsHasOrigment(i, isLeft);
        }
        foreach (var stretch in VectorProcessor.CreateNewVectorsFromConnected(segments))
            walls.AddWallGroup(System.Array.Find(known, g => g.LineSegment == stretch) ?? new() { LineSegment = stretch });
    }
}
