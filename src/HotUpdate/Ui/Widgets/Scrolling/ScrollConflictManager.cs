/*
 * Compares, as a drag begins, how far the pointer has gone on each axis since the press, and sends
 * the drag to the outer view if it runs across the inner one. The choice is made once and held in
 * scrollOther until OnEndDrag, with the inner view disabled meanwhile. An outer view set in the
 * template is prepared by Awake and Start; SetParentScrollRect does both steps for one given
 * later.
 */
using System;
using System.Collections.Generic;

/// <summary>Beside an inner scroll view: hands drags across its axis to an outer one.</summary>
public class ScrollConflictManager : Behaviour, IBeginDrag, IDrag, IEndDrag
{
    public ScrollRect ParentScrollRect;

    /// <summary>Gets the drags too; the outer view when none is set.</summary>
    public ScrollRect ParentScrollSnap;

    ScrollRect _myScrollRect;
    readonly List<IBeginDrag> _beginDragHandlers = [];
    readonly List<IDrag> _dragHandlers = [];
    readonly List<IEndDrag> _endDragHandlers = [];
    bool scrollOther, scrollOtherHorizontally;
    /// <summary>
    /// The event that began the handed over drag, kept because OnDisable gets none of its own.
    /// </summary>
    PointerEvent drag;

    public void SetParentScrollRect(ScrollRect outer)
    {
        ParentScrollRect = outer;
        InitialiseConflictManager();
        AssignScrollRectHandlers();
    }

    void Awake()
    {
        if (ParentScrollRect != null)
            InitialiseConflictManager();
    }

    void Start()
    {
        if (ParentScrollRect != null)
            AssignScrollRectHandlers();
    }

    void InitialiseConflictManager()
    {
        _myScrollRect = Get<ScrollRect>();
        // A vertical inner view hands over sideways drags, any other one upright drags. The errors
        // below only report a setup that doesn't fit; the setup still goes on.
        scrollOtherHorizontally = _myScrollRect.Vertical;
        if (scrollOtherHorizontally)
        {
            if (_myScrollRect.Horizontal)
                YLog.Error("You have added the SecondScrollRect to a scroll view that already has both directions selected");
            if (!ParentScrollRect.Horizontal)
                YLog.Error("The other scroll rect does not support scrolling horizontally");
        }
        else if (!ParentScrollRect.Vertical)
        {
            YLog.Error("The other scroll rect does not support scrolling vertically");
        }
        if (ParentScrollSnap == null)
            ParentScrollSnap = ParentScrollRect.Get<ScrollRect>();
    }

    void AssignScrollRectHandlers()
    {
        // The handlers of an earlier outer view must not go on getting drags.
        _beginDragHandlers.Clear();
        _dragHandlers.Clear();
        _endDragHandlers.Clear();
        ParentScrollRect.SceneObject.GetAll(_beginDragHandlers);
        ParentScrollRect.SceneObject.GetAll(_dragHandlers);
        ParentScrollRect.SceneObject.GetAll(_endDragHandlers);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (ParentScrollRect == null)
            return;
        float x = MathF.Abs(e.Position.X - e.PressPosition.X), y = MathF.Abs(e.Position.Y - e.PressPosition.Y);
        // A tie stays with the inner view. Beside a vertical one, 12 sideways and 5 upright is
        // handed over, 5 and 12 is not.
        if (scrollOtherHorizontally ? x <= y : y <= x)
            return;
        (scrollOther, drag) = (true, e);
        // Keeps the inner view from scrolling along; OnEndDrag enables it again.
        _myScrollRect.Enabled = false;
        foreach (var handler in _beginDragHandlers)
            handler.OnBeginDrag(e);
        // By default this is the outer view itself, which is already among the handlers and would
        // otherwise get the event twice.
        if (ParentScrollSnap != null && !_beginDragHandlers.Contains(ParentScrollSnap))
            ParentScrollSnap.OnBeginDrag(e);
    }

    public void OnDrag(PointerEvent e)
    {
        if (!scrollOther)
            return;
        foreach (var handler in _dragHandlers)
            handler.OnDrag(e);
        if (ParentScrollSnap != null && !_dragHandlers.Contains(ParentScrollSnap))
            ParentScrollSnap.OnDrag(e);
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!scrollOther)
            return;
        _myScrollRect.Enabled = true;
        // Cleared before the handlers run, so if one of them disables this component, OnDisable
        // finds no drag left to end.
        scrollOther = false;
        foreach (var handler in _endDragHandlers)
            handler.OnEndDrag(e);
        if (ParentScrollSnap != null && !_endDragHandlers.Contains(ParentScrollSnap))
            ParentScrollSnap.OnEndDrag(e);
    }

    /// <summary>Hidden in the middle of a drag it isn't told of its end.</summary>
    void OnDisable() => OnEndDrag(drag);
}
