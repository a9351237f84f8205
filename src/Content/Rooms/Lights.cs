/*
 * Writes a prefab and a row of the stage for each light in a fixed table. Write walks the table,
 * and ForQuality builds one child per quality, which holds the sun with its shadow camera, an
 * ambient gradient and, in all but C, a second light. Exists looks into the same table, so an id
 * that it knows is one that Write adds.
 */
using System.Linq;
using AssetCfg;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Stage = Content.Build.Stage;

namespace Content.Rooms;

/// <summary>Light of a time of day: the sun with its shadow, and what comes from sky, walls and ground. Each quality has a part of its own.</summary>
sealed record RoomLight(string Id, string Sun, float Strength, int[] Rotation, float Shadow, string Sky, string Equator, string Ground, string Outside, string Fill)
{
    /// <summary>
    /// Mood.Write adds rows for music alone, so a mood of the kind "light" needs its id here to get
    /// a row and a model.
    /// </summary>
    static readonly RoomLight[] All =
    [
        new("roomlightDaylight", "#FFF5E8", .84f, [42, 234, 0], .62f, "#C2BACA", "#BAAEB0", "#B89C8A", "#FFFFFF", "#FFE3D6"),
        new("roomlightMorning", "#FFD6A0", .95f, [38, 245, 0], .6f, "#B4B0CC", "#B8A5AC", "#BC957E", "#FFF0E2", "#FFC9B8"),
        new("roomlightSnow", "#F1F6FF", .72f, [44, 236, 0], .45f, "#BCC6DC", "#B4BACC", "#B9BCCB", "#FFFFFF", "#DCE8FF"),
        new("roomlightNight", "#C0C8F5", .4f, [50, 236, 0], .55f, "#74749A", "#827894", "#987870", "#5E8CBA", "#FFB877"),
    ];

    /// <summary>
    /// Case counts; null or an unknown id gives false.
    /// </summary>
    public static bool Exists(string id) => All.Any(l => l.Id == id);

    public static void Write(Stage stage)
    {
        foreach (var light in All)
        {
            string path = $"{FurnitureFiles.Folder}/Shell/{light.Id}.prefab";
            stage.Write(path, new JObject { ["name"] = light.Id, ["children"] = new JArray(new[] { "C", "B", "A", "APlus" }.Select(light.ForQuality)) }.ToString(Formatting.None));
            stage.Add(light.Id, new() { Type = EquipmentConfType.PrivateRoom, Model = path, PrivateRoomItem = new() });
        }
    }

    /// <summary>
    /// The quality is part of the ids, as in "mainC" and "mainAPlus": all four stand in one prefab,
    /// and each "#" reference has to meet the sun and camera of its own part.
    /// </summary>
    JObject ForQuality(string quality)
    {
        // The shadow camera is a child of the sun without a rotation of its own, so it turns with
        // the light.
        var lights = new JArray(new JObject
        {
            ["name"] = "mainLight", ["id"] = "main" + quality, ["rotation"] = new JArray(Rotation),
            ["components"] = new JArray(
                new JObject { ["type"] = "Light", ["Color"] = Sun, ["Intensity"] = Strength, ["ShadowStrength"] = Shadow },
                new JObject { ["type"] = "SetMainLight", ["light"] = $"#main{quality}" }),
            ["children"] = new JArray(new JObject
            {
                ["name"] = "ShadowCamera", ["id"] = "shadow" + quality,
                ["components"] = new JArray(
                    new JObject { ["type"] = "Camera", ["Enabled"] = false, ["Orthographic"] = true, ["OrthographicSize"] = 4.6f, ["Near"] = .1f, ["Far"] = 40 },
                    new JObject { ["type"] = "SetShadowsCamera", ["shadowCam"] = $"#shadow{quality}", ["isUsingCustomShadowSize"] = false, ["avatarBirthPosition"] = new JArray(2, 2, 2) }),
            }),
        });
        // C makes do with the sun and the gradient. The fill shines flatter, at 14 against the
        // sun's 38 to 50, and casts no shadow that would cross the sun's.
        if (quality != "C")
            lights.Add(new JObject
            {
                ["name"] = "fill", ["rotation"] = new JArray(14, 250, 0),
                ["components"] = new JArray(new JObject { ["type"] = "Light", ["Color"] = Fill, ["Intensity"] = .16f, ["CastsShadow"] = false }),
            });
        return new()
        {
            ["name"] = quality,
            ["components"] = new JArray(new JObject
            {
                ["type"] = "DotLightingComponent",
                ["LightingConfig"] = new JObject { ["RenderingMode"] = "Gradient", ["AmbientColor"] = Sky, ["AmbientEquatorColor"] = Equator, ["AmbientGroundColor"] = Ground, ["BackgroundPlaneColor"] = Outside },
            }),
            ["children"] = lights,
        };
    }
}
