using System;
using System.Collections.Concurrent;
using SkiaSharp;

namespace Host.Shell;

/// <summary>The phone's glass: two layers of views with their layout, motion, touches and keys.</summary>
public sealed partial class Display
{
    readonly ConcurrentQueue<Action> arrived = new();
    bool underNeedsLayout = true, overNeedsLayout = true;

    public Display()
    {
        Under.Root.Enter(this);
        Over.Root.Enter(this);
    }

    /// <summary>Painted below the 3D picture.</summary>
    public Layer Under { get; } = new();

    /// <summary>Painted above the 3D picture; the only one that takes touches.</summary>
    public Layer Over { get; } = new();

    public Motion Motion { get; } = new();
    public float PixelsPerPoint { get; private set; } = 1;
    public SKSizeI Pixels { get; private set; } = new(390, 844);
    public SKSize Points => new(Pixels.Width / PixelsPerPoint, Pixels.Height / PixelsPerPoint);

    /// <summary>Fits 390 points into the window's width, and no fewer than 640 into its height.</summary>
    public void Resize(int width, int height)
    {
        if (width < 1 || height < 1 || Pixels == new SKSizeI(width, height) && !underNeedsLayout) return;
        Pixels = new SKSizeI(width, height);
        PixelsPerPoint = Math.Min(width / 390f, height / 640f);
        underNeedsLayout = overNeedsLayout = true;
        Under.DamageAll();
        Over.DamageAll();
        Resized?.Invoke();
    }

    public Action Resized;

    /// <summary>Seconds since the start.</summary>
    public float Time { get; private set; }

    /// <summary>The computer's clipboard, given by the window program.</summary>
    public Action<string> Copied;

    /// <summary>Something wants to be heard, by the name of its sound.</summary>
    public Action<string> Sounds;
    public Func<string> Pasting;
    string clipboard = "";

    public void Copy(string text)
    {
        if (string.IsNullOrEmpty(text)) return;
        clipboard = text;
        Copied?.Invoke(text);
    }

    public string Paste() => Pasting?.Invoke() ?? clipboard;

    /// <summary>Runs work on the main thread at the next update.</summary>
    public void Post(Action work) => arrived.Enqueue(work);

    public void Update(float seconds)
    {
        using var here = Here();
        Time += seconds;
        for (var left = arrived.Count; left > 0 && arrived.TryDequeue(out var work); left--) work();
        UpdateTouches(seconds);
        if (!Motion.Idle) Motion.Step(seconds);
        Layout();
    }

    public void Layout()
    {
        for (var i = 0; i < 4 && (underNeedsLayout || overNeedsLayout); i++)
        {
            var all = SKRect.Create(Points);
            if (underNeedsLayout)
            {
                underNeedsLayout = false;
                Under.Root.Arrange(all);
            }
            if (!overNeedsLayout) continue;
            overNeedsLayout = false;
            Over.Root.Arrange(all);
        }
    }

    internal void LayoutNeeded() => underNeedsLayout = overNeedsLayout = true;

    internal void Damage(View view) => Damage(view, view.Reach());

    internal void Damage(View view, SKRect area)
    {
        var top = view;
        for (; ; top = top.Parent)
        {
            if (!top.Visible) return;
            area = top.ToParent(area);
            if (top.Parent == null) break;
            if (top.Parent.Clips) area.Intersect(top.Parent.Bounds);
        }
        if (top == Under.Root) Under.Damage(area);
        else if (top == Over.Root) Over.Damage(area);
    }

    /// <summary>The visible, enabled element of this name or text that a finger would reach, topmost first.</summary>
    public bool TryFind(string nameOrText, out SKRect inWindow)
    {
        inWindow = default;
        if (string.IsNullOrEmpty(nameOrText)) return false;
        Layout();
        if (Search(Over.Root, v => v.Name == nameOrText && Reachable(v)) is not { } found && (found = Search(Over.Root, v => v.Words == nameOrText && Reachable(v))) == null) return false;
        var box = found.OnScreen(found.Bounds);
        inWindow = new SKRect(box.Left * PixelsPerPoint, box.Top * PixelsPerPoint, box.Right * PixelsPerPoint, box.Bottom * PixelsPerPoint);
        return true;
    }

    /// <summary>What is there, from the outside in, but for what only arranges other things.</summary>
    public string NameAt(float x, float y)
    {
        var names = "";
        for (var view = Over.Root.At(new SKPoint(x / PixelsPerPoint, y / PixelsPerPoint)); view != null; view = view.Parent)
            if ((view.Name ?? view.Words ?? (view.GetType().Namespace == typeof(View).Namespace ? null : view.GetType().Name)) is { } name) names = $"/{name}{names}";
        return names;
    }

    public bool Covers(float x, float y)
    {
        Layout();
        return Over.Root.Hit(new SKPoint(x / PixelsPerPoint, y / PixelsPerPoint)) != null;
    }

    /// <summary>Scrolls to the element of this name or text; false when there is none.</summary>
    public bool Reveal(string nameOrText)
    {
        Layout();
        var found = Search(Over.Root, v => v.Name == nameOrText || v.Words == nameOrText);
        found?.Reveal();
        return found != null;
    }

    static View Search(View from, Func<View, bool> wanted)
    {
        if (!from.Visible || from.Opacity < 0.05f) return null;
        for (var i = from.Children.Count - 1; i >= 0; i--)
            if (Search(from.Children[i], wanted) is { } found) return found;
        return wanted(from) ? from : null;
    }

    bool Reachable(View view)
    {
        var box = view.OnScreen(view.Bounds);
        if (box.Width <= 0 || box.Height <= 0) return false;
        var middle = new SKPoint(box.MidX, box.MidY);
        if (!SKRect.Create(Points).Contains(middle)) return false;
        for (var above = view; above != null; above = above.Parent)
        {
            if (above.IsUntouchable) return true;
            if (!above.Enabled) return false;
        }
        var hit = Over.Root.Hit(middle);
        if (hit == null) return !view.TakesTouches;
        for (var up = hit; up != null; up = up.Parent)
            if (up == view) return true;
        for (var up = view; up != null; up = up.Parent)
            if (up == hit) return true;
        return false;
    }
}
