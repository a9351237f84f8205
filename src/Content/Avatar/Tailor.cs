using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar;

/// <summary>Cuts that many clothes share. All of them grow from the body, so they fit it.</summary>
public static class Tailor
{
    /// <summary>The upper body with sleeves.</summary>
    /// <param name="ease">How far the cloth stands off the trunk, at the hem and at the chest.</param>
    /// <param name="sleeve">Radius of the sleeve at the shoulder, the elbow and the wrist.</param>
    /// <param name="end">Of a short sleeve, on the upper arm; the trunk's side is whole below it.</param>
    public static Field Top(float hemEase, float chestEase, float shoulder, float elbow, float wrist, float bottom = 1.10f, bool folds = true, float end = 1)
    {
        var trunk = Trunk(hemEase, chestEase, bottom);
        var arm = Limb(
            new(AvatarRig.Shoulder + new Vector3(-.020f, .002f, 0), shoulder), new(BodyShape.At(.30f, 0), shoulder), new(BodyShape.At(.72f, 0), (shoulder + elbow) / 2),
            new(AvatarRig.Elbow, elbow), new(BodyShape.At(.45f, 1), elbow * .97f), new(BodyShape.At(.80f, 1), (elbow + wrist) / 2), new(BodyShape.At(1.05f, 1), wrist));
        if (end < 1)
        {
            var (full, stop) = (arm, Half(BodyShape.At(end, 0) + UpperArm * .03f, UpperArm));
            arm = p => MathF.Max(full(p), stop(p));
        }
        var along = Vector3.Normalize(AvatarRig.Wrist - AvatarRig.Shoulder);
        // a short sleeve parts from the trunk well above its end, or a raised arm would open the side
        var joined = Blend(end < 1 ? .018f : .045f, trunk, arm);
        var whole = FreeArms(joined);
        if (!folds)
            return Mirror(whole);
        return Mirror(Creased(whole,
            new(AvatarRig.Elbow + new Vector3(0, 0, .02f), along, .060f, .0065f, .036f),
            new(BodyShape.At(.78f, 1), along, .050f, .0050f, .030f),
            new(new(.135f, 1.400f, .040f), Vector3.Normalize(new(.55f, -1, 0)), .055f, .0060f, .036f),
            new(new(.115f, bottom + .105f, .050f), Vector3.Normalize(new(.35f, 1, 0)), .075f, .0060f, .042f),
            new(new(.060f, bottom + .120f, -.12f), Vector3.Normalize(new(-.25f, 1, 0)), .075f, .0055f, .044f)));
    }

    /// <summary>Wide sleeves touch the sides: a gap from the armpit down lets the arm rise without them.</summary>
    public static Field FreeArms(Field cloth) => p => AvatarRig.BelowArmpit(p) is > 0 and var below
        ? MathF.Max(cloth(p), .018f * below - .007f - MathF.Abs(AvatarRig.NearerToArm(p with { X = MathF.Abs(p.X) })) * .5f) : cloth(p);

    static Vector3 UpperArm => Vector3.Normalize(AvatarRig.Elbow - AvatarRig.Shoulder);

    /// <summary>The upper body without sleeves.</summary>
    public static Field Trunk(float hemEase, float chestEase, float bottom = 1.10f)
    {
        float h = hemEase, c = chestEase;
        return Loft(.3f,
            new(bottom - .06f, .136f + h, .102f + h, -.024f), new(1.170f, .137f + h, .104f + h, -.024f), new(1.255f, .126f + h, .095f + h, -.020f),
            new(1.340f, .116f + (h + c) / 2, .090f + (h + c) / 2, -.015f), new(1.420f, .118f + c, .090f + c, -.013f), new(1.485f, .122f + c, .088f + c, -.015f),
            new(1.540f, .106f + c, .070f + c, -.020f), new(1.585f, .068f + c * .6f, .054f + c * .6f, -.022f), new(1.640f, .046f + c * .4f, .044f + c * .4f, -.018f));
    }

    /// <summary>Where cloth bunches: across which direction, how far around, how deep, and from one fold to the next.</summary>
    public readonly record struct Crease(Vector3 At, Vector3 Across, float Reach, float Deep, float Wave);

    /// <summary>Folds only add to the cloth, so that nothing shows through them.</summary>
    public static Field Creased(Field cloth, params Crease[] creases) => p =>
    {
        float d = cloth(p);
        if (d > .03f)
            return d;
        foreach (var c in creases)
        {
            var from = p - c.At;
            float near = 1 - from.LengthSquared() / (c.Reach * c.Reach * 2.2f);
            if (near <= 0)
                continue;
            var aside = from - c.Across * Vector3.Dot(from, c.Across);
            float wave = MathF.Cos((Vector3.Dot(from, c.Across) - aside.LengthSquared() * 3.5f) / c.Wave * MathF.Tau);
            d -= c.Deep * near * near * (.5f + .5f * wave);
        }
        return d;
    };

    /// <summary>Everything beyond a place on the arm: 0 shoulder, 1 elbow, 2 wrist.</summary>
    /// <param name="trunk">What it leaves whole, where sleeves are short and wide.</param>
    public static Field SleeveEnd(float at, float radius, Field trunk = null)
    {
        var p = at < 1 ? BodyShape.At(at, 0) : BodyShape.At(at - 1, 1);
        var along = Vector3.Normalize(at < 1 ? AvatarRig.Elbow - AvatarRig.Shoulder : AvatarRig.Wrist - AvatarRig.Elbow);
        var beyond = Half(p, -along);
        var near = at < 1
            ? Union(Capsule(p - along * .05f, AvatarRig.Elbow, radius + .016f, radius + .022f), Capsule(AvatarRig.Elbow, AvatarRig.OfHand(.15f, 0, 0), radius + .022f, radius + .03f))
            : Capsule(p - along * .05f, p + along * .45f, radius + .016f, radius + .03f);
        if (trunk == null)
            return Mirror(q => MathF.Max(MathF.Max(beyond(q), near(q)), .136f + MathF.Max(1.40f - q.Y, 0) * .22f - q.X));
        // There is no cloth farther down the arm, but folds at the hip.
        var end = Half(p + along * .06f, along);
        return Mirror(q => MathF.Max(MathF.Max(beyond(q), end(q)), MathF.Max(near(q), .010f - trunk(q))));
    }

    /// <summary>Sleeves of another colour, from a place on the upper arm on and all along their inner sides.</summary>
    public static Field Sleeves(float at)
    {
        var under = Mirror(p => MathF.Max(-AvatarRig.NearerToArm(p) * .5f, p.Y - 1.425f));
        return Union(SleeveEnd(at, .10f), under);
    }

    /// <summary>Everything below a height, but for the arms that hang beside the trunk.</summary>
    public static Field HemAt(float y) => p => MathF.Max(p.Y - y, MathF.Abs(p.X) - .033f - (1.53f - p.Y) * .55f);

    /// <summary>Room for the neck; a lower front is a wider scoop.</summary>
    public static Field NeckHole(float width = .074f, float front = 1.572f) =>
        Ellipsoid(new(0, 1.650f, -.012f + MathF.Max(1.572f - front, 0) * .5f), new(width, 1.650f - front, width));

    /// <summary>Hips and legs.</summary>
    public static Field Trousers(float hip, float thigh, float knee, float ankle)
    {
        var hips = Loft(.2f,
            new(.965f, .050f, .050f, -.022f), new(1.000f, .080f + hip, .070f + hip, -.023f), new(1.040f, .108f + hip, .084f + hip, -.024f), new(1.090f, .128f + hip, .095f + hip, -.026f), new(1.150f, .138f + hip, .104f + hip, -.027f), new(1.210f, .136f + hip, .103f + hip, -.026f),
            new(1.270f, .120f + hip, .092f + hip, -.021f), new(1.330f, .108f + hip, .084f + hip, -.016f));
        var leg = Limb(
            new(.070f, 1.150f, -.022f, MathF.Min(thigh, .070f + hip * .6f)), new(.076f, 1.020f, -.018f, thigh), Key(.080f, .840f, -.010f, (thigh + knee) / 2),
            Key(.083f, .640f, -.006f, knee), Key(.086f, .420f, -.016f, (knee * 1.2f + ankle * .8f) / 2), Key(.088f, .220f, -.024f, ankle), Key(.088f, -.04f, -.024f, ankle));

        // wide legs keep clear of each other, with their hems
        static Vector4 Key(float x, float y, float z, float radius) => new(MathF.Max(x, radius + .013f), y, z, radius);

        Field whole = q =>
        {
            float legs = SoftMin(leg(q), leg(q with { X = -q.X }), .012f + .035f * Smooth(.96f, 1.10f, q.Y));
            return SoftMin(hips(q), legs, .05f);
        };
        return Mirror(Creased(whole,
            // on the outer side only: the inner sides nearly touch
            new(new(.130f, .640f, -.060f), Vector3.UnitY, .075f, .0060f, .046f),
            new(new(.135f, .190f, .045f), Vector3.Normalize(new(-.15f, 1, 0)), .080f, .0055f, .052f),
            new(new(.105f, 1.060f, .060f), Vector3.Normalize(new(-.45f, 1, 0)), .050f, .0040f, .036f)));
    }
}
