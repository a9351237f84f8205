/*
 * Draws each wing from one curve, Arm, where t runs from 0 at the back to 1 at the outer end. Row
 * hangs a fan of feathers from it three times, each row shorter, less tinted and farther back than
 * the one before, so seen from behind it covers the roots of the longer feathers. A last strand
 * follows the same curve as the wing's upper edge.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>Three rows of feathers on each side, the longest outermost.</summary>
sealed class FeatherWings() : BackWear("back_wings", 0xFFFDF8, 0xF5A9BC)
{
    public override (string, int[])[] Variants => [("sky", [0xEAF4FF, 0x8FB8E6]), ("night", [0x55507E, 0xB79CE8]), ("gold", [0xFFF3D0, 0xF2B84A])];

    protected override void Make()
    {
        for (int side = -1; side <= 1; side += 2)
        {
            // the arm of the wing: up, out, and a little back
            Vector3 Arm(float t) => new((.022f + .330f * t) * side, 1.400f + .330f * MathF.Sin(t * 1.75f), Behind + .010f - .105f * MathF.Sqrt(t));
            Row(10, .27f, .260f, .046f, 0, 1, 0);
            Row(9, .17f, .150f, .043f, .012f, .6f, .04f);
            Row(8, .09f, .070f, .038f, .024f, .25f, .08f);
            var down = Colour.Of(Colours[0], .1f);
            Vector4 On(float t, float half) => new(Arm(t) + new Vector3(0, .004f, -.012f), half);
            Add(new Strand(_ => -Vector3.UnitZ, On(0, .020f), On(.25f, .032f), On(.5f, .036f), On(.75f, .034f), On(1, .012f)) { Root = down, Tip = down, Flat = .7f, Ridge = 0, Steps = 12, Around = 8 });

            // Feathers turn outwards along the arm: the first hang down, the last point aside.
            void Row(int count, float length, float more, float half, float over, float tinted, float shift)
            {
                for (int i = 0; i < count; i++)
                {
                    // Feathers sit at the middles of equal steps, and shift narrows their span
                    // round .5. In the first row t goes from .05 to .95, turn from about 9 to 61
                    // degrees, and the length peaks near .53 at i = 6.
                    float t = (i + .5f) / count * (1 - shift) + shift * .5f, turn = .10f + t * 1.02f, far = length + more * MathF.Sin(t * 2.4f);
                    var at = Arm(t);
                    var way = new Vector3(MathF.Sin(turn) * side, -MathF.Cos(turn), -.06f);
                    var bend = new Vector3(.03f * side, .02f, 0);
                    var tip = Vector4.Lerp(Colour.Of(Colours[0], .1f), Colour.Of(Colours[1], .1f), tinted * .9f);
                    // The bend grows with s squared, so the root stays on the arm while the tip
                    // curls out. The .0016 per feather keeps neighbours out of one plane.
                    Vector4 Key(float s, float h) => new(at + way * (far * s) + bend * (s * s) - new Vector3(0, 0, over + .0016f * i), half * h);
                    Add(new Strand(_ => -Vector3.UnitZ, Key(0, .5f), Key(.3f, .95f), Key(.65f, 1.08f), Key(.9f, .75f), Key(1, .12f)) { Root = Colour.Of(Colours[0], .1f), Tip = tip, Flat = .20f, Ridge = .6f, Steps = 8, Around = 8 });
                }
            }
        }
    }
}
