using App.Common.Localization;

/// <summary>The line that stands where a list would be: that there is nothing, or that nobody knows yet.</summary>
public static class EmptyPlace
{
    public const string Later = "global_page_content_later";

    /// <param name="isLate">Nobody could tell so far; what there is will come by itself.</param>
    public static void Tell(this SceneObject place, bool isEmpty, bool isLate = false)
    {
        place.SetActive(isEmpty || isLate);
        if (place.GetInChildren<LanguageLocalizedText>(true) is { } line && line != null)
            line.Get<Label>().Text = LanguageManager.Instance.GetStringForKey(isLate ? Later : line.LanguageKey);
    }
}
