using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The town in pieces of the right size. They are drawn aside, once; a coarser picture shows until they have come.</summary>
sealed class StreetTiles(SKPicture town, SKColor around, Action arrived)
{
    const int Side = 512, Most = 48;
    const float Coarse = 0.16f;

    readonly Dictionary<(float Scale, int X, int Y), SKImage> pieces = [];
    readonly HashSet<(float Scale, int X, int Y)> awaited = [];
    SKImage whole;

    /// <summary>Sizes at which nothing has to be stretched.</summary>
    public static float Step(float zoom) => MathF.Pow(2, MathF.Round(MathF.Log2(zoom) * 2) / 2);

    /// <param name="window">In pixels, as the canvas.</param>
    public void Draw(SKCanvas canvas, SKSizeI window, SKPoint centre, float zoom, float pixelsPerPoint, Display display)
    {
        float size = zoom * pixelsPerPoint, scale = Step(zoom) * pixelsPerPoint, stretch = size / scale;
        var isExact = MathF.Abs(stretch - 1) < 0.001f;
        SKPoint corner = new(window.Width / 2f - centre.X * size, window.Height / 2f - centre.Y * size);
        if (isExact) corner = new(MathF.Round(corner.X), MathF.Round(corner.Y));
        var side = Side * stretch;
        int left = (int)MathF.Floor(-corner.X / side), top = (int)MathF.Floor(-corner.Y / side), right = (int)MathF.Floor((window.Width - corner.X) / side), bottom = (int)MathF.Floor((window.Height - corner.Y) / side);
        var isWhole = true;
        for (var x = left; x <= right; x++)
            for (var y = top; y <= bottom; y++) isWhole &= pieces.ContainsKey((scale, x, y)) || !IsTown(scale, x, y);
        if (!isWhole) DrawWhole(canvas, corner, size);
        var smooth = new SKSamplingOptions(isExact ? SKFilterMode.Nearest : SKFilterMode.Linear);
        for (var x = left; x <= right; x++)
            for (var y = top; y <= bottom; y++)
                if (pieces.TryGetValue((scale, x, y), out var piece)) canvas.DrawImage(piece, SKRect.Create(corner.X + x * side, corner.Y + y * side, side, side), smooth);
                else if (IsTown(scale, x, y)) Ask((scale, x, y), display);
        if (pieces.Count > Most) Forget(scale, left, top, right, bottom);
    }

    bool IsTown(float scale, int x, int y) => town.CullRect.IntersectsWith(SKRect.Create(x * Side / scale, y * Side / scale, Side / scale, Side / scale));

    void DrawWhole(SKCanvas canvas, SKPoint corner, float size)
    {
        var all = town.CullRect;
        whole ??= Paint(new SKSizeI((int)(all.Width * Coarse), (int)(all.Height * Coarse)), new(all.Left * Coarse, all.Top * Coarse), Coarse);
        canvas.DrawImage(whole, SKRect.Create(corner.X + all.Left * size, corner.Y + all.Top * size, all.Width * size, all.Height * size), new SKSamplingOptions(SKFilterMode.Linear));
    }

    SKImage Paint(SKSizeI pixels, SKPoint from, float scale)
    {
        // As the window's own picture: a piece is copied then, and not worked out pixel by pixel.
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        surface.Canvas.Clear(around);
        surface.Canvas.Translate(-from.X, -from.Y);
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(town);
        return surface.Snapshot();
    }

    async void Ask((float Scale, int X, int Y) piece, Display display)
    {
        if (!awaited.Add(piece)) return;
        var made = await Task.Run(() => Paint(new SKSizeI(Side, Side), new(piece.X * Side, piece.Y * Side), piece.Scale));
        display.Post(() =>
        {
            awaited.Remove(piece);
            pieces[piece] = made;
            arrived();
        });
    }

    void Forget(float scale, int left, int top, int right, int bottom)
    {
        foreach (var piece in pieces.Keys.Where(one => one.Scale != scale || one.X < left || one.X > right || one.Y < top || one.Y > bottom).ToList())
        {
            pieces[piece].Dispose();
            pieces.Remove(piece);
        }
    }
}
