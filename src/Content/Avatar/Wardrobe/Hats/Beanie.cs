/*
 * Makes a ribbed cap with a turned-up knitted edge and a pompon of sixteen small balls on top.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Beanie() : Headgear("hat_beanie", 0xF5B84F, 0xFFF4E0)
{
    public override (string, int[])[] Variants => [("rose", [0xF09AA8, 0xFFF7F2]), ("blue", [0x6C96CF, 0xFFFFFF])];

    protected override void Make()
    {
        // knitted: soft ridges run up to the pompon
        Field knit = Fields.Grow(Fields.Ellipsoid(new(0, 2.060f, -.030f), new(.262f, .222f, .255f)), p => .0035f * MathF.Cos(MathF.Atan2(p.X, p.Z + .03f) * 22));
        Crown(.030f, 1.985f, 2.065f, Hem.Knit(.062f, .016f, null, 46, .02f), knit);
        var top = new Vector3(0, 2.302f, -.035f);
        for (int i = 0; i < 16; i++)
        {
            // A golden-angle spiral spreads the balls evenly; the half step keeps them off the
            // poles.
            float up = MathF.Asin(1 - 2 * (i + .5f) / 16), around = i * 2.39996f;
            var d = new Vector3(MathF.Cos(up) * MathF.Sin(around), MathF.Sin(up), MathF.Cos(up) * MathF.Cos(around));
            Add(new Ball(top + d * .034f, d, .030f) { Colour = Colour.Of(Colours[1], .02f), Low = true });
        }
    }
}
