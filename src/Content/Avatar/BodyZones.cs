using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>
/// The skin's zones for hiding what clothes cover. A corner knows its zone and how deep it lies in it;
/// skin shows while the depth is at most the zone's threshold, and 1 shows all.
/// </summary>
public static class BodyZones
{
    public const float Leg = 1 / 8f, Trunk = 2 / 8f, Arm = 3 / 8f, Hand = 4 / 8f, Neck = 5 / 8f;

    public const float LegTop = 1.245f, TrunkTop = 1.56f;

    public static float Zone(Vector3 p)
    {
        float arm = BodyShape.AlongArm(p);
        float x = MathF.Abs(p.X);
        bool atArm = p.Y > 1.46f ? x > .092f : p.Y > 1.30f ? x > .115f : p.Y > .7f && x > .155f + (1.30f - p.Y) * .25f;
        if (atArm)
            return arm > 1.96f ? Hand : Arm;
        return p.Y < LegTop ? Leg : p.Y < TrunkTop ? Trunk : Neck;
    }

    /// <summary>Legs from the sole up, trunk from the neck down, arms from the wrist up, neck from the chin down.</summary>
    public static float Depth(Vector3 p, float zone)
    {
        float depth = zone == Leg ? p.Y / LegTop
            : zone == Trunk ? (TrunkTop - p.Y) / (TrunkTop - LegTop)
            : zone == Arm ? 1 - BodyShape.AlongArm(p) / 2
            : zone == Hand ? 1
            : (1.70f - p.Y) / (1.70f - TrunkTop);
        return Math.Clamp(depth, 0, 1);
    }
}
