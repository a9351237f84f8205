using System;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar.Wardrobe;

/// <summary>Shaved at the sides and behind, with a line in it; long on top and thrown over to one side.</summary>
sealed class Undercut() : HairStyle("hair_undercut")
{
    protected override void Make()
    {
        var shaved = Cap(2.06f, .006f, 1.26f);
        shaved.Open(p => p.X > 0 && p.Z < .09f ? MathF.Max(MathF.Abs(p.Y - 1.975f - p.Z * .25f) - .007f, -.13f - p.Z) : .1f, Hem.Edge(.006f));
        // from the parting on one side over the head to the other
        for (int i = 0; i < 9; i++)
        {
            float ahead = -58 + i * 14, rise = .012f * (i % 2);
            Lock(Over(44, ahead, .004f, .020f), Over(30, ahead, .030f, .046f), Over(4, ahead + 3, .052f + rise, .054f), Over(-24, ahead + 6, .054f + rise, .052f), Over(-46, ahead + 9, .036f, .040f), Over(-60 - i % 3 * 4, ahead + 12, .012f, .003f));
        }
        // what falls over the forehead
        for (int i = 0; i < 4; i++)
            Lock(Over(34 - i * 14, 38, .020f, .030f), Over(20 - i * 17, 56, .050f, .050f), Over(-2 - i * 16, 66 - i, .046f, .044f), Over(-24 - i * 13, 70 - i * 4, .026f, .004f));
        // the crown, where all begins
        for (int i = 0; i < 3; i++)
            Lock(Over(38, -50 - i * 8, .004f, .022f), Over(16, -60 - i * 7, .030f, .044f), Over(-14, -66 - i * 6, .030f, .040f), Over(-38, -64 - i * 4, .008f, .003f));
    }

    /// <summary>Degrees from the top towards the avatar's right, and from there towards the face.</summary>
    static Vector4 Over(float aside, float ahead, float off, float half)
    {
        float a = aside * MathF.PI / 180, b = ahead * MathF.PI / 180;
        var d = new Vector3(MathF.Sin(a), MathF.Cos(a) * MathF.Cos(b), MathF.Cos(a) * MathF.Sin(b));
        return On(MathF.Atan2(d.X, d.Z) * 180 / MathF.PI, MathF.Asin(d.Y) * 180 / MathF.PI, off, half);
    }
}
