/*
 * Shapes a heart lens: the rim is .060 at the notch (angle 0), about .092 at the lobes and .094 at
 * the tip (angle pi).
 */
using System;

namespace Content.Avatar.Wardrobe;

sealed class HeartSunglasses() : Eyewear("glasses_heart", 0xF2647A, 0xF59AA8)
{
    protected override void Make()
    {
        (Pane, PaneRgb, Thick) = (.62f, 0xE8506C, .0078f);
        base.Make();
    }

    protected override float Rim(float angle)
    {
        float s = MathF.Abs(angle) / MathF.PI;
        return .060f + .036f * MathF.Sin(MathF.Min(s * 1.75f, 1) * MathF.PI) * (1 - s * .4f) + .034f * MathF.Pow(s, 7);
    }
}
