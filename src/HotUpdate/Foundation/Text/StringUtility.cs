using System;
using System.Collections.Generic;
using System.Globalization;
using System.Security.Cryptography;
using System.Text;

public static class StringUtility
{
    public static bool IsNullOrEmpty(this string selfStr) => string.IsNullOrEmpty(selfStr);
    public static bool IsNullOrEmptyOrWhitespace(this string selfStr) => string.IsNullOrWhiteSpace(selfStr);
    public static bool IsNotNullAndEmpty(this string selfStr) => !string.IsNullOrEmpty(selfStr);
    public static bool IsNotNullAndEmptyAndWhitespace(this string selfStr) => !string.IsNullOrWhiteSpace(selfStr);
    public static bool IsNotNullAndEmpty<T>(this IList<T> selfList) => selfList is { Count: > 0 };

    /// <summary>The first visible characters, and the replacement when there are more. Never splits an accented letter or a pictograph.</summary>
    public static string SubstringWithEmoji(this string str, int count, string replace = "...")
    {
        int at = 0;
        for (int i = 0; i < count && at < str.Length; i++)
            at = EndOfElement(str, at);
        return at < str.Length ? str[..at] + replace : str;
    }

    /// <summary>The same, but a blank text gives an empty one, and a count below 1 the whole text.</summary>
    public static string EmojiSubstringElement(this string str, int count, string replace = "...")
    {
        if (string.IsNullOrWhiteSpace(str))
            return "";
        return count < 1 ? str : SubstringWithEmoji(str, count, replace);
    }

    /// <summary>Cuts by weight: 1 for a Latin letter, 2 for an accented or Chinese one, 4 and more for an emoji. The last one may go past the length.</summary>
    public static string EmojiSubstringByte(this string str, int length, string replace = "...")
    {
        if (string.IsNullOrWhiteSpace(str))
            return "";
        if (length < 1)
            return str;
        int at = 0;
        for (int weight = 0; at < str.Length;)
        {
            if (weight >= length)
                return str[..at] + replace;
            int end = EndOfElement(str, at);
            int bytes = Encoding.UTF8.GetByteCount(str.AsSpan(at, end - at));
            weight += bytes is 2 or 3 ? 2 : bytes;
            at = end;
        }
        return str;
    }

    /// <summary>The bytes in hex, without leading zeros.</summary>
    public static string StringToAscii(this string str)
    {
        try
        {
            var text = new StringBuilder();
            foreach (byte b in Encoding.UTF8.GetBytes(str))
                text.Append(b.ToString("X"));
            return text.ToString();
        }
        catch (Exception e)
        {
            YLog.Error("Including Chinese string to ASCII exception" + e.Message);
            return "";
        }
    }

    public static string Ascii2String(this string textAscii)
    {
        var bytes = new byte[textAscii.Length / 2];
        for (int i = 0; i < bytes.Length; i++)
            bytes[i] = byte.Parse(textAscii.AsSpan(2 * i, 2), NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return Encoding.UTF8.GetString(bytes);
    }

    public static string Md5(this string source) =>
        string.IsNullOrEmpty(source) ? "" : Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(source)));

    // Only combining marks join what stands before them. The platform's own splitter also joins emoji sequences.
    static int EndOfElement(string text, int at)
    {
        var first = CategoryAt(text, at, out int length);
        int end = at + length;
        if (IsMark(first) || first is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.OtherNotAssigned or UnicodeCategory.Surrogate)
            return end;
        while (end < text.Length && IsMark(CategoryAt(text, end, out length)))
            end += length;
        return end;
    }

    static UnicodeCategory CategoryAt(string text, int at, out int length)
    {
        length = char.IsSurrogatePair(text, at) ? 2 : 1;
        return CharUnicodeInfo.GetUnicodeCategory(text, at);
    }

    static bool IsMark(UnicodeCategory c) =>
        c is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;
}
