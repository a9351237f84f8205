/*
 * Cuts shorts from one trouser field and sets a pocket and its flap on the same field, so both
 * follow the leg.
 */
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class CargoShorts() : Legwear("bottom_cargo_shorts", 0x6C8C6A, 0x5D7B5C, 0xFFF4DF)
{
    public override (string, int[])[] Variants => [("sand", [0xDCC09A, 0xC9AC86, 0x8A6A4E]), ("grey", [0x8C8A96, 0x7A7884, 0xFFF6E8])];

    protected override void Make()
    {
        var shape = Tailor.Trousers(.018f, .104f, .106f, .09f);
        var cloth = Legs(shape, .800f, Hem.Turned(.030f, .007f, lining: .09f, deep: .064f));
        cloth.Paint(Colours[2], Stencils.Band(1.225f, 1.30f));
        Patch(shape, Deeper(.12f), new(.190f, .955f, -.010f), new(.050f, .050f, .044f), .014f, .012f, both: true);
        // The flap is centred .037 above the pocket and is longer in Z, so it reads as a lid.
        Patch(shape, Colours[0], new(.196f, .992f, -.010f), new(.050f, .014f, .048f), .019f, .008f, both: true);
    }
}
