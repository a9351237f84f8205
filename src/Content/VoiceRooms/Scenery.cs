/*
 * Paints pictures from a few numbers and hands them out as PNG bytes. A Scenery holds a place's
 * colours and a function that draws it on a Painter from back to front, sky first. The Painter
 * turns parts of the picture into pixels. Its methods share one canvas, one paint and one row of
 * random numbers, so the order of calls decides both what is hidden and where things land. Finish
 * and Icon encode what has been drawn so far.
 */
using System;
using SkiaSharp;

namespace Content.VoiceRooms;

/// <summary>Somewhere to sit and talk: what lies behind the circles, and the colours inside them.</summary>
/// <param name="Id">Also the file's name and part of the asset's id; its name stands in the texts as "voice_place_" with it.</param>
/// <param name="Number">What rooms name it by; never changed.</param>
/// <param name="IsDark">Its name plates are light.</param>
sealed record Scenery(string Id, int Number, bool IsDark, uint Inner, uint Outer, Action<Painter> Paint)
{
    /// <summary>
    /// The first one also gives the slot picture that TopicFiles writes under the common name
    /// slot.png, so putting another in front changes that.
    /// </summary>
    public static readonly Scenery[] All =
    [
        new("fire", 1, true, 0xFFF6C9A0, 0xFFB76E79, p =>
        {
            p.Sky(0xFF232046, 0xFF5B3F72, 0xFFD9827A);
            p.Stars(150, .55f);
            p.Glow(.5f, .62f, .3f, 0x66FFB35C);
            p.Hills(.66f, .05f, 3, 0xFF3A2A56);
            p.Hills(.74f, .04f, 5, 0xFF2C2146);
            for (int i = 0; i < 26; i++) p.Fir(p.Next(0, 1), .78f + p.Next(0, .05f), p.Next(.09f, .2f), 0xFF211A38);
            p.Hills(.81f, .008f, 2, 0xFF241A38);
            p.Glow(.5f, .93f, .24f, 0x99FF9A4A);
        }),
        new("tea", 2, false, 0xFFFFF3E2, 0xFFF5C4A8, p =>
        {
            p.Sky(0xFFFCE7D6, 0xFFF8D3BE, 0xFFF2BFA8);
            for (int i = 0; i < 34; i++) p.Rect(i / 34f, 0, .5f / 34, .78f, 0x22FFFFFF);
            p.Window(.2f, .36f, .13f, .4f, 0xFFBFE0F2);
            p.Window(.8f, .36f, .13f, .4f, 0xFFBFE0F2);
            p.Glow(.2f, .3f, .2f, 0x66FFFFFF);
            p.Glow(.8f, .3f, .2f, 0x66FFFFFF);
            for (int i = 0; i < 9; i++) p.Lamp(.06f + i * .11f, .06f + .035f * MathF.Sin(i * 1.3f), .016f, 0xFFFFD46B);
            p.Ground(.78f, 0xFFD99A7E, 0xFFC98569);
            p.Rect(0, .775f, 1, .012f, 0xFFFFF3E6);
        }),
        new("roof", 3, true, 0xFFD9D2FF, 0xFF7C7CC9, p =>
        {
            p.Sky(0xFF2E3A78, 0xFF8D6FB4, 0xFFFFB59B);
            p.Stars(70, .3f);
            p.Disc(.72f, .2f, .035f, 0xFFFFF2D2);
            p.Glow(.72f, .2f, .12f, 0x55FFF2D2);
            // A tenth wider than their step, so the houses overlap and no sky shows between them.
            // The nearer row comes second and starts lower.
            for (int i = 0; i < 44; i++) p.House(i / 44f, p.Next(.5f, .68f), 1.1f / 44, 0xFF4A4286, 0x99FFD98A);
            for (int i = 0; i < 30; i++) p.House(i / 30f, p.Next(.62f, .76f), 1.1f / 30, 0xFF37306A, 0xCCFFD98A);
            p.Ground(.82f, 0xFF5A4A7E, 0xFF43376A);
            // The sine is zero at i = 0, 4, 8 and 12, so the lamps hang at .09 there and sag to
            // .14 halfway, at i = 2, 6, 10 and 14.
            for (int i = 0; i < 15; i++) p.Lamp(i / 14f, .09f + .05f * MathF.Abs(MathF.Sin(i * MathF.PI / 4)), .012f, 0xFFFFE39A);
        }),
        new("sea", 4, false, 0xFFFFFFFF, 0xFF9FD6EE, p =>
        {
            p.Sky(0xFF8CCBEF, 0xFFC4E7F6, 0xFFFDF0DC);
            for (int i = 0; i < 11; i++) p.Cloud(p.Next(0, 1), p.Next(.08f, .36f), p.Next(.03f, .07f), 0xCCFFFFFF);
            p.Ground(.56f, 0xFF5FB6D9, 0xFF8FD5DF);
            for (int i = 0; i < 60; i++) p.Rect(p.Next(0, 1), p.Next(.58f, .78f), p.Next(.01f, .05f), .0025f, 0x77FFFFFF);
            p.Hills(.8f, .012f, 4, 0xFFFFF6E6);
            // Hills takes a new phase each time, so the pale edge before this one shows as a strip
            // of changing width. The Ground that follows starts in the same colour at .84, below
            // this edge's lowest point of .824, and leaves no seam.
            p.Hills(.812f, .012f, 4, 0xFFF7DEB5);
            p.Ground(.84f, 0xFFF7DEB5, 0xFFEFCB97);
        }),
        new("party", 5, true, 0xFFFFD9E6, 0xFFB79CE8, p =>
        {
            p.Sky(0xFF6A4A9C, 0xFFB066A8, 0xFFF2917E);
            for (int i = 0; i < 12; i++) p.Beam(i / 11f, (i % 2 == 0 ? .13f : -.1f), 0x1CFFFFFF);
            for (int i = 0; i < 90; i++) p.Disc(p.Next(0, 1), p.Next(0, .8f), p.Next(.002f, .007f), new uint[] { 0xCCFFC94D, 0xCC7CCDB2, 0xCC7DB4EA, 0xCCFFFFFF, 0xCCF2776B }[i % 5]);
            for (int i = 0; i < 12; i++) p.Balloon(i < 6 ? p.Next(.02f, .3f) : p.Next(.7f, .98f), p.Next(.12f, .6f), p.Next(.018f, .03f), new uint[] { 0xFFF2776B, 0xFFFFC94D, 0xFF7CCDB2, 0xFF7DB4EA }[i % 4]);
            p.Ground(.82f, 0xFF5C3F86, 0xFF472F6C);
            for (int i = 0; i < 24; i++) p.Flag(i / 24f, .05f + .02f * MathF.Sin(i * .8f), 1 / 30f, new uint[] { 0xFFFFC94D, 0xFFF2776B, 0xFF7CCDB2, 0xFFFFFFFF }[i % 4]);
        }),
    ];
}

/// <summary>Places are parts of the picture from its upper left; sizes are parts of its width, heights of its height.</summary>
sealed class Painter : IDisposable
{
    readonly SKBitmap bitmap;
    readonly SKCanvas canvas;
    readonly SKPaint paint = new() { IsAntialias = true };
    /// <summary>
    /// A fixed seed: each Painter gets the same numbers, so a place comes out alike in each build.
    /// Stars, Hills and House draw from it too; adding or moving such a call shifts everything
    /// random after it.
    /// </summary>
    readonly Random random = new(7);
    readonly float wide, high;

    public Painter(int width, int height)
    {
        bitmap = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        canvas = new(bitmap);
        (wide, high) = (width, height);
        canvas.Clear(SKColors.Transparent);
    }

    public float Next(float from, float to) => from + (to - from) * random.NextSingle();

    /// <summary>
    /// Hands out the shared paint, good only until the next call that sets it. The shader has to
    /// go, since it would win over the colour.
    /// </summary>
    SKPaint Of(uint colour)
    {
        paint.Shader = null;
        paint.Color = new(colour);
        return paint;
    }

    /// <summary>
    /// The paint is white because its alpha would thin the gradient. Without positions the colours
    /// lie evenly: Sky's three at 0, .4 and .8 of the height. Clamp carries the last one on to the
    /// bottom.
    /// </summary>
    SKPaint Between(float top, float bottom, params uint[] colours)
    {
        paint.Color = SKColors.White;
        paint.Shader = SKShader.CreateLinearGradient(new(0, top * high), new(0, bottom * high), Array.ConvertAll(colours, c => new SKColor(c)), null, SKShaderTileMode.Clamp);
        return paint;
    }

    public void Sky(params uint[] colours) => canvas.DrawRect(0, 0, wide, high, Between(0, .8f, colours));

    public void Ground(float top, uint near, uint far) => canvas.DrawRect(0, top * high, wide, high, Between(top, 1, near, far));

    public void Rect(float x, float y, float w, float h, uint colour) => canvas.DrawRoundRect(x * wide, y * high, w * wide, h * high, 3, 3, Of(colour));

    public void Disc(float x, float y, float radius, uint colour) => canvas.DrawCircle(x * wide, y * high, radius * wide, Of(colour));

    public void Stars(int count, float lowest)
    {
        for (int i = 0; i < count; i++) Disc(Next(0, 1), Next(0, lowest), Next(.0007f, .0016f), 0xFFFFFF | (uint)random.Next(90, 230) << 24);
    }

    /// <summary>
    /// Fades to the same colour with alpha 0, such as 0x66FFB35C to 0x00FFB35C, so the edge does
    /// not darken on the way out.
    /// </summary>
    public void Glow(float x, float y, float radius, uint colour)
    {
        paint.Color = SKColors.White;
        paint.Shader = SKShader.CreateRadialGradient(new(x * wide, y * high), radius * wide, [new(colour), new(colour & 0xFFFFFF)], null, SKShaderTileMode.Clamp);
        canvas.DrawCircle(x * wide, y * high, radius * wide, paint);
    }

    /// <summary>
    /// The two waves weigh .6 and .4, so the edge stays within top plus or minus swing: .66 and .05
    /// give .61 to .71. The second wave is 2.3 times as fast, which makes the hills uneven.
    /// </summary>
    public void Hills(float top, float swing, int waves, uint colour)
    {
        using var path = new SKPath();
        path.MoveTo(0, high);
        float phase = Next(0, 6);
        for (int i = 0; i <= 200; i++)
            path.LineTo(i * wide / 200, (top + swing * (.6f * MathF.Sin(phase + i * waves * MathF.Tau / 200) + .4f * MathF.Sin(phase * 2 + i * waves * 2.3f * MathF.Tau / 200))) * high);
        path.LineTo(wide, high);
        canvas.DrawPath(path, Of(colour));
    }

    public void Fir(float x, float foot, float tall, uint colour)
    {
        for (int i = 0; i < 3; i++)
        {
            using var path = new SKPath();
            // Three tiers, each lower and wider, overlapping the one above. For foot .8 and tall
            // .2 they run from .6 to .7, .648 to .748 and .696 to .796. The half width is measured
            // by the height, so a fir keeps its form in a picture of any width.
            float top = foot - tall + i * tall * .24f, bottom = top + tall * .5f, half = tall * (.1f + .045f * i) * high;
            path.MoveTo(x * wide, top * high);
            path.LineTo(x * wide - half, bottom * high);
            path.LineTo(x * wide + half, bottom * high);
            canvas.DrawPath(path, Of(colour));
        }
    }

    public void House(float x, float top, float w, uint colour, uint light)
    {
        canvas.DrawRect(x * wide, top * high, w * wide + 1, high, Of(colour));
        // Rows of three windows, each lit one time in three, down to .82, where the ground of the
        // roof picture begins. A top of .76 leaves two rows, at .775 and .805.
        for (float y = top + .015f; y < .82f; y += .03f)
            for (int i = 0; i < 3; i++)
                if (random.Next(3) == 0) canvas.DrawRect((x + w * (.18f + i * .26f)) * wide, y * high, w * .13f * wide, .012f * high, Of(light));
    }

    public void Window(float x, float y, float w, float h, uint glass)
    {
        var frame = SKRect.Create((x - w / 2) * wide, (y - h / 2) * high, w * wide, h * high);
        canvas.DrawRoundRect(frame, w * wide / 2, w * wide / 2, Of(0xFFFFFAF3));
        frame.Inflate(-w * wide * .06f, -w * wide * .06f);
        canvas.DrawRoundRect(frame, w * wide / 2, w * wide / 2, Of(glass));
        // The clip keeps the two green circles inside the glass; Restore lifts it again for
        // whatever is drawn later.
        canvas.Save();
        using var inside = new SKPath();
        inside.AddRoundRect(frame, w * wide / 2, w * wide / 2);
        canvas.ClipPath(inside, antialias: true);
        canvas.DrawCircle(frame.Left, frame.Bottom, frame.Width * .7f, Of(0xFFA9D6A5));
        canvas.DrawCircle(frame.Right, frame.Bottom, frame.Width * .55f, Of(0xFF8FC797));
        canvas.Restore();
        canvas.DrawRect(frame.MidX - w * wide * .02f, frame.Top, w * wide * .04f, frame.Height, Of(0xFFFFFAF3));
        canvas.DrawRect(frame.Left, frame.MidY, frame.Width, w * wide * .04f, Of(0xFFFFFAF3));
    }

    public void Lamp(float x, float y, float radius, uint colour)
    {
        canvas.DrawRect(x * wide - 1, 0, 2, y * high, Of(0x66503A4A));
        Glow(x, y, radius * 3, colour & 0xFFFFFF | 0x77000000);
        Disc(x, y, radius * .7f, colour);
    }

    public void Cloud(float x, float y, float size, uint colour)
    {
        // Five circles, the middle one largest and highest. They overlap, so the colour is made
        // opaque, or the overlaps would show: 0xCCFFFFFF is drawn as 0xFFFFFFFF.
        for (int i = -2; i <= 2; i++) canvas.DrawCircle((x + i * size * .55f) * wide, y * high - (2 - Math.Abs(i)) * size * .2f * wide, size * (.62f - .13f * Math.Abs(i)) * wide, Of(colour | 0xFF000000));
    }

    public void Balloon(float x, float y, float size, uint colour)
    {
        canvas.DrawRect(x * wide - 1, y * high, 2, size * 4 * wide, Of(0x55FFFFFF));
        canvas.DrawOval(x * wide, y * high, size * wide, size * 1.2f * wide, Of(colour));
        canvas.DrawOval((x - size * .35f) * wide, y * high - size * .45f * wide, size * .18f * wide, size * .3f * wide, Of(0x66FFFFFF));
    }

    public void Beam(float x, float lean, uint colour)
    {
        using var path = new SKPath();
        path.MoveTo(x * wide, 0);
        path.LineTo((x + lean - .035f) * wide, .85f * high);
        path.LineTo((x + lean + .035f) * wide, .85f * high);
        canvas.DrawPath(path, Of(colour));
    }

    public void Flag(float x, float y, float size, uint colour)
    {
        using var path = new SKPath();
        path.MoveTo(x * wide, y * high);
        path.LineTo((x + size) * wide, y * high);
        path.LineTo((x + size / 2) * wide, y * high + size * 1.1f * wide);
        canvas.DrawPath(path, Of(colour));
    }

    /// <summary>A disc that is brighter in its middle, with a white edge.</summary>
    public void Slot(uint inner, uint outer)
    {
        paint.Color = SKColors.White;
        paint.Shader = SKShader.CreateRadialGradient(new(wide / 2, high * .42f), wide * .55f, [new(inner), new(outer)], null, SKShaderTileMode.Clamp);
        // The ring runs from .473 to .499 and so covers the edge of this disc at .49 without
        // reaching the picture's border.
        canvas.DrawCircle(wide / 2, high / 2, wide * .49f, paint);
        Ring(.486f, .026f, 0xFFFFFFFF);
    }

    public void Ring(float radius, float thick, uint colour)
    {
        var pen = Of(colour);
        (pen.Style, pen.StrokeWidth) = (SKPaintStyle.Stroke, thick * wide);
        canvas.DrawCircle(wide / 2, high / 2, radius * wide, pen);
        // Of does not touch the style, so it must be set back here, or later shapes would be mere
        // outlines.
        pen.Style = SKPaintStyle.Fill;
    }

    /// <summary>Something small, again and again around the middle; it is drawn about the origin, as large as one unit.</summary>
    public void Around(int count, float radius, float size, float tilt, string shape, params uint[] colours)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        for (int i = 0; i < count; i++)
        {
            // Read the steps from the bottom up: the shape is sized, tilted, pushed out to the
            // radius and turned to its place, 22.5 degrees apart for a count of 16. Restore takes
            // this back; otherwise the turns would add up.
            canvas.Save();
            canvas.Translate(wide / 2, high / 2);
            canvas.RotateDegrees(i * 360f / count);
            canvas.Translate(0, -radius * wide);
            canvas.RotateDegrees(tilt);
            canvas.Scale(size * wide);
            canvas.DrawPath(path, Of(colours[i % colours.Length]));
            canvas.Restore();
        }
    }

    /// <summary>
    /// Leaves the picture as it is, so it can be called again or followed by Icon.
    /// </summary>
    public byte[] Finish()
    {
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>The middle of the same picture, smaller.</summary>
    public byte[] Icon(int width, int height)
    {
        using var small = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var to = new SKCanvas(small))
        using (var picture = SKImage.FromBitmap(bitmap))
        {
            // The width that has the icon's shape at full height. From 1640 by 1300 to a square
            // this is 1300, with 170 cut off on either side. The picture must not be narrower in
            // shape than the icon.
            float part = high * width / height;
            to.DrawImage(picture, SKRect.Create((wide - part) / 2, 0, part, high), SKRect.Create(width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        using var data = small.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    public void Dispose()
    {
        paint.Dispose();
        canvas.Dispose();
        bitmap.Dispose();
    }
}
