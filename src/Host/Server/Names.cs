using System.Globalization;
using System.Linq;
using System.Text;

namespace Host.Server;

/// <summary>Names that people give themselves and each other.</summary>
static class Names
{
    /// <summary>Characters that count as letters or symbols and show nothing.</summary>
    const string Blank = "\u00AD\u034F\u115F\u1160\u17B4\u17B5\u2800\u3164\uFFA0";

    /// <summary>Joins emoji, and letters of some scripts.</summary>
    const string Joiners = "\u200C\u200D";

    /// <summary>Without what turns or hides the text around it; empty when nothing would show.</summary>
    public static string Clean(string name)
    {
        var clean = string.Concat(name.EnumerateRunes().Where(rune => Joiners.Contains(rune.ToString()) || !IsHidden(rune))).Trim();
        return clean.EnumerateRunes().Any(IsSeen) ? clean : "";
    }

    static bool IsHidden(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator && rune.Value is < 0xE0020 or > 0xE007F
        || Blank.Contains(rune.ToString());

    static bool IsSeen(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
            or UnicodeCategory.OtherNotAssigned or UnicodeCategory.PrivateUse);
}
