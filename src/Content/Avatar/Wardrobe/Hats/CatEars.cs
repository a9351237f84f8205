/*
 * Runs a thin band over the head from ear to ear and sets two cat ears on it, each a dark strand
 * with a smaller pink one in front.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class CatEars() : HeadWear("hat_cat_ears", "hat", 0x4B3B46, 0xF7A8B8)
{
    public override (string, int[])[] Variants => [("white", [0xFFF8F2, 0xF7A8B8])];

    protected override void Make()
    {
        Vector4 On(float x, float up, float half) => new(Scalp.At(x, up, .030f), half);
        var band = Colour.Of(Colours[0], .3f);
        Add(new Strand(Scalp.Out, On(92, -4, .012f), On(84, 25, .012f), On(62, 54, .012f), On(0, 74, .012f), On(-62, 54, .012f), On(-84, 25, .012f), On(-92, -4, .012f)) { Root = band, Tip = band, Ridge = 0, Steps = 24 });
        for (int side = -1; side <= 1; side += 2)
        {
            // before buns and high enough for curls
            var at = Scalp.At(50 * side, 59, .030f);
            // Leans each ear outward, mirrored by side.
            var up = Vector3.Normalize(new(.34f * side, 1, .04f));
            // t is the distance along the ear, z a shift towards the front; the outer ear starts
            // at -.02, sunk into the band.
            Vector4 Ear(float t, float half, float z) => new(at + up * t + new Vector3(0, 0, z), half);
            Add(new Strand(_ => Vector3.UnitZ, Ear(-.02f, .064f, 0), Ear(.050f, .064f, .002f), Ear(.115f, .040f, 0), Ear(.168f, .006f, -.006f)) { Root = band, Tip = band, Flat = .30f, Steps = 8 });
            var pink = Colour.Of(Colours[1]);
            // Ends at .132 against .168 and is narrower, so a dark border stays around it.
            Add(new Strand(_ => Vector3.UnitZ, Ear(.010f, .036f, .022f), Ear(.050f, .038f, .024f), Ear(.100f, .022f, .018f), Ear(.132f, .003f, .008f)) { Root = pink, Tip = pink, Flat = .25f, Steps = 6 });
        }
    }
}
