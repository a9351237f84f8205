/*
 * Turns the flowers of Flower.All into model files, pictures and table rows for the build step
 * "garden". Run first has Write build the models and pictures, several flowers at once, then adds
 * the rows that refer to them. Both sides take their names from Flower.AssetOf, PictureOf and
 * SeedOf, so a change there reaches the file and its reference together. Run also registers the
 * effects of each level, makes two planting markers and ends with the flower list for the server.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Cfg;
using Content.Build;
using Content.Modelling;
using Content.Rooms;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Garden;

/// <summary>Flowers as models for each shape of their life, with their effects, and for the server with their pictures.</summary>
public sealed class FlowerFiles : Step
{
    const string Folder = FurnitureFiles.Folder + "/Flowers", Markers = "Assets/IncludeRes/ExportBundle/ui/aba_ui_effect/ui_flower";
    const int Slots = 1001;

    /// <summary>
    /// The position gives the row id, from 1 for "B" to 4 for "SS", and the text in lower case ends
    /// each effect's name, as in garden_grow_ss. A level put in the middle moves the ids after it.
    /// </summary>
    static readonly string[] levels = ["B", "A", "S", "SS"];

    public override string Name => "garden";

    public override string[] Inputs => ["src/Content/Garden", "src/Content/Modelling", "src/Content/Rooms/Models.cs",
        "src/Content/Rooms/Board.cs"];

    public override void Run(Stage stage)
    {
        // Flowers are written on several threads, so their calls reach the stage in no fixed
        // order; what needs an order, as the row ids do, stays in the plain loops below.
        Parallel.ForEach(Flower.All, flower => Write(stage, flower));
        // Ids follow Flower.All, by price and then id, so a cheaper new flower moves the ids after
        // it. Each style number is the value of its Shape: for the poppy, style 1 is poppy_sprout
        // and style 3, Open, is plain poppy.
        int row = 1;
        foreach (var flower in Flower.All)
            stage.Add(new FlowerData
            {
                Id = row++, FlowerStyle1Id = flower.AssetOf(Shape.Sprout), FlowerStyle2Id = flower.AssetOf(Shape.Bud),
                    FlowerStyle3Id = flower.AssetOf(Shape.Open),
                FlowerStyle4Id = flower.AssetOf(Shape.Full), FlowerStyle5Id = flower.AssetOf(Shape.Lush),
                    FlowerStyle6Id = flower.AssetOf(Shape.FirstEnd),
                FlowerStyle7Id = flower.AssetOf(Shape.LastEnd), FlowerStyle8Id = flower.AssetOf(Shape.Withered),
            });
        // A little off the wall of the room; piers step aside by half a slot.
        stage.Add(new FlowerSlotData { Id = Slots, SlotOffset = 0, SlotToEdge = .05f, ColumnOffset = 1.1f });
        foreach (var (i, level) in levels.Index())
        {
            // Effect registers what it names, so one call serves all three grow fields; a call for
            // each would add the same id three times.
            string grow = Effect(stage, "grow", level), side = Effect(stage, "side", level);
            stage.Add(new FlowerLevelEffect
            {
                Id = i + 1, FlowerLevel = level, SceneEffect = Effect(stage, "full", level), FlowerEffectLeft = side,
                    FlowerEffectRight = Effect(stage, "row", level),
                FlowerGrowEffect = grow, FlowerGrowEffect2 = grow, FlowerGrowEffect3 = grow,
            });
        }
        Marker(stage, "ui_flower_01", 0x7CCDB2, 0xBFF0DC, .43f);
        Marker(stage, "ui_flower_02", 0xC9B5AC, 0xE6D6CD, .36f);
        stage.Write("server/flowers.json", new JObject { ["kinds"] = new JArray(Flower.All.Select(ForServer)) }.ToString(Formatting.None));
    }

    static string Effect(Stage stage, string what, string level)
    {
        string id = $"garden_{what}_{level.ToLowerInvariant()}";
        stage.Add(id, new() { Type = EquipmentConfType.PrivateRoom, Model = $"Assets/GameRes/Effect/{id}.prefab",
            PrivateRoomItem = new() });
        return id;
    }

    static void Write(Stage stage, Flower flower)
    {
        foreach (var shape in Enum.GetValues<Shape>())
        {
            string asset = flower.AssetOf(shape), path = $"{Folder}/{asset}.prefab";
            var model = flower.Build(shape);
            // The collider stands from Pot.Ground up to the highest point of the first level's
            // mesh: with a ground of .1 and a top of 1.1, its centre is at .6 and its height is 1.
            // Max throws if that mesh has no points.
            float high = model.Root.Children[0].Mesh.Positions.Max(p => p.Y);
            stage.Write(path, new JObject
            {
                ["name"] = asset,
                ["components"] = new JArray(new JObject
                {
                    ["type"] = "BoxCollider", ["Center"] = new JArray(0, (high + Pot.Ground) / 2, 0),
                        ["Size"] = new JArray(.84f, high - Pot.Ground, .84f),
                }),
                ["children"] = Models.Levels(stage, model, Folder),
            }.ToString(Formatting.None));
            stage.Add(asset, new() { Type = EquipmentConfType.PrivateRoom, Model = path, PrivateRoomItem = new() });
        }
        stage.Write(PictureOf(flower), FlowerPictures.Draw(flower.Build(Shape.Full), 320, true).ToPng());
        stage.Write(SeedOf(flower), FlowerPictures.Seed(flower).ToPng());
    }

    static string PictureOf(Flower flower) => $"server/flowers/{flower.Id}.png";
    static string SeedOf(Flower flower) => $"server/flowers/{flower.Id}_seed.png";

    static JObject ForServer(Flower flower) => new()
    {
        ["id"] = flower.Id, ["name_key"] = "flower_" + flower.Id, ["language_key"] = $"flower_{flower.Id}_says",
            ["level"] = flower.Level, ["price"] = flower.Price,
        ["seed"] = SeedOf(flower), ["picture"] = PictureOf(flower), ["light"] = Colour.Text(flower.Colours.Light),
            ["dark"] = Colour.Text(flower.Colours.Dark),
    };

    /// <summary>A ring on the ground with a small mound in it, where something can be planted.</summary>
    static void Marker(Stage stage, string name, int colour, int light, float radius)
    {
        var mesh = new MeshMaker();
        var brush = new Brush(mesh, 0);
        const float ground = Pot.Ground + .012f;
        brush.Turned(28, .05f, (radius - .055f, ground, colour), (radius - .04f, ground + .03f, light),
            (radius - .015f, ground + .03f, light), (radius, ground, colour));
        // Two tubes, each .2 long, cross at right angles. Their axes lie at ground height, so only
        // their upper halves rise above it, by .022.
        foreach (float turn in new[] { 0, MathF.PI / 2 })
            brush.In(Matrix4x4.CreateRotationY(turn + MathF.PI / 4), () => brush.Stalk(light, light, new(-.1f, ground, 0, .022f),
                new(0, ground, 0, .022f), new(.1f, ground, 0, .022f)));
        var data = mesh.Finish(name, null, null, null);
        stage.Write($"{Markers}/{name}.prefab", new JObject { ["name"] = name,
            ["components"] = Models.Drawn(stage, Markers, data)["components"] }.ToString(Formatting.None));
    }
}
