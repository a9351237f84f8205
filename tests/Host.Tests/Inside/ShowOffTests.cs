/*
 * Plays several users against one test server to check posts: publishing, feeds, likes, privacy,
 * places and photos, and then the moods and voices that go with them. Publish and Feed carry most
 * of the post tests, with Ann as the writer and Bob and Dan as readers who are allowed to see
 * different things. The voice tests turn the WAV bytes into numbers with Samples and measure
 * length, loudness and pitch, so no stored sound is compared. Each test has its own server, which
 * Dispose ends.
 */
using System;
using System.IO;
using System.Linq;
using Content.Sounds;
using Host.Bridge;
using Host.Records;
using Host.Server;
using Host.Server.Voices;
using Newtonsoft.Json.Linq;
using Xunit;
using static Host.Tests.Inside.TestRooms;

namespace Host.Tests.Inside;

/// <summary>Posts that avatars act out, their voices and moods.</summary>
public sealed class ShowOffTests : IDisposable
{
    const string Posts = "api/proxy/moments/showoff/";

    readonly TestRooms server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// Sends a whole post as Ann and returns the single one in the answer. The attempt is the key
    /// by which a repeated sending is recognised; with an empty one each call makes a new post, as
    /// the paging test needs. Longitude goes out as text and latitude as a number, and both must
    /// come back readable as numbers.
    /// </summary>
    JToken Publish(string text, string attempt, int privacy = 0) => server.Post(Ann, Posts + "publish", new
    {
        show_type = 0, uniq_key = attempt, privacy_status = privacy, show_off_scene = 0,
        show_data = new { final_text = text, voice_uri_new = "files/a.wav?v=1", activity_info = new { url_h5 = "http://elsewhere" } },
        action_data = new { new_version = true, resident_actions = new[] { new { asset_id = "post_sway", node_id = "0" } } },
        dress_data = new { dress = new { normal = new { item = new[] { "top_star" } } } },
        ext_data = new { location_info = new { lon = "10.5", lat = 50 } },
    })["show_off_list"].Single();

    /// <summary>
    /// Gives the texts of Ann's posts that this reader may see, newest first.
    /// </summary>
    string[] Feed(string reader) => [.. server.Post(reader, "phone/posts", new { user_id = Ann }).Select(p => (string)p["text"])];

    [Fact]
    public void What_an_avatar_says_stands_in_the_feed_once_and_stays()
    {
        var post = Publish("so happy today", "1");
        // The same key gives the same post id, so a sending repeated after a lost answer doesn't
        // post twice.
        Assert.Equal((string)post["show_off_id"], (string)Publish("so happy today", "1")["show_off_id"]);
        Assert.Equal(("N" + Ann, 10.5, 50d), ((string)post["nick_name"], (double)post["lon"], (double)post["lat"]));
        // The stored voice address was relative and comes back as a full one on this server.
        Assert.StartsWith("http://127.0.0.1", (string)Json.Object(post["show_data"])["voice_uri_new"]);
        // The activity_info that came with an outside address is dropped from the post.
        Assert.Null(Json.Object(post["show_data"])["activity_info"]);
        Assert.Equal("post_sway", (string)Json.Object(post["action_data"])["resident_actions"][0]["asset_id"]);
        // After a restart the post can only come from what was saved.
        server.Restart();
        Assert.Equal(["so happy today"], Feed(Bob));
        // Its answer was lost, and meanwhile the writer has changed it.
        Assert.Equal((string)post["show_off_id"], (string)Publish("happy", "1")["show_off_id"]);
        // The repeated key replaced the text of the first post and added no second one.
        Assert.Equal(["happy"], Feed(Bob));
    }

    [Fact]
    public void Words_that_were_taken_away_are_only_heard()
    {
        // The written text is empty while the recognised words are still sent along, as when a
        // writer removes them and keeps the voice.
        void Send(string voice) => server.Post(Ann, Posts + "publish", new { show_data = new { final_text = "", voice_to_text = "a secret", voice_uri_new = voice } });
        Send("files/a.wav?v=1");
        // The reader gets an empty text, not the "a secret" from voice_to_text.
        Assert.Equal([""], Feed(Bob));
        // With neither text nor voice there is nothing to post, and the server refuses.
        Assert.Throws<ServerError>(() => Send(""));
    }

    [Fact]
    public void A_post_in_the_feed_has_its_mood_place_activity_and_likes()
    {
        server.Post(Ann, Posts + "publish", new
        {
            activity_id = "games", show_off_image = "files/head.png",
            show_data = new { final_text = "wow", voice_emotion_color = "#FFF028", is_show_location = true, custom_location_osm_id = "pier", voice_icon = "files/cake.png" },
        });
        // Writes the avatar straight into the store, so that it differs from the post's own
        // picture: the news shows ann.png, the post itself head.png.
        server.Store.Run($"update user set avatar = 'files/ann.png' where id = {Ann}");
        var news = server.Post(Bob, "phone/posts/new", new { });
        Assert.Equal(1, (int)news["count"]);
        Assert.EndsWith("ann.png", (string)news["faces"].Single());
        var post = Post.Read((JObject)server.Post(Bob, "phone/posts", new { }).Single());
        Assert.Equal(("N" + Ann, "wow", "#FFF028", "place_pier", "activity_games"), (post.Name, post.Text, post.Colour, post.Place, post.Activity));
        Assert.EndsWith("head.png", post.Face);
        Assert.EndsWith("cake.png", post.Picture);
        // Adds two results: Bob has read the feed, so 0 posts are new, and Ann's like is the
        // first, so 0 + 1 = 1. The next line confirms that hers was counted.
        Assert.Equal(1, (int)server.Post(Bob, "phone/posts/new", new { })["count"] + (int)server.Post(Ann, "phone/post/like", new { id = post.Id })["likes"]);
        Assert.Equal(2, (int)server.Post(Bob, "phone/post/like", new { id = post.Id })["likes"]);
        Assert.Equal((2, true), server.Post(Bob, "phone/posts", new { }).Select(p => ((int)p["likes"], (bool)p["liked"])).Single());
    }

    [Fact]
    public void The_feed_goes_back_page_by_page_and_leaves_out_whom_one_has_blocked()
    {
        // The empty key keeps the 35 posts apart.
        for (var i = 0; i < 35; i++) Publish("#" + i, "");
        var first = server.Post(Dan, "phone/posts", new { });
        var last = first.Last;
        // The next page starts behind the last post seen, given by both its time and its id. A
        // post lost or repeated at the seam would break the comparison below. Only two pages are
        // read, so a page must hold at least 18.
        var rest = server.Post(Dan, "phone/posts", new { at = last["at"], id = last["id"] });
        Assert.Equal(Enumerable.Range(0, 35).Reverse().Select(i => "#" + i), first.Concat(rest).Select(p => (string)p["text"]));
        server.Post(Bob, "phone/friends/block", new { user_id = Ann, block = 1 });
        // The block is Bob's, and it empties his feed because Ann is the only one who has posted.
        Assert.Empty(server.Post(Bob, "phone/posts", new { }));
    }

    [Fact]
    public void Posts_can_join_activities_and_say_where_they_are()
    {
        var all = server.Post(Ann, "api/proxy/activity-internal/topic/available/location/list", new { lng = "1", lat = "1" });
        // The number may vary between 6 and 8, but some of them must bring a prop and some an
        // action, which the checks below look for.
        Assert.InRange(all.Count(), 6, 8);
        Assert.All(all, one => Assert.True((int)one["activity_type"] is 5 or 6));
        Assert.All(all, one => Assert.StartsWith("http://127.0.0.1", (string)one["content"]["activity_element"]["icon_url"]));
        Assert.Contains(all, one => one["current_prop"].Any());
        Assert.Contains(all, one => (string)one["content"]["activity_action_id"] != "");
        // A day later the list must begin with another activity.
        server.Clock.Advance(86_400);
        Assert.NotEqual((string)all[0]["activity_id"], (string)server.Post(Ann, "api/proxy/activity-internal/topic/available/location/list", new { })[0]["activity_id"]);
        // A position is turned into the id of a known place, the same id that a post can carry as
        // its custom location.
        Assert.Equal("pier", (string)server.Post(Ann, "api/proxy/index-internal/address/match", new { lon = "103.839", lat = "1.281" })["osm_id"]);
    }

    [Fact]
    public void Only_the_writer_hides_or_deletes_a_post()
    {
        var id = (string)Publish("hello", "")["show_off_id"];
        // Privacy 1 lets Bob see the post but not Dan, while the post before it is open to both.
        Publish("for friends", "", privacy: 1);
        Assert.Equal(["hello"], Feed(Dan));
        Assert.Equal(["for friends", "hello"], Feed(Bob));
        // Both actions are tried by Bob, who can see the post but didn't write it. Ann's own calls
        // below succeed with the same id.
        foreach (var action in new[] { "visibility", "del" })
            Assert.Throws<ServerError>(() => server.Post(Bob, Posts + action, new { show_off_id = id, privacy_status = 1 }));
        server.Post(Ann, Posts + "visibility", new { show_off_id = id, privacy_status = 1 });
        Assert.Empty(Feed(Dan));
        server.Post(Ann, Posts + "del", new { show_off_id = id });
        // Only the deleted post is gone; the other remains in the writer's own feed.
        Assert.Equal(["for friends"], Feed(Ann));
    }

    [Fact]
    public void A_photo_in_the_hands_is_there_as_long_as_the_post()
    {
        // Asks for the contents of the prop "frame" with the post's id in place of a room's, so a
        // post is treated like a space that holds things.
        string[] Photos(string post) =>
            [.. server.Post(Bob, "api/proxy/order-api/orvane/merrow/assets/props_content_list", new { space_id = post, object_id = new[] { "frame" } })["list"].Select(one => (string)one["content"])];
        // One byte is enough, since only the address is compared and the picture is never opened.
        var photo = server.Files.Absolute(server.Files.Save([1], "png"));
        var id = (string)server.Post(Ann, Posts + "publish", new
        {
            uniq_key = "1", show_data = new { final_text = "look", props_id = "frame", props_data = new { image_url = photo } },
        })["show_off_list"].Single()["show_off_id"];
        Assert.Equal([photo], Photos(id));
        server.Post(Ann, Posts + "del", new { show_off_id = id });
        // Deleting the post must also take away what was stored for its prop.
        Assert.Empty(Photos(id));
    }

    /// <summary>
    /// A word alone doesn't settle the mood: "happy" bounces, "not happy" sways, and so does a
    /// sentence in which blue is just a colour. The same joy in Chinese must bounce too.
    /// </summary>
    [Theory]
    [InlineData("so happy today", "post_bounce")]
    [InlineData("I'm so tired, good night", "status_sleep")]
    [InlineData("not happy", "post_sway")]
    [InlineData("今天好开心", "post_bounce")]
    [InlineData("the bus is blue", "post_sway")]
    public void Words_have_a_mood(string text, string movement) => Assert.Equal(movement, Mood.Of(text).Then);

    [Fact]
    public void Typed_words_are_babbled_in_voices_that_differ()
    {
        // The addresses go into a set, so two voices that gave the same file would count once and
        // the total would fall short of six.
        var sizes = Timbre.All.Select(timbre => (string)server.Post(Ann, "api/proxy/moments/voice/ai/operation",
            new { voice_text = "so happy today", voice_uri = "", timbre_id = timbre.Id, is_get_action = true })["voice_uri_new"]).ToHashSet();
        Assert.Equal(6, sizes.Count);
        Assert.All(sizes, address => Assert.EndsWith(".wav?v=1", address));
        // Includes texts with nothing to pronounce and very long ones: each must give between 0.2
        // and 9 seconds, so silence is filled and length is capped.
        foreach (var text in new[] { "so happy today", "🎉", "你好吗？", "hmm", new string('a', 2000), string.Concat(Enumerable.Repeat("la ", 600)) })
        {
            var samples = Samples(Babble.Say(text, Timbre.Of(1)));
            Assert.InRange(samples.Length / (double)Instruments.Rate, 0.2, 9);
            // The sound has one channel, which is passed as both sides. The values are compared
            // after rounding to one decimal.
            Assert.Equal(-18, Loudness.Of(samples, samples), 1);
        }
    }

    /// <summary>Its height, heard by how the wave repeats.</summary>
    [Theory]
    [InlineData(2, 120, 190)]
    [InlineData(4, 70, 110)]
    [InlineData(6, 165, 195)]
    public void A_voice_is_as_high_as_it_should_be(int timbre, double low, double high)
    {
        // Takes 4,000 samples from inside the sound and leaves out its beginning.
        var samples = Samples(Babble.Say("aaa", Timbre.Of(timbre)))[1000..5000];
        // For each lag the wave is multiplied by itself shifted that far, and the sum is large
        // where the two coincide. The highest index is 2999 + 699 = 3698, inside the 4,000
        // samples. Lags under 100 are passed over below, because a wave always resembles itself
        // when hardly shifted. With a period of 200 there are peaks at 200, 400 and 600, and the
        // first strong one is taken.
        var likeness = Enumerable.Range(0, 700).Select(lag => Enumerable.Range(0, 3000).Sum(i => (double)samples[i] * samples[i + lag])).ToArray();
        // Twice the period fits as well.
        var period = Enumerable.Range(100, 599).First(lag => likeness[lag] > 0.85 * likeness[100..].Max() && likeness[lag] >= likeness[lag + 1]);
        // Samples per second divided by samples per period gives the pitch in hertz.
        Assert.InRange((double)Instruments.Rate / period, low, high);
    }

    /// <summary>Recorded words get higher or lower and faster or slower; one's own voice stays as it is.</summary>
    [Theory]
    [InlineData(3, 300, 1.54)]
    [InlineData(4, 140, 2.5)]
    [InlineData(5, 200, 3.08)]
    [InlineData(7, 200, 2)]
    [InlineData(0, 200, 2)]
    public void Recorded_words_can_have_another_voice(int timbre, double height, double seconds)
    {
        // Two seconds of a 200 Hz tone at half strength. Timbre 3 should raise it to 300 Hz and
        // shorten it to 1.54 s, timbre 5 only stretch it to 3.08 s, so height and length change
        // independently.
        var recording = server.Files.Save(Waves.Write([.. Enumerable.Range(0, 2 * Instruments.Rate).Select(i => (float)Math.Sin(i * 200 * 2 * Math.PI / Instruments.Rate) / 2)]), "wav");
        var answer = (string)server.Post(Ann, "api/proxy/moments/voice/ai/operation", new { voice_uri = server.Files.Absolute(recording), timbre_id = timbre })["voice_uri_new"];
        // The answer is a full address with a version behind it; both are taken off to find the
        // file.
        var samples = Samples(File.ReadAllBytes(server.Files.Find(server.Files.Relative(answer).Split('?')[0])));
        Assert.InRange(samples.Length / (double)Instruments.Rate, seconds - 0.1, seconds + 0.1);
        // Half a second from the middle, which even the shortest result of 1.54 s still covers.
        var middle = samples[(Instruments.Rate / 2)..Instruments.Rate];
        // Counts the upward crossings of zero, one per period, and doubles them because the piece
        // lasts half a second: 150 crossings mean 300 Hz. Three percent either way is allowed.
        Assert.InRange(middle.Zip(middle.Skip(1)).Count(pair => pair.First < 0 && pair.Second >= 0) * 2, height * 0.97, height * 1.03);
    }

    /// <summary>
    /// Skips the 44 bytes of the WAV header, which are 22 samples of two bytes, and scales the
    /// 16-bit values to between -1 and 1.
    /// </summary>
    static float[] Samples(byte[] wave) => [.. Enumerable.Range(22, (wave.Length - 44) / 2).Select(i => BitConverter.ToInt16(wave, i * 2) / 32768f)];
}
