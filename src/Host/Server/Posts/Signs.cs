using Host.Shell;
using SkiaSharp;

namespace Host.Server.Posts;

/// <summary>Small round pictures that the server draws: a white sign on a colour.</summary>
sealed class Signs(FileServer files)
{
    const int Size = 160;

    /// <summary>Its address. It is drawn when somebody looks at it.</summary>
    public string Of(string sign, string colour) => files.Absolute(files.Promise($"sign {sign} {colour}", "png", () => Draw(sign, SKColor.Parse(colour))));

    static byte[] Draw(string sign, SKColor colour)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size));
        var canvas = surface.Canvas;
        // Held until it has drawn: a paint doesn't keep it from the garbage collector.
        using var run = SKShader.CreateLinearGradient(new(0, 0), new(0, Size), [Theme.Mix(colour, SKColors.White, 0.22f), colour], SKShaderTileMode.Clamp);
        using var disc = new SKPaint { IsAntialias = true, Shader = run };
        canvas.DrawCircle(Size / 2f, Size / 2f, Size / 2f - 2, disc);
        using var pen = new SKPaint { IsAntialias = true, Color = SKColors.White, IsStroke = true, StrokeWidth = 2.2f, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        canvas.Translate(Size * 0.22f, Size * 0.22f);
        canvas.Scale(Size * 0.56f / 24);
        canvas.DrawPath(Icons.Get(sign), pen);
        using var image = surface.Snapshot();
        return image.ToPng();
    }
}
