using System;

/// <summary>A text's box is as large as its text, up to a size.</summary>
public class MaxWidthConstraint : Behaviour
{
    public float maxWidth = 74, maxHeight = 64;
    [Runtime] Label text;

    void Start()
    {
        text = Get<Label>();
        (text.Wrap, text.Overflow, text.Align, text.Anchor) = (true, TextOverflow.Ellipsis, TextAlign.Left, TextAnchor.Top);
    }

    void Update()
    {
        var rect = text.Rect;
        rect.SetSize(0, Math.Min(text.PreferredWidth, maxWidth));
        rect.SetSize(1, Math.Min(text.PreferredHeight, maxHeight));
    }
}
