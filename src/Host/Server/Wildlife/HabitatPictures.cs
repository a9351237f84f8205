using Host.Server.Posts;
using Host.Shell;
using SkiaSharp;

namespace Host.Server.Wildlife;

/// <summary>The ground behind creatures: hills in a colour, with a sign in the sky.</summary>
sealed class HabitatPictures(FileServer files)
{
    const int Width = 600, Height = 450, CardHeight = 1012;

    /// <summary>Of a habitat: its address. It is drawn when somebody looks at it.</summary>
    public string Of(Habitat habitat) => files.Absolute(files.Promise($"habitat {habitat.Sign} {habitat.Colour}", "png", () => Draw(habitat.Sign, habitat.Colour, Height)));

    /// <summary>Upright, behind somebody who took part in it.</summary>
    public string Of(Activity activity) => files.Absolute(files.Promise($"poster {activity.Sign} {activity.Colour}", "png", () => Draw(activity.Sign, activity.Colour, CardHeight)));

    static byte[] Draw(string sign, string of, int height)
    {
        var colour = SKColor.Parse(of);
        // Text stands above it on a card.
        var skyline = height > Width ? .14f : .06f;
        using var surface = SKSurface.Create(new SKImageInfo(Width, height));
        var canvas = surface.Canvas;
        using var sky = SKShader.CreateLinearGradient(new(0, 0), new(0, height), [Theme.Mix(colour, SKColors.White, .72f), Theme.Mix(colour, SKColors.White, .9f)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { IsAntialias = true, Shader = sky };
        canvas.DrawRect(0, 0, Width, height, paint);
        using var pen = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White.WithAlpha(190), IsStroke = true, StrokeWidth = 1.6f, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.Save();
        canvas.Translate(Width * .56f, height * skyline);
        canvas.RotateDegrees(8);
        canvas.Scale(9.5f);
        canvas.DrawPath(Icons.Get(sign), pen);
        canvas.Restore();
        using var hill = new SKPaint { IsAntialias = true };
        foreach (var (x, y, wide, pale) in new[] { (.82f, 1.24f, .62f, .55f), (.2f, 1.34f, .78f, .38f) })
        {
            hill.Color = Theme.Mix(colour, SKColors.White, pale);
            canvas.DrawOval(Width * x, height * y, Width * wide, height * .62f, hill);
        }
        using var image = surface.Snapshot();
        return image.ToPng();
    }
}
