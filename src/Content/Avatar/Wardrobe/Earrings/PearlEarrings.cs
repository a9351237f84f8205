/*
 * Strings three balls straight down from the lobe, .0235 apart and growing from .0115 to .0159;
 * the lowest is not Low.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class PearlEarrings() : Earrings("ears_pearls", 0xFFF6EC, 0xF6D98A)
{
    protected override void Hang(Vector3 lobe, int side)
    {
        for (int i = 0; i < 3; i++)
            Add(new Ball(lobe + new Vector3(.004f * side, -.020f - i * .0235f, 0), Vector3.UnitY, .0115f + i * .0022f) { Colour = Colour.Of(Colours[0], .95f), Squash = 1, Low = i < 2 });
    }
}
