/*
 * Paints the head's skin as a 512 by 512 PNG. For each pixel, Paint asks PlaceOf where on the head
 * it lies and mixes in blush by the distance to cheeks, nose and ears. PlaceOf undoes
 * HeadShape.Uv, so the two must change together or the blush slips out of place. Rows are painted
 * in parallel without a lock, as each writes only its own pixels.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;
using Content.Modelling;
using SkiaSharp;

namespace Content.Avatar;

/// <summary>The skin of the head in the uncoloured tone, with blushed cheeks, nose and ears.</summary>
public static class HeadTexture
{
    public const int Skin = 0xF9D5BD, Blush = 0xF2948A;

    /// <summary>The place on the head that a part of the picture covers, counted from the upper left.</summary>
    public static Vector3 PlaceOf(float x, float y)
    {
        var at = new Vector2(x - .5f, .5f - y);
        // The corners lie outside the circle, where 1 - r would be negative and its power NaN; the
        // cap gives them the colour of the rim.
        float r = Math.Min(at.Length() * 2, .9999f);
        // Halfway out, r = .5 gives about .335 of a half turn, or 60 degrees from the front.
        float angle = (1 - MathF.Pow(1 - r, 1 / 1.7f)) * MathF.PI;
        var flat = at.LengthSquared() < 1e-9f ? Vector2.UnitX : Vector2.Normalize(at);
        return HeadShape.Centre + new Vector3(flat * MathF.Sin(angle), MathF.Cos(angle)) * .225f;
    }

    public static unsafe byte[] Paint()
    {
        const int size = 512;
        var pixels = new uint[size * size];
        var skin = Colour.Of(Skin).AsVector3();
        var blush = Colour.Of(Blush).AsVector3();
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                var p = PlaceOf((x + .5f) / size, (y + .5f) / size);
                float ax = MathF.Abs(p.X);
                float cheek = .50f * Near(ax - .140f, p.Y - 1.806f, .046f, .027f);
                float nose = .22f * Near(ax, p.Y - 1.843f, .022f, .014f);
                float ear = .22f * Near(p.Z + .02f, p.Y - 1.86f, .05f, .06f) * Fields.Smooth(.17f, .20f, ax);
                // Without the test for the front, the nose's blush would show on the back of the
                // head as well.
                float mix = p.Z > 0 ? MathF.Max(cheek, nose) : 0;
                var c = Vector3.Lerp(skin, blush, MathF.Max(mix, ear));
                pixels[x + y * size] = Colour.Pack(new(Colour.Srgb(c.X), Colour.Srgb(c.Y), Colour.Srgb(c.Z), 1));
            }
        });
        fixed (uint* first = pixels)
        {
            using var image = SKImage.FromPixelCopy(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)first);
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            return data.ToArray();
        }
    }

    static float Near(float x, float y, float w, float h) => MathF.Exp(-(x * x / (w * w) + y * y / (h * h)));
}
