/*
 * Turns a text with tags into the shaped glyph items that the rest of the layout measures and
 * places. Parse walks the string, pushes a MarkupState onto the styles list whenever a tag changes
 * the look, and adds items that point at the newest style by index. Shape then groups neighbouring
 * items into runs and has each run shaped with a single face. Runs whose glyphs don't match their
 * characters one to one wait in a side list until TakeReshaped swaps them in, so item indices hold
 * still while Shape runs. The steps must go in the order Parse, Shape, TakeReshaped, and the font,
 * settings and cleared lists must be ready before them.
 */
using System;
using System.Collections.Generic;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

public sealed partial class TextLayout
{
    /// <summary>
    /// Static, so it is shared between layouts: a name that was reported once is not logged again
    /// when the same text is read anew.
    /// </summary>
    static readonly HashSet<string> missingSprites = [];

    /// <summary>Runs whose glyphs don't stand one to one for their characters.</summary>
    readonly List<(int Start, int End, List<Item> Run)> reshaped = [];

    /// <summary>
    /// Scratch copy of the items' code points, so that a run can be handed to the shaper as one
    /// span. It is kept between texts and just grows.
    /// </summary>
    int[] codes = new int[64];

    void Parse(string text)
    {
        // The base look. Size, Align, Link and LineHeight stay zero, which further on means "not
        // set by a tag".
        var state = new MarkupState { SizeFactor = 1, Alpha = 255, Style = settings.Style, Weight = (short)settings.Weight };
        // Must come before the first Add, which takes the last entry of the list as the item's
        // style.
        styles.Add(state);
        bool read = settings.Markup, gap = false;
        // No step in the header: each branch moves i by what it took, a whole tag, an emoji of
        // several chars or a surrogate pair.
        for (int i = 0; i < text.Length;)
        {
            char c = text[i];
            // Asks settings.Markup and not read, because the closing noparse tag has to be found
            // while read is false. When TryTag refuses, the '<' goes on below as an ordinary
            // character.
            if (c == '<' && settings.Markup && TryTag(text, ref i, ref state, ref read))
                continue;
            var rest = text.AsSpan(i);
            if (c is '\n' or '\r' or '\u2028' or '\v')
            {
                // "\r\n" is one feed of length 2; taken singly it would give an empty line between
                // the two.
                int length = c == '\r' && rest.Length > 1 && rest[1] == '\n' ? 2 : 1;
                Add(new() { Index = i, Length = (short)length, Code = '\n', Feed = true });
                i += length;
                continue;
            }
            if (c == '\u200B')
            {
                // A zero width space leaves no item. It is remembered and lets a line break before
                // the next character that is added.
                gap = true;
                i++;
                continue;
            }
            // Keeps plain ASCII away from the emoji lookup, unless the next char is a variation
            // selector or a keycap: "1" followed by U+20E3 gets through, "12" doesn't.
            if (c >= 0x00A9 || rest.Length > 1 && rest[1] is '\uFE0F' or '\u20E3')
            {
                int length = Emoji.Length(rest);
                // With no sprite for the sequence, it falls through and is decoded as characters
                // for the fonts to draw.
                if (length > 0 && SpriteFor(rest[..length]) is { } emoji)
                {
                    AddSprite(emoji, i, length);
                    i += length;
                    continue;
                }
            }
            // A lone surrogate decodes to U+FFFD with one char used, so the loop moves on with
            // broken input too.
            Rune.DecodeFromUtf16(rest, out var rune, out int used);
            int code = Cased(rune.Value, state.Style);
            // Variation selectors, soft hyphens, direction marks and control characters other than
            // tab leave no item. The Index values of neighbouring items can therefore have gaps
            // between them.
            if (code is not (0xFE0F or 0xFE0E or 0x00AD or 0x200E or 0x200F or 0xFEFF) && (code >= 32 || code == '\t'))
            {
                // The no-break space U+00A0 is not in this list, so it counts as ink: it can't
                // hang over the end of a line and gets no word spacing.
                bool blank = code is ' ' or '\t' or 0x3000 or >= 0x2000 and <= 0x200A;
                Add(new() { Index = i, Length = (short)used, Code = code, Blank = blank, Mark = IsMark(code), MayBreak = gap });
                gap = false;
            }
            i += used;
        }
        // Runs while the items still stand in the order of the text, before shaping joins or
        // reorders them.
        MarkBreaks();
    }

    void Add(Item item)
    {
        // Sticks once set: one item with a highlight, underline or strikethrough is enough for the
        // whole text, until the next Read.
        hasBars |= styles[^1].Highlight != 0 || (styles[^1].Style & (TextStyle.Underline | TextStyle.Strikethrough)) != 0;
        // Items hold an index and not the state itself. A changed state has to be pushed onto
        // styles before the item that should show it is added.
        item.Style = (short)(styles.Count - 1);
        items.Add(item);
    }

    void AddSprite(TextSprite sprite, int index, int length)
    {
        // U+FFFC is Unicode's object replacement character. MayBreak lets a line break before a
        // picture without a blank there. A sprite without an owner gets slot 0, that of the text's
        // own font, and Put leaves it invisible.
        Add(new()
        {
            Index = index, Length = (short)length, Code = 0xFFFC, Sprite = sprite, Advance = sprite.Advance, MayBreak = true,
            Slot = sprite.Owner is null ? (short)0 : SlotOf(sprite.Owner),
        });
    }

    TextSprite SpriteFor(ReadOnlySpan<char> text)
    {
        // The text's own sheet goes first, the common one is the fallback. Null tells Parse to
        // treat the characters as text.
        if (settings.Sprites != null && settings.Sprites.ForText(text) is { } own)
            return own;
        return SpriteAsset.Default is { } common && common != null ? common.ForText(text) : null;
    }

    short SlotOf(EngineObject owner)
    {
        // A linear search by reference. Slot numbers stay valid until the next Read, since entries
        // are added at the end.
        for (int i = 0; i < slots.Count; i++)
            if (ReferenceEquals(slots[i], owner))
                return (short)i;
        slots.Add(owner);
        return (short)(slots.Count - 1);
    }

    static int Cased(int code, TextStyle style)
    {
        // Maps one code point to one code point, so the number of items doesn't change: 'ß' stays
        // 'ß' in upper case and doesn't become "SS". Upper case wins when both flags are set.
        if ((style & (TextStyle.UpperCase | TextStyle.LowerCase)) == 0)
            return code;
        return ((style & TextStyle.UpperCase) != 0 ? Rune.ToUpperInvariant(new(code)) : Rune.ToLowerInvariant(new(code))).Value;
    }

    /// <summary>
    /// U+0301 is a mark by its range alone. U+3042 is turned down without a category lookup, as is
    /// the rest of 0x3000 to 0xFDFF. U+20E3 is found to be an enclosing mark by its category.
    /// </summary>
    static bool IsMark(int code) =>
        code >= 0x300 && (code < 0x370 || code is not (>= 0x3000 and < 0xFE00)
            && Rune.GetUnicodeCategory(new(code)) is System.Globalization.UnicodeCategory.NonSpacingMark or System.Globalization.UnicodeCategory.EnclosingMark);

    /// <summary>False when it is no tag: then it is text.</summary>
    bool TryTag(string text, ref int at, ref MarkupState state, ref bool read)
    {
        if (!TextMarkup.TryRead(text.AsSpan(at), out int length, out var name, out var value, out var rest, out bool closes) || !TextMarkup.Known(name, value))
            return false;
        // Names are compared in lower case, so <B> and <b> are the same tag.
        Span<char> small = stackalloc char[name.Length];
        name.ToLowerInvariant(small);
        // Inside noparse, a closing noparse is the one tag that counts; others are refused and so
        // stay visible as text.
        if (!read)
        {
            if (!closes || small is not "noparse")
                return false;
            read = true;
            at += length;
            return true;
        }
        // Kept for two uses: items made from the tag point at its first char, and a refused tag
        // sets the position back to it.
        int begin = at;
        at += length;
        switch (small)
        {
            case "noparse":
                // The opening tag stops reading and the closing one resumes it. A closing tag with
                // no opening before it changes nothing.
                read = closes;
                return true;
            case "br":
                Add(new() { Index = begin, Length = (short)length, Code = '\n', Feed = true });
                return true;
            case "space":
                // Having a Face already keeps this item out of Shape, which would overwrite the
                // Advance given here. An unreadable width swallows the tag without adding a space.
                if (Em(value, out float space))
                    Add(new() { Index = begin, Length = (short)length, Code = ' ', Blank = true, Advance = space, Face = font.Face });
                return true;
            case "sprite":
                AddNamed(value, rest, begin, length, ref state);
                return true;
        }

        if (closes)
        {
            // Searches from the newest, so that of two nested tags with one name the inner closes
            // first. A closing tag that finds no partner is swallowed and changes nothing.
            for (int i = open.Count - 1; i >= 0; i--)
                if (small.SequenceEqual(open[i].Name))
                {
                    // What was opened inside stays as it is: tags may cross.
                    Restore(ref state, open[i].State, open[i].Name);
                    // Takes the entry out of the middle if need be. In
                    // <b><color=red>x</b>y</color> the y is still red but no longer bold, as the
                    // colour's entry stays open.
                    open.RemoveAt(i);
                    styles.Add(state);
                    break;
                }
            return true;
        }

        // The code counts on this assignment copying the state: the copy undoes a refused tag here
        // and is what the closing tag restores from.
        var before = state;
        if (!Apply(small, value, ref state))
        {
            // Apply may have written into the state before it failed, since a parse that fails
            // still sets its out argument. Both state and position go back, and the tag shows as
            // text.
            at = begin;
            state = before;
            return false;
        }
        open.Add((before, TextMarkup.SharedName(small)));
        styles.Add(state);
        return true;
    }

    /// <summary>
    /// Writes one tag into the state. False means that the value can't be used, and TryTag then
    /// undoes whatever was written. Lengths are stored as parts of the font size, apart from Size
    /// itself.
    /// </summary>
    bool Apply(ReadOnlySpan<char> name, ReadOnlySpan<char> value, ref MarkupState s)
    {
        float number;
        switch (name)
        {
            case "b":
                s.Style |= TextStyle.Bold;
                return true;
            case "i":
                s.Style |= TextStyle.Italic;
                return true;
            case "u":
                s.Style |= TextStyle.Underline;
                return true;
            case "s":
                s.Style |= TextStyle.Strikethrough;
                return true;
            case "uppercase" or "allcaps":
                // Upper and lower case shut each other out, so setting one clears the other.
                // Restore puts back both bits for the same reason.
                s.Style = s.Style & ~TextStyle.LowerCase | TextStyle.UpperCase;
                return true;
            case "lowercase":
                s.Style = s.Style & ~TextStyle.UpperCase | TextStyle.LowerCase;
                return true;
            case "color":
                if (!TextMarkup.TryColor(value, out uint color, out bool hasAlpha))
                    return false;
                s.Color = color;
                s.HasColor = true;
                // The top byte is the alpha. A colour given without one leaves the present alpha
                // alone, so an earlier alpha tag still works.
                if (hasAlpha)
                    s.Alpha = (byte)(color >> 24);
                return true;
            case "alpha":
                // Skips the first char and reads two hex digits: "#80" gives 128. Other lengths
                // are refused.
                return value.Length == 3 && byte.TryParse(value[1..], System.Globalization.NumberStyles.AllowHexSpecifier, null, out s.Alpha);
            case "mark":
                // A mark without a readable colour gets a default instead of being refused. A
                // colour without alpha gets 0x60, that is 96 of 255, so that the text isn't hidden
                // behind an opaque bar.
                if (!TextMarkup.TryColor(value, out uint mark, out bool clear))
                    mark = 0x4000FFFF;
                else if (!clear)
                    mark = mark & 0xFFFFFF | 0x60000000;
                s.Highlight = mark;
                return true;
            case "size":
                if (!TextMarkup.TryNumber(value, out number, out char unit))
                    return false;
                // A percentage or a number with unit 'e' sets the factor; a plain number sets
                // Size. The two multiply: <size=20> inside <size=50%> comes out as 10. With a set
                // size of 36, "+4" gives 40. The floor of 0.01 matters because a Size of zero
                // means "not set".
                if (unit == '%')
                    s.SizeFactor = number / 100;
                else if (unit == 'e')
                    s.SizeFactor = number;
                else if (value[0] is '+' or '-')
                    s.Size = Math.Max((s.Size > 0 ? s.Size : settings.Size) + number, 0.01f);
                else
                    s.Size = Math.Max(number, 0.01f);
                return true;
            case "sup" or "sub":
                // The factor multiplies and the rise adds up, so nesting works: two levels of sup
                // give 0.36 of the size and a rise of 0.7.
                s.SizeFactor *= 0.6f;
                s.Rise += name is "sup" ? 0.35f : -0.12f;
                return true;
            case "link" or "a":
                linkIds.Add(value.ToString());
                // The number is the place in linkIds plus one, leaving 0 for "no link". A repeated
                // id gets a new number, which keeps two links side by side apart.
                s.Link = (short)linkIds.Count;
                return true;
            case "nobr":
                s.NoBreak = true;
                return true;
            case "align":
                // Stored one higher than the TextAlign value, with 0 for "as in the settings";
                // PlaceLine takes the one off again. An unknown word gives 0 and refuses the tag.
                s.Align = value switch { "left" => 1, "center" => 2, "right" => 3, "justified" or "flush" => 4, _ => 0 };
                return s.Align != 0;
            case "line-height":
                // A percentage here is of the font's natural line height, ascent plus descent plus
                // gap. Through Em it would be of the font size.
                if (value.EndsWith("%") && TextMarkup.TryNumber(value, out number, out _))
                    s.LineHeight = number / 100 * (font.Face.Ascent + font.Face.Descent + font.Face.LineGap);
                else
                    return Em(value, out s.LineHeight);
                return true;
            case "cspace":
                return Em(value, out s.Spacing);
            case "mspace":
                return Em(value, out s.Mono);
            case "voffset":
                return Em(value, out s.Rise);
            case "indent":
                return Em(value, out s.Indent);
            case "line-indent":
                return Em(value, out s.LineIndent);
            case "font-weight":
                return short.TryParse(value, out s.Weight);
            case "font":
                // An unknown family refuses the tag, so the writer sees it in the text.
                if (FontFamily.Find(value.ToString()) is not { } family)
                    return false;
                s.Font = NamedFonts.Get(family);
                return true;
            default:
                // A style tag is accepted without effect, which takes it out of the visible text.
                // Other names are refused.
                return name is "style";
        }
    }

    bool Em(ReadOnlySpan<char> value, out float number)
    {
        // Gives parts of the font size: "50%" is 0.5, a number with unit 'e' stays as it is, and a
        // plain 18 at a set size of 36 is 0.5. The lower bound keeps a size of zero from dividing
        // by zero.
        if (!TextMarkup.TryNumber(value, out number, out char unit))
            return false;
        if (unit == '%')
            number /= 100;
        else if (unit != 'e')
            number /= Math.Max(settings.Size, 0.01f);
        return true;
    }

    /// <summary>
    /// Puts back just the fields that the named tag can change, taken from the state before it
    /// opened. A tag added to Apply needs its case here, or closing it does nothing.
    /// </summary>
    static void Restore(ref MarkupState s, in MarkupState old, string name)
    {
        switch (name)
        {
            case "color" or "alpha":
                (s.Color, s.HasColor, s.Alpha) = (old.Color, old.HasColor, old.Alpha);
                break;
            case "size":
                (s.Size, s.SizeFactor) = (old.Size, old.SizeFactor);
                break;
            case "sup" or "sub":
                (s.SizeFactor, s.Rise) = (old.SizeFactor, old.Rise);
                break;
            case "link" or "a":
                s.Link = old.Link;
                break;
            case "nobr":
                s.NoBreak = old.NoBreak;
                break;
            case "align":
                s.Align = old.Align;
                break;
            case "line-height":
                s.LineHeight = old.LineHeight;
                break;
            case "cspace":
                s.Spacing = old.Spacing;
                break;
            case "mspace":
                s.Mono = old.Mono;
                break;
            case "voffset":
                s.Rise = old.Rise;
                break;
            case "indent":
                s.Indent = old.Indent;
                break;
            case "line-indent":
                s.LineIndent = old.LineIndent;
                break;
            case "mark":
                s.Highlight = old.Highlight;
                break;
            case "font":
                s.Font = old.Font;
                break;
            case "font-weight":
                s.Weight = old.Weight;
                break;
            case "b":
                Flag(ref s, old, TextStyle.Bold);
                break;
            case "i":
                Flag(ref s, old, TextStyle.Italic);
                break;
            case "u":
                Flag(ref s, old, TextStyle.Underline);
                break;
            case "s":
                Flag(ref s, old, TextStyle.Strikethrough);
                break;
            case "uppercase" or "allcaps" or "lowercase":
                Flag(ref s, old, TextStyle.UpperCase | TextStyle.LowerCase);
                break;
        }
    }

    /// <summary>
    /// Copies the given bits from the old style and leaves the others. In a text that is bold by
    /// its settings, &lt;/b&gt; thus leaves it bold.
    /// </summary>
    static void Flag(ref MarkupState s, in MarkupState old, TextStyle flag) => s.Style = s.Style & ~flag | old.Style & flag;

    void AddNamed(ReadOnlySpan<char> value, ReadOnlySpan<char> rest, int index, int length, ref MarkupState state)
    {
        // Attributes go before the tag's own value, and name goes before index. A number picks by
        // position in the sheet, anything else by name.
        var sheet = settings.Sprites == null ? SpriteAsset.Default : settings.Sprites;
        TextSprite sprite = null;
        var name = value;
        if (TextMarkup.Attribute(rest, "name", out var named))
            name = named;
        else if (TextMarkup.Attribute(rest, "index", out var numbered))
            name = numbered;
        if (sheet != null)
            sprite = int.TryParse(name, out int number) ? sheet.At(number) : sheet.Find(name);
        // The common sheet is asked when the text has another sheet that lacks the picture, and by
        // name alone, even for a number.
        if (sprite is null && SpriteAsset.Default is { } common && common != null && common != sheet)
            sprite = common.Find(name);
        if (sprite is null)
        {
            if (missingSprites.Add(name.ToString()))
                Log.Warning($"no picture \"{name}\" for texts");
            // An empty picture one em wide holds the place. It has no owner, so Put doesn't make
            // it visible.
            sprite = new() { Width = 1, Height = 1, Advance = 1 };
        }
        bool tint = TextMarkup.Attribute(rest, "tint", out var tinted) && tinted is "1";
        bool colored = TextMarkup.Attribute(rest, "color", out var own) && TextMarkup.TryColor(own, out _, out _);
        if (tint || colored)
        {
            // The tint and colour are for this one picture. They go into a style of their own, and
            // the old state is pushed again for what follows.
            var before = state;
            state.Tint = true;
            if (colored && TextMarkup.TryColor(own, out uint color, out _))
                (state.Color, state.HasColor) = (color, true);
            styles.Add(state);
            AddSprite(sprite, index, length);
            state = before;
            styles.Add(state);
            return;
        }
        AddSprite(sprite, index, length);
    }

    static int WeightOf(in MarkupState style, FontAsset font)
    {
        // A weight of 0 means the font's own. Bold adds 200 but reaches at least 600: 300 and 400
        // both become 600, and 500 becomes 700.
        int weight = style.Weight > 0 ? style.Weight : font.Weight;
        return (style.Style & TextStyle.Bold) != 0 ? Math.Max(weight + 200, 600) : weight;
    }

    /// <summary>Characters become glyphs, a run of one font, weight and script at a time.</summary>
    void Shape()
    {
        // This span is valid as long as items keeps its length. That is why ShapeRun puts changed
        // runs aside instead of inserting them.
        var all = CollectionsMarshal.AsSpan(items);
        if (codes.Length < all.Length)
            codes = new int[Math.Max(all.Length, codes.Length * 2)];
        for (int i = 0; i < all.Length; i++)
            codes[i] = all[i].Code;

        int count = all.Length;
        for (int start = 0; start < count;)
        {
            // Pictures, feeds and <space> items have nothing to shape, and they end the run before
            // them.
            if (all[start].Sprite is not null || all[start].Feed || all[start].Face is not null)
            {
                start++;
                continue;
            }
            var owner = FontFor(all[start], null);
            // Code points from 0x590 to 0x10FF are told apart in blocks of 128: Hebrew U+05D0
            // gives 11, Arabic U+0627 gives 12. Everything outside that range gives 0 and may
            // share a run.
            int end = start + 1, script = Script(all[start].Code);
            short style = all[start].Style;
            int weight = WeightOf(styles[style], owner);
            for (; end < count && all[end].Sprite is null && !all[end].Feed && all[end].Face is null; end++)
            {
                if (all[end].Style != style)
                {
                    // A new style alone doesn't end the run. A change of colour within a word
                    // keeps its ligatures and kerning; another weight or font needs another face
                    // and so a new run.
                    if (WeightOf(styles[all[end].Style], owner) != weight || styles[all[end].Style].Font != styles[style].Font)
                        break;
                    style = all[end].Style;
                }
                int code = all[end].Code;
                // Marks and blanks may join a run of another script, but each item must still
                // resolve to the same font.
                if (Script(code) != script && !all[end].Mark && !all[end].Blank || !ReferenceEquals(FontFor(all[end], owner), owner))
                    break;
            }
            // What runs from right to left would draw its last blank on the wrong side.
            if (script is >= 0x590 >> 7 and < 0x900 >> 7)
                while (end > start + 1 && all[end - 1].Blank)
                    end--;
            // A run has at least one item, so the loop gets on. Blanks cut off above start the
            // next run.
            ShapeRun(start, end, owner, weight);
            start = end;
        }
    }

    FontAsset FontFor(in Item item, FontAsset present)
    {
        // Marks, blanks and the joiner U+200D stay with the font of the run if it has them.
        // Otherwise an accent could move to another font and tear its letter's run apart.
        if (present is not null && (item.Mark || item.Blank || item.Code == 0x200D) && present.Face.Glyph(item.Code) != 0)
            return present;
        // The order is the font named by a tag, else the text's own, then what that font finds for
        // the character. If nothing has it, the first font stays and draws its glyph 0.
        var first = styles[item.Style].Font is { } named && named != null ? named : font;
        if (first.Face.Glyph(item.Code) != 0)
            return first;
        return first.For(item.Code) is { } found ? found : first;
    }

    /// <summary>Equal for characters that can be shaped together.</summary>
    static int Script(int code) => code is < 0x590 or >= 0x1100 ? 0 : code >> 7;

    void ShapeRun(int start, int end, FontAsset owner, int weight)
    {
        var face = owner.Family.Face(weight, out bool heavy);
        short slot = SlotOf(owner);
        Shaper.Own.Shape(face, codes.AsSpan(start, end - start), out var glyphs, out var places);
        var all = CollectionsMarshal.AsSpan(items);
        // Written before glyphs are handed out, so that the item copies made below for a changed
        // run carry face, slot and weight as well.
        for (int i = start; i < end; i++)
        {
            all[i].Face = face;
            all[i].Slot = slot;
            all[i].Heavy = heavy;
        }
        if (glyphs.Length == 0)
            return;
        // Right to left comes out in the order it is drawn; the characters follow that order.
        bool backwards = glyphs.Length > 1 && glyphs[0].Cluster > glyphs[^1].Cluster;
        // The plain case: as many glyphs as characters, in reading order, filled in place without
        // a new list.
        if (!backwards && glyphs.Length == end - start)
        {
            for (int g = 0; g < glyphs.Length; g++)
                Fill(ref all[start + g], glyphs[g].Codepoint, places[g], face.Unit);
            return;
        }
        var run = new List<Item>(glyphs.Length);
        // The cluster of the glyph before, at first the run's length. Clusters fall in a run from
        // right to left, so this is where the present glyph's characters end: with clusters 2 and
        // 0 of three characters, the second glyph covers 0 and 1.
        int above = end - start;
        for (int g = 0; g < glyphs.Length; g++)
        {
            int from = (int)glyphs[g].Cluster;
            var item = all[start + from];
            bool again = g > 0 && glyphs[g - 1].Cluster == from;
            if (again)
            {
                // The second glyph of one character.
                item.MayBreak = false;
                // The first glyph already accounts for the source chars; counting them again would
                // make the characters overlap in the text.
                item.Length = 0;
            }
            else
            {
                // Characters without a glyph of their own belong to the one before.
                int to = above;
                // Looks ahead for the next glyph of another cluster, or the end of the run. For an
                // "ffi" ligature followed by cluster 3, to becomes 3 and the item's Length grows
                // from 1 to 3.
                if (!backwards)
                    for (int n = g + 1; (to = n < glyphs.Length ? (int)glyphs[n].Cluster : end - start) == from; n++) { }
                for (int i = from + 1; i < to; i++)
                    item.Length += all[start + i].Length;
                above = from;
            }
            // A glyph that doesn't move the pen is treated as a mark: it gets no character spacing
            // and stays with its base when a word is cut.
            item.Mark |= places[g].XAdvance == 0;
            Fill(ref item, glyphs[g].Codepoint, places[g], face.Unit);
            run.Add(item);
        }
        reshaped.Add((start, end, run));
    }

    static void Fill(ref Item item, uint glyph, in HarfBuzzSharp.GlyphPosition place, float unit)
    {
        // After shaping, HarfBuzz's Codepoint holds a glyph index, not a character. Unit turns
        // font units into parts of the font size.
        item.Glyph = (ushort)glyph;
        item.Advance = place.XAdvance * unit;
        item.X = place.XOffset * unit;
        item.Y = place.YOffset * unit;
    }

    void TakeReshaped()
    {
        // From last to first, because putting in a run of another length shifts everything behind
        // it. The starts still to come lie before it and stay right.
        for (int i = reshaped.Count - 1; i >= 0; i--)
        {
            var (start, end, run) = reshaped[i];
            items.RemoveRange(start, end - start);
            items.InsertRange(start, run);
        }
        reshaped.Clear();
    }
}

/// <summary>Fonts that a text names itself; each family is made once.</summary>
static class NamedFonts
{
    static readonly Dictionary<FontFamily, FontAsset> known = [];

    public static FontAsset Get(FontFamily family)
    {
        // An entry that compares equal to null is made again and replaces the old one.
        if (!known.TryGetValue(family, out var font) || font == null)
            known[family] = font = new FontAsset(family);
        return font;
    }
}
