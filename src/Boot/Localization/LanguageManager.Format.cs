using System;
using System.Text;

namespace App.Common.Localization;

public partial class LanguageManager
{
    /// <summary>Between a key and its arguments, as four characters.</summary>
    const string Separator = @"\x7F";

    const char JavaSeparator = (char)127;

    public string StringFormat(string key, string value) =>
        GetStringForKey(key).Replace("%s", value).Replace("%@", value);

    public string StringFormat(string key, string value1, string value2) => Numbered(key, value1, value2);

    public string StringFormat(string key, string value1, string value2, string value3) => Numbered(key, value1, value2, value3);

    /// <summary>A text uses one style of places or the other.</summary>
    string Numbered(string key, params ReadOnlySpan<string> values)
    {
        string text = GetStringForKey(key);
        string kind = text.Contains("%1$@") ? "@" : "s";
        for (int i = 0; i < values.Length; i++)
            text = text.Replace($"%{i + 1}${kind}", values[i]);
        return text;
    }

    /// <summary>A key and its arguments in one text.</summary>
    public string GetX7FLanguage(string key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        string[] parts = key.Split(Separator);
        string text = GetStringForKey(parts[0]);
        for (int i = 1; i < parts.Length; i++)
            text = text.Replace("%s", parts[i]).Replace($"%{i}$s", parts[i]);
        return text;
    }

    /// <summary>The same with arguments that are keys themselves.</summary>
    public string GetX7FStringForKey(string key)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        string[] parts = key.Split(Separator);
        string text = GetStringForKey(parts[0]);
        for (int i = 1; i < parts.Length; i++)
            text = text.Replace("%s", GetStringForKey(parts[i]));
        return text;
    }

    /// <summary>The same with one character between.</summary>
    public string GetX7FStringForKeyForJava(string key)
    {
        if (string.IsNullOrEmpty(key) || !key.Contains(JavaSeparator))
            return GetStringForKey(key);
        string[] parts = key.Split(JavaSeparator, StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length < 2)
            return key;
        string text = GetStringForKey(parts[0]);
        for (int i = 1; i < parts.Length; i++)
            text = text.Replace("%s", parts[i]).Replace($"%{i}$s", parts[i]).Replace($"%{i}$@", parts[i]);
        return text;
    }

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
