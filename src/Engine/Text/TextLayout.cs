/*
 * Measures shaped items, breaks them into lines and places them as characters with corners, line
 * numbers and atlas cells. Read has to come first: it sets font and settings and fills items and
 * styles, which the later steps only look up. PreferredWidth, PreferredHeight and FindSize all go
 * through BreakLines, which overwrites the shared list of broken lines, so Arrange breaks anew at
 * the final size before Place reads it. Place then fills the public characters, lines and links
 * and sets the ellipsis. Heights grow upwards: the first baseline is zero while breaking, and
 * later lines normally have lower ones.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Places the characters of a text in a rectangle. Needs no scene, canvas or graphics device.
/// <see cref="Read"/> when the text or its fonts have changed, then measure or <see cref="Arrange"/>.
/// </summary>
public sealed partial class TextLayout
{
    /// <summary>A shaped glyph with lengths in parts of the font size.</summary>
    struct Item
    {
        /// <summary>
        /// Index is the first char in the source text, tags included, and Code is the code point
        /// after any change of case.
        /// </summary>
        public int Index, Code;
        /// <summary>
        /// Length counts chars of the source text: 2 for a surrogate pair, 0 for a second glyph of
        /// one character. Slot and Style are indices into slots and styles.
        /// </summary>
        public short Length, Slot, Style;
        public ushort Glyph;
        /// <summary>
        /// MayBreak allows a line to start with this item. InWord marks such a place as the weaker
        /// kind, which BreakLines passes over when a better one is near.
        /// </summary>
        public bool Heavy, Mark, Blank, Feed, MayBreak, InWord;
        public float Advance, X, Y;
        /// <summary>
        /// Null until the item is shaped; an item that has one beforehand is skipped by Shape.
        /// </summary>
        public FontFace Face;
        public TextSprite Sprite;
    }

    const int Ellipsis = 0x2026;

    readonly List<Item> items = [];
    /// <summary>
    /// One entry per change of look, in the order of the text. Items point in by index, so entries
    /// must stay where they are until the next Read.
    /// </summary>
    readonly List<MarkupState> styles = [];
    readonly List<string> linkIds = [];
    /// <summary>
    /// Tags not closed yet, each with the state from before it opened.
    /// </summary>
    readonly List<(MarkupState State, string Name)> open = [];
    /// <summary>
    /// Scratch lines of the last BreakLines, which count items, and the finished lines of Place,
    /// which count characters.
    /// </summary>
    readonly List<TextLine> broken = [], lines = [];
    readonly List<TextCharacter> characters = [];
    readonly List<TextLink> links = [];
    readonly List<EngineObject> slots = [];

    FontAsset font;
    TextSettings settings;
    /// <summary>
    /// Measured sizes for repeated queries. A width of -1 or a wrapped height of 0 means "not
    /// measured".
    /// </summary>
    float oneLineWidth = -1, oneLineSize;
    (float Width, float Size, float Height) wrapped;

    /// <summary>Filled by <see cref="Arrange"/>. Positions may be changed before the drawing is made.</summary>
    public Span<TextCharacter> Characters => CollectionsMarshal.AsSpan(characters);

    public IReadOnlyList<TextLine> Lines => lines;

    public IReadOnlyList<TextLink> Links => links;

    /// <summary>The fonts and sprite assets that the text needs, its own font first.</summary>
    public IReadOnlyList<EngineObject> Slots => slots;

    /// <summary>Units a font size counts for: a tenth in the scene.</summary>
    public float Scale = 1;

    /// <summary>The font size in use, in units: another than set when it is found automatically.</summary>
    public float Size { get; private set; }

    /// <summary>Height of the capitals of the text's own font, as a part of the size.</summary>
    public float CapHeight => font.Face.CapHeight;

    /// <summary>Place of an ellipsis that was put in, else -1.</summary>
    public int EllipsisAt { get; private set; } = -1;

    /// <summary>Some of the text was cut off or reaches out of its rectangle.</summary>
    public bool Overflows { get; private set; }

    /// <summary>What the visible lines take up.</summary>
    public Vector2 ContentSize { get; private set; }

    /// <summary>Takes in text, tags and fonts.</summary>
    public void Read(TextSettings from)
    {
        // Kept for the later steps, which take wrapping, margins, spacing and overflow from it.
        settings = from;
        font = from.Font == null ? FontAsset.Default : from.Font;
        items.Clear();
        styles.Clear();
        linkIds.Clear();
        open.Clear();
        slots.Clear();
        // The own font takes slot 0 before Parse can add sprite sheets; sprites without an owner
        // also point there.
        slots.Add(font);
        // The kept measurements are checked against size and width alone, not against the text, so
        // new content has to drop them.
        oneLineWidth = -1;
        wrapped = default;
        hasBars = false;
        Parse(from.Text ?? "");
        Shape();
        // Comes last: Shape holds a span over items, and the recorded runs use the indices from
        // before the swap.
        TakeReshaped();
    }

    /// <summary>Width that the text takes with no line wrapped.</summary>
    public float PreferredWidth
    {
        get
        {
            // With automatic size, the wish is measured at the largest size allowed, since the
            // size finally used depends on the rectangle.
            float size = (settings.AutoSize ? settings.LargestSize : settings.Size) * Scale;
            if (oneLineWidth < 0 || oneLineSize != size)
            {
                // At infinite width, feeds are the one thing that ends a line.
                BreakLines(float.PositiveInfinity, size);
                oneLineWidth = Widest();
                oneLineSize = size;
            }
            return oneLineWidth;
        }
    }

    /// <summary>Height that the text takes with lines that wide.</summary>
    public float PreferredHeight(float width)
    {
        float size = (settings.AutoSize ? settings.LargestSize : settings.Size) * Scale;
        // Without wrapping the width has no effect, and one value for it lets the kept result
        // serve for every width asked.
        if (!settings.Wrap)
            width = float.PositiveInfinity;
        // A text without lines has height 0 and is measured again at each call, which costs little
        // with no items.
        if (wrapped.Height == 0 || wrapped.Width != width || wrapped.Size != size)
        {
            BreakLines(width, size);
            wrapped = (width, size, BlockHeight(broken.Count));
        }
        return wrapped.Height;
    }

    /// <summary>Places everything in the rectangle, whose margins still count.</summary>
    public void Arrange(Rect rect)
    {
        var m = settings.Margin;
        // X is the left margin, Y the top, Z the right and W the bottom one. The rectangle's Y is
        // its lower edge, hence W is added there.
        rect = new(rect.X + m.X, rect.Y + m.W, rect.Width - m.X - m.Z, rect.Height - m.Y - m.W);
        float width = settings.Wrap ? Math.Max(rect.Width, 0) : float.PositiveInfinity;
        Size = settings.AutoSize ? FindSize(width, rect) : settings.Size * Scale;
        // Needed even after FindSize, whose last trial may have been at a size that didn't fit.
        BreakLines(width, Size);

        int shown = Math.Min(broken.Count, Math.Max(settings.MaxVisibleLines, 0));
        bool cut = settings.Overflow != TextOverflow.Overflow;
        // Drops whole lines from the end until the rest fits, but keeps one even if that is too
        // high. The slack of a fiftieth of the size absorbs small overhangs.
        if (cut)
            while (shown > 1 && BlockHeight(shown) > rect.Height + Size * 0.02f)
                shown--;
        // In overflow mode lines stay and merely reach out, so the height is compared as well.
        // Place may still set this for lines that are too wide.
        Overflows = shown < broken.Count || !cut && BlockHeight(broken.Count) > rect.Height + Size * 0.02f;
        Place(rect, shown, cut);
    }

    float FindSize(float width, Rect rect)
    {
        bool Fits(float size)
        {
            BreakLines(width, size);
            // A size fits when height and width do and no word had to be torn. The slack is for
            // rounding.
            return BlockHeight(broken.Count) <= rect.Height + size * 0.001f && Widest() <= rect.Width + size * 0.001f && !brokeInWord;
        }

        // A largest size below the smallest is raised to it, so the search range can't be
        // negative.
        float low = settings.SmallestSize * Scale, high = Math.Max(settings.LargestSize * Scale, low);
        if (Fits(high))
            return high;
        // Halves the range until it is a quarter unit or less. From 10 to 40 at Scale 1 that takes
        // seven steps, as 30 / 128 is about 0.23. It takes for granted that below a size that
        // fits, smaller ones fit too.
        while (high - low > 0.25f * Scale)
        {
            float middle = (low + high) / 2;
            if (Fits(middle))
                low = middle;
            else
                high = middle;
        }
        // The largest size found to fit, or the smallest allowed when no trial did.
        return low;
    }

    float Widest()
    {
        float widest = 0;
        // Line widths leave out blanks at the end as well as the indent, so the indent is added
        // back.
        foreach (ref readonly var line in CollectionsMarshal.AsSpan(broken))
            widest = Math.Max(widest, line.Width + line.Left);
        return widest;
    }

    /// <summary>From the first line's top to the lowest line's bottom.</summary>
    float BlockHeight(int count)
    {
        if (count == 0 || broken.Count == 0)
            return 0;
        // Looks at each line, since a raised or small last line may end above the one before. With
        // ascent 18, a second baseline at -24 and descent 4, the height is 18 + 28 = 46. The count
        // must not exceed the broken lines.
        float lowest = float.MaxValue, top = broken[0].Ascent;
        for (int i = 0; i < count; i++)
            lowest = Math.Min(lowest, broken[i].Baseline - broken[i].Descent);
        return top - lowest;
    }

    /// <summary>
    /// A size from a tag replaces the text's size and still needs Scale; the given size already
    /// includes it. The factor applies to both.
    /// </summary>
    float SizeOf(in MarkupState style, float size) => (style.Size > 0 ? style.Size * Scale : size) * style.SizeFactor;

    float AdvanceOf(in Item item, in MarkupState style, float size)
    {
        if (item.Feed)
            return 0;
        float em = SizeOf(style, size);
        // Marks get neither spacing nor the fixed width, or they would drift off their letter.
        if (item.Mark)
            return item.Advance * em;
        float extra = settings.CharacterSpacing;
        if (item.Blank)
            extra += settings.WordSpacing;
        // Character and word spacing count in hundredths of the size: 5 at size 20 adds 1. A fixed
        // width replaces the glyph's own advance, and spacing still comes on top.
        return (style.Mono > 0 ? style.Mono * em : item.Advance * em) + extra * em / 100 + style.Spacing * em;
    }

    /// <summary>
    /// brokeInWord tells of the last BreakLines and makes FindSize reject that size. hasBars is set
    /// while parsing.
    /// </summary>
    bool brokeInWord, hasBars;

    /// <summary>Lines with their widths and baselines, the first baseline at zero. Indices count items.</summary>
    void BreakLines(float width, float size)
    {
        broken.Clear();
        brokeInWord = false;
        var all = CollectionsMarshal.AsSpan(items);
        var looks = CollectionsMarshal.AsSpan(styles);
        // A little more than asked, so that a width measured from this same text doesn't wrap its
        // last word through rounding.
        float room = width + size * 0.002f;
        int start = 0, chance = -1;
        bool chanceIsBlank = false;
        float indent = all.Length > 0 ? Indent(looks[all[0].Style], size, first: true) : 0;
        // The pen runs over blanks, inked stops at the last visible item. Lines are measured by
        // inked, so blanks at their end don't count.
        float pen = indent, inked = indent, inkedAtChance = 0;

        for (int i = 0; i < all.Length; i++)
        {
            ref readonly var item = ref all[i];
            ref readonly var look = ref looks[item.Style];
            if (item.Feed)
            {
                // The feed belongs to the line that it ends, so the next line starts behind it.
                End(i + 1, inked, hard: true);
                continue;
            }
            float advance = AdvanceOf(item, look, size);
            // Within a word only when nothing better stands in the line's second half.
            if (item.MayBreak && i > start && !(item.InWord && chance > start && chanceIsBlank && inkedAtChance > width * 0.55f))
            {
                // A break here puts item i first on the next line. With width 100 and a blank's
                // chance at ink 60, a chance within a word is passed over; with that chance at 40
                // it is taken.
                chance = i;
                inkedAtChance = inked;
                chanceIsBlank = !item.InWord;
            }
            // Blanks don't cause a break and may hang over the edge. The first item of a line is
            // placed however wide it is, otherwise the loop would not get on.
            if (!item.Blank && pen + advance > room && i > start)
            {
                if (chance > start)
                {
                    // Goes back to the chance and steps one further back for the loop's own
                    // increment. The items behind it are then measured again on the new line.
                    i = chance;
                    End(i, inkedAtChance, hard: false);
                    i--;
                    continue;
                }
                // No chance in this line, so the cut falls before the present item, moved back so
                // that marks stay with their base. If that leads to the line's start, the item is
                // placed although it is too wide.
                int at = i;
                while (at > start && all[at].Mark)
                    at--;
                if (at > start)
                {
                    // A word longer than a line.
                    brokeInWord = true;
                    // The ink up to the cut: what the items moved to the next line had added is
                    // taken off again.
                    float until = inked;
                    for (int back = i - 1; back >= at; back--)
                        until -= AdvanceOf(all[back], looks[all[back].Style], size);
                    i = at;
                    End(i, until, hard: false);
                    i--;
                    continue;
                }
            }
            pen += advance;
            if (!item.Blank)
                inked = pen;
        }
        // Text that ends with a feed gets one more, empty line. Text without items gets no line.
        if (start < all.Length || all.Length > 0 && all[^1].Feed)
            End(all.Length, inked, hard: true);

        // Closes the line from start up to, not including, next, works out its heights and resets
        // the pen for the following line. hard tells that a feed or the end of the text closed it,
        // not the width.
        void End(int next, float reach, bool hard)
        {
            // Fetched again because a local function can't capture the spans of the method around
            // it.
            var all = CollectionsMarshal.AsSpan(items);
            var looks = CollectionsMarshal.AsSpan(styles);
            var face = font.Face;
            float ascent = 0, descent = 0, fixedHeight = -1, tallest = 0;
            short last = -1;
            for (int i = start; i < next; i++)
            {
                // Heights depend on the style alone, so neighbours of one style are looked at
                // once.
                if (all[i].Style == last)
                    continue;
                last = all[i].Style;
                ref readonly var look = ref looks[last];
                float em = SizeOf(look, size);
                tallest = Math.Max(tallest, em);
                // Metrics are those of the text's own font, even for glyphs of another. The rise
                // counts in the base size: raised text makes the line higher above and shallower
                // below.
                ascent = Math.Max(ascent, face.Ascent * em + look.Rise * size);
                descent = Math.Max(descent, face.Descent * em - look.Rise * size);
                // With several line heights in one line, the last counts.
                if (look.LineHeight > 0)
                    fixedHeight = look.LineHeight * size;
            }
            // An empty line has no item to measure and takes the base size.
            if (tallest == 0)
            {
                tallest = size;
                ascent = face.Ascent * size;
                descent = face.Descent * size;
            }
            float baseline = 0;
            if (broken.Count > 0)
            {
                var above = broken[^1];
                // From baseline to baseline: the upper line's descent, this line's ascent and the
                // gap. At size 20 with 0.2, 0.9 and 0.1 that is 4 + 18 + 2 = 24. A fixed line
                // height replaces the sum, while line spacing still adds to it.
                float step = fixedHeight > 0 ? fixedHeight : above.Descent + ascent + face.LineGap * tallest;
                baseline = above.Baseline - step - settings.LineSpacing * tallest / 100;
                // Paragraph spacing comes after a feed, not after a wrapped line.
                if (above.Count > 0 && all[above.Last].Feed)
                    baseline -= settings.ParagraphSpacing * tallest / 100;
            }
            broken.Add(new() { First = start, Count = next - start, Left = indent, Width = Math.Max(reach - indent, 0), Baseline = baseline, Ascent = ascent, Descent = descent });
            start = next;
            chance = -1;
            // The line indent applies after a hard end, the plain indent to wrapped lines too.
            indent = next < all.Length ? Indent(looks[all[next].Style], size, hard) : 0;
            pen = inked = indent;
        }
    }

    static float Indent(in MarkupState look, float size, bool first) => (look.Indent + (first ? look.LineIndent : 0)) * size;

    void Place(Rect rect, int shown, bool cut)
    {
        characters.Clear();
        links.Clear();
        lines.Clear();
        EllipsisAt = -1;
        ContentSize = default;
        // The results are already cleared, so a text without lines leaves nothing of the one
        // before.
        if (broken.Count == 0 || shown == 0)
            return;
        float height = BlockHeight(shown), ascent = broken[0].Ascent;
        // The height of the first baseline; the other lines hang below it. Middle, with Y 0,
        // height 100, a block of 40 and ascent 18, gives 50 + 20 - 18 = 52. Capline centres the
        // first line's capitals, and the default puts the first baseline itself at the centre.
        float top = settings.Anchor switch
        {
            TextAnchor.Top => rect.Top - ascent,
            TextAnchor.Middle => rect.Y + rect.Height / 2 + height / 2 - ascent,
            TextAnchor.Bottom => rect.Y + height - ascent,
            TextAnchor.Capline => rect.Y + rect.Height / 2 - font.Face.CapHeight * Size / 2,
            _ => rect.Y + rect.Height / 2,
        };

        float widest = 0;
        for (int n = 0; n < shown; n++)
        {
            var line = broken[n];
            bool tooWide = line.Width + line.Left > rect.Width + Size * 0.02f;
            // A line is shortened when it is too wide itself, or when it is the last one shown and
            // lines after it were dropped, so that an ellipsis can stand there.
            bool hidesMore = cut && (tooWide || n == shown - 1 && shown < broken.Count);
            Overflows |= hidesMore || tooWide;
            lines.Add(PlaceLine(n, line, rect, top + line.Baseline, hidesMore));
            widest = Math.Max(widest, lines[n].Width);
        }
        ContentSize = new(widest, height);

        // Characters past the limit keep their places and are just hidden, so showing a text bit
        // by bit doesn't move it.
        var all = Characters;
        for (int i = Math.Max(settings.MaxVisibleCharacters, 0); i < all.Length; i++)
            all[i].Visible = false;
        CollectLinks();
    }

    /// <summary>
    /// Turns one broken line into characters: shortens it if asked, aligns it and puts its items
    /// one by one from left to right.
    /// </summary>
    TextLine PlaceLine(int number, TextLine line, Rect rect, float baseline, bool hidesMore)
    {
        var all = CollectionsMarshal.AsSpan(items);
        var looks = CollectionsMarshal.AsSpan(styles);
        int end = line.First + line.Count, first = characters.Count;
        float width = line.Width;
        bool dots = false;
        Item dot = default;
        if (hidesMore)
        {
            float room = rect.Width - line.Left, used = 0;
            short style = all.Length > 0 ? all[line.First].Style : (short)0;
            if (settings.Overflow == TextOverflow.Ellipsis)
            {
                dots = true;
                dot = EllipsisItem(style);
                // The ellipsis gets its room first, measured in the look of the line's first item.
                room -= AdvanceOf(dot, looks[style], Size);
            }
            int keep = line.First;
            for (int i = line.First; i < end && !all[i].Feed; i++)
            {
                float advance = AdvanceOf(all[i], looks[all[i].Style], Size);
                // A blank that doesn't fit doesn't stop the count; it is taken off below if
                // nothing follows it.
                if (used + advance > room + Size * 0.001f && !all[i].Blank)
                    break;
                used += advance;
                // The cut moves on just where no mark follows, so a letter and its marks are kept
                // or dropped together.
                if (i + 1 >= end || !all[i + 1].Mark)
                    keep = i + 1;
            }
            // Without this the ellipsis would stand apart from the last word.
            while (keep > line.First && (all[keep - 1].Blank || all[keep - 1].Feed))
                keep--;
            end = keep;
            width = 0;
            for (int i = line.First; i < end; i++)
                width += AdvanceOf(all[i], looks[all[i].Style], Size);
            if (dots)
            {
                // It looks like the letter that it follows.
                if (end > line.First && all[end - 1].Style != style)
                    dot = EllipsisItem(all[end - 1].Style);
                width += AdvanceOf(dot, looks[dot.Style], Size);
            }
        }

        var align = settings.Align;
        // The line's first item decides for the whole line. Tag values are one higher than
        // TextAlign, with 0 for the text's setting.
        if (line.Count > 0 && looks[all[line.First].Style].Align is > 0 and var own)
            align = (TextAlign)(own - 1);
        float spare = rect.Width - line.Left - width, stretch = 0;
        // Stretches wrapped lines only: the last line of the text, one ended by a feed and a
        // shortened one keep their natural width.
        if (align == TextAlign.Justified && !hidesMore && spare > 0 && end < all.Length && !all[end - 1].Feed)
        {
            int gaps = 0;
            // Blanks at the end of the line don't count, or the last word would miss the right
            // edge. A spare width of 12 over 3 gaps gives 4 each.
            for (int i = line.First; i < end; i++)
                if (all[i].Blank && HasInkAfter(all, i, end))
                    gaps++;
            stretch = gaps > 0 ? spare / gaps : 0;
        }
        float pen = rect.X + line.Left + align switch
        {
            TextAlign.Center => spare / 2,
            TextAlign.Right => spare,
            _ => 0,
        };
        float left = pen;

        for (int i = line.First; i < end; i++)
        {
            Put(all[i], looks[all[i].Style], ref pen, baseline, number);
            if (stretch > 0 && all[i].Blank)
            {
                // The blank's right side moves along, so its area has no hole where a click could
                // miss.
                pen += stretch;
                CollectionsMarshal.AsSpan(characters)[^1].Right = pen;
            }
        }
        if (dots)
        {
            // The ellipsis points at the first item that it hides, or past the text when nothing
            // follows.
            dot.Index = end < all.Length ? all[end].Index : settings.Text.Length;
            EllipsisAt = characters.Count;
            Put(dot, looks[dot.Style], ref pen, baseline, number);
        }
        // First and Count change meaning here, from items to placed characters, and the baseline
        // is now in the rectangle's space.
        return line with { First = first, Count = characters.Count - first, Left = left, Width = width, Baseline = baseline };
    }

    static bool HasInkAfter(ReadOnlySpan<Item> all, int at, int end)
    {
        for (int i = at + 1; i < end; i++)
            if (!all[i].Blank && !all[i].Feed)
                return true;
        return false;
    }

    Item EllipsisItem(short style)
    {
        // Made after shaping, so glyph and advance come straight from the face. SlotOf may add a
        // font here, so Slots can still grow during Arrange.
        var owner = font.For(Ellipsis);
        owner = owner is null ? font : owner;
        var face = owner.Family.Face(WeightOf(styles[style], owner), out bool heavy);
        ushort glyph = face.Glyph(Ellipsis);
        return new()
        {
            Code = Ellipsis, Style = style, Glyph = glyph, Face = face, Heavy = heavy, Slot = SlotOf(owner),
            Advance = face.Font.GetHorizontalGlyphAdvance(glyph) * face.Unit,
        };
    }

    /// <summary>
    /// Adds one character and moves the pen by its advance. The corners follow the drawn box, while
    /// Left and Right follow the advance and leave no gaps between neighbours.
    /// </summary>
    void Put(in Item item, in MarkupState look, ref float pen, float baseline, int line)
    {
        float em = SizeOf(look, Size);
        float advance = AdvanceOf(item, look, Size);
        characters.Add(default);
        // Written in place; the reference holds because nothing more is added to the list within
        // this call.
        ref var c = ref CollectionsMarshal.AsSpan(characters)[^1];
        c.Index = item.Index;
        c.Length = item.Length;
        c.Code = item.Code;
        c.Line = line;
        c.IsLineFeed = item.Feed;
        c.IsMark = item.Mark;
        c.Left = pen;
        c.Right = pen + advance;
        c.Baseline = baseline;
        c.Size = em;
        c.Slot = item.Slot;
        c.Style = item.Style;

        float x, y, width, height;
        if (item.Sprite is { } sprite)
        {
            x = pen;
            y = baseline + look.Rise * Size + sprite.Bottom * em;
            width = sprite.Width * em;
            height = sprite.Height * em;
            // Centres the picture in its advance.
            x += (advance - width) / 2;
            c.Sprite = sprite;
            // The placeholder for a missing picture has no owner: it takes up room but isn't
            // drawn.
            c.Visible = width > 0 && sprite.Owner is not null;
            c.BearingY = (sprite.Bottom + sprite.Height) * font.SamplingSize;
            c.Height = sprite.Height * font.SamplingSize;
        }
        else if (item.Blank || item.Feed || item.Glyph == 0 && item.Code < 32)
        {
            // Blanks and feeds get a box as high as a capital but stay invisible, as Visible is
            // false by default.
            x = pen;
            y = baseline + look.Rise * Size;
            width = advance;
            height = font.Face.CapHeight * em;
        }
        else
        {
            var box = item.Face.Box(item.Glyph);
            float extra = item.Heavy ? GlyphAtlas.Heavier : 0;
            // A heavy glyph is larger by extra on each side, so its corner moves out by that much
            // and the letter stays in place.
            x = pen + (item.X + box.Left - extra) * em;
            // With a fixed width the glyph sits in the middle of its cell: half the difference
            // goes to its left.
            if (look.Mono > 0)
                x += (look.Mono - item.Advance) * em / 2;
            y = baseline + look.Rise * Size + (item.Y + box.Top - box.Height - extra) * em;
            width = (box.Width + 2 * extra) * em;
            height = (box.Height + 2 * extra) * em;
            c.Visible = box.Width > 0 && box.Height > 0;
            c.Ink = new Vector2(box.Width + 2 * extra, box.Height + 2 * extra) * GlyphAtlas.Size;
            // Glyphs without ink don't ask for a cell. The cast holds because glyph items get
            // their slot from a FontAsset, in ShapeRun or EllipsisItem.
            if (c.Visible)
                c.Cell = ((FontAsset)slots[item.Slot]).Atlas.Get(item.Face, item.Glyph, item.Heavy);
            float sampling = 65.125f / item.Face.CapHeight;
            c.BearingY = box.Top * sampling;
            c.Height = box.Height * sampling;
        }
        c.BottomLeft = new(x, y, 0);
        c.TopLeft = new(x, y + height, 0);
        c.TopRight = new(x + width, y + height, 0);
        c.BottomRight = new(x + width, y, 0);
        if ((look.Style & TextStyle.Italic) != 0 && c.Sprite is null)
        {
            const float Slant = 0.2f;
            // Slants about the baseline: a corner 10 above it moves right by 2, one 5 below moves
            // left by 1. Advances don't change, and pictures stay upright.
            float low = (y - baseline) * Slant, high = (y + height - baseline) * Slant;
            c.BottomLeft.X += low;
            c.BottomRight.X += low;
            c.TopLeft.X += high;
            c.TopRight.X += high;
        }
        pen += advance;
    }

    void CollectLinks()
    {
        var all = Characters;
        int open = 0;
        for (int i = 0; i < all.Length; i++)
        {
            int link = styles[all[i].Style].Link;
            // A new number starts a new link, and 0 ends the present one. A link that wraps stays
            // one entry, since line ends don't matter here.
            if (link != open && link > 0)
                links.Add(new() { Id = linkIds[link - 1], First = i });
            if (link > 0)
                CollectionsMarshal.AsSpan(links)[^1].Count++;
            open = link;
        }
    }

    /// <summary>The link at a place in the text's own space; null when there is none.</summary>
    public string LinkAt(Vector2 point)
    {
        var all = Characters;
        foreach (var link in links)
            for (int i = link.First; i < link.First + link.Count; i++)
            {
                ref readonly var c = ref all[i];
                var line = lines[c.Line];
                // Tests the whole height of the line and the full advance, not the ink, so blanks
                // and the space around small letters count as part of the link.
                if (point.X >= c.Left && point.X <= c.Right && point.Y >= c.Baseline - line.Descent && point.Y <= c.Baseline + line.Ascent)
                    return link.Id;
            }
        return null;
    }
}
