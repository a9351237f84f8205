/*
 * Lays a given view over a dimmed shade, centred as a card or resting at the bottom as a sheet,
 * and moves it in and out. Attached starts the opening motions, since they need a Display. Leave
 * plays the closing ones and takes the popup out of the tree when the shade has faded. Dismiss is
 * Leave followed by the Dismissed callback, and both a tap on the shade and a long or fast pull on
 * the sheet end there. The closed flag lets a popup close only once.
 */
using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A card in the middle or a sheet from below, with the rest of the screen dimmed behind it.</summary>
public sealed class Popup : View
{
    readonly View shade = new() { Fill = Theme.Ink.WithAlpha(105), Springy = false, Name = "Outside" };
    readonly bool sheet;
    bool closed;

    public Popup(View body, bool sheet = false, bool cancelable = true)
    {
        this.sheet = sheet;
        Body = body;
        Cancelable = cancelable;
        Solid = true;
        shade.Tapped = () =>
        {
            if (Cancelable) Dismiss();
        };
        body.Solid = true;
        if (sheet)
        {
            body.Down = Align.End;
            body.MaxWidth = Math.Min(body.MaxWidth, 520);
            body.Fill = Theme.Paper;
            body.Corners = [Theme.SheetCorner, Theme.SheetCorner, 0, 0];
            body.Shadow = Theme.Wide;
        }
        else
        {
            body.Across = body.Down = Align.Centre;
            body.Fill = SKColors.White;
            body.Corner = 30;
            body.Shadow = Theme.Wide;
        }
        Add(shade, sheet ? new SheetDrag(this).Add(body) : body);
    }

    public View Body { get; }
    public bool Cancelable;

    /// <summary>The person closed it without choosing.</summary>
    public Action Dismissed;

    public void Dismiss()
    {
        // Leave sets the flag before the callback runs, so a callback that dismisses again does
        // nothing, and a popup closed through Leave never reports a dismissal.
        if (closed) return;
        Leave();
        Dismissed?.Invoke();
    }

    protected override void Attached()
    {
        var motion = Display.Motion;
        shade.Opacity = 0;
        motion.Ease(shade, "fade", 0, o => shade.Opacity = o, 1, 0.2f);
        if (sheet)
        {
            Display.Sounds?.Invoke("sheet");
            // The body's height sets where the slide starts, so it has to be laid out first. A
            // body 300 high starts 340 below its place.
            Display.Layout();
            motion.Spring(Body, "y", Body.Frame.Height + 40, y => Body.Y = y, 0, 0.4f, 0.92f);
            Body.Y = Body.Frame.Height + 40;
        }
        else
        {
            motion.Spring(Body, "pop", 0.86f, s => Body.Scale = s, 1, 0.32f, 0.68f);
            motion.Ease(Body, "fade", 0, o => Body.Opacity = o, 1, 0.12f);
            Body.Opacity = 0;
        }
    }

    /// <summary>Closes it without another word.</summary>
    public void Leave()
    {
        if (closed) return;
        closed = true;
        if (Display == null)
        {
            RemoveSelf();
            return;
        }
        Enabled = false;
        var motion = Display.Motion;
        // RemoveSelf hangs on this fade because it lasts as long as the sheet's slide and longer
        // than the card's 0.14 seconds. If a body motion is made longer than 0.2, it would be cut
        // off.
        motion.Ease(shade, "fade", shade.Opacity, o => shade.Opacity = o, 0, 0.2f, RemoveSelf);
        if (sheet) motion.Ease(Body, "y", Body.Y, y => Body.Y = y, Body.Frame.Height + 40, 0.2f, curve: t => t * t);
        else
        {
            motion.Ease(Body, "pop", Body.Scale, s => Body.Scale = s, 0.94f, 0.14f);
            motion.Ease(Body, "fade", Body.Opacity, o => Body.Opacity = o, 0, 0.14f);
        }
    }

    internal override bool TakesTouches => !closed && base.TakesTouches;

    internal bool Closing => closed;

    /// <summary>A sheet can be pulled down and away.</summary>
    sealed class SheetDrag(Popup popup) : View
    {
        /// <summary>
        /// The pull must go down more than sideways: a move of (10, 12) is taken, (12, 10) and (10,
        /// -12) are not.
        /// </summary>
        internal override bool TakesDrag(SKPoint start, SKPoint moved) => popup.Cancelable && moved.Y > Math.Abs(moved.X);

        internal override void Dragged(SKPoint at, SKPoint by)
        {
            // The opening or returning spring may still be running under the same key and would
            // pull against the finger.
            Display.Motion.Stop(popup.Body, "y");
            popup.Body.Y = Math.Max(0, popup.Body.Y + by.Y);
        }

        internal override void DragEnded(SKPoint speed)
        {
            // A sheet 400 high closes once it is let go more than 140 down, or at any height when
            // the speed is above 700. Otherwise it springs back to 0.
            if (popup.Body.Y > popup.Body.Frame.Height * 0.35f || speed.Y > 700) popup.Dismiss();
            else Display.Motion.Spring(popup.Body, "y", popup.Body.Y, y => popup.Body.Y = y, 0, 0.35f);
        }
    }
}
