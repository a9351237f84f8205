/*
 * Stacks three overlapping frills and a smooth waistband over a pair of shorts.
 */
namespace Content.Avatar.Wardrobe;

/// <summary>Three frills, from light to dark.</summary>
sealed class TieredSkirt() : Skirt("bottom_tiered_skirt", 0xFFE2C4, 0xFBB8A0, 0xEE8580)
{
    public override (string, int[])[] Variants => [("sea", [0xD5F0E6, 0x93D2CB, 0x5AA9B8]), ("berry", [0xF3DDF2, 0xCFA3D8, 0x9468B0])];

    protected override void Make()
    {
        Add(Shorts(Colours[1]));
        Add(new Flare(Colours[2], new(1.050f, .182f, .152f, -.020f), new(.965f, .214f, .182f, -.018f), new(.840f, .250f, .218f, -.014f)) { Pleats = 16, PleatDepth = .020f });
        // Its hem at .950 hangs .10 below the top of the lowest frill, 1.050, which hides that
        // edge; the next frill overlaps this one by the same .10.
        Add(new Flare(Colours[1], new(1.170f, .150f, .120f, -.023f), new(1.080f, .196f, .164f, -.020f), new(.950f, .236f, .204f, -.016f)) { Pleats = 14, PleatDepth = .018f });
        Add(new Flare(Colours[0], new(1.258f, .125f, .099f, -.021f), new(1.195f, .150f, .118f, -.024f), new(1.070f, .214f, .182f, -.020f)) { Pleats = 12, PleatDepth = .016f });
        // With no pleat depth this is a flat band, from 1.268 to 1.238, over the upper frill's top
        // at 1.258.
        Add(new Flare(Colours[2], new(1.268f, .124f, .098f, -.021f), new(1.238f, .134f, .106f, -.022f)) { Pleats = 8, PleatDepth = 0 });
    }
}
