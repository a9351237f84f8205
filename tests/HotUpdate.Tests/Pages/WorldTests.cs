/*
 * Takes the map world, the room world and a world without a template through opening, showing,
 * hiding and closing, and also tries the preloading of several assets. Begin gets its prefabs as
 * pairs of a path and JSON, the worlds build their objects from these, and the tests then look at
 * scene objects, a global shader value and the calls noted by the fake map manager. Frame lets
 * time pass where the effect of a call is only looked for later.
 */
using System.Collections.Generic;
using HotUpdate.Application.Module;

namespace HotUpdate.Tests;

public class WorldTests : PageTest
{
    /// <summary>
    /// The Map template names this class by its full nested name, so renaming or moving it breaks
    /// the JSON. The notes are static because the manager goes with its scene and a new one comes
    /// at the next opening.
    /// </summary>
    public class MapManager : Behaviour, IMapManager
    {
        public static readonly List<string> Calls = [];

        public MapState State => MapState.FarView;

        public void InitOrShow() => Calls.Add("show");
        public void Hide() => Calls.Add("hide");
        public void Destroy() => Calls.Add("end");
    }

    const string Map = """{ "name": "Map", "components": ["HotUpdate.Tests.WorldTests+MapManager"], "children": [{ "name": "cam", "position": [1, 2, 3], "components": [{ "type": "Camera", "Orthographic": true }] }] }""";

    [Fact]
    public void An_overlay_closed_while_shown_shows_again()
    {
        MapManager.Calls.Clear();
        Begin(("Assets/GameRes/Prefab/Scene/NativeMap/NativeMapScene", Map));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "EnvSettingsLoader.prefab");
        var world = Game.NativeMapWorld;
        world.OpenWorld();
        world.Show();
        Assert.Equal(1, ShaderGlobals.GetFloat("_NativeBlitToggle"));
        Assert.True(SceneObject.Find("sc_room_poiRoomStart").IsActive);
        Frame(5);
        // The camera is moved to the origin first, so that only the reset can bring it back to (1,
        // 2, 3), its place in the template.
        world.GetCamera().Transform.LocalPosition = default;
        world.NativeMapCameraReset(0.1f);
        Frame(5);
        Assert.Equal(new(1, 2, 3), world.GetCamera().Transform.LocalPosition);

        world.CloseWorld();
        Assert.Equal(0, ShaderGlobals.GetFloat("_NativeBlitToggle"));
        // The shader value is back at 0 as soon as the world closes, but the room object is looked
        // for only after a frame.
        Frame();
        Assert.Null(SceneObject.Find("sc_room_poiRoomStart"));
        world.OpenWorld();
        Assert.True(world.IsShowing);
        // The first OpenWorld and Show together give one "show". Closing while shown hides before
        // it destroys, and the second OpenWorld shows without a call to Show.
        Assert.Equal(["show", "hide", "end", "show"], MapManager.Calls);
        world.CloseWorld();
    }

    sealed class BareWorld : SceneWorld
    {
        protected override string ScenePath => "Assets/Nothing.prefab";
    }

    [Fact]
    public void A_world_without_its_template_does_nothing()
    {
        Expect("Nothing.prefab");
        Begin();
        var world = new BareWorld { Root = new SceneObject("bare") };
        world.OpenWorld();
        world.ShowScenePrefab();
        world.HideScenePrefab();
        Assert.False(world.IsScenePrefabExist());
        world.CloseWorld();
    }

    [Fact]
    public void A_room_opened_twice_stands_once_and_goes_when_it_closes()
    {
        Begin(("Assets/GameRes/Prefab/Scene/sc_room_RoomStart", """{ "name": "room" }"""));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "EnvSettingsLoader.prefab");
        new SceneObject("models").Add<SkinEntityMgr>();
        new SceneObject("rooms").Add<SkinGamePrefabMgr>();
        var world = Game.RoomWorld;
        // The second round proves that closing leaves the world fit to be opened again.
        for (int time = 0; time < 2; time++)
        {
            world.OpenWorld();
            world.OpenWorld();
            Assert.Equal((1, "sc_room_RoomStart"), (world.Root.Transform.ChildCount, world.Root.Transform.GetChild(0).Name));
            world.HideWorld();
            Assert.False(world.Root.Transform.GetChild(0).SceneObject.IsActive);
            world.ShowWorld();
            Assert.True(world.Root.Transform.GetChild(0).SceneObject.IsActive);
            world.CloseWorld();
            Assert.Equal(0, world.Root.Transform.ChildCount);
            Frame(3);
        }
    }

    [Fact]
    public void Assets_ahead_of_use_come_all_or_fail_once()
    {
        Expect("get AssetItem:1 failed", "warning!!!,preloading  assetId 1 LoadAssetItemResourcePath is null!");
        Expect("warning!!!,preloading is failed!");
        Allow("AssetItem.bytes");
        Begin();
        var told = new List<string>();
        // An empty list counts as complete, while the unknown asset "1" reports failure once and
        // never success.
        new MultipleResPreload([], () => told.Add("all"), () => told.Add("failed")).Start();
        new MultipleResPreload(["1"], () => told.Add("all"), () => told.Add("failed")).Start();
        Frame(3);
        Assert.Equal(["all", "failed"], told);
    }
}
