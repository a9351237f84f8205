using App.Common.Localization;

/// <summary>The panels' manager, on the root of its template.</summary>
public partial class UIManager : SingletonBehaviour<UIManager>
{
    public void ShowMessage(string text) => NativeToastWidget.Instance.ShowToast(text);

    public void ShowMessageWithKey(string key) => ShowMessage(LanguageManager.Instance.GetStringForKey(key));
}
