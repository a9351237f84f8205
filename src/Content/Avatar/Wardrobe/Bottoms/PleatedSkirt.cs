/*
 * Hangs one flare with pressed pleats over a darker pair of shorts.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class PleatedSkirt() : Skirt("bottom_pleated_skirt", 0xFFF3E4, 0xF4B9B4)
{
    public override (string, int[])[] Variants => [("check", [0x5B6FA8, 0xFFF4E0]), ("coral", [0xF2877B, 0xFFF1E2])];

    protected override void Make()
    {
        Add(Shorts(Deeper(.12f)));
        // The keys go from the waist down: height falls from 1.262 to .905 while the width grows
        // from .126 to .240.
        Add(new Flare(Colours[0], new(1.262f, .126f, .100f, -.021f), new(1.215f, .146f, .114f, -.024f), new(1.120f, .182f, .148f, -.020f), new(.905f, .240f, .202f, -.012f))
        {
            Pleats = 18, Pressed = true, PleatDepth = .016f, HemRgb = Colours[1], HemWidth = .014f,
        });
    }
}
