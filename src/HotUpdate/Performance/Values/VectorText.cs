/*
 * Turns vectors and colours into bracketed text and back, for the JSON converters and for
 * PerformanceValue. Both directions use the invariant culture, because a decimal comma would clash
 * with the comma between the numbers.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Kivoro.DynamicPerformance;

/// <summary>Vectors and colours as text: "(1.000, 2.000)", "RGBA(0.500, 1.000, 0.000, 1.000)".</summary>
static class VectorText
{
    /// <summary>
    /// Rounds to three decimals, so 0.12345 comes back as 0.123. The span is copied to an array
    /// because LINQ can't work on a span.
    /// </summary>
    public static string Write(params ReadOnlySpan<float> numbers) =>
        "(" + string.Join(", ", numbers.ToArray().Select(n => n.ToString("F3", CultureInfo.InvariantCulture))) + ")";

    public static string Write(Color c) => "RGBA" + Write(c.R, c.G, c.B, c.A);

    /// <summary>
    /// Blanks around a number are accepted; an empty part, as in "1,,2", throws.
    /// </summary>
    static float[] Numbers(string text) => [.. text.Split(',').Select(t => float.Parse(t, CultureInfo.InvariantCulture))];

    static float[] Read(string text) => Numbers(text.TrimStart('(').TrimEnd(')'));

    /// <summary>
    /// Needs at least as many numbers as the vector has, or the constructor throws; further ones
    /// are ignored, so "(1, 2, 3)" gives (1, 2).
    /// </summary>
    public static Vector2 Read2(string text) => new(Read(text));
    public static Vector3 Read3(string text) => new(Read(text));
    public static Vector4 Read4(string text) => new(Read(text));

    /// <summary>White unless there are four numbers.</summary>
    public static Color ReadColor(string text)
    {
        // Skips a prefix such as "RGBA". Without an opening bracket, from is 0 and reading starts
        // at the front; without a closing one, to is -1 and the text counts as empty.
        int from = text.IndexOf('(') + 1, to = text.IndexOf(')');
        string inner = to > from ? text[from..to] : "";
        // Counts the parts before parsing, so a text of another length gives white without an
        // exception. Four parts that aren't numbers still throw.
        return inner.Split(',').Length == 4 && Numbers(inner) is var n ? new(n[0], n[1], n[2], n[3]) : Color.White;
    }
}
