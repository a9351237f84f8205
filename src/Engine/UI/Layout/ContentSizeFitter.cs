namespace Engine;

public enum FitMode { Unconstrained, Min, Preferred }

/// <summary>Gives its rectangle the size that its content asks for.</summary>
public class ContentSizeFitter : Behaviour, ILayoutSelfController, IRectListener
{
    [Authored] FitMode horizontal, vertical;

    readonly DrivenRects driven = new();

    public FitMode Horizontal
    {
        get => horizontal;
        set
        {
            horizontal = value;
            SetDirty();
        }
    }

    public FitMode Vertical
    {
        get => vertical;
        set
        {
            vertical = value;
            SetDirty();
        }
    }

    public void Arrange(int axis)
    {
        if (axis == 0)
            driven.Clear();
        var mode = axis == 0 ? horizontal : vertical;
        if (mode == FitMode.Unconstrained)
            return;
        var rect = (RectTransform)Transform;
        driven.Add(this, rect, axis == 0 ? Driven.Width : Driven.Height);
        bool outer = Layout.IsWriting;
        Layout.IsWriting = true;
        rect.SetSize(axis, mode == FitMode.Min ? LayoutSizes.Min(rect, axis) : LayoutSizes.Preferred(rect, axis));
        Layout.IsWriting = outer;
    }

    void SetDirty()
    {
        if (Owner is { Transform: RectTransform rect })
            Layout.Changed(rect);
    }

    public void OnRectChanged() => SetDirty();

    protected virtual void OnEnable() => SetDirty();

    protected virtual void OnDisable()
    {
        driven.Clear();
        SetDirty();
    }
}
