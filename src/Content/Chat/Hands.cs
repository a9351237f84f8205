/*
 * Paints a small picture for each hand in the table and gives it to the stage as a PNG file. Each
 * hand is painted twice from the same shapes, wider in the outline colour and then in the skin
 * colour, so that what still shows around the edge is its outline. Creases for folded fingers come
 * last, on top of the skin.
 */
using Content.Build;
using SkiaSharp;

namespace Content.Chat;

/// <summary>Rock, paper and scissors, each a round hand.</summary>
static class Hands
{
    const int Size = 128;
    const string Skin = "#FFD3B0", Line = "#C98A68";

    // Where a finger ends; all begin in the palm.
    static readonly (string Name, (float X, float Y)[] Fingers)[] hands =
    [
        ("scissors", [(40, 20), (84, 18)]),
        ("rock", []),
        ("paper", [(24, 40), (46, 18), (70, 14), (92, 26), (108, 62)]),
    ];

    public static void Write(Stage stage)
    {
        foreach (var (name, fingers) in hands)
        {
            using var surface = SKSurface.Create(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
            var canvas = surface.Canvas;
            // The outline has to come first, or it would cover the skin. Its 6 extra pixels of
            // width leave a rim of 3 on each side.
            foreach (var (colour, extra) in new[] { (Line, 6f), (Skin, 0f) })
            {
                using var paint = new SKPaint { IsAntialias = true, Color = SKColor.Parse(colour), StrokeCap = SKStrokeCap.Round, StrokeWidth = 19 + extra };
                // Roots lie closer together than tips: a tip at x = 24 starts at 44, one at 108 at
                // about 82.
                foreach (var (x, y) in fingers)
                    canvas.DrawLine(44 + (x - 24) * .45f, 80, x, y, paint);
                canvas.DrawRoundRect(SKRect.Inflate(new(30, 52, 98, 112), extra / 2, extra / 2), 28, 26, paint);
            }
            using var crease = new SKPaint { IsAntialias = true, Color = SKColor.Parse(Line), StrokeCap = SKStrokeCap.Round, StrokeWidth = 3.5f, Style = SKPaintStyle.Stroke };
            // Only folded fingers get a crease: rock has four, scissors two (at x = 70 and 82),
            // paper none.
            if (fingers.Length < 5)
            {
                // Folded fingers, and the thumb over them.
                for (int i = fingers.Length; i < 4; i++)
                    canvas.DrawLine(46 + i * 12, 58, 46 + i * 12, 74, crease);
                canvas.DrawLine(42, 86, 72, 84, crease);
            }
            using var image = surface.Snapshot();
            using var data = image.Encode(SKEncodedImageFormat.Png, 95);
            stage.Write($"{ChatFiles.Folder}/Hands/{name}.png", data.ToArray());
        }
    }
}
