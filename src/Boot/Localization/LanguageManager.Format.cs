using System;
using System.Text;
using System.Text.RegularExpressions;

namespace App.Common.Localization;

public partial class LanguageManager
{
    /// <summary>Between a key and its arguments, as four characters.</summary>
    const string Separator = @"\x7F";

    const char JavaSeparator = (char)127;

    public string StringFormat(string key, string value) => Fill(GetStringForKey(key), place => place is "%s" or "%@" ? value ?? "" : null);

    public string StringFormat(string key, string value1, string value2) => Numbered(key, value1, value2);

    public string StringFormat(string key, string value1, string value2, string value3) => Numbered(key, value1, value2, value3);

    /// <summary>A text uses one style of places or the other.</summary>
    string Numbered(string key, params string[] values)
    {
        string text = GetStringForKey(key);
        char kind = text.Contains("%1$@") ? '@' : 's';
        return Fill(text, place => place[^1] == kind && Number(place) is var n && n > 0 && n <= values.Length ? values[n - 1] ?? "" : null);
    }

    /// <summary>A key and its arguments in one text.</summary>
    public string GetX7FLanguage(string key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        string[] parts = key.Split(Separator);
        return Fill(GetStringForKey(parts[0]), place => place[^1] == 's' ? Argument(place, parts) : null);
    }

    /// <summary>The same with an argument that is a key itself.</summary>
    public string GetX7FStringForKey(string key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        string[] parts = key.Split(Separator);
        return Fill(GetStringForKey(parts[0]), place => place == "%s" && parts.Length > 1 ? GetStringForKey(parts[1]) : null);
    }

    /// <summary>The same with one character between.</summary>
    public string GetX7FStringForKeyForJava(string key)
    {
        if (string.IsNullOrEmpty(key) || !key.Contains(JavaSeparator))
            return GetStringForKey(key);
        string[] parts = key.Split(JavaSeparator, StringSplitOptions.RemoveEmptyEntries);
        return parts.Length < 2 ? key : Fill(GetStringForKey(parts[0]), place => place == "%@" ? null : Argument(place, parts));
    }

    /// <summary>A place without a number takes the first one.</summary>
    static string Argument(string place, string[] parts) => (place.Length == 2 ? 1 : Number(place)) is var n && n > 0 && n < parts.Length ? parts[n] : null;

    /// <summary>That of "%2$s"; 0 where there is none.</summary>
    static int Number(string place) => place.Length > 3 && int.TryParse(place.AsSpan(1, place.Length - 3), out int number) ? number : 0;

    /// <summary>All at once: a name that is filled in may look like a place itself, as in "100%sure". Null leaves a place as it stands.</summary>
    static string Fill(string text, Func<string, string> value) => Places().Replace(text, place => value(place.Value) ?? place.Value);

    [GeneratedRegex(@"%(?:\d+\$)?[s@]")]
    private static partial Regex Places();

    /// <summary>Lets Thai lines break between any two letters.</summary>
    public string ThaiAdapter(string text)
    {
        if (string.IsNullOrEmpty(text))
            return text;
        var adapted = new StringBuilder(text.Length * 2);
        for (int i = 0; i < text.Length; i++)
        {
            if (i > 0 && IsThai(text[i - 1]) && IsThai(text[i]))
                adapted.Append('\u200B');
            adapted.Append(text[i]);
        }
        return adapted.ToString();

        static bool IsThai(char c) => c is >= '\u0E00' and <= '\u0E7F';
    }
}
