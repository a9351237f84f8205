/*
 * Builds the small goods that do something to a room or its surroundings: weather sticks,
 * fireworks, flower food and a murmuring shell. WeatherStick and Firework hold what their kinds
 * share, and a subclass gives its names, price and effect and calls Wand or Rocket from its Make.
 * The effects are only described, as a Weather, the name of a show or a Function, and not run by
 * these classes. SnowStick also models scenery, which it hands over within its Weather.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

/// <summary>Changes the weather around a room for a while.</summary>
abstract class WeatherStick(string id, string english, string chinese, int price) : Furniture(id, english, chinese, "weather", price, 3, 4, 2)
{
    public override string Kind => "weatherstick";

    /// <summary>What shines at its end.</summary>
    protected void Wand(int colour, int ring)
    {
        // The bands are .06 high and come every .16, centred at .04, .20, .36 and .52. Adding 9
        // keeps the remainder's operand positive, since % in C# keeps the sign and the stick's
        // round foot can dip just below zero.
        Add(Fields.Limb(new(0, .03f, 0, .032f), new(.05f, .3f, 0, .028f), new(.1f, .62f, 0, .024f)), colour, new(.05f, .33f, 0), new(.12f, .36f, .07f), 300, .4f, .014f)
            .Paint(ring, p => MathF.Abs((p.Y + 9) % .16f - .08f) - .03f, .4f);
    }
}

sealed class SnowStick() : WeatherStick("stick_snow", "Snow stick", "飘雪魔棒", 30)
{
    /// <summary>
    /// Each read builds the three trees and two heaps anew, so hold on to the result instead of
    /// reading it in a loop.
    /// </summary>
    public override Weather Weather => new("roomlightSnow", "#EAF2FA", "#8FA6CF", "room_snow") { About = [.. trees.Select(t => Pine(t.X, t.Y, t.Z)), .. heaps.Select(Heap)] };

    // Each with its size, where neither the room nor what is written over it hides them.
    static readonly Vector3[] trees = [new(-4.8f, -8.2f, .55f), new(-6.9f, -9.4f, .4f), new(-8.2f, -5, .5f)];

    /// <summary>
    /// As with the trees, X and Y are the place on the floor, with Y used as z, and Z is the size,
    /// which for a heap is its radius.
    /// </summary>
    static readonly Vector3[] heaps = [new(-7.4f, -4.6f, .5f), new(-4.4f, -9, .45f)];

    protected override void Make()
    {
        Wand(0xBFE0F5, 0xFFFFFF);
        // Three bars through one middle, 60 degrees apart, make the six arms. The capsules are
        // created again for each point that is asked for, which makes this field dearer than one
        // built beforehand.
        Field arms = p => Enumerable.Range(0, 3).Min(i =>
        {
            var way = new Vector3(MathF.Cos(i * MathF.PI / 3), MathF.Sin(i * MathF.PI / 3), 0) * .15f;
            return Fields.Capsule(new Vector3(.12f, .78f, 0) - way, new Vector3(.12f, .78f, 0) + way, .026f, .026f)(p);
        });
        Add(Fields.Blend(.02f, arms, Fields.Sphere(new(.12f, .78f, 0), .06f)), 0xF4FAFF, new(.12f, .78f, 0), new(.2f, .2f, .08f), 620, .5f, .013f);
    }

    static Solid Pine(float x, float z, float size)
    {
        // A trunk and three skirts for a tree of size 1. Where the radius leaps within .02 of
        // height, as from .1 to .8 at .4, the skirt gets its flat underside.
        Field one = Fields.Loft(0, new(0, .1f, .1f, 0), new(.4f, .1f, .1f, 0), new(.42f, .8f, .8f, 0), new(1.2f, .34f, .34f, 0), new(1.22f, .62f, .62f, 0),
            new(1.95f, .22f, .22f, 0), new(1.97f, .44f, .44f, 0), new(2.75f, .03f, .03f, 0));
        var at = new Vector3(x, 0, z);
        // Dividing the point by the size scales the shape, and multiplying the result by it turns
        // the value back into a true distance. The corners scale too, so a tree of .5 is 1.375
        // high in a box up to 1.425. The size must not be zero.
        return new Solid(p => one((p - at) / size) * size, 0x8FB9B0, at - new Vector3(.9f, .05f, .9f) * size, at + new Vector3(.9f, 2.85f, .9f) * size)
        {
            // The cell shrinks with the tree, so a small one keeps its detail. The snow repeats
            // every .78 of the unscaled height and fills the last .36 of each step, for instance
            // from .85 to 1.21. It reads p.Y directly, which works because the trees stand at y =
            // 0.
            Cell = .07f * size, Budget = [360, 180, 90],
        }.Paint(0xFAFDFF, p => -(((p.Y / size) + .35f) % .78f - .42f));
    }

    static Solid Heap(Vector3 heap)
    {
        var at = new Vector3(heap.X, 0, heap.Y);
        // The middle of the ellipsoid is on the floor, so half of it is buried, and the box starts
        // only .02 below to leave most of that out. For a radius of .5 the top is at .19, within
        // the box's .2.
        return new(Fields.Ellipsoid(at, new(heap.Z, heap.Z * .38f, heap.Z)), 0xFAFDFF, at - new Vector3(heap.Z + .05f, .02f, heap.Z + .05f), at + new Vector3(heap.Z + .05f, heap.Z * .4f, heap.Z + .05f))
        {
            Cell = .08f, Budget = [140, 70, 40],
        };
    }
}

sealed class StarStick() : WeatherStick("stick_stars", "Starry stick", "星空魔棒", 35)
{
    public override Weather Weather => new("roomlightNight", "#6D6AA8", "#3E3A72", "room_stars");

    protected override void Make()
    {
        Wand(0x8C86D4, 0xFFD97A);
        Field star = p =>
        {
            var q = p - new Vector3(.12f, .78f, 0);
            // Runs from 1 at a point of the star to 0 in a notch. Atan2 can be negative, so a full
            // turn is added before the remainder is taken.
            float angle = MathF.Atan2(q.X, q.Y), fifth = MathF.Tau / 5, off = MathF.Abs((angle + MathF.Tau) % fifth - fifth / 2) / (fifth / 2);
            // The outline's radius is .255 less this: .17 at a point and .085 in a notch. The
            // square keeps it wide for longer, .149 halfway, which makes the points plump.
            float reach = .085f + .085f * (1 - off) * (1 - off);
            return MathF.Max(new Vector2(q.X, q.Y).Length() - (.255f - reach), MathF.Abs(q.Z) - .04f) * .7f;
        };
        Add(star, Tints.Sun, new(.12f, .78f, 0), new(.21f, .21f, .07f), 520, .6f, .014f);
    }
}

/// <summary>It goes up in the middle of the room.</summary>
abstract class Firework(string id, string english, string chinese, int price, string show) : Furniture(id, english, chinese, "fireworks", price, 2, 3, 2)
{
    public override string Kind => "fireworks";
    public override string Launches => show;

    /// <summary>
    /// A positive lean tips the top towards negative x, around a foot that stays at x on the floor.
    /// Opposite leans, as in PeonyFirework, spread two rockets into a V.
    /// </summary>
    protected void Rocket(float x, float lean, int body, int band)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, lean);
        Field Up(Field field) => Fields.At(field, new(x, 0, 0), turn);
        // For a small lean, a point at height .45 moves sideways by about lean * .45, so the box
        // follows the tilted body: a lean of .16 shifts it by .072. The paints read the untilted
        // height, so the bands stay level.
        Add(Up(Fields.Loft(0, new(.2f, .075f, .075f, 0), new(.22f, .085f, .085f, 0), new(.5f, .085f, .085f, 0), new(.52f, .1f, .1f, 0), new(.7f, .005f, .005f, 0))), body,
            new(x - lean * .45f, .45f, 0), new(.2f, .3f, .14f), 420, .35f, .015f)
            .Paint(band, p => MathF.Min(MathF.Abs(p.Y - .3f), MathF.Abs(p.Y - .42f)) - .025f, .35f)
            .Paint(Tints.Sun, p => .525f - p.Y, .5f);
        // The stick goes up to .3 while the body starts at .2, so the two overlap.
        Add(Up(Fields.Capsule(new(0, .02f, 0), new(0, .3f, 0), .014f, .014f)), Tints.Wood, new(x - lean * .15f, .15f, 0), new(.08f, .18f, .05f), 70, .2f, .012f);
    }
}

sealed class PeonyFirework() : Firework("firework_peony", "Peony fireworks", "牡丹烟花", 12, "firework_peony_show")
{
    protected override void Make()
    {
        Rocket(-.1f, .16f, Tints.Coral, Tints.Cream);
        Rocket(.1f, -.16f, 0xF59CB4, Tints.Cream);
    }
}

sealed class WillowFirework() : Firework("firework_willow", "Golden willow", "金柳烟花", 15, "firework_willow_show")
{
    protected override void Make() => Rocket(0, 0, 0x8C86D4, Tints.Sun);
}

sealed class FlowerFood() : Furniture("food_flowers", "Flower food", "花朵美食", "fertilizer", 10, 2, 3, 2)
{
    public override string Kind => "flowerFertilizer";
    public override bool IsStrewn => true;

    protected override void Make()
    {
        // A sack with a flower on its front, tied with a ribbon.
        static float Flower(Vector3 p)
        {
            var at = new Vector2(p.X, p.Y - .19f);
            // Sine for x and cosine for y put the first petal straight up. The test on z below
            // keeps the flower off the back of the sack.
            float petals = Enumerable.Range(0, 5).Min(i =>
                (at - new Vector2(MathF.Sin(i * MathF.Tau / 5), MathF.Cos(i * MathF.Tau / 5)) * .055f).Length() - .038f);
            return MathF.Max(petals, -p.Z);
        }
        // The ribbon is centred at .445, midway along the narrow neck from .42 to .47. The
        // flower's yellow heart comes last, as it overlaps the inner ends of the petals and would
        // otherwise lie under them.
        Add(Fields.Loft(.04f, new(.02f, .17f, .12f, 0), new(.12f, .2f, .15f, 0), new(.3f, .19f, .14f, 0), new(.42f, .08f, .07f, 0), new(.47f, .08f, .07f, 0),
                new(.57f, .15f, .1f, 0)), Tints.Cream, new(0, .3f, 0), new(.26f, .34f, .21f), 760, .2f, .014f)
            .Paint(Tints.Mint, p => MathF.Abs(p.Y - .445f) - .03f, .5f)
            .Paint(Tints.Coral, Flower, .3f)
            .Paint(Tints.Sun, p => MathF.Max(new Vector2(p.X, p.Y - .19f).Length() - .03f, -p.Z), .3f);
    }
}

sealed class MurmurShell() : Furniture("shell_murmur", "Murmuring shell", "悄悄话贝壳", "murmur", 6, 2, 2, 2)
{
    const int Murmurs = 9;

    public override string Kind => "lullen";

    /// <summary>The largest letters, in tenths of the picture's pixels; what the words leave free at their sides, in sixths of them.</summary>
    public override (int Type, string How) Function =>
        (Murmurs, """{"FontSize":{"x":7,"y":7},"margins":{"x":38,"y":4,"z":11,"w":5},"wsMargins":{"x":0,"y":0,"z":0,"w":0}}""");

    protected override void Make()
    {
        // A fan of ribs that meet at its foot.
        static float Angle(Vector3 p) => MathF.Atan2(p.X, p.Y);
        // The depth swings between .078 and .102 with the angle around the foot, which raises the
        // ribs. The paint uses the same factor of 18 and is pale where the cosine is negative, so
        // it falls in the grooves; change both together.
        Field fan = p => Fields.Ellipsoid(new(0, .24f, 0), new(.25f, .23f, .09f + .012f * MathF.Cos(Angle(p) * 18)))(p);
        Add(fan, 0xF9B8C4, new(0, .24f, 0), new(.28f, .26f, .13f), 900, .5f, .013f)
            .Paint(0xFFE3E6, p => MathF.Cos(Angle(p) * 18) * .02f, .5f);
        Add(Fields.Box(new(0, .03f, 0), new(.09f, .035f, .06f), .025f), 0xF59CB4, new(0, .03f, 0), new(.12f, .06f, .09f), 120, .5f, .012f);
    }
}
