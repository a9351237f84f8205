namespace Engine;

/// <summary>
/// Tells a layout what space it wants; a negative number says nothing. Readable at any time, also outside a canvas and before any layout.
/// Of several on one object the one with the highest priority counts, then the largest.
/// </summary>
public interface ILayoutElement
{
    float MinWidth { get; }
    float PreferredWidth { get; }
    float FlexibleWidth { get; }
    float MinHeight { get; }

    /// <summary>At the width that the element has.</summary>
    float PreferredHeight { get; }
    float FlexibleHeight { get; }
    int LayoutPriority { get; }
}
