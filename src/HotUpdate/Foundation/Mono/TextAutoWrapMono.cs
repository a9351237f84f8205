/// <summary>Keeps a text on one line until it reaches a width, and lets it wrap from there.</summary>
public class TextAutoWrapMono : Behaviour
{
    public int MaxWidth = 467;

    [Runtime] IText text;

    void Update()
    {
        text ??= Get<IText>();
        if (text == null || Transform.Parent is not RectTransform parent)
            return;
        var fitter = parent.Get<ContentSizeFitter>();
        bool wraps = text.PreferredWidth >= MaxWidth;
        if (fitter != null && fitter.Enabled == wraps)
            fitter.Enabled = !wraps;
        if (wraps && parent.Size.X != MaxWidth)
            parent.SetSize(0, MaxWidth);
    }
}
