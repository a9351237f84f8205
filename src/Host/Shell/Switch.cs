/*
 * Keeps the on state and shows it by the fill colour and the knob's X, which slides when the
 * switch is on a display.
 */
using SkiaSharp;

namespace Host.Shell;

/// <summary>Shows whether something is on. The row around it is what one taps.</summary>
public sealed class Switch : View
{
    /// <summary>
    /// 54 wide less 3 padding on both sides and a 25 knob leaves 23.
    /// </summary>
    const float Way = 23;
    static readonly SKColor off = SKColor.Parse("#E6D6CF");
    readonly View knob = new() { Width = 25, Height = 25, Corner = 12.5f, Fill = SKColors.White, Across = Align.Start, Down = Align.Centre };
    /// <summary>
    /// Null until first set, so that the first value, even false, is applied without sliding.
    /// </summary>
    bool? isOn;

    public Switch()
    {
        (Width, Height, Corner, Padding, Down, Fill) = (54, 31, 15.5f, 3, Align.Centre, off);
        Add(knob);
    }

    public bool IsOn
    {
        get => isOn == true;
        set
        {
            if (isOn == value) return;
            var to = value ? Way : 0;
            if (isOn == null || Display == null) knob.X = to;
            else Display.Motion.Ease(knob, "slide", knob.X, x => knob.X = x, to, 0.15f);
            isOn = value;
            Fill = value ? Theme.Mint : off;
            Repaint();
        }
    }
}
