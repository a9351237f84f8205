/*
 * Finds rich-text tags in a string and reads their names, values, colours and numbers. TryRead
 * splits whatever has the shape of a tag, Known then decides whether its name and value count, and
 * TagLength joins the two, giving 0 for plain text. Strip and Head walk a string by TagLength, so
 * both agree on what a tag is. Values are slices of the caller's text, not copies. The two lookup
 * tables are the shared state, and nothing here changes them once they are filled.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Engine;

/// <summary>How a stretch of text looks: what tags have changed so far.</summary>
struct MarkupState
{
    /// <summary>A set size, or 0; and a factor on it.</summary>
    public float Size, SizeFactor;

    /// <summary>In parts of the font size.</summary>
    public float Spacing, Mono, Rise, Indent, LineIndent, LineHeight;
    public uint Color, Highlight;
    public byte Alpha;
    public bool HasColor, NoBreak, Tint;
    public TextStyle Style;
    public short Weight, Link;
    public sbyte Align;
    public FontAsset Font;
}

/// <summary>Reads the tags of a text.</summary>
static class TextMarkup
{
    /// <summary>
    /// Packed with alpha in the top byte, then blue, green and red lowest: orange, 0xFF0080FF, is
    /// red 255, green 128, blue 0. Keys are compared by case, so "Red" is not found.
    /// </summary>
    static readonly Dictionary<string, uint> colors = new()
    {
        ["black"] = 0xFF000000, ["white"] = 0xFFFFFFFF, ["red"] = 0xFF0000FF, ["green"] = 0xFF008000, ["blue"] = 0xFFFF0000,
        ["yellow"] = 0xFF00FFFF, ["orange"] = 0xFF0080FF, ["purple"] = 0xFFF020A0, ["grey"] = 0xFF808080, ["gray"] = 0xFF808080,
        ["lightblue"] = 0xFFE6D8AD,
    };

    /// <summary>
    /// The tag that begins here. False for everything that isn't one: it stays text. The value is without its quotes.
    /// </summary>
    public static bool TryRead(ReadOnlySpan<char> text, out int length, out ReadOnlySpan<char> name, out ReadOnlySpan<char> value, out ReadOnlySpan<char> rest, out bool closes)
    {
        name = value = rest = default;
        closes = false;
        length = 0;
        int end = text.IndexOf('>');
        // The slice throws on an empty span, so callers must pass at least one character. That the
        // first one is '<' is not checked here; TagLength does that.
        int again = text[1..].IndexOf('<');
        // A second '<' before the '>' makes the first one plain text: in "a < b <i>" the tag
        // begins at the second. "<>" is refused because its '>' is at 1.
        if (end < 2 || end > 256 || again >= 0 && again + 1 < end)
            return false;
        var inner = text[1..end];
        // Set before the name is checked, so "</>" returns false with a length of 3. Use the
        // length only after true.
        length = end + 1;
        if (inner[0] == '#')
        {
            // The short form "<#FF0000>" reads like "<color=#FF0000>"; the value keeps its '#',
            // which TryColor looks for.
            name = "color";
            value = inner;
            return true;
        }
        closes = inner[0] == '/';
        if (closes)
            inner = inner[1..];
        // The name ends at the first '=' or blank: "size=2em" gives the value "2em", while "a
        // href=x" gives no value and leaves " href=x" in rest for Attribute.
        int stop = inner.IndexOfAny('=', ' ');
        name = stop < 0 ? inner : inner[..stop];
        if (stop < 0)
            return name.Length > 0;
        if (inner[stop] == '=')
        {
            value = Value(inner[(stop + 1)..], out int used);
            rest = inner[(stop + 1 + used)..];
        }
        else
        {
            rest = inner[stop..];
        }
        return true;
    }

    static ReadOnlySpan<char> Value(ReadOnlySpan<char> text, out int used)
    {
        if (text.Length > 0 && text[0] is '"' or '\'' && text[1..].IndexOf(text[0]) is >= 0 and var close)
        {
            // The index counts from behind the opening quote, so both quotes are added: "x y" in
            // quotes has close 3 and uses 5 characters. A quote that isn't closed is kept as part
            // of a value that ends at the next blank.
            used = close + 2;
            return text.Slice(1, close);
        }
        used = text.IndexOf(' ') is >= 0 and var blank ? blank : text.Length;
        return text[..used];
    }

    /// <summary>A further "name=value" of a tag.</summary>
    public static bool Attribute(ReadOnlySpan<char> rest, ReadOnlySpan<char> name, out ReadOnlySpan<char> value)
    {
        while ((rest = rest.TrimStart()).Length > 0)
        {
            int equals = rest.IndexOf('=');
            if (equals < 0)
                break;
            var found = rest[..equals];
            value = Value(rest[(equals + 1)..], out int used);
            if (found.Equals(name, StringComparison.OrdinalIgnoreCase))
                return true;
            // Steps over the name, '=' and the whole value, quotes included, so a blank or '='
            // within quotes can't be taken for another attribute. At least the '=' is consumed
            // each time, which ends the loop.
            rest = rest[(equals + 1 + used)..];
        }
        value = default;
        return false;
    }

    public static bool TryColor(ReadOnlySpan<char> text, out uint color, out bool hasAlpha)
    {
        hasAlpha = false;
        if (text.Length > 0 && text[0] == '#')
        {
            hasAlpha = text.Length is 9 or 5;
            if (text.Length == 5 && uint.TryParse(text[1..], NumberStyles.AllowHexSpecifier, null, out uint v))
            {
                // Each hex digit times 17 fills a byte, as 15 * 17 = 255. "#F008" becomes red 255
                // and alpha 136, packed as 0x880000FF.
                color = (v >> 12 & 15) * 17 | (v >> 8 & 15) * 17 << 8 | (v >> 4 & 15) * 17 << 16 | (v & 15) * 17 << 24;
                return true;
            }
            bool good = Engine.Color.TryParse(text.ToString(), out var parsed);
            color = parsed.Pack();
            return good;
        }
        return colors.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out color);
    }

    /// <summary>A number with an optional unit: "12", "+3", "150%", "2em".</summary>
    public static bool TryNumber(ReadOnlySpan<char> text, out float number, out char unit)
    {
        // A blank stands for no unit and for "px" alike. The number isn't scaled: "150%" gives 150
        // and '%', "2em" gives 2 and 'e'.
        unit = ' ';
        if (text.EndsWith("%"))
        {
            unit = '%';
            text = text[..^1];
        }
        else if (text.EndsWith("em"))
        {
            unit = 'e';
            text = text[..^2];
        }
        else if (text.EndsWith("px"))
        {
            text = text[..^2];
        }
        return float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number);
    }

    /// <summary>The text without its tags.</summary>
    public static string Strip(string text)
    {
        if (text == null || !text.Contains('<'))
            return text;
        var plain = new System.Text.StringBuilder(text.Length);
        for (int i = 0; i < text.Length;)
        {
            int tag = TagLength(text.AsSpan(i));
            if (tag == 0)
                plain.Append(text[i++]);
            else
                i += tag;
        }
        return plain.ToString();
    }

    /// <summary>
    /// Length of the tag that begins here, 0 when it is no tag that texts know. Typewriters step over it in one go.
    /// </summary>
    public static int TagLength(ReadOnlySpan<char> text) =>
        text.Length > 2 && text[0] == '<' && TryRead(text, out int length, out var name, out var value, out _, out _) && Known(name, value) ? length : 0;

    /// <summary>The text's beginning with that many UTF-16 units of its own and all tags before them, whole; no character is cut in half.</summary>
    public static string Head(string text, int length)
    {
        int at = 0;
        while (at < text.Length)
        {
            int tag = TagLength(text.AsSpan(at));
            if (tag > 0)
            {
                at += tag;
                continue;
            }
            // An emoji sequence or surrogate pair counts as one step of several units. If fewer
            // units are left than it needs, the result ends before it and comes out shorter than
            // asked.
            int next = Math.Max(Emoji.Length(text.AsSpan(at)), char.IsSurrogatePair(text, at) ? 2 : 1);
            if (length < next)
                break;
            length -= next;
            at += next;
        }
        return text[..at];
    }

    /// <summary>
    /// Keep entries in small letters and at most 16 characters long; Known lowers the name it is
    /// given into a buffer of that size before it looks here.
    /// </summary>
    static readonly HashSet<string> names =
    [
        "b", "i", "u", "s", "color", "alpha", "size", "sprite", "link", "a", "align", "nobr", "br", "line-height", "cspace", "mspace", "voffset",
        "space", "indent", "line-indent", "sup", "sub", "mark", "font", "font-weight", "uppercase", "allcaps", "lowercase", "noparse", "style",
    ];

    /// <summary>A known tag's name, in small letters, without a new text for it.</summary>
    public static string SharedName(ReadOnlySpan<char> name) =>
        names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(name, out var shared) ? shared : name.ToString();

    public static bool Known(ReadOnlySpan<char> name, ReadOnlySpan<char> value)
    {
        Span<char> small = stackalloc char[16];
        if (name.Length > small.Length)
            return false;
        int length = name.ToLowerInvariant(small);
        // A value with '#' has to be a readable colour, or the whole tag stays text. Names that
        // begin with 'a' are exempt, so "<alpha=#80>" passes whatever TryColor makes of "#80".
        return names.GetAlternateLookup<ReadOnlySpan<char>>().Contains(small[..length]) && (!value.StartsWith("#") || TryColor(value, out _, out _) || small[0] == 'a');
    }
}
