using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Garden;

/// <summary>The shapes of a flower's life, as the program numbers them.</summary>
enum Shape { Sprout = 1, Bud, Open, Full, Lush, FirstEnd, LastEnd, Withered }

/// <summary>The colours of a flower's pot, and of the page that shows it.</summary>
readonly record struct Colours(int Pot, int Light, int Dark);

/// <summary>
/// A kind of flower, as one class: its blossom and its bud look up from the origin. Its name is the text "flower_" with its id,
/// and "flower_..._says" what it stands for.
/// </summary>
abstract class Flower(string id, string level, int price, Colours colours)
{
    const float Size = 1.26f;

    protected const int Leaf = 0x6DB98F, YoungLeaf = 0xA3D79B, DarkLeaf = 0x4E9C84;

    public string Id => id;

    /// <summary>From the simplest: "B", "A", "S", "SS".</summary>
    public string Level => level;
    public int Price => price;
    public Colours Colours => colours;

    /// <summary>How high it grows above its soil.</summary>
    protected virtual float High => .58f;

    /// <summary>How far its blossoms bow to whoever looks.</summary>
    protected virtual float Bow => .72f;

    /// <param name="open">From 0, just opening, to 1.</param>
    protected abstract void Blossom(Brush brush, float open);

    protected virtual void Bud(Brush brush) =>
        brush.Ring(5, 0, _ => brush.Draw(new(.16f, .06f) { Rise = 1.2f, Curl = .75f, Cup = .5f, Root = Leaf, Tip = YoungLeaf }));

    protected virtual void Leaves(Brush brush, float size) => brush.Ring(4, .5f, i => brush.Draw(new(.25f * size, .075f * size)
    {
        Rise = .9f - .12f * i, Curl = -1.1f, Cup = .35f, Point = .7f, Belly = .5f, Root = DarkLeaf, Tip = i % 2 == 0 ? Leaf : YoungLeaf,
    }));

    /// <summary>Stalks with what they carry; the tallest first.</summary>
    protected virtual void Grow(Brush brush, Shape shape)
    {
        (float X, float Z, float Share, float Size, float Open)[] heads = shape switch
        {
            Shape.Bud => [(0, .02f, .74f, 1.05f, -1)],
            Shape.Open => [(.02f, .02f, .92f, 1.34f, .8f), (-.2f, .1f, .46f, .85f, -1)],
            Shape.Full => [(.06f, 0, .98f, 1.42f, 1), (-.23f, .1f, .56f, 1, .85f)],
            Shape.Lush => [(.06f, -.08f, 1.04f, 1.34f, 1), (-.25f, .08f, .66f, 1.08f, 1), (.24f, .16f, .42f, .9f, .75f)],
            Shape.FirstEnd => [(.1f, -.04f, .98f, 1.38f, 1), (-.22f, .12f, .54f, 1.02f, .9f)],
            Shape.LastEnd => [(-.1f, -.04f, .98f, 1.38f, 1), (.22f, .12f, .54f, 1.02f, .9f)],
            _ => [],
        };
        foreach (var (x, z, share, size, open) in heads)
        {
            float high = High * share;
            brush.Stalk(DarkLeaf, Leaf, new(x * .25f, 0, z * .3f, .02f), new(x * .45f, high * .5f, z * .2f, .016f), new(x, high, z, .013f));
            brush.In(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX(open < 0 ? Bow * .3f : Bow)
                * Matrix4x4.CreateRotationY(x * 1.6f) * Matrix4x4.CreateTranslation(x, high, z), () =>
            {
                if (open < 0)
                    Bud(brush);
                else
                    Blossom(brush, open);
            });
        }
    }

    /// <summary>Its head hangs, and some of its petals have fallen.</summary>
    protected virtual void Droop(Brush brush)
    {
        float high = High * .72f;
        brush.Stalk(0x9C8A5E, 0xB59A68, new(0, 0, 0, .02f), new(-.03f, high * .6f, -.02f, .017f), new(.03f, high, .06f, .014f),
            new(.12f, high * .82f, .2f, .013f));
        brush.In(Matrix4x4.CreateScale(.95f) * Matrix4x4.CreateRotationX(2.5f) * Matrix4x4.CreateRotationY(.5f)
            * Matrix4x4.CreateTranslation(.12f, high * .82f, .2f), () => Blossom(brush, 0));
    }

    static int Fade(int colour) => Colour.Mix(colour, 0xA98A68, .66f);

    void Draw(Brush brush, Shape shape)
    {
        var mood = shape switch { Shape.Sprout => Pot.Mood.Asleep, Shape.Bud => Pot.Mood.Awake, Shape.Withered => Pot.Mood.Sad,
            _ => Pot.Mood.Happy };
        // It looks at the camera, which stands before the room's corner.
        var place = Matrix4x4.CreateTranslation(0, -Pot.Ground, 0) * Matrix4x4.CreateScale(Size)
            * Matrix4x4.CreateTranslation(0, Pot.Ground, 0) * Matrix4x4.CreateRotationY(MathF.PI / 4);
        brush.In(place, () =>
        {
            Pot.Draw(brush, colours.Pot, mood);
            brush.In(new Vector3(0, Pot.Soil, 0), () =>
            {
                if (shape == Shape.Withered)
                {
                    brush.Tone = Fade;
                    Leaves(brush, .8f);
                    Droop(brush);
                    brush.Tone = colour => colour;
                    return;
                }
                if (shape == Shape.Sprout)
                    Sprout(brush);
                else
                {
                    Leaves(brush, shape == Shape.Bud ? .85f : 1);
                    Grow(brush, shape);
                }
                if (shape == Shape.FirstEnd)
                    Visitor.Butterfly(brush, new(-.2f, High * 1.12f, .12f));
                if (shape == Shape.LastEnd)
                    Visitor.Ladybird(brush);
            });
        });
    }

    protected virtual void Sprout(Brush brush)
    {
        brush.Stalk(YoungLeaf, YoungLeaf, new(0, 0, 0, .02f), new(.008f, .08f, .01f, .017f), new(0, .15f, .02f, .014f));
        brush.In(new Vector3(0, .14f, .02f), () => brush.Ring(2, MathF.PI / 2, _ => brush.Draw(new(.16f, .062f)
        {
            Rise = .75f, Curl = -.55f, Cup = .35f, Point = .3f, Thick = .016f, Root = Leaf, Tip = 0xBFE6A8,
        })));
    }

    sealed class Part(Action<Brush> draw) : IPart
    {
        public void Build(MeshMaker mesh, int level) => draw(new(mesh, level));
    }

    /// <summary>Its blossom alone.</summary>
    public IPart OnPacket(Matrix4x4 place) => new Part(brush => brush.In(place, () => Emblem(brush)));

    protected virtual void Emblem(Brush brush) => Blossom(brush, 1);

    /// <summary>Seen from the side there.</summary>
    protected static void Upright(Brush brush, float height, Action draw) =>
        brush.In(Matrix4x4.CreateTranslation(0, height, .06f) * Matrix4x4.CreateRotationX(-1.32f), draw);

    public string AssetOf(Shape shape) => shape == Shape.Open ? id : $"{id}_{shape.ToString().ToLowerInvariant()}";

    /// <summary>With a mesh for each level of detail.</summary>
    public Model Build(Shape shape)
    {
        var piece = new Piece(AssetOf(shape) + "_mod", null);
        piece.Parts.Add(new Part(brush => Draw(brush, shape)));
        piece.Materials.Add(new() { Name = "Soft" });
        var model = new Model { Name = AssetOf(shape) };
        foreach (var level in piece.Levels())
            model.Root.Add(level);
        return model;
    }

    public static IReadOnlyList<Flower> All { get; } =
    [
        .. typeof(Flower).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Flower)) && !t.IsAbstract)
            .Select(t => (Flower)Activator.CreateInstance(t))
            .OrderBy(f => f.Price).ThenBy(f => f.Id, StringComparer.Ordinal),
    ];
}
