using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Wellies() : Footwear("shoes_wellies", 0xFFC93F, 0xFFFAF0, 0xE8604F)
{
    public override (string, int[])[] Variants => [("red", [0xE0564E, 0xFFF6EC, 0xFFD86B]), ("sea", [0x4FA9B8, 0xFFFAF0, 0xFFC93F])];

    protected override void Make()
    {
        Pair(new() { Rgb = Colours[0], SoleRgb = Colours[1], LiningRgb = Colours[1], Shine = .8f, Sole = .032f, Wide = .018f, SoleOut = .006f, Front = .116f, Back = .116f, OpenLong = .046f, OpenWide = .048f, Forward = -.028f, Shaft = .255f, ShaftWide = .014f, Edge = .011f });
        Socks(Colours[1], .295f, .006f);
        // a heart on the outer side of each
        for (int side = -1; side <= 1; side += 2)
        {
            var at = Tube.Around(.200f, MathF.PI / 2, .016f, side);
            for (int half = -1; half <= 1; half += 2)
                Add(new Strand(_ => new(side, 0, 0), new(at + new Vector3(0, .009f, .008f * half), .0085f), new(at + new Vector3(0, .001f, .006f * half), .0090f), new(at + new Vector3(0, -.015f, 0), .0020f))
                { Root = Colour.Of(Colours[2], .7f), Tip = Colour.Of(Colours[2], .7f), Flat = .4f, Ridge = 0, Steps = 4, Around = 6 });
        }
    }
}
