/*
 * Builds display strings from native templates, .NET formats, ticks, seconds and collections. The
 * name, version and time methods end in Format, which writes in the invariant culture. Format,
 * FormatArray and FormatDictionary share one StringBuilder and each clears it first, while the
 * template methods don't touch it.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace KivoroFramework;

/// <summary>Fills templates and writes times. For the main thread.</summary>
public static class TextUtility
{
    /// <summary>
    /// Calls that use it must not be nested: if the ToString of an argument called Format, it would
    /// clear the text half written.
    /// </summary>
    static readonly StringBuilder sCachedStringBuilder = new(1024);

    /// <summary>Every "%s", or every "%@" where there is none, becomes the value.</summary>
    public static string FormatNativeString(string template, object value)
    {
        if (template == null)
            return null;
        // A null value is written as an empty text, so its placeholder vanishes. A template with
        // both kinds keeps its "%@".
        return template.Contains("%s") ? template.Replace("%s", $"{value}") : template.Replace("%@", $"{value}");
    }

    /// <summary>Each "%s" takes the next text; further ones are dropped.</summary>
    public static string FormatNativeString(string template, string[] texts)
    {
        if (template == null || texts == null)
            return template;
        var result = new StringBuilder();
        int from = 0, used = 0;
        // When the texts run out the search stops and later placeholders stay: "%s and %s" with
        // only "a" gives "a and %s". Since from moves past each placeholder in the template, a
        // "%s" inside an inserted text is not filled.
        for (int at; used < texts.Length && (at = template.IndexOf("%s", from, StringComparison.Ordinal)) >= 0; from = at + 2)
            result.Append(template, from, at - from).Append(texts[used++]);
        return result.Append(template, from, template.Length - from).ToString();
    }

    public static string Format(string format, params object[] args)
    {
        if (format == null)
            throw new FrameworkException("Format is invalid.");
        if (args == null)
            throw new FrameworkException("Args is invalid.");
        return sCachedStringBuilder.Clear().AppendFormat(CultureInfo.InvariantCulture, format, args).ToString();
    }

    public static string GetFullName(Type type, string name) =>
        type == null ? "Null" : string.IsNullOrEmpty(name) ? type.FullName : Format("{0}.{1}", type.FullName, name);

    public static string GetFullName<T>(string name) => GetFullName(typeof(T), name);

    public static string FormatAppVersion(string versionName, object versionCode) => Format("{0}.{1}", versionName, versionCode);

    /// <summary>
    /// For example, 15,000,000 ticks are 1.5 seconds and give "0:00:01.500".
    /// </summary>
    public static string FormatTicks(long ticks)
    {
        var span = TimeSpan.FromTicks(ticks);
        return Format("{0}:{1:D2}:{2:D2}.{3:D3}", span.Hours, span.Minutes, span.Seconds, span.Milliseconds);
    }

    public static string FormatTime(long seconds, bool forceHours = false)
    {
        var span = TimeSpan.FromSeconds(seconds);
        // 61 seconds give "01:01", or "00:01:01" with forceHours, and 3661 give "01:01:01". Days
        // are counted into the hours, so 90000 give "25:00:00"; the cast is there because D2 takes
        // whole numbers only.
        return span.Hours > 0 || forceHours
            ? Format("{0:D2}:{1:D2}:{2:D2}", (long)span.TotalHours, span.Minutes, span.Seconds)
            : Format("{0:D2}:{1:D2}", span.Minutes, span.Seconds);
    }

    public static string FormatArray<T>(T[] array)
    {
        sCachedStringBuilder.Clear().Append('[');
        // The separator goes before each element but the first, so 1 and 2 give "[1, 2]" and an
        // empty array gives "[]".
        for (int i = 0; i < array.Length; i++)
            sCachedStringBuilder.Append(i == 0 ? "" : ", ").AppendFormat("{0}", array[i]);
        return sCachedStringBuilder.Append(']').ToString();
    }

    public static string FormatDictionary<TKey, TValue>(Dictionary<TKey, TValue> dictionary)
    {
        sCachedStringBuilder.Clear().Append('{');
        // A comma follows each pair, the last one too, as in "{a: 1,b: 2,}".
        foreach (var (key, value) in dictionary)
            sCachedStringBuilder.AppendFormat("{0}: {1},", key, value);
        return sCachedStringBuilder.Append('}').ToString();
    }
}
