/*
 * Draws label meshes into an array of pixels on the processor, without a window or a graphics
 * device. Draw takes a label and then its parts, Triangle finds the pixels that each triangle
 * covers, and Letters or Picture gives their colour. The colours are kept and blended as linear
 * light, later triangles lying over earlier ones, and turn back into sRGB when read through the
 * indexer. Row 0 is the lowest row, so Save turns the picture over.
 */
using System;
using System.IO;
using System.Numerics;
using SkiaSharp;

namespace Engine.Tests;

/// <summary>Draws UI texts in memory as the text shader does, for looking at them and for measuring ink.</summary>
sealed class TextPicture(int width, int height, float scale, Color background)
{
    /// <summary>
    /// One opaque colour per pixel, found at y * width + x; the background's alpha is dropped.
    /// </summary>
    readonly Vector3[] pixels = Fill(width * height, Linear(background));

    static Vector3[] Fill(int count, Vector3 color)
    {
        var all = new Vector3[count];
        Array.Fill(all, color);
        return all;
    }

    static Vector3 Linear(Color color)
    {
        var c = color.ToLinear();
        return new(c.R, c.G, c.B);
    }

    /// <summary>The place is the label's pivot, in units from the lower left corner.</summary>
    public void Draw(Label label, Vector2 at)
    {
        Draw(label, label.Material, label.MainTexture as Texture2D, at);
        foreach (var part in label.Parts)
            Draw(part, part.Material, part.MainTexture as Texture2D, at);
    }

    void Draw(Graphic graphic, Material material, Texture2D texture, Vector2 at)
    {
        var mesh = new MeshBuilder();
        graphic.Fill(mesh);
        Draw(mesh, material, texture, at);
    }

    public void Draw(MeshBuilder mesh, Material material, Texture2D texture, Vector2 at)
    {
        // Any other shader is treated as that of a plain picture, whose texture places run from 0
        // to 1, while those of letters count texels.
        bool letters = material.Shader == TextMaterial.Ui;
        for (int i = 0; i < mesh.IndexCount; i += 3)
            Triangle(mesh.Vertices[mesh.Indices[i]], mesh.Vertices[mesh.Indices[i + 1]], mesh.Vertices[mesh.Indices[i + 2]], at, material, texture, letters);
    }

    void Triangle(in UiVertex a, in UiVertex b, in UiVertex c, Vector2 at, Material material, Texture2D texture, bool letters)
    {
        Vector2 Place(in UiVertex v) => (new Vector2(v.Position.X, v.Position.Y) + at) * scale;
        Vector2 pa = Place(a), pb = Place(b), pc = Place(c);
        // Twice the area, with a sign for the direction of turning. The weights are divided by it,
        // so the sign cancels out and both directions are drawn; at 0 the division would fail.
        float area = Cross(pb - pa, pc - pa);
        if (area == 0)
            return;
        Vector2 uvA = new(a.Uv0.X, a.Uv0.Y), uvB = new(b.Uv0.X, b.Uv0.Y), uvC = new(c.Uv0.X, c.Uv0.Y);
        // Change of the texture's place over one pixel to the right and one up.
        var stepX = (uvB - uvA) * ((pc.Y - pa.Y) / area) - (uvC - uvA) * ((pb.Y - pa.Y) / area);
        // One pixel up, the weight of c grows by (pb.X - pa.X) / area and that of b falls by (pc.X
        // - pa.X) / area.
        var stepY = (uvC - uvA) * ((pb.X - pa.X) / area) - (uvB - uvA) * ((pc.X - pa.X) / area);
        // The box around the triangle, cut to the picture so that no index lies outside of the
        // array.
        int left = Math.Max(0, (int)Math.Floor(Math.Min(pa.X, Math.Min(pb.X, pc.X)))), right = Math.Min(width - 1, (int)Math.Max(pa.X, Math.Max(pb.X, pc.X)));
        int bottom = Math.Max(0, (int)Math.Floor(Math.Min(pa.Y, Math.Min(pb.Y, pc.Y)))), top = Math.Min(height - 1, (int)Math.Max(pa.Y, Math.Max(pb.Y, pc.Y)));
        for (int y = bottom; y <= top; y++)
            for (int x = left; x <= right; x++)
            {
                var p = new Vector2(x + 0.5f, y + 0.5f);
                float wb = Cross(p - pa, pc - pa) / area, wc = Cross(pb - pa, p - pa) / area, wa = 1 - wb - wc;
                // A pixel center exactly on the edge from a to b is left out, while the other two
                // edges count. Triangles 0 1 2 and 0 2 3 of a rectangle thus draw their common
                // edge once, which matters for half clear colours.
                if (wa < 0 || wb < 0 || wc <= 0)
                    continue;
                var color = Mix(a.Color, b.Color, c.Color, wa, wb, wc);
                var uv = uvA * wa + uvB * wb + uvC * wc;
                // The cell is the same for the whole glyph, so it is taken from one corner and not
                // mixed.
                var shaded = letters ? Letters(uv, a.Uv1, stepX, stepY, color, material, texture) : Picture(uv, color, texture, stepX.Length() * texture.Width);
                ref var pixel = ref pixels[y * width + x];
                pixel = Vector3.Lerp(pixel, new(shaded.X, shaded.Y, shaded.Z), shaded.W);
            }
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    static Vector4 Mix(uint a, uint b, uint c, float wa, float wb, float wc)
    {
        // The corners are mixed as sRGB values, and only the result is made linear.
        var mixed = Color.Unpack(a) * wa + Color.Unpack(b) * wb + Color.Unpack(c) * wc;
        return new(Linear(mixed), mixed.A);
    }

    static Vector4 Of(Material material, string property)
    {
        var c = material.GetColor(property);
        return new(Linear(c), c.A);
    }

    static Vector4 Letters(Vector2 uv, Vector4 cell, Vector2 stepX, Vector2 stepY, Vector4 color, Material m, Texture2D texture)
    {
        // Four glyph images share one texel, a byte each. The layer is added to U in steps of
        // LayerStep and has to be taken off before U is a place in the texture.
        int layer = (int)(uv.X / GlyphAtlas.LayerStep);
        uv.X -= layer * GlyphAtlas.LayerStep;
        // Each number holds two edges of the cell: 409740 is 100 * 4096 + 140, so left is 100 and
        // right is 140.
        float left = MathF.Floor(cell.X / 4096), right = cell.X - left * 4096, bottom = MathF.Floor(cell.Y / 4096), top = cell.Y - bottom * 4096;
        float Distance(Vector2 at)
        {
            // Stays half a texel inside the cell, so that neighbouring glyphs do not shine in;
            // taking off 0.5 then makes whole numbers fall on texel centers.
            at = Vector2.Clamp(at, new(left + 0.5f, bottom + 0.5f), new(right - 0.5f, top - 0.5f)) - new Vector2(0.5f);
            int x = (int)at.X, y = (int)at.Y;
            float fx = at.X - x, fy = at.Y - y;
            float T(int px, int py) => texture.Pixels[py * texture.Width + px] >> 8 * layer & 255;
            float value = (T(x, y) * (1 - fx) + T(x + 1, y) * fx) * (1 - fy) + (T(x, y + 1) * (1 - fx) + T(x + 1, y + 1) * fx) * fy;
            // Turns 0 to 255 into -1 to 1, with the letter's edge at 0 and its inside above.
            return (value / 255 - 0.5f) * 2;
        }

        // The size of a pixel in units of the distance. At one texel per pixel it is 1 / Spread.
        float pixel = MathF.Sqrt((stepX.LengthSquared() + stepY.LengthSquared()) / 2) / GlyphAtlas.Spread;
        // Half at the edge, and from nothing to full within one pixel; softness makes this ramp
        // wider.
        float Cover(float distance, float soft) => Math.Clamp(distance / (pixel + soft) + 0.5f, 0, 1);
        float Ink(float cover, Vector4 c)
        {
            // Light is added up linearly, which makes dark letters thin and light ones fat.
            float light = MathF.Sqrt(Math.Clamp(c.X * 0.3f + c.Y * 0.6f + c.Z * 0.1f, 0, 1));
            // Half a cover becomes 0.75 for black, and white keeps its 0.5.
            float dark = 1 - (1 - cover) * (1 - cover);
            return float.Lerp(dark, cover, light);
        }

        float d = Distance(uv) + m.GetFloat(TextMaterial.FaceDilate);
        var face = color * Of(m, "_FaceColor");
        // The distance runs over 2 from -1 to 1, so a width of 0.2 reaches 0.4 outwards.
        float outline = 2 * m.GetFloat(TextMaterial.OutlineWidth);
        float cover = Ink(Cover(d, 0), face);
        // From here on the colour is multiplied by its alpha, so that layers can simply be added.
        var result = new Vector4(face.X, face.Y, face.Z, 1) * (face.W * cover);
        if (outline > 0)
        {
            var line = Of(m, TextMaterial.OutlineColor);
            line.W *= color.W;
            // The outline fills only what the face leaves open, and the underlay below only what
            // both leave open.
            result += new Vector4(line.X, line.Y, line.Z, 1) * (line.W * Ink(Cover(d + outline, 0), line) * (1 - cover));
        }
        if (m.IsKeywordOn(TextMaterial.Underlay))
        {
            var under = Of(m, TextMaterial.UnderlayColor);
            under.W *= color.W;
            var offset = new Vector2(m.GetFloat(TextMaterial.UnderlayOffsetX), m.GetFloat(TextMaterial.UnderlayOffsetY)) * GlyphAtlas.Spread;
            // Looking back by the offset moves the underlay forward by it. The dilation of the
            // face widens the underlay too.
            float u = Distance(uv - offset) + m.GetFloat(TextMaterial.FaceDilate) + m.GetFloat(TextMaterial.UnderlayDilate);
            result += new Vector4(under.X, under.Y, under.Z, 1) * (under.W * Cover(u, m.GetFloat(TextMaterial.UnderlaySoftness)) * (1 - result.W));
        }
        // Divides the alpha out again, because the caller blends with it; without any cover there
        // is nothing to divide by.
        return result.W <= 0 ? default : new(result.X / result.W, result.Y / result.W, result.Z / result.W, result.W);
    }

    /// <summary>Averages what a pixel covers, as smaller copies of a texture do.</summary>
    static Vector4 Picture(Vector2 uv, Vector4 color, Texture2D texture, float texels)
    {
        // A pixel that spans 2.5 texels gets 3 by 3 samples, at -1/3, 0 and 1/3 of the span. An
        // enlarged picture gets one.
        int n = Math.Max(1, (int)MathF.Ceiling(texels));
        Vector4 sum = default;
        for (int sy = 0; sy < n; sy++)
            for (int sx = 0; sx < n; sx++)
            {
                float px = uv.X * texture.Width + ((sx + 0.5f) / n - 0.5f) * texels - 0.5f, py = uv.Y * texture.Height + ((sy + 0.5f) / n - 0.5f) * texels - 0.5f;
                // Leaves room for the neighbour at x + 1 and y + 1, so the texture must be at
                // least two texels wide and high.
                int x = Math.Clamp((int)px, 0, texture.Width - 2), y = Math.Clamp((int)py, 0, texture.Height - 2);
                float fx = px - x, fy = py - y;
                Vector4 T(int tx, int ty)
                {
                    var c = Color.Unpack(texture.Pixels[ty * texture.Width + tx]).ToLinear();
                    return new(c.R, c.G, c.B, c.A);
                }
                sum += (T(x, y) * (1 - fx) + T(x + 1, y) * fx) * (1 - fy) + (T(x, y + 1) * (1 - fx) + T(x + 1, y + 1) * fx) * fy;
            }
        return sum / (n * n) * color;
    }

    public Color this[int x, int y]
    {
        get
        {
            var p = pixels[y * width + x];
            return new Color(p.X, p.Y, p.Z).ToSrgb();
        }
    }

    public void Save(string path)
    {
        // The path has to contain a folder, since an empty name cannot be created.
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                uint c = this[x, height - 1 - y].Pack();
                // Pack holds red in the lowest byte, then green, then blue.
                bitmap.SetPixel(x, y, new((byte)c, (byte)(c >> 8), (byte)(c >> 16)));
            }
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, data.ToArray());
    }
}
