/*
 * Combines what the enabled ILayoutElement components of one object ask for into a single number
 * per axis. Min, Preferred and Flexible go through Get, which walks the components and returns 0
 * when none of them has an answer; Preferred asks twice, since the minimum and the preferred size
 * may come from different components.
 */
using System;

namespace Engine;

/// <summary>What a rectangle asks for, over all its components. Axis 0 is the width, 1 the height.</summary>
public static class LayoutSizes
{
    enum Kind { Min, Preferred, Flexible }

    public static float Min(RectTransform rect, int axis) => Get(rect, axis, Kind.Min);

    /// <summary>Never below the least size.</summary>
    public static float Preferred(RectTransform rect, int axis) => MathF.Max(Get(rect, axis, Kind.Min), Get(rect, axis, Kind.Preferred));

    public static float Flexible(RectTransform rect, int axis) => Get(rect, axis, Kind.Flexible);

    static float Get(RectTransform rect, int axis, Kind kind)
    {
        float best = 0;
        int priority = int.MinValue;
        var components = rect.Owner.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ILayoutElement element || !components[i].Enabled || element.LayoutPriority < priority)
                continue;
            float size = (kind, axis) switch
            {
                (Kind.Min, 0) => element.MinWidth,
                (Kind.Min, _) => element.MinHeight,
                (Kind.Preferred, 0) => element.PreferredWidth,
                (Kind.Preferred, _) => element.PreferredHeight,
                (_, 0) => element.FlexibleWidth,
                _ => element.FlexibleHeight,
            };
            // Skipped before its priority is taken, so that a silent element doesn't hide one of
            // lower priority.
            if (size < 0)
                continue;
            // A group's 200 at priority 0 gives way to 50 at priority 1, whichever comes first.
            best = element.LayoutPriority > priority ? size : MathF.Max(best, size);
            priority = element.LayoutPriority;
        }
        return best;
    }
}
