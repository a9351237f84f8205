using System;
using System.Numerics;
using Content.Modelling;
using static Content.Modelling.Fields;

namespace Content.Avatar;

public static class HeadShape
{
    public static readonly Vector3 Centre = new(0, 1.935f, -.005f);

    static readonly Field skull = Blend(.13f,
        Ellipsoid(new(0, 1.970f, -.018f), new(.250f, .228f, .240f)),
        Ellipsoid(new(0, 1.850f, .020f), new(.204f, .150f, .192f)),
        Mirror(Ellipsoid(new(.082f, 1.820f, .075f), new(.098f, .082f, .098f))),
        Ellipsoid(new(0, 1.752f, .080f), new(.066f, .054f, .072f)));

    /// <summary>The face without nose and ears: pictures and hair lie on it.</summary>
    public static readonly Field Smooth = skull;

    static readonly Field nose = Ellipsoid(new(0, 1.838f, .219f), new(.0200f, .0140f, .0175f));

    static readonly Field ear = Cut(
        Ellipsoid(new(.250f, 1.868f, -.020f), new(.024f, .046f, .036f)),
        Ellipsoid(new(.284f, 1.870f, -.010f), new(.018f, .030f, .022f)), .020f);

    public static readonly Field Skin = Blend(.014f, Blend(.030f, skull, nose), Mirror(ear));

    /// <summary>Where the face is, seen from the front: the place on its surface straight behind (x, y).</summary>
    public static Vector3 Face(float x, float y) => skull.Front(x, y);

    /// <summary>
    /// Texture coordinates: the face looks straight out of the middle, the back of the head is the rim.
    /// </summary>
    public static Vector2 Uv(Vector3 p)
    {
        var d = Vector3.Normalize(p - Centre);
        float angle = MathF.Acos(Math.Clamp(d.Z, -1, 1)) / MathF.PI;
        float flat = MathF.Sqrt(d.X * d.X + d.Y * d.Y);
        if (flat < 1e-5f)
            return new(.5f, d.Z > 0 ? .5f : 0);
        float r = .5f * (1 - MathF.Pow(1 - angle, 1.7f));
        return new(.5f + d.X / flat * r, .5f + d.Y / flat * r);
    }
}
