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
        float across = Frame.Width / image.Width, down = Frame.Height / image.Height;
        var size = Whole ? Math.Min(across, down) : Math.Max(across, down);
        canvas.Save();
        canvas.Translate((Frame.Width - image.Width * size) / 2, (Frame.Height - image.Height * size) / 2);
        canvas.Scale(size);
        var paint = Paint(SKColors.White);
        using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, size < 0.6f ? SKMipmapMode.Linear : SKMipmapMode.None));
        paint.Shader = shader;
        var shown = SKRect.Create((image.Width - Frame.Width / size) / 2, (image.Height - Frame.Height / size) / 2, Frame.Width / size, Frame.Height / size);
        if (Whole) shown = SKRect.Create(image.Width, image.Height);
        var corner = Math.Min(Corner, Math.Min(Frame.Width, Frame.Height) / 2) / size;
        canvas.DrawRoundRect(shown, corner, corner, paint);
        paint.Shader = null;
        canvas.Restore();
    }
}
