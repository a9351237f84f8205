/// <summary>A text that runs through its frame again and again when it is too long for it; else it stands in the middle.</summary>
public class LoopScrollText : Behaviour
{
    public RectTransform Mask;
    public Label Text;

    /// <summary>Units a second.</summary>
    public float speed = 100;

    [Runtime] public bool isPlay;

    float Width => Text.PreferredWidth;

    public void SetText(string text)
    {
        Text.Text = text;
        isPlay = Width > Mask.Rect.Width;
        Text.Rect.AnchoredPosition = new(isPlay ? 0 : -(Width + Mask.Rect.Width) / 2, 0);
    }

    // The text hangs by its left end on the frame's right one.
    void Update()
    {
        if (!isPlay)
            return;
        float x = Text.Rect.AnchoredPosition.X;
        Text.Rect.AnchoredPosition = new(x > -(Width + Mask.Rect.Width) ? x - speed * Time.Delta : 0, 0);
    }
}
