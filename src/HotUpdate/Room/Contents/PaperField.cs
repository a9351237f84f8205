using App.Common.Localization;

/// <summary>The phone app's field to write in, laid over a panel's paper.</summary>
static class PaperField
{
    /// <summary>Screen pixels for each unit.</summary>
    static float Unit => Screen.Height / 1624f;

    /// <param name="margin">Around it, in the panel's units; below it <paramref name="foot"/> more are left free.</param>
    public static NativeInputWidget.InputFrameConfig Place(RectTransform paper, RectTransform root, float margin, float foot)
    {
        var place = paper.Rect;
        var top = root.ToLocalPoint(paper.ToWorldPoint(new(place.X, place.Y + place.Height, 0)));
        return new()
        {
            left = (int)(Screen.Width / 2f + (top.X + margin) * Unit), top = (int)(Screen.Height / 2f - (top.Y - margin) * Unit),
            width = (int)((place.Width - 2 * margin) * Unit), height = (int)((place.Height - 2 * margin - foot) * Unit),
        };
    }

    /// <returns>The field's id.</returns>
    public static int Over(RectTransform paper, RectTransform root, float margin, float foot, int maxLength, string text = "", bool isCentred = false) =>
        NativeInputWidget.Instance.CreateInputWidget(
            Place(paper, root, margin, foot),
            new() { color = "#3B2A3A", size = 22 }, default, showKeyboard: true, text, isCentred ? "center" : "start", rotation: 0, numLine: 0, maxLength, "",
            LanguageManager.Instance.GetStringForKey("room_note_hint"), canWrap: true, dynamicHeight: false, textVerticalAlignment: isCentred, deleteAnim: 1, appearAnim: 0);
}
