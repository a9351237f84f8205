using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;

namespace Host.Pages;

/// <summary>The phone app's own words. They are part of the program, so that it can speak when its files are damaged.</summary>
static class Say
{
    public static readonly (string Tag, string Name)[] Languages = [("en-US", "English"), ("zh-Hans-SG", "中文")];

    static readonly Dictionary<string, string[]> all = Read();
    static int language;

    /// <summary>How dates are written.</summary>
    public static CultureInfo Culture { get; private set; } = CultureInfo.InvariantCulture;

    public static string Language => Languages[language].Tag;

    /// <summary>Answers whether anything changed.</summary>
    public static bool Speak(string tag)
    {
        var wanted = Math.Max(0, Array.FindIndex(Languages, l => l.Tag == tag));
        if (wanted == language) return false;
        language = wanted;
        Culture = wanted == 0 ? CultureInfo.InvariantCulture : CultureInfo.GetCultureInfo(tag);
        return true;
    }

    /// <summary>Whether someone who has chosen this phone's language can read it: English everyone can.</summary>
    public static bool CanRead(string words) => new People.Message(words).Language is "" or "en" || new People.Message(words).Language == Culture.TwoLetterISOLanguageName;

    /// <summary>So many coins.</summary>
    public static string Coins(long count) => Of(count == 1 ? "phone_coin" : "phone_coins", count.ToString("N0", CultureInfo.InvariantCulture));

    /// <summary>How long ago it was, or the day.</summary>
    public static string Ago(long milliseconds, DateTimeOffset now)
    {
        var at = DateTimeOffset.FromUnixTimeMilliseconds(milliseconds).ToOffset(now.Offset);
        var passed = now - at;
        return passed.TotalMinutes < 1 ? Of("phone_ago_now")
            : passed.TotalHours < 1 ? Of("phone_ago_minutes", ((int)passed.TotalMinutes).ToString(CultureInfo.InvariantCulture))
            : passed.TotalHours < 24 ? Of("phone_ago_hours", ((int)passed.TotalHours).ToString(CultureInfo.InvariantCulture))
            : Day(at, now);
    }

    /// <summary>The day of the week while that says enough.</summary>
    public static string Day(DateTimeOffset at, DateTimeOffset now) => (now.Date - at.Date).Days < 7 ? at.ToString("ddd", Culture) : at.ToString(Of("phone_day"), Culture);

    public static bool Has(string key) => all.ContainsKey(key);

    /// <summary>The words behind a key, each %s replaced by the next part; the key itself where there are none.</summary>
    public static string Of(string key, params ReadOnlySpan<string> parts)
    {
        if (!all.TryGetValue(key, out var words)) return key;
        var text = words[Math.Min(language, words.Length - 1)];
        foreach (var part in parts)
            if (text.IndexOf("%s", StringComparison.Ordinal) is >= 0 and var at) text = text[..at] + part + text[(at + 2)..];
        return text;
    }

    static Dictionary<string, string[]> Read()
    {
        using var reader = new StreamReader(typeof(Say).Assembly.GetManifestResourceStream("phone.txt"));
        Dictionary<string, string[]> found = [];
        while (reader.ReadLine() is { } line)
            if (line.Split(" | ") is { Length: > 1 } cells) found[cells[0]] = [.. cells[1..]];
        return found;
    }
}
