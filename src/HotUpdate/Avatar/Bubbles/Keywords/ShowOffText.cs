/*
 * Puts a short text into the scene, using the plain TextBubble prefab whatever the language.
 * ShowOffText makes that prefab before it calls the inherited SetLanguage, which then finds its
 * labels in place and sets only the spacing. KeyworldTextBubbleMono builds one below its own
 * transform.
 */
using System.Numerics;
using App.Common.Localization;

/// <summary>A short text in the scene, with a rim and a shadow.</summary>
public class ShowOffText(Transform parent) : KeyworldTextBubble(parent)
{
    public Transform TextRoot => BubbleRoot.Find("root");

    protected override void InitBubble(Transform parent)
    {
        Init(nameof(KeyworldTextBubble), parent);
        SetLanguage();
    }

    void SetLanguage()
    {
        if (_text == null)
            Make(Folder + "TextBubble.prefab");
        SetLanguage(LanguageManager.Instance.CurLanguage.ToString(), false);
    }

    public float Width
    {
        set
        {
            // Rim and shadow get the same width as the letters, or the copies would no longer line
            // up.
            foreach (var copy in Copies)
                ((RectTransform)copy.Transform).SetSize(0, value);
        }
    }
}

public class KeyworldTextBubbleMono : Behaviour
{
    public void Init(string txt, Color colour, float width, float scale)
    {
        // The constructor has already made the labels when these values are set.
        var text = new ShowOffText(Transform) { Text = txt, TextColor = colour, ActiveSelf = true, Width = width };
        text.TextRoot.LocalScale = new(scale);
        (text.TextRoot.LocalPosition, text.TextRoot.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}
