using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Build;
using Content.Catalogue;
using Content.Modelling;
using Newtonsoft.Json.Linq;
using EquipmentConfType = AssetCfg.EquipmentConfType;

namespace Content.Skills.Props;

/// <summary>
/// A thing for the right hand. It is modelled around the place where it is held: up is where the thumb points, the palm lies
/// against it from +z, and the fingers point to -x before they close.
/// </summary>
abstract class Prop
{
    const string Folder = "Assets/GameRes/Props";

    readonly List<Solid> parts = [];
    readonly Lazy<Model> model;

    protected Prop(string name)
    {
        Name = name;
        model = new(Build);
    }

    public static readonly IReadOnlyDictionary<string, Prop> All =
        new Prop[] { new Cup(), new Phone(), new IceCream(), new Bouquet(), new Balloon(), new Die() }.ToDictionary(p => p.Name);

    public string Name { get; }

    public string AssetId => "prop_" + Name;

    public Model Model => model.Value;

    /// <summary>Below the joint that holds it.</summary>
    public Vector3 Place => new(0, 0, -Grip);

    /// <summary>Half as thick as it is where the hand holds it.</summary>
    public abstract float Grip { get; }

    protected abstract void Make();

    protected Solid Add(Field field, int colour, Vector3 low, Vector3 high, float cell = .006f, float shine = .2f, int budget = 700)
    {
        var solid = new Solid(field, colour, low, high) { Cell = cell, Shine = shine, Budget = [budget, budget / 2, budget / 4] };
        parts.Add(solid);
        return solid;
    }

    /// <param name="drawn">The component that shows the model.</param>
    protected virtual JObject Template(JObject drawn) => new() { ["components"] = new JArray(drawn) };

    Model Build()
    {
        Make();
        var fields = parts.ConvertAll(p => p.Field);
        var maker = new MeshMaker();
        foreach (var part in parts)
            part.Build(maker, 0);
        return new() { Name = Name, Root = new() { Name = Name, Mesh = maker.Finish(Name, null, null, p => fields.Min(f => f(p))), Materials = [new() { Name = "Soft" }] } };
    }

    public void Write(Stage stage)
    {
        string path = $"{Folder}/{Name}.prefab", mesh = $"{Folder}/{Name}.mesh", material = Folder + "/Soft.mat";
        stage.Write(mesh, stream => Model.Root.Mesh.Write(stream));
        stage.Write(material, new JObject { ["shader"] = "Lit", ["properties"] = new JObject { ["_Smoothness"] = .35f } }.ToString());
        var template = Template(new JObject { ["type"] = "MeshRenderer", ["Mesh"] = mesh, ["SharedMaterials"] = new JArray(material) });
        template["name"] = Name;
        stage.Write(path, template.ToString());
        stage.Add(AssetId, new Asset { Type = EquipmentConfType.Unknown, Model = path });
    }
}
