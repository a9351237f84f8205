/*
 * Paints a landscape from the sky to the nearest hill, with colours chosen by Hour, and keeps the
 * result as an image. PaintSelf draws that image and calls Draw again only when the pixel size,
 * Hour or Horizon differs from what was last painted. Photo uses the same Draw to make a PNG
 * without a layout. Draw works from back to front with one shared paint, so the order of its steps
 * decides what hides what, and a shader must be cleared before the next plain colour.
 */
using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Soft hills under the sky of the hour; painted once for each size.</summary>
public sealed class Scenery : View
{
    SKImage painted;
    SKSizeI paintedFor;
    int paintedHour = -1;
    float paintedHorizon;

    public int Hour = 10;

    /// <summary>The part of the height that stays clear when it fades.</summary>
    public const float ClearPart = 0.62f;

    /// <summary>How much of the height the landscape takes; the nearest hill goes on below. 0 for all.</summary>
    public float Horizon;

    /// <summary>Fades into the page at its lower edge.</summary>
    public bool Fades;

    /// <summary>
    /// Works in two units: Frame is in points, the kept image in pixels. A frame of 100.5 points at
    /// scale 2 gives 201 pixels; a size under one pixel paints nothing.
    /// </summary>
    protected override void PaintSelf(SKCanvas canvas)
    {
        var scale = Display?.PixelsPerPoint ?? 1;
        var size = new SKSizeI((int)MathF.Ceiling(Frame.Width * scale), (int)MathF.Ceiling(Frame.Height * scale));
        if (size.Width < 1 || size.Height < 1) return;
        if (painted == null || paintedFor != size || paintedHour != Hour || paintedHorizon != Horizon)
        {
            painted?.Dispose();
            using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            surface.Canvas.Scale(scale);
            Draw(surface.Canvas, Frame.Width, Horizon > 0 ? Math.Min(Horizon, Frame.Height) : Frame.Height);
            painted = surface.Snapshot();
            paintedFor = size;
            (paintedHour, paintedHorizon) = (Hour, Horizon);
        }
        canvas.Save();
        if (Corner > 0)
        {
            using var outline = Outline(Bounds);
            canvas.ClipRoundRect(outline, antialias: true);
        }
        // The image already holds scaled pixels, so it is shrunk back to points: 201 pixels at
        // scale 2 cover 100.5.
        canvas.Scale(1 / scale);
        canvas.DrawImage(painted, 0, 0);
        canvas.Restore();
    }

    /// <summary>The view at an hour as a picture file.</summary>
    public static byte[] Photo(int hour, int wide, int high)
    {
        // The scene is laid out 390 units wide: a picture of 780 by 400 gives scale 2 and a
        // landscape of 390 by 200. Horizon is 0 here, so Draw needs no Frame.
        using var surface = SKSurface.Create(new SKImageInfo(wide, high));
        var scale = wide / 390f;
        surface.Canvas.Scale(scale);
        new Scenery { Hour = hour }.Draw(surface.Canvas, wide / scale, high / scale);
        using var picture = surface.Snapshot();
        return picture.ToPng();
    }

    void Draw(SKCanvas canvas, float wide, float high)
    {
        // Night runs from 20 to 5 and dusk from 17 to 19; the hours 6 to 16 take the day colours.
        var night = Hour is < 6 or >= 20;
        var dusk = Hour is >= 17 and < 20;
        var (top, low, light) = night ? ("#B9A9DE", "#F6D3D6", "#FFF8E4") : dusk ? ("#F7B7A3", "#FFE3C4", "#FFD27A") : ("#CFE6F7", "#FFF1E2", "#FFD465");
        var (far, mid, near) = night ? ("#C3AEDD", "#AE99D2", "#9A87C6") : dusk ? ("#E9A6A2", "#DE9193", "#C97F8C") : ("#BFE3D3", "#9BD5BF", "#7CCDB2");
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        using (var sky = SKShader.CreateLinearGradient(default, new SKPoint(0, high * 0.8f), [SKColor.Parse(top), SKColor.Parse(low)], SKShaderTileMode.Clamp))
        {
            paint.Shader = sky;
            canvas.DrawPaint(paint);
            paint.Shader = null;
        }
        var sun = new SKPoint(wide * 0.56f, high * 0.44f);
        // Largest ring first, so that the solid disc ends on top. Rings 3, 2 and 1 have alpha 19,
        // 28 and 37, and the disc 255.
        for (var ring = 3; ring >= 0; ring--)
        {
            paint.Color = SKColor.Parse(light).WithAlpha((byte)(ring == 0 ? 255 : 46 - ring * 9));
            canvas.DrawCircle(sun, high * (0.1f + ring * 0.055f), paint);
        }
        if (night)
            for (var i = 0; i < 26; i++)
            {
                // The remainders scatter the stars without chance, so each repaint puts them in
                // the same places. Star 4 has alpha 90 + 148 % 130 = 108.
                paint.Color = SKColors.White.WithAlpha((byte)(90 + i * 37 % 130));
                canvas.DrawCircle(i * 197 % 389 / 389f * wide, i * 83 % 211 / 211f * high * 0.55f, 0.8f + i % 3 * 0.5f, paint);
            }
        Cloud(0.1f, 0.42f, 1);
        Cloud(0.34f, 0.33f, 0.6f);
        Trees(far, 0.66f);
        Hill(far, 0.66f, 0.09f, 0.3f);
        Hill(mid, 0.76f, 0.08f, 2.1f);
        // In a wide window the page's title would lie over it.
        House(wide > high * 3 ? 0.28f : 0.14f, 0.72f);
        Hill(near, 0.88f, 0.05f, 4.2f);
        if (Horizon > 0) Meadow();
        if (!Fades) return;
        using var fade = SKShader.CreateLinearGradient(new SKPoint(0, high * ClearPart), new SKPoint(0, high), [Theme.Paper.WithAlpha(0), Theme.Paper], SKShaderTileMode.Clamp);
        paint.Shader = fade;
        // A shader is drawn with the paint's alpha, so the colour must be opaque here.
        paint.Color = SKColors.White;
        canvas.DrawPaint(paint);
        paint.Shader = null;

        // The nearest hill comes up to whoever looks, with flowers in its grass.
        void Meadow()
        {
            var (colour, deep) = (SKColor.Parse(near), Theme.Mix(SKColor.Parse(near), Theme.Ink, 0.16f));
            using (var ground = SKShader.CreateLinearGradient(new SKPoint(0, high), new SKPoint(0, Frame.Height), [colour, deep], SKShaderTileMode.Clamp))
            {
                paint.Shader = ground;
                paint.Color = SKColors.White;
                // Starts one unit above the hill's foot so that no gap shows between them.
                canvas.DrawRect(0, high - 1, wide, Frame.Height - high + 1, paint);
                paint.Shader = null;
            }
            for (var i = 0; i < 70; i++)
            {
                // Runs from 0 to just under 1 and sets both height and size, so what lies lower is
                // drawn larger: i = 3 gives 267 % 197 = 70, a depth of about 0.36 and a size of
                // about 2.25.
                var depth = i * 89 % 197 / 197f;
                var (x, y, size) = (i * 151 % 383 / 383f * wide, high * 0.97f + (Frame.Height - high) * depth, 1.4f + depth * 2.4f);
                paint.Color = Theme.Mix(colour, i % 3 == 0 ? SKColors.White : i % 3 == 1 ? Theme.Sun : deep, 0.5f);
                if (i % 3 == 2) canvas.DrawRoundRect(x, y, size * 0.5f, size * 3, size * 0.25f, size * 0.25f, paint);
                else canvas.DrawCircle(x, y, size, paint);
            }
        }

        void Cloud(float x, float y, float size)
        {
            paint.Color = SKColors.White.WithAlpha((byte)(night ? 110 : 205));
            using var puff = SKPath.ParseSvgPathData("M-16 12 C-30 12 -30 -6 -15 -6 C-14 -22 8 -27 15 -13 C26 -20 40 -11 37 0 C52 -1 52 12 40 12 Z");
            canvas.Save();
            canvas.Translate(wide * x, high * y);
            canvas.Scale(size);
            canvas.DrawPath(puff, paint);
            canvas.Restore();
        }

        // The ridge's middle lies at this part of the height, counted from the top; the two waves
        // together move it by at most 1.4 times swing.
        void Hill(string colour, float at, float swing, float phase)
        {
            using var path = new SKPath();
            path.MoveTo(0, high);
            // Runs past the width so that the ridge reaches the right edge when wide is no
            // multiple of 4.
            for (var x = 0f; x <= wide + 4; x += 4)
                path.LineTo(x, high * (at - swing * MathF.Sin(x / wide * 4.4f + phase) - swing * 0.4f * MathF.Sin(x / wide * 9 + phase * 2)));
            path.LineTo(wide, high);
            path.Close();
            paint.Color = SKColor.Parse(colour);
            canvas.DrawPath(path, paint);
        }

        void Trees(string colour, float at)
        {
            for (var i = 0; i < 5; i++)
            {
                var x = wide * (0.58f + i * 0.09f);
                // The same curve as the far hill, whose 0.09 and 0.3 return here (0.036 is 0.4 ×
                // 0.09, 0.6 is 2 × 0.3): change them together. The 3 more sinks the trunk behind
                // that hill, which is drawn next.
                var ground = high * (at - 0.09f * MathF.Sin(x / wide * 4.4f + 0.3f) - 0.036f * MathF.Sin(x / wide * 9 + 0.6f)) + 3;
                var tall = 26f + i * 7 % 12;
                paint.Color = Theme.Mix(SKColor.Parse(colour), Theme.Ink, 0.22f);
                canvas.DrawRoundRect(x - 1.5f, ground - tall * 0.5f, 3, tall * 0.5f, 1.5f, 1.5f, paint);
                paint.Color = Theme.Mix(SKColor.Parse(colour), SKColor.Parse(near), 0.55f);
                canvas.DrawRoundRect(x - 8, ground - tall, 16, tall * 0.78f, 8, 8, paint);
            }
        }

        void House(float x, float y)
        {
            var unit = Math.Min(wide / 390, high / 200) * 1.1f;
            canvas.Save();
            canvas.Translate(wide * x, high * y);
            canvas.Scale(unit);
            paint.Color = SKColor.Parse("#FFF4EA");
            canvas.DrawRoundRect(-26, -30, 52, 44, 9, 9, paint);
            paint.Color = Theme.Coral;
            using (var roof = SKPath.ParseSvgPathData("M-35 -26 Q-36 -31 -31 -34 L-5 -53 Q0 -56 5 -53 L31 -34 Q36 -31 35 -26 Q34 -23 30 -23 L-30 -23 Q-34 -23 -35 -26 Z")) canvas.DrawPath(roof, paint);
            paint.Color = Theme.Sun;
            canvas.DrawRoundRect(-17, -14, 13, 13, 4, 4, paint);
            paint.Color = Theme.Lilac;
            canvas.DrawRoundRect(4, -14, 14, 22, 7, 7, paint);
            // Squares the lower half of the door, leaving only its top round.
            canvas.DrawRect(4, -4, 14, 18, paint);
            canvas.Restore();
        }
    }
}
