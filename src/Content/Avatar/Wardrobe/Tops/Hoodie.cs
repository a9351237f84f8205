/*
 * Builds a knitted top with a front pocket, a hood lying on the back and two cords that end in
 * beads.
 */
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class Hoodie() : Top("top_hoodie", 0xFFCB52, 0xFFF6E2)
{
    public override (string, int[])[] Variants => [("sky", [0x8DBDEB, 0xFFF9EE]), ("lilac", [0xC0A8EC, 0xFFF6FA]), ("stone", [0xCFC6BF, 0xFFFFFF])];

    protected override void Make()
    {
        var shape = Tailor.Top(.044f, .032f, .068f, .066f, .052f);
        var cloth = Knitwear(shape, 1.165f, 1.84f, .066f);
        // Left without an edge, as the ring of the hood lies around it.
        cloth.Open(Tailor.NeckHole(.084f, 1.555f));
        Patch(shape, Colours[0], new(0, 1.265f, .13f), new(.082f, .048f, .05f), .009f, .020f);
        var hood = Blend(.035f,
            Torus(new(0, 1.605f, -.030f), new(0, 1, .34f), .082f, .026f),
            Ellipsoid(new(0, 1.560f, -.128f), new(.092f, .070f, .044f)));
        Add(new Solid(hood, Colours[0], new(-.15f, 1.44f, -.20f), new(.15f, 1.68f, .12f)) { Cell = .0085f, Budget = [1000, 380, 150] });
        for (int side = -1; side <= 1; side += 2)
        {
            // Taken from the cloth itself, so the cord's end and its bead stay just in front of
            // it.
            var low = shape.Front(.042f * side, 1.455f) + new Vector3(0, 0, .004f);
            // The last two points differ only in height, by .03, so the cord hangs straight at its
            // end.
            Cord(Colours[1], .0055f, new(.034f * side, 1.585f, .070f), new(.040f * side, 1.540f, .104f), low + new Vector3(0, .03f, 0), low);
            Add(new Ball(low, Vector3.UnitY, .0085f) { Colour = Colour.Of(Colours[1]), Squash = 1.3f, Small = true });
        }
    }
}
