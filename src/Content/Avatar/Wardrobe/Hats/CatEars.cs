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
        Add(new Strand(Scalp.Out, On(92, -4, .012f), On(90, 25, .012f), On(88, 58, .012f), On(0, 88, .012f), On(-88, 58, .012f), On(-90, 25, .012f), On(-92, -4, .012f)) { Root = band, Tip = band, Ridge = 0, Steps = 24 });
        for (int side = -1; side <= 1; side += 2)
        {
            var at = Scalp.At(86 * side, 56, .020f);
            var up = Vector3.Normalize(new(.42f * side, 1, -.02f));
            Vector4 Ear(float t, float half, float z) => new(at + up * t + new Vector3(0, 0, z), half);
            Add(new Strand(_ => Vector3.UnitZ, Ear(-.02f, .058f, 0), Ear(.035f, .056f, .002f), Ear(.085f, .036f, 0), Ear(.128f, .006f, -.006f)) { Root = band, Tip = band, Flat = .38f, Steps = 8 });
            var pink = Colour.Of(Colours[1]);
            Add(new Strand(_ => Vector3.UnitZ, Ear(.000f, .034f, .017f), Ear(.035f, .034f, .018f), Ear(.072f, .020f, .013f), Ear(.098f, .003f, .007f)) { Root = pink, Tip = pink, Flat = .25f, Steps = 6 });
        }
    }
}
