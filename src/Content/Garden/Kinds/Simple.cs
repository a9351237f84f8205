/*
 * Shapes four plainer flowers through the same overrides of Flower. Three of them fill in the
 * single steps, Blossom, Bud and Leaves, and leave to Flower what they don't change. The
 * bellflower goes another way: it replaces Grow as a whole and hangs several bells on stalks of
 * its own, with Bell as the one shape that its blossom, its emblem and its stalks share. Nothing
 * is stored between calls; the result depends on the arguments and the brush's Level.
 */
using System;
using System.Numerics;

namespace Content.Garden.Kinds;

// The ones everybody begins with.

sealed class Daisy() : Flower("daisy", "B", 10, new(0x7DB4EA, 0xEAF5FF, 0xBFDDF7))
{
    protected override void Blossom(Brush brush, float open)
    {
        // Petals fall from a Rise of 1.05 to .2 as the flower opens, with odd ones .1 higher so
        // that neighbours overlap without cutting into each other. As 11 is odd, the first and the
        // last petal are both low ones.
        brush.Ring(11, 0, i => brush.Draw(new(.19f, .049f)
        {
            Rise = 1.05f - .85f * open + (i % 2) * .1f, Curl = -.28f, Cup = .25f, Belly = .66f, Root = 0xFFF3D8, Tip = 0xFFFFFF,
                Thick = .014f,
        }));
        brush.Ball(new(0, .012f, 0), new(.078f, .05f, .078f), 0xF5A93B, 0xFFD35C, 12, 6, .05f);
    }

    protected override void Bud(Brush brush)
    {
        brush.Ball(new(0, .035f, 0), new(.055f, .06f, .055f), 0xFFF3D8, 0xFFFFFF, 9, 5);
        base.Bud(brush);
    }
}

sealed class Tulip() : Flower("tulip", "B", 10, new(0xFFC94D, 0xFFF1EC, 0xF9C9BC))
{
    protected override float Bow => .3f;

    protected override void Blossom(Brush brush, float open)
    {
        // Three inside, three outside.
        for (int row = 0; row < 2; row++)
        {
            // 0 is the inner row and 1 the outer, used as a factor: terms with it vanish for the
            // inner petals, so only the outer ones lean out as the flower opens. The turn of 60
            // degrees sets them before the inner row's gaps.
            int outer = row;
            brush.Ring(3, outer * MathF.PI / 3, _ => brush.Draw(new(.27f, .095f + .008f * outer)
            {
                Rise = .5f - .15f * open * outer, Curl = 1.55f - .5f * open - .1f * outer, Cup = .62f, Belly = .5f, Point = .45f,
                    Thick = .014f,
                Root = 0xFFB877, Tip = outer == 0 ? 0xF2676B : 0xFF8A80, Steps = 7,
            }));
        }
    }

    protected override void Emblem(Brush brush) => Upright(brush, -.13f, () => Blossom(brush, .7f));

    protected override void Bud(Brush brush) => brush.In(Matrix4x4.CreateScale(.72f, .85f, .72f), () =>
        brush.Ring(3, 0, _ => brush.Draw(new(.27f, .1f) { Rise = .5f, Curl = 1.75f, Cup = .7f, Belly = .5f, Point = .6f, Root = 0x9CCB8C,
            Tip = 0xF79C8E, Steps = 6 })));

    protected override void Leaves(Brush brush, float size) => brush.Ring(3, .9f, i => brush.Draw(new((.46f - .06f * i) * size, .07f)
    {
        Rise = 1.45f, Curl = -.75f - .2f * i, Cup = .55f, Point = .85f, Belly = .4f, Root = DarkLeaf, Tip = Leaf, Steps = 6,
    }));
}

sealed class Pompon() : Flower("pompon", "B", 15, new(0xF2876B, 0xFFF9E3, 0xFFE49A))
{
    protected override float Bow => .25f;

    protected override void Blossom(Brush brush, float open)
    {
        // The ball grows from .105 to .135. Its centre lies at .8 of that, so it sinks a fifth of
        // its radius into the stem's end and doesn't merely touch it.
        float size = .105f + .03f * open;
        var centre = new Vector3(0, size * .8f, 0);
        brush.Ball(centre, new(size), 0xF5A93B, 0xFFC94D, 12, 8, .05f);
        // Small tufts all over, as seeds sit on a sunflower.
        int count = brush.Level switch { 0 => 30, 1 => 20, _ => 0 };
        for (int i = 0; i < count; i++)
        {
            // Spreads points evenly over a ball: equal steps in height cover equal areas, and the
            // golden angle turns each point away from the last. The half step keeps off the poles:
            // of 30 tufts the first has up at .983 and the last at -.983. With a count of 0 the
            // loop is skipped, so nothing is divided by it.
            float up = 1 - 2 * (i + .5f) / count, out_ = MathF.Sqrt(1 - up * up), turn = i * 2.39996f;
            var way = new Vector3(MathF.Cos(turn) * out_, up, MathF.Sin(turn) * out_);
            brush.Ball(centre + way * size, new(size * .25f), 0xFFC94D, 0xFFE68C, 5, 3, .05f);
        }
    }

    protected override void Bud(Brush brush) => brush.Ball(new(0, .05f, 0), new(.062f), 0xA3D79B, 0xFFE08A, 9, 6);

    protected override void Leaves(Brush brush, float size) => brush.Ring(6, .2f, i => brush.Draw(new((.3f - .02f * i) * size, .03f)
    {
        Rise = 1.15f - .1f * (i % 3), Curl = -.8f, Cup = .3f, Point = .6f, Root = 0x7FA98A, Tip = 0xA9CDB0,
    }));
}

sealed class Bellflower() : Flower("bellflower", "B", 15, new(0xF7B9C6, 0xF3EDFF, 0xD0BFF5))
{
    protected override float High => .66f;

    /// <summary>
    /// Modelled standing on its closed end and then turned half round, so that it hangs down from
    /// the point where it is placed.
    /// </summary>
    static void Bell(Brush brush, float open) => brush.In(Matrix4x4.CreateRotationX(MathF.PI), () =>
    {
        float wide = .55f + .45f * open;
        // The outline climbs the outside to the lip at .158 and comes back down within, which
        // gives the bell an inner wall. Only the points near the mouth take part in opening: the
        // lip's radius goes from .069 to .125.
        brush.Turned(0, 5, .15f, [(0, 0, 0x7E63CC), (.034f, .008f, 0x8E74D6), (.06f, .045f, 0x9D84E2), (.066f, .09f, 0xAE97EC),
            (.076f * wide, .125f, 0xC2ADF6),
            (.125f * wide, .158f, 0xE0D3FF), (.052f * wide, .115f, 0x9D84E2), (0, .07f, 0x7E63CC)]);
        brush.Ball(new(0, .135f, 0), new(.014f, .036f, .014f), 0xFFE27F, 0xFFF3C0, 5, 3);
    });

    protected override void Blossom(Brush brush, float open) => Bell(brush, open);

    protected override void Emblem(Brush brush) => Upright(brush, .13f, () => brush.In(Matrix4x4.CreateScale(1.5f), () => Bell(brush, 1)));

    /// <summary>
    /// Draws stalks and bells without going through Blossom, Bud or Leaves, so a change to those
    /// steps doesn't show in the grown plant.
    /// </summary>
    protected override void Grow(Brush brush, Shape shape)
    {
        int stalks = shape switch { Shape.Bud or Shape.Open => 1, Shape.Full => 2, _ => 3 },
            bells = shape == Shape.Bud ? 2 : shape == Shape.Open ? 3 : 4;
        for (int s = 0; s < stalks; s++)
        {
            // Later stalks are shorter and reach less far: 1.12, .95 and .78 of High. The sign of
            // side sends the first two apart, and the third stays near the middle.
            float side = s switch { 0 => 1, 1 => -1, _ => .15f }, high = High * (1.12f - .17f * s) * (shape == Shape.Bud ? .85f : 1),
                reach = .24f - .03f * s;
            Vector4[] keys = [new(0, 0, 0, .019f), new(side * .03f, high * .55f, -.03f, .016f),
                new(side * reach * .45f, high * .95f, 0, .012f),
                new(side * reach * .95f, high, .08f, .009f), new(side * reach * 1.25f, high * .88f, .13f, .006f)];
            brush.Stalk(DarkLeaf, Leaf, keys);
            for (int b = 0; b < bells; b++)
            {
                var at = Modelling.Curve.Through(keys, 3.85f - b * .68f);
                // The first bell is the smallest at .72 and also the least open, and each further
                // one is .13 larger.
                float size = (.72f + .13f * b) * (shape == Shape.Bud ? .62f : 1);
                // Scaling has to come first and moving last, or the bell would leave its point on
                // the stalk. The term b % 2 * 2 - 1 gives -1 and 1 by turns, so bells look to
                // alternate sides.
                brush.In(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX(-.3f)
                    * Matrix4x4.CreateRotationY(side * .5f * (b % 2 * 2 - 1)) * Matrix4x4.CreateTranslation(at.X, at.Y - .005f, at.Z), () =>
                    Bell(brush, shape == Shape.Bud ? 0 : b == 0 ? .4f : 1));
            }
        }
    }
}
