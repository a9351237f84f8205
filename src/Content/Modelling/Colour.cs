/*
 * Converts colours between sRGB integers, "#rrggbb" text, linear vectors and packed 32-bit words;
 * the curve pair Linear and Srgb touches only X, Y and Z, while w passes through as it is.
 */
using System;
using System.Globalization;
using System.Numerics;

namespace Content.Modelling;

public static class Colour
{
    /// <summary>An sRGB colour like 0xF2776B as linear light; w is the shine, 0 to 1.</summary>
    public static Vector4 Of(int rgb, float shine = .15f) =>
        new(Linear((rgb >> 16 & 255) / 255f), Linear((rgb >> 8 & 255) / 255f), Linear((rgb & 255) / 255f), shine);

    /// <summary>
    /// Skips the first character without looking at it, so the text needs its "#".
    /// </summary>
    public static Vector4 Of(string text) => Of(int.Parse(text.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture));

    /// <summary>Between two sRGB colours.</summary>
    public static int Mix(int a, int b, float t)
    {
        // Adding .5 before the cast rounds to nearest: 0 and 255 at t = .5 give 128. A t outside 0
        // to 1 could spill into neighbouring channels.
        int One(int shift) => (int)((a >> shift & 255) * (1 - t) + (b >> shift & 255) * t + .5f) << shift;
        return One(16) | One(8) | One(0);
    }

    public static string Text(int rgb) => "#" + rgb.ToString("x6", CultureInfo.InvariantCulture);

    public static float Linear(float s) => s <= .04045f ? s / 12.92f : MathF.Pow((s + .055f) / 1.055f, 2.4f);

    public static float Srgb(float l) => l <= .0031308f ? l * 12.92f : 1.055f * MathF.Pow(l, 1 / 2.4f) - .055f;

    public static Vector4 ToSrgb(Vector4 linear) => new(Srgb(linear.X), Srgb(linear.Y), Srgb(linear.Z), linear.W);

    public static uint Pack(Vector4 c)
    {
        // Clamping first keeps a channel within its own byte.
        static uint B(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + .5f);
        return B(c.X) | B(c.Y) << 8 | B(c.Z) << 16 | B(c.W) << 24;
    }

    public static Vector4 Unpack(uint c) => new Vector4(c & 255, c >> 8 & 255, c >> 16 & 255, c >> 24) / 255f;
}
