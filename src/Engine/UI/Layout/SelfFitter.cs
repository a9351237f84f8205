/*
 * Queues a layout through Layout.Changed when a setting or the rectangle changes or the component
 * is switched on or off; Layout later calls Arrange, in which a subclass sizes the rectangle.
 */
namespace Engine;

/// <summary>Sizes its own rectangle.</summary>
public abstract class SelfFitter : Behaviour, ILayoutSelfController, IRectListener
{
    private protected readonly DrivenRects driven = new();

    public abstract void Arrange(int axis);

    protected void Set<T>(ref T field, T value)
    {
        field = value;
        SetDirty();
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
