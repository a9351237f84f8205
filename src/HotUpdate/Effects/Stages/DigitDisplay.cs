/*
 * Clears its children and builds one picture per character of the text, set side by side from left
 * to right.
 */
using System.Collections.Generic;

/// <summary>Writes digits and slashes with pictures.</summary>
public class DigitDisplay : Behaviour
{
    /// <summary>
    /// The digit itself is the index, so the list needs the pictures of 0 to 9 in order.
    /// </summary>
    public List<Sprite> digitSprites = [];
    public Sprite slashSprite;
    public SceneObject digitPrefab;

    public void DisplayDigits(string text)
    {
        for (int i = Transform.ChildCount - 1; i >= 0; i--)
            Destroy(Transform.GetChild(i).SceneObject);
        if (digitPrefab == null)
            return;
        for (int i = 0; i < text.Length; i++)
        {
            // A character that is neither digit nor slash keeps the prefab's picture and still
            // takes up a place.
            var image = Instantiate(digitPrefab, Transform).Get<Image>();
            if (text[i] == '/')
                image.Sprite = slashSprite;
            else if (char.IsAsciiDigit(text[i]))
                image.Sprite = digitSprites[text[i] - '0'];
            var rect = (RectTransform)image.Transform;
            // Width 20 at scale 0.5 puts the third character at 2 * 20 * 0.5 = 20.
            rect.AnchoredPosition = new(rect.Size.X * i * rect.LocalScale.X, 0);
            image.Enabled = true;
        }
    }
}
