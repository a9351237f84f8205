/*
 * Describes eight creatures, each by its data and a Make that puts solids on the common bones.
 * Creature.All finds the classes by reflection and creates them without arguments, so a new one
 * needs no entry elsewhere but must keep a constructor that takes none. In Make the body comes
 * first, because Face reads its surface to place eyes, mouth and cheeks. Fields are negative
 * inside. A bone without a pivot stays at the origin. The number goes into the file names, so no
 * two creatures may share one.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Creatures;

sealed class Mochi() : Creature(1, "creature_mochi", "Mochi", "麻糬", "restaurant", "C", "pink")
{
    public override string Voice => "voice: E5>G5=u*.3 G5>C6=i*.4";

    protected override void Make()
    {
        var skin = Add("body", Fields.Loft(0, new(.02f, .17f, .16f, 0), new(.1f, .235f, .215f, 0), new(.22f, .225f, .205f, 0), new(.33f, .15f, .14f, 0), new(.39f, .05f, .05f, 0)),
            0xFFFFFF, new(0, .2f, 0), new(.27f, .25f, .25f), 900);
        // Pink at the foot, white from y = .23 up: at .13 the factor is (.13 - .03) * 5 = .5, half
        // of each. The comparison is exact, so white and .1 must match the body's colour and Add's
        // default shine; painted cheeks differ from it and keep their own colour.
        skin.Tone = (p, c) => c == Colour.Of(0xFFFFFF, .1f) ? Vector4.Lerp(Colour.Of(0xF9C9D6, .1f), c, Math.Clamp((p.Y - .03f) * 5, 0, 1)) : c;
        Face(skin, .205f, .105f, .043f);
        Feet(0xF7B9C9);
        Arms(0xFFF3F6, .2f, .17f);
        Pivot("top", new(0, .38f, 0));
        Add("top", Fields.Union(Fields.Limb(new(0, .36f, 0, .012f), new(.005f, .42f, 0, .011f), new(0, .46f, 0, .01f)),
            Fields.At(Fields.Ellipsoid(default, new(.06f, .014f, .032f)), new(.055f, .48f, .005f), Angle(0, 0, 22)),
            Fields.At(Fields.Ellipsoid(default, new(.045f, .013f, .026f)), new(-.042f, .472f, 0), Angle(0, 0, -28))), 0x8CCB8E, new(0, .43f, 0), new(.13f, .1f, .06f), 190);
    }
}

sealed class Pip() : Creature(2, "creature_pip", "Pip", "啾啾", "park", "D", "yellow")
{
    public override string Voice => "voice: A5>E6=i*.2 - C6>F6=i*.25";

    protected override void Make()
    {
        var skin = Add("body", Fields.Blend(.06f, Fields.Ellipsoid(new(0, .18f, 0), new(.205f, .17f, .19f)), Fields.Sphere(new(0, .29f, .01f), .155f)),
            0xFFD766, new(0, .23f, 0), new(.25f, .24f, .24f), 900)
            .Paint(0xFFF1BF, Fields.Ellipsoid(new(0, .12f, .16f), new(.12f, .11f, .1f)));
        // With mouth at .01 the drawn mouth is .038 * .5 * .01 = .00019 to each side, too small to
        // see, which leaves room for the beak below.
        Face(skin, .285f, .085f, .038f, 0xFBA37C, mouth: .01f);
        // Must follow Face, which sets this pivot too: the last call for a bone wins.
        Pivot("mouth", new(0, .25f, .16f));
        Add("mouth", Fields.Blend(.01f, Fields.Ellipsoid(new(0, .253f, .172f), new(.034f, .017f, .034f)), Fields.Ellipsoid(new(0, .24f, .165f), new(.024f, .014f, .026f))),
            0xF78B4B, new(0, .25f, .17f), new(.06f), 110, .3f, .007f);
        Feet(0xF78B4B, .075f, .035f, .045f);
        // Wings instead of Arms, but on the same bones, so they take part in any movement of the
        // arms. The pivot lies near the upper end, from which they swing.
        Pair("arm", Fields.At(Fields.Ellipsoid(default, new(.032f, .075f, .06f)), new(.2f, .17f, -.005f), Angle(0, 0, 22)), 0xFFC74D, new(.19f, .23f, 0), new(.2f, .17f, 0), new(.1f), 110);
        Pivot("top", new(0, .42f, 0));
        Add("top", Fields.Union(Fields.Limb(new(0, .41f, 0, .018f), new(.01f, .47f, -.01f, .015f), new(.045f, .5f, -.02f, .008f)),
            Fields.Limb(new(0, .41f, 0, .018f), new(-.015f, .46f, -.01f, .014f), new(-.05f, .475f, -.02f, .008f))), 0xFFC74D, new(0, .45f, 0), new(.09f, .08f, .06f), 120);
        Pivot("tail", new(0, .15f, -.17f));
        Add("tail", Fields.Ellipsoid(new(0, .17f, -.21f), new(.045f, .05f, .055f)), 0xFFC74D, new(0, .17f, -.21f), new(.09f), 80);
    }
}

sealed class Ribbit() : Creature(3, "creature_ribbit", "Ribbit", "呱呱", "park", "C", "green")
{
    public override string Voice => "voice: C4>G4=o*.3 G4>D4=o*.3";

    protected override void Make()
    {
        // The mirrored spheres are bumps on top of the head, at x = .115 and y = .32. Face puts
        // the eyes at .115 and .325, so move the two together.
        var skin = Add("body", Fields.Blend(.05f, Fields.Ellipsoid(new(0, .18f, 0), new(.235f, .17f, .2f)), Fields.Mirror(Fields.Sphere(new(.115f, .32f, .05f), .085f))),
            0x9BD77F, new(0, .21f, 0), new(.28f, .24f, .24f), 950)
            .Paint(0xE9F6CB, Fields.Ellipsoid(new(0, .09f, .17f), new(.15f, .1f, .1f)));
        Face(skin, .325f, .115f, .05f, 0xF7B28B, mouth: .01f);
        // After Face, because it replaces the pivot of the mouth that Face has made too small to
        // see.
        Smile(skin, .2f, .085f);
        Feet(0x7FBF66, .12f, .05f, .055f);
        Arms(0x8CCB71, .2f, .15f, .036f);
    }

    void Smile(Solid skin, float high, float wide)
    {
        Pivot("mouth", skin.Field.Front(0, high));
        // Seven points from -wide to wide on a parabola: the middle lies at high, the ends 9 *
        // .0032 = .029 above it. Front lays each point on the skin, so the line follows the curve
        // of the belly.
        var places = Enumerable.Range(-3, 7).Select(i => new Vector4(skin.Field.Front(i / 3f * wide, high + i * i * .0032f), .0065f)).ToArray();
        Add("mouth", Fields.Limb(places), Ink, new(0, high + .01f, .17f), new(wide + .03f, .05f, .08f), 130, .3f, .006f);
    }
}

sealed class Puff() : Creature(4, "creature_puff", "Puff", "小云", "town", "D", "green")
{
    public override string Voice => "flute: G5>B5*.5; voice: D5>A5=u*.4";

    protected override void Make()
    {
        var skin = Add("body", Fields.Blend(.035f, Fields.Sphere(new(0, .2f, 0), .17f), Fields.Mirror(Fields.Sphere(new(.15f, .16f, .01f), .115f)),
            Fields.Mirror(Fields.Sphere(new(.095f, .31f, -.01f), .105f)), Fields.Sphere(new(0, .16f, -.1f), .14f), Fields.Sphere(new(0, .12f, .07f), .13f)),
            0xCFE6FA, new(0, .21f, 0), new(.3f, .24f, .27f), 1100);
        // White mixes in from y = .12 upwards and is complete at .12 + 1 / 3.2 = .4325; below .12
        // the blue stays as it is.
        skin.Tone = (p, c) => Vector4.Lerp(c, Colour.Of(0xFFFFFF, .1f), Math.Clamp((p.Y - .12f) * 3.2f, 0, 1));
        Face(skin, .215f, .085f, .04f);
        Feet(0xB4D4F2, .07f, .04f, .042f);
        Pivot("top", new(.02f, .4f, 0));
        Add("top", Fields.Limb(new(0, .38f, 0, .035f), new(.02f, .43f, 0, .03f), new(.055f, .445f, 0, .018f), new(.05f, .42f, 0, .01f)), 0xFFFFFF, new(.03f, .42f, 0), new(.09f, .08f, .06f), 130);
    }
}

sealed class Berry() : Creature(5, "creature_berry", "Berry", "莓莓", "minimart", "C", "pink")
{
    public override string Voice => "voice: C5>E5=a*.25 E5>A5=i*.3";

    protected override void Make()
    {
        // Nowhere inside, so that the first seed wins the minimum and nothing is painted before
        // it.
        Field seeds = p => float.MaxValue;
        // Four rings of eleven seeds, every other ring turned by half a step so that the seeds
        // stand in the gaps. The test below drops those within about 53 degrees of the front, four
        // in ring 1 and three in ring 2, which leaves 37.
        for (int ring = 0; ring < 4; ring++)
            for (int i = 0; i < 11; i++)
            {
                float turn = (i + ring * .5f) * MathF.Tau / 11, high = .1f + ring * .075f, wide = .235f - MathF.Abs(ring - 1.6f) * .03f;
                // The face stays free.
                if (MathF.Cos(turn) > .6f && ring is 1 or 2)
                    continue;
                // Copies made anew in each round. If the lambda used seeds itself, it would see
                // the variable's last value, which is that same lambda, and call itself without
                // end.
                var (before, place) = (seeds, new Vector3(MathF.Sin(turn) * wide, high, MathF.Cos(turn) * wide));
                seeds = p => MathF.Min(before(p), (p - place).Length() - .022f);
            }
        var skin = Add("body", Fields.Loft(0, new(.01f, .1f, .1f, 0), new(.08f, .17f, .165f, 0), new(.2f, .225f, .21f, 0), new(.3f, .2f, .19f, 0), new(.37f, .1f, .1f, 0)),
            0xF2656B, new(0, .2f, 0), new(.27f, .24f, .26f), 1200, .3f).Paint(0xFFE08A, seeds, .3f);
        Face(skin, .215f, .095f, .041f, 0xFF9E8F);
        Feet(0xD94F5B, .07f, .03f, .045f);
        Arms(0xF2656B, .19f, .18f, .032f);
        Pivot("top", new(0, .36f, 0));
        // Six leaves, 60 degrees apart. Each reaches from the middle to .09 + .095 = .185 outwards
        // before it is turned; the pitch of .3 then lets the tips hang over the fruit.
        Field leaves = Fields.Union([.. Enumerable.Range(0, 6).Select(i =>
        {
            float turn = i * MathF.Tau / 6 + .3f;
            return Fields.At(Fields.Ellipsoid(new(0, 0, .09f), new(.042f, .016f, .095f)), new(0, .395f, 0), Quaternion.CreateFromYawPitchRoll(turn, .3f, 0));
        })]);
        Add("top", Fields.Blend(.012f, leaves, Fields.Capsule(new(0, .37f, 0), new(.01f, .45f, 0), .018f, .015f)), 0x7CC47F, new(0, .38f, 0), new(.2f, .1f, .2f), 330);
    }
}

sealed class Boo() : Creature(6, "creature_boo", "Boo", "小幽", "toilet", "B", "pink")
{
    public override string Voice => "voice: A4>E5=u*.6 E5>B4=u*.4";

    protected override void Make()
    {
        // Negative above a wavy edge, which has seven waves round the body and runs between y =
        // .023 and .067. Both keeps what is inside this and the loft, so the lower end is cut to a
        // frill; with no feet on it, the edge is open to view.
        Field hem = p =>
        {
            float turn = MathF.Atan2(p.X, p.Z);
            return .045f + .022f * MathF.Cos(turn * 7) - p.Y;
        };
        var skin = Add("body", Fields.Both(Fields.Loft(0, new(0, .225f, .21f, 0), new(.08f, .2f, .19f, 0), new(.24f, .185f, .175f, 0), new(.36f, .15f, .145f, 0), new(.44f, .06f, .06f, 0)), hem, .015f),
            0xD9CBF5, new(0, .23f, 0), new(.27f, .25f, .25f), 1100);
        Face(skin, .275f, .08f, .043f, 0xF5AFC8);
        Arms(0xD9CBF5, .18f, .23f, .034f);
        Pivot("top", new(0, .43f, 0));
        Add("top", Fields.Limb(new(0, .42f, 0, .03f), new(.02f, .47f, -.01f, .022f), new(.06f, .48f, -.015f, .012f)), 0xD9CBF5, new(.025f, .45f, 0), new(.08f, .08f, .06f), 90);
    }
}

sealed class Acorn() : Creature(7, "creature_acorn", "Nutkin", "橡果", "park", "C", "yellow")
{
    public override string Voice => "marimba: E5*.3 G5*.3; voice: C5>D5=o*.4";

    protected override void Make()
    {
        var skin = Add("body", Fields.Loft(0, new(.01f, .07f, .07f, 0), new(.06f, .15f, .145f, 0), new(.17f, .2f, .19f, 0), new(.28f, .2f, .19f, 0), new(.36f, .12f, .12f, 0)),
            0xE8B57F, new(0, .19f, 0), new(.25f, .23f, .24f), 800, .25f);
        Face(skin, .185f, .09f, .041f);
        Feet(0xC98D5A, .065f, .03f, .045f);
        Arms(0xE8B57F, .18f, .15f, .032f);
        Pivot("top", new(0, .28f, 0));
        // Only the part of the ellipsoid above .275 remains, with its rim rounded. The pivot at
        // .28 sits just over that cut, so the cap tips from its rim.
        Field cap = Fields.Both(Fields.Ellipsoid(new(0, .27f, 0), new(.235f, .17f, .225f)), Fields.Above(.275f), .03f);
        // Negative, and so painted, where the sine and cosine add up to less than .75: eleven
        // repeats round the cap and one for each 2π / 95 = .066 of height. It serves as a pattern
        // for Paint and is no true distance, so don't build a solid from it.
        Field scales = p => .016f * MathF.Sin(MathF.Atan2(p.X, p.Z) * 11) + .016f * MathF.Cos(p.Y * 95) - .012f;
        Add("top", Fields.Blend(.02f, cap, Fields.Limb(new(0, .43f, 0, .022f), new(.012f, .48f, 0, .019f), new(.035f, .505f, 0, .02f))), 0x9B6B4A, new(0, .38f, 0), new(.28f, .16f, .27f), 700, .1f, .012f)
            .Paint(0xAF7D58, scales, .1f);
    }
}

sealed class Rusty() : Creature(8, "creature_rusty", "Rusty", "小狐", "residence", "B", "yellow")
{
    public override string Voice => "voice: D5>A5=a*.2 A5>F5=i*.3";

    protected override void Make()
    {
        var skin = Add("body", Fields.Blend(.07f, Fields.Ellipsoid(new(0, .13f, -.01f), new(.15f, .13f, .14f)), Fields.Ellipsoid(new(0, .275f, .01f), new(.215f, .155f, .17f))),
            0xF59A56, new(0, .22f, 0), new(.26f, .24f, .22f), 950)
            .Paint(0xFFF3E6, Fields.Union(Fields.Mirror(Fields.Ellipsoid(new(.1f, .19f, .14f), new(.1f, .065f, .12f))), Fields.Ellipsoid(new(0, .1f, .13f), new(.08f, .09f, .08f))));
        Face(skin, .275f, .095f, .038f, 0xF9B49A, mouth: .8f);
        // The nose hangs on the body and not on the mouth, which Pose shrinks away for the gaping
        // face. Its height of .257 lies between the eyes at .275 and the mouth at about .239.
        Add("body", Fields.Ellipsoid(skin.Field.Front(0, .257f), new(.017f, .012f, .012f)), Ink, skin.Field.Front(0, .257f), new(.03f), 50, .6f, .005f);
        Feet(0x6B4238, .07f, .03f, .042f);
        Arms(0x6B4238, .12f, .13f, .03f);
        // The cut at .36 takes off the lower end of the ellipsoid, which sits in the head. The
        // dark tip depends on height alone, so the same paint fits both ears.
        Pair("ear", Fields.Both(Fields.At(Fields.Ellipsoid(default, new(.07f, .11f, .035f)), new(.135f, .4f, -.005f), Angle(0, 0, -20)), Fields.Above(.36f), .01f), 0xF59A56,
            new(.12f, .38f, 0), new(.14f, .43f, 0), new(.1f, .1f, .06f), 130, part => part.Paint(0x6B4238, Fields.Above(.465f)));
        // The tail turns at its root, where the limb starts inside the body; its other end is free
        // and rises to the white tip.
        Pivot("tail", new(0, .09f, -.12f));
        Add("tail", Fields.Limb(new(0, .08f, -.1f, .03f), new(.04f, .1f, -.2f, .06f), new(.09f, .2f, -.25f, .07f), new(.1f, .31f, -.22f, .025f)), 0xF59A56, new(.06f, .2f, -.19f), new(.13f, .19f, .16f), 240)
            .Paint(0xFFF3E6, Fields.Above(.235f));
    }
}
