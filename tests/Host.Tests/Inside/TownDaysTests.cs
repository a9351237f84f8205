/*
 * Tests what the people in town did while the program was closed, by moving the clock inside
 * phone.Restart and reading the feed afterwards. The long test lives through a hundred mornings,
 * checks the news of each and then reads the visits straight from the server's database. The
 * others check a clock that was set back and the choice of answers to a post. Clock steps are in
 * seconds but post times in milliseconds, so spans are multiplied by 1000 before they are
 * compared.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Host.People;
using Host.People.Days;
using Host.Records;
using Host.Server.Posts;
using Host.Services;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Xunit;
using Xunit.Abstractions;

namespace Host.Tests.Inside;

/// <summary>What happens in town while the program is closed.</summary>
public sealed class TownDaysTests(ITestOutputHelper output) : IDisposable
{
    const string Me = Account.DemoUser;
    const double Day = 86400;

    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    /// <summary>Without invitations, which say where and when each time.</summary>
    Post[] Feed() => [.. phone.Ask("phone/posts").OfType<JObject>().Select(Post.Read).Where(post => !post.IsInvitation)];

    [Fact]
    public void Each_morning_brings_something_new()
    {
        const int days = 100;
        var (last, told, starts) = (new Dictionary<string, long>(), new List<int>(), new List<double>());
        // The feed begins with the newest post, so its first entry marks where yesterday's news
        // ended.
        var (own, newest) = (0L, Feed()[0].At);
        var texts = new List<(Post Post, long Day)>();
        foreach (var post in Feed()) last[post.Text] = post.At;
        for (var day = 0; day < days; day++)
        {
            // On days 0, 3, 6 and so on the user posts before closing, and by the next morning
            // that post must have 1 to 9 echoes.
            if (day % 3 == 0)
                own = (long)phone.Ask("phone/post/act", new JObject { ["show_data"] = new JObject { ["final_text"] = $"my day number {day}" } })["id"];
            var watch = new Stopwatch();
            // The watch starts inside the action, after the clock has moved, so it measures the
            // start of the program and not its closing.
            phone.Restart(() =>
            {
                phone.Clock.Advance(Day);
                watch.Start();
            });
            starts.Add(watch.Elapsed.TotalMilliseconds);
            var feed = Feed();
            var news = feed.Where(post => post.At > newest && post.Writer != Me).OrderBy(post => post.At).ToList();
            // Only writers with a profile count here, so a morning whose news all came from others
            // would give 0 and fail at the end.
            told.Add(news.Count(post => Profiles.Has(post.Writer)));
            foreach (var post in news)
            {
                // The same words may return after 60 days, which is 5,184,000,000 ms. Day is a
                // double, so the product doesn't overflow an int. As last is updated within the
                // loop, a repeat on the same morning fails too.
                Assert.False(last.TryGetValue(post.Text, out var before) && post.At - before < 60 * Day * 1000, $"Day {day}, again: {post.Text}");
                last[post.Text] = post.At;
                texts.Add((post, day));
            }
            newest = feed[0].At;
            if (day % 3 == 0) Assert.InRange(feed.Single(post => post.Id == own).Echoes, 1, 9);
        }
        foreach (var (post, day) in texts) output.WriteLine($"{day} {DateTimeOffset.FromUnixTimeMilliseconds(post.At):MM-dd ddd HH:mm} {post.Name}: {post.Text}");
        // The quickest ones: the others tell how busy the computer was.
        var (early, late) = (starts.Take(days / 3).Min(), starts.TakeLast(days / 3).Min());
        output.WriteLine($"New each morning: {told.Min()} to {told.Max()}. Starts in ms: {early:0} at first, {late:0} at last; longest {starts.Max():0}.");
        Assert.True(told.Min() > 0);
        AssertNobodyIsInTwoPlaces();
        // Starting must not grow slower as posts pile up. With 30 ms at first, the limit is 80 ms,
        // and the fixed 20 keep tiny times from failing by chance.
        Assert.True(late < 2 * early + 20);
    }

    [Fact]
    public void A_clock_that_was_far_ahead_once_keeps_no_news_back()
    {
        phone.Restart(() => phone.Clock.Advance(300 * Day));
        // One day remains of the 300, so whatever was written for the far future must not show,
        // and yet the last day must have news.
        phone.Restart(() => phone.Clock.Advance(-299 * Day));
        var (now, feed) = (phone.Clock.GetUtcNow().ToUnixTimeMilliseconds(), Feed());
        Assert.All(feed, post => Assert.True(post.At <= now, post.Text));
        Assert.Contains(feed, post => post.At > now - Day * 1000 && Profiles.Has(post.Writer));
    }

    /// <summary>Who visits somebody has no guests meanwhile, and makes no other visit.</summary>
    void AssertNobodyIsInTwoPlaces()
    {
        // Read-only beside the running server. Without pooling the file is released on disposal,
        // which matters when the phone's folder is cleared away.
        using var store = new SqliteConnection($"Data Source={phone.Options.DataFolder}/server.db;Pooling=False;Mode=ReadOnly");
        store.Open();
        using var command = store.CreateCommand();
        // Whole-number division puts visits into slots of two hours: 7,199,999 ms falls into slot
        // 0 and 7,200,000 into slot 1.
        command.CommandText = "select at / 7200000, user, space from room_visit";
        using var reader = command.ExecuteReader();
        var visits = new List<(long Slot, string Guest, string Host)>();
        while (reader.Read()) visits.Add((reader.GetInt64(0), reader.GetString(1), reader.GetString(2)));
        // Twelve slots make a day, so this is the user's average number of guests a day, over the
        // days that had any visit in town.
        Assert.InRange(visits.Count(visit => visit.Host == Me) / (double)visits.Select(visit => visit.Slot / 12).Distinct().Count(), 0.3, 4);
        foreach (var slot in visits.GroupBy(visit => visit.Slot))
        {
            Assert.Distinct(slot.Select(visit => visit.Guest));
            Assert.Empty(slot.Select(visit => visit.Guest).Intersect(slot.Select(visit => visit.Host)));
        }
    }

    [Theory]
    [InlineData("so happy, I got a new job!", "first payday: noodles are on you")]
    [InlineData("my dog died yesterday", "no words. just a very long hug")]
    [InlineData("我的猫今天学会开门了", "求猫照片！")]
    public void Answers_speak_of_what_the_post_does_and_nobody_jokes_about_what_is_sad(string post, string answer)
    {
        var said = new HashSet<string>();
        // Each answer is told what was said before it, and the fixed seeds 0 to 3 make the four
        // draws the same in every run.
        for (var i = 0; i < 4; i++) said.Add(EchoLines.Answer(post, said, new Random(i)));
        output.WriteLine(string.Join('\n', said));
        Assert.Contains(answer, said);
        // Bites only for the post with "died" in it; the other two pass here whatever is answered.
        Assert.DoesNotContain(said, text => post.Contains("died") && text.Contains("good dog"));
    }
}
