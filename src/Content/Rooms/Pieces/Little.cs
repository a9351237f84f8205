/*
 * Models small ornaments, plants, toys, lamps and a rug, with the floor or table top at Y = 0.
 * Make joins simple fields into a body, often sinking one part into another so that no gap shows,
 * and paints faces, soil or cocoa on the surface instead of modelling them. The lamps also state
 * where their light is, in the same coordinates as the body, so shape and light have to be changed
 * together.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Rooms.Pieces;

sealed class TulipVase() : Furniture("vase_tulips", "Three tulips", "三支郁金香", "plant", 25, 2, 3, 2)
{
    public override bool GoesOnTop => true;

    protected override void Make()
    {
        Add(Fields.Loft(0, new(0, .09f, .09f, 0), new(.06f, .13f, .13f, 0), new(.17f, .12f, .12f, 0), new(.27f, .065f, .065f, 0),
            new(.31f, .08f, .08f, 0)), 0xA3CFEF, new(0, .15f, 0), new(.16f, .2f, .16f), 300, .5f, .016f);
        Vector3[] heads = [new(-.11f, .56f, .03f), new(.02f, .66f, -.03f), new(.13f, .54f, .02f)];
        int[] colours = [Tints.Coral, Tints.Sun, 0xF4A6C0];
        // Heads and colours are read by the same index, so the two arrays must keep equal lengths.
        for (int i = 0; i < 3; i++)
        {
            // Stems start at .26, inside the vase, whose rim is at .31. The centre of the bounds
            // is the midpoint of the stem.
            Add(Fields.Capsule(new(0, .26f, 0), heads[i], .014f, .012f), Tints.Leaf, (heads[i] + new Vector3(0, .26f, 0)) / 2,
                new(.12f, .24f, .06f), 50, .2f, .014f);
            // The sections already contain the head's height, so Y is cleared before the move.
            // Otherwise a head at .56 would end up at 1.12.
            Add(Fields.At(Fields.Loft(0, new(heads[i].Y - .06f, .03f, .03f, 0), new(heads[i].Y, .065f, .065f, 0),
                new(heads[i].Y + .07f, .05f, .05f, 0)), heads[i] with { Y = 0 }),
                colours[i], heads[i], new(.09f, .12f, .09f), 170, .25f, .014f);
        }
    }
}

sealed class Cactus() : Furniture("cactus_friend", "Prickly friend", "仙人掌朋友", "plant", 25, 2, 4, 2)
{
    public override bool GoesOnTop => true;

    protected override void Make()
    {
        // Soil is paint on the pot's top: within .15 of the middle and above .235. The pot is .18
        // wide there, which leaves a rim.
        Add(Fields.Loft(0, new(0, .13f, .13f, 0), new(.2f, .17f, .17f, 0), new(.25f, .18f, .18f, 0)), Tints.Sun, new(0, .12f, 0),
            new(.22f, .17f, .22f), 220)
            .Paint(0x9B6B50, p => MathF.Max(new Vector2(p.X, p.Z).Length() - .15f, .235f - p.Y), 0);
        // The body starts below the soil and the arms start within the body, so Blend rounds the
        // joints and leaves no gaps.
        Field body = Fields.Blend(.03f, Fields.Capsule(new(0, .26f, 0), new(0, .68f, 0), .125f, .115f),
            Fields.Limb(new(.08f, .44f, 0, .055f), new(.2f, .45f, 0, .055f), new(.21f, .6f, 0, .05f)),
            Fields.Limb(new(-.08f, .54f, 0, .05f), new(-.19f, .55f, 0, .05f), new(-.2f, .66f, 0, .045f)));
        // The eyes are small spheres placed at the front surface; the body takes their colour
        // where it passes through them.
        Add(body, 0x7CC79B, new(0, .52f, 0), new(.3f, .34f, .17f), 700, .2f, .016f)
            .Paint(0x5B3A4A, Fields.Union(Fields.Sphere(new(-.045f, .6f, .12f), .016f), Fields.Sphere(new(.045f, .6f, .12f), .016f)), .5f);
        Add(Fields.Union(Fields.Sphere(new(0, .81f, 0), .05f), Fields.Sphere(new(-.05f, .79f, 0), .035f),
            Fields.Sphere(new(.05f, .79f, 0), .035f)), 0xF4A6C0, new(0, .8f, 0), new(.12f, .08f, .08f), 160, .2f, .014f);
    }
}

sealed class Teddy() : Furniture("teddy_honey", "Honey bear", "蜂蜜小熊", "toy", 35, 3, 3, 3)
{
    public override bool GoesOnTop => true;

    protected override void Make()
    {
        // Ear, arm and leg are given for the right side only and mirrored. Head and trunk lie on
        // the middle line and need no mirror.
        Field bear = Fields.Blend(.02f, Fields.Ellipsoid(new(0, .2f, 0), new(.17f, .19f, .15f)), Fields.Sphere(new(0, .47f, .02f), .165f),
            Fields.Mirror(Fields.Sphere(new(.125f, .60f, 0), .06f)),
                Fields.Mirror(Fields.Capsule(new(.15f, .3f, .03f), new(.24f, .19f, .1f), .055f, .05f)),
            Fields.Mirror(Fields.Capsule(new(.09f, .08f, .08f), new(.14f, .07f, .22f), .075f, .07f)));
        // The pale coat covers muzzle, belly and soles. Eyes and nose come after it, because the
        // nose lies within the muzzle and would vanish beneath it.
        Add(bear, 0xE0AE78, new(0, .34f, .04f), new(.33f, .36f, .3f), 1100, .05f, .016f)
            .Paint(0xF8E2C4, Fields.Union(Fields.Sphere(new(0, .44f, .16f), .07f),
                Fields.Ellipsoid(new(0, .2f, .15f), new(.1f, .11f, .06f)), Fields.Mirror(Fields.Sphere(new(.14f, .07f, .3f), .05f))), .05f)
            .Paint(0x4A3038, Fields.Union(Fields.Mirror(Fields.Sphere(new(.06f, .5f, .17f), .02f)),
                Fields.Ellipsoid(new(0, .465f, .19f), new(.028f, .02f, .04f))), .5f);
        // The scarf sits at .335, where the head's lower end at .305 and the trunk's top at .39
        // overlap, and so hides the neck.
        Add(Fields.Torus(new(0, .335f, .02f), Vector3.UnitY, .115f, .03f), Tints.Coral, new(0, .335f, .02f), new(.16f, .05f, .16f), 180,
            .2f, .014f);
    }
}

sealed class CocoaCup() : Furniture("cup_cocoa", "Cocoa to go round", "热可可", "toy", 10, 1, 1, 1)
{
    public override bool GoesOnTop => true;

    public override Grip Held => new(new(0, -.06f, -.06f), .7f, "hold", "sip");

    /// <summary>
    /// The cup is solid. Cocoa is paint above .175 and within .068 of the middle, which leaves a
    /// coral rim, and two pale spots go over it. The handle's ring reaches in to .055, inside the
    /// wall at .085, so the two join.
    /// </summary>
    protected override void Make() =>
        Add(Fields.Blend(.01f, Fields.Loft(0, new(0, .07f, .07f, 0), new(.03f, .085f, .085f, 0), new(.17f, .085f, .085f, 0),
            new(.185f, .08f, .08f, 0)), Fields.Torus(new(.1f, .095f, 0), Vector3.UnitZ, .045f, .016f)),
                Tints.Coral, new(.02f, .09f, 0), new(.16f, .12f, .11f), 420, .4f, .011f)
            .Paint(0x7B4B3A, p => MathF.Max(new Vector2(p.X, p.Z).Length() - .068f, .175f - p.Y), .5f)
            .Paint(0xFFF9F0, p => MathF.Max(MathF.Min((p - new Vector3(-.02f, .185f, .01f)).Length() - .026f,
                (p - new Vector3(.03f, .185f, -.015f)).Length() - .022f), .175f - p.Y), .1f);
}

sealed class ArcLamp() : Furniture("lamp_moon", "Moon lamp", "月亮灯", "lamp", 70, 3, 8, 3)
{
    /// <summary>
    /// The moon has a radius of .25 about Z = 0, so this point lies .25 in front of its surface.
    /// </summary>
    public override Vector3? Glow => new(.14f, 1.6f, .5f);

    public override Perch Perch => new(115001, new Vector3(0, .06f, .14f));

    protected override void Make()
    {
        Add(Fields.Loft(0, new(0, .24f, .24f, 0), new(.04f, .23f, .23f, 0), new(.07f, .1f, .1f, 0)), 0xD9A46F, new(0, .03f, 0),
            new(.28f, .07f, .28f), 200, .4f);
        // The stem's upper end lies inside the moon, about .18 from its middle, so the moon needs
        // no other holder.
        Add(Fields.Limb(new(0, .05f, 0, .026f), new(0, .9f, 0, .022f), new(.02f, 1.5f, 0, .02f), new(.16f, 1.78f, 0, .02f)), 0xD9A46F,
            new(.08f, .94f, 0), new(.18f, .94f, .07f), 220, .4f, .018f);
        // The craters are spheres centred near the surface and on the front half only; the back
        // stays plain.
        Add(Fields.Sphere(new(.14f, 1.6f, 0), .25f), 0xFFEDB8, new(.14f, 1.6f, 0), new(.29f), 620, .3f, .02f)
            .Paint(0xFFDE93, Fields.Union(Fields.Sphere(new(.04f, 1.68f, .23f), .06f), Fields.Sphere(new(.2f, 1.56f, .25f), .075f),
                Fields.Sphere(new(.33f, 1.7f, .12f), .05f), Fields.Sphere(new(.08f, 1.48f, .21f), .035f)), .3f);
    }
}

sealed class SunRug() : Furniture("rug_sunny", "Sunny rug", "阳光地毯", "rug", 35, 8, 0, 8)
{
    public override string Kind => "carpet";

    /// <summary>
    /// Bands go from the middle outwards, and the sizes have to rise in that order.
    /// </summary>
    protected override void Make() => Rings((.34f, Tints.Sun), (.52f, 0xFFE6B0), (.72f, Tints.Cream), (.97f, 0xFFD7A8));
}

sealed class TubeLamp() : Furniture("lamp_tube", "Sunset tube", "落日灯管", "lamp", 60, 2, 8, 2)
{
    /// <summary>
    /// Top matches the end of the glass capsule in Make, and the foot is .02 above its start.
    /// Change the length in both places.
    /// </summary>
    public override (Vector3 Foot, Vector3 Top)? Tube => (new(0, .22f, 0), new(0, 1.8f, 0));

    protected override void Make()
    {
        Add(Fields.Loft(0, new(0, .2f, .2f, 0), new(.05f, .195f, .195f, 0), new(.09f, .08f, .08f, 0), new(.15f, .06f, .06f, 0)), Tints.Cream, new(0, .07f, 0),
            new(.24f, .1f, .24f), 300, .3f, .018f);
        // Dark glass, a little thinner than what shines over it.
        Add(Fields.Capsule(new(0, .2f, 0), new(0, 1.8f, 0), .038f, .038f), 0xF3D9C9, new(0, 1, 0), new(.06f, .86f, .06f), 200, .6f, .02f);
        // The ball starts at 1.815 and the glass ends at 1.838, so it closes the tube without a
        // gap.
        Add(Fields.Sphere(new(0, 1.87f, 0), .055f), Tints.Cream, new(0, 1.87f, 0), new(.07f), 90, .3f, .014f);
    }
}
