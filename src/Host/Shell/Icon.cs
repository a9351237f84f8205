/*
 * Draws a named path from Icons, scaled from a square of 24 units and centred in the frame. Shape
 * and Colour ask for a repaint when their value changes, while Pen and Full are plain fields that
 * the next paint reads.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

public sealed class Icon : View
{
    string shape;
    SKColor colour;

    public Icon(string shape, float size = 24, SKColor? colour = null, float pen = 2)
    {
        this.shape = shape;
        this.colour = colour ?? Theme.Ink;
        Width = Height = size;
        Pen = pen;
        Across = Down = Align.Centre;
    }

    /// <summary>
    /// Line width in units of the 24 square, so it grows with the icon: 2 in a frame of 48 is drawn
    /// 4 wide.
    /// </summary>
    public float Pen;

    /// <summary>Drawn full instead of in lines.</summary>
    public bool Full;

    public string Shape
    {
        get => shape;
        set
        {
            if (shape == value) return;
            shape = value;
            Repaint();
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

    protected override void PaintSelf(SKCanvas canvas)
    {
        base.PaintSelf(canvas);
        if (!Icons.Has(shape)) return;
        // The shorter side decides. A frame of 48 by 36 gives a scale of 1.5 and moves the drawing
        // 6 to the right.
        var size = Math.Min(Frame.Width, Frame.Height) / 24;
        canvas.Save();
        canvas.Translate((Frame.Width - 24 * size) / 2, (Frame.Height - 24 * size) / 2);
        canvas.Scale(size);
        var paint = Paint(colour);
        paint.Style = Full ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Stroke;
        paint.StrokeWidth = Pen;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(Icons.Get(shape), paint);
        canvas.Restore();
    }
}
