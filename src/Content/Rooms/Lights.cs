using System.Linq;
using AssetCfg;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Stage = Content.Build.Stage;

namespace Content.Rooms;

/// <summary>Light of a time of day: the sun with its shadow, and what comes from sky, walls and ground. Each quality has a part of its own.</summary>
sealed record RoomLight(string Id, string Sun, float Strength, int[] Rotation, float Shadow, string Sky, string Equator, string Ground, string Outside, string Fill)
{
    static readonly RoomLight[] All =
    [
        new("roomlightDaylight", "#FFF1DC", .95f, [46, 204, 0], .55f, "#CFC8DC", "#DCC6C0", "#E0B79C", "#FFFFFF", "#FFE3D6"),
        new("roomlightMorning", "#FFD79C", 1.1f, [30, 194, 0], .5f, "#C0BEE0", "#E0BBAC", "#E6AC88", "#FFE6D0", "#FFD2C2"),
        new("roomlightNight", "#93A4F0", .42f, [52, 236, 0], .5f, "#474D82", "#6C5B85", "#A6766A", "#4E5488", "#FFB877"),
    ];

    public static void Write(Stage stage)
    {
        foreach (var light in All)
        {
            string path = $"{FurnitureFiles.Folder}/Shell/{light.Id}.prefab";
            stage.Write(path, new JObject { ["name"] = light.Id, ["children"] = new JArray(new[] { "C", "B", "A", "APlus" }.Select(light.ForQuality)) }.ToString(Formatting.None));
            stage.Add(light.Id, new() { Type = EquipmentConfType.PrivateRoom, Model = path, PrivateRoomItem = new() });
        }
    }

    JObject ForQuality(string quality)
    {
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
