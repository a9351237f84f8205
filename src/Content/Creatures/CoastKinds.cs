/*
 * Defines four creatures of the coast, each with its own number, key, names and place, which go to
 * the base class. Voice gives the sound as text, and Make builds the body out of Fields shapes and
 * adds the limbs to it as named parts. The body comes first in each Make, because the face is laid
 * on the skin that it returns. Shapes are centred on x = 0, and side parts are written for
 * positive x only.
 */
using System;
using System.Linq;
using System.Numerics;
using Content.Modelling;

namespace Content.Creatures;

sealed class Bobber() : Creature(27, "creature_bobber", "Bobber", "海豹仔", "coast", "D", "green")
{
    public override string Voice => "voice: A3>E4=a*.2 E4>A3=o*.2 - A3>E4=a*.25";

    protected override void Make()
    {
        var skin = Add("body", Fields.Blend(.07f, Fields.Ellipsoid(new(0, .12f, -.05f), new(.175f, .12f, .22f)), Fields.Ellipsoid(new(0, .26f, .05f), new(.165f, .145f, .15f))),
            0x9FC3CF, new(0, .2f, -.03f), new(.22f, .22f, .27f), 1000, .3f)
            .Paint(0xEAF4F4, Fields.Union(Fields.Ellipsoid(new(0, .215f, .18f), new(.075f, .05f, .06f)), Fields.Ellipsoid(new(0, .09f, .12f), new(.12f, .09f, .1f))));
        Face(skin, .275f, .085f, .043f, 0xF7B2B8, mouth: .8f);
        // The nose asks the body's field for its front at height .248 instead of naming a depth,
        // so it follows when the body is reshaped.
        Add("body", Fields.Ellipsoid(skin.Field.Front(0, .248f), new(.02f, .014f, .012f)), Ink, skin.Field.Front(0, .248f), new(.035f), 60, .6f, .005f);
        // The flipper is shaped around the origin, then turned and moved. Its place .2, .06, .05
        // stands again after the colour, so change both together.
        Pair("arm", Fields.At(Fields.Ellipsoid(default, new(.085f, .018f, .045f)), new(.2f, .06f, .05f), Angle(0, 25, -18)), 0x7FA8B6, new(.14f, .09f, .05f), new(.2f, .06f, .05f), new(.12f, .06f, .08f), 130);
        Pivot("tail", new(0, .07f, -.24f));
        // One fin is written at x = .05 and mirrored; the sphere in the middle bridges the gap and
        // blends both into one tail.
        Add("tail", Fields.Blend(.02f, Fields.Mirror(Fields.At(Fields.Ellipsoid(default, new(.035f, .016f, .08f)), new(.05f, .07f, -.3f), Angle(-20, -28, 0))), Fields.Sphere(new(0, .075f, -.25f), .035f)), 0x7FA8B6,
            new(0, .08f, -.29f), new(.12f, .06f, .11f), 200);
    }
}

sealed class Inky() : Creature(28, "creature_inky", "Inky", "章鱼仔", "coast/harbour", "B", "pink")
{
    public override string Voice => "voice: D4>G4=u*.2 G4>D4=u*.2 D4>B4=o*.3";

    protected override void Make()
    {
        var arms = Enumerable.Range(0, 8).Select(i =>
        {
            // The half step turns the ring of arms: the first points to 22.5 degrees, the next to
            // 67.5, so none lies straight ahead on the z axis.
            float turn = (i + .5f) * MathF.Tau / 8;
            var way = new Vector3(MathF.Sin(turn), 0, MathF.Cos(turn));
            // An arm reaches from .08 to .25 outwards while it thins from .055 to .016. Its height
            // falls from .11 to .045 and rises again to .085, which curls the tip up.
            return Fields.Limb(new(way * .08f + new Vector3(0, .11f, 0), .055f), new(way * .175f + new Vector3(0, .045f, 0), .038f), new(way * .235f + new Vector3(0, .05f, 0), .026f), new(way * .25f + new Vector3(0, .085f, 0), .016f));
        });
        // The arms are blended into the body, so head and arms are one skin and not separate
        // parts.
        var skin = Add("body", Fields.Blend(.035f, [Fields.Ellipsoid(new(0, .28f, 0), new(.18f, .17f, .17f)), Fields.Sphere(new(0, .14f, 0), .11f), .. arms]),
            0xE58AB0, new(0, .23f, 0), new(.3f, .25f, .3f), 1500, .35f)
            .Paint(0xF7C3D6, Fields.Union(Fields.Sphere(new(.1f, .42f, .06f), .03f), Fields.Sphere(new(.04f, .44f, .09f), .018f), Fields.Sphere(new(-.13f, .37f, -.05f), .035f), Fields.Below(.03f)));
        Face(skin, .25f, .085f, .044f, 0xFBC2B0);
    }
}

sealed class Pinch() : Creature(29, "creature_pinch", "Pinch", "蟹蟹", "coast/beach", "C", "pink")
{
    public override string Voice => "marimba: C5*.12 C5*.12; voice: E4>B4=i*.25";

    protected override void Make()
    {
        var skin = Add("body", Fields.Ellipsoid(new(0, .17f, 0), new(.235f, .14f, .165f)), 0xF27A5E, new(0, .17f, 0), new(.26f, .17f, .2f), 850, .4f)
            .Paint(0xFBD3B8, Fields.Ellipsoid(new(0, .06f, .09f), new(.18f, .06f, .13f)));
        Face(skin, .2f, .085f, .043f, 0xFFB8A0);
        Feet(0xD95F47, .12f, .03f, .04f);
        // The claw is an ellipsoid with a wedge cut out. The wedge starts inside at height .31 and
        // widens up to .4, past the ellipsoid's top at .295 + .075 = .37, so the claw is open at
        // the top.
        Pair("arm", Fields.Blend(.012f, Fields.Limb(new(.2f, .17f, .05f, .028f), new(.27f, .22f, .07f, .024f)),
            Fields.Cut(Fields.Ellipsoid(new(.28f, .295f, .075f), new(.06f, .075f, .035f)), Fields.Limb(new(.275f, .31f, .075f, .006f), new(.29f, .4f, .075f, .035f)), .008f)), 0xF27A5E,
            new(.2f, .17f, .05f), new(.26f, .26f, .07f), new(.12f, .14f, .07f), 330);
        // The "ear" parts are stalks with a ball on top. They start at .29, inside the body that
        // ends at .17 + .14 = .31, so no gap shows.
        Pair("ear", Fields.Union(Fields.Limb(new(.07f, .29f, .03f, .014f), new(.085f, .35f, .04f, .011f)), Fields.Sphere(new(.088f, .37f, .042f), .022f)), 0xF27A5E, new(.07f, .29f, .03f),
            new(.08f, .335f, .035f), new(.05f, .07f, .05f), 110);
        Pivot("tail", new(0, .12f, -.05f));
        // Three legs, mirrored to six, go in as "tail". Each next one sits further back and
        // reaches less far out: the foot of the first is at x .29, z -.05, that of the third at x
        // .23, z -.18.
        Add("tail", Fields.Mirror(Fields.Union([.. Enumerable.Range(0, 3).Select(i =>
            Fields.Limb(new(.17f, .11f, -.02f - i * .045f, .02f), new(.26f - i * .02f, .13f, -.04f - i * .06f, .016f), new(.29f - i * .03f, .02f, -.05f - i * .065f, .008f)))])), 0xD95F47,
            new(0, .08f, -.09f), new(.32f, .1f, .13f), 420);
    }
}

sealed class Splash() : Creature(30, "creature_splash", "Splash", "小鲸", "coast/island/lighthouse", "S", "green")
{
    public override string Voice => "flute: G4>D5*.6; voice: C4>G4=u*.7";

    protected override void Make()
    {
        // The limb lets the body taper into a raised tail. The belly colour is bounded by a
        // slanting plane, at height .135 where z is 0 and .141 where z is .2.
        var skin = Add("body", Fields.Blend(.08f, Fields.Ellipsoid(new(0, .2f, .03f), new(.225f, .18f, .2f)), Fields.Limb(new(0, .17f, -.12f, .12f), new(0, .2f, -.24f, .05f), new(0, .27f, -.29f, .03f))),
            0x5FA8D3, new(0, .2f, -.06f), new(.26f, .21f, .31f), 1100, .5f)
            .Paint(0xF2FAFF, p => p.Y - .135f - .03f * p.Z, .4f);
        Face(skin, .205f, .12f, .04f, 0xF7B2C4);
        Pair("arm", Fields.At(Fields.Ellipsoid(default, new(.08f, .018f, .042f)), new(.255f, .13f, .03f), Angle(0, 20, -28)), 0x4C90BB, new(.2f, .15f, .03f), new(.255f, .13f, .03f), new(.11f, .08f, .07f), 130);
        Pivot("tail", new(0, .25f, -.28f));
        // The flukes join around a sphere at height .285, z -.29, right at the end of the body's
        // limb at .27, so a change to that limb must move them too.
        Add("tail", Fields.Blend(.02f, Fields.Mirror(Fields.At(Fields.Ellipsoid(default, new(.08f, .017f, .045f)), new(.065f, .315f, -.3f), Angle(0, 25, 24))), Fields.Sphere(new(0, .285f, -.29f), .03f)), 0x4C90BB,
            new(0, .31f, -.3f), new(.17f, .08f, .09f), 230);
        Pivot("top", new(0, .37f, 0));
        // The second jet starts at .43, where the first one bends, so together they look like one
        // stem that forks. The stem begins at .37, just below the body's top at .2 + .18 = .38.
        Add("top", Fields.Union(Fields.Limb(new(0, .37f, 0, .012f), new(0, .43f, 0, .014f), new(.045f, .475f, 0, .016f), new(.085f, .45f, 0, .012f)),
            Fields.Limb(new(0, .43f, 0, .014f), new(-.045f, .475f, 0, .016f), new(-.085f, .45f, 0, .012f))), 0xD8F1FF, new(0, .43f, 0), new(.12f, .08f, .04f), 240, .8f);
    }
}
