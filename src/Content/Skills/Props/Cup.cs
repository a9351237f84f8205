/*
 * Models a mug as one hollowed body with three paints and a ring for its handle. Make adds both
 * solids, and Prop builds them into one mesh when the model is first asked for.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Skills.Props;

/// <summary>A mug of cocoa with a heart on it.</summary>
sealed class Cup() : Prop("cup")
{
    public override float Grip => .045f;

    protected override void Make()
    {
        var body = Fields.Loft(0, new(-.062f, .036f, .036f, 0), new(-.05f, .043f, .043f, 0), new(.02f, .047f, .047f, 0), new(.062f, .049f, .049f, 0));
        var inside = Fields.Loft(0, new(.04f, .041f, .041f, 0), new(.08f, .043f, .043f, 0));
        // The inside reaches up to y = .08, past the rim at .062, so the cut opens the top. Its
        // floor at .04 lies within the brown disc's .037 to .045.
        Add(Fields.Cut(Fields.Grow(body, .002f), inside, .003f), 0xF2776B, new(-.07f, -.08f, -.07f), new(.07f, .08f, .07f), .005f, .4f, 1500)
            .Paint(0xFFF7F1, Fields.Above(.047f), .4f)
            .Paint(0xFFF7F1, p => p.Z > 0 ? 1 : MathF.Max(MathF.Abs(p.X) + MathF.Abs(p.Y + .006f) - .022f, -1), .4f)
            .Paint(0x6B4030, p => MathF.Max(new Vector2(p.X, p.Z).Length() - .0405f, MathF.Abs(p.Y - .041f) - .004f), .6f);
        Add(Fields.Torus(new(.058f, 0, -.01f), Vector3.UnitZ, .026f, .007f), 0xF2776B, new(.02f, -.04f, -.03f), new(.1f, .04f, .02f), .005f, .4f, 260);
    }
}
