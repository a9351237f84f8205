/*
 * Fits a background to its label on enabling and whenever the label reports a changed layout,
 * until it is disabled.
 */
using System;
using System.Numerics;

/// <summary>A background that is as large as the text on it. Long texts get several lines.</summary>
public class AdapterTextBubble : Behaviour
{
    public Label text;
    public RectTransform bubbleImage;
    public TextAlign alignmentOptions = TextAlign.Left;

    /// <summary>How much larger the background is.</summary>
    public Vector2 bgOffset;

    /// <summary>
    /// The label's width at the first resize, kept as the limit for a line.
    /// </summary>
    float widest;
    bool isResizing;

    void OnEnable()
    {
        text.LayoutDirtied -= Resize;
        text.LayoutDirtied += Resize;
        Resize();
    }

    void OnDisable() => text.LayoutDirtied -= Resize;

    void Resize()
    {
        // Sizing the label can report a changed layout again, which would call this without end.
        if (isResizing)
            return;
        isResizing = true;
        text.AutoSize = false;
        if (widest == 0)
            widest = text.Rect.Size.X;
        float wanted = text.PreferredWidth, height = text.HeightFor(widest);
        text.Align = wanted > widest ? alignmentOptions : TextAlign.Center;
        text.Rect.SetSize(0, widest);
        text.Rect.SetSize(1, height);
        // With a limit of 200 and an offset of 20, a text 120 wide gets 140 and one 300 wide gets
        // 220.
        bubbleImage.SetSize(0, Math.Min(wanted, widest) + bgOffset.X);
        bubbleImage.SetSize(1, height + bgOffset.Y);
        bubbleImage.LocalPosition = text.Transform.LocalPosition + new Vector3(0, height * (.5f - text.Rect.Pivot.Y), 0);
        isResizing = false;
    }
}
