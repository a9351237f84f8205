using System;

/// <summary>Turns what a pointer does into taps, double taps, long presses, presses and releases.</summary>
public class CustomButton : Behaviour, IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick
{
    [Runtime] public bool isPress;

    [Runtime] public Action onClick, onLongPress, onDoubleClick;

    /// <summary>Told the selected object.</summary>
    [Runtime] public Action<SceneObject> onPointEnter, onClickDown, onClickUp, onPointExit;

    /// <summary>Seconds between the two releases of a double tap.</summary>
    public float doubleClickCd = 0.2f;
    [Runtime] public float doubleClickInterval, curClickTime;

    /// <summary>Seconds that a long press takes.</summary>
    public float pressCd = 0.5f;
    [Runtime] public float pressInterval;

    /// <summary>Once at the release; else in every frame as soon as it is long enough.</summary>
    public bool OnUpTriggerLongPress = true;

    public RectTransform rectTransform => (RectTransform)Transform;

    static SceneObject Selected => EventSystem.Current is { } events ? events.SelectedObject : null;

    public void OnPointerEnter(PointerEvent e) => onPointEnter?.Invoke(Selected);

    public void OnPointerExit(PointerEvent e) => onPointExit?.Invoke(Selected);

    public void OnPointerDown(PointerEvent e)
    {
        isPress = true;
        onClickDown?.Invoke(Selected);
    }

    public void OnPointerUp(PointerEvent e)
    {
        onClickUp?.Invoke(Selected);
        curClickTime++;
        isPress = false;
        bool isLong = pressInterval > 0 && pressInterval >= pressCd && OnUpTriggerLongPress;
        pressInterval = 0;
        if (isLong)
            onLongPress?.Invoke();
        if (curClickTime < 2)
            return;
        bool isDouble = doubleClickInterval < doubleClickCd;
        // Too late for that, it may be the first of the next two.
        (doubleClickInterval, curClickTime) = (0, isDouble ? 0 : 1);
        if (isDouble)
            onDoubleClick?.Invoke();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (onClick == null)
            return;
        EventSystem.Answer();
        onClick();
    }

    // Nobody tells a hidden button that the finger has left it.
    void OnDisable() => ClearState();

    public void ClearState()
    {
        isPress = false;
        pressInterval = doubleClickInterval = curClickTime = 0;
    }

    void Update()
    {
        if (isPress)
        {
            pressInterval += Time.Delta;
            if (!OnUpTriggerLongPress && pressInterval > 0 && pressInterval >= pressCd)
                onLongPress?.Invoke();
        }
        if (curClickTime != 1)
            return;
        doubleClickInterval += Time.Delta;
        if (doubleClickInterval > doubleClickCd)
            doubleClickInterval = curClickTime = 0;
    }

    void OnDestroy() => onClick = onLongPress = onDoubleClick = null;
}
