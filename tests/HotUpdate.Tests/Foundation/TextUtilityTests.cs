/*
 * Checks string and time helpers against fixed examples: shortening text without splitting visible
 * characters, hex and MD5, Unix time stamps, and times written for people. None of it needs the
 * running loop, so the class has no base.
 */
using System;

namespace HotUpdate.Tests;

public class TextUtilityTests
{
    /// <summary>
    /// Accents and variation selectors count with the character before them. A family joined by
    /// zero-width joiners does get cut: its first person remains, and the joiner goes too.
    /// </summary>
    [Theory]
    [InlineData("ab", 2, "ab")]
    [InlineData("abc", 2, "ab...")]
    [InlineData("abc", 0, "...")]
    [InlineData("e\u0301a", 1, "e\u0301...")]
    [InlineData("\U0001F468\u200D\U0001F469\u200D\U0001F467", 1, "\U0001F468...")]
    [InlineData("\u2764\uFE0Fx", 1, "\u2764\uFE0F...")]
    public void Cuts_between_visible_characters(string text, int count, string expected) =>
        Assert.Equal(expected, text.SubstringWithEmoji(count));

    /// <summary>
    /// Wide characters weigh 2, and the one that reaches the limit is kept: 中 makes 2, 文 makes 4
    /// and passes 3, so 字 is cut. Dots are added only if something was cut.
    /// </summary>
    [Theory]
    [InlineData("abcd\U0001F600e", 5, "abcd\U0001F600...")]
    [InlineData("abcde", 5, "abcde")]
    [InlineData("中文字", 3, "中文...")]
    [InlineData("   ", 3, "")]
    public void Cuts_by_weight(string text, int length, string expected) => Assert.Equal(expected, text.EmojiSubstringByte(length));

    [Fact]
    public void Hex_and_digests()
    {
        Assert.Equal("4142", "AB".StringToAscii());
        // Two digits make one character, and the odd digit at the end is ignored.
        Assert.Equal("AB", "41424".Ascii2String());
        Assert.Equal("900150983cd24fb0d6963f7d28e17f72", "abc".Md5());
        Assert.Equal("", ((string)null).Md5());
    }

    [Fact]
    public void Stamps_are_unix_time_in_every_zone()
    {
        var summer = new DateTime(2024, 7, 1, 12, 0, 0, DateTimeKind.Utc);
        // The stamp is taken from local time and must equal that of the same moment in UTC,
        // whatever zone the machine is in.
        Assert.Equal(new DateTimeOffset(summer).ToUnixTimeMilliseconds(), TimeUtility.ConvertDateTimeToInt(summer.ToLocalTime()));
        Assert.InRange(TimeUtility.GetTimeStamp() - DateTimeOffset.UtcNow.ToUnixTimeMilliseconds(), -1000, 1000);
    }

    [Fact]
    public void Times_as_people_see_them()
    {
        Assert.Equal(new DateTime(2024, 3, 2), TimeUtility.GetRoundedTime(new DateTime(2024, 3, 1, 23, 30, 0)));
        // 3725 seconds are 1 hour, 2 minutes and 5 seconds; the seconds are dropped and nothing is
        // padded.
        Assert.Equal("1:2", TimeUtility.GetHourAndMinFormat(3725));
        // Hours don't wrap into days: 360000 / 3600 = 100.
        Assert.Equal("100:00", TimeUtility.Get00_00HourAndMinFormatBySecond(360000));
        var now = new DateTime(2024, 3, 1);
        Assert.Equal("1day0Time0branch", TimeUtility.GetTheTimeLeftBetweenTwoPoint(now, now.AddDays(1), out _));
        TimeUtility.GetTheTimeLeftBetweenTwoPoint(now, now, out bool over);
        Assert.True(over);
    }
}
