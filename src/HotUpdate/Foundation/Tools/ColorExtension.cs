/*
 * Reads colours from text and writes them back, packs a colour into an integer, and swaps the
 * alpha of colours and graphics. There are two separate readers: HtmlStringToColor goes through
 * TryParse, which also knows names, while HexToColor cuts the text into pairs of digits with Pair.
 * Each has its own fallback colour, so one can't simply stand in for the other.
 */
using System;
using System.Globalization;

public static class ColorExtension
{
    public static readonly Color White = Color.White;

    /// <summary>"#RRGGBB", "#RRGGBBAA", their short forms or a colour's name. Black for anything else.</summary>
    public static Color HtmlStringToColor(this string htmlString) => TryParse(htmlString, out var color) ? color : Color.Black;

    public static Color HtmlStringToColor(this string htmlString, float alpha) => htmlString.HtmlStringToColor().WithAlpha(alpha);

    public static Color SetAlpha(this Color color, float alpha) => color.WithAlpha(alpha);

    public static T SetColorAlpha<T>(this T graphic, float alpha) where T : Graphic
    {
        graphic.Color = graphic.Color.WithAlpha(alpha);
        return graphic;
    }

    /// <summary>
    /// Gives 0xRRGGBB, so pure red is 16711680; alpha is lost. Channels must lie within 0 and 1, as
    /// a greater one spills into its neighbour's bits. The casts cut off: 0.5 becomes 127.
    /// </summary>
    public static int Color2Int(this Color color) => (int)(color.R * 255) << 16 | (int)(color.G * 255) << 8 | (int)(color.B * 255);

    /// <summary>Transparent black when a pair of digits is missing or unreadable.</summary>
    public static Color HexToColor(this string hex)
    {
        int start = hex?.Contains('#') == true ? 1 : 0;
        return Pair(hex, start, out float r) && Pair(hex, start + 2, out float g) && Pair(hex, start + 4, out float b) && Alpha(out float a)
            ? new(r, g, b, a)
            : Color.Clear;

        bool Alpha(out float value)
        {
            value = 1;
            // "#RRGGBB" has 7 characters and stays opaque; "RRGGBBAA" has 8 and its alpha is read
            // from index 6. A null text never gets here, because the first Pair turns it down.
            return hex.Length < 8 || Pair(hex, start + 6, out value);
        }
    }

    /// <summary>Six digits, without "#" and alpha.</summary>
    public static string ColorToHex(this Color color) => color.ToHex()[1..7];

    static bool Pair(string hex, int at, out float value)
    {
        value = 0;
        // The length is checked first because AsSpan throws beyond the end.
        if (hex == null || at + 2 > hex.Length || !byte.TryParse(hex.AsSpan(at, 2), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out byte number))
            return false;
        value = number / 255f;
        return true;
    }

    internal static bool TryParse(string text, out Color color)
    {
        color = default;
        if (string.IsNullOrEmpty(text))
            return false;
        // "#f80c" becomes "#ff8800cc".
        if (text is ['#', var r, var g, var b, var a])
            text = new string(['#', r, r, g, g, b, b, a, a]);
        if (text[0] == '#')
            return Color.TryParse(text, out color);
        // Both spellings are known to web pages, one to the table.
        var named = System.Drawing.Color.FromName(text.Replace("grey", "gray", StringComparison.OrdinalIgnoreCase));
        // FromName doesn't fail on an unknown name, it returns a colour that isn't a known one.
        // System colours are refused because they follow the desktop's settings.
        if (!named.IsKnownColor || named.IsSystemColor)
            return false;
        color = new(named.R / 255f, named.G / 255f, named.B / 255f, named.A / 255f);
        return true;
    }
}
