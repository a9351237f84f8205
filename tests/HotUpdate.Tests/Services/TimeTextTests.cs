/*
 * Checks how times, durations and small stored values turn into text or defaults. Most tests first
 * replace TimeUtils.Clock through At, so the current moment and the time zone are fixed, and then
 * pass stamps in UTC milliseconds from Stamp. Many expected texts are localization keys, because
 * the tests compare the key and not a translated sentence. The last two tests need no clock: one
 * draws random grid cells, the other writes and reads the local stores.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace HotUpdate.Tests;

public class TimeTextTests : FeatureTest
{
    /// <summary>
    /// Overrides the local zone as well as the time, since day borders such as "yesterday" depend
    /// on both.
    /// </summary>
    sealed class Clock(DateTimeOffset now, string zone) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => now;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.FindSystemTimeZoneById(zone);
    }

    static long Stamp(string time) => DateTimeOffset.Parse(time + "Z").ToUnixTimeMilliseconds();

    static void At(string time, string zone = "UTC") => TimeUtils.Clock = new Clock(DateTimeOffset.Parse(time + "Z"), zone);

    /// <summary>
    /// Sixty seconds still count as just now and 61 give minutes; a post from the future is also
    /// just now. The calendar day goes before the distance: 23:30 read at 00:10 is yesterday,
    /// although 40 minutes have passed. On 1 June, 31 May is shown as a date. The item variant
    /// leaves out the time of yesterday and puts a space after the year.
    /// </summary>
    [Theory]
    [InlineData("2024-05-07 00:10", "2024-05-07 00:09:00", "global_content_time_justnow", "global_content_time_justnow")]
    [InlineData("2024-05-07 00:10", "2024-05-07 09:00", "global_content_time_justnow", "global_content_time_justnow")]
    [InlineData("2024-05-07 00:10", "2024-05-07 00:08:59", "global_content_time_minutes", "global_content_time_minutes")]
    [InlineData("2024-05-07 09:10", "2024-05-07 08:10", "global_content_time_hours", "global_content_time_hours")]
    [InlineData("2024-05-07 00:10", "2024-05-06 23:30", "global_content_time_yesterday_wotime 23:30", "global_content_time_yesterday_wotime")]
    [InlineData("2024-06-01 00:10", "2024-05-31 23:30", "05-31 23:30", "05-31 23:30")]
    [InlineData("2024-06-01 00:10", "2023-05-06 09:07", "2023-05-06 09:07", "2023 05-06 09:07")]
    public void A_post_has_an_age(string now, string post, string text, string ofItem)
    {
        At(now);
        Assert.Equal((text, ofItem), (TimeUtils.GetPostTimeText(Stamp(post)), TimeUtils.GetKivItemPostTimeText(Stamp(post), false)));
    }

    /// <summary>
    /// Seen from 09:10 on 7 May, 08:11 is 59 minutes ago, while 23:30 of the evening before already
    /// counts in days. 1 May is six calendar days back and still in days, 30 April is seven back
    /// and becomes a date, and another year adds the year.
    /// </summary>
    [Theory]
    [InlineData("2024-05-07 09:10:30", "global_content_time_justnow")]
    [InlineData("2024-05-07 09:09:20", "global_content_time_justnow")]
    [InlineData("2024-05-07 08:11:00", "global_content_time_minutes")]
    [InlineData("2024-05-06 23:30:00", "global_content_time_days")]
    [InlineData("2024-05-01 00:10:00", "global_content_time_days")]
    [InlineData("2024-04-30 23:59:00", "04-30")]
    [InlineData("2023-12-31 23:59:00", "2023-12-31")]
    public void A_note_has_an_age(string written, string text)
    {
        At("2024-05-07 09:10");
        Assert.Equal(text, KivoroFramework.NoteItem.DateDesc(Stamp(written)));
    }

    [Fact]
    public void The_zone_is_that_of_the_moment()
    {
        At("2024-07-01 12:00", "Asia/Singapore");
        Assert.Equal("20:00", TimeUtils.getDateTime(Stamp("2024-07-01 12:00"), "HH:mm"));
        // London is one hour ahead of UTC in July and level with it in January, so the offset must
        // come from the stamp and not from the current moment.
        At("2024-07-01 12:00", "Europe/London");
        Assert.Equal("13:00 12:00", $"{TimeUtils.getDateTime(Stamp("2024-07-01 12:00"), "HH:mm")} {TimeUtils.getDateTime(Stamp("2024-01-01 12:00"), "HH:mm")}");
        Assert.Equal("05-31 23:30", TimeUtils.GetPostTimePresentation(Stamp("2024-05-31 22:30")));
    }

    /// <summary>
    /// With seconds, hours appear only when there are some, and negative input gives zero. Without
    /// seconds a minute part of zero is expected as 01: 3600 gives 01:01, while 7260 is two hours
    /// and one minute and gives 02:01.
    /// </summary>
    [Theory]
    [InlineData(3725, true, "01:02:05")]
    [InlineData(125, true, "02:05")]
    [InlineData(-5, true, "00:00")]
    [InlineData(30, false, "00:01")]
    [InlineData(3600, false, "01:01")]
    [InlineData(7260, false, "02:01")]
    public void Durations(int seconds, bool withSeconds, string text) => Assert.Equal(text, TimeUtils.GetDuration(seconds, withSeconds));

    /// <summary>
    /// One argument fills the first mark only, and the second stays as it is.
    /// </summary>
    [Theory]
    [InlineData("a%sb%s", "axb%s")]
    [InlineData(null, "")]
    public void Marks_are_filled_in_order(string text, string expected) => Assert.Equal(expected, TimeUtils.StringFormat(text, "x"));

    [Fact]
    public void What_is_left_is_named()
    {
        At("2024-05-07 00:00");
        long now = Stamp("2024-05-07 00:00"), day = 86_400_000;
        // A full day counts as a day and one millisecond less falls to hours. A moment already
        // past still gets the smallest unit here, but "gone soon" in the other text.
        Assert.Equal(
            ["operation_tag_time_limit_day", "operation_tag_time_limit_hour", "operation_tag_time_limit_minute", "operation_tag_time_limit_minute"],
            new[] { day, day - 1, 30_000, -5 }.Select(left => TimeUtils.FormatUIItemTagTime(now + left)));
        Assert.Equal(
            ["map_ar_kivmap_bottom_daysleft", "map_ar_kivmap_bottom_hoursleft", "map_ar_kivmap_bottom_gonesoon"],
            new[] { day, day / 2, -5 }.Select(left => TimeUtils.GetResiduePostTimeText(now + left)));
    }

    [Fact]
    public void Random_cells_are_distinct_and_allowed()
    {
        // The predicate names forbidden cells, here (0, 0). X + 2 * Y numbers the four cells from
        // 0 to 3, so asking for three must give exactly 1, 2 and 3.
        var cells = new GridRandom(2, 2).GetRandomPoint(3, (x, y) => x + y == 0);
        Assert.Equal([1, 2, 3], cells.Select(c => (int)(c.X + 2 * c.Y)).Order());
        Assert.Empty(new GridRandom(2, 2).GetRandomPoint(0));
    }

    [Fact]
    public void Kept_values_survive_and_bad_ones_are_the_default()
    {
        CacheStorageUtil.Save("text", "abc");
        // Values are kept as JSON in a file named after the key, hence the quotes. Reading that
        // text as a bool gives the default, as does a missing key, and the two loads together
        // leave a single error.
        Assert.Equal("\"abc\"", System.IO.File.ReadAllText(System.IO.Path.Combine(Runtime.PersistentFolder, "DataCache", "text")));
        Assert.Equal((false, 0), (CacheStorageUtil.Load<bool>("text"), CacheStorageUtil.Load<int>("none")));
        Assert.Single(Errors);
        CacheStorageUtil.Delete("text");
        Assert.Null(CacheStorageUtil.Load<string>("text"));

        var flag = new BoolSharePreference("k");
        flag.SetKeyPostfix("_1");
        // A later postfix replaces the former one: the key is "k_2", not "k_1_2".
        flag.SetKeyPostfix("_2");
        flag.SaveValue(true);
        Assert.True(SharePreference.GetBoolean("k_2"));
        LocalStorage.SetString(LocalStorageUtil.SuperKivWhiteList, "no list");
        Assert.Empty(LocalStorageUtil.GetSuperKivWhiteList());
        LocalStorageUtil.SetWelcomeShakeTipFlag("a");
        Assert.Equal((true, false), (LocalStorageUtil.GetWelcomeShakeTipFlag("a"), LocalStorageUtil.GetWelcomeShakeTipFlag("b")));
    }
}
