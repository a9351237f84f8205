/*
 * Parts the hair into two mirrored halves, gathers each at one point behind the ear and hangs a
 * braid from it, closed by a tie and a loose tuft. A fringe is swept over the front last.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Braids() : HairStyle("hair_braids")
{
    protected override void Make()
    {
        Cap(2.07f);
        for (int side = -1; side <= 1; side += 2)
        {
            // Locks 4 and 5 start 180 degrees round, behind the head; all six end where the braid
            // begins.
            for (int i = 0; i < 6; i++)
                Lock(On(side * 8 + 180 * (i > 3 ? 1 : 0), 84 - i * 4, .002f, .022f), On(side * (48 + i * 22), 46 - i * 5, .020f, .054f), On(side * (78 + i * 10), 12 - i * 4, .022f, .050f), On(side * 104, -20, .020f, .022f));
            // three strands over and under each other
            var start = Scalp.At(side * 104, -22, .020f);
            const int beads = 8;
            for (int i = 0; i < beads; i++)
            {
                // t runs from 0 to .875, so the beads thin from .041 to about .031.
                float t = i / (float)beads, half = .041f - t * .012f;
                var at = start + new Vector3(side * (.012f - t * .020f), -.040f * i - .010f, .030f * MathF.Sin(t * 2.2f));
                for (int k = -1; k <= 1; k += 2)
                    Add(new Ball(at + new Vector3(k * half * .42f, k * .010f, 0), Vector3.Normalize(new(k * .75f, 1, 0)), half) { Squash = 1.25f, Colour = new Vector4(.90f + k * .04f, .90f + k * .04f, .90f + k * .04f, .3f), Low = true });
            }
            // One step past the last bead, so the tie closes the braid.
            var end = start + new Vector3(-side * .006f, -.040f * beads, .022f);
            Add(new Coil(end, Vector3.UnitY, .014f, .010f) { Colour = Modelling.Colour.Of(0xFFFFFF) });
            for (int i = -1; i <= 1; i++)
                Lock(new(end, .014f), new(end + new Vector3(i * .014f, -.035f, .004f), .024f), new(end + new Vector3(i * .020f, -.085f, 0), .002f));
        }
        for (int i = -3; i <= 3; i++)
            Sweep(i * 4, i * 15 + (i < 0 ? -4 : 4), 15 - i * i * 1.5f, .046f, .026f, 80);
    }
}
