/*
 * Puts low slippers over short socks and gives each a face: two ears, two eyes and a nose. All of
 * these are placed from the foot's middle at .087, so a change there must be made in each place.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class BunnySlippers() : Footwear("shoes_bunny_slippers", 0xFBD3DC, 0xFFFFFF)
{
    public override (string, int[])[] Variants => [("white", [0xFFF9F2, 0xF9C9D4])];

    protected override void Make()
    {
        Socks(Colours[1], .170f);
        Pair(new() { Rgb = Colours[0], SoleRgb = Colours[1], LiningRgb = Deeper(.12f), Shine = .05f, Sole = .020f, Wide = .022f, Front = .086f, Back = .078f, OpenLong = .046f, OpenWide = .045f, Edge = .012f });
        for (int side = -1; side <= 1; side += 2)
        {
            for (int ear = -1; ear <= 1; ear += 2)
            {
                // Foot's middle plus the ear's own shift, .067 and .107 on the positive side.
                float x = .087f * side + .020f * ear;
                // The ears lean apart as they rise and taper to a .003 tip.
                Add(new Strand(_ => Vector3.UnitZ, new(x, .080f, .068f, .010f), new(x + .003f * ear, .108f, .060f, .0150f), new(x + .007f * ear, .138f, .050f, .0135f), new(x + .009f * ear, .152f, .046f, .003f))
                { Root = Colour.Of(Colours[0]), Tip = Colour.Of(Lighter()), Flat = .5f, Steps = 6 });
                Add(new Ball(new(.087f * side + .018f * ear, .074f, .101f), Vector3.UnitZ, .0052f) { Colour = Colour.Of(0x4A2E35, .8f), Small = true });
            }
            // Its colour is fixed, as is that of the eyes, and does not follow the variants.
            Add(new Ball(new(.087f * side, .064f, .119f), Vector3.UnitZ, .0060f) { Colour = Colour.Of(0xF28A9C, .5f), Small = true });
        }
    }
}
