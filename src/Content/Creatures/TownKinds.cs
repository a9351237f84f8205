/*
 * Defines ten creatures, numbered 17 to 26 in a row, each as a class that hands its fixed data to
 * Creature and builds its model in Make out of fields, functions that tell for a point how it lies
 * to a shape. Make adds the body first and keeps what Add returns, since Face needs that skin;
 * feet, arms and extra parts follow. Part names matter beyond this code, because Movement finds
 * parts by name below "tdbody_point/body". Heights run along Y from the ground at about 0, and the
 * face looks along positive Z.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Creatures;

sealed class Scribble() : Creature(17, "creature_scribble", "Scribble", "铅笔头", "school", "C", "yellow")
{
    public override string Voice => "marimba: C6*.15 E6*.15; voice: E5>G5=i*.3";

    protected override void Make()
    {
        // The colours are cut by height: eraser below .065, metal from there to .105, wood above
        // .325, lead above .435. The lead lies within the wood's range, so it has to be painted
        // after it. The box, .245 plus or minus .26 high, leaves room around a body that runs from
        // .02 to .475; a taller body needs a bigger box.
        var skin = Add("body", Fields.Loft(.35f, new(.02f, .15f, .145f, 0), new(.06f, .165f, .16f, 0), new(.31f, .165f, .16f, 0), new(.41f, .075f, .075f, 0), new(.475f, .014f, .014f, 0)),
            0xFFC94D, new(0, .245f, 0), new(.2f, .26f, .2f), 900, .3f)
            .Paint(0xF7A8B8, Fields.Below(.065f)).Paint(0xC9D3DC, Fields.Both(Fields.Above(.065f), Fields.Below(.105f)), .6f)
            .Paint(0xF8DDB6, Fields.Above(.325f)).Paint(0x5B4A59, Fields.Above(.435f));
        Face(skin, .225f, .075f, .039f);
        // Movement reaches feet beside the body instead of under it, so a squashed or turned body
        // leaves them where they stand.
        Feet(0xF2776B, .065f, .035f, .042f);
        Arms(0xFFC94D, .155f, .18f, .03f);
    }
}

sealed class Hoot() : Creature(18, "creature_hoot", "Hoot", "咕咕", "school", "A", "yellow")
{
    public override string Voice => "voice: F4>A4=u*.3 - A4>F4=u*.5";

    protected override void Make()
    {
        // Belly and head overlap between .165 and .335, which lets the blend join them without a
        // neck. The light paint is one union of two mirrored discs around the eyes and an oval on
        // the belly.
        var skin = Add("body", Fields.Blend(.06f, Fields.Ellipsoid(new(0, .17f, 0), new(.185f, .165f, .17f)), Fields.Ellipsoid(new(0, .3f, .005f), new(.185f, .135f, .155f))),
            0xB98A66, new(0, .22f, 0), new(.23f, .24f, .21f), 950)
            .Paint(0xF6E3C5, Fields.Union(Fields.Mirror(Fields.Ellipsoid(new(.085f, .3f, .15f), new(.085f, .085f, .07f))), Fields.Ellipsoid(new(0, .12f, .15f), new(.115f, .1f, .09f))));
        // The face goes with a beak, as Squeak's does: both pass .01 for the mouth and then add a
        // part of their own by that name.
        Face(skin, .3f, .08f, .047f, 0xF9B49A, mouth: .01f);
        // The name has to stay "mouth": Movement shrinks the part of that name to .001 while the
        // face is "wow" and brings it back for the others.
        Pivot("mouth", new(0, .25f, .16f));
        Add("mouth", Fields.Limb(new(0, .275f, .165f, .018f), new(0, .245f, .18f, .009f)), 0xF5A25D, new(0, .26f, .17f), new(.05f), 80, .3f, .007f);
        Feet(0xF5A25D, .07f, .045f, .04f);
        // The wing is shaped around the origin and only then tilted and moved, so that the 14
        // degrees turn it about its own middle. Its pivot at .26 lies near the upper end, .28, so
        // it swings as from a shoulder. Being named "arm", it answers to the same movements as the
        // arms of others.
        Pair("arm", Fields.At(Fields.Ellipsoid(default, new(.03f, .1f, .07f)), new(.19f, .18f, -.005f), Angle(0, 0, 14)), 0x9A6E4E, new(.17f, .26f, 0), new(.19f, .18f, 0), new(.09f, .13f, .1f), 120);
        // Feather tufts, but named "ear", so that movements for ears reach them.
        Pair("ear", Fields.Limb(new(.1f, .4f, 0, .04f), new(.14f, .455f, 0, .022f), new(.16f, .49f, 0, .008f)), 0x9A6E4E, new(.1f, .4f, 0), new(.13f, .44f, 0), new(.08f, .09f, .06f), 100);
    }
}

sealed class Mocha() : Creature(19, "creature_mocha", "Mocha", "杯杯", "office_building", "C", "pink")
{
    public override string Voice => "bell: G5*.2; voice: D5>F5=o*.35";

    protected override void Make()
    {
        // Kept apart from the body because the hollow is cut out of it in the next step; the rim
        // ends at .36 with a half width of .198.
        var cup = Fields.Loft(0, new(.02f, .13f, .13f, 0), new(.06f, .17f, .17f, 0), new(.3f, .195f, .195f, 0), new(.36f, .198f, .198f, 0));
        // The hollow starts at .3, which leaves the cup solid below, and goes on to .45, well past
        // the rim at .36, so that the top is open. Near the rim the wall is about .04 thick. The
        // drink is no part of its own, only brown paint around the hollow's floor.
        var skin = Add("body", Fields.Cut(cup, Fields.Loft(0, new(.3f, .15f, .15f, 0), new(.34f, .155f, .155f, 0), new(.45f, .17f, .17f, 0)), .018f),
            0xF48FB1, new(0, .19f, 0), new(.23f, .2f, .23f), 1250, .55f, .009f)
            .Paint(0x7A4B36, Fields.Ellipsoid(new(0, .3f, 0), new(.155f, .03f, .155f)), .5f).Paint(0xFFFFFF, Fields.Both(Fields.Above(.055f), Fields.Below(.085f)), .5f);
        Face(skin, .2f, .085f, .042f, 0xFFD0DC);
        Feet(0xD96C92, .07f, .03f, .042f);
        Pivot("tail", new(-.17f, .2f, 0));
        // The handle is a ring around X -.215 that reaches from -.302 to -.128. The cup is about
        // .18 wide at that height, so the inner side sinks into the wall and no gap shows.
        Add("tail", Fields.Torus(new(-.215f, .2f, 0), Vector3.UnitZ, .065f, .022f), 0xF48FB1, new(-.22f, .2f, 0), new(.1f, .1f, .04f), 260, .55f);
        Pivot("top", new(0, .36f, 0));
        // Four overlapping balls of cream; the highest ends at .455, just within the box, which
        // ends at .46.
        Add("top", Fields.Blend(.02f, Fields.Sphere(new(0, .355f, 0), .07f), Fields.Sphere(new(.055f, .345f, .03f), .05f), Fields.Sphere(new(-.055f, .345f, .02f), .055f), Fields.Sphere(new(.005f, .42f, 0), .035f)),
            0xFFF7EA, new(0, .37f, .01f), new(.13f, .09f, .1f), 300);
    }
}

sealed class Fernie() : Creature(20, "creature_fernie", "Fernie", "盆盆", "office_building", "B", "green")
{
    public override string Voice => "flute: D5>G5*.3; voice: G4>C5=a*.3";

    protected override void Make()
    {
        // The pot's rim is a second loft that begins at .225, below the pot's upper edge at .25,
        // so the two join, and stands out by .027. Soil is painted only above .27 and within .185
        // of the middle, which keeps the outer ring of the rim in the colour of clay.
        var skin = Add("body", Fields.Blend(.016f, Fields.Loft(0, new(.01f, .1f, .1f, 0), new(.05f, .14f, .14f, 0), new(.23f, .185f, .185f, 0), new(.25f, .185f, .185f, 0)),
            Fields.Loft(0, new(.225f, .2f, .2f, 0), new(.24f, .212f, .212f, 0), new(.275f, .212f, .212f, 0), new(.285f, .19f, .19f, 0))),
            0xE08A63, new(0, .15f, 0), new(.24f, .16f, .24f), 900, .15f, .008f).Paint(0x7A5543, Fields.Both(Fields.Above(.27f), Fields.Ellipsoid(new(0, .285f, 0), new(.185f, .05f, .185f))));
        Face(skin, .15f, .08f, .04f);
        Feet(0xC2704C, .065f, .03f, .04f);
        Arms(0xE08A63, .175f, .13f, .03f);
        Pivot("top", new(0, .28f, 0));
        // The nine leaves share a ball at .29, where each begins, so they blend into one plant.
        Add("top", Fields.Blend(.012f, [Fields.Sphere(new(0, .29f, 0), .05f), .. Enumerable.Range(0, 9).Select(i =>
        {
            // Each leaf turns 80 degrees on from the last, and as 2 and 9 share no divisor, nine
            // leaves fill nine directions 40 degrees apart: leaf 5 comes to 400, which is 40. Even
            // ones are long and low, odd ones short and tall. An odd leaf bends at .29 + .2 = .49
            // and ends at .44; with its thickness of .034 it stays below the box's top at .53.
            float turn = i * MathF.Tau / 9 * 2, reach = i % 2 == 0 ? .19f : .12f, high = i % 2 == 0 ? .13f : .2f;
            var way = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn));
            return Fields.Limb(new(way * .02f + new Vector3(0, .29f, 0), .018f), new(way * reach * .5f + new Vector3(0, .29f + high, 0), .034f), new(way * reach + new Vector3(0, .29f + high * .75f, 0), .008f));
        })]), 0x7CC47F, new(0, .39f, 0), new(.24f, .14f, .24f), 900);
    }
}

sealed class Bao() : Creature(21, "creature_bao", "Bao", "包包", "restaurant", "D", "yellow")
{
    public override string Voice => "voice: C5>E5=o*.3 E5>C5=u*.35";

    protected override void Make()
    {
        // Nine pleats around the bun, twisted by 16 radians for each unit of height, and faded in
        // between .24 and .36 so that the face below stays smooth. The 9 must stay a whole number:
        // Atan2 jumps by a full turn at the back, and only whole waves meet there without a seam.
        Field folds = p => .013f * MathF.Sin(MathF.Atan2(p.X, p.Z) * 9 + p.Y * 16) * Fields.Smooth(.24f, .36f, p.Y);
        var bun = Fields.Blend(.05f, Fields.Ellipsoid(new(0, .17f, 0), new(.235f, .165f, .22f)), Fields.Limb(new(0, .28f, 0, .1f), new(0, .36f, 0, .05f), new(.01f, .405f, 0, .03f)));
        // Taking the folds from the distance shifts the surface by up to .013 either way, so the
        // pleats are real shape and not paint.
        var skin = Add("body", p => bun(p) - folds(p), 0xFFF3E0, new(0, .21f, 0), new(.28f, .23f, .26f), 1200, .2f);
        // Toasted at the bottom: at height 0 the brown alone shows, at .1 the bun's own colour has
        // a share of .6, and from about .167 on it is all that is left.
        skin.Tone = (p, c) => Vector4.Lerp(Colour.Of(0xF3D2A6, .2f), c, Math.Clamp(p.Y * 6, 0, 1));
        Face(skin, .18f, .1f, .042f, 0xF9B2AA);
        Feet(0xE9C79B, .08f, .03f, .043f);
        Arms(0xFFF3E0, .215f, .14f, .032f);
    }
}

sealed class Flan() : Creature(22, "creature_flan", "Flan", "布丁", "minimart", "D", "yellow")
{
    public override string Voice => "voice: E5>C5=u*.2 C5>E5=u*.2 E5>G5=i*.3";

    protected override void Make()
    {
        // The caramel's lower edge is a wave: .262 plus or minus .02, six times around, so it
        // drips between .242 and .282. As with Bao's pleats, the number of waves has to be whole
        // for the edge to meet itself at the back.
        var skin = Add("body", Fields.Loft(.08f, new(.01f, .2f, .2f, 0), new(.05f, .225f, .215f, 0), new(.26f, .16f, .155f, 0), new(.31f, .13f, .125f, 0)),
            0xFFE08A, new(0, .16f, 0), new(.26f, .18f, .25f), 900, .6f)
            .Paint(0x9B5A33, p => .262f - p.Y + .02f * MathF.Sin(MathF.Atan2(p.X, p.Z) * 6), .75f);
        Face(skin, .16f, .09f, .041f, 0xF9A98A);
        Feet(0xF2C45E, .075f, .035f, .042f);
        Arms(0xFFE08A, .195f, .13f, .031f);
        Pivot("top", new(0, .32f, 0));
        // The cherry's ball ends at .402 and the stem's paint starts at .403, so the brown takes
        // the stem alone. Whoever moves or resizes the ball has to move that height too. The stem
        // begins at .39, inside the ball, and so holds on to it.
        Add("top", Fields.Union(Fields.Sphere(new(0, .355f, .01f), .047f), Fields.Limb(new(0, .39f, .01f, .009f), new(.02f, .43f, 0, .009f), new(.055f, .45f, 0, .011f))), 0xE5485A,
            new(.02f, .38f, .01f), new(.08f, .09f, .06f), 260, .7f, .006f).Paint(0x8A5A3C, Fields.Above(.403f), .3f);
    }
}

sealed class Nori() : Creature(23, "creature_nori", "Nori", "饭团", "minimart", "A", "green")
{
    public override string Voice => "marimba: G5*.2; voice: G4>D5=i*.3 D5>B4=a*.3";

    protected override void Make()
    {
        // A wide capsule below and two balls above, blended by .1, give a triangle with soft
        // corners. The seaweed's box is .3 deep each way, far more than the body, so that it
        // colours front and back alike.
        var skin = Add("body", Fields.Blend(.1f, Fields.Capsule(new(-.11f, .13f, 0), new(.11f, .13f, 0), .11f, .11f), Fields.Sphere(new(0, .3f, 0), .115f), Fields.Sphere(new(0, .2f, 0), .13f)),
            0xFFFDF6, new(0, .21f, 0), new(.26f, .23f, .18f), 950, .15f)
            .Paint(0x3F5B47, Fields.Box(new(0, .06f, 0), new(.105f, .07f, .3f), .02f), .35f);
        Face(skin, .215f, .08f, .04f, 0xF7A8A0);
        Feet(0x3F5B47, .07f, .03f, .038f);
        Arms(0xFFFDF6, .2f, .14f, .03f);
        Pivot("top", new(0, .41f, 0));
        // Each leaf is tilted around its own middle before it is moved, outwards and up on either
        // side.
        Add("top", Fields.Blend(.01f, Fields.At(Fields.Ellipsoid(default, new(.05f, .012f, .028f)), new(.04f, .435f, 0), Angle(0, 0, 24)),
            Fields.At(Fields.Ellipsoid(default, new(.04f, .012f, .024f)), new(-.03f, .43f, 0), Angle(0, 0, -26))), 0x7CC47F, new(0, .43f, 0), new(.1f, .04f, .05f), 130);
    }
}

sealed class Squeak() : Creature(24, "creature_squeak", "Squeak", "浴鸭", "toilet", "A", "yellow")
{
    public override string Voice => "voice: B5>E6=i*.12 E6>B5=i*.2 - B5>E6=i*.12";

    protected override void Make()
    {
        // Body, head and tail in one field: the head sits forward at Z .04, the tail rises
        // backwards to -.25. That is why the box is longest along Z and its middle lies at -.02.
        var skin = Add("body", Fields.Blend(.035f, Fields.Ellipsoid(new(0, .12f, -.02f), new(.19f, .12f, .215f)), Fields.Sphere(new(0, .3f, .04f), .145f), Fields.Limb(new(0, .15f, -.15f, .08f), new(0, .22f, -.25f, .025f))),
            0xFFDB3D, new(0, .22f, -.02f), new(.23f, .25f, .29f), 1000, .8f);
        Face(skin, .315f, .07f, .038f, 0xFBA37C, mouth: .01f);
        Pivot("mouth", new(0, .275f, .18f));
        // Two flat ovals, the upper one longer; they overlap by .01 in height and so make one
        // bill.
        Add("mouth", Fields.Blend(.01f, Fields.Ellipsoid(new(0, .278f, .195f), new(.05f, .014f, .045f)), Fields.Ellipsoid(new(0, .262f, .188f), new(.036f, .012f, .034f))), 0xF2703F,
            new(0, .27f, .19f), new(.07f, .04f, .07f), 140, .7f, .007f);
        Pair("arm", Fields.At(Fields.Ellipsoid(default, new(.03f, .06f, .1f)), new(.185f, .145f, -.03f), Angle(-20, 0, 10)), 0xFFCB1F, new(.17f, .18f, .03f), new(.185f, .145f, -.03f), new(.08f, .1f, .13f), 140);
        Pivot("top", new(0, .43f, .04f));
        // Foam bubbles, joined by a plain union so that each keeps its round outline. The two
        // lower ones reach down to .43, into the head, which ends at .445.
        Add("top", Fields.Union(Fields.Sphere(new(.03f, .465f, .04f), .035f), Fields.Sphere(new(-.03f, .455f, .05f), .025f), Fields.Sphere(new(.0f, .5f, .03f), .018f)), 0xEAF6FF,
            new(0, .47f, .04f), new(.08f, .06f, .06f), 200, .9f);
    }
}

sealed class Snooze() : Creature(25, "creature_snooze", "Snooze", "月眠", "town/hill", "A", "yellow")
{
    public override string Voice => "bell volume=.5: A5*.4 E5*.4; voice: E4>C4=u*.7";

    protected override void Make()
    {
        // The darker spots are balls placed near the surface, so each colours a round patch; the
        // largest is on the back.
        var skin = Add("body", Fields.Sphere(new(0, .2f, 0), .195f), 0xFFF0B8, new(0, .2f, 0), new(.22f), 900, .25f)
            .Paint(0xF3D98C, Fields.Union(Fields.Sphere(new(.13f, .3f, .08f), .045f), Fields.Sphere(new(-.15f, .12f, .08f), .035f), Fields.Sphere(new(.15f, .1f, .05f), .03f), Fields.Sphere(new(-.05f, .2f, -.2f), .07f)));
        Face(skin, .195f, .085f, .041f, 0xF9B49A);
        Feet(0xF3D98C, .07f, .03f, .043f);
        Arms(0xFFF0B8, .18f, .15f, .031f);
        Pivot("top", new(0, .32f, 0));
        // The cap's tip bends over to the side and ends at (.2, .38, .03). The bobble is only
        // paint around that same point, so the two must move together; the white brim is whatever
        // lies below .325.
        Add("top", Fields.Blend(.02f, Fields.Loft(0, new(.3f, .155f, .155f, 0), new(.33f, .15f, .15f, 0), new(.4f, .09f, .09f, 0)), Fields.Limb(new(0, .38f, 0, .085f), new(.07f, .46f, 0, .05f), new(.16f, .45f, .02f, .026f), new(.2f, .38f, .03f, .016f))),
            0x8E9BE0, new(.05f, .39f, 0), new(.21f, .13f, .19f), 700)
            .Paint(0xFFFFFF, Fields.Below(.325f)).Paint(0xFFE08A, Fields.Sphere(new(.2f, .38f, .03f), .035f));
    }
}

sealed class Ember() : Creature(26, "creature_ember", "Ember", "小火龙", "town/oldtown/clocktower", "SS", "pink")
{
    public override string Voice => "voice: D4>A4=a*.25 A4>D5=a*.2; bell volume=.4: D6*.3";

    protected override void Make()
    {
        // The third oval is the snout: it reaches to Z .2, further forward than the head's .17.
        var skin = Add("body", Fields.Blend(.06f, Fields.Ellipsoid(new(0, .14f, -.01f), new(.155f, .14f, .15f)), Fields.Ellipsoid(new(0, .295f, .01f), new(.185f, .14f, .16f)), Fields.Ellipsoid(new(0, .255f, .13f), new(.09f, .06f, .07f))),
            0xF0607A, new(0, .22f, .02f), new(.23f, .24f, .23f), 1000, .3f)
            .Paint(0xFFE3B0, Fields.Ellipsoid(new(0, .1f, .14f), new(.095f, .11f, .08f)));
        Face(skin, .31f, .09f, .041f, 0xFFB088, mouth: .9f);
        Feet(0xD94862, .075f, .035f, .046f);
        Arms(0xF0607A, .125f, .15f, .03f);
        // Horns, under the name "ear" so that movements for ears turn them.
        Pair("ear", Fields.Limb(new(.09f, .4f, -.01f, .03f), new(.125f, .46f, -.03f, .02f), new(.125f, .5f, -.06f, .007f)), 0xFFD257, new(.09f, .4f, 0), new(.115f, .45f, -.03f), new(.07f, .08f, .07f), 110);
        Pivot("top", new(0, .43f, -.05f));
        // Four plates, each .075 lower than the last and tilted 25 degrees further, from -20 to
        // -95. The sine moves them out and in again: Z is about -.09, -.153, -.146 and -.074.
        Add("top", Fields.Union([.. Enumerable.Range(0, 4).Select(i => Fields.At(Fields.Ellipsoid(default, new(.014f, .045f, .035f)),
            new(0, .42f - i * .075f, -.06f - MathF.Sin(i * .9f + .3f) * .1f), Angle(-20 - i * 25, 0, 0)))]), 0xFFD257, new(0, .31f, -.12f), new(.04f, .18f, .12f), 260);
        Pivot("tail", new(0, .08f, -.13f));
        // The tail thins to .024, swells to .03 at height .2 and ends in a point, which makes the
        // flame's outline; the paint above .17 gives it its colour.
        Add("tail", Fields.Limb(new(0, .08f, -.11f, .06f), new(.04f, .07f, -.2f, .04f), new(.1f, .13f, -.26f, .024f), new(.12f, .2f, -.25f, .03f), new(.12f, .26f, -.24f, .006f)), 0xF0607A,
            new(.06f, .16f, -.19f), new(.14f, .15f, .14f), 320, .3f).Paint(0xFFB52E, Fields.Above(.17f), .6f);
    }
}
