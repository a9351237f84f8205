/*
 * Layers a short outer flare over a lower one, above shorts, and closes both with a waistband.
 */
namespace Content.Avatar.Wardrobe;

sealed class TulleSkirt() : Skirt("bottom_tulle_skirt", 0xC9B5EE, 0xE6DAFA, 0x9C82D4)
{
    public override (string, int[])[] Variants => [("rose", [0xF6BBC6, 0xFFE4E8, 0xE07F94]), ("sea", [0x9AD6D0, 0xD8F2EE, 0x56A8A2])];

    protected override void Make()
    {
        Add(Shorts(Colours[1]));
        Add(new Flare(Colours[1], new(1.060f, .178f, .148f, -.020f), new(.98f, .205f, .176f, -.018f), new(.86f, .235f, .205f, -.014f)) { Pleats = 14, PleatDepth = .026f });
        // This hem ends at .915 and the layer beneath at .86, so .055 of the paler colour shows
        // below it.
        Add(new Flare(Colours[0], new(1.250f, .125f, .099f, -.021f), new(1.190f, .143f, .112f, -.024f), new(1.09f, .205f, .172f, -.020f), new(.915f, .246f, .212f, -.014f)) { Pleats = 12, PleatDepth = .028f });
        Add(new Flare(Colours[2], new(1.268f, .123f, .097f, -.021f), new(1.236f, .134f, .106f, -.022f)) { Pleats = 8, PleatDepth = 0 });
    }
}
