/*
 * Makes a pair of shafted boots over socks; the socks' .300 exceeds the shaft's .255, and they
 * share the lining's colour.
 */
namespace Content.Avatar.Wardrobe;

sealed class Boots() : Footwear("shoes_boots", 0xB97A4E, 0xFFF4DF)
{
    public override (string, int[])[] Variants => [("red", [0xD65A52, 0xFFF4DF]), ("ink", [0x463C48, 0xE8DCE0])];

    protected override void Make()
    {
        Pair(new() { Rgb = Colours[0], SoleRgb = 0x5B3A2C, LiningRgb = Colours[1], Shine = .45f, Sole = .030f, Wide = .014f, Front = .112f, Back = .116f, OpenLong = .044f, OpenWide = .046f, Forward = -.030f, Shaft = .255f, ShaftWide = .012f, Edge = .006f });
        Socks(Colours[1], .300f, .006f);
    }
}
