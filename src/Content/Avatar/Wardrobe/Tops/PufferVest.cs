/*
 * Builds a padded vest over sleeves painted in another colour, with buttons down the front.
 */
using System;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class PufferVest() : Top("top_puffer_vest", 0xF58C7E, 0xFFF1E0, 0xF6D98A)
{
    public override (string, int[])[] Variants => [("sky", [0x86B9E8, 0xFFF6EA, 0xFFFFFF]), ("olive", [0x8C9A5B, 0xFFF1DC, 0xF6D98A])];

    protected override void Make()
    {
        // Grown below by up to .017 in the middle of a roll and by -.003 at a seam; seams lie .074
        // apart, counted from 1.20, and the rolls fade out towards neck and arms.
        var plain = Tailor.Top(.036f, .030f, .060f, .058f, .046f);
        // filled rolls between the seams of the trunk
        var shape = Grow(plain, p => Smooth(1.560f, 1.525f, p.Y) * Smooth(.165f, .135f, MathF.Abs(p.X) - MathF.Max(1.42f - p.Y, 0) * .14f)
            * (1 - AvatarRig.BelowArmpit(p) * Smooth(-.065f, -.030f, AvatarRig.NearerToArm(new(MathF.Abs(p.X), p.Y, p.Z))))
            * (.020f * MathF.Sqrt(MathF.Abs(MathF.Sin((p.Y - 1.20f) / .074f * MathF.PI))) - .003f));
        var cloth = Cloth(shape, 1.200f, Hem.Roll(.010f), 1.86f, .062f, Hem.Knit(.030f, .008f, Colours[1], 16, deep: .034f));
        cloth.Budget = [3300, 1200, 420];
        cloth.Paint(Colours[1], Tailor.Sleeves(.06f));
        cloth.Open(Tailor.NeckHole(.080f, 1.565f), Hem.Roll(.018f, Colours[0]));
        // The same .074 as the rolls, which puts each button on a seam: the first at 1.495 against
        // 1.496.
        for (int i = 0; i < 4; i++)
            Button(shape, 0, 1.495f - i * .074f, .0105f, Colours[2], .9f);
    }
}
