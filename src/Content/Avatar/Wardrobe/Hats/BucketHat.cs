/*
 * Builds the crown with a painted stripe, a sloping brim around it and a daisy on the front. The
 * brim is tilted about its own middle, while the daisy is placed by hand on the crown.
 */
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

sealed class BucketHat() : Headgear("hat_bucket", 0x9CCB8F, 0xFFF9EC, 0xFFD05E)
{
    public override (string, int[])[] Variants => [("sun", [0xFFD77A, 0xFFFDF4, 0xF2776B]), ("denim", [0x7FA3D1, 0xFFF9EC, 0xFFD05E])];

    protected override void Make()
    {
        Crown(.030f, 2.02f, 2.05f, Hem.Roll(.006f), Fields.Ellipsoid(new(0, 2.15f, -.02f), new(.20f, .115f, .20f))).Paint(Colours[1], Stencils.Band(2.075f, 2.105f));
        Add(new Flare(Colours[0], new(2.060f, .270f, .262f, -.018f), new(2.015f, .318f, .312f, -.016f), new(1.955f, .362f, .358f, -.012f))
        {
            Pleats = 10, PleatDepth = .006f, HemRgb = Colours[1], HemWidth = .010f, Lining = .95f, Turn = Rig.Euler(-5, 0, 0), Pivot = new(0, 2.03f, -.018f),
        });
        // a daisy
        var at = new Vector3(.150f, 2.092f, .225f);
        // The daisy faces this way. It must not be vertical, or the cross product below is zero
        // and cannot be normalized.
        var out_ = Vector3.Normalize(new(.55f, .2f, .85f));
        var side = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, out_));
        var up = Vector3.Cross(out_, side);
        for (int i = 0; i < 6; i++)
        {
            float a = i * System.MathF.Tau / 6;
            // Petal centres are .021 apart and each is .0145 in radius, so neighbours overlap.
            Add(new Ball(at + (side * System.MathF.Cos(a) + up * System.MathF.Sin(a)) * .021f, out_, .0145f) { Colour = Colour.Of(0xFFFFFF), Squash = .5f, Small = true });
        }
        Add(new Ball(at + out_ * .004f, out_, .0125f) { Colour = Colour.Of(Colours[2]), Squash = .7f, Small = true });
    }
}
