using System;
using System.Numerics;

namespace Engine;

/// <summary>Takes the corners of drawn text: UI graphics and meshes of the scene alike.</summary>
interface ITextSink
{
    void Quad(in TextCorner bottomLeft, in TextCorner topLeft, in TextCorner topRight, in TextCorner bottomRight);
}

/// <summary>
/// For letters, u and v count texels of the atlas, u with its layer times <see cref="GlyphAtlas.LayerStep"/>, and
/// the cell holds the texels that belong to the glyph (see <see cref="TextLayout.PackCell"/>). For pictures they run from 0 to 1.
/// </summary>
readonly struct TextCorner(Vector3 position, uint color, Vector2 uv, Vector2 cell)
{
    public readonly Vector3 Position = position;
    public readonly uint Color = color;
    public readonly Vector2 Uv = uv, Cell = cell;
}

public sealed partial class TextLayout
{
    /// <summary>Gives the characters their colours: those of the tags, else this one. Its alpha counts for all.</summary>
    public void Paint(Color color, Color[] gradient)
    {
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

    /// <summary>Both borders of a glyph's texels in one number each: left times 4096 plus right, bottom times 4096 plus top.</summary>
    internal static Vector2 PackCell(in GlyphCell cell) =>
        new(cell.X * 4096 + cell.X + cell.Width, cell.Y * 4096 + cell.Y + cell.Height);

    /// <summary>Draws the characters of one font or sprite asset, widened by a part of the font size.</summary>
    internal void Write<T>(int slot, float padding, T sink) where T : ITextSink
    {
        var all = Characters;
        if (slots[slot] is SpriteAsset sprites)
        {
            var texel = new Vector2(1f / sprites.Texture.Width, 1f / sprites.Texture.Height);
            foreach (ref readonly var c in all)
            {
                if (c.Slot != slot || !c.Visible || c.Sprite is not { } sprite)
                    continue;
                var low = new Vector2(sprite.X, sprite.Y) * texel;
                var high = new Vector2(sprite.X + sprite.W, sprite.Y + sprite.H) * texel;
                sink.Quad(
                    new(c.BottomLeft, c.ColorBottomLeft, low, default), new(c.TopLeft, c.ColorTopLeft, new(low.X, high.Y), default),
                    new(c.TopRight, c.ColorTopRight, high, default), new(c.BottomRight, c.ColorBottomRight, new(high.X, low.Y), default));
            }
            return;
        }

        var atlas = ((FontAsset)slots[slot]).Atlas;
        if (slot == 0)
            WriteBars(atlas, sink, highlights: true);
        foreach (ref readonly var c in all)
        {
            if (c.Slot != slot || !c.Visible || c.Cell.Width == 0 || c.Sprite is not null)
                continue;
            // The ink's corners may have been moved and turned: the margin around them follows their edges.
            var right = c.BottomRight - c.BottomLeft;
            var up = c.TopLeft - c.BottomLeft;
            float width = right.Length(), height = up.Length();
            if (width < 1e-6f || height < 1e-6f)
                continue;
            float reach = padding * c.Size, texels = padding * GlyphAtlas.Size;
            var dx = right * (reach / width);
            var dy = up * (reach / height);
            float u = c.Cell.X + GlyphAtlas.Spread - texels + c.Cell.Layer * GlyphAtlas.LayerStep, v = c.Cell.Y + GlyphAtlas.Spread - texels;
            float u2 = u + c.Ink.X + 2 * texels, v2 = v + c.Ink.Y + 2 * texels;
            var cell = PackCell(c.Cell);
            sink.Quad(
                new(c.BottomLeft - dx - dy, c.ColorBottomLeft, new(u, v), cell), new(c.TopLeft - dx + dy, c.ColorTopLeft, new(u, v2), cell),
                new(c.TopRight + dx + dy, c.ColorTopRight, new(u2, v2), cell), new(c.BottomRight + dx - dy, c.ColorBottomRight, new(u2, v), cell));
        }
        if (slot == 0)
            WriteBars(atlas, sink, highlights: false);
        atlas.Flush();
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
            var uv = new Vector2(solid.X + solid.Width / 2f + solid.Layer * GlyphAtlas.LayerStep, solid.Y + solid.Height / 2f);
            var cell = PackCell(solid);
            float right = all[end].Right;
            sink.Quad(
                new(new(first.Left, low, 0), color, uv, cell), new(new(first.Left, high, 0), color, uv, cell),
                new(new(right, high, 0), color, uv, cell), new(new(right, low, 0), color, uv, cell));
            i = end;
        }
    }
}
