/*
 * Checks the room grid as a component of the entity world, where it works with the cubes,
 * furniture and ornaments of the room's data. The constructor builds the world, makes it known
 * through static managers, creates the room entity and its data, and only then sets up the grid;
 * Dispose clears those statics again. The tests keep the RoomInfoNew that the data module was
 * given, so a record added to it counts in the next call on the grid. Cube positions in it are in
 * units, 16 to a cube.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static App.Data.Models.FaceDirection;
using static App.Data.Models.StackType;

namespace HotUpdate.Tests;

public class RoomGridComponentTests : FeatureTest
{
    const string Home = "20000001";

    readonly ECSRoomWorld world;
    readonly RoomInfoNew info = new() { SpaceInfos = [Cube(0, 0, 0), Cube(1, 16, 0), Cube(2, 0, 16)], AllFurnitureInfos = [],
        AllOrnamentInfos = [] };
    readonly CRoomGrid grid;

    public RoomGridComponentTests()
    {
        // It asks the server, which is there only now.
        OnServer("api/proxy/assets/plimmo/open_region_config", new { open_flag = true });
        world = new(new(), new(), new());
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId) = (world, world, Home);
        RoomEntityFactory.CreateRoomEntity(Home);
        DataManager.Instance.RoomDataModule.RoomData = new RoomData(new() { space_info = info,
            owned_space_info = new() { SpaceId = Home, SpaceType = 101 } });
        grid = world.GetCRoomGrid(Home);
        grid.InitParam();
        grid.SetRoomSize(info.SpaceInfos);
    }

    public override void Dispose()
    {
        // The room is gone for whoever comes next.
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId) = (null, null, null);
        base.Dispose();
    }

    static RoomSpaceInfo Cube(int index, int x, int z) => new() { Index = index, Position = new(x, 0, z) };

    static FurniturePlacement At(int x, int y, int z, FaceDirection facing = FaceY) =>
        new() { Position = new(x, y, z), Direction = facing };

    static string Uid(string id) => RoomEntityFactory.GetEntityUid(Home, id);

    [Fact]
    public void What_cannot_turn_at_its_wall_turns_beside_it_with_what_it_carries()
    {
        // The dresser lies 6 by 2 along the wall. A quarter turn about its middle would start at z
        // -2, outside the room.
        Put("dresser", At(0, 0, 0), new(6, 3, 2));
        Put("cactus", At(0, 3, 0), new(1, 2, 1));
        // Half a turn would bring the cactus below it.
        Put("shelf", At(4, 4, 0), new(2, 1, 2));
        Assert.False(grid.Rotate("dresser", out _, out _));
        Assert.True(grid.RotateAside("dresser", out var rotated, out var dropped));
        Assert.Equal((2, 0), (rotated.Count, dropped.Count));
        var (turned, carried) = (grid.GetInfo("dresser").Placement, grid.GetInfo("cactus").Placement);
        // The quarter turn keeps the middle in x, (6 - 2) / 2 = 2, and z is moved from -2 to 0.
        // The cactus stood in the corner and comes to the second cell in x, 2 + 1 = 3.
        Assert.Equal((new Cells(2, 0, 0), ObjRotation.Turn3), (turned.Position, turned.Rotation));
        Assert.Equal(new(3, 3, 0), carried.Position);

        // Crowded in it stays as it was.
        grid.Remove("shelf");
        // These four fill the first cube around the 2 by 6 cells of the dresser. Half a turn in
        // place fails too: the cactus would come to (2, 3, 5), and its upper cell at y 4 belongs
        // to the lamp.
        Put("wardrobe", At(4, 0, 0), new(12, 8, 16), CanStackUpper);
        Put("bed", At(0, 0, 6), new(4, 8, 10), CanStackUpper);
        Put("box", At(0, 0, 0), new(2, 8, 6), CanStackUpper);
        Put("lamp", At(2, 4, 4), new(2, 1, 2), CanStackUpper);
        Assert.False(grid.RotateAside("dresser", out rotated, out _));
        // A failure hands back an empty list and leaves both placements as they were.
        Assert.Equal((0, turned, carried), (rotated.Count, grid.GetInfo("dresser").Placement, grid.GetInfo("cactus").Placement));

        void Put(string id, FurniturePlacement place, Cells size, StackType type = CanStackBelow | CanStackUpper) =>
            grid.Place(id, place, new() { Size = size, StackType = type }, false);
    }

    [Fact]
    public void A_hard_placement_goes_as_near_as_it_can_or_changes_nothing()
    {
        var conf = new GridItemConf { Size = new(16, 8, 16), StackType = CanStackUpper };
        // The blocks carry nothing, and 8 + 10 would be above the ceiling at 16 anyway, so the
        // wardrobe finds room only where a block is taken away.
        for (int i = 0; i < 3; i++)
            Assert.True(grid.Place("cube" + i, new() { Position = info.SpaceInfos[i].Position, Direction = FaceY }, conf, true));
        Assert.False(TryHard([]));
        // What is to be avoided stands where the replaced thing was.
        var avoided = new GridItemInfo { Id = "someone", Placement = At(18, 0, 2), Conf = new() { Size = new(12, 8, 12) } };
        // The avoided thing leaves strips of 2 units around it, too narrow for a wardrobe of 4 by
        // 8.
        Assert.False(TryHard(["cube1"], avoided));
        // A failed try has to put the replaced block back and take the avoided thing out again.
        Assert.True(grid.IsInRoomGrid("cube1") && !grid.IsInRoomGrid("someone"));
        Assert.True(TryHard(["cube1"]));
        // x 14 would overlap cube0, which ends at 16.
        Assert.Equal(new(16, 0, 4), grid.GetInfo("wardrobe").Placement.Position);

        bool TryHard(string[] replaced, params GridItemInfo[] avoid) =>
            grid.TryPlaceHard("wardrobe", new(4, 10, 8), CanStackUpper, At(14, 0, 4), replaced, avoid, FaceY, false);
    }

    [Fact]
    public void One_bad_record_doesnt_keep_a_room_closed()
    {
        Expect("no place for a cube");
        // The cubes at x 64 and at y 16 get no place. The one at x 48 does and ends at 64, which
        // gives 72 with the band of 8.
        grid.SetRoomSize([Cube(0, 0, 0), Cube(1, 64, 0), Cube(2, 48, 0), new() { Position = new(0, 16, 0) }]);
        Assert.Equal(new(72, 16, 24), grid.RoomMax);
        Assert.True(grid.IsComplete());
    }

    [Fact]
    public void An_ornament_finds_a_free_wall_and_then_a_photo_wall()
    {
        for (int i = 0; i < 2; i++)
        {
            grid.AddLeftWall(new(i, 0, 0), "left");
            // Each pass offers a single free wall, so the random choice has one outcome. The wall
            // is then marked as taken for the next pass.
            Assert.True(grid.RandomPlaceOrnament("star", out int space, out bool isLeft) && isLeft);
            Assert.Equal(i, space);
            info.AllOrnamentInfos.Add(new() { object_id = "taken" + i, SpaceIndex = i });
        }
        grid.AddRightWall(new(0, 0, 1), "right");
        // The star's own record must not keep it from its wall, but it does keep the moon away.
        // wallIndex 1 is the right wall.
        info.AllOrnamentInfos.Add(new() { object_id = "star", SpaceIndex = 2, wallIndex = 1 });
        Assert.True(grid.RandomPlaceOrnament("star", out int own, out bool isOnLeft) && own == 2 && !isOnLeft);
        Assert.False(grid.RandomPlaceOrnament("moon", out _, out _));
        // One photo wall names its place in extra; the other has an empty extra and must be passed
        // over without an error.
        foreach (string extra in new[] { """{"SpaceIndex":1,"WallIndex":1}""", "" })
        {
            info.AllFurnitureInfos.Add(new() { object_id = "photos" + extra.Length, extra = extra });
            world.CreateEntity(Uid("photos" + extra.Length), [nameof(CPhotoWallData)]);
        }
        Assert.True(grid.RandomPlaceOrnament("moon", out int photos, out isOnLeft) && photos == 1 && !isOnLeft);
    }

    [Fact]
    public void What_hangs_on_something_thin_is_drawn_on_its_real_side()
    {
        // The cupboard fills 2 units of the grid but is only 0.3 thick, so the lamp at x 4 + 2 = 6
        // has to be drawn 0.8 nearer to it.
        Add("cupboard", new() { xSize = 2, ySize = 8, zSize = 4, thickness = 0.3f }, At(4, 0, 4), CanHangSomething | CanStackBelow);
        Add("lamp", new() { xSize = 1, ySize = 2, zSize = 2 }, At(6, 3, 5, FaceX), CanBeHung);
        Add("vase", new() { xSize = 1, ySize = 2, zSize = 1 }, At(4, 8, 4), CanStackUpper);
        Assert.True(Vector3.Distance(new(-0.8f, 0, 0), grid.GetOffset(Uid("lamp"), false)) < 0.001f);
        // What stands needs no offset, and an unknown id gets none.
        Assert.Equal(default, grid.GetOffset(Uid("vase"), false));
        Assert.Equal(default, grid.GetOffset(Uid("nobody"), false));
        var conf = new FurnitureConf { xSize = 2, zSize = 4, thickness = 0.3f, zThickness = 0.9f };
        // The size and the thickness have to be of the same axis: 2 with 0.3 for x, 4 with 0.9 for
        // z.
        Assert.Equal((2, 0.3f), CRoomGrid.GetThick(FaceX, ObjRotation.Turn1, FaceZ, conf));
        Assert.Equal((4, 0.9f), CRoomGrid.GetThick(FaceZB, ObjRotation.Turn2, FaceY, conf));

        void Add(string id, FurnitureConf shape, FurniturePlacement place, StackType flags)
        {
            // The shape is kept at the furniture's entity, so the grid item has to bear the
            // entity's uid here and not a plain id.
            world.CreateEntity(Uid(id), [nameof(CFurnitureData)]);
            world.GetCFurnitureData(id, Home).FurnitureConf = shape;
            Assert.True(grid.Place(Uid(id), place, new() { Size = shape.size, StackType = flags }, true));
        }
    }
}
