/*
 * Builds a short-sleeved blouse with puffed sleeves, a round collar as a layer of its own and a
 * bow at the neck.
 */
using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar.Wardrobe;

sealed class PuffBlouse() : Top("top_puff_blouse", 0xCDB8F0, 0xFFFDF8, 0x8E6FC9)
{
    public override (string, int[])[] Variants => [("blush", [0xF8C3C4, 0xFFFDF8, 0xE0647A]), ("cream", [0xFFF1DC, 0xFFFFFF, 0x5E8FC9])];

    internal override (string, Print, int[])[] Prints => [("cherries", Print.Cherries(0xE2494F, 0x5E9A5A), [0xFFF9EF, 0xFFFFFF, 0xE2494F])];

    protected override void Make()
    {
        var puff = Mirror(Ellipsoid(BodyShape.At(.36f, 0), new(.070f, .074f, .072f)));
        // The puffs are blended into the top first, so cloth, collar and bow all work from the
        // same field.
        var shape = Tailor.FreeArms(Blend(.030f, Tailor.Top(.030f, .016f, .052f, .046f, .04f, end: .78f), puff));
        var cloth = Cloth(shape, 1.185f, Hem.Plain(), .78f, .070f, Hem.Roll(.008f, Colours[1]), Tailor.Trunk(.030f, .016f));
        cloth.Open(Tailor.NeckHole(.070f, 1.575f));
        // two rounded halves that meet in front
        Field collar = p => MathF.Max(MathF.Max(new Vector2(MathF.Abs(p.X) - .046f, p.Z - .004f).Length() - .080f, 1.500f - p.Y), p.Z > 0 ? .003f - MathF.Abs(p.X) : -.01f);
        // The collar gets its own neck hole, a little narrower and higher than that of the blouse,
        // so it covers that edge.
        Layer(shape, Colours[1], collar, new(-.15f, 1.48f, -.12f), new(.15f, 1.66f, .13f), .008f, 700).Open(Tailor.NeckHole(.068f, 1.580f), Hem.Roll(.005f));
        Bow(Colours[2], shape.Front(0, 1.520f), Vector3.Normalize(new(0, .25f, 1)), .036f);
    }
}
