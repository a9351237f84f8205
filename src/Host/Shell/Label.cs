/*
 * Shows a text and keeps its laid out Paragraph between measuring and painting. Text and Style
 * drop that paragraph through Changed and ask for a new layout; Colour only repaints, as no
 * position depends on it. MeasureContent and PaintSelf both go through For, which builds a
 * paragraph when the last one can't serve.
 */
using SkiaSharp;

namespace Host.Shell;

public sealed class Label : View
{
    string text;
    TextStyle style = Theme.Body;
    SKColor colour = Theme.Ink;
    Paragraph paragraph;
    float laidOutFor;

    public Label(string text = "", TextStyle? style = null, SKColor? colour = null, Align align = Align.Start, int lines = int.MaxValue)
    {
        this.text = text ?? "";
        this.style = style ?? Theme.Body;
        this.colour = colour ?? Theme.Ink;
        TextAlign = align;
        Lines = lines;
        Springy = false;
    }

    public Align TextAlign;
    /// <summary>
    /// Read when a paragraph is built; setting it does not drop the present one.
    /// </summary>
    public int Lines;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value) return;
            text = value;
            Changed();
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            style = value;
            Changed();
        }
    }

    public SKColor Colour
    {
        get => colour;
        set
        {
            if (colour == value) return;
            colour = value;
            Repaint();
        }
    }

    public override string Words => text;

    void Changed()
    {
        paragraph = null;
        Relayout();
    }

    Paragraph For(float width)
    {
        // A narrower width can keep the old lines if they still fit: laid out for 300 with a
        // widest line of 120, the paragraph also serves 150. A wider one might join lines, and a
        // shortened text might be cut elsewhere, so those are built anew.
        if (paragraph != null && (width == laidOutFor || paragraph.Size.Width <= width && laidOutFor >= width && !paragraph.Shortened)) return paragraph;
        laidOutFor = width;
        return paragraph = new Paragraph(text, style, width, Lines);
    }

    protected override SKSize MeasureContent(SKSize room) => For(room.Width).Size;

    protected override void PaintSelf(SKCanvas canvas)
    {
        base.PaintSelf(canvas);
        if (text.Length == 0) return;
        var inside = Padding.Inside(Bounds);
        // The small extra keeps a rounding loss in the frame's width from wrapping the last word.
        For(inside.Width + 0.02f).Draw(canvas, new SKPoint(inside.Left, inside.Top), inside.Width, TextAlign, Paint(colour));
    }

    protected override float Outside => base.Outside + style.Size * 0.2f;
}
