using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Sneakers() : Footwear("shoes_sneakers", 0xFFFDF8, 0xF2776B, 0xFFD766)
{
    protected override void Make()
    {
        Socks(Colours[0], .200f).Stripes = [];
        Pair(new() { Rgb = Colours[0], HeelRgb = Colours[1], ToeRgb = 0xFFF3DE, SoleRgb = 0xFFF8EE, Sole = .034f, Wide = .015f, SoleOut = .006f, Front = .096f, Back = .104f, OpenLong = .048f, OpenWide = .043f, Edge = .008f, Forward = -.024f });
        for (int side = -1; side <= 1; side += 2)
            for (int i = 0; i < 3; i++)
            {
                float z = .028f + i * .020f, y = .094f - i * .0095f;
                Add(new Strand(_ => Vector3.Normalize(new(0, 1, .35f)), new((.086f - .024f) * side, y - .003f, z, .0045f), new(.086f * side, y + .004f, z, .0050f), new((.086f + .024f) * side, y - .003f, z, .0045f))
                { Root = Colour.Of(Colours[2]), Tip = Colour.Of(Colours[2]), Flat = .8f, Ridge = 0, Steps = 4, Around = 6 });
            }
    }
}
