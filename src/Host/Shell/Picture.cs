/*
 * Shows one picture and reloads it when its source changes. Setting Source, or being attached to a
 * display without an image, runs Load, which clears Image and asks Pictures.Get; the answer comes
 * back through Image and then Loaded. The counter asked ties an answer to its request, and
 * PaintSelf draws a copy that Pictures.Fit has sized in device pixels.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A picture from a file, an address or bytes, cropped to fill its place.</summary>
public sealed class Picture : View
{
    string source;
    SKImage image;
    int asked;

    public Picture(string source = null, float corner = 0)
    {
        Corner = corner;
        Fill = Theme.Mix(Theme.Blush, SKColors.White, 0.3f);
        Source = source;
    }

    /// <summary>Shows the whole picture instead of filling the place.</summary>
    public bool Whole;

    /// <summary>
    /// Also called when loading failed, with Image null; setting Image directly doesn't call it.
    /// </summary>
    public Action Loaded;

    public string Source
    {
        get => source;
        set
        {
            if (source == value) return;
            source = value;
            Load();
        }
    }

    public SKImage Image
    {
        get => image;
        set
        {
            // Voids a load under way, so a late answer can't replace this image.
            asked++;
            image = value;
            Repaint();
        }
    }

    protected override void Attached()
    {
        if (image == null) Load();
    }

    void Load()
    {
        Image = null;
        if (Display == null || string.IsNullOrEmpty(source)) return;
        var mine = asked;
        Pictures.Get(source, Display, loaded =>
        {
            if (mine != asked) return;
            Image = loaded;
            Loaded?.Invoke();
        });
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        if (image == null || Whole || Shadow != null) base.PaintSelf(canvas);
        if (image == null || canvas.QuickReject(Bounds)) return;
        var scale = Display?.PixelsPerPoint ?? 1;
        var fitted = Pictures.Fit(image, new SKSizeI((int)MathF.Ceiling(Frame.Width * scale), (int)MathF.Ceiling(Frame.Height * scale)), (int)(Corner * scale), Whole);
        canvas.DrawImage(fitted, Bounds, new SKSamplingOptions(SKFilterMode.Linear), Paint(SKColors.White));
    }
}
