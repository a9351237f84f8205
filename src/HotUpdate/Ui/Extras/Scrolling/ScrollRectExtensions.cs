/*
 * Replaces a scroll view's component with an InfiniteScroll on the same scene object, taking over
 * content, viewport, signal and movement settings. The old component is destroyed on the way, so
 * callers must use the returned one.
 */
using System;

public static class ScrollRectExtensions
{
    /// <summary>Puts a view without an end in the place of this one; its scroll bars go.</summary>
    public static InfiniteScroll ToInfiniteScroll(this ScrollRect scrollRect)
    {
        if (scrollRect == null)
            throw new ArgumentNullException(nameof(scrollRect));
        var owner = scrollRect.SceneObject;
        if (scrollRect.Viewport != null)
            scrollRect.Viewport.SizeDelta = default;
        foreach (var bar in new[] { scrollRect.HorizontalScrollbar, scrollRect.VerticalScrollbar })
            if (bar != null)
                EngineObject.Destroy(bar.SceneObject);
        EngineObject.DestroyNow(scrollRect);
        var made = owner.Add<InfiniteScroll>();
        (made.Content, made.Viewport, made.OnValueChanged) = (scrollRect.Content, scrollRect.Viewport, scrollRect.OnValueChanged);
        (made.Horizontal, made.Vertical) = (scrollRect.Horizontal, scrollRect.Vertical);
        (made.Inertia, made.DecelerationRate, made.WheelSensitivity) = (scrollRect.Inertia, scrollRect.DecelerationRate, scrollRect.WheelSensitivity);
        // OnValueChanged has just been exchanged, so a subscription made on the new component's
        // first signal would hear nothing. Listen puts OnScroll on the adopted signal and records
        // the directions copied above.
        made.Listen();
        return made;
    }
}
