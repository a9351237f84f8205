/*
 * Sets a wide, flat ellipsoid aslant on the crown, with a rolled edge and a small stalk.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Beret() : Headgear("hat_beret", 0xD9534F, 0xB23F3F)
{
    public override (string, int[])[] Variants => [("cream", [0xF6E4C8, 0xD8BE98]), ("ink", [0x4B4258, 0x362F42])];

    protected override void Make()
    {
        var turn = Rig.Euler(-6, 0, 12);
        var puff = Fields.At(Fields.Ellipsoid(default, new(.305f, .085f, .300f)), new(.035f, 2.165f, -.045f), turn);
        Crown(.026f, 2.02f, 2.105f, Hem.Roll(.013f, Colours[1]), puff);
        // Placed by hand, not derived from the puff: move or tilt that and this must follow.
        Add(new Ball(new(.020f, 2.262f, -.045f), new(.2f, 1, 0), .018f) { Colour = Colour.Of(Colours[0]), Squash = 1.4f, Small = true });
    }
}
