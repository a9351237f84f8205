/*
 * Builds a shiny coat with a button flap, pockets and a lined hood on the back. Flap, buttons and
 * pockets are made from the coat's field, shape, while the hood is a solid of its own.
 */
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class Raincoat() : Top("top_raincoat", 0xFFD04A, 0xFFF8E6, 0x6FA8D8)
{
    public override (string, int[])[] Variants => [("sea", [0x6FBFD0, 0xFFF9EE, 0xF2776B]), ("rose", [0xF5A3B0, 0xFFF9F4, 0x8E76C4])];

    protected override void Make()
    {
        var shape = Tailor.Top(.054f, .036f, .072f, .074f, .068f);
        var coat = Cloth(shape, 1.140f, Hem.Roll(.007f), 1.80f, .076f, Hem.Turned(.034f, .007f, Colours[1], deep: .040f));
        // Negative everywhere, so the whole coat gets the shine of .7 while its colour stays the
        // first one.
        coat.Paint(Colours[0], _ => -.1f, .7f);
        coat.Open(Tailor.NeckHole(.084f, 1.560f));
        // a flap over the buttons, and two deep pockets with flaps of their own
        Layer(shape, Colours[0], Box(new(0, 1.345f, .13f), new(.020f, .200f, .08f), .006f), new(-.05f, 1.12f, .02f), new(.05f, 1.57f, .22f), .007f, 260, .7f);
        // Grown by the flap's .007, so the buttons sit on it.
        for (int i = 0; i < 4; i++)
            Button(Grow(shape, .007f), 0, 1.500f - i * .088f, .0125f, Colours[1], .8f);
        Patch(shape, Deeper(.04f), new(.092f, 1.225f, .11f), new(.040f, .042f, .06f), .008f, .012f, both: true);
        // Set further out than the pocket, .013 against .008, and a little wider, so the flap lies
        // over its upper edge.
        Patch(shape, Colours[1], new(.092f, 1.262f, .11f), new(.043f, .013f, .06f), .013f, .008f, both: true);
        var hood = Blend(.035f,
            Torus(new(0, 1.605f, -.030f), new(0, 1, .34f), .084f, .028f),
            Ellipsoid(new(0, 1.545f, -.135f), new(.100f, .085f, .048f)));
        Add(new Solid(hood, Colours[0], new(-.16f, 1.42f, -.21f), new(.16f, 1.69f, .13f)) { Cell = .0085f, Budget = [1000, 380, 150], Shine = .7f })
            .Paint(Colours[2], p => p.Y < 1.575f ? .1f : new Vector2(p.X, p.Z + .022f).Length() - .086f, .4f);
    }
}
