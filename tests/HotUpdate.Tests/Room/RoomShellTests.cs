/*
 * Loads the real room scene, fills it with walls, floors, background, weather and light, and
 * checks what then stands or shows, partly by values of the components and partly by pictures. The
 * constructor sets up the world and the scene that the tests share through static managers; Open
 * then puts the data in the store, creates the entities from it and waits for loading. Light and
 * the clock change the scene afterwards, and a room.Update has to follow before a view is read.
 */
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests;

/// <summary>Walls, floors, surroundings and light of a room, as they are seen.</summary>
public class RoomShellTests : AvatarTest
{
    const string Home = "20000001";

    readonly Host.Bridge.SettableClock clock = Noon.Clock();
    readonly SceneObject scene;
    readonly ECSRoomWorld room;

    CRoomLoadingData Loading => room.GetCRoomLoadingData(Home);

    RoomInfoNew Info => (RoomInfoNew)DataManager.Instance.RoomDataModule.RoomInfo;

    public RoomShellTests()
    {
        Time.Clock = clock;
        // No page is open.
        Allow("_getCurrentModuleEntryCb() return NullOrEmpty");
        // The room scene brings a camera of its own, which Picture uses, so the one from the base
        // setup goes first.
        EngineObject.DestroyNow(SceneObject.Find("sun"));
        EngineObject.DestroyNow(Camera.SceneObject);
        room = new(new(), new(), new());
        scene = ResourcesMgr.InstantiateSync("Assets/GameRes/Prefab/Scene/sc_room_RoomStart.prefab");
        scene.Name = "sc_room_RoomStart";
        (RoomMgr.Instance.ECSRoomWorld, RoomEntityFactory.ECSRoomWorld, DataManager.Instance.CurRoomSpaceId, RoomMgr.Instance.CurRoomWord) = (room, room, Home, World);
        // The entity must exist before its roots can be set, and the factory needs the world and
        // space id assigned above.
        RoomEntityFactory.CreateRoomEntity(Home);
        (room.GetCRoom(Home).RoomRoot, room.GetCRoom(Home).FurnitureRoot) = (scene, scene.Transform.Find("Root").SceneObject);
    }

    /// <summary>
    /// Each cell becomes one space, in the order given; tests rely on that order when they index
    /// SpaceInfos.
    /// </summary>
    void Open(params Cells[] spaces)
    {
        var info = new RoomInfoNew { SpaceInfos = [.. spaces.Select(Space)], BackGround = RoomConst.GetBackGroundInfo(), Climate = RoomConst.GetDefaultWeather() };
        DataManager.Instance.RoomDataModule.RoomData = new RoomData(new() { space_info = info, owned_space_info = new() { SpaceId = Home, SpaceType = 101 } });
        DataManager.Instance.RoomDataModule.RoomInfoIsReady = true;
        // Reads the spaces back from the store, so the entities carry the ids of the very parts
        // that the room data holds.
        foreach (var space in Info.SpaceInfos)
            foreach (var part in new RoomObjInfo[] { space.WallLeft, space.WallRight, space.Floor })
                RoomEntityFactory.CreateFurnitureEntity(part.object_id, Home, part.asset_id, true);
        RoomEntityFactory.CreateBackgroundEntity(Info.BackGround.object_id, Home, true);
        RoomEntityFactory.CreateFurnitureEntity(Info.Climate.object_id, Home, Info.Climate.asset_id, true);
        Light("roomlightDaylight");
        // Loading starts only now, when the entities and the light are there to be waited for.
        Loading.IsStart = true;
        Until(Loading.IsLoadDone);
        room.Update();
        Frame();
    }

    /// <summary>
    /// Uses the one entity id "light" throughout, so a later call changes the light of the room
    /// instead of adding another.
    /// </summary>
    void Light(string id)
    {
        RoomEntityFactory.CreateLightEntity("light", Home, id, true, false);
        room.Update();
        Frame();
    }

    static RoomSpaceInfo Space(Cells position, int index)
    {
        var (left, right, floor) = (RoomConst.GetDefaultWallLeftInfo(), RoomConst.GetDefaultWallRightFurnitureInfo(), RoomConst.GetDefaultNewFloorFurnitureInfo());
        // The defaults give each space the same ids. Appending the index keeps them apart: the
        // parts of the second space end in 1.
        foreach (var part in new RoomObjInfo[] { left, right, floor })
            part.object_id += index;
        return new() { Index = index, Position = position, WallLeft = left, WallRight = right, Floor = floor };
    }

    Texture2D Picture() => scene.GetInChildren<Camera>().Capture(540, 960);

    void Look(string name) => Save(Picture, name);

    [Fact]
    public void Morning_day_and_night_look_their_part()
    {
        Open(default(Cells));
        var seen = new Dictionary<string, (double R, double B)>();
        foreach (string name in new[] { "Daylight", "Morning", "Night" })
        {
            Light("roomlight" + name);
            var picture = Picture();
            Save(picture, "room " + name);
            // Red is the lowest byte of a pixel and blue the third: 0xFF804020 gives R = 32 and B
            // = 128.
            seen[name] = (picture.Pixels.Average(p => p & 255), picture.Pixels.Average(p => p >> 16 & 255));
        }
        Assert.True(seen["Night"].R < seen["Daylight"].R * .7, $"{seen["Night"]} {seen["Daylight"]}");
        // The ratio of blue to red doesn't depend on brightness, so this asks for a bluer night,
        // at least a tenth above the morning, and not just a darker one.
        Assert.True(seen["Night"].B / seen["Night"].R > seen["Morning"].B / seen["Morning"].R * 1.1, $"{seen["Night"]} {seen["Morning"]}");
    }

    [Fact]
    public void The_light_that_rooms_begin_with_follows_the_hour()
    {
        Open(default(Cells));
        // Nine hours after noon it is nine in the evening. The daylight id set by Open then shows
        // as night, while the morning light chosen below stays what it is at the same hour.
        clock.Advance(9 * 3600);
        room.Update();
        Assert.Equal("roomlightNight", room.GetCLightView("light", Home).ShownId);
        Light("roomlightMorning");
        Assert.Equal("roomlightMorning", room.GetCLightView("light", Home).ShownId);
    }

    [Fact]
    public void What_comes_at_night_goes_with_the_ground_outside()
    {
        Open(default(Cells));
        var floor = Info.SpaceInfos[0].Floor;
        // Looks the view up on each call, because the floor's entity is destroyed and made again
        // further down.
        CDownFloorView Below() => room.GetFurnitureComponent<CDownFloorView>(floor.object_id, Home, nameof(CDownFloorView));
        Color Underside()
        {
            room.Update();
            return Below().FloorPart.GetInChildren<MeshRenderer>().Material.GetColor("_BaseColor");
        }
        var day = Underside();
        Light("roomlightNight");
        var night = Underside();
        Assert.NotEqual(day, night);
        // The new floor is created after the light was set, so it must pick up the night colour by
        // itself and not through a change of light.
        room.DestroyEntity(RoomEntityFactory.GetEntityUid(Home, floor.object_id));
        RoomEntityFactory.CreateFurnitureEntity(floor.object_id, Home, floor.asset_id, false);
        Until(() =>
        {
            room.Update();
            return Below().IsComplete();
        });
        Assert.Equal(night, Underside());
    }

    [Fact]
    public void The_light_that_rooms_begin_with_can_be_chosen_again()
    {
        const int menu = (int)RoomEditorMenuType.Light;
        Open(default(Cells));
        // Another light comes first, or the daylight that Open sets would satisfy the assertion
        // without any choice.
        Light("roomlightSnow");
        // The category gets empty data, so the item at index 0 can't come from a bag.
        RoomEditMod.Instance.SetCategoryAssetData(menu, menu, new());
        Light(RoomEditMod.Instance.GetAssetItemData(menu, 0).GetFirstAssetId());
        Assert.Equal("roomlightDaylight", room.GetCLightView("light", Home).ShownId);
    }

    [Fact]
    public void Only_outer_walls_stand_and_columns_where_two_of_them_meet()
    {
        Open(new(0, 0, 0), new(16, 0, 0), new(0, 0, 16));
        Look("three cubes");
        // Two marks for each space, left wall then right, with | for a wall that stands. "|| |.
        // .|" means both walls at the corner cube, only the left one at x = 16 and only the right
        // one at z = 16.
        string Standing() => string.Join(' ', Info.SpaceInfos.Select(s =>
            string.Concat(new[] { s.WallLeft.object_id, s.WallRight.object_id }.Select(id => room.GetCWallView(id, Home).Go.IsActive ? '|' : '.'))));
        Assert.Equal("|| |. .|", Standing());
        Assert.Single(scene.GetAllInChildren<Transform>(), t => t.Name == "column1Obj");
        Assert.All(Info.SpaceInfos, s => Assert.NotNull(room.GetFurnitureComponent<CDownFloorView>(s.Floor.object_id, Home, nameof(CDownFloorView)).FloorPart));
        // What lies below the floors ends only where no other cube goes on.
        Assert.Equal(" front+side+corner+sideEnd front+side+corner+frontEnd", string.Join(' ', Info.SpaceInfos.Select(s => string.Join('+',
            room.GetFurnitureComponent<CDownFloorView>(s.Floor.object_id, Home, nameof(CDownFloorView)).FloorPart.GetAllInChildren<MeshRenderer>().Select(r => r.Name)))));
    }

    [Fact]
    public void Where_a_corner_juts_into_the_room_a_column_closes_the_gap_between_the_walls()
    {
        Open(new(0, 0, 0), new(16, 0, 0), new(16, 0, -16));
        var grid = room.GetCRoomGrid(Home);
        // Open leaves the grid alone. It needs its parameters before it can take the size of the
        // spaces.
        grid.InitParam();
        grid.ChangeSize(Info.SpaceInfos);
        Look("corner");
        var wall = room.GetCRoomSpace(Home).GetRoomSpaceItem(0).WallLeft.Go;
        // The wall is a little narrower than full size here, and the column stands at its end.
        Assert.Equal(.95f, wall.GetInChildren<MeshRenderer>().Transform.LocalScale.X);
        Assert.Equal(new(4, 0, 0), wall.Transform.FindDeep("column2Obj").Position);
    }
}
