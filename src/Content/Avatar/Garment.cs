using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar;

/// <summary>
/// Something to wear: one short class says what it looks like. The library finds every class by itself.
/// </summary>
public abstract class Garment(string name, string slot, params int[] colours)
{
    public string Name => name;
    public string Slot => slot;
    public int[] Colours => colours;

    protected readonly List<IPart> Parts = [];
    readonly List<Field> shades = [];
    readonly SortedDictionary<string, string> facts = [];

    protected virtual Shading Shading => Shading.Cloth;

    /// <summary>How far a bend spreads through the cloth.</summary>
    protected virtual float Loose => 1;

    /// <summary>How much the legs pull at it.</summary>
    protected virtual float Hips(Vector3 p) => slot == "top" ? .35f : 1;

    protected abstract void Make();

    protected T Add<T>(T part) where T : IPart
    {
        Parts.Add(part);
        if (part is Solid solid)
            shades.Add(solid.Field);
        return part;
    }

    protected void Shade(Field field) => shades.Add(field);

    protected void Fact(string key, string value) => facts[key] = value;

    protected void Fact(string key, float value) => facts[key] = Math.Clamp(value, 0, 1).ToString("0.###", CultureInfo.InvariantCulture);

    protected virtual BoneWeight Weigh(Vector3 p) => AvatarRig.Weigh(p, Loose, slot != "bottom", Hips(p));

    protected virtual (string, Func<Vector3, Vector3>)[] Shapes(int level) => [];

    protected virtual Field Ground => BodyShape.Skin;

    public virtual Model Build()
    {
        Parts.Clear();
        shades.Clear();
        Make();
        shades.Add(Ground);
        var model = new Model { Name = name, Slot = slot, Root = { Name = name }, Facts = facts };
        foreach (int colour in colours)
            model.Colours.Add(Colour.Text(colour));
        var piece = new Piece(name + "_", AvatarRig.Rig)
        {
            Materials = { new() { Name = Shading.ToString().ToLowerInvariant(), Shading = Shading } },
            Weights = Weigh,
            RootBone = "Root_M",
            Shade = Fields.Union([.. shades]),
            Shapes = Shapes,
        };
        piece.Parts.AddRange(Parts);
        foreach (var level in piece.Levels())
            model.Root.Add(level);
        return model;
    }
}
