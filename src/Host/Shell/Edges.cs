/*
 * Holds the margins of a box, which can be written as one number, a pair or all four: (16, 0)
 * means 16 left and right, none above and below.
 */
using SkiaSharp;

namespace Host.Shell;

public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public Edges(float all) : this(all, all, all, all) { }

    public Edges(float x, float y) : this(x, y, x, y) { }

    public float Across => Left + Right;
    public float Down => Top + Bottom;

    /// <summary>
    /// With edges (16, 0), a box from 0 to 100 across becomes 16 to 84.
    /// </summary>
    public SKRect Inside(SKRect outer) => new(outer.Left + Left, outer.Top + Top, outer.Right - Right, outer.Bottom - Bottom);

    public static implicit operator Edges(float all) => new(all);

    public static implicit operator Edges((float X, float Y) each) => new(each.X, each.Y);

    public static implicit operator Edges((float Left, float Top, float Right, float Bottom) each) => new(each.Left, each.Top, each.Right, each.Bottom);
}

public enum Align { Stretch, Start, Centre, End }
