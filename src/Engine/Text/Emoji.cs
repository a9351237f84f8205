using System;
using System.Text;

namespace Engine;

/// <summary>Which characters are drawn as colour pictures, and how far such a sequence reaches.</summary>
static class Emoji
{
    /// <summary>No emoji is longer; people can join any number of them.</summary>
    const int Longest = 48;

    /// <summary>UTF-16 length of the emoji that begins here; 0 when the text isn't one.</summary>
    public static int Length(ReadOnlySpan<char> text)
    {
        if (text[0] < 0x2000 && !(text.Length > 1 && text[1] is '\uFE0F' or '\u20E3') || Rune.DecodeFromUtf16(text, out var first, out int at) != 0)
            return 0;
        int code = first.Value;
        bool pictured = At(text, at) == 0xFE0F;
        if (!pictured && !(At(text, at) == 0x20E3) && (!IsPicture(code) || At(text, at) == 0xFE0E))
            return 0;
        if (code is >= 0x1F1E6 and <= 0x1F1FF)
            return At(text, at) is >= 0x1F1E6 and <= 0x1F1FF ? at + 2 : at;
        while (at < text.Length && at < Longest)
        {
            int next = At(text, at);
            if (next is 0xFE0F or 0x20E3)
                at++;
            else if (next is >= 0x1F3FB and <= 0x1F3FF or >= 0xE0020 and <= 0xE007F)
                at += 2;
            else if (next == 0x200D && at + 1 < text.Length && Rune.DecodeFromUtf16(text[(at + 1)..], out var joined, out int used) == 0 && (IsPicture(joined.Value) || joined.Value >= 0x2190))
                at += 1 + used;
            else
                break;
        }
        // A digit is one only in its key cap.
        return code < 0xA9 && text[at - 1] != '\u20E3' ? 0 : at;
    }

    static int At(ReadOnlySpan<char> text, int at) =>
        at < text.Length && Rune.DecodeFromUtf16(text[at..], out var rune, out _) == 0 ? rune.Value : -1;

    static bool IsPicture(int code) => code switch
    {
        < 0x231A => false,
        < 0x2600 => code is 0x231A or 0x231B or >= 0x23E9 and <= 0x23F3 or 0x25FD or 0x25FE,
        <= 0x27BF => code is not (0x2605 or 0x2606 or 0x2640 or 0x2642 or 0x2713 or 0x2717) and not (>= 0x2768 and <= 0x2794) and not (>= 0x2654 and <= 0x265F),
        < 0x1F000 => code is 0x2B1B or 0x2B1C or 0x2B50 or 0x2B55,
        _ => code < 0x1FB00,
    };
}
