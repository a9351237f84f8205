using System;
using System.Collections.Generic;
using System.Threading.Tasks;
using Host.Shell;
using SkiaSharp;

namespace Host.Pages;

/// <summary>Gives the heads on the wardrobe's tiles the skin and the hair of whoever looks at them.</summary>
/// <param name="changed">A picture in the present colours has come.</param>
sealed class OwnColours(Display display, Action changed)
{
    /// <summary>Those of the pictures as they are delivered.</summary>
    static readonly SKColor drawnSkin = new(0xFFF9D5BD), drawnHair = new(0xFF7E4E36);

    static readonly float[] linear = new float[256];

    readonly Dictionary<string, (SKColor Skin, SKColor Hair, SKImage Image)> dyed = [];
    readonly HashSet<string> underWay = [];
    SKColor skin = drawnSkin, hair = drawnHair;

    static OwnColours()
    {
        for (var i = 0; i < 256; i++) linear[i] = i <= 10 ? i / 255f / 12.92f : MathF.Pow((i / 255f + 0.055f) / 1.055f, 2.4f);
    }

    public void Wear(SKColor? skinNow, SKColor? hairNow) => (skin, hair) = (skinNow ?? skin, hairNow ?? hair);

    /// <summary>Other pictures come.</summary>
    public void Forget() => dyed.Clear();

    /// <summary>The picture in these colours, or in those of a moment ago; null until there is one.</summary>
    /// <param name="tone">A skin that is offered, in place of one's own.</param>
    /// <param name="iris">Name of an eye colour, for which eyes have pictures of their own.</param>
    public SKImage Get(string source, SKColor? tone = null, string iris = null)
    {
        var (key, wanted) = ($"{source} {tone} {iris}", tone ?? skin);
        var isKnown = dyed.TryGetValue(key, out var last);
        if ((!isKnown || last.Skin != wanted || last.Hair != hair) && underWay.Add(key)) Dye(key, source, iris, wanted, hair);
        return last.Image;
    }

    void Dye(string key, string source, string iris, SKColor toSkin, SKColor toHair) => Pictures.Get(iris == null ? source : source.Replace(".png", $".{iris}.png"), display, plain => Pictures.Get(source.Replace(".png", ".parts.png"), display, async parts =>
    {
        var image = plain == null || parts == null ? plain : await Task.Run(() => Paint(plain, parts, toSkin, toHair));
        display.Post(() =>
        {
            underWay.Remove(key);
            dyed[key] = (toSkin, toHair, image);
            changed();
        });
    }));

    /// <summary>Light that hair throws back as it is stays; its own colour, and that of all skin, becomes another.</summary>
    static SKImage Paint(SKImage plain, SKImage parts, SKColor toSkin, SKColor toHair)
    {
        var info = new SKImageInfo(plain.Width, plain.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        using SKBitmap picture = new(info), where = new(info);
        if (parts.Width != plain.Width || parts.Height != plain.Height || !plain.ReadPixels(info, picture.GetPixels()) || !parts.ReadPixels(info, where.GetPixels())) return plain;
        float[] more = new float[3], tone = new float[3], brow = new float[3];
        for (var i = 0; i < 3; i++)
        {
            float from = Part(drawnHair, i), to = Part(toHair, i);
            more[i] = (to - from) * 2;
            tone[i] = Part(toSkin, i) / Part(drawnSkin, i) - 1;
            brow[i] = Part(Brow(toHair), i) / Part(Brow(drawnHair), i) - 1;
        }
        var pixels = picture.GetPixelSpan();
        var shares = where.GetPixelSpan();
        for (var at = 0; at < pixels.Length; at += 4)
        {
            if (shares[at + 3] == 0 || shares[at] + shares[at + 1] + shares[at + 2] == 0) continue;
            float onHair = linear[shares[at]], onSkin = linear[shares[at + 1]], onBrow = linear[shares[at + 2]];
            for (var i = 0; i < 3; i++)
            {
                var light = linear[pixels[at + i]];
                light = Math.Clamp(light * (1 + onSkin * tone[i] + onBrow * brow[i]) + more[i] * onHair, 0, 1);
                pixels[at + i] = (byte)((light <= 0.0031308f ? light * 12.92f : 1.055f * MathF.Pow(light, 1 / 2.4f) - 0.055f) * 255 + 0.5f);
            }
        }
        return SKImage.FromBitmap(picture);
    }

    static SKColor Brow(SKColor hair) => Theme.Mix(hair, new SKColor(0xFF4A2E2A), 0.45f);

    static float Part(SKColor colour, int which) => linear[which switch { 0 => colour.Red, 1 => colour.Green, _ => colour.Blue }];
}
