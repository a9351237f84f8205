/*
 * Checks how texts from the host are looked up and filled in, how keys carry arguments, where Thai
 * lines may break and how download sizes read. The constructor registers the texts, adds a key and
 * runs a frame, so the tests find them loaded.
 */
using System.Collections.Generic;
using App.Common.Localization;
using Xunit;

namespace Boot.Tests.Localization;

public class LanguageTests : HostedTest
{
    static LanguageManager Texts => LanguageManager.Instance;

    public LanguageTests()
    {
        AddBridge();
        Host.On("AppConfig/getStringRes", new
        {
            stringRes = new Dictionary<string, string>
            {
                ["empty"] = "",
                ["one"] = "%s and %@",
                ["two"] = "%1$s before %2$s",
                ["apple"] = "%1$@ before %2$@, not %1$s",
                ["name"] = "Ann",
                ["settings_hotfix_total_update"] = "%s%s of %s%s",
            },
        });
        Texts.AddKeys(new List<string> { "any" });
        Frame();
    }

    [Fact]
    public void Places_are_filled_in_the_texts_own_style()
    {
        // An empty text counts as missing and gives back its key, while a null key gives an empty
        // text.
        Assert.Equal("empty", Texts.GetStringForKey("empty"));
        Assert.Equal("", Texts.GetStringForKey(null));
        Assert.Equal("x and x", Texts.StringFormat("one", "x"));
        Assert.Equal("a before b", Texts.StringFormat("two", "a", "b"));
        // Once a text uses the %1$@ form, its %1$s is left as ordinary characters.
        Assert.Equal("a before b, not %1$s", Texts.StringFormat("apple", "a", "b"));
        // People have such names, too.
        Assert.Equal("100%sure %2$s before b", Texts.StringFormat("two", "100%sure %2$s", "b"));
        // In this verbatim string the separator is four characters, a backslash and x7F. An
        // inserted argument is not searched for places again.
        Assert.Equal("100%sure before b", Texts.GetX7FLanguage(@"two\x7F100%sure\x7Fb"));
    }

    [Fact]
    public void Keys_may_bring_their_arguments()
    {
        Assert.Equal("A before B", Texts.GetX7FLanguage(@"two\x7FA\x7FB"));
        Assert.Equal("A and %@", Texts.GetX7FLanguage(@"one\x7FA\x7FB"));
        // Here the arguments are keys themselves, so name becomes Ann.
        Assert.Equal("Ann and %@", Texts.GetX7FStringForKey(@"one\x7Fname"));
        // This variant separates at the real character U+007F and fills both styles of place.
        Assert.Equal("a before b, not a", Texts.GetX7FStringForKeyForJava("apple\u007Fa\u007Fb"));
        Assert.Equal("two\u007F", Texts.GetX7FStringForKeyForJava("two\u007F"));
    }

    [Fact]
    public void Thai_lines_may_break_anywhere()
    {
        Assert.Equal("ก\u200Bข a", Texts.ThaiAdapter("กข a"));
    }

    /// <summary>
    /// The total picks the unit: 2,000,000 / 1,048,576 is 1.91 MB, so 500,000 bytes is told as
    /// 00.48MB and not in KB.
    /// </summary>
    [Fact]
    public void Downloads_are_told_in_the_totals_unit() => Assert.Equal(
        "00.48MB of 01.91MB",
        Boot.HotUpdate.GetDownloadString(new DownloadStatus { TotalBytes = 2_000_000, DownloadedBytes = 500_000 }));
}
