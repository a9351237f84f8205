using System.Numerics;

// Children go round.
public partial class InfiniteScroll
{
    /// <summary>Raised with the child that went to the other end.</summary>
    public Signal<Transform> ElementWrapped = new();

    /// <summary>The content's place within one round of its children, from 0 to 1.</summary>
    public float NormalizedInfiniteScroll
    {
        get
        {
            if (Content.ChildCount == 0)
                return 0;
            int axis = Axis;
            var (first, _) = EdgesOf((RectTransform)Content.GetChild(0), axis);
            var (_, last) = EdgesOf((RectTransform)Content.GetChild(Content.ChildCount - 1), axis);
            float round = System.MathF.Abs(last - first) + _horizontalOrVerticalLayoutGroup.Spacing;
            float place = Content.AnchoredPosition[axis] / round;
            place -= System.MathF.Floor(place);
            return place == 0 ? 0 : 1 - place;
        }
    }

    void OnScroll(Vector2 value)
    {
        float moved = (Content.AnchoredPosition - _contentPositionPrevious)[Axis];
        if (isLaidOut && !DisableInfiniteScroll && moved != 0)
        {
            // A child that covers no space would go round for ever.
            int left = Content.ChildCount;
            InfiniteScrollUtils.RetryUntil(() => left-- > 0 && Wrap(moved > 0), null);
        }
        if (moved != 0)
            CheckElementVisibility(moved);
        _contentPositionPrevious = Content.AnchoredPosition;
    }

    /// <summary>Fills the gap that opened behind the movement.</summary>
    bool Wrap(bool forward)
    {
        int axis = Axis, count = Content.ChildCount;
        if (count == 0)
            return false;
        // Rows begin on the left, columns at the top.
        bool gapAtStart = forward == (axis == 0);
        var first = (RectTransform)Content.GetChild(0);
        var last = (RectTransform)Content.GetChild(count - 1);
        var (near, far) = (gapAtStart ? first : last, gapAtStart ? last : first);
        var (low, high) = EdgesOf(near, axis);
        var view = View.Rect;
        if (forward ? low <= view.Min[axis] : high >= view.Max[axis])
            return false;
        var (farLow, farHigh) = EdgesOf(far, axis);
        float spacing = _horizontalOrVerticalLayoutGroup.Spacing;
        var position = far.AnchoredPosition;
        far.AnchoredPosition = position.With(axis, position[axis] + (forward ? low - spacing - farHigh : high + spacing - farLow));
        far.SiblingIndex = gapAtStart ? 0 : count - 1;
        ElementWrapped.Invoke(far);
        return true;
    }

    /// <summary>In the window's space.</summary>
    (float Low, float High) EdgesOf(RectTransform child, int axis)
    {
        var rect = child.Rect;
        return (View.ToLocalPoint(child.ToWorldPoint(new(rect.Min, 0)))[axis], View.ToLocalPoint(child.ToWorldPoint(new(rect.Max, 0)))[axis]);
    }
}
