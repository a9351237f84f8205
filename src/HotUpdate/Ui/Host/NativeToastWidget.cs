/*
 * Hands a text to the host and keeps no id, so a toast can't be taken back from here.
 */
using System.Collections.Generic;

/// <summary>Short messages that the host draws.</summary>
public class NativeToastWidget : Singleton<NativeToastWidget>
{
    public const string NaWidgetServiceName = "WidgetService", NaWidgetAction = "toast_widget";

    public void ShowToast(string content)
    {
        // Null and empty texts end here without a call.
        if (!string.IsNullOrEmpty(content))
            NativeManager.SendNativeService(NaWidgetServiceName, NaWidgetAction, new Dictionary<string, string> { ["toast_content"] = content });
    }
}
