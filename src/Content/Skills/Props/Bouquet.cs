/*
 * Models a bouquet: a paper cone with a ribbon, eleven flowers in three tiers, and a flattened
 * cushion that fills the space beneath them. Make places the parts and calls Flower once for each
 * colour.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>Round flowers in paper, with a ribbon where the hand holds them.</summary>
sealed class Bouquet() : Prop("bouquet")
{
    public override float Grip => .024f;

    protected override void Make()
    {
        var paper = Fields.Loft(0, new(-.1f, .042f, .042f, 0), new(-.01f, .022f, .022f, 0), new(.08f, .08f, .08f, 0), new(.16f, .135f, .135f, 0));
        // The ribbon is the band within .011 of height .022, so from .011 to .033.
        Add(paper, 0xFFF1E0, new(-.16f, -.12f, -.16f), new(.16f, .19f, .16f), .008f, .1f, 1300)
            .Paint(0xF2776B, p => MathF.Abs(p.Y - .022f) - .011f, .4f);
        // A colour's index decides its place: 0 to 6 outside, 7 to 9 within, 10 on top. A twelfth
        // would land on the top one.
        int[] colours = [0xF7899B, 0xFFC94D, 0xB79CE8, 0xFFFFFF, 0xF2776B, 0xFFFFFF, 0xFFC94D, 0xF7899B, 0xFFFFFF, 0xB79CE8, 0xF2776B];
        for (int i = 0; i < colours.Length; i++)
        {
            // seven around, three within, one on top
            float turn = i < 7 ? i * MathF.Tau / 7 : i * MathF.Tau / 3 + .4f, out_ = i < 7 ? .102f : i < 10 ? .05f : 0;
            Flower(new(MathF.Cos(turn) * out_, i < 7 ? .185f : i < 10 ? .235f : .268f, MathF.Sin(turn) * out_), colours[i]);
        }
        Add(Fields.Ellipsoid(new(0, .165f, 0), new(.112f, .07f, .112f)), 0x63B58D, new(-.14f, .08f, -.14f), new(.14f, .25f, .14f), .01f, .1f, 240);
    }

    void Flower(Vector3 at, int colour)
    {
        var petals = new Field[6];
        // Five petals in a ring, and the sixth field is the ball in their middle.
        for (int i = 0; i < petals.Length; i++)
            petals[i] = i == 5 ? Fields.Sphere(at, .028f) : Fields.Ellipsoid(at + new Vector3(MathF.Cos(i * MathF.Tau / 5), 0, MathF.Sin(i * MathF.Tau / 5)) * .030f, new(.025f, .019f, .025f));
        var half = new Vector3(.065f, .045f, .065f);
        // The heart, .015 in radius, takes another colour on flowers that already have its usual
        // one, or it wouldn't show.
        Add(Fields.Blend(.006f, petals), colour, at - half, at + half, .006f, .2f, 380)
            .Paint(colour == 0xFFC94D ? 0xE59A3A : 0xFFC94D, p => new Vector2(p.X - at.X, p.Z - at.Z).Length() - .015f, .2f);
    }
}
