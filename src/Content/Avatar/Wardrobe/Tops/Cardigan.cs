/*
 * Builds a knitted cardigan with an open neck and, inside it, only the piece of shirt that the
 * opening shows.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class Cardigan() : Top("top_cardigan", 0x93B48B, 0xFFF8EA, 0x7A5A45)
{
    public override (string, int[])[] Variants => [("rose", [0xE9A0A8, 0xFFF8F0, 0x8A5560]), ("butter", [0xF7DC9A, 0xFFFDF4, 0xA67C4E])];

    protected override void Make()
    {
        var shape = Tailor.Top(.040f, .030f, .064f, .062f, .048f);
        var cloth = Knitwear(shape, 1.175f, 1.85f, .062f);
        // Negative inside the V: it starts at 1.395 and at 1.495 reaches .048 to each side. The
        // fixed .1 keeps the back out.
        Field vee = p => p.Z < -.01f ? .1f : MathF.Abs(p.X) - (p.Y - 1.395f) * .48f;
        // Joined into one opening, so that one rolled edge runs around both.
        cloth.Open(p => MathF.Min(vee(p), Tailor.NeckHole(.080f, 1.560f)(p)), Hem.Roll(.0085f, Colours[1]));
        cloth.Paint(Colours[1], p => p.Z < 0 || p.Y > 1.40f ? .1f : MathF.Abs(p.X) - .012f);
        Shade(cloth, Fields.Cut(shape, vee));
        for (int i = 0; i < 4; i++)
            Button(shape, 0, 1.375f - i * .050f, .0095f, Colours[2]);
        var shirt = Add(new Solid(Tailor.Top(.012f, .012f, .045f, .04f, .03f, folds: false), Colours[1], new(-.13f, 1.36f, -.14f), new(.13f, 1.66f, .14f)) { Cell = .009f, Budget = [500, 200, 90] });
        // Cut .020 below the tip of the V, so the edge stays hidden.
        shirt.Open(Fields.Below(1.375f));
        shirt.Open(p => .112f - MathF.Abs(p.X));
        shirt.Open(Tailor.NeckHole(.074f, 1.575f), Hem.Roll(.006f));
        Patch(shape, Deeper(), new(.082f, 1.255f, .11f), new(.034f, .032f, .05f), .006f, .010f, both: true);
    }
}
