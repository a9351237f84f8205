using System;
using System.Collections.Generic;
using System.Numerics;
using static Content.Modelling.Fields;

namespace Content.Avatar;

/// <summary>
/// How faces move, by name. The same rules serve the head, the features painted on it and everything worn on it,
/// at every level of detail.
/// </summary>
public static class FaceShapes
{
    public const string Blink = "QV_expression_blink", Happy = "QV_expression_happy", Wide = "QV_expression_wide",
        WinkLeft = "QV_expression_wink_L", WinkRight = "QV_expression_wink_R", Sad = "QV_expression_sad", Angry = "QV_expression_angry",
        Smile = "QV_expression_smile", Big = "QV_mod_big", BigHat = "QV_mod_big_hat", Hat = "QV_mod_hat", EarsOff = "QV_ears_off",
        Round = "QV_face_round", Slim = "QV_face_slim", Long = "QV_face_long";

    /// <summary>The full name at a level: "QV_mod_BS.QV_mod_a", "QV_mod_LOD1_BS.QV_mod_LOD1_a".</summary>
    public static string Name(string shape, int level)
    {
        if (level == 0)
            return "QV_mod_BS." + shape;
        int second = shape.IndexOf('_', 3);
        return "QV_mod_LOD" + level + "_BS." + shape[..second] + "_LOD" + level + shape[second..];
    }

    /// <summary>Rules that reshape the whole head, and what sits on it.</summary>
    public static readonly IReadOnlyDictionary<string, Func<Vector3, Vector3>> Whole = new Dictionary<string, Func<Vector3, Vector3>>
    {
        [Big] = p => (p - new Vector3(0, 1.70f, 0)) * (.10f * Smooth(1.66f, 1.76f, p.Y)),
        [Round] = p => new Vector3(p.X * .09f, 0, p.Z * .03f) * Cheeks(p),
        [Slim] = p => new Vector3(p.X * -.11f, 0, 0) * Cheeks(p),
        [Long] = p => new(0, -.026f * Smooth(1.90f, 1.74f, p.Y) * Smooth(1.66f, 1.70f, p.Y), 0),
    };

    /// <summary>Rules for the skin of the head only.</summary>
    public static readonly IReadOnlyDictionary<string, Func<Vector3, Vector3>> Skin = new Dictionary<string, Func<Vector3, Vector3>>
    {
        [EarsOff] = p => new(-MathF.Sign(p.X) * .055f * Smooth(.226f, .236f, MathF.Abs(p.X)) * Smooth(1.93f, 1.90f, p.Y) * Smooth(.05f, .03f, p.Z), 0, 0),
        ["QV_mod_a"] = p => new(0, -.014f * Jaw(p), 0),
        ["QV_mod_o"] = p => new(0, -.008f * Jaw(p), 0),
        ["QV_mod_mousedown"] = p => new(0, -.012f * Jaw(p), 0),
        ["QV_mouse_zhang"] = p => new(0, -.012f * Jaw(p), 0),
        [Smile] = CheeksUp,
        [Happy] = CheeksUp,
    };

    static Vector3 CheeksUp(Vector3 p)
    {
        var cheek = new Vector3(.122f, 1.812f, .175f);
        float near = MathF.Exp(-(new Vector3(MathF.Abs(p.X), p.Y, p.Z) - cheek).LengthSquared() / .0025f);
        return new Vector3(MathF.Sign(p.X) * .003f, .006f, .006f) * near;
    }

    static float Cheeks(Vector3 p) => Smooth(1.96f, 1.82f, p.Y) * Smooth(1.68f, 1.74f, p.Y);

    static float Jaw(Vector3 p) => Smooth(1.80f, 1.75f, p.Y) * Smooth(-.02f, .08f, p.Z);
}
