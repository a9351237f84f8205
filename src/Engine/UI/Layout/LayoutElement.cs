/*
 * Holds sizes set by hand for one element. LayoutSizes reads them through ILayoutElement when the
 * element is measured, and a LayoutGroup leaves the element out while IgnoreLayout is set. A
 * changed value, or switching the component on or off, goes through Changed to
 * Layout.ChildChanged, which queues the parent if that arranges its children.
 */
namespace Engine;

/// <summary>Tells its parent's layout what space the element wants, before what its other components say; below 0 says nothing.</summary>
public class LayoutElement : Behaviour, ILayoutElement, ILayoutIgnorer
{
    [Authored] bool ignoreLayout;
    [Authored] float minWidth = -1, minHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;
    /// <summary>
    /// One above the 0 of a LayoutGroup, so what is stated here wins over a group on the same
    /// object.
    /// </summary>
    [Authored] int layoutPriority = 1;

    public bool IgnoreLayout { get => ignoreLayout; set => Set(ref ignoreLayout, value); }
    public float MinWidth { get => minWidth; set => Set(ref minWidth, value); }
    public float MinHeight { get => minHeight; set => Set(ref minHeight, value); }
    public float PreferredWidth { get => preferredWidth; set => Set(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Set(ref preferredHeight, value); }
    public float FlexibleWidth { get => flexibleWidth; set => Set(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Set(ref flexibleHeight, value); }
    public int LayoutPriority { get => layoutPriority; set => Set(ref layoutPriority, value); }

    void Set<T>(ref T field, T value) where T : System.IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Changed();
    }

    void Changed()
    {
        if (Owner is { Transform: RectTransform rect })
            Layout.ChildChanged(rect);
    }

    protected virtual void OnEnable() => Changed();
    protected virtual void OnDisable() => Changed();
}
