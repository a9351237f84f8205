using System;
using System.Linq;
using Host.People;
using Host.Records;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;
using Xunit;

namespace Host.Tests.Inside;

/// <summary>What friends tell everybody.</summary>
public sealed class StoriesTests : IDisposable
{
    readonly TestPhone phone = new();

    public void Dispose() => phone.Dispose();

    Post[] Feed() => [.. phone.Ask("phone/posts").OfType<JObject>().Select(Post.Read)];

    [Fact]
    public void Friends_have_told_something_already_and_go_on_while_time_passes()
    {
        var before = Feed();
        Assert.Equal(before.Length, before.Select(post => post.Text).Distinct().Count());
        Assert.All(before, post => Assert.Equal(Mood.Of(post.Text).Colour, post.Colour));
        for (var i = 0; i < 400 && Feed()[0].Id == before[0].Id; i++)
        {
            phone.Run(1);
            System.Threading.Thread.Sleep(2);
        }
        var news = Feed()[0];
        Assert.NotEqual(before[0].Id, news.Id);
        Assert.EndsWith(".wav", news.Voice);
    }

    [Fact]
    public void What_happened_while_the_phone_was_off_is_there()
    {
        var last = Feed()[0].Id;
        phone.Restart(() => phone.Clock.Advance(9 * 3600));
        var news = Feed().Count(post => post.Id > last);
        Assert.InRange(news, 4, 5);
        phone.Restart();
        Assert.Equal(news, Feed().Count(post => post.Id > last));
    }

    [Fact]
    public void Most_of_what_they_tell_has_a_mood()
    {
        var moods = Profiles.All.SelectMany(who => SmallTalk.Posts(who).Take(2)).Select(Mood.Of).ToList();
        Assert.True(moods.Count(mood => mood != Mood.Calm) > moods.Count * 0.7);
        Assert.Equal(Mood.All.Length, moods.Distinct().Count(mood => mood != Mood.Calm));
    }
}
