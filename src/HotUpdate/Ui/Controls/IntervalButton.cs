/// <summary>Keeps a control off for a while after it was used.</summary>
public abstract class IntervalControl : Behaviour, IPointerClick
{
    public float IntervalTime = 1;

    [Runtime] Selectable control;
    [Runtime] double until;

    void Awake() => control = Get<Selectable>();

    public void OnPointerClick(PointerEvent e)
    {
        control.Interactable = false;
        // Unscaled time, so that a changed time scale doesn't stretch the wait.
        until = Time.UnscaledNow + IntervalTime;
    }

    void Update()
    {
        // Zero means that no wait is running. Without this test Update would keep switching on a
        // control that other code had switched off.
        if (until == 0 || Time.UnscaledNow <= until)
            return;
        until = 0;
        control.Interactable = true;
    }
}

public class IntervalButton : IntervalControl;

public class IntervalToggle : IntervalControl;
