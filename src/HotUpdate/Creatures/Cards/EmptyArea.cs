using App.Common.Localization;

namespace KivoroFramework;

/// <summary>Stands where a list would be: nobody is there, there is no network, or the server doesn't answer.</summary>
static class EmptyArea
{
    const string Trouble = "📡", NoNetwork = "global_networkerrorpage_network_popup_error", NoServer = "global_toast_server_popup_error", TryAgain = "global_content_general_tryagain";

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <param name="isEmpty">There is nobody; else nobody knows.</param>
    /// <param name="face">Shown with <paramref name="nobody"/>.</param>
    /// <param name="wayOut">What the button does when there is nobody; null for nothing.</param>
    public static void Show(SceneObject area, Label line, Button button, Label buttonText, bool isEmpty, string face, string nobody, string wayOut = null)
    {
        area.SetActive(true);
        area.Transform.Find("Face").Get<Label>().Text = isEmpty ? face : Trouble;
        line.Text = Text(isEmpty ? nobody : NetUtility.IsNetworkReachability() ? NoServer : NoNetwork);
        button.SceneObject.SetActive(!isEmpty || wayOut != null);
        buttonText.Text = isEmpty && wayOut == null ? "" : Text(isEmpty ? wayOut : TryAgain);
    }
}
