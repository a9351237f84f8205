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

    public int Hour = 10;

    /// <summary>Fades into the page at its lower edge.</summary>
    public bool Fades;

    protected override void PaintSelf(SKCanvas canvas)
    {
        var scale = Display?.PixelsPerPoint ?? 1;
        var size = new SKSizeI((int)MathF.Ceiling(Frame.Width * scale), (int)MathF.Ceiling(Frame.Height * scale));
        if (size.Width < 1 || size.Height < 1) return;
        if (painted == null || paintedFor != size || paintedHour != Hour)
        {
            painted?.Dispose();
            using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
            surface.Canvas.Scale(scale);
            Draw(surface.Canvas, Frame.Width, Frame.Height);
            painted = surface.Snapshot();
            paintedFor = size;
            paintedHour = Hour;
        }
        canvas.Save();
        if (Corner > 0)
        {
            using var outline = Outline(Bounds);
            canvas.ClipRoundRect(outline, antialias: true);
        }
        canvas.Scale(1 / scale);
        canvas.DrawImage(painted, 0, 0);
        canvas.Restore();
    }

    void Draw(SKCanvas canvas, float wide, float high)
    {
        var night = Hour is < 6 or >= 20;
        var dusk = Hour is >= 17 and < 20;
        var (top, low, light) = night ? ("#5B4C7E", "#C79BB8", "#FFF3D6") : dusk ? ("#F7B7A3", "#FFE3C4", "#FFD27A") : ("#CFE6F7", "#FFF1E2", "#FFD465");
        var (far, mid, near) = night ? ("#9A82B8", "#8570A6", "#6F5D92") : dusk ? ("#E9A6A2", "#DE9193", "#C97F8C") : ("#BFE3D3", "#9BD5BF", "#7CCDB2");
        using var paint = new SKPaint { IsAntialias = true, IsDither = true };
        using (var sky = SKShader.CreateLinearGradient(default, new SKPoint(0, high * 0.8f), [SKColor.Parse(top), SKColor.Parse(low)], SKShaderTileMode.Clamp))
        {
            paint.Shader = sky;
            canvas.DrawPaint(paint);
            paint.Shader = null;
        }
        var sun = new SKPoint(wide * 0.74f, high * 0.36f);
        for (var ring = 3; ring >= 0; ring--)
        {
            paint.Color = SKColor.Parse(light).WithAlpha((byte)(ring == 0 ? 255 : 46 - ring * 9));
            canvas.DrawCircle(sun, high * (0.1f + ring * 0.055f), paint);
        }
        if (night)
            for (var i = 0; i < 26; i++)
            {
                paint.Color = SKColors.White.WithAlpha((byte)(90 + i * 37 % 130));
                canvas.DrawCircle(i * 197 % 389 / 389f * wide, i * 83 % 211 / 211f * high * 0.55f, 0.8f + i % 3 * 0.5f, paint);
            }
        Cloud(0.2f, 0.28f, 1);
        Cloud(0.5f, 0.17f, 0.7f);
        Hill(far, 0.66f, 0.09f, 0.3f);
        Trees(far, 0.66f);
        Hill(mid, 0.76f, 0.08f, 2.1f);
        House(0.3f, 0.72f);
        Hill(near, 0.88f, 0.05f, 4.2f);
        if (!Fades) return;
        using var fade = SKShader.CreateLinearGradient(new SKPoint(0, high * 0.62f), new SKPoint(0, high), [Theme.Paper.WithAlpha(0), Theme.Paper], SKShaderTileMode.Clamp);
        paint.Shader = fade;
        paint.Color = SKColors.White;
        canvas.DrawPaint(paint);
        paint.Shader = null;

        void Cloud(float x, float y, float size)
        {
            paint.Color = SKColors.White.WithAlpha((byte)(night ? 50 : 190));
            foreach (var (dx, dy, r) in new[] { (0f, 0f, 15f), (17f, -8f, 18f), (37f, -2f, 14f), (52f, 3f, 9f), (-14f, 4f, 9f) })
                canvas.DrawCircle(wide * x + dx * size, high * y + dy * size, r * size, paint);
        }

        void Hill(string colour, float at, float swing, float phase)
        {
            using var path = new SKPath();
            path.MoveTo(0, high);
            for (var x = 0f; x <= wide + 4; x += 4)
                path.LineTo(x, high * (at - swing * MathF.Sin(x / wide * 4.4f + phase) - swing * 0.4f * MathF.Sin(x / wide * 9 + phase * 2)));
            path.LineTo(wide, high);
            path.Close();
            paint.Color = SKColor.Parse(colour);
            canvas.DrawPath(path, paint);
        }

        void Trees(string colour, float at)
        {
            paint.Color = Theme.Mix(SKColor.Parse(colour), Theme.Ink, 0.08f);
            for (var i = 0; i < 5; i++)
            {
                var x = wide * (0.56f + i * 0.09f);
                var ground = high * (at - 0.09f * MathF.Sin(x / wide * 4.4f + 0.3f) + 0.015f);
                canvas.DrawOval(x, ground - high * 0.035f, 9 + i % 2 * 3, high * (0.05f + i % 3 * 0.012f), paint);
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
            canvas.DrawRoundRect(4, -15, 14, 32, 7, 7, paint);
            canvas.Restore();
        }
    }
}
