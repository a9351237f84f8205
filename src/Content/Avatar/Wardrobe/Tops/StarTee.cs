/*
 * Builds a cloth top, paints a star on it in the second colour and only then opens the neck, whose
 * edge is finished with a roll.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class StarTee() : Top("top_star_tee", 0x8AD3BC, 0xFFD766)
{
    public override (string, int[])[] Variants => [("sun", [0xFFD36B, 0xFFFFFF]), ("navy", [0x465580, 0xFFE08A])];

    protected override void Make()
    {
        var tee = Cloth(Tailor.Top(.036f, .010f, .056f, .056f, .06f, end: .88f), 1.165f, Hem.Plain(), .88f, .060f, Hem.Plain(), Tailor.Trunk(.036f, .010f));
        tee.Paint(Colours[1], Stencils.Star(1.385f, .062f));
        tee.Open(Tailor.NeckHole(.080f, 1.562f), Hem.Roll(.007f));
    }
}
