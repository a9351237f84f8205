/*
 * Plays one film at a time, with its sound in a shared session of the screen. Show hands a new
 * address to Open, which closes the old film, waits for the new one and goes on in a callback
 * posted to the display. Toggle starts and rests it; while it plays, a running motion adds to
 * time, seeks the film and moves the progress line until the film ends and Stop rewinds. Film,
 * sound and motion are kept in step by Playing, so it is changed through Toggle alone.
 */
using System;
using System.IO;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A video with its sound. It plays at once; a tap lets it rest and go on.</summary>
sealed class VideoCard : View
{
    const string Session = "video";

    /// <summary>Behind a video without a picture.</summary>
    const int Evening = 18;

    sealed class Canvas : View
    {
        public Film Film;

        protected override void PaintSelf(SKCanvas canvas)
        {
            // With no picture yet nothing is painted, and the cover or scenery beneath shows
            // through.
            if (Film?.Picture is { } shown) canvas.DrawImage(shown, Bounds, new SKSamplingOptions(SKFilterMode.Linear));
        }
    }

    readonly PhoneScreen screen;
    readonly Picture still = new() { Springy = false };
    readonly Canvas canvas = new() { Solid = false };
    readonly Icon mark = new("play", 30, Theme.Ink) { Full = true };
    readonly View button, line;

    /// <summary>Until its first picture is there.</summary>
    readonly Spinner wait = new(40) { Across = Align.Centre, Down = Align.Centre, Visible = false };
    readonly Icon sound = new("sound", 20, SKColors.White);
    string address;
    float time;
    bool muted, isGone, isBroken;
    /// <summary>
    /// Goes up with each Open, so that an answer can tell whether it is still the one wanted.
    /// </summary>
    int asked;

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
        Add(new Scenery { Hour = Evening, Solid = false }, still, canvas, button, wait, line, new View { Name = "VideoSound", Width = 34, Height = 34, Corner = 17, Fill = Theme.Ink.WithAlpha(120), Across = Align.End, Down = Align.End, Margin = 10, Tapped = Mute }.Add(sound));
    }

    public bool Playing { get; private set; }

    public void Show(string video, string cover, bool isMuted, float corner)
    {
        still.Source = cover;
        still.Visible = !string.IsNullOrEmpty(cover);
        // Set the wrong way round on purpose, because Mute flips it back and brings the icon and
        // the sound along.
        muted = !isMuted;
        Mute();
        Corner = Math.Max(corner, 2);
        // The same address again leaves the film running where it is.
        if (address != video) Open(video);
        Repaint();
    }

    async void Open(string video)
    {
        Close();
        address = video;
        var mine = ++asked;
        Await(Film.CanPlay && !string.IsNullOrEmpty(video));
        // Await has just shown the spinner only if there is something to open and the means to
        // play it. Otherwise the button stays, and a tap on it leads to Toggle's message if films
        // can't be played.
        if (!wait.Visible) return;
        var scale = screen.Display.PixelsPerPoint;
        // The size is asked for in whole pixels, rounded up: 150.3 points at 2 pixels each become
        // 301. The card therefore needs its display and size by now.
        var opened = await Film.Open(video, Path.Combine(screen.Options.DataFolder, "temporary"), new((int)MathF.Ceiling(Width * scale), (int)MathF.Ceiling(Height * scale)));
        screen.Display.Post(() =>
        {
            // Another video was asked for or the card was taken away meanwhile. Nobody else holds
            // this film, so it is disposed here.
            if (mine != asked || isGone)
            {
                opened?.Dispose();
                return;
            }
            Await(false);
            (canvas.Film, isBroken) = (opened, opened == null);
            Repaint();
            if (opened == null) return;
            if (opened.Sound != null) screen.Sound?.Play(Session, [opened.Sound], 0, muted);
            // The sound is loaded at its beginning and held, because Toggle only resumes it.
            screen.Sound?.Pause(Session);
            if (Visible) Toggle();
        });
    }

    void Await(bool isComing) => (wait.Visible, button.Visible) = (isComing, !isComing);

    void Mute()
    {
        muted = !muted;
        sound.Shape = muted ? "muted" : "sound";
        screen.Sound?.Mute(Session, muted);
    }

    void Toggle()
    {
        // Without a film a tap can only explain why. While one is still opening, neither case
        // holds and nothing happens.
        if (canvas.Film is not { } film)
        {
            if (!Film.CanPlay || isBroken) screen.Toast(Say.Of(isBroken ? "phone_video_broken" : "phone_video_needs"));
            return;
        }
        Playing = !Playing;
        mark.Shape = Playing ? "pause" : "play";
        // The button lingers half a second before it fades when playing starts, and comes back at
        // once on a rest.
        Display.Motion.Ease(button, "fade", button.Opacity, o => button.Opacity = o, Playing ? 0 : 1, 0.3f, delay: Playing ? 0.5f : 0);
        if (!Playing)
        {
            Display.Motion.Stop(this, "play");
            screen.Sound?.Pause(Session);
            return;
        }
        screen.Sound?.Resume(Session);
        Display.Motion.Each(this, "play", passed =>
        {
            time += passed;
            // The share of the film that has passed, never above the full width: 3 of 12 seconds
            // on a card 200 wide give 50. A length of 0 leaves the line empty.
            line.Width = film.Seconds > 0 ? Frame.Width * Math.Min(1, time / film.Seconds) : 0;
            line.Relayout();
            var goesOn = film.Seek(time);
            canvas.Repaint();
            if (!goesOn) Stop();
            return goesOn;
        });
    }

    /// <summary>Back at its beginning.</summary>
    public void Stop()
    {
        if (Playing) Toggle();
        (time, line.Width) = (0, 0);
        line.Relayout();
        if (canvas.Film is not { } film) return;
        film.Rewind();
        if (film.Sound == null) return;
        // Played anew from 0 and held, which puts the sound back at its start for the next Resume.
        screen.Sound?.Play(Session, [film.Sound], 0, muted);
        screen.Sound?.Pause(Session);
    }

    void Close()
    {
        // Rests first, so the motion no longer seeks a film that is about to be disposed.
        if (Playing) Toggle();
        screen.Sound?.Stop(Session);
        canvas.Film?.Dispose();
        (canvas.Film, isBroken, time) = (null, false, 0);
    }

    protected override void Detached()
    {
        // Never cleared again, so a film that finishes opening later is disposed instead of shown.
        isGone = true;
        Close();
    }
}
