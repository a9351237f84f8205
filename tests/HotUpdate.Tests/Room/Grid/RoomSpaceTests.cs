/*
 * Checks how the cubes of a room become spaces with walls and neighbours, and how the room grows
 * and shrinks. The constructor sets up the world, the limit for cubes, the entity and the room
 * data before it initialises grid and spaces, and ChangeSize then lays out the first cube; Dispose
 * clears the statics again. The tests change the list of cubes in the RoomInfoNew that the data
 * module was given, and call ChangeSize or SetRoomSpaceInfo for the change to take effect.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace HotUpdate.Tests;

public class RoomSpaceTests : FeatureTest
{
    const string Home = "20000001";

    readonly ECSRoomWorld world;
    readonly RoomInfoNew info = new() { SpaceInfos = [Cube(0, 0, 0)], AllFurnitureInfos = [], AllOrnamentInfos = [] };
    readonly CRoomSpace spaces;
    readonly CRoomGrid grid;

    public RoomSpaceTests()
    {
        // Nothing here has a model.
        Allow("id: is is null or empty", "ResData/");
        // It asks the server, which is there only now.
        OnServer("api/proxy/assets/plimmo/open_region_config", new { open_flag = true });
        world = new(new(), new(), new());
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId) = (world, world, Home);
        // AddSpace goes by this limit, so the tests can reach it with three more cubes.
        RoomMgr.Instance.DynamicConfig = new() { Global = new() { SpaceCount = new() { Max = 4 } } };
        RoomEntityFactory.CreateRoomEntity(Home);
        DataManager.Instance.RoomDataModule.RoomData = new RoomData(new() { space_info = info,
            owned_space_info = new() { SpaceId = Home, SpaceType = 101 } });
        (grid, spaces) = (world.GetCRoomGrid(Home), world.GetCRoomSpace(Home));
        grid.InitParam();
        spaces.InitParam();
        grid.ChangeSize(info.SpaceInfos);
    }

    public override void Dispose()
    {
        // The room is gone for whoever comes next.
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId) = (null, null, null);
        RoomMgr.Instance.DynamicConfig = null;
        base.Dispose();
    }

    static RoomSpaceInfo Cube(int index, int x, int z) => new()
    {
        Index = index, Position = new(x, 0, z), WallLeft = new() { object_id = "left" + index },
            WallRight = new() { object_id = "right" + index },
        RealWallLeftObjectId = "left", RealWallRightObjectId = "right", RealFloorObjectId = "floor",
    };

    (string Left, string Right) WallsOf(int x, int z) => (grid.GetCell(new(x, 0, z)).ZWall, grid.GetCell(new(x, 0, z)).XWall);

    static string Uid(string id) => RoomEntityFactory.GetEntityUid(Home, id);

    [Fact]
    public void A_look_takes_no_other_wall_whose_id_merely_contains_its_own()
    {
        // 12 is only a part of 312 and has to give way. 312 belongs to 312_0, which merely adds an
        // underscore and a number, and so it stays.
        var cube = info.SpaceInfos[0];
        (cube.WallLeft.object_id, cube.RealWallLeftObjectId) = ("312", "12");
        (cube.WallRight.object_id, cube.RealWallRightObjectId) = ("312_0", "312");
        RoomNewDataUtil.CheckSpaceRealObjectId(info);
        Assert.Equal(("312", "312"), (cube.RealWallLeftObjectId, cube.RealWallRightObjectId));
    }

    [Fact]
    public void Walls_stand_where_a_cube_has_no_neighbour()
    {
        // Index 2 is left out to tell an Index from a position in the list: GetSpacePosIndex(2)
        // finds nothing, while GetSpacePos(2) gives the place of the third cube.
        info.SpaceInfos.AddRange([Cube(1, 16, 0), Cube(3, 0, 16)]);
        grid.ChangeSize(info.SpaceInfos);
        Assert.Equal((Uid("left0"), Uid("right0")), WallsOf(0, 0));
        // Cube 0 is before this one in x, so its right wall falls away and the id is an empty
        // string, not null.
        Assert.Equal((Uid("left1"), ""), WallsOf(1, 0));
        Assert.Equal(("", Uid("right3")), WallsOf(0, 1));
        Assert.True(grid.IsInit);
        Assert.Equal((true, true), spaces.IsHasDownLeftOrRightSpace(0));
        Assert.Equal((true, false), spaces.IsHasLeftOrRightWall(1));
        Assert.Equal((new Cells(0, 0, 16), new Cells(16, 0, 0)), (spaces.GetSpacePos(2), spaces.GetSpacePosIndex(1)));
        Assert.Equal((default(Cells), default(Vector3)), (spaces.GetSpacePosIndex(2), spaces.GetArrowPos(7)));
        // While it is dragged, nobody is beside it.
        spaces.GetRoomSpaceItem(0).SyncPos(default, true, default);
        Assert.Equal((false, false), spaces.IsHasDownLeftOrRightSpace(0));
        // Cube 1 gets its right wall back meanwhile, since the dragged cube 0 no longer counts as
        // its neighbour.
        Assert.Equal((true, true), spaces.IsHasLeftOrRightWall(1));
    }

    [Fact]
    public void An_item_stays_as_long_as_its_record_is_the_same_object()
    {
        var first = spaces.GetRoomSpaceItem(0);
        info.SpaceInfos.Add(Cube(1, 16, 0));
        spaces.SetRoomSpaceInfo();
        Assert.Same(first, spaces.GetRoomSpaceItem(0));
        // A record with equal values is still another object, so its item is made anew. It goes
        // behind the item that was kept, which puts 1 before 0.
        info.SpaceInfos[0] = Cube(0, 0, 0);
        spaces.SetRoomSpaceInfo();
        Assert.NotSame(first, spaces.GetRoomSpaceItem(0));
        Assert.Equal([1, 0], spaces.RoomSpaces.Select(s => s.SpaceInfo.Index));
    }

    [Fact]
    public void A_room_grows_by_a_cube_like_its_neighbour_and_shrinks_with_what_stands_there()
    {
        var places = new List<Cells>();
        for (int i = 0; i < 3; i++)
        {
            spaces.AddSpace(out var added);
            // The new ids are made of the look's ids, left and floor, and the new cube's index.
            // They don't come from left0, the id of the wall itself.
            Assert.Equal(("left_" + (i + 1), "floor_" + (i + 1)), (added.WallLeft.object_id, added.Floor.object_id));
            places.Add(added.Position);
        }
        Assert.Equal([new(16, 0, 0), new(0, 0, 16), new(16, 0, 16)], places);
        spaces.AddSpace(out var tooMany);
        // With four cubes the limit is reached; the caller learns it from the null.
        Assert.Null(tooMany);
        Assert.Equal((4, new Cells(40, 16, 40)), (spaces.GetRoomSpacesCount(), grid.RoomMax));

        foreach (var (id, x) in new[] { ("stays", 2), ("goes", 20) })
        {
            info.AllFurnitureInfos.Add(new() { object_id = id, Position = new(x, 0, 2), Direction = FaceDirection.FaceY });
            // A removal has to clear both the record and the grid, so each thing is entered in
            // both, in the grid under its uid.
            grid.Place(Uid(id), new() { Position = new(x, 0, 2), Direction = FaceDirection.FaceY }, new() { Size = new(2, 2, 2) }, true);
        }
        // The second cube spans x 16 to 31, which takes in the thing at 20 but not the one at 2.
        // Walls and floor come back apart from the furniture, whose ids are those of the records
        // and not uids.
        spaces.RemoveSpace(info.SpaceInfos[1], out var others, out var furniture);
        Assert.Equal(["right_1", "left_1", "floor_1"], others);
        Assert.Equal(["goes"], furniture);
        Assert.Equal(["stays"], info.AllFurnitureInfos.Select(f => f.object_id));
        Assert.Equal(3, info.SpaceInfos.Count);
    }
}
