/*
 * Paints the karaoke's pictures pixel by pixel or with Skia and hands them to the stage as PNG
 * bytes. Write goes through the table of colours and lets Draw paint one record for each row,
 * layer upon layer, with Star for the ornaments; Edges works out the light for the screen's rim.
 * Reach and Flat are shared with StageEffects, which cuts its strips of the edge picture by the
 * same two numbers, so a change here moves both.
 */
using System;
using Content.Build;
using SkiaSharp;

namespace Content.Karaoke;

/// <summary>The record that the singer stands on, for each tempo and for a room that is beside itself; and the light along the screen's edges.</summary>
static class RecordPictures
{
    const int Size = 640;

    /// <summary>How far the light reaches in from the sides, as a part of the width; above and below it is flatter.</summary>
    public const float Reach = .2f, Flat = .55f;

    static readonly (uint Vinyl, uint Groove, uint Label, uint Sign, bool IsHot)[] records =
    [
        (0xFF4FA088, 0xFF3A8470, 0xFFFFF3E4, 0xFFF2776B, false), (0xFFD2604E, 0xFFB04638, 0xFFFFF3E4, 0xFFFFC94D, false), (0xFF5C8CC6, 0xFF4572AA, 0xFFFFF3E4, 0xFFB79CE8, false),
        (0xFF2F9274, 0xFF22755C, 0xFFFFE08A, 0xFFF2776B, true), (0xFFCF4440, 0xFFA83230, 0xFFFFE08A, 0xFFFFFFFF, true), (0xFF4272C4, 0xFF31589E, 0xFFFFE08A, 0xFFB27BE0, true),
        (0xFF4A2F54, 0xFF382242, 0xFFFFF3E4, 0xFFF2776B, false),
    ];

    public static void Write(Stage stage)
    {
        // The row's place in the table gives the file's number, 01 to 07, so moving a row gives
        // its colours to another file. The written zero keeps two digits for up to nine rows.
        for (int i = 0; i < records.Length; i++)
            stage.Write($"{KaraokeFiles.Bundle}vfx_ktv_centerdisk/tex/vfx_ktv_centerdisk_0{i + 1}_D.png", Draw(records[i].Vinyl, records[i].Groove, records[i].Label, records[i].Sign, records[i].IsHot));
        stage.Write(KaraokeFiles.Own + "edges.png", Edges());
    }

    static byte[] Draw(uint vinyl, uint groove, uint label, uint sign, bool isHot)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        // Every radius and thickness below is a part of this half width: .5 is 160 pixels from the
        // middle.
        const float middle = Size / 2f;
        // Fills the corners of the square too, so the picture is opaque everywhere and has no cut
        // edge around the disc.
        canvas.Clear(new(vinyl));
        // Disc, Ring and Star share one paint, so each sets style, shader and colour anew. A
        // shader left over from the shine would win over the colour.
        void Disc(float radius, uint colour)
        {
            (paint.Style, paint.Shader, paint.Color) = (SKPaintStyle.Fill, null, new(colour));
            canvas.DrawCircle(middle, middle, radius * middle, paint);
        }
        void Ring(float radius, float thick, uint colour)
        {
            (paint.Style, paint.Shader, paint.Color, paint.StrokeWidth) = (SKPaintStyle.Stroke, null, new(colour), thick * middle);
            canvas.DrawCircle(middle, middle, radius * middle, paint);
        }
        // Twelve grooves, from .5 to .885; the label covers what is further in.
        for (float radius = .5f; radius < .9f; radius += .035f)
            Ring(radius, .012f, groove);
        // The shine of a record goes out from its middle.
        paint.Style = SKPaintStyle.Fill;
        // A paint's alpha scales its shader, so it has to be opaque here. Both gradient colours
        // are white, and only the alpha changes between them.
        paint.Color = SKColors.White;
        SKColor clear = new(0x00FFFFFF), shine = new(0x55FFFFFF);
        // Peaks at .07 and .57 of the turn lie half a turn apart, which gives two opposite rays.
        paint.Shader = SKShader.CreateSweepGradient(new(middle, middle), [clear, shine, clear, clear, clear, shine, clear, clear, clear], [0, .07f, .14f, .3f, .5f, .57f, .64f, .8f, 1]);
        canvas.DrawCircle(middle, middle, middle * .93f, paint);
        // Covers .93 to .98 and so begins just where the shine ends.
        Ring(.955f, .05f, isHot ? 0xFFFFD86E : 0xFFFFF3E4);
        // Comes after the shine and hides its inner part, so that only the vinyl gleams.
        Disc(.43f, label);
        Ring(.38f, .018f, sign);
        if (isHot)
            for (int i = 0; i < 10; i++)
                Star(canvas, paint, i * MathF.Tau / 10, .7f, .075f, 0xFFFFE9A8);
        for (int i = 0; i < 5; i++)
            Star(canvas, paint, i * MathF.Tau / 5, .25f, .07f, sign);
        Disc(.06f, vinyl);
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    static void Star(SKCanvas canvas, SKPaint paint, float angle, float out_, float size, uint colour)
    {
        const float middle = Size / 2f;
        using var path = new SKPath();
        for (int i = 0; i < 10; i++)
        {
            // Ten corners take turns between the full and the half radius, which makes five
            // points. Because the turn starts at the star's own angle, its first point looks away
            // from the record's middle.
            float radius = (i % 2 == 0 ? size : size * .5f) * middle, turn = angle + i * MathF.Tau / 10;
            var point = new SKPoint(middle + MathF.Cos(angle) * out_ * middle + MathF.Cos(turn) * radius, middle + MathF.Sin(angle) * out_ * middle + MathF.Sin(turn) * radius);
            if (i == 0)
                path.MoveTo(point);
            else
                path.LineTo(point);
        }
        path.Close();
        (paint.Style, paint.Shader, paint.Color) = (SKPaintStyle.Fill, null, new(colour));
        canvas.DrawPath(path, paint);
    }

    /// <summary>White, and only near the edges: whoever is in the middle stays as they are.</summary>
    static byte[] Edges()
    {
        const int width = 96, height = 208;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                // Distance to the nearest side and end, where 1 means out of the light's reach:
                // 19.2 pixels from a side, 22.88 from an end.
                float side = MathF.Min(x, width - 1 - x) / (width * Reach), end = MathF.Min(y, height - 1 - y) / (height * Reach * Flat);
                // One zero factor is enough for full light, so the whole outermost row shines.
                // Halfway down at x = 2, side is .104 and light .677; cubed, that gives an alpha
                // of 79.
                float light = 1 - MathF.Sqrt(MathF.Min(side, 1) * MathF.Min(end, 1));
                bitmap.SetPixel(x, y, new(255, 255, 255, (byte)(255 * light * light * light)));
            }
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
