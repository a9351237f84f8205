/*
 * Asks the host to show or hide its loading screen and numbers the showings, so that a caller can
 * end its own. ShowLoading returns the id, which must be kept and given to HideLoading.
 */
using System.Collections.Generic;

/// <summary>A wait of the host's over the whole screen; hidden by the id that its showing gave.</summary>
public class NativeLoadingWidget : Singleton<NativeLoadingWidget>
{
    public const string NaWidgetServiceName = "WidgetService", NaWidgetAction = "full_screen_loading_widget";

    int _lastid = 1000;

    /// <summary>
    /// Uses a black ground at 0.8 opacity that a touch doesn't cancel.
    /// </summary>
    public int ShowLoading() => ShowLoading(false, "#000000", 0.8f);

    public int ShowLoading(bool isCancelableOnTouch, string backgroundColor, float backgroundAlpha)
    {
        // Takes the number before counting up: the first showing gets 1000, the next 1001.
        int id = _lastid++;
        NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, new Dictionary<string, object>
        {
            ["type"] = "show",
            ["id"] = id,
            ["properties"] = new Dictionary<string, object>
            {
                ["isCancelableOnTouch"] = isCancelableOnTouch,
                ["backgroundColor"] = backgroundColor,
                ["backgroundAlpha"] = backgroundAlpha,
            },
        });
        // Returned without waiting for the host's answer.
        return id;
    }

    public void HideLoading(int id) =>
        NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, new Dictionary<string, object> { ["type"] = "hide", ["id"] = id });
}
