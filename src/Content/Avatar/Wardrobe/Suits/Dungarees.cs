/*
 * Builds a striped tee, trousers with a bib and pocket, and two buttoned straps. The tee's field,
 * shirt, is the ground for the upper parts: bib, pocket, straps and buttons are placed from it at
 * chosen distances, so that they lie on top of each other. Tee and trousers are separate solids
 * that overlap at the waist.
 */
using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class Dungarees() : Suit("suit_dungarees", 0x86A9D6, 0xFFF3DA, 0xF2776B, 0xF6D98A)
{
    public override (string, int[])[] Variants => [("rose", [0xF0A6AE, 0xFFF9F0, 0x8E76C4, 0xFFFFFF]), ("moss", [0x8FA678, 0xFFF3DA, 0xE8A04E, 0xF6D98A])];

    protected override float Loose => 1;

    protected override float Hips(Vector3 p) => 1;

    protected override void Make()
    {
        var shirt = Tailor.Top(.014f, .018f, .060f, .060f, .05f, folds: false, end: .78f);
        var tee = new Solid(shirt, Colours[1], new(-.46f, 1.0f, -.22f), new(.46f, 1.68f, .22f)) { Cell = .0085f, Budget = [1600, 620, 280] };
        // The tee ends at 1.272 and the trousers at 1.285, so .013 of overlap closes the waist.
        tee.Open(Tailor.HemAt(1.272f));
        tee.Open(Tailor.SleeveEnd(.78f, .062f, Tailor.Trunk(.014f, .018f)), Hem.Plain());
        tee.Paint(Colours[2], Stencils.Stripes(1.205f, 1.49f, .048f, .40f));
        tee.Open(Tailor.NeckHole(.078f, 1.560f), Hem.Roll(.007f, Colours[2]));
        Add(tee);

        var legs = Add(new Solid(Tailor.Trousers(.024f, .100f, .090f, .088f), Colours[0], new(-.24f, -.02f, -.20f), new(.24f, 1.34f, .18f)) { Cell = .0088f, Budget = [1700, 700, 320] });
        Knees(legs.Field, Colours[0]);
        legs.Open(Above(1.285f), Hem.Roll(.007f));
        legs.Open(Below(.135f), Hem.Turned(.045f, .009f, Lighter()));
        var bib = Mirror(Box(new(0, 1.355f, .12f), new(.076f, .098f, .09f), .022f));
        Layer(shirt, Colours[0], bib, new(-.12f, 1.22f, -.02f), new(.12f, 1.48f, .16f), .010f, 420);
        // Grown by the same .010 as the bib, so the pocket lies on the bib and not inside it.
        Patch(Grow(shirt, .010f), Deeper(), new(0, 1.365f, .12f), new(.036f, .032f, .06f), .005f, .010f);
        for (int side = -1; side <= 1; side += 2)
        {
            Vector4 On(float x, float y, float z)
            {
                // The given places are rough; Pull brings them to the shirt's surface, and the
                // normal then lifts the strap .006 off it.
                var p = shirt.Pull(new(x * side, y, z), 6);
                return new(p + shirt.Normal(p) * .006f, .0135f);
            }
            var strap = Colour.Of(Colours[0]);
            Add(new Strand(p => shirt.Normal(p), On(.056f, 1.430f, .12f), On(.064f, 1.500f, .10f), On(.068f, 1.560f, .04f), On(.066f, 1.575f, -.03f), On(.060f, 1.520f, -.11f), On(.046f, 1.400f, -.13f), On(.030f, 1.290f, -.14f)) { Root = strap, Tip = strap, Flat = .30f, Ridge = 0, Steps = 16 });
            Button(Grow(shirt, .013f), .056f * side, 1.432f, .0115f, Colours[3], .9f);
        }
        Fact("BodyThres", (BodyZones.TrunkTop - 1.50f) / (BodyZones.TrunkTop - BodyZones.LegTop));
        Fact("BodyThres1", 0f);
        // The sleeve end .78 gives .76. It is also used in Top and SleeveEnd, and the three must
        // agree.
        Fact("ArmThres", 1 - (.78f - .30f) / 2);
        Fact("LegWaistThres", .195f / BodyZones.LegTop);
    }
}
