/*
 * Holds four float channels that arithmetic and the sRGB conversions leave unclamped, so sums may
 * pass 1; clamping happens only on the way to bytes. Pack and ToHex both round through Byte, while
 * Unpack and TryParse divide back to floats, so a round trip keeps 8 bits a channel. The operators
 * work on the numbers as stored, without converting to linear first.
 */
using System;
using System.Globalization;

namespace Engine;

/// <summary>Red, green, blue and alpha as a picture holds them (sRGB), 0 to 1 and beyond.</summary>
public struct Color(float r, float g, float b, float a = 1) : IEquatable<Color>
{
    public float R = r, G = g, B = b, A = a;

    public static readonly Color White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(0, 0, 0, 0), ClearWhite = new(1, 1, 1, 0);

    public readonly Color WithAlpha(float a) => new(R, G, B, a);

    public readonly Color ToLinear() => new(Linear(R), Linear(G), Linear(B), A);

    public readonly Color ToSrgb() => new(Srgb(R), Srgb(G), Srgb(B), A);

    /// <summary>
    /// Small values take the straight piece of the sRGB curve, and so do negative ones, which a
    /// fractional power would turn into NaN. Alpha never passes through here.
    /// </summary>
    static float Linear(float c) => c <= 0.04045f ? c / 12.92f : MathF.Pow((c + 0.055f) / 1.055f, 2.4f);

    static float Srgb(float c) => c <= 0.0031308f ? c * 12.92f : 1.055f * MathF.Pow(c, 1 / 2.4f) - 0.055f;

    /// <summary>Bytes in the order red, green, blue, alpha.</summary>
    public readonly uint Pack() => Byte(R) | Byte(G) << 8 | Byte(B) << 16 | Byte(A) << 24;

    public static Color Unpack(uint c) => new((c & 255) / 255f, (c >> 8 & 255) / 255f, (c >> 16 & 255) / 255f, (c >> 24) / 255f);

    /// <summary>
    /// Adding 0.5 before the cast rounds to nearest: 0.5 gives 127.5 + 0.5 = 128, and anything
    /// above 1 gives 255.
    /// </summary>
    static uint Byte(float v) => (uint)(Math.Clamp(v, 0, 1) * 255 + 0.5f);

    public static Color Lerp(Color a, Color b, float t)
    {
        // Clamped, so t outside 0 to 1 gives an end colour and never extrapolates.
        t = Math.Clamp(t, 0, 1);
        return new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);
    }

    /// <summary>"#RGB", "#RRGGBB" or "#RRGGBBAA".</summary>
    public static bool TryParse(string text, out Color color)
    {
        // What the caller gets on failure, null text included.
        color = White;
        if (text is not ['#', ..] || !uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint v))
            return false;
        switch (text.Length)
        {
            case 4:
                // Dividing one digit by 15 equals doubling it: "#F80" gives 1, 8/15 and 0, the
                // same as "#FF8800".
                color = new((v >> 8 & 15) / 15f, (v >> 4 & 15) / 15f, (v & 15) / 15f);
                return true;
            case 7:
                color = new((v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
                return true;
            case 9:
                color = new((v >> 24 & 255) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
                return true;
            default:
                // Valid hex of another length, such as "#12345", ends here.
                return false;
        }
    }

    public static Color Parse(string text) => TryParse(text, out var c) ? c : throw new FormatException($"\"{text}\" is no colour");

    public readonly string ToHex() => $"#{Byte(R):X2}{Byte(G):X2}{Byte(B):X2}{Byte(A):X2}";

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
    public static Color operator *(Color a, float b) => new(a.R * b, a.G * b, a.B * b, a.A * b);
    public static Color operator +(Color a, Color b) => new(a.R + b.R, a.G + b.G, a.B + b.B, a.A + b.A);
    public static bool operator ==(Color a, Color b) => a.Equals(b);
    public static bool operator !=(Color a, Color b) => !a.Equals(b);

    public readonly bool Equals(Color o) => R == o.R && G == o.G && B == o.B && A == o.A;
    public override readonly bool Equals(object o) => o is Color c && Equals(c);
    public override readonly int GetHashCode() => HashCode.Combine(R, G, B, A);
    public override readonly string ToString() => ToHex();
}
