using System.Numerics;

namespace Engine;

/// <summary>Cuts everything below to its rectangle. Costs no extra draws.</summary>
public sealed class RectMask : Behaviour
{
    /// <summary>Moves the edges inwards: left, bottom, right, top.</summary>
    public Vector4 Padding;

    /// <summary>Widths over which what lies inside fades towards the edges: left, bottom, right, top.</summary>
    public Vector4 Fade;

    internal Rect Area
    {
        get
        {
            var r = ((RectTransform)Transform).Rect;
            return new(r.X + Padding.X, r.Y + Padding.Y, r.Width - Padding.X - Padding.Z, r.Height - Padding.Y - Padding.W);
        }
    }
}
