/*
 * Shapes a rounded rectangle as a superellipse: the rim is .068 at angle 0 and .088 at a quarter
 * turn; a higher exponent sharpens the corners.
 */
using System;

namespace Content.Avatar.Wardrobe;

sealed class SquareGlasses() : Eyewear("glasses_square", 0x4A3A44)
{
    protected override void Make()
    {
        Thick = .0085f;
        base.Make();
    }

    protected override float Rim(float angle)
    {
        float x = MathF.Abs(MathF.Sin(angle)) / .088f, y = MathF.Abs(MathF.Cos(angle)) / .068f;
        return 1 / MathF.Pow(MathF.Pow(x, 4.5f) + MathF.Pow(y, 4.5f), 1 / 4.5f);
    }
}
