/*
 * Gathers each half of the hair at a knot high on the side and hangs a tail of seven locks from
 * it; the sign of side mirrors the whole. A fringe closes the front.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class TwinTails() : HairStyle("hair_twin_tails")
{
    protected override void Make()
    {
        Cap();
        for (int side = -1; side <= 1; side += 2)
        {
            var knot = Scalp.At(side * 96, 44, .030f);
            // drawn up from the neck and from the parting
            for (int i = 0; i < 6; i++)
                Lock(On(side * (172 - i * 17), -50 + i * 7, .006f, .022f), On(side * (160 - i * 13), -6 + i * 5, .018f, .052f), On(side * (134 - i * 7), 26, .022f, .048f), new(knot, .030f));
            // From the back of the parting forward, at 174, 114 and 54 degrees.
            for (int i = 0; i < 3; i++)
                Lock(On(side * (174 - i * 60), 82 - i * 3, .003f, .026f), On(side * (140 - i * 34), 66, .018f, .052f), new(knot, .030f));
            // Offset from the knot: out_ is mirrored, a negative down lifts, and back is added to
            // z as it is.
            Vector3 Tail(float out_, float down, float back) => knot + new Vector3(side * out_, -down, back);
            Add(new Coil(Tail(.018f, -.010f, 0), Vector3.Normalize(new(side, .35f, 0)), .040f, .020f) { Colour = Modelling.Colour.Of(0xFFFFFF) });
            for (int i = -3; i <= 3; i++)
            {
                // z fans the locks from front to back; the outermost, at .078, end about .055
                // lower than the middle one.
                float z = i * .026f, wave = i % 2 == 0 ? .016f : -.010f;
                Lock(new(Tail(.02f, -.01f, 0), .026f), new(Tail(.085f, -.035f + MathF.Abs(z) * .5f, z), .050f), new(Tail(.130f, .080f, z * 1.6f), .060f),
                    new(Tail(.118f + wave, .260f, z * 1.7f), .058f), new(Tail(.088f - wave, .420f, z * 1.3f), .042f), new(Tail(.120f + wave, .560f + z * z * 9, z * .8f), .003f));
            }
            Sweep(side * 14, side * 70, -30, .036f, .030f);
        }
        for (int i = -3; i <= 3; i++)
            Sweep(i * 5, i * 15, 9 - i * i, .045f, .026f);
    }
}
