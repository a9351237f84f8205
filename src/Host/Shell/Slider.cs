/*
 * Draws a track with a filled part and a knob, and turns touches, drags and arrow keys into a
 * value. Move maps a position to a value, and Set stores it, tells the callback and asks for a
 * relayout. ArrangeContent then derives the fill's width and the knob's left margin from the
 * value.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A value from 0 to 1 that a finger moves.</summary>
public sealed class Slider : View
{
    const float Knob = 26, Way = 6;

    readonly Action<float> changed;
    readonly View filled = new() { Height = Way, Corner = Way / 2, Fill = Theme.Coral, Down = Align.Centre, Across = Align.Start };
    readonly View knob = new() { Width = Knob, Height = Knob, Corner = Knob / 2, Fill = SKColors.White, Shadow = Theme.Soft, Down = Align.Centre, Across = Align.Start };
    float value;

    public Slider(float value, Action<float> changed)
    {
        (this.value, this.changed) = (value, changed);
        (Height, Springy, Solid) = (40, false, true);
        Add(new View { Height = Way, Corner = Way / 2, Fill = Theme.Faint, Down = Align.Centre }, filled, knob);
    }

    public override string Words => $"{value * 100:0}%";

    /// <summary>
    /// The fill is at least as wide as it is high, so its round end survives at 0.
    /// </summary>
    protected override void ArrangeContent(SKRect inside)
    {
        (filled.Width, knob.Margin) = (Math.Max(Way, inside.Width * value), ((inside.Width - Knob) * value, 0, 0, 0));
        base.ArrangeContent(inside);
    }

    internal override bool TakesTouch(SKPoint start) => true;

    internal override bool TakesDrag(SKPoint start, SKPoint moved) => true;

    internal override void DragBegan(SKPoint at) => Move(at);

    internal override void Dragged(SKPoint at, SKPoint by) => Move(at);

    internal override bool Key(string key, KeyMods mods)
    {
        const float step = 0.1f;
        if (key is not ("Left" or "Right")) return base.Key(key, mods);
        Set(value + (key == "Right" ? step : -step));
        return true;
    }

    /// <summary>
    /// Measured from the knob's centre, the reverse of ArrangeContent: 326 wide and touched at 163
    /// gives 150 / 300 = 0.5.
    /// </summary>
    void Move(SKPoint at) => Set((at.X - Knob / 2) / Math.Max(1, Bounds.Width - Knob));

    void Set(float wanted)
    {
        value = Math.Clamp(wanted, 0, 1);
        changed(value);
        Relayout();
    }
}
