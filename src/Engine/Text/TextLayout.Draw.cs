using System;
using System.Numerics;

namespace Engine;

/// <summary>Takes the corners of drawn text: UI graphics and meshes of the scene alike.</summary>
interface ITextSink
{
    void Quad(in TextCorner bottomLeft, in TextCorner topLeft, in TextCorner topRight, in TextCorner bottomRight);
}

/// <summary>
/// For letters, the place counts texels of the atlas, the third number is the layer, and the cell holds the borders of the texels
/// that belong to the glyph; the part is 0 for the whole letter, 1 for what lies behind its face, 2 for the face.
/// For pictures the place runs from 0 to 1.
/// </summary>
readonly struct TextCorner(Vector3 position, uint color, Vector3 uv, Vector4 cell, float part = 0)
{
    public readonly Vector3 Position = position;
    public readonly uint Color = color;
    public readonly Vector3 Uv = uv;
    public readonly Vector4 Cell = cell;
    public readonly float Part = part;

    public UiVertex ToVertex() => new() { Position = Position, Color = Color, Uv0 = new(Uv, Part), Uv1 = Cell, Normal = -Vector3.UnitZ };
}

public sealed partial class TextLayout
{
    /// <summary>Gives the characters their colours: those of the tags, else this one. Its alpha counts for all.</summary>
    public void Paint(Color color)
    {
        var gradient = settings.Gradient;
        uint plain = color.Pack();
        uint alpha = plain >> 24;
        foreach (ref var c in Characters)
        {
            ref readonly var look = ref System.Runtime.InteropServices.CollectionsMarshal.AsSpan(styles)[c.Style];
            uint own = look.HasColor ? look.Color : plain;
            if (c.Sprite is not null && !look.Tint)
                own = 0xFFFFFF;
            own = own & 0xFFFFFF | alpha * look.Alpha / 255 << 24;
            c.ColorBottomLeft = c.ColorTopLeft = c.ColorTopRight = c.ColorBottomRight = own;
            if (gradient is not { Length: > 1 } || c.Sprite is not null)
                continue;
            // From the baseline to the capitals' top, so that it runs evenly through a line.
            bool four = gradient.Length > 3;
            float full = font.Face.CapHeight * c.Size, top = (c.TopLeft.Y - c.Baseline) / full, bottom = (c.BottomLeft.Y - c.Baseline) / full;
            c.ColorTopLeft = Times(own, Color.Lerp(gradient[four ? 2 : 1], gradient[0], top));
            c.ColorTopRight = Times(own, Color.Lerp(gradient[four ? 3 : 1], gradient[four ? 1 : 0], top));
            c.ColorBottomLeft = Times(own, Color.Lerp(gradient[four ? 2 : 1], gradient[0], bottom));
            c.ColorBottomRight = Times(own, Color.Lerp(gradient[four ? 3 : 1], gradient[four ? 1 : 0], bottom));
        }
    }

    static uint Times(uint color, Color by) => (Color.Unpack(color) * by).Pack();

    static Vector4 Borders(in GlyphCell cell) => new(cell.X, cell.Y, cell.X + cell.Width, cell.Y + cell.Height);

    /// <summary>Draws the characters of one font or sprite asset with the room that the material's effects need.</summary>
    internal void Write<T>(int slot, Material material, T sink) where T : ITextSink
    {
        if (slots[slot] is SpriteAsset sprites)
        {
            WriteSprites(slot, sprites, sink);
            return;
        }
        var atlas = ((FontAsset)slots[slot]).Atlas;
        float padding = TextMaterial.Padding(material);
        if (slot == 0)
            WriteBars(atlas, sink, highlights: true);
        if (TextMaterial.HasBack(material))
        {
            // No letter's rim or shadow covers its neighbour's face.
            WriteLetters(slot, padding, 1, sink);
            WriteLetters(slot, padding, 2, sink);
        }
        else
        {
            WriteLetters(slot, padding, 0, sink);
        }
        if (slot == 0)
            WriteBars(atlas, sink, highlights: false);
        atlas.Flush();
    }

    void WriteSprites<T>(int slot, SpriteAsset sprites, T sink) where T : ITextSink
    {
        var texel = new Vector2(1f / sprites.Texture.Width, 1f / sprites.Texture.Height);
        foreach (ref readonly var c in Characters)
        {
            if (c.Slot != slot || !c.Visible || c.Sprite is not { } sprite)
                continue;
            var low = new Vector2(sprite.X, sprite.Y) * texel;
            var high = new Vector2(sprite.X + sprite.W, sprite.Y + sprite.H) * texel;
            sink.Quad(
                new(c.BottomLeft, c.ColorBottomLeft, new(low, 0), default), new(c.TopLeft, c.ColorTopLeft, new(low.X, high.Y, 0), default),
                new(c.TopRight, c.ColorTopRight, new(high, 0), default), new(c.BottomRight, c.ColorBottomRight, new(high.X, low.Y, 0), default));
        }
    }

    void WriteLetters<T>(int slot, float padding, float part, T sink) where T : ITextSink
    {
        float texels = padding * GlyphAtlas.Size;
        foreach (ref readonly var c in Characters)
        {
            if (c.Slot != slot || !c.Visible || c.Cell.Width == 0)
                continue;
            // The ink's corners may have been moved and turned: the margin around them follows their edges.
            var right = c.BottomRight - c.BottomLeft;
            var up = c.TopLeft - c.BottomLeft;
            float width = right.Length(), height = up.Length();
            if (width < 1e-6f || height < 1e-6f)
                continue;
            float reach = padding * c.Size;
            var dx = right * (reach / width);
            var dy = up * (reach / height);
            float u = c.Cell.X + GlyphAtlas.Spread - texels, v = c.Cell.Y + GlyphAtlas.Spread - texels;
            float u2 = u + c.Ink.X + 2 * texels, v2 = v + c.Ink.Y + 2 * texels;
            var cell = Borders(c.Cell);
            sink.Quad(
                new(c.BottomLeft - dx - dy, c.ColorBottomLeft, new(u, v, c.Cell.Layer), cell, part),
                new(c.TopLeft - dx + dy, c.ColorTopLeft, new(u, v2, c.Cell.Layer), cell, part),
                new(c.TopRight + dx + dy, c.ColorTopRight, new(u2, v2, c.Cell.Layer), cell, part),
                new(c.BottomRight + dx - dy, c.ColorBottomRight, new(u2, v, c.Cell.Layer), cell, part));
        }
    }

    /// <summary>Highlights, underlines and strikes: one bar for each stretch of a line that has the same.</summary>
    void WriteBars<T>(GlyphAtlas atlas, T sink, bool highlights) where T : ITextSink
    {
        if (!hasBars)
            return;
        foreach (var line in lines)
        {
            if (highlights)
                WriteBars(atlas, sink, line, TextStyle.Normal);
            else
            {
                WriteBars(atlas, sink, line, TextStyle.Underline);
                WriteBars(atlas, sink, line, TextStyle.Strikethrough);
            }
        }
    }

    void WriteBars<T>(GlyphAtlas atlas, T sink, in TextLine line, TextStyle kind) where T : ITextSink
    {
        var all = Characters.Slice(line.First, line.Count);
        uint Bar(in TextCharacter c)
        {
            var look = styles[c.Style];
            if (c.IsLineFeed || c.Right <= c.Left)
                return 0;
            return kind == TextStyle.Normal ? look.Highlight : (look.Style & kind) != 0 ? c.ColorBottomLeft : 0;
        }

        for (int i = 0; i < all.Length; i++)
        {
            uint color = Bar(all[i]);
            if (color == 0)
                continue;
            int end = i;
            while (end + 1 < all.Length && (all[end + 1].IsMark || Bar(all[end + 1]) == color && all[end + 1].Size == all[i].Size))
                end++;
            ref readonly var first = ref all[i];
            float em = first.Size, thick = Math.Max(font.Face.UnderlineThickness, 0.05f) * em;
            var (low, high) = kind switch
            {
                TextStyle.Underline => (first.Baseline - font.Face.UnderlineOffset * em - thick / 2, first.Baseline - font.Face.UnderlineOffset * em + thick / 2),
                TextStyle.Strikethrough => (first.Baseline + font.Face.XHeight * em / 2 - thick / 2, first.Baseline + font.Face.XHeight * em / 2 + thick / 2),
                _ => (first.Baseline - font.Face.Descent * em * 0.6f, first.Baseline + font.Face.CapHeight * em * 1.25f),
            };
            var solid = atlas.Solid;
            var uv = new Vector3(solid.X + solid.Width / 2f, solid.Y + solid.Height / 2f, solid.Layer);
            var cell = Borders(solid);
            float right = all[end].Right;
            sink.Quad(
                new(new(first.Left, low, 0), color, uv, cell), new(new(first.Left, high, 0), color, uv, cell),
                new(new(right, high, 0), color, uv, cell), new(new(right, low, 0), color, uv, cell));
            i = end;
        }
    }
}
