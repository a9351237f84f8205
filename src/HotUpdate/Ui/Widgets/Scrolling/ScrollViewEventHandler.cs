/*
 * Listens to the ScrollRect on the same object from Start to OnDestroy and invokes an action when
 * its vertical place, 0 at the bottom and 1 at the top, leaves that range by more than Slack.
 */
using System;
using System.Numerics;

/// <summary>Tells when the view beside it is pulled past its bottom or its top.</summary>
public class ScrollViewEventHandler : Behaviour
{
    const float Slack = 0.01f;

    [Runtime] public ScrollRect scrollRect;
    [Runtime] public Action OnUpwardsScroll, OnDownwardsScroll;

    void Start()
    {
        scrollRect = Get<ScrollRect>();
        scrollRect.OnValueChanged.Add(OnMoved);
    }

    /// <summary>
    /// Runs for each reported movement, so a single pull can invoke an action many times. -0.005 is
    /// ignored, -0.02 isn't.
    /// </summary>
    void OnMoved(Vector2 place)
    {
        if (place.Y < -Slack)
            HandleUpwardsScroll();
        if (place.Y > 1 + Slack)
            HandleDownwardsScroll();
    }

    public void HandleUpwardsScroll() => OnUpwardsScroll?.Invoke();

    public void HandleDownwardsScroll() => OnDownwardsScroll?.Invoke();

    void OnDestroy()
    {
        if (scrollRect != null)
            scrollRect.OnValueChanged.Remove(OnMoved);
    }
}
