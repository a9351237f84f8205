/*
 * Makes long, wide trousers with a plain hem, a painted waistband and a button.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class WideTrousers() : Legwear("bottom_wide_trousers", 0xF3E3CC, 0xC9A27C)
{
    public override (string, int[])[] Variants => [("cocoa", [0x8A6350, 0x5E4036]), ("lilac", [0xC9B8EE, 0x8E76C4])];

    protected override void Make()
    {
        var shape = Tailor.Trousers(.014f, .099f, .092f, .094f);
        var cloth = Legs(shape, .070f, Hem.Plain());
        cloth.Paint(Colours[1], Stencils.Band(1.226f, 1.30f), .4f);
        // Sits inside the band painted from 1.226 up; its colour is fixed and doesn't change with
        // the variants.
        Button(shape, 0, 1.244f, .012f, 0xF6D98A, .9f);
    }
}
