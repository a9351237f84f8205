using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>Places on the skull: degrees around from the face towards the avatar's right, degrees up, and how far off the skin.</summary>
public static class Scalp
{
    public static readonly Vector3 Middle = new(0, 1.950f, -.015f);

    public static Vector3 Out(Vector3 p)
    {
        // below the head hair hangs around the neck's line rather than around a point
        var d = p - Middle;
        if (d.Y < 0)
            d.Y *= .25f;
        return Vector3.Normalize(d);
    }

    public static Vector3 Direction(float around, float up)
    {
        float a = around * MathF.PI / 180, e = up * MathF.PI / 180;
        return new(MathF.Sin(a) * MathF.Cos(e), MathF.Sin(e), MathF.Cos(a) * MathF.Cos(e));
    }

    public static Vector3 At(float around, float up, float off)
    {
        var d = Direction(around, up);
        float r = .40f;
        for (int i = 0; i < 16; i++)
            r -= HeadShape.Smooth(Middle + d * r) * .95f;
        return Middle + d * (r + off);
    }
}
