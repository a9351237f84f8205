/*
 * Draws one eyebrow as a white PNG of 256 by 128 from four shape numbers. Paint sets the canvas to
 * run from -1 to 1 both ways with y upwards, walks once around the outline and fills it.
 */
using System;
using System.Numerics;
using SkiaSharp;

namespace Content.Avatar;

/// <summary>A pair of eyebrows; painted white so that the hair's colour can go on.</summary>
public sealed record BrowStyle(string Name)
{
    public float Thick = .17f, Bow = .30f, Tilt = .05f, Length = .80f;

    public static readonly Vector2 Centre = new(.1010f, 1.9880f), Half = new(.050f, .024f);

    public byte[] Paint()
    {
        const int width = 256, height = 128;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(width / 2, height / 2);
        canvas.Scale(width / 2, -height / 2);
        using var path = new SKPath();
        const int steps = 24;
        // Steps 0 to 24 trace the upper edge from t = -1 to 1, and 25 to 48 return along the lower
        // one: step 25 gives 3 - 50 / 24, about .92.
        for (int i = 0; i <= 2 * steps; i++)
        {
            float t = i <= steps ? i * 2f / steps - 1 : 3 - i * 2f / steps;
            // The root takes the thickness to zero at both ends, so the edges meet; the last
            // factor thins the brow from 1.15 at t = -1 to .6 at t = 1.
            float thick = Thick * MathF.Pow(MathF.Max(0, 1 - t * t * t * t), .5f) * (1.15f - .55f * (t * .5f + .5f));
            float y = Bow * (1 - (t - .2f) * (t - .2f)) - Bow * .6f + Tilt * t + (i <= steps ? thick : -thick) * 1.3f;
            if (i == 0)
                path.MoveTo(t * Length, y);
            else
                path.LineTo(t * Length, y);
        }
        path.Close();
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.DrawPath(path, paint);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
