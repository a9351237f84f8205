using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A video as a still with play and pause; time runs, the picture stands.</summary>
sealed class VideoCard : View
{
    const float Seconds = 15;

    /// <summary>Behind a video without a picture.</summary>
    const int Evening = 18;
    readonly PhoneScreen screen;
    readonly Picture still = new() { Springy = false };
    readonly Icon mark = new("play", 30, Theme.Ink) { Full = true };
    readonly View button, line;
    readonly Icon sound = new("sound", 20, SKColors.White);
    string address;
    float time;
    bool muted;

    public VideoCard(PhoneScreen screen)
    {
        this.screen = screen;
        Name = "Video";
        Clips = true;
        Solid = true;
        Fill = Theme.Ink;
        Springy = false;
        button = new View { Width = 58, Height = 58, Corner = 29, Fill = SKColors.White.WithAlpha(235), Across = Align.Centre, Down = Align.Centre, Solid = false }.Add(mark);
        line = new View { Height = 4, Width = 0, Fill = Theme.Coral, Across = Align.Start, Down = Align.End };
        Tapped = Toggle;
        Add(new Scenery { Hour = Evening, Solid = false }, still, button, line, new View { Name = "VideoSound", Width = 34, Height = 34, Corner = 17, Fill = Theme.Ink.WithAlpha(120), Across = Align.End, Down = Align.End, Margin = 10, Tapped = Mute }.Add(sound));
    }

    public bool Playing { get; private set; }

    public void Show(string video, string cover, bool isMuted, float corner)
    {
        if (address != video) Stop();
        address = video;
        still.Source = cover;
        still.Visible = !string.IsNullOrEmpty(cover);
        muted = !isMuted;
        Mute();
        Corner = Math.Max(corner, 2);
        Repaint();
    }

    void Mute()
    {
        muted = !muted;
        sound.Shape = muted ? "muted" : "sound";
    }

    void Toggle()
    {
        Playing = !Playing;
        mark.Shape = Playing ? "pause" : "play";
        Display.Motion.Ease(button, "fade", 1, o => button.Opacity = o, Playing ? 0 : 1, 0.3f, delay: Playing ? 0.5f : 0);
        if (!Playing)
        {
            Display.Motion.Stop(this, "play");
            return;
        }
        Display.Motion.Each(this, "play", passed =>
        {
            time += passed;
            line.Width = Frame.Width * Math.Min(1, time / Seconds);
            line.Relayout();
            if (time < Seconds) return true;
            Stop();
            return false;
        });
    }

    public void Stop()
    {
        time = 0;
        line.Width = 0;
        line.Relayout();
        if (Playing) Toggle();
    }
}
