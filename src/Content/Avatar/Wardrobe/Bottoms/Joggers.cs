/*
 * Makes joggers with knitted cuffs and waist and painted side stripes.
 */
using System;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Joggers() : Legwear("bottom_joggers", 0x6E6A8E, 0xFFF6E8)
{
    public override (string, int[])[] Variants => [("mint", [0x86C9B4, 0xFFFDF6]), ("ink", [0x453D50, 0xF2776B])];

    protected override void Make()
    {
        var cloth = Legs(Tailor.Trousers(.018f, .102f, .086f, .062f), .150f, Hem.Knit(.045f, .004f, ribs: 18), Hem.Knit(.020f, .004f, Colours[1], 36));
        // Gives two stripes .011 wide, at z = -.005 and -.027, with an equal gap between; |x|
        // below .10 stays bare.
        cloth.Paint(Colours[1], p => MathF.Abs(p.X) < .10f ? .1f : MathF.Abs(MathF.Abs(p.Z + .016f) - .011f) - .0055f);
    }
}
