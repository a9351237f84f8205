/*
 * Builds high boots whose sole and lining share the second colour with the socks, which reach
 * .295, above the .255 of the shaft, so that a rim of sock shows.
 */
namespace Content.Avatar.Wardrobe;

sealed class Wellies() : Footwear("shoes_wellies", 0xFFC93F, 0xFFFAF0)
{
    public override (string, int[])[] Variants => [("red", [0xE0564E, 0xFFF6EC]), ("sea", [0x4FA9B8, 0xFFFAF0])];

    protected override void Make()
    {
        Pair(new() { Rgb = Colours[0], SoleRgb = Colours[1], LiningRgb = Colours[1], Shine = .8f, Sole = .032f, Wide = .018f, SoleOut = .006f, Front = .116f, Back = .116f, OpenLong = .046f, OpenWide = .048f, Forward = -.028f, Shaft = .255f, ShaftWide = .014f, Edge = .011f });
        Socks(Colours[1], .295f, .006f);
    }
}
