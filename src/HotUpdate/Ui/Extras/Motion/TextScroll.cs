/// <summary>A line that slides through a view too narrow for it.</summary>
public class TextScroll : Behaviour
{
    public Label textComponent;
    public RectTransform parentView;
    public float scrollSpeed = 10;

    void Update()
    {
        float offsetRect = textComponent.PreferredWidth - parentView.Rect.Width;
        if (offsetRect <= 1)
            return;
        var rect = textComponent.Rect;
        rect.AnchoredPosition -= new System.Numerics.Vector2(scrollSpeed * Time.Delta, 0);
        // A text 150 wide in a view of 100 has 50 to slide. At -50.3 it is moved right by 50, not
        // set to 0, so the overshoot of 0.3 is kept.
        if (rect.AnchoredPosition.X <= -offsetRect)
            rect.AnchoredPosition += new System.Numerics.Vector2(offsetRect, 0);
    }
}
