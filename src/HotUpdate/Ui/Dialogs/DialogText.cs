using App.Common.Localization;

namespace KivoroFramework;

static class DialogText
{
    /// <summary>An unknown key is taken for the text itself.</summary>
    public static string Of(string key) => string.IsNullOrEmpty(key) ? "" : LanguageManager.Instance.GetStringForKey(key);

    public static string Of(string key, string[] values) => TextUtility.FormatNativeString(Of(key), values);
}
