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
    public string Name { get; private set; } = name;
    public string Slot => slot;
    public int[] Colours { get; private set; } = colours;

    /// <summary>The same piece in other colours, by the last part of its name.</summary>
    public virtual (string Name, int[] Colours)[] Variants => [];

    /// <summary>The same piece with a pattern all over it.</summary>
    internal virtual (string Name, Print Print, int[] Colours)[] Prints => [];

    internal Garment Dyed((string Name, int[] Colours) variant)
    {
        Fact("VariantOf", Name);
        (Name, Colours) = (Name + "_" + variant.Name, variant.Colours);
        return this;
    }

    Print print;

    /// <summary>The same piece as a prize has it.</summary>
    internal Garment Dyed(string name, Dye dye)
    {
        Fact("VariantOf", Name);
        (Name, Colours, print) = (name, dye.Colours, dye.Print);
        return this;
    }

    protected readonly List<IPart> Parts = [];
    readonly List<Field> shades = [];
    readonly SortedDictionary<string, string> facts = [];

    protected virtual Shading Shading => Shading.Cloth;

    /// <summary>How far a bend spreads through the cloth.</summary>
    protected virtual float Loose => 1;

    /// <summary>How much the legs pull at it.</summary>
    protected virtual float Hips(Vector3 p) => slot == "top" ? .35f + .55f * Fields.Smooth(1.20f, 1.13f, p.Y) : 1;

    protected bool CastsShadow = true;

    /// <summary>How much glass hides, from 0 to 1.</summary>
    protected float Pane = .25f;

    protected abstract void Make();

    protected T Add<T>(T part) where T : IPart
    {
        Parts.Add(part);
        if (part is Solid solid)
            shades.Add(solid.Field);
        return part;
    }

    /// <summary>Another layer on the cloth where the region is below zero: a collar, a pocket, a badge.</summary>
    protected Solid Layer(Field cloth, int rgb, Field region, Vector3 low, Vector3 high, float thick = .006f, int triangles = 300, float shine = .15f)
    {
        var layer = new Solid(Fields.Grow(cloth, thick), rgb, low, high) { Cell = .0065f, Budget = [triangles, triangles / 3, triangles / 8], Shine = shine };
        layer.Open(p => -region(p), Hem.Edge(thick));
        Parts.Add(layer);
        return layer;
    }

    /// <summary>A rounded rectangle on the cloth.</summary>
    protected Solid Patch(Field cloth, int rgb, Vector3 centre, Vector3 half, float thick = .006f, float round = .012f, bool both = false)
    {
        var region = Fields.Box(centre, half, round);
        Vector3 low = centre - half - new Vector3(.02f), high = centre + half + new Vector3(.02f);
        if (both)
            low.X = -high.X;
        return Layer(cloth, rgb, both ? Fields.Mirror(region) : region, low, high, thick, both ? 260 : 150);
    }

    protected void Button(Field cloth, float x, float y, float radius, int rgb, float shine = .6f)
    {
        var p = cloth.Front(x, y);
        Add(new Ball(p, cloth.Normal(p), radius) { Colour = Colour.Of(rgb, shine), Squash = .45f, Small = true });
    }

    protected void Cord(int rgb, float half, params Vector3[] points) =>
        Add(new Strand(p => Vector3.Normalize(p - new Vector3(0, p.Y, -.02f)), Array.ConvertAll(points, p => new Vector4(p, half)))
        { Root = Colour.Of(rgb), Tip = Colour.Of(rgb), Flat = 1, Ridge = 0, Around = 6, Steps = points.Length * 3 });

    /// <summary>A ribbon tied to a bow; it lies flat against what the normal points away from.</summary>
    protected void Bow(int rgb, Vector3 at, Vector3 normal, float size)
    {
        var up = Vector3.Normalize(Vector3.UnitY - normal * normal.Y);
        var side = Vector3.Cross(up, normal);
        var colour = Colour.Of(rgb, .3f);
        Vector4 At(float x, float y, float z, float half) => new(at + (side * x + up * y + normal * z) * size, half * size);
        for (int s = -1; s <= 1; s += 2)
        {
            Add(new Strand(_ => normal, At(0, 0, .10f, .14f), At(.35f * s, .08f, .22f, .30f), At(.75f * s, .14f, .24f, .42f), At(1.0f * s, .12f, .14f, .34f), At(1.08f * s, .10f, .10f, .12f))
            { Root = colour * new Vector4(.85f, .85f, .85f, 1), Tip = colour, Flat = .42f, Steps = 8 });
            Add(new Strand(_ => normal, At(0, 0, .06f, .12f), At(.22f * s, -.40f, .12f, .20f), At(.36f * s, -.80f, .08f, .24f), At(.42f * s, -.95f, .06f, .10f))
            { Root = colour * new Vector4(.85f, .85f, .85f, 1), Tip = colour, Flat = .25f, Steps = 6 });
        }
        Add(new Ball(at + normal * (.16f * size), normal, .19f * size) { Colour = colour, Squash = .8f, Small = true });
    }

    Vector3 knee;
    float kneeCap;

    /// <summary>Gives trouser legs round knees, which only show when they bend.</summary>
    protected void Knees(Field legs, int rgb)
    {
        for (float x = AvatarRig.Knee.X; x < .12f; x += .004f)
            if (-legs(AvatarRig.Knee with { X = x }) is var room && room > kneeCap)
                (knee, kneeCap) = (AvatarRig.Knee with { X = x }, room);
        kneeCap -= .006f;
        var low = new Vector3(knee.X + kneeCap + .02f, knee.Y - kneeCap - .02f, knee.Z - kneeCap - .02f);
        Parts.Add(new Solid(Fields.Mirror(Fields.Sphere(knee, kneeCap)), rgb, low with { X = -low.X }, new(low.X, knee.Y + kneeCap + .02f, knee.Z + kneeCap + .02f))
        {
            Cell = .011f,
            Budget = [240, 120, 60],
            Inner = true,
        });
    }

    BoneWeight WeighAll(Vector3 p) => (p with { X = MathF.Abs(p.X) } - knee).Length() < kneeCap + .001f
        ? new() { Bone0 = (ushort)AvatarRig.Rig[p.X < 0 ? "Hip_L" : "Hip_R"], Weight0 = 1 }
        : Weigh(p);

    /// <summary>The cloth's colour as a seam or a pocket has it.</summary>
    protected int Deeper(float by = .08f) => Colour.Mix(Colours[0], 0x2A1830, by);

    protected int Lighter(float by = .5f) => Colour.Mix(Colours[0], 0xFFFFFF, by);

    protected void Shade(Field field) => shades.Add(field);

    /// <summary>For cloth that is open wider than its field says, so that what it shows isn't dark.</summary>
    protected void Shade(Solid part, Field field)
    {
        shades.Remove(part.Field);
        shades.Add(field);
    }

    protected void Fact(string key, string value) => facts[key] = value;

    protected void Fact(string key, float value) => facts[key] = Math.Clamp(value, 0, 1).ToString("0.###", CultureInfo.InvariantCulture);

    protected virtual BoneWeight Weigh(Vector3 p) => AvatarRig.Weigh(p, Loose, slot != "bottom", Hips(p));

    protected virtual (string, Func<Vector3, Vector3>)[] Shapes(int level) => [];

    /// <summary>How much light is left in the narrowest corner.</summary>
    protected virtual float Darkest => .22f;

    protected virtual Field Ground => BodyShape.Skin;

    public virtual Model Build()
    {
        Parts.Clear();
        shades.Clear();
        Make();
        if (print != null)
        {
            var cloth = (Solid)Parts.Find(part => part is Solid);
            cloth.Cell = print.Cell ?? cloth.Cell;
            cloth.Print(print.Colour, p => print.Where(p), print.More, print.Middle, print.Also);
            if (print.Motif != null && Parts.Find(part => part is Flare) is Flare skirt)
                Parts.Add(new Strewn(skirt, print.Motif));
        }
        shades.Add(Ground);
        var model = new Model { Name = Name, Slot = slot, Root = { Name = Name }, Facts = facts };
        foreach (int colour in Colours)
            model.Colours.Add(Colour.Text(colour));
        var piece = new Piece(Name + "_", AvatarRig.Rig)
        {
            Materials =
            {
                new() { Name = Shading.ToString().ToLowerInvariant(), Shading = Shading },
                new() { Name = "glass", Shading = Shading.Glass, Values = { ["_BaseColor"] = new(1, 1, 1, Pane) } },
            },
            Weights = WeighAll,
            RootBone = "Root_M",
            Shade = Fields.Union([.. shades]),
            Shapes = Shapes,
            Darkest = Darkest,
        };
        piece.Parts.AddRange(Parts);
        piece.AddTo(model.Root);
        foreach (var node in model.Root.All())
            node.CastsShadow = CastsShadow;
        return model;
    }
}
