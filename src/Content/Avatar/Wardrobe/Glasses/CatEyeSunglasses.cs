/*
 * Shapes a lens whose rim swells around angle .95, reaching about .108 there, which draws one
 * corner out into a point.
 */
using System;

namespace Content.Avatar.Wardrobe;

sealed class CatEyeSunglasses() : Eyewear("glasses_cat_eye", 0x3E9C93, 0x2B5560)
{
    protected override void Make()
    {
        (Pane, PaneRgb, Thick) = (.68f, 0x2B4A56, .0080f);
        base.Make();
    }

    protected override float Rim(float angle) => .070f + .028f * MathF.Exp(-MathF.Pow((angle - .95f) / .42f, 2)) + .012f * MathF.Abs(MathF.Sin(angle));
}
