/*
 * Builds a cloth top with stripes in the second colour; the roll around the neck takes that same
 * Colours[1], so a variant recolours stripes and neck together.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class StripedTee() : Top("top_striped_tee", 0xFFF7EC, 0x5E86C4)
{
    public override (string, int[])[] Variants => [("coral", [0xFFF7EC, 0xF2776B]), ("night", [0x4A4560, 0xFFF1DC])];

    protected override void Make()
    {
        var tee = Cloth(Tailor.Top(.034f, .011f, .054f, .054f, .05f, end: .74f), 1.165f, Hem.Plain(), .74f, .062f, Hem.Plain(), Tailor.Trunk(.034f, .011f));
        tee.Paint(Colours[1], Stencils.Stripes(1.185f, 1.49f, .052f, .42f));
        tee.Open(Tailor.NeckHole(.078f, 1.560f), Hem.Roll(.007f, Colours[1]));
    }
}
