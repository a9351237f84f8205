/*
 * Builds the start room from its prefab with coloured walls, floor and background, furnishes it
 * and photographs it under three lights. The constructor prepares the empty room, Put adds a piece
 * under its root, and the test swaps the light through the scene's DotEffectLoader. Average
 * colours are compared rather than stored pictures, so only the mood of the light is fixed.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using HotUpdate.Tests.Avatar;

namespace HotUpdate.Tests;

public class RoomLightTests : AvatarTest
{
    readonly SceneObject scene;

    public RoomLightTests()
    {
        // Another sun would shine into each picture and blur the difference between the lights.
        EngineObject.DestroyNow(SceneObject.Find("sun"));
        scene = ResourcesMgr.InstantiateSync("Assets/GameRes/Prefab/Scene/sc_room_RoomStart.prefab");
        scene.Name = "sc_room_RoomStart";
        var colors = new Dictionary<string, Color>
        {
            ["wall_left_mod"] = RoomConst.GetWallLeftDefaultColor(), ["wall_right_mod"] = RoomConst.GetWallRightDefaultColor(), ["new_floor_mod"] = RoomConst.GeFloorNewColor(),
            ["background_mod"] = RoomConst.GetBackGroundColor(),
        };
        foreach (var (id, color) in colors)
        {
            var part = Put(id, default);
            foreach (var renderer in part.GetAllInChildren<MeshRenderer>())
                renderer.Material.SetColor("_BaseColor", color);
            // The background is stretched to 40 and set half a unit lower, so it lies beneath the
            // floor and reaches beyond it.
            if (id == "background_mod")
                (part.Transform.LocalPosition, part.GetInChildren<MeshRenderer>(true).Transform.LocalScale) = (new(0, -.5f, 0), new(40));
        }
    }

    /// <summary>
    /// Place and turn are relative to the room's root, with turn in degrees around the upright
    /// axis.
    /// </summary>
    SceneObject Put(string id, Vector3 place, float turn = 0)
    {
        var made = ResourcesMgr.InstantiateSync(AssetUtility.LoadAssetItemResourcePath(id));
        made.Transform.SetParent(scene.Transform.Find("Root"), false);
        (made.Transform.LocalPosition, made.Transform.LocalEuler) = (place, new(0, turn, 0));
        return made;
    }

    [Fact]
    public void Morning_day_and_night_look_their_part()
    {
        foreach (var (id, place, turn) in new[] { ("rug_round", new Vector3(2.2f, 0, 2.2f), 0f), ("table_round", new(2.2f, 0, 1.4f), 0), ("chair_soft", new(1.2f, 0, 1.4f), 90), ("plant_leaves", new(.5f, 0, .5f), 0), ("lamp_mushroom", new(3.4f, 0, .5f), 0) })
            Put(id, place, turn);
        var seen = new Dictionary<string, (double R, double B)>();
        foreach (string name in new[] { "Daylight", "Morning", "Night" })
        {
            var template = ResourcesMgr.LoadAssetSyncByHandle<SceneObject>(AssetUtility.LoadAssetItemResourcePath("roomlight" + name)).GetAssetObject<SceneObject>();
            scene.GetInChildren<DotEffectLoader>().LoadGameObject(DotEffectLoadType.LoadByLevelsPrefab, template);
            // Two frames pass so the new light is in effect before the picture is taken.
            Frame();
            Frame();
            var picture = scene.GetInChildren<Camera>().Capture(540, 960);
            Save(picture, "room " + name);
            // Red is the lowest byte of a pixel and blue the third; green isn't compared.
            seen[name] = (picture.Pixels.Average(p => p & 255), picture.Pixels.Average(p => p >> 16 & 255));
        }
        // Night needs less than 70 percent of the day's red: below 70 if the day has 100.
        Assert.True(seen["Night"].R < seen["Daylight"].R * .7, $"{seen["Night"]} {seen["Daylight"]}");
        // Blue is divided by red, so this compares the tint and not the brightness: night has to
        // be over a tenth bluer than morning.
        Assert.True(seen["Night"].B / seen["Night"].R > seen["Morning"].B / seen["Morning"].R * 1.1, $"{seen["Night"]} {seen["Morning"]}");
    }
}
