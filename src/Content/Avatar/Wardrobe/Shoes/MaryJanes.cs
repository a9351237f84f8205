/*
 * Builds low shoes with one strap over short socks; shoe and strap take the first colour and the
 * socks the second, in the default set and in both variants.
 */
namespace Content.Avatar.Wardrobe;

sealed class MaryJanes() : Footwear("shoes_mary_janes", 0x7A3F50, 0xFFFDF8)
{
    public override (string, int[])[] Variants => [("black", [0x3B3038, 0xFFFDF8]), ("rose", [0xF09AA8, 0xFFFFFF])];

    protected override void Make()
    {
        Socks(Colours[1], .50f);
        Pair(new() { Rgb = Colours[0], SoleRgb = 0x4A2A36, Shine = .6f, Front = .050f, Back = .082f, Wide = .014f, OpenWide = .050f, OpenLong = .066f, Forward = -.014f });
        Strap(Colours[0], .016f, button: 0xF6D98A);
    }
}
