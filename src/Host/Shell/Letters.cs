/*
 * Sorts characters for the layout of text: pictures, Thai, right-to-left letters, and the pairs
 * between which a line may end. Paragraph asks IsPicture first and passes the answer on to
 * Fonts.For and MayBreak. All methods depend on their arguments alone.
 */
using System;
using System.Text;

namespace Host.Shell;

/// <summary>What the layout of a text needs to know about its letters.</summary>
static class Letters
{
    public static bool IsPicture(Rune first, ReadOnlySpan<char> whole)
    {
        var code = first.Value;
        // The emoji variation selector or the enclosing keycap makes a picture of any letter, so a
        // digit with a keycap counts although digits are not in the list below.
        if (whole.Contains('\uFE0F') || whole.Contains('\u20E3')) return true;
        return code is >= 0x1F300 and <= 0x1FAFF or >= 0x1F000 and <= 0x1F2FF or 0x231A or 0x231B or 0x23E9 or 0x23EA or 0x23F0 or 0x23F3
            or 0x2614 or 0x2615 or >= 0x2648 and <= 0x2653 or 0x267F or 0x2693 or 0x26A1 or 0x26BD or 0x26BE or 0x26C4 or 0x26C5 or 0x26CE or 0x26D4
            or 0x26EA or 0x26F2 or 0x26F3 or 0x26F5 or 0x26FA or 0x26FD or 0x2705 or 0x270A or 0x270B or 0x2728 or 0x274C or 0x274E
            or >= 0x2753 and <= 0x2755 or 0x2757 or >= 0x2795 and <= 0x2797 or 0x27B0 or 0x2B1B or 0x2B1C or 0x2B50 or 0x2B55;
    }

    public static bool IsThai(char c) => c is >= '\u0E01' and <= '\u0E5B';

    public static bool IsRightToLeft(char c) => c is >= '\u0590' and <= '\u08FF' or >= '\uFB1D' and <= '\uFEFC';

    /// <summary>
    /// Tests single UTF-16 units, so characters beyond U+FFFF, which come as surrogates, do not
    /// count as wide.
    /// </summary>
    static bool IsWide(char c) => c is >= '\u2E80' and <= '\u9FFF' or >= '\uAC00' and <= '\uD7A3' or >= '\uF900' and <= '\uFAFF' or >= '\uFF00' and <= '\uFF60';

    static bool NeverStarts(char c) => "!%),.:;?]}’”…、。〉》」』】〕〗！％），．：；？］｝·ーっゃゅょぁぃぅぇぉッャュョァィゥェォ々ๆฯ".Contains(c);

    static bool NeverEnds(char c) => "([{‘“〈《「『【〔〖（［｛".Contains(c);

    /// <summary>Whether a line may end between two letters. Thai has no spaces between words: a syllable that opens with its vowel is a fair place.</summary>
    public static bool MayBreak(char before, char after, bool picture)
    {
        // The prohibitions come first and outrank the permissions below: a full stop after a
        // Chinese character stays with it, and a space stays at the end of its line.
        if (after is ' ' or '\u00A0' || before == '\u00A0' || NeverStarts(after) || NeverEnds(before)) return false;
        if (before is ' ' or '\u200B' or '\t' or '-' or '–' or '—' or '/') return true;
        if (picture || IsWide(before) || IsWide(after)) return true;
        if (IsThai(before) != IsThai(after)) return char.IsLetter(after) && char.IsLetter(before);
        // U+0E40 to U+0E44 are vowels written before their consonant. In รถไฟ a line may end
        // before ไ but not after it.
        return IsThai(after) && after is >= '\u0E40' and <= '\u0E44' && before is not (>= '\u0E40' and <= '\u0E44');
    }
}
