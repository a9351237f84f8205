/*
 * Describes a pair of eyes by numbers and turns them into curves and pictures. Lid gives the
 * height of the open eye's edge, and both the white of the eye and the lashes are drawn along it;
 * Closed gives the line of the shut eye, and Fold moves places of the open eye onto that line.
 * Paint draws both eyes side by side, calling PaintEye once per half, either in colour or as a
 * mask of the iris. The drawing order matters, as later layers cover earlier ones.
 */
using System;
using System.Numerics;
using Content.Modelling;
using SkiaSharp;

namespace Content.Avatar;

/// <summary>One pair of eyes: the lids' lines, the iris and the lashes. Measures are shares of half the picture; x grows outwards.</summary>
public sealed record EyeStyle(string Name)
{
    public int Iris = 0x8A5A3C, Lash = 0x3A2629;
    public float Width = .62f, Top = .60f, Bottom = -.60f;

    /// <summary>How much higher the outer corner stands.</summary>
    public float Tilt = .06f;

    /// <summary>Flattens the upper lid: 0 round, 1 sleepy.</summary>
    public float Sleepy;
    public float IrisSize = 1, LashWidth = .115f;
    public int Flicks = 2;
    public bool Stars;

    /// <summary>
    /// Turns the picture's measures into the head's: a place at x = .5 lies .043 from Centre.
    /// </summary>
    public const float Unit = .086f;
    public static readonly Vector2 Centre = new(.1000f, 1.8740f);

    /// <summary>
    /// Both lids meet at the corners, where bow is 0 and only corner is left; in the middle bow is
    /// 1 and the lid stands at its full reach. With the default values the upper lid runs from -.12
    /// at the inner corner over .60 to 0 at the outer one.
    /// </summary>
    public float Lid(float x, bool upper)
    {
        // Beyond the corners the height stays that of the corner. The clamp also keeps the base of
        // the outer power from going negative, which would give NaN.
        float t = Math.Clamp(x / Width, -1, 1);
        float corner = -.06f + Tilt * t;
        float bow = MathF.Pow(1 - MathF.Pow(MathF.Abs(t), 2.3f), .62f);
        float reach = upper ? Top * (1 - Sleepy * .45f) : Bottom;
        return corner + (reach - corner) * bow;
    }

    /// <summary>A place on the closed eye's line, from -1 at the inner corner to 1 at the outer one.</summary>
    public Vector2 Closed(float t, float bend) => new(t * Width, -.16f + bend * (1 - t * t) + Tilt * t * .5f);

    /// <summary>Folds the open eye away onto the closed one's line.</summary>
    public Vector2 Fold(Vector2 at, bool inner, float bend)
    {
        // Only x decides where on the line a place lands; its height is dropped, so both lids
        // collapse onto the same curve. For the inner case x is negated before the lookup and
        // again after it, because Closed counts outwards.
        float t = Math.Clamp((inner ? -at.X : at.X) / Width, -1, 1);
        var line = Closed(t, bend);
        return new(inner ? -line.X : line.X, line.Y);
    }

    /// <summary>
    /// The picture is two squares wide, one eye in each. With mask it is black with a white iris,
    /// less its highlights; otherwise the surroundings are transparent.
    /// </summary>
    public byte[] Paint(bool mask)
    {
        const int size = 512;
        using var surface = SKSurface.Create(new SKImageInfo(size * 2, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear(mask ? SKColors.Black : SKColors.Transparent);
        for (int side = 0; side < 2; side++)
        {
            canvas.Save();
            // Without the clip, lashes that reach past the square would spill into the other eye.
            canvas.ClipRect(new(side * size, 0, (side + 1) * size, size));
            canvas.Translate(side * size + size / 2, size / 2);
            // the outer corner points away from the middle of the picture
            canvas.Scale(side == 0 ? -size / 2 : size / 2, -size / 2);
            PaintEye(canvas, mask, side == 0 ? -1 : 1);
            canvas.Restore();
        }
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>
    /// Draws in the eye's own measures, x outwards and y upwards. lightSide is -1 where the canvas
    /// is mirrored, and only the highlights use it.
    /// </summary>
    void PaintEye(SKCanvas canvas, bool mask, int lightSide)
    {
        using var white = new SKPath();
        const int steps = 40;
        // The outline runs outwards along the upper lid and back along the lower one, so that it
        // closes without crossing itself.
        for (int i = 0; i <= steps; i++)
            Point(white, i == 0, -Width + 2 * Width * i / steps, true);
        for (int i = steps; i >= 0; i--)
            Point(white, false, -Width + 2 * Width * i / steps, false);
        white.Close();

        var iris = new SKPoint(-.015f, -.035f);
        float rx = .455f * IrisSize, ry = .585f * IrisSize;
        canvas.Save();
        canvas.ClipPath(white, SKClipOperation.Intersect, true);
        if (mask)
        {
            using var on = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawOval(iris, new SKSize(rx, ry), on);
            using var off = new SKPaint { Color = SKColors.Black, IsAntialias = true };
            Lights(canvas, iris, lightSide, off);
            // This way out has to undo the Save as well, or the caller's Restore would undo only
            // the clip and the second eye would be drawn in the first one's frame.
            canvas.Restore();
            return;
        }
        using (var paint = Vertical(.62f, -.62f, 0xE3D2D2, 0xFFFBF8, 0xFFFFFF))
            canvas.DrawPaint(paint);

        // The shades of the iris come from the one colour Iris, so changing it recolours rim,
        // gradient, glow and pupil together.
        int dark = Colour.Mix(Iris, 0x1E1420, .72f), deep = Colour.Mix(Iris, 0x24161F, .42f), bright = Colour.Mix(Iris, 0xFFF3DC, .42f);
        using (var rim = new SKPaint { Color = Sk(dark), IsAntialias = true })
            canvas.DrawOval(iris, new SKSize(rx, ry), rim);
        using (var paint = Vertical(iris.Y + ry * .9f, iris.Y - ry * .95f, deep, Iris, bright))
            canvas.DrawOval(iris, new SKSize(rx * .90f, ry * .92f), paint);
        // The glow sits below the middle of the iris and fades to nothing at its radius, so the
        // lower part looks lit.
        using (var light = SKShader.CreateRadialGradient(new(iris.X, iris.Y - ry * .62f), ry * .62f, [Sk(Colour.Mix(Iris, 0xFFFFFF, .72f), 210), Sk(bright, 0)], SKShaderTileMode.Clamp))
        using (var glow = new SKPaint { IsAntialias = true, Shader = light })
            canvas.DrawOval(iris, new SKSize(rx * .86f, ry * .88f), glow);
        using (var pupil = new SKPaint { Color = Sk(Colour.Mix(dark, 0x140C14, .65f)), IsAntialias = true })
            canvas.DrawOval(new SKPoint(iris.X, iris.Y + .03f), new SKSize(rx * .46f, ry * .47f), pupil);
        // the lid's shadow on the eyeball
        using (var falling = SKShader.CreateLinearGradient(new(0, Top), new(0, Top - .42f), [new SKColor(40, 16, 30, 150), new SKColor(40, 16, 30, 0)], SKShaderTileMode.Clamp))
        using (var shade = new SKPaint { IsAntialias = true, Shader = falling })
            canvas.DrawPaint(shade);
        using (var light = new SKPaint { Color = SKColors.White, IsAntialias = true })
            Lights(canvas, iris, lightSide, light);
        // The clip to the eye's outline ends here, since lashes and crease lie outside it.
        canvas.Restore();

        using var lash = new SKPaint { Color = Sk(Lash), IsAntialias = true };
        using (var band = new SKPath())
        {
            // The upper edge runs .09 past the outer corner. Lid is level there, so the last term
            // lifts the tip, by .099 at its end.
            float wing = Width + .09f;
            for (int i = 0; i <= steps; i++)
            {
                float x = -Width + (Width + wing) * i / steps;
                float share = i / (float)steps;
                // Thin at the inner corner and heavy outside: .30 of LashWidth at the start, about
                // 1.25 at share .72 and 1.18 at the end.
                float thick = LashWidth * (.30f + .95f * MathF.Sin(MathF.Min(share * 1.12f, 1) * MathF.PI * .62f));
                var p = new SKPoint(x, Lid(x, true) + thick * .80f + MathF.Max(0, x - Width) * 1.1f);
                if (i == 0)
                    band.MoveTo(p);
                else
                    band.LineTo(p);
            }
            // The way back stops at the corner and lies .022 below the lid, so the band overlaps
            // the eyeball and leaves no gap.
            for (int i = steps; i >= 0; i--)
            {
                float x = -Width + 2 * Width * i / steps;
                band.LineTo(x, Lid(x, true) - .022f);
            }
            band.Close();
            canvas.DrawPath(band, lash);
        }
        // The first flick sits near the outer corner; further ones stand a fifth of Width further
        // in and reach less far out. With Flicks at 0 none is drawn.
        for (int i = 0; i < Flicks; i++)
        {
            float x = Width * (.98f - i * .20f), y = Lid(x, true) + .03f;
            using var flick = new SKPath();
            flick.MoveTo(x - .085f, y + .03f);
            flick.QuadTo(x + .07f, y + .06f, x + .155f - i * .03f, y + .185f + i * .015f);
            flick.QuadTo(x + .07f, y - .01f, x + .01f, y - .06f);
            flick.Close();
            canvas.DrawPath(flick, lash);
        }
        using (var under = new SKPaint { Color = Sk(Colour.Mix(Lash, 0x6B3028, .5f), 140), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = .026f, StrokeCap = SKStrokeCap.Round })
        using (var path = new SKPath())
        {
            // Runs from -.42 to .94 of Width, so the lower lid has no line near the inner corner.
            for (int i = 0; i <= 16; i++)
                Point(path, i == 0, Width * (-.42f + 1.36f * i / 16), false);
            canvas.DrawPath(path, under);
        }
        using (var crease = new SKPaint { Color = Sk(0x5E241C, 80), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = .022f, StrokeCap = SKStrokeCap.Round })
        using (var path = new SKPath())
        {
            for (int i = 0; i <= 20; i++)
            {
                float x = Width * (-.50f + 1.25f * i / 20);
                // The lash band rises at most one LashWidth above the lid here, so the crease
                // keeps about .095 clear of it.
                var p = new SKPoint(x, Lid(x * .95f, true) + LashWidth + .095f);
                if (i == 0)
                    path.MoveTo(p);
                else
                    path.LineTo(p);
            }
            canvas.DrawPath(path, crease);
        }
    }

    /// <summary>
    /// PaintEye uses this in white for the picture and in black for the mask, so the highlights
    /// fall on the same spots in both. Multiplying by side undoes the mirroring: the large light is
    /// on the left of both eyes in the picture.
    /// </summary>
    void Lights(SKCanvas canvas, SKPoint iris, int side, SKPaint paint)
    {
        if (Stars)
        {
            Star(canvas, iris.X - side * .15f, iris.Y + .20f, .19f, paint);
            Star(canvas, iris.X + side * .17f, iris.Y - .25f, .10f, paint);
            return;
        }
        canvas.DrawOval(new SKPoint(iris.X - side * .155f, iris.Y + .225f), new SKSize(.125f, .150f), paint);
        canvas.DrawOval(new SKPoint(iris.X + side * .175f, iris.Y - .235f), new SKSize(.060f, .070f), paint);
        canvas.DrawOval(new SKPoint(iris.X + side * .095f, iris.Y + .345f), new SKSize(.035f, .040f), paint);
    }

    static void Star(SKCanvas canvas, float x, float y, float size, SKPaint paint)
    {
        using var path = new SKPath();
        for (int i = 0; i <= 8; i++)
        {
            // Even steps are tips and odd ones notches, 45 degrees apart, which makes a star of
            // four points.
            float r = i % 2 == 0 ? size : size * .34f, a = i * MathF.PI / 4;
            var p = new SKPoint(x + MathF.Sin(a) * r, y + MathF.Cos(a) * r * 1.15f);
            if (i == 0)
                path.MoveTo(p);
            else
                path.LineTo(p);
        }
        path.Close();
        canvas.DrawPath(path, paint);
    }

    void Point(SKPath path, bool first, float x, bool upper)
    {
        if (first)
            path.MoveTo(x, Lid(x, upper));
        else
            path.LineTo(x, Lid(x, upper));
    }

    /// <summary>
    /// Blends three colours from one height to another, with b halfway. The paint holds its own
    /// reference to the shader, so run can be disposed here; the caller disposes the paint.
    /// </summary>
    static SKPaint Vertical(float from, float to, int a, int b, int c)
    {
        using var run = SKShader.CreateLinearGradient(new(0, from), new(0, to), [Sk(a), Sk(b), Sk(c)], [0, .5f, 1], SKShaderTileMode.Clamp);
        return new() { IsAntialias = true, Shader = run };
    }

    public static SKColor Sk(int rgb, byte alpha = 255) => new((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb, alpha);
}
