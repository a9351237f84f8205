using System;
using SkiaSharp;

namespace Host.Shell;

public partial class View
{
    bool pressed;

    public bool Enabled = true;

    /// <summary>Takes touches even where nothing reacts, so that they don't reach what lies behind.</summary>
    public bool Solid;

    /// <summary>Whoever writes goes on writing when this is pressed.</summary>
    public bool KeepsFocus;

    /// <summary>Shrinks a little while pressed.</summary>
    public bool Springy = true;

    public Action Tapped;

    /// <summary>A press of half a second.</summary>
    public Action Held;

    public bool Reacts => Enabled && (Tapped != null || Held != null);

    /// <summary>Whether a keyboard can reach this view.</summary>
    public virtual bool TakesFocus => Enabled && Tapped != null;

    public bool Focused => display?.Focus == this;

    /// <summary>Touches go through it and all that it holds.</summary>
    public bool IsUntouchable;

    internal virtual bool TakesTouches => Solid || Tapped != null || Held != null || Fill.Alpha > 200;

    internal bool Pressed
    {
        get => pressed;
        set
        {
            if (pressed == value) return;
            pressed = value;
            PressChanged();
        }
    }

    protected virtual void PressChanged()
    {
        if (Springy) display?.Motion.Spring(this, "press", Scale, s => Scale = s, pressed ? 0.955f : 1, 0.22f, pressed ? 1 : 0.55f);
    }

    /// <summary>Asked once a finger has moved far enough: does this view follow it?</summary>
    internal virtual bool TakesDrag(SKPoint start, SKPoint moved) => false;

    /// <summary>Follows the finger from the first touch on, as text fields do.</summary>
    internal virtual bool TakesTouch(SKPoint start) => false;

    internal virtual void DragBegan(SKPoint at) { }

    internal virtual void Dragged(SKPoint at, SKPoint by) { }

    internal virtual void DragEnded(SKPoint speed) { }

    /// <summary>Two fingers on it or on what it holds are its own.</summary>
    internal virtual bool TakesPinch => false;

    /// <summary>One finger moved away from the other by this factor.</summary>
    internal virtual void Pinched(SKPoint around, float factor) { }

    internal virtual bool Wheel(SKPoint by) => false;

    /// <summary>For views to which it matters where the mouse is.</summary>
    internal virtual bool Wheel(SKPoint at, SKPoint by) => Wheel(by);

    /// <summary>Answers true when the view used the key.</summary>
    internal virtual bool Key(string key, KeyMods mods)
    {
        if (key is not ("Return" or "Space") || Tapped == null || !Enabled) return false;
        Tapped();
        return true;
    }

    /// <summary>Where neither it nor its children are in the way of what lies below.</summary>
    internal Func<SKPoint, bool> LetsThrough;

    /// <summary>The topmost view at a point of the parent that takes touches.</summary>
    internal View Hit(SKPoint inParent)
    {
        if (!visible || opacity < 0.05f || IsUntouchable) return null;
        var point = FromParent(inParent);
        var inside = Bounds.Contains(point);
        if (Clips && !inside || LetsThrough?.Invoke(point) == true) return null;
        for (var i = children.Count - 1; i >= 0; i--)
            if (children[i].Hit(point) is { } found) return found;
        return (inside || NearEnough(point)) && TakesTouches ? this : null;
    }

    /// <summary>The topmost view at a point of the parent that takes touches or says something.</summary>
    internal View At(SKPoint inParent)
    {
        var point = FromParent(inParent);
        if (!visible || opacity < 0.05f || IsUntouchable || !Bounds.Contains(point)) return null;
        for (var i = children.Count - 1; i >= 0; i--)
            if (children[i].At(point) is { } found) return found;
        return TakesTouches || Words != null ? this : null;
    }

    /// <summary>Small buttons answer a finger that lands just beside them.</summary>
    bool NearEnough(SKPoint point)
    {
        if (!Reacts) return false;
        float across = Math.Max(0, (44 - Frame.Width) / 2), down = Math.Max(0, (44 - Frame.Height) / 2);
        var wide = Bounds;
        wide.Inflate(across, down);
        return (across > 0 || down > 0) && wide.Contains(point);
    }
}

[Flags]
public enum KeyMods { None = 0, Shift = 1, Control = 2, Alt = 4 }
