/*
 * Lets a finger or the arrow keys choose a value from 0 to 1. Touches come through Follow and keys
 * through Key, and both end in Set, which changes Value and tells Moved. Setting Value from
 * outside only clamps and repaints, without calling Moved.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A knob on a line from 0 to 1.</summary>
public sealed class Slide : View
{
    const float Knob = 28;
    float value = 0.5f;

    /// <summary>Colours of the line's ends.</summary>
    public SKColor From = Theme.Faint, To = Theme.Faint;

    public Action<float> Moved;

    public Slide() => Height = 40;

    public float Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, 0, 1);
            Repaint();
        }
    }

    public override bool TakesFocus => Enabled;

    internal override bool TakesTouches => true;

    internal override bool TakesTouch(SKPoint start) => true;

    /// <summary>A finger is on it.</summary>
    public bool IsHeld { get; private set; }

    internal override void DragBegan(SKPoint at)
    {
        // Set first, so that a Moved handler called through Follow already sees it.
        IsHeld = true;
        Follow(at.X);
    }

    internal override void DragEnded(SKPoint speed) => IsHeld = false;

    internal override void Dragged(SKPoint at, SKPoint by) => Follow(at.X);

    internal override bool Key(string key, KeyMods mods)
    {
        if (key is not ("Left" or "Right")) return false;
        Set(value + (key == "Left" ? -0.05f : 0.05f));
        return true;
    }

    /// <summary>
    /// With a width of 228 the knob's centre runs from 14 to 214, so an x of 114 gives 0.5;
    /// PaintSelf reckons the other way to place the knob.
    /// </summary>
    void Follow(float x) => Set((x - Knob / 2) / Math.Max(1, Frame.Width - Knob));

    void Set(float to)
    {
        var before = value;
        Value = to;
        // Compared after clamping, so pushing on at an end doesn't call Moved again.
        if (value != before) Moved?.Invoke(value);
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        var middle = Frame.Height / 2;
        using var line = new SKPaint { IsAntialias = true };
        using (line.Shader = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(Frame.Width, 0), [From, To], SKShaderTileMode.Clamp))
            canvas.DrawRoundRect(0, middle - 6, Frame.Width, 12, 6, 6, line);
        var x = Knob / 2 + value * (Frame.Width - Knob);
        canvas.DrawCircle(x, middle + 1.5f, Knob / 2 + 0.5f, Paint(new SKColor(0x6B, 0x3E, 0x4A, 40)));
        canvas.DrawCircle(x, middle, Knob / 2, Paint(SKColors.White));
        canvas.DrawCircle(x, middle, Knob / 2 - 6, Paint(Theme.Mix(From, To, value)));
    }
}
