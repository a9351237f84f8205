using System;
using System.Numerics;
using Content.Modelling;
using Engine;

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
        float front = MathF.Max(p.Z - AvatarRig.Hip.Z, .12f), below = MathF.Max(AvatarRig.Hip.Y - p.Y, 0), shins = Reach(p);
        return (.046f + .22f * front + below) / ((1 - shins) * front + shins * (Thigh - below) + below);
    }

    static float Thigh => AvatarRig.Hip.Y - AvatarRig.Knee.Y;

    /// <summary>Bent knees draw the front out over the lap.</summary>
    static float Reach(Vector3 p) => .28f * Fields.Smooth(AvatarRig.Hip.Y, AvatarRig.Hip.Y - .25f, p.Y) * Fields.Smooth(AvatarRig.Hip.Z + .03f, AvatarRig.Hip.Z + .14f, p.Z);

    protected override BoneWeight Weigh(Vector3 p) => Weigh(p, false);

    public static BoneWeight Weigh(Vector3 p, bool arms) => IsShorts(p) ? AvatarRig.Weigh(p, 1, false) : AvatarRig.Weigh(p, 2, arms, Follow(p), Gather(p) + Reach(p));

    /// <summary>Bent knees draw the back up to the thighs, so that nobody looks in from in front.</summary>
    static float Gather(Vector3 p) => .24f * Fields.Smooth(AvatarRig.Hip.Y, AvatarRig.Hip.Y - .22f, p.Y) * Fields.Smooth(AvatarRig.Hip.Z, AvatarRig.Hip.Z - .12f, p.Z);

    /// <summary>Worn below, for who sits down or jumps.</summary>
    public static Solid Shorts(int rgb)
    {
        var cloth = new Solid(Tailor.Trousers(.006f, .080f, .070f, .06f), rgb, new(-.20f, .88f, -.16f), new(.20f, 1.22f, .12f)) { Cell = .0095f, Budget = [700, 300, 110] };
        cloth.Open(Fields.Above(1.13f), Hem.Edge(.004f));
        cloth.Open(Fields.Below(.935f), Hem.Roll(.005f));
        return cloth;
    }

    /// <summary>Tells them from the cloth that hangs around them.</summary>
    static bool IsShorts(Vector3 p) => p.Y < 1.125f && BodyShape.Skin(p) < .024f;

    public override Model Build()
    {
        Fact("LegWaistThres", Hides);
        return base.Build();
    }
}
