using System;
using System.Collections.Generic;
using System.Numerics;
using Content.Modelling;

namespace Content.Avatar;

/// <summary>The mouth as lines and areas laid on the face, so that it is sharp at any size and opens by moving corners.</summary>
public sealed class Mouth : IPart
{
    /// <param name="Width">Half the width.</param>
    /// <param name="Corner">How high the corners stand.</param>
    /// <param name="Upper">Height of the upper lip's middle.</param>
    /// <param name="Lower">Height of the lower lip's middle.</param>
    /// <param name="Round">0 for pointed corners, 1 for an oval.</param>
    /// <param name="Teeth">Share of the opening that the upper teeth fill.</param>
    /// <param name="Wave">Dips the upper line on both sides of the middle, as cats have it.</param>
    sealed record Form(float Width, float Corner, float Upper, float Lower, float Round = 0, float Teeth = 0, float Tongue = .5f, float Wave = 0, float Split = 0);

    static readonly Form rest = new(.0310f, .0066f, -.0045f, -.0045f);

    static readonly Dictionary<string, Form> forms = new()
    {
        ["QV_mod_a"] = new(.0270f, .0030f, .0050f, -.0330f, .55f, .16f),
        ["QV_mod_o"] = new(.0150f, -.0040f, .0090f, -.0210f, 1f, 0, .4f),
        ["QV_mod_e"] = new(.0310f, .0040f, .0010f, -.0170f, .35f, .32f),
        ["QV_mod_s"] = new(.0300f, .0045f, .0000f, -.0090f, .35f, .90f, 0),
        [FaceShapes.Smile] = new(.0340f, .0100f, -.0020f, -.0215f, .10f, .26f),
        ["QV_mouse_big"] = new(.0400f, .0100f, -.0030f, -.0260f, .10f, .24f),
        ["QV_mouse_zhang"] = new(.0220f, .0020f, .0040f, -.0240f, .70f, .12f),
        ["QV_mouse_grin01"] = new(.0370f, .0090f, -.0010f, -.0150f, .20f, 1f, 0),
        ["QV_mouse_grin02"] = new(.0300f, .0120f, -.0015f, -.0120f, .15f, 1f, 0),
        ["QV_mouse_harelip"] = new(.0180f, -.0010f, .0010f, -.0060f, .20f, 0, 0, 0, .008f),
        ["QV_mouse_cat"] = new(.0290f, .0060f, .0030f, .0030f, 0, 0, 0, .0110f),
        ["QV_mouse_pout"] = new(.0130f, -.0055f, .0015f, .0015f),
        ["QV_mod_mousedown"] = new(.0280f, .0040f, .0020f, -.0250f, .45f, .20f),
        [FaceShapes.Sad] = new(.0220f, -.0060f, .0022f, .0022f),
        [FaceShapes.Angry] = new(.0200f, -.0035f, .0010f, .0010f),
    };

    public static readonly Vector2 Centre = new(0, 1.7930f);
    const float Size = 1.16f;

    static readonly Vector4 line = Colour.Of(0xB5524F), inside = Colour.Of(0x7C2B38), tongue = Colour.Of(0xEE8288), teeth = Colour.Of(0xFFFAF2);

    public int Submesh = 1;

    /// <summary>Only the teeth, for the model that is worn in the mouth.</summary>
    public bool TeethOnly;

    public void Build(MeshMaker mesh, int level)
    {
        int n = level switch { 0 => 20, 1 => 12, _ => 8 };
        mesh.Submesh = Submesh;
        float above = .0016f * (1 + level * 1.5f), wide = 1 + level * .2f;
        // from afar a dark inside and teeth would be single dots
        bool plain = level > 0;
        if (!TeethOnly)
        {
            Band(plain ? line : inside, 0, (f, t) => Upper(f, t), (f, t) => Lower(f, t));
            Band(tongue, .25f, (f, t) => Vector2.Lerp(Lower(f, t), Upper(f, t), f.Tongue * MathF.Max(0, 1 - t * t * 1.9f)), (f, t) => Lower(f, t));
        }
        if (TeethOnly || !plain)
            Band(teeth, .5f, (f, t) => Upper(f, t), (f, t) => Vector2.Lerp(Upper(f, t) - new Vector2(0, Thick(f, t, level) * MathF.Min(1, f.Teeth * 8)), Lower(f, t), f.Teeth * (1 - MathF.Pow(MathF.Abs(t), 6) * .6f)));
        if (TeethOnly)
            return;
        Band(line, 1, (f, t) => Upper(f, t) + new Vector2(0, Thick(f, t, level)), (f, t) => Upper(f, t) - new Vector2(0, Thick(f, t, level)));
        Band(line, .9f, (f, t) => Lower(f, t) + new Vector2(0, Thick(f, t, level) * .7f), (f, t) => Lower(f, t) - new Vector2(0, Thick(f, t, level) * .7f));

        void Band(Vector4 colour, float layer, Func<Form, float, Vector2> top, Func<Form, float, Vector2> bottom)
        {
            var corners = new int[n + 1, 2];
            for (int i = 0; i <= n; i++)
                for (int k = 0; k < 2; k++)
                {
                    float t = MathF.Sin((i / (float)n - .5f) * MathF.PI);
                    var edge = k == 0 ? top : bottom;
                    var p = Place(edge(rest, t), layer);
                    corners[i, k] = mesh.Corner(p, HeadShape.Smooth.Normal(p), colour);
                    foreach (var (shape, form) in forms)
                        mesh.Move(FaceShapes.Name(shape, level), corners[i, k], Place(edge(form, t), layer) - p);
                }
            for (int i = 0; i < n; i++)
            {
                mesh.Triangle(corners[i, 0], corners[i + 1, 1], corners[i + 1, 0]);
                mesh.Triangle(corners[i, 0], corners[i, 1], corners[i + 1, 1]);
            }
        }

        Vector3 Place(Vector2 at, float layer)
        {
            var p = HeadShape.Face(Centre.X + at.X * Size * wide, Centre.Y + at.Y * Size);
            return p + HeadShape.Smooth.Normal(p) * (above + layer * .0008f * (1 + level));
        }
    }

    /// <summary>Half the line's thickness. Each level is about a pixel thick where it is seen smallest; thinner lines fall apart into dots.</summary>
    static float Thick(Form f, float t, int level) => (level switch { 0 => .0035f, 1 => .0055f, _ => .0080f }) * (1 - .55f * t * t * t * t) * MathF.Min(1, .6f + f.Width * 16);

    static Vector2 Upper(Form f, float t) => Edge(f, t, f.Upper) + new Vector2(0, -f.Wave * MathF.Abs(MathF.Sin(t * MathF.PI)) + f.Split * MathF.Max(0, 1 - MathF.Abs(t) * 4));

    static Vector2 Lower(Form f, float t) => Edge(f, t, f.Lower) + new Vector2(0, -f.Wave * MathF.Abs(MathF.Sin(t * MathF.PI)));

    static Vector2 Edge(Form f, float t, float middle)
    {
        float bow = (1 - t * t) * (1 - f.Round) + MathF.Sqrt(MathF.Max(0, 1 - t * t)) * f.Round;
        return new(t * f.Width, f.Corner + (middle - f.Corner) * bow);
    }
}
