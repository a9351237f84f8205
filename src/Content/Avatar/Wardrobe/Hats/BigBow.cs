/*
 * Lays a band over the head, then ties one large bow to it 24 degrees off the middle, facing
 * mostly forward.
 */
using System.Numerics;

namespace Content.Avatar.Wardrobe;

/// <summary>Tied a little to one side.</summary>
sealed class BigBow() : HeadBand("hat_big_bow", 0xE8607A)
{
    public override (string, int[])[] Variants => [("cream", [0xFFF3DC]), ("sky", [0x7FB4E8])];

    protected override void Make()
    {
        Band(.014f, .3f);
        Bow(Colours[0], Scalp.At(24, 76, .040f), Vector3.Normalize(new(.18f, .42f, 1)), .150f);
    }
}
