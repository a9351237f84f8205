/*
 * Turns a text into placed glyphs and lines, draws them, and finds carets, touched places and
 * selections. The constructor works in a fixed order: Split cuts letters and picks faces, Shape
 * fills in glyphs and widths, Break chooses the lines, and Close places the letters of each. If
 * there are too many lines, Shorten rebuilds the last one with room for dots. After that the
 * layout is only read, and Draw, Caret, IndexAt and Boxes agree only when given the same room and
 * align.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using Buffer = HarfBuzzSharp.Buffer;

namespace Host.Shell;

/// <summary>A text, shaped once and broken into lines for a width.</summary>
public sealed class Paragraph
{
    /// <summary>One letter as a reader sees it, marks and joined emoji included.</summary>
    struct Letter
    {
        /// <summary>
        /// Start and Length count UTF-16 units of Text; Glyph is the first index into glyphs and
        /// Glyphs their number. That number is 0 for a line end, or for a letter that was merged
        /// into its neighbour's glyph.
        /// </summary>
        public int Start, Length, Glyph, Glyphs;
        public float X, Width;
        public Face Face;
        public bool BreakAfter, Space, NewLine, Backwards;
    }

    /// <summary>
    /// From and To are indexes of letters, not of characters, and To is not included. Width leaves
    /// out spaces at the end.
    /// </summary>
    public readonly record struct Line(int From, int To, float Width);

    readonly Letter[] letters;
    readonly ushort[] glyphs;
    /// <summary>
    /// Measured from the X of the glyph's letter and not from the line, so letters can move to
    /// other lines without being shaped again.
    /// </summary>
    readonly SKPoint[] offsets;
    readonly List<Line> lines = [];
    readonly Paragraph dots;
    readonly TextStyle style;
    readonly Face main;

    public string Text { get; }
    public SKSize Size { get; private set; }
    public IReadOnlyList<Line> Lines => lines;
    public bool Shortened { get; private set; }

    public Paragraph(string text, TextStyle style, float width = float.PositiveInfinity, int most = int.MaxValue)
    {
        Text = text ?? "";
        this.style = style;
        main = Fonts.Main(style.Weight);
        letters = Split(Text, style.Weight);
        var shaped = new List<ushort>(Text.Length);
        var placed = new List<SKPoint>(Text.Length);
        for (int from = 0, to; from < letters.Length; from = to)
        {
            for (to = from + 1; to < letters.Length && Together(letters[from], letters[to]); to++) { }
            Shape(from, to, shaped, placed);
        }
        glyphs = [.. shaped];
        offsets = [.. placed];
        Break(width);
        if (lines.Count > most)
        {
            // Has no limit of width or lines, so it never needs dots of its own.
            dots = new Paragraph("…", style);
            Shorten(width, most);
        }
        float widest = 0;
        foreach (var line in lines) widest = Math.Max(widest, line.Width);
        // Rounded up to a hundredth, so that the answered width is not smaller than the widest
        // line: 120.123 becomes 120.13.
        Size = new SKSize(MathF.Ceiling(widest * 100) / 100, lines.Count * style.Line);
    }

    static Letter[] Split(string text, int weight)
    {
        var found = new List<Letter>(text.Length);
        for (int at = 0, length; at < text.Length; at += length)
        {
            // A text element holds a letter with its marks or a joined emoji. A carriage return
            // with its line feed is one element too, and so ends one line only.
            length = StringInfo.GetNextTextElementLength(text, at);
            var whole = text.AsSpan(at, length);
            Rune.DecodeFromUtf16(whole, out var first, out _);
            var picture = Letters.IsPicture(first, whole);
            var next = at + length;
            found.Add(new Letter
            {
                Start = at, Length = length,
                Face = Fonts.For(whole, weight, picture),
                Space = whole[0] is ' ' or '\t',
                NewLine = whole[0] is '\n' or '\r',
                Backwards = Letters.IsRightToLeft(whole[0]),
                BreakAfter = next < text.Length && Letters.MayBreak(text[next - 1], text[next], picture),
            });
        }
        var result = found.ToArray();
        // A space behind a right-to-left letter takes the direction of the letter after it. This
        // keeps the words of one right-to-left phrase in a single stretch when Close reverses it.
        for (var i = 1; i < result.Length - 1; i++)
            if (result[i].Space && result[i - 1].Backwards) result[i].Backwards = result[i + 1].Backwards;
        return result;
    }

    /// <summary>
    /// Thai is kept apart even within one face, because Shape lets the buffer guess a single script
    /// for the whole run.
    /// </summary>
    bool Together(in Letter a, in Letter b) =>
        a.Face == b.Face && a.Backwards == b.Backwards && !a.NewLine && !b.NewLine && Letters.IsThai(Text[a.Start]) == Letters.IsThai(Text[b.Start]);

    void Shape(int from, int to, List<ushort> shaped, List<SKPoint> placed)
    {
        if (letters[from].NewLine) return;
        var face = letters[from].Face;
        using var buffer = new Buffer();
        var start = letters[from].Start;
        buffer.AddUtf16(Text.AsSpan(start, letters[to - 1].Start + letters[to - 1].Length - start));
        buffer.GuessSegmentProperties();
        // Set after the guess, which would otherwise decide the direction itself.
        buffer.Direction = letters[from].Backwards ? Direction.RightToLeft : Direction.LeftToRight;
        face.Shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        // Brings font units to the size of the text: at size 20 with 1000 units, an advance of 500
        // becomes 10.
        var unit = style.Size / face.Units;
        // Right-to-left glyphs come in the order seen from the left, so the last letter of the run
        // is met first.
        var letter = letters[from].Backwards ? to - 1 : from;
        for (var i = 0; i < infos.Length; i++)
        {
            // Clusters count from the start of the run, so start is added to get places in Text.
            // The two loops below then walk to the letter that holds the place, in either
            // direction.
            var at = (int)infos[i].Cluster + start;
            while (letter > from && at < letters[letter].Start) letter--;
            while (letter < to - 1 && at >= letters[letter].Start + letters[letter].Length) letter++;
            // By reference, because Letter is a struct and changes to a copy would be lost.
            ref var mine = ref letters[letter];
            if (mine.Glyphs++ == 0) mine.Glyph = shaped.Count;
            shaped.Add((ushort)infos[i].Codepoint);
            // Glyphs of one letter follow each other by the width gathered so far. The vertical
            // offset is turned round because fonts count upwards and the canvas downwards.
            placed.Add(new SKPoint(mine.Width + places[i].XOffset * unit, -places[i].YOffset * unit));
            mine.Width += places[i].XAdvance * unit;
        }
    }

    void Break(float width)
    {
        // lastBreak is the letter that would open the next line, and atBreak is the width used
        // before it.
        int start = 0, lastBreak = -1;
        float used = 0, atBreak = 0;
        for (var i = 0; i < letters.Length; i++)
        {
            if (letters[i].NewLine)
            {
                Close(start, i);
                start = i + 1;
                used = 0;
                lastBreak = -1;
                continue;
            }
            // Spaces may hang over the edge. A line keeps at least one letter however narrow the
            // width is, so the text always moves on.
            if (used + letters[i].Width > width + 0.01f && !letters[i].Space && i > start)
            {
                // Without a fair place the line is cut before this letter. With one at 60 and 95
                // used of 100, the line closes at 60 and the next begins with 35 already used.
                var cut = lastBreak > start ? lastBreak : i;
                Close(start, cut);
                used = cut == i ? 0 : used - atBreak;
                start = cut;
                lastBreak = -1;
            }
            used += letters[i].Width;
            if (!letters[i].BreakAfter) continue;
            lastBreak = i + 1;
            atBreak = used;
        }
        // Runs even when nothing is left, so an empty text has one line, and a text that ends with
        // a line end has an empty last one. Caret and IndexAt rely on there being a line.
        Close(start, letters.Length);
    }

    /// <summary>
    /// Places letters from left to right but each right-to-left stretch from its end: a, b and then
    /// the stretch C, D, E stand as a b E D C.
    /// </summary>
    void Close(int from, int to)
    {
        float x = 0, width = 0;
        for (var i = from; i < to;)
        {
            var end = i + 1;
            if (letters[i].Backwards)
            {
                while (end < to && letters[end].Backwards) end++;
                for (var j = end - 1; j >= i; j--) Put(j);
            }
            else Put(i);
            i = end;
        }
        lines.Add(new Line(from, to, width));

        void Put(int i)
        {
            letters[i].X = x;
            x += letters[i].Width;
            // Spaces move x but don't widen the line by themselves, so those at the end don't
            // disturb centring.
            if (!letters[i].Space) width = x;
        }
    }

    /// <summary>
    /// Needs more lines than most, and most of at least 1, since the last line kept is the one
    /// rebuilt.
    /// </summary>
    void Shorten(float width, int most)
    {
        Shortened = true;
        lines.RemoveRange(most, lines.Count - most);
        var from = lines[^1].From;
        var room = width - dots.Size.Width;
        float used = 0;
        // Fills the line afresh by letters, past its old end and into the middle of a word if
        // there is room. With a width of 100 and dots of 12, letters up to 88 fit. Spaces before
        // the dots are then dropped.
        var to = from;
        while (to < letters.Length && !letters[to].NewLine && used + letters[to].Width <= room) used += letters[to++].Width;
        while (to > from && letters[to - 1].Space) to--;
        lines.RemoveAt(lines.Count - 1);
        Close(from, to);
        // The dots count as part of the width, so alignment treats them as text and Draw finds
        // their place from the right end.
        lines[^1] = lines[^1] with { Width = lines[^1].Width + dots.Size.Width };
    }

    /// <summary>
    /// Centres the main face in the line: with line height 30, size 20, ascent 1 and descent 0.25
    /// it is 2.5 + 20 = 22.5. Letters from other faces share this baseline.
    /// </summary>
    float Baseline(int line) => line * style.Line + (style.Line - (main.Ascent + main.Descent) * style.Size) / 2 + main.Ascent * style.Size;

    static float Start(Align align, float room, float width) => align switch { Align.Centre => (room - width) / 2, Align.End => room - width, _ => 0 };

    public void Draw(SKCanvas canvas, SKPoint at, float room, Align align, SKPaint paint)
    {
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            var x = at.X + Start(align, room, line.Width);
            var y = at.Y + Baseline(i);
            // Skips lines outside the clip, with some slack for glyphs that reach beyond their
            // line.
            if (canvas.QuickReject(new SKRect(x - 4, y - style.Line, x + line.Width + 4, y + style.Line))) continue;
            DrawLine(canvas, line, x, y, paint);
            if (Shortened && i == lines.Count - 1) dots.DrawLine(canvas, dots.lines[0], x + line.Width - dots.Size.Width, y, paint);
        }
    }

    void DrawLine(SKCanvas canvas, Line line, float x, float y, SKPaint paint)
    {
        using var builder = new SKTextBlobBuilder();
        var any = false;
        for (int from = line.From, to; from < line.To; from = to)
        {
            // The builder needs the number of glyphs before they are written, so neighbours of the
            // same face are counted first.
            var count = letters[from].Glyphs;
            for (to = from + 1; to < line.To && letters[to].Face == letters[from].Face; to++) count += letters[to].Glyphs;
            if (count == 0) continue;
            any = true;
            var run = builder.AllocatePositionedRun(letters[from].Face.At(style.Size), count);
            var ids = run.Glyphs;
            var points = run.Positions;
            var n = 0;
            for (var i = from; i < to; i++)
                for (var g = letters[i].Glyph; g < letters[i].Glyph + letters[i].Glyphs; g++, n++)
                {
                    ids[n] = glyphs[g];
                    points[n] = new SKPoint(letters[i].X + offsets[g].X, offsets[g].Y);
                }
        }
        if (!any) return;
        using var blob = builder.Build();
        canvas.DrawText(blob, x, y, paint);
    }

    /// <summary>
    /// A place where two lines meet belongs to the later one: with lines starting at 0 and 6, index
    /// 5 is on the first and 6 on the second.
    /// </summary>
    int LineOf(int index)
    {
        for (var i = 0; i < lines.Count - 1; i++)
            if (index < StartOf(lines[i + 1].From)) return i;
        return lines.Count - 1;
    }

    /// <summary>
    /// Also takes the index just past the last letter, which a line may start with, and answers the
    /// end of the text.
    /// </summary>
    int StartOf(int letter) => letter < letters.Length ? letters[letter].Start : Text.Length;

    /// <summary>Where the caret stands before the given place of the text.</summary>
    public SKRect Caret(int index, float room = 0, Align align = Align.Start)
    {
        var n = LineOf(index);
        var line = lines[n];
        var x = Start(align, room, line.Width);
        float at = 0;
        for (var i = line.From; i < line.To; i++)
        {
            var letter = letters[i];
            // Stops at the first letter that starts at or after the index and takes the edge where
            // reading enters it, the right one for right-to-left. An index inside a joined letter
            // therefore lands behind that letter.
            if (index <= letter.Start)
            {
                at = letter.Backwards ? letter.X + letter.Width : letter.X;
                break;
            }
            at = letter.Backwards ? letter.X : letter.X + letter.Width;
        }
        return SKRect.Create(x + at, n * style.Line, 0, style.Line);
    }

    /// <summary>The place of the text nearest to a point.</summary>
    public int IndexAt(SKPoint point, float room = 0, Align align = Align.Start)
    {
        // Points above or below the text count for the first or last line.
        var n = Math.Clamp((int)(point.Y / style.Line), 0, lines.Count - 1);
        var line = lines[n];
        var x = point.X - Start(align, room, line.Width);
        var best = StartOf(line.From);
        var near = float.PositiveInfinity;
        for (var i = line.From; i < line.To; i++)
        {
            var letter = letters[i];
            Try(letter.Start, letter.Backwards ? letter.X + letter.Width : letter.X);
            // The end of a wrapped line is not offered, because that index is also the start of
            // the next line and Caret would show it there. Before a line end, and on the last
            // line, it is a place of its own.
            if (i < line.To - 1 || n == lines.Count - 1 || letters[line.To].NewLine)
                Try(letter.Start + letter.Length, letter.Backwards ? letter.X : letter.X + letter.Width);
        }
        return best;

        void Try(int index, float at)
        {
            if (Math.Abs(x - at) >= near) return;
            near = Math.Abs(x - at);
            best = index;
        }
    }

    /// <summary>The boxes behind a selected stretch of the text.</summary>
    public IEnumerable<SKRect> Boxes(int from, int to, float room = 0, Align align = Align.Start)
    {
        for (var n = 0; n < lines.Count; n++)
        {
            var line = lines[n];
            // These start the wrong way round, so a line without a selected letter yields no box.
            float left = float.PositiveInfinity, right = float.NegativeInfinity;
            for (var i = line.From; i < line.To; i++)
            {
                // A letter belongs to the selection if its start does; to is not included. One box
                // spans from the leftmost to the rightmost of them.
                if (letters[i].Start < from || letters[i].Start >= to) continue;
                left = Math.Min(left, letters[i].X);
                right = Math.Max(right, letters[i].X + letters[i].Width);
            }
            var x = Start(align, room, line.Width);
            if (right > left) yield return new SKRect(x + left, n * style.Line, x + right, (n + 1) * style.Line);
        }
    }
}
