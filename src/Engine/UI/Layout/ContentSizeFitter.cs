/*
 * Sets the width, then the height, of its own rectangle to what LayoutSizes reads from the
 * components beside it; an Unconstrained axis keeps its size.
 */
namespace Engine;

public enum FitMode { Unconstrained, Min, Preferred }

/// <summary>Gives its rectangle the size that its content asks for.</summary>
public class ContentSizeFitter : SelfFitter
{
    [Authored] FitMode horizontal, vertical;

    public FitMode Horizontal { get => horizontal; set => Set(ref horizontal, value); }
    public FitMode Vertical { get => vertical; set => Set(ref vertical, value); }

    public override void Arrange(int axis)
    {
        if (axis == 0)
            driven.Clear();
        var mode = axis == 0 ? horizontal : vertical;
        if (mode == FitMode.Unconstrained)
            return;
        var rect = (RectTransform)Transform;
        driven.Add(this, rect, axis == 0 ? Driven.Width : Driven.Height);
        // SetSize can end in Layout.ChildChanged, which returns at once while this flag is up, so
        // the fitter's own write doesn't queue the parent again.
        bool outer = Layout.IsWriting;
        Layout.IsWriting = true;
        rect.SetSize(axis, mode == FitMode.Min ? LayoutSizes.Min(rect, axis) : LayoutSizes.Preferred(rect, axis));
        Layout.IsWriting = outer;
    }
}
