using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The handle of a sheet that stays: pulled down or tapped, it gives way to what is behind it, and comes back the same way.</summary>
sealed class Grip : View
{
    readonly View sheet;
    readonly float left;
    float from;

    /// <summary>True when the sheet went down.</summary>
    public Action<bool> Moved;

    /// <param name="left">How much of the sheet still shows when it is down.</param>
    public Grip(View sheet, float left)
    {
        (this.sheet, this.left) = (sheet, left);
        Name = "Grip";
        Height = 18;
        Springy = false;
        Tapped = () => Settle(!IsDown);
        Add(new View { Width = 42, Height = 5, Corner = 2.5f, Fill = Theme.Faint, Across = Align.Centre, Down = Align.Start });
    }

    public bool IsDown { get; private set; }

    float Lowest => Math.Max(0, sheet.Frame.Height - left);

    internal override bool TakesDrag(SKPoint start, SKPoint moved) => Math.Abs(moved.Y) > Math.Abs(moved.X);

    internal override void DragBegan(SKPoint at)
    {
        Display.Motion.Stop(sheet, "away");
        from = sheet.Y;
    }

    internal override void Dragged(SKPoint at, SKPoint by) => sheet.Y = Math.Clamp(sheet.Y + by.Y, 0, Lowest);

    internal override void DragEnded(SKPoint speed)
    {
        var way = sheet.Y - from;
        Settle(speed.Y > 500 || speed.Y > -500 && (Math.Abs(way) > Lowest * 0.2f ? way > 0 : IsDown));
    }

    public void Settle(bool down)
    {
        Display.Motion.Spring(sheet, "away", sheet.Y, y => sheet.Y = y, down ? Lowest : 0, 0.38f);
        if (down == IsDown) return;
        IsDown = down;
        Moved?.Invoke(down);
    }
}
