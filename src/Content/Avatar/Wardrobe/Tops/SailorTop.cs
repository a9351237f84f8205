/*
 * Builds a short-sleeved top with a square-backed collar, a stripe along the collar's edge and a
 * bow where its tips meet.
 */
using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class SailorTop() : Top("top_sailor", 0xFFFCF5, 0x3F5687, 0xEE5F66)
{
    public override (string, int[])[] Variants => [("rose", [0xFFFCF5, 0xE88FA0, 0x5B6FA8])];

    protected override void Make()
    {
        var shape = Tailor.Top(.034f, .019f, .058f, .056f, .046f, end: .78f);
        var cloth = Cloth(shape, 1.190f, Hem.Plain(), .78f, .060f, Hem.Turned(.022f, .006f, Colours[1]), Tailor.Trunk(.034f, .019f));
        cloth.Open(Tailor.NeckHole(.076f, 1.545f));
        // a square on the back, two tips in front
        Field outline = p => p.Z < -.015f
            ? MathF.Max(MathF.Abs(p.X) - .098f, 1.425f - p.Y)
            : MathF.Max(MathF.Abs(p.X) - .016f - (p.Y - 1.455f) * .95f, MathF.Abs(p.X) - .098f);
        var collar = Layer(shape, Colours[1], outline, new(-.16f, 1.40f, -.16f), new(.16f, 1.68f, .14f), .008f, 1100);
        // Made finer because the stripe painted next is only .0096 wide.
        collar.Cell = .0052f;
        // Follows the outline .017 inside its edge, by using the outline's own field; moving the
        // outline moves the stripe.
        collar.Paint(Colours[0], p => MathF.Abs(outline(p) + .017f) - .0048f);
        collar.Open(Tailor.NeckHole(.072f, 1.550f), Hem.Roll(.005f));
        Bow(Colours[2], shape.Front(0, 1.462f) + new Vector3(0, 0, .006f), Vector3.UnitZ, .050f);
    }
}
