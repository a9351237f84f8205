/*
 * Makes a jacket from one shape, which the knitted cloth, the buttons and the patches share so
 * that the trimmings are placed on the same surface.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class VarsityJacket() : Top("top_varsity_jacket", 0x4F74B8, 0xFFF4E3, 0xF2776B)
{
    public override (string, int[])[] Variants => [("green", [0x4F8A6E, 0xFFF4E3, 0xFFC94D]), ("plum", [0x7A4F7C, 0xFFF0E6, 0xF5A8B4])];

    protected override void Make()
    {
        var shape = Tailor.Top(.040f, .030f, .068f, .066f, .050f);
        var cloth = Knitwear(shape, 1.195f, 1.85f, .066f, Colours[2]);
        cloth.Paint(Colours[1], Tailor.Sleeves(.02f));
        // Below zero is painted: at the front a strip .015 wide around X = 0, at the back nothing.
        cloth.Paint(Colours[1], p => p.Z < 0 ? .1f : System.MathF.Abs(p.X) - .0075f);
        cloth.Open(Tailor.NeckHole(.078f, 1.560f), Hem.Knit(.024f, .010f, Colours[2], 26));
        // Five buttons, from 1.50 down to 1.252.
        for (int i = 0; i < 5; i++)
            Button(shape, 0, 1.50f - i * .062f, .0095f, Colours[1]);
        Patch(shape, Colours[2], new(-.066f, 1.445f, .11f), new(.024f, .026f, .04f), .005f, .010f).Paint(Colours[1], Stencils.Star(1.445f, .017f, -.066f));
        Patch(shape, Deeper(.16f), new(.074f, 1.275f, .11f), new(.030f, .008f, .05f), .005f, .005f, both: true);
    }
}
