/*
 * Paints a view and its children and maps between a view's coordinates and its parent's. Draw
 * moves and scales the canvas, then calls PaintSelf, PaintChildren and PaintOver in that order, so
 * children lie over the view's own fill and below its focus ring. Reach tells how far the picture
 * may extend; Draw uses it for clipping views and for fading layers, so what is painted outside it
 * can be lost. ToParent must apply the same shift and scale as Draw, and FromParent must undo
 * them.
 */
using System;
using SkiaSharp;

namespace Host.Shell;

public partial class View
{
    /// <summary>
    /// One paint per thread, made on first use because an initializer would run on one thread only.
    /// </summary>
    [ThreadStatic] static SKPaint shared;

    public SKColor Fill;

    /// <summary>The second colour of a fill that runs from top to bottom.</summary>
    public SKColor FillBelow;

    public SKColor Stroke;
    public float StrokeWidth;
    public float Corner;

    /// <summary>Radii of the four corners from the top left, clockwise, in place of <see cref="Corner"/>.</summary>
    public float[] Corners;

    public Shadow? Shadow;

    /// <summary>Cuts the children off at the outline.</summary>
    public bool Clips;

    /// <summary>
    /// The paint is shared and reset with each call, so finish drawing with one before asking for
    /// the next.
    /// </summary>
    protected static SKPaint Paint(SKColor colour)
    {
        var paint = shared ??= new SKPaint();
        paint.Reset();
        paint.IsAntialias = true;
        paint.Color = colour;
        return paint;
    }

    public void Repaint()
    {
        if (display != null && visible) display.Damage(this);
    }

    /// <summary>Everything this view and its children may touch, in its own coordinates.</summary>
    internal SKRect Reach()
    {
        var reach = Bounds;
        if (Shadow is { } shadow)
        {
            var soft = Bounds;
            soft.Offset(shadow.X, shadow.Y);
            soft.Inflate(shadow.Blur * 1.7f, shadow.Blur * 1.7f);
            reach.Union(soft);
        }
        // The 5 for focus covers the ring of PaintOver, which ends 3 + 1.25 = 4.25 outside.
        reach.Inflate(Outside, Outside);
        if (Clips) return reach;
        foreach (var child in children)
            if (child.visible) reach.Union(child.ToParent(child.Reach()));
        return reach;
    }

    /// <summary>How far the view's own picture goes over its edge.</summary>
    protected virtual float Outside => StrokeWidth + (Focused ? 5 : 0);

    internal SKRect ToParent(SKRect own)
    {
        // Scaling is around the centre: a view 100 wide at 15 with scale 0.5 covers 40 to 90.
        float cx = Frame.Width / 2, cy = Frame.Height / 2, left = Frame.Left + x, top = Frame.Top + y;
        return new SKRect(
            left + cx + (own.Left - cx) * scale, top + cy + (own.Top - cy) * scale,
            left + cx + (own.Right - cx) * scale, top + cy + (own.Bottom - cy) * scale);
    }

    internal SKPoint FromParent(SKPoint point)
    {
        // The floor keeps a scale of 0 from dividing by zero.
        float cx = Frame.Width / 2, cy = Frame.Height / 2, size = Math.Max(scale, 0.001f);
        return new SKPoint((point.X - Frame.Left - x - cx) / size + cx, (point.Y - Frame.Top - y - cy) / size + cy);
    }

    public SKRect OnScreen(SKRect own)
    {
        for (var view = this; view != null; view = view.Parent) own = view.ToParent(own);
        return own;
    }

    internal void Draw(SKCanvas canvas)
    {
        if (!visible || opacity <= 0.003f || scale <= 0) return;
        var saved = canvas.Save();
        canvas.Translate(Frame.Left + x, Frame.Top + y);
        if (scale != 1) canvas.Scale(scale, scale, Frame.Width / 2, Frame.Height / 2);
        if (!Clips || !canvas.QuickReject(Reach()))
        {
            // A layer fades the whole picture at once, so overlapping parts don't show through
            // each other.
            if (opacity < 0.997f) canvas.SaveLayer(Reach(), Paint(SKColors.Black.WithAlpha((byte)(opacity * 255))));
            PaintSelf(canvas);
            // Only now, so that the clip doesn't cut the view's own shadow.
            if (Clips) ClipTo(canvas);
            PaintChildren(canvas);
            PaintOver(canvas);
        }
        canvas.RestoreToCount(saved);
    }

    void ClipTo(SKCanvas canvas)
    {
        if (Corner <= 0 && Corners == null) canvas.ClipRect(Bounds);
        else
        {
            using var outline = Outline(Bounds);
            canvas.ClipRoundRect(outline, antialias: true);
        }
    }

    /// <summary>It fills its parent: what lies below it there needn't be painted.</summary>
    protected virtual bool HidesOthers => false;

    protected virtual void PaintChildren(SKCanvas canvas)
    {
        // Looks from the top for a child that covers the others and starts there: with index 3 of
        // five covering, only 3 and 4 are drawn. An empty list gives -1, hence the Max below.
        var lowest = children.Count - 1;
        while (lowest > 0 && !(children[lowest] is { HidesOthers: true, visible: true, opacity: 1 })) lowest--;
        for (var i = Math.Max(lowest, 0); i < children.Count; i++) children[i].Draw(canvas);
    }

    /// <summary>
    /// The caller disposes the result. Corner is cut to half the side, so 26 on a height of 40
    /// becomes 20.
    /// </summary>
    protected SKRoundRect Outline(SKRect box)
    {
        var outline = new SKRoundRect();
        if (Corners is { } each) outline.SetRectRadii(box, [new(each[0], each[0]), new(each[1], each[1]), new(each[2], each[2]), new(each[3], each[3])]);
        else outline.SetRect(box, Math.Min(Corner, box.Width / 2), Math.Min(Corner, box.Height / 2));
        return outline;
    }

    protected virtual void PaintSelf(SKCanvas canvas)
    {
        if (Fill.Alpha == 0 && StrokeWidth == 0 && Shadow == null) return;
        if (canvas.QuickReject(OwnReach())) return;
        using var outline = Outline(Bounds);
        if (Shadow is { } shadow) PaintShadow(canvas, shadow);
        if (Fill.Alpha > 0)
        {
            var paint = Paint(Fill);
            using var shader = FillBelow.Alpha == 0 ? null : SKShader.CreateLinearGradient(
                default, new SKPoint(0, Bounds.Height), [Fill, FillBelow], SKShaderTileMode.Clamp);
            // The gradient carries its own alpha, so the paint has to be opaque or it would fade
            // twice.
            if (shader != null) paint.Color = SKColors.Black;
            paint.Shader = shader;
            canvas.DrawRoundRect(outline, paint);
            // Cleared because the paint outlives the shader, which is disposed at the end of this
            // block.
            paint.Shader = null;
        }
        if (StrokeWidth > 0 && Stroke.Alpha > 0)
        {
            var paint = Paint(Stroke);
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = StrokeWidth;
            canvas.DrawRoundRect(outline, paint);
        }
    }

    SKRect OwnReach()
    {
        var reach = Bounds;
        var soft = Shadow is { } s ? s.Blur * 1.7f + Math.Abs(s.Y) + Math.Abs(s.X) : 0;
        reach.Inflate(soft + StrokeWidth, soft + StrokeWidth);
        return reach;
    }

    void PaintShadow(SKCanvas canvas, Shadow shadow)
    {
        var box = Bounds;
        box.Offset(shadow.X, shadow.Y);
        var corner = Corners == null ? Corner : Math.Max(Math.Max(Corners[0], Corners[1]), Math.Max(Corners[2], Corners[3]));
        ShadowArt.Draw(canvas, box, corner, shadow.Blur, shadow.Colour, Fill.Alpha == 255, Paint(SKColors.Black));
    }

    protected virtual void PaintOver(SKCanvas canvas)
    {
        if (!Focused || display is not { ShowsFocus: true }) return;
        var ring = Bounds;
        ring.Inflate(3, 3);
        var paint = Paint(Theme.Sky);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = 2.5f;
        // 3 more, like the ring's distance, keeps its curve parallel to the outline.
        var corner = Math.Min((Corners?[0] ?? Corner) + 3, ring.Height / 2);
        canvas.DrawRoundRect(ring, corner, corner, paint);
    }
}
