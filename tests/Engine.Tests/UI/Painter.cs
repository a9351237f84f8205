/*
 * Rasterises the triangles of the engine's canvases in memory and gives the result out as single
 * colours or as a PNG. PaintAll refreshes the canvases, makes a painter of the screen's current
 * size and sends each drawn canvas through Paint to Triangle, which tests the stencil and blends
 * into the picture. The canvases share one pixel and one stencil buffer, so their order decides
 * what covers what. Both buffers are Fine times the screen's size each way and have row 0 at the
 * bottom.
 */
using System;
using System.IO;
using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Draws canvases into a picture on the processor, stencil included, so that they can be looked at without a window.</summary>
sealed class Painter
{
    /// <summary>
    /// Samples per screen pixel in each direction. Save averages the 2 x 2 = 4 of them, which
    /// smooths the edges.
    /// </summary>
    const int Fine = 2;

    readonly int width = Screen.Width * Fine, height = Screen.Height * Fine;
    /// <summary>
    /// W starts as 1 and stays 1, because Triangle blends towards colours whose W it has set to 1.
    /// </summary>
    readonly Vector4[] pixels;
    readonly byte[] stencil;

    public Painter(Color background)
    {
        pixels = new Vector4[width * height];
        stencil = new byte[width * height];
        Array.Fill(pixels, new(background.R, background.G, background.B, 1));
    }

    public static Painter PaintAll(Color background)
    {
        Canvas.RefreshAll();
        var painter = new Painter(background);
        foreach (var canvas in Canvas.Drawn)
            painter.Paint(canvas);
        return painter;
    }

    void Paint(Canvas canvas)
    {
        // World units count as screen pixels, so one scaling leads to the fine grid. Z goes
        // unread: there is no depth test, and later triangles cover earlier ones.
        var matrix = canvas.Rect.LocalToWorld * Matrix4x4.CreateScale(Fine);
        var geometry = canvas.Geometry;
        foreach (var draw in geometry.Draws)
            for (int i = draw.First; i < draw.First + draw.Count; i += 3)
                Triangle(
                    draw,
                    matrix,
                    geometry.Vertices[geometry.Indices[i]],
                    geometry.Vertices[geometry.Indices[i + 1]],
                    geometry.Vertices[geometry.Indices[i + 2]]);
    }

    void Triangle(in UiDraw draw, in Matrix4x4 m, in UiVertex a, in UiVertex b, in UiVertex c)
    {
        var p = Vector3.Transform(a.Position, m);
        var q = Vector3.Transform(b.Position, m);
        var r = Vector3.Transform(c.Position, m);
        // Twice the signed area. The weights are divided by it, so a point inside gets positive
        // weights for either winding; a triangle without area would mean dividing by zero.
        float area = (q.X - p.X) * (r.Y - p.Y) - (q.Y - p.Y) * (r.X - p.X);
        if (area == 0)
            return;
        int left = Math.Max(0, (int)MathF.Floor(MathF.Min(p.X, MathF.Min(q.X, r.X))));
        int right = Math.Min(width - 1, (int)MathF.Ceiling(MathF.Max(p.X, MathF.Max(q.X, r.X))));
        int bottom = Math.Max(0, (int)MathF.Floor(MathF.Min(p.Y, MathF.Min(q.Y, r.Y))));
        int top = Math.Min(height - 1, (int)MathF.Ceiling(MathF.Max(p.Y, MathF.Max(q.Y, r.Y))));
        Vector4 ca = Unpack(a.Color), cb = Unpack(b.Color), cc = Unpack(c.Color);
        var states = States.Of(draw.Material);
        for (int y = bottom; y <= top; y++)
            for (int x = left; x <= right; x++)
            {
                // Off the middle, so that hardly any pixel lies on a shared edge.
                float px = x + 0.5013f, py = y + 0.5037f;
                // Each weight is the share of the area opposite its corner: at p itself wa is 1
                // and wb is 0. The three add up to 1, and a negative one means the point is
                // outside.
                float wa = ((q.X - px) * (r.Y - py) - (q.Y - py) * (r.X - px)) / area;
                float wb = ((r.X - px) * (p.Y - py) - (r.Y - py) * (p.X - px)) / area;
                float wc = 1 - wa - wb;
                if (wa < 0 || wb < 0 || wc < 0)
                    continue;
                int at = y * width + x;
                // Compares just the bits in Read; with Read 0 both sides are 0 and every pixel
                // passes.
                if ((stencil[at] & states.Read) != (states.Reference & states.Read))
                    continue;
                var uv = a.Uv0 * wa + b.Uv0 * wb + c.Uv0 * wc;
                var color = (ca * wa + cb * wb + cc * wc) * Sample(draw.Texture, uv.X, uv.Y);
                // Has to come before the stencil is written, or the see-through parts of a mask's
                // picture would mark the stencil too.
                if (states.ClipsAlpha && color.W < 0.002f)
                    continue;
                // Replaces just the bits in Write: by those of the reference for operation 2, by
                // zeros for any other operation but 0. With stencil 1, reference 3 and Write 2 the
                // result is 1 | 2 = 3.
                if (states.Operation != 0)
                    stencil[at] = (byte)(stencil[at] & ~states.Write | (states.Operation == 2 ? states.Reference : 0) & states.Write);
                // A material that writes no colours still leaves its mark in the stencil above.
                if (states.Colors)
                    pixels[at] = Vector4.Lerp(pixels[at], color with { W = 1 }, Math.Clamp(color.W, 0, 1));
            }
    }

    readonly record struct States(int Reference, int Read, int Write, int Operation, bool Colors, bool ClipsAlpha)
    {
        /// <summary>
        /// Without "_Stencil" both masks are 0, so the test always passes and nothing is written to
        /// the stencil. A colour mask counts as all or nothing here, whichever channels it names.
        /// </summary>
        public static States Of(Material m) => m.Has("_Stencil")
            ? new(
                m.GetInt("_Stencil"), m.GetInt("_StencilReadMask"), m.GetInt("_StencilWriteMask"), m.GetInt("_StencilOp"),
                !m.Has("_ColorMask") || m.GetInt("_ColorMask") != 0, m.IsKeywordOn("ALPHA_CLIP"))
            : new(0, 0, 0, 0, true, false);
    }

    /// <summary>
    /// Red is in the lowest byte and alpha in the highest: 0x80FF0000 becomes blue 1 with alpha 128
    /// / 255.
    /// </summary>
    static Vector4 Unpack(uint c) => new Vector4(c & 255, c >> 8 & 255, c >> 16 & 255, c >> 24) / 255;

    static Vector4 Sample(Texture texture, float u, float v)
    {
        if (ReferenceEquals(texture, Texture2D.White) || texture is not Texture2D { Pixels: { } source })
            return Vector4.One;
        // Texel middles lie at halves, hence the 0.5: u = 0.5 on a width of 4 gives x = 1.5, an
        // even mix of texels 1 and 2. Beyond the border the edge texel repeats.
        float x = u * texture.Width - 0.5f, y = v * texture.Height - 0.5f;
        int x0 = (int)MathF.Floor(x), y0 = (int)MathF.Floor(y);
        return Vector4.Lerp(
            Vector4.Lerp(At(x0, y0), At(x0 + 1, y0), x - x0),
            Vector4.Lerp(At(x0, y0 + 1), At(x0 + 1, y0 + 1), x - x0),
            y - y0);

        Vector4 At(int px, int py) =>
            Unpack(source[Math.Clamp(py, 0, texture.Height - 1) * texture.Width + Math.Clamp(px, 0, texture.Width - 1)]);
    }

    /// <summary>The picture's colour at a place given in screen pixels.</summary>
    public Color At(float x, float y)
    {
        // Reads one fine sample, not the average that Save writes. The place has to lie within the
        // screen, as nothing clamps it. Packing and unpacking rounds the colour to what bytes can
        // hold.
        var p = pixels[(int)(y * Fine) * width + (int)(x * Fine)];
        return Color.Unpack(new Color(p.X, p.Y, p.Z).Pack());
    }

    public void Save(string path)
    {
        using var bitmap = new SKBitmap(Screen.Width, Screen.Height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        var bytes = new uint[Screen.Width * Screen.Height];
        for (int y = 0; y < Screen.Height; y++)
            for (int x = 0; x < Screen.Width; x++)
            {
                var sum = Vector4.Zero;
                // The bitmap's first row is the top one, so y is turned round. Over i the four
                // samples are visited: i = 3 is the second row, second column.
                for (int i = 0; i < Fine * Fine; i++)
                    sum += pixels[((Screen.Height - 1 - y) * Fine + i / Fine) * width + x * Fine + i % Fine];
                sum /= Fine * Fine;
                bytes[y * Screen.Width + x] = new Color(sum.X, sum.Y, sum.Z).Pack();
            }
        // Marshal.Copy takes no uint[], but the runtime lets one pass as int[]; the detour over
        // object gets the cast past the compiler.
        Marshal.Copy((int[])(object)bytes, 0, bitmap.GetPixels(), bytes.Length);
        // The path needs a directory part, as CreateDirectory refuses an empty name.
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        using var file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
