/*
 * Draws the town picture from square pieces, cached by scale and position, where scale is pixels
 * per unit of the town. Draw picks a scale, paints the pieces it has and calls Ask for those it
 * lacks, with one small picture of the whole town underneath meanwhile. Ask paints in a worker
 * task, then posts the result to the display, which stores it and calls arrived so that the owner
 * can draw again. The caches are touched by Draw and by that posted step, not by the worker.
 */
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

    /// <param name="isSettled">It stays at this size: pieces of just that size are made, which needn't be stretched.</param>
    public void Draw(SKCanvas canvas, Display display, SKPoint centre, float zoom, bool isSettled)
    {
        var (window, size) = (display.Pixels, zoom * display.PixelsPerPoint);
        // Steps are half powers of two: zoom 1.1 goes to 1, zoom 1.3 to 1.414. Pieces made for a
        // step serve the zooms around it, stretched a little.
        var step = Step(zoom) * display.PixelsPerPoint;
        // Rounding in the power would spoil the exact comparisons below, so a size this close to
        // its step becomes the step itself.
        if (MathF.Abs(size - step) < 0.001f * step) size = step;
        else if (isSettled)
        {
            var (own, isThere) = (Area(size, size, window, centre), true);
            // A bit further than one sees: the next drag goes there.
            foreach (var (x, y) in own.Around(1))
                if (IsTown(size, x, y) && !pieces.ContainsKey((size, x, y)))
                {
                    // Only pieces in sight decide whether the exact size can be used; the ring
                    // around them is asked for but not waited for.
                    isThere &= !own.Holds(x, y);
                    Ask((size, x, y), display);
                }
            if (isThere) step = size;
        }
        var seen = Area(size, step, window, centre);
        // Goes below the pieces, so it has to be drawn before them and shows through only where
        // one is missing.
        if (seen.Around(0).Any(at => !pieces.ContainsKey((step, at.X, at.Y)) && IsTown(step, at.X, at.Y))) DrawWhole(canvas, seen.Corner, size);
        var smooth = new SKSamplingOptions(step == size ? SKFilterMode.Nearest : SKFilterMode.Linear);
        foreach (var (x, y) in seen.Around(0))
            if (pieces.TryGetValue((step, x, y), out var piece)) canvas.DrawImage(piece, SKRect.Create(seen.Corner.X + x * seen.Side, seen.Corner.Y + y * seen.Side, seen.Side, seen.Side), smooth);
            else if (IsTown(step, x, y)) Ask((step, x, y), display);
        if (pieces.Count > Most) Forget(step, seen);
    }

    /// <summary>The pieces that the window shows, and where the town's middle lies.</summary>
    readonly record struct Shown(SKPoint Corner, float Side, int Left, int Top, int Right, int Bottom)
    {
        public bool Holds(int x, int y) => x >= Left && x <= Right && y >= Top && y <= Bottom;

        public IEnumerable<(int X, int Y)> Around(int more)
        {
            for (var x = Left - more; x <= Right + more; x++)
                for (var y = Top - more; y <= Bottom + more; y++) yield return (x, y);
        }
    }

    static Shown Area(float size, float scale, SKSizeI window, SKPoint centre)
    {
        // A piece made for scale 1 and shown at size 1.2 is 614.4 pixels wide. The corner is where
        // the town's zero point falls in the window.
        var (side, corner) = (Side * size / scale, new SKPoint(window.Width / 2f - centre.X * size, window.Height / 2f - centre.Y * size));
        // Unstretched pieces must start on whole pixels, or nearest sampling would shift them
        // unevenly.
        if (scale == size) corner = new(MathF.Round(corner.X), MathF.Round(corner.Y));
        return new(corner, side, (int)MathF.Floor(-corner.X / side), (int)MathF.Floor(-corner.Y / side), (int)MathF.Floor((window.Width - corner.X) / side), (int)MathF.Floor((window.Height - corner.Y) / side));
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
        // The shift comes before the scaling, so from is in pixels of the scaled picture: piece 2
        // starts at 1024 at every scale.
        surface.Canvas.Translate(-from.X, -from.Y);
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(town);
        return surface.Snapshot();
    }

    async void Ask((float Scale, int X, int Y) piece, Display display)
    {
        // Draw asks again on each repaint; a piece still in the making is not started twice.
        if (!awaited.Add(piece)) return;
        var made = await Task.Run(() => Paint(new SKSizeI(Side, Side), new(piece.X * Side, piece.Y * Side), piece.Scale));
        display.Post(() =>
        {
            awaited.Remove(piece);
            pieces[piece] = made;
            arrived();
        });
    }

    void Forget(float scale, Shown seen)
    {
        // Runs once more than Most pieces are held, and keeps only those of the current scale that
        // are in sight. ToList fixes the choice before anything is removed.
        foreach (var piece in pieces.Keys.Where(one => one.Scale != scale || !seen.Holds(one.X, one.Y)).ToList())
        {
            pieces[piece].Dispose();
            pieces.Remove(piece);
        }
    }
}
