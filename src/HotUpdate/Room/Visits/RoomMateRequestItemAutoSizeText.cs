/*
 * Cuts a name that is wider than maxWidth and puts dots behind it. Update watches OriginalNameText
 * for changes made from outside, while UpdateText stores a name and cuts it at once.
 */
namespace KivoroFramework;

/// <summary>Shortens a name that is too wide.</summary>
public class RoomMateRequestItemAutoSizeText : Component
{
    public Label nameTxt;
    public int maxWidth = 300;
    public string OriginalNameText;

    [Runtime] string _lastOriginalText = "";

    void Start() => InitializeText();

    void Update() => CheckForTextChanges();

    void InitializeText()
    {
        if (nameTxt == null)
            return;
        // Left empty so that the next Update sees a given name as new and measures it again.
        _lastOriginalText = "";
        CheckAndTruncateNameText();
    }

    void CheckForTextChanges()
    {
        if (nameTxt == null || string.Equals(OriginalNameText, _lastOriginalText, System.StringComparison.Ordinal))
            return;
        _lastOriginalText = OriginalNameText;
        CheckAndTruncateNameText();
    }

    public void UpdateText(string text)
    {
        if (string.IsNullOrEmpty(text) || nameTxt == null)
            return;
        OriginalNameText = text;
        CheckAndTruncateNameText();
    }

    /// <summary>By its share of the width, so it may stay a little wider or narrower.</summary>
    void CheckAndTruncateNameText()
    {
        if (nameTxt == null || string.IsNullOrEmpty(OriginalNameText))
            return;
        string before = nameTxt.Text;
        nameTxt.Text = OriginalNameText;
        float width = nameTxt.PreferredWidth;
        if (width <= maxWidth)
            return;
        // At width 400 with a limit of 300, a name of 20 characters keeps 15.
        int length = (int)(maxWidth / width * OriginalNameText.Length);
        // One character at width 400 would keep 0, so the label gets its earlier text back.
        if (length < 1 || length >= OriginalNameText.Length)
        {
            nameTxt.Text = before;
            return;
        }
        // Never half an emoji.
        if (char.IsLowSurrogate(OriginalNameText[length]))
            length--;
        nameTxt.Text = OriginalNameText[..length] + "...";
    }
}
