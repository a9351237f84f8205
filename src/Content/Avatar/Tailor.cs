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
    public static Field Top(float hemEase, float chestEase, float shoulder, float elbow, float wrist, float bottom = 1.10f)
    {
        float h = hemEase, c = chestEase;
        var trunk = Loft(.3f,
            new(bottom - .06f, .136f + h, .102f + h, -.024f), new(1.170f, .137f + h, .104f + h, -.024f), new(1.255f, .126f + h, .095f + h, -.020f),
            new(1.340f, .116f + (h + c) / 2, .090f + (h + c) / 2, -.015f), new(1.420f, .118f + c, .090f + c, -.013f), new(1.485f, .122f + c, .088f + c, -.015f),
            new(1.540f, .106f + c, .070f + c, -.020f), new(1.585f, .068f + c * .6f, .054f + c * .6f, -.022f), new(1.640f, .046f + c * .4f, .044f + c * .4f, -.018f));
        var arm = Limb(
            new(AvatarRig.Shoulder + new Vector3(-.020f, .002f, 0), shoulder), new(BodyShape.At(.30f, 0), shoulder), new(BodyShape.At(.72f, 0), (shoulder + elbow) / 2),
            new(AvatarRig.Elbow, elbow), new(BodyShape.At(.45f, 1), elbow * .97f), new(BodyShape.At(.80f, 1), (elbow + wrist) / 2), new(BodyShape.At(1.05f, 1), wrist));
        return Mirror(Blend(.045f, trunk, arm));
    }

    /// <summary>Everything beyond a place on the arm: 0 shoulder, 1 elbow, 2 wrist.</summary>
    public static Field SleeveEnd(float at, float radius)
    {
        var p = at < 1 ? BodyShape.At(at, 0) : BodyShape.At(at - 1, 1);
        var along = Vector3.Normalize(at < 1 ? AvatarRig.Elbow - AvatarRig.Shoulder : AvatarRig.Wrist - AvatarRig.Elbow);
        var beyond = Half(p, -along);
        var near = at < 1
            ? Union(Capsule(p - along * .05f, AvatarRig.Elbow, radius + .016f, radius + .022f), Capsule(AvatarRig.Elbow, AvatarRig.OfHand(.15f, 0, 0), radius + .022f, radius + .03f))
            : Capsule(p - along * .05f, p + along * .45f, radius + .016f, radius + .03f);
        return Mirror(q => MathF.Max(MathF.Max(beyond(q), near(q)), .136f + MathF.Max(1.40f - q.Y, 0) * .22f - q.X));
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
            new(1.020f, .050f, .045f, -.024f), new(1.060f, .095f + hip, .074f + hip, -.025f), new(1.100f, .127f + hip, .096f + hip, -.026f), new(1.150f, .138f + hip, .104f + hip, -.027f), new(1.210f, .136f + hip, .103f + hip, -.026f),
            new(1.270f, .120f + hip, .092f + hip, -.021f), new(1.330f, .108f + hip, .084f + hip, -.016f));
        var leg = Limb(
            new(.070f, 1.150f, -.022f, thigh), new(.076f, 1.020f, -.018f, thigh), Key(.080f, .840f, -.010f, (thigh + knee) / 2),
            Key(.083f, .640f, -.006f, knee), Key(.086f, .420f, -.016f, (knee * 1.2f + ankle * .8f) / 2), Key(.088f, .220f, -.024f, ankle), Key(.088f, -.04f, -.024f, ankle));

        // wide legs keep clear of each other
        static Vector4 Key(float x, float y, float z, float radius) => new(MathF.Max(x, radius + .005f), y, z, radius);

        return p =>
        {
            var q = new Vector3(MathF.Abs(p.X), p.Y, p.Z);
            float legs = SoftMin(leg(q), leg(q with { X = -q.X }), .012f + .035f * Smooth(.96f, 1.10f, q.Y));
            return SoftMin(hips(q), legs, .05f);
        };
    }
}
