/*
 * Reads touches, mouse, wheel and page keys in each Update and passes them through Handling to the
 * objects under them. Each pointer id has one PointerEvent in the pointers list, which carries its
 * state from press through drag to release. Move finds the hit, SetEnter then sends enter and
 * exit, and Press, Drag, Release or Cancel follow from the touch's phase. Switching the component
 * off cancels every pointer it still holds.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>Turns fingers and mouse into events of the objects under them. Switched off, nothing on any canvas reacts.</summary>
[UpdateOrder(-1000)]
public sealed class EventSystem : Behaviour
{
    const double MultiClickSeconds = 0.3;
    const float NotchesPerPage = 5;

    /// <summary>A button has answered a finger.</summary>
    public static event System.Action Answered;

    public static void Answer() => Answered?.Invoke();

    /// <summary>
    /// Enabled ones in the order they were switched on; the last is Current, and when it goes the
    /// one before takes over again.
    /// </summary>
    static readonly List<EventSystem> all = [];

    /// <summary>Those that look for hits beside the canvases, behind which theirs come.</summary>
    public static readonly List<IRaycaster> Raycasters = [];

    readonly List<PointerEvent> pointers = [];
    readonly List<PointerHit> hits = [];

    /// <summary>Pixels that a pressed pointer moves before it drags.</summary>
    public float DragThreshold = 10;

    /// <summary>The live one; null when there is none or it is switched off.</summary>
    public static EventSystem Current => all.Count > 0 ? all[^1] : null;

    /// <summary>What was pressed or chosen last.</summary>
    public SceneObject SelectedObject
    {
        get => selected == null ? null : selected;
        set
        {
            if (ReferenceEquals(selected, value))
                return;
            var before = selected;
            // Stored before the events go out, so a handler that reads SelectedObject already sees
            // the new one, and one that sets the same value again returns at once.
            selected = value;
            Handling.Send(before, null, Handling.Deselect);
            Handling.Send(value, null, Handling.Select);
        }
    }

    SceneObject selected;

    void OnEnable() => all.Add(this);

    void OnDisable()
    {
        all.Remove(this);
        foreach (var pointer in pointers)
            Cancel(pointer);
        pointers.Clear();
    }

    /// <summary>Everything under a place of the screen, the topmost first. The list is cleared before.</summary>
    public static void RaycastAll(Vector2 screenPosition, List<PointerHit> hits)
    {
        hits.Clear();
        Layout.Run();
        var canvases = Canvas.Drawn;
        for (int i = canvases.Count - 1; i >= 0; i--)
            canvases[i].Raycast(screenPosition, hits);
        // Has to run before the raycasters add theirs: the sort reads Canvas.SortingOrder, and a
        // hit beside the canvases may have no canvas.
        SortByDistance(hits);
        foreach (var raycaster in Raycasters)
            raycaster.Raycast(screenPosition, hits);
    }

    /// <summary>Canvases in the scene with the same order: the nearer one first.</summary>
    static void SortByDistance(List<PointerHit> hits)
    {
        // An insertion sort that keeps equal hits in their order. A hit moves only past farther
        // ones of the same sorting order: distances 5, 3, 3 become 3, 3, 5, while a hit with
        // another sorting order stops the move.
        for (int i = 1; i < hits.Count; i++)
        {
            var hit = hits[i];
            int at = i;
            while (at > 0 && hits[at - 1].Distance > hit.Distance && hits[at - 1].Canvas.SortingOrder == hit.Canvas.SortingOrder)
                at--;
            if (at == i)
                continue;
            hits.RemoveAt(i);
            hits.Insert(at, hit);
        }
    }

    PointerHit FirstHit(Vector2 position)
    {
        RaycastAll(position, hits);
        // If the topmost hit is inert the answer is no hit at all, not the next one below, so
        // nothing behind it reacts.
        return hits.Count > 0 && !CanvasGroup.IsInertAt(hits[0].SceneObject.Transform) ? hits[0] : default;
    }

    void Update()
    {
        var touches = Input.Touches;
        // Touches from the wheel are skipped here but still count below, so Hover doesn't run
        // while there are some.
        for (int i = 0; i < touches.Count; i++)
            if (!touches[i].IsFromWheel)
                Process(touches[i]);
        if (touches.Count == 0)
            Hover();
        if (Input.Wheel != Vector2.Zero)
            Scroll();
        if (Input.IsPressed(Key.PageDown) || Input.IsPressed(Key.PageUp))
            TurnPage(Input.IsPressed(Key.PageUp) ? 1 : -1);
    }

    PointerEvent Pointer(int id)
    {
        // Events stay in the list after release, so the next press with the same id still knows
        // the last click and its time.
        foreach (var pointer in pointers)
            if (pointer.PointerId == id)
                return pointer;
        var made = new PointerEvent { PointerId = id, Position = Input.PointerPosition };
        pointers.Add(made);
        return made;
    }

    /// <summary>The mouse without a button.</summary>
    void Hover()
    {
        var e = Pointer(0);
        Move(e, Input.PointerPosition);
        SetEnter(e, e.Hit.SceneObject);
    }

    void Scroll()
    {
        var e = Pointer(0);
        Move(e, Input.PointerPosition);
        e.ScrollDelta = Input.Wheel;
        // A turn that no object handles is passed on to WheelFingers.
        if (Handling.SendUpwards(e.Hit.SceneObject, e, Handling.Scroll) == null)
            WheelFingers.Turn(e.Position, Input.Wheel.Y);
        e.ScrollDelta = default;
    }

    /// <summary>Scrolls what lies under the mouse, else what lies in the middle of the screen or below it.</summary>
    void TurnPage(int way)
    {
        // A separate event, so the mouse's own position and hit stay untouched. PageUp gives a
        // scroll of 5 notches, PageDown of -5, and the first place with a scroll handler ends the
        // search.
        var e = new PointerEvent { ScrollDelta = new(0, way * NotchesPerPage) };
        foreach (var place in new[] { Input.PointerPosition, Input.AtFraction(0.5f, 0.5f), Input.AtFraction(0.5f, 0.2f) })
        {
            e.Position = place;
            if (Handling.SendUpwards(FirstHit(place).SceneObject, e, Handling.Scroll) != null)
                return;
        }
    }

    void Move(PointerEvent e, Vector2 position)
    {
        // Needs the old position, so it comes before the next line: from (100, 50) to (104, 50)
        // gives (4, 0).
        e.Delta = position - e.Position;
        e.Position = position;
        // The press hit may replace this one below, but only if nothing is hit or something lower
        // on the same canvas. With a pressed order of 12, a hit of order 7 is replaced and one of
        // order 15 stays.
        e.Hit = FirstHit(position);
        // A pressed control that has shrunk is still as large as before to the finger on it.
        if (e.PressObject != null && e.PressObject.Get<PressScale>() is { } scale && scale.Covers(position) && !CanvasGroup.IsInertAt(scale.Transform)
            && (!e.Hit.IsValid || ReferenceEquals(e.Hit.Canvas, e.PressHit.Canvas) && e.Hit.Order < e.PressHit.Order))
            e.Hit = e.PressHit;
    }

    void Process(in Touch touch)
    {
        var e = Pointer(touch.FingerId);
        if (touch.Phase == TouchPhase.Began)
        {
            // Set first so that Move gives a zero Delta; otherwise a known finger would seem to
            // jump here from where it was last lifted.
            e.Position = touch.Position;
            Move(e, touch.Position);
            SetEnter(e, e.Hit.SceneObject);
            Press(e);
            return;
        }
        // A resting finger comes through once more while Delta is left from its last move, which
        // sets it back to zero.
        if (touch.Phase != TouchPhase.Stationary || e.Delta != Vector2.Zero)
        {
            Move(e, touch.Position);
            SetEnter(e, e.Hit.SceneObject);
            if (touch.Phase != TouchPhase.Canceled && e.Delta != Vector2.Zero)
                Drag(e);
        }
        if (touch.Phase == TouchPhase.Ended)
            Release(e);
        else if (touch.Phase == TouchPhase.Canceled)
            Cancel(e);
    }

    void Press(PointerEvent e)
    {
        var target = e.Hit.SceneObject;
        e.PressPosition = e.Position;
        e.PressHit = e.Hit;
        e.CanClick = true;
        e.UseDragThreshold = true;
        e.IsDragging = false;
        e.PressTime = Time.UnscaledNow;

        // Chosen is null when nothing there can be selected, so a press on empty space also clears
        // the selection. The press itself selects nothing new.
        if (Handling.Find<ISelect>(target) is var chosen && !ReferenceEquals(chosen, selected))
            SelectedObject = null;
        var down = Handling.Find<IPointerDown>(target);
        // Without a handler for the press, the nearest one for clicks counts as pressed, though it
        // gets no Down.
        e.PressObject = down is null ? Handling.Find<IPointerClick>(target) : down;
        Handling.Send(down, e, Handling.Down);
        // Named before PrepareDrag is sent, so that a handler can still put another object in its
        // place.
        e.DragObject = Handling.Find<IDrag>(target);
        Handling.Send(e.DragObject, e, Handling.PrepareDrag);
    }

    void Drag(PointerEvent e)
    {
        if (e.DragObject == null)
            return;
        if (!e.IsDragging)
        {
            // With a threshold of 10, a move of 9 pixels is still a press and one of exactly 10
            // starts the drag.
            if (e.UseDragThreshold && Vector2.Distance(e.Position, e.PressPosition) < DragThreshold)
                return;
            e.IsDragging = true;
            Handling.Send(e.DragObject, e, Handling.BeginDrag);
        }
        // A drag by another object takes the press away: the pressed one gets its Up now and no
        // click later. An object that is both pressed and dragged keeps its press and can still be
        // clicked.
        if (!ReferenceEquals(e.PressObject, e.DragObject))
        {
            var pressed = e.PressObject;
            e.PressObject = null;
            e.CanClick = false;
            Handling.Send(pressed, e, Handling.Up);
        }
        Handling.Send(e.DragObject, e, Handling.Drag);
    }

    void Release(PointerEvent e)
    {
        var pressed = e.PressObject;
        Handling.Send(pressed, e, Handling.Up);
        var clicked = Handling.Find<IPointerClick>(e.Hit.SceneObject);
        // Compares the click handlers, not the hits, so sliding from one child of a button to
        // another still clicks it.
        if (e.CanClick && clicked != null && ReferenceEquals(clicked, Handling.Find<IPointerClick>(e.PressHit.SceneObject)))
        {
            // Measured from the click before: clicks at 1.0, 1.2 and 1.4 seconds count 1, 2, 3,
            // and one at 2.0 starts again at 1.
            bool again = ReferenceEquals(clicked, e.LastClicked) && Time.UnscaledNow - e.LastClickTime < MultiClickSeconds;
            e.ClickCount = again ? e.ClickCount + 1 : 1;
            e.LastClicked = clicked;
            e.LastClickTime = Time.UnscaledNow;
            Handling.Send(clicked, e, Handling.Click);
        }
        else if (e.IsDragging)
        {
            Handling.SendUpwards(e.Hit.SceneObject, e, Handling.Drop);
        }
        if (e.IsDragging)
            Handling.Send(e.DragObject, e, Handling.EndDrag);
        // Comes last, as the handlers above still need DragObject and IsDragging.
        LetGo(e);
    }

    void Cancel(PointerEvent e)
    {
        Handling.Send(e.PressObject, e, Handling.Up);
        if (e.IsDragging)
            Handling.Send(e.DragObject, e, Handling.EndDrag);
        LetGo(e);
        // LetGo leaves the mouse over its object, so the exit is sent here for it too.
        SetEnter(e, null);
    }

    void LetGo(PointerEvent e)
    {
        e.IsDragging = e.CanClick = false;
        e.PressObject = e.DragObject = null;
        // A finger that is gone is over nothing; the mouse stays where it is.
        if (e.PointerId != 0)
        {
            SetEnter(e, null);
            e.Hit = default;
        }
    }

    /// <summary>Enter and exit for every object between the old and the new one, the common parents left out.</summary>
    void SetEnter(PointerEvent e, SceneObject target)
    {
        var old = e.EnterObject;
        if (ReferenceEquals(old, target) && (old is null || !old.IsDestroyed))
            return;
        e.EnterObject = target;
        // Exits go from the old object upwards until a parent that the target shares. From A to B,
        // both in one panel, A gets Exit and B gets Enter, and the panel gets neither.
        if (old != null)
            for (var t = old.Transform; t is not null; t = t.Parent)
            {
                if (target != null && target.Transform.IsBelow(t))
                    break;
                Handling.Send(t.Owner, e, Handling.Exit);
                if (t.IsDestroyed)
                    break;
            }
        if (target != null)
            for (var t = target.Transform; t is not null; t = t.Parent)
            {
                if (old != null && old.Transform.IsBelow(t))
                    break;
                Handling.Send(t.Owner, e, Handling.Enter);
                if (t.IsDestroyed)
                    break;
            }
    }
}
