using System;
using System.IO;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Content.Quiz;

/// <summary>Where everybody stands in a card of their own after a round. What stands before a card's back shows nowhere else.</summary>
static class ResultStage
{
    /// <summary>Each card's back writes its own number into the stencil.</summary>
    const int Cards = 5, FirstMask = 201, Queue = 2600;

    /// <summary>How much the camera sees, and how large everything in the cards is.</summary>
    const float View = 14, Size = 2.1f, Away = 20;

    /// <summary>What a length on the panel is for whoever stands in a card; the panel's cards are as large, with a band for the name below.</summary>
    const float Unit = 2 * View / 1624 / Size, Wide = 224 * Unit, High = 420 * Unit, Round = 34 * Unit, Feet = 122 * Unit - High / 2;

    static readonly int[] middles = [0xFFE1D6, 0xFFF0C9, 0xDCEBFA, 0xE9E0FA, 0xD9F2E8], edges = [0xF7A596, 0xFFC94D, 0x7DB4EA, 0xB79CE8, 0x7CCDB2];

    public static void Write(Stage stage, string folder, string path)
    {
        const string layer = "FloatingPhoto";
        var slots = new JArray();
        for (int i = 0; i < Cards; i++)
        {
            string material = $"{folder}/Card{i + 1}.mat";
            stage.Write(material, new JObject
            {
                ["shader"] = "Unlit", ["queue"] = Queue,
                ["properties"] = new JObject
                {
                    ["_ZWrite"] = 0, ["_Cull"] = 0, ["_Stencil"] = FirstMask + i, ["_StencilComp"] = (int)CompareFunction.Always, ["_StencilOp"] = (int)StencilOperation.Replace,
                },
            }.ToString());
            slots.Add(new JObject
            {
                ["name"] = $"root{i + 1}", ["layer"] = layer, ["scale"] = Size,
                ["children"] = new JArray(Back("cardbg_1", 0xFFFBEA, 0xFFC94D, i, true), Back("cardbg_2", middles[i], edges[i], i, false), new JObject { ["name"] = "player", ["layer"] = layer, ["position"] = new JArray(0, Feet, 0) }),
            });

            JObject Back(string name, int middle, int edge, int card, bool isRayed)
            {
                string mesh = $"{folder}/{name}_{(isRayed ? 0 : card)}.mesh";
                stage.Write(mesh, stream => Card(middle, edge, isRayed).Write(stream));
                return new JObject
                {
                    ["name"] = name, ["layer"] = layer, ["active"] = !isRayed, ["position"] = new JArray(0, 0, -1),
                    ["components"] = new JArray(new JObject { ["type"] = "MeshRenderer", ["Mesh"] = mesh, ["SharedMaterials"] = new JArray(material), ["CastsShadow"] = false }),
                };
            }
        }
        slots.Add(new JObject
        {
            ["name"] = "Sky", ["layer"] = layer,
            ["components"] = new JArray(new JObject { ["type"] = "MeshRenderer", ["Mesh"] = "Assets/GameRes/Chat/Backgrounds/wide_card.mesh", ["SharedMaterials"] = new JArray(folder + "/ResultSky.mat"), ["CastsShadow"] = false, ["FillsPicture"] = true }),
        });
        slots.Add(new JObject
        {
            ["name"] = "Camera", ["position"] = new JArray(0, 0, Away), ["rotation"] = new JArray(0, 180, 0),
            ["components"] = new JArray(new JObject
            {
                ["type"] = "Camera", ["Orthographic"] = true, ["OrthographicSize"] = View, ["Near"] = .3f, ["Far"] = 2 * Away, ["Depth"] = 5, ["Background"] = "#7A5AA8", ["CullingMask"] = Layers.Mask(layer),
            }),
        });
        stage.Write(path, new JObject { ["name"] = "MedSettlementPrefab", ["children"] = slots }.ToString(Formatting.None));
    }

    /// <summary>A standing card with round corners, lighter in the middle, perhaps with rays.</summary>
    static MeshData Card(int middle, int edge, bool isRayed)
    {
        const int corner = 8, rays = 4;
        var maker = new MeshMaker();
        var outline = new[] { (1, 1), (-1, 1), (-1, -1), (1, -1) }.SelectMany((side, quarter) => Enumerable.Range(0, corner + 1).Select(i =>
        {
            var (sin, cos) = MathF.SinCos((quarter + i / (float)corner) * MathF.PI / 2);
            return new Vector2(side.Item1 * (Wide / 2 - Round) + cos * Round, side.Item2 * (High / 2 - Round) + sin * Round);
        })).ToArray();
        // Long sides get corners of their own for the rays.
        outline = [.. outline.SelectMany((at, i) => Enumerable.Range(0, Vector2.Distance(at, outline[(i + 1) % outline.Length]) > .5f ? rays : 1)
            .Select(part => Vector2.Lerp(at, outline[(i + 1) % outline.Length], part / (float)rays)))];
        int heart = At(default, middle);
        for (int i = 0; i < outline.Length; i++)
        {
            int colour = isRayed && i % 2 == 0 ? 0xFFE08A : edge;
            maker.Triangle(heart, At(outline[i], colour), At(outline[(i + 1) % outline.Length], colour));
        }
        return maker.Finish("card", null, null, null);

        int At(Vector2 place, int colour) => maker.Corner(new(place, 0), Vector3.UnitZ, Colour.Of(colour), place);
    }
}
