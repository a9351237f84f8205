/*
 * Shortcuts for showing a canvas group and for attaching handlers to buttons and toggles.
 */
using System;

public static class CanvasGroupExtension
{
    public static void SetVisible(this CanvasGroup group, bool visible, bool syncBlockRaycast = false)
    {
        if (group == null)
            return;
        // Without syncBlockRaycast only the alpha changes, so a hidden group that blocks raycasts
        // goes on blocking them.
        group.Alpha = visible ? 1 : 0;
        if (syncBlockRaycast)
            group.BlocksRaycasts = visible;
    }
}

public static class ButtonExtension
{
    /// <summary>The only one from now on, beside those of its template.</summary>
    public static Button AddListenerGracefully(this Button button, Action action)
    {
        // Clearing first keeps repeated calls from piling up handlers.
        button.OnClick.RemoveAll();
        button.OnClick.Add(action);
        return button;
    }
}

public static class ToggleExtension
{
    public static void RegOnValueChangedEvent(this Toggle toggle, Action<bool> handler) => toggle.OnValueChanged.Add(handler);
}
