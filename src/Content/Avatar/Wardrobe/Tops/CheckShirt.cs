/*
 * Builds a short-sleeved shirt with a painted check, a collar in a layer of its own and a row of
 * buttons. The check comes from two sets of bars, and the plain front strip is painted last to
 * cover it.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class CheckShirt() : Top("top_check_shirt", 0xFFF8F0, 0xF6B0A8, 0xE8705F)
{
    public override (string, int[])[] Variants => [("sky", [0xFFFDF8, 0xB5D3F0, 0x6E9FD4]), ("mint", [0xFFFDF4, 0xB8E0CC, 0x66B294])];

    protected override void Make()
    {
        var shape = Tailor.Top(.040f, .018f, .058f, .060f, .05f, end: .88f);
        var shirt = Cloth(shape, 1.160f, Hem.Plain(), .88f, .062f, Hem.Turned(.022f, .006f, Colours[1]), Tailor.Trunk(.040f, .018f));
        shirt.Budget = [4200, 1900, 900];
        const float each = .058f;
        // Negative over the middle half of each unit, from .25 to .75, so level bars and their
        // gaps are equal: .029 each.
        static float Bar(float at) => (MathF.Abs(at - MathF.Floor(at) - .5f) - .25f) * each;
        // upright lines go around the body, those across are level
        Field across = p => Bar(p.Y / each), upright = p => Bar(MathF.Atan2(p.X, p.Z + .02f) / MathF.Tau * 14);
        // Either set of bars gives the pale colour; both at once, below, the strong one. Fourteen
        // upright bars, a whole number, meet without a break at the back.
        shirt.Paint(Colours[1], p => MathF.Min(across(p), upright(p)));
        shirt.Paint(Colours[2], p => MathF.Max(across(p), upright(p)));
        shirt.Paint(Colours[0], p => p.Z < 0 ? .1f : MathF.Abs(p.X) - .013f);
        shirt.Open(Tailor.NeckHole(.074f, 1.565f));
        Field collar = p => MathF.Max(MathF.Max(new Vector2(MathF.Abs(p.X) - .034f, p.Z - .004f).Length() - .084f, 1.505f - p.Y), p.Z > 0 ? .004f + MathF.Max(1.570f - p.Y, 0) * .30f - MathF.Abs(p.X) : -.01f);
        Layer(shape, Colours[0], collar, new(-.15f, 1.48f, -.13f), new(.15f, 1.67f, .13f), .009f, 640).Open(Tailor.NeckHole(.070f, 1.572f), Hem.Roll(.006f));
        for (int i = 0; i < 5; i++)
            Button(shape, 0, 1.480f - i * .062f, .0085f, Colours[2]);
    }
}
