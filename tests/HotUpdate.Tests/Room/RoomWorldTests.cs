/*
 * Tests the room world: its entities and components, the clean-up after new data, mode switching,
 * the layout of cubes and the JSON records. Open builds a world around one space, Home, and puts
 * it into the singletons and statics that room code reads, so a test that needs a world calls it
 * first and then works on that shared state. The layout test needs no world: it hands lists made
 * by Cubes to a bare RoomDataModule. The record test passes text through Json and looks at the
 * objects and the text that come out.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using Xunit;

namespace HotUpdate.Tests;

public class RoomWorldTests : FeatureTest
{
    const string Home = "20000001";

    /// <summary>
    /// Gives a test its world with the entity of Home already in it. Without info the room data is
    /// an empty record, while the owned space is Home in both cases.
    /// </summary>
    static ECSRoomWorld Open(RoomInfoNew info = null)
    {
        var world = new ECSRoomWorld(new(), new(), new());
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId) = (world, world, Home);
        // CreateRoomEntity is handed just the space id, so the world has to be in the statics
        // before this call.
        RoomEntityFactory.CreateRoomEntity(Home);
        DataManager.Instance.RoomDataModule.RoomData = new RoomData(new()
        {
            space_info = info ?? new(), owned_space_info = new() { SpaceId = Home, SpaceType = 101 },
        });
        return world;
    }

    [Fact]
    public void The_factory_makes_every_component_that_a_system_asks_for()
    {
        var world = Open();
        var factory = (RoomComponentFactory)world.ComponentFactory;
        // These show an object of the room's records, and there is none.
        string[] shown = ["CClimateView", "CBackgroundView", "CWeatherStickView", "CWallView", "CFloorView"];
        // Walks the names of the enum, so a new member is tested without a change here. A name
        // ends in one of three ways: the factory refuses it, it is passed over (the shown ones and
        // COtherView), or the object made has a class of the same name. COther is the exception,
        // as its class is COtherObj.
        foreach (string type in Enum.GetNames<ROOMCOMPONENTTYPE>())
        {
            string uid = RoomEntityFactory.GetEntityUid(Home, "thing");
            if (type.StartsWith("CPOI") || type.StartsWith("CSquare") || type is "CNoteView" or "CWindow" or "CActivityBubble" or "CPolaroid" or "CLantern"
                or "CShowOffFocusSlot" or "CFootPrintData" or "CRoomStageView" or "CLoadSquarePoiRoom")
                Assert.Throws<ArgumentException>(() => factory.CreateComponent(uid, type));
            else if (!shown.Contains(type) && type != "COtherView")
                Assert.Equal(type == "COther" ? "COtherObj" : type, factory.CreateComponent(uid, type).GetType().Name);
        }
    }

    [Fact]
    public void A_rooms_own_entity_is_found_by_its_space()
    {
        var world = Open();
        Assert.Equal(Home, world.GetCRoom(Home).SpaceId);
        // The entity of the room itself is named after its space with a fixed ending, which gives
        // "20000001__spaceid" here.
        Assert.Equal(Home + "__spaceid", world.GetCRoom(Home).BussinessId);
        Assert.Null(world.GetCRoom("another"));
        var brush = world.AddRoomComponent<CRoomBrushFurniture>(Home, nameof(CRoomBrushFurniture));
        // Adding a component that the entity already has hands back the existing one, so its state
        // isn't lost.
        Assert.Same(brush, world.AddRoomComponent(Home, nameof(CRoomBrushFurniture)));
        world.DestroyRoomComponent(Home, nameof(CRoomBrushFurniture));
        // Taking one component away must leave the entity and its other components alone.
        Assert.NotNull(world.GetCRoomData(Home));
    }

    [Fact]
    public void New_data_ends_what_it_no_longer_holds()
    {
        // The data names one piece of furniture and one person. The loops below make two entities
        // of each kind, so one of each has no record and has to go.
        var world = Open(new() { AllFurnitureInfos = [new() { object_id = "stays" }], UserAvatarInfos = [new() { userid = "mina" }] });
        foreach (string id in new[] { "stays", "goes" })
            world.RoomEntityMgr.AddFurnitureEntity(world.CreateEntity(RoomEntityFactory.GetEntityUid(Home, id), [nameof(CFurniture)]));
        foreach (string id in new[] { "mina", "theo" })
            world.RoomEntityMgr.AddAvatarEntity(world.CreateEntity(RoomEntityFactory.GetEntityUid(Home, id), [nameof(CRoomAvatar)]));
        // Compares the entities with the room data that Open stored, so it must come after both
        // loops.
        world.RoomEntityMgr.DestroyRoomInfoNoExist(Home);
        Assert.NotNull(world.GetCFurniture("stays", Home));
        Assert.Null(world.GetCFurniture("goes", Home));
        Assert.NotNull(world.GetCRoomAvatar("mina", Home));
        Assert.Null(world.GetCRoomAvatar("theo", Home));
    }

    [Fact]
    public void A_mode_is_entered_with_the_next_frame_and_the_last_wish_counts()
    {
        var world = Open();
        var machine = world.AddRoomComponent<CRoomStateMachine>(Home, nameof(CRoomStateMachine));
        machine.InitStateMachine();
        // Setting CurState just notes a wish, and the second wish replaces the first. The machine
        // stays in RoomInitState until SwitchState is called.
        machine.CurState = BaseRoomStateMachine.StateType.RoomStatusState;
        machine.CurState = BaseRoomStateMachine.StateType.RoomKnapsackState;
        Assert.IsType<RoomInitState>(machine.RoomStateMachine.CurrentState);
        machine.SwitchState();
        Assert.IsType<RoomKnapsackState>(machine.RoomStateMachine.CurrentState);
    }

    /// <summary>
    /// Turns grid places into records with an edge of 16 cells: (1, 0) stands at x = 16, z = 0. The
    /// index follows the order of the arguments.
    /// </summary>
    static List<RoomSpaceInfo> Cubes(params (int X, int Z)[] places) =>
        [.. places.Select((p, i) => new RoomSpaceInfo { Index = i, Position = new(p.X * 16, 0, p.Z * 16) })];

    [Fact]
    public void Cubes_are_added_removed_and_moved_without_gaps()
    {
        // The largest number of cubes comes from this configuration, so it is set before the store
        // is asked for places.
        RoomMgr.Instance.SetDynamicConfigMsg("""{"global":{"kivoro_u3d_max_space_count":{"max_space_count":16}}}""");
        var store = new RoomDataModule();
        Assert.Equal(new Cells(16, 0, 0), store.GetNewSpacePos(Cubes((0, 0))));
        // Two cubes in a row are followed by a second row at z = 16, not by a third cube at x =
        // 32.
        Assert.Equal(new Cells(0, 0, 16), store.GetNewSpacePos(Cubes((0, 0), (1, 0))));
        var row = Cubes((0, 0), (1, 0), (2, 0));
        // The middle cube of three can't go, since 0 and 32 touch only through 16. Either end can.
        Assert.Equal([true, false, true], row.Select(s => store.CanRemoveSpace(s, row)));
        // A room keeps its last cube.
        Assert.False(store.CanRemoveSpace(row[0], [row[0]]));
        var wide = Cubes((0, 0), (1, 0), (2, 0), (3, 0), (0, 1));
        // The row of four already fills x = 0, 16, 32 and 48. A fifth column at 64 must not be
        // offered.
        Assert.All(store.GetSpaceCanMovePosList(wide, wide[4]), p => Assert.InRange(p.x, 0, 48));
    }

    [Fact]
    public void Records_keep_their_odd_keys_and_old_rooms_get_a_cube()
    {
        // The keys differ from the member names, and one is misspelt on the wire: event_space_info
        // fills space_info, and on_stage_uesr_list fills user_list. The number 7 has to be read as
        // true.
        var reply = Json.Read<RoomInfoReceiveMsg>("""
            {"event_space_info":{"all_furniture_infos":[{"object_id":"a","position":{"x":4,"y":0,"z":8,"magnitude":8.9}}]},
             "on_stage_uesr_list":[{"userid":"mina"}],"limited_shop_reward":7}
            """);
        Assert.Equal(new Cells(4, 0, 8), reply.space_info.AllFurnitureInfos[0].Position);
        Assert.Equal("mina", reply.user_list[0].userid);
        Assert.True(reply.LimitedShopReward);
        // The square is worked out from the cells when writing: 4 * 4 + 0 * 0 + 8 * 8 = 80.
        Assert.Contains("\"sqrMagnitude\":80", Json.Write(reply.space_info.AllFurnitureInfos[0].Position));
        // The record came without cubes, so the upgrade has to add a single one with default
        // walls.
        reply.space_info.UpgradeUserSpace();
        var cube = Assert.Single(reply.space_info.SpaceInfos);
        Assert.Equal("default_LeftWallColor", cube.RealWallLeftObjectId);
        string text = Json.Write(reply.space_info);
        // Writing, reading and writing again must give the same text, which shows up a key that is
        // written under one name and read under another.
        Assert.Equal(text, Json.Write(Json.Read<RoomInfoNew>(text)));
    }
}
