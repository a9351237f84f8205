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
        new("roomlightDaylight", "#FFF2E0", 1.02f, [48, 208, 0], .5f, "#F4EEF6", "#F0E0DC", "#F2CDB8", "#FFFFFF", "#FFE3D6"),
        new("roomlightMorning", "#FFDCA8", 1.12f, [30, 196, 0], .46f, "#E4E2F6", "#F6D6C6", "#F4C3A2", "#FFE9D6", "#FFD2C2"),
        new("roomlightNight", "#93A4F0", .5f, [52, 236, 0], .5f, "#565C92", "#7D6A94", "#A97C74", "#5A5F93", "#FFC185"),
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
