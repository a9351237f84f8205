/*
 * Plays the host of a native map and checks which items the map creates, shows and puts in the
 * middle. Open builds a small scene from JSON and opens the world. A test then names the items
 * with refreshMainMapState and tells their screen positions through Put, which also plays the
 * frame in which the map follows. What comes of it is read from the map's ViewsMgr. A test closes
 * the world it opened at its end.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using NativeMap;

namespace HotUpdate.Tests;

/// <summary>What stands on the host's map.</summary>
public class MapItemTests : PageTest
{
    /// <summary>
    /// The whole scene as the loader gets it. "#items" and "#camera:Camera" point to the children
    /// with these ids, so an id can't change without its reference. The ground is a box 1 high with
    /// its middle at -0.5, which puts its upper face at height 0.
    /// </summary>
    const string Map = """
        { "name": "Map", "components": [{ "type": "NativeMap.NativeMapMgr", "ItemsRoot": "#items", "MapCamera": "#camera:Camera" }],
          "children": [
            { "name": "camera", "id": "camera", "position": [0, 12, -17.1], "rotation": [35, 0, 0], "components": [{ "type": "Camera", "Orthographic": true, "Near": -40 }] },
            { "name": "items", "id": "items" },
            { "name": "ground", "layer": "NativeMapGround", "position": [0, -0.5, 0], "components": [{ "type": "BoxCollider", "Size": [200, 1, 200] }] }] }
        """;

    const string Service = "UnityMapSyncService";

    [Fact]
    public void Places_stand_where_the_host_has_them_and_the_nearest_to_the_middle_has_its_say()
    {
        var map = Open();
        string[] ids = [.. Enumerable.Range(0, 12).Select(i => "place:" + i)];
        Host.Call(Service, "refreshMainMapState", new { current_mapui_state = "CLOSE_VIEW", poi_space_list = ids.Select(id => new { uniquely_id = id, poi_space_id = id }) });

        var middle = NativeMapViewsMgr.GetScreenCenter();
        Put(12, 0);
        for (int i = 0; i < 12; i++)
        {
            // Goes the way back: the place's position in the world, projected by the camera, must
            // fall within half a pixel of where the host put it, 60 pixels right of the middle for
            // i = 3.
            var seen = map.MapCamera.WorldToScreen(map.ViewsMgr.GetView(ids[i]).ShowLayer.Transform.Position);
            Assert.InRange(Vector2.Distance(new(seen.X, seen.Y), middle with { X = middle.X + i * 20 }), 0, 0.5f);
        }
        Assert.Equal(ids[0], map.ViewsMgr.CurrentCenterView.UniqId);
        // Moves the row 60 pixels to the left. The places are 20 apart, so number 3 now stands at
        // -60 + 3 * 20 = 0, right in the middle.
        Put(12, -60);
        Assert.Equal(ids[3], map.ViewsMgr.CurrentCenterView.UniqId);

        // Whoever isn't named has left; the last six keep what they have.
        Put(1, 0);
        // One place is named and six of the eleven others keep their views, which makes 7 created.
        // Of these just the named one may still be seen.
        Assert.Equal(7, ids.Count(id => map.ViewsMgr.GetView(id).IsCreated));
        Assert.Equal(1, ids.Count(id => map.ViewsMgr.GetView(id).ShowLayer is { } layer && layer != null && layer.IsActive));

        // This place wasn't among those named last, so focus has to work for one that is out of
        // sight.
        Host.Call(Service, "refreshMainMapState", new { current_mapui_state = "FOCUS", type = 1, id = ids[5] });
        Frame(20);
        Assert.Equal((ids[5], ItemViewBase.Status.Focus), (map.ViewsMgr.CurrentFocusView.UniqId, map.ViewsMgr.CurrentFocusView.CurrentStatus));
        Host.Call(Service, "refreshMainMapState", new { current_mapui_state = "MEDIUM_VIEW" });
        Put(12, 0);
        // The places are named once more, and still none may show its layer in this state.
        Assert.DoesNotContain(ids, id => map.ViewsMgr.GetView(id).ShowLayer is { } layer && layer != null && layer.IsActive);
        Game.NativeMapWorld.CloseWorld();

        // Names the first of the ids and leaves out the rest, which to the map means that they
        // have gone.
        void Put(int many, float by) => this.Put(ids.Take(many).Select((id, i) => (id, middle with { X = middle.X + by + i * 20 })));
    }

    [Fact]
    public void What_was_just_said_stands_in_the_middle_at_once_and_keeps_it_for_a_moment()
    {
        var map = Open();
        Host.Call(Service, "refreshMainMapState", new { current_mapui_state = "CLOSE_VIEW", showoff_list = new[] { Somebody(1) } });
        var middle = NativeMapViewsMgr.GetScreenCenter();
        Put(("1", 0));
        Assert.Equal("1", map.ViewsMgr.CurrentCenterView.UniqId);

        // Comes before the host lists person 2, so the map can do no more than remember the id.
        // The trip through JSON turns the anonymous object into the type that listeners expect.
        Messenger.Broadcast(MsgType.ShowOffPublishCompleted, Json.Read<SingleShowOffData>(Json.Write(Somebody(2))));
        Assert.Equal("2", map.PendingUniqId);
        Host.Call(Service, "refreshMainMapState", new { current_mapui_state = "CLOSE_VIEW", showoff_list = new[] { Somebody(1), Somebody(2) } });
        Put(("1", 0), ("2", 30));
        // Person 1 is nearer, at 0 against 30 pixels, yet the new one wins. With that the pending
        // id is used up and null again.
        Assert.Equal(("2", null), (map.ViewsMgr.CurrentCenterView.UniqId, map.PendingUniqId));
        // Even 300 pixels away the middle isn't given up while the moment lasts.
        Put(("1", 0), ("2", 300));
        Assert.Equal("2", map.ViewsMgr.CurrentCenterView.UniqId);
        // Four seconds as a number of frames: with a Delta of 0.04, for example, 100. After them
        // distance decides again.
        Frame((int)(4 / Time.Delta));
        Put(("1", 0), ("2", 300));
        Assert.Equal("1", map.ViewsMgr.CurrentCenterView.UniqId);
        Game.NativeMapWorld.CloseWorld();

        void Put(params (string, float)[] people) => this.Put(people.Select(one => (one.Item1, middle with { X = middle.X + one.Item2 })));
    }

    [Fact]
    public void Of_two_hundred_people_only_those_in_sight_are_there()
    {
        var map = Open();
        string[] ids = [.. Enumerable.Range(1, 200).Select(i => i.ToString())];
        Host.Call(Service, "refreshMainMapState", new { current_mapui_state = "CLOSE_VIEW", showoff_list = ids.Select(id => Somebody(int.Parse(id))) });
        var middle = NativeMapViewsMgr.GetScreenCenter();
        for (int from = 0; from < 200; from += 25)
        {
            // Ten people fit into the width of the screen, and the one at index from stands in the
            // middle. For from = 25, those at 20 to 30 are within half a width, 11 in all. The
            // bounds of 10 and 30 leave room for views beyond the edges or kept from the step
            // before, but not for all 200.
            Put(ids.Select((id, i) => (id, middle with { X = middle.X + (i - from) * Screen.Width / 10f })));
            Assert.Equal(ids[from], map.ViewsMgr.CurrentCenterView.UniqId);
            Assert.InRange(ids.Count(id => map.ViewsMgr.GetView(id).IsCreated), 10, 30);
        }
        Game.NativeMapWorld.CloseWorld();
    }

    [Fact]
    public void Footprints_can_be_looked_at_at_once_and_without_any_nothing_changes()
    {
        const string Footprints = "UnityFootMapSyncService";
        Allow("AssetItem");
        Host.On("BasicService/getAppInfo", new { status_bar_height = 20, tabbar_height = 40, density = 1 });
        // The same scene serves for the footprints with another manager type put in. The replaced
        // text must match the type in Map exactly, or the old manager would stay.
        Begin(("Assets/GameRes/Prefab/Scene/ShowOffHistoryMap/ShowOffHistoryMap", Map.Replace("NativeMap.NativeMapMgr", "ShowOffHistory.NativeMapMgr")));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "EnvSettingsLoader.prefab");
        Game.ShowOffHistoryMapWorld.OpenWorld();
        Frame(3);
        var map = (NativeMapMgr)Game.ShowOffHistoryMapWorld.NativeSceneMgr;
        // No list comes with this state, so the map must stay as it was, at None.
        Host.Call(Footprints, "refreshMainMapState", new { map_ui_shot = "CLOSE_VIEW" });
        Assert.Equal(MapState.None, map.State);
        // Nobody is named as the one to focus on; the sole person in the list has to be taken. The
        // keys differ from those of the main map, and each person is wrapped in show_off.
        Host.Call(Footprints, "refreshMainMapState", new { map_ui_shot = "FOCUS", show_off_list = new[] { new { show_off = Somebody(7) } } });
        Frame(20);
        Assert.Equal(("7", ItemViewBase.Status.Focus), (map.ViewsMgr.CurrentFocusView.UniqId, map.ViewsMgr.CurrentFocusView.CurrentStatus));
        Game.ShowOffHistoryMapWorld.CloseWorld();
    }

    /// <summary>
    /// The host's answer and the scene must be ready before OpenWorld, which makes use of them. The
    /// manager can be fetched after a few frames, once the scene stands.
    /// </summary>
    NativeMapMgr Open()
    {
        Allow("AssetItem");
        Host.On("BasicService/getAppInfo", new { status_bar_height = 20, tabbar_height = 40, density = 1 });
        Begin(("Assets/GameRes/Prefab/Scene/NativeMap/NativeMapScene", Map));
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "EnvSettingsLoader.prefab");
        Game.NativeMapWorld.OpenWorld();
        Frame(3);
        return (NativeMapMgr)Game.NativeMapWorld.NativeSceneMgr;
    }

    /// <summary>
    /// Both ids are the bare number, so a test finds the view of Somebody(7) under "7", while the
    /// user is "u7".
    /// </summary>
    static object Somebody(int id) => new { uniquely_id = id.ToString(), show_off_id = id.ToString(), userid = "u" + id, nickname = "Somebody", action_data = "{}", show_data = "{}" };

    void Put(IEnumerable<(string Id, Vector2 At)> items)
    {
        // The host counts screen_y from the top and the tests from the bottom. On a screen 800
        // high, a point at Y = 100 is sent as 700.
        Host.Call(Service, "refreshMapScreenPoint", new { map_screen_point = items.Select(one => new { uniquely_id = one.Id, screen_x = one.At.X, screen_y = Screen.Height - one.At.Y }) });
        Frame();
    }
}
