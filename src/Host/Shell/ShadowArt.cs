/*
 * Paints a blurred round rectangle once for each Kind and draws it in nine pieces, the corners at
 * their own size, the edges and the middle stretched. Draw works out the Kind in device pixels,
 * takes its image from painted or has Paint make it, and lays the pieces around box.
 */
using System;
using System.Collections.Concurrent;
using SkiaSharp;

namespace Host.Shell;

/// <summary>Soft shadows, blurred once for each kind and then stretched around their card. What the card hides isn't painted.</summary>
static class ShadowArt
{
    readonly record struct Kind(int Corner, int Blur, SKColor Colour);

    static readonly ConcurrentDictionary<Kind, SKImage> painted = new();

    public static void Draw(SKCanvas canvas, SKRect box, float corner, float blur, SKColor colour, bool hollow, SKPaint paint)
    {
        var scale = Math.Max(0.25f, canvas.TotalMatrix.ScaleX);
        corner = Math.Min(corner, Math.Min(box.Width, box.Height) / 2);
        var kind = new Kind((int)MathF.Round(corner * scale), Math.Max(1, (int)MathF.Round(blur * scale)), colour);
        // At a scale of 3, a corner of 12 and a blur of 10 give Corner 36, Blur 30, spread 48 and
        // side 132; in points the shadow reaches 16 beyond box and a corner piece is 44 wide.
        var spread = (int)MathF.Ceiling(kind.Blur * 1.6f);
        var side = Math.Max(kind.Corner, 1) + spread * 2;
        if (painted.Count > 200) painted.Clear();
        var art = painted.GetOrAdd(kind, k => Paint(k, spread, side));
        float reach = spread / scale, edge = side / scale;
        var outer = new SKRect(box.Left - reach, box.Top - reach, box.Right + reach, box.Bottom + reach);
        // When two whole corner pieces don't fit, each gets half the width, and us takes
        // correspondingly less of the image.
        var across = Math.Min(edge, outer.Width / 2);
        var down = Math.Min(edge, outer.Height / 2);
        Span<float> xs = [outer.Left, outer.Left + across, outer.Right - across, outer.Right], ys = [outer.Top, outer.Top + down, outer.Bottom - down, outer.Bottom];
        Span<float> us = [0, across * scale, art.Width - across * scale, art.Width], vs = [0, down * scale, art.Height - down * scale, art.Height];
        // Smoothed edges would leave visible seams where the pieces meet.
        paint.IsAntialias = false;
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                if (hollow && row == 1 && column == 1) continue;
                var to = new SKRect(xs[column], ys[row], xs[column + 1], ys[row + 1]);
                if (to.Width <= 0 || to.Height <= 0 || canvas.QuickReject(to)) continue;
                canvas.DrawImage(art, new SKRect(us[column], vs[row], us[column + 1], vs[row + 1]), to, new SKSamplingOptions(SKFilterMode.Nearest), paint);
            }
        paint.IsAntialias = true;
    }

    static SKImage Paint(Kind kind, int spread, int side)
    {
        // The one pixel between the two sides is what gets stretched.
        var size = side * 2 + 1;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, kind.Blur / 2f);
        using var paint = new SKPaint { IsAntialias = true, Color = kind.Colour, MaskFilter = blur };
        surface.Canvas.DrawRoundRect(SKRect.Create(spread, spread, size - spread * 2, size - spread * 2), kind.Corner, kind.Corner, paint);
        return surface.Snapshot();
    }
}
