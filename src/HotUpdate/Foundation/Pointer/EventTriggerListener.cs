/// <summary>Pointer events of any UI object as plain callbacks. Most count only while the pointer is over this very object, not over a child.</summary>
public class EventTriggerListener : Behaviour,
    IPointerClick, IPointerDown, IPointerUp, IPointerEnter, IPointerExit, IBeginDrag, IDrag, IEndDrag, ISelect
{
    public delegate void VoidDelegate();
    public delegate void VoidDelegateParam(PointerEvent eventData);

    [Runtime] public VoidDelegateParam onClickParam;
    [Runtime] public VoidDelegate onClick, onDown;
    [Runtime] public VoidDelegateParam onBeginDrag, onDrag, onEndDrag;
    [Runtime] public VoidDelegate onEnter, onExit, onUp, onSelect, onUpdateSelect;

    /// <summary>
    /// Callers for the same object share one listener, so assigning a callback with = replaces what
    /// another caller set, while += keeps both.
    /// </summary>
    public static EventTriggerListener Get(SceneObject go) => go.GetOrAdd<EventTriggerListener>();

    public void OnBeginDrag(PointerEvent e) => onBeginDrag?.Invoke(e);

    /// <summary>
    /// Start and end of a drag skip the IsOver test that OnDrag makes, so the end is reported even
    /// when the pointer has left the object.
    /// </summary>
    public void OnEndDrag(PointerEvent e) => onEndDrag?.Invoke(e);

    public void OnDrag(PointerEvent e)
    {
        if (IsOver(e))
            onDrag?.Invoke(e);
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!IsOver(e))
            return;
        // Answers only when a click callback is set, and before it runs.
        if (onClick != null || onClickParam != null)
            EventSystem.Answer();
        onClick?.Invoke();
        onClickParam?.Invoke(e);
    }

    public void OnPointerDown(PointerEvent e) => Tell(e, onDown);

    public void OnPointerUp(PointerEvent e) => Tell(e, onUp);

    public void OnPointerEnter(PointerEvent e) => Tell(e, onEnter);

    public void OnPointerExit(PointerEvent e) => Tell(e, onExit);

    public void OnSelect()
    {
        if (IsSelected)
            onSelect?.Invoke();
    }

    void Update()
    {
        // Repeats every frame while the object stays selected, unlike onSelect, which follows a
        // single event.
        if (onUpdateSelect != null && IsSelected)
            onUpdateSelect();
    }

    bool IsSelected => EventSystem.Current is { } events && events.SelectedObject == SceneObject;

    /// <summary>
    /// A hit on a child compares unequal, so its events are dropped here.
    /// </summary>
    bool IsOver(PointerEvent e) => e.Hit.SceneObject == SceneObject;

    void Tell(PointerEvent e, VoidDelegate callback)
    {
        if (IsOver(e))
            callback?.Invoke();
    }
}
