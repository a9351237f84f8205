/*
 * Fits a mesh behind a label's letters. LateUpdate compares the text and letter count with those
 * last fitted and, on a change, measures the letters, places this object and hands size and rim
 * colour to the renderer. Setting Rim clears that memory, so the new colour goes out with the next
 * fit.
 */
using System;
using System.Numerics;

/// <summary>What a keyword stands on: as wide as its letters and the sign after them.</summary>
public class KeywordPill : Behaviour
{
    const float Left = .17f, Right = .34f, High = .46f, Tail = .074f;

    public WorldLabel text;

    readonly PropertyBlock look = new();
    (string Text, int Letters) fitted;
    Color rim;

    public Color Rim
    {
        set
        {
            rim = value;
            fitted = default;
        }
    }

    void LateUpdate()
    {
        var letters = text.Layout.Characters;
        if (fitted == (text.Text, letters.Length))
            return;
        fitted = (text.Text, letters.Length);
        float left = float.MaxValue, right = float.MinValue, top = float.MinValue, bottom = float.MaxValue;
        foreach (ref readonly var letter in letters)
            (left, right, top, bottom) = (MathF.Min(left, letter.BottomLeft.X), MathF.Max(right, letter.TopRight.X), MathF.Max(top, letter.TopRight.Y), MathF.Min(bottom, letter.BottomLeft.Y));
        var drawn = Get<MeshRenderer>();
        // Without letters the bounds are still the float limits and must not reach the transform.
        drawn.Enabled = letters.Length > 0;
        if (!drawn.Enabled)
            return;
        // Letters from 0 to 2 give a width of 2.51 and a centre at 1.085, as the right margin is
        // wider for the sign.
        var extent = new Vector2(right - left + Left + Right, High + Tail);
        Transform.LocalPosition = new((left - Left + right + Right) / 2, (top + bottom - Tail) / 2, Transform.LocalPosition.Z);
        Transform.LocalScale = new(extent.X, extent.Y, 1);
        look.SetVector("_Extent", new(extent, 0, 0));
        look.SetColor("_Rim", rim);
        drawn.SetProperties(look);
    }
}
