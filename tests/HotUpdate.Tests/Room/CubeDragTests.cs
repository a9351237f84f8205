/*
 * Drags one cube of a two-cube room with a simulated finger and compares the room's records, its
 * grid and its visible objects before and after. The constructor furnishes the first cube, adds a
 * second beside it and switches the camera to decoration. Press starts a drag and leaves the
 * finger down; Drag goes on to move, release and clean up. A test that wants an interruption calls
 * Press alone and ends the brush itself.
 */
using System.Linq;
using System.Numerics;
using static BaseRoomStateMachine;

namespace HotUpdate.Tests;

/// <summary>A finger takes a cube of the room to another place, with all that stands in it.</summary>
public class CubeDragTests : FurnishedRoomTest
{
    readonly CRoomStateMachine machine;
    /// <summary>
    /// Height of the dragged cube's floor, taken by Drag just before the finger lets go.
    /// </summary>
    float lifted;

    RoomCameraComponent Eye => scene.GetInChildren<RoomCameraComponent>();
    CRoomSpace Cubes => room.GetCRoomSpace(Home);
    CRoomGrid Grid => room.GetCRoomGrid(Home);

    public CubeDragTests()
    {
        DataManager.SetMe("me");
        _ = new SceneObject("events").Add<EventSystem>();
        machine = room.AddRoomComponent<CRoomStateMachine>(Home, nameof(CRoomStateMachine));
        // Its modes stay out of this.
        machine.IsInit = true;
        RoomMgr.Instance.DynamicConfig = new() { Global = new() { SpaceCount = new() { Max = 4 } } };
        // Its squares are drawn with what only the whole program has.
        room.RemoveRoomComponent(Home, nameof(CRoomSpaceGrid));
        Input.ReleaseAll();
        // A cube is 16 cells wide, so the stool at x 24 belongs to the second cube, and the chair
        // at x 14 crosses the border at 16. The cup at height 2 stands on the table.
        Open(Thing("table_low", 2, 2), Thing("cup_cocoa", 3, 3, y: 2), Thing("chair_soft", 14, 8), Thing("stool_cookie", 24, 4),
            new FurnitureInfo { object_id = "clock_cat1", asset_id = "clock_cat", Position = new(5, 8, 0), Direction = FaceDirection.FaceZ });
        // Open replaces the whole room record, so the ornament can be entered only after it.
        Info.AllOrnamentInfos = [new() { object_id = "trim_ivy1", asset_id = "trim_ivy", Direction = FaceDirection.FaceY }];
        RoomEntityFactory.CreateFurnitureEntity("trim_ivy1", Home, "trim_ivy", true);
        Cubes.SetRoomSpaceInfo();
        UntilLoaded();
        Cubes.RefreshAllWalls();
        // The chair reaches into the new one.
        Cubes.AddSpace(out _);
        UntilLoaded();
        Eye.ToDecorationState(true);
        Frame(40);
    }

    public override void Dispose()
    {
        // The configuration hangs on a shared singleton and would otherwise reach the next test.
        RoomMgr.Instance.DynamicConfig = null;
        base.Dispose();
    }

    /// <summary>
    /// Goes through the decoration state for a frame before the drag state, then names the pressed
    /// cube before SetBrush makes the session. The finger begins over the cube place (0, 0)
    /// whatever cube is given.
    /// </summary>
    RoomBrushController Press(int cube)
    {
        machine.CurState = StateType.HardDecorationState;
        Frame();
        machine.CurState = StateType.SpaceDragState;
        Frame();
        var brushes = room.GetCRoom(Home).RoomBrushController;
        brushes.PressedSpace = Cubes.GetRoomSpaceItem(cube).Floor.Go.GetInChildren<SpaceSign>();
        Input.FeedFinger(0, TouchPhase.Began, Over(0, 0));
        Frame();
        brushes.SetBrush(Eye.CreateDragSession(), Grid, machine);
        brushes.CurBrush.Start(StateType.HardDecorationState);
        Frame(3);
        return brushes;
    }

    // The middle of the cube there.
    Vector2 Over(int x, int z)
    {
        // Sixteen cells are 4 units, and 2 more reach the middle: place (1, 1) is seen at (6, 0,
        // 6).
        var on = Eye.Camera.WorldToScreen(new Vector3(x * 4 + 2, 0, z * 4 + 2));
        return new(on.X, on.Y);
    }

    void Drag(int cube, int x, int z)
    {
        var brushes = Press(cube);
        Input.FeedFinger(0, TouchPhase.Moved, Over(x, z));
        Frame(5);
        Look($"cube {cube} over {x} {z}", 7);
        // Read while the finger is still down, since the release sets the cube down again.
        lifted = Cubes.GetRoomSpaceItem(cube).Floor.Go.Transform.Position.Y;
        Input.FeedFinger(0, TouchPhase.Ended, Over(x, z));
        Frame(3);
        Assert.Equal(StateType.HardDecorationState, machine.CurState);
        brushes.End();
        brushes.Clear();
        Frame(20);
    }

    /// <summary>
    /// A missing thing gives (-1, -1, -1), so a comparison fails with a readable value instead of
    /// an exception.
    /// </summary>
    static Cells PlaceOf(string id) => Info.AllFurnitureInfos.Find(f => f.asset_id == id)?.Position ?? new(-1, -1, -1);

    [Fact]
    public void It_takes_along_what_stands_in_it_and_the_picture_finds_another_wall()
    {
        Assert.Equal([new(0, 0, 0), new(16, 0, 0)], Info.SpaceInfos.Select(s => s.Position));
        Drag(0, 1, 1);
        Assert.Equal(1, lifted);
        // The first cube went 16 cells along x and z, and its things with it: the table from (2,
        // 0, 2) to (18, 0, 18), the cup from (3, 2, 3) to (19, 2, 19). The stool in the other cube
        // stays.
        Assert.Equal([new(16, 0, 16), new(16, 0, 0)], Info.SpaceInfos.Select(s => s.Position));
        Assert.Equal((new(18, 0, 18), new(19, 2, 19)), (PlaceOf("table_low"), PlaceOf("cup_cocoa")));
        Assert.Equal(new(24, 0, 4), PlaceOf("stool_cookie"));
        Assert.Equal(new Vector3(PlaceOf("table_low").x, 0, PlaceOf("table_low").z) / 4, Corner("table_low"));
        // Its wall is where the other cube begins now.
        var clock = Info.AllFurnitureInfos.Single(f => f.asset_id == "clock_cat");
        Assert.True(Grid.GetBehindWall(RoomEntityFactory.GetEntityUid(Home, clock.object_id)).Walls.Count > 0);
        var ivy = Info.AllOrnamentInfos.Single();
        Assert.NotEqual((0, 0), (ivy.SpaceIndex, ivy.wallIndex));
        Assert.Equal(Cubes.GetSpacePosIndex(ivy.SpaceIndex).ToVector() / 4, room.GetCOrnamentView("trim_ivy1", Home).Go.Transform.Position);
        // It reached into the other cube: its owner has it back.
        Assert.DoesNotContain(Info.AllFurnitureInfos, f => f.asset_id == "chair_soft");
        // Five things were opened, and the chair is gone.
        Assert.Equal(4, Info.AllFurnitureInfos.Count);
        Assert.All(Info.AllFurnitureInfos, f => Assert.True(Grid.IsInRoomGrid(RoomEntityFactory.GetEntityUid(Home, f.object_id)), f.asset_id));
    }

    Vector3 Corner(string id)
    {
        // The view's position is the middle of its footprint. Four cells make a unit, so half the
        // size is size / 8, and what is left is the corner that the record's cells name.
        var size = View(id).Conf.size;
        return View(id).Go.Transform.LocalPosition - new Vector3(size.x, 0, size.z) / 8;
    }

    [Fact]
    public void Where_it_cannot_stay_and_when_something_interrupts_it_all_is_as_before()
    {
        string before = RoomTool.ToMd5(Info);
        var table = Corner("table_low");
        // isShaded follows the two shadow messages, so it tells whether a drag that hid the shadow
        // has also brought it back.
        var life = new Lifetime();
        bool isShaded = true;
        life.Hear(MsgType.HideWeatherStickShadow, () => isShaded = false);
        life.Hear<string>(MsgType.RefreshWeatherStickShadow, _ => isShaded = true);
        // Place (3, 3) has no edge in common with the other cube at (1, 0), and the release there
        // puts all back.
        Drag(0, 3, 3);
        Assert.True(isShaded);
        Assert.Equal((before, table), (RoomTool.ToMd5(Info), Corner("table_low")));

        var brushes = Press(0);
        Input.FeedFinger(0, TouchPhase.Moved, Over(1, 1));
        Frame(5);
        // During the drag only the picture moves: the table is seen elsewhere while the hash of
        // the records is unchanged.
        Assert.NotEqual(table, Corner("table_low"));
        Assert.Equal((before, false), (RoomTool.ToMd5(Info), isShaded));
        // Ends the brush with the finger still down, which must restore the table, the shadow and
        // the floor's height.
        brushes.End();
        life.End();
        Assert.True(isShaded);
        Assert.Equal((before, table), (RoomTool.ToMd5(Info), Corner("table_low")));
        Assert.Equal(0, Cubes.GetRoomSpaceItem(0).Floor.Go.Transform.Position.Y);
    }
}
