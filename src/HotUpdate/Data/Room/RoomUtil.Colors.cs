/*
 * Tells dark colours from light ones by weighted brightness; text that can't be read is logged and
 * counts as not dark.
 */
using System;
using System.Globalization;

public static partial class RoomUtil
{
    /// <summary>Of a colour as "#RRGGBB"; anything else isn't.</summary>
    public static bool IsColorDark(string text)
    {
        if (text is not { Length: 7 } || text[0] != '#' || !int.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out int rgb))
        {
            YLog.Error("Invalid color format. Expected format: #RRGGBB");
            return false;
        }
        // The weights add up to 1: "#7F7F7F" gives about 0.498 and is dark, "#808080" about 0.502
        // and isn't.
        return (0.299 * (rgb >> 16) + 0.587 * (rgb >> 8 & 255) + 0.114 * (rgb & 255)) / 255 < 0.5;
    }
}
