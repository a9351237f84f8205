using Host.Shell;
using SkiaSharp;

namespace Host.Server.Wildlife;

/// <summary>The ground behind the creatures of one habitat: hills in its colour, with its sign in the sky.</summary>
sealed class HabitatPictures(FileServer files)
{
    const int Width = 600, Height = 450;

    /// <summary>Its address. It is drawn when somebody looks at it.</summary>
    public string Of(Habitat habitat) => files.Absolute(files.Promise($"habitat {habitat.Sign} {habitat.Colour}", "png", () => Draw(habitat)));

    static byte[] Draw(Habitat habitat)
    {
        var colour = SKColor.Parse(habitat.Colour);
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        var canvas = surface.Canvas;
        using var sky = SKShader.CreateLinearGradient(new(0, 0), new(0, Height), [Theme.Mix(colour, SKColors.White, .72f), Theme.Mix(colour, SKColors.White, .9f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = sky };
        canvas.DrawRect(0, 0, Width, Height, paint);
        using var pen = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White.WithAlpha(190), IsStroke = true, StrokeWidth = 1.6f, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.Save();
        canvas.Translate(Width * .56f, Height * .06f);
        canvas.RotateDegrees(8);
        canvas.Scale(9.5f);
        canvas.DrawPath(Icons.Get(habitat.Sign), pen);
        canvas.Restore();
        using var hill = new SKPaint { IsAntialias = true };
        foreach (var (x, y, wide, pale) in new[] { (.82f, 1.24f, .62f, .55f), (.2f, 1.34f, .78f, .38f) })
        {
            hill.Color = Theme.Mix(colour, SKColors.White, pale);
            canvas.DrawOval(Width * x, Height * y, Width * wide, Height * .62f, hill);
        }
        using var image = surface.Snapshot();
        return image.ToPng();
    }
}
