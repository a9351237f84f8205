/*
 * Works out where the content of a scroll view must lie to have each child in the middle, and
 * glides to one of these places. InitList has to come first: it measures the laid out children
 * into _childrenPos, enables the drag handlers and glides to the given index. While dragging, the
 * nearest child is shown enlarged; on release the content glides to it and the callback gets its
 * index. The places aren't updated when children or sizes change, so InitList must run again then.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

/// <summary>Brings the child that is nearest to the middle there when a drag ends, and shows it larger than the others.</summary>
public class ListChildAutoCenter : Behaviour, IBeginDrag, IDrag, IEndDrag
{
    public enum ScrollDir { Horizontal, Vertical }

    public ScrollDir Dir;
    public float ToCenterTime = 0.3f, CenterScale = 1, UnCenterScale = 0.86f;

    ScrollRect _scrollView;
    SceneObject _content;

    /// <summary>Where the content lies with each child in the middle.</summary>
    readonly List<float> _childrenPos = [];
    float _targetPos;
    bool execute;
    Action<int> dragEndCallback;
    int _curCenterChildIndex = -1;

    /// <summary>
    /// Also the index of the vector component that is measured and moved.
    /// </summary>
    int Axis => Dir == ScrollDir.Horizontal ? 0 : 1;

    float Place => Axis == 0 ? _content.Transform.LocalPosition.X : _content.Transform.LocalPosition.Y;

    bool Scales => CenterScale != 1 || UnCenterScale != 1;

    public void InitList(int index, Action<int> callback)
    {
        _childrenPos.Clear();
        _scrollView = Get<ScrollRect>();
        if (_scrollView == null)
        {
            YLog.Error("ScrollRect is null");
            return;
        }
        _content = _scrollView.Content.SceneObject;
        var layout = _content.Get<LayoutGroup>();
        if (layout == null)
            YLog.Error("LayoutGroup component is null");
        // The first and last child can only reach the middle if the content may leave the view's
        // edges.
        _scrollView.Movement = ScrollMovement.Unrestricted;
        // Measure reads sizes that the layout sets, so the layout has to run before it.
        Layout.Run();
        Measure(layout);
        execute = true;
        dragEndCallback = callback;
        SkipIndex(index);
    }

    void Measure(LayoutGroup layout)
    {
        float cell = 0, spacing;
        switch (layout)
        {
            // Each child counts as one cell further along the axis, which fits a grid with a
            // single row or column.
            case GridLayout grid:
                (cell, spacing) = (grid.CellSize[Axis], grid.Spacing[Axis]);
                break;
            case VerticalLayout when Axis == 1:
            case HorizontalLayout when Axis == 0:
                spacing = ((LineLayout)layout).Spacing;
                break;
            default:
                YLog.Error(Axis == 1 ? "Vertical ScrollView is using HorizontalLayoutGroup" : "Horizontal ScrollView is using VerticalLayoutGroup");
                return;
        }
        // Upwards the content moves with its index, sideways against it.
        float sign = Axis == 1 ? 1 : -1;
        // Distance from the view's middle to the child's. In a view 300 wide, children of 100 with
        // a spacing of 10 give -100, 10 and 120; sideways the places are then start + 100, start -
        // 10 and start - 120.
        float at = -_scrollView.View.Size[Axis] / 2, before = 0;
        // Where the content lies when it begins where the view does, whatever their pivots are.
        var (view, content) = (_scrollView.View, _scrollView.Content);
        float start = Axis == 1 ? view.Rect.Top - content.Rect.Top : view.Rect.X - content.Rect.X;
        for (int i = 0; i < _content.Transform.ChildCount; i++)
        {
            float size = layout is GridLayout ? cell : _content.Transform.GetChild(i).SceneObject.Rect.Size[Axis];
            at += (i == 0 ? 0 : before / 2 + spacing) + size / 2;
            _childrenPos.Add(start + sign * at);
            before = size;
        }
    }

    public void SkipIndex(int index)
    {
        // Before InitList the list is empty, so any index is ignored.
        if (index < 0 || index >= _childrenPos.Count)
            return;
        _curCenterChildIndex = index;
        Glide(_childrenPos[index]);
    }

    void Glide(float target)
    {
        _targetPos = target;
        var place = _content.Transform.LocalPosition;
        _content.Transform.TweenLocalPosition(Axis == 0 ? place with { X = target } : place with { Y = target }, ToCenterTime);
        ShowScales();
    }

    void ShowScales()
    {
        if (!Scales)
            return;
        for (int i = 0; i < _content.Transform.ChildCount; i++)
            _content.Transform.GetChild(i).LocalScale = new Vector3(i == _curCenterChildIndex ? CenterScale : UnCenterScale);
    }

    (float Place, int Index) Nearest(float value)
    {
        // Goes on while the next place is nearer and stops at the first that isn't, which relies
        // on the places running in one direction. With 100, -10 and -120, a value of -50 has
        // distances 150, 40 and 70 and gives index 1. A tie keeps the lower index; an empty list
        // gives -1.
        int index = -1;
        while (index + 1 < _childrenPos.Count && (index < 0 || MathF.Abs(_childrenPos[index + 1] - value) < MathF.Abs(_childrenPos[index] - value)))
            index++;
        return (index < 0 ? 0 : _childrenPos[index], index);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (!execute)
            return;
        // A glide still running would pull the content away from the pointer.
        _content.KillTweens();
        _curCenterChildIndex = -1;
    }

    public void OnDrag(PointerEvent e)
    {
        if (!execute || !Scales)
            return;
        (_targetPos, _curCenterChildIndex) = Nearest(Place);
        ShowScales();
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!execute)
            return;
        // Left over inertia would work against the glide.
        _scrollView.StopMovement();
        (float place, _curCenterChildIndex) = Nearest(Place);
        Glide(place);
        // Told as the glide starts, not when it has arrived; SkipIndex doesn't call it.
        dragEndCallback?.Invoke(_curCenterChildIndex);
    }
}
