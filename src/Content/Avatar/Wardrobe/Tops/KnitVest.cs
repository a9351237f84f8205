/*
 * Builds a knitted vest and shirt sleeves as one solid told apart by paint, then adds a piece of
 * shirt in the neck, a collar and a button. The paint goes on in layers, each covering what lies
 * below it.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>Knitted, with a row of diamonds, over a shirt.</summary>
sealed class KnitVest() : Top("top_knit_vest", 0xF7E8CF, 0xFFFFFF, 0x5F8F7B, 0xE8836B)
{
    public override (string, int[])[] Variants => [("navy", [0x46587F, 0xFFFDF8, 0xF5E3C4, 0xE8836B]), ("plum", [0xB98BB5, 0xFFFDF8, 0xFFF1E0, 0x6B4C73])];

    protected override void Make()
    {
        var shape = Tailor.Top(.034f, .028f, .062f, .058f, .046f);
        var knit = Cloth(shape, 1.195f, Hem.Knit(.034f, .010f, Colours[2], 30), 1.86f, .060f, Hem.Turned(.028f, .006f, Colours[1]));
        knit.Budget = [3400, 1300, 560];
        // diamonds go around the body, between two lines
        float Around(Vector3 p) => MathF.Atan2(p.X, p.Z + .02f) / MathF.Tau * 14;
        // Negative inside a diamond. With size 1 it reaches .044 up and down, and halfway between
        // neighbours at mid-height the sum is .95, so the diamonds just touch; .42 gives the small
        // ones inside.
        Field Diamonds(float size) => p => (MathF.Abs(Around(p) - MathF.Round(Around(p))) * 1.9f + MathF.Abs(p.Y - 1.345f) / .044f - size) * .024f;
        knit.Paint(Colours[2], Diamonds(1));
        knit.Paint(Colours[3], Diamonds(.42f));
        // Two lines, .064 above and below the middle of the row: at 1.409 and 1.281.
        knit.Paint(Colours[2], p => MathF.Abs(MathF.Abs(p.Y - 1.345f) - .064f) - .0070f);
        knit.Paint(Colours[2], Tailor.Sleeves(.035f));
        // Begins further out than the paint before it, and leaves that as an edge around the
        // armhole.
        knit.Paint(Colours[1], Tailor.Sleeves(.085f));
        Field vee = p => p.Z < -.01f ? .1f : MathF.Abs(p.X) - (p.Y - 1.455f) * .52f;
        knit.Open(p => MathF.Min(vee(p), Tailor.NeckHole(.080f, 1.560f)(p)), Hem.Roll(.0085f, Colours[2]));
        Shade(knit, Fields.Cut(shape, vee));
        var shirt = Add(new Solid(Tailor.Top(.012f, .012f, .045f, .04f, .03f, folds: false), Colours[1], new(-.13f, 1.40f, -.14f), new(.13f, 1.66f, .14f)) { Cell = .009f, Budget = [500, 200, 90] });
        // The V ends at 1.455, so this cut .030 lower stays hidden.
        shirt.Open(Fields.Below(1.425f));
        shirt.Open(p => .112f - MathF.Abs(p.X));
        shirt.Open(Tailor.NeckHole(.074f, 1.575f));
        // two pointed halves lie over the neck of the vest
        Field collar = p => MathF.Max(MathF.Max(new Vector2(MathF.Abs(p.X) - .030f, p.Z - .004f).Length() - .084f, 1.520f - p.Y), p.Z > 0 ? .004f + MathF.Max(1.575f - p.Y, 0) * .35f - MathF.Abs(p.X) : -.01f);
        Layer(shape, Colours[1], collar, new(-.15f, 1.49f, -.13f), new(.15f, 1.67f, .13f), .011f, 640).Open(Tailor.NeckHole(.070f, 1.580f), Hem.Roll(.006f));
        Button(Tailor.Top(.012f, .012f, .045f, .04f, .03f, folds: false), 0, 1.510f, .0070f, Colours[3]);
    }
}
