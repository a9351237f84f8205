/*
 * Builds a long-sleeved knitted jumper, paints a heart on it in the second colour and cuts the
 * neck with a ribbed edge.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class HeartSweater() : Top("top_heart_sweater", 0xEE6B7C, 0xFFFFFF)
{
    public override (string, int[])[] Variants => [("mint", [0x8AD0BA, 0xFFFFFF]), ("ink", [0x5A4A5E, 0xF58C9C])];

    protected override void Make()
    {
        var knit = Knitwear(Tailor.Top(.032f, .024f, .060f, .056f, .044f), hem: 1.205f, sleeve: 1.86f, sleeveRadius: .056f);
        knit.Paint(Colours[1], Stencils.Heart(1.410f, .080f));
        knit.Open(Tailor.NeckHole(), Hem.Knit(.040f, .014f, ribs: 26));
    }
}
