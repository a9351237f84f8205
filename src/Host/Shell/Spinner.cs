/*
 * Adds up the time that the motion clock hands over and repaints on each tick, while PaintSelf
 * works out the dots' heights from that sum.
 */
using SkiaSharp;

namespace Host.Shell;

/// <summary>Three dots that hop one after the other while something is awaited.</summary>
public sealed class Spinner : View
{
    readonly SKColor colour;
    float time;

    public Spinner(float size = 28, SKColor? colour = null)
    {
        this.colour = colour ?? Theme.Coral;
        Width = size * 1.6f;
        Height = size;
        Across = Down = Align.Centre;
    }

    protected override void Attached() => Display.Motion.Each(this, "hop", seconds =>
    {
        time += seconds;
        Repaint();
        return true;
    });

    protected override void PaintSelf(SKCanvas canvas)
    {
        var dot = Frame.Height * 0.16f;
        for (var i = 0; i < 3; i++)
        {
            // One cycle lasts 2/3 s, and a dot is in the air for its first half. Early on, later
            // dots get a negative phase, as % keeps the sign, and stay down.
            var phase = (time * 1.5f - i * 0.16f) % 1;
            var hop = phase is > 0 and < 0.5f ? System.MathF.Sin(phase * 2 * System.MathF.PI) : 0;
            canvas.DrawCircle(Frame.Width / 2 + (i - 1) * dot * 3.1f, Frame.Height * 0.62f - hop * Frame.Height * 0.3f, dot, Paint(colour.WithAlpha((byte)(150 + hop * 105))));
        }
    }
}
