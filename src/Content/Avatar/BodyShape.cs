/*
 * Describes the bare body as functions from a place to a number, joined by soft minimums so that
 * the parts flow into each other. Limbs are laid along the joints of AvatarRig or given as points
 * on the right side, and Make joins them with trunk and neck into Skin, which Mirror completes for
 * the left. AlongArm measures places against the same joints, and BodyZones sorts skin by it.
 */
using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar;

/// <summary>The bare body as fields; clothes grow from the same ones.</summary>
public static class BodyShape
{
    public static readonly Field Trunk = Loft(.25f,
        new(1.060f, .080f, .070f, -.024f), new(1.120f, .130f, .098f, -.026f), new(1.185f, .138f, .104f, -.027f), new(1.255f, .120f, .090f, -.022f),
        new(1.330f, .100f, .077f, -.016f), new(1.400f, .108f, .082f, -.014f), new(1.470f, .120f, .085f, -.016f), new(1.530f, .112f, .070f, -.022f),
        new(1.575f, .070f, .052f, -.024f), new(1.610f, .045f, .044f, -.022f));

    public static readonly Field Neck = Capsule(new(0, 1.54f, -.022f), new(0, 1.73f, -.010f), .047f, .045f);

    /// <summary>
    /// Each entry is a point and the radius there, from the hip down to the ankle, for the right
    /// leg only.
    /// </summary>
    public static readonly Field Leg = Limb(
        new(.068f, 1.170f, -.022f, .084f), new(.074f, 1.060f, -.018f, .083f), new(.078f, .860f, -.010f, .069f), new(.080f, .660f, -.004f, .054f),
        new(.082f, .540f, -.014f, .053f), new(.083f, .400f, -.022f, .046f), new(.084f, .220f, -.028f, .035f), new(.084f, .090f, -.030f, .035f));

    public static readonly Field Foot = Blend(.03f,
        Ellipsoid(new(.085f, .036f, -.030f), new(.035f, .037f, .042f)),
        Ellipsoid(new(.088f, .030f, .040f), new(.042f, .029f, .060f)),
        Ellipsoid(new(.076f, .024f, .088f), new(.019f, .021f, .022f)),
        Ellipsoid(new(.102f, .021f, .074f), new(.020f, .018f, .020f)));

    public static readonly Field Arm = Limb(
        V(AvatarRig.Shoulder, .046f), V(At(.35f, 0), .040f), V(At(.75f, 0), .034f), V(AvatarRig.Elbow, .032f),
        V(At(.35f, 1), .033f), V(At(.75f, 1), .026f), V(AvatarRig.Wrist, .0225f));

    public static readonly Field Hand = MakeHand();

    /// <summary>
    /// Must stay below Leg, Foot, Arm and Hand: Make reads those fields as it runs, and they would
    /// still be null if this were set first.
    /// </summary>
    public static readonly Field Skin = Mirror(Make());

    static Field Make()
    {
        var leg = Blend(.035f, Leg, Inside(new(.088f, .04f, .02f), .10f, Foot));
        var arms = Blend(.016f, Arm, Inside(AvatarRig.OfHand(.07f, 0, 0), .11f, Hand));
        var shoulder = Sphere(AvatarRig.Shoulder + new Vector3(-.012f, -.002f, 0), .046f);
        return p =>
        {
            // the legs meet softly in the middle, so each side also feels the other
            float legs = SoftMin(leg(p), leg(p with { X = -p.X }), .03f);
            // The order matters, as each join rounds off what has been joined so far. The shoulder
            // ball goes in before the arms to fill the hollow between trunk and upper arm.
            float body = SoftMin(SoftMin(Trunk(p), legs, .05f), Neck(p), .035f);
            return SoftMin(SoftMin(body, shoulder(p), .05f), arms(p), .045f);
        };
    }

    static Field MakeHand()
    {
        // Three overlapping limbs make the palm broad and flat: one towards the thumb, one towards
        // the little finger and one down the middle.
        var palm = Blend(.02f,
            Limb(V(AvatarRig.OfHand(-.01f, 0, 0), .020f), V(AvatarRig.OfHand(.032f, .012f, .002f), .0220f), V(AvatarRig.OfHand(.070f, .022f, .001f), .0170f)),
            Limb(V(AvatarRig.OfHand(-.01f, 0, 0), .020f), V(AvatarRig.OfHand(.032f, -.010f, .002f), .0210f), V(AvatarRig.OfHand(.066f, -.022f, .001f), .0160f)),
            Limb(V(AvatarRig.OfHand(.030f, 0, .002f), .0205f), V(AvatarRig.OfHand(.076f, 0, .001f), .0155f)));
        var result = palm;
        for (int f = 0; f < 5; f++)
        {
            // The thumb is thickest and the little finger thinnest. Radii then taper towards the
            // tip: the thumb goes from .0132 * 1.05 = .0139 at its base to .0132 * .86 = .0114.
            float thick = f switch { 0 => .0132f, 4 => .0098f, _ => .0110f };
            var points = AvatarRig.HandPoints[f];
            var finger = Limb(
                V(AvatarRig.OfHand(points[0].X, points[0].Y, points[0].Z), thick * 1.05f),
                V(AvatarRig.OfHand(points[1].X, points[1].Y, points[1].Z), thick),
                V(AvatarRig.OfHand(points[2].X, points[2].Y, points[2].Z), thick * .97f),
                V(AvatarRig.OfHand(points[3].X, points[3].Y, points[3].Z), thick * .86f));
            // The function below captures variables, not values. Without this copy it would call
            // result after result had become that same function, and never return.
            var before = result;
            // The thumb flows broadly into the palm; the narrower join keeps the other fingers
            // from melting into their neighbours.
            float join = f == 0 ? .016f : .006f;
            result = p => SoftMin(before(p), finger(p), join);
        }
        return result;
    }

    static Vector4 V(Vector3 p, float radius) => new(p, radius);

    /// <summary>A place on the arm's line: part 0 is the upper arm, 1 the forearm.</summary>
    public static Vector3 At(float t, int part) => part == 0
        ? Vector3.Lerp(AvatarRig.Shoulder, AvatarRig.Elbow, t)
        : Vector3.Lerp(AvatarRig.Elbow, AvatarRig.Wrist, t);

    /// <summary>How far down the arm a place is: 0 shoulder, 1 elbow, 2 wrist.</summary>
    public static float AlongArm(Vector3 p)
    {
        // The left arm is measured as the right one; p is a copy, so the caller's place stays as
        // it was.
        p.X = MathF.Abs(p.X);
        var upper = AvatarRig.Elbow - AvatarRig.Shoulder;
        var fore = AvatarRig.Wrist - AvatarRig.Elbow;
        // Share of the upper arm covered when the place is projected onto its line: 0 at the
        // shoulder, 1 at the elbow, below 0 before the shoulder.
        float a = Vector3.Dot(p - AvatarRig.Shoulder, upper) / upper.LengthSquared();
        float b = Vector3.Dot(p - AvatarRig.Elbow, fore) / fore.LengthSquared();
        // Three quarters down the forearm, a is past 1 and b is .75, which gives 1.75. Max keeps
        // places just around the elbow from falling below 1. Neither end is clamped, so the hand
        // gives more than 2, and callers must limit the result themselves.
        return a < 1 ? a : 1 + MathF.Max(b, 0);
    }
}
