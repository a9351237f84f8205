/*
 * Draws small square PNG pictures in memory and writes them to the stage: a colour gradient for
 * each mood, a white play triangle, and a white line sign for each type. The public Write goes
 * through the tables and hands a drawing callback to the private Write, which owns the bitmap,
 * clears it, runs the callback and encodes the result. The names in the tables become the ends of
 * the file names, so changing one changes the path of its asset.
 */
using System;
using Content.Build;
using SkiaSharp;

namespace Content.Layouts;

/// <summary>What bubbles are filled with: a soft run of two colours for each mood of a voice, and a few signs.</summary>
static class BubblePictures
{
    const string Posts = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_showOff_sprites/New/", Signs = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_common_sprites/Bubble/bubble_icon_";

    /// <summary>
    /// Colours are written as alpha, red, green, blue: 0xFFF3A3BC is opaque with red F3, green A3
    /// and blue BC.
    /// </summary>
    static readonly (string Name, uint From, uint To)[] moods =
    [
        ("HappyLove", 0xFFF3A3BC, 0xFFFFD9CF), ("Anger", 0xFFF2877C, 0xFFFFCBA8), ("Sadness", 0xFF8DBDEC, 0xFFC9E4FA), ("Fear", 0xFFBFA6EA, 0xFFE2D6FA),
        ("Disgust", 0xFFAFC46C, 0xFFDDE7AF), ("Surprise", 0xFFFFCF5E, 0xFFFFECB0), ("UnKnow", 0xFF8AD3BA, 0xFFC9EEDF),
    ];

    /// <summary>
    /// SVG path data drawn for a square of 24 units; Write enlarges it to the 96 pixels of the
    /// picture.
    /// </summary>
    static readonly (string Type, string Path)[] signs =
    [
        ("Photo", "M5 6h14a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2V8a2 2 0 0 1 2-2M4 17l5-5l4 4l3-3l4 4"),
        ("Live", "M12 15a3 3 0 1 1 0-6a3 3 0 0 1 0 6M6.5 17.5a8 8 0 0 1 0-11M17.5 6.5a8 8 0 0 1 0 11"),
        ("Video", "M4 7h10v10H4ZM14 11l6-3.5v9L14 13"), ("NoText", "M5 12h.01M12 12h.01M19 12h.01"), ("Text", "M5 7h14M5 12h14M5 17h8"),
        ("Team", "M9 11a3 3 0 1 1 0-6a3 3 0 0 1 0 6M3.5 19a5.5 5.5 0 0 1 11 0M16 5.5a3 3 0 0 1 0 5.5M17 14a5 5 0 0 1 3.5 5"),
        ("ExchangeMoment", "M5 9h13l-3-3M19 15H6l3 3"), ("Vote", "M6 19v-6M12 19V5M18 19v-9"),
        ("Event", "M5 6h14v13H5ZM5 10.5h14M9 4v3M15 4v3"), ("ObjectKiv", "M12 3l8 4.5v9L12 21l-8-4.5v-9ZM4 7.5l8 4.5l8-4.5M12 12v9"),
    ];

    public static void Write(Stage stage)
    {
        foreach (var (name, from, to) in moods)
            Write(stage, $"{Posts}{name}.png", 64, canvas =>
            {
                // The run goes from corner to corner, so its end point has to match the size of 64
                // passed above.
                using var run = SKShader.CreateLinearGradient(new(0, 0), new(64, 64), [new(from), new(to)], SKShaderTileMode.Clamp);
                using var paint = new SKPaint { Shader = run };
                canvas.DrawPaint(paint);
            });
        Write(stage, Posts + "Play.png", 96, canvas =>
        {
            using var path = SKPath.ParseSvgPathData("M7 5L18 12L7 19Z");
            // Stroking as well as filling rounds the corners and lets the triangle grow by 1.5
            // units, or 6 pixels after scaling, on each side.
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 3, StrokeJoin = SKStrokeJoin.Round };
            canvas.Scale(4);
            canvas.DrawPath(path, paint);
        });
        foreach (var (type, data) in signs)
            Write(stage, $"{Signs}{type}.png", 96, canvas =>
            {
                // The parser gives null for data it can't read; throwing here names the faulty
                // sign.
                using var path = SKPath.ParseSvgPathData(data) ?? throw new FormatException($"the sign {type} is no path");
                using var pen = new SKPaint
                {
                    Color = SKColors.White, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 2.2f, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
                };
                // 24 units times 4 make 96 pixels. The pen grows along, so its width of 2.2
                // becomes 8.8 pixels.
                canvas.Scale(4);
                canvas.DrawPath(path, pen);
            });
    }

    static void Write(Stage stage, string path, int size, Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        // The inner block ends the canvas before the bitmap is encoded.
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(new SKColor(255, 255, 255, 0));
            draw(canvas);
        }
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        stage.Write(path, data.ToArray());
    }
}
