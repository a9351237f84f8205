using System;
using System.Globalization;

/// <summary>How many nudges have been shown, as "x5".</summary>
static class WhatsUpCount
{
    public const string Prefix = "x";
    const int Most = 999;

    /// <summary>A text without an x counts as 1. Null when there is no number behind it.</summary>
    public static int? Read(string text)
    {
        var parts = (text ?? "").Split(Prefix[0]);
        return parts.Length < 2 ? 1 : int.TryParse(parts[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : null;
    }

    public static string Write(int count) => Prefix + Math.Min(count, Most).ToString(CultureInfo.InvariantCulture);
}
