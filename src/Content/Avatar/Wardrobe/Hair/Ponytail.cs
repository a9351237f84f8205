/*
 * Pulls the hair from all around to one knot at the back, ties it there and lets seven waving
 * locks fall from it. Swept locks cover the front and both temples. Everything in the tail is an
 * offset from the knot, so moving the knot moves it all.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Ponytail() : HairStyle("hair_ponytail")
{
    protected override void Make()
    {
        Cap();
        var knot = Scalp.At(180, 42, .020f);
        // drawn up to the knot from all around
        for (int i = -7; i <= 7; i++)
            Lock(On(180 + i * 17.5f, i * i > 30 ? 8 : -54 + i * i * 1.6f, .004f, .018f), On(180 + i * 15, 8 + i * i * .3f, .014f, .050f), On(180 + i * 9.5f, 36 + i * i * .25f, .018f, .046f), new(knot, .030f));
        Add(new Coil(knot + new Vector3(0, .012f, -.018f), Vector3.Normalize(new(0, .5f, -1)), .036f, .017f) { Colour = Modelling.Colour.Of(0xFFFFFF) });
        for (int i = -3; i <= 3; i++)
        {
            // Neighbouring locks wave opposite ways, which keeps them from merging.
            float x = i * .020f, wave = i % 2 == 0 ? .012f : -.012f;
            // The tip rises with the square of x: the outermost locks end about .043 higher than
            // the middle one.
            Lock(new(knot + new Vector3(0, .012f, -.02f), .026f), new(knot + new Vector3(x, .040f - MathF.Abs(x) * .4f, -.085f), .050f), new(knot + new Vector3(x * 1.7f, -.060f, -.135f), .058f),
                new(knot + new Vector3(x * 1.9f + wave, -.230f, -.120f), .054f), new(knot + new Vector3(x * 1.4f - wave, -.380f, -.105f), .038f), new(knot + new Vector3(x + wave, -.490f + x * x * 12, -.100f), .003f));
        }
        // Six locks, not seven, leaning from a start near 38 degrees.
        for (int i = -3; i <= 2; i++)
            Sweep(38 - i * 2, i * 17 + 6, 12 - i * i * 1.5f, .046f, .030f, 74);
        Sweep(40, 62, -20, .038f, .028f, 70);
        Sweep(-44, -66, -22, .036f, .026f, 66);
    }
}
