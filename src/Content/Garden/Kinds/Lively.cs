/*
 * Defines four flowers by overriding the parts of Flower in which each differs; the rest, such as
 * the sprout and the drooping stalk, is inherited. Flower.All finds these classes by reflection
 * and creates them without arguments, so a constructor parameter would make that list fail. Leaves
 * and Grow place what they draw on the plant, while Blossom and Bud draw around the origin,
 * looking up, and are moved by their caller. Where brush.Level is read, farther levels get fewer
 * pieces.
 */
using System;
using System.Numerics;

namespace Content.Garden.Kinds;

// They take their time.

sealed class Sunflower() : Flower("sunflower", "A", 30, new(0x7CCDB2, 0xFFF6DA, 0xFFDD8A))
{
    protected override float High => .72f;
    /// <summary>
    /// About 60 degrees for an open head; Grow gives a bud .3 of it, about 18.
    /// </summary>
    protected override float Bow => 1.05f;

    protected override void Blossom(Brush brush, float open)
    {
        for (int row = 0; row < 2; row++)
        {
            int back = row;
            // Eleven petals stand .571 apart, so a turn of .285 puts the back row into the gaps of
            // the front one. Opening lowers them: the front row rises at .95 when open is 0 and at
            // .1 when it is 1.
            brush.Ring(11, back * .285f, i => brush.Draw(new(.235f - .02f * (i % 2), .052f)
            {
                Rise = .95f - .85f * open - .18f * back, Curl = -.1f, Cup = .35f, Belly = .45f, Point = .8f, Root = 0xF59A2E,
                    Tip = back == 0 ? 0xFFD14F : 0xFFBF3A, Steps = 4,
            }));
        }
        brush.Turned(14, .05f, (.125f, -.02f, 0x8A5636), (.13f, .015f, 0x9C6440), (.105f, .042f, 0x7A4A36), (.055f, .04f, 0x5E3A30),
            (0, .034f, 0x8FA05A));
        int seeds = brush.Level == 0 ? 14 : 0;
        for (int i = 0; i < seeds; i++)
        {
            // Each seed turns 137.5 degrees further, so they form no spokes, and the root in its
            // distance spreads them evenly over the disc: the first lies at .027, the last at .1.
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            float far = .1f * MathF.Sqrt((i + 1f) / seeds);
            brush.Ball(new(cos * far, .044f, sin * far), new(.012f, .009f, .012f), 0xB9804E, 0xD9A063, 4, 2);
        }
    }

    protected override void Leaves(Brush brush, float size)
    {
        foreach (var (turn, high, wide) in new[] { (.9f, .12f, 1f), (-1.1f, .2f, .9f), (2.7f, .07f, .85f) })
            brush.In(Matrix4x4.CreateRotationY(turn) * Matrix4x4.CreateTranslation(0, high * size, 0),
                () => brush.Draw(new(.3f * size, .105f * wide)
            {
                Rise = .75f, Curl = -1.2f, Cup = .25f, Point = .55f, Belly = .4f, Root = DarkLeaf, Tip = 0x86C98F, Steps = 6,
            }));
    }
}

sealed class Poppy() : Flower("poppy", "A", 30, new(0xFFF0DC, 0xFFECE9, 0xF7B3AA))
{
    protected override void Blossom(Brush brush, float open)
    {
        for (int row = 0; row < 2; row++)
        {
            int outer = row;
            brush.Ring(outer == 0 ? 3 : 4, outer * .5f, _ => brush.Draw(new(.2f + .02f * outer, .125f + .012f * outer)
            {
                Rise = 1.0f - .62f * open - .12f * outer, Curl = .4f, Cup = .36f, Belly = .6f, Frill = .07f, Thick = .01f,
                    Root = 0xB92F46, Tip = outer == 0 ? 0xF4563F : 0xFF7350, Steps = 7,
            }));
        }
        brush.Ball(new(0, .03f, 0), new(.035f, .035f, .035f), 0x7FA07A, 0xB5CFA0, 8, 5);
        // A first radius below .008 makes Stalk draw a thin tube with three sides and one section
        // between keys. At .008 or more, each of these ten would get six sides and six sections
        // when near.
        brush.Ring(brush.Level == 0 ? 10 : 5, 0, _ => brush.Stalk(0x4A3038, 0x4A3038, new(0, .01f, .03f, .004f),
            new(0, .045f, .055f, .004f), new(0, .062f, .068f, .009f)));
    }

    protected override void Bud(Brush brush)
    {
        brush.Ball(new(0, .06f, 0), new(.05f, .075f, .05f), 0x86B98A, 0xA9CF95, 9, 6);
        // Mostly hidden in the green ball: its top is at .141 and the green one's at .135, so just
        // a red spot shows.
        brush.Ball(new(0, .115f, .008f), new(.024f, .026f, .024f), 0xF4563F, 0xF4563F, 7, 4);
    }

    protected override void Leaves(Brush brush, float size) => brush.Ring(7, 0, i => brush.Draw(new((.27f - .05f * (i % 2)) * size, .032f)
    {
        Rise = .95f - .2f * (i % 2), Curl = -.9f, Cup = .3f, Point = .8f, Belly = .45f, Frill = .25f, Root = DarkLeaf, Tip = 0x8CC49A,
            Steps = 6,
    }));
}

sealed class Lavender() : Flower("lavender", "A", 35, new(0xC9B2F0, 0xF4EFFF, 0xCDBBF2))
{
    protected override float High => .74f;

    // A small ear of blossoms, the lowest open.
    protected override void Blossom(Brush brush, float open)
    {
        int rows = brush.Level == 2 ? 4 : 5;
        for (int row = 0; row < rows; row++)
        {
            // Rows shrink upwards: fully open, the lowest has size 1 and the fifth .56. A closed
            // ear is .72 of that.
            float up = row / (float)rows, size = (1 - .55f * up) * (.72f + .28f * open);
            int at = row;
            // Three balls stand 120 degrees apart, so 1.05, about 60 degrees, sets each row over
            // the gaps of the one below.
            brush.In(new Vector3(0, up * .27f, 0), () => brush.Ring(3, at * 1.05f,
                i => brush.Ball(new(0, 0, .03f * size), new(.034f * size, .037f * size, .031f * size),
                0x8A6FD0, (i + at) % 3 == 0 ? 0xD9C9FA : 0xB79CE8, 5, 3)));
        }
        brush.Ball(new(0, .28f, 0), new(.016f, .025f, .016f), 0xB79CE8, 0xD9C9FA, 6, 4);
    }

    /// <summary>
    /// An ear is tall and would be seen from its tip, so Upright tips it over; the -.17 first
    /// brings its middle near the point it turns around.
    /// </summary>
    protected override void Emblem(Brush brush) => Upright(brush, -.17f, () =>
    {
        foreach (var (x, size) in new[] { (-.1f, .95f), (0, 1.2f), (.1f, .85f) })
            brush.In(Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x, 0, 0), () => Blossom(brush, 1));
    });

    protected override void Grow(Brush brush, Shape shape)
    {
        // The last case serves Lush and both ends; Sprout and Withered never reach Grow.
        int stalks = shape switch { Shape.Bud => 3, Shape.Open => 4, Shape.Full => 5, _ => 7 };
        for (int i = 0; i < stalks; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f + .4f);
            float far = .035f + .028f * i, high = High * (.8f - .055f * i) * (shape == Shape.Bud ? .8f : 1);
            var top = new Vector3(cos * far * 1.25f, high, sin * far * 1.1f);
            brush.Stalk(0x6E9F7C, 0x9CC49A, new(cos * far * .4f, 0, sin * far * .4f, .01f),
                new(cos * far * .6f, high * .6f, sin * far * .6f, .009f), new(top, .007f));
            float size = shape == Shape.Bud ? .62f : 1.15f;
            // Each ear leans away from the middle, the more the farther out it stands: the
            // seventh, at .203, by about 19 degrees.
            brush.In(Matrix4x4.CreateScale(size) * Matrix4x4.CreateRotationX(sin * far * 1.6f)
                * Matrix4x4.CreateRotationZ(-cos * far * 1.6f) * Matrix4x4.CreateTranslation(top), () =>
                Blossom(brush, shape == Shape.Bud ? 0 : 1));
        }
    }

    protected override void Leaves(Brush brush, float size) => brush.Ring(9, 0, i => brush.Draw(new((.26f - .04f * (i % 3)) * size, .019f)
    {
        Rise = 1.2f - .17f * (i % 3), Curl = -.5f, Cup = .3f, Point = .5f, Root = 0x7FA98A, Tip = 0xA9CDB0, Steps = 4,
    }));
}

sealed class Hydrangea() : Flower("hydrangea", "A", 40, new(0xFFE0A8, 0xEAF3FF, 0xB6D3F4))
{
    protected override float High => .5f;
    protected override float Bow => .35f;

    // Small crosses of four petals on a ball.
    protected override void Blossom(Brush brush, float open)
    {
        float size = .15f + .035f * open;
        var centre = new Vector3(0, size * .62f, 0);
        brush.Ball(centre, new(size * .86f), 0x9CB6E6, 0xB5CDF4, 10, 6, .05f);
        int count = brush.Level switch { 0 => 17, 1 => 13, _ => 7 };
        for (int i = 0; i < count; i++)
        {
            // Height on the unit ball falls from .96 to -.41 for 17 crosses. It stays above -.45
            // for any count, which leaves the underside bare and keeps the root and Acos in range.
            float up = 1 - 1.45f * (i + .5f) / count, out_ = MathF.Sqrt(1 - up * up), turn = i * 2.39996f;
            var way = new Vector3(MathF.Cos(turn) * out_, up, MathF.Sin(turn) * out_);
            int tip = (i % 4) switch { 0 => 0xC9B8F2, 1 => 0x9CC4F2, 2 => 0xB9D6F8, _ => 0xAFC0F4 };
            // The order matters: spin the cross on itself, tip its axis from up towards z, swing z
            // round to turn, then move it out along way. The axis then points along way, and .9
            // sets it just outside the ball's .86.
            brush.In(Matrix4x4.CreateRotationY(i) * Matrix4x4.CreateRotationX(MathF.Acos(up))
                * Matrix4x4.CreateRotationY(MathF.PI / 2 - turn) * Matrix4x4.CreateTranslation(centre + way * size * .9f), () =>
            {
                brush.Ring(4, 0, _ => brush.Draw(new(.082f, .045f) { Rise = .25f, Curl = -.45f, Cup = .12f, Thick = .008f,
                    Root = 0xF6FAFF, Tip = tip, Steps = 3 }));
                if (brush.Level == 0)
                    brush.Ball(new(0, .014f, 0), new(.012f), 0xFFE9A8, 0xFFF3C8, 4, 2);
            });
        }
    }

    protected override void Bud(Brush brush) => brush.In(new Vector3(0, .05f, 0), () =>
    {
        brush.Ball(default, new(.085f, .07f, .085f), 0x8FC49A, 0xC4E2B4, 9, 6);
        for (int i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2.39996f);
            // The height drops with far to follow the ball's curve, from .060 at the first knob to
            // .040 at the ninth.
            float far = .026f * MathF.Sqrt(i + .5f);
            brush.Ball(new(cos * far, .066f - far * .35f, sin * far), new(.022f), 0xB9DDB9, 0xBFD6F2, 6, 4);
        }
    });

    protected override void Leaves(Brush brush, float size) => brush.Ring(5, .2f,
        i => brush.In(new Vector3(0, .05f + .04f * (i % 2), 0), () => brush.Draw(new(.31f * size, .11f)
    {
        Rise = .62f, Curl = -.95f, Cup = .2f, Point = .6f, Belly = .45f, Root = DarkLeaf, Tip = i % 2 == 0 ? 0x77BD8C : 0x8CCF9C, Steps = 5,
    })));
}
