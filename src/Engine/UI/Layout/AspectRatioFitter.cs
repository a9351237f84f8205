/*
 * Sizes a rectangle from its own other side or from its parent, and records in driven what it
 * controls. Arrange needs axis 0 before axis 1, because the first pass clears those records and
 * the second may add to them.
 */
using System.Numerics;

namespace Engine;

public enum AspectMode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent }

/// <summary>Keeps its rectangle's width and height in one proportion.</summary>
public class AspectRatioFitter : SelfFitter
{
    [Authored] AspectMode mode;
    [Authored] float ratio = 1;

    public AspectMode Mode { get => mode; set => Set(ref mode, value); }

    /// <summary>Width by height.</summary>
    public float Ratio { get => ratio; set => Set(ref ratio, System.Math.Clamp(value, 0.001f, 1000)); }

    public override void Arrange(int axis)
    {
        if (axis == 0)
            driven.Clear();
        var rect = (RectTransform)Transform;
        // The earlier value is put back at the end, so a surrounding layout write stays marked as
        // one.
        bool outer = Layout.IsWriting;
        Layout.IsWriting = true;
        switch (mode)
        {
            case AspectMode.HeightControlsWidth when axis == 0:
                driven.Add(this, rect, Driven.Width);
                rect.SetSize(0, rect.Size.Y * ratio);
                break;
            case AspectMode.WidthControlsHeight when axis == 1:
                driven.Add(this, rect, Driven.Height);
                rect.SetSize(1, rect.Size.X / ratio);
                break;
            // Waits for the second axis, since it sets both sides at once.
            case AspectMode.FitInParent or AspectMode.EnvelopeParent when axis == 1 && rect.Parent is RectTransform parent:
                driven.Add(this, rect, Driven.Anchors | Driven.Position | Driven.Size);
                var outerSize = parent.Size;
                // In a parent of 200 by 100 with ratio 1, enveloping takes the width and gives 200
                // by 200; fitting takes the height and gives 100 by 100. With stretched anchors,
                // SizeDelta is the difference from the parent: 100 more height or 100 less width.
                bool byWidth = outerSize.Y * ratio < outerSize.X == (mode == AspectMode.EnvelopeParent);
                rect.AnchorMin = Vector2.Zero;
                rect.AnchorMax = Vector2.One;
                rect.AnchoredPosition = Vector2.Zero;
                rect.SizeDelta = byWidth
                    ? new(0, outerSize.X / ratio - outerSize.Y)
                    : new(outerSize.Y * ratio - outerSize.X, 0);
                break;
        }
        Layout.IsWriting = outer;
    }
}
