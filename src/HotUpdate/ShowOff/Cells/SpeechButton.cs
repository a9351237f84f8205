using System;

/// <summary>Tells of each step of a press, for what is done while it is held.</summary>
public class SpeechButton : Button
{
    [Runtime] public Action<PointerEvent> OnSpeechDown, OnSpeechUp, OnSpeechEnter, OnSpeechExit;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        OnSpeechDown?.Invoke(e);
    }

    public override void OnPointerUp(PointerEvent e)
    {
        base.OnPointerUp(e);
        OnSpeechUp?.Invoke(e);
    }

    public override void OnPointerEnter(PointerEvent e)
    {
        base.OnPointerEnter(e);
        OnSpeechEnter?.Invoke(e);
    }

    public override void OnPointerExit(PointerEvent e)
    {
        base.OnPointerExit(e);
        OnSpeechExit?.Invoke(e);
    }
}
