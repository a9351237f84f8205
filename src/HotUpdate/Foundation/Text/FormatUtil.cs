/*
 * Turns numbers into text with grouping, an optional short form and an optional upper limit.
 * GetNumberFormat applies the tester's factor and picks the culture of the current language, then
 * NumberFormat chooses between the short form, the limit and the plain number. Apart from the
 * limit text, results pass through Write, which sets the decimals and trims trailing zeros.
 * Trimming goes by the current language, so a culture handed in directly must use that language's
 * separators.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using App.Common.Localization;

/// <summary>Numbers as the user's language writes them.</summary>
public class FormatUtil : Singleton<FormatUtil>
{
    const string Multiply = "internal_number_divide_enable", Times = "internal_number_divide_times";

    static readonly CultureInfo process = new("en-US");

    readonly Dictionary<Language, CultureInfo> cultureInfos = new()
    {
        [Language.en] = Culture("en-US"),
        [Language.ko] = Culture("ko-KR"),
        [Language.ja] = Culture("ja-JP"),
        [Language.zh_hans] = Culture("zh-CN"),
        [Language.zh_hant] = Culture("zh-TW"),
        [Language.ms_MY] = Culture("ms-MY"),
        [Language.fil_PH] = Culture("en-PH"),
        [Language.th_TH] = Culture("th-TH"),
        [Language.id] = Culture("id-ID", comma: true),
        [Language.vi] = Culture("vi-VN", comma: true),
    };

    /// <summary>A text that isn't a number stays as it is.</summary>
    public string GetNumberFormat(string number, bool full = true, int digits = 0, int limit = 0, string limitSuffix = "+") =>
        double.TryParse(number, NumberStyles.Float | NumberStyles.AllowThousands, process, out double value)
            ? GetNumberFormat(value, full, digits, limit, limitSuffix)
            : number;

    /// <summary>Not full: 12.3K. With a limit: 99+.</summary>
    public string GetNumberFormat(double number, bool full = true, int digits = 0, int limit = 0, string limitSuffix = "+")
    {
        // The host's testers make numbers large.
        if (SharePreferenceBridge.GetBoolean(Multiply))
        {
            string times = SharePreferenceBridge.GetString(Times, "1");
            if (int.TryParse(times, CultureInfo.InvariantCulture, out int factor))
                number *= factor;
            else
                YLog.Error($"{Times} is no whole number: {times}");
        }
        // A language missing from the table is written as English.
        var culture = cultureInfos.GetValueOrDefault(LanguageManager.Instance.CurLanguage) ?? cultureInfos[Language.en];
        return NumberFormat(number, culture, full, digits, limit, limitSuffix);
    }

    public string NumberFormat(double number, CultureInfo cultureInfo, bool full = true, int digits = 0, int limit = 0, string limitSuffix = "+")
    {
        // The short form wins over a limit, which is then ignored.
        if (!full)
            return FormatAbbreviated(number, digits, cultureInfo);
        // Only numbers above the limit are cut: with 99, 99 stays and 100 becomes 99+. This text
        // has English grouping in all languages.
        if (limit > 0 && number > limit)
            return string.Format(process, "{0:N0}{1}", limit, limitSuffix);
        return Write(number, digits, cultureInfo);
    }

    public string FormatAbbreviated(double number, int digits, CultureInfo cultureInfo)
    {
        var (suffixes, step) = GetEastAsianSuffix(cultureInfo);
        // With step 3, 12345 has a logarithm of 4.09, so index 4 / 3 = 1 and 12.345 before the K;
        // with step 4 it is 1.2345 before the second suffix. The last suffix also serves
        // everything larger. Negative numbers count as below 9999 and are never shortened.
        int index = number < 9999 ? 0 : Math.Min((int)Math.Log10(number) / step, suffixes.Count - 1);
        return Write(number / Math.Pow(10, step * index), digits, cultureInfo) + suffixes[index];
    }

    /// <summary>What stands for each power, and the digits between two of them.</summary>
    public (List<string> Suffixes, int Step) GetEastAsianSuffix(CultureInfo cultureInfo) => cultureInfo.Name switch
    {
        ['z', 'h', '-', 'T', 'W', ..] => (["", "萬", "億"], 4),
        ['k', 'o', ..] => (["", "만", "억"], 4),
        ['j', 'a', ..] => (["", "万", "億"], 4),
        "zh-SG" or "zh-CN" => (["", "万", "亿"], 4),
        "id-ID" => (["", "K", "JT", "M"], 3),
        "ms-MY" => (["", "K", "J", "B"], 3),
        "vi-VN" => (["", "N", "Tr", "T"], 3),
        _ => (["", "K", "M", "B"], 3),
    };

    public static string TrimEndZerosAndDecimalPoint(string number)
    {
        char point = LanguageManager.Instance.CurLanguage is Language.id or Language.vi ? ',' : '.';
        // Zeros go only behind a decimal point: 12.50 becomes 12.5 and 12.00 becomes 12, while
        // 1,000 has no point and keeps its zeros.
        return number.Contains(point) ? number.TrimEnd('0').TrimEnd(point) : number;
    }

    static string Write(double number, int digits, CultureInfo culture)
    {
        // Changes the culture itself, so it must be a writable one, and the digits have to be set
        // anew before each use.
        culture.NumberFormat.NumberDecimalDigits = digits;
        return TrimEndZerosAndDecimalPoint(number.ToString("N", culture));
    }

    // The same separators on every machine, whatever locale data it has.
    static CultureInfo Culture(string name, bool comma = false)
    {
        var culture = new CultureInfo(name);
        // Replaces all of the culture's number rules; its name still decides the suffixes.
        culture.NumberFormat = new NumberFormatInfo { NumberGroupSeparator = comma ? "." : ",", NumberDecimalSeparator = comma ? "," : "." };
        return culture;
    }
}
