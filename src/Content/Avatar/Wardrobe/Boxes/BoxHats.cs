/*
 * Makes the four hats that BoxClothes dyes for its prizes. Tiara, BunnyEars and Antlers lay a band
 * over the hair with HeadBand, then place their parts with Scalp.At, close to the band's height
 * above the scalp. WizardHat takes another way, through Headgear: it hands a cone to Crown and
 * adds a brim and a ball. Left and right parts come from one set of numbers, mirrored by side or
 * by the sign of i.
 */
using System;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar.Wardrobe;

/// <summary>A thin ring over the hair, for whatever stands on it.</summary>
abstract class HeadBand(string name, params int[] colours) : HeadWear(name, "hat", colours)
{
    /// <summary>
    /// Packs a point .030 off the scalp with the strand's half width in W. Tiara and BunnyEars use
    /// the same .030, so their parts start at the band.
    /// </summary>
    protected static Vector4 On(float x, float up, float half) => new(Scalp.At(x, up, .030f), half);

    protected void Band(float half, float shine = .4f)
    {
        var band = Colour.Of(Colours[0], shine);
        // The keys mirror each other round the top one at 74, and the ends stop low on either side
        // at -4, so the band is an open arch.
        Add(new Strand(Scalp.Out, On(92, -4, half), On(84, 25, half), On(62, 54, half), On(0, 74, half), On(-62, 54, half), On(-84, 25, half), On(-92, -4, half)) { Root = band, Tip = band, Ridge = 0, Steps = 24 });
    }
}

[OnlyWon]
sealed class Tiara() : HeadBand("hat_tiara", 0xF6D98A, 0xF27FA6)
{
    protected override void Make()
    {
        Band(.009f, .9f);
        var metal = Colour.Of(Colours[0], .9f);
        for (int i = -3; i <= 3; i++)
        {
            // Lowers the outer spikes to follow the arch: i = 0 stands at 72 and i = 3 at 64.2.
            // Their heights fall likewise, from .075 to .036.
            var at = Scalp.At(i * 13, 72 - MathF.Abs(i) * 2.6f, .030f);
            float high = .075f - MathF.Abs(i) * .013f;
            var up = Vector3.Normalize(new(i * .10f, 1, .25f));
            Add(new Strand(_ => Vector3.UnitZ, new(at, .012f), new(at + up * high * .5f, .010f), new(at + up * high, .003f)) { Root = metal, Tip = metal, Flat = .6f, Ridge = 0, Steps = 5, Around = 6 });
            // The middle ball is the largest. Even i takes the second colour, which also works for
            // -2, as its remainder is 0.
            Add(new Ball(at + up * high, Vector3.UnitZ, i == 0 ? .020f : .012f) { Colour = Colour.Of(i % 2 == 0 ? Colours[1] : Colours[0], .95f), Small = true });
        }
    }
}

[OnlyWon]
sealed class BunnyEars() : HeadBand("hat_bunny_ears", 0xFFF6EC, 0xF6B8B4)
{
    protected override void Make()
    {
        Band(.012f, .1f);
        for (int side = -1; side <= 1; side += 2)
        {
            var at = Scalp.At(30 * side, 66, .030f);
            var up = Vector3.Normalize(new(.20f * side, 1, -.06f));
            // Goes t along the ear and bends it outwards by .35 times t squared, so the root stays
            // straight and the tip, at t = .345, is about .042 aside. The fur starts at -.02,
            // below the band, to leave no gap.
            Vector4 Ear(float t, float half, float z) => new(at + up * t + new Vector3(side * t * t * .35f, 0, z), half);
            var (fur, pink) = (Colour.Of(Colours[0], .05f), Colour.Of(Colours[1], .05f));
            Add(new Strand(_ => Vector3.UnitZ, Ear(-.02f, .030f, 0), Ear(.10f, .046f, .002f), Ear(.21f, .050f, 0), Ear(.30f, .036f, -.004f), Ear(.345f, .006f, -.010f)) { Root = fur, Tip = fur, Flat = .36f, Steps = 12 });
            // The pink lies about .016 in front of the fur so that it isn't buried, and is
            // narrower and shorter so that a rim of fur remains.
            Add(new Strand(_ => Vector3.UnitZ, Ear(.03f, .014f, .016f), Ear(.12f, .025f, .018f), Ear(.22f, .027f, .016f), Ear(.29f, .006f, .008f)) { Root = pink, Tip = pink, Flat = .2f, Steps = 9 });
        }
    }
}

[OnlyWon]
sealed class Antlers() : HeadBand("hat_antlers", 0xB98A5E, 0xF4A8A8)
{
    protected override void Make()
    {
        Band(.010f, .1f);
        var (low, tip) = (Colour.Of(Colours[0], .2f), Colour.Of(Lighter(.4f), .2f));
        for (int side = -1; side <= 1; side += 2)
        {
            var at = Scalp.At(34 * side, 64, .026f);
            Vector4 To(float x, float y, float z, float half) => new(at + new Vector3(x * side, y, z), half);
            Branch(To(0, -.02f, 0, .018f), To(.035f, .08f, -.01f, .016f), To(.085f, .16f, -.02f, .013f), To(.095f, .26f, -.02f, .004f));
            // Starts close to the main beam, which passes x = .0475 at y = .10; if the beam's keys
            // move, the starts of both side branches must move too.
            Branch(To(.045f, .10f, -.01f, .012f), To(.105f, .125f, .01f, .010f), To(.145f, .175f, .02f, .004f));
            Branch(To(.080f, .155f, -.02f, .010f), To(.060f, .205f, .01f, .008f), To(.040f, .235f, .02f, .003f));
            for (int i = 0; i < 3; i++)
                Add(new Ball(Scalp.At((24 + i * 13) * side, 66 - i * 7, .046f), Vector3.UnitZ, .022f - i * .002f) { Colour = Colour.Of(i == 1 ? 0xFFF6EC : Colours[1], .1f), Small = true });
        }
        void Branch(params Vector4[] keys) => Add(new Strand(_ => Vector3.UnitZ, keys) { Root = low, Tip = tip, Flat = 1, Ridge = 0, Steps = 8, Around = 7 });
    }
}

[OnlyWon]
sealed class WizardHat() : Headgear("hat_wizard", 0x4B4C97, 0xFFD45E)
{
    protected override void Make()
    {
        // Two tapering capsules share the point at 2.34 and the radius .085 there, so the cone
        // bends without a step; SoftMin rounds the joint.
        Field cone = p => Fields.SoftMin(
            Fields.Capsule(new(0, 2.16f, -.03f), new(.02f, 2.34f, -.05f), .185f, .085f)(p),
            Fields.Capsule(new(.02f, 2.34f, -.05f), new(.075f, 2.455f, -.09f), .085f, .018f)(p), .03f);
        Crown(.030f, 2.02f, 2.05f, Hem.Roll(.006f), cone).Paint(Colours[1], Stencils.Band(2.075f, 2.112f), .7f);
        // The brim drops from 2.060 to 2.005 as it widens from .270 to .400, then tips 5 degrees
        // about a pivot at its middle key's height.
        Add(new Flare(Colours[0], new(2.060f, .270f, .262f, -.018f), new(2.030f, .335f, .330f, -.016f), new(2.005f, .400f, .396f, -.012f))
        {
            Pleats = 8, PleatDepth = .010f, HemRgb = Colours[1], HemWidth = .008f, Lining = .95f, Turn = Rig.Euler(-5, 0, 0), Pivot = new(0, 2.03f, -.018f),
        });
        Add(new Ball(new(.082f, 2.470f, -.094f), Vector3.UnitZ, .026f) { Colour = Colour.Of(Colours[1], .9f), Small = true });
    }
}
