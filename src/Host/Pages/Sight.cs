using System;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>A small picture of what one finds somewhere: one that was taken of the 3D part's own things, or a landmark that the phone draws.</summary>
static class Sight
{
    /// <summary>Begins the name of a landmark.</summary>
    public const string Drawn = "town/";

    public static View Of(PhoneScreen screen, string name, float size, Action shown = null)
    {
        if (name.StartsWith(Drawn, StringComparison.Ordinal))
        {
            shown?.Invoke();
            return new Landmark(name[Drawn.Length..]) { Width = size, Height = size, IsUntouchable = true };
        }
        return new Picture { Width = size, Height = size, Whole = true, Fill = default, IsUntouchable = true, Loaded = shown, Source = screen.AddressOf?.Invoke($"content/server/{name}.png") };
    }

    sealed class Landmark(string name) : View
    {
        const float Wide = 80, Middle = 0.76f;

        protected override void PaintSelf(SKCanvas canvas)
        {
            using var landmarks = new Landmarks();
            canvas.Save();
            canvas.Translate(Frame.Width / 2, Frame.Height * Middle);
            canvas.Scale(Frame.Width / Wide);
            landmarks.Draw(canvas, name);
            canvas.Restore();
        }
    }
}
