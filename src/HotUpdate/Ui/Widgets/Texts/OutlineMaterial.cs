/*
 * Stateless helpers for rims: copying a material, writing the rim's colour and width into it, and
 * comparing values with a tolerance.
 */
using System;
using System.Numerics;

/// <summary>Rims of texts: the letters once more behind themselves, thicker.</summary>
static class OutlineMaterial
{
    public static Material CopyOf(Material source) => new(source) { Flags = ObjectFlags.DontSave };

    public static void Write(Material material, Color color, float width)
    {
        material.SetKeyword("UNDERLAY_ON", true);
        material.SetColor("_UnderlayColor", color);
        material.SetFloat("_UnderlayDilate", width);
    }

    public static bool IsSame(Color a, Color b) => Vector4.DistanceSquared(new(a.R, a.G, a.B, a.A), new(b.R, b.G, b.B, b.A)) < 1e-10f;

    /// <summary>
    /// The tolerance grows with the values: around 0.6 it is 0.0000006, so 0.6 and 0.6000001 count
    /// as the same.
    /// </summary>
    public static bool IsSame(float a, float b) => MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
