/*
 * Fades a scroll bar in when its value changes after a drag has begun, and out again when it has
 * been still for scrollBarHideTime. The constructor hooks into the scrollbar and the list, the
 * owner's OnUpdate runs the timer, and Dispose unhooks. A drag that ends short of the list's end
 * starts coasting, which OnUpdate follows until the list stops, is dragged again or reaches the
 * end.
 */
using System;
using System.Numerics;

/// <summary>Shows a list's scroll bar while somebody scrolls, and tells when a drag or a flick ends at the list's end.</summary>
public class FadeInOutScrollBar
{
    const float FadeSeconds = 0.3f;

    public readonly Image Handle;
    public readonly Scrollbar Scrollbar;
    public readonly CustomLoopVerticalScrollRect ScrollRect;
    public readonly Action ScrollToBottomCallBack;

    /// <summary>After every drag.</summary>
    public Action<Vector2> ScrollToEndCallBack;

    public float scrollBarShowTime;

    /// <summary>Seconds after the last movement.</summary>
    public float scrollBarHideTime = 1;
    bool _isStartTouchToScroll, _isShowScrollBar, isCoasting;

    public FadeInOutScrollBar(Image handle, Scrollbar scrollbar, CustomLoopVerticalScrollRect scrollRect, Action scrollToBottomCallBack)
    {
        (Handle, Scrollbar, ScrollRect, ScrollToBottomCallBack) = (handle, scrollbar, scrollRect, scrollToBottomCallBack);
        scrollbar.OnValueChanged.Add(OnScrollBarValueChanged);
        // Assigned, not added: these two hooks of the list have room for one bar, and Dispose
        // empties them.
        scrollRect.onScrollEndDrag = OnScrollEndDrag;
        scrollRect.onScrollStartDrag = OnScrollStartDrag;
    }

    public bool isShowScrollBar
    {
        get => _isShowScrollBar;
        set
        {
            // The value changes many times during a scroll; without this check each change would
            // start the fade afresh.
            if (_isShowScrollBar == value)
                return;
            _isShowScrollBar = value;
            if (Handle == null)
                return;
            Handle.KillTweens();
            Handle.TweenAlpha(value ? 1 : 0, FadeSeconds);
        }
    }

    /// <summary>The owner calls it every frame.</summary>
    public void OnUpdate()
    {
        // Stands before the return below, as a flick has to be followed even when the bar is
        // hidden.
        if (isCoasting)
            Coast();
        if (!isShowScrollBar)
            return;
        scrollBarShowTime += Time.Delta;
        if (scrollBarShowTime >= scrollBarHideTime)
            isShowScrollBar = false;
    }

    /// <summary>For a list that is filled with something else.</summary>
    public void HideScrollBar()
    {
        // Filling the list moves the scrollbar too; with the flag down that doesn't show the bar
        // until the next drag.
        _isStartTouchToScroll = false;
        isShowScrollBar = false;
    }

    public void Dispose()
    {
        if (Scrollbar != null)
            Scrollbar.OnValueChanged.Remove(OnScrollBarValueChanged);
        if (ScrollRect == null)
            return;
        ScrollRect.onScrollEndDrag = null;
        ScrollRect.onScrollStartDrag = null;
    }

    void OnScrollStartDrag() => _isStartTouchToScroll = true;

    void OnScrollBarValueChanged(float value)
    {
        if (!_isStartTouchToScroll)
            return;
        scrollBarShowTime = 0;
        isShowScrollBar = true;
    }

    /// <summary>After a flick the list reaches its end without the finger.</summary>
    void Coast()
    {
        isCoasting = !ScrollRect.IsDragging && ScrollRect.Velocity != default;
        if (!isCoasting || ScrollRect.NormalizedPosition.Y < 1)
            return;
        // Cleared before the callback, so one flick reports the end once.
        isCoasting = false;
        ScrollToBottomCallBack?.Invoke();
    }

    void OnScrollEndDrag(Vector2 position)
    {
        // A release at 0.9 is watched from here on; one at 1 or beyond is reported right away.
        isCoasting = position.Y < 1;
        if (position.Y >= 1)
            ScrollToBottomCallBack?.Invoke();
        ScrollToEndCallBack?.Invoke(position);
    }
}
