using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Takes fingers, wheel and keys for a map.</summary>
sealed class MapHand : View
{
    const float WheelStep = 90, KeyStep = 120, ZoomStep = 1.42f;

    /// <summary>By how many points a finger drags it; null for a map that stays.</summary>
    public Action<SKPoint> Dragging;

    /// <summary>Let go of at that speed.</summary>
    public Action<SKPoint> Thrown;

    /// <summary>About a point, by a factor.</summary>
    public Action<SKPoint, float> Zoomed;

    /// <summary>Where there is nothing to press.</summary>
    public Action<SKPoint> Touched;

    SKPoint last;

    public MapHand() => (Springy, KeepsFocus, Solid, Tapped) = (false, true, true, () => Touched?.Invoke(last));

    public override bool TakesFocus => Dragging != null;

    internal override bool TakesPinch => true;

    internal override bool TakesTouch(SKPoint start)
    {
        last = start;
        return false;
    }

    internal override bool TakesDrag(SKPoint start, SKPoint moved) => Dragging != null;

    internal override void Dragged(SKPoint at, SKPoint by) => Dragging?.Invoke(by);

    internal override void DragEnded(SKPoint speed) => Thrown?.Invoke(speed);

    internal override void Pinched(SKPoint around, float factor) => Zoomed(around, factor);

    internal override bool Wheel(SKPoint at, SKPoint by)
    {
        if (by.Y == 0) return false;
        Zoomed(at, MathF.Pow(ZoomStep, by.Y / WheelStep));
        return true;
    }

    internal override bool Key(string key, KeyMods mods)
    {
        SKPoint middle = new(Frame.Width / 2, Frame.Height / 2);
        switch (key)
        {
            case "+" or "=" or "Keypad +": Zoomed(middle, ZoomStep); return true;
            case "-" or "Keypad -": Zoomed(middle, 1 / ZoomStep); return true;
            case "Left" or "Right" or "Up" or "Down" when Dragging != null:
                Dragging(new((key == "Left" ? 1 : key == "Right" ? -1 : 0) * KeyStep, (key == "Up" ? 1 : key == "Down" ? -1 : 0) * KeyStep));
                Thrown?.Invoke(default);
                return true;
            default: return false;
        }
    }
}
