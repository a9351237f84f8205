using Host.Shell;
using SkiaSharp;

namespace Host.Server.Rooms;

/// <summary>The first photo in a newcomer's room: those who greeted them, at the sea. It is drawn when somebody looks.</summary>
static class WelcomePhoto
{
    const string Name = "the photo of the first day";
    const int Width = 960, Height = 720;

    /// <summary>Who is on it, how large, and how far from the middle; the last one stands in front.</summary>
    static readonly (string Person, float Size, float Aside)[] people = [("man_3", 500, 240), ("woman_5", 500, -240), ("joy", 570, 0)];

    /// <summary>Where it can be had; null without pictures of these people.</summary>
    public static string Promise(ServerTools tools)
    {
        if (tools.Files.Find("content/server/photos/sea.png") is not { } sea) return null;
        foreach (var (person, _, _) in people)
            if (PictureOf(person) == null) return null;
        return tools.Files.Promise(Name, "png", () =>
        {
            using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
            Draw(surface.Canvas, sea, SKRect.Create(Width, Height));
            foreach (var (person, size, aside) in people)
                Draw(surface.Canvas, PictureOf(person), SKRect.Create((Width - size) / 2 + aside, Height - size, size, size));
            using var image = surface.Snapshot();
            return image.ToPng();
        });

        string PictureOf(string person) => tools.Files.Find($"content/server/wardrobe/person_{person}.png");
    }

    static void Draw(SKCanvas canvas, string file, SKRect place)
    {
        using var picture = SKImage.FromEncodedData(file);
        canvas.DrawImage(picture, place, new SKSamplingOptions(SKCubicResampler.Mitchell));
    }
}
