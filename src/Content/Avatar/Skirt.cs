using System;
using System.Numerics;

namespace Content.Avatar;

/// <summary>Hangs from the waist. It follows the thighs, but not quite.</summary>
public abstract class Skirt(string name, params int[] colours) : Garment(name, "bottom", colours)
{
    public const float Hides = 1.04f / BodyZones.LegTop;

    protected override float Loose => 2;

    protected override float Hips(Vector3 p) => Follow(p);

    /// <summary>So much that the front comes to lie just over the thighs when they are level.</summary>
    public static float Follow(Vector3 p)
    {
        float front = MathF.Max(p.Z - AvatarRig.Hip.Z, .12f), below = MathF.Max(AvatarRig.Hip.Y - p.Y, 0);
        return (.05f + .25f * front + below) / (front + below);
    }

    public override Modelling.Model Build()
    {
        Fact("LegWaistThres", Hides);
        return base.Build();
    }
}
