/*
 * Checks the geometry that a RoomCell derives from its cubes: which places the floor, a wall or
 * the band for piers carries, where a misplaced thing belongs, and what a ray meets. Cubes are
 * given by index and things in units, 16 to a cube, so cube (1, 0, 0) spans x 16 to 31. Several
 * tests build the L-shaped room anew, as some of them change its walls. Things are never entered
 * into the room; each check takes size and place as arguments.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;
using static App.Data.Models.FaceDirection;
using static GridHelper;

namespace HotUpdate.Tests;

public class RoomCellTests
{
    // An L with a wall on each outer side.
    static RoomCell L()
    {
        List<Cells> cubes = [new(0, 0, 0), new(1, 0, 0), new(0, 0, 1)];
        var room = new RoomCell(cubes, true);
        // Left walls stand on the z 0 side and right walls on the x 0 side. Cube (1, 0, 1) is
        // missing, which leaves a gap where x and z are both 16 or more.
        foreach (var cube in cubes.Where(c => c.z == 0))
            room.AddLeftWall(cube, "left" + cube.x);
        foreach (var cube in cubes.Where(c => c.x == 0))
            room.AddRightWall(cube, "right" + cube.z);
        return room;
    }

    static FurniturePlacement At(int x, int y, int z, FaceDirection facing = FaceY, ObjRotation rotation = ObjRotation.Zero) =>
        new() { Position = new(x, y, z), Direction = facing, Rotation = rotation };

    [Fact]
    public void A_room_reaches_from_its_first_cube_past_its_last_with_a_band_for_piers()
    {
        var room = new RoomCell([new(0, 0, 0), new(1, 0, 0)], true);
        // Two cubes give 2 * 16 + 8 = 40 in x and one gives 16 + 8 = 24 in z; the height gets no
        // band.
        Assert.Equal((new Cells(0, 0, 0), new Cells(40, 16, 24), 2, 1, 1), (room.Min, room.Max, room.CellMaxX, room.CellMaxY,
            room.CellMaxZ));
        Assert.Equal((-2, -1, 3, 3), room.RoomRange);
        var empty = new RoomCell([], true);
        Assert.Equal((new Cells(0, 0, 0), new Cells(8, 0, 8)), (empty.Min, empty.Max));
        Assert.Equal((int.MaxValue, int.MaxValue, 2, 2), empty.RoomRange);
        Assert.Null(room.Cell(0, 1, 0));
    }

    /// <summary>
    /// On a wall the rotation has no say: FaceZ exchanges the sides and FaceXB keeps them, both
    /// with Turn1. On the floor only a quarter turn exchanges them.
    /// </summary>
    [Theory]
    [InlineData(FaceZ, ObjRotation.Turn1, 6, 8, 1)]
    [InlineData(FaceXB, ObjRotation.Turn1, 1, 8, 6)]
    [InlineData(FaceY, ObjRotation.Turn3, 6, 8, 1)]
    [InlineData(FaceY, ObjRotation.Turn2, 1, 8, 6)]
    public void Walls_and_quarter_turns_exchange_width_and_depth(FaceDirection facing, ObjRotation rotation, int x, int y, int z) =>
        Assert.Equal(new Cells(x, y, z), GetGlobalSize(facing, new(1, 8, 6), rotation));

    /// <summary>
    /// The thing is 4 units each way. At (14, 0, 14) it covers 14 to 17 and so reaches into the
    /// gap, and at y 14 it would end at 18, above 16. With isCube the x wall is asked although the
    /// thing faces up.
    /// </summary>
    [Theory]
    [InlineData(3, 0, 3, FaceY, false, FaceY)]
    [InlineData(3, 1, 3, FaceY, false, None)]
    [InlineData(14, 0, 14, FaceY, false, None)] // over the corner that is missing
    [InlineData(0, 2, 14, FaceX, false, FaceX)] // across two walls
    [InlineData(0, 2, 30, FaceX, false, None)]
    [InlineData(16, 2, 2, FaceX, false, None)] // between two cubes
    [InlineData(16, 2, 0, FaceZ, false, FaceZ)]
    [InlineData(3, 2, 0, FaceXB, false, None)]
    [InlineData(0, 1, 3, FaceY, true, FaceX)]
    [InlineData(16, 1, 0, FaceY, true, None)] // no wall there, and the other isn't asked
    [InlineData(0, 14, 3, FaceX, false, None)] // through the ceiling
    public void The_room_carries_what_touches_its_floor_or_a_wall(int x, int y, int z, FaceDirection facing, bool isCube,
        FaceDirection expected) =>
        Assert.Equal(expected, L().CheckFoundation(new(4, 4, 4), At(x, y, z, facing), isCube, false));

    /// <summary>
    /// Turn1 makes the pier 4 by 6 instead of 6 by 4. It starts at x 32, right past the second
    /// cube, whose z runs from 0 to 15: turned, z 10 covers 10 to 15 and fits, while z 12 reaches
    /// 17.
    /// </summary>
    [Theory]
    [InlineData(32, 2, ObjRotation.Zero, true)]
    [InlineData(30, 2, ObjRotation.Zero, false)] // overlaps the room
    [InlineData(32, 14, ObjRotation.Zero, false)] // no cube behind all of it
    [InlineData(32, 10, ObjRotation.Turn1, true)]
    [InlineData(32, 12, ObjRotation.Turn1, false)]
    public void A_pier_stands_before_the_room(int x, int z, ObjRotation rotation, bool expected)
    {
        var (size, place) = (new Cells(6, 2, 4), At(x, 0, z, FaceY, rotation));
        Assert.Equal(expected, L().CheckValid(size, place, true));
        // CheckFoundation wants the size already turned; the other two take it unturned and go by
        // the placement's rotation.
        Assert.Equal(expected, L().CheckFoundation(GetGlobalSize(FaceY, size, rotation), place, false, true) == FaceY);
        Assert.Equal(expected, L().CheckRange(size, place, None, true) == RangeStrategy.Allright);
        Assert.False(new RoomCell([new(0, 0, 0)], false).CheckValid(size, At(16, 0, 2), true));
    }

    [Fact]
    public void What_is_dragged_out_of_the_room_has_a_nearest_place_inside()
    {
        var room = L();
        Assert.True(room.CheckNearest(new(4, 2, 4), At(20, 0, 5), out var nearest));
        Assert.Equal(new(20, 0, 5), nearest);
        // z 15 would cover 15 to 18, so the nearest place is 16 - 4 = 12.
        Assert.False(room.CheckNearest(new(4, 2, 4), At(20, 0, 15), out nearest));
        Assert.Equal(new(20, 0, 12), nearest);
        Assert.False(room.CheckNearest(new(4, 2, 4), At(-5, 0, 40), out nearest));
        Assert.Equal(new(0, 0, 28), nearest);
        Assert.Equal(RangeStrategy.Nearest, room.CheckRange(new(4, 2, 4), At(14, 0, 14), None, false));
        Assert.Equal(RangeStrategy.Drop, room.CheckRange(new(4, 2, 4), At(40, 0, 2), None, false));
        Assert.Equal(RangeStrategy.Allright, room.CheckRange(new(4, 2, 4), At(32, 0, 2), FaceX, false));
    }

    [Fact]
    public void The_walls_behind_something_are_those_at_its_ends()
    {
        var room = L();
        // Both cubes along z now share one wall id, so a thing from z 4 to 23 has to yield it once
        // and not twice.
        room.AddRightWall(new(0, 0, 1), "right0");
        var walls = new List<string>();
        Assert.Equal(FoundationResult.Ground(FaceX), room.GetWallFoundation(new(1, 2, 20), At(0, 2, 4, FaceX), false, walls));
        Assert.Equal(FoundationResult.Ground(FaceZ), room.GetWallFoundation(new(20, 2, 1), At(4, 2, 0, FaceZ), false, walls));
        Assert.Equal(["right0", "left0", "left1"], walls);
        Assert.Equal(FoundationType.Floating, room.GetWallFoundation(new(1, 2, 2), At(3, 2, 4, FaceX), false, walls).Status);
    }

    [Fact]
    public void A_pointer_meets_the_first_outer_side()
    {
        var room = L();
        var ray = new Ray(new(40, 10, 20), new(-1, -0.1f, 0));
        var hit = room.RayWall(ray, FaceX, false, true);
        // The ray falls 0.1 per unit and is at 10 - 4 = 6 when it reaches x 0. The hit is then set
        // half a unit before the wall.
        Assert.True(Vector3.Distance(new(0.5f, 6, 20), hit.Position) < 0.001f, $"{hit}");
        Assert.Equal(RayLand.Max, room.RayWall(new(new(40, 10, 20), Vector3.UnitX), FaceX, false, false));
        var low = new Ray(new(8, 4, 40), new(0, -0.2f, -1));
        // This ray would reach z 0 at y 4 - 8 = -4, below the wall. That is a miss, unless the
        // third argument is true, which brings the hit up to y 0.
        Assert.Equal(RayLand.Max, room.RayWall(low, FaceZ, false, true));
        Assert.Equal(new(8.5f, 0, 0), room.RayWall(low, FaceZ, true, true).Position);
        room.RemoveRightWall(new(0, 0, 1));
        // The last argument tells if a wall must be there: without one the bare side of the cube
        // at z 20 counts only with false.
        Assert.Equal(RayLand.Max, room.RayWall(ray, FaceX, false, true));
        Assert.NotEqual(RayLand.Max, room.RayWall(ray, FaceX, false, false));
    }
}
