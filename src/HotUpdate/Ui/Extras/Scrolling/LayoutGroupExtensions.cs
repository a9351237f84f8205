/*
 * Turns a row layout into a column layout, or the reverse, on the same scene object. The general
 * entry picks the direction from the layout's type and throws NotSupportedException for other
 * types, and for null as well. The two typed methods hand over to Replace, which swaps the
 * component and carries the settings across. References to the old layout are stale afterwards, so
 * callers must go on with the returned one.
 */
using System;

public static class LayoutGroupExtensions
{
    /// <summary>A column for a row and a row for a column, with the same settings.</summary>
    public static LineLayout SwitchBetweenHorizontalAndVerticalLayoutGroup(this LayoutGroup group) => group switch
    {
        HorizontalLayout row when row != null => row.SwitchToVerticalLayoutGroup(),
        VerticalLayout column when column != null => column.SwitchToHorizontalLayoutGroup(),
        _ => throw new NotSupportedException(
            "The SwitchBetweenHorizontalAndVerticalLayoutGroup method only works with Horizontal and Vertical layout groups."),
    };

    public static HorizontalLayout SwitchToHorizontalLayoutGroup(this VerticalLayout verticalLayoutGroup) =>
        Replace<HorizontalLayout>(verticalLayoutGroup, nameof(verticalLayoutGroup));

    public static VerticalLayout SwitchToVerticalLayoutGroup(this HorizontalLayout horizontalLayoutGroup) =>
        Replace<VerticalLayout>(horizontalLayoutGroup, nameof(horizontalLayoutGroup));

    /// <summary>
    /// The name is that of the caller's own parameter, so the exception points at the argument that
    /// was passed in.
    /// </summary>
    static T Replace<T>(LineLayout old, string name) where T : LineLayout
    {
        if (old == null)
            throw new ArgumentNullException(name);
        var owner = old.SceneObject;
        EngineObject.DestroyNow(old);
        var made = owner.Add<T>();
        (made.Spacing, made.Padding, made.Alignment) = (old.Spacing, old.Padding, old.Alignment);
        (made.ControlWidth, made.ControlHeight) = (old.ControlWidth, old.ControlHeight);
        (made.ScaleWidth, made.ScaleHeight) = (old.ScaleWidth, old.ScaleHeight);
        (made.ExpandWidth, made.ExpandHeight) = (old.ExpandWidth, old.ExpandHeight);
        return made;
    }
}
