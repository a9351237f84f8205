using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Where one looks on the streets, as a hand moves it.</summary>
sealed class StreetGaze
{
    public const float Usual = 1, Closest = 1.4142f, Widest = 0.25f;
    const float RestSeconds = 0.12f, ZoomSeconds = 0.25f;

    readonly MapHand hand;
    readonly Action moved, rested, beyond;

    /// <param name="moved">After each step.</param>
    /// <param name="rested">When nothing moves any more.</param>
    /// <param name="beyond">It would be further away than <see cref="Widest"/>.</param>
    public StreetGaze(MapHand hand, Action moved, Action rested, Action beyond)
    {
        (this.hand, this.moved, this.rested, this.beyond) = (hand, moved, rested, beyond);
        (hand.Dragging, hand.Thrown, hand.Zoomed) = (Drag, Throw, Pull);
    }

    public SKPoint Centre { get; private set; }
    public float Zoom { get; private set; } = Usual;

    /// <summary>Hands don't move it.</summary>
    public bool IsFixed;

    /// <summary>Where there are streets.</summary>
    public SKRect Town;

    Motion Motion => hand.Display.Motion;

    public void Look(SKPoint at, float zoom)
    {
        (Centre, Zoom) = (new(Math.Clamp(at.X, Town.Left, Town.Right), Math.Clamp(at.Y, Town.Top, Town.Bottom)), zoom);
        moved();
        Motion.After(hand, "rest", RestSeconds, rested);
    }

    public void Stop()
    {
        Motion.Stop(hand, "glide");
        Motion.Stop(hand, "zoom");
    }

    /// <summary>From one place and size to another.</summary>
    public void Fly(SKPoint to, float zoom, float seconds)
    {
        Stop();
        var (from, size) = (Centre, Zoom);
        Motion.Ease(hand, "zoom", 0, part => Look(StreetPlan.Between(from, to, part), size + (zoom - size) * part), 1, seconds);
    }

    void Drag(SKPoint by)
    {
        Motion.Stop(hand, "glide");
        if (!IsFixed) Look(new(Centre.X - by.X / Zoom, Centre.Y - by.Y / Zoom), Zoom);
    }

    void Throw(SKPoint speed)
    {
        if (IsFixed || speed.Length < 40) return;
        Motion.Each(hand, "glide", seconds =>
        {
            Look(new(Centre.X - speed.X * seconds / Zoom, Centre.Y - speed.Y * seconds / Zoom), Zoom);
            var slower = MathF.Exp(-3.4f * seconds);
            speed = new(speed.X * slower, speed.Y * slower);
            return speed.Length > 12;
        });
    }

    /// <summary>What lies around that point stays there.</summary>
    void Pull(SKPoint around, float factor)
    {
        if (IsFixed) return;
        Stop();
        if (Zoom * factor < Widest)
        {
            beyond();
            return;
        }
        var (to, window) = (Math.Min(Zoom * factor, Closest), hand.Display.Points);
        SKPoint from = new(around.X - window.Width / 2, around.Y - window.Height / 2);
        Look(new(Centre.X + from.X / Zoom - from.X / to, Centre.Y + from.Y / Zoom - from.Y / to), to);
    }

    /// <summary>To the next size at which the streets are sharp.</summary>
    public void Step(float factor)
    {
        if (IsFixed) return;
        if (Zoom * factor < Widest) beyond();
        else Fly(Centre, StreetTiles.Step(Math.Min(Zoom * factor, Closest)), ZoomSeconds);
    }
}
