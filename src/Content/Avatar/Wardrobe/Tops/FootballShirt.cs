/*
 * Builds a short-sleeved shirt whose number is painted from distance fields. Ten measures a
 * point's distance to the strokes of both digits and takes off the thickness, so that negative
 * means inside; Line serves it for the slanted stroke of the one.
 */
using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>With a ten on chest and back.</summary>
sealed class FootballShirt() : Top("top_football", 0xE8604F, 0xFFFDF6, 0x3E4A78)
{
    public override (string, int[])[] Variants => [("sky", [0x7FBCE8, 0xFFFFFF, 0x2F3E66]), ("green", [0x4FA37A, 0xFFFBE8, 0xFFD04A])];

    protected override void Make()
    {
        var shirt = Cloth(Tailor.Top(.038f, .012f, .058f, .060f, .06f, end: .90f), 1.155f, Hem.Plain(), .90f, .062f, Hem.Turned(.020f, .005f, Colours[1]), Tailor.Trunk(.038f, .012f));
        shirt.Budget = [2500, 950, 480];
        // a stripe down each side
        shirt.Paint(Colours[1], p => p.Y > 1.40f ? .1f : MathF.Abs(p.Z + .018f) - .017f);
        // The dark ten reaches .0198 from the middle of a stroke and the light one painted over it
        // .0112, which leaves an outline; the order matters.
        shirt.Paint(Colours[2], Ten(1.375f, .052f, true));
        shirt.Paint(Colours[1], Ten(1.375f, .043f, true));
        shirt.Paint(Colours[1], Ten(1.360f, .062f, false));
        shirt.Open(Tailor.NeckHole(.080f, 1.545f), Hem.Knit(.016f, .007f, Colours[1], 26));
    }

    /// <summary>Read from outside, so it is turned on the back.</summary>
    static Field Ten(float y, float half, bool front) => p =>
    {
        // Compares whether the point is in front with the side asked for; points on the other side
        // count as outside.
        if (p.Z > 0 != front)
            return .1f;
        float u = front ? -p.X : p.X, v = p.Y - y, thick = half * .26f + (front ? (half - .043f) * .7f : 0), high = .043f * (front ? 1 : 1.42f);
        float one = new Vector2(u + high * .78f, v - Math.Clamp(v, -high, high)).Length();
        float ear = Line(new(u, v), new(-high * .78f, high), new(-high * 1.22f, high * .62f));
        float zero = MathF.Abs(new Vector2(u - high * .48f, v - Math.Clamp(v, -high * .42f, high * .42f)).Length() - high * .58f);
        return MathF.Min(MathF.Min(one, ear), zero) - thick;
    };

    /// <summary>
    /// Distance to the segment from a to b; the two must differ, as its squared length divides.
    /// </summary>
    static float Line(Vector2 p, Vector2 a, Vector2 b)
    {
        var ab = b - a;
        return (p - a - ab * Math.Clamp(Vector2.Dot(p - a, ab) / ab.LengthSquared(), 0, 1)).Length();
    }
}
