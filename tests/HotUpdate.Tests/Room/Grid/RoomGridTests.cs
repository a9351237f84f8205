/*
 * Checks the RoomGrid, which keeps placed things by id and tells what may stand, hang, turn, fall
 * or be hit by a ray. Each test starts with a room of one cube, 16 units each way, that has walls
 * at x 0 and z 0. Put enters a thing into the grid, Fits only asks, and PlaceOf reads where a
 * thing is now, so a test arranges things, acts and compares places. The StackType of a thing says
 * what it can carry and what can carry it.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Xunit;
using static App.Data.Models.FaceDirection;
using static App.Data.Models.StackType;

namespace HotUpdate.Tests;

public class RoomGridTests
{
    /// <summary>
    /// A Table carries things on its top and its sides and may itself stand on others. Hung and
    /// Note need something behind them, and a Note also sticks to what has CanStickNote.
    /// </summary>
    const StackType Table = CanStackBelow | CanStackUpper | CanHangSomething | CanStickNote, Hung = CanBeHung,
        Note = CanBeHung | IsNote | IsRealNote;

    readonly RoomGrid grid;

    public RoomGridTests()
    {
        var room = new RoomCell([new(0, 0, 0)], true);
        room.AddLeftWall(default, "left");
        room.AddRightWall(default, "right");
        grid = new(room);
    }

    static FurniturePlacement At(int x, int y, int z, FaceDirection facing = FaceY) =>
        new() { Position = new(x, y, z), Direction = facing };

    static GridItemConf Of(int x, int y, int z, StackType flags) => new() { Size = new(x, y, z), StackType = flags };

    bool Put(string id, FurniturePlacement place, GridItemConf conf) => grid.Place(id, place, conf, true);

    bool Fits(FurniturePlacement place, GridItemConf conf) => grid.CheckFoundation(place, conf.Size, conf.StackType).Succeed;

    Cells PlaceOf(string id) => grid.GetInfo(id).Placement.Position;

    /// <summary>
    /// The poster has no depth and takes 4 by 4 cells of the wall. A shelf of width 6 would hide
    /// it, one of width 2 is smaller than the poster and may hang before it, and a cupboard that
    /// stands on the floor may cover it.
    /// </summary>
    [Fact]
    public void A_poster_hangs_behind_a_cupboard_and_a_shelf_only_over_what_it_doesnt_cover()
    {
        Assert.True(Put("poster", At(0, 4, 2, FaceX), Of(0, 4, 4, Hung)));
        Assert.False(Fits(At(0, 5, 4, FaceX), Of(2, 2, 6, Hung)));
        Assert.True(Fits(At(0, 5, 4, FaceX), Of(2, 2, 2, Hung)));
        Assert.True(Put("cupboard", At(0, 0, 2), Of(3, 10, 4, Table)));
        // Both are in cell (0, 5, 3): the thick thing answers for the cell, the flat one for the
        // surface with its facing.
        Assert.Equal(("cupboard", "poster"), (grid.GetEntityByCoord(new(0, 5, 3)), grid.GetSurfaceEntityByCoord(new(0, 5, 3), FaceX)));
        Assert.False(grid.Place("second", At(0, 5, 3, FaceX), Of(0, 4, 4, Hung), false));
        Assert.Equal(["right"], grid.GetBehindWall("poster").Walls);
        // What would carry these begins at 22 + 2 = 24, where the room ends with its band of 8. A
        // look there has to give Floating and not fail.
        Assert.Equal((FloatingAt(FaceXB), FloatingAt(FaceZB)), (Footing(At(22, 2, 2, FaceXB)), Footing(At(2, 2, 22, FaceZB))));

        FoundationResult Footing(FurniturePlacement place) => grid.GetFoundation(new(2, 2, 2), place, Hung, false, null, null, "");
        static FoundationResult FloatingAt(FaceDirection facing) => FoundationResult.Floating(facing);
    }

    [Fact]
    public void Things_stand_on_what_carries_all_of_them_and_carpets_on_the_floor()
    {
        Assert.True(Put("table", At(2, 0, 2), Of(4, 3, 4, Table)));
        Assert.True(Fits(At(3, 3, 3), Of(2, 2, 2, CanStackUpper)));
        Assert.False(Fits(At(3, 3, 3), Of(2, 2, 2, Nothing)));
        // The table covers x 2 to 5, so at x 5 to 6 only half of the thing is over it. That isn't
        // enough to stand, but GetFoundation with true as its fourth argument still reports it as
        // Attached.
        Assert.False(Fits(At(5, 3, 3), Of(2, 2, 2, CanStackUpper)));
        Assert.Equal(FoundationType.Attached, grid.GetFoundation(new(2, 2, 2), At(5, 3, 3), CanStackUpper, true, null, null, "").Status);
        // Height 0 makes it a carpet. The table doesn't take one even with CanStackUpper, while
        // the floor takes one without any flag.
        Assert.Equal(new(false, FaceY), grid.CheckFoundation(At(2, 3, 2), new(2, 0, 2), CanStackUpper));
        Assert.True(Fits(At(8, 0, 2), Of(2, 0, 2, Nothing)));
        // The set isn't in the grid; FallDown works out where it would land, here on the table's
        // top at y 3.
        var falling = new GridItemSet("vase", At(3, 5, 3), Of(2, 2, 2, CanStackUpper));
        Assert.Equal(new(3, 3, 3), grid.FallDown(falling, falling.RootInfo.Placement).Position);
        // To place an id that is there already succeeds and changes nothing: the table stays at x
        // 2.
        Assert.True(grid.Place("table", At(9, 0, 9), Of(4, 3, 4, Table), true));
        Assert.Equal((new Cells(2, 0, 2), null), (PlaceOf("table"), grid.GetInfo("nobody").Id));
    }

    [Fact]
    public void A_note_sticks_to_a_picture_that_takes_notes_but_not_to_others()
    {
        // Frame and poster are alike but for CanStickNote, which alone decides if the note may
        // share their cells.
        Put("frame", At(0, 4, 0, FaceX), Of(0, 4, 4, Hung | CanStickNote));
        Put("poster", At(0, 4, 6, FaceX), Of(0, 4, 4, Hung));
        Assert.True(Put("note", At(0, 5, 1, FaceX), Of(0, 1, 1, Note)));
        Assert.False(grid.Place("second", At(0, 5, 1, FaceX), Of(0, 1, 1, Note), false));
        Assert.False(grid.Place("third", At(0, 5, 7, FaceX), Of(0, 1, 1, Note), false));
        Assert.Equal(["frame"], grid.GetParent("note").Select(p => p.Id));
    }

    [Fact]
    public void A_trial_that_replaced_nothing_brings_back_what_still_fits()
    {
        Put("old", At(2, 0, 2), Of(4, 3, 4, Table));
        Put("far", At(10, 0, 2), Of(4, 3, 4, Table));
        // The obstacle covers 3 to 4, within the 2 to 5 of the old table and clear of the far one.
        var obstacle = new GridItemInfo { Id = "avoid", Placement = At(3, 0, 3), Conf = Of(2, 2, 2, Nothing) };
        var trial = grid.StartContext(["old", "far", "nobody"], [obstacle]);
        Assert.True(grid.IsInRoomGrid("avoid") && !grid.IsInRoomGrid("far"));
        // The far table comes back. The old one, whose cells the obstacle had, stays out, and the
        // unknown id does no harm.
        grid.EndContext(trial, false);
        Assert.Equal((false, true, false), (grid.IsInRoomGrid("old"), grid.IsInRoomGrid("far"), grid.IsInRoomGrid("avoid")));
    }

    [Fact]
    public void What_a_removed_table_carried_settles_in_its_place()
    {
        Put("table", At(2, 0, 2), Of(4, 6, 4, Table));
        Put("shelf", At(6, 0, 2), Of(4, 6, 4, Table));
        Put("vase", At(3, 6, 3), Of(2, 2, 2, CanStackUpper));
        // At x 5 to 6 the lamp stands half on the table and half on the shelf, whereas the vase
        // has only the table below it.
        Put("lamp", At(5, 6, 4), Of(2, 2, 2, CanStackUpper));
        Assert.True(grid.HasAffected(grid.GetInfo("table")));
        // 96 is the table's volume, 4 * 6 * 4.
        Assert.Equal(96 + 200000, grid.CalScore(grid.GetInfo("table")));
        grid.RemoveJustOne("table", out var dropped, out var moved);
        // The vase sinks by the table's height of 6. The lamp can't follow, as its cells at x 6
        // would be inside the shelf, so it is dropped together with the table.
        Assert.Equal(["vase"], moved);
        Assert.Equal(new(3, 0, 3), PlaceOf("vase"));
        Assert.Equal(["lamp", "table"], dropped.Order());
        grid.RemoveJustOne("nobody", out dropped, out moved);
        // For an unknown id the first list is empty and the second null, so a caller has to expect
        // both.
        Assert.True(dropped.Count == 0 && moved == null);
        Assert.True(grid.Place(new GridItemSet(), out _, out dropped) && dropped == null);
    }

    [Fact]
    public void A_part_of_the_room_goes_with_what_stands_in_it()
    {
        Put("sofa", At(6, 0, 2), Of(4, 3, 4, Table));
        Put("cat", At(8, 3, 3), Of(1, 1, 1, CanStackUpper));
        Put("table", At(2, 0, 2), Of(3, 3, 4, Table));
        Put("vase", At(3, 3, 3), Of(1, 1, 1, CanStackUpper));
        Put("picture", At(0, 5, 8, FaceX), Of(0, 3, 3, Hung));
        // The bounds end before x 8. The sofa from 6 to 9 is cut by them and thus affected, and so
        // is the cat on it, though at x 8 it is outside.
        var found = grid.GetEntityInBound(RoomGrid.GetBounds(default, new(8, 16, 8)));
        Assert.Equal(["table", "vase"], found.Children().Order());
        Assert.Equal(["cat", "sofa"], found.Affected().Order());
        Assert.Equal(["picture"], grid.GetEntityOnWall(RoomGrid.GetBounds(default, new(1, 16, 16)), FaceX));
    }

    [Fact]
    public void A_turned_table_takes_along_what_stands_and_hangs_on_it()
    {
        // A turn brings cell (x, z) of the 5 by 5 table to (4 - z, x). The lamp goes from (4, 2)
        // to (2, 4) and the vase in the middle stays. The note leaves the x side for the z side,
        // so its facing has to change as well.
        Put("table", At(4, 0, 4), Of(5, 3, 5, Table));
        Put("vase", At(6, 3, 6), Of(1, 2, 1, CanStackUpper));
        Put("lamp", At(8, 3, 6), Of(1, 2, 1, CanStackUpper));
        Put("note", At(9, 1, 6, FaceX), Of(0, 1, 1, Note));
        Assert.True(grid.Rotate("table", out var rotated, out var dropped));
        Assert.Equal((4, 0), (rotated.Count, dropped.Count));
        Assert.Equal((new Cells(6, 3, 6), new Cells(6, 3, 8), new Cells(6, 1, 9)), (PlaceOf("vase"), PlaceOf("lamp"), PlaceOf("note")));
        Assert.Equal(FaceZ, grid.GetInfo("note").Placement.Direction);
        // The model turns the same way: its side with the lamp shows where the lamp is now.
        var side = Vector3.Transform(Vector3.UnitX, FurnitureHelper.GetCenterPosition(default, grid.GetInfo("table").Placement.Position,
            FaceY,
            grid.GetInfo("table").Placement.Rotation, false).angle);
        Assert.True(Vector3.Distance(Vector3.UnitZ, side) < 0.001f, $"{side}");
        Assert.Equal(grid.GetInfo("table").Placement.Rotation, grid.GetInfo("vase").Placement.Rotation);
    }

    [Fact]
    public void What_can_only_stand_as_it_does_stays_with_all_it_carries()
    {
        // The row at z 3 blocks a quarter turn, since the board would be 16 long in z. Half a turn
        // brings the vase from (1, 1) to (16 - 1 - 1, 3 - 1 - 1) = (14, 1).
        Put("board", At(0, 0, 0), Of(16, 2, 3, Table));
        Put("wall", At(0, 0, 3), Of(16, 2, 1, Nothing));
        Put("vase", At(1, 2, 1), Of(1, 2, 1, CanStackUpper));
        Assert.True(grid.Rotate("board", out _, out _)); // half a turn
        Assert.Equal((new Cells(0, 0, 0), new Cells(14, 2, 1)), (PlaceOf("board"), PlaceOf("vase")));
        grid.Place("cloud", At(4, 9, 8), Of(6, 2, 3, Table), false);
        grid.Place("bird", At(4, 11, 8), Of(1, 1, 1, CanStackUpper), false);
        // Nothing carries the cloud however it is turned. Rotate refuses, sets both lists to null
        // and leaves the bird on it.
        Assert.False(grid.Rotate("cloud", out var rotated, out var dropped));
        Assert.True(rotated == null && dropped == null && grid.IsInRoomGrid("bird"));
        Assert.Equal(new(4, 9, 8), PlaceOf("cloud"));
        Assert.False(grid.Rotate("nobody", out _, out _));
    }

    /// <summary>
    /// With 4 by 3 and 3 by 6 the corner would move by half units in a turn about the middle and
    /// has to be rounded. The rounding must cancel out over four turns, or the sofa would creep
    /// along the floor. With 2 by 6 the corner moves by whole units.
    /// </summary>
    [Theory]
    [InlineData(4, 3)]
    [InlineData(3, 6)]
    [InlineData(2, 6)]
    public void Four_turns_end_where_they_began(int x, int z)
    {
        Put("sofa", At(6, 0, 6), Of(x, 3, z, Table));
        for (int turn = 0; turn < 4; turn++)
            Assert.True(grid.Rotate("sofa", out _, out _));
        Assert.Equal((new Cells(6, 0, 6), ObjRotation.Zero), (PlaceOf("sofa"), grid.GetInfo("sofa").Placement.Rotation));
    }

    [Fact]
    public void A_search_finds_the_nearest_free_place_or_any()
    {
        // This leaves the strip from z 12 to 15, just as deep as the thing that is looked for.
        Put("table", At(0, 0, 0), Of(16, 3, 12, Table));
        var size = new Cells(2, 2, 4);
        Assert.True(Search(FaceY, Nothing, new Vector3(4, 0, 14), out var found));
        // The wish is for the middle of the thing, so its corner is at 4 - 2 / 2 = 3 and 14 - 4 /
        // 2 = 12.
        Assert.Equal(new(3, 0, 12), found.Position);
        Assert.True(Search(FaceY, CanStackUpper, new Vector3(4, 4, 6), out found));
        Assert.Equal(3, found.Position.y);
        Assert.False(Search(FaceX | FaceZ, Table | StackType.IsCube, null, out found));
        // Even a failed search fills in a direction from those asked for, so only the returned
        // value tells success.
        Assert.Equal(FaceX, found.Direction);
        Assert.True(Search(FaceX | FaceZ, Hung, null, out found) && found.Direction is FaceX or FaceZ);
        // The floor is full now, and without CanStackUpper the table's top is no way out.
        Put("rest", At(0, 0, 12), Of(16, 16, 4, Nothing));
        Assert.False(Search(FaceY, Nothing, null, out _));

        bool Search(FaceDirection faces, StackType flags, Vector3? center, out FurniturePlacement place) =>
            grid.TryRandomPosition(null, default, size, faces, ObjRotation.Zero, flags, false, center, false, out place, default);
    }

    [Fact]
    public void Room_is_made_by_taking_as_little_as_possible()
    {
        Put("table", At(0, 0, 0), Of(16, 3, 6, Table));
        Put("vase", At(1, 3, 1), Of(1, 1, 1, CanStackUpper));
        Put("box", At(0, 0, 6), Of(8, 3, 10, Table));
        Put("chair", At(8, 0, 6), Of(4, 3, 10, Table));
        // x 12 to 15 is still free from z 6 on, so nothing has to go.
        Assert.Empty(grid.VacateCandidateY(new(4, 11, 4)));
        Put("stool", At(12, 0, 6), Of(4, 3, 8, Table));
        Put("ball", At(12, 0, 14), Of(1, 1, 1, Nothing));
        // Without the ball only z 14 and 15 would be free, too little for 4. Of the things that
        // free enough, the stool has the least volume: 4 * 3 * 8 = 96 against 120 for the chair
        // and 240 for the box.
        Assert.Equal(["stool"], grid.VacateCandidateY(new(4, 11, 4)));
        Assert.True(grid.IsInRoomGrid("ball") && grid.IsInRoomGrid("chair"));
    }

    [Fact]
    public void A_pointer_lands_on_tops_and_sides()
    {
        Put("table", At(4, 0, 4), Of(4, 3, 4, Table));
        // A hit lies half a unit off the side it meets: 3 + 0.5 above the top, and 4 + 4 + 0.5 in
        // x at the side.
        Near(new(6, 3.5f, 6), grid.RayTest(new(new(6, 20, 6), -Vector3.UnitY), FaceY).Position);
        Near(new(8.5f, 1, 5), grid.RayTest(new(new(20, 1, 5), -Vector3.UnitX), FaceX).Position);
        Assert.Equal(RayLand.Max, grid.RayTest(new(new(6, 2, 6), Vector3.UnitY), FaceY));
        // RayTest passes by the bare floor, which RayToGround finds. The two also differ in a
        // miss: the one gives Max, the other Min.
        Assert.Equal(RayLand.Max, grid.RayTest(new(new(12, 20, 6), -Vector3.UnitY), FaceY));
        var ground = grid.RayToGround(new(new(12, 20, 3), -Vector3.UnitY), FaceY);
        Assert.Equal((new Vector3(12, 0.5f, 3), 3), (ground.Position, ground.Distance));
        Assert.Equal(RayLand.Min, grid.RayToGround(new(new(12, 20, 3), Vector3.UnitY), FaceY));

        static void Near(Vector3 expected, Vector3 found) => Assert.True(Vector3.Distance(expected, found) < 0.001f, $"{found}");
    }
}
