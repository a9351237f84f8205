using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;
using Engine;

namespace Content.Avatar;

/// <summary>
/// Hair: a cap under big soft locks that hug the skull. Colours are shades of white; the chosen hair colour goes over them.
/// </summary>
public abstract class HairStyle(string name) : HeadWear(name, "hair")
{
    static readonly Vector4 root = new(.78f, .78f, .78f, .3f), tip = new(1, 1, 1, .3f);

    int count;

    protected override Shading Shading => Shading.Hair;

    /// <summary>Between two locks there is hair, not night.</summary>
    protected override float Darkest => .66f;

    protected override BoneWeight Weigh(Vector3 p)
    {
        // long hair rests on the back
        float rest = Fields.Smooth(1.66f, 1.46f, p.Y) * .75f;
        return Rig.Strongest([(AvatarRig.Rig["Head_M"], 1 - rest), (AvatarRig.Rig["Chest_M"], rest)]);
    }

    protected override (string, Func<Vector3, Vector3>)[] Shapes(int level) =>
    [
        .. base.Shapes(level),
        .. HatShapes(level),
    ];

    internal static (string, Func<Vector3, Vector3>)[] HatShapes(int level) =>
        [(FaceShapes.Name(FaceShapes.Hat, level), UnderHat), (FaceShapes.Name(FaceShapes.BigHat, level), p => UnderHat(p) * .1f)];

    /// <summary>Presses the top flat, so that every hat fits every hair.</summary>
    static Vector3 UnderHat(Vector3 p)
    {
        // hats sit lower behind
        float edge = 1.995f + p.Z * .12f;
        float share = Fields.Smooth(edge - .05f, edge, p.Y);
        if (share <= 0)
            return default;
        float off = HeadShape.Smooth(p);
        return off < .014f ? default : -HeadShape.Smooth.Normal(p) * ((off - .014f) * share);
    }

    /// <summary>The hair close to the skin, down to the neck; the face stays free.</summary>
    /// <param name="light">Above 1 for hair so short that it is dull, and some skin shines through.</param>
    protected Solid Cap(float hairline = 2.05f, float thick = .018f, float light = 1)
    {
        var face = Fields.Ellipsoid(new(0, hairline - .245f, .20f), new(.205f, .245f, .21f));
        var neck = Fields.Half(new(0, 1.722f, -.10f), new(0, 1, -.25f));
        var cap = new Solid(Fields.Grow(HeadShape.Smooth, thick), 0xD8D8D8, new(-.32f, 1.62f, -.33f), new(.32f, 2.26f, .33f))
        {
            Cell = .011f,
            Budget = [900, 420, 140],
            Tone = (_, c) => root * new Vector4(light, light, light, light > 1 ? .2f : 1),
        };
        // no sideburns, and nothing beside the jaw below the ears
        Field cheek = p => MathF.Max(p.Y - 1.870f - (p.Z + .01f) * 1.15f, -.012f - p.Z);
        Field jaw = p => MathF.Max(p.Y - 1.835f, -.085f - (1.835f - p.Y) * .30f - p.Z);
        cap.Open(Fields.Union(face, neck, cheek, jaw), thick < .010f ? Hem.Edge(thick) : Hem.Plain(.012f, .012f));
        return Add(cap);
    }

    protected Strand Lock(params Vector4[] keys)
    {
        // neighbours differ a little, so that locks can be told apart
        float tone = 1 - .055f * (count++ * 5 % 3);
        var strand = Add(new Strand(Scalp.Out, keys) { Root = root * new Vector4(tone, tone, tone, 1), Tip = tip * new Vector4(tone, tone, tone, 1) });
        Shade(strand.Field);
        return strand;
    }

    protected static Vector4 On(float around, float up, float off, float half) => new(Scalp.At(around, up, off), half);

    /// <summary>A lock that lies on the head from the parting down to a tip.</summary>
    protected Strand Sweep(float fromAround, float toAround, float toUp, float half, float off = .022f, float fromUp = 80, float bend = 0)
    {
        float Mid(float a, float b, float t) => a + (b - a) * t;
        return Lock(
            On(fromAround, fromUp, .004f, half * .45f),
            On(Mid(fromAround, toAround, .45f) + bend, Mid(fromUp, toUp, .33f), off, half * .95f),
            On(Mid(fromAround, toAround, .85f) + bend * .6f, Mid(fromUp, toUp, .70f), off * 1.1f, half),
            On(toAround, toUp, off * .55f, half * .08f));
    }

    /// <summary>A lock that lies on the head and then hangs down to a height.</summary>
    /// <param name="flare">How far the end stands away from the head, or curls under when below zero.</param>
    protected Strand Fall(float fromAround, float around, float bottom, float half, float off = .020f, float flare = 0, float curl = 0)
    {
        float Mid(float t) => fromAround + (around - fromAround) * t;
        var side = Scalp.At(around, -6, off + .004f);
        var away = Vector3.Normalize(new Vector3(side.X, 0, side.Z - Scalp.Middle.Z));
        var across = Scalp.Direction(around + 90, 0);
        float drop = side.Y - bottom;
        Vector4 Down(float t, float size) => new(side + away * (flare * t * t) - Vector3.UnitY * (drop * t) + across * (curl * MathF.Sin(t * 6.5f)), half * size);
        var strand = Lock(
            On(fromAround, 84, .002f, half * .35f), On(Mid(.5f), 66, off * .75f, half * .78f), On(Mid(.8f), 46, off, half * .95f),
            On(Mid(.95f), 27, off, half), On(around, 9, off + .002f, half * 1.03f),
            Down(.22f, 1.02f), Down(.48f, .95f), Down(.76f, .74f), Down(1, .05f));
        strand.Steps = 18;
        return strand;
    }
}
