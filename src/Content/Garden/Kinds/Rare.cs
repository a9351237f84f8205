/*
 * Shapes four flowers out of petals, balls and stalks laid down on a Brush. Each class hands its
 * fixed data to the Flower constructor and overrides just the drawing steps in which it differs;
 * the rest, such as the peony's Leaves or the moonflower's Bud, comes from Flower. The value of
 * open is worked straight into the petals' angles, so one Blossom serves for a flower half open as
 * well as a full one, and size stretches the foliage. The classes keep no state between calls, and
 * the brush's Level thins out small parts, with 0 the richest.
 */
using System;
using System.Numerics;

namespace Content.Garden.Kinds;

// They bloom overnight.

sealed class Rose() : Flower("rose", "S", 80, new(0xFFFFFF, 0xFFEFF2, 0xF7B9C6))
{
    protected override float Bow => .62f;

    protected override void Blossom(Brush brush, float open)
    {
        brush.Ball(new(0, .07f, 0), new(.042f, .06f, .042f), 0xC9355A, 0xE0527A, 8, 5);
        (int Count, float Rise, float Curl, float Long, float Wide, int Tip)[] rows =
        [
            (3, 1.45f, .45f, .15f, .06f, 0xE8668A), (4, 1.18f, .35f, .17f, .085f, 0xF07F9C),
                (5, .85f - .1f * open, .2f, .185f, .1f, 0xF69AB0),
            (5, .55f - .3f * open, .05f, .195f, .11f, 0xFBB6C5),
        ];
        // Rows go from the heart outwards, each turned .8 radians further so that petals don't
        // stand in line. The row number also weighs the uncurling: with open at 1 the innermost
        // row keeps its Curl of .45, while the outermost goes from .05 to -.5. The divisor 3 is
        // the last row's index, so it has to follow if the table grows.
        for (int row = 0; row < rows.Length; row++)
        {
            var r = rows[row];
            brush.Ring(r.Count, row * .8f, _ => brush.Draw(new(r.Long, r.Wide)
            {
                Rise = r.Rise, Curl = r.Curl - .55f * open * row / 3, Cup = .42f, Belly = .56f, Thick = .012f, Root = 0xC9355A,
                    Tip = r.Tip, Steps = 5,
            }));
        }
        brush.Ring(5, .3f, _ => brush.Draw(new(.12f, .025f) { Rise = -.15f, Curl = -.6f, Point = .9f, Belly = .3f, Root = DarkLeaf,
            Tip = Leaf, Steps = 3 }));
    }

    protected override void Bud(Brush brush)
    {
        brush.Ring(3, 0, _ => brush.Draw(new(.16f, .062f) { Rise = 1.05f, Curl = .75f, Cup = .7f, Root = 0xC9355A, Tip = 0xF07F9C,
            Steps = 5 }));
        brush.Ring(4, .4f, _ => brush.Draw(new(.1f, .032f) { Rise = .8f, Curl = .6f, Cup = .5f, Point = .8f, Root = DarkLeaf, Tip = Leaf,
            Steps = 4 }));
    }

    protected override void Leaves(Brush brush, float size)
    {
        for (int i = 0; i < 4; i++)
        {
            // A for loop has one variable that its closures share; this copy keeps the leaf's own
            // number whenever the callback runs.
            int at = i;
            // Matrices apply from left to right: the leaf is turned about the stem first and then
            // lifted, to .03, .09, .15 and .21. These heights don't grow with size, only the
            // leaves' length does.
            brush.In(Matrix4x4.CreateRotationY(i * 1.7f + .6f) * Matrix4x4.CreateTranslation(0, .03f + .06f * i, 0), () =>
            {
                brush.Draw(new(.24f * size, .06f) { Rise = .8f, Curl = -.9f, Cup = .25f, Point = .7f, Belly = .5f, Root = DarkLeaf,
                    Tip = at % 2 == 0 ? Leaf : 0x8CC9A0 });
                // Two shorter leaflets, turned .8 radians to either side, are placed within the
                // big leaf's own In so that they follow its turn and height.
                foreach (int side in new[] { -1, 1 })
                    brush.In(Matrix4x4.CreateRotationY(side * .8f) * Matrix4x4.CreateTranslation(0, .06f, .06f), () =>
                        brush.Draw(new(.13f * size, .04f) { Rise = .5f, Curl = -.9f, Cup = .25f, Point = .7f, Belly = .5f,
                            Root = DarkLeaf, Tip = Leaf, Steps = 3 }));
            });
        }
    }
}

sealed class Lily() : Flower("lily", "S", 80, new(0x8FD0C0, 0xFFF3E6, 0xFFCB9C))
{
    protected override float High => .64f;
    protected override float Bow => .95f;

    protected override void Blossom(Brush brush, float open)
    {
        // Even petals are wider than odd ones, which gives two sets of three. Opening mostly bends
        // them back: Curl goes from -.3 to -1.65 while Rise only falls from 1.2 to .85.
        brush.Ring(6, 0, i => brush.Draw(new(.28f, i % 2 == 0 ? .068f : .052f)
        {
            Rise = 1.2f - .35f * open, Curl = -.3f - 1.35f * open, Cup = .4f, Belly = .52f, Point = .75f, Root = 0xFFE9A8,
                Tip = i % 2 == 0 ? 0xFF9052 : 0xFFA66B, Steps = 8,
        }));
        if (brush.Level == 0)
            brush.Ring(6, 0, _ =>
            {
                // The speckles sink with the petals they lie on as the flower closes: the first is
                // at a height of .125 when open is 1 and at .09 when it is 0.
                foreach (var (x, y, z) in new[] { (.018f, .125f, .085f), (-.02f, .145f, .1f), (.006f, .165f, .125f) })
                    brush.Ball(new(x, y - .035f * (1 - open), z), new(.007f, .005f, .007f), 0xA8452E, 0xA8452E, 5, 3);
            });
        brush.Ring(brush.Level == 0 ? 5 : 3, .3f, _ =>
        {
            brush.Stalk(0xFFE9A8, 0xFFD08A, new(0, .02f, .01f, .005f), new(0, .15f, .035f, .004f), new(0, .21f, .07f, .004f));
            brush.Ball(new(0, .215f, .075f), new(.01f, .01f, .022f), 0x8E4630, 0xB05A3A, 6, 3);
        });
    }

    protected override void Bud(Brush brush) => brush.Ring(3, 0, _ => brush.Draw(new(.24f, .045f)
    {
        Rise = 1.15f, Curl = .62f, Cup = .75f, Belly = .55f, Point = .5f, Root = 0x9CCB8C, Tip = 0xFFB483, Steps = 6,
    }));

    protected override void Leaves(Brush brush, float size)
    {
        for (int i = 0; i < 8; i++)
        {
            int at = i;
            // The turn of 2.39996 radians is the golden angle, about 137.5 degrees, so no leaf
            // comes to lie straight above another. Length shrinks from .25 to .145 up the stem,
            // and here the spacing in height grows with size too.
            brush.In(Matrix4x4.CreateRotationY(i * 2.39996f) * Matrix4x4.CreateTranslation(0, .02f + .045f * i * size, 0),
                () => brush.Draw(new((.25f - .015f * at) * size, .028f)
            {
                Rise = .75f, Curl = -1f, Cup = .3f, Point = .85f, Belly = .4f, Root = DarkLeaf, Tip = at % 2 == 0 ? Leaf : 0x8CCF9C,
                    Steps = 4,
            }));
        }
    }
}

sealed class Peony() : Flower("peony", "S", 90, new(0xB79CE8, 0xFFF0F5, 0xF5C2DA))
{
    protected override float High => .54f;

    protected override void Blossom(Brush brush, float open)
    {
        (int Count, float Rise, float Curl, float Long, float Wide, int Tip)[] rows =
        [
            (5, 1.3f, .7f, .13f, .055f, 0xFFE3EC), (7, 1.05f, .55f, .16f, .065f, 0xFCCFE0),
                (8, .72f - .1f * open, .45f, .19f, .075f, 0xF8B7D0), (8, .35f - .3f * open, .3f, .21f, .088f, 0xF3A0C2),
        ];
        // The coarsest level leaves out the five innermost petals, which the rows around them and
        // the ball in the middle largely hide. The loop still counts from the true row number, so
        // the other rows keep their turn and look the same at each level.
        int first = brush.Level == 2 ? 1 : 0;
        for (int row = first; row < rows.Length; row++)
        {
            var r = rows[row];
            brush.Ring(r.Count, row * .45f, i => brush.Draw(new(r.Long, r.Wide)
            {
                Rise = r.Rise + .08f * (i % 2), Curl = r.Curl, Cup = .42f, Belly = .58f, Thick = .011f, Root = 0xE56C9E, Tip = r.Tip,
                    Steps = 4,
            }));
        }
        brush.Ball(new(0, .06f, 0), new(.035f, .05f, .035f), 0xFFD166, 0xFFE9A8, 7, 4);
    }

    protected override void Bud(Brush brush)
    {
        brush.Ball(new(0, .055f, 0), new(.068f, .07f, .068f), 0xF3A0C2, 0xFCCFE0, 10, 6);
        brush.Ring(4, 0, _ => brush.Draw(new(.12f, .05f) { Rise = .35f, Curl = 1.4f, Cup = .5f, Root = Leaf, Tip = YoungLeaf, Steps = 4 }));
    }
}

sealed class Moonflower() : Flower("moonflower", "SS", 160, new(0x6C63B5, 0xEDEBFF, 0xA9A4EE))
{
    protected override float High => .66f;
    protected override float Bow => .8f;

    protected override void Blossom(Brush brush, float open)
    {
        brush.Ring(5, 0, _ => brush.Draw(new(.265f, .1f)
        {
            Rise = .95f - .72f * open, Curl = -.25f, Cup = .34f, Belly = .42f, Point = .85f, Root = 0xFFF6C9, Tip = 0x9B93F2,
                Shine = .5f, Steps = 7,
        }));
        // Half a step of 72 degrees puts these shorter petals into the gaps of the first five.
        // They stay steeper, with a Rise of .5 against .23 when fully open.
        brush.Ring(5, MathF.PI / 5, _ => brush.Draw(new(.205f, .07f)
        {
            Rise = 1.1f - .6f * open, Curl = -.15f, Cup = .34f, Belly = .45f, Point = .85f, Root = 0xFFF6C9, Tip = 0xCFE3FF, Shine = .5f,
                Steps = 6,
        }));
        // A small moon in its middle, and stars that hover around it.
        brush.Ball(new(0, .05f, 0), new(.05f), 0xFFE27F, 0xFFF9DC, 10, 7, .7f);
        // Stars come only once the flower is more than half open; at exactly .5 there are none.
        // Each is tilted before it is moved, so the tilt doesn't swing it away, and from one to
        // the next they get higher, further out and smaller: .026, .022, .018.
        if (open > .5f && brush.Level < 2)
            brush.Ring(3, .4f, i => brush.In(Matrix4x4.CreateRotationX(.4f * i)
                * Matrix4x4.CreateTranslation(0, .17f + .045f * i, .14f + .03f * i), () => Star(brush, .026f - .004f * i)));
    }

    /// <summary>
    /// Length, width and thickness are all shares of size, so a star keeps its proportions however
    /// small it is.
    /// </summary>
    static void Star(Brush brush, float size) =>
        brush.Ring(5, 0, _ => brush.Draw(new(size * 1.5f, size * .6f) { Point = 1, Belly = .1f, Thick = size * .35f, Cup = 0,
            Root = 0xFFF3B0, Tip = 0xFFE27F, Shine = .7f, Steps = 3 }));

    protected override void Leaves(Brush brush, float size) => brush.Ring(5, .3f, i => brush.Draw(new(.28f * size, .1f)
    {
        Rise = .85f - .1f * (i % 2), Curl = -1.2f, Cup = .3f, Notch = .12f, Belly = .5f, Root = 0x3F7F8C, Tip = 0x7CC0B8, Steps = 5,
    }));
}
