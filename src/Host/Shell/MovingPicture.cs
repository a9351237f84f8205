/*
 * Plays the decoded frames of a film in a loop, each for its own time. A new Source, or being
 * attached without frames, leads to Load, which asks Pictures for the film; the answer fills
 * frames and seconds, and Go then starts one timed motion per frame. Detaching stops that motion
 * but keeps the frames and the place, so attaching again goes on from there.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A small film without an end, from an address. Until it is there, and where nothing moves, its first picture.</summary>
public sealed class MovingPicture : View
{
    string source;
    SKImage[] frames = [];
    /// <summary>
    /// How long each frame stays, by the same index as frames.
    /// </summary>
    float[] seconds = [];
    int shown;

    /// <summary>The longest side of what is decoded, in pixels.</summary>
    public int Largest = 340;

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

    public bool Moves => frames.Length > 1;

    protected override void Attached()
    {
        if (frames.Length == 0) Load();
        else Go();
    }

    protected override void Detached() => Display.Motion.Stop(this, "film");

    void Load()
    {
        (frames, seconds, shown) = ([], [], 0);
        Display?.Motion.Stop(this, "film");
        Repaint();
        // Without a display nothing is asked for; Attached calls Load again because frames is
        // still empty.
        if (Display == null || string.IsNullOrEmpty(source)) return;
        var mine = source;
        Pictures.GetFilm(source, Largest, Display, (pictures, lengths) =>
        {
            // The source may have changed while the film was loading; an answer for the former one
            // is dropped.
            if (mine != source) return;
            (frames, seconds) = (pictures, lengths);
            Repaint();
            Go();
        });
    }

    void Go()
    {
        if (!Moves || Display == null) return;
        Display.Motion.After(this, "film", seconds[shown], () =>
        {
            shown = (shown + 1) % frames.Length;
            Repaint();
            Go();
        });
    }

    protected override void PaintSelf(SKCanvas canvas)
    {
        base.PaintSelf(canvas);
        if (frames.Length == 0 || canvas.QuickReject(Bounds)) return;
        var frame = frames[shown];
        // The film fits inside the frame in its own proportions: 200 by 100 in a frame of 100 by
        // 100 becomes 100 by 50, with 25 free above and below.
        var size = Math.Min(Frame.Width / frame.Width, Frame.Height / frame.Height);
        var to = SKRect.Create((Frame.Width - frame.Width * size) / 2, (Frame.Height - frame.Height * size) / 2, frame.Width * size, frame.Height * size);
        canvas.DrawImage(frame, to, new SKSamplingOptions(SKFilterMode.Linear), Paint(SKColors.White));
    }
}
