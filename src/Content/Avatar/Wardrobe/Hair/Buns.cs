/*
 * Draws the hair up from the nape, sets a grooved bun on each side and covers the front with a
 * fringe.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Buns() : HairStyle("hair_buns")
{
    protected override void Make()
    {
        Cap();
        // The last point is pushed 8 degrees away from the middle, parting the locks towards the
        // two buns.
        for (int i = -5; i <= 5; i++)
            Lock(On(180 + i * 15, -52 + i * i * 1.5f, .006f, .022f), On(180 + i * 15, 5, .020f, .054f), On(180 + i * 13, 40, .022f, .056f), On(180 + i * 9 + (i < 0 ? -8 : 8), 66, .012f, .030f));
        for (int side = -1; side <= 1; side += 2)
        {
            // Ball and shade share this centre.
            var at = Scalp.At(side * 78, 52, .052f);
            Add(new Ball(at, Scalp.Direction(side * 78, 52), .082f) { Grooves = 6, Swirl = side * 1.6f });
            Shade(Fields.Sphere(at, .075f));
            Sweep(side * 14, side * 74, -38, .034f, .030f);
        }
        for (int i = -3; i <= 3; i++)
            Sweep(i * 5, i * 15, 8 - i * i * .9f, .045f, .026f);
    }
}
