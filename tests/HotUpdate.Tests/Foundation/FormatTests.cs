/*
 * Checks how numbers and coordinates are turned into text for different languages. Speak sets the
 * current language on the LanguageManager singleton, and the format calls that follow read it from
 * there. Tests that don't call Speak rely on the language they start with, which groups digits
 * with commas.
 */
using App.Common.Localization;

namespace HotUpdate.Tests;

public class FormatTests : FeatureTest
{
    /// <summary>
    /// The property is found by its name as a string, so renaming it breaks these tests at run
    /// time, not at compile time.
    /// </summary>
    static void Speak(Language language) => typeof(LanguageManager).GetProperty("CurLanguage").SetValue(LanguageManager.Instance, language);

    /// <summary>
    /// The unit is chosen before rounding: 999999 is 999.999 thousand and becomes 1,000K, not 1M.
    /// In English shortening begins at 9999, in simplified Chinese 9999 is still written out. The
    /// negative number stays unshortened, and 10000 with one digit drops its zero.
    /// </summary>
    [Theory]
    [InlineData(Language.en, 9998, 0, "9,998")]
    [InlineData(Language.en, 9999, 0, "10K")]
    [InlineData(Language.en, 1e6, 0, "1M")]
    [InlineData(Language.en, 999999, 0, "1,000K")]
    [InlineData(Language.en, 1e12, 0, "1,000B")]
    [InlineData(Language.en, 12345, 1, "12.3K")]
    [InlineData(Language.en, 10000, 1, "10K")]
    [InlineData(Language.en, -20000, 0, "-20,000")]
    [InlineData(Language.zh_hans, 9999, 0, "9,999")]
    [InlineData(Language.zh_hans, 12345, 1, "1.2万")]
    [InlineData(Language.zh_hans, 1e12, 0, "10,000亿")]
    [InlineData(Language.zh_hant, 12345, 1, "1.2萬")]
    [InlineData(Language.ko, 1e8, 0, "1억")]
    [InlineData(Language.id, 1.5e6, 1, "1,5JT")]
    [InlineData(Language.vi, 50000, 0, "50N")]
    [InlineData(Language.vi, 5000, 0, "5.000")]
    public void Short(Language language, double number, int digits, string expected)
    {
        Speak(language);
        Assert.Equal(expected, FormatUtil.Instance.GetNumberFormat(number, false, digits));
    }

    [Fact]
    public void Full_and_capped()
    {
        var format = FormatUtil.Instance;
        Assert.Equal("1,234,567", format.GetNumberFormat(1234567));
        Assert.Equal("2.5", format.GetNumberFormat(2.5, true, 2));
        // The cap applies above the limit: 1000 gives 999+, while 999 itself is shown as it is.
        Assert.Equal("999+", format.GetNumberFormat(1000, true, 0, 999));
        Assert.Equal("999", format.GetNumberFormat(999, true, 0, 999));
        Assert.Equal("abc", format.GetNumberFormat("abc"));
        Speak(Language.id);
        Assert.Equal("1.234.567", format.GetNumberFormat("1234567"));
    }

    [Fact]
    public void A_testers_factor_that_is_no_number_counts_as_one()
    {
        SharePreferenceBridge.SaveBoolean("internal_number_divide_enable", true);
        SharePreferenceBridge.SaveString("internal_number_divide_times", "10");
        // The stored value multiplies, whatever its key says: 1234 with 10 gives 12,340.
        Assert.Equal("12,340", FormatUtil.Instance.GetNumberFormat(1234));
        SharePreferenceBridge.SaveString("internal_number_divide_times", "ten");
        Assert.Equal("1,234", FormatUtil.Instance.GetNumberFormat(1234));
        Assert.Single(Errors);
    }

    [Fact]
    public void Places_on_the_earth()
    {
        // Minutes are cut off, not rounded: 0.2304 degrees are 13.8 minutes and print as 13. The
        // sign shows in the letter alone, which is how -0.5 can read 0°30’ W.
        Assert.Equal("121°28’ E  31°13’ N", LonggitudeLatitudeUtil.FormatLongitudeAndLatitude(121.4737, 31.2304));
        Assert.Equal("0°30’ W  33°52’ S", LonggitudeLatitudeUtil.FormatLongitudeAndLatitude(-0.5, -33.8688));
    }
}
