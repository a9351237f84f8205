/*
 * Hangs one star charm .040 below each lobe; the sign of side mirrors its shift along x.
 */
using System.Numerics;

namespace Content.Avatar.Wardrobe;

sealed class StarEarrings() : Earrings("ears_stars", 0xFFC94D, 0xF6D98A)
{
    public override (string, int[])[] Variants => [("silver", [0xDDE3EE, 0xDDE3EE])];

    protected override void Hang(Vector3 lobe, int side) => Charm(Stencils.Star(0, .034f), Colours[0], lobe + new Vector3(.006f * side, -.040f, .004f), .034f);
}
