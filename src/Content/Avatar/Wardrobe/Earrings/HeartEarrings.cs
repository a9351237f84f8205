/*
 * Hangs one heart charm below each lobe; the sign of side mirrors its .006 shift along x.
 */
using System.Numerics;

namespace Content.Avatar.Wardrobe;

sealed class HeartEarrings() : Earrings("ears_hearts", 0xF2776B, 0xF6D98A)
{
    public override (string, int[])[] Variants => [("lilac", [0xB79CE8, 0xF6D98A])];

    protected override void Hang(Vector3 lobe, int side) => Charm(Stencils.Heart(0, .030f), Colours[0], lobe + new Vector3(.006f * side, -.036f, .004f), .030f);
}
