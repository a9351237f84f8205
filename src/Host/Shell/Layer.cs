using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>One of the pictures that the phone app contributes to the window. It repaints only what has changed.</summary>
public sealed class Layer
{
    SKRect damage;
    bool all = true;
    SKSurface last;
    SKSizeI lastSize;

    public readonly View Root = new() { Name = "Root" };

    public bool Dirty => all || damage.Width > 0 && damage.Height > 0;

    internal void Damage(SKRect area)
    {
        if (area.Width <= 0 || area.Height <= 0) return;
        if (damage.Width <= 0) damage = area;
        else damage.Union(area);
    }

    internal void DamageAll() => all = true;

    /// <summary>Brings the surface up to date and answers the part that changed, in pixels; empty when nothing did.</summary>
    public SKRectI Paint(SKSurface surface, float scale, SKSizeI size)
    {
        if (surface != last || size != lastSize) all = true;
        last = surface;
        lastSize = size;
        if (!Dirty) return SKRectI.Empty;
        var whole = new SKRectI(0, 0, size.Width, size.Height);
        var area = all ? whole : new SKRectI(
            (int)MathF.Floor(damage.Left * scale) - 1, (int)MathF.Floor(damage.Top * scale) - 1,
            (int)MathF.Ceiling(damage.Right * scale) + 1, (int)MathF.Ceiling(damage.Bottom * scale) + 1);
        all = false;
        damage = SKRect.Empty;
        area = SKRectI.Intersect(area, whole);
        if (area.Width <= 0 || area.Height <= 0) return SKRectI.Empty;
        var canvas = surface.Canvas;
        var saved = canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(area);
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(scale);
        Root.Draw(canvas);
        canvas.RestoreToCount(saved);
        surface.Flush();
        return area;
    }
}
