/*
 * Builds a pair of trainers over socks, then lays laces and side stripes on both feet. Pair
 * returns the shoe, and its On turns places on the surface into points, so the bands follow the
 * shoe when its measures change.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Sneakers() : Footwear("shoes_sneakers", 0xFFFDF8, 0xF2776B, 0xFFD766)
{
    public override (string, int[])[] Variants => [("sky", [0xFFFDF8, 0x6FA8E2, 0xFFFFFF]), ("ink", [0x4A4152, 0xFFC94D, 0xFFF6E8])];

    protected override void Make()
    {
        Socks(Colours[0], .200f);
        var shoe = Pair(new() { Rgb = Colours[0], HeelRgb = Colours[1], ToeRgb = 0xFBE6CF, SoleRgb = 0xFFF8EE, Sole = .034f, Wide = .015f, SoleOut = .006f, Front = .096f, Back = .104f, OpenLong = .048f, OpenWide = .043f, Edge = .008f, Forward = -.024f });
        for (int side = -1; side <= 1; side += 2)
        {
            for (int i = 0; i < 3; i++)
            {
                // Three laces lie at .56, .71 and .86.
                float up = .56f + i * .15f;
                Band(Colours[2], .0048f, shoe.On(-.62f, up, side, .001f), shoe.On(-.30f, up, side, .003f), shoe.On(.30f, up, side, .003f), shoe.On(.62f, up, side, .001f));
            }
            for (int i = 0; i < 2; i++)
                Band(Colours[1], .0055f, shoe.On(1.25f + i * .22f, .10f, side, .0005f), shoe.On(1.40f + i * .22f, .45f, side, .001f), shoe.On(1.62f + i * .22f, .86f, side, .0005f));
        }

        void Band(int rgb, float half, params Vector3[] points)
        {
            // Normals point away from a spot inside the foot, which keeps each flat band lying
            // against the shoe. The side comes from the first point, so its X must not be zero.
            var middle = new Vector3(.087f * System.MathF.Sign(points[0].X), .02f, .01f);
            Add(new Strand(p => Vector3.Normalize(p - middle), System.Array.ConvertAll(points, p => new Vector4(p, half)))
            { Root = Colour.Of(rgb), Tip = Colour.Of(rgb), Flat = .55f, Ridge = 0, Steps = 5, Around = 6 });
        }
    }
}
