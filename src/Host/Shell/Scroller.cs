/*
 * Moves content of any length under a fixed window by one number, offset. Arranging sets Length,
 * from which End, the furthest resting place, follows; then Settle brings offset into range and
 * Moved shifts the children. Drags, glides, springs and the wheel go through Offset, whose setter
 * calls Moved and Repaint. The motions share the name "scroll", so that a finger can stop the one
 * running and Settle can tell that one is under way.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

/// <summary>A window onto content that is longer than the view. It follows the finger, glides on and springs back at its ends.</summary>
public class Scroller : View
{
    const float Edge = 18;

    float offset;

    public Scroller(bool sideways = false)
    {
        Sideways = sideways;
        Clips = true;
        Solid = true;
        Springy = false;
        Fades = sideways;
    }

    public bool Sideways { get; }

    /// <summary>A row fades where it goes on instead of being cut off, a list where it goes under what stands above it.</summary>
    public bool Fades;

    /// <summary>How far the content has moved under the window.</summary>
    public float Offset
    {
        get => offset;
        set
        {
            if (offset == value) return;
            offset = value;
            Moved();
            Repaint();
        }
    }

    public Action Scrolled;
    protected float Length;

    float Window => Sideways ? Frame.Width : Frame.Height;

    public float End => Math.Max(0, Length - Window);

    protected override SKSize MeasureContent(SKSize room)
    {
        var size = base.MeasureContent(Sideways ? new SKSize(float.PositiveInfinity, room.Height) : new SKSize(room.Width, float.PositiveInfinity));
        return new SKSize(Math.Min(size.Width, room.Width), Math.Min(size.Height, room.Height));
    }

    protected override void ArrangeContent(SKRect inside)
    {
        Length = 0;
        foreach (var child in Children)
        {
            if (!child.Visible) continue;
            var size = MeasureWithMargin(child, Sideways ? new SKSize(float.PositiveInfinity, inside.Height) : new SKSize(inside.Width, float.PositiveInfinity));
            Length = Math.Max(Length, Sideways ? size.Width + Padding.Across : size.Height + Padding.Down);
            var cell = Sideways ? SKRect.Create(inside.Left, inside.Top, size.Width, inside.Height) : SKRect.Create(inside.Left, inside.Top, inside.Width, size.Height);
            child.Arrange(child.Margin.Inside(cell));
        }
        Settle();
        Moved();
    }

    /// <summary>Keeps the place within the ends, unless a hand or a motion is taking it beyond.</summary>
    protected void Settle()
    {
        // Sets the field and not Offset, so Moved isn't called; whoever calls Settle has to do
        // that next.
        if (!dragging && Display?.Motion.Runs(this, "scroll") != true) offset = Math.Clamp(offset, 0, End);
    }

    protected virtual void Moved()
    {
        foreach (var child in Children)
            if (Sideways) child.X = -offset;
            else child.Y = -offset;
        Scrolled?.Invoke();
    }

    protected override void PaintChildren(SKCanvas canvas)
    {
        var (before, after) = (Fades && offset > 1, Fades && Sideways && offset < End - 1);
        if (!before && !after)
        {
            base.PaintChildren(canvas);
            return;
        }
        // The layer holds just the children, so that DstIn, which multiplies their alpha by the
        // gradient's, leaves alone what is already painted beneath.
        var layer = canvas.SaveLayer(Bounds, null);
        base.PaintChildren(canvas);
        if (before) Fade(0, Edge);
        if (after) Fade(Frame.Width, Frame.Width - Edge);
        canvas.RestoreToCount(layer);

        void Fade(float gone, float whole)
        {
            using var shader = SKShader.CreateLinearGradient(Along(gone), Along(whole), [SKColors.Transparent, SKColors.Black], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
            canvas.DrawRect(Sideways ? SKRect.Create(Math.Min(gone, whole), 0, Edge, Frame.Height) : SKRect.Create(0, 0, Frame.Width, Edge), paint);
        }

        SKPoint Along(float way) => Sideways ? new(way, 0) : new(0, way);
    }

    bool dragging;
    /// <summary>
    /// Where the finger alone would have brought the content. It runs on unsoftened past the ends,
    /// while Offset gets the value from Give.
    /// </summary>
    float pull;

    /// <summary>
    /// A list takes a drag that goes at least as far down as across, even with nothing to scroll; a
    /// row needs more across than down and content beyond its window.
    /// </summary>
    internal override bool TakesDrag(SKPoint start, SKPoint moved) =>
        Math.Abs(moved.X) > Math.Abs(moved.Y) == Sideways && (End > 0 || !Sideways);

    internal override void DragBegan(SKPoint at)
    {
        Display.Motion.Stop(this, "scroll");
        dragging = true;
        pull = offset;
    }

    internal override void Dragged(SKPoint at, SKPoint by)
    {
        pull -= Sideways ? by.X : by.Y;
        // With a Window of 800, pulling 100 past an end moves the content by about 48; Give nears
        // half the window, here 400, but doesn't reach it.
        Offset = pull < 0 ? -Give(-pull) : pull > End ? End + Give(pull - End) : pull;
    }

    /// <summary>Past its end the content follows less and less.</summary>
    float Give(float past) => Window * 0.5f * (1 - 1 / (past * 1.1f / Math.Max(1, Window) + 1));

    internal override void DragEnded(SKPoint speed)
    {
        dragging = false;
        Glide(-(Sideways ? speed.X : speed.Y));
    }

    void Glide(float speed)
    {
        // A slow release inside the ends just stops. Beyond them even a speed of 0 has to go on,
        // so that the content springs back.
        if (Math.Abs(speed) < 20 && offset >= 0 && offset <= End) return;
        Display.Motion.Each(this, "scroll", seconds =>
        {
            if (offset < 0 || offset > End)
            {
                SpringBack(speed);
                return false;
            }
            Offset = offset + speed * seconds;
            // Speed falls to about an eighth in a second, so 1000 carries some 470 before it drops
            // to 8 and the glide ends.
            speed *= MathF.Exp(-2.1f * seconds);
            return Math.Abs(speed) > 8;
        });
    }

    void SpringBack(float speed) =>
        Display.Motion.Spring(this, "scroll", offset, o => Offset = o, offset < 0 ? 0 : End, 0.42f, 1, Math.Clamp(speed, -2500, 2500));

    float goal;

    internal override bool Wheel(SKPoint by)
    {
        var step = Sideways ? by.X != 0 ? by.X : by.Y : by.Y;
        if (End <= 0 || step == 0 || dragging) return false;
        // While a motion runs, the step is added to goal and not to the offset still on its way,
        // so quick turns of the wheel add up.
        if (!Display.Motion.Runs(this, "scroll")) goal = offset;
        ScrollTo(goal - step);
        return true;
    }

    public void ScrollTo(float place, bool gently = true)
    {
        goal = Math.Clamp(place, 0, End);
        if (gently && Display != null) Display.Motion.Spring(this, "scroll", offset, o => Offset = o, goal, 0.3f);
        else
        {
            // A motion left running would go on to overwrite the place set here.
            Display?.Motion.Stop(this, "scroll");
            Offset = goal;
        }
    }

    /// <summary>How much of the lower end lies under something else, such as a tab bar.</summary>
    public float Covered { get; init; }

    /// <summary>Scrolls just far enough that a view inside shows whole; in a row it comes to the middle, so that its neighbours show too.</summary>
    public void Show(View inside)
    {
        var box = inside.OnScreen(inside.Bounds);
        var window = OnScreen(Bounds);
        var (from, to, first, last) = Sideways ? (box.Left, box.Right, window.Left, window.Right) : (box.Top, box.Bottom, window.Top, window.Bottom - Covered);
        // In a row 300 wide, a view from 280 to 340 gets a margin of 120, so the content moves by
        // 340 - 300 + 120 = 160 and the view stands at 120 to 180, in the middle.
        var more = Sideways ? Math.Max(12, (last - first - to + from) / 2) : 12;
        if (from < first + more) ScrollTo(offset + from - first - more);
        else if (to > last - more) ScrollTo(offset + to - last + more);
    }
}
