using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Threading.Tasks;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>The user's own avatar, as small as a sign. It moves when it comes into sight, and then now and then.</summary>
sealed class TabFigure : View
{
    const int Each = 3, Most = 40, Size = 96;
    const float Step = 0.1f, Rest = 7;

    SKImage[] frames = [];
    string folder;
    int shown;

    public bool IsEmpty => frames.Length == 0;

    /// <summary>There is a figure now, or none any more.</summary>
    public Action Changed;

    /// <summary>Numbered pictures, thirty for a second; none yet for somebody new.</summary>
    public string Folder
    {
        set
        {
            if (folder == value) return;
            folder = value;
            if (string.IsNullOrEmpty(value))
            {
                Stop();
                frames = [];
                Repaint();
                Changed?.Invoke();
                return;
            }
            var display = Display;
            _ = Task.Run(() =>
            {
                var read = Read(value);
                display.Post(() =>
                {
                    if (folder != value || read.Length == 0) return;
                    (frames, shown) = (read, 0);
                    Repaint();
                    Changed?.Invoke();
                    Move();
                });
            });
        }
    }

    static SKImage[] Read(string folder)
    {
        var found = new List<SKImage>();
        for (var i = 1; found.Count < Most && Path.Combine(folder, i.ToString(CultureInfo.InvariantCulture) + ".png") is var path && File.Exists(path); i += Each)
        {
            using var whole = SKBitmap.Decode(path);
            using var small = whole?.Resize(new SKImageInfo(Size, Size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            if (small == null) break;
            found.Add(SKImage.FromBitmap(small));
        }
        return [.. found];
    }

    /// <summary>Once through, and after a while again.</summary>
    public void Move()
    {
        if (frames.Length < 2 || Display == null) return;
        shown = (shown + 1) % frames.Length;
        Repaint();
        Display.Motion.After(this, "film", shown == 0 ? Rest : Step, Move);
    }

    public void Stop() => Display?.Motion.Stop(this, "film");

    protected override void PaintSelf(SKCanvas canvas)
    {
        if (frames.Length == 0) return;
        canvas.Save();
        using var disc = new SKPath();
        disc.AddCircle(Frame.Width / 2, Frame.Height / 2, Frame.Width / 2);
        canvas.ClipPath(disc, antialias: true);
        canvas.DrawRect(Bounds, Paint(Theme.Mix(Theme.Coral, SKColors.White, 0.65f)));
        canvas.DrawImage(frames[shown], Bounds, new SKSamplingOptions(SKFilterMode.Linear), Paint(SKColors.White));
        canvas.Restore();
    }
}
