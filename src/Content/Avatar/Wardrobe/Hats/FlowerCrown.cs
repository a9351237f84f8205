/*
 * Lays a band over the head and sets nine flowers along it, with six leaves halfway between
 * neighbours. Both rows drop towards the sides with the square of their distance from the middle.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class FlowerCrown() : HeadBand("hat_flower_crown", 0x7FAE72, 0xFFFFFF, 0xF7A8B8, 0xFFC94D)
{
    public override (string, int[])[] Variants => [("meadow", [0x7FAE72, 0xB9A4EC, 0xFFE08A, 0xFFF8EC])];

    protected override void Make()
    {
        Band(.013f, .1f);
        for (int i = -4; i <= 4; i++)
        {
            float x = i * 17;
            // Even steps get the large flowers in one colour, odd steps small ones in another.
            bool isLarge = i % 2 == 0;
            // At the ends, x is 68 and the height falls from 73 to about 41 degrees.
            Flower(Scalp.At(x, 73 - x * x * .0070f, .048f), Scalp.Direction(x, 62 - x * x * .0070f), isLarge ? .030f : .021f, Colours[isLarge ? 1 : 2]);
        }
        for (int i = -5; i <= 5; i += 2)
        {
            var at = Scalp.At(i * 8.5f, 78 - i * i * .50f, .036f);
            var to = Scalp.At(i * 8.5f + 3, 90 - i * i * .50f, .046f);
            Add(new Strand(Scalp.Out, new(at, .006f), new((at + to) / 2, .013f), new(to, .002f)) { Root = Colour.Of(Colours[0]), Tip = Colour.Of(Lighter(.35f)), Flat = .3f, Steps = 4, Around = 6 });
        }
    }

    void Flower(Vector3 at, Vector3 out_, float size, int petals)
    {
        // side and up span the plane of the petals, so out_ must not be vertical.
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, out_));
        var up = Vector3.Cross(out_, side);
        for (int i = 0; i < 5; i++)
        {
            float a = i * MathF.Tau / 5;
            Add(new Ball(at + (side * MathF.Cos(a) + up * MathF.Sin(a)) * size * .78f, out_, size * .60f) { Colour = Colour.Of(petals, .1f), Squash = .45f, Small = true });
        }
        // The centre takes another palette entry than the petals.
        Add(new Ball(at + out_ * size * .16f, out_, size * .42f) { Colour = Colour.Of(petals == Colours[1] ? Colours[3] : Colours[1], .2f), Squash = .7f, Small = true });
    }
}
