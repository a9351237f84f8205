/*
 * Builds a lighthouse on a rock, with a shore that bends round it. The tower is stacked upwards
 * from five bands; gallery, lamp and roof each start a little below the top of what carries them,
 * so that no gap shows. Their heights are plain numbers, so a change to the bands has to be
 * carried on to what stands above.
 */
using System;
using Content.Modelling;

namespace Content.Squares.Places;

/// <summary>Lighthouse Island: a striped tower on a rock before the sea.</summary>
sealed class Island() : Place("island")
{
    protected override void Make()
    {
        // The first bump draws the water in to about 6.7 at x = -2.6, and the second pushes it out
        // to about 10.7, behind the tower at x = .85.
        Sea(x => 8.1f + .35f * MathF.Sin(x * .8f) - 1.1f * MathF.Exp(-(x + 2.6f) * (x + 2.6f) * .5f) + 2.4f * MathF.Exp(-(x - .85f) * (x - .85f) * .5f), 0xA9E2EC, 0x7CC4E4);
        const float x = .85f, z = 8.9f;
        Soft(Fields.Blend(.2f, Fields.Ellipsoid(new(x, -.1f, z), new(1.25f, .5f, .8f)), Fields.Ellipsoid(new(x + .9f, 0, z + .2f), new(.5f, .42f, .4f)), Fields.Ellipsoid(new(x - 1, 0, z - .1f), new(.45f, .3f, .4f))),
            0xC7BDCB, new(x, .2f, z), new(1.9f, .5f, 1.1f), 600, (0x9AD3A0, p => .27f - p.Y));
        const int bands = 5;
        for (int i = 0; i < bands; i++)
        {
            // A band ends at the height and width at which the next begins: the first goes from
            // .60 wide at .3 to .562 at .86.
            float low = .3f + i * .56f, wide = .60f - i * .038f;
            Plant.Turned(At(x, z), i % 2 == 0 ? 0xFFFFFF : 0xF2776B, 22, (wide, low), (wide - .038f, low + .56f));
        }
        Plant.Turned(At(x, z), 0x6A5A72, 22, (.40f, 3.04f), (.56f, 3.12f), (.56f, 3.20f), (.2f, 3.21f));
        for (int i = 0; i < 10; i++)
            Box(new(x + .52f * MathF.Cos(i * .628f), 3.32f, z + .52f * MathF.Sin(i * .628f)), new(.018f, .13f, .018f), 0xFFFFFF, 0);
        Shining(() => Plant.Turned(At(x, z), 0xFFE9A0, 14, (.27f, 3.2f), (.27f, 3.66f), (0, 3.67f)));
        Plant.Turned(At(x, z), 0xF2776B, 18, (.42f, 3.62f), (.40f, 3.68f), (.2f, 3.92f), (.05f, 4.02f), (0, 4.02f));
        Plant.Ball(At(x, z), new(0, 4.07f, 0), new(.08f), 0xFFC94D, 8, 6);
        // Door and windows move from -.60 to -.46, as the tower narrows upwards.
        Box(new(x, .62f, z - .60f), new(.17f, .32f, .05f), 0x7A5468, .05f);
        Box(new(x, 1.72f, z - .52f), new(.10f, .14f, .03f), 0x7A5468, .03f);
        Box(new(x, 2.55f, z - .46f), new(.09f, .12f, .03f), 0x7A5468, .03f);
        new Boat(0xFFFFFF, 0x7DB4EA).Put(this, -2.3f, 11.2f);
    }
}
