/*
 * Paints figures for the face into a transparent PNG. The figures are fields in the head's
 * measures, negative inside; Paint finds the place on the head for each pixel, measures the
 * distance to each figure and blends its colour in. On lays the result over a head's picture,
 * while Row describes the same paint and its rectangle as a config entry. From and To set the part
 * of the head's texture that the paint covers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Threading.Tasks;
using AssetCfg;
using Content.Modelling;
using SkiaSharp;

namespace Content.Avatar;

/// <summary>A picture to wear on the face. It covers the middle half of the head's texture.</summary>
/// <param name="Layer">Paints of different layers can be worn together.</param>
public sealed record FacePaint(string Name, string Slots, int Layer, params (int Rgb, float Alpha, Field Figure)[] Figures)
{
    const float From = .25f, To = .75f;

    public static readonly FacePaint[] All =
    [
        new("paint_freckles", "freckles", 1, (0xB5653F, .62f, Both(Dots(
            (.118f, 1.826f, .0036f), (.136f, 1.838f, .0030f), (.150f, 1.822f, .0034f), (.128f, 1.808f, .0030f), (.146f, 1.804f, .0036f), (.110f, 1.810f, .0028f), (.030f, 1.850f, .0028f), (.052f, 1.842f, .0030f))))),
        new("paint_whiskers", "paint", 2,
            (0xF2776B, .9f, Fields.Ellipsoid(new(0, 1.846f, 0), new(.016f, .011f, 9))),
            (0x4B3B46, .85f, Both(Lines((.104f, 1.822f, .172f, 1.838f), (.104f, 1.808f, .176f, 1.808f), (.104f, 1.794f, .170f, 1.778f))))),
        new("paint_hearts", "paint", 2, (0xF0566A, .9f, Both(Stencils.Heart(1.812f, .017f, .136f)))),
        new("paint_star", "paint", 2, (0xFFC94D, 1, Stencils.Star(1.812f, .026f, .140f)), (0xFFF3C4, .9f, Stencils.Star(1.812f, .011f, .140f))),
        new("paint_rainbow", "paint", 2, [.. new[] { 0xF2776B, 0xFFC94D, 0x7CCDB2, 0x7DB4EA }.Select((rgb, i) => (rgb, .92f, Both(Bow(.036f - i * .0062f))))]),
    ];

    /// <summary>
    /// Folds the left half onto the right, so a figure given at positive x appears on both cheeks.
    /// </summary>
    static Field Both(Field figure) => p => figure(new(MathF.Abs(p.X), p.Y, 1));

    static Field Dots(params (float X, float Y, float Radius)[] dots) => p => dots.Min(d => (new Vector2(p.X, p.Y) - new Vector2(d.X, d.Y)).Length() - d.Radius);

    static Field Lines(params (float X, float Y, float ToX, float ToY)[] lines) =>
        Fields.Union([.. lines.Select(l => (Field)(p => Fields.Capsule(new(l.X, l.Y, 0), new(l.ToX, l.ToY, 0), .0030f, .0012f)(p with { Z = 0 })))]);

    /// <summary>
    /// A half ring, .0032 to either side of its radius and cut off below y = 1.796. The rainbow's
    /// radii are .0062 apart, a little less than a band's width, so no gap shows between the
    /// colours.
    /// </summary>
    static Field Bow(float radius) => p => MathF.Max(MathF.Abs((new Vector2(p.X, p.Y) - new Vector2(.138f, 1.796f)).Length() - radius) - .0032f, 1.796f - p.Y);

    public unsafe byte[] Paint(int size = 384)
    {
        var pixels = new uint[size * size];
        // Rows can run in parallel because a row writes only its own pixels.
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                // Half a pixel is added to sample at the pixel's centre, not its corner.
                float u = From + (To - From) * (x + .5f) / size, v = From + (To - From) * (y + .5f) / size;
                var p = HeadTexture.PlaceOf(u, v) with { Z = 1 };
                // clear parts have the colour too, or it would darken at the edges
                var colour = Colour.ToSrgb(Colour.Of(Figures[0].Rgb)) with { W = 0 };
                foreach (var (rgb, alpha, figure) in Figures)
                {
                    // The edge is softened over .0016: at a distance of 0 the cover is half, at
                    // -.0008 full and at .0008 none, before alpha scales it.
                    float cover = Math.Clamp(.5f - figure(p) / .0016f, 0, 1) * alpha;
                    if (cover <= 0)
                        continue;
                    // Colours are kept unmultiplied, so the new one counts by its share of the
                    // joint cover: .9 on clear gives whole .9 and share 1, .9 on a solid colour
                    // gives whole 1 and share .9. Skipping zero cover above also avoids dividing 0
                    // by 0.
                    float whole = cover + colour.W * (1 - cover);
                    var over = Colour.ToSrgb(Colour.Of(rgb));
                    colour = Vector4.Lerp(colour, over, cover / whole) with { W = whole };
                }
                pixels[x + y * size] = Colour.Pack(colour);
            }
        });
        fixed (uint* first = pixels)
        {
            // The alpha type has to match the unmultiplied pixels, and the image takes a copy, so
            // the array needs to stay pinned only within this block.
            using var image = SKImage.FromPixelCopy(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)first);
            using var data = image.Encode(SKEncodedImageFormat.Png, 100);
            return data.ToArray();
        }
    }

    /// <summary>A head's picture with the paint on it.</summary>
    public byte[] On(byte[] head)
    {
        using var below = SKBitmap.Decode(head);
        using var paint = SKImage.FromEncodedData(Paint());
        // The canvas draws straight into the bitmap's pixels, so below holds the finished picture
        // when it is encoded.
        using var canvas = new SKCanvas(below);
        canvas.DrawImage(paint, SKRect.Create(below.Width * From, below.Height * From, below.Width * (To - From), below.Height * (To - From)), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var data = below.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>
    /// The corners are written out as text and have to agree with From and To, or the paint would
    /// sit elsewhere than On puts it.
    /// </summary>
    public FacePasteArtItem Row => new()
    {
        Slots = Slots, MainType = 1,
        TexturesItems = [new() { BaseTexName = Name, BaseTexColor = "#FFFFFF", LayerTh = Layer, LeftUpX = ".25", LeftUpY = ".25", RightDownX = ".75", RightDownY = ".75" }],
    };
}
