using System;

/// <summary>Tells when the pointer enters and leaves.</summary>
public class ButtonAreaHandler : Behaviour, IPointerEnter, IPointerExit
{
    [Runtime] public Action OnPointerEnter_Fun, OnPointerExit_Fun;

    public void OnPointerEnter(PointerEvent e) => OnPointerEnter_Fun?.Invoke();

    public void OnPointerExit(PointerEvent e) => OnPointerExit_Fun?.Invoke();
}
