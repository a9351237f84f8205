/*
 * Describes eight more creatures in the same way: data in the constructor call, a voice, and a
 * Make that Build runs to collect solids and pivots. Several use a bone for something other than
 * its name says, such as a shell on the tail or wings on the arms, and so get the common movements
 * without any of their own. Patterns are fields as well, painted where they are negative. The box
 * given to Add, a centre and half its size, must hold the whole solid, so enlarge it along with
 * the shape.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Creatures;

sealed class Flops() : Creature(9, "creature_flops", "Flops", "垂耳", "residence", "C", "pink")
{
    public override string Voice => "voice: G5>C6=i*.2 - G5>E6=i*.25";

    protected override void Make()
    {
        var skin = Add("body", Fields.Blend(.06f, Fields.Ellipsoid(new(0, .13f, -.01f), new(.155f, .13f, .145f)), Fields.Ellipsoid(new(0, .27f, .01f), new(.2f, .16f, .17f))),
            0xF9C6CF, new(0, .21f, 0), new(.24f, .24f, .21f), 900)
            .Paint(0xFFF4F0, Fields.Union(Fields.Ellipsoid(new(0, .1f, .13f), new(.09f, .09f, .08f)), Fields.Ellipsoid(new(0, .215f, .17f), new(.075f, .045f, .06f))));
        Face(skin, .27f, .09f, .04f, 0xF58FA0, mouth: .8f);
        Feet(0xF9C6CF, .075f, .045f, .05f);
        Arms(0xF9C6CF, .12f, .13f, .03f);
        // The limb climbs to y = .47 and then falls to .3 further out, which makes the ear hang.
        // Its pivot is at the root on the head, so a turn there swings the whole length.
        Pair("ear", Fields.Limb(new(.09f, .4f, 0, .035f), new(.15f, .47f, -.01f, .045f), new(.235f, .42f, 0, .05f), new(.265f, .3f, .015f, .04f)), 0xF9C6CF, new(.08f, .39f, 0),
            new(.18f, .38f, 0), new(.15f, .16f, .07f), 200, part => part.Paint(0xF58FA0, Fields.Limb(new(.15f, .44f, .05f, .022f), new(.225f, .4f, .055f, .027f), new(.255f, .31f, .06f, .018f))));
        Pivot("tail", new(0, .12f, -.14f));
        Add("tail", Fields.Sphere(new(0, .13f, -.16f), .05f), 0xFFF4F0, new(0, .13f, -.16f), new(.08f), 80);
    }
}

sealed class Cap() : Creature(10, "creature_cap", "Cap", "菇菇", "park", "B", "pink")
{
    public override string Voice => "voice: D4>B4=o*.25 B4>G4=a*.35";

    protected override void Make()
    {
        var skin = Add("body", Fields.Loft(0, new(.01f, .12f, .12f, 0), new(.07f, .17f, .16f, 0), new(.18f, .165f, .155f, 0), new(.3f, .14f, .14f, 0)),
            0xFFF0DC, new(0, .16f, 0), new(.21f, .19f, .2f), 650);
        Face(skin, .165f, .075f, .039f);
        Feet(0xF0D3B4, .065f, .03f, .042f);
        Arms(0xFFF0DC, .15f, .12f, .028f);
        Pivot("top", new(0, .26f, 0));
        // A dome, cut flat at .255 with a rounded rim. The stalk goes up to .3, so its end is
        // hidden inside and no gap shows when the cap tilts a little.
        Field cap = Fields.Both(Fields.Ellipsoid(new(0, .26f, 0), new(.275f, .215f, .265f)), Fields.Above(.255f), .045f);
        // The first paint colours the underside, up to .007 above the cut. The spots come after
        // it, but the lowest ends at .32, so the two don't meet.
        Add("top", cap, 0xF0705F, new(0, .36f, 0), new(.31f, .15f, .3f), 650, .3f, .013f)
            .Paint(0xFFF0DC, Fields.Below(.262f))
            .Paint(0xFFF7EA, Fields.Union(Fields.Sphere(new(.08f, .44f, .12f), .05f), Fields.Sphere(new(-.13f, .39f, .13f), .042f), Fields.Sphere(new(-.04f, .47f, -.06f), .055f),
                Fields.Sphere(new(.2f, .37f, -.02f), .045f), Fields.Sphere(new(.02f, .35f, .235f), .03f), Fields.Sphere(new(-.2f, .36f, -.08f), .04f)), .3f);
    }
}

sealed class Drip() : Creature(11, "creature_drip", "Drip", "水滴", "toilet", "D", "green")
{
    public override string Voice => "bell: C6*.3; voice: C5>C6=u*.35";

    protected override void Make()
    {
        // The radii shrink from .1 to .018 on the way up, and the blend turns ball and limb into
        // one drop. The tip is part of the body, not of the top bone, so it can't move by itself.
        var skin = Add("body", Fields.Blend(.05f, Fields.Ellipsoid(new(0, .185f, 0), new(.215f, .175f, .2f)), Fields.Limb(new(0, .3f, 0, .1f), new(0, .4f, 0, .045f), new(.03f, .475f, 0, .018f))),
            0x8FD6D3, new(.005f, .25f, 0), new(.25f, .26f, .24f), 950, .55f);
        // Paler with height, from y = .1. The limit of .8 would be met at .1 + .8 / 1.9 = .52, but
        // the tip ends near .493, where the share is about .75.
        skin.Tone = (p, c) => Vector4.Lerp(c, Colour.Of(0xD8F5EC, .55f), Math.Clamp((p.Y - .1f) * 1.9f, 0, .8f));
        skin.Paint(0xFFFFFF, Fields.Ellipsoid(new(-.12f, .31f, .13f), new(.025f, .04f, .04f)), .6f);
        Face(skin, .2f, .095f, .042f, 0xF7A8B8);
        Feet(0x6FC0C0, .075f, .03f, .045f);
        Arms(0x8FD6D3, .195f, .16f, .032f);
    }
}

sealed class Nougat() : Creature(12, "creature_nougat", "Nougat", "团子熊", "residence", "D", "yellow")
{
    public override string Voice => "voice: G3>D4=a*.35 D4>B3=o*.35";

    protected override void Make()
    {
        // The dark paint is a band round the body from .12 to .175, and a slanting patch on each
        // side of the face. The patches are centred at x = .097, y = .275, close to the eyes that
        // Face puts at .09 and .28; move them together.
        var skin = Add("body", Fields.Blend(.07f, Fields.Ellipsoid(new(0, .13f, 0), new(.175f, .135f, .16f)), Fields.Ellipsoid(new(0, .28f, .01f), new(.205f, .16f, .175f))),
            0xFFF8F0, new(0, .22f, 0), new(.25f, .24f, .22f), 950)
            .Paint(0x57424E, Fields.Union(Fields.Both(Fields.Above(.12f), Fields.Below(.175f), 0),
                Fields.Mirror(Fields.At(Fields.Ellipsoid(default, new(.05f, .064f, .09f)), new(.097f, .275f, .16f), Angle(0, 0, 24)))), .1f);
        Face(skin, .28f, .09f, .033f, 0xF9B2AA, mouth: .95f);
        // On the body, so that the nose stays when a face hides the mouth. Asking the skin's own
        // field for the front keeps it on the surface if the head changes shape.
        Add("body", Fields.Ellipsoid(skin.Field.Front(0, .258f), new(.02f, .014f, .014f)), Ink, skin.Field.Front(0, .258f), new(.035f), 60, .6f, .005f);
        Feet(0x57424E, .085f, .04f, .052f);
        Arms(0x57424E, .155f, .14f, .037f);
        Pair("ear", Fields.Ellipsoid(new(.15f, .415f, -.01f), new(.06f, .058f, .035f)), 0x57424E, new(.13f, .39f, 0), new(.15f, .415f, 0), new(.09f, .09f, .06f), 110);
    }
}

sealed class Waddle() : Creature(13, "creature_waddle", "Waddle", "摇摇", "coast", "C", "green")
{
    public override string Voice => "voice: E4>A4=e*.2 E4>C5=e*.3";

    protected override void Make()
    {
        // The two upper white ovals are centred at x = .062 but .072 wide to each side, so they
        // overlap in the middle and form one mask, with the eyes at .077 inside it.
        var skin = Add("body", Fields.Loft(0, new(.02f, .14f, .13f, 0), new(.1f, .205f, .19f, 0), new(.23f, .19f, .18f, 0), new(.36f, .155f, .15f, 0), new(.43f, .05f, .05f, 0)),
            0x6C86C9, new(0, .225f, 0), new(.24f, .25f, .23f), 900)
            .Paint(0xFFF9F2, Fields.Union(Fields.Ellipsoid(new(0, .13f, .16f), new(.14f, .125f, .1f)), Fields.Mirror(Fields.Ellipsoid(new(.062f, .27f, .16f), new(.072f, .085f, .1f)))));
        // Shrinks the drawn mouth to almost nothing in favour of the beak below. The beak's pivot
        // has to be set after this call, or Face would overwrite it.
        Face(skin, .27f, .077f, .037f, 0xF9B2AA, mouth: .01f);
        Pivot("mouth", new(0, .245f, .17f));
        Add("mouth", Fields.Blend(.01f, Fields.Ellipsoid(new(0, .243f, .185f), new(.032f, .015f, .034f)), Fields.Ellipsoid(new(0, .23f, .178f), new(.022f, .012f, .025f))), 0xF9A04B,
            new(0, .238f, .185f), new(.06f), 110, .3f, .007f);
        Feet(0xF9A04B, .075f, .05f, .05f);
        // Flippers on the arm bones. The pivot at y = .28 is near their upper end, .2 + .095 * cos
        // 16° = .29, so they swing from the shoulder.
        Pair("arm", Fields.At(Fields.Ellipsoid(default, new(.028f, .095f, .055f)), new(.205f, .2f, 0), Angle(0, 0, 16)), 0x5A73B8, new(.18f, .28f, 0), new(.205f, .2f, 0), new(.09f, .12f, .08f), 120);
        Pivot("top", new(0, .42f, 0));
        Add("top", Fields.Limb(new(0, .41f, 0, .02f), new(.015f, .47f, -.01f, .014f), new(.05f, .49f, -.02f, .007f)), 0x5A73B8, new(.02f, .45f, 0), new(.07f, .07f, .05f), 70);
    }
}

sealed class Twinkle() : Creature(14, "creature_twinkle", "Twinkle", "星星", "town/hill/hilltop", "S", "yellow")
{
    public override string Voice => "bell volume=.5: E6*.3 G6*.3; voice: E5>G5=i*.35";

    protected override void Make()
    {
        // A flat core with five arms, 72 degrees apart; the first, at turn 0, points straight up.
        // Each narrows from .075 to .04 and its tip reaches .205 + .04 = .245 from the centre, so
        // the top is at .485. All is one solid on the body, which is why the arms don't move
        // singly.
        Field star = Fields.Blend(.05f, [Fields.Ellipsoid(new(0, .24f, 0), new(.145f, .145f, .1f)), .. Enumerable.Range(0, 5).Select(i =>
        {
            float turn = i * MathF.Tau / 5;
            var way = new Vector3(MathF.Sin(turn), MathF.Cos(turn), 0);
            return Fields.Capsule(new Vector3(0, .24f, 0) + way * .09f, new Vector3(0, .24f, 0) + way * .205f, .075f, .04f);
        })]);
        var skin = Add("body", star, 0xFFCF5C, new(0, .25f, 0), new(.28f, .27f, .14f), 1100, .3f);
        // Lighter towards the top: nothing below y = .2, and at the upper tip (.485 - .2) * 2.4 =
        // .68 of the pale yellow. Its shine of .3 equals the body's, so only the colour changes.
        skin.Tone = (p, c) => Vector4.Lerp(c, Colour.Of(0xFFEDB0, .3f), Math.Clamp((p.Y - .2f) * 2.4f, 0, .8f));
        Face(skin, .25f, .068f, .038f, 0xFB9A78);
    }
}

sealed class Swirl() : Creature(15, "creature_swirl", "Swirl", "蜗蜗", "town/gardens", "B", "pink")
{
    public override string Voice => "voice: C4>F4=u*.5 F4>E4=o*.5";

    protected override void Make()
    {
        // An upright front part, blended with a capsule that thins out along the ground to z =
        // -.24. The shell sits above that and is a solid of its own, on the tail bone.
        var skin = Add("body", Fields.Blend(.05f, Fields.Ellipsoid(new(0, .19f, .08f), new(.14f, .17f, .125f)), Fields.Capsule(new(0, .055f, .1f), new(0, .04f, -.24f), .07f, .028f)),
            0xF7D9A8, new(0, .18f, -.02f), new(.18f, .21f, .27f), 800);
        Face(skin, .22f, .065f, .038f);
        Pair("ear", Fields.Union(Fields.Limb(new(.05f, .34f, .08f, .014f), new(.07f, .41f, .09f, .012f), new(.085f, .445f, .09f, .012f)), Fields.Sphere(new(.088f, .455f, .09f), .024f)), 0xF7D9A8,
            new(.05f, .33f, .08f), new(.07f, .4f, .09f), new(.06f, .09f, .05f), 120);
        Pivot("tail", new(0, .1f, -.1f));
        // A spiral round the shell's centre at y = .24, z = -.1, which must move with the
        // ellipsoid below. The angle less 42 times the radius is constant along it, so one turn
        // goes outwards by 2π / 42 = .15, and .55 to either side makes the line .026 wide. It
        // leaves x out, so both sides of the shell show it.
        Field groove = p => MathF.Abs(Wrap(MathF.Atan2(p.Y - .24f, p.Z + .1f) - new Vector2(p.Y - .24f, p.Z + .1f).Length() * 42)) - .55f;
        Add("tail", Fields.Ellipsoid(new(0, .24f, -.1f), new(.13f, .185f, .185f)), 0xE48FB0, new(0, .24f, -.1f), new(.16f, .21f, .21f), 900, .4f, .012f)
            .Paint(0xF9C9D8, groove, .4f);
    }

    /// <summary>
    /// Brings an angle into -π to π; 7 becomes .717. Without it the spiral would break off, since
    /// the angle less the radius term soon leaves that range and would no longer come near zero.
    /// </summary>
    static float Wrap(float turn) => MathF.IEEERemainder(turn, MathF.Tau);
}

sealed class Bumble() : Creature(16, "creature_bumble", "Bumble", "嗡嗡", "town/gardens", "C", "yellow")
{
    public override string Voice => "voice: A4>B4=i*.25 B4>A4=i*.25 A4>D5=i*.3";

    protected override void Make()
    {
        // Stripes repeat every .15 along z and are .072 wide, with centres at -.035 and -.185. The
        // next would be at .115, but the first term of the maximum stops the paint at z = .055 and
        // so keeps the face yellow.
        var skin = Add("body", Fields.Ellipsoid(new(0, .22f, 0), new(.2f, .185f, .215f)), 0xFFD257, new(0, .22f, 0), new(.23f, .22f, .25f), 900)
            .Paint(0x5B4148, p => MathF.Max(p.Z - .055f, MathF.Abs(MathF.IEEERemainder(p.Z + .035f, .15f)) - .036f), .1f);
        Face(skin, .235f, .09f, .04f, 0xFB9A78);
        Feet(0x5B4148, .07f, .03f, .036f);
        // Wings on the arm bones, thin in y and tilted upwards to the sides. The pivot is at their
        // inner end on the back, so a movement of the arms makes them flap.
        Pair("arm", Fields.At(Fields.Ellipsoid(default, new(.1f, .014f, .06f)), new(.155f, .4f, -.05f), Angle(0, 20, 38)), 0xEAF6FF, new(.06f, .37f, -.04f), new(.155f, .4f, -.05f), new(.13f, .1f, .1f), 120);
        Pair("ear", Fields.Union(Fields.Limb(new(.05f, .39f, .08f, .01f), new(.06f, .45f, .11f, .009f), new(.085f, .47f, .13f, .009f)), Fields.Sphere(new(.09f, .475f, .135f), .021f)), 0x5B4148,
            new(.05f, .39f, .08f), new(.07f, .44f, .11f), new(.06f, .08f, .07f), 110);
        Pivot("tail", new(0, .2f, -.2f));
        Add("tail", Fields.Capsule(new(0, .2f, -.2f), new(0, .2f, -.25f), .025f, .006f), 0x5B4148, new(0, .2f, -.22f), new(.05f), 50);
    }
}
