using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Modelling;
using Newtonsoft.Json.Linq;

namespace Content.Rooms;

/// <summary>A part of a thing with a model of its own, which the program moves or draws in its own way.</summary>
/// <param name="Place">Where its own origin is.</param>
public sealed record MovingPart(string Name, Vector3 Place, params IPart[] Shapes)
{
    /// <summary>A shader of "Room/Moving", and its values; null for what looks like everything else.</summary>
    public string Shader { get; init; }
    public JObject Values { get; init; } = [];

    /// <summary>What moves it. A reference to another part is "#" and its name.</summary>
    public JObject[] Components { get; init; } = [];
    public IReadOnlyList<MovingPart> Children { get; init; } = [];

    /// <summary>An effect in its place.</summary>
    public string Effect { get; init; }

    internal JObject Write(Stage stage, string id, Model model)
    {
        string folder = $"{FurnitureFiles.Folder}/{id}";
        var node = new JObject { ["name"] = Name };
        if (Shapes.Length > 0)
        {
            string material = Models.Soft;
            if (Shader != null)
                stage.Write(material = $"{folder}/{Name}.mat", new JObject { ["shader"] = Shader, ["properties"] = Values }.ToString());
            var maker = new MeshMaker();
            foreach (var shape in Shapes)
                shape.Build(maker, 0);
            var mesh = maker.Finish($"{id}_{Name}", null, null, null);
            node = Models.Drawn(stage, folder, mesh, material);
            node["name"] = Name;
            node["components"][0]["CastsShadow"] = Shader == null;
            // For its card.
            model.Root.Add(new() { Name = mesh.Name, Mesh = mesh, Position = Place, Materials = [new() { Name = "Soft" }] });
        }
        if (Components.Length > 0)
            node["id"] = Name;
        if (Effect != null)
            node["template"] = $"Assets/GameRes/Effect/{Effect}.prefab";
        node["position"] = new JArray(Place.X, Place.Y, Place.Z);
        node["components"] = new JArray([.. node["components"] ?? new JArray(), .. Components]);
        node["children"] = new JArray(Children.Select(child => child.Write(stage, id, model)));
        return node;
    }

    /// <summary>A component with its fields.</summary>
    public static JObject Component(string type, params (string Name, JToken Value)[] fields)
    {
        var component = new JObject { ["type"] = type };
        foreach (var (name, value) in fields)
            component[name] = value;
        return component;
    }
}

/// <summary>A flat picture that looks along z. Whoever stands before it has x on the left.</summary>
sealed class Pane(Vector3 centre, float wide, float high, int colour, float shine = .3f) : IPart
{
    public void Build(MeshMaker mesh, int level)
    {
        int a = Corner(-1, -1), b = Corner(1, -1), c = Corner(1, 1), d = Corner(-1, 1);
        mesh.Triangle(a, b, c);
        mesh.Triangle(a, c, d);

        int Corner(float x, float y) => mesh.Corner(centre + new Vector3(x * wide, y * high, 0), Vector3.UnitZ, Colour.Of(colour, shine), new(.5f - x / 2, .5f + y / 2));
    }
}

/// <summary>Upright glass in waves. Both sides are seen.</summary>
sealed class WavyPane(Vector3 centre, float wide, float high, int waves, float deep) : IPart
{
    const int Steps = 8;

    public void Build(MeshMaker mesh, int level)
    {
        int count = waves * Steps;
        foreach (int side in new[] { 1, -1 })
        {
            var line = new (int Low, int High)[count + 1];
            for (int i = 0; i <= count; i++)
            {
                float x = (i / (float)count * 2 - 1) * wide, angle = i / (float)Steps * MathF.Tau;
                var normal = Vector3.Normalize(new(-MathF.Cos(angle) * .6f, 0, 1)) * side;
                var at = centre + new Vector3(x, 0, MathF.Sin(angle) * deep + side * .006f);
                line[i] = (Corner(at - new Vector3(0, high, 0), normal), Corner(at + new Vector3(0, high, 0), normal));
            }
            for (int i = 0; i < count; i++)
            {
                var (left, right) = side > 0 ? (line[i], line[i + 1]) : (line[i + 1], line[i]);
                mesh.Triangle(left.Low, right.Low, right.High);
                mesh.Triangle(left.Low, right.High, left.High);
            }
        }

        int Corner(Vector3 at, Vector3 normal) => mesh.Corner(at, normal, Colour.Of(0xD8EEF6, .6f));
    }
}

/// <summary>A strip that hangs from a knot; its shader lets it fly.</summary>
/// <param name="Phase">So that two don't flutter alike.</param>
sealed class Ribbon(Vector3 knot, float length, float wide, int colour, float phase) : IPart
{
    const int Steps = 12;

    public void Build(MeshMaker mesh, int level)
    {
        (int Left, int Right) before = default;
        for (int i = 0; i <= Steps; i++)
        {
            float t = i / (float)Steps;
            var now = (Corner(-wide, t), Corner(wide, t));
            if (i > 0)
            {
                mesh.Triangle(now.Item1, now.Item2, before.Right);
                mesh.Triangle(now.Item1, before.Right, before.Left);
            }
            before = now;
        }

        int Corner(float x, float t) => mesh.Corner(knot + new Vector3(x, -t * length, 0), Vector3.UnitZ, Colour.Of(colour, .1f), new(phase, t));
    }
}
