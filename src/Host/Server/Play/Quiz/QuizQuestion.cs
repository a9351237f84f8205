using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Host.Server.Play.Quiz;

/// <summary>What a question is about; the numbers are those of the 3D part.</summary>
[Flags]
public enum QuizSubject { None = 0, Daily = 1, School = 2, Work = 4, Love = 8, Self = 16 }

/// <param name="Id">Its place in the list.</param>
/// <param name="Trait">What makes somebody answer with a high number, or with "-" a low one.</param>
/// <param name="Low">Between this and <paramref name="High"/> lie sensible answers, in dollars if it is about money.</param>
public sealed record QuizQuestion(int Id, QuizSubject Subject, int Daring, string Trait, double Low, double High, bool IsMoney, string English, string Chinese)
{
    const double YuanPerDollar = 7;
    static readonly double[] round = [1, 1.5, 2, 2.5, 3, 4, 5, 6, 8, 10];

    public string In(string language) => IsChinese(language) ? Chinese : English;

    static bool IsChinese(string language) => language.StartsWith("zh", StringComparison.OrdinalIgnoreCase);

    /// <summary>The answer of somebody who stands there between few (0) and many (1), as people say numbers.</summary>
    public string Answer(double place, string language)
    {
        var value = Low > 0 && High / Low >= 8 ? Low * Math.Pow(High / Low, place) : Low + (High - Low) * place;
        if (IsMoney && IsChinese(language)) value *= YuanPerDollar;
        // Ages, hours and degrees are exact; of minutes and percent people say five or ten.
        var said = High < 3 * Low || value < 12 && !IsMoney ? Math.Round(value)
            : value < 100 ? Math.Round(value / 5) * 5
            : Rounded(value);
        return Math.Max(said, value > 0 && Low > 0 ? 1 : 0).ToString("0", CultureInfo.InvariantCulture);
    }

    static double Rounded(double value)
    {
        var power = Math.Pow(10, Math.Floor(Math.Log10(value)));
        return round.MinBy(one => Math.Abs(one * power - value)) * power;
    }

    /// <param name="line">"3..20 patient | English | Chinese"</param>
    internal static QuizQuestion Read(int id, QuizSubject subject, int daring, string line)
    {
        var parts = line.Split('|', StringSplitOptions.TrimEntries);
        var (range, trait) = parts[0].Split(' ') is [var first, var second] && parts.Length == 3 ? (first, second) : throw new FormatException("no question: " + line);
        var isMoney = range[0] == '$';
        var ends = range.TrimStart('$').Split("..").Select(end => double.Parse(end, CultureInfo.InvariantCulture)).ToArray();
        return new(id, subject, daring, trait, ends[0], ends[1], isMoney, parts[1], parts[2]);
    }
}
