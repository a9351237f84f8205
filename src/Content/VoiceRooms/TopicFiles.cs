/*
 * Writes the meshes, pictures, materials and prefabs of the rooms, and a list of places and frames
 * for the server. Run makes the shared meshes and masks first, then each place through Write, the
 * plain plates, the loading picture and each frame. Places and frames both end in Shown, which
 * writes a picture, a material that names it and a prefab that names the material, and registers
 * the prefab under an id.
 */
using System.Linq;
using Content.Build;
using Content.Chat;
using Engine;
using Newtonsoft.Json.Linq;
using EquipmentConfType = AssetCfg.EquipmentConfType;

namespace Content.VoiceRooms;

/// <summary>What rooms to talk in are made of: circles for the heads, places behind them, frames around them; and for the server, which there are.</summary>
public sealed class TopicFiles : Step
{
    const string Folder = "Assets/GameRes/VoiceRoom/", Effects = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_voiceRoom/";

    /// <summary>Names of masks begin here; there is one for each seat.</summary>
    const int FirstMask = 100, Masks = 11;

    /// <summary>Units of the scene. The picture is always this high; it is wide enough for any window.</summary>
    const float High = 16.24f, Wide = 20.5f;

    /// <summary>How a host's frame grows.</summary>
    static readonly (string Id, string Shape, uint[] Colours)[] frames =
    [
        ("frame_leaves", "M0 -.5C.34 -.2 .34 .2 0 .5C-.34 .2 -.34 -.2 0 -.5Z", [0xFF7CCDB2, 0xFF5BB596]),
        ("frame_blossoms", "M0 0C-.5 -.2 -.35 -.62 0 -.45C.35 -.62 .5 -.2 0 0C.5 .2 .35 .62 0 .45C-.35 .62 -.5 .2 0 0Z", [0xFFF2776B, 0xFFFFB7A8, 0xFFFFC94D]),
        ("frame_stars", "M0 -.55L.14 -.17L.53 -.17L.22 .07L.33 .45L0 .22L-.33 .45L-.22 .07L-.53 -.17L-.14 -.17Z", [0xFFFFC94D, 0xFFFFE39A]),
    ];

    public override string Name => "voice rooms";

    /// <summary>
    /// ChatFiles.cs is here because card.mesh is made by its Card.
    /// </summary>
    public override string[] Inputs => ["src/Content/VoiceRooms", "src/Content/Chat/ChatFiles.cs", "src/Content/Modelling"];

    public override void Run(Stage stage)
    {
        Circles.Write(stage, Folder);
        stage.Write(Folder + "card.mesh", stream => ChatFiles.Card(1, 1).Write(stream));
        // A mask draws no colour and no depth; it only sets the stencil to its own number wherever
        // it covers. Number 100 has queue 2600, 101 has 2602, and so on to 110 with 2620, which
        // leaves one queue free between two masks.
        for (int i = 0; i < Masks; i++)
            stage.Write($"{Effects}mat/Eff_M_StencilMask{FirstMask + i}.mat", new JObject
            {
                ["shader"] = "Unlit", ["queue"] = 2600 + 2 * i,
                ["properties"] = new JObject
                {
                    ["_ColorMask"] = 0, ["_ZWrite"] = 0, ["_ZTest"] = (int)CompareFunction.Always,
                    ["_Stencil"] = FirstMask + i, ["_StencilComp"] = (int)CompareFunction.Always, ["_StencilOp"] = (int)StencilOperation.Replace,
                },
            }.ToString());
        foreach (var place in Scenery.All)
            Write(stage, place);
        Plain(stage, "plate_light", 0xFF5A4350);
        Plain(stage, "plate_select", 0xFFFFC94D);
        using var loading = new Painter(1024, 1024);
        loading.Sky(0xFFFFF7F1, 0xFFFBE2D4);
        foreach (var (x, y, size) in new[] { (.2f, .24f, .09f), (.78f, .3f, .12f), (.3f, .76f, .13f), (.74f, .78f, .08f), (.5f, .12f, .06f) })
            loading.Disc(x, y, size, 0x66FFFFFF);
        stage.Write(Folder + "loading.png", loading.Finish());
        foreach (var (id, shape, colours) in frames)
        {
            using var painter = new Painter(512, 512);
            painter.Ring(.372f, .018f, colours[0]);
            // Leaves stand closer, 26 of them about 13.8 degrees apart and tilted by 52; the other
            // shapes are 16, 22.5 degrees apart and not tilted. At size .07 they reach little
            // beyond .42 of the width from the middle, so nothing is cut at the border.
            painter.Around(id == "frame_leaves" ? 26 : 16, .388f, .07f, id == "frame_leaves" ? 52 : 0, shape, colours);
            Shown(stage, id, painter.Finish(), "UnlitTransparent", new() { ["rotation"] = new JArray(0, -90, 0) });
        }
        // The names here must match the ids that Shown gives to stage.Add: "voice_" with
        // "place_fire" there, "voice_place_fire" here. For the server a place's id is its number.
        stage.Write("server/topics.json", new JObject
        {
            ["places"] = new JArray(Scenery.All.Select(place => new JObject
            {
                ["id"] = place.Number, ["name"] = "voice_place_" + place.Id, ["asset"] = "voice_place_" + place.Id, ["picture"] = $"server/topics/{place.Id}.png",
                ["slot"] = $"server/topics/{place.Id}_slot.png", ["dark"] = place.IsDark,
            })),
            ["frames"] = new JArray(frames.Select(frame => "voice_" + frame.Id)),
        }.ToString());
    }

    static void Plain(Stage stage, string name, uint colour)
    {
        using var painter = new Painter(8, 8);
        // Three times the picture's size, so the rounded corners of Rect fall outside and all 64
        // pixels get the colour.
        painter.Rect(-1, -1, 3, 3, colour);
        stage.Write($"{Folder}{name}.png", painter.Finish());
    }

    static void Write(Stage stage, Scenery place)
    {
        // 1640 to 1300 is nearly the same shape as Wide to High, both about 1.262, so the picture
        // is not stretched in the scene.
        using var painter = new Painter(1640, 1300);
        place.Paint(painter);
        // place.mesh runs from -1 to 1, so its middle half takes up Wide and the whole spans 41
        // units.
        Shown(stage, "place_" + place.Id, painter.Finish(), "Unlit", new() { ["position"] = new JArray(0, 0, 900), ["scale"] = new JArray(Wide, High, 1) }, fills: true);
        stage.Write($"server/topics/{place.Id}.png", painter.Icon(360, 360));
        using var slot = new Painter(384, 384);
        slot.Slot(place.Inner, place.Outer);
        stage.Write($"server/topics/{place.Id}_slot.png", slot.Finish());
        // Until its own has come.
        if (place == Scenery.All[0])
            stage.Write(Folder + "slot.png", slot.Finish());
    }

    /// <summary>A picture that stands in the scene, under an id.</summary>
    static void Shown(Stage stage, string name, byte[] picture, string shader, JObject card, bool fills = false)
    {
        stage.Write($"{Folder}{name}.png", picture);
        stage.Write($"{Folder}{name}.mat", new JObject { ["shader"] = shader, ["properties"] = new JObject { ["_BaseMap"] = $"{Folder}{name}.png" } }.ToString());
        // card is the caller's object and is filled in here, so each call brings a new one that
        // holds only its position and scale, or its rotation.
        card["name"] = "Picture";
        card["components"] = new JArray(new JObject
        {
            ["type"] = "MeshRenderer", ["Mesh"] = Folder + (fills ? "place.mesh" : "card.mesh"), ["SharedMaterials"] = new JArray($"{Folder}{name}.mat"), ["CastsShadow"] = false, ["FillsPicture"] = fills,
        });
        stage.Write($"{Folder}{name}.prefab", new JObject { ["name"] = name, ["children"] = new JArray(card) }.ToString());
        stage.Add("voice_" + name, new() { Type = EquipmentConfType.Unknown, Model = $"{Folder}{name}.prefab" });
    }
}
